using Vorlique.Game.Core;
using Vorlique.Game.Social;
using Vorlique.Game.Ui;
using Vorlique.Protocol;

namespace Vorlique.Game.Clubs;

/// <summary>Base of the dialogs in which the player writes something that a club will show.</summary>
public abstract class GuildTextPopup : Popup
{
    public const int DescriptionLimit = Limits.ClubDescriptionLength;

    private const int CharactersThatFitAField = 32;

    private readonly List<Entry> entries = [];
    private Node movablePart = null!;
    private Node errorBox = null!;
    private Label errorMessage = null!;
    private Label wholeText = null!;

    /// <summary>What stands between a field's name and "a web link, …" in its refusal.</summary>
    protected virtual string LinkVerb => "is";

    private string? FirstRefusal => entries.Find(entry => entry.Refusal is not null)?.Refusal;

    /// <summary>Checks every field, shows the first refusal, and tells whether there was none.</summary>
    protected bool FinishedWriting()
    {
        entries.ForEach(Check);
        return FirstRefusal is null;
    }

    /// <summary>A request that fails leaves her what she has written.</summary>
    protected async Task CloseAfter(Task<bool> request)
    {
        if (await request)
        {
            this.OrNull()?.Close();
        }
    }

    protected Node BuildDialog(Picture icon, string title, string text, Node fields, Node submit)
    {
        var refusal = Kit.Row(12,
            Kit.Icon(Icons.Alert, 44, Theme.DeepRose),
            Kit.Text("", Theme.Strong, Theme.DeepRose).AlignedLeft().Flexible().Bind(out errorMessage));
        var dialog = Kit.Dialog(this,
            Kit.Emblem(icon),
            Kit.Heading(title),
            Kit.Paragraph(text),
            fields,

            // The room is kept, or a refusal would move the button from under the tap that ended the edit.
            Kit.Layers(refusal.Fill().Hidden().As(out errorBox), Kit.Caption().Literal().AtMostLines(3).Fill().Bind(out wholeText))
                .Sized(height: 128).Set(room => room.Active = fields.Active),
            submit,
            Kit.CornerClose(Close));
        movablePart = dialog.Children[0];
        foreach (var (entry, next) in entries.Zip(entries.Skip(1)))
        {
            entry.Field.Submitted += _ => next.Field.Focus();
        }

        entries[^1].Field.Submitted += _ => submit.Get<Button>()!.Click();
        return dialog;
    }

    /// <param name="name">Stands in the empty field, and begins its refusals.</param>
    protected Node BuildField(string name, string allowedCharacters, int minimumCharacters, int limit, out TextField field)
    {
        var node = Kit.Field(name, limit).Bind(out field);
        var entry = new Entry(name, field, new MessageFilter(allowedCharacters, minimumCharacters, limit));
        entries.Add(entry);
        field.EditEnded += _ => OnEditEnded(entry);
        field.Changed += _ => OnChanged(entry);
        return node;
    }

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        entries[0].Field.Focus();
    }

    /// <summary>Lifts the dialog clear of an on-screen keyboard, but not beyond the top bar.</summary>
    protected override void OnFrame()
    {
        var keyboard = MobileKeyboardExtensions.GetRelativeKeyboardHeight(Node, includeInput: true);
        var margin = (Node.Height - movablePart.Height) / 2;
        var overlap = keyboard > 0 ? BottomMenu.BottomMenuHeight + keyboard - margin : 0;
        movablePart.Shift = new Vector2(0, MathF.Max(0, MathF.Min(overlap, margin - TopBar.TopBarHeight)));
    }

    /// <summary>A field has one line, so a long text is repeated under it while no refusal needs the room.</summary>
    private void OnChanged(Entry entry)
    {
        wholeText.Text = entry.Field.Text.Length > CharactersThatFitAField ? entry.Field.Text : "";
        (entry.Refusal, entry.WasWrittenIn) = (null, true);
        ShowRefusal();
    }

    /// <summary>The first field has the focus unasked, so merely leaving it is no mistake.</summary>
    private void OnEditEnded(Entry entry)
    {
        if (entry.WasWrittenIn)
        {
            Check(entry);
        }
    }

    private void Check(Entry entry)
    {
        var checksLength = MultiplayerModerator.ModeratorRole == ModeratorRole.None;
        entry.Refusal = entry.Filter.InputIsSafe(entry.Field.Text, checksLength) switch
        {
            InputRejectionReason.None => null,
            InputRejectionReason.Profanity => $"{entry.Name} contains profane language",
            InputRejectionReason.TooShort => $"{entry.Name} is too short",
            InputRejectionReason.TooLong => $"{entry.Name} is too long",
            InputRejectionReason.WebLink => $"{entry.Name} {LinkVerb} a web link, banned domain or similar",
            _ => $"{entry.Name} contains unsupported symbols",
        };
        ShowRefusal();
    }

    private void ShowRefusal()
    {
        errorMessage.Text = FirstRefusal ?? "";
        errorBox.Active = FirstRefusal is not null;
        wholeText.Node.Active = FirstRefusal is null;
    }

    private sealed record Entry(string Name, TextField Field, MessageFilter Filter)
    {
        public string? Refusal { get; set; }

        public bool WasWrittenIn { get; set; }
    }
}
