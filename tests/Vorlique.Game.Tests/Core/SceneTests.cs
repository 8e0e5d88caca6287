/*
 * Covers scene changes, fades, start-up loading and the object pool, with a separate player for
 * each test. Requests are made inside player.Do, and Wait or Until then gives them time to play
 * out. Handlers subscribed to EventManager record the order of events, while static state such as
 * Transition.InTransition tells when a change is over.
 */
using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Setup;
using Vorlique.Tools;

namespace Vorlique.Game.Tests.Core;

public sealed class SceneTests
{
    [Fact]
    public void AFadeAnnouncesItselfAndDropsOtherRequests()
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() =>
        {
            EventManager.OnBeginLoadScene.Subscribe(name => heard.Add($"begin {name}"));
            // ActiveName must still be the first scene here, which places this event before the
            // switch.
            EventManager.OnLastFrameBeforeNewScene.Subscribe(() => heard.Add($"last frame of {Scenes.ActiveName}"));
            Transition.LoadScene(Sandbox.Second);
            // Both requests for the blank scene arrive while the first change is under way. They
            // are dropped, not queued, and the instant one gets no precedence, so only one "begin"
            // is heard.
            Transition.LoadScene(SceneNames.BLANK_SCENE_NAME);
            Transition.LoadSceneInstantly(SceneNames.BLANK_SCENE_NAME);
        });
        Assert.False(player.CanTap("Menu"));

        player.Until(() => !Transition.InTransition, seconds: 1);

        Assert.Equal([$"begin {Sandbox.Second}", $"last frame of {Sandbox.First}"], heard);
        Assert.Equal((Sandbox.Second, Sandbox.First), (player.Scene, player.Get(SceneNames.GetLastSceneName)));
        Assert.True(player.CanTap("Menu"));
    }

    [Fact]
    public void AFailingListenerDoesNotStrandTheChange()
    {
        using var player = Sandbox.Start();
        player.AllowError("broken listener");
        player.Do(() =>
        {
            // The listener throws while the change is starting; the second scene must still be
            // reached and the transition must still end.
            EventManager.OnBeginLoadScene.Subscribe(_ => throw new InvalidOperationException("broken listener"));
            Transition.LoadScene(Sandbox.Second);
        });

        player.Until(() => !Transition.InTransition, seconds: 1);

        Assert.Equal(Sandbox.Second, player.Scene);
    }

    [Fact]
    public void TheScenesOwnCoverRunsTheLatestCompletionWhileOpaque()
    {
        using var player = Sandbox.Start();
        var heard = new List<string>();
        player.Do(() =>
        {
            var cover = Stage.Add(TransitionCanvasController.Build(Color.White, 0.3f)).Get<Graphic>()!;
            // No wait separates the two requests, so the second completion replaces the first,
            // which must not run. The alpha is read inside the callback to show that the cover is
            // fully opaque at that moment.
            EventManager.PerformFadeIn(new() { onComplete = () => heard.Add("replaced") });
            EventManager.PerformFadeIn(new() { onComplete = () => heard.Add(cover.Alpha == 1 ? "covered" : "see-through") });
        });

        player.Wait(1);

        Assert.Equal(["covered"], heard);
        Assert.True(player.CanTap("Menu"));
    }

    [Fact]
    public void LoadingNamesOneThingAtATimeAndEndsWhenNothingIsLeft()
    {
        using var player = Player.Start(new PlayerOptions { StartsOffline = true, WaitsForLoading = false });
        player.Wait(5);
        // Single also fails if a second condition exists at the same time. After five seconds
        // offline, loading must still be held at the connection.
        Assert.Equal("InternetLoadingCondition", player.Get(() => Stage.FindAll<LoadingCondition>().Single().Node.Name));
        Assert.False(player.Get(() => Stage.Find<InitialGameLoader>()!.Finished));

        player.GoOnline();

        // The pattern accepts a loader that has finished as well as one that is gone, since null
        // doesn't match { Finished: false }.
        player.Until(() => Stage.Find<InitialGameLoader>() is not { Finished: false });
        Assert.True(player.Get(() => FileDatabase.Loaded));
    }

    [Fact]
    public void APoolHandsOutEachOfItsOwnObjectsOnce()
    {
        using var player = Player.Start();
        var names = player.Get(() =>
        {
            var made = 0;
            var pool = Stage.Add(new Node()).Add(new ObjectPool(() => new Node($"copy {++made}"), initialSize: 1));
            pool.Initialize();
            var first = pool.GetObject();
            // The same object is returned twice, then one the pool did not make. Only the first
            // return may count: "copy 1" is handed out once, and the next request has to make
            // "copy 2".
            pool.ReturnObject(first);
            pool.ReturnObject(first);
            pool.ReturnObject(new Node("stranger"));
            return new[] { pool.GetObject().Name, pool.GetObject().Name };
        });

        Assert.Equal(["copy 1", "copy 2"], names);
    }
}
