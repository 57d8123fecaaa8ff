/*
 * Turns the quads of a Painter into draw calls through Rlgl. Draw lets the painter paint, sends
 * new texels to a one-channel texture, uploads the vertices and then goes through the batches in
 * their order between Begin and End, which set up and take off the state of the card. Batches
 * without a picture use formShader and the field texture, the others pictureShader and a texture
 * out of the pictures. They share one vertex array and one index buffer, which the constructor
 * fills before TryOut runs the same path once.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Desktop;

/// <summary>Draws the interface over what is on the screen already.</summary>
public sealed unsafe class CanvasPicture : IDisposable
{
    // Numbers of vertices fit in two bytes.
    private const int QuadsAtOnce = 65536 / 4;

    /// <summary>A letter, and each kind of picture that there is in windows.</summary>
    private static readonly Texture?[] samples = [null, new(2, 2) { Repeats = false }, new(2, 2) { Repeats = false, HasMipMaps = false }];

    private readonly Painter painter = new();
    private readonly ShaderProgram formShader = new("canvas.vert", "canvas.frag");
    private readonly ShaderProgram pictureShader = new("canvas.vert", "canvas.frag", "PICTURE");
    private readonly StreamBuffer<CanvasVertex> vertices = new();
    private readonly GpuTextures pictures = new();
    private readonly uint array = DynamicVertexArray.Load();
    private readonly uint corners;
    private readonly uint fields;

    public CanvasPicture()
    {
        Rlgl.EnableVertexArray(array);
        ushort[] order = new ushort[QuadsAtOnce * 6];
        for (int i = 0; i < QuadsAtOnce; i++)
        {
            // Two triangles share the corners 0 and 2 of their quad: quad 1 becomes 4, 5, 6, 4, 6,
            // 7. The last quad, 16383, ends at vertex 65535, the highest number that a ushort
            // holds.
            int first = i * 4;
            ReadOnlySpan<int> steps = [0, 1, 2, 0, 2, 3];
            for (int j = 0; j < 6; j++)
            {
                order[(i * 6) + j] = (ushort)(first + steps[j]);
            }
        }
        fixed (ushort* start = order) { corners = Rlgl.LoadVertexBufferElement(start, order.Length * sizeof(ushort), false); }
        Rlgl.DisableVertexArray();

        // Only reserves the room; UploadFields fills it piece by piece.
        fields = Rlgl.LoadTexture(null, FieldAtlas.Width, FieldAtlas.Height, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.TextureParameters(fields, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(fields, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        TryOut();
    }

    public void Draw()
    {
        painter.Paint();
        // A frame without vertices also skips UploadFields, so what the atlas has added is not
        // cleaned away here before it was sent.
        if (painter.Vertices.Length == 0) { return; }
        UploadFields();
        // The list must have its new length first, since the span reaches only as far as the
        // count.
        CollectionsMarshal.SetCount(vertices.Items, painter.Vertices.Length);
        painter.Vertices.CopyTo(CollectionsMarshal.AsSpan(vertices.Items));
        vertices.Upload();

        Begin();
        for (int i = 0; i < painter.Batches.Count; i++)
        {
            Draw(painter.Batches[i]);
        }
        End();
        pictures.FreeUnused();
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(fields);
        Rlgl.UnloadVertexBuffer(corners);
        Rlgl.UnloadVertexArray(array);
        pictures.Dispose();
        vertices.Dispose();
        pictureShader.Dispose();
        formShader.Dispose();
    }

    /// <summary>
    /// Has the card make all that it needs while the world is still being built. The first portrait and the map come in the
    /// middle of play, and must not wait for it.
    /// </summary>
    private void TryOut()
    {
        // Four vertices are one quad, and the batches below all draw that quad 0.
        CollectionsMarshal.SetCount(vertices.Items, 4);
        vertices.Upload();
        Begin();
        foreach (var sample in samples) { Draw(new CanvasBatch(sample, 0, 1)); }
        End();
    }

    private void Begin()
    {
        // Sends off what Raylib has gathered but not yet drawn; otherwise it would be drawn later,
        // over the interface and with the state set here.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.EnableVertexArray(array);
    }

    private static void End()
    {
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Letters and shapes that were not seen before.</summary>
    private void UploadFields()
    {
        var added = painter.Atlas.Added;
        for (int i = 0; i < added.Count; i++)
        {
            var part = added[i];
            // Pinned, so that the garbage collector cannot move the texels while native code reads
            // them.
            fixed (byte* texels = part.Texels) { Rlgl.UpdateTexture(fields, part.X, part.Y, part.Width, part.Height, PixelFormat.UncompressedGrayscale, texels); }
        }
        painter.Atlas.Clean();
    }

    private void Draw(CanvasBatch batch)
    {
        var shader = batch.Picture is null ? formShader : pictureShader;
        shader.Use();
        shader.Set("screen", new Vector2(Screen.Width, Screen.Height));
        shader.Set("source", 0, batch.Picture is null ? fields : pictures.Of(batch.Picture).Id);
        int first = batch.FirstQuad;
        int left = batch.QuadCount;
        // The indices reach only 16384 quads, so a longer batch is drawn in pieces: 40000 quads
        // become 16384, 16384 and 7232, with StartAt moving on to the vertices 0, 65536 and
        // 131072.
        while (left > 0)
        {
            int count = Math.Min(left, QuadsAtOnce);
            StartAt(first * 4);
            Rlgl.DrawVertexArrayElements(0, count * 6, null);
            (first, left) = (first + count, left - count);
        }
    }

    /// <summary>Counts the vertices from here on.</summary>
    private void StartAt(int vertex)
    {
        // The attributes below refer to whichever vertex buffer is bound at that moment, so it has
        // to be bound before they are described.
        Rlgl.EnableVertexBuffer(vertices.Id);
        Rlgl.EnableVertexBufferElement(corners);
        // In the order of CanvasVertex: position, texture coordinate, colour, edge with sharpness.
        Describe(0, 2, Rlgl.FLOAT, 0);
        Describe(1, 2, Rlgl.FLOAT, 8);
        Describe(2, 4, Rlgl.UNSIGNED_BYTE, 16);
        Describe(3, 2, Rlgl.FLOAT, 20);

        void Describe(uint index, int parts, int type, int offset)
        {
            // The indices begin at 0 in each call, so the first vertex goes into the byte offset
            // instead. Bytes are normalised: a colour part of 255 reaches the shader as 1.
            Rlgl.SetVertexAttribute(index, parts, type, type == Rlgl.UNSIGNED_BYTE, sizeof(CanvasVertex), (vertex * sizeof(CanvasVertex)) + offset);
            Rlgl.EnableVertexAttribute(index);
        }
    }
}
