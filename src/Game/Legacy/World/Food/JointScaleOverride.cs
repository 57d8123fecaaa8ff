/// <summary>Gives a thing a random size as it is placed by the anchor.</summary>
public sealed class JointScaleOverride : Component;
