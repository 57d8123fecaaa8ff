/// <summary>Something that actors reserve before they go for it.</summary>
public interface IHoldable
{
    /// <summary>How many more reservations it takes.</summary>
    int HoldSlotsAvailable { get; }

    void Hold(Holder itemHolder);

    void Unhold(Holder itemHolder);
}
