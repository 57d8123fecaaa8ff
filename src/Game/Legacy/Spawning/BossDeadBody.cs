using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Graphics;

/// <summary>What a defeated boss leaves behind, until the next one comes.</summary>
public sealed class BossDeadBody : Component
{
    /// <summary>Seconds after which any death is over.</summary>
    private const float longestDeath = 5;

    private static readonly AnimatorHash dieHash = new("Die");

    private VisibilityControllerFactory visibilityControllerFactory = null!;

    /// <summary>Shown in place of the creature, with the same place and size.</summary>
    public MeshRenderer BakedMeshRenderer { get; init; } = null!;

    private VisibilityController GraphicSwitcher => field ??= visibilityControllerFactory.Create<ScaleVisibilityController>(
        new ScaleVisibilityController.InitializeArgs(
            static () => NPCManager_Legacy.Required.GraphicRange,
            FoodManager_Legacy.Required.ScaleEffectDuration,
            0.5f,
            () => Transform.Position,
            static () => 1,
            BakedMeshRenderer.SceneObject));

    public void Construct(VisibilityControllerFactory visibilityControllerFactory) => this.visibilityControllerFactory = visibilityControllerFactory;

    /// <param name="scheme">What boss it was. The last one is as strong, and as large, as it can be.</param>
    public void Setup(EnemyScheme scheme)
    {
        int reinforce = NPCManager_Legacy.Required.ReinforceMax;
        Transform.LocalScale *= scheme.GetScaleMult(reinforce);

        var animator = FindInChildren<Animator>(inactive: true)!;
        animator.SetTrigger(dieHash);
        animator.Play(dieHash, 1);
        animator.Advance(longestDeath);
        var body = FindInChildren<SkinnedMeshRenderer>(inactive: true)!;
        BakedMeshRenderer.Mesh = body.Bake();
        BakedMeshRenderer.Material = scheme.GetMaterial(reinforce) ?? body.Material;
        BakedMeshRenderer.OwnMaterial.Color = EnemyManager_Legacy.Required.deathEmissionColor;
        body.Enabled = false;
        GraphicSwitcher.Update(0, setTargetStateInstantly: true, setCurrentStateInstantly: true);
        EnemySpawner_Legacy.BossDataSpawned += OnBossDataSpawned;
    }

    protected override void OnUpdate() => GraphicSwitcher.Update(Time.Delta);

    protected override void OnDestroy()
    {
        EnemySpawner_Legacy.BossDataSpawned -= OnBossDataSpawned;
        BakedMeshRenderer.Mesh?.Release();
    }

    private void OnBossDataSpawned(object? sender, EventArgs args) => SceneObject.Destroy();
}
