using Vorlique.Game.Identity;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>A row that shows another player by icon and name.</summary>
public class BasePlayerView : Component
{
    protected Image playerIconImage = null!;
    protected Label playerNameText = null!;

    /// <summary>Null until the row is first bound.</summary>
    public BarebonesPlayerProfile? BarebonesPlayerProfile { get; private set; }

    /// <summary>Shows that face; without one, the row keeps what it showed.</summary>
    public void Setup(BarebonesPlayerProfile? record)
    {
        if (record is null)
        {
            return;
        }

        BarebonesPlayerProfile = record;
        playerIconImage.Picture = PlayerIcon.AllIcons.GetSpriteByID(record.iconID);
        playerNameText.Text = record.username;
    }

    /// <summary>Builds the usual card, with this view on it.</summary>
    protected Node BuildRow(Node? detail, params IEnumerable<Node?> controls) =>
        Kit.PlayerRow(out playerIconImage, out playerNameText, detail, controls).With(this);
}
