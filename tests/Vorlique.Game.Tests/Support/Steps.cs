using Vorlique.Engine;
using Vorlique.Game.Core;
using Vorlique.Game.Setup;
using Vorlique.Tools;

namespace Vorlique.Game.Tests;

/// <summary>Short cuts between scenes, and waits, that the tests of several features share.</summary>
internal static class Steps
{
    extension(Player player)
    {
        public void GoTo(string scene)
        {
            player.Do(() => Transition.LoadSceneInstantly(scene));
            player.Wait(1);
        }

        public Player InRoom()
        {
            player.Do(Progress.EnterRoom);
            player.Wait(1);
            return player;
        }

        public void ClosePopups() => player.Do(() => BaseScene.Instance!.CloseAllPopups());

        /// <summary>Taps one place several times, however the screen changes meanwhile.</summary>
        public void TapQuickly(string target, int times = 2, double secondsApart = 0.2)
        {
            var place = player.Locate(target);
            for (var tap = 0; tap < times; tap++)
            {
                player.Tap(place.X, place.Y, secondsApart - 2 * World.FrameTime.TotalSeconds);
            }

            player.Wait(0.5);
        }

        /// <summary>Taps what the backend carries out, and loses the connection before the answer.</summary>
        public void TapUnheard(string target, double outage = 0)
        {
            var place = player.Locate(target);
            player.SetLag(3);
            player.Tap(place.X, place.Y, thenWait: 0.5);
            player.GoOffline();
            player.SetLag(0);
            player.Wait(outage);
            player.GoOnline();
            player.Wait(2);
        }

        public void FinishesLoading() =>
            player.Until(() => Stage.Find<InitialGameLoader>() is not { Finished: false } && !Transition.InTransition);

        /// <summary>Runs frames slowly until the condition holds, so that the fake clock does not outrun a real socket.</summary>
        public void UntilInRealTime(Func<bool> condition)
        {
            for (var step = 0; step < 1000 && !player.Get(condition); step++)
            {
                Thread.Sleep(20);
                player.Wait(0.01);
            }

            Assert.True(player.Get(condition));
        }
    }
}
