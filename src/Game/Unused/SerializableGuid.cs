/// <summary>An identifier that is kept as text and used as a number.</summary>
public struct SerializableGuid(Guid guid) : IEquatable<SerializableGuid>
{
    private const int hashSalt = -1324198676;

    private Guid guid = guid;

    public static bool operator ==(SerializableGuid left, SerializableGuid right) => left.guid == right.guid;

    public static bool operator !=(SerializableGuid left, SerializableGuid right) => left.guid != right.guid;

    public static implicit operator SerializableGuid(Guid guid) => new(guid);

    public static implicit operator Guid(SerializableGuid guid) => guid.guid;

    /// <summary>
    /// Throws on null or on text that is not a Guid, although the conversion is implicit and shows
    /// no call.
    /// </summary>
    public static implicit operator SerializableGuid(string text) => new(Guid.Parse(text));

    public static implicit operator string(SerializableGuid guid) => guid.ToString();

    public readonly bool Equals(SerializableGuid other) => guid == other.guid;

    /// <summary>
    /// A boxed Guid or string is not equal, even with the same value, as the implicit conversions
    /// do not apply here.
    /// </summary>
    public override readonly bool Equals(object? obj) => obj is SerializableGuid other && Equals(other);

    /// <summary>
    /// The sum may overflow and wraps around; equal values still give equal hashes.
    /// </summary>
    public override readonly int GetHashCode() => unchecked(guid.GetHashCode() + hashSalt);

    public override readonly string ToString() => guid.ToString();
}
