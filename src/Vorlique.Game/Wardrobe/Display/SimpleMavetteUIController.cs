namespace Vorlique.Game.Wardrobe;

/// <summary>The labels of one shown look. Each screen derives its own panel and builds the name label into it.</summary>
public class SimpleMavetteUIController : Component
{
    protected Label? nameText;

    public void DisplayName(string name) => nameText?.Text = nameText.Rich ? Markup.Escape(name) : name;

    public virtual void SetActive(bool value) => nameText?.Enabled = value;
}
