/*
 * Checks the score files in the content folder against the Sound enum, then renders each score and
 * tests the samples for level, offset and clean ends.
 */
using Vorlique.Engine;
using Vorlique.Game.Ui;

namespace Vorlique.Game.Tests.Ui;

public sealed class SoundContentTests
{
    [Fact]
    public void EverySoundHasAScoreThatNeitherClipsNorClicks()
    {
        var scores = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), "*.json");
        Assert.Equal([nameof(Sound.None)], Enum.GetNames<Sound>().Except(scores.Select(Path.GetFileNameWithoutExtension)));
        Assert.All(scores, path =>
        {
            var score = Score.Parse(File.ReadAllText(path), path);
            // Keeps the even-numbered samples, one channel of the interleaved pair, and scales
            // 16-bit values to between -1 and 1.
            var left = Synthesiser.Render(score).Where((_, index) => index % 2 == 0).Select(sample => sample / 32768.0).ToArray();

            Assert.InRange(left.Max(Math.Abs), 0.1, 0.8);
            Assert.InRange(left.Average(), -0.005, 0.005);
            if (score.Loops)
            {
                // A click at the seam would be a sharper bend than any in the moments before it.
                var bends = Enumerable.Range(left.Length - 500, 502)
                    .Select(i => Math.Abs(left[i % left.Length] - 2 * left[(i - 1) % left.Length] + left[i - 2]))
                    .ToArray();
                // The last two bends wrap round from the end to samples 0 and 1; the 500 before
                // them set the limit.
                Assert.InRange(bends[^2..].Max(), 0, 2 * bends[..^2].Max() + 0.001);
            }
            else
            {
                Assert.All(left[..2].Concat(left[^16..]), sample => Assert.InRange(sample, -0.001, 0.001));
            }
        });
    }
}
