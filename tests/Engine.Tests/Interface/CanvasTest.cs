using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests.Interface;

/// <summary>A test with a canvas of 1000 x 500 units on a screen of twice as many pixels.</summary>
public abstract class CanvasTest : WorldTest
{
    protected CanvasTest()
    {
        Screen.Resize(2000, 1000);
        Canvas = new SceneObject("canvas").Add(new Canvas { ReferenceResolution = new Vector2(1000, 500) });
    }

    protected Canvas Canvas { get; }

    /// <summary>A widget whose lower left corner is at a place of its parent, or else of the canvas.</summary>
    protected T Add<T>(string name, Rect place, Component? parent = null) where T : CanvasComponent, new()
    {
        var widget = new SceneObject(name, (parent ?? Canvas).Transform).Add<T>();
        widget.Rectangle.PinTo(Vector2.Zero, place.Min, place.Size);
        return widget;
    }
}
