/// <summary>Only who is active counts as alive.</summary>
public enum EntityLifeState
{
    Active = 0,

    /// <summary>Dying: the death animation runs.</summary>
    Collapsing = 1,
    Destroyed = 2,
}
