/// <summary>What there is to learn, whichever generation the player belongs to. Talents that come with skins are not learned.</summary>
internal static class AllTalents
{
    public static List<TalentBase> Of(Quality quality) =>
        [.. TalentManager.Instance.Talents.FindAll(talent => talent.Quality == quality), .. TalentManager_Legacy.Instance.Talents.FindAll(talent => talent.Quality == quality)];
}
