/// <summary>Lets the state model save a member although it refers to a scene object or component.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SaveAllowEngineObjectAttribute : Attribute;
