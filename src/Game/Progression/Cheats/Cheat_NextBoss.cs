/// <summary>Another boss of the forest takes the place of the present one.</summary>
public sealed class Cheat_NextBoss : Component
{
    public void ChangeBoss(bool next)
    {
        if (EnemySpawner_Legacy.Instance is not { } spawner) { return; }
        if (next) { spawner.NextBoss(); }
        else { spawner.PrevBoss(); }
    }
}
