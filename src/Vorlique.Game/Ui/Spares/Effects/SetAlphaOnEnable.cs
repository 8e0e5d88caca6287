namespace Vorlique.Game.Ui;

/// <summary>Gives a picture or a text an alpha whenever it is enabled.</summary>
public sealed class SetAlphaOnEnable(Graphic graphic, float alpha) : Component
{
    protected override void OnEnable() => graphic.Alpha = alpha;
}
