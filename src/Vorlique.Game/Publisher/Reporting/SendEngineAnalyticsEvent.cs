namespace Vorlique.Game.Publisher;

/// <summary>Sends one fixed analytics event whenever a control tells it to.</summary>
public sealed class SendEngineAnalyticsEvent(string eventName, string value) : Component
{
    public void Send()
    {
        if (eventName.Length == 0 || value.Length == 0)
        {
            Log.Error("The custom event's parameters are invalid.");
            return;
        }

        GameAnalytics.Send(eventName, ("Value", value));
    }
}
