/*
 * Dresses the model through EventManager calls and checks what she wears, which variants and
 * attachments are drawn, and what is kept across restarts and scene changes. Most tests begin with
 * StartDressing, which starts a player, puts a model on the stage and empties her look. Pick then
 * equips items by id, and Model and Worn read the result. The model's clothes and the stored
 * PlayerLook are separate views, and the restart test checks both.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.TestCatalogue;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class DressingTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    private static DressupMavette Model => Stage.Find<DressupMavette>()!;

    /// <summary>
    /// Not everything she has on: underwear and body pieces are missing here, so tests ask the
    /// model for those.
    /// </summary>
    private static int[] Worn => TestIds(Model.GetDistinctClothes());

    [Fact]
    public void GarmentsDisplaceEachOtherAndUnderwearFillsWhatTheyLeaveBare()
    {
        using var player = StartDressing();
        player.Do(() =>
        {
            // Each step starts from the look the previous one left, so the order matters. The
            // dress displaces top and skirt together, and going back restores both.
            AssertAfter([FreeTop], wears: [FreeTop], underwear: [ClothingType.LingerieBottom]);
            AssertAfter([RedSpringSkirt], wears: [FreeTop, RedSpringSkirt], underwear: []);
            AssertAfter([Dress], wears: [Dress], underwear: []);
            EventManager.EquipPreviousClothes();
            AssertAfter([], wears: [FreeTop, RedSpringSkirt], underwear: []);
            // Picking the empty item of a type takes that garment off; the bare top is then
            // covered by lingerie while the skirt stays.
            AssertAfter([Catalogue.EmptyItemOf(ClothingType.Top)!.Id], wears: [RedSpringSkirt], underwear: [ClothingType.LingerieTop]);
            AssertAfter([Swimsuit], wears: [Swimsuit], underwear: []);
            EventManager.UnequipClothingObject(Item(Swimsuit));
            AssertAfter([], wears: [], underwear: [ClothingType.LingerieBottom, ClothingType.LingerieTop]);
        });

        static void AssertAfter(int[] picks, int[] wears, ClothingType[] underwear)
        {
            Pick(picks);
            // Only the worn side is sorted, so the expected ids must be given in ascending order.
            // Underwear is compared in the model's own order.
            Assert.Equal(wears, Worn.Order());
            Assert.Equal(underwear, Model.GetDistinctClothes().Where(Outfit.IsLingerie).Select(item => item.ExternalType));
        }
    }

    [Fact]
    public void ABodyBringsItsArmsAndItsVariantOfTheMouthAndHairNeverStaysOff()
    {
        using var player = StartDressing();
        player.Do(() =>
        {
            Pick(Mouth, DeepSkin);
            // The chosen mouth is swapped for its version on this skin, yet asking for the
            // original id still answers yes. Returning to FairSkin below brings the original back.
            Assert.Equal([MouthOnDeepSkin], Worn);
            Assert.True(Model.IsClothingObjectCurrentlyEquipped(Item(Mouth)));
            var body = Assert.IsType<EthnicityClothingObject>(Item(DeepSkin));
            Assert.All(body.ClothingOverrides, piece => Assert.Contains(piece, Model.GetDistinctClothes()));

            Pick(FairSkin, Hair);
            EventManager.UnequipClothingObject(Item(Hair));
            Assert.Equal([Mouth], Worn);
            // Taking the hair off leaves exactly one hair item on her, an owned one, so she is not
            // left without hair.
            Assert.True(Model.GetDistinctClothes().OfType<HairClothingObject>().Single().IsOwned());
        });
    }

    [Fact]
    public void EachItemAsksForTheVariantThatFitsTheRestOfTheLook()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            (int Item, int[] With, string Suffix)[] cases =
            [
                (FreeTop, [], ""),
                (FreeTop, [Jacket], "jacket"),
                (FreeTop, [RedSpringSkirt], "skirt"),
                (FreeTop, [Jacket, RedSpringSkirt], "skirtJacket"),
                (FreeTop, [Vest, RedSpringSkirt], "skirt"),
                (Dress, [Vest], "jacket"),
                (Hair, [Beanie], "hatsqueeze"),
                (Catalogue.ClothesOf(ClothingType.EthnicityArms).First().Id, [Clutch], "Bag"),
            ];
            // The second argument tells whether a vest is among the others. A vest makes the dress
            // ask for the jacket version, whereas the top with vest and skirt asks for the skirt
            // version.
            Assert.All(cases, look =>
                Assert.Equal(look.Suffix, Item(look.Item).GetSpineTemplateSkinExtension(Items(look.With), look.With.Contains(Vest))));

            // Composes three garments and identifies parts by tint: the skirt's colour must reach
            // the drawing, the top's must not.
            var drawn = CombinedSkin.Compose(Items(Jacket, BlueSummerTop, RedSpringSkirt)).Entries.Select(entry => entry.Attachment);
            Assert.Contains(drawn, part => part.Tint == Item(RedSpringSkirt).TintColor);
            Assert.DoesNotContain(drawn, part => part.Tint == Item(BlueSummerTop).TintColor);
        });
    }

    [Fact]
    public void HeelsRaiseHerAndSheComesBackDown()
    {
        using var player = StartDressing();
        player.Do(() =>
        {
            var rest = Model.Node.WorldPosition;
            Pick(Heels, FreeTop, RedSpringSkirt);
            // The lift scales with her height: at a node height of 1000 it is 42 * 1000 / 2000 =
            // 21 units. Coming down must restore the position exactly, without tolerance.
            Assert.Equal(42 * Model.Node.Height / 2000, Model.Node.WorldPosition.Y - rest.Y, tolerance: 0.1);
            EventManager.UnequipClothingObject(Item(Heels));
            Assert.Equal(rest, Model.Node.WorldPosition);
        });
    }

    [Fact]
    public void TheLookSurvivesARestartAndAnEntryLeavesOnlyHerBodyHairAndFace()
    {
        using var player = StartDressing();
        player.Do(() => Pick(RedWinterTop, Hair, Heels));
        player.Restart();
        // The restart ends the old stage, so a new model is needed to show the look that was
        // saved.
        OpenDressingRoom(player);

        player.Do(() =>
        {
            Assert.Equal([RedWinterTop, Heels, Hair], Worn);
            Assert.Equal(2, Catalogue.PlayerLook.GetUnownedItemCount());

            EventManager.ResetAllEvents();
            // Asking for the clearing changes nothing yet; it takes place at the next
            // LastFrameBeforeNewScene. It happens once, which is why the FreeTop put on afterwards
            // survives the second scene change.
            Catalogue.PlayerLook.ClearAtNextSceneChange(101);
            EventManager.LastFrameBeforeNewScene();
            Assert.Equal([Hair], TestIds(Catalogue.PlayerLook.Loadout.Clothes));

            Catalogue.PlayerLook.UpdateClothes(Items(FreeTop));
            EventManager.LastFrameBeforeNewScene();
            Assert.Equal([FreeTop], TestIds(Catalogue.PlayerLook.Loadout.Clothes));
        });
    }

    [Fact]
    public void SheGoesOnIdlingAndNeverStrikesTheSamePoseTwiceRunning()
    {
        using var player = StartDressing();
        var played = new List<string>();
        player.Do(() => Model.OnNewAnimationStartedPlaying += animation => played.Add(animation.Name));
        player.Wait(150);

        var occasional = player.Get(() => MavetteAnimations.OccasionalIdles.Select(idle => idle.Name).ToList());
        var poses = played.Where(occasional.Contains).ToList();
        // At least two poses are needed, or the pair check below would pass on an empty list. At
        // most half of the animations may be poses, so she idles in between.
        Assert.InRange(poses.Count, 2, played.Count / 2);
        // Pairs each pose with its successor: A, B, A gives (A, B) and (B, A), and an equal pair
        // would be a repeat.
        Assert.DoesNotContain(poses.Zip(poses.Skip(1)), pair => pair.First == pair.Second);
    }

    /// <summary>
    /// Equips one item at a time in the order given, so a later id can displace an earlier one.
    /// </summary>
    private static void Pick(params int[] ids) => Items(ids).ForEach(EventManager.EquipClothingObject);

    private static void OpenDressingRoom(Player player)
    {
        player.Do(() => Stage.Add(LookStage.Build(new DressupMavette(), out _).With(new CurrentLoadout(Catalogue.PlayerLook))));
        player.Wait(0.1);
    }

    private Player StartDressing()
    {
        var player = catalogue.Start();
        OpenDressingRoom(player);
        // Takes off what the player starts in, so that expected looks contain just what a test
        // picks.
        player.Do(() => EventManager.EquipMultipleClothingObjects([]));
        return player;
    }
}
