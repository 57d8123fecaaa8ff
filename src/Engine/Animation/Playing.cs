namespace Shoalkin.Engine.Animation;

/// <summary>A state that an animator is in, and how far.</summary>
internal struct Playing(AnimationState state, double time, double[] values)
{
    public readonly AnimationState? State = state;

    /// <summary>In rounds.</summary>
    private double time = time;

    /// <summary>The clips are so much of a round ahead of the time.</summary>
    private readonly double offset = state.OffsetOf(values);

    /// <summary>The clips' events have been told up to here; a moment at the very beginning is still to come.</summary>
    private double told = time == 0 ? -1e-9 : time;

    public void Move(float seconds, double[] values)
    {
        if (State is null) { return; }
        // The bound keeps a state of boundless speed finite.
        time = Math.Clamp(time + (seconds * State.SpeedOf(values) / State.LengthOf(values)), -1e9, 1e9);
    }

    public readonly StateInfo Info(double[] values)
    {
        if (State is null) { return default; }
        float speed = State.SpeedOf(values);
        float length = State.LengthOf(values);
        // A state that stands still is as long as its clip.
        return new StateInfo(State, (float)time, speed == 0 ? length : length / MathF.Abs(speed), speed);
    }

    /// <param name="part">The state's part in the whole pose.</param>
    public readonly void Pose(Rig rig, double[] values, float part)
    {
        if (State is null || part <= 0) { return; }
        Span<float> weights = stackalloc float[State.Clips.Length];
        State.Weigh(values, weights);
        for (int i = 0; i < weights.Length; i++)
        {
            var clip = State.Clips[i];
            rig.Mix(clip, clip.Phase(time + offset), part * weights[i]);
        }
    }

    /// <summary>Writes the parameters that the clips hold. Where several write one, each counts by its part in the pose.</summary>
    /// <param name="written">For each parameter the parts that have been counted.</param>
    public readonly void Write(AnimationController controller, double[] values, float part, float[] written)
    {
        if (State is null || part <= 0) { return; }
        Span<float> weights = stackalloc float[State.Clips.Length];
        State.Weigh(values, weights);
        for (int i = 0; i < weights.Length; i++)
        {
            if (weights[i] <= 0) { continue; }
            var clip = State.Clips[i];
            foreach (var (_, hash, value) in clip.Writes)
            {
                int parameter = controller.IndexOf(hash);
                written[parameter] += part * weights[i];
                float share = part * weights[i] / written[parameter];
                values[parameter] += share * (value(clip.Phase(time + offset)) - values[parameter]);
            }
        }
    }

    /// <summary>Adds the names of the moments that have been passed since the last call. Of mixed clips the leading one counts.</summary>
    public void TakeEvents(double[] values, List<string> names)
    {
        double from = told + offset;
        told = time;
        if (State is null) { return; }
        var clip = State.LeadingClip(values);
        foreach (var (moment, name) in clip.Events)
        {
            for (int times = clip.Passes(moment, from, time + offset); times > 0; times--) { names.Add(name); }
        }
    }
}
