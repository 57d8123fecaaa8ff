/// <summary>Gives a strike of lightning the size that belongs to the spell's level.</summary>
public sealed class LightningVFXA : Component, IVFXAction
{
    public bool isHierarchyOwner;

    private LightningData? data;

    bool IVFXAction.IsPlaying => false;

    public void Initialize(VFXEffect parentEffect) =>
        data = SpellManager.Required.SpellDatas.Find(static data => data is LightningData) as LightningData;

    public void Play(VFXTarget? sender, VFXTarget? target, VFXEffect effect)
    {
        if (data is not null) { Transform.LocalScale = new Vector3(data.Radius); }
    }

    public void Stop(VFXEffect effect, bool force) { }

    public bool IsHierarchyOwner() => isHierarchyOwner;
}
