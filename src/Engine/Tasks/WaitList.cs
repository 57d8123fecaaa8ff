namespace Shoalkin.Engine;

/// <summary>Tasks that wait for their turn at one place of the frame, in the order in which they came.</summary>
internal sealed class WaitList
{
    public static readonly WaitList Frame = new();
    public static readonly WaitList EndOfFrame = new();

    private static Exception? fault;

    private List<(FrameWait Wait, Action Resume, Component? Drawer)> waiting = [];
    private List<(FrameWait Wait, Action Resume, Component? Drawer)> turn = [];

    public void Add(FrameWait wait, Action resume) => waiting.Add((wait, resume, Dice.Drawer));

    /// <summary>Goes on with every task whose wait is over. What they wait for next is looked at in the next frame.</summary>
    public void Run()
    {
        if (waiting.Count == 0) { return; }
        (waiting, turn) = (turn, waiting);
        foreach (var entry in turn)
        {
            bool isOver;
            try
            {
                isOver = entry.Wait.IsOver();
            }
            catch (Exception exception)
            {
                fault = exception;
                isOver = true;
            }
            if (isOver)
            {
                Dice.Drawer = entry.Drawer;
                entry.Resume();
            }
            else { waiting.Add(entry); }
        }
        Dice.Drawer = null;
        turn.Clear();
    }

    /// <summary>Hands the exception of a condition to the task that awaits it, which is the one being resumed.</summary>
    public static void ThrowFault()
    {
        if (fault is null) { return; }
        var thrown = fault;
        fault = null;
        throw thrown;
    }
}
