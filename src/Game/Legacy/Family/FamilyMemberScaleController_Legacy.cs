/// <summary>Lets a member of the family grow.</summary>
public sealed class FamilyMemberScaleController_Legacy : Component, IInitializable
{
    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    private float CurScaleMultiplier
    {
        get
        {
            var data = FamilyMember.SaveData;
            // A stage that needs no experience would divide by zero, so it counts as not grown at
            // all. The clamp keeps surplus experience from overshooting the next stage's size.
            float grown = data.Scheme.stageUpExperience == 0 ? 0 : Math.Clamp(data.experience / data.Scheme.stageUpExperience, 0, 1);
            // From scale 0.5 to 0.8 with 250 of 1000 experience gives 0.575; a skin with scaleMult
            // 1.2 makes it 0.69.
            return (data.CurSkin?.scaleMult ?? 1) * float.Lerp(data.Scheme.scale, data.NextStageScheme.scale, grown);
        }
    }

    public void Initialize()
    {
        UpdateScale();
        FamilyManager_Legacy.ExperienceReceived += OnExperienceReceived;
        FamilyManager_Legacy.StageChanged += OnStageChanged;
        SkinManager_Legacy.SkinChanged += OnSkinChanged;
    }

    /// <summary>
    /// Computed afresh from the player's default scale, never from the current one, so repeated
    /// calls do not add up. The player must have been spawned.
    /// </summary>
    public void UpdateScale() => Transform.LocalScale = PlayerSpawner_Legacy.Player!.Graphic.DefaultScale * CurScaleMultiplier;

    protected override void OnDestroy()
    {
        FamilyManager_Legacy.ExperienceReceived -= OnExperienceReceived;
        FamilyManager_Legacy.StageChanged -= OnStageChanged;
        SkinManager_Legacy.SkinChanged -= OnSkinChanged;
    }

    private void OnExperienceReceived(FamilyManager_Legacy.FamilyMemberData data, float before, float after) => UpdateScale();

    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData data) => UpdateScale();

    private void OnSkinChanged(object? sender, SkinManager_Legacy.SkinChangedEventArgs args) => UpdateScale();
}
