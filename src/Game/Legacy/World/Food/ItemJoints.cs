/// <summary>The three anchors of a thing: where it grows, where it is carried and where it is dropped.</summary>
public sealed class ItemJoints;
