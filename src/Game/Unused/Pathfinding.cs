namespace Tovik;

/// <summary>Finds a way from node to node of any graph. It returns the first way found, which need not be the shortest.</summary>
public static class Pathfinding
{
    /// <summary>A node of a graph. The same place is always the same object.</summary>
    public interface IPathNode
    {
        IEnumerable<IPathNode> Neighbors { get; }

        /// <summary>The cost of the step between two neighbours, not below 0.</summary>
        float GetDistance(IPathNode otherPathNode);

        float GetHeuristicDistanceEstimate(IPathNode otherPathNode);
    }

    /// <returns>All nodes of the way, both ends included; null when there is none. One that is no <typeparamref name="T"/> is null in it.</returns>
    public static List<T>? FindPath<T>(T start, T goal) where T : class, IPathNode
    {
        if (start == goal) { return [start]; }

        var records = new Dictionary<IPathNode, Node> { [start] = new(start, null, 0, start.GetHeuristicDistanceEstimate(goal)) };
        // Of equally good nodes the one found last comes first.
        var open = new PriorityQueue<Node, (float Cost, int Order)>();
        int order = 0;
        open.Enqueue(records[start], default);
        while (open.TryDequeue(out var current, out _))
        {
            if (current.IsClosed) { continue; }
            current.IsClosed = true;
            foreach (var neighbor in current.PathNode.Neighbors)
            {
                if (records.TryGetValue(neighbor, out var known))
                {
                    float cost = current.Cost + current.PathNode.GetDistance(neighbor);
                    if (known.IsClosed || known.Cost <= cost) { continue; }
                    (known.CameFrom, known.Cost) = (current, cost);
                }
                else
                {
                    known = new Node(neighbor, current, current.Cost + neighbor.GetDistance(current.PathNode), neighbor.GetHeuristicDistanceEstimate(goal));
                    records.Add(neighbor, known);
                    if (neighbor == goal) { return WayTo<T>(known); }
                }
                open.Enqueue(known, (known.Cost + known.Estimate, --order));
            }
        }
        return null;
    }

    private static List<T> WayTo<T>(Node goal) where T : class
    {
        var way = new List<T>();
        for (var node = goal; node is not null; node = node.CameFrom)
        {
            way.Add((node.PathNode as T)!);
        }
        way.Reverse();
        return way;
    }

    /// <summary>What a search knows of a node that it has reached.</summary>
    private sealed class Node(IPathNode pathNode, Node? cameFrom, float cost, float estimate)
    {
        public IPathNode PathNode { get; } = pathNode;
        public Node? CameFrom { get; set; } = cameFrom;
        public float Cost { get; set; } = cost;
        public float Estimate { get; } = estimate;
        public bool IsClosed { get; set; }
    }
}
