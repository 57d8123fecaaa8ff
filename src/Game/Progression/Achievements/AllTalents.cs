/// <summary>What there is to learn, whichever generation the player belongs to. Talents that come with skins are not learned.</summary>
internal static class AllTalents
{
    public static List<TalentBase> Of(Quality quality) =>
        [.. TalentManager.Required.Talents.FindAll(talent => talent.Quality == quality), .. TalentManager_Legacy.Required.Talents.FindAll(talent => talent.Quality == quality)];
}
