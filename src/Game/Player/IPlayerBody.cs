using Shoalkin.Engine.Graphics;

/// <summary>A creature that the player steers: by this its movement, its graphic and its camera find each other.</summary>
public interface IPlayerBody
{
    CharacterController CharacterController { get; }

    /// <summary>The mesh of the skin that is worn.</summary>
    SkinnedMeshRenderer? MeshRenderer { get; }

    /// <summary>The visible body; the skin is placed below it, and the camera follows it.</summary>
    SceneObject GraphicGo { get; }

    /// <summary>Above the body: from here the camera looks for what is in its way.</summary>
    SceneObject ClosesCamPos { get; }

    /// <summary>Of the volume by which the body touches triggers.</summary>
    TriggerEvents TriggerEvents { get; }

    /// <summary>Effects on the body.</summary>
    VFXTarget VfxTarget { get; }

    bool IsAlive { get; }

    /// <summary>Alive and awake.</summary>
    bool CanMove { get; }

    /// <summary>Nobody moves with its mouth full.</summary>
    bool NeedToStop { get; }

    /// <summary>There is somebody to turn to.</summary>
    bool HasOpponent { get; }

    /// <summary>The place of whom it fights or goes for, or else of the nearest who is after it.</summary>
    Vector3? OpponentPosition { get; }

    /// <summary>That one's skin, if it has any.</summary>
    SkinnedMeshRenderer? OpponentSkin => null;

    /// <summary>It swims up to whom it fights by itself, however the stick is pushed.</summary>
    bool IsLed => false;

    /// <summary>It is busy with something before its paws, and one wants to see that from nearer.</summary>
    bool IsAbsorbed => false;

    /// <summary>It has turned round, the stick that was pulled leads ahead, and the camera has so many degrees left to come behind it.</summary>
    float? TurnLeft => null;

    PlayerMovement Movement { get; }

    PlayerGraphic Graphic { get; }

    PlayerCamera PersonCamera { get; }

    /// <summary>Sets all parts up, once.</summary>
    void Initialize();

    void ConnectCamera(PlayerCamera playerCamera);
}
