/*
 * Puts finished looks on the stage as Show builds them from a size and a list of ids, then checks
 * the clothes, the layout and the animation of the displays. Displays and Playing search the stage
 * anew at each read and share one order, so an index means the same model in both. Looks are
 * passed in as UserData, the way the display's Setup takes them.
 */
using System.Numerics;
using Vorlique.Engine;
using Vorlique.Game.Online;
using Vorlique.Game.Wardrobe;
using static Vorlique.Game.Tests.TestCatalogue;

namespace Vorlique.Game.Tests.Wardrobe;

public sealed class LookDisplayTests(TestCatalogue catalogue) : IClassFixture<TestCatalogue>
{
    private static List<SimpleMavetteController> Displays => [.. Stage.FindAll<SimpleMavetteController>()];

    private static string[] Playing => [.. Displays.Select(display => display.Mavette.AnimationState.Current!.Animation.Name)];

    [Fact]
    public void ALookWithUnknownIdsIsShownWithWhatIsKnownOnTheInitialBackground()
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            // Ids 1199 and 424242 are dropped without an error. No background is left among the
            // rest, so the initial one is put in front, and the model still gets a body.
            Show(new Vector2(500, 900), 1199, FreeTop, 424242, RedSpringSkirt);
            var display = Displays.Single();
            Assert.Equal([Catalogue.InitialBackground.Id, FreeTop, RedSpringSkirt], display.Loadout!.ToIds());
            Assert.Contains(display.Mavette.GetDistinctClothes(), item => item is EthnicityClothingObject);
            Assert.Contains(display.Mavette.Skeleton.Layers, layer => layer.Attachment.Tint == Item(RedSpringSkirt).TintColor);
        });
    }

    [Theory]
    [InlineData(300, 1500)]
    [InlineData(1080, 1920)]
    [InlineData(1000, 400)]
    public void TheBackgroundCoversAnyShapeAndSheStandsInsideIt(float width, float height)
    {
        using var player = catalogue.Start();
        player.Do(() =>
        {
            Show(new Vector2(width, height));
            var frame = Displays.Single().Node;
            // Half a unit of slack keeps rounding in the layout from failing the cover check.
            var background = frame.Children.Single(child => child.Name == "Background").WorldRect.Inflate(0.5f);
            var figure = Displays.Single().Mavette.Node.WorldRect;
            // Both are upright rectangles, so holding two opposite corners of the frame means
            // covering all of it. For the figure, just the vertical fit is checked.
            Assert.True(background.Contains(frame.WorldRect.Min) && background.Contains(frame.WorldRect.Max));
            Assert.True(figure.Bottom >= frame.WorldRect.Bottom && figure.Top <= frame.WorldRect.Top);
        });
    }

    [Fact]
    public void ModelsSideBySideIdleDifferentlyAndOnlyTheLoserStaysInHerPose()
    {
        using var player = catalogue.Start();
        // Both models are added in the same call, so different idles cannot come from starting at
        // different times.
        player.Do(() => Array.ForEach([FreeTop, Dress], id => Show(new Vector2(300, 900), id)));
        player.Wait(0.1);
        Assert.Distinct(player.Get(() => Playing));

        player.Do(() =>
        {
            Displays[0].PlayWin();
            Displays[1].PlayLose();
        });
        // Thirty seconds let both reactions play out: the winner is back to idling, while the
        // loser remains in her loop.
        player.Wait(30);
        Assert.StartsWith("idle", player.Get(() => Playing[0]));
        Assert.Equal("lose-loop", player.Get(() => Playing[1]));
    }

    private static void Show(Vector2 size, params int[] ids)
    {
        // The display goes on the stage first and is given its look afterwards; an empty id list
        // is allowed and leaves the defaults.
        Stage.Add(new Node().Holding(SimpleMavetteController.Build(out var display).At(Anchor.Center).Sized(size.X, size.Y)));
        display.Setup(new UserData { ids = [.. ids] });
    }
}
