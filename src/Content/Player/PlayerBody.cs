/*
 * Assembles the player's creature out of components and gives a scene the spawner for it.
 * AddSpawner hands Template, along with the camera's, to a PlayerSpawner. Template wraps Build,
 * which fills the root object it is given and leaves the sounds to AddSounds. Build adds Player
 * early, since its last step looks that component up again.
 */
namespace Shoalkin.Content;

/// <summary>The player's creature, without the skin that it is dressed in.</summary>
public static class PlayerBody
{
    public static readonly Template Template = new("Player creature", Build);

    /// <summary>Lets the player come into the scene that is being built.</summary>
    public static void AddSpawner() =>
        PlayerParts.AddSpawner(new PlayerSpawner { PlayerTemplate = Template, CameraTemplate = CameraRig.Template });

    private static void Build(SceneObject root)
    {
        root.Layer = Layers.Player;
        // It goes round rocks and over the ground, and through everything that lives.
        root.Add(new CharacterController { Height = 0, SkinWidth = 0.05f, MinMoveDistance = 0, ExcludedLayers = ~(Layers.Solid | LayerMask.Of(Layers.Border)) });
        root.Add(new NavObstacle { Height = 1 });
        var helpers = root.AddChild("Helpers");
        helpers.Add<PlayerHelpersTransform>();
        // The initializer runs first, so all three child objects are there before Player joins the
        // root.
        root.Add(new Player
        {
            GraphicGo = root.AddChild("Graphic"),
            ClosesCamPos = root.AddChild("Camera marker", new Vector3(0, 1, 0)),
            Trigger = PlayerParts.AddTrigger(root),
        });
        AddSounds(root);

        root.Add<PlayerMovement>();
        root.Add<PlayerCollider>();
        root.Add<PlayerGraphic>();
        root.Add<PlayerInputHandler>();
        root.Add(new PlayerDamageDealer { AttackTriggerSelector = new AnimatorTriggerSelector(CreatureController.Attacks) });
        root.Add(new Lunge { Rocks = LayerMask.Of(Layers.Obstacle) });
        root.Add<PlayerDamageTaker>();
        root.Add<PlayerStunController>();
        root.Add(new PlayerTargetDetector { TargetLayerMask = LayerMask.Of(Layers.HitBox) });
        root.Add<PlayerOpponent>();
        root.Add(new PlayerFoodFinder { foodLayerMask = LayerMask.Of(Layers.Food), obstacleLayerMask = Layers.Solid });
        root.Add<PlayerEater>();
        root.Add<PlayerFamilyFeeder>();
        root.Add<PlayerResourcePicker>();
        root.Add<PlayerAnimator>();
        root.Add<PlayerSkinView>();
        root.Add<PlayerNavObstacle>();
        root.Add<LifeSigns>();
        root.Add<BiteFlash>();
        root.Add<ReturnToFight>();
        // In full sun a fight raises the rim's factor from 0.35 to 0.35 * (1 + 3) = 1.4; with a
        // shade of 1 as well it comes to 0.35 * (1 + 1.4 + 3) = 1.89.
        root.Add(new OwnLight { Strength = 0.35f, Sharpness = 1.2f, InFight = 3 });
        var player = root.Get<Player>();
        // The lambda keeps the player, not a position: each call reads OpponentPosition afresh.
        root.Add(new FoeInSight { FindFoe = () => player.OpponentPosition });
    }

    /// <summary>
    /// The sources sit on a child of their own, while PlayerSound, with its sets of clips, goes on
    /// the root.
    /// </summary>
    private static void AddSounds(SceneObject root)
    {
        PlayerParts.AddAudioSources(root);
        root.Add(new PlayerSound
        {
            HitAttackSounds = new(Sounds.Bites),
            MissAttackSounds = new(Sounds.Misses),
            EatingSounds = new(Sounds.Eating),
        });
    }
}
