public enum JoystickType : byte
{
    /// <summary>Stays in its place.</summary>
    Fixed = 0,

    /// <summary>Moves to where the touch begins.</summary>
    Mobile = 1,
}
