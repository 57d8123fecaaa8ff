namespace Shoalkin.Engine;

/// <summary>
/// Finds things by the space they take up, among thousands: a tree of boxes around boxes. Nothing in it allocates but
/// growth.
/// </summary>
/// <param name="room">For so many things it need not grow.</param>
internal sealed class BoundsTree<T>(int room = 8)
{
    private const int None = -1;

    private Node[] nodes = new Node[room * 2];
    private int used;
    private int spare = None;
    private int root = None;

    private struct Node
    {
        public Vector3 Min;
        public Vector3 Max;
        public int Parent;
        public int Left;
        public int Right;
        public T Item;

        public readonly bool IsLeaf => Left == None;
    }

    /// <summary>Takes a thing in and returns the place to remove it by.</summary>
    public int Add(Vector3 min, Vector3 max, T item)
    {
        int leaf = Take();
        nodes[leaf] = new Node { Min = min, Max = max, Parent = None, Left = None, Right = None, Item = item };
        if (root == None) { root = leaf; }
        else { Join(leaf, FindSibling(min, max)); }
        return leaf;
    }

    public void Remove(int leaf)
    {
        int parent = nodes[leaf].Parent;
        Release(leaf);
        if (parent == None)
        {
            root = None;
            return;
        }
        int sibling = nodes[parent].Left == leaf ? nodes[parent].Right : nodes[parent].Left;
        int above = nodes[parent].Parent;
        nodes[sibling].Parent = above;
        if (above == None) { root = sibling; }
        else { Replace(above, parent, sibling); }
        Release(parent);
        FitFrom(above);
    }

    /// <summary>Whether the box that was given for a thing still holds it.</summary>
    public bool Holds(int leaf, Vector3 min, Vector3 max)
    {
        ref var node = ref nodes[leaf];
        return Vector3.Min(node.Min, min) == node.Min && Vector3.Max(node.Max, max) == node.Max;
    }

    /// <summary>Adds all that reach into a box to the caller's list.</summary>
    public void Find(Vector3 min, Vector3 max, List<T> found)
    {
        int index = root;
        while (index != None)
        {
            ref var node = ref nodes[index];
            if (Vector3.LessThanOrEqualAll(node.Min, max) & Vector3.LessThanOrEqualAll(min, node.Max))
            {
                if (!node.IsLeaf)
                {
                    index = node.Left;
                    continue;
                }
                found.Add(node.Item);
            }
            index = Next(index);
        }
    }

    /// <summary>Adds all that a box meets on a straight way to the caller's list. Its size is given from its centre.</summary>
    public void FindAlong(Vector3 start, Vector3 direction, float length, Vector3 extents, List<T> found)
    {
        // Where the way runs along a face, a factor beyond all bounds keeps 0 times infinity out of the sums.
        var pace = new Vector3(Pace(direction.X), Pace(direction.Y), Pace(direction.Z));
        int index = root;
        while (index != None)
        {
            ref var node = ref nodes[index];
            var low = (node.Min - extents - start) * pace;
            var high = (node.Max + extents - start) * pace;
            var enter = Vector3.Min(low, high);
            var leave = Vector3.Max(low, high);
            float from = MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0));
            float to = MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, length));
            if (from <= to)
            {
                if (!node.IsLeaf)
                {
                    index = node.Left;
                    continue;
                }
                found.Add(node.Item);
            }
            index = Next(index);
        }
    }

    private static float Pace(float along) => MathF.Abs(along) < 1e-20f ? 1e20f : 1 / along;

    /// <summary>The next node, depth first, that is not below this one.</summary>
    private int Next(int index)
    {
        while (true)
        {
            int parent = nodes[index].Parent;
            if (parent == None) { return None; }
            if (nodes[parent].Left == index) { return nodes[parent].Right; }
            index = parent;
        }
    }

    /// <summary>Goes down to where the new box makes the boxes above it grow least.</summary>
    private int FindSibling(Vector3 min, Vector3 max)
    {
        int index = root;
        while (!nodes[index].IsLeaf)
        {
            ref var node = ref nodes[index];
            float together = Surface(Vector3.Min(node.Min, min), Vector3.Max(node.Max, max));
            float growth = together - Surface(node.Min, node.Max);
            float left = CostBelow(node.Left, min, max) + growth;
            float right = CostBelow(node.Right, min, max) + growth;
            if (together < left && together < right) { break; }
            index = left < right ? node.Left : node.Right;
        }
        return index;
    }

    private float CostBelow(int index, Vector3 min, Vector3 max)
    {
        ref var node = ref nodes[index];
        float together = Surface(Vector3.Min(node.Min, min), Vector3.Max(node.Max, max));
        return node.IsLeaf ? together : together - Surface(node.Min, node.Max);
    }

    private void Join(int leaf, int sibling)
    {
        int above = nodes[sibling].Parent;
        int parent = Take();
        nodes[parent] = new Node { Parent = above, Left = sibling, Right = leaf, Item = default! };
        nodes[sibling].Parent = parent;
        nodes[leaf].Parent = parent;
        if (above == None) { root = parent; }
        else { Replace(above, sibling, parent); }
        FitFrom(parent);
    }

    private void FitFrom(int index)
    {
        for (; index != None; index = nodes[index].Parent)
        {
            Fit(index);
            Rotate(index);
        }
    }

    private void Fit(int index)
    {
        ref var node = ref nodes[index];
        node.Min = Vector3.Min(nodes[node.Left].Min, nodes[node.Right].Min);
        node.Max = Vector3.Max(nodes[node.Left].Max, nodes[node.Right].Max);
    }

    /// <summary>Exchanges a child with a grandchild of the other side where that makes the boxes smaller, which also keeps the tree flat.</summary>
    private void Rotate(int index)
    {
        int left = nodes[index].Left, right = nodes[index].Right;
        float best = 0;
        int child = None, grandchild = None;
        Consider(left, right, nodes[right].Left, nodes[right].Right);
        Consider(left, right, nodes[right].Right, nodes[right].Left);
        Consider(right, left, nodes[left].Left, nodes[left].Right);
        Consider(right, left, nodes[left].Right, nodes[left].Left);
        if (child == None) { return; }

        int uncle = nodes[grandchild].Parent;
        Replace(index, child, grandchild);
        Replace(uncle, grandchild, child);
        nodes[child].Parent = uncle;
        nodes[grandchild].Parent = index;
        Fit(uncle);

        void Consider(int mover, int other, int riser, int stayer)
        {
            if (riser == None) { return; }
            float before = Surface(nodes[other].Min, nodes[other].Max);
            float after = Surface(Vector3.Min(nodes[mover].Min, nodes[stayer].Min), Vector3.Max(nodes[mover].Max, nodes[stayer].Max));
            if (before - after <= best) { return; }
            best = before - after;
            child = mover;
            grandchild = riser;
        }
    }

    private void Replace(int parent, int child, int successor)
    {
        if (nodes[parent].Left == child) { nodes[parent].Left = successor; }
        else { nodes[parent].Right = successor; }
    }

    private int Take()
    {
        if (spare != None)
        {
            int taken = spare;
            spare = nodes[taken].Parent;
            return taken;
        }
        if (used == nodes.Length) { Array.Resize(ref nodes, (used * 2) + 16); }
        return used++;
    }

    private void Release(int index)
    {
        nodes[index] = new Node { Parent = spare, Left = None, Right = None, Item = default! };
        spare = index;
    }

    private static float Surface(Vector3 min, Vector3 max)
    {
        var size = max - min;
        return (size.X * size.Y) + (size.Y * size.Z) + (size.Z * size.X);
    }
}
