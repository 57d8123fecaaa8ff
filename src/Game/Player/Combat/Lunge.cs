using Shoalkin.Engine.Graphics;

/// <summary>Lets a body that darts ahead to bite come to rest at the skin of whom it bites, and not beyond. Nor is it drawn within a rock.</summary>
public sealed class Lunge : Component
{
    /// <summary>The bone that carries the body ahead.</summary>
    private const string spine = "Body";

    /// <summary>So deep the teeth go in, metres.</summary>
    private const float bite = 0.2f;

    /// <summary>How quickly the body moves on when there is room again.</summary>
    private const float releaseRate = 8;

    /// <summary>Half as broad as a nose, metres.</summary>
    private const float nose = 0.1f;

    private CombatEntityRegistry combatEntityRegistry = null!;
    private DamageDealer dealer = null!;

    /// <summary>Metres by which the body is drawn farther back.</summary>
    private float held;

    /// <summary>What it does not put its nose into: that reaches far before the ball as which a body moves. None for whoever keeps away from rocks anyway.</summary>
    public LayerMask Rocks { get; init; }

    public void Construct(CombatEntityRegistry combatEntityRegistry) => this.combatEntityRegistry = combatEntityRegistry;

    /// <summary>By so much a body is drawn beside its place at present.</summary>
    public static Vector3 OffsetOf(MeshRenderer body) => body.Transform.DirectionToWorld(body.Transform.LocalPosition * body.Transform.Scale);

    /// <summary>The middle of a body as it is posed, in its own space.</summary>
    public static Vector3 MiddleOf(SkinnedMeshRenderer body)
    {
        var middle = body.LocalBounds.Center;
        int bone = body.Skeleton?.IndexOf(spine) ?? -1;
        return bone >= 0 && body.BoneMatrices is { Length: > 0 } bones ? Vector3.Transform(middle, bones[bone]) : middle;
    }

    protected override void OnStart() => dealer = SceneObject.Get<DamageDealer>();

    protected override void OnLateUpdate()
    {
        if (held == 0 && Rocks == default && !(dealer.IsAttackAnimationPlaying && Tovik.CameraUtils.CanBeSeen(Transform.Position, BodyShape.Sight))) { return; }
        if (BodyOf(SceneObject) is not { } body) { return; }
        held = held < 0.001f ? 0 : held * MathF.Exp(-releaseRate * Time.Delta);
        if (FindTarget() is { } target) { held = MathF.Max(held, FindExcess(body, target)); }
        if (Rocks != default) { held = MathF.Max(held, FindExcessInRock(body)); }
        body.Transform.LocalPosition = new Vector3(0, 0, -held / body.Transform.Scale.Z);
    }

    private static SkinnedMeshRenderer? BodyOf(SceneObject fighter) => fighter.Find<Npc>()?.MeshRenderer ?? fighter.Find<Player>()?.MeshRenderer;

    private SkinnedMeshRenderer? FindTarget() =>
        dealer.DamageDealerModel.curAttackDamageInfo?.damageTaker is { } target
        && combatEntityRegistry.DamageTakerModelControllerMap.TryGetValue(target, out var taker) ? BodyOf(taker.SceneObject) : null;

    private static float FindExcess(SkinnedMeshRenderer body, SkinnedMeshRenderer target)
    {
        float ahead = (MiddleOf(body).Z - body.LocalBounds.Center.Z) * body.Transform.Scale.Z;
        return ahead <= 0 ? 0 : Math.Clamp(ahead - new BodyShape(body).FindGap(BodyShape.AsSeen(target)) - bite, 0, ahead);
    }

    private float FindExcessInRock(SkinnedMeshRenderer body)
    {
        var start = body.Transform.ToWorld(body.LocalBounds.Center) - OffsetOf(body);
        float reach = (MiddleOf(body).Z - body.LocalBounds.Center.Z + body.LocalBounds.Extents.Z) * body.Transform.Scale.Z;
        return Physics.CastSphere(start, nose, body.Transform.Forward, reach - nose, Rocks, out var rock) ? reach - nose - rock.Distance : 0;
    }
}
