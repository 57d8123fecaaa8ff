using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Interface;

/// <summary>One colour of a sprite, or two that run into each other from top to bottom.</summary>
public sealed class SpriteLayer(Shape shape, Color top, Color bottom)
{
    public SpriteLayer(Shape shape, Color color) : this(shape, color, color) { }

    public Shape Shape { get; } = shape;

    public Color Top { get; } = top;

    public Color Bottom { get; } = bottom;

    /// <summary>Width of the blurred edge, in the sprite's units.</summary>
    public float Softness { get; init; }

    internal DistanceField Field = null!;

    /// <summary>There is nothing in the middle, which may be stretched over a large part of the screen.</summary>
    internal bool IsHollow;
}

/// <summary>
/// What an image shows: either coloured shapes, lowest first, which are sharp at every size, or a picture made of pixels.
/// </summary>
public sealed class Sprite
{
    /// <summary>A plain area.</summary>
    public static readonly Sprite Plain = new("", new Vector2(1), []);

    private readonly SpriteLayer[] layers;

    /// <param name="size">Shapes are drawn within a rectangle of this size that begins at zero.</param>
    public Sprite(string name, Vector2 size, params SpriteLayer[] layers)
    {
        Name = name;
        Size = size;
        this.layers = layers;
        foreach (var layer in layers)
        {
            float texels = 64 / MathF.Max(size.X, size.Y);
            // A wide blur needs no detail, but distances that reach as far as the blur.
            if (layer.Softness > 0) { texels = MathF.Min(texels, 2 * FieldAtlas.Spread / layer.Softness); }
            layer.Field = new DistanceField(layer.Shape, new Rect(0, 0, size.X, size.Y), texels);
            layer.IsHollow = layer.Shape.Distance(size / 2) > MathF.Max(layer.Softness / 2, 1);
        }
    }

    public Sprite(Texture picture) : this(picture.Name, new Vector2(picture.Width, picture.Height)) => Picture = picture;

    public string Name { get; }

    public Vector2 Size { get; }

    public ReadOnlySpan<SpriteLayer> Layers => layers;

    public Texture? Picture { get; }

    /// <summary>How much at each side keeps its size while the middle is stretched.</summary>
    public Edges Border { get; init; }

    public override string ToString() => Name;
}
