/// <summary>Copies of templates below one object. Those that have done their work wait, switched off, to be used again.</summary>
public sealed class PanelPool<T>(Transform parent) where T : Component
{
    private readonly Dictionary<Template, Stack<T>> templateToPool = [];

    public void Prewarm(Template template, int count)
    {
        for (int i = 0; i < count; i++) { Push(Create(template)); }
    }

    /// <summary>Comes after all others that are shown.</summary>
    public T Pull(Template template)
    {
        if (!templateToPool.TryGetValue(template, out var pool) || !pool.TryPop(out var panel)) { return Create(template); }
        panel.Transform.SiblingIndex = int.MaxValue;
        panel.SceneObject.SetActive(true);
        return panel;
    }

    public void Push(T panel)
    {
        panel.SceneObject.SetActive(false);
        var template = panel.SceneObject.Template!;
        if (!templateToPool.TryGetValue(template, out var pool)) { templateToPool.Add(template, pool = new Stack<T>()); }
        pool.Push(panel);
    }

    private T Create(Template template) => template.Create(parent).Get<T>();
}
