using Shoalkin.Engine.Graphics;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// What is seen and heard of the player's life besides its movements: the strokes of its fins, crumbs and sparks of a meal,
/// pain, the last breath and the return.
/// </summary>
public sealed class LifeSigns : ActorSound, IInitializable
{
    /// <summary>The share of the health that must be lost until it hurts again.</summary>
    private const float painThreshold = 0.06f;

    /// <summary>Seconds in which a crumb gets from the food to the mouth.</summary>
    private const float crumbTime = 0.6f;

    private readonly SoundEffectsList hurts = new(Sounds.Hurts);
    private PlayerModel playerModel = null!;
    private FoodRegistry foodRegistry = null!;
    private Player player = null!;
    private ParticleSystem crumbs = null!;
    private ParticleSystem sparks = null!;
    private ParticleSystem bubbles = null!;
    private float pain;
    private bool wasHungry;

    private AudioSource Voice => player.AudioSources.Common;

    private Vector3 Mouth => player.Movement.CharControllerCenter + (player.Movement.Forward * player.ColliderScaledRadius);

    public static void AddTo(SceneObject root) => root.Add(new LifeSigns
    {
        crumbs = root.AddChild("Crumbs").Add(new ParticleSystem
        {
            Material = FoodLooks.Flash,
            IsInWorld = true,
            Shape = EmissionShape.Cone,
            ShapeSize = new Vector3(0.6f),
            ConeAngle = 6,
            Rate = 30,
            Limit = 30,
            Lifetime = crumbTime,
            Size = new Spread(0.15f, 0.35f),
            SizeOverLife = [1, 0.4f],
            Color = Color.Hex(0xE6FFB0),
        }),
        sparks = root.AddChild("Sparks").Add(new ParticleSystem
        {
            Material = FoodLooks.Flash,
            IsInWorld = true,
            Rate = 0,
            Bursts = [new Burst(0, 26)],
            Limit = 26,
            Duration = 0.1f,
            Loops = false,
            Lifetime = new Spread(0.5f, 1.1f),
            Speed = new Spread(1.5f, 4),
            Drag = 3,
            Force = new Vector3(0, 0.8f, 0),
            Size = new Spread(0.2f, 0.6f),
            SizeOverLife = [0.6f, 1, 0],
            Color = Color.Hex(0xFFE070),
        }),
        bubbles = root.AddChild("Bubbles").Add(new ParticleSystem
        {
            Material = BubbleColumn.Bubble,
            IsInWorld = true,
            Rate = 0,
            Bursts = [new Burst(0, 14), new Burst(0.3f, 8), new Burst(0.8f, 6)],
            Limit = 28,
            Duration = 1,
            Loops = false,
            ShapeSize = new Vector3(0.5f),
            Lifetime = new Spread(1.5f, 3),
            Speed = new Spread(0.3f, 1.2f),
            Drag = 1.2f,
            Force = new Vector3(0, 2.4f, 0),
            Drift = 0.4f,
            Size = new Spread(0.06f, 0.22f),
        }),
    });

    public void Construct(PlayerModel playerModel, FoodRegistry foodRegistry)
    {
        this.playerModel = playerModel;
        this.foodRegistry = foodRegistry;
    }

    public void Initialize()
    {
        player = SceneObject.Get<Player>();
        Stroke(player.AudioSources.Move1, Sounds.SwimSlow);
        Stroke(player.AudioSources.Move2, Sounds.SwimFast);
        playerModel.satiety.EatingFinished += OnEatingFinished;
        playerModel.combat.damageTaker.HealthChanged += OnHealthChanged;
        playerModel.combat.damageTaker.LifeStateChanged += OnLifeStateChanged;
        PlayerSpawner.PlayerRespawned += OnRespawned;
    }

    protected override void OnUpdate()
    {
        float effort = Math.Clamp(playerModel.movement.ActualSpeed / player.Movement.MaxForwardMoveSpeed, 0, 1);
        Fade(player.AudioSources.Move1, effort * 2 * (1 - effort));
        Fade(player.AudioSources.Move2, effort * effort);
        Crumble();
        WarnOfHunger();
    }

    protected override void OnDestroy()
    {
        playerModel.satiety.EatingFinished -= OnEatingFinished;
        playerModel.combat.damageTaker.HealthChanged -= OnHealthChanged;
        playerModel.combat.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        PlayerSpawner.PlayerRespawned -= OnRespawned;
    }

    private static void Stroke(AudioSource source, AudioClip clip)
    {
        (source.Clip, source.Loop, source.Volume) = (clip, true, 0);
        source.Play();
    }

    private static void Fade(AudioSource source, float volume) =>
        source.Volume = MathUtils.LerpByExpDecay(source.Volume, volume, 5, Time.Delta);

    /// <summary>Crumbs of the meal go from the food to the mouth.</summary>
    private void Crumble()
    {
        var satiety = playerModel.satiety;
        if (satiety.normalizedEatTime == 0 || satiety.consumedFood is not { } food || !foodRegistry.FoodModelToController.TryGetValue(food, out var view))
        {
            if (crumbs.IsPlaying) { crumbs.Stop(); }
            return;
        }
        var place = view.GraphicGO.Transform.Position;
        var way = Mouth - place;
        crumbs.Transform.SetPose(place, Angles.Look(way));
        crumbs.Speed = way.Length() / crumbTime;
        crumbs.Play();
    }

    private void WarnOfHunger()
    {
        bool isHungry = playerModel.satiety.NormalizedSatiety < PlayerTuning.HungryBelow;
        if (isHungry && !wasHungry) { Voice.PlayOneShot(Sounds.Notice); }
        wasHungry = isHungry;
    }

    private void OnEatingFinished(object? sender, PlayerSatietyModel.EatingFinishedArgs args)
    {
        sparks.Transform.Position = Mouth;
        sparks.Play();
        Voice.PlayOneShot(Sounds.Fed);
    }

    private void OnHealthChanged(object? sender, DamageTakerModel.HealthChangedArgs args)
    {
        pain = MathF.Max(pain - (args.healthDelta / playerModel.combat.damageTaker.MaxHealth), 0);
        if (pain < painThreshold) { return; }
        pain = 0;
        PlayRandomOneShot(hurts.sounds, Voice);
    }

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState != EntityLifeState.Collapsing) { return; }
        Voice.PlayOneShot(Sounds.Death);
        Bubble();
    }

    private void OnRespawned()
    {
        Voice.PlayOneShot(Sounds.Open);
        Bubble();
    }

    private void Bubble()
    {
        bubbles.Transform.Position = player.Movement.CharControllerCenter;
        bubbles.Play();
    }
}
