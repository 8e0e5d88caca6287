namespace Vorlique.Desktop;

/// <summary>Puts messages in the corner of the screen.</summary>
internal interface INotifier
{
    void Show(string title, string text);

    /// <summary>Takes back those that still show.</summary>
    void Withdraw();
}
