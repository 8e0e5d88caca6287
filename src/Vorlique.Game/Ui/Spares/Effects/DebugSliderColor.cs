namespace Vorlique.Game.Ui;

/// <summary>Turns a slider's value into a shade of some channels and paints its fill with it.</summary>
public sealed class DebugSliderColor(Slider slider, Graphic sliderFillImage, Vector3 channels) : Component
{
    public event Action<Color>? OnCurrentColorChanged;

    public Color Current { get; private set; }

    protected override void OnEnable()
    {
        slider.Changed += Paint;
        Paint(slider.Value);
    }

    protected override void OnDisable() => slider.Changed -= Paint;

    private void Paint(float value)
    {
        sliderFillImage.Color = Current = new Color(channels.X * value, channels.Y * value, channels.Z * value);
        OnCurrentColorChanged?.Invoke(Current);
    }
}
