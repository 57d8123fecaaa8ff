using Shoalkin.Engine.Graphics;

/// <summary>
/// Dresses a creature of the family in the skin that was chosen for that member, and hides it while it is so close to the
/// camera that it would hide the player.
/// </summary>
public sealed class FamilyMemberSkinView : Component, INpcSkinView, ISpawnable
{
    /// <summary>From the camera to the middle of the body, in lengths of the body.</summary>
    private const float nearestToCamera = 1.1f;

    private FamilySkinFactory skinFactory = null!;
    private Npc npc = null!;
    private SceneObject? skinGo;

    public void Construct(FamilySkinFactory skinFactory) => this.skinFactory = skinFactory;

    public void Initialize()
    {
        if (npc is not null) { return; }
        npc = SceneObject.Get<Npc>();
        SkinManager.SkinChanged += OnSkinChanged;
    }

    public void Spawn() => UpdateSkin();

    public void Despawn() => RemoveSkin();

    public void UpdateSkin() => npc.DamageTaker.ChangeBody(ReplaceSkin);

    protected override void OnLateUpdate()
    {
        if (!skinGo.Exists() || Camera.Main is not { } camera) { return; }
        var way = npc.MeshRenderer.WorldBounds.Center - camera.Transform.Position;
        float length = npc.MeshRenderer.LocalBounds.Size.Z * Transform.Scale.Z;
        npc.MeshRenderer.Enabled = way.IsLonger(length * nearestToCamera);
    }

    protected override void OnDestroy()
    {
        SkinManager.SkinChanged -= OnSkinChanged;
        RemoveSkin();
    }

    private void OnSkinChanged(object? sender, SkinManager.SkinChangedEventArgs args)
    {
        if (skinGo is not null && args.skinOwner == npc.FamilyMember) { UpdateSkin(); }
    }

    private void ReplaceSkin()
    {
        var oldSkin = skinGo;
        RemoveSkin();
        var skins = SkinManager.Instance;
        skinGo = skinFactory.Create(skins.FindSkin(npc.FamilyMember!.skinId) ?? skins.DefaultSkin!, npc, oldSkin);
    }

    private void RemoveSkin()
    {
        if (skinGo.Exists()) { skinFactory.Destroy(skinGo, npc); }
        skinGo = null;
    }
}
