/// <summary>Marks what is written with the state model, but read back by hand.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ManualMergeAttribute : Attribute;
