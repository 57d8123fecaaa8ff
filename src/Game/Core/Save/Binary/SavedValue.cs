using System.Collections;
using System.Formats.Nrbf;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>
/// Makes values of saved members from what a file holds. The member says which type comes into being, never the file, and
/// only types that are known here do.
/// </summary>
public static class SavedValue
{
    /// <summary>More elements than any save has; a few damaged bytes can claim millions.</summary>
    private const int maxElements = 100_000;

    /// <summary>Whether members of this type can be saved.</summary>
    public static bool IsKnown(Type type) =>
        IsPlain(type) || type.IsEnum || type.IsDefined(typeof(SaveAttribute))
        || (type.IsGenericType && (IsCollection(type) || IsTuple(type)) && type.GenericTypeArguments.All(IsKnown));

    /// <param name="stored">A plain value, or a record of the file that stands for an object.</param>
    /// <param name="type">What the member takes.</param>
    /// <exception cref="InvalidDataException">The file holds something else.</exception>
    public static object Read(object? stored, Type type)
    {
        if (IsPlain(type) && stored?.GetType() == type && stored is not float.NaN and not float.PositiveInfinity and not float.NegativeInfinity) { return stored; }
        if (stored is not ClassRecord record) { throw Unfit(stored, type); }

        if (type.IsEnum) { return ReadEnum(record, type); }
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>)) { return ReadDictionary(record, type); }
        if (IsCollection(type)) { return Activator.CreateInstance(type, ReadElements(record, type))!; }
        if (IsTuple(type))
        {
            return Activator.CreateInstance(type, [.. type.GenericTypeArguments.Select((item, i) => Read(record.GetRawValue($"Item{i + 1}"), item))])!;
        }
        if (type.IsDefined(typeof(SaveAttribute))) { return ReadRecord(record, type); }
        throw Unfit(stored, type);
    }

    /// <summary>A value of a known type; a collection has something in it.</summary>
    public static object MakeSample(Type type)
    {
        if (type == typeof(string)) { return ""; }
        if (!IsCollection(type)) { return RuntimeHelpers.GetUninitializedObject(type); }
        object[] content = [.. type.GenericTypeArguments.Select(MakeSample)];
        if (content is [var key, var value])
        {
            var dictionary = (IDictionary)Activator.CreateInstance(type)!;
            dictionary.Add(key, value);
            return dictionary;
        }
        var elements = Array.CreateInstance(type.GenericTypeArguments[0], 1);
        elements.SetValue(content[0], 0);
        return Activator.CreateInstance(type, elements)!;
    }

    /// <summary>The entries of a dictionary record, in their order.</summary>
    public static IEnumerable<ClassRecord> ReadPairs(ClassRecord dictionary) =>
        ReadArray(dictionary, "KeyValuePairs", typeof(object)).Select(pair => pair as ClassRecord ?? throw Unfit(pair, typeof(KeyValuePair<,>)));

    private static object ReadEnum(ClassRecord record, Type type)
    {
        object number = record.GetRawValue("value__")!;
        if (number.GetType() != Enum.GetUnderlyingType(type) || !Enum.IsDefined(type, number)) { throw Unfit(number, type); }
        return Enum.ToObject(type, number);
    }

    /// <summary>Of a key that stands twice the last value counts.</summary>
    private static IDictionary ReadDictionary(ClassRecord record, Type type)
    {
        var arguments = type.GenericTypeArguments;
        var dictionary = (IDictionary)Activator.CreateInstance(type)!;
        foreach (var (key, value) in ReadAll(ReadPairs(record), pair => (Read(pair.GetRawValue("key"), arguments[0]), Read(pair.GetRawValue("value"), arguments[1]))))
        {
            dictionary[key] = value;
        }
        return dictionary;
    }

    /// <summary>The elements as an array from which the collection can be constructed.</summary>
    private static Array ReadElements(ClassRecord record, Type collection)
    {
        var shape = collection.GetGenericTypeDefinition();
        var element = collection.GenericTypeArguments[0];
        IEnumerable<object?> elements;
        if (shape == typeof(HashSet<>))
        {
            elements = ReadArray(record, "Elements", element);
        }
        else if (shape == typeof(Queue<>))
        {
            object?[] circle = ReadArray(record, "_array", element);
            int head = record.GetInt32("_head");
            elements = Enumerable.Range(0, Count(circle)).Select(i => circle[(head + i) % circle.Length]);
        }
        else
        {
            object?[] items = ReadArray(record, "_items", element);
            elements = items.Take(Count(items));
        }
        object[] read = [.. ReadAll(elements, stored => Read(stored, element))];
        var array = Array.CreateInstance(element, read.Length);
        read.CopyTo(array, 0);
        return array;

        // There may be room for more than there is.
        int Count(object?[] array) => record.GetInt32("_size") is var size && size >= 0 && size <= array.Length ? size : throw Unfit(size, collection);
    }

    /// <summary>An element that does not fit costs that element alone, unless none fits.</summary>
    private static List<TResult> ReadAll<TStored, TResult>(IEnumerable<TStored> elements, Func<TStored, TResult> read)
    {
        var results = new List<TResult>();
        InvalidDataException? fault = null;
        foreach (var element in elements)
        {
            try
            {
                results.Add(read(element));
            }
            catch (InvalidDataException exception)
            {
                fault = exception;
            }
        }
        return results.Count > 0 || fault is null ? results : throw fault;
    }

    private static object ReadRecord(ClassRecord record, Type type)
    {
        object made = Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
        {
            object? stored = record.HasMember(field.Name) ? record.GetRawValue(field.Name) : null;
            if (stored is not null) { field.SetValue(made, Read(stored, field.FieldType)); }
        }
        return made;
    }

    private static object?[] ReadArray(ClassRecord owner, string member, Type elementType)
    {
        // An empty dictionary or set may come without its array.
        var array = owner.HasMember(member) ? owner.GetArrayRecord(member) : null;
        if (array is null) { return []; }
        if (array.Rank != 1 || array.Lengths[0] > maxElements) { throw Unfit(array, typeof(Array)); }
        return array is SZArrayRecord<SerializationRecord> records
            ? records.GetArray()
            : [.. array.GetArray(elementType.MakeArrayType()).Cast<object?>()];
    }

    private static bool IsPlain(Type type) =>
        type == typeof(bool) || type == typeof(int) || type == typeof(float) || type == typeof(string) || type == typeof(DateTime);

    private static bool IsCollection(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() is var shape
        && (shape == typeof(List<>) || shape == typeof(HashSet<>) || shape == typeof(Queue<>) || shape == typeof(Dictionary<,>));

    private static bool IsTuple(Type type) => type.IsValueType && typeof(ITuple).IsAssignableFrom(type);

    private static InvalidDataException Unfit(object? stored, Type type) =>
        new($"{(stored as SerializationRecord)?.TypeName.FullName ?? stored ?? "nothing"} is no {type.Name}");
}
