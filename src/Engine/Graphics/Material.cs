namespace Shoalkin.Engine.Graphics;

/// <summary>How a surface looks. Shared by all that wear it.</summary>
public sealed class Material
{
    public static readonly Material Default = new();

    public Color Color { get; set; } = Color.White;
}
