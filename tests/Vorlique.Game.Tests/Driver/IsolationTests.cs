/*
 * Checks that games run one after another in a process leave no trace on each other, and that
 * ending one does not harm state shared by the whole process. Play starts a game, notes what it
 * finds, then runs a step that changes things and disposes the game. Two such notes are equal only
 * if the statics were put back in between.
 */
using System.Collections.Immutable;
using System.Xml.Linq;
using Vorlique.Game.Core;
using Vorlique.Game.Economy;
using Vorlique.Game.Wardrobe;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Driver;

// Alone, so that the second game gets the very context that the first gave back.
[Collection(nameof(RealTime))]
public sealed class IsolationTests
{
    /// <summary>
    /// A static of the test assembly itself, so that its reset is checked along with the game's.
    /// </summary>
    private static readonly List<string> Traces = [];

    [Fact]
    public void ASecondGameInTheSameContextSeesNothingOfTheFirst()
    {
        var first = Play(() =>
        {
            Traces.Add("first");
            CoinsSystem.Wallet.Add(777);
            Catalogue.Clothes.ToList().ForEach(item => item.Unlock());
            // Would throw from inside the second game, which raises this very event, if the
            // subscription outlived the first.
            EventManager.OnWheelSpinned.SubscribeForGood(_ => throw new InvalidOperationException("A handler of the first game ran."));
        });

        Assert.Equal(first, Play(() => EventManager.WheelSpinned(1)));
    }

    [Fact]
    public void TheEndOfAGameLeavesWhatTheWholeProcessSharesAlone()
    {
        XNamespace svg = "http://www.w3.org/2000/svg";
        var player = Player.Start();
        // The framework keeps one XName per name for the whole process. Holding this one keeps it
        // from being collected, so the lookup after Dispose must return the same object.
        var name = svg + "newcomer";

        player.Dispose();

        Assert.Same(name, svg + "newcomer");
    }

    [Fact]
    public void StaticsThatCouldNotBePutBackAreRefused()
    {
        // An open generic type has separate statics for every type argument, so there is no single
        // set to put back, and it must be refused.
        var generic = Assert.Throws<InvalidOperationException>(() => new StaticState([typeof(ImmutableList<>)]));
        Assert.Contains("would outlive its game", generic.Message);
    }

    /// <returns>The context, and what the game found in it.</returns>
    private static (int, string) Play(Action step)
    {
        using var player = Player.Start();
        // Read before the step runs, so it shows what the previous game left and not what this one
        // does. The assembly's hash code stands for the context, which must be the same one.
        var found = player.Get(() => (
            typeof(IsolationTests).Assembly.GetHashCode(),
            $"{Traces.Count} traces, {CoinsSystem.Wallet.Balance} coins, {Catalogue.Clothes.Count(item => item.IsOwned())} clothes"));
        player.Do(step);
        return found;
    }
}
