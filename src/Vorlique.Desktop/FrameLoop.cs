/*
 * Run repeats one cycle on the calling thread: empty the event queue, switch between shown and
 * minimised if the window has changed, do the work of that state, then sleep off the rest of its
 * interval. Shown, it draws a frame; minimised, it only delivers to the runtime and shows due
 * reminders. The minimised flag ties the steps together and changes in SetMinimised alone.
 */
using System.Diagnostics;
using SDL;
using SkiaSharp;
using Vorlique.Services;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>Runs the game at the display's rate while its window shows, and pauses it while the window is minimised.</summary>
internal sealed unsafe class FrameLoop(Window window, Speakers speakers, Runtime runtime)
{
    private static readonly TimeSpan MinimisedInterval = TimeSpan.FromMilliseconds(100);

    private readonly WindowInput input = new(window, runtime);
    private readonly ReminderAlarm alarm = new(new SystemNotifier(), TimeProvider.System);
    private readonly Action<SKCanvas> draw = runtime.Draw;
    private SKSizeI size;
    private bool minimised;

    public void Run(CancellationToken stop)
    {
        while (PumpEvents() && !stop.IsCancellationRequested && !runtime.QuitRequested)
        {
            var start = Stopwatch.GetTimestamp();
            // Acting only on a change means the alarm is set once per minimising, not again on
            // each pass.
            if (minimised != window.IsMinimised)
            {
                SetMinimised(!minimised);
            }

            if (minimised)
            {
                runtime.Deliver();
                alarm.ShowDue();
            }
            else
            {
                Frame();
            }

            // With vsync the swap has used up the interval; the margin keeps this wait from ever costing a refresh.
            var rest = (minimised ? MinimisedInterval : window.RefreshInterval * 0.95) - Stopwatch.GetElapsedTime(start);
            // At 60 Hz the shown interval is about 15.8 ms, so 5 ms of work leaves 10.8 ms to
            // wait. Work that overruns makes this negative, which must not reach the unsigned
            // cast.
            if (rest > TimeSpan.Zero)
            {
                SDL_DelayNS((ulong)rest.TotalNanoseconds);
            }
        }
    }

    private void SetMinimised(bool value)
    {
        minimised = value;
        runtime.SetPaused(minimised);
        speakers.SetPlaying(!minimised);
        if (minimised)
        {
            alarm.Set(LocalReminders.Scheduled);
        }
        else
        {
            alarm.Cancel();
        }
    }

    private void Frame()
    {
        // The size starts at zero by zero, so the first frame in a window with any area tells the
        // runtime its size before it runs.
        if (size != window.PixelSize)
        {
            size = window.PixelSize;
            runtime.Resize(size.Width, size.Height);
        }

        runtime.Frame();
        input.Reflect();
        window.Surface.Show(size, draw);
    }

    /// <summary>False once the window has been closed.</summary>
    private bool PumpEvents()
    {
        SDL_Event message;
        while (SDL_PollEvent(&message))
        {
            if (message.Type == SDL_EventType.SDL_EVENT_QUIT)
            {
                // Events still queued behind the quit are left unhandled.
                return false;
            }

            if (message.Type == SDL_EventType.SDL_EVENT_NOTIFICATION_ACTION_INVOKED)
            {
                window.BringForward();
            }

            input.Handle(message);
        }

        return true;
    }
}
