using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>What is seen of blows, finds and friends in the forest. There are no bubbles in air.</summary>
internal static class ForestEffects
{
    private static readonly Color dust = Color.Hex(0xF4E8CC);
    private static readonly Color pain = Color.Hex(0xFF7A5C);
    private static readonly Color gold = Color.Hex(0xFFD45A);

    public static void Tune(VFXManager_Legacy effects)
    {
        effects.SwimVfxTemplate = Foam.Template;
        effects.robotTakeDamageTemplate = Blow("Hit", dust, 0.9f, 5);
        effects.animalTakeDamageTemplate = Blow("Hurt", pain, 1, 6);
        effects.animalCritTemplate = Blow("Critical", gold, 1.6f, 12, Sounds.CriticalHit);
        effects.robotCritTemplate = Blow("Critical of a creature", pain, 1.5f, 10, Sounds.CriticalHit);
        effects.robotGetStunTemplate = effects.animalGetStunTemplate = effects.miniStunTemplate = Effects.Stun;
        effects.collectCoinVfxTemplate = Effects.CoinPicked;
        effects.companionJoinVfxTemplate = Gain("Friend", Color.Hex(0x8CFFC8), Sounds.TalentChosen);
        effects.chestRewardVfxTemplates =
        [
            (Quality.Simple, Gain("Lesson", Color.Hex(0x8CFFC8))),
            (Quality.Rare, Gain("Rare lesson", Color.Hex(0x7CC8FF))),
            (Quality.Hero, Gain("Great lesson", Color.Hex(0xE49CFF))),
        ];
    }

    /// <summary>Lets a wolf that has rested glow for a moment.</summary>
    public static void AddCheer(SceneObject wolf)
    {
        var cheer = wolf.AddChild("Cheer", new Vector3(0, 0.6f, 0));
        cheer.AddRipple(gold.WithAlpha(0.7f), 2.8f, 0.8f);
        cheer.AddSparks(gold, 14, new Spread(1, 3), new Spread(0.3f, 0.7f));
        wolf.Add(new BuffVFXLauncher { buffName = "Cheerfulness", VfxEffect = cheer.Add<VFXEffect>() });
    }

    /// <summary>The cries of those who fight are heard anyway: only great blows have a sound of their own.</summary>
    private static Template Blow(string name, Color color, float size, int sparks, AudioClip? sound = null) => new(name, root =>
    {
        root.Add(Effects.OnBody());
        root.AddRipple(color.WithAlpha(0.6f), size, 0.32f);
        root.AddSparks(color, sparks, new Spread(1.5f, 4), new Spread(0.2f, 0.45f));
        if (sound is not null) { root.AddSound([sound], 0.8f); }
    });

    private static Template Gain(string name, Color color, AudioClip? sound = null) => new(name, root =>
    {
        root.Add(Effects.OnBody());
        root.AddRipple(color.WithAlpha(0.8f), 2.4f, 0.7f);
        root.AddSparks(color, 14, new Spread(1, 3), new Spread(0.4f, 0.9f));
        if (sound is not null) { root.AddSound([sound], isNear: true); }
    });
}
