/*
 * Adds the analytics components to the session root and has the tracker count events as
 * GameAnalytics.OnSent reports them.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Publisher;

namespace Vorlique.Game.Analytics;

public static class AnalyticsFeature
{
    public static void Register(GameSetup setup)
    {
        setup.InSessionRoot(() => new AnalyticsTracker());
        setup.InSessionRoot(() => new FirstPlayedVersionAndDate());
        GameAnalytics.OnSent += AnalyticsTracker.RegisterSentEventForCounter;
    }
}
