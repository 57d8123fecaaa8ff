/// <summary>Where those may go who leave a skirmish.</summary>
public sealed class SkirmishLeavePosition : Component
{
    public static List<SkirmishLeavePosition> Instances { get; } = [];

    protected override void OnCreate() => Instances.Add(this);

    protected override void OnDestroy() => Instances.Remove(this);
}
