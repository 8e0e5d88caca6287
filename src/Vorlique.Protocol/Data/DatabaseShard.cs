namespace Vorlique.Protocol;

/// <summary>The five independent JSON trees of the database.</summary>
public enum DatabaseShard
{
    Default = 0,
    Chat = 1,
    Leaderboards = 2,
    Progress = 3,
    Guilds = 4,
}
