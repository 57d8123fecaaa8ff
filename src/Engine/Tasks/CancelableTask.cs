using System.Threading;
using System.Threading.Tasks;

namespace Shoalkin.Engine;

/// <summary>
/// Runs one task at a time for its owner, who can cancel it or replace it by a new one. A cancelled task may go on
/// until it next looks at its token, so for a moment it can overlap with its successor.
/// </summary>
public sealed class CancelableTask
{
    private CancellationTokenSource? source;

    public bool IsRunning => source is not null;

    public void Start(Func<CancellationToken, Task> routine)
    {
        Cancel();
        source = new CancellationTokenSource();
        Run(routine, source).Forget(routine.Method.Name);
    }

    public void Cancel()
    {
        var cancelled = source;
        source = null;
        cancelled?.Cancel();
    }

    private async Task Run(Func<CancellationToken, Task> routine, CancellationTokenSource run)
    {
        try
        {
            await routine(run.Token);
        }
        finally
        {
            if (source == run) { source = null; }
        }
    }
}
