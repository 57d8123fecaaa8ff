namespace Shoalkin.Engine;

/// <summary>A named thing in a scene: a place in the world and the components that give it life.</summary>
public sealed class SceneObject : ILifetime
{
    private readonly List<Component> components = [];
    private bool isActiveSelf;

    /// <summary>Makes an object below a parent, or at the top of the scene that is being built or is active.</summary>
    public SceneObject(string name, Transform? parent = null, bool active = true)
    {
        Name = name;
        isActiveSelf = active;
        Scene = parent?.SceneObject.Scene ?? Scenes.Target;
        Transform = new Transform(this, parent);
        IsActive = active && (parent is null || parent.SceneObject.IsActive);
    }

    /// <summary>Often a key: of archetypes, skins, quests, talents and windows.</summary>
    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>Number of the layer, 0..31; masks have one bit for each.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }

    public Scene Scene { get; internal set; }

    public bool IsDestroyed { get; internal set; }

    /// <summary>The object's own switch.</summary>
    public bool IsActiveSelf => isActiveSelf;

    /// <summary>The object and all above it are switched on.</summary>
    public bool IsActive { get; private set; }

    /// <summary>What this object was made from, or the template that it is the live original of.</summary>
    public Template? Template { get; internal set; }

    public IReadOnlyList<Component> Components => components;

    /// <summary>Runs the enable or disable callbacks of the whole tree before it returns.</summary>
    public void SetActive(bool active)
    {
        if (isActiveSelf == active || IsDestroyed) { return; }
        bool wasActive = IsActive;
        isActiveSelf = active;
        RefreshActivity(wasActive);
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component that was made with its values set. Outside of a template or scene under construction it wakes at once.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (component.SceneObject is not null) { throw new InvalidOperationException($"{component} already has an object."); }
        component.Attach(this);
        components.Add(component);
        Scenes.CountArrival();
        Lifecycle.Join(component);
        return component;
    }

    /// <summary>A child of this object, for building trees.</summary>
    public SceneObject AddChild(string name, Vector3 localPosition = default, bool active = true)
    {
        var child = new SceneObject(name, Transform, active);
        child.Transform.LocalPosition = localPosition;
        return child;
    }

    /// <summary>The first component of a type, or that answers to an interface, on this very object.</summary>
    public T? Find<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found && !component.IsDestroyed) { return found; }
        }
        return null;
    }

    /// <summary>As <see cref="Find{T}"/>, for what must be there.</summary>
    public T Get<T>() where T : class =>
        Find<T>() ?? throw new InvalidOperationException($"{Name} has no {typeof(T).Name}.");

    /// <summary>The first in hierarchy order: the object itself, then each child with all below it.</summary>
    public T? FindInChildren<T>(bool inactive = false) where T : class
    {
        if (!inactive && !IsActive) { return null; }
        if (Find<T>() is { } own) { return own; }
        foreach (var child in Transform.ChildList)
        {
            if (child.SceneObject.FindInChildren<T>(inactive) is { } found) { return found; }
        }
        return null;
    }

    /// <summary>The nearest, beginning with the object itself.</summary>
    public T? FindInParents<T>(bool inactive = false) where T : class
    {
        for (var candidate = Transform; candidate is not null; candidate = candidate.Parent)
        {
            if ((inactive || candidate.SceneObject.IsActive) && candidate.SceneObject.Find<T>() is { } found) { return found; }
        }
        return null;
    }

    /// <summary>Adds all in hierarchy order to the caller's list, own components first.</summary>
    public void FindAllInChildren<T>(List<T> results, bool inactive = false) where T : class
    {
        if (!inactive && !IsActive) { return; }
        foreach (var component in components)
        {
            if (component is T found && !component.IsDestroyed) { results.Add(found); }
        }
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.FindAllInChildren(results, inactive);
        }
    }

    public List<T> FindAllInChildren<T>(bool inactive = false) where T : class
    {
        var results = new List<T>();
        FindAllInChildren(results, inactive);
        return results;
    }

    /// <summary>Takes an object from the top of one scene to another.</summary>
    public void MoveTo(Scene scene)
    {
        if (Transform.Parent is not null) { throw new InvalidOperationException($"{Name} is not at the top of its scene."); }
        Scene.RootList.Remove(Transform);
        scene.RootList.Add(Transform);
        SetScene(scene);
    }

    /// <summary>Destroys the object with all below it at the end of this frame. Until then it goes on as it is.</summary>
    public void Destroy() => Lifecycle.Destroy(this);

    /// <summary>Destroys the object with all below it before returning.</summary>
    public void DestroyNow() => Lifecycle.DestroyNow(this);

    public override string ToString() => Name;

    internal List<Component> ComponentList => components;

    /// <summary>Came to life in the construction that is going on.</summary>
    internal bool IsNewcomer;

    internal void RefreshActivity(bool wasActive)
    {
        SpreadActivity();
        if (IsActive == wasActive) { return; }
        if (IsActive) { Lifecycle.Join(this); }
        else { Lifecycle.Leave(this); }
    }

    private void SpreadActivity()
    {
        IsActive = isActiveSelf && (Transform.Parent is null || Transform.Parent.SceneObject.IsActive);
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.SpreadActivity();
        }
    }

    internal void SetScene(Scene scene)
    {
        if (Scene == scene) { return; }
        Scene = scene;
        Scenes.CountArrival();
        foreach (var child in Transform.ChildList)
        {
            child.SceneObject.SetScene(scene);
        }
    }
}
