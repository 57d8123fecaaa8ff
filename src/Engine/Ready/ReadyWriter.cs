using System.IO;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine;

/// <summary>Writes down one thing with all that it consists of.</summary>
/// <param name="pictureNumber">Pictures are kept on their own: they are large, and several things may show the same.</param>
internal sealed class ReadyWriter(Func<Texture, int> pictureNumber)
{
    /// <summary>Before the number of a picture, before an object that is not known yet, and in place of none. All others are numbers of known ones.</summary>
    public const int Picture = -3, New = -2, None = -1;

    private readonly MemoryStream stream = new();
    private readonly Dictionary<object, int> known = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Type, int> types = [];

    public static byte[] Write(object thing, Func<Texture, int> pictureNumber)
    {
        var writer = new ReadyWriter(pictureNumber);
        writer.WriteObject(thing);
        return writer.stream.ToArray();
    }

    /// <summary>The picture itself, without its pixels.</summary>
    public static byte[] Write(Texture picture)
    {
        var writer = new ReadyWriter(static _ => throw new NotSupportedException("A picture in a picture."));
        writer.WriteFields(picture, Layout.Of(typeof(Texture)));
        return writer.stream.ToArray();
    }

    private void WriteObject(object? value)
    {
        if (value is null) { Write(None); }
        else if (value is Texture picture)
        {
            Write(Picture);
            Write(pictureNumber(picture));
        }
        else if (known.TryGetValue(value, out int number)) { Write(number); }
        else
        {
            known.Add(value, known.Count);
            Write(New);
            WriteType(value.GetType());
            if (value is string text) { WriteText(text); }
            else if (value is Array array) { WriteArray(array); }
            else { WriteFields(value, Layout.Of(value.GetType())); }
        }
    }

    private void WriteArray(Array array)
    {
        Write(array.Length);
        var element = array.GetType().GetElementType()!;
        if (element.IsValueType && Layout.Of(element).IsPlain) { stream.Write(Layout.BytesOf(array)); }
        else
        {
            foreach (object? value in array) { WriteValue(value, element); }
        }
    }

    private void WriteFields(object value, Layout layout)
    {
        foreach (var field in layout.Fields) { WriteValue(field.GetValue(value), field.FieldType); }
    }

    /// <param name="type">Of the place that holds the value.</param>
    private void WriteValue(object? value, Type type)
    {
        if (!type.IsValueType) { WriteObject(value); }
        else if (Layout.Of(type) is { IsPlain: false } layout) { WriteFields(value!, layout); }
        else
        {
            var alone = Array.CreateInstance(type, 1);
            alone.SetValue(value, 0);
            stream.Write(Layout.BytesOf(alone));
        }
    }

    private void WriteType(Type type)
    {
        if (types.TryGetValue(type, out int number))
        {
            Write(number);
            return;
        }
        Write(New);
        WriteText(type.AssemblyQualifiedName!);
        types.Add(type, types.Count);
    }

    private void WriteText(string text)
    {
        Write(text.Length);
        stream.Write(Layout.BytesOf(text.ToCharArray()));
    }

    private void Write(int number) => stream.Write(BitConverter.GetBytes(number));
}
