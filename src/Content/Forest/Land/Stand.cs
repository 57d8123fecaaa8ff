namespace Shoalkin.Content;

/// <summary>Where one shape of tree grows.</summary>
/// <param name="Likes">How well it does in each kind of wood, 0..1.</param>
/// <param name="Spacing">Metres between its places; not each of them is taken.</param>
/// <param name="Room">Metres around it that it leaves to no other tree with as much.</param>
internal sealed record Stand(Tree Tree, Woodland Likes, float Spacing, float Room, float Least, float Most);
