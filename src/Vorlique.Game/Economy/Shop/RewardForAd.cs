using Vorlique.Game.Core;
using Vorlique.Game.Online;

namespace Vorlique.Game.Economy;

/// <summary>An offer of currency for rewarded advertisements. Progress towards one that takes several survives restarts.</summary>
public sealed class RewardForAd(AdOffer offer) : Component
{
    private readonly SavedRecord<IntSaveData> progress = new(offer.SaveID);

    /// <summary>Raised after each advertisement that counts, with whether it completed the offer.</summary>
    public event Action<bool>? OnSuccess;

    public int AdsNeeded => offer.AdsNeeded ?? MultiplayerSettings.AdsForBuck;

    public int AdsWatched
    {
        get => Math.Max(0, progress.Data.value);
        private set => progress.Change(data => data.value = value);
    }

    public void OnButtonClick()
    {
        if (!RewardedAd.Show(Ads.AdLocation.KEYWORD_REWARD_COINS, offer.Location, OnAdFinished))
        {
            AlertPopup.Show("Uh-Oh!", "Sorry, no ads are available at the moment.");
        }
    }

    // The server may have lowered the number needed since the last visit.
    protected override void OnFirstFrame()
    {
        if (AdsWatched > 0 && AdsWatched >= AdsNeeded)
        {
            Complete();
        }
    }

    private void OnAdFinished(bool success)
    {
        if (!success)
        {
            AlertPopup.Show("OOPS!", "Failed to finish watching the ad.");
        }
        else if (AdsWatched + 1 < AdsNeeded)
        {
            AdsWatched++;
            OnSuccess?.Invoke(false);
        }
        else
        {
            Complete();
        }
    }

    private void Complete()
    {
        if (AdsWatched > 0)
        {
            AdsWatched = 0;
        }

        OnSuccess?.Invoke(true);
        RewardsPopup.Present("Collect Your Reward!", [offer.Reward]);
    }
}
