namespace Shoalkin.Content;

/// <summary>Nobody of the pack changes its size at once: it grows for a few seconds, and grows up before the player's eyes.</summary>
internal sealed class GrowingBody : Component
{
    /// <summary>Of its whole size, each second.</summary>
    private const float Speed = 0.13f;

    /// <summary>Part of its growth that a cub holds back until it is an adult, when all look at it.</summary>
    private const float HeldBack = 0.2f;

    /// <summary>Part of its size with which a newborn is first seen.</summary>
    private const float FirstShare = 0.5f;

    private FamilyMember member = null!;

    /// <summary>How tall it is seen to be, and how tall it is; metres.</summary>
    private float seen;

    private float Height
    {
        get
        {
            var data = member.SaveData;
            if (data.IsAdult) { return Transform.Scale.Y * ForestKinds.Mate.Height; }
            bool isLarge = data.schemeId == FamilyMemberScheme_Legacy.Id.ChildMidStage;
            float held = isLarge ? HeldBack * data.experience / data.Scheme.stageUpExperience : 0;
            return Transform.Scale.Y * ForestKinds.Cub.Height * (1 - held);
        }
    }

    /// <summary>It is smaller than others of its age for a moment.</summary>
    public void BeBorn() => seen = Height * FirstShare;

    protected override void OnCreate() => member = SceneObject.Get<FamilyMember>();

    protected override void OnStart()
    {
        if (seen == 0) { seen = Height; }
    }

    protected override void OnLateUpdate()
    {
        float height = Height;
        bool isWaiting = member is { SaveData.IsAdult: true, StateController.IsGlad: true };
        // Whoever is a small child again is so at once.
        if (!isWaiting || seen > height) { seen = MathF.Min(seen + (height * Speed * Time.Delta), height); }
        float whole = Transform.Scale.Y * (member.SaveData.IsAdult ? ForestKinds.Mate : ForestKinds.Cub).Height;
        var scale = new Vector3(seen / whole);
        if (member.GraphicGO.Transform.LocalScale != scale) { member.GraphicGO.Transform.LocalScale = scale; }
    }
}
