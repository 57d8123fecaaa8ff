/// <summary>
/// Marks what is saved of a manager, under the member's own name; on a class, that saved members may hold its objects.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class SaveAttribute : Attribute;
