/*
 * Builds a row with a bubble of three dots and a caption beside it, all moved by one looping clip.
 * Each dot adds its own track to that clip, a little later than the one before.
 */
using Vorlique.Game.Ui;

namespace Vorlique.Game.Social;

/// <summary>Three dots that hop in turn.</summary>
internal static class TypingIndicator
{
    public static Node Build()
    {
        var hops = new Clip("Hops", 1.2f) { Loops = true };
        var dots = Enumerable.Range(0, 3).Select(index => Dot(start: 0.05f + 0.15f * index));
        return Kit.Row(16,
                Kit.Row(8, dots).Sized(96, 56).Filled(Theme.White, Box.Round),
                Kit.Caption("Someone is typing..."))
            .Named("Typing")
            .Justified(Align.Start)
            .Padded(new Insets(Theme.Gap, 8, Theme.Gap, Theme.Gap))
            .With(new Animator(hops) { Initial = hops.Name });

        Node Dot(float start)
        {
            var dot = new Node("Dot").Square(14).Filled(Theme.Lilac, Box.Round);
            // The second dot leaves at 0.2, peaks at 0.4 and lands at 0.6. The third lands at
            // 0.75, so all rest until 1.2.
            hops.Track(rise => dot.Shift = new Vector2(0, rise), (0, 0), (start, 0), (start + 0.2f, 9), (start + 0.4f, 0), (1.2f, 0));
            return dot;
        }
    }
}
