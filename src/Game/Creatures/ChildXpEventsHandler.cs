/// <summary>Lets the child learn from fights and grow with time.</summary>
public sealed class ChildXpEventsHandler;
