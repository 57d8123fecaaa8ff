namespace Shoalkin.Content;

/// <summary>An oval cut across a trunk or a limb.</summary>
/// <param name="Along">From 0 at the snout, or at the root of a limb, to 1 at the other end.</param>
/// <param name="Onwards">The way to the next cut.</param>
/// <param name="Up">The back of a trunk, the upper side of a tail, the rear of a leg.</param>
internal readonly record struct Cut(float Along, Vector3 Middle, Vector3 Onwards, Vector3 Up, Vector3 Aside, float Depth, float Width);
