namespace Vorlique.Game.Ui;

public static class SliderTweens
{
    /// <summary>Runs a bar from its present value to another.</summary>
    public static Tween FillTo(this Slider bar, float value, float seconds) =>
        Tween.Value(bar.Node, bar.Value, value, seconds, share => bar.Value = share);
}
