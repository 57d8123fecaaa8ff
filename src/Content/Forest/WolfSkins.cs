using System.Linq;

namespace Shoalkin.Content;

/// <summary>The coats that the pack can wear. They look different, and nothing else.</summary>
internal static class WolfSkins
{
    /// <summary>Coins, in the order of the coats: each takes a few levels to gather, the last one until about level 25.</summary>
    private static readonly int[] prices = [0, 40, 80, 140, 220, 350, 550, 800];

    public static void Tune(SceneObject managers)
    {
        var catalogue = managers.FindInChildren<SkinManager_Legacy>()!.SceneObject;
        foreach (var (i, kind) in ForestKinds.Coats.Index())
        {
            // Everybody goes on in their own coat until another one is bought.
            bool isOwn = i == 0;
            catalogue.AddChild(kind.Id).Add(new Skin_Legacy
            {
                price = prices[i],
                isAcquiredByDefault = isOwn,
                material = isOwn ? null : new Lazy<Engine.Graphics.Material>(() => BeastLooks.Of(kind).Material),
            });
        }
    }
}
