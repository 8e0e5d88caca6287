namespace Vorlique.Game.Core;
public sealed partial class FileDatabase
{
    internal static void FinishLoading()
    {
        Loaded = true;
        Generation++;
        OnDataLoaded?.Invoke();
    }
}
