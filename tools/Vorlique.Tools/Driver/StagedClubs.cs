using System.Text.Json;
using Vorlique.Game.Clubs;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Identity;
using Vorlique.Game.Online;

namespace Vorlique.Tools;

/// <summary>Short cuts to players who are in clubs.</summary>
public static class StagedClubs
{
    /// <summary>Opens the clubs scene as one who has earned the tab and been welcomed before.</summary>
    public static Player InClubs(this Player player)
    {
        player.Do(() =>
        {
            Progress.HaveEntered(ClubTable.Instance.CompetitionsToEnterAmount);
            WelcomeToClubsPopup.SetShownStatus(true);
            Transition.LoadSceneInstantly(SceneNames.GUILD_SCENE_NAME);
        });
        player.Wait(0.5);
        return player;
    }

    /// <summary>Founds a club without paying, and waits until her game has loaded it.</summary>
    public static Player Found(this Player player, string club, string description = "We dress to impress.")
    {
        player.Await(() => GuildsLoader.TryCreateGuildAsync(
            new Guild(club) { guildCore = new GuildCore(description, MultiplayerController.LocalUserUID) }));
        player.Until(() => GuildsLoader.playerGuild is not null);
        return player;
    }

    /// <summary>Applies to the moderator's club, and waits until the moderator's game knows of it.</summary>
    public static void AskToJoin(this Player player, Player moderator, string message = "")
    {
        var (club, uid) = (ClubOf(moderator), player.Get(() => MultiplayerController.LocalUserUID));
        player.Await(() => new Guild(club).AddMemberRequest(message));
        moderator.Until(() => GuildsLoader.playerGuild!.RequestsRecorded(uid));
    }

    /// <summary>Applies and is accepted, and waits until her game has loaded the club.</summary>
    public static Player JoinClubOf(this Player player, Player moderator)
    {
        player.AskToJoin(moderator);
        var uid = player.Get(() => MultiplayerController.LocalUserUID);
        moderator.Await(() => GuildsLoader.RequestConfirmed(GuildsLoader.playerGuild!, new GuildMember { UID = uid }));
        player.Until(() => GuildsLoader.playerGuild is not null);
        return player;
    }

    /// <summary>Puts "extra" members into her club. They have no game and no profile.</summary>
    public static Player WithClubmates(this Player player, int count) => player.WithExtras("members", "extra", count);

    /// <summary>Like <see cref="WithClubmates"/>, for applicants.</summary>
    public static Player WithApplicants(this Player player, int count)
    {
        var messages = Enumerable.Range(0, count)
            .ToDictionary(index => StagedFriends.CodeOf("applicant", index), _ => "Hi! I play every day.");
        player.World.Backend.SetAsync($"Guilds/live/JoinMessages/{ClubOf(player)}", JsonSerializer.Serialize(messages)).Wait();
        return player.WithExtras("memberRequests", "applicant", count);
    }

    private static string ClubOf(Player player) => player.Get(() => GuildsLoader.playerGuildName);

    private static Player WithExtras(this Player player, string list, string prefix, int count)
    {
        var names = Enum.GetNames<FakeModelNames>();
        var first = list == "members" ? 0 : GuildPopUpManager.maxGuildMembers;
        foreach (var index in Enumerable.Range(0, count))
        {
            var iconID = player.Get(() => PlayerIcon.AllIcons.Get(2 + (first + index) % 20)!.Id);
            var face = new { username = names[(first + index) % names.Length], iconID };
            var path = $"Guilds/live/Guilds/{ClubOf(player)}/{list}/{StagedFriends.CodeOf(prefix, index)}";
            player.World.Backend.SetAsync(path, JsonSerializer.Serialize(face)).Wait();
        }

        player.Do(GuildsLoader.Refresh);
        player.Wait(0.2);
        return player;
    }
}
