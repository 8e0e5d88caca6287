/*
 * Breaks one prize at a time in a copy of the content and checks that the game refuses to start,
 * with a message that names the file and the field.
 */
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Economy;

public sealed class PrizeContentTests
{
    [Fact]
    public void APrizeThatWouldGiveNothingStopsTheLaunchByFileAndField()
    {
        (string File, string Prize, string Wrong, string Field)[] mistakes =
        [
            ("competitions/voting-goals.json", "\"Cherries\"", "\"VotingPower\"", "$.reward"),
            ("competitions/cities/05-mexico-city.json", "\"type\": \"Coins\"", "\"type\": \"Lootbox\"", "$.competitions[0].rewards[1].type"),
            ("economy/daily-bonus.json", "\"Tokens\"", "\"City\"", "$.boxes[2].envelopes"),
            ("economy/shop.json", "\"amount\": 50 ", "\"amount\": 0 ", "$.adOffers"),
            ("economy/shop.json", "\"Tokens\"", "\"ClothingItem\"", "$.exchanges"),
            ("economy/wheel.json", "\"amount\": 200 ", "\"amount\": 0 ", "$.prizes.Common"),
            ("economy/levels.json", "\"VotingPower\"", "\"LikesMultiplier\"", "$[6].premium.type"),
            ("clubs/rewards.json", "\"starting\": 5", "\"starting\": 0", "$.firstReward[0].starting"),
            ("map/cities.json", "\"Tokens\": 1", "\"Tokens\": 0", "$[3].gift.rewards"),
        ];
        using var content = new ContentCopy();
        foreach (var (file, prize, wrong, field) in mistakes)
        {
            var text = File.ReadAllText(Path.Combine(content.Folder, file));
            // Only the first match is replaced, and the expected field belongs to that place. The
            // space after some amounts keeps 50 from matching 500. Text that is not found gives
            // -1, and Remove then throws.
            var place = text.IndexOf(prize, StringComparison.Ordinal);
            content.With(file, text.Remove(place, prize.Length).Insert(place, wrong));

            var failure = Assert.ThrowsAny<Exception>(() => Player.Start(new PlayerOptions { ContentFolder = content.Folder }));
            // The whole exception text is searched, so the message may also sit in an inner
            // exception.
            Assert.Contains($"{file}, {field}:", failure.ToString(), StringComparison.Ordinal);
            // Puts the file back, so that the next start fails on its own mistake only.
            content.With(file, text);
        }
    }
}
