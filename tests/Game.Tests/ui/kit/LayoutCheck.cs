using System.Collections;
using System.Reflection;

namespace Game.Tests;

/// <summary>
/// Finds what a layout has forgotten: fields that are null, and buttons
/// that do nothing. A field that may stay empty must have a nullable type.
/// </summary>
public static class LayoutCheck
{
    static readonly NullabilityInfoContext Nullability = new();

    /// <summary>Returns one line for each fault of this object and of everything below it. Inactive objects are checked, too.</summary>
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

    /// <summary>Returns all visible texts that don't fit into their place, even at their smallest size.</summary>
    public static List<string> CutOff(Component screen)
    {
        Layout.ForceUpdate();
        return [.. screen.GetAllInChildren<Label>()
            .Where(static label =>
                label.Text != "" && (label.Lines.Width > label.Rect.Width + 1 || label.Lines.Height > label.Rect.Height + 2))
            .Select(static label => $"{label.Object.Path}: {label.PlainText}")];
    }

    /// <summary>Whether another component uses the button. Some of them only add their click handler when the game runs.</summary>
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

    /// <summary>Whether a value of this type can only come from the layout. Definitions and numbers are set elsewhere.</summary>
    static bool IsPart(Type type) =>
        type.IsSubclassOf(typeof(EngineObject)) && !type.IsSubclassOf(typeof(DataAsset));
}
