/*
 * Finds the fields and properties of a class that carry the save mark and gives them one way to be
 * read and written through reflection. SavedManagers calls Of once for each manager it keeps, then
 * uses Get when saving and Set when loading, with Name as the key in the data.
 */
using System.Linq;
using System.Reflection;

/// <summary>A field or property of a manager that is saved.</summary>
public sealed class SavedMember
{
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    /// <summary>
    /// Of passes in only fields and properties, so exactly one of the two casts succeeds and the
    /// other member stays null; Type, Get and Set rely on that.
    /// </summary>
    private SavedMember(MemberInfo member)
    {
        field = member as FieldInfo;
        property = member as PropertyInfo;
        Name = member.Name;
        Type = field?.FieldType ?? property!.PropertyType;
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>The fields as they are declared, then the properties that can be read and written.</summary>
    public static List<SavedMember> Of(Type type)
    {
        // Reflection leaves out private members declared by a base class, so a mark on one has no
        // effect. The marked fields of AdManagerBase are found for AdManager because they are
        // public.
        const BindingFlags members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var marked = new List<SavedMember>();
        foreach (var member in type.GetFields(members).Concat<MemberInfo>(type.GetProperties(members).Where(property => property.CanRead && property.CanWrite)))
        {
            if (!member.IsDefined(typeof(SaveAttribute))) { continue; }
            var saved = new SavedMember(member);
            if (SavedValue.IsKnown(saved.Type)) { marked.Add(saved); }
            else { Log.Error($"{type.Name}.{saved.Name} is marked as saved, but its type is none that a save can hold."); }
        }
        return marked;
    }

    public object? Get(object owner) => field is not null ? field.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (field is not null) { field.SetValue(owner, value); }
        else { property!.SetValue(owner, value); }
    }
}
