using Shoalkin.Engine.Graphics;

/// <summary>A skin of the older generation: the mesh and the material that its wearer shows.</summary>
public sealed class Skin_Legacy : SkinBase
{
    public Mesh? mesh;

    /// <summary>Made when somebody first wears it.</summary>
    public Lazy<Material>? material;

    public override bool IsAcquired => SkinManager_Legacy.Required.AcquiredSkins.Contains(this);

    public override float ExpBonus => SkinManager_Legacy.Required.GetExpBonus(price);
}
