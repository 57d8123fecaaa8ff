namespace Shoalkin.Content;

/// <summary>Each level makes the player's wolf tougher and its bite harder. What it meets is measured by that.</summary>
internal sealed class WolfGrowth : Component
{
    private const string Modifier = "Level";

    /// <summary>Of what it has at its first level, percent.</summary>
    private const float PerLevel = 20;

    private static readonly FloatPBS growth = new(1, PerLevel);

    /// <summary>Its spells help it in each fight, and leave the end of it to its teeth.</summary>
    private static readonly FloatPBS magic = new(1, 7);

    /// <summary>What the level brings whose talents are offered: the player may have risen further.</summary>
    public static (float OldBite, float Bite, float OldHealth, float Health) Measure()
    {
        var player = PlayerManager_Legacy.Required;
        int level = ITalentTeacher.Current.OfferedLevel;
        float now = growth.GetValue(player.level);
        var (before, after) = (growth.GetValue(level - 1) / now, growth.GetValue(level) / now);
        return (player.attackPower * before, player.attackPower * after, player.healthMaximum * before, player.healthMaximum * after);
    }

    protected override void OnCreate()
    {
        PlayerManager_Legacy.LevelChanged += OnLevelChanged;
        Grow();
    }

    protected override void OnDestroy() => PlayerManager_Legacy.LevelChanged -= OnLevelChanged;

    private static void Grow()
    {
        var player = PlayerManager_Legacy.Required;
        foreach (var strength in (ReadOnlySpan<ModChar>)[player.healthMaximum, player.attackPower])
        {
            strength.SetMultiplier(Modifier, ModChar.ModLevel.Base, growth.GetValue(player.level));
        }
        SpellManager.Required.spellPower.SetMultiplier(Modifier, ModChar.ModLevel.Base, magic.GetValue(player.level));
    }

    private static void OnLevelChanged(object? sender, EventArgs args) => Grow();
}
