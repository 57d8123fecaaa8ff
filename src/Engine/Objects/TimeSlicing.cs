namespace Shoalkin.Engine;

/// <summary>
/// Updates what nobody watches less often: once in several frames, with its way and its animation, for the time of all of
/// them. Whatever moves has to bear long frames anyway.
/// </summary>
public static class TimeSlicing
{
    /// <summary>Frames from one turn to the next. Turns are numbered from 1; 0 stands for those who have one in every frame.</summary>
    internal const int Turns = 6;

    private static readonly UpdateList[] updates = MakeLists(Callbacks.Update);
    private static readonly UpdateList[] lateUpdates = MakeLists(Callbacks.LateUpdate);
    private static readonly List<SceneObject> leaving = [];

    /// <summary>Each waits for the turn that it will have: its next step then begins where this one ended.</summary>
    private static readonly List<(SceneObject Root, int Turn)> entering = [];
    private static int nextTurn;

    /// <summary>The time since each turn's last one.</summary>
    private static readonly float[] owed = new float[Turns + 1];

    /// <summary>How far each turn moves on in this frame.</summary>
    private static readonly float[] steps = new float[Turns + 1];

    /// <summary>Takes an object there within the next frames, with all that is alive below it.</summary>
    public static void Enter(SceneObject root) => entering.Add((root, (nextTurn++ % Turns) + 1));

    /// <summary>Gives it a turn in every frame again. To be called in its own turn, so that no time is lost.</summary>
    public static void Leave(SceneObject root)
    {
        for (int i = 0; i < entering.Count; i++)
        {
            if (entering[i].Root != root) { continue; }
            entering.RemoveAt(i);
            return;
        }
        leaving.Add(root);
    }

    /// <summary>The seconds by which a component moves on in this frame: 0 if it is not its turn.</summary>
    internal static float StepOf(Component component) => component.TimeSlice == 0 ? Time.Delta : steps[component.TimeSlice];

    internal static void BeginFrame()
    {
        // Where frames are long, turns come more often.
        int period = Math.Max(Turns / Math.Max((int)MathF.Round(Time.Delta * 60), 1), 1);
        for (int turn = 1; turn <= Turns; turn++)
        {
            if (steps[turn] > 0) { owed[turn] = 0; }
            owed[turn] += Time.Delta;
            bool isDue = Time.Delta > 0 && turn % period == TurnNow % period;
            steps[turn] = isDue ? owed[turn] : 0;
        }
    }

    internal static void Update() => Run(updates);

    internal static void LateUpdate() => Run(lateUpdates);

    internal static void EndFrame()
    {
        foreach (var root in leaving) { Lifecycle.GiveTurn(root, 0); }
        leaving.Clear();
        if (Time.Delta == 0) { return; }
        for (int i = entering.Count - 1; i >= 0; i--)
        {
            var (root, turn) = entering[i];
            if (turn != TurnNow) { continue; }
            entering.RemoveAt(i);
            Lifecycle.GiveTurn(root, turn);
        }
    }

    internal static UpdateList UpdatesOf(Component component) =>
        component.TimeSlice == 0 ? Lifecycle.Updates : updates[component.TimeSlice - 1];

    internal static UpdateList LateUpdatesOf(Component component) =>
        component.TimeSlice == 0 ? Lifecycle.LateUpdates : lateUpdates[component.TimeSlice - 1];

    private static int TurnNow => (Time.Frame % Turns) + 1;

    private static void Run(UpdateList[] lists)
    {
        float frame = Time.Delta;
        for (int turn = 1; turn <= Turns; turn++)
        {
            if (steps[turn] == 0) { continue; }
            Time.Delta = steps[turn];
            lists[turn - 1].Run();
        }
        Time.Delta = frame;
    }

    private static UpdateList[] MakeLists(Callbacks callback)
    {
        var lists = new UpdateList[Turns];
        for (int i = 0; i < Turns; i++) { lists[i] = new UpdateList(callback); }
        return lists;
    }
}
