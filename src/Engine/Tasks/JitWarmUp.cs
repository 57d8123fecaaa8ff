using System.Reflection;
using System.Runtime.CompilerServices;

namespace Shoalkin.Engine;

/// <summary>
/// Has the runtime compile what could not be compiled together with the game, such as all that blends vectors: it depends on
/// the processor. Otherwise that happens at the first call, and a picture waits for it.
/// </summary>
public static class JitWarmUp
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Goes through whole assemblies in the background. What is compiled already costs next to nothing.</summary>
    public static void Begin(params Assembly[] assemblies) => BackgroundThreads.Run(() =>
    {
        foreach (var assembly in assemblies)
        {
            foreach (var type in assembly.GetTypes()) { Compile(type); }
        }
    }).Forget();

    public static void Compile(Type type)
    {
        // Delegates have no code of their own, and open types none that could run.
        if (type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate))) { return; }
        foreach (var method in type.GetMethods(Own))
        {
            if (method.IsAbstract || method.ContainsGenericParameters || method.IsDefined(typeof(System.Runtime.InteropServices.DllImportAttribute))) { continue; }
            RuntimeHelpers.PrepareMethod(method.MethodHandle, type.IsGenericType ? Array.ConvertAll(type.GetGenericArguments(), static argument => argument.TypeHandle) : null);
        }
    }
}
