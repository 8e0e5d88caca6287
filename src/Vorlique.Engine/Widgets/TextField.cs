/*
 * Edits one line of text from pointer presses and from the Insert, Compose and Press calls that
 * bring typed text and keys. Changes to the text go through Replace and caret moves through
 * MoveCaret, which ends in Show; Show copies the state to the label and slides it so that the
 * caret stays visible. The focus is not stored here but in Runtime.Current.Input.Focus, so one
 * field at a time can hold it. Positions are char indexes into the text, while widths are measured
 * on what the label shows, which may be dots.
 */
using System.Globalization;

namespace Vorlique.Engine;

/// <summary>One line of editable text, shown by a label that fills a clipping parent. It draws the selection and the caret.</summary>
public sealed class TextField(Label label, Label? placeholder = null) : Graphic, IPressHandler, IClickHandler, IDragHandler
{
    private const float CaretWidth = 4;

    private string text = "";
    /// <summary>
    /// Unfinished input, shown at the caret but not part of the text: Text leaves it out and
    /// Changed is not raised for it.
    /// </summary>
    private string composition = "";
    /// <summary>
    /// From 0 to text.Length. Show inserts the composition here and would throw outside that range,
    /// so Replace stores the new text before it moves the caret.
    /// </summary>
    private int caret;
    /// <summary>
    /// The end of the selection that stays put while the caret moves; equal to the caret when
    /// nothing is selected.
    /// </summary>
    private int selectionStart;
    private double caretMovedAt;
    private string? suggestion;

    /// <summary>Raised for every change, also one made by code or while the field is disabled.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised when the field loses the focus, by Enter or otherwise.</summary>
    public event Action<string>? EditEnded;

    public event Action<string>? Submitted;

    public string Text
    {
        get => text;
        // Obeys the character limit and puts the caret at the end. Setting the same text again
        // raises no event.
        set => Replace(0, text.Length, value);
    }

    /// <summary>The most characters that it holds; 0 for no limit.</summary>
    public int CharacterLimit { get; set; }

    /// <summary>Shows dots, and keeps the text off the clipboard.</summary>
    public bool IsSecret
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Keeps the focus after Enter, for a field in which one line follows another.</summary>
    public bool KeepsFocus { get; set; }

    public bool Interactable
    {
        get;
        set
        {
            field = value;
            if (!value)
            {
                Blur();
            }
        }
    } = true;

    public bool IsFocused => Runtime.Current.Input.Focus == this;

    private (int From, int To) Selection => (Math.Min(caret, selectionStart), Math.Max(caret, selectionStart));

    public void Focus()
    {
        if (Interactable && IsRunning && !IsFocused)
        {
            // The old field ends its edit first, so its EditEnded listeners run before this field
            // has the focus.
            Runtime.Current.Input.Focus?.Blur();
            Runtime.Current.Input.Focus = this;
            MoveCaret(text.Length, select: false);
        }
    }

    /// <summary>Takes the focus with this text selected. The first click selects it again, so that typing replaces it still.</summary>
    public void Suggest(string newText)
    {
        Text = suggestion = newText;
        Focus();
        // Must follow Focus, which puts the caret at the end and drops the selection.
        Select(0, text.Length);
    }

    public void Blur()
    {
        if (IsFocused)
        {
            // Cleared before Compose, whose Show then sees an unfocused field and slides the text
            // back to its start. It also keeps a Blur called from an EditEnded listener from
            // raising the event twice.
            Runtime.Current.Input.Focus = null;
            Compose("");
            EditEnded?.Invoke(text);
        }
    }

    public override void Draw(Painter painter)
    {
        if (!IsFocused)
        {
            return;
        }

        var (from, to) = Selection;
        var height = label.Style.Size * TextBlock.LineHeight;
        var start = Node.WorldToLocal(label.Node.LocalToWorld(new Vector2(label.Node.Rect.Left, label.Node.Rect.Center.Y - height / 2)));
        using var scope = painter.Clip(Node.Rect);
        if (from < to)
        {
            painter.FillRect(new Rect(start.X + WidthTo(from), start.Y, WidthTo(to) - WidthTo(from), height), Color.WithAlpha(0.3f));
        }
        else if ((Clock.RealTime - caretMovedAt) % 1 < 0.6)
        {
            painter.FillRect(new Rect(start.X + WidthTo(caret + composition.Length), start.Y, CaretWidth, height), Color);
        }
    }

    void IPressHandler.OnPointerDown(Press press)
    {
        // Found before Focus, which moves the caret to the end and may slide the label away from
        // under the pointer.
        var index = IndexAt(press.Position);
        // One press sets the caret, a second takes the word, and further ones take the whole line.
        // A secret field skips the word step, which would show where its words end.
        var (from, to) = press.Count switch
        {
            1 => (index, index),
            2 when !IsSecret => WordStops.Around(text, index),
            _ => (0, text.Length),
        };
        Focus();
        Select(from, to);
    }

    void IPressHandler.OnPointerUp(Press press) => caretMovedAt = Clock.RealTime;

    void IClickHandler.OnClick(Press press)
    {
        // The press before this click has already reduced the selection to a caret, so an
        // untouched suggestion is selected again here. Forgetting it afterwards lets the next
        // click place the caret as usual.
        var (from, to) = text == suggestion ? (0, text.Length) : Selection;
        suggestion = null;
        Select(from, to);
    }

    bool IDragHandler.AcceptsDrag(Vector2 direction) => IsFocused;

    /// <summary>
    /// The selection start stays where the press put it, so dragging stretches the selection from
    /// there.
    /// </summary>
    void IDragHandler.OnDrag(Press press) => MoveCaret(IndexAt(press.Position), select: true);

    internal void Insert(string typed)
    {
        // Finished text takes the place of the composition. Dropping control characters keeps the
        // field to one line: a pasted "a", line break, "b" becomes "ab". An empty string just
        // deletes the selection, as Cut does.
        composition = "";
        Replace(Selection.From, Selection.To, string.Concat(typed.Where(letter => !char.IsControl(letter))));
    }

    internal void Compose(string unfinished)
    {
        composition = unfinished;
        Show();
    }

    internal void Press(Key key, bool shift, bool byWord)
    {
        var (from, to) = Selection;
        // Where one step left or right of the caret leads. Steps go by whole text elements, so an
        // emoji of two chars is crossed at once, and they stop at 0 and at the text's end. By
        // word, a secret field jumps to either end and gives away no word lengths.
        var (previous, next) = byWord switch
        {
            false => (Boundaries().LastOrDefault(index => index < caret), Boundaries().FirstOrDefault(index => index > caret, text.Length)),
            true when IsSecret => (0, text.Length),
            true => (WordStops.Before(text, caret), WordStops.After(text, caret)),
        };
        switch (key)
        {
            // Without Shift an arrow closes the selection at its own side: with 2 to 5 selected,
            // Left goes to 2 and Right to 5.
            case Key.Left or Key.Right when from < to && !shift && !byWord:
                MoveCaret(key == Key.Left ? from : to, select: false);
                break;
            case Key.Left or Key.Right or Key.Home or Key.End:
                MoveCaret(key switch { Key.Left => previous, Key.Right => next, Key.Home => 0, _ => text.Length }, shift);
                break;
            case Key.Backspace:
                // With nothing selected, both ends equal the caret, so this removes the element
                // before it; at 0 it removes nothing.
                Replace(from < to ? from : previous, to, "");
                break;
            case Key.Delete:
                Replace(from, from < to ? to : next, "");
                break;
            case Key.SelectAll:
                Select(0, text.Length);
                break;
            case Key.Copy or Key.Cut when from < to && !IsSecret:
                Device.Clipboard = text[from..to];
                if (key == Key.Cut)
                {
                    Insert("");
                }

                break;
            case Key.Paste:
                Insert(Device.Clipboard);
                break;
            case Key.Tab:
                FocusNeighbour(shift ? -1 : 1);
                break;
            case Key.Enter:
                // Submitted comes before EditEnded. If a listener has moved the focus elsewhere,
                // the Blur below does nothing.
                Submitted?.Invoke(text);
                if (!KeepsFocus)
                {
                    Blur();
                }

                break;
            case Key.Escape:
                Blur();
                break;
        }
    }

    protected override void OnEnable() => Show();

    protected override void OnDisable() => Blur();

    private void FocusNeighbour(int step)
    {
        // This field is kept even if it cannot be reached, so that its own place in the list can
        // be found.
        var fields = Stage.FindAll<TextField>().Where(other => other == this || other.CanBeClicked()).ToList();
        // Adding the count keeps the index from going negative: of three fields, a step back from
        // 0 gives (0 - 1 + 3) % 3 = 2.
        fields[(fields.IndexOf(this) + step + fields.Count) % fields.Count].Focus();
    }

    private bool CanBeClicked() => Interactable && Pointer.Reaches(Node);

    /// <summary>
    /// The places where the caret may stand: the start of each text element, and the end. Empty
    /// text gives just 0.
    /// </summary>
    private int[] Boundaries() => [.. StringInfo.ParseCombiningCharacters(text), text.Length];

    private int IndexAt(Vector2 point)
    {
        var x = label.Node.WorldToLocal(point).X - label.Node.Rect.Left;
        // The nearest boundary wins, so a point left of the text gives 0 and one far to the right
        // gives the end.
        return Boundaries().MinBy(index => MathF.Abs(WidthTo(index) - x));
    }

    private float WidthTo(int index)
    {
        // Measures the label's text and not the field's own, so that dots and the composition
        // count as they are drawn.
        var before = new TextSpan(label.Text[..Math.Min(index, label.Text.Length)], false, false, null);
        return Words.From([before], label.Style).Sum(word => word.Width) * label.Style.Size;
    }

    private void Replace(int from, int to, string inserted)
    {
        // Chars that are replaced make room again: with a limit of 10 and 8 chars held, replacing
        // 2 leaves room for 4.
        var room = CharacterLimit > 0 ? Math.Max(0, CharacterLimit - text.Length + to - from) : int.MaxValue;
        if (inserted.Length > room)
        {
            // Cuts at the start of a text element, so no emoji is split: with room for 3, "ab" and
            // a two-char emoji are cut to "ab". Index 0 always qualifies, as room is never
            // negative.
            inserted = inserted[..StringInfo.ParseCombiningCharacters(inserted).Last(index => index <= room)];
        }

        var old = text;
        text = text[..from] + inserted + text[to..];
        MoveCaret(from + inserted.Length, select: false);
        if (text != old)
        {
            Changed?.Invoke(text);
        }
    }

    private void Select(int from, int to)
    {
        selectionStart = from;
        MoveCaret(to, select: true);
    }

    private void MoveCaret(int index, bool select)
    {
        caret = index;
        selectionStart = select ? selectionStart : index;
        caretMovedAt = Clock.RealTime;
        Show();
    }

    private void Show()
    {
        var shown = text.Insert(caret, composition);
        (label.Rich, label.Wraps, label.Alignment) = (false, false, Anchor.Left);
        label.Text = IsSecret ? new string('•', shown.Length) : shown;
        // Tests the shown text, so the placeholder also gives way to a composition.
        placeholder?.Enabled = shown == "";

        // Comes after the label's text is set, because HiddenWidth measures that text.
        label.Node.Shift = new Vector2(IsFocused ? -HiddenWidth() : 0, 0);
    }

    /// <summary>How much of the text slides out to the left: enough to show the caret, but leaving no room unused.</summary>
    private float HiddenWidth()
    {
        var room = MathF.Max(0, label.Node.Width - CaretWidth);
        var caretX = WidthTo(caret + composition.Length);
        // Moves no further than needed: with room 200 and the caret at 250, a slide of 0 becomes
        // 50. The line below then limits it, so that text shortened to 220 slides by 20 at most.
        var hidden = Math.Clamp(-label.Node.Shift.X, caretX - room, caretX);
        return MathF.Max(0, MathF.Min(hidden, WidthTo(label.Text.Length) - room));
    }
}
