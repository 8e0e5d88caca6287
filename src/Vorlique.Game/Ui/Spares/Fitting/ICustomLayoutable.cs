namespace Vorlique.Game.Ui;

/// <summary>A component that sizes its node when a custom layout asks.</summary>
public interface ICustomLayoutable
{
    void LayoutUpdate();
}
