/*
 * Decides what lies on the wheel and where it stops, from a few saved records. A layout seeds the
 * dice with the day's saved seed and then draws the prizes in segment order, so the same seed
 * repeats the same draws. A spin rolls a tier from the odds that WheelOdds reads out of the
 * history, then picks a segment of that tier. The history is thus both the memory of past luck and
 * the count of spins, and RecordAnalytics relies on that count.
 */
using Vorlique.Game.Ads;
using Vorlique.Game.Core;

namespace Vorlique.Game.Economy;

/// <summary>Lays the day's prizes out on the wheel and decides where each spin stops.</summary>
public sealed class WheelPrizeManager(IReadOnlyList<WheelPrize> wheelPrizes) : Component
{
    private const int FirstSpinSegment = 4;

    private readonly SavedRecord<StringSaveData> history = new("WheelTotalSpins");
    private readonly SavedRecord<IntSaveData> legendariesWon = new("WheelWonLegendary");
    private readonly SavedRecord<IntSaveData> seedDay = new("WheelCurrentDay");
    private readonly SavedRecord<IntSaveData> seed = new("WheelTodaysSeed");
    private readonly SavedRecord<IntSaveData> milestonesReported = new("WheelSpinsRecorded");
    /// <summary>
    /// Carries on from one epic segment to the next within a layout, so they show successive
    /// entries of the epic table.
    /// </summary>
    private int epicIndex;

    public IReadOnlyList<WheelPrize> WheelPrizes => wheelPrizes;

    /// <summary>A segment that the next spin must stop on, unrecorded; -1 for none.</summary>
    public int NextSpinIndex { get; set; } = -1;

    private static Dictionary<PrizeTier, WheelReward[]> Prizes => WheelTable.Instance.Prizes;

    /// <summary>Gives every segment its prize, the same ones all day.</summary>
    public void SetupWheelPrizes()
    {
        // Has to precede every draw below, or the layout would differ each time the screen opens.
        SeedForToday();
        // NextEpicPrize steps on before it reads, so without a saved history the first epic
        // segment starts from entry 4, just after the clothes at 3.
        epicIndex = history.Exists ? Dice.Range(0, Prizes[PrizeTier.Epic].Length) : WheelTable.EpicClothesEntry;
        var half = wheelPrizes.Count / 2;
        foreach (var (index, segment) in wheelPrizes.Index())
        {
            segment.Setup(segment.Tier switch
            {
                PrizeTier.Legendary => DrawLegendaryPrize(),
                PrizeTier.Epic => NextEpicPrize(),
                _ => index < half ? DrawPrize(segment.Tier) : wheelPrizes[index - half].Reward,
            });
        }
    }

    /// <summary>Chooses the segment of a spin, and records the spin.</summary>
    public int GetPrizeToGet()
    {
        if (NextSpinIndex >= 0)
        {
            (var forced, NextSpinIndex) = (NextSpinIndex, -1);
            return forced;
        }

        if (history.Data.value == "")
        {
            // Enters the history as a weight of 1, which later averages count like any other spin.
            history.Change(data => data.value = "1");
            return FirstSpinSegment;
        }

        var tier = WheelOdds.After(history.Data.value, legendariesWon.Data.value).TierOf(Dice.Range(0f, 100f));
        if (tier == PrizeTier.Legendary)
        {
            // The count moves the legendary window in WheelOdds. With none won it covers histories
            // of up to 39 spins, with one won 40 to 79, and with two won 120 to 159.
            legendariesWon.Change(data => data.value++);
        }

        // Added after the roll, so a spin lowers the chances of later spins but not its own.
        history.Change(data => data.value += "," + WheelOdds.WeightOf(tier));
        return Dice.Pick([.. Enumerable.Range(0, wheelPrizes.Count).Where(index => wheelPrizes[index].Tier == tier)]);
    }

    /// <summary>Reports the first spin, and then the 5th, 15th, 30th and so on.</summary>
    public void RecordAnalytics()
    {
        var (spins, reported) = (history.Data.value.Split(',').Length, milestonesReported.Data.value);
        // Whole-number division finds the milestone: with two reported, 2 * 3 / 2 = 3 is reached
        // at spin 15. The counter then rises to three, which asks for 6, so spins 16 to 29 stay
        // silent.
        if (reported == 0 || spins / 5 == reported * (reported + 1) / 2)
        {
            EventManager.WheelSpinned(spins);
            milestonesReported.Change(data => data.value++);
        }
    }

    /// <summary>Lays out other prizes for the rest of the day, for an advertisement.</summary>
    public void PlayAd() => RewardedAd.Show(AdLocation.KEYWORD_WATCH_AD_BUTTON, "wheel_refreshed", watched =>
    {
        if (watched)
        {
            // Saved, so that the new layout also returns when the screen is reopened that day. At
            // 12 seconds and 345 milliseconds the seed is 12345.
            seed.Change(data => data.value = Clock.Now.Second * 1000 + Clock.Now.Millisecond);
            SetupWheelPrizes();
        }
    });

    protected override void OnWake() => SetupWheelPrizes();

    private static WheelReward DrawPrize(PrizeTier tier)
    {
        // Drawn before the clothes are checked, so the dice advance equally either way and the
        // segments after this one keep their prizes.
        var drawn = Dice.Pick(Prizes[tier]);
        return tier == PrizeTier.Rare && !WheelClothes.CanGive(tier, RewardType.ClothingItem) ? Prizes[tier][0] : drawn;
    }

    private static WheelReward DrawLegendaryPrize()
    {
        var prizes = Prizes[PrizeTier.Legendary];
        // Starts at 1 because entry 0 is the currency kept for when the drawn clothes cannot be
        // given. The table's check demands at least two entries, so there is one to draw.
        var drawn = prizes[Dice.Range(1, prizes.Length)];
        return WheelClothes.CanGive(PrizeTier.Legendary, drawn.Type) ? drawn : prizes[0];
    }

    private WheelReward NextEpicPrize()
    {
        var prizes = Prizes[PrizeTier.Epic];
        epicIndex = (epicIndex + 1) % prizes.Length;
        if (!WheelClothes.CanGive(PrizeTier.Epic, prizes[epicIndex].Type))
        {
            // Only entry 3 may hold clothes and the table has at least five entries, so this step
            // lands on entry 4, a currency.
            epicIndex++;
        }

        return prizes[epicIndex];
    }

    private void SeedForToday()
    {
        var now = Clock.Now;
        // On the same day the saved seed is kept and merely set again, which restarts the same run
        // of draws.
        if (seedDay.Data.value != now.Day)
        {
            seedDay.Change(data => data.value = now.Day);
            seed.Change(data => data.value = now.Second * 100 + now.Millisecond);
        }

        Dice.Seed(seed.Data.value);
    }
}
