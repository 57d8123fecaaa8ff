using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Shoalkin.Engine;

/// <summary>What the values of a type consist of, for writing them down and reading them again.</summary>
[OutlivesWorld]
internal sealed class Layout
{
    private const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, Layout> all = [];

    private Layout(Type type)
    {
        IsPlain = type.IsPrimitive || type.IsEnum;
        if (IsPlain || type.IsArray || type == typeof(string)) { return; }
        var fields = new List<FieldInfo>();
        for (var owner = type; owner is not null && owner != typeof(object) && owner != typeof(ValueType); owner = owner.BaseType)
        {
            // Only what is known to be no more than its fields. A dictionary, say, is sorted by numbers that are others at each start.
            bool isData = owner.Assembly != typeof(object).Assembly || owner.IsValueType || owner.Name == typeof(List<>).Name;
            if (!isData || owner.IsPointer || typeof(Delegate).IsAssignableFrom(owner)) { throw new NotSupportedException($"{type} cannot be kept."); }
            fields.AddRange(owner.GetFields(Own).Where(static field => !field.IsDefined(typeof(NonSerializedAttribute))));
        }
        Fields = [.. fields];
        IsPlain = type.IsValueType && Array.TrueForAll(Fields, static field => field.FieldType.IsValueType && Of(field.FieldType).IsPlain);
    }

    /// <summary>Nothing but numbers, which can be copied as they are.</summary>
    public bool IsPlain { get; }

    public FieldInfo[] Fields { get; } = [];

    public static Layout Of(Type type) => all.GetOrAdd(type, static type => new Layout(type));

    /// <summary>The numbers of a list whose elements are plain.</summary>
    public static Span<byte> BytesOf(Array plain) =>
        MemoryMarshal.CreateSpan(ref MemoryMarshal.GetArrayDataReference(plain), plain.Length * RuntimeHelpers.SizeOf(plain.GetType().GetElementType()!.TypeHandle));
}
