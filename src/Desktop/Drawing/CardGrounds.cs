/*
 * Ties terrains to their CardGround; a terrain's version stays 0, and destroying it releases it.
 */
namespace Shoalkin.Desktop.Drawing;

internal sealed class CardGrounds : CardCopies<Terrain, CardGround>
{
    protected override int VersionOf(Terrain source) => 0;

    protected override bool IsReleased(Terrain source) => source.IsDestroyed;

    protected override void Upload(Terrain source, CardGround copy) => copy.Take(source);
}
