namespace Vorlique.Game.Social;

/// <summary>Stops a burst of quick attempts with a cooldown. All times are in seconds.</summary>
/// <param name="performCooldownAfterActionAttempts">How many quick attempts pass.</param>
/// <param name="singleActionCooldownTimer">The longest pause after which an attempt still counts as quick.</param>
public sealed class CooldownTracker(
    int performCooldownAfterActionAttempts = 5, double singleActionCooldownTimer = 5, double cooldownTime = 30)
{
    private double? cooldownEnd;
    private double lastAttempt;
    private int attempts;

    /// <summary>Also true for a cooldown that is over, until the next attempt.</summary>
    public bool IsCooldownActive() => cooldownEnd is not null;

    /// <summary>Registers an attempt, and tells how long it must wait; 0 when it may go ahead.</summary>
    public double CheckCooldown(double now)
    {
        if (cooldownEnd <= now)
        {
            (cooldownEnd, attempts) = (null, 0);
        }

        if (cooldownEnd is { } end)
        {
            return end - now;
        }

        if (attempts > 0 && now > lastAttempt + singleActionCooldownTimer)
        {
            // The attempt that ends a burst does not count towards the next.
            attempts = 0;
        }
        else if (attempts == performCooldownAfterActionAttempts)
        {
            cooldownEnd = now + cooldownTime;
            return cooldownTime;
        }
        else
        {
            (attempts, lastAttempt) = (attempts + 1, now);
        }

        return 0;
    }
}
