namespace Vorlique.Game.Wardrobe;

/// <summary>A developer's label that names the model's idle animation.</summary>
internal sealed class DisplayCurrentlyPlayedAnimation(Label text, Mavette mavette) : Component
{
    protected override void OnEnable() => mavette.OnNewAnimationStartedPlaying += Show;

    protected override void OnDisable() => mavette.OnNewAnimationStartedPlaying -= Show;

    private void Show(SkeletalAnimation animation) => text.Text = $"Playing {animation.Name}";
}
