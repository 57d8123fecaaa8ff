/// <summary>A notice that always says the same.</summary>
public sealed class SimpleNotice : Notice;
