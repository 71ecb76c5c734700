using System.Collections;
using System.Reflection;

namespace Game.Tests;

/// <summary>
/// Names what a layout forgot: fields that hold nothing, and buttons that do nothing. A field that may stay empty says so with a question mark.
/// </summary>
public static class LayoutCheck
{
    static readonly NullabilityInfoContext Nullability = new();

    /// <summary>One line for each fault, below and including this object. Nothing needs to be active.</summary>
    public static List<string> Of(SceneObject top)
    {
        var faults = new List<string>();
        foreach (var component in top.GetAllInChildren<Component>(inactive: true))
        {
            if (component.GetType().Assembly != typeof(Component).Assembly)
                CheckFields(component, component, component.GetType().Name, faults);
            else if (component is Button { Clicked.IsEmpty: true } && !HasOtherWork(component.Object))
                faults.Add($"{component.Object.Path}: the button does nothing.");
        }
        return faults;
    }

    /// <summary>Whatever is seen and needs more room than it has, even in its smallest letters.</summary>
    public static List<string> CutOff(Component screen)
    {
        Layout.ForceUpdate();
        return [.. screen.GetAllInChildren<Label>()
            .Where(static label =>
                label.Text != "" && (label.Lines.Width > label.Rect.Width + 1 || label.Lines.Height > label.Rect.Height + 2))
            .Select(static label => $"{label.Object.Path}: {label.PlainText}")];
    }

    /// <summary>Some components give the button on their object its work only once the game runs.</summary>
    static bool HasOtherWork(SceneObject button) => button.GetAll<Component>().Exists(static one =>
        one is ItemCardUi or AdButton or BuyButton or ClosePanelButton or EquipmentSlotButton or IPointerClick and not (Button or ButtonOnClickSfx));

    static void CheckFields(Component owner, object holder, string name, List<string> faults)
    {
        for (var type = holder.GetType();
            type is not null && type.Assembly != typeof(Component).Assembly && type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
                Check(owner, field, field.GetValue(holder), $"{name}.{field.Name}", faults);
        }
    }

    static void Check(Component owner, FieldInfo field, object? value, string name, List<string> faults)
    {
        if (IsPart(field.FieldType))
        {
            if ((value as EngineObject) == null && Nullability.Create(field).ReadState != NullabilityState.Nullable)
                faults.Add($"{owner.Object.Path}: {name} is not set.");
            return;
        }
        var entry = field.FieldType.IsArray ? field.FieldType.GetElementType() : field.FieldType.GetInterface("IList`1")?.GetGenericArguments()[0];
        if (entry is null || value is not IList list)
            return;
        for (int i = 0; i < list.Count; i++)
        {
            if (IsPart(entry) && (list[i] as EngineObject) == null)
                faults.Add($"{owner.Object.Path}: {name}[{i}] is not set.");
            else if (list[i] is { } record && entry.DeclaringType?.IsInstanceOfType(owner) == true)
                CheckFields(owner, record, $"{name}[{i}]", faults);
        }
    }

    /// <summary>Things that only a layout can know. Definitions and numbers come from elsewhere.</summary>
    static bool IsPart(Type type) =>
        type.IsSubclassOf(typeof(EngineObject)) && !type.IsSubclassOf(typeof(DataAsset));
}
