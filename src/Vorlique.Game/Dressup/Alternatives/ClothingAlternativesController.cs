/*
 * Turns the item in focus into a set of colour swatches and shows whether those colours are still
 * locked behind a level reward. OnEnable subscribes to changes of item, look and tab, and each of
 * them ends in ShowColoursOf, which finds the main item, rebuilds the swatches and lets ShowLock
 * set up the lock row. A tap on a swatch equips that variant, while a tap on the lock row opens
 * the level rewards at the matching reward. The unlock flags are static and saved per clothing
 * type, so they can be read without a strip.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using static System.FormattableString;

namespace Vorlique.Game.Dressup;

/// <summary>The strip beside the model that offers the other colours of the haircut or tattoo just tried on.</summary>
public sealed class ClothingAlternativesController : Component
{
    private const float Width = 240;
    private const string SaveId = "ClothingAlternativesController";

    /// <summary>
    /// The main item whose colours are on show, even when one of its variants is worn; null while
    /// there is none. The lock row's tap reads it.
    /// </summary>
    private ClothingObject? lastFocusedWithAlternatives;
    private Node holder = null!;
    private Node buttons = null!;
    private Node lockObject = null!;
    private Node lockPremiumObject = null!;
    private Image lockIcon = null!;
    private Label lockText = null!;

    public static Node Build()
    {
        var strip = new ClothingAlternativesController();
        strip.lockObject = Kit.Row(8,
                Kit.Icon(null, 36, Theme.DeepLilac).Bind(out strip.lockIcon),
                Kit.Text("", Theme.SmallStrong, Theme.DeepLilac).OneLine().Bind(out strip.lockText),
                Kit.Icon(Icons.Crown, 36, Theme.DeepGold).As(out strip.lockPremiumObject))
            .Named("Colours lock")
            .Sized(height: Theme.TapSize)
            .Filled(Theme.PaleLilac, Theme.Gap)
            .Tappable(strip.OpenLevelupToFocusedReward);
        strip.holder = Kit.Card(Kit.Grid(2, Theme.TapSize).Spaced(0).As(out strip.buttons), strip.lockObject)
            .Named("Colours")
            .Padded(8)
            .Spaced(8)
            .Solid()
            .With(new PopIn());
        // The component sits on the outer node, so hiding the holder inside it doesn't stop the
        // component from listening.
        return Kit.Layers(strip.holder.AlongTop()).Sized(Width).With(strip);
    }

    /// <summary>Whether owning an item of this type brings its other colours. For hair and tattoos that is a level reward.</summary>
    public static bool GetUnlockedState(ClothingType type)
    {
        // A type without a level reward has nothing to wait for, so it counts as unlocked and no
        // flag is touched.
        if (type.GetRewardTypeForClothingType() == Economy.RewardType.None)
        {
            return true;
        }

        var flag = FlagOf(type);
        flag.Create();
        return flag.Data.value;
    }

    public static void SetUnlockedState(ClothingType type, bool value) => FlagOf(type).Change(flag => flag.value = value);

    /// <summary>
    /// Haircuts use the bare id and other types append their enum name, so renaming an enum member
    /// or changing the id would lose touch with flags already saved.
    /// </summary>
    public static string GetSaveDataIDForClothingType(ClothingType type) => type == ClothingType.Haircut ? SaveId : $"{SaveId}_{type}";

    public void CloseMenu() => ShowColoursOf(null);

    public void OpenLevelupToFocusedReward()
    {
        // Nothing happens during a transition or when the item has no colour reward. The reward is
        // stored before the scene loads, so that it is in place when the scene starts.
        if (!Transition.IsBusy && ColourRewardFor(lastFocusedWithAlternatives) is { } reward)
        {
            PlayerLevelRewardsScene.FocusedRewardable = reward;
            Transition.LoadScene(SceneNames.LEVEL_REWARDS_SCENE_NAME);
        }
    }

    protected override void OnEnable()
    {
        // Without a current item, the worn hair stands in on the haircut tab; on other tabs the
        // result is null, which empties the strip.
        this.Listen(EventManager.OnCurrentClothingObjectChanged, item => ShowColoursOf(item ?? FindHairOfTab()));
        this.Listen(EventManager.OnLoadoutContentsChanged, _ => ShowColoursOf(ClothingObject.Current ?? FindHairOfTab()));
        this.Listen(ClothingObjectFilterHelper.OnGroupedTypeChanged, _ => ShowColoursOf(FindHairOfTab()));
        // The strip starts out empty, whatever was shown before it was enabled.
        CloseMenu();
    }

    private static bool WorksFor(ClothingType type) => type == ClothingType.Haircut || type.IsClothingTypeTattoo();

    private static LevelRewardObject? ColourRewardFor(ClothingObject? item) =>
        item is not null && WorksFor(item.ExternalType) ? PlayerLevelSystem.ColourRewardOf(item.ExternalType) : null;

    /// <summary>The hair that she wears is as good as chosen. Any other tab has no use for colours chosen before.</summary>
    private static ClothingObject? FindHairOfTab() => ClothingObjectFilterHelper.GroupedType?.GetClothingTypes() is [ClothingType.Haircut]
        ? LoadoutObject.Current?.Loadout.Clothes.Find(item => item.ExternalType == ClothingType.Haircut)
        : null;

    private static void Choose(ClothingObject variant)
    {
        // Tapping the colour that is already current sends no equip request.
        if (ClothingObject.Current != variant)
        {
            EventManager.EquipClothingObject(variant);
        }
    }

    private static Node BuildSwatch(ClothingObject variant, bool selected) => Kit.Layers(
            selected ? new Node("Selection").Square(Theme.TapSize).Filled(Theme.White, Box.Round).Bordered(Theme.Rose, 6) : null,
            new Node("Swatch").Square(72).Filled(variant.IconBackgroundColor.Lighter(0.15f), Box.Round).Graded(variant.IconBackgroundColor))
        .Named(Invariant($"Colour {variant.Id}"))
        .Tappable(() => Choose(variant));

    private static SavedRecord<BoolSaveData> FlagOf(ClothingType type) => new(GetSaveDataIDForClothingType(type));

    private void ShowColoursOf(ClothingObject? item)
    {
        // The order of the arms matters: null and empty items leave first, so the later arms can
        // read the type. An item with alternatives is itself the main one; otherwise its parent is
        // taken, and a null parent leaves the strip empty.
        lastFocusedWithAlternatives = item switch
        {
            null or { IsEmpty: true } => null,
            _ when !WorksFor(item.ExternalType) => null,
            _ when item.HasAlternatives() => item,
            _ => item.AlternativeParent,
        };

        // The main item comes first, then its alternatives. With three alternatives, one of which
        // fails CorrectVersion, three swatches appear. The ring goes to the item passed in, so a
        // worn variant is marked rather than its parent.
        IEnumerable<ClothingObject> variants = lastFocusedWithAlternatives is { } main ? [main, .. main.Alternatives] : [];
        buttons.DestroyChildren();
        buttons.Holding(variants.Where(variant => variant.CorrectVersion()).Select(variant => BuildSwatch(variant, selected: variant == item)));
        holder.Active = buttons.Children.Count > 0;
        ShowLock(item);
    }

    private void ShowLock(ClothingObject? item)
    {
        // A reward is looked up only while the type is still locked, and the row shows only if
        // some level holds that reward.
        var reward = item is not null && !GetUnlockedState(item.ExternalType) ? ColourRewardFor(item) : null;
        var level = PlayerLevelSystem.PlayerLevels.FirstOrDefault(level => level.Rewards.Contains(reward));
        lockObject.Active = level is not null;
        // A level already reached offers the reward for claiming, a higher one names itself. At
        // player level 5, a reward of level 5 reads "Claim" and one of level 6 reads "Level 6".
        if (level is not null)
        {
            (lockIcon.Picture, lockText.Text) = level.LevelID <= PlayerLevelSystem.CurrentPlayerLevel.LevelID ? (Icons.Gift, "Claim")
                : (Icons.Lock, Invariant($"Level {level.LevelID}"));
            lockPremiumObject.Active = level.PremiumTierReward == reward;
        }
    }
}
