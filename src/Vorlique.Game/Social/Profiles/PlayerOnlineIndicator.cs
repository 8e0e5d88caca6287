using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>The green dot on the icon of a player who is online.</summary>
public sealed class PlayerOnlineIndicator : Component
{
    /// <summary>A hidden dot, to be added to a <see cref="Kit.Portrait"/>.</summary>
    public static Node Build(out PlayerOnlineIndicator indicator, float size = 32) => new Node("Online")
        .Square(size)
        .At(Anchor.BottomRight)
        .Filled(Theme.Mint, Box.Round)
        .Bordered(Theme.White, size / 8)
        .With(new PlayerOnlineIndicator(), out indicator)
        .Hidden();

    public void SetOnlineStatus(bool online) => Node.Active = online;
}
