using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Map;

// What any scene can ask of the travel record.
public sealed partial class TravelController
{
    private const string Id = "TravelLineController";
    private const long ShortestNoticeTime = 1000;

    private static readonly SavedRecord<TravelLineControllerSaveData> Record =
        new(Id, () => new TravelLineControllerSaveData { lastCity = CityObjectList.All.Start.Id });

    /// <summary>Milliseconds until the arrival; negative after it.</summary>
    public static long TimeLeft => Data.arrivalTime - MultiplayerController.ServerTime;

    /// <summary>Where the trip under way, or else the last one, goes.</summary>
    public static CityObject? Destination => CityObjectList.All.WithId(Data.destinationCityID);

    private static TravelLineControllerSaveData Data => Record.Data;

    /// <summary>The store's own record, which everyone shares.</summary>
    public static TravelLineControllerSaveData GetSaveData()
    {
        Record.Create();
        return Data;
    }

    /// <summary>Makes the city that the record names the current one, or none during a flight.</summary>
    public static void LoadCityAtState() => CityObject.CurrentlyAt =
        Data.inTransit ? null : Destination ?? CityObjectList.All.WithId(Data.lastCity) ?? CityObjectList.All.Start;

    public static void SaveData() => Record.Save();

    /// <summary>The share of the trip that lies behind: below 0 before the departure, above 1 after the arrival.</summary>
    public static float GetPercentageTravelDistanceCompleted() => ProgressWith(TimeLeft);

    /// <summary>Prepares the device's arrival reminder; it runs each time the game pauses.</summary>
    private static void HandleNotification()
    {
        if (InTransit
            && Destination is { } city
            && MultiplayerController.ServerTimeAvailable
            && TimeLeft > ShortestNoticeTime
            && Settings.GetSettingState(Setting.TravelNotification))
        {
            var text = $"Phew, it’s been a long flight! But you’ve finally arrived in {city.Name}.";
            MobileNotifications.Instance?.AddNotification(Id, new("Finally Here!", text, Clock.Now.AddMilliseconds(TimeLeft), city.Id));
        }
    }

    internal static void RegisterReminder() => MobileNotifications.Instance?.AddNotificationAction(Id, HandleNotification);

    internal static void BringTimesBackTo(long now)
    {
        if (Data.inTransit && Data.arrivalTime > now + Data.travelDurationInMilliseconds)
        {
            Record.Change(data => data.arrivalTime = now + data.travelDurationInMilliseconds);
        }
    }

    private static float ProgressWith(long timeLeft) =>
        Data.travelDurationInMilliseconds == 0 ? 1 : 1 - (float)timeLeft / Data.travelDurationInMilliseconds;
}
