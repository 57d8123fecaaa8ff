namespace Shoalkin.Content;

/// <summary>
/// A cut across a body: how far behind the snout it is, how high the back, how low the belly and how wide the flank is
/// there. In hundredths of the length from the snout to the root of the tail fin.
/// </summary>
/// <param name="Rise">Degrees by which the body rises towards the head there, as a neck does. The cut leans back with it.</param>
public readonly record struct Section(float At, float Top, float Bottom, float Width, float Rise = 0);
