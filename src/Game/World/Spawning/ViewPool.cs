/// <summary>Views that are out of the world and wait below one object to be used again.</summary>
public sealed class ViewPool<TView>(Transform parent) where TView : Component
{
    private readonly Stack<TView> views = [];

    public int Count => views.Count;

    /// <summary>Null when a new one must be made.</summary>
    public TView? Take()
    {
        while (views.TryPop(out var view))
        {
            if (view.Exists()) { return view; }
        }
        return null;
    }

    public void Put(TView view)
    {
        view.SceneObject.SetActive(false);
        view.Transform.SetParent(parent);
        views.Push(view);
    }
}
