using System.Collections;
using System.Linq;

namespace Tovik;

/// <summary>A value in a tree. Walking through a node gives the node itself, then each child with all below it.</summary>
public sealed class TreeNode<T> : IEnumerable<TreeNode<T>>
{
    private readonly List<TreeNode<T>> children = [];

    public TreeNode(T data)
    {
        Data = data;
        ElementsIndex = [this];
    }

    public T Data { get; }

    public TreeNode<T>? Parent { get; private init; }

    public IReadOnlyList<TreeNode<T>> Children => children;

    /// <summary>What <see cref="FindTreeNode"/> searches: the node itself and its children, but nothing further down.</summary>
    public ICollection<TreeNode<T>> ElementsIndex { get; set; }

    public bool IsRoot => Parent is null;

    public bool IsLeaf => children.Count == 0;

    /// <summary>How many ancestors the node has.</summary>
    public int Level => Parent is null ? 0 : Parent.Level + 1;

    public TreeNode<T> AddChild(T child)
    {
        var node = new TreeNode<T>(child) { Parent = this };
        children.Add(node);
        ElementsIndex.Add(node);
        return node;
    }

    public TreeNode<T>? FindTreeNode(Func<TreeNode<T>, bool> predicate) => ElementsIndex.FirstOrDefault(predicate);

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
