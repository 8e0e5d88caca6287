namespace Vorlique.Game.Ui;

public static class Searching
{
    /// <summary>
    /// Searches for what the player has typed once she leaves the field. A press elsewhere counts first for what lies under it, which the
    /// search would move.
    /// </summary>
    public static void SearchesWith(this TextField field, Action<string> search)
    {
        field.EditEnded += text => field.Run(Search(text));

        IEnumerable<Wait> Search(string text)
        {
            while (Pointer.IsDown)
            {
                yield return Wait.Frame;
            }

            // The edit also ends when the field goes.
            if (field.IsRunning && field.Text == text)
            {
                search(text);
            }
        }
    }
}
