using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>Something that the game explains by one or two pictures. The object's name is what it is asked for by.</summary>
public sealed class Hint : Component
{
    public required List<Sprite> Sprites { get; init; }

    public required LocalisedLabel HintLoc { get; init; }

    public string Term => HintLoc.Term;
}
