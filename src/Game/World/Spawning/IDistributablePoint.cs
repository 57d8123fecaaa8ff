/// <summary>A place that a distributor can hand out.</summary>
public interface IDistributablePoint
{
    Vector3 Position { get; }
}
