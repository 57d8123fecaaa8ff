/// <summary>Whatever the older generation can eat.</summary>
public interface IFood : IHoldable
{
    ItemTypeId Id { get; }

    /// <summary>What the food is a copy of.</summary>
    string TemplateName { get; }

    Vector3 Position { get; }

    Vector3 Center { get; }

    /// <summary>Metres from its middle to where it begins for an eater that comes from there; 0 for what one can stand over.</summary>
    float ReachTowards(Vector3 eater) => 0;

    float Satiety { get; }

    /// <summary>Percent of the eater's maximum; poison takes them.</summary>
    float Health { get; }

    float Experience { get; }

    /// <summary>Of what holds several portions one is gone, anything else leaves the world.</summary>
    void CountAsEaten();
}
