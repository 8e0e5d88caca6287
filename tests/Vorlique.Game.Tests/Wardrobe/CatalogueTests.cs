/*
 * Checks how catalogue files turn into clothing items, how errors in them are reported, and
 * whether the shipped content is consistent. The first test uses the fixture's small catalogue,
 * the second a writable copy of the content into which it puts broken entries, and the third the
 * catalogue as shipped. Items are looked up by the id constants of TestCatalogue.
 */
using Vorlique.Engine;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.TestCatalogue;

namespace Vorlique.Game.Tests.Wardrobe;

/// <summary>
/// The class fixture is created once and shared by the tests here, while players are started per
/// test.
/// </summary>
public sealed class CatalogueTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    [Fact]
    public void AColourwayBecomesAnItemNamedAndTaggedByItsColourPrintAndLock()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Assert.Equal("Sky Tee", Item(BlueSummerTop).Name);
            Assert.Equal([Filter.ColorBlue, Filter.SeasonSummer, Filter.StylePatterned], Item(BlueSummerTop).NonRuntimeFilters);
            // The sprite names carry the template and the print before the # sign, so the prefix
            // shows that both were applied.
            Assert.All(Item(BlueSummerTop).SkinOverrides, info => Assert.StartsWith("ringer-tee@dots#", info.Sprite!.Name));
            Assert.True(Item(PackSkirt).HasFilter(Filter.OtherClothingPack));
            Assert.True(Catalogue.FindPack(ClothesPack)!.Contains(Item(PackSkirt)));
            Assert.Equal(ContentLockType.LevelingReward, Item(DyedHair).Price.ContentLock);
            // The version of the mouth for another skin is the same purchase, so the two prices
            // must agree.
            Assert.Equal(Item(Mouth).Price, Item(MouthOnDeepSkin).Price);
        });
    }

    [Fact]
    public void AMistakeIsRefusedByFileAndField()
    {
        (string Colourway, string Field)[] mistakes =
        [
            ("""{ "id": 1100, "lock": "Free" }""", "id"),
            ("""{ "id": 0, "lock": "Free" }""", "id"),
            ("""{ "id": 90001, "lock": "Free", "template": "nothing" }""", "template"),
            ("""{ "id": 90001, "lock": "Free", "print": "nothing" }""", "print"),
            ("""{ "id": 90001, "lock": "Free", "colour": "nothing" }""", "colour"),
            ("""{ "id": 90001, "lock": "Free", "tags": ["Nothing"] }""", "tags[0]"),
            ("""{ "id": 90001, "taste": { "formality": [3, 2], "weather": [1, 5], "styles": ["Glam"] } }""", "taste.formality"),
            ("""{ "id": 90001, "lock": "Free", "wornWith": [99999] }""", "wornWith"),
            ("""{ "id": 90001, "lock": "Free", "versions": { "min": 9, "max": 8 } }""", "versions"),
            ("""{ "id": 90001, "lock": "ClothingPackReward", "pack": 1099 }""", "pack"),
            ("""{ "id": 90001, "lock": "Coins", "level": 11, "price": 5 }""", "level"),
            ("""{ "id": 90001, "lock": "Coins", "level": 1 }""", "price"),
            ("""{ "id": 90001 }""", "lock"),
        ];
        // Broken entries go into a copy, which leaves the content used by other tests as it is.
        using var content = new ContentCopy();
        using var player = Player.Start(new PlayerOptions { ContentFolder = content.Folder });
        foreach (var (colourway, field) in mistakes)
        {
            const string File = "catalogue/clothes/wrong.json";
            // With two dollar signs, single braces are literal JSON and only the doubled ones are
            // filled in. The row with id 0 must then give a message starting
            // "catalogue/clothes/wrong.json, $[0].colourways[0].id:".
            content.With(File, $$"""[{ "template": "body", "name": "Skin", "type": "EthnicityBody", "colourways": [{{colourway}}] }]""");
            // Reads the catalogue again for each row. The throw is caught inside the call, and
            // just its message is handed back.
            var message = player.Get(() => Assert.Throws<ContentException>(Catalogue.Read).Message);
            Assert.StartsWith($"{File}, $[0].colourways[0].{field}:", message);
        }
    }

    [Fact]
    public void WhatTheShippedCataloguePutsOnByItselfIsCompleteAndCostsNothing()
    {
        using var player = Player.Start();
        player.Do(() =>
        {
            Assert.All(Catalogue.MandatoryTypes, group => Assert.NotEmpty(group.DefaultClothingObjects));
            var firstLook = Outfit.Of(Catalogue.PlayerLook.Loadout.Clothes).GetDistinctClothes();
            // The item name is the failure message, so a failing run tells which garment is not
            // owned.
            Assert.All(firstLook, item => Assert.True(item.IsOwned(), item.Name));
            var bodyPieces = Catalogue.Clothes.OfType<EthnicityClothingObject>().SelectMany(body => body.ClothingOverrides);
            Assert.All(bodyPieces, piece => Assert.Equal(ContentLockType.Free, piece.Price.ContentLock));
            var tabbed = Catalogue.Tabs.Skip(1).SelectMany(tab => tab.GetClothingTypes());
            // The first tab must offer the types of all other tabs together. Both sides are sorted
            // but duplicates are kept, so a type listed in two later tabs fails unless the first
            // also lists it twice.
            Assert.Equal(Catalogue.Tabs[0].GetClothingTypes().Order(), tabbed.Order());
        });
    }
}
