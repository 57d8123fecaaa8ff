using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// The first fights of a young wolf: blows come slowly until one could read what the red rings mean, they do not hurt much, and
/// nobody is beaten by its first fox.
/// </summary>
internal sealed class FirstFights : Component
{
    /// <summary>What is remembered once the pack has beaten a few who bite back.</summary>
    public const string Lesson = "Fight";

    private const int Victories = 3;

    /// <summary>Of a blow's usual force: none takes more than a sixth of the wolf's health.</summary>
    private const float Force = 0.4f;

    /// <summary>Of the usual speed of time.</summary>
    private const float SlowPace = 0.25f;

    private const int SlowBlows = 2;

    /// <summary>How often it is spared: whoever never does anything about it is beaten all the same.</summary>
    private const int Mercies = 5;

    /// <summary>Percent of its health that mercy leaves: more than a blow takes.</summary>
    private const float LeastHealth = 35;

    /// <summary>How quickly time changes its pace, in a second.</summary>
    private const float Haste = 10;

    private Player_Legacy wolf = null!;
    private int victories;
    private int blows;
    private int mercies;
    private bool isBlowComing;

    private static HashSet<string> Learned => GuideManager_Legacy.Required.shownHints;

    private static bool IsYoung => PlayerManager_Legacy.Required.level < 3 && !Learned.Contains(Lesson);

    protected override void OnStart()
    {
        wolf = SceneObject.Get<Player_Legacy>();
        wolf.DamageTaker.DamageTaken += OnDamageTaken;
        DamageDealer_Legacy.Killed += OnKilled;
    }

    protected override void OnDestroy()
    {
        wolf?.DamageTaker.DamageTaken -= OnDamageTaken;
        DamageDealer_Legacy.Killed -= OnKilled;
    }

    protected override void OnUpdate()
    {
        EnemyManager_Legacy.Required.lessonAttackPowerMult = IsYoung ? Force : 1;
        bool wasBlowComing = isBlowComing;
        isBlowComing = Threat.IsBlowComing;
        if (isBlowComing && !wasBlowComing) { blows++; }
        float pace = isBlowComing && blows <= SlowBlows && IsYoung ? SlowPace : 1;
        var time = SceneObject.Get<ReturnToFight>();
        time.UsualPace = MathF.Abs(pace - time.UsualPace) < 0.01f ? pace : MathUtils.LerpByExpDecay(time.UsualPace, pace, Haste, Time.UnscaledDelta);
    }

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (killer.IsOfPlayersPack && target is NPCDamageTaker_Legacy { Npc: { IsEnemy: true, IsPrey: false } }) { victories++; }
        if (victories == Victories) { Learned.Add(Lesson); }
    }

    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        if (mercies == Mercies || wolf.DamageTaker.CurHealthPerc >= LeastHealth || !IsYoung) { return; }
        if (args.damageDealer is not NPCDamageDealer_Legacy { Npc.Rank: EnemyRank.Simple }) { return; }
        mercies++;
        wolf.DamageTaker.Heal((LeastHealth - wolf.DamageTaker.CurHealthPerc) / 100 * wolf.DamageTaker.MaxHealth);
    }
}
