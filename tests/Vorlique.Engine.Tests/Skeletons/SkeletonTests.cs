/*
 * Checks how skins, variants, dyes, stances and animations end up on screen, mostly by reading
 * single pixels of a drawn frame. The constructor writes a small figure of JSON and SVG files into
 * the test's folder and loads it. Tests that need more clothes write further files and load the
 * figure again. Wear puts a skin on a figure and shows it at a size where pixel coordinates match
 * those in the SVG files. Pixel (5, 900) is covered by no garment and serves as the background
 * colour.
 */
using SkiaSharp;

namespace Vorlique.Engine.Tests;

public sealed class SkeletonTests : EngineTest
{
    private static readonly Color Red = Color.Hex(0xC80000);

    private readonly SkeletonData data;

    /// <summary>
    /// The test framework makes a new instance for each test, so this content is written anew each
    /// time. The files have to exist before Load reads them.
    /// </summary>
    public SkeletonTests()
    {
        // Slots are drawn in the order listed, so the sleeve lies over the top where they overlap.
        // The skirt variant cuts the top off below y 200, and the jacket variant leaves out the
        // sleeve. A variant's name is appended to the skin's, as in teeskirt.
        Write("skeleton.json", """
            {
              "size": [540, 960],
              "bones": [{ "name": "arm", "pivot": [0, 0] }],
              "fields": { "body": { "cell": [40, 40], "bones": [] }, "arm": { "cell": [40, 40], "bones": ["arm"] } },
              "slots": [
                { "name": "top", "field": "body", "loose": true, "clip": { "skirt": "M0 0 H540 V200 H0 Z" } },
                { "name": "sleeve", "field": "arm", "unless": ["jacket"] }
              ],
              "stances": [{ "when": "bag", "bone": "arm", "share": 0.5, "add": { "y": 300 } }],
              "variants": { "skirt": ["skirt"], "jacket": ["jacket"], "Bag": ["bag"] }
            }
            """);
        // Moves the arm bone 200 to the right within one second. The sleeve's field follows that
        // bone, while the top's field has no bones.
        Write("animations/reach.json", """{ "duration": 1, "bones": { "arm": { "x": [[0, 0], [1, 200]] } } }""");
        WriteSvg("skins/tee", """
            <defs><rect id="patch" x="100" y="100" width="100" height="200"/></defs>
            <g id="sleeve"><rect x="180" y="100" width="60" height="60" fill="#0000fe"/></g>
            <g id="top"><use href="#patch" fill="#808080"/></g>
            """);
        WriteSvg("prints/green", """
            <defs>
              <pattern id="print" width="8" height="8" patternUnits="userSpaceOnUse"><path d="M0 0H8V8H0z" fill="#00fe00"/></pattern>
            </defs>
            """);
        data = SkeletonData.Load("figure");
    }

    /// <summary>
    /// The top covers x 100 to 200 and y 100 to 300, and the sleeve begins at x 180. So (190, 130)
    /// shows the sleeve, or the top once a jacket removes it. At (150, 250) a skirt has cut the top
    /// away, and the null there stands for the background. The green print keeps its own colour
    /// although the red tint is passed with it.
    /// </summary>
    [Theory]
    [InlineData("tee", "tee#top", 150, 250, 0xFFC80000)]
    [InlineData("tee", "tee#top", 190, 130, 0xFF0000FE)]
    [InlineData("tee", "tee@green#top", 150, 250, 0xFF00FE00)]
    [InlineData("teeskirt", "tee#top", 150, 150, 0xFFC80000)]
    [InlineData("teeskirt", "tee#top", 150, 250, null)]
    [InlineData("teejacket", "tee#top", 190, 130, 0xFFC80000)]
    public void AnOverriddenVariantIsDrawnInSlotOrderAndKeepsItsCut(string variant, string picture, int x, int y, uint? expected)
    {
        var skin = new Skin("current");
        skin.AddSkin(data.FindSkin(variant)!);
        var top = skin.Entries.Single(entry => entry.Name == "top");
        // Only the picture and its tint are exchanged. The entry keeps its slot, and the skirt
        // cases show that it keeps the variant's cut too.
        skin.SetAttachment(top.SlotIndex, top.Name, top.Attachment.WithPicture(data.FindPicture(picture)!, Red));
        Wear(skin);

        using var screen = Draw();

        Assert.Equal(expected ?? (uint)screen.GetPixel(5, 900), (uint)screen.GetPixel(x, y));
    }

    [Fact]
    public void AnAnimationMovesOnlyItsOwnFieldAndANewSkinShowsAtOnce()
    {
        var figure = Wear(data.FindSkin("tee")!);
        figure.AnimationState.SetAnimation(data.FindAnimation("reach")!, loop: false);
        // Runs past the one-second animation, so that the arm rests at its last key.
        Seconds(1.1f);
        using var reaching = Draw();
        // No frame runs between this and the drawing, so the change of skin has to show without an
        // update.
        figure.Skeleton.SetSkin(data.FindSkin("default"));
        using var bare = Draw();

        // The middle of the sleeve has moved from x 210 to 410. The spot it left at x 190 shows
        // the undyed top, which did not move.
        Assert.Equal(new SKColor(0xFF0000FE), reaching.GetPixel(410, 130));
        Assert.Equal(new SKColor(0xFF808080), reaching.GetPixel(190, 130));
        Assert.Equal(bare.GetPixel(5, 900), bare.GetPixel(190, 130));
    }

    [Fact]
    public void AVariantsStanceDampsAndShiftsABoneOnlyWhileItIsWorn()
    {
        var figure = Wear(data.FindSkin("teeBag")!);
        figure.AnimationState.SetAnimation(data.FindAnimation("reach")!, loop: false);
        Seconds(1.1f);
        using var carrying = Draw();
        figure.Skeleton.SetSkin(data.FindSkin("tee"));
        using var free = Draw();

        // With the bag, the arm makes half of its 200 and is pushed 300 down, so the sleeve's
        // middle goes from (210, 130) to (310, 430). Without the bag the full movement returns.
        Assert.Equal(new SKColor(0xFF0000FE), carrying.GetPixel(310, 430));
        Assert.Equal(new SKColor(0xFF0000FE), free.GetPixel(410, 130));
    }

    [Fact]
    public void ACoatHoldsInTheLooseSlotsAndNoOthersAndTheCutIsOutlined()
    {
        // The path keeps loose slots to x below 150. The space before the closing quotes is needed
        // because a raw string may not end in a quote that touches its delimiter.
        WriteSvg("skins/coat", """<g id="sleeve.coat"/>""", """data-holds-in="M0 0 H150 V960 H0 Z" """);
        var figure = SkeletonData.Load("figure");
        var skin = new Skin("current");
        skin.AddSkin(figure.FindSkin("tee")!);
        skin.AddSkin(figure.FindSkin("coat")!);
        // Wear builds its figure on the constructor's data, not on this second load. That works
        // because both were read from the same skeleton.json.
        Wear(skin);

        using var screen = Draw();

        Assert.Equal(new SKColor(0xFF808080), screen.GetPixel(120, 250));
        // Just inside the cut the grey is darker, which is the outline. Further down, at y 900,
        // the same edge crosses no garment, so no line may appear there.
        Assert.Equal(new SKColor(0xFF383838), screen.GetPixel(149, 250));
        Assert.Equal(screen.GetPixel(5, 900), screen.GetPixel(149, 900));
        Assert.Equal(screen.GetPixel(5, 900), screen.GetPixel(180, 250));
        // The sleeve's slot is not loose, so it stays whole although it lies beyond x 150.
        Assert.Equal(new SKColor(0xFF0000FE), screen.GetPixel(210, 130));
    }

    [Fact]
    public void AnInterruptedAnimationGivesWayWithoutAJump()
    {
        var figure = new SkeletonAnimation(data);
        figure.AnimationState.SetAnimation(data.FindAnimation("reach")!, loop: false);
        figure.Update(1);

        figure.AnimationState.SetAnimation(new SkeletalAnimation("still", 1, []), loop: true);
        figure.Update(0.01f);
        // The new animation has no keys for the arm, so its target is 0. After a hundredth of a
        // second the arm must still be near 200, and half a second after the switch the blend must
        // be over and exactly 0.
        Assert.InRange(figure.Skeleton.Pose[0].X, 180, 200);
        figure.Update(0.49f);
        Assert.Equal(0, figure.Skeleton.Pose[0].X);
    }

    [Fact]
    public void OneSkinCanSwitchAnothersEntries()
    {
        WriteSvg("skins/feet", """<g id="top.flat" data-unless="heels"/><g id="top.raised" data-when="heels"/>""");
        WriteSvg("skins/pumps", """<g id="top.shoe"/>""", """data-sets="heels" """);
        var figure = SkeletonData.Load("figure");
        var skin = new Skin("current");

        skin.AddSkin(figure.FindSkin("feet")!);
        // Conditions are judged over the whole combined skin. Adding the pumps sets heels, which
        // hides an entry that the feet brought and reveals another.
        Assert.Equal(["top.flat"], skin.VisibleEntries().Select(entry => entry.Name));
        skin.AddSkin(figure.FindSkin("pumps")!);
        Assert.Equal(["top.raised", "top.shoe"], skin.VisibleEntries().Select(entry => entry.Name));
    }

    [Theory]
    [InlineData(0x2A2630)]
    [InlineData(0xF4F1EE)]
    [InlineData(0x00FF00)]
    public void DyeGivesTheTintExactlyAndKeepsShadingInBlackAndWhite(uint rgb)
    {
        // Dye.Apply works on quoted colours inside a text, so the quotes are put on before and
        // trimmed off after.
        Color Dyed(string colour) =>
            Color.TryParse(Dye.Apply($"\"{colour}\"", Color.Hex(rgb)).Trim('"'), out var dyed) ? dyed : throw new FormatException();
        // Adds the three channels, giving 0 for black and 3 for white.
        float Light(string grey) => Dyed(grey).R + Dyed(grey).G + Dyed(grey).B;

        Assert.Equal(Color.Hex(rgb), Dyed("#808080"));
        // This tinted near-white is not a grey, and it has to come through unchanged.
        Assert.Equal(Color.Hex(0xFBF6EF), Dyed("#fbf6ef"));
        // Dark and light greys must stay at least 0.1 away from the tint even when it is nearly
        // black or white. For F4F1EE the tint adds up to about 2.84, so #e0e0e0 has to come out
        // above 2.94.
        Assert.True(Light("#333") < Light("#808080") - 0.1f && Light("#808080") + 0.1f < Light("#e0e0e0"));
    }

    [Fact]
    public void UnknownNamesGiveNothingAndAMisnamedGroupNamesItsFile()
    {
        // The variant is called jacket, and names are matched by case.
        Assert.Null(data.FindSkin("teeJacket"));
        // In turn these lack a group, name a shape inside defs instead of a group, ask for a print
        // that is not there, and name a missing skin.
        Assert.All(["tee", "tee#patch", "tee@plaid#top", "vest#top"], name => Assert.Null(data.FindPicture(name)));

        WriteSvg("skins/cape", """<g id="wings"/>""");
        // No slot is called wings. The message has to lead with the file and the group so that the
        // mistake can be found.
        var error = Assert.Throws<ContentException>(() => SkeletonData.Load("figure").FindSkin("cape"));
        Assert.StartsWith("figure/skins/cape.svg, wings", error.Message, StringComparison.Ordinal);
    }

    /// <summary>
    /// The frames after Show let the figure wake and settle before a test reads or animates it.
    /// </summary>
    private SkeletonAnimation Wear(Skin skin)
    {
        var figure = new SkeletonAnimation(data);
        figure.Skeleton.SetSkin(skin);
        Show(new Node().With(figure).Sized(1080, 1920));
        Frames();
        return figure;
    }

    private void WriteSvg(string name, string body, string attributes = "") =>
        Write($"{name}.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 540 960" {attributes}>{body}</svg>""");

    /// <summary>
    /// The name may contain subfolders, which are created as needed.
    /// </summary>
    private void Write(string name, string text)
    {
        var file = Path.Combine(Folder, "figure", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
