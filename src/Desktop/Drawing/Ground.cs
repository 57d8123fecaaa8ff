/*
 * Draws the chunks in sight of all active terrains with one shader, chosen by whether the light is
 * that of air or water. The terrains' copies come from a cache that Hides uses too, and the index
 * buffers are shared between terrains.
 */
using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Draws the seabed.</summary>
internal sealed class Ground(SceneLighting light) : IDisposable
{
    private const int GrainSlot = 0;

    private readonly ShaderProgram inWater = new("ground.vert", "ground.frag");
    private readonly ShaderProgram inAir = new("ground.vert", "ground.frag", "AIR");
    private readonly GpuTerrains grounds = new();
    private readonly GpuGroundIndices nets = new();
    private readonly List<(float Distance, int Chunk)> visible = [];

    /// <summary>
    /// Counts the triangles of the latest Draw, over all terrains.
    /// </summary>
    public int Triangles { get; private set; }

    public void Draw(in ViewFrustum eye)
    {
        Triangles = 0;
        grounds.FreeUnused();
        var shader = light.IsAir ? inAir : inWater;
        shader.Use();
        light.Apply(shader);
        Rlgl.EnableBackfaceCulling();
        foreach (var terrain in Terrain.Active)
        {
            var ground = grounds.Of(terrain);
            shader.Set("corner", terrain.Transform.Position);
            shader.Set("tileSize", ground.Grain.TileSize);
            shader.Set("layerColors", ground.Grain.Colors);
            shader.Set("grain", GrainSlot, ground.Grain.Texture);

            // Chunk numbers hold within one terrain, so none may be left over from the one before.
            visible.Clear();
            ground.FindVisible(terrain, eye, visible);
            // Near chunks go first, so that with a depth test they spare the shading of what they
            // cover. All levels of detail are settled by now, which the joining of neighbouring
            // edges needs.
            visible.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
            foreach (var (_, chunk) in visible) { Triangles += ground.Draw(chunk, nets); }
        }
    }

    /// <summary>Whether hills or walls stand between a place and all of a box.</summary>
    public bool Hides(Vector3 from, in Bounds bounds)
    {
        foreach (var terrain in Terrain.Active)
        {
            // One terrain must hide the whole box alone; two that each cover half of it do not
            // count.
            if (grounds.Of(terrain).Hides(terrain, from, bounds)) { return true; }
        }
        return false;
    }

    public void Dispose()
    {
        grounds.Dispose();
        nets.Dispose();
        inWater.Dispose();
        inAir.Dispose();
    }
}
