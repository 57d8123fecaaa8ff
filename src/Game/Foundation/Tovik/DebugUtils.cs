using System.Globalization;
using System.Reflection;
using System.Text;
using Newtonsoft.Json;

namespace Tovik;

/// <summary>Writes down what is inside any object, for developers to read.</summary>
public static class DebugUtils
{
    private const BindingFlags members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
    private const string indent = "   ";

    /// <summary>The object's members, their members, and so on, properties before fields.</summary>
    public static TreeNode<NodeData> ToTree(object objectToConvert)
    {
        var type = objectToConvert.GetType();
        var root = new TreeNode<NodeData>(new NodeData(objectToConvert, type.Name, type, 0));
        AddMembers(root);
        return root;
    }

    public static string ToJson(object objectToConvert)
    {
        var text = new StringBuilder();
        Write(ToTree(objectToConvert), text);
        return text.ToString();
    }

    /// <summary>Each component's type, followed by the fields that can be set from outside.</summary>
    public static string ToJson(SceneObject sceneObject)
    {
        var text = new StringBuilder();
        foreach (var component in sceneObject.Components)
        {
            var values = new Dictionary<string, string>();
            foreach (var field in component.GetType().GetFields())
            {
                if (!field.IsStatic) { values[field.Name] = TextOf(field.GetValue(component)); }
            }
            text.AppendLine(component.GetType().Name).AppendLine(JsonConvert.SerializeObject(values, Formatting.Indented));
        }
        return text.ToString();
    }

    /// <summary>The next of the node's siblings.</summary>
    public static TreeNode<NodeData>? GetNextNodeWithSameDepth(TreeNode<NodeData> node)
    {
        if (node.Parent is not { } parent) { return null; }
        for (int i = 0; i < parent.Children.Count - 1; i++)
        {
            if (parent.Children[i] == node) { return parent.Children[i + 1]; }
        }
        return null;
    }

    private static void AddMembers(TreeNode<NodeData> node)
    {
        if (!HasInside(node)) { return; }
        var (owner, depth) = (node.Data.obj!, node.Data.depth + 1);
        var type = owner.GetType();
        // Properties of components and delegates may do anything when they are read.
        bool areRead = type.BaseType != typeof(Component) && owner is not Delegate;
        foreach (var property in type.GetProperties(members))
        {
            if (!property.CanRead) { continue; }
            bool isRead = areRead && !property.IsDefined(typeof(ObsoleteAttribute));
            object? value = isRead ? Read(property, owner) : null;
            AddMembers(node.AddChild(new NodeData(value, property.Name, property.PropertyType, depth)));
        }
        foreach (var field in type.GetFields(members))
        {
            AddMembers(node.AddChild(new NodeData(field.GetValue(owner), field.Name, field.FieldType, depth)));
        }
    }

    /// <summary>Other things of the scene and descriptions of code lead everywhere, so they are only named.</summary>
    private static bool HasInside(TreeNode<NodeData> node)
    {
        if (!node.Data.obj.Exists() || node.Data.obj is string or Pointer || node.Data.obj.GetType().IsPrimitive) { return false; }
        if (node.IsRoot) { return true; }
        if (node.Data.obj is ILifetime or ICustomAttributeProvider) { return false; }
        var type = node.Data.obj.GetType();
        for (var ancestor = node.Parent; ancestor is { IsRoot: false }; ancestor = ancestor.Parent)
        {
            if (ancestor.Data.obj?.GetType() == type) { return false; }
        }
        return true;
    }

    private static object? Read(PropertyInfo property, object owner)
    {
        try
        {
            // Of a list, this is the first element.
            object[] indices = Array.ConvertAll(property.GetIndexParameters(), parameter => (object)parameter.Position);
            return property.GetValue(owner, indices);
        }
        catch (Exception exception) when (exception is TargetInvocationException or ArgumentException or NotSupportedException)
        {
            return null;
        }
    }

    private static void Write(TreeNode<NodeData> node, StringBuilder text)
    {
        var data = node.Data;
        text.Insert(text.Length, indent, data.depth).Append('"').Append(data.name).Append("\": ");
        if (node.IsLeaf) { text.Append('"').Append(TextOf(data.obj)).Append('"'); }
        else
        {
            var (open, close) = data.type.IsArray ? ('[', ']') : ('{', '}');
            text.AppendLine().Insert(text.Length, indent, data.depth).Append(open).AppendLine();
            foreach (var child in node.Children)
            {
                Write(child, text);
            }
            text.Insert(text.Length, indent, data.depth).Append(close);
        }
        text.AppendLine(GetNextNodeWithSameDepth(node) is null ? "" : ",");
    }

    private static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <param name="obj">The member's value.</param>
    /// <param name="name">The member's name; of the root, its type's.</param>
    /// <param name="type">As it is declared.</param>
    /// <param name="depth">0 for the root.</param>
    public sealed record NodeData(object? obj, string name, Type type, int depth);
}
