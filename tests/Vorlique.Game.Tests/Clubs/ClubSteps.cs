/*
 * Adds steps to Player that the club tests share, so they can be called like its own members. They
 * work through taps and keys as a player would, apart from Club, which reads the game's state.
 */
using Vorlique.Engine;
using Vorlique.Game.Clubs;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

internal static class ClubSteps
{
    extension(Player player)
    {
        /// <summary>The name of the club that her game has loaded as hers.</summary>
        public string? Club => player.Get(() => GuildsLoader.playerGuild?.name);

        /// <summary>Replaces the text of a field.</summary>
        public void Write(string field, string text)
        {
            // Selects and deletes first, because typing alone would add to what the field already
            // holds.
            player.Tap("#" + field);
            player.Press(Key.SelectAll);
            player.Press(Key.Backspace);
            player.Type(text);
        }

        // Opens the menu and then taps the targets in the given order, for instance a command
        // followed by its confirmation.
        public void FromClubMenu(params string[] taps)
        {
            player.Tap("#Club menu");
            Array.ForEach(taps, target => player.Tap(target));
        }

        public void IsOnTheListWithoutAClub()
        {
            player.Sees("Create a club");
            // Gives a late popup or club time to appear before their absence is checked.
            player.Wait(1);
            Assert.Empty(player.Popups);
            Assert.Null(player.Club);
        }
    }
}
