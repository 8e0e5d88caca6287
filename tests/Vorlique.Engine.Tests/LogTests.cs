/*
 * Checks that a message logged on another thread is held back until the next frame, while one
 * logged inside Runtime.Invoke is heard at once.
 */
namespace Vorlique.Engine.Tests;

public sealed class LogTests : EngineTest
{
    [Fact]
    public void WhatAWorkerLogsIsAnnouncedInTheNextFrame()
    {
        Log.MessageLogged += message => Heard.Add(message.Text);

        var worker = new Thread(() => Log.Info("from a worker"));
        worker.Start();
        // The worker has finished logging before the first check, so the missing message is
        // delayed, not late.
        worker.Join();
        Runtime.Invoke(() => Log.Info("from the game"));
        Assert.Equal(["from the game"], Heard);

        Runtime.Frame();
        Assert.Equal(["from the game", "from a worker"], Heard);
    }
}
