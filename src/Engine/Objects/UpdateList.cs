namespace Shoalkin.Engine;

/// <summary>
/// The components that get one kind of callback every frame, by execution order. Those that join during a pass wait for
/// the next one; those that leave are skipped from that moment on.
/// </summary>
internal sealed class UpdateList(Callbacks callback)
{
    private const int Joining = int.MaxValue;

    private readonly List<Component> joining = [];
    private Component?[] components = new Component?[64];
    private int count;
    private int gaps;

    public void Add(Component component, ref int slot)
    {
        slot = Joining;
        joining.Add(component);
    }

    public void Remove(Component component, ref int slot)
    {
        if (slot == Joining) { joining.Remove(component); }
        else if (slot >= 0)
        {
            components[slot] = null;
            gaps++;
        }
        slot = -1;
    }

    public void Run()
    {
        if (gaps > 0) { Close(); }
        if (joining.Count > 0) { TakeIn(); }

        Component.CallEach(components.AsSpan(0, count), callback);
    }

    private void Close()
    {
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            if (components[i] is not { } component) { continue; }
            components[kept] = component;
            SlotOf(component) = kept++;
        }
        Array.Clear(components, kept, count - kept);
        count = kept;
        gaps = 0;
    }

    /// <summary>Merges from the back, so that everything moves once at most. Among equals the newcomer comes last.</summary>
    private void TakeIn()
    {
        ExecutionOrder.Sort(joining);
        int total = count + joining.Count;
        if (total > components.Length) { Array.Resize(ref components, Math.Max(total, components.Length * 2)); }

        int old = count - 1;
        int next = joining.Count - 1;
        for (int place = total - 1; next >= 0; place--)
        {
            var component = old >= 0 && components[old]!.Order > joining[next].Order ? components[old--]! : joining[next--];
            components[place] = component;
            SlotOf(component) = place;
        }
        count = total;
        joining.Clear();
    }

    private ref int SlotOf(Component component)
    {
        if (callback == Callbacks.Update) { return ref component.UpdateSlot; }
        if (callback == Callbacks.LateUpdate) { return ref component.LateSlot; }
        return ref component.PhysicsSlot;
    }
}
