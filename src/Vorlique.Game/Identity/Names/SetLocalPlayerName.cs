namespace Vorlique.Game.Identity;

/// <summary>Shows the name that the player has when the label is created.</summary>
public sealed class SetLocalPlayerName(Label nameText) : Component
{
    protected override void OnWake() => (nameText.Rich, nameText.Text) = (false, PlayerUsername.Username);
}
