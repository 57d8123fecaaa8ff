namespace Shoalkin.Content;

/// <summary>One moment of a movement: a pose in the words in which one thinks of an animal.</summary>
internal readonly struct Puppet(Pose pose, BeastBuild build)
{
    private static readonly string[] tail = ["Tail", "TailMiddle", "TailEnd"];

    public Pose Pose => pose;

    /// <summary>Moves and turns the whole trunk.</summary>
    /// <param name="up">As a share of the animal's height, as is the way ahead.</param>
    /// <param name="pitch">Nose down.</param>
    public void Body(float up = 0, float ahead = 0, float pitch = 0, float yaw = 0, float roll = 0)
    {
        pose.Move("Body") += new Vector3(0, up, ahead) * build.Height;
        pose.Turn("Body") += new Vector3(pitch, yaw, roll);
    }

    /// <summary>Arches the back.</summary>
    public void Arch(float degrees)
    {
        pose.Turn("Hips").X -= degrees;
        pose.Turn("Chest").X += degrees * 0.6f;
        pose.Turn("Neck").X -= degrees * 0.6f;
    }

    /// <summary>Bends the whole spine to the right.</summary>
    public void Bend(float degrees)
    {
        pose.Turn("Chest").Y += degrees;
        pose.Turn("Hips").Y -= degrees;
    }

    /// <summary>Lowers the neck; the head goes on looking ahead.</summary>
    public void Neck(float down, float yaw = 0)
    {
        pose.Turn("Neck") += new Vector3(down, yaw, 0);
        pose.Turn("Head") += new Vector3(-down * 0.8f, yaw * 0.4f, 0);
    }

    /// <summary>Brings the mouth down, to the ground when it is as far as the build's reach.</summary>
    public void Bow(float degrees)
    {
        var (up, body, chest, neck, head, stretch) = BeastBuild.TurnsOf(degrees);
        Body(up, pitch: body);
        pose.Turn("Chest").X += chest;
        pose.Turn("Neck").X += neck;
        pose.Turn("Head").X += head;
        pose.Move("Head") += build.Neck * stretch;
    }

    public void Head(float down = 0, float yaw = 0, float roll = 0) => pose.Turn("Head") += new Vector3(down, yaw, roll);

    public void Jaw(float open) => pose.Turn("Jaw").X += open;

    /// <summary>Turns only the eyes, to the right.</summary>
    public void Look(float degrees)
    {
        pose.Turn("LeftEye").Y += degrees;
        pose.Turn("RightEye").Y += degrees;
    }

    /// <param name="part">0 for open eyes, 1 for closed ones.</param>
    public void Close(float part)
    {
        pose.Turn("LeftLid").X += build.Lid * part;
        pose.Turn("RightLid").X += build.Lid * part;
    }

    /// <param name="back">Degrees by which they lie back; less than 0 pricks them.</param>
    public void Ears(float back, float left = 0, float right = 0)
    {
        pose.Turn("LeftEar") += new Vector3(-back, -left, back * 0.4f);
        pose.Turn("RightEar") += new Vector3(-back, right, -back * 0.4f);
    }

    /// <param name="sway">To the right. The end follows a little later, which the caller tells by its turn.</param>
    public void Tail(float up, float sway = 0, float later = 0)
    {
        pose.Turn(tail[0]) += new Vector3(up, -sway, 0);
        pose.Turn(tail[1]) += new Vector3(up * 0.3f, -(sway + later) * 0.6f, 0);
        pose.Turn(tail[2]) += new Vector3(up * 0.15f, -later, 0);
    }

    /// <summary>Puts all feet to their places. To be called when the trunk has its own.</summary>
    public void Stand(in Foot leftFore, in Foot rightFore, in Foot leftHind, in Foot rightHind, float share = 1)
    {
        build.Footwork.Stand(pose, Footwork.LeftFore, leftFore, share);
        build.Footwork.Stand(pose, Footwork.RightFore, rightFore, share);
        build.Footwork.Stand(pose, Footwork.LeftHind, leftHind, share);
        build.Footwork.Stand(pose, Footwork.RightHind, rightHind, share);
    }

    public void Stand(in Foot fore = default, in Foot hind = default, float share = 1) => Stand(fore, fore, hind, hind, share);

    /// <summary>A place for a foot, as shares of the animal's height.</summary>
    public Foot Foot(float aside = 0, float up = 0, float ahead = 0, float heel = 0, float toes = 0) => new(new Vector3(aside, up, ahead) * build.Height, heel, toes);

    public void Loosen(string leg, float thigh, float shin, float foot, float roll, float share)
    {
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            string name = (side < 0 ? "Left" : "Right") + leg;
            pose.Turn(name) += new Vector3(thigh + (side * 6), 0, roll) * share;
            pose.Turn(name + "Shin").X += (shin + (side * 5)) * share;
            pose.Turn(name + "Foot").X += foot * share;
        }
    }
}
