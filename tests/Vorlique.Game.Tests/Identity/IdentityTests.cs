/*
 * Covers how a player gets a name and an icon, and how both survive restarts and time offline. The
 * tests open the popups through their own entry points, answer them by typing and tapping, and
 * read the result from the game's state or from the stored player data. Callbacks collect into
 * lists, which shows whether and in what order the game went on.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Identity;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Identity;

public sealed class IdentityTests
{
    [Fact]
    public void TheNameIsAskedForOnceAndOnlyAnAcceptedOneLetsThePlayerGoOn()
    {
        using var player = Player.Start();
        List<string> wentOnAs = [];
        // A started player already has a name, and the popup would not open while it is stored.
        player.Do(() => FileDatabase.RemoveEntry("localUsername"));
        player.Do(() => PlayerUsername.EvaluateAndOpenPopup(() => wentOnAs.Add(PlayerUsername.Username)));
        player.Wait(1);
        player.Sees("Nice to meet you!");

        TypeName(player, "Ada!");
        player.Sees("No special characters!");
        Assert.Empty(wentOnAs);

        TypeName(player, "ADA Lee");
        // Now that a name is set, the callback must run straight away. Its entry coming second in
        // the list also proves that the first callback ran just once.
        player.Do(() => PlayerUsername.EvaluateAndOpenPopup(() => wentOnAs.Add("at once")));

        Assert.Equal(["ADA Lee", "at once"], wentOnAs);
        Assert.Contains("ADA Lee", player.Stored($"Default/live/Players/{player.Uid}"));
    }

    [Fact]
    public void ASetOfIconsIsPaidForOnceAndStaysUnlocked()
    {
        using var player = Player.Start();
        player.Do(PickPlayerIconPopup.Open);
        player.Tap("Photos");
        player.Tap("Unlock Photos");
        // The set of photos costs more than the player owns, so the attempt must end in a popup
        // about missing funds.
        Assert.Contains(player.Popups, popup => popup.Contains("NotEnough", StringComparison.Ordinal));
        player.Tap("#Close");

        player.Tap("Symbols");
        // An icon from a locked set can be tapped but not confirmed until the set is paid for.
        player.Tap("#Picture 1341");
        player.DoesNotSee("Confirm");
        player.Tap("Unlock Symbols");
        player.Tap("#Picture 1342");
        player.Tap("Confirm");
        player.Restart();

        // The unlock took all ten bucks. With nothing left to pay with, the Confirm below can work
        // only if the set is still unlocked after the restart.
        Assert.Equal((1342, 0), player.Get(() => (PlayerIcon.IconSpriteID, BucksSystem.Wallet.Balance)));
        player.Do(PickPlayerIconPopup.Open);
        player.Tap("Symbols");
        player.Tap("Confirm");
        Assert.Equal(1342, player.Get(() => PlayerIcon.IconSpriteID));

        // Takes the last avatar of its list, which must still be visible as the selected one when
        // the popup opens.
        player.Do(() => PlayerIcon.IconSpriteID = PlayerIcon.IconsOf(PlayerIconType.Avatar).GetList()[^1].Id);
        player.Do(PickPlayerIconPopup.Open);
        player.Sees("#Selected");
    }

    [Fact]
    public void APlayerWithoutAnIconMustPickAFreeOne()
    {
        using var player = Player.Start();
        List<bool> asked = [];
        // The callback receives true when the player had to be asked and false when an icon was
        // already chosen.
        player.Do(() => PlayerIcon.EvaluateAndOpenPopup(asked.Add));
        player.Tap("#Picture 1303");
        player.DoesNotSee("Symbols");
        // This popup cannot be dismissed, so the player leaves it only by confirming an icon.
        Assert.False(player.CanTap("#Close"));

        player.Tap("Confirm");
        player.Do(() => PlayerIcon.EvaluateAndOpenPopup(asked.Add));

        Assert.Equal([true, false], asked);
        Assert.Equal(1303, player.Get(() => PlayerIcon.IconSpriteID));
    }

    [Fact]
    public void ANameAndAnIconChosenOfflineOutlastARestart()
    {
        using var player = Player.Start();
        // The first choice reaches the server while online. The second is made offline, so after
        // reopening the newer local values must win over the older stored ones and then replace
        // them.
        Choose("Ada", 1303);
        player.Wait(1);
        player.GoOffline();
        Choose("Grace", 1304);
        player.Close();
        player.GoOnline();
        player.Open();
        player.Wait(2);

        Assert.Equal(("Grace", 1304), player.Get(() => (PlayerUsername.Username, PlayerIcon.IconSpriteID)));
        var face = player.Stored($"Default/live/Players/{player.Uid}/profile/basic/barebones");
        Assert.Contains("Grace", face);
        Assert.Contains("1304", face);

        void Choose(string name, int icon) => player.Do(() => (PlayerUsername.Username, PlayerIcon.IconSpriteID) = (name, icon));
    }

    [Fact]
    public void ACapturedPortraitIsReadBackFromTheImageStore()
    {
        using var player = Player.Start();
        player.Do(() => new PlayerIconCapture(new DressupMavette(), Catalogue.PlayerLook).CaptureIcon());

        // Reads the static property and not the capture object, so the picture has to come back
        // from where it was saved.
        Assert.Equal(256, player.Get(() => PlayerIconCapture.PlayerIcon!.Size.X));
    }

    private static void TypeName(Player player, string name)
    {
        // The popup opens with the focus on its suggestion.
        player.Press(Key.SelectAll);
        player.Type(name);
        player.Press(Key.Enter);
        player.Wait(1);
    }
}
