/*
 * Covers paying for clothes: the cart, purchases by row or all at once, packs, advertisements,
 * hair colours claimed through levels, and sales. A test starts with balances chosen to lie
 * exactly at or just below a price, fills the cart by tapping tiles through OpenCartWith, buys,
 * and compares both wallets with Money. PutOnSale changes prices in the running game and so comes
 * before the cart is opened. Dialogs and scenes opened by a tap stay until the test closes them or
 * moves on.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Economy;
using Vorlique.Game.Ui;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Dressup.Boutique;

namespace Vorlique.Game.Tests.Dressup;

public sealed class ShoppingTests(Boutique boutique) : IClassFixture<Boutique>
{
    [Fact]
    public void BuyingAllTakesNothingWhileOneCurrencyIsShortAndEverythingOnceItIsNot()
    {
        // The top and the skirt cost 100 + 250 = 350 coins, which she has, and the shoes 4 bucks,
        // of which she has 3. The coins must stay untouched while the bucks are short.
        using var player = boutique.Start(coins: 350, bucks: 3);
        OpenCartWith(player, Shoes, RedTop, RedSkirt);
        player.Tap("Buy all");
        Assert.Equal(["NotEnoughBucksPopup"], player.Popups);
        Assert.Equal((350, 3), player.Get(Money));

        player.ClosePopups();
        // The one missing buck makes the same tap go through, and both wallets end at 0.
        player.Do(() => BucksSystem.Wallet.Add(1));
        player.Tap("Buy all");
        player.Sees("3 items bought!");
        Assert.Equal((0, 0), player.Get(Money));
        player.DoesNotSee("Shopping Cart");
        // What she wears is all hers now, so the button of the cart goes too.
        player.DoesNotSee("#Cart");
    }

    [Fact]
    public void ACartThatIsSlidingAwaySellsNothingTwice()
    {
        using var player = boutique.Start();
        OpenCartWith(player, RedTop);
        player.Do(() =>
        {
            var cart = Stage.Find<ShoppingCartMenuController>()!;
            cart.Close();
            // Both clicks arrive after Close in the same step, while the cart is still on stage.
            // The top is sold once, 1000 - 100 = 900, and the second click must neither charge her
            // nor announce an empty purchase.
            cart.BuyAllButtonClicked();
            cart.BuyAllButtonClicked();
        });

        Assert.Equal((900, 10), player.Get(Money));
        player.Wait(0.1);
        player.DoesNotSee("0 item bought!");
    }

    [Fact]
    public void ARowIsRefusedRemovedOrBoughtByItself()
    {
        // One coin below the skirt's price of 250.
        using var player = boutique.Start(coins: 249);
        OpenCartWith(player, RedSkirt);
        player.Tap("BUY");
        Assert.Equal(["NotEnoughCoinsPopup"], player.Popups);
        player.ClosePopups();
        player.Tap("#Remove");
        player.DoesNotSee("Shopping Cart");
        // Removing a row takes the piece off her as well, and the cart closes with its last row.
        Assert.Empty(player.Get(Worn));

        OpenCartWith(player, RedTop);
        player.Tap("BUY");
        player.Sees("Item bought!");
        // 249 - 100 = 149. The refused skirt has cost nothing.
        Assert.Equal((149, 10), player.Get(Money));
    }

    /// <summary>
    /// Two taps 0.2 seconds apart are one double click and deal with one of the three pieces, so 2
    /// are left. Three taps 0.3 seconds apart count separately and leave 0. Without this, the row
    /// that moves up under her finger would go too.
    /// </summary>
    [Theory]
    [InlineData(false, 0.2, 2, 2)]
    [InlineData(true, 0.2, 2, 2)]
    [InlineData(true, 0.3, 3, 0)]
    public void ADoubleClickBuysOrRemovesOnePieceAndQuickTapsOneEach(bool removes, double secondsApart, int taps, int left)
    {
        using var player = boutique.Start();
        OpenCartWith(player, Shoes, RedTop, RedSkirt);
        player.TapQuickly(removes ? "#Remove" : "BUY", taps, secondsApart);

        Assert.Equal(left, player.Get(() => Stage.FindAll<ShoppingCartItem>().Count()));
    }

    [Fact]
    public void APurchaseLeavesTheClothesWhereSheHadScrolledThem()
    {
        using var player = boutique.Start();
        player.InRoom().ClosePopups();
        player.Scroll(270, 780, -4);
        player.Wait(1);
        var tiles = Tiles();
        // Bought without a tap, so that only the refresh after a purchase could move the shelf.
        player.Do(() => Item(RedTop).Buy());
        player.Wait(1);

        Assert.Equal(tiles, Tiles());

        // Only tiles in view are compared, by name, as tiles scrolled out of sight say nothing
        // about where she is.
        string[] Tiles() => player.Get(() => Stage.FindAll<ClothingContentButton>()
            .Where(tile => !tile.Node.VisibleRect.IsEmpty).Select(tile => tile.Node.Name).Order().ToArray());
    }

    [Fact]
    public void AnItemOrABackgroundBehindAnAdvertisementIsUnlockedByWatchingIt()
    {
        using var player = boutique.Start();
        OpenCartWith(player, AdTop);
        // A piece that only an advertisement unlocks has no price, so there is nothing to buy all
        // of.
        player.DoesNotSee("Buy all");
        player.Tap("WATCH AD");
        player.WatchToTheEnd();
        Assert.True(player.Get(() => Item(AdTop).IsOwned()));

        // The first background she does not own, looked up so that the test does not hang on one
        // name in the shipped content.
        var place = player.Get(() => Catalogue.Backgrounds.First(background => !background.IsOwned()).Name);
        player.Tap("Places", thenWait: 1);
        player.ScrollTo(place);
        player.Tap(place, thenWait: 1);
        Assert.Equal(place, player.Get(() => Stage.Find<LookStage>()!.Background!.Name));
        player.Tap("#Cart");
        player.Tap("WATCH AD");
        player.WatchToTheEnd();
        player.Sees("Item unlocked!");
        // Both unlocks were paid for by watching: the balances are those she started with.
        Assert.Equal((1000, 10), player.Get(Money));
    }

    [Theory]
    [InlineData("cart")]
    [InlineData("card")]
    [InlineData("clothes")]
    public void APackIsBoughtFromTheCartFromItsCardOrAmongItsClothes(string place)
    {
        using var player = boutique.Start(bucks: 100);
        // The pack is shipped content, so its price is read from the catalogue before the purchase
        // and not written down here.
        var price = player.Get(() => Catalogue.FindPack(Pack)!.Price.Amount);
        if (place == "cart")
        {
            // The skirt comes only with its pack, so its row in the cart offers the whole pack.
            OpenCartWith(player, PackSkirt);
            player.Tap("#Buy");
        }
        else if (place == "clothes")
        {
            player.Tap("Packs", thenWait: 1);
            player.Tap("Parisian Chic", thenWait: 1);
            player.Tap("#Buy pack");
            player.DoesNotSee("#Buy pack");
        }
        else
        {
            player.Tap("Packs", thenWait: 1);
            player.Tap("#Buy Parisian Chic");
            player.Sees("In your wardrobe");
        }

        player.Sees("Parisian Chic is yours!");
        player.Tap("Lovely!", thenWait: 1);
        // One thank-you must be all that the purchase opens, whichever of the three ways led to
        // it.
        Assert.Empty(player.Popups);
        player.DoesNotSee("Shopping Cart");
        Assert.Equal((1000, 100 - price), player.Get(Money));
        Assert.True(player.Get(() => Item(PackSkirt).IsOwned()));
    }

    [Fact]
    public void ColoursSayTheirLevelAndOnceSheHasReachedItThatSheCanClaimThem()
    {
        using var player = boutique.Start();
        player.Tap(Tile(Hair));
        player.Sees("Level 4");
        // Earns the stars that level 4 needs. The colour is then within reach but not yet hers, so
        // the label changes from the level to a claim.
        player.Do(() => Progress.EarnStars(PlayerLevelSystem.GetScoreNeededForLevel(4)));
        player.Tap($"#Colour {DyedHair}");
        player.DoesNotSee("Level 4");
        player.Tap("Claim", thenWait: 1);
        Assert.Equal("LevelRewardsScene", player.Scene);
    }

    [Fact]
    public void TheColoursOfTheHairThatSheCameWithCanBeClaimedToo()
    {
        using var player = boutique.Start();
        // The hair she came with is not for sale here, so the top is what gives the cart something
        // to hold.
        player.Tap(Tile(RedTop));
        player.Tap("#Hair");
        player.Tap("#Cart", thenWait: 1);
        // The lock is hidden while the cart is open and usable again once it has closed.
        player.DoesNotSee("#Colours lock");
        player.Tap("#Close", thenWait: 1);
        player.Tap("#Colours lock", thenWait: 1);
        Assert.Equal("LevelRewardsScene", player.Scene);
    }

    [Fact]
    public void TheColoursAreThoseOfTheHairThatSheIsBackTo()
    {
        using var player = boutique.Start();
        player.Tap("#Hair");
        player.Tap(Tile(Hair));
        player.Sees($"#Colour {DyedHair}");
        // The second tap undoes the new haircut. The colours on show must change back with it, to
        // those of her earlier hair, which are locked.
        player.Tap(Tile(Hair));
        player.DoesNotSee($"#Colour {DyedHair}");
        player.Sees("#Colours lock");

        player.Tap(Tile(Hair));
        player.Tap("#Cart");
        // The same way back as above, this time by removing the row from the cart.
        player.Tap("#Remove", thenWait: 1);
        player.DoesNotSee($"#Colour {DyedHair}");
        player.Sees("#Colours lock");
    }

    [Fact]
    public void AHairColourIsClaimedOnTheLevelScreenAndThenComesWithItsHaircut()
    {
        using var player = boutique.Start();
        player.Tap(Tile(Hair));
        player.Sees("#Colours lock");
        player.Tap($"#Colour {DyedHair}");
        Assert.Equal([DyedHair], player.Get(Worn));
        // Looks for the picture itself on stage, since the saved look alone would not prove that
        // the dyed hair is drawn.
        Assert.True(player.Get(() => Stage.FindAll<Image>().Any(image => image.Picture == Item(DyedHair).Visual)));

        player.Tap("#Cart");
        player.Tap("CLAIM", thenWait: 1);
        Assert.Equal("LevelRewardsScene", player.Scene);
        // Grants the reward directly instead of playing the level screen, which is open at this
        // point.
        player.Do(() => PlayerLevelSystem.GetLevelRewardObjectWhichContainRewardType(RewardType.HaircutVariations)[0].Reward());
        player.Tap("#Back", thenWait: 1);

        // With its colour claimed, the row turns from a claim into a purchase of the haircut: 1000
        // - 90 = 910. The colour she wears becomes hers along with it.
        player.Tap("BUY");
        Assert.Equal((910, 10), player.Get(Money));
        Assert.True(player.Get(() => Item(DyedHair).IsOwned()));
    }

    [Fact]
    public void AnItemThatIsWonWhileItLiesInTheCartIsNotSoldAsWell()
    {
        using var player = boutique.Start();
        OpenCartWith(player, RedTop, RedSkirt);
        // The skirt becomes hers behind the open cart, which still lists it. Only the top may be
        // charged: 1000 - 100 = 900.
        player.Do(() => Item(RedSkirt).Reward());
        player.Tap("Buy all");
        player.Sees("1 item bought!");
        Assert.Equal((900, 10), player.Get(Money));
    }

    [Fact]
    public void WhatTheShopHasOnSaleCostsNoMoreInTheDressingRoom()
    {
        // Exactly the sale prices: 0 + 125 coins and 3 bucks. At the usual 350 coins and 4 bucks
        // the purchase would be refused.
        using var player = boutique.Start(coins: 125, bucks: 3);
        PutOnSale(player);
        player.Sees("125");
        OpenCartWith(player, Shoes, RedTop, RedSkirt);
        player.Tap("Buy all");
        player.Sees("3 items bought!");
        Assert.Equal((0, 0), player.Get(Money));
    }

    [Fact]
    public void ASaleThatEndsOverAnOpenCartTakesItsPricesAlong()
    {
        // 249 coins cover the skirt at its sale price of 125 but fall one short of the usual 250,
        // so the refusal below shows which price was applied.
        using var player = boutique.Start(coins: 249, bucks: 3);
        PutOnSale(player);
        OpenCartWith(player, Shoes);
        player.Tap("BUY");
        Assert.Equal((249, 0), player.Get(Money));

        OpenCartWith(player, RedSkirt);
        // The sale ends while the cart is open. Its row must show and charge the usual price
        // without being opened anew.
        player.Skip(TimeSpan.FromDays(1));
        player.DoesNotSee("125");
        player.Tap("BUY");
        Assert.Equal(["NotEnoughCoinsPopup"], player.Popups);
        Assert.Equal((249, 0), player.Get(Money));
    }

    [Fact]
    public void TheModelStaysBesideWhicheverMenuIsOpen()
    {
        using var player = boutique.Start();
        player.Tap(Tile(RedTop));
        // The filter menu first, then the cart over it. Just one may be open afterwards, so
        // opening the second has to close the first.
        Action[] openings = [() => EventManager.RequestToggleClothingFilterMenu(), () => EventManager.RequestEnableShoppingCartMenu(true)];
        foreach (var open in openings)
        {
            player.Do(open);
            player.Wait(1);
            // She steps aside to 200 for either menu and returns to 540 once it is closed.
            Assert.Equal(200, player.Get(() => Stage.Find<DressupMavette>()!.Node.WorldPosition.X), tolerance: 1);
            Assert.Equal(1, player.Get(() => Stage.FindAll<SideMenu>().Count(menu => menu.IsOpen)));
        }

        // A tap on the free part of the screen closes the menu.
        player.Tap(40, 500, thenWait: 1);
        Assert.Equal(540, player.Get(() => Stage.Find<DressupMavette>()!.Node.WorldPosition.X), tolerance: 1);

        // With nothing beside her, the camera may not leave the stage.
        player.Do(() => EventManager.RequestCameraAtPosition(new(300, 0, 0), 0.1f));
        player.Wait(1);
        Assert.Equal(540, player.Get(() => Stage.Find<DressupMavette>()!.Node.WorldPosition.X), tolerance: 1);
    }

    /// <summary>The top is free, the skirt costs 125 coins and the shoes cost 3 bucks.</summary>
    private static void PutOnSale(Player player) => player.Do(() =>
    {
        // Only the ids are swapped, so an entry keeps its own discount, and the places 0, 3 and 4
        // decide the prices. Another place would give another price.
        var sale = ItemDiscountSystem.CurrentDiscountedItems;
        (sale[0].itemID, sale[3].itemID, sale[4].itemID) = (RedTop, RedSkirt, Shoes);
        // Changing the entries tells nobody. Raising the event makes its listeners take up the new
        // prices.
        ItemDiscountSystem.OnDiscountedItemsChanged.Raise(sale);
    });

    private static void OpenCartWith(Player player, params int[] items)
    {
        // The tiles must be on screen and the items not yet worn, since a tap on a worn piece
        // would undo it or take it off.
        Array.ForEach(items, id => player.Tap(Tile(id)));
        player.Tap("#Cart", thenWait: 1);
    }
}
