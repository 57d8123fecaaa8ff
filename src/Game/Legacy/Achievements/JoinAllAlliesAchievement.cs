/// <summary>Kinds of allies that have gone with the player.</summary>
public sealed class JoinAllAlliesAchievement : Achievement
{
    private static HashSet<AllyScheme> JoinedAllySchemes => AchievementManager.Required.JoinedAllySchemes;

    protected override void OnInitializeAchievement()
    {
        CurProgress = JoinedAllySchemes.Count;
        // There may be fewer than are asked for.
        if (JoinedAllySchemes.Count > 0 && JoinedAllySchemes.Count == AllyManager.Required.Schemes.Count) { Complete(); }
        AllySpawner.CompanionJoined += OnCompanionJoined;
    }

    protected override void OnDestroyAchievement() => AllySpawner.CompanionJoined -= OnCompanionJoined;

    private void OnCompanionJoined(object? sender, AllySpawner.SquadEventArgs args)
    {
        if (args.squad.AllyScheme is { } scheme) { JoinedAllySchemes.Add(scheme); }
        CurProgress = JoinedAllySchemes.Count;
    }
}
