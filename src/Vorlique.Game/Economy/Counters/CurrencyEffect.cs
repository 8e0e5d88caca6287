using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Economy;

/// <summary>Currency and level-up stars flying to where they are counted. It is only a picture: the caller grants.</summary>
public static class CurrencyEffect
{
    private const int AboveAllPopups = 50;
    private const float FlightSeconds = 1.05f;

    /// <summary>Starts a burst. Nothing happens for a kind that no part of the scene receives.</summary>
    public static void CreateEffect(RewardType type, Node from)
    {
        // Tokens prefer the prize wheel's tab to their counter.
        var receiver = Stage.FindAll<IFlyEffectReceivable>().Where(each => each.Receives == type).MinBy(each => each is CurrencyBar);
        if (receiver is null)
        {
            return;
        }

        var landing = receiver.ReceiverTransform.WorldRect.Center;
        var echo = BaseScene.Instance?.CurrentlyOpenedPopups > 0 ? (receiver as CurrencyBar)?.BuildEcho() : null;
        var layer = Stage.Add(
            Kit.Layers(
                echo,
                PlacedAt(from.WorldRect.Center, Flight(type.Icon() ?? Icons.GoldStar, landing)).Bind(out ParticleEmitter flight),
                PlacedAt(landing, Kit.Sparkles()).Bind(out ParticleEmitter sparkles)),
            AboveAllPopups);
        layer.Named("CurrencyEffect").IgnoresPointer = true;

        flight.Burst(14);
        sparkles.Speed = (150, 450);
        Tween.Delay(layer, FlightSeconds * 0.7f, () => sparkles.Burst(10));
        layer.FadeTo(0, Theme.Quick).After(FlightSeconds + 0.4f).Then(layer.Destroy);
    }

    private static Node PlacedAt(Vector2 point, Node node) => node.CenteredOn(Anchor.BottomLeft, point.X, point.Y);

    private static Node Flight(Picture picture, Vector2 landing) => new Node("Flight").With(new ParticleEmitter(picture)
    {
        Life = (FlightSeconds * 0.65f, FlightSeconds),
        Speed = (350, 950),
        Drag = 4,
        Size = (64, 88),
        Target = landing,
    });
}
