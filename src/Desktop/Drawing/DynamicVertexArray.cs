using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// An array of vertices that takes them from another buffer, or from another place in it, each time it is drawn. A software
/// renderer treats such arrays in a way of its own from their fifth change on, for which it compiles every shader anew: in the
/// middle of play, where a picture then comes late. So it sees five changes before there is anything to draw.
/// </summary>
internal static class DynamicVertexArray
{
    private const int Changes = 5;

    public static uint Load()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        for (int i = 0; i < Changes; i++)
        {
            Rlgl.EnableVertexAttribute(0);
            Rlgl.DisableVertexAttribute(0);
            // Only those who are to draw look at it, were it nothing at all.
            Rlgl.DrawVertexArray(0, 0);
        }
        Rlgl.DisableVertexArray();
        return array;
    }
}
