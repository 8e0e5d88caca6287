/*
 * Walks through the catalogue's clothes one at a time, puts each on the model and stores a grade
 * from 0 to 10 for it. Begin makes the buttons and the list, and from then on each change of
 * position goes through MoveTo, which updates the arrows, the texts and the model. Grades come
 * from ButtonClick or from the GradeAtRandom loop, and automate decides which of them may act.
 * Passing the last item exports the grades to a text file, or to the clipboard if writing fails.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Wardrobe;

/// <summary>A developer's tool: shows every item on the model in turn, takes a grade for each and exports the grades.</summary>
public sealed class ClothesTestSceneController : Component
{
    public const string ExportFileName = "ClothingLevelDataExport.txt";

    /// <summary>
    /// The highest grade. Grade 0 exists too, which makes Levels + 1 = 11 buttons.
    /// </summary>
    private const int Levels = 10;
    private const float PanelHeight = 560;

    /// <summary>
    /// Grading an item again replaces its value but keeps its place, so the export follows the
    /// order of first grading.
    /// </summary>
    private readonly OrderedDictionary<ClothingObject, int> assignedLevels = [];
    private readonly List<ClothesTestButton> buttons = [];
    private List<ClothingObject> clothes = [];
    private int currentIndex;
    /// <summary>
    /// Only grows, and Next goes no further than this, so an ungraded item cannot be skipped.
    /// </summary>
    private int maxIndexReached;
    private bool automate;
    private Label currentClothingItemText = null!;
    private Label clothesLeftText = null!;
    private Node buttonGroup = null!;
    private Node previousItemButton = null!;
    private Node nextItemButton = null!;

    /// <summary>The developer's setting that asks for this scene; "all" grades the colour alternatives too.</summary>
    private static string? Request => GameHost.Current.Setting("clothes-test");

    /// <summary>
    /// Also true before Begin fills the list (0 == 0), which keeps an early Automate from indexing
    /// an empty list.
    /// </summary>
    private bool IsFinished => currentIndex == clothes.Count;

    public static Node Build()
    {
        var scene = new ClothesTestSceneController();
        var model = new DressupMavette();
        var look = LookStage.Build(model, out var stage).Fill();
        stage.Background = Catalogue.InitialBackground;
        stage.Margin = new Insets { Bottom = PanelHeight, Top = Theme.Margin };
        return BaseScene.Build(
            look,
            Kit.Column(
                Note(out var animation).With(new DisplayCurrentlyPlayedAnimation(animation, model)),
                Note(out var worn).With(new DisplayEquippedModelClothes(worn))).AlongTop(offset: Theme.Gap, sideMargin: Theme.Gap),
            Kit.IconButton("Previous", Icons.Back, () => scene.Step(-1)).TakingQuickClicks()
                .At(Anchor.Left, Theme.Margin).Hidden().As(out scene.previousItemButton),
            Kit.IconButton("Next", Icons.Next, () => scene.Step(1)).TakingQuickClicks()
                .At(Anchor.Right, -Theme.Margin).Hidden().As(out scene.nextItemButton),
            Kit.Card(
                Kit.Subheading().OneLine().Bind(out scene.currentClothingItemText),
                Kit.Row(
                    Kit.Caption().AlignedLeft().Bind(out scene.clothesLeftText).Flexible(),
                    Kit.Caption("Grade at random"),
                    Kit.Toggle("Automate", isOn: false, scene.SetAutomate)),
                Kit.Grid(6, Theme.ButtonHeight).As(out scene.buttonGroup))
                .AlongBottom(offset: Theme.Gap, sideMargin: Theme.Gap).With(scene));
    }

    /// <summary>No screen leads here: the scene opens after the loading screen when the setting asks for it.</summary>
    internal static async Task OpenIfRequested()
    {
        if (!string.IsNullOrEmpty(Request))
        {
            await Clock.Until(() => FileDatabase.Loaded && !Transition.InTransition && Scenes.ActiveName != SceneNames.LOADING_SCENE_NAME);
            Transition.LoadScene(SceneNames.CLOTHES_TEST_SCENE_NAME);
        }
    }

    protected override void OnFirstFrame() => Run(Begin());

    private static Node Note(out Label label) => Kit.Text("", Theme.Small).AlignedLeft().Outlined(Theme.Paper).Bind(out label);

    private IEnumerable<Wait> Begin()
    {
        Popup? loading = null;
        // The popup arrives through the callback, so loading may still be null when it is time to
        // close it.
        BaseScene.Instance?.OpenPopup<Popup>(PopupNames.LOADING_POPUP_NAME, popup => loading = popup, closeOnBackgroundClick: false);
        yield return Wait.Seconds(1);
        loading?.Close();

        buttons.AddRange(Enumerable.Range(0, Levels + 1).Select(grade => new ClothesTestButton(grade, ButtonClick)));
        buttonGroup.Holding(buttons.Select(button => button.Node));
        // Must come before MoveTo(0), which indexes the list. If no item qualifies, that call
        // counts as the finish and exports an empty text.
        clothes = [.. Catalogue.Clothes.Where(item => Request == "all" || !item.IsAlternative).OrderBy(item => item.Id)];
        MoveTo(0);
    }

    private IEnumerable<Wait> GradeAtRandom()
    {
        // Both conditions are read again after each pause, so switching off or grading the last
        // item ends the loop.
        while (automate && !IsFinished)
        {
            Grade(Dice.Range(0, Levels + 1));
            yield return Wait.Seconds(0.05f);
        }
    }

    private void SetAutomate(bool on)
    {
        automate = on;
        // Runs on switching off too, where the loop ends at its first check.
        Run(GradeAtRandom());
    }

    private void ButtonClick(int grade)
    {
        if (!automate && !IsFinished)
        {
            Grade(grade);
        }
    }

    private void Step(int direction)
    {
        // The index needs no range check here, because MoveTo leaves an arrow active only where
        // its step is valid.
        if (!automate)
        {
            MoveTo(currentIndex + direction);
        }
    }

    private void Grade(int grade)
    {
        // Callers check IsFinished first: at clothes.Count this index would throw.
        assignedLevels[clothes[currentIndex]] = grade;
        // Counted afresh from the dictionary, so a changed grade also lowers the number on its old
        // button.
        buttons.ForEach(button => button.UpdateAmountText(assignedLevels.Values.Count(given => given == button.LevelID)));
        MoveTo(currentIndex + 1);
    }

    private void MoveTo(int index)
    {
        currentIndex = index;
        maxIndexReached = Math.Max(maxIndexReached, index);
        previousItemButton.Active = index > 0;
        // With 5 items and index 3 reached, Next works at 2 but not at 3. After the finish the
        // limit is min(5, 4) = 4, so only a grade leads past the last item.
        nextItemButton.Active = index < Math.Min(maxIndexReached, clothes.Count - 1);
        if (IsFinished)
        {
            Export();
            return;
        }

        var item = clothes[index];
        EventManager.EquipMultipleClothingObjects([item]);
        currentClothingItemText.Text = $"{item.Name} : {item.Id}";
        clothesLeftText.Text = $"{index + 1}/{clothes.Count}";
    }

    private void Export()
    {
        // One line per graded item: Id 12 with grade 7 becomes "12 7".
        var text = string.Concat(assignedLevels.Select(graded => $"{graded.Key.Id} {graded.Value}\n"));
        var path = Path.Combine(Device.DataFolder, ExportFileName);
        try
        {
            File.WriteAllText(path, text);
            AlertPopup.Show("DONE!", $"File with exported data is at {Markup.Escape(path)}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The clipboard is filled before the alert that tells the developer to paste from it.
            Device.Clipboard = text;
            const string Advice = "Data has been saved to your clipboard, paste it somewhere safe!";
            AlertPopup.Show("Done, but..", $"Something went wrong when saving data to file. {Advice}", Device.Quit);
        }
    }
}
