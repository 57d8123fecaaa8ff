/// <summary>What finds ask of their generation: how they fly, drop and look, and who picks them up.</summary>
public interface IResourceManager
{
    /// <summary>None while nobody plays.</summary>
    IPlayerBody? Picker { get; }

    float PickStartDistance { get; }

    /// <summary>What talents add to it.</summary>
    float PickExtraDistance { get; }

    float PickCompleteDistance { get; }

    float PickStartSpeed { get; }

    float PickAcceleration { get; }

    float PickEndScale { get; }

    int ForestGemAmount { get; }

    float DropMinRadius { get; }

    float DropMaxRadius { get; }

    float DropMaxHeight { get; }

    float DropSectorAngle { get; }

    float DropTimeScale { get; }

    float DropScalingDuration { get; }

    float DropYOffset { get; }

    float DropGravity { get; }

    float DroppedResourceLifetime { get; }

    bool Hovering { get; }

    bool Rotation { get; }

    float RotationSpeed { get; }

    float GraphicRange { get; }

    float ScaleEffectDuration { get; }

    Dictionary<ResourceType, int> CalculateAmount(List<DropResource> dropResourcesTemplate);
}
