using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

/// <summary>Sees what the player would see of its pack, frame by frame, and counts what it would not like.</summary>
internal sealed class PackWatch
{
    /// <summary>Metres in one frame that are no step any more.</summary>
    private const float Leap = 2;

    /// <summary>Metres from which nobody makes out a wolf between the trees.</summary>
    private const float Sight = 60;

    private readonly Dictionary<FamilyMember, (Vector3 Place, bool IsSeen, bool IsShown)> last = [];
    private int runs;
    private int inTheWay;
    private int beforeTheEye;
    private int inHeaps;

    /// <summary>Who came into the picture or left it from one moment to the next.</summary>
    public List<string> Apparitions { get; } = [];

    /// <summary>Part of the time on the move in which somebody is right before the wolf's paws.</summary>
    public float InTheWay => (float)inTheWay / runs;

    /// <summary>The same for somebody who hides the wolf from the eye.</summary>
    public float BeforeTheEye => (float)beforeTheEye / runs;

    /// <summary>The same for somebody who wades through a heap.</summary>
    public float InHeaps => (float)inHeaps / runs;

    private static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <summary>To be called before each frame.</summary>
    public void Look()
    {
        bool runsNow = Wolf.Movement.CurForwardMoveSpeed > 1;
        if (runsNow) { runs++; }
        foreach (var member in FamilySpawner_Legacy.Required.SpawnedFamily)
        {
            var place = member.Position;
            bool isSeen = IsSeen(member);
            bool isShown = member.MeshRenderer.Enabled;
            if (last.TryGetValue(member, out var before) && (isSeen || before.IsSeen) && (isShown != before.IsShown || (place - before.Place).IsLonger(Leap)))
            {
                Apparitions.Add($"{member.SaveData.schemeId} in {member.StateController.CurStateId} after {Time.Now:0} s");
            }
            last[member] = (place, isSeen, isShown);
            if (!runsNow || !isShown) { continue; }
            var way = place - Wolf.Transform.Position;
            // Whoever fights stands where its opponent is.
            bool fights = member.StateController.CurStateId == FamilyMemberState.Id.Combat;
            if (!fights && way.IsShorter(1.6f) && Vector3.Dot(way.Normalized(), Vector3.Transform(Vector3.UnitZ, Wolf.Movement.Rotation)) > 0.7f) { inTheWay++; }
            if (Hides(member)) { beforeTheEye++; }
            if (HeapSpawner.Required.SpawnDatas.Any(heap => ((heap.spawnPosition - place) with { Y = 0 }).IsShorter(0.5f))) { inHeaps++; }
        }
    }

    /// <summary>Somebody was put elsewhere by the test.</summary>
    public void Forget(FamilyMember member) => last.Remove(member);

    private static Vector3 MiddleOf(FamilyMember member) => member.Position + new Vector3(0, 0.5f * member.Transform.Scale.Y, 0);

    private static bool IsInPicture(FamilyMember member)
    {
        var seen = Camera.Main!.WorldToScreen(MiddleOf(member));
        return seen.Z > 0 && seen.X > 0 && seen.X < Screen.Width && seen.Y > 0 && seen.Y < Screen.Height;
    }

    private static bool IsSeen(FamilyMember member)
    {
        if (!member.MeshRenderer.Enabled || !IsInPicture(member)) { return false; }
        var (eye, way) = (Camera.Main!.Transform.Position, MiddleOf(member) - Camera.Main.Transform.Position);
        return way.IsShorter(Sight) && !Physics.CastRay(eye, way.Normalized(), MathF.Max(way.Length() - 0.5f, 0), PlayerManager_Legacy.Required.ColliderLayerMask, out _);
    }

    /// <summary>Its body lies on the line from the eye to the wolf.</summary>
    private static bool Hides(FamilyMember member)
    {
        var eye = Camera.Main!.Transform.Position;
        var line = Wolf.Transform.Position + new Vector3(0, 0.7f, 0) - eye;
        var way = MiddleOf(member) - eye;
        float along = Vector3.Dot(way, line.Normalized());
        return along > 0 && along < line.Length() - 0.6f && (way - (line.Normalized() * along)).IsShorter(0.45f * member.Transform.Scale.Y);
    }
}
