/*
 * Gives the tests a shared cube: corners 0 to 3 are the bottom and 4 to 7 the top, and its twelve
 * triangles are wound so that (b - a) × (c - a) points outward.
 */
namespace Shoalkin.Engine.Tests;

internal static class Shapes
{
    /// <summary>A box with sides of length 1 around the origin.</summary>
    public static readonly Mesh Box = new()
    {
        Vertices =
        [
            new(-0.5f, -0.5f, -0.5f), new(0.5f, -0.5f, -0.5f), new(0.5f, -0.5f, 0.5f), new(-0.5f, -0.5f, 0.5f),
            new(-0.5f, 0.5f, -0.5f), new(0.5f, 0.5f, -0.5f), new(0.5f, 0.5f, 0.5f), new(-0.5f, 0.5f, 0.5f),
        ],
        Triangles =
        [
            4, 7, 6, 4, 6, 5,
            0, 1, 2, 0, 2, 3,
            0, 4, 5, 0, 5, 1,
            1, 5, 6, 1, 6, 2,
            2, 6, 7, 2, 7, 3,
            3, 7, 4, 3, 4, 0,
        ],
    };
}
