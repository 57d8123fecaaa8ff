using Shoalkin.Engine.Graphics;

/// <summary>The animals around the player. It does not run through them; its friends step aside, and whoever is hemmed in presses through.</summary>
public sealed class Throng(Player_Legacy player)
{
    /// <summary>Metres; longer than any two animals are.</summary>
    private const float farthest = 4;

    /// <summary>Half the width of the player, metres.</summary>
    private const float girth = 0.2f;

    /// <summary>From its middle to its throat: its jaws may close round somebody.</summary>
    private const float length = 0.8f;

    /// <summary>Bodies give by this much, metres.</summary>
    private const float softness = 0.15f;

    /// <summary>How much of a step others take away.</summary>
    private const float resistance = 0.9f;

    private const float friendlyResistance = 0.5f;

    /// <summary>How fast somebody who turns or comes nearer shoves the player aside, metres per second.</summary>
    private const float shove = 2.5f;

    /// <summary>How fast friends step out of a player that stands, metres per second.</summary>
    private const float giving = 2;

    /// <summary>What is left of a step that is to be made now.</summary>
    public Vector3 Restrain(Vector3 step)
    {
        if (EnemySpawner_Legacy.Instance is { } spawner)
        {
            foreach (var npc in spawner.SpawnedNPCs)
            {
                if (IsNear(npc.DamageTaker)) { Touch(npc.MeshRenderer, npc.Transform, npc.Squad is { IsFriendly: true } && npc.IsSetPathAndWarpAllowed, ref step); }
            }
        }
        foreach (var member in FamilySpawner_Legacy.Instance?.SpawnedFamily ?? [])
        {
            if (IsNear(member.DamageTaker)) { Touch(member.MeshRenderer, member.Transform, member.IsSetPathAndWarpAllowed, ref step); }
        }
        return step;
    }

    /// <summary>Lets friends who have got into the player, or into each other, step aside, for one frame.</summary>
    public void MakeRoom(float deltaTime)
    {
        if (FamilySpawner_Legacy.Instance is not { SpawnedFamily: var family }) { return; }
        for (int i = 0; i < family.Count; i++)
        {
            var member = family[i];
            if (!IsNear(member.DamageTaker) || !member.IsSetPathAndWarpAllowed) { continue; }
            StepOut(member, player.MeshRenderer!, deltaTime);
            for (int j = 0; j < i; j++) { StepOut(member, family[j].MeshRenderer, deltaTime); }
        }
    }

    /// <summary>The way out of those who have got into the place of a player that stands there, for one frame.</summary>
    public Vector3 FindWayOut(float deltaTime)
    {
        var way = Vector3.Zero;
        if (EnemySpawner_Legacy.Instance is not { } spawner) { return way; }
        foreach (var npc in spawner.SpawnedNPCs)
        {
            if (npc.Squad is not { IsFriendly: false } || !IsNear(npc.DamageTaker)) { continue; }
            var place = player.Transform.Position;
            float height = npc.MeshRenderer.WorldBounds.Center.Y;
            if (place.Y > height) { continue; }
            var chest = place + ((player.Movement.Forward with { Y = 0 }).Normalized() * (length - girth));
            way += WayOutAt(place) + WayOutAt(chest);

            Vector3 WayOutAt(Vector3 part)
            {
                var off = BodyStick.WayFrom(npc.MeshRenderer, part with { Y = height }, out float othersGirth) with { Y = 0 };
                float gap = off.Length() - othersGirth - girth;
                return gap < 0 ? off.Normalized() * MathF.Min(-gap, shove * deltaTime) : Vector3.Zero;
            }
        }
        return way;
    }

    private static void StepOut(FamilyMember member, SkinnedMeshRenderer other, float deltaTime)
    {
        var nearest = BodyStick.NearestOn(other, member.MeshRenderer.WorldBounds.Center, out _);
        var off = BodyStick.WayFrom(member.MeshRenderer, nearest, out float ownGirth) with { Y = 0 };
        float gap = off.Length() - ownGirth - girth;
        if (gap < 0) { member.Transform.Position -= off.Normalized() * MathF.Min(-gap, giving * deltaTime); }
    }

    private bool IsNear(DamageTaker_Legacy other) =>
        other.IsAlive && (other.Transform.Position - player.Transform.Position).IsShorter(farthest);

    private void Touch(SkinnedMeshRenderer body, Transform owner, bool givesWay, ref Vector3 step)
    {
        var bounds = body.WorldBounds;
        var feet = player.Transform.Position;
        // It leaps over them.
        if (feet.Y > bounds.Center.Y) { return; }
        var middle = feet with { Y = bounds.Center.Y };
        var ahead = (player.Movement.Forward with { Y = 0 }).Normalized() * (length - girth);
        Touch(middle + ahead, ref step);
        Touch(middle, ref step);

        void Touch(Vector3 place, ref Vector3 step)
        {
            var way = BodyStick.WayFrom(body, place, out float othersGirth) with { Y = 0 };
            float gap = way.Length() - othersGirth - girth;
            if (gap >= softness) { return; }
            way = way.Normalized();
            float inward = -Vector3.Dot(step, way) * Math.Clamp(1 - (gap / softness), 0, 1);
            if (inward <= 0) { return; }
            step += way * (inward * (givesWay ? friendlyResistance : resistance));
            if (givesWay) { owner.Position -= way * (inward * friendlyResistance); }
        }
    }
}
