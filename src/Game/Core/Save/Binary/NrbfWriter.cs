/*
 * Turns a graph of dictionaries, collections and plain objects into one byte array, breadth first.
 * WriteAll puts the root in a queue and empties it: WriteObject and WriteArray write plain values,
 * strings and structs in place, while other objects are only referred to by id and join the queue.
 * One counter numbers objects, strings and libraries alike. MembersOf decides what an object
 * consists of, KindOf and CodeOf how a member is declared, and WriteValue and WritePrimitive must
 * follow that declaration exactly, because a reader finds its way by it alone.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>
/// Writes plain data in .NET's published binary format (MS-NRBF), laid out as the platform's own serializer did it, which
/// is gone: objects by their fields, dictionaries and sets by what is in them. An object that is met twice is written twice.
/// </summary>
public sealed class NrbfWriter
{
    /// <summary>
    /// Compared as text with what LibraryOf finds, so it must match the platform's attribute to the
    /// letter, or system types would be written with a library of their own.
    /// </summary>
    private const string systemLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    // Of a type's names in the file: looking at its attributes takes longer than all of the writing.
    [OutlivesWorld]
    private static readonly ConcurrentDictionary<Type, string> names = new(), libraryNames = new();

    private readonly MemoryStream stream = new();
    /// <summary>
    /// BinaryWriter's little-endian numbers and length-prefixed UTF-8 strings are just what the
    /// format asks for.
    /// </summary>
    private readonly BinaryWriter output;
    /// <summary>
    /// Objects that have an id and a reference to them but no record yet. The type is kept beside
    /// the value because an array's run-time type can differ from the declared one.
    /// </summary>
    private readonly Queue<(int Id, Type Type, object Value)> waiting = [];

    /// <summary>The first object of each type, which carries the names and types of the members for all that follow.</summary>
    private readonly Dictionary<Type, int> described = [];

    /// <summary>
    /// From a library's name to the id of its record.
    /// </summary>
    private readonly Dictionary<string, int> libraries = [];
    /// <summary>
    /// The first id given is 1. No two records of a file may share one, so each new id comes from
    /// incrementing this.
    /// </summary>
    private int lastId;

    private NrbfWriter() => output = new BinaryWriter(stream);

    /// <summary>
    /// The numbers go into the file as they stand, so they can't be renumbered.
    /// </summary>
    private enum Record : byte
    {
        Header = 0,
        ObjectAgain = 1,
        SystemObject = 4,
        Object = 5,
        Text = 6,
        Array = 7,
        Primitive = 8,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
        PrimitiveArray = 15,
        TextArray = 17,
    }

    /// <summary>What is said in advance of a member's or an element's type.</summary>
    private enum Kind : byte
    {
        Primitive = 0,
        Text = 1,
        Any = 2,
        SystemObject = 3,
        Object = 4,
        TextArray = 6,
        PrimitiveArray = 7,
    }

    public static byte[] Write(object root)
    {
        // Ids, described types and libraries hold for one file only, hence a new writer for each
        // call.
        var writer = new NrbfWriter();
        writer.WriteAll(root);
        return writer.stream.ToArray();
    }

    private void WriteAll(object root)
    {
        int rootId = Wait(root.GetType(), root);
        Begin(Record.Header, rootId);
        // Header id -1, then major version 1 and minor version 0, as the format prescribes.
        output.Write(-1);
        output.Write(1);
        output.Write(0);
        // Writing an object may add more to the queue, and the loop ends when nothing new turns
        // up. Nothing remembers which objects were met, so the graph must be free of cycles.
        while (waiting.TryDequeue(out var next))
        {
            if (next.Type.IsArray) { WriteArray(next.Id, next.Type.GetElementType()!, (IList)next.Value); }
            else { WriteObject(next.Id, next.Type, next.Value); }
        }
        output.Write((byte)Record.End);
    }

    private void WriteObject(int id, Type type, object value)
    {
        var members = MembersOf(type, value);
        if (described.TryGetValue(type, out int first))
        {
            // Names no members: if the type was first described by object 4, object 9 is written
            // as 1, 9, 4 and then its bare values. MembersOf must therefore give the same members
            // in the same order for every object of a type.
            Begin(Record.ObjectAgain, id);
            output.Write(first);
        }
        else
        {
            described.Add(type, id);
            Describe(id, type, members);
        }
        foreach (var member in members)
        {
            WriteValue(member.Type, member.Value);
        }
    }

    private void Describe(int id, Type type, List<Member> members)
    {
        // Library records can't stand inside a class record, so all that this one mentions are
        // written before it begins.
        NameLibrary(type);
        foreach (var member in members)
        {
            NameLibrary(member.Type);
        }
        bool isOfSystem = IsOfSystem(type);
        Begin(isOfSystem ? Record.SystemObject : Record.Object, id);
        output.Write(NameOf(type));
        output.Write(members.Count);
        foreach (var member in members)
        {
            output.Write(member.Name);
        }
        // The format wants all names, then all kinds, then all details, hence three loops instead
        // of one.
        foreach (var member in members)
        {
            output.Write((byte)KindOf(member.Type));
        }
        foreach (var member in members)
        {
            WriteDetails(member.Type);
        }
        // A system object has no library id; its record number already says where it belongs.
        if (!isOfSystem) { output.Write(libraries[LibraryOf(type)]); }
    }

    private void WriteArray(int id, Type elementType, IList elements)
    {
        // Elements of these types follow as bare bytes without a record each, so the code is given
        // once for the whole array.
        if (CodeOf(elementType) is { } code)
        {
            Begin(Record.PrimitiveArray, id);
            output.Write(elements.Count);
            output.Write(code);
        }
        else if (elementType == typeof(string))
        {
            Begin(Record.TextArray, id);
            output.Write(elements.Count);
        }
        else
        {
            NameLibrary(elementType);
            Begin(Record.Array, id);
            // One dimension that counts from 0.
            output.Write((byte)0);
            // The number of dimensions, then the length of the only one.
            output.Write(1);
            output.Write(elements.Count);
            output.Write((byte)KindOf(elementType));
            WriteDetails(elementType);
        }
        foreach (object? element in elements)
        {
            WriteValue(elementType, element);
        }
    }

    private void WriteValue(Type declared, object? value)
    {
        // The order of the cases matters. A member declared as plain has its code in the class
        // record and takes bare bytes, whereas the same value in a member declared as object needs
        // a record that brings its code along, as happens further down.
        if (CodeOf(declared) is not null)
        {
            WritePrimitive(value!);
        }
        else if (value is null)
        {
            output.Write((byte)Record.Null);
        }
        else if (value is string text)
        {
            Begin(Record.Text, ++lastId);
            output.Write(text);
        }
        else if (CodeOf(value.GetType()) is { } code)
        {
            output.Write((byte)Record.Primitive);
            output.Write(code);
            WritePrimitive(value);
        }
        else if (declared.IsValueType)
        {
            // A struct stands in place of a reference, with an id of its own, such as each
            // KeyValuePair in a dictionary's array.
            WriteObject(++lastId, declared, value);
        }
        else
        {
            // An array goes by its declared type, because Hashed collects elements in an object
            // array whatever they are. Anything else goes by its run-time type, which the
            // declaration may not tell.
            Begin(Record.Reference, Wait(declared.IsArray ? declared : value.GetType(), value));
        }
    }

    private void WritePrimitive(object value)
    {
        // Covers the same five types as CodeOf. A type added only there would write nothing here
        // and shift all that follows.
        switch (value)
        {
            case bool flag: output.Write(flag); break;
            case byte number: output.Write(number); break;
            case int number: output.Write(number); break;
            case float number: output.Write(number); break;
            // The clock's ticks, with what clock it was in the top two bits.
            case DateTime date: output.Write((ulong)date.Ticks | ((ulong)date.Kind << 62)); break;
        }
    }

    private void WriteDetails(Type type)
    {
        // Text, Any and TextArray add nothing, since the kind alone says everything about them.
        switch (KindOf(type))
        {
            case Kind.Primitive:
                output.Write(CodeOf(type)!.Value);
                break;
            case Kind.PrimitiveArray:
                output.Write(CodeOf(type.GetElementType()!)!.Value);
                break;
            case Kind.SystemObject:
                output.Write(NameOf(type));
                break;
            case Kind.Object:
                output.Write(NameOf(type));
                output.Write(libraries[LibraryOf(type)]);
                break;
        }
    }

    /// <summary>A library is introduced before the first record that mentions it.</summary>
    private void NameLibrary(Type type)
    {
        // Only types of kind Object refer to a library by id, and each library gets one record.
        if (KindOf(type) != Kind.Object || libraries.ContainsKey(LibraryOf(type))) { return; }
        libraries.Add(LibraryOf(type), ++lastId);
        Begin(Record.Library, lastId);
        output.Write(LibraryOf(type));
    }

    private void Begin(Record record, int id)
    {
        output.Write((byte)record);
        output.Write(id);
    }

    /// <summary>
    /// Gives out the id before the object is written, so that a reference can point to a record
    /// further on.
    /// </summary>
    private int Wait(Type type, object value)
    {
        waiting.Enqueue((++lastId, type, value));
        return lastId;
    }

    /// <summary>
    /// Type is the declared type, by which WriteValue chooses the form of the value.
    /// </summary>
    private readonly record struct Member(string Name, Type Type, object? Value);

    private static List<Member> MembersOf(Type type, object value)
    {
        var shape = type.IsGenericType ? type.GetGenericTypeDefinition() : null;
        if (shape == typeof(Dictionary<,>))
        {
            // A dictionary of three entries becomes Version 0, its comparer, HashSize 3 and an
            // array of three pairs. The pairs pass through the field loop below, which gives them
            // the names "key" and "value" that BinarySave and SavedValue ask for.
            return Hashed("HashSize", "KeyValuePairs", typeof(KeyValuePair<,>).MakeGenericType(type.GenericTypeArguments));
        }
        if (shape == typeof(HashSet<>)) { return Hashed("Capacity", "Elements", type.GenericTypeArguments[0]); }

        var members = new List<Member>();
        // Private fields of a base class are not among these, as reflection leaves them out.
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            members.Add(new Member(field.Name, field.FieldType, field.GetValue(value)));
        }
        return members;

        List<Member> Hashed(string size, string elements, Type elementType)
        {
            object?[] all = [.. ((IEnumerable)value).Cast<object?>()];
            object comparer = ComparerOf(type.GenericTypeArguments[0]);
            return
            [
                new Member("Version", typeof(int), 0),
                new Member("Comparer", comparer.GetType(), comparer),
                new Member(size, typeof(int), all.Length),
                new Member(elements, elementType.MakeArrayType(), all),
            ];
        }
    }

    /// <summary>The platform's default comparer of a key, under the name it had when the format was published.</summary>
    private static object ComparerOf(Type key)
    {
        // Enum keys have a comparer class of their own. The sibling only lends its generic type,
        // which is closed over the key; no constructor need run, since just the type and its
        // fields are written.
        object sibling = key.IsEnum ? EqualityComparer<DayOfWeek>.Default : EqualityComparer<int>.Default;
        return RuntimeHelpers.GetUninitializedObject(sibling.GetType().GetGenericTypeDefinition().MakeGenericType(key));
    }

    private static Kind KindOf(Type type)
    {
        // The special kinds come first, because string, object and their like would otherwise pass
        // for system objects. Enums have no code and end as objects with a value__ field.
        if (CodeOf(type) is not null) { return Kind.Primitive; }
        if (type == typeof(string)) { return Kind.Text; }
        if (type == typeof(object)) { return Kind.Any; }
        if (type == typeof(string[])) { return Kind.TextArray; }
        if (type.IsArray && CodeOf(type.GetElementType()!) is not null) { return Kind.PrimitiveArray; }
        return IsOfSystem(type) ? Kind.SystemObject : Kind.Object;
    }

    /// <summary>The format's number for a type whose values are written as bare bytes.</summary>
    private static byte? CodeOf(Type type) => type.IsEnum ? null : Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => 1,
        TypeCode.Byte => 2,
        TypeCode.Int32 => 8,
        TypeCode.Single => 11,
        TypeCode.DateTime => 13,
        _ => null,
    };

    /// <summary>
    /// FindName comes back here for element and argument types. ConcurrentDictionary runs the
    /// factory outside its locks, so the nesting can't block.
    /// </summary>
    private static string NameOf(Type type) => names.GetOrAdd(type, FindName);

    private static string FindName(Type type)
    {
        if (type.IsArray) { return NameOf(type.GetElementType()!) + "[]"; }
        if (!type.IsGenericType) { return type.FullName!; }
        var arguments = type.GenericTypeArguments.Select(argument => $"[{NameOf(argument)}, {LibraryOf(argument)}]");
        return $"{type.GetGenericTypeDefinition().FullName}[{string.Join(',', arguments)}]";
    }

    private static bool IsOfSystem(Type type) => LibraryOf(type) == systemLibrary;

    /// <summary>Where a type was when the format was published: the platform's have moved since.</summary>
    private static string LibraryOf(Type type) => libraryNames.GetOrAdd(type, FindLibrary);

    private static string FindLibrary(Type type)
    {
        // The attribute sits on the element type, never on the array.
        while (type.IsArray)
        {
            type = type.GetElementType()!;
        }
        // Without the attribute the assembly's simple name is used, so its version does not enter
        // the file.
        return type.GetCustomAttribute<TypeForwardedFromAttribute>()?.AssemblyFullName ?? type.Assembly.GetName().Name!;
    }
}
