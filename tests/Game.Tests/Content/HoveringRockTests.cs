/*
 * Checks HoveringRock.Remove on two neighbouring blocks of one triangle each, which share an edge
 * at the border and have a third corner of their own.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class HoveringRockTests
{
    /// <summary>Each piece reaches from one block into the next, where only one of them may see its foot.</summary>
    [Theory]
    [InlineData(-0.5f, 5, true)]
    [InlineData(5, -0.5f, true)]
    [InlineData(2, 5, false)]
    public void Over_a_border_only_what_stands_on_the_ground_stays(float lowestHere, float lowestThere, bool stays)
    {
        var (middle, next) = (new Vector3(-10, 3, 0), new Vector3(10, 7, 0));
        Vector3[] border = [new(0.5f, 6.5f, 0.5f), new(0.5f, 8.5f, 0.5f)];
        (Vector3 Middle, Mesh Mesh)[] blocks = [(middle, Piece(middle, new Vector3(-4.5f, lowestHere, 0.5f))), (next, Piece(next, new Vector3(4.5f, lowestThere, 0.5f)))];

        // Corners are relative to their block: the shared edge lies at X 10.5 in one and -9.5 in
        // the other, the own corners at 5.5 and -5.5, so only the edge passes 9.
        HoveringRock.Remove(blocks, 1, static corner => MathF.Abs(corner.X) > 9, static _ => 0);

        Assert.All(blocks, block => Assert.Equal(stays ? 3 : 0, block.Mesh.Triangles.Length));

        Mesh Piece(Vector3 from, Vector3 own) => new() { Vertices = [border[0] - from, border[1] - from, own - from], Triangles = [0, 1, 2] };
    }
}
