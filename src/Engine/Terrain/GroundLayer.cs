using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine;

/// <summary>One kind of ground: its picture, laid again and again, each tile this many metres wide.</summary>
public sealed record GroundLayer(Texture Texture, float TileSize, Color Tint);
