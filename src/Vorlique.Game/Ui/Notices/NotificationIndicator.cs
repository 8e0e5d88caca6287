using System.Globalization;

namespace Vorlique.Game.Ui;

public enum NotificationIndicatorType
{
    Text = 0,
    Image = 1,
    ClothingItem = 2,
}

/// <summary>The badge on a button: a count, an exclamation mark or a hanger.</summary>
public sealed class NotificationIndicator(Label number, Node exclamation, Node clothingItem) : Component
{
    public static Node Build(NotificationIndicatorType type = NotificationIndicatorType.Image)
    {
        var exclamation = Kit.Text("!", Theme.SmallStrong, Theme.White);
        var hanger = Kit.Icon(Icons.Hanger, 32, Theme.White);
        var badge = Kit.Badge().Bind(out Label number).Holding(exclamation, hanger).Bordered(Theme.White, 3);
        badge.Add(new NotificationIndicator(number, exclamation, hanger)).Setup(type);
        return badge;
    }

    public void Setup(NotificationIndicatorType type)
    {
        number.Node.Active = type == NotificationIndicatorType.Text;
        exclamation.Active = type == NotificationIndicatorType.Image;
        clothingItem.Active = type == NotificationIndicatorType.ClothingItem;
    }

    public void SetText(string text) => number.Text = text;

    /// <summary>Shows a count, or hides the badge when there is nothing to count.</summary>
    public void ShowCount(int count)
    {
        Node.Active = count > 0;
        SetText(count.ToString(CultureInfo.InvariantCulture));
    }
}
