/// <summary>Allies who were helped give more.</summary>
public sealed class ExtraGratitudeTalent : Talent_Legacy
{
    public List<DropResource> extraGratitude = [];

    protected override void OnCurActiveStateChanged()
    {
        // The list is shared through AllyManager: entries go in on activation and are taken out by
        // equality, so extraGratitude must stay unchanged in between.
        var gratitude = AllyManager.Required.ExtraGratitude;
        if (CurActiveState) { gratitude.AddRange(extraGratitude); }
        else { gratitude.RemoveAll(extraGratitude.Contains); }
    }
}
