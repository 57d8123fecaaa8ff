namespace Shoalkin.Engine.Graphics;

/// <summary>The components of one kind that are switched on, for those who visit all of them every frame.</summary>
public sealed class ActiveList<T> where T : Component
{
    private readonly List<T> items = [];

    public int Count => items.Count;

    public T this[int index] => items[index];

    /// <summary>The one in the scene that is seen, or else the first: scenes stay loaded side by side, and each may bring its own.</summary>
    public T? Current
    {
        get
        {
            foreach (var item in items)
            {
                if (item.SceneObject.Scene == Scenes.Seen) { return item; }
            }
            return items.Count > 0 ? items[0] : null;
        }
    }

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    internal void Add(T item) => items.Add(item);

    internal void Remove(T item) => items.Remove(item);
}
