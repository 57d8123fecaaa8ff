using Shoalkin.Engine.Graphics;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// What a drink is good for: the wolf shakes the water from its coat and gallops until it is thirsty again. In a fight it is no
/// quicker for it: nobody should have to drink first.
/// </summary>
internal sealed class Refreshment : Component
{
    /// <summary>How many times as fast it gets along.</summary>
    private const float Haste = 1.4f;

    /// <summary>Of its wet coat, see <see cref="Material.Gloss"/>.</summary>
    private const float Shine = 0.5f;

    /// <summary>Metres a second from which on one sees the air stream past.</summary>
    private const float GallopSpeed = 6.5f;

    /// <summary>Seconds for which it is seen.</summary>
    private const float WindTime = 0.5f;

    private static readonly Material drop = new(EffectBuilder.Shade) { Name = "Drop", Color = Color.Hex(0xE4F6FF) };

    private Player_Legacy wolf = null!;
    private Breath breath = null!;
    private float dryGloss;

    public required Beast Body { get; init; }

    public required VFXEffect Shower { get; init; }

    /// <summary>The air that streams past its flanks.</summary>
    public required TrailRenderer[] Wind { get; init; }

    public static void AddTo(SceneObject wolf, Beast body)
    {
        var shower = wolf.AddChild("Shower", new Vector3(0, 0.75f, 0));
        shower.AddChild("Drops").Add(new ParticleSystem
        {
            Material = drop,
            IsInWorld = true,
            Rate = 150,
            Limit = 130,
            Loops = false,
            Duration = 0.85f,
            ShapeSize = new Vector3(0.3f, 0.3f, 0.6f),
            Lifetime = new Spread(0.5f, 0.9f),
            Speed = new Spread(3, 6.5f),
            Force = new Vector3(0, -8, 0),
            Stretch = 0.025f,
            Size = new Spread(0.05f, 0.13f),
            SizeOverLife = [1, 1, 0.6f],
            HasShadow = false,
        });
        shower.AddSound(WolfSounds.Shakes, isNear: true);
        wolf.Add(new Refreshment { Body = body, Shower = shower.Add<VFXEffect>(), Wind = [AddWind(-0.4f), AddWind(0.4f)] });

        TrailRenderer AddWind(float aside) => body.SceneObject.AddChild("Wind", new Vector3(aside, 0.72f, 0.25f)).Add(
            new TrailRenderer { Time = 0, StartWidth = 0.24f, EndWidth = 0.04f, StartColor = drop.Color, EndColor = drop.Color.WithAlpha(0), Material = EffectBuilder.Spark });
    }

    protected override void OnStart()
    {
        wolf = SceneObject.Get<Player_Legacy>();
        breath = SceneObject.Get<Breath>();
        dryGloss = Body.Kind.Gloss;
        PlayerDrinker.drankEvent += OnDrank;
    }

    protected override void OnDestroy()
    {
        PlayerDrinker.drankEvent -= OnDrank;
        Hurry(1);
    }

    protected override void OnUpdate()
    {
        bool canGallop = wolf is { Drinker.IsSaturated: true, DamageDealer.IsInCombat: false };
        Hurry(canGallop ? Haste : 1);
        breath.IsDry = wolf.Drinker.IsLongingForWater;

        bool gallops = canGallop && wolf.Movement is { IsGrounded: true, CurForwardMoveSpeed: > GallopSpeed };
        foreach (var wind in Wind)
        {
            wind.Time = MathUtils.MoveTowards(wind.Time, gallops ? WindTime : 0, Time.Delta);
            wind.Enabled = wind.Time > 0;
        }
    }

    /// <summary>Each new look comes with a material of its own.</summary>
    protected override void OnLateUpdate()
    {
        // In steps that nobody sees.
        float gloss = dryGloss + (Shine * MathF.Round(wolf.Drinker.SaturationTimer.TimeLeftNormalized * 50) / 50);
        if (wolf.MeshRenderer is { } skin && skin.Material.Gloss != gloss) { skin.OwnMaterial.Gloss = gloss; }
    }

    private static void Hurry(float times)
    {
        var player = PlayerManager_Legacy.Required;
        foreach (var speed in (ReadOnlySpan<ModChar>)[player.movementConfig.speedMedium, player.speedSwim])
        {
            speed.SetMultiplier(nameof(Refreshment), ModChar.ModLevel.Cur, times);
        }
    }

    /// <summary>Whoever was disturbed is as thirsty as before.</summary>
    private void OnDrank()
    {
        if (wolf.Drinker.SaturationTimer.TimeLeftNormalized < 0.99f) { return; }
        Body.Shake();
        Shower.Play();
    }
}
