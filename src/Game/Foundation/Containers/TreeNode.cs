using System.Collections;

namespace Tovik;

/// <summary>A value in a tree. Walking through a node gives the node itself, then each child with all below it.</summary>
public sealed class TreeNode<T>(T data) : IEnumerable<TreeNode<T>>
{
    private readonly List<TreeNode<T>> children = [];

    public T Data { get; } = data;

    public TreeNode<T>? Parent { get; private init; }

    public IReadOnlyList<TreeNode<T>> Children => children;

    public bool IsRoot => Parent is null;

    public bool IsLeaf => children.Count == 0;

    /// <summary>How many ancestors the node has.</summary>
    public int Level => Parent is null ? 0 : Parent.Level + 1;

    public TreeNode<T> AddChild(T child)
    {
        var node = new TreeNode<T>(child) { Parent = this };
        children.Add(node);
        return node;
    }

    /// <summary>Searches the node itself and its children, but no further down.</summary>
    public TreeNode<T>? FindTreeNode(Predicate<TreeNode<T>> predicate) => predicate(this) ? this : children.Find(predicate);

    public IEnumerator<TreeNode<T>> GetEnumerator()
    {
        yield return this;
        foreach (var child in children)
        {
            foreach (var node in child)
            {
                yield return node;
            }
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => Data?.ToString() ?? "[data null]";
}
