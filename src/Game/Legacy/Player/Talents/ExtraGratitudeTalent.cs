/// <summary>Adds to what allies give in thanks.</summary>
public sealed class ExtraGratitudeTalent : Talent_Legacy
{
    public List<DropResource> extraGratitude = [];
}
