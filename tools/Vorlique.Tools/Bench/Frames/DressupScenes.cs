/*
 * Supplies the frame benchmark with dressing-up scenes, two that scroll the clothes list and one
 * that flips a colour filter in each frame. OpenScene loads the scene and keeps its scroll view in
 * a static field, which the scrolling step moves, so a scene has to be reached before its
 * EachFrame runs.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Dressup;
using Vorlique.Game.Wardrobe;

namespace Vorlique.Tools;

internal sealed class DressupScenes : IFrameScenes
{
    private const float UnitsPerFrame = 23;
    private const int ScrollingBytes = 16 * 1024;
    private const int FilteringBytes = 1024 * 1024;

    private static ScrollView? wardrobe;

    public IEnumerable<FrameScene> Scenes =>
    [
        Scrolling("Dressing up: the wardrobe scrolls while the model idles"),
        Scrolling("Dressing up: the same with 10,000 items") with { Content = LargeCatalogue.Create },
        new("Dressing up: a filter changes in every frame, among 10,000 items", OpenScene)
        {
            Content = LargeCatalogue.Create,
            EachFrame = ToggleFilter,
            Floors = 10,
            Bytes = FilteringBytes,
        },
    ];

    /// <summary>
    /// The remainder wraps the offset, so the list keeps moving however many frames are run: with a
    /// range of 1,000, an offset of 990 is followed by 13.
    /// </summary>
    private static FrameScene Scrolling(string name) => new(name, OpenScene)
    {
        EachFrame = () => wardrobe!.Offset = (wardrobe.Offset + UnitsPerFrame) % wardrobe.Range,
        SlowFloors = 2,
        Bytes = ScrollingBytes,
    };

    private static void OpenScene(Player player) => player.Do(() =>
    {
        Engine.Scenes.Load(SceneNames.DRESSUP_SCENE_NAME);
        wardrobe = Stage.Find<ClothesPicker>()!.ScrollableContent.FindAbove<ScrollView>();
    });

    private static void ToggleFilter()
    {
        if (ClothingObjectFilterHelper.IsFilterActive(Filter.ColorRed))
        {
            ClothingObjectFilterHelper.RemoveFilter(Filter.ColorRed);
        }
        else
        {
            ClothingObjectFilterHelper.AddFilter(Filter.ColorRed);
        }
    }
}
