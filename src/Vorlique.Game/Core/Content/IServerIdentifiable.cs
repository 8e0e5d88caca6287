namespace Vorlique.Game.Core;

/// <summary>Has a number under which the backend keeps its data.</summary>
public interface IServerIdentifiable
{
    int ServerID { get; }
}
