namespace Shoalkin.Engine;

/// <summary>
/// Decides when components get their callbacks. While a template or a scene is under construction nothing wakes; when
/// the outermost construction ends, all creation callbacks of the new trees run by execution order, then all enable
/// callbacks. Start callbacks follow later in the frame.
/// </summary>
public static class Lifecycle
{
    private static readonly List<SceneObject> newcomers = [];
    private static readonly List<Component> waitingForStart = [];
    private static readonly List<ILifetime> doomed = [];
    private static readonly Stack<List<Component>> spareLists = new();
    private static int constructions;

    internal static readonly UpdateList Updates = new(Callbacks.Update);
    internal static readonly UpdateList LateUpdates = new(Callbacks.LateUpdate);
    internal static readonly UpdateList PhysicsSteps = new(Callbacks.PhysicsStep);

    /// <summary>Holds all callbacks back until the returned scope is disposed.</summary>
    public static Construction Build()
    {
        constructions++;
        return default;
    }

    public readonly struct Construction : IDisposable
    {
        public void Dispose()
        {
            if (--constructions > 0 || newcomers.Count == 0) { return; }
            var found = BorrowList();
            foreach (var newcomer in newcomers)
            {
                if (newcomer.IsActive && !HasNewAncestor(newcomer)) { Collect(newcomer, found); }
            }
            foreach (var newcomer in newcomers)
            {
                newcomer.IsNewcomer = false;
            }
            // Before waking anybody: what the callbacks make is a construction of its own.
            newcomers.Clear();
            Wake(found);
        }

        private static bool HasNewAncestor(SceneObject newcomer)
        {
            for (var ancestor = newcomer.Transform.Parent; ancestor is not null; ancestor = ancestor.Parent)
            {
                if (ancestor.SceneObject.IsNewcomer) { return true; }
            }
            return false;
        }
    }

    /// <summary>An object came to life, with all that is active below it.</summary>
    internal static void Join(SceneObject root)
    {
        if (constructions > 0)
        {
            if (root.IsNewcomer) { return; }
            root.IsNewcomer = true;
            newcomers.Add(root);
            return;
        }
        if (!root.IsActive) { return; }
        var found = BorrowList();
        Collect(root, found);
        Wake(found);
    }

    internal static void Join(Component component)
    {
        if (constructions > 0)
        {
            Join(component.SceneObject);
            return;
        }
        if (!component.SceneObject.IsActive) { return; }
        var found = BorrowList();
        found.Add(component);
        Wake(found);
    }

    /// <summary>An object was switched off: everything in it stops before this returns.</summary>
    internal static void Leave(SceneObject root)
    {
        var found = BorrowList();
        Collect(root, found);
        foreach (var component in found)
        {
            Refresh(component);
        }
        ReturnList(found);
    }

    /// <summary>Brings a component in line with its own switch and its object's.</summary>
    internal static void Refresh(Component component)
    {
        if (component.SceneObject is null || !component.IsCreated) { return; }
        bool shouldLive = component.IsActiveAndEnabled;
        if (shouldLive == component.IsLive) { return; }
        component.IsLive = shouldLive;

        if (!shouldLive)
        {
            TimeSlicing.UpdatesOf(component).Remove(component, ref component.UpdateSlot);
            TimeSlicing.LateUpdatesOf(component).Remove(component, ref component.LateSlot);
            PhysicsSteps.Remove(component, ref component.PhysicsSlot);
            component.TimeSlice = 0;
            component.Call(Callbacks.Disable);
            return;
        }
        if (!component.IsStarted && !component.IsWaitingForStart)
        {
            component.IsWaitingForStart = true;
            waitingForStart.Add(component);
        }
        AddToFrame(component);
        if ((component.Callbacks & Callbacks.PhysicsStep) != 0) { PhysicsSteps.Add(component, ref component.PhysicsSlot); }
        component.Call(Callbacks.Enable);
    }

    /// <summary>Lets all that is alive in a tree have another turn in <see cref="TimeSlicing"/>.</summary>
    internal static void GiveTurn(SceneObject root, int turn)
    {
        var found = BorrowList();
        Collect(root, found);
        foreach (var component in found)
        {
            if (!component.IsLive || component.TimeSlice == turn) { continue; }
            TimeSlicing.UpdatesOf(component).Remove(component, ref component.UpdateSlot);
            TimeSlicing.LateUpdatesOf(component).Remove(component, ref component.LateSlot);
            component.TimeSlice = turn;
            AddToFrame(component);
        }
        ReturnList(found);
    }

    private static void AddToFrame(Component component)
    {
        if ((component.Callbacks & Callbacks.Update) != 0) { TimeSlicing.UpdatesOf(component).Add(component, ref component.UpdateSlot); }
        if ((component.Callbacks & Callbacks.LateUpdate) != 0) { TimeSlicing.LateUpdatesOf(component).Add(component, ref component.LateSlot); }
    }

    internal static void StartNewcomers()
    {
        // A start callback may make objects whose own start callbacks belong to the same pass.
        while (waitingForStart.Count > 0)
        {
            var starting = BorrowList();
            starting.AddRange(waitingForStart);
            waitingForStart.Clear();
            ExecutionOrder.Sort(starting);
            foreach (var component in starting)
            {
                component.IsWaitingForStart = false;
                if (!component.IsLive || component.IsStarted) { continue; }
                component.IsStarted = true;
                component.Call(Callbacks.Start);
            }
            ReturnList(starting);
        }
    }

    internal static void Destroy(ILifetime thing)
    {
        if (!thing.IsDestroyed) { doomed.Add(thing); }
    }

    internal static void DestroyDoomed()
    {
        // By index: a destroy callback may doom others, which go in the same pass.
        for (int i = 0; i < doomed.Count; i++)
        {
            if (doomed[i] is SceneObject sceneObject) { DestroyNow(sceneObject); }
            else { DestroyNow((Component)doomed[i]); }
        }
        doomed.Clear();
    }

    internal static void DestroyNow(SceneObject root)
    {
        if (root.IsDestroyed) { return; }
        root.SetActive(false);

        var found = BorrowList();
        Collect(root, found);
        foreach (var component in found)
        {
            // A callback before this one may have destroyed the object too.
            if (component.IsDestroyed) { continue; }
            component.Call(Callbacks.Destroy);
            component.IsDestroyed = true;
        }
        ReturnList(found);
        if (root.IsDestroyed) { return; }
        root.Transform.Detach();
        MarkDestroyed(root);
    }

    /// <summary>Tells every component that is awake, in the order of the scenes.</summary>
    internal static void Tell(Callbacks callback)
    {
        var found = BorrowList();
        foreach (var scene in Scenes.Loaded)
        {
            foreach (var root in scene.RootList)
            {
                Collect(root.SceneObject, found);
            }
        }
        ExecutionOrder.Sort(found);
        foreach (var component in found)
        {
            if (component.IsLive) { component.Call(callback); }
        }
        ReturnList(found);
    }

    private static void DestroyNow(Component component)
    {
        if (component.IsDestroyed) { return; }
        component.Enabled = false;
        component.Call(Callbacks.Destroy);
        component.IsDestroyed = true;
        component.SceneObject.ComponentList.Remove(component);
    }

    private static void MarkDestroyed(SceneObject sceneObject)
    {
        sceneObject.IsDestroyed = true;
        foreach (var child in sceneObject.Transform.ChildList)
        {
            MarkDestroyed(child.SceneObject);
        }
    }

    private static void Wake(List<Component> components)
    {
        ExecutionOrder.Sort(components);
        foreach (var component in components)
        {
            if (!component.IsInjected && !component.IsDestroyed && component.SceneObject.IsActive) { SceneWiring.Wire(component); }
        }
        foreach (var component in components)
        {
            // An earlier callback may have switched this one's object off again: it wakes when its time comes.
            if (component.IsCreated || component.IsDestroyed || !component.SceneObject.IsActive) { continue; }
            component.IsCreated = true;
            component.Call(Callbacks.Create);
        }
        foreach (var component in components)
        {
            Refresh(component);
        }
        ReturnList(components);
    }

    private static void Collect(SceneObject root, List<Component> results)
    {
        results.AddRange(root.ComponentList);
        foreach (var child in root.Transform.ChildList)
        {
            Collect(child.SceneObject, results);
        }
    }

    private static List<Component> BorrowList() => spareLists.TryPop(out var list) ? list : [];

    private static void ReturnList(List<Component> list)
    {
        list.Clear();
        spareLists.Push(list);
    }
}
