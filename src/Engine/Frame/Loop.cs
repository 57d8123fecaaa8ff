using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine;

/// <summary>One frame of the simulated world, from input to destruction.</summary>
public static class Loop
{
    /// <summary>The first thing in a frame: the input hub reads what the player does.</summary>
    public static event Action? FrameBegins;

    /// <param name="seconds">Real time since the last frame.</param>
    public static void Step(float seconds)
    {
        using var turn = GameThread.Enter();
        Time.Advance(seconds);
        TimeSlicing.BeginFrame();
        Scenes.FinishLoads();
        Canvas.FitAll();
        Keys.BeginFrame();
        Pointers.BeginFrame();
        Tell(FrameBegins);

        WaitList.Frame.Run();
        GameThread.RunPosts();
        Container.TickAll();
        Tween.AdvanceAll();

        Lifecycle.StartNewcomers();
        Physics.Advance();
        TimeSlicing.Update();
        Lifecycle.Updates.Run();
        // What the updates made gets its start callback in this frame and its first update in the next.
        Lifecycle.StartNewcomers();

        Navigation.Step(Time.Delta);
        AnimationPass.Run();
        TimeSlicing.LateUpdate();
        Lifecycle.LateUpdates.Run();
        WaitList.EndOfFrame.Run();
        Canvas.LayOutAll();
        Audio.Step(Time.UnscaledDelta);
        Lifecycle.DestroyDoomed();
        AnimationPass.EndFrame();
        TimeSlicing.EndFrame();
    }

    /// <summary>The application goes to the background or comes back.</summary>
    public static void Pause(bool paused)
    {
        using var turn = GameThread.Enter();
        Lifecycle.Tell(paused ? Callbacks.Pause : Callbacks.Resume);
    }

    /// <summary>True from the moment the program begins to end: clean-up that only serves a later frame can be left out.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>Raised before any component hears of the end.</summary>
    public static event Action? Quitting;

    public static void Quit()
    {
        if (IsQuitting) { return; }
        using var turn = GameThread.Enter();
        IsQuitting = true;
        Tell(Quitting);
        Lifecycle.Tell(Callbacks.Quit);
        Container.DisposeAll();
    }

    private static void Tell(Action? listeners)
    {
        if (listeners is null) { return; }
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}");
            }
        }
    }
}
