/// <summary>Dresses a creature of the family in the skin that was chosen for that member.</summary>
public sealed class FamilyMemberSkinView : Component, INpcSkinView, ISpawnable
{
    private FamilySkinFactory skinFactory = null!;
    private Npc npc = null!;
    private SceneObject? skinGo;

    public void Construct(FamilySkinFactory skinFactory) => this.skinFactory = skinFactory;

    public void Initialize()
    {
        // A second call ends here, so that the handler is not attached twice.
        if (npc is not null) { return; }
        npc = SceneObject.Get<Npc>();
        SkinManager.SkinChanged += OnSkinChanged;
    }

    public void Spawn() => UpdateSkin();

    public void Despawn() => RemoveSkin();

    /// <summary>
    /// The change itself is handed over as a callback, so that the damage taker has a say in when
    /// the body is exchanged.
    /// </summary>
    public void UpdateSkin() => npc.DamageTaker.ChangeBody(ReplaceSkin);

    protected override void OnDestroy()
    {
        SkinManager.SkinChanged -= OnSkinChanged;
        RemoveSkin();
    }

    private void OnSkinChanged(object? sender, SkinManager.SkinChangedEventArgs args)
    {
        // Whoever wears nothing at the moment is left alone: Spawn looks up the chosen skin
        // anyway.
        if (skinGo is not null && args.skinOwner == npc.FamilyMember) { UpdateSkin(); }
    }

    private void ReplaceSkin()
    {
        // Kept here because RemoveSkin empties the field, while the new skin still needs the old
        // one for its pose.
        var oldSkin = skinGo;
        RemoveSkin();
        var skins = SkinManager.Required;
        // An id that is not found leads to the default skin.
        skinGo = skinFactory.Create(skins.FindSkin(npc.FamilyMember!.skinId) ?? skins.DefaultSkin!, npc, oldSkin);
    }

    private void RemoveSkin()
    {
        if (skinGo.Exists()) { skinFactory.Destroy(skinGo, npc); }
        skinGo = null;
    }
}
