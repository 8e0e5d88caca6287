/*
 * Checks which handlers an event calls when its subscriptions change: first in a bare GameEvent
 * while it is being raised, then in the static EventManager events across a relaunch. Handlers
 * append to a list, so the final comparison covers who was called, how often and in what order.
 */
using Vorlique.Game.Core;
using Vorlique.Game.Online;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Core;

public sealed class EventHubTests
{
    [Fact]
    public void ARaiseCallsTheHandlersThatItBeganWith()
    {
        var heard = new List<string>();
        var hubEvent = new GameEvent<int>(survivesReset: true);
        void Twice(int value) => heard.Add($"twice {value}");
        void Late(int value) => heard.Add($"late {value}");
        void Swap(int value)
        {
            hubEvent.Unsubscribe(Swap);
            hubEvent.Unsubscribe(Twice);
            hubEvent.Subscribe(Late);
        }

        hubEvent.Subscribe(Swap);
        hubEvent.Subscribe(Twice);
        hubEvent.Subscribe(Twice);
        // Raise(1) still reaches both copies of Twice, although Swap runs first and removes one.
        // One Unsubscribe takes away a single copy, so Raise(2) calls the remaining Twice and then
        // Late.
        hubEvent.Raise(1);
        hubEvent.Raise(2);

        Assert.Equal(["twice 1", "twice 1", "twice 2", "late 2"], heard);
    }

    [Fact]
    public void ARelaunchDropsOnlyTheSessionsHandlers()
    {
        using var player = Player.Start();
        var heard = new List<string>();
        player.Do(() =>
        {
            Action lasting = () => heard.Add("for good");
            EventManager.OnMemberRequestResponded.Subscribe(() => heard.Add("session"));
            EventManager.OnMemberRequestResponded.SubscribeForGood(lasting);
            // Repeating the same delegate must not double it: "for good" is expected once.
            EventManager.OnMemberRequestResponded.SubscribeForGood(lasting);
            EventManager.OnPerformFadeIn.Subscribe(_ => heard.Add("kept event"));
        });

        player.Await(MultiplayerController.Relaunch);
        player.Do(() =>
        {
            EventManager.MemberRequestResponded();
            EventManager.PerformFadeIn(new());
        });

        Assert.Equal(["for good", "kept event"], heard);
    }
}
