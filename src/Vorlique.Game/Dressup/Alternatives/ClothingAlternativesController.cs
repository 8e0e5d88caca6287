using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>The strip beside the model that offers the other colours of the haircut or tattoo just tried on.</summary>
public sealed partial class ClothingAlternativesController : Component
{
    private ClothingObject? lastFocusedWithAlternatives;

    public void CloseMenu() => OnCurrentClothingObjectChanged(null);

    public void OpenLevelupToFocusedReward()
    {
        if (!Transition.IsBusy && ColourRewardFor(ClothingObject.Current) is { } reward)
        {
            PlayerLevelRewardsScene.FocusedRewardable = reward;
            Transition.LoadScene(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        }
    }

    protected override void OnEnable()
    {
        this.Listen(EventManager.OnCurrentClothingObjectChanged, OnCurrentClothingObjectChanged);
        this.Listen(EventManager.OnShoppingCartMenuOpenClose, OnCartOpenClose);
        CloseMenu();
    }

    private static bool WorksFor(ClothingType type) => type == ClothingType.Haircut || type.IsClothingTypeTattoo();

    private static LevelRewardObject? ColourRewardFor(ClothingObject? item) =>
        item is not null && WorksFor(item.ExternalType) ? PlayerLevelSystem.ColourRewardOf(item.ExternalType) : null;

    private static void Choose(ClothingObject variant)
    {
        if (ClothingObject.Current != variant)
        {
            EventManager.EquipClothingObject(variant);
        }
    }

    private void OnCartOpenClose(bool opened)
    {
        if (opened)
        {
            holder.Active = false;
        }
        else
        {
            OnCurrentClothingObjectChanged(ClothingObject.Current);
        }
    }

    private void OnCurrentClothingObjectChanged(ClothingObject? item)
    {
        lastFocusedWithAlternatives = item switch
        {
            null or { IsEmpty: true } => null,
            _ when !WorksFor(item.ExternalType) => null,
            _ when item.HasAlternatives() => item,
            _ => item.AlternativeParent == lastFocusedWithAlternatives ? lastFocusedWithAlternatives : null,
        };

        var variants = lastFocusedWithAlternatives?.Alternatives.Where(variant => variant.CorrectVersion()) ?? [];
        buttons.DestroyChildren();
        buttons.Holding(variants.Select(variant => BuildSwatch(variant, selected: variant == item)));
        holder.Active = buttons.Children.Count > 0;
        ShowLock(item);
    }

    private void ShowLock(ClothingObject? item)
    {
        var reward = item is not null && !GetUnlockedState(item.ExternalType) ? ColourRewardFor(item) : null;
        var level = PlayerLevelSystem.PlayerLevels.FirstOrDefault(level => level.Rewards.Contains(reward));
        lockObject.Active = level is not null;
        if (level is not null)
        {
            lockText.Text = Invariant($"Level {level.LevelID}");
            lockPremiumObject.Active = level.PremiumTierReward == reward;
        }
    }
}
