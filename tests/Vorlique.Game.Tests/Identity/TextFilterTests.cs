/*
 * Tables of texts with their expected verdicts for the name filter and the message filter. The
 * order of the checks matters, because a text that breaks several rules is reported with the first
 * one: names are judged by letters before length, messages by length before letters. A further
 * test runs the complete word lists through the filters.
 */
using Vorlique.Game.Competition;
using Vorlique.Game.Identity;
using Vorlique.Protocol;
using Vorlique.Tools;
using static Vorlique.Protocol.InputRejectionReason;

namespace Vorlique.Game.Tests.Identity;

public sealed class TextFilterTests
{
    [Fact]
    public void NamesAreJudgedByTheirLettersThenLengthThenWordsAlsoOnATurkishSystem()
    {
        (string Name, InputRejectionReason Verdict)[] cases =
        [
            ("IRIS", None), ("Živilė Ann", None), (new('a', 20), None), (new('a', 21), TooLong), ("Al", TooShort), ("", TooShort),
            ("A!", InvalidCharacters), ("Ada2", InvalidCharacters), (new string('a', 30) + "😀", InvalidCharacters),
            ("MissBITCHy", Profanity), ("Anonymous", None), ("Cassandra", None), ("Analise", None), ("Nazia Hancock", None),
            .. Enum.GetNames<FakeModelNames>().Select(name => (name, None)),
        ];
        using var player = Player.Start(new PlayerOptions { Culture = new("tr-TR") });

        var verdicts = cases.Select(test => test.Name).Select(name => (name, player.Get(() => new UsernameFilter().InputIsSafe(name))));

        Assert.Equal(cases, verdicts);
    }

    [Fact]
    public void EveryEntryOfTheListsIsRefusedInAMessageAndNoNameHoldsASnippet()
    {
        using var player = Player.Start();
        var (words, snippets) = (WordLists.OffensiveWords(), WordLists.BannedSnippets());

        // Each entry stands between two other words, as whole-word matching needs, and the limit
        // of 200 keeps length from being the reason for refusal.
        Assert.All(words.Concat(snippets), entry => Assert.NotEqual(None, player.Get(() =>
            new MessageFilter(AllowedCharacters.Chat, 1, fieldLimit: 200).InputIsSafe($"go {entry} now"))));
        Assert.All(snippets, entry => Assert.NotEqual(None, player.Get(() => new UsernameFilter().InputIsSafe(entry))));
    }

    [Fact]
    public void MessagesAreJudgedByTheirLengthThenLettersThenLinksThenWholeWords()
    {
        (string Text, bool ChecksLength, InputRejectionReason Verdict)[] cases =
        [
            ("LOVE IT, 10/10 <3 €", true, None), (new('a', 21), true, None), (new('a', 22), true, TooLong),
            (new string('a', 22) + "😀", true, TooLong), (new('a', 99), false, None), ("", true, TooShort), ("", false, None),
            ("two\nlines", false, InvalidCharacters), ("shit WWW.spam", true, WebLink), ("mailto:me", true, WebLink),
            ("oh  SHIT really", true, Profanity), ("whore", true, Profanity), ("from Scunthorpe", true, None),
        ];
        using var player = Player.Start();

        foreach (var (text, checksLength, verdict) in cases)
        {
            var found = player.Get(() => new MessageFilter(AllowedCharacters.Chat, 1, fieldLimit: 20).InputIsSafe(text, checksLength));
            // The text is in both tuples so that a failure names the case.
            Assert.Equal((text, verdict), (text, found));
        }
    }
}
