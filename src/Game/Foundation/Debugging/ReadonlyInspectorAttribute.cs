/// <summary>Tools show the field but do not let it be changed.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ReadonlyInspectorAttribute : Attribute;
