using Shoalkin.Engine.Graphics;

/// <summary>
/// Puts the visible body of a walking creature where it belongs: on the ground, leaning with it, or into the water. The
/// navigation agent itself is never seen.
/// </summary>
public abstract class NavAgentGraphic : Component, IInitializable
{
    public abstract bool IsVisible { get; }

    public abstract SkinnedMeshRenderer MeshRenderer { get; }

    /// <summary>The body leans with the ground.</summary>
    public abstract bool Align { get; }

    /// <summary>Rate per second at which it begins to.</summary>
    public abstract float AlignLerp { get; }

    /// <summary>Degrees.</summary>
    public abstract float MaxAlignAngle { get; }

    /// <summary>Only forwards and backwards.</summary>
    public abstract bool AlignOnlyPitch { get; }

    /// <summary>Degrees per second.</summary>
    public abstract float RotationSpeed { get; }

    public abstract LayerMask ColliderLayerMask { get; }

    /// <summary>How often the ground is looked at.</summary>
    public abstract Timer UpdateGroundDataTimer { get; }

    /// <summary>Rate per second at which the body takes to another height.</summary>
    public abstract float GroundingLerp { get; }

    public abstract WaterFinder WaterFinder { get; }

    public abstract SceneObject GraphicGO { get; }

    public abstract NavAgent NavMeshAgent { get; }

    public abstract DamageTaker_Legacy.LifeState CurLifeState { get; }

    public abstract bool IsTraversingNavLink { get; }

    /// <summary>The body is held at its depth.</summary>
    public bool IsSwimming { get; private set; }

    /// <summary>That of the ground, as far as the body may lean.</summary>
    public Vector3 GroundNormal { get; private set; } = Vector3.UnitY;

    public Quaternion PrevRotation { get; protected set; } = Quaternion.Identity;

    public LevelOfDetail? LevelOfDetail { get; private set; }

    /// <summary>Where the agent heads.</summary>
    public Quaternion TargetHorRotation => throw new NotImplementedException();

    public void Initialize() => throw new NotImplementedException();

    /// <summary>For a creature that is placed anew.</summary>
    public void UpdateTransformIntantly() => throw new NotImplementedException();

    /// <summary>Takes the right height and leaning at once, and still turns at its own speed.</summary>
    public virtual void UpdateIstantly() => throw new NotImplementedException();

    protected abstract void OnGraphicInitialize(bool isFirstInitialization);

    protected abstract void OnGraphicDestroy();

    /// <param name="alignLerp">Part of the way to the leaning of the ground.</param>
    /// <param name="instantHorRot">Turns to where the agent heads at once.</param>
    protected virtual void UpdateRotation(float alignLerp, bool instantHorRot) => throw new NotImplementedException();
}
