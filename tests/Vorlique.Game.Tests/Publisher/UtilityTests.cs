/*
 * Checks small helpers whose results depend on how a text is read: version codes, numbers, dates
 * and the parental gate. The first two are plain calls, while dates and the gate run inside a
 * started Player, because they need the game's clock or its stage.
 */
using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

public sealed class UtilityTests
{
    /// <summary>
    /// Each part weighs a thousand times the next: 1.0.12 gives 1,000,000 + 0 + 12, and 3.10 gives
    /// 3,000 + 10.
    /// </summary>
    [Theory]
    [InlineData("1.0.12", 1_000_012)]
    [InlineData("3.10", 3010)]
    [InlineData("1.x", -1)]
    [InlineData("", -1)]
    [InlineData("9.9.9.9.9", -1)]
    public void VersionsBecomeCodes(string version, int code) => Assert.Equal(code, SystemUtils.ConvertVersionStringToCode(version));

    /// <summary>
    /// A lone comma is the decimal sign, but a comma before a point separates thousands.
    /// </summary>
    [Theory]
    [InlineData("3,5", 3.5)]
    [InlineData("1,234.5", 1234.5)]
    [InlineData("soon", -1)]
    public void NumbersAreReadWithEitherSeparator(string text, double value) => Assert.Equal(value, MathUtils.ParseDouble(text, -1));

    [Fact]
    public void ADateTooFarAheadIsReadWithDayAndMonthExchanged()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        string[] texts = ["02/01/2026", "05/03/2026", "12/25/2026", "11/10/2026", "never"];
        var fallback = DateTime.UnixEpoch;

        // Month first, 05/03 would be 3 May, too far ahead, so it becomes 5 March. 12/25 has no
        // exchanged form, and 11/10 is too far ahead both ways, so they fall back.
        var read = player.Get(() => texts.Select(text => SystemUtils.DateTimeParse(text, fallback)).ToArray());

        // The world begins on 4 March 2026.
        Assert.Equal([new DateTime(2026, 2, 1), new DateTime(2026, 3, 5), fallback, fallback, fallback], read);
    }

    [Fact]
    public void TheParentalGateOpensOnlyForTheRightOfItsDistinctAnswers()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        List<string> outcomes = [];

        player.Do(() =>
        {
            var labels = Enumerable.Range(0, 5).Select(_ => Kit.Paragraph().Get<Label>()!).ToList();
            var gate = new ParentalGate(Stage.Add(new Node()), labels[0], labels[1..]);
            gate.Show(new() { onCorrectAnswer = () => outcomes.Add("open"), onWrongAnswer = () => outcomes.Add("shut") });
            var sum = labels[0].Text.Where(char.IsDigit).Sum(digit => digit - '0').ToString(CultureInfo.InvariantCulture);
            // False sorts before true, so the right answer comes last; four outcomes also prove
            // four distinct answers.
            labels[1..].DistinctBy(label => label.Text).OrderBy(label => label.Text == sum).ToList().ForEach(gate.SubmitAnswer);
        });

        Assert.Equal(["shut", "shut", "shut", "open"], outcomes);
    }
}
