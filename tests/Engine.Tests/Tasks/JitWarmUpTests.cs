/*
 * Counts the methods that the JIT compiles on this thread during a call, to show that
 * JitWarmUp.Compile leaves none for the first call of a plain or a generic class.
 */
using System.Runtime;
using System.Runtime.CompilerServices;

namespace Shoalkin.Engine.Tests;

public class JitWarmUpTests
{
    [Fact]
    public void What_was_rehearsed_is_compiled_before_its_first_call()
    {
        // The counter-check: without rehearsal the count is 1, so the zeros below mean something.
        Assert.Equal(1, CompiledBy(static () => Unprepared.Blend(Vector3.One)));
        JitWarmUp.Compile(typeof(Prepared));
        JitWarmUp.Compile(typeof(Prepared<float>));
        Assert.Equal(0, CompiledBy(static () => Prepared.Blend(Vector3.One)));
        Assert.Equal(0, CompiledBy(static () => Prepared<float>.Pick(1)));
    }

    private static int CompiledBy(Func<Vector3> call)
    {
        // Compiles the lambda itself beforehand, so that the difference counts just what it calls.
        RuntimeHelpers.PrepareDelegate(call);
        long before = JitInfo.GetCompiledMethodCount(currentThread: true);
        call();
        return (int)(JitInfo.GetCompiledMethodCount(currentThread: true) - before);
    }

    private static class Unprepared
    {
        /// <summary>
        /// Inlined, Blend would be compiled along with the lambda and the count would be 0.
        /// </summary>
        [MethodImpl(MethodImplOptions.NoInlining)]
        public static Vector3 Blend(Vector3 place) => Vector3.Lerp(place, default, 0.3f);
    }

    private static class Prepared
    {
        [MethodImpl(MethodImplOptions.NoInlining)]
        public static Vector3 Blend(Vector3 place) => Vector3.Lerp(place, default, 0.3f);
    }

    private static class Prepared<T>
    {
        [MethodImpl(MethodImplOptions.NoInlining)]
        public static Vector3 Pick(T value) => new(value!.GetHashCode());
    }
}
