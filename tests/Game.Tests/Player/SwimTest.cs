/*
 * Gives movement tests a small world in which the real movement, graphic and camera components run
 * on a simple body. The constructor builds and links them by hand, PlaceOn adds the ground, and
 * Swim sets a course and lets frames pass. In each update Pilot hands that course to the movement,
 * as the player's input would. Body answers the questions about life and eating from the same
 * models that the tests change.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>A body with the player's movement, graphic and camera in a sea of its own, steered by the test.</summary>
public abstract class SwimTest : WorldTest
{
    protected const int GroundLayer = 8;
    /// <summary>
    /// The ground is centred on the origin and so reaches from -60 to 60 in X and Z.
    /// </summary>
    private const float Side = 120;

    protected SwimTest()
    {
        // Puts the pilot at the input handler's place in the frame, so the movement gets its
        // course at the same point as in play.
        ExecutionOrder.Set(typeof(Pilot), ExecutionOrder.Of(typeof(PlayerInputHandler)));
        Controls = new SceneObject("Controls").Add(new DualStickControlManager { PlayerSpeedLimitCurve = new Curve((0, 15)), CameraXAngleRange = new Vector2(0, 50) });
        // Ground and walls share this one layer, so the body collides with both and measures its
        // height over both.
        Config.colliderLayerMask = Config.groundOffsetMask = LayerMask.Of(GroundLayer);
        Combat = new PlayerCombatModel(new PlayerCombatConfig());

        using (Lifecycle.Build())
        {
            var root = new SceneObject("Body");
            root.Add(new CharacterController { Height = 0, Radius = 0.35f, SkinWidth = 0.05f, MinMoveDistance = 0 });
            Pilot = root.Add<Pilot>();
            Movement = root.Add<PlayerMovement>();
            Graphic = root.Add<PlayerGraphic>();
            Body = root.Add(new Body { Combat = Combat, Satiety = Satiety, GraphicGo = root.AddChild("Graphic"), ClosesCamPos = root.AddChild("Marker", new Vector3(0, 1, 0)) });

            var rig = new SceneObject("Camera");
            rig.Add(new Camera());
            rig.AddChild(PlayerCamera.MainJointName, new Vector3(0, 2, -7)).Transform.LocalRotation = Angles.FromEuler(10, 0);
            Camera = rig.Add(new PlayerCamera
            {
                HillClearance = 0.6f,
                Cutoff = new() { EyeRadius = 0.6f, CutoffMask = LayerMask.Of(GroundLayer), ExcludeCutoffTags = ["Weed"], LeastReach = 3.5f },
                Slope = new() { Share = 0.75f },
                Fight = new() { TurnSpeed = 75, MostRetreat = 8 },
                Body = Body,
            });
            // Body and camera refer to each other. The camera takes the body when it is made, so
            // this half of the link can only be set afterwards.
            Body.PersonCamera = Camera;

            Movement.Construct(Controls, Model, Config, Measures);
            Graphic.Construct(Controls, Model);
            Camera.Construct(Controls, Measures, Model);
        }
        // Comes after the build scope has closed and each component has got its models through
        // Construct.
        Movement.Initialize();
        Graphic.Initialize();
        Camera.Initialize();
    }

    protected DualStickControlManager Controls { get; }

    protected PlayerMovementConfig Config { get; } = new();

    protected PlayerMovementModel Model { get; } = new(new PlayerMovementStateProvider());

    protected PlayerCharControllerModel Measures { get; } = new();

    protected PlayerCombatModel Combat { get; }

    protected PlayerSatietyModel Satiety { get; } = new();

    protected Pilot Pilot { get; }

    protected PlayerMovement Movement { get; }

    protected PlayerGraphic Graphic { get; }

    protected PlayerCamera Camera { get; }

    protected Body Body { get; }

    protected Vector3 Position => Body.Transform.Position;

    /// <summary>Lays ground of that height around the middle of the world and puts the body on it.</summary>
    protected void PlaceOn(Func<float, float, float> height)
    {
        const float Cell = 0.5f;
        // One point more than cells, as both edges need one: 120 / 0.5 + 1 = 241.
        int points = (int)(Side / Cell) + 1;
        var field = new HeightField(points, points, Cell);
        for (int row = 0; row < points; row++)
        {
            for (int column = 0; column < points; column++)
            {
                field[column, row] = height((column * Cell) - (Side / 2), (row * Cell) - (Side / 2));
            }
        }
        var ground = new SceneObject("Ground") { Layer = GroundLayer };
        // The field counts from its corner. Moved by half a side, point 120 lies at 120 * 0.5 - 60
        // = 0, where the function was asked for it.
        ground.Transform.Position = new Vector3(-Side / 2, 0, -Side / 2);
        ground.Add(new Terrain { Field = field });
        Movement.Teleport(new Vector3(0, height(0, 0), 0), Quaternion.Identity);
        // Graphic and camera follow with a delay, so both are set down at once and do not trail in
        // from where they were.
        Graphic.UpdateTransformInstantly();
        Camera.Teleport();
        // It sinks to its height.
        Frames(60);
    }

    protected SceneObject AddWall(Vector3 center, Vector3 size)
    {
        var wall = new SceneObject("Wall") { Layer = GroundLayer };
        wall.Transform.Position = center;
        wall.Add(new BoxCollider { Size = size });
        return wall;
    }

    protected void Swim(float seconds, float ahead = 0, float right = 0, float up = 0)
    {
        // The course stays set after the call, so frames run later go on with it. A direction left
        // out is zero and ends an earlier push.
        Pilot.Course = new Vector3(right, up, ahead);
        // Rounded, since 1 / 60f times 60 may fall just short of 1 and would be cut to no frame at
        // all.
        Frames((int)MathF.Round(seconds * 60));
    }
}

/// <summary>Steers as the test tells it.</summary>
public sealed class Pilot : Component
{
    /// <summary>
    /// X is right, Y is up and Z is ahead, while ApplyMovement takes them as ahead, right, up.
    /// </summary>
    public Vector3 Course { get; set; }

    /// <summary>
    /// Runs with a zero course too, which is how the movement learns that the push has ended.
    /// </summary>
    protected override void OnUpdate() => SceneObject.Get<PlayerMovement>().ApplyMovement(Course.Z, Course.X, Course.Y);
}

public sealed class Body : Component, IPlayerBody
{
    /// <summary>
    /// Found on the same object at each read, so the component has to be added there before anyone
    /// asks.
    /// </summary>
    public CharacterController CharacterController => SceneObject.Get<CharacterController>();

    public required PlayerCombatModel Combat { get; init; }

    public required PlayerSatietyModel Satiety { get; init; }

    public SkinnedMeshRenderer? MeshRenderer => null;

    public TriggerEvents TriggerEvents => SceneObject.Get<TriggerEvents>();

    public VFXTarget VfxTarget => null!;

    public bool IsAlive => Combat.damageTaker.IsAlive;

    /// <summary>
    /// Follows the life state alone; eating is reported separately through NeedToStop.
    /// </summary>
    public bool CanMove => IsAlive;

    public bool NeedToStop => Satiety.isEating;

    /// <summary>
    /// Setting OpponentPosition is enough to give the body an opponent, and null takes it away.
    /// </summary>
    public bool HasOpponent => OpponentPosition is not null;

    public Vector3? OpponentPosition { get; set; }

    public required SceneObject GraphicGo { get; init; }

    public required SceneObject ClosesCamPos { get; init; }

    public PlayerMovement Movement => SceneObject.Get<PlayerMovement>();

    public PlayerGraphic Graphic => SceneObject.Get<PlayerGraphic>();

    public PlayerCamera PersonCamera { get; set; } = null!;

    public void Initialize() { }

    /// <summary>
    /// Does nothing, as the constructor of SwimTest sets PersonCamera itself.
    /// </summary>
    public void ConnectCamera(PlayerCamera playerCamera) { }
}
