/// <summary>How a thing lies in relation to one of its anchors.</summary>
public sealed class ItemJoint;
