using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Map;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Tools;

// The taps that each of her errands takes. All begin on the map, with nothing in front of it.
internal sealed partial class Regular
{
    private const double ResultsShowSeconds = 9;
    private const double SpinSeconds = 12;
    private const double SecondsPerVote = 3;
    private const int MostTries = 80;
    private const int KeptForSkips = 10;
    private const float WindowWidth = 540;
    private const float MapEdge = 40;

    /// <summary>What takes a prize or closes a message, in the order in which she looks for it.</summary>
    private static readonly string[] WaysOn =
        ["#Envelope", "#Claim all", "#Claim", "Collect", "Let's go!", "Continue", "Not now", "#Close", "#Back", "#Map"];

    /// <summary>A point of the map, and one of the picker's tiles, that no other control covers.</summary>
    private static readonly Vector2 OpenMap = new(270, 560), Tiles = new(270, 820);

    private bool NoticesAreOpen => player.Get(() => Notifications.Instance!.Holder.Active);

    /// <summary>Enters in that look, or else in one that she takes her time to choose.</summary>
    private void Enter(Prospect competition, int[]? look = null)
    {
        Note($"enters {competition.Name}");
        FoldNotices();
        RepeatUntil(() => player.CanTap($"#{competition.Name}"), () => TapOnMap(competition.City, $"#{competition.City}"));
        Tap($"#{competition.Name}");
        Tap("Dress up");
        Tap("#Remove clothes");
        var name = competition.Name;
        if (look is null)
        {
            Linger(TimeToChooseALook);
            var rack = player.Get(() => Rack.For(name));
            look = eye.Choose(hurried ? rack with { Bucks = Math.Max(0, rack.Bucks - KeptForSkips) } : rack);
        }

        Array.ForEach(look, TryOn);
        Tap("#Enter", thenWait: 1);
        if (player.CanTap("Buy all"))
        {
            Tap("Buy all");
            Tap("#Enter");
        }

        player.Tap("Submit");
        AwaitScene(SceneNames.COMPETITIONMAP_SCENE_NAME);
        enteredToday.Add(name);
        today.Entries++;
    }

    private void TryOn(int id)
    {
        var type = player.Get(() => Catalogue.FindClothing(id)!.ExternalType);
        var tab = "#" + player.Get(() => Catalogue.Tabs.Skip(1).First(tab => tab.HasClothingType(type)).Name);
        RepeatUntil(() => player.World.RunUntil(() => player.Get(() => Hand.ScrollTowards(tab)), seconds: 1), FoldNotices);
        Tap(tab);
        if (player.CanTap($"#Type {type}"))
        {
            Tap($"#Type {type}");
        }

        var tile = Invariant($"#Item {id}");
        RepeatUntil(() => player.CanTap(tile), () =>
        {
            FoldNotices();
            player.Scroll(Tiles.X, Tiles.Y, -4);
        });
        Tap(tile);
    }

    private void CollectResults(Prospect competition)
    {
        Note($"collects the results of {competition.Name}");
        TapNotice(competition);
        AwaitScene(SceneNames.COMPETITIONCOMPLETED_RANDOMS_SCENE_NAME);
        player.Wait(ResultsShowSeconds);
        today.Results.Add(player.Get(() => Stage.Find<CompetitionCompletedManager>()!.GetLocalPlayerStarScore()));
        player.Tap("Next");
    }

    private void SkipTime(Prospect competition)
    {
        Note($"skips time of {competition.Name}");
        TapNotice(competition);
        player.Follow();
    }

    private void TapNotice(Prospect competition)
    {
        var row = $"{competition.City} - {competition.Name}";
        RepeatUntil(() => !player.Get(MapIsInFront), () =>
        {
            if (!NoticesAreOpen)
            {
                player.Tap("#Notifications");
            }

            // The list may have unfolded by itself under her finger, which then closed it.
            if (!NoticesAreOpen)
            {
                return;
            }

            // Rows come and go, and move the others away under her finger.
            player.ScrollTo(row);
            if (player.CanTap(row))
            {
                var point = player.Get(() => ScreenReader.AimAt(row).Point);
                player.Tap(point.X, point.Y);
                player.World.RunUntil(() => !player.Get(MapIsInFront), seconds: 3);
            }
        });
    }

    private void Fly(string city)
    {
        Note($"flies to {city}");
        RepeatUntil(
            () => player.CanTap("#Travel") && player.Get(() => CityObject.CurrentlySelected?.Name) == city,
            () => TapOnMap(city, $"#{city}"));
        Tap("#Travel");
    }

    private void OpenGift(string city)
    {
        Note($"opens the gift of {city}");
        TapOnMap(city, $"#{city} gift");
        player.Tap("Collect");
    }

    private void SpinTheWheel()
    {
        Note("spins the wheel");
        player.Tap("#Wheel");
        player.Tap("#Spin", SpinSeconds);
    }

    private void Vote(string button)
    {
        Note("votes");
        Tap(button);
        player.Tap("Start voting");
        AwaitScene(SceneNames.VOTE_SCENE_NAME);
        while (player.World.RunUntil(() => player.CanTap("Let's vote") || player.CanTap("#LeftLook"), SecondsPerVote))
        {
            player.Vote(dice.Next(2) == 0 ? "#LeftLook" : "#RightLook", SecondsPerVote);
            today.Votes++;
        }
    }

    /// <summary>Clears the panels away, drags the map until something beside a city can be tapped, and taps it.</summary>
    private void TapOnMap(string city, string target)
    {
        Vector2 Marker() => player.Get(() => Runtime.Current.ToWindow(CityObjectList.All.Named(city).MapButton!.Node.WorldRect.Center));
        bool IsWellInView() => Marker().X is > MapEdge and < WindowWidth - MapEdge;
        RepeatUntil(() => IsWellInView() && player.CanTap(target) && !player.CanTap("#Close"), () =>
        {
            FoldNotices();
            if (player.CanTap("#Close"))
            {
                player.Tap("#Close", thenWait: 1);
                return;
            }

            // She takes hold of the map on the side where the city's list is not, and drags half the way, since it glides on.
            var marker = Marker();
            var from = OpenMap with { X = marker.X > OpenMap.X ? MapEdge : WindowWidth - MapEdge };
            var to = from + Vector2.Clamp((OpenMap - marker) / 2, new Vector2(-350), new Vector2(350));
            player.Drag(from.X, from.Y, to.X, to.Y, seconds: 1);
        });
        Tap(target, thenWait: 1);
    }

    /// <summary>Takes every prize and closes every message, until the map has been clear for a moment.</summary>
    private void ReturnToMap() => RepeatUntil(() => !player.World.RunUntil(() => !player.Get(MapIsClear), seconds: 1), () =>
    {
        if (!player.Get(MapIsInFront) && Array.Find(WaysOn, player.CanTap) is { } way)
        {
            var point = player.Get(() => ScreenReader.AimAt(way).Point);
            player.Tap(point.X, point.Y);
        }

        player.Wait(1);
    });

    private static bool MapIsClear() => MapIsInFront() && CityObjectList.All.Skip(1).All(city => city.Locked || city.UnlockAnimationShown);

    private static bool MapIsInFront() =>
        SceneNames.IsCurrentScene(SceneNames.COMPETITIONMAP_SCENE_NAME)
        && !Transition.InTransition
        && Stage.Foreground is null
        && BaseScene.Instance is { CurrentlyOpenedPopups: 0 };

    /// <summary>The notices unfold by themselves, over whatever she was about to tap.</summary>
    private void Tap(string target, double thenWait = 0.5)
    {
        try
        {
            player.Tap(target, thenWait);
        }
        catch (PlayException) when (NoticesAreOpen)
        {
            FoldNotices();
            player.Tap(target, thenWait);
        }
    }

    private void FoldNotices()
    {
        if (NoticesAreOpen && player.CanTap("#Notifications"))
        {
            player.Tap("#Notifications");
        }
    }

    private void AwaitScene(string name) => player.Until(() => SceneNames.IsCurrentScene(name) && !Transition.InTransition);

    private void RepeatUntil(Func<bool> done, Action step)
    {
        for (var tries = 0; !done(); tries++)
        {
            if (tries == MostTries)
            {
                throw new PlayException($"She is stuck.\n{player.Look()}");
            }

            step();
        }
    }
}
