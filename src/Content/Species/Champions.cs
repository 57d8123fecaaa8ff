/*
 * Keeps a table from wild kinds to their champions, filled once when the type is first used. Age
 * makes each entry as a changed copy of its kind, with darker colours, new spikes and glowing
 * eyes, and the entry adds marks of its own. Of looks a kind up and gives back the kind itself
 * where the table has no entry; Cast relies on this, as it drops such kinds from its list of
 * champions by leaving out all that are wild.
 */
namespace Shoalkin.Content;

/// <summary>
/// The strongest of each wild kind: old, dark and scarred, with thorns and with marks that glow in the depth. They have
/// their kind's build, so a creature can become its champion without being built anew.
/// </summary>
[OutlivesWorld]
public static class Champions
{
    /// <summary>
    /// This colour and the next must stay above the table. Static fields are set in the order in
    /// which they are written, and the table's entries already use both; further down, they would
    /// still hold their default value and the scars and spikes would lose their colours without an
    /// error.
    /// </summary>
    private static readonly Color scar = Color.Hex(0xE8B7A6);
    private static readonly Color bone = Color.Hex(0xD9CDB4);

    /// <summary>
    /// Kinds are told apart by reference, not by what they contain, so a lookup needs the very
    /// object from WildKinds: a copy made using "with" finds nothing, even if all its values are
    /// equal. An entry written twice would not fail; the later one would replace the earlier. Age
    /// does not touch the marks on a shell, so the turtle adds a filter and a net to its own.
    /// </summary>
    private static readonly Dictionary<Species, Species> all = new(ReferenceEqualityComparer.Instance)
    {
        [WildKinds.Bannerfish] = Age(WildKinds.Bannerfish, 0x5A4A66, 0xFFD21F,
            [new(20, 30, 0, 4, 9, bone) { Lean = 30 }],
            Marks.Scar(scar, 0.9f, (34, 0.85f), (46, 0.45f)),
            Marks.Scar(scar, 0.7f, (40, 0.85f), (50, 0.55f))),

        [WildKinds.Turtle] = Age(WildKinds.Turtle, 0x6A6A72, 0x9BFF4A,
            [new(32, 84, 0, 6, 8, bone) { Lean = 40 }, new(36, 78, 0.27f, 4, 6.5f, bone) { Lean = 40 }]) with
        {
            ShellMarks = [.. WildKinds.Turtle.ShellMarks, Marks.Filter(Color.Hex(0x6E6A74)), Marks.Net(Marks.Glowing(0x9BFF4A, 0.9f), 14, 0.3f, 0.5f)],
        },

        [WildKinds.Triggerfish] = Age(WildKinds.Triggerfish, 0x6A5A62, 0xFF7A1E,
            [new(42, 58, 0, 4, 7, bone) { Lean = 40 }],
            Marks.Scar(scar, 0.9f, (34, 0.8f), (48, 0.4f)),
            Marks.Net(Marks.Glowing(0xFF7A1E, 0.85f), 7, 0.24f, 0.35f)),

        [WildKinds.Stingray] = Age(WildKinds.Stingray, 0x54506A, 0xFF4AC8,
            [new(63, 66, 0, 1, 12, bone) { Lean = 66 }, new(24, 50, 0, 6, 4, bone) { Lean = 50 }],
            Marks.Rosettes(Marks.Glowing(0xFF4AC8, 0.9f), 9, 0.34f, 0.5f)),

        [WildKinds.Barracuda] = Age(WildKinds.Barracuda, 0x5C6270, 0xFF5A2A,
            [new(24, 40, 0, 5, 4.5f, bone) { Lean = 55 }],
            Marks.Lines(Marks.Glowing(0xFF5A2A, 0.9f), 0.7f, 22, 96, 0.56f),
            Marks.Scar(scar, 0.6f, (19, 0.8f), (28, 0.3f))),

        [WildKinds.Anglerfish] = Age(WildKinds.Anglerfish, 0x8A7484, 0xFF5AE0,
            [new(26, 58, 0, 6, 7, bone) { Lean = 45 }],
            Marks.Scar(scar, 0.9f, (22, 0.85f), (36, 0.5f)),
            Marks.Lines(Marks.Glowing(0xFF5AE0, 0.9f), 1.2f, 26, 94, 0.3f, 0.66f)),

        [WildKinds.Moray] = Age(WildKinds.Moray, 0x6A5A50, 0xFFB01E,
            [new(12, 30, 0.1f, 6, 2.6f, bone) { Lean = 55 }],
            Marks.Net(Marks.Glowing(0xFF8A1E, 0.85f), 5, 0.22f, 0.25f, 0.8f),
            Marks.Scar(scar, 0.4f, (8, 0.85f), (12, 0.4f))),

        [WildKinds.Octopus] = Age(WildKinds.Octopus, 0x70607A, 0x4AE0FF,
            [new(66, 92, 0, 6, 5, bone) { Lean = 40 }],
            Marks.Scar(scar, 0.9f, (70, 0.85f), (84, 0.5f)),
            Marks.Rosettes(Marks.Glowing(0x3AC8FF, 0.9f), 9, 0.34f, 0.4f)),

        [WildKinds.Sawfish] = Age(WildKinds.Sawfish, 0x6A6058, 0x6AFFC0,
            [new(1.4f, 23, 0.5f, 13, 4.4f, bone) { Lean = 8 }, new(44, 53, 0, 4, 4, bone) { Lean = 55 }],
            Marks.Scar(scar, 0.8f, (40, 0.9f), (50, 0.5f)),
            Marks.Scar(scar, 0.6f, (58, 0.85f), (64, 0.5f)),
            Marks.Lines(Marks.Glowing(0x6AFFC0, 0.9f), 0.8f, 28, 98, 0.5f),
            Marks.Spots(Marks.Glowing(0x6AFFC0, 0.8f), 6, 0.14f, 0.6f)),

        [WildKinds.Shark] = Age(WildKinds.Shark, 0x4E5058, 0xFF2A2A,
            [new(50, 72, 0, 6, 3.6f, bone) { Lean = 58 }],
            Marks.Scar(scar, 0.8f, (9, 0.9f), (17, 0.5f)),
            Marks.Scar(scar, 0.7f, (29, 0.85f), (36, 0.45f)),
            Marks.Scar(scar, 0.7f, (32, 0.88f), (39, 0.48f)),
            Marks.Scar(scar, 0.7f, (35, 0.9f), (42, 0.5f)),
            Marks.Lines(Marks.Glowing(0xFF3A2A, 0.9f), 0.8f, 30, 98, 0.47f)),
    };

    /// <summary>The kind itself if it has none.</summary>
    public static Species Of(Species kind) => all.GetValueOrDefault(kind, kind);

    /// <param name="shade">What is left of the kind's colours.</param>
    /// <param name="ember">The light in its eyes.</param>
    private static Species Age(Species kind, uint shade, uint ember, Spikes[] spikes, params Mark[] marks)
    {
        // One filter serves the body and the fins, so both darken alike.
        var filter = Marks.Filter(Color.Hex(shade));
        // What is not named here stays as in the kind, which is itself left unchanged, since the
        // fins go into a new array. Marks keep their order: the kind's own, the filter, then those
        // of the champion. Spikes take the place of the kind's, so any it had must be given again.
        // The lid is held to 32 at most: a kind with 45 comes down to 32, one with 20 keeps it.
        return kind with
        {
            Id = kind.Id + " champion",
            Kin = kind,
            Marks = [.. kind.Marks, filter, .. marks],
            // Its lamp shines as brightly as any.
            Fins = Array.ConvertAll(kind.Fins, fin => fin.Bulb > 0 ? fin : fin with { Marks = [.. fin.Marks, filter, Marks.Torn], Below = fin.Below * Color.Hex(shade) }),
            Spikes = spikes,
            Eyes = kind.Eyes with { Iris = Color.Hex(ember), IrisEdge = Color.Hex(ember) * 0.7f, Pupil = 0.3f, Slit = 0.6f, Glow = 1, Lid = MathF.Min(kind.Eyes.Lid, 32), Scowl = 20 },
        };
    }
}
