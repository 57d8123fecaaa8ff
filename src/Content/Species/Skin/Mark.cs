namespace Shoalkin.Content;

/// <summary>
/// A place on a skin, in hundredths of the body's length. Both sides of a body look alike, so <see cref="Place"/> always
/// lies to the right.
/// </summary>
/// <param name="At">How far behind the snout.</param>
/// <param name="Height">0 on the belly, 1 on the back. On a fin: 0 at its root, 1 at its edge. On a shell: 0.5 at its brim.</param>
/// <param name="Ray">On a fin: 0 at its first ray, 1 at the last. On a shell: 0 in front, 1 behind.</param>
/// <param name="Trunk">On a trunk: how far around it and along it, 0..1.</param>
public readonly record struct SkinPoint(Vector3 Place, float At, float Height, float Ray = 0, Vector2 Trunk = default);

/// <summary>Paints over what is there already. A colour's opacity is less than 1 where it glows.</summary>
public delegate Color Mark(in SkinPoint point, Color under);
