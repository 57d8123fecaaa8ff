using System.Text;

/// <summary>Tells developers how the services started.</summary>
internal static class ModuleStatus
{
    private static readonly ServiceLoader.ModuleId[] modules = Array.FindAll(
        Enum.GetValues<ServiceLoader.ModuleId>(),
        static module => module is not (ServiceLoader.ModuleId.None or ServiceLoader.ModuleId.AllMask));

    /// <summary>Adds the name of each service that was tried, with a plus if it is there and a minus if it is not.</summary>
    /// <returns>How many services there are, and how many were tried.</returns>
    public static (int Count, int Done) Describe(StringBuilder text)
    {
        if (ServiceLoader.Instance is not { } loader) { return (modules.Length, 0); }
        int done = 0;
        foreach (var module in modules)
        {
            if ((loader.LoadAttemptCompletedMask & module) == 0) { continue; }
            done++;
            text.Append(module).Append(' ').Append((loader.LoadedModulesMask & module) != 0 ? "+ " : "- ");
        }
        return (modules.Length, done);
    }
}
