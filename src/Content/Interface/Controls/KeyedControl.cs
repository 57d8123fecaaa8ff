using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Who plays by keys needs nothing to touch: such a control goes out of sight, and stays so after the next start, until a pointer takes it again.</summary>
public sealed class KeyedControl : Component
{
    private int pointers;

    public required CanvasGroup Group { get; init; }

    /// <summary>What keys and pointers press.</summary>
    public required IReadOnlyList<PointerArea> Areas { get; init; }

    /// <summary>While nobody touches it.</summary>
    public float RestingAlpha { get; init; } = 1;

    /// <summary>It has something to tell whoever plays by keys as well.</summary>
    public Func<bool> IsTelling { get; init; } = static () => false;

    private static HashSet<string> Unneeded => SettingsManager.Required.unneededControls;

    private float WantedAlpha => pointers > 0 || IsTelling() ? 1 : Unneeded.Contains(Name) ? 0 : RestingAlpha;

    protected override void OnStart()
    {
        Group.Alpha = WantedAlpha;
        foreach (var area in Areas)
        {
            area.Down += OnDown;
            area.Up += OnUp;
        }
    }

    protected override void OnUpdate() => Group.Alpha = MathUtils.LerpByExpDecay(Group.Alpha, WantedAlpha, 6, Time.UnscaledDelta);

    /// <summary>Nobody lets go of what is not there.</summary>
    protected override void OnDisable() => pointers = 0;

    private void OnDown(PointerEvent pointer)
    {
        if (pointer.IsOfKeys)
        {
            Unneeded.Add(Name);
            return;
        }
        Unneeded.Remove(Name);
        pointers++;
    }

    private void OnUp(PointerEvent pointer)
    {
        if (!pointer.IsOfKeys) { pointers = Math.Max(pointers - 1, 0); }
    }
}
