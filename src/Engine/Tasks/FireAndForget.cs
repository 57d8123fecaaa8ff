using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Shoalkin.Engine;

public static class FireAndForget
{
    /// <summary>Lets a task run on its own. Its error is logged; being cancelled is none.</summary>
    public static void Forget(this Task task, [CallerArgumentExpression(nameof(task))] string name = "")
    {
        if (!task.IsCompletedSuccessfully) { _ = Watch(task, name); }
    }

    private static async Task Watch(Task task, string name)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException) { }
        catch (Exception exception)
        {
            Log.Exception(exception, name);
        }
    }
}
