/// <summary>A spawn point or a habitat: it belongs to one owner at a time.</summary>
public abstract class OwnableObject<TOwner, TPoint> : Component, IDistributablePoint
    where TOwner : class
    where TPoint : OwnableObject<TOwner, TPoint>
{
    /// <summary>All points of this kind in the order in which they woke. Their place in the list is their name for others.</summary>
    public static List<TPoint> Instances { get; } = [];

    public TOwner? Owner { get; private set; }

    public bool IsFree => Owner is null;

    public bool IsBusy => !IsFree;

    /// <summary>Game time at which the last owner left; 0 before that.</summary>
    public float FreeTime { get; set; }

    /// <summary>Where the point counts as being when points are spread over the map.</summary>
    public abstract Vector3 Position { get; }

    /// <summary>How far from its middle things may lie: half its largest side.</summary>
    public float Radius
    {
        get
        {
            var scale = Transform.Scale;
            return Math.Max(scale.X, Math.Max(scale.Y, scale.Z)) / 2;
        }
    }

    /// <summary>Whoever is first keeps the point.</summary>
    public void SetOwner(TOwner owner)
    {
        if (IsBusy) { Log.Error("Попытка занять уже занятый объект"); }
        else { Owner = owner; }
    }

    public void Free()
    {
        if (IsBusy) { FreeTime = Time.Now; }
        Owner = null;
    }

    protected override void OnCreate() => Instances.Add((TPoint)this);

    protected override void OnDestroy()
    {
        if (ApplicationQuittingChecker.IsQuitting) { return; }
        if (IsBusy) { Log.Error("Уничтожение объекта, который не освободили"); }
        Free();
        Instances.Remove((TPoint)this);
    }
}
