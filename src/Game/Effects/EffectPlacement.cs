using Shoalkin.Engine.Graphics;

/// <summary>Brings an effect to whom it is played on, turns and scales it, and puts it back as it was.</summary>
internal sealed class EffectPlacement(VFXEffect effect)
{
    private static readonly List<string> tagsLeft = [];
    private static readonly List<Transform> candidates = [];

    private Transform? startParent;
    private Vector3 startPosition;
    private Quaternion startRotation;
    private Vector3 startScale;
    private Vector3 startWorldScale;

    private Transform Transform => effect.Transform;

    public void Remember()
    {
        startParent = Transform.Parent;
        startPosition = Transform.LocalPosition;
        startRotation = Transform.LocalRotation;
        startScale = Transform.LocalScale;
        startWorldScale = Transform.Scale;
    }

    public void SetLocation()
    {
        if (!effect.changeLocationByTarget) { return; }
        effect.Target ??= FindNearestTarget();
        if (effect.Target is not { } target) { return; }
        AttachTo(effect.locationJoint == LocationJoint.TagRandom ? PickTaggedJoint(target) : target.RootPivot);

        var place = effect.locationJoint switch
        {
            LocationJoint.BoundBoxCenter => target.Renderer?.WorldBounds.Center,
            LocationJoint.Collision when effect.Sender is { } sender && sender != target => FindCollision(sender, target),
            LocationJoint.Collision => target.Renderer?.WorldBounds.Center,
            LocationJoint.Above => FindTop(target),
            _ => null,
        };
        if (place is { } position) { Transform.Position = position; }
    }

    public void SetRotation()
    {
        if (!effect.changeLocationByTarget || !effect.useSpecialRotation) { return; }
        switch (effect.specialRotation)
        {
            case SpecialRotation.LocalIdentity: Transform.LocalRotation = Quaternion.Identity; break;
            case SpecialRotation.WorldIdentity: Transform.Rotation = Quaternion.Identity; break;
            case SpecialRotation.LookAtTarget: LookAt(effect.Target, isLevel: false); break;
            case SpecialRotation.LookAtTargetHorizon: LookAt(effect.Target, isLevel: true); break;
            case SpecialRotation.LookAtSender: LookAt(effect.Sender, isLevel: false); break;
            case SpecialRotation.LookAtSenderHorizon: LookAt(effect.Sender, isLevel: true); break;
        }
    }

    public void SetScale()
    {
        if (!effect.changeScale) { return; }
        var source = effect.scaleParametersSource == ScaleParametersSource.Target ? effect.Target : effect.Sender;
        if (source is null) { return; }
        if (effect.scaleType == ScaleType.Tag)
        {
            if (effect.scaleTag.Length > 0 && FindTag(source, effect.scaleTag) is { } tag) { Transform.LocalScale *= tag.Transform.LocalScale; }
            return;
        }
        var (min, max) = effect.scaleMultRange;
        float factor = VolumeOf(source) / effect.referenceVolume;
        Transform.LocalScale *= factor < min ? min : Math.Min(factor, max);
    }

    public void RevertScale()
    {
        var scale = Transform.Scale;
        if (scale.X.NearlyEqual(0) || scale.Y.NearlyEqual(0) || scale.Z.NearlyEqual(0)) { return; }
        // An instance of the pool hangs on a joint that may have another scale than the pool.
        Transform.LocalScale = effect.IsSpawned ? startWorldScale / scale * Transform.LocalScale : startScale;
    }

    public void RevertLocation()
    {
        if (!effect.changeLocationByTarget) { return; }
        if (startParent.Exists()) { Transform.SetParent(startParent); }
        Transform.LocalPosition = startPosition;
        Transform.LocalRotation = startRotation;
    }

    private VFXTarget? FindNearestTarget()
    {
        for (var ancestor = Transform.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (VFXTarget.GoToVfxTarget.TryGetValue(ancestor.SceneObject, out var target)) { return target; }
        }
        return null;
    }

    private void AttachTo(Transform joint)
    {
        if (!effect.inheritHierarchy)
        {
            Transform.Position = joint.Position;
            return;
        }
        Transform.SetParent(joint);
        Transform.LocalPosition = Vector3.Zero;
    }

    private Transform PickTaggedJoint(VFXTarget target)
    {
        tagsLeft.Clear();
        tagsLeft.AddRange(effect.locationTags);
        candidates.Clear();
        while (candidates.Count == 0 && tagsLeft.Count > 0)
        {
            int picked = Dice.Int(0, tagsLeft.Count);
            foreach (var tag in target.Tags)
            {
                if (IsMatch(tag, tagsLeft[picked])) { candidates.Add(tag.Transform); }
            }
            tagsLeft.RemoveAt(picked);
        }
        return candidates.Random() ?? target.RootPivot;
    }

    private static bool IsMatch(VFXTag tag, string text) => tag.Exists() && tag.SceneObject.IsActive && tag.Tag == text;

    private static VFXTag? FindTag(VFXTarget target, string text)
    {
        foreach (var tag in target.Tags)
        {
            if (IsMatch(tag, text)) { return tag; }
        }
        return null;
    }

    private Vector3? FindCollision(VFXTarget sender, VFXTarget target)
    {
        if (effect.locationByNavigation && target.Body is { } body)
        {
            return body.Center - (Towards(body.Center, out _) * body.Radius * effect.collisionScale);
        }
        if (target.Renderer is not { } renderer) { return null; }

        var place = renderer.Transform;
        var bounds = renderer.LocalBounds;
        var box = new OrientedBoundingBox(place.ToWorld(bounds.Center), bounds.Size * place.Scale, place.Rotation);
        var direction = Towards(box.center, out var origin);
        if (!box.IntersectRay(origin, direction, out float distance)) { return null; }
        return box.center - (direction * Vector3.Distance(box.center, origin + (direction * distance)) * effect.collisionScale);

        Vector3 Towards(Vector3 center, out Vector3 origin)
        {
            origin = sender.Transform.Position with { Y = center.Y };
            return (center - origin).Normalized();
        }
    }

    private Vector3? FindTop(VFXTarget target)
    {
        if (effect.locationByNavigation && target.Body is { } body) { return body.Center + (Vector3.UnitY * (body.HalfHeight + effect.aboveOffset)); }
        if (target.Renderer is not { } renderer) { return null; }
        var bounds = renderer.WorldBounds;
        return bounds.Center + (Vector3.UnitY * (bounds.Extents.Y + effect.aboveOffset));
    }

    private void LookAt(VFXTarget? other, bool isLevel)
    {
        if (other is null) { return; }
        var place = other.Transform.Position;
        Transform.LookAt(isLevel ? place with { Y = Transform.Position.Y } : place);
    }

    private float VolumeOf(VFXTarget source)
    {
        float? bounds = source.Renderer is { } renderer ? VolumeOf(renderer) : null;
        float? body = source.Agent is { } agent ? VolumeOf(agent) : null;
        return (effect.scalePriorityVolumeType == PriorityVolumeType.BoundBox ? bounds ?? body : body ?? bounds) ?? effect.referenceVolume;
    }

    private static float VolumeOf(Renderer renderer)
    {
        var size = renderer.LocalBounds.Size * renderer.Transform.Scale;
        return size.X * size.Y * size.Z;
    }

    private static float VolumeOf(NavAgent agent)
    {
        var scale = agent.Transform.Scale;
        float radius = agent.Radius * Math.Max(scale.X, scale.Z);
        return MathF.PI * radius * radius * agent.Height * scale.Y;
    }
}
