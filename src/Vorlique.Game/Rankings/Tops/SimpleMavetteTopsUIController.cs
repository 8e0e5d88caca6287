/*
 * Builds the text lines of a cover and lets its owner fill them in. Build creates the controller
 * together with its labels, so an instance made any other way has none to write to. The likes
 * start out empty and the time line hidden, until their setters are called.
 */
using System.Globalization;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Game.Rankings;

/// <summary>The lines at the foot of a cover: who leads, and by how many likes.</summary>
public sealed class SimpleMavetteTopsUIController : SimpleMavetteUIController
{
    private const string UnavailableText = "Unavailable";

    private Label likesText = null!;
    private Label timeLeftText = null!;

    public static Node Build(out SimpleMavetteTopsUIController labels, TextStyle nameStyle)
    {
        labels = new SimpleMavetteTopsUIController();
        return Kit.Column(
                0,
                Kit.PlayerName(nameStyle).AlignedLeft().Bind<Label>(out labels.nameText),
                Kit.Amount(Icons.Like, "", Theme.SmallStrong, Theme.DeepRose).Justified(Align.Start).Bind(out labels.likesText),
                Kit.Caption().AlignedLeft().Bind(out labels.timeLeftText).Hidden())
            .With(labels);
    }

    /// <summary>
    /// Written without group separators and alike in every language: 12500 becomes "12500".
    /// </summary>
    public void SetLikes(int likes) => likesText.Text = likes.ToString(CultureInfo.InvariantCulture);

    public void SetTimeLeftText(string timeText)
    {
        timeLeftText.Text = MultiplayerController.IsServed ? timeText : UnavailableText;
        // The line was built hidden, so the first text also has to show it.
        timeLeftText.Node.Active = true;
    }
}
