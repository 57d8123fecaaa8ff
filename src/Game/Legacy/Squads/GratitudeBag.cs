/*
 * Carries a gift from an ally to the player as a bag in the world, and credits the resources at
 * the end. Send builds the object, whose constructor fixes the amounts, spawns the bag and queues
 * the stages of one tween sequence. Hang serves the growing and the waiting and keeps the starting
 * point up to date, from which Fly then moves the bag. Unpack closes both ways through the code,
 * with a bag or without.
 */
using Shoalkin.Engine.Graphics;

/// <summary>What an ally gives the player: it grows above the ally's head, waits there, and flies over.</summary>
public sealed class GratitudeBag
{
    private readonly Squad_Legacy squad;
    private readonly NPC_Legacy ally;
    private readonly SceneObject bag = null!;
    private readonly Renderer? renderer;
    private readonly Vector3 fullScale;
    private readonly Dictionary<ResourceType, int> resources;
    private readonly Action received;
    private readonly Sequence flight = new();

    /// <summary>Where it hangs before it flies.</summary>
    private Vector3 start;

    private GratitudeBag(Squad_Legacy squad, Action received)
    {
        (this.squad, this.received) = (squad, received);
        ally = squad.SquadMembers[0];
        resources = Purse.CalculateAmount([.. Tuning.GratitudeResources, .. Tuning.ExtraGratitude]);
        start = ally.Position + new Vector3(0, ally.NavAgentScaledHeight, 0);
        if (GratitudeSpawner.Instance is not { } spawner)
        {
            // Without a spawner there is no bag to show, but the player still gets everything. The
            // callback then runs before Send returns.
            Unpack();
            return;
        }

        var way = FollowedPlayer.Position - start;
        bag = spawner.Spawn(start, Angles.FromEuler(0, Angles.HeadingOf(way)));
        renderer = bag.FindInChildren<Renderer>();
        fullScale = spawner.BagScale;
        float delay = squad.SquadSpawnData.isSpawnedForSkirmish ? Tuning.gratitudeDelaySkirmish : Tuning.gratitudeDelayHungry;
        // While it appears, the scale follows the elapsed part: at 0.5 the bag has half its full
        // size.
        flight.Append(Tween.Run(Tuning.gratitudeAppearScaleTime, part => Hang(fullScale * part)))
            .Append(Tween.Run(delay, _ => Hang(fullScale)))
            .Append(Tween.Run(Purse.TransferTime, Fly))
            .BoundTo(bag)
            .Then(Unpack);
    }

    private static AllyManager Tuning => AllyManager.Required;

    private static ResourceManager_Legacy Purse => ResourceManager_Legacy.Required;

    /// <param name="squad">Whose first member gives it.</param>
    /// <param name="received">Called when the player has it.</param>
    public static void Send(Squad_Legacy squad, Action received) => _ = new GratitudeBag(squad, received);

    private void Hang(Vector3 scale)
    {
        Spin();
        bag.Transform.LocalScale = scale;
        // An ally that has left the world leaves its bag behind.
        if (squad.SquadMembers.Contains(ally))
        {
            // The scale was set just before, so the bounds already fit it and the bag rises as it
            // grows.
            float height = ally.NavAgentScaledHeight + (renderer?.WorldBounds.Extents.Y ?? 0);
            start = ally.Position + new Vector3(0, height, 0);
        }
        bag.Transform.Position = start;
    }

    private void Fly(float part)
    {
        if (Tuning.gratitudeRotateOnFly) { Spin(); }
        // The target is read anew each frame, so the bag follows a moving player. With no player
        // in the world it ends where it started.
        var end = PlayerSpawner_Legacy.IsPlayerSpawned ? FollowedPlayer.Position : start;
        var (place, size) = Purse.GetTransferPose(start, end, part);
        bag.Transform.Position = place;
        bag.Transform.LocalScale = fullScale * size;
        // Close enough counts as arrived, so the rest of the flight time is skipped.
        if ((place - end).IsShorter(Purse.TransferEndDistance)) { flight.Complete(); }
    }

    /// <summary>
    /// Scaled by frame time to turn equally fast at any frame rate: a speed of 90 adds 1.8 in a
    /// frame of 0.02 seconds.
    /// </summary>
    private void Spin() => bag.Transform.Rotation *= Angles.FromEuler(0, Tuning.gratitudeRotateSpeed * Time.Delta);

    private void Unpack()
    {
        // The resources are credited before the callback, so the receiver already finds them in
        // the purse.
        if (bag.Exists()) { GratitudeSpawner.Required.Unspawn(bag); }
        Purse.AddResources(resources, ResourceOrigin.Gratitude);
        received();
    }
}
