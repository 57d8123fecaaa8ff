/// <summary>Something that the older generation carries about.</summary>
public sealed class Item : Component, IHoldable
{
    public ItemTypeId Id { get; set; }

    /// <summary>Who has reserved it.</summary>
    public Holder? Holder { get; private set; }

    public int HoldSlotsAvailable => Holder is null ? 1 : 0;

    public void Hold(Holder itemHolder) => Holder = itemHolder;

    public void Unhold(Holder itemHolder) => Holder = null;

    /// <summary>From now on it goes where its carrier goes.</summary>
    public void Pick(Transform pickSlot)
    {
        Transform.SetParent(pickSlot);
        Transform.SetPose(pickSlot.Position, pickSlot.Rotation);
    }

    public void Drop(Vector3 position, Quaternion rotation)
    {
        Transform.SetParent(null);
        Transform.SetPose(position, rotation);
    }
}
