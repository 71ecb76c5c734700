namespace Game;

public static class ScrollRectExtensions
{
    /// <summary>Scrolls to a target at once.</summary>
    /// <param name="offsetX">How far to put the target's pivot left of the view's left edge. Ignored without horizontal scrolling.</param>
    /// <param name="offsetY">How far to put the target's pivot below the view's top edge. Ignored without vertical scrolling.</param>
    public static void SnapTo(this ScrollView scrollView, RectTransform target, float offsetX, float offsetY)
    {
        Layout.ForceUpdate();
        Vector3 content = scrollView.Transform.ToLocal(scrollView.Content.Position), wanted = scrollView.Transform.ToLocal(target.Position);
        scrollView.Velocity = default;
        scrollView.Content.AnchoredPosition = new(
            scrollView.Horizontal ? content.X - (wanted.X + offsetX) : 0,
            scrollView.Vertical ? content.Y - (wanted.Y + offsetY) : 0);
    }
}

/// <summary>Selects the tab of the section that a scroll view shows.</summary>
public sealed class ScrollToggleController : Component
{
    /// <summary>One section of the page: its tab, and the section's elements from top to bottom.</summary>
    public sealed class ScrollToggleData
    {
        public Toggle toggle;
        public List<RectTransform> rectTransforms = [];
        public Image image;
        public float startLocation, endLocation;

        public float StartLocation => startLocation;
        public float EndLocation => endLocation;
    }

    public ScrollView scrollRect;
    public List<ScrollToggleData> scrollToggles = [];

    protected override void Enabled()
    {
        // The places of the sections are only known after the layout of this frame.
        MyTools.Instance.WaitOneFrameToCallAction(UpgdateRectPositions);
        scrollRect.Changed.Add(ScrollRectValueChanged);
    }

    protected override void Disabled() => scrollRect.Changed.Remove(ScrollRectValueChanged);

    /// <summary>Measures again where each section begins and ends. Must be called after sections were rebuilt.</summary>
    public void UpgdateRectPositions()
    {
        RemoveDisabledUis();
        foreach (var section in scrollToggles)
        {
            if (section.rectTransforms.Count == 0)
                continue;
            section.startLocation = GetRectStartPosition(section.rectTransforms[0]);
            section.endLocation = GetRectEndPosition(section.rectTransforms[^1]);
        }
    }

    public void ScrollRectValueChanged(Vector2 position)
    {
        float at = scrollRect.Content.AnchoredPosition.Y, end = scrollRect.Content.Height - scrollRect.Object.Rect.Height;
        // Keeps the selected tab if the list is too short to scroll. At the end of the list, also keeps the last tab, because its section
        // may be too short to reach the line that selects it.
        if (end <= 0 || at > end - 1 && scrollToggles[^1].toggle.IsOn)
            return;
        foreach (var section in scrollToggles)
        {
            // At the very top, the first tab is selected, even if its section is empty.
            if (at < 1 ? section != scrollToggles[0] : at < section.startLocation || at > section.endLocation)
                continue;
            if (section.toggle.IsOn)
                return;
            section.toggle.SetSilently(true);
            foreach (var other in scrollToggles)
                other.image.IsEnabled = other == section;
        }
    }

    /// <summary>Removes inactive and destroyed elements from all sections. Elements that become active later aren't added again.</summary>
    public void RemoveDisabledUis()
    {
        foreach (var section in scrollToggles)
            section.rectTransforms.RemoveAll(static rect => !rect.Exists() || !rect.Object.ActiveInHierarchy);
    }

    public float GetRectStartPosition(RectTransform rect) => MathF.Abs(rect.AnchoredPosition.Y) - rect.Height / 2 - Lead;

    public float GetRectEndPosition(RectTransform rect) => MathF.Abs(rect.AnchoredPosition.Y) + rect.Height / 2 - Lead;

    /// <summary>Units from the top of the view to the line that a section must reach to select its tab.</summary>
    float Lead
    {
        get
        {
            var root = scrollRect.GetInParents<Canvas>(inactive: true)!.Root;
            float height = root.Object.Rect.SizeDelta.Y + 2 * scrollRect.Object.Rect.SizeDelta.Y;
            return height * .5f + height * .125f;
        }
    }
}
