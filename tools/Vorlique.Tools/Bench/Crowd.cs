using Vorlique.Game.Identity;
using Vorlique.Game.Online;

namespace Vorlique.Tools;

/// <summary>Fills the room of a player's city, and opens it for her. No two of its messages are alike.</summary>
internal sealed class Crowd
{
    private static readonly string[] Words =
        "I love your look, where did you find that gorgeous red coat? See you all in Paris for the gala tonight, good luck!".Split(' ');

    private readonly Random dice = new(1);
    private readonly World world;
    private readonly string room;
    private readonly StagedMessage[] people;
    private int said;

    public Crowd(Player player)
    {
        (world, room) = (player.World, player.CityRoom());
        var icons = player.Get(() => PlayerIcon.AllIcons.GetList().Select(icon => icon.Id).ToArray());
        var others = player.Get(() => MultiplayerSettings.MaxNumberOfPlayersInChat) - 1;
        people = [.. Enumerable.Range(0, others).Select(seat => new StagedMessage($"Guest {seat:00}", "", icons[seat % icons.Length]))];
        foreach (var person in people)
        {
            world.Backend.SetAsync($"{room}/Subscribers/{person.UserId}", "0").GetAwaiter().GetResult();
        }

        world.Backend.SetAsync($"{room}/Writing/{people[0].UserId}", "0").GetAwaiter().GetResult();
        player.InCityChat();
    }

    /// <summary>They speak in turn, so every icon has been loaded after a few dozen messages.</summary>
    public void Say(int count) => world.Post(room, Enumerable.Range(said, count).Select(turn =>
        people[turn % people.Length] with { Text = $"{string.Join(' ', dice.GetItems(Words, dice.Next(1, 16)))} {++said}" }));
}
