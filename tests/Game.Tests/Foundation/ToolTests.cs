/*
 * Checks small helpers that have little to do with one another: hashes, turn taking, the internet
 * check, path search, trees, joined lists and grids. A test mostly builds its own data and
 * compares the whole result, so that order counts as well as content. Two of them need support
 * from below: the internet test runs a local web server kept alive by Answer, and the path test
 * walks a graph of Spot nodes.
 */
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Shoalkin.Game.Tests.Foundation;

public class ToolTests : WorldTest
{
    [Fact]
    public void Digests_are_those_that_everyone_computes()
    {
        Assert.StartsWith("E3B0C442", Convert.ToHexString(HashUtils.Compute([])));
        // A number is hashed as its four bytes, lowest first, so 1 equals [1, 0, 0, 0].
        Assert.Equal(HashUtils.Compute([1, 0, 0, 0]), HashUtils.Compute(1));
        Assert.True(HashUtils.Compare(new byte[32], new byte[32]));
        Assert.False(HashUtils.Compare(new byte[32], new byte[31]));
        Assert.False(HashUtils.Compare(null, null));
    }

    [Fact]
    public void Many_take_turns_within_a_cycle()
    {
        var turns = new List<int>();
        for (int i = 0; i < 70; i++)
        {
            Frames(1);
            if (LoadBalancingUtils.CheckNeedCalculate(7, 0.5f)) { turns.Add(Time.Frame); }
            Assert.True(LoadBalancingUtils.CheckNeedCalculate(7, 0));
        }
        // A cycle of 0.5 seconds is 30 frames here, and the 7 picks the frame within it: 7, 37,
        // 67. An interval of 0 is due on every frame.
        Assert.Equal([7, 37, 67], turns);
    }

    [Fact]
    public async Task The_internet_is_there_when_both_sites_answer()
    {
        int checks = 0;
        InternetUtils.InternetConnectionChecked += (_, _) => checks++;
        Assert.False(InternetUtils.CheckConnection());

        using var server = new HttpListener();
        string address = $"http://localhost:{FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        server.BeginGetContext(Answer, server);

        // Both sites are the same server, so one check may need two answers from it.
        InternetUtils.Sites = (new Uri(address), new Uri(address));
        Assert.True(InternetUtils.CheckConnection());
        bool? isAnswered = null;
        await InternetUtils.CheckInternetConnectionAsync(answer => isAnswered = answer, timeout: 60);
        Assert.True(isAnswered);
        server.Stop();
        Assert.False(InternetUtils.CheckConnection());
        // Four checks were made above, and three of them raised the event.
        Assert.Equal(3, checks);
    }

    [Fact]
    public void The_way_goes_by_the_node_found_last_and_ends_when_the_goal_is_seen()
    {
        Spot start = new(), a = new(), b = new(), goal = new(), island = new();
        start.Link(a, 1);
        start.Link(b, 1);
        goal.Link(a, 1);
        goal.Link(b, 1);
        // Both ways cost 2, so the tie decides: b was linked after a and wins. Swapping the Link
        // calls would change the path.
        Assert.Equal([start, b, goal], Pathfinding.FindPath(start, goal));
        Assert.Equal([goal], Pathfinding.FindPath(goal, goal));
        Assert.Null(Pathfinding.FindPath(start, island));

        // The direct link costs 10 against 2 by way of b, yet it is taken, because the search
        // stops as soon as it sees the goal among the neighbours.
        start.Link(goal, 10);
        Assert.Equal([start, goal], Pathfinding.FindPath(start, goal));
    }

    [Fact]
    public void A_tree_is_walked_from_the_top_down()
    {
        var root = new TreeNode<string>("root");
        var a = root.AddChild("a");
        root.AddChild("b");
        var a1 = a.AddChild("a1");

        Assert.Equal("root a a1 b", string.Join(' ', root));
        Assert.Equal(2, a1.Level);
        // The search reaches children but not grandchildren: a1 is found from a, not from root.
        Assert.Null(root.FindTreeNode(node => node == a1));
        Assert.Same(a1, a.FindTreeNode(node => node == a1));
    }

    [Fact]
    public void Several_lists_read_as_one()
    {
        List<char> last = ['c'];
        var all = new MultipleList<char>(new List<char> { 'a', 'b' }, new List<char>(), last);
        // Added after the lists were joined, and still read: the joined list looks into its
        // sources and keeps no copy.
        last.Add('d');

        Assert.Equal("abcd", string.Concat(Enumerable.Range(0, all.Count).Select(index => all[index])));
        Assert.Throws<ArgumentOutOfRangeException>(() => all[4]);
    }

    [Fact]
    public void A_grid_is_walked_row_by_row_however_long_its_rows_are()
    {
        var grid = new MatrixUtils.Matrix<int>();
        grid.rows.Add(new MatrixUtils.Row<int> { cells = [1, 2] });
        // A row without cells in the middle must be stepped over without ending the walk.
        grid.rows.Add(new MatrixUtils.Row<int>());
        grid.rows.Add(new MatrixUtils.Row<int> { cells = [3] });

        using var iterator = new MatrixUtils.MatrixIterator<int>(grid);
        var walked = new List<int>();
        for (int round = 0; round < 2; round++)
        {
            while (iterator.MoveNext()) { walked.Add(iterator.Current); }
            iterator.Reset();
        }
        Assert.Equal([1, 2, 3, 1, 2, 3], walked);
    }

    /// <summary>
    /// Serves one request with an empty reply, then waits for the next. Stopping the server also
    /// ends the pending wait, and the exception from that is swallowed here because it would
    /// otherwise surface on a pool thread.
    /// </summary>
    private static void Answer(IAsyncResult result)
    {
        var server = (HttpListener)result.AsyncState!;
        try
        {
            server.EndGetContext(result).Response.Close();
            server.BeginGetContext(Answer, server);
        }
        catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException or InvalidOperationException) { }
    }

    private static int FreePort()
    {
        // Port 0 lets the system choose a free one; leaving the method releases it for the server.
        using var socket = new TcpListener(IPAddress.Loopback, 0);
        socket.Start();
        return ((IPEndPoint)socket.LocalEndpoint).Port;
    }

    private sealed class Spot : Pathfinding.IPathNode
    {
        private readonly List<(Spot Spot, float Distance)> links = [];

        public IEnumerable<Pathfinding.IPathNode> Neighbors => links.Select(link => link.Spot);

        public void Link(Spot other, float distance)
        {
            links.Add((other, distance));
            other.links.Add((this, distance));
        }

        /// <summary>
        /// Asked about a spot without a link, Find yields the default pair, and so the distance is
        /// 0.
        /// </summary>
        public float GetDistance(Pathfinding.IPathNode otherPathNode) => links.Find(link => link.Spot == otherPathNode).Distance;

        public float GetHeuristicDistanceEstimate(Pathfinding.IPathNode otherPathNode) => 0;
    }
}
