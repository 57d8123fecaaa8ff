/// <summary>Where those may go who leave a skirmish.</summary>
public sealed class SkirmishLeavePosition : Component;
