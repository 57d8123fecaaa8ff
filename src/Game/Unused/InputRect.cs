using Shoalkin.Engine.Interface;

/// <summary>An invisible rectangle that catches pointers.</summary>
public sealed class InputRect : Graphic
{
    public InputRect() => CatchesPointers = true;
}
