/// <summary>Who wears a skin of the older generation.</summary>
public interface ISkinOwner_Legacy
{
    Skin_Legacy? CurSkin { get; set; }
}
