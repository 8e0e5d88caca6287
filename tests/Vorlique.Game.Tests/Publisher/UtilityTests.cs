using System.Globalization;
using Vorlique.Engine;
using Vorlique.Game.Publisher;
using Vorlique.Game.Ui;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Publisher;

public sealed class UtilityTests
{
    [Theory]
    [InlineData("1.0.12", 1_000_012)]
    [InlineData("3.10", 3010)]
    [InlineData("1.x", -1)]
    [InlineData("", -1)]
    [InlineData("9.9.9.9.9", -1)]
    public void VersionsBecomeCodes(string version, int code) => Assert.Equal(code, SystemUtils.ConvertVersionStringToCode(version));

    [Theory]
    [InlineData("3,5", 3.5)]
    [InlineData("1,234.5", 1234.5)]
    [InlineData("soon", -1)]
    public void NumbersAreReadWithEitherSeparator(string text, double value) => Assert.Equal(value, MathUtils.ParseDouble(text, -1));

    [Fact]
    public void ADateTooFarAheadIsReadWithDayAndMonthExchanged()
    {
        using var player = Player.Start(new PlayerOptions { WaitsForLoading = false });
        string[] texts = ["02/01/2026", "12/03/2026", "12/25/2026", "11/10/2026", "never"];

        var read = player.Get(() => texts.Select(text => SystemUtils.DateTimeParse(text, DateTime.UnixEpoch)).ToArray());

        // The world begins on 4 March, so 12 March is as implausible as 3 December.
        Assert.Equal(["2026-02-01", "1970-01-01", "1970-01-01", "1970-01-01", "1970-01-01"], read.Select(AsText));
        Assert.Equal("2026-03-05", AsText(player.Get(() => SystemUtils.DateTimeParse("05/03/2026"))));

        static string AsText(DateTime date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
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
            gate.Show(new ParentalGateButtonLock { onCorrectAnswer = () => outcomes.Add("open"), onWrongAnswer = () => outcomes.Add("shut") });
            var sum = labels[0].Text.Where(char.IsDigit).Sum(digit => digit - '0').ToString(CultureInfo.InvariantCulture);
            labels[1..].DistinctBy(label => label.Text).OrderBy(label => label.Text == sum).ToList().ForEach(gate.SubmitAnswer);
        });

        Assert.Equal(["shut", "shut", "shut", "open"], outcomes);
    }
}
