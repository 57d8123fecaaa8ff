/*
 * Turns the player's state into sounds and effects. Construct hands over the models, then
 * Initialize finds the Player beside it, starts both stroke loops silently and subscribes to
 * meals, health and respawning. OnUpdate then polls speed, chewing and hunger, while the events
 * show their effects directly. OnDestroy undoes the three subscriptions.
 */
using Tovik;

namespace Shoalkin.Content;

/// <summary>What is seen and heard of the player's life besides its fights: the strokes of its fins, meals, hunger, pain and the return from death.</summary>
public sealed class LifeSigns : Component, IInitializable
{
    /// <summary>The share of the health that must be lost until it hurts again.</summary>
    private const float PainThreshold = 0.06f;

    private PlayerModel playerModel = null!;
    private FoodRegistry foodRegistry = null!;
    private Player player = null!;
    private VFXEffect? meal;
    private float pain;
    private bool wasHungry;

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
        PlayerSpawner.PlayerRespawned += OnRespawned;
    }

    protected override void OnUpdate()
    {
        float effort = Math.Clamp(playerModel.movement.ActualSpeed / player.Movement.MaxForwardMoveSpeed, 0, 1);
        // The slow stroke is loudest at half effort and gives way to the fast one: effort 0.5
        // gives 0.5 and 0.25, full effort 0 and 1, rest silences both.
        Fade(player.AudioSources.Move1, effort * 2 * (1 - effort));
        Fade(player.AudioSources.Move2, effort * effort);
        Chew();

        bool isHungry = playerModel.satiety.NormalizedSatiety < PlayerTuning.HungryBelow;
        // Only the step into hunger shows the effect, not each hungry frame.
        if (isHungry && !wasHungry) { Show(Effects.Hungry); }
        wasHungry = isHungry;
    }

    protected override void OnDestroy()
    {
        playerModel.satiety.EatingFinished -= OnEatingFinished;
        playerModel.combat.damageTaker.HealthChanged -= OnHealthChanged;
        PlayerSpawner.PlayerRespawned -= OnRespawned;
    }

    private static void Stroke(AudioSource source, AudioClip clip)
    {
        (source.Clip, source.Loop, source.Volume) = (clip, true, 0);
        source.Play();
    }

    /// <summary>
    /// Moves towards the volume by elapsed time, so that a sudden change of speed doesn't make the
    /// sound jump.
    /// </summary>
    private static void Fade(AudioSource source, float volume) =>
        source.Volume = MathUtils.LerpByExpDecay(source.Volume, volume, 5, Time.Delta);

    private void Show(Template effect) => player.VfxTarget.Apply(effect);

    /// <summary>It turns to its food first, and the crumbs fly only then.</summary>
    private void Chew()
    {
        var satiety = playerModel.satiety;
        bool isChewing = satiety is { normalizedEatTime: > 0, consumedFood: not null };
        if (!isChewing)
        {
            meal?.Stop();
            meal = null;
        }
        else if (meal is null && foodRegistry.FoodModelToController.TryGetValue(satiety.consumedFood!, out var food))
        {
            meal = VFXSpawner.Required.Spawn(Effects.Meal, food.GraphicGO.Transform.Position, Quaternion.Identity);
            meal.Play(null, player.VfxTarget, null);
        }
    }

    private void OnEatingFinished(object? sender, PlayerSatietyModel.EatingFinishedArgs args) => Show(Effects.Fed);

    private void OnHealthChanged(object? sender, DamageTakerModel.HealthChangedArgs args)
    {
        // A loss has a negative delta and adds to the pain, healing takes from it, down to 0. With
        // 100 health, losses of 4 and 3 make 0.07: the effect shows and the count restarts at 0.
        pain = MathF.Max(pain - (args.healthDelta / playerModel.combat.damageTaker.MaxHealth), 0);
        if (pain < PainThreshold) { return; }
        pain = 0;
        Show(Effects.Pain);
    }

    private void OnRespawned() => Show(Effects.Return);
}
