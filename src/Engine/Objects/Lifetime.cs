using System.Diagnostics.CodeAnalysis;

namespace Shoalkin.Engine;

/// <summary>A thing that can be destroyed while others still hold a reference to it.</summary>
public interface ILifetime
{
    bool IsDestroyed { get; }
}

public static class Lifetime
{
    /// <summary>
    /// False for an unset reference and for a destroyed thing: the one test for "absent", also through an
    /// interface that knows nothing of lifetimes. Equality stays by reference, so a destroyed object is still
    /// found as a dictionary key.
    /// </summary>
    public static bool Exists([NotNullWhen(true)] this object? thing) =>
        thing is not null && (thing is not ILifetime lifetime || !lifetime.IsDestroyed);

    /// <summary>The thing itself, or null once it is destroyed: for use with <c>?.</c> and <c>??</c>.</summary>
    public static T? OrNull<T>(this T? thing) where T : class => thing.Exists() ? thing : null;
}
