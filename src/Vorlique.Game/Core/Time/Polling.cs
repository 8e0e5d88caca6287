namespace Vorlique.Game.Core;

internal static class Polling
{
    private const int StepMilliseconds = 100;

    /// <summary>Waits for a condition for a limited time, and tells whether it came true.</summary>
    public static async Task<bool> Until(Func<bool> condition, int limitMilliseconds)
    {
        for (var waited = 0; !condition(); waited += StepMilliseconds)
        {
            if (waited >= limitMilliseconds)
            {
                return false;
            }
            await Clock.Delay(StepMilliseconds);
        }
        return true;
    }
}
