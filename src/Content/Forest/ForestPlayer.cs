/*
 * Puts the player's wolf together and gives it to a spawner along with its camera. Build fills the
 * root object: first the collider, the helper points and the body, because Player_Legacy takes
 * references to them, then the components for moving, fighting, eating and the rest. The forest's
 * effects, spells and family come last, as some of them look up components that must be on the
 * wolf by then.
 */
namespace Shoalkin.Content;

/// <summary>The player's wolf, without the skin that it is dressed in.</summary>
public static class ForestPlayer
{
    /// <summary>Half the width of its body, as it gets through between trees.</summary>
    private const float Radius = 0.42f;

    /// <summary>
    /// Added to the height of the collider's centre in Build, so the two change together.
    /// </summary>
    private const float SkinWidth = 0.03f;

    public static readonly Template Template = new("Player wolf", Build);

    /// <summary>Air carries high tones farther than water does, and there are hills to look over, with grass as high as the wolf's legs.</summary>
    private static readonly Template camera =
        CameraRig.Make("Wolf camera", new Vector3(0, 1.5f, -5.2f), targetHeight: 0.9f, hillClearance: 1.8f, leastReach: 2.2f, foresight: 0.5f, isStoppedByBorders: false, farTone: 7000);

    /// <summary>Lets the player come into the scene that is being built.</summary>
    public static void AddSpawner() =>
        PlayerParts.AddSpawner(new PlayerSpawner_Legacy { PlayerTemplate = Template, CameraTemplate = camera });

    private static void Build(SceneObject root)
    {
        root.Layer = Layers.Player;
        // A height of twice the radius makes the capsule a ball of 0.84. Its centre lies at 0.42 +
        // 0.03 = 0.45, so its lowest point is one skin width above the root's origin.
        // ExcludedLayers is turned round with ~: the wolf collides with the solid layers and the
        // border and with nothing else.
        root.Add(new CharacterController
        {
            Radius = Radius,
            Height = 2 * Radius,
            SkinWidth = SkinWidth,
            Center = new Vector3(0, Radius + SkinWidth, 0),
            SlopeLimit = 48,
            MinMoveDistance = 0,
            ExcludedLayers = ~(Layers.Solid | LayerMask.Of(Layers.Border)),
        });
        root.Add(new NavObstacle { Radius = Radius, Height = 1 });
        // Holds the points that belong to the wolf but to no bone, such as the muzzle in the water
        // and the attack sphere.
        var helpers = root.AddChild("Helpers");
        helpers.Add<PlayerHelpersTransform>();
        var graphic = root.AddChild("Graphic");
        // Has to come before Player_Legacy, which takes its centre, its jaws and its spine from
        // this body.
        var body = Beast.AddTo(graphic, ForestKinds.Wolf);
        // The initialisers run from top to bottom and several add children on the way, so graphic,
        // helpers and body must exist by now.
        root.Add(new Player_Legacy
        {
            GraphicGO = graphic,
            ClosesCamPos = root.AddChild("Camera marker", new Vector3(0, 1.7f, 0)),
            Center = body.Middle,
            // What hangs there swings with the head.
            PickSlot = AddToBone(graphic, body, "Head", "Jaws", body.Mouth.LocalPosition),
            MouthDrinkPosition = helpers.AddChild("Muzzle in the water", new Vector3(0, -0.25f, 0.95f)).Transform,
            LowestDropPosition = helpers.AddChild("Lowest drop", new Vector3(0, -0.5f, 0.9f)).Transform,
            AttackSphere = AddAttackSphere(helpers),
            SwimJoint = root.AddChild("Swim joint", new Vector3(0, 0.72f, 0)).Transform,
            Spine = AddToBone(graphic, body, "Body", "Spine", new Vector3(0, 0.85f, 0.2f)),
            Trigger = AddTrigger(root),
        });

        root.Add<PlayerMovement>();
        root.Add<PlayerWalkControl>();
        root.Add<PlayerGraphic>();
        root.Add<PlayerSkinView_Legacy>();
        root.Add<PlayerCollider>();
        root.Add<PlayerWaterFinder>();
        root.Add<PlayerInputHandler_Legacy>();
        root.Add<HeadRoom>();
        // Bites look for targets on the hit box layer only: whoever is to be bitten needs a
        // collider there. Bites on the run have triggers of their own.
        root.Add(new PlayerDamageDealer_Legacy
        {
            targetLayerMask = LayerMask.Of(Layers.HitBox),
            attackTriggerSelector = new AnimatorTriggerSelector(BeastController.Attacks),
            runAttackTriggerSelector = new AnimatorTriggerSelector(BeastController.DashAttack),
        });
        root.Add(new PlayerDamageTaker_Legacy { safeZoneLayers = LayerMask.Of(Layers.SafeZone) });
        root.Add<PlayerSecondBreath>();
        root.Add<PlayerAnimator_Legacy>();
        root.Add<PlayerObstacleController_Legacy>();
        root.Add<PlayerSurfaceTagsAnalyzer>();
        root.Add<PlayerExperienceController>();
        root.Add<PlayerDrinker>();
        root.Add<PlayerSleepController>();
        root.Add(new PlayerDigger { diggingVFXEffect = ForestHeaps.AddDiggingEffect(helpers) });
        PlayerParts.AddAudioSources(root);
        WolfSounds.AddTo(root);
        ForestCreatures.AddBattleCry(root, WolfSounds.Growls);
        Breath.AddTo(root, body.Mouth);
        Refreshment.AddTo(root, body);
        root.Add<PlayerStunController_Legacy>();
        root.Add<Holder>();
        // Items and food are told apart by layer. A thing on the wrong layer is not found by the
        // finder meant for it.
        root.Add(new PlayerItemFinder { pickableItemsMask = LayerMask.Of(Layers.Item) });
        root.Add(new PlayerFoodSourceFinder { foodSourceMask = LayerMask.Of(Layers.Food) });
        root.Add<PlayerFoodFinder_Legacy>();
        root.Add<PlayerEater_Legacy>();
        root.Add<PlayerItemPicker>();
        root.Add<PlayerGiftGiver>();
        root.Add<PlayerResourcePicker_Legacy>();
        root.Add<PlayerChestController>();
        root.Add<VFXTarget>();
        root.Add<ReturnToFight>();
        root.Add<FirstFights>();
        root.Add<LastBlow>();
        root.Add(new OwnLight { Strength = 0.6f, Sharpness = 1.4f, InFight = 4 });
        Effects.AddShadow(root, EffectBuilder.ForestShade);
        // Must stay below PlayerSecondBreath and PlayerGiftGiver, since AddJoys fetches both from
        // the root to set their effects.
        ForestEffects.AddJoys(root);
        ForestEffects.AddWounds(root);
        ForestSpells.AddTo(root);
        ForestFamily.AddTo(root);
    }

    /// <summary>
    /// Makes a point that follows a bone. It is a child of the graphic, not of the bone, so place
    /// is measured from the graphic; BoneAnchor gets the renderer and the bone's name to tie the
    /// two together. The name must match a bone of the body.
    /// </summary>
    private static Transform AddToBone(SceneObject graphic, Beast body, string bone, string name, Vector3 place)
    {
        var anchor = graphic.AddChild(name, place);
        anchor.Add(new BoneAnchor { Body = body.Renderer, Bone = bone });
        return anchor.Transform;
    }

    /// <summary>All around, a bit farther ahead: whoever is near enough to bite the wolf can be bitten back.</summary>
    private static Transform AddAttackSphere(SceneObject helpers)
    {
        var sphere = helpers.AddChild("Attack sphere", new Vector3(0, 0.6f, 0.3f)).Transform;
        // There is no collider here. The scale alone carries the size of the reach, so a change to
        // it changes how far the wolf bites.
        sphere.LocalScale = new Vector3(4);
        return sphere;
    }

    private static SphereCollider AddTrigger(SceneObject root)
    {
        var trigger = PlayerParts.AddTrigger(root, new Vector3(0, 0.6f, 0));
        // Replaces the radius that PlayerParts has given it. At 0.9 the trigger is more than twice
        // as wide as the body's 0.42, so it is touched well before the body is.
        trigger.Radius = 0.9f;
        return trigger;
    }
}
