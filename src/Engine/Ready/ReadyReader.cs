/*
 * Rebuilds an object with all it refers to by taking numbers, texts and raw values off the front
 * of one span. Each method has to take just as much as the writer put there, as nothing marks
 * where a value ends. Objects and types go by the order in which they first came up, so both lists
 * must grow as the writer's did.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine;

/// <summary>Reads what a <see cref="ReadyWriter"/> has written.</summary>
internal ref struct ReadyReader(ReadOnlySpan<byte> rest, Func<int, Texture> pictureOf)
{
    private readonly List<object> known = [];
    private readonly List<Type> types = [];
    private ReadOnlySpan<byte> rest = rest;

    /// <summary>What has not been read yet.</summary>
    public readonly ReadOnlySpan<byte> Rest => rest;

    public object? ReadObject()
    {
        int number = ReadNumber();
        // From 0 up it is an object read before; -1 is none, -3 a picture whose number follows,
        // and -2 a new object.
        if (number >= 0) { return known[number]; }
        if (number == ReadyWriter.None) { return null; }
        if (number == ReadyWriter.Picture) { return pictureOf(ReadNumber()); }

        var type = ReadType();
        if (type == typeof(string))
        {
            string text = ReadText();
            known.Add(text);
            return text;
        }
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, ReadNumber());
            known.Add(array);
            Fill(array);
            return array;
        }
        // No constructor runs: fields that Layout leaves out stay zero or null.
        object value = RuntimeHelpers.GetUninitializedObject(type);
        // Listed before its fields are read, so that something inside it can refer back to it.
        known.Add(value);
        ReadFields(value);
        return value;
    }

    public void ReadFields(object value)
    {
        foreach (var field in Layout.Of(value.GetType()).Fields) { field.SetValue(value, ReadValue(field.FieldType)); }
    }

    private void Fill(Array array)
    {
        var element = array.GetType().GetElementType()!;
        if (element.IsValueType && Layout.Of(element).IsPlain) { Take(Layout.BytesOf(array)); }
        else
        {
            for (int i = 0; i < array.Length; i++) { array.SetValue(ReadValue(element), i); }
        }
    }

    private object? ReadValue(Type type)
    {
        if (!type.IsValueType) { return ReadObject(); }
        if (Layout.Of(type).IsPlain)
        {
            var alone = Array.CreateInstance(type, 1);
            Take(Layout.BytesOf(alone));
            return alone.GetValue(0);
        }
        // Boxed, so that SetValue fills this very value and not a copy.
        object value = RuntimeHelpers.GetUninitializedObject(type);
        ReadFields(value);
        return value;
    }

    private Type ReadType()
    {
        int number = ReadNumber();
        if (number >= 0) { return types[number]; }
        types.Add(Type.GetType(ReadText(), throwOnError: true)!);
        return types[^1];
    }

    private string ReadText()
    {
        // The number counts characters of two bytes: 3 means that 6 bytes follow.
        char[] text = new char[ReadNumber()];
        Take(Layout.BytesOf(text));
        return new string(text);
    }

    private int ReadNumber()
    {
        int number = MemoryMarshal.Read<int>(rest);
        rest = rest[sizeof(int)..];
        return number;
    }

    private void Take(Span<byte> target)
    {
        rest[..target.Length].CopyTo(target);
        rest = rest[target.Length..];
    }
}
