using Tovik;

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

    /// <summary>Seconds for which it waits for a player who has no time.</summary>
    private readonly Timer shyness = new(45, Timer.StartState.Expired);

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
        member.StateController.Greeted += OnGreeted;
        FamilyManager_Legacy.ChildRaised += OnChildRaised;
    }

    protected override void OnDestroy()
    {
        member.StateController.Greeted -= OnGreeted;
        FamilyManager_Legacy.ChildRaised -= OnChildRaised;
    }

    protected override void OnLateUpdate()
    {
        float height = Height;
        shyness.Tick(Time.Delta);
        // Whoever is a small child again is so at once.
        if (shyness.Expired || seen > height) { seen = MathF.Min(seen + (height * Speed * Time.Delta), height); }
        float whole = Transform.Scale.Y * (member.SaveData.IsAdult ? ForestKinds.Mate : ForestKinds.Cub).Height;
        var scale = new Vector3(seen / whole);
        if (member.GraphicGO.Transform.LocalScale != scale) { member.GraphicGO.Transform.LocalScale = scale; }
    }

    private void OnChildRaised(object? sender, FamilyManager_Legacy.ChildRaisedEventArgs args)
    {
        if (args.childData != member.SaveData) { return; }
        shyness.Restart();
        member.VfxTarget?.Apply(ForestEffects.Joy);
    }

    /// <summary>It has come to show how large it is now.</summary>
    private void OnGreeted(object? sender, EventArgs args) => shyness.SetToZero();
}
