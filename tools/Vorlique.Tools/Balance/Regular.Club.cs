/*
 * Covers her errand in the clubs. HasBusinessInClubs reads the game's state to tell whether she
 * can join a club or has a reward waiting, and VisitClubs opens the clubs and taps through
 * whichever applies.
 */
using Vorlique.Game.Clubs;
using Vorlique.Game.Core;

namespace Vorlique.Tools;

// She joins the house players' hardest club, whose caps hide the least of what she collects.
internal sealed partial class Regular
{
    private const string Club = "Runway Royals";

    /// <summary>Inside the game only.</summary>
    private static bool HasBusinessInClubs() => GuildsLoader.playerGuildName == ""
        ? Stage.FindAll<BottomMenuGuildsNavigationView>().Any(tab => !tab.IsLocked())
        : GuildCompetitionAndChallegeInfo.unclaimedReward;

    private void VisitClubs()
    {
        Tap("#Clubs");
        AwaitScene(SceneNames.GUILD_SCENE_NAME);
        player.Wait(1);
        if (player.CanTap("Let's go!"))
        {
            Tap("Let's go!");
        }

        // An empty name means that she is in no club yet.
        if (player.Get(() => GuildsLoader.playerGuildName) == "")
        {
            Note($"joins {Club}");
            Array.ForEach([Club, "Ask to join", "Send request"], target => Tap(target));
            player.Until(() => GuildsLoader.playerGuild is not null);
        }
        else
        {
            Note("opens a club chest");
            // Takes the lowest-numbered chest that can be tapped; First throws if there is none,
            // so a reward must be waiting.
            Tap(Enumerable.Range(1, 2 * SeasonPrize.Tiers).Select(number => $"#Chest {number}").First(player.CanTap));
        }
    }
}
