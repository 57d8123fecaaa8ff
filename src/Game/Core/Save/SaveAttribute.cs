/// <summary>Marks what is saved of a manager, under the member's own name.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SaveAttribute : Attribute;
