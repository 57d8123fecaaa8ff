/// <summary>Turns a thing at random as it is placed by the anchor.</summary>
public sealed class JointAngleModifiers : Component;
