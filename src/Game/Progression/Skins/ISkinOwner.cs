/// <summary>Who wears a skin.</summary>
public interface ISkinOwner
{
    string CurSkinId { get; set; }
}
