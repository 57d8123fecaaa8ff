using System.Linq;

namespace Shoalkin.Engine.Animation;

/// <summary>A number that the game and the states share. A bool is 0 or 1.</summary>
public readonly record struct Parameter(string Name, float Start)
{
    public static implicit operator Parameter(string name) => new(name, 0);

    public static implicit operator Parameter((string Name, float Start) row) => new(row.Name, row.Start);
}

/// <summary>
/// A clip laid over whatever state plays, such as the bend of a turning body. A parameter stands in for time: the clip
/// shows its beginning at one value and its end at another, and at 0 leaves the body as it is.
/// </summary>
public sealed record Overlay(string Parameter, float From, float To, AnimationClip Clip)
{
    internal float PhaseAt(float value) => Math.Clamp((value - From) / (To - From), 0, 1);
}

/// <summary>
/// What the bodies of one kind do and what leads from one thing to the next: data that all of them share. An
/// <see cref="Animator"/> is one body's way through it. The first state is the one to begin with.
/// </summary>
[OutlivesWorld]
public sealed class AnimationController
{
    /// <summary>In place of a state's name: the transition leads out of any, except to where the animator already is.</summary>
    public const string AnyState = "AnyState";

    /// <summary>Of the parameters' names. They are few, and asked for all the time.</summary>
    private readonly int[] parameterHashes;
    private readonly HashSet<int> missed = [];
    private readonly int firstTrigger;

    /// <param name="parameters">Floats, ints and bools, each with the value it starts with.</param>
    /// <param name="triggers">Each stays set until a transition has used it.</param>
    /// <param name="transitions">Tried in this order, those from any state before the state's own.</param>
    public AnimationController(
        string name,
        AnimationState[] states,
        Transition[]? transitions = null,
        Parameter[]? parameters = null,
        string[]? triggers = null,
        Overlay[]? overlays = null)
    {
        Name = name;
        States = states;
        parameters ??= [];
        triggers ??= [];

        firstTrigger = parameters.Length;
        StartValues = new double[parameters.Length + triggers.Length];
        parameterHashes = new int[StartValues.Length];
        for (int i = 0; i < StartValues.Length; i++)
        {
            var parameter = i < firstTrigger ? parameters[i] : triggers[i - firstTrigger];
            int hash = Animator.Hash(parameter.Name);
            if (parameterHashes.AsSpan().Contains(hash)) { throw new ArgumentException($"The controller \"{name}\" has two parameters \"{parameter.Name}\"."); }
            parameterHashes[i] = hash;
            StartValues[i] = parameter.Start;
        }
        for (int i = 0; i < states.Length; i++)
        {
            if (Find(states[i].NameHash) != states[i]) { throw new ArgumentException($"The controller \"{name}\" has two states \"{states[i].Name}\"."); }
            states[i].Join(this, i);
        }
        foreach (var transition in transitions ?? [])
        {
            transition.Join(this);
            (transition.From == AnyState ? FromAnyState : StateNamed(transition.From).Transitions).Add(transition);
        }
        Overlays = Array.ConvertAll(overlays ?? [], overlay => (Require(overlay.Parameter), overlay));
        foreach (var clip in Clips)
        {
            foreach (var (parameter, _, _) in clip.Writes)
            {
                Require(parameter);
                HasWrites = true;
            }
        }
    }

    public string Name { get; }

    public AnimationState[] States { get; }

    internal (int Parameter, Overlay Overlay)[] Overlays { get; }

    internal List<Transition> FromAnyState { get; } = [];

    internal double[] StartValues { get; }

    /// <summary>Some clips write parameters.</summary>
    internal bool HasWrites { get; }

    /// <summary>Prepares all movements.</summary>
    public void Prepare()
    {
        AnimationClip[] clips = [.. Clips.Distinct()];
        var told = ReadyMade.Get($"Movements of a {Name}", () => Array.ConvertAll(clips, static clip => clip.Tracks));
        for (int i = 0; i < clips.Length; i++) { clips[i].Tracks = told[i]; }
    }

    internal bool IsTrigger(int parameter) => parameter >= firstTrigger;

    internal IEnumerable<AnimationClip> Clips
    {
        get
        {
            foreach (var state in States)
            {
                foreach (var clip in state.Clips) { yield return clip; }
            }
            foreach (var (_, overlay) in Overlays) { yield return overlay.Clip; }
        }
    }

    internal AnimationState? Find(int nameHash)
    {
        foreach (var state in States)
        {
            if (state.NameHash == nameHash) { return state; }
        }
        return null;
    }

    internal AnimationState StateNamed(string state) =>
        Find(Animator.Hash(state)) ?? throw new ArgumentException($"The controller \"{Name}\" has no state \"{state}\".");

    /// <summary>The place of a parameter, or -1. The first miss of each is logged.</summary>
    internal int IndexOf(int hash, string? parameter = null)
    {
        int index = parameterHashes.AsSpan().IndexOf(hash);
        if (index >= 0) { return index; }
        if (missed.Add(hash)) { Log.Warning($"The controller \"{Name}\" has no parameter {parameter ?? $"with the hash {hash}"}."); }
        return -1;
    }

    /// <summary>The place of a parameter that a row of the controller names, or -1 where it names none.</summary>
    internal int Require(string? parameter)
    {
        if (parameter is null) { return -1; }
        int index = Array.IndexOf(parameterHashes, Animator.Hash(parameter));
        return index >= 0
            ? index
            : throw new ArgumentException($"The controller \"{Name}\" has no parameter \"{parameter}\".");
    }
}
