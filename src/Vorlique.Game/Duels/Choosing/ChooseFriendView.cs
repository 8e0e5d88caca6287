using Vorlique.Game.Online;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Duels;

public enum CompetitionChooseFriendViewStatus
{
    Free = 0,
    ChallengeSent = 1,
    ChallengeReceived = 2,
    InChallenge = 3,
}

/// <summary>A friend, with how things stand between her and the player in one competition and the buttons that fit.</summary>
public sealed class ChooseFriendView : BasePlayerView
{
    /// <param name="onChosenAction">Hears false for the decline button, and true for any other.</param>
    public static Node Build(BarebonesPlayerProfile friend, CompetitionChooseFriendViewStatus status, Action<bool> onChosenAction)
    {
        var view = new ChooseFriendView();
        var row = status switch
        {
            CompetitionChooseFriendViewStatus.ChallengeSent => view.BuildRow(Status("Challenge Sent!", Theme.DeepLilac)),
            CompetitionChooseFriendViewStatus.InChallenge => view.BuildRow(Status("Currently in Challenge", Theme.DeepMint)),
            CompetitionChooseFriendViewStatus.ChallengeReceived => view.BuildRow(
                Status("Challenges you!", Theme.DeepRose),
                Kit.IconButton("Decline", Icons.Close, () => onChosenAction(false), ButtonKind.Quiet),
                Kit.MainButton("Accept", () => onChosenAction(true)).Compact()),
            _ => view.BuildRow(null, Kit.OtherButton("Challenge", () => onChosenAction(true)).Compact()),
        };
        view.Setup(friend);
        return row;
    }

    private static Node Status(string text, Color color) => Kit.Text(text, Theme.SmallStrong, color).OneLine();
}
