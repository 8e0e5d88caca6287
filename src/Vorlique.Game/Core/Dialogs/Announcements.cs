using System.Text.RegularExpressions;

namespace Vorlique.Game.Core;

/// <summary>Alerts that the player must not miss. They come one at a time, and one that goes with its scene returns in the next.</summary>
public sealed class Announcements : Component
{
    private static readonly List<Announcement> Unread = [];

    private AlertPopup? shown;

    public static bool Pending => Unread.Count > 0;

    public static void Post(string title, string text, Action? onRead = null) => Unread.Add(new(title, text, onRead));

    public static void Withdraw(string title) => Unread.RemoveAll(announcement => announcement.Title == title);

    /// <summary>A path as the last paragraph of a text. Having no spaces to wrap at, it is cut into lines here.</summary>
    public static string Naming(string path) =>
        "\n" + string.Concat(Regex.Matches(path, @".{1,32}(?:[/\\]|$)|.{32}").Select(line => "\n" + Markup.Escape(line.Value)));

    protected override void OnFrame()
    {
        if (Unread is [var next, ..] && !shown.Exists() && !Transition.IsBusy)
        {
            BaseScene.Instance?.OpenPopup<AlertPopup>(
                PopupNames.ALERT_POPUP_NAME, alert => Show(next, alert), closeOnBackgroundClick: false);
        }
    }

    private void Show(Announcement announcement, AlertPopup popup)
    {
        shown = popup;
        popup.SetTitle(announcement.Title);
        popup.SetText(announcement.Text);
        popup.onClose += () =>
        {
            Unread.Remove(announcement);
            announcement.OnRead?.Invoke();
        };
    }

    private sealed record Announcement(string Title, string Text, Action? OnRead);
}
