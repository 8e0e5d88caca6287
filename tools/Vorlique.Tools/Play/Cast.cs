namespace Vorlique.Tools;

/// <summary>The players of a script. Each game starts when it is first needed.</summary>
/// <param name="start">Starts the player of a name, or with none the one who plays until the script names somebody.</param>
public sealed class Cast(Func<string?, Player> start)
{
    private readonly Dictionary<string, Player> players = [];
    private string current = "";

    public Cast(Player first) : this(name => name is null ? first : first.World.Join(name))
    {
    }

    /// <summary>Players past the tutorial, in a world that the caller owns.</summary>
    public Cast(World world) : this(name => name is null ? world.Join() : world.Join(name))
    {
    }

    public Player Current => this[current];

    public IEnumerable<Player> Started => players.Values;

    public Player this[string name] => players.GetValueOrDefault(name) ?? (players[name] = start(name == "" ? null : name));

    public void SwitchTo(string name) => _ = this[current = name];
}
