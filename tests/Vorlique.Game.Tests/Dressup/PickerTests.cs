/*
 * Plays the clothes picker through its tiles, tabs, filters, requirements and panels, and checks
 * what is worn, shown and counted afterwards. Apart from the one test that needs only shipped
 * content, the tests start a game from the shared Boutique, which leaves them in the dress-up
 * scene with its few items in stock. They mostly tap by label, then read the result from the
 * screen or, through player.Get, from ClothingObjectFilterHelper, which holds the filters and the
 * type now in force. Steps within a test build on each other, since filters, tabs and clothes
 * carry over from tap to tap.
 */
using Vorlique.Engine;
using Vorlique.Game.Competition;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Dressup.Boutique;

namespace Vorlique.Game.Tests.Dressup;

public sealed class PickerTests(Boutique boutique) : IClassFixture<Boutique>
{
    [Fact]
    public void ATileTriesOnAtOnceThenUndoesAndLaterTakesOff()
    {
        using var player = boutique.Start();
        // Three frames are all the model gets to put the top on, so a slow or deferred change of
        // clothes fails here.
        player.Tap(Tile(RedTop), thenWait: 3 * World.FrameTime.TotalSeconds);
        Assert.True(player.Get(() => Stage.Find<DressupMavette>()!.IsClothingObjectCurrentlyEquipped(Item(RedTop))));

        player.Tap(Tile(BlueTop));
        Assert.Equal([BlueTop], player.Get(Worn));
        // A second tap straight after trying on is an undo: it brings back the red top that the
        // blue one replaced, and does not leave her without a top.
        player.Tap(Tile(BlueTop));
        Assert.Equal([RedTop], player.Get(Worn));

        player.Tap(Tile(RedSkirt));
        // The skirt was tapped in between, so this tap no longer undoes anything. It takes the red
        // top off and leaves the skirt.
        player.Tap(Tile(RedTop));
        Assert.Equal([RedSkirt], player.Get(Worn));

        player.Tap(Tile(Hair));
        // Removing the clothes strips the skirt but spares the hair.
        player.Tap("#Remove clothes");
        Assert.Equal([Hair], player.Get(Worn));
    }

    [Fact]
    public void FiltersTabsAndTypesNarrowTheTilesAndTheCountFollowsEach()
    {
        using var player = boutique.Start();
        // Three tops, two skirts, one pair of shoes and one haircut.
        player.Sees("7 / 7");
        player.Tap("Filter");
        player.Tap("#Red");
        // Red leaves the cherry top and the cherry skirt. The second number stays at what the tab
        // holds without filters.
        player.Sees("2 / 7");
        player.DoesNotSee(Tile(BlueTop));
        // Nothing in stock is yellow, so the menu must not offer a filter that could only lead to
        // an empty shelf.
        Assert.False(player.Get(() => Stage.FindAll<BaseClothingFilterView>().Any(chip => chip.Filter == Filter.ColorYellow)));

        player.Tap("Tops");
        // Red stays on across tabs, and both numbers now count tops only: one red out of three.
        player.Sees("1 / 3");
        player.Tap("Shoes");
        player.Sees("No items available");
        player.Tap("#Remove Red");
        player.Sees(Tile(Shoes));

        player.Tap("#Type Shoes");
        Assert.Equal(ClothingType.Shoes, player.Get(() => ClothingObjectFilterHelper.SpecificType?.ExternalType));
        // The type button is a toggle, so a second tap must leave no type chosen.
        player.Tap("#Type Shoes");
        Assert.Null(player.Get(() => ClothingObjectFilterHelper.SpecificType?.ExternalType));
    }

    [Fact]
    public void TheRowOfFiltersFollowsHerChoicesAndThenStartsAtItsBeginning()
    {
        using var player = boutique.Start();
        player.Tap("Filter");
        // The list is copied before the loop, so that adding filters cannot disturb the
        // enumeration. Turning on the whole list makes the row longer than its view.
        player.Do(() => ClothingObjectFilterHelper.OccasionFilterList.ToList().ForEach(ClothingObjectFilterHelper.AddFilter));
        player.Wait(1);
        // An offset in this range shows that the row has moved along to the newest filter. Closing
        // the menu must bring it back to 0.
        Assert.InRange(Offset(), 50, 500);
        player.Tap("#Filter", thenWait: 1);
        Assert.Equal(0, Offset());

        float Offset() => player.Get(() => Stage.Find<SelectedFiltersView>()!.Node.Get<ScrollView>()!.Offset);
    }

    [Fact]
    public void ScrollingTheWholeWardrobeReusesAHandfulOfTiles()
    {
        using var player = boutique.Start();
        // The room offers the whole wardrobe instead of the narrowed stock of the dress-up scene,
        // which makes the list long enough to need reuse of tiles.
        player.Do(() => Scenes.Load(SceneNames.ROOM_SCENE_NAME));
        player.Wait(1);
        var last = player.Get(() => ClothingObjectFilterHelper.CurrentFilteredClothes[^1].Id);
        player.ClosePopups();
        player.Wait(1);

        // Far more than the list is long, so that it comes to rest at its end, where the last item
        // must have a tile.
        player.Scroll(270, 780, -10_000);
        player.Sees(Tile(last));
        // Inactive tiles count as well, so that tiles kept hidden instead of reused would push the
        // number past 24.
        Assert.InRange(player.Get(() => Stage.Root.FindAll<ClothingContentButton>(includeInactive: true).Count()), 8, 24);
    }

    [Fact]
    public void ARequirementLeadsThePickerToWhatItAsksForFromAnyPanel()
    {
        using var player = boutique.Start();
        // Puts the tutorial just before the purchase, so that the taps below can be seen to move
        // it on: first for the red top, then once the skirt meets the last requirement.
        player.Do(() => TutorialState.TutorialStatus = TutorialStatus.BeforeClothingBought);
        player.Tap("#Remove clothes");
        player.Sees("Red Top");
        player.Tap("1st Requirement");
        player.DoesNotSee(Tile(BlueTop));
        player.Tap(Tile(RedTop));
        Assert.Equal(TutorialStatus.ClothingButtonClickedFirstTime, player.Get(() => TutorialState.TutorialStatus));

        player.Tap("2nd Requirement");
        // The second requirement asks for any skirt. It has no filter of its own and must clear
        // the red that the first one set.
        Assert.Empty(player.Get(() => ClothingObjectFilterHelper.CurrentActiveFilters));
        player.Tap(Tile(PackSkirt));
        Assert.Equal(TutorialStatus.FirstCompetitionRequirementsMet, player.Get(() => TutorialState.TutorialStatus));

        player.Tap("Places", thenWait: 1);
        // Tapped among the backgrounds, the requirement must lead back to the clothes. Its red
        // filter and its type are hidden inside a pack but kept, and show again on the way back.
        player.Tap("1st Requirement", thenWait: 1);
        player.Tap("Packs", thenWait: 1);
        player.Tap("Parisian Chic", thenWait: 1);
        player.DoesNotSee("#Remove Red");
        player.Tap("Clothes", thenWait: 1);
        player.Sees("#Remove Red");
        Assert.Equal(ClothingType.Top, player.Get(() => ClothingObjectFilterHelper.SpecificType?.ExternalType));

        // A filter that a requirement set goes when she picks another tab, unlike the red that she
        // chose herself in the filter test above.
        player.Tap("Shoes");
        Assert.Empty(player.Get(() => ClothingObjectFilterHelper.CurrentActiveFilters));
    }

    [Fact]
    public void WhatTheJudgesLoveStaysFromTabToTabUntilSheTapsItOff()
    {
        using var player = boutique.Start();
        player.Tap("Judges love");
        player.Sees(Tile(RedTop));
        player.DoesNotSee(Tile(BlueTop));
        player.DoesNotSee(Tile(RedSkirt));

        // The judges love no shoes here, and no hair anywhere.
        player.Tap("Shoes");
        player.Sees(Tile(Shoes));
        // An empty result is replaced by the whole shelf with a note, so the shoes are seen
        // although the judges do not care for them.
        player.Sees("The judges have no favorite here");
        player.Tap("#Level", thenWait: 2);
        player.Tap("#Back", thenWait: 2);
        player.Tap("Hair");
        player.Sees(Tile(Hair));

        player.Tap("Tops");
        // She has not bought the red top, so a filter for owned pieces hides it even though the
        // judges love it. The fallback to the whole shelf must not undo a filter of her own.
        player.Do(() => ClothingObjectFilterHelper.AddFilter(Filter.ExclusiveOwned));
        player.DoesNotSee(Tile(RedTop));
        player.Tap("#Remove Judges Love");
        player.Tap("Bottoms");
        player.DoesNotSee("#Remove Judges Love");

        player.Tap("Places", thenWait: 1);
        // Asking for the judges' taste from the backgrounds has to bring the clothes back, with
        // the filter on.
        player.Tap("Judges love", thenWait: 1);
        player.Sees("#Remove Judges Love");
    }

    [Fact]
    public void ARequirementKeepsWhatTheJudgesLove()
    {
        using var player = boutique.Start();
        player.Do(() =>
        {
            // Single fails at once if the shipped competitions do not hold exactly one of this
            // name. The scene is loaded again so that it is built for this competition.
            CompetitionObject.Current = CompetitionObjectList.All.Single(each => each.Name == "Harajuku Sweethearts");
            Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
        });
        player.Tap("Judges love", thenWait: 1);
        player.Tap("1st Requirement");
        player.Sees("#Remove Judges Love");
        player.Sees("#Remove Short");
        Assert.Equal([true, false, false], Lit());

        // They love no socks at all.
        player.Tap("3rd Requirement");
        // The judges' filter gives way on this shelf, so the requirement still has something to
        // show, and the mark moves from the first line to the third.
        player.DoesNotSee("No items available");
        Assert.Equal([false, false, true], Lit());

        // ToArray makes the query run inside Get, while the game is being read, and not later when
        // the assertion walks through it.
        IEnumerable<bool> Lit() => player.Get(() => Stage.Find<DressupRequirements>()!.Lines.Select(line => line.IsShownByPicker).ToArray());
    }

    [Fact]
    public void TheJudgesLoveSomethingOnEveryShelfThatADressCodeLeadsTo()
    {
        // Starts without the boutique, since this is a check of the shipped competitions against
        // the shipped clothes.
        using var player = Player.Start();
        // Assert.All goes on after a failure and reports the competitions that failed together,
        // which helps when content is edited.
        Assert.All(player.Get(() => CompetitionObjectList.All.Select(each => each.Id).ToArray()), id =>
        {
            player.Do(() =>
            {
                CompetitionObject.Current = CompetitionObjectList.All.WithId(id);
                Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
            });
            player.Tap("Judges love", thenWait: 1);
            for (var line = 0; line < player.Get(() => Stage.Find<DressupRequirements>()!.Lines.Count); line++)
            {
                player.Do(() => Stage.Find<DressupRequirements>()!.Lines[line].RequirementItemClicked());
                player.DoesNotSee("No items available");
            }
        });
    }

    [Theory]
    [InlineData("Dresses")]
    [InlineData("Packs", "Parisian Chic")]
    [InlineData("Places")]
    public void ALookAtHerLevelLeavesTheShelfAsItWas(params string[] path)
    {
        using var player = boutique.Start();
        player.Do(() => Scenes.Load(SceneNames.ROOM_SCENE_NAME));
        player.Wait(1);
        player.ClosePopups();
        // Opens the filter menu, and the tap after the choice closes it again, so that the menu is
        // not part of the comparison.
        player.Tap("#Filter");
        player.Tap("Unowned");
        player.Tap("#Filter");
        Array.ForEach(path, step => player.Tap(step, thenWait: 1));
        // A short scroll, so that the shelf is not at its start and a lost position can show up in
        // the comparison.
        player.Scroll(270, 780, -4);
        player.Wait(1);
        var before = Controls();

        player.Tap("#Level", thenWait: 2);
        player.Tap("#Back", thenWait: 2);
        Assert.Equal(before, Controls());
        // The filters outlast the level screen but not a real departure: by way of the map, the
        // room starts with none.
        player.Do(() => Scenes.Load(SceneNames.COMPETITIONMAP_SCENE_NAME));
        player.Wait(1);
        player.Do(() => Scenes.Load(SceneNames.ROOM_SCENE_NAME));
        player.Wait(1);
        player.Sees("No filters selected");

        // Sorted, because only the set of controls has to be the same and not the order in which
        // they are listed.
        IEnumerable<string> Controls() => player.Look().Split(" | ").Order();
    }

    [Fact]
    public void SwitchingPanelsDropsRequestsMadeOnTheWayAndAPackShowsOnlyItsClothes()
    {
        using var player = boutique.Start();
        player.Do(() =>
        {
            // Three requests in one step. The tap on a pack below works only on the packs panel,
            // so the empty request must not block the packs, and the backgrounds asked for during
            // the switch must be dropped.
            PanelScroller.Instance!.SwitchPickerPanel(new(PickerPanelType.None));
            PanelScroller.Instance.SwitchPickerPanel(new(PickerPanelType.ClothingPacks));
            PanelScroller.Instance.SwitchPickerPanel(new(PickerPanelType.Backgrounds));
        });
        player.Wait(1);
        player.Tap("Parisian Chic", thenWait: 1);
        player.Do(() =>
        {
            Assert.Contains(Item(PackSkirt), ClothingObjectFilterHelper.CurrentFilteredClothes);
            Assert.DoesNotContain(Item(RedTop), ClothingObjectFilterHelper.CurrentFilteredClothes);
            // Opening the pack counts as exactly one view, despite the requests before it.
            Assert.Equal(1, Catalogue.FindPack(Pack)!.ViewedTimes);
        });

        // Inside a pack the tabs stay in sight but do not react.
        Assert.True(player.CanSee("Hair"));
        Assert.False(player.CanTap("Hair"));

        player.Tap("Clothes", thenWait: 1);
        Assert.True(player.Get(() => ClothingObjectFilterHelper.CurrentFilteredClothes.Contains(Item(RedTop))));
    }

    [Fact]
    public void TheLookPurchasesAndFavouritesSurviveARestart()
    {
        using var player = boutique.Start();
        player.Tap(Tile(RedTop));
        player.Tap("#Favorite");
        player.Sees("Item favorited");
        player.Tap("#Cart");
        player.Tap("BUY", thenWait: 1);
        player.Tap(Tile(RedSkirt));

        player.Restart();
        // The restarted game is not yet in the boutique's competition or stock, so the scene has
        // to be entered again.
        Enter(player);
        // The skirt comes back although it was only tried on. The look is saved apart from
        // ownership, which the next line checks.
        Assert.Equal([RedTop, RedSkirt], player.Get(Worn));
        Assert.Equal((true, true, false), player.Get(() => (Item(RedTop).IsOwned(), Item(RedTop).IsFavorite(), Item(RedSkirt).IsOwned())));
    }

    [Fact]
    public void FreeChoicesComeInPages()
    {
        using var player = boutique.Start();
        player.Do(() =>
        {
            Stage.Add(Kit.Layers(FreeClothingSelectionController.Build(out var choice).AlongTop(240, 400).Named("Choice")));
            // Four pieces are more than one page holds. The second page is the last, so the button
            // for more goes away there, and it carries the fourth piece.
            choice.Setup([Item(RedTop), Item(BlueTop), Item(AdTop), Item(BatchTop)]);
        });
        Assert.False(player.CanSee("#Previous choices"));
        player.Tap("#More choices");
        Assert.False(player.CanSee("#More choices"));
        player.Tap(Tile(BatchTop));
        Assert.Equal([BatchTop], player.Get(Worn));
    }
}
