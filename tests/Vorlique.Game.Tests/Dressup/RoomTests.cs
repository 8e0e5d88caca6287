/*
 * Checks what passes between the two looks, the one in her room and the one for a competition,
 * when hair or a tattoo is tried on in one place and bought or won in another. The tests put items
 * on by raising EquipClothingObject and gain them with Buy or Reward, so no cart is involved. They
 * then change scene or restart, and read the look of the scene they arrive in. Both the order of
 * trying, gaining and moving and the scene for each step are what a test is about.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;
using static Vorlique.Game.Tests.Dressup.Boutique;

namespace Vorlique.Game.Tests.Dressup;

public sealed class RoomTests(Boutique boutique) : IClassFixture<Boutique>
{
    [Fact]
    public void WhatSheTriesOnInHerRoomStaysThereAndOnlyHairThatIsHersGoesAlong()
    {
        using var player = boutique.Start();
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        player.Do(() => Items(RedTop, Hair).ForEach(EventManager.EquipClothingObject));

        Enter(player);
        player.DoesNotSee("#Cart");
        // Neither piece is bought, so nothing of the room's look goes along, and there is nothing
        // to put in a cart.
        Assert.Empty(player.Get(Worn));

        player.Restart();
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        // The room's look is still complete after the visit to the competition and a restart.
        Assert.Equal([RedTop, Hair], player.Get(Worn));
        player.Do(() => Item(Hair).Buy());

        Enter(player);
        Assert.Equal([Hair], player.Get(Worn));
    }

    [Fact]
    public void HairThatSheTriedOnAndThenBoughtOnTheMapStaysOnAfterALookIntoHerRoom()
    {
        using var player = boutique.Start();
        player.Do(() => EventManager.EquipClothingObject(Item(Hair)));
        player.OpenMap();
        player.Do(() => Item(Hair).Buy());
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        Assert.Equal([Hair], player.Get(Worn));

        Enter(player);
        Assert.Equal([Hair], player.Get(Worn));
    }

    [Fact]
    public void AHairColourThatSheTriedOnStaysOnOnceALevelUnlocksIt()
    {
        using var player = boutique.Start();
        player.Do(() => Item(Hair).Buy());
        player.Do(() => EventManager.EquipClothingObject(Item(DyedHair)));
        player.OpenMap();
        // Grants the colours directly, without the stars or the level screen. The dyed hair she
        // tried on earlier then counts as hers and stays on in the room.
        player.Do(() => PlayerLevelSystem.ColourRewardOf(ClothingType.Haircut)!.Reward());
        player.GoTo(SceneNames.ROOM_SCENE_NAME);

        Assert.Equal([DyedHair], player.Get(Worn));
    }

    [Fact]
    public void HairThatSheTriedOnInHerRoomIsPutOnWhenSheBuysItElsewhere()
    {
        using var player = boutique.Start();
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        player.Do(() => EventManager.EquipClothingObject(Item(Hair)));
        Enter(player);
        player.Do(() => Item(Hair).Buy());

        // Checks the model on stage as well as the saved look, because the purchase happens while
        // the scene is already open.
        Assert.Contains(Hair, player.Get(() => Stage.Find<DressupMavette>()!.GetDistinctClothes().ConvertAll(item => item.Id)));
        Assert.Equal([Hair], player.Get(Worn));
    }

    [Fact]
    public void ATattooThatSheTriedOnStaysOnOnceSheHasWonItsPack()
    {
        using var player = boutique.Start();
        var tattoo = player.Get(() => Inks().Clothes[0].Id);
        player.Do(() => EventManager.EquipClothingObject(Item(tattoo)));
        player.OpenMap();
        player.Do(() => Inks().Reward());
        player.GoTo(SceneNames.ROOM_SCENE_NAME);

        // The tattoo is a shipped item with an id outside the boutique's range, which Worn would
        // leave out.
        Assert.Contains(tattoo, player.Get(() => LoadoutObject.Current!.Loadout.ToIds()));

        static ClothingCategoryObject Inks() => Catalogue.Packs.First(pack => pack is TattooCategoryObject);
    }

    [Fact]
    public void ASaveWithoutALookForHerRoomGivesHerTheHairThatSheHas()
    {
        using var player = boutique.Start();
        player.Do(() => Item(Hair).Buy());
        player.Do(() => EventManager.EquipClothingObject(Item(Hair)));
        // Leaves a save in which the hair is owned but the room has no look, so that the restart
        // has to make one up.
        player.Do(() => FileDatabase.RemoveEntry($"{Catalogue.RoomLook.Id}"));

        player.Restart();
        player.GoTo(SceneNames.ROOM_SCENE_NAME);
        Assert.Equal([Hair], player.Get(Worn));
    }

    private static List<ClothingObject> Items(params int[] ids) => [.. ids.Select(Item)];
}
