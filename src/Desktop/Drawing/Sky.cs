using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>What the light of a scene in open air needs instead of the sea's.</summary>
internal sealed class Sky : IDisposable
{
    private const int ShadeSlot = 4;

    private readonly ShaderProgram shader = new("screen.vert", "sky.frag", "AIR");
    private readonly GpuTextures textures = new();

    /// <summary>Paints the light that falls through leaves, in place of the sea's net.</summary>
    public ShaderProgram LeafLight { get; } = new("screen.vert", "leaflight.frag");

    public ShaderProgram Backdrop { get; } = new("screen.vert", "backdrop.frag", "AIR");

    public void Apply(ShaderProgram program, Air air)
    {
        program.Set("shade", ShadeSlot, textures.Of(air.Shade).Id);
        program.Set("shadeFrame", new Vector4(1 / air.ShadeSide, -air.ShadeCorner.X / air.ShadeSide, -air.ShadeCorner.Y / air.ShadeSide, air.HighestShade));
    }

    /// <summary>The shader that fills what nothing covers, in use.</summary>
    public ShaderProgram Use(Air air)
    {
        shader.Use();
        shader.Set("sky", 0, textures.Of(air.Sky).Id);
        return shader;
    }

    public void Dispose()
    {
        shader.Dispose();
        LeafLight.Dispose();
        Backdrop.Dispose();
        textures.Dispose();
    }
}
