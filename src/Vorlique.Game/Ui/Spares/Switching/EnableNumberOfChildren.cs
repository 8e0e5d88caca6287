namespace Vorlique.Game.Ui;

/// <summary>Shows the first few of its node's children.</summary>
public class EnableNumberOfChildren : Component
{
    public void EnableChildren(int amount)
    {
        foreach (var (index, child) in Node.Children.Index())
        {
            child.Active = index < amount;
        }
    }
}
