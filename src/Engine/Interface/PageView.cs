namespace Engine;

/// <summary>Makes a horizontal scroll view stop only at whole pages: the children of its content, from left to right.</summary>
public sealed class PageView : Component
{
    const float SnapSeconds = .08f, FlickSpeed = 250;

    int _page;
    bool _wasDragged;

    public ScrollView View { get; set; } = null!;

    /// <summary>Raised with the index of the new page.</summary>
    public Listeners<int> PageChanged { get; } = new();

    public int Page => _page;

    public int PageCount => View.Content.ChildCount;

    public void GoTo(int page, bool atOnce = false)
    {
        page = Math.Clamp(page, 0, Math.Max(0, PageCount - 1));
        bool changed = page != _page;
        _page = page;
        View.Velocity = default;
        if (atOnce && PageCount > 0)
        {
            Layout.ForceUpdate();
            View.Content.AnchoredPosition += new Vector2(Distance(page), 0);
        }
        if (changed)
            PageChanged.Raise(page, this);
    }

    protected override void LateFrame()
    {
        if (PageCount == 0)
            return;
        // The current page may have been removed.
        if (_page >= PageCount)
            GoTo(PageCount - 1);
        if (View.IsDragged)
        {
            _wasDragged = true;
            return;
        }
        if (_wasDragged)
        {
            _wasDragged = false;
            // A quick flick turns the page even if the current one is still the nearest.
            int nearest = Enumerable.Range(0, PageCount).MinBy(page => MathF.Abs(Distance(page)));
            float speed = View.Velocity.X;
            GoTo(nearest == _page && MathF.Abs(speed) > FlickSpeed ? _page - MathF.Sign(speed) : nearest);
        }
        float left = Distance(_page);
        View.Velocity = default;
        if (left != 0)
            View.Content.AnchoredPosition += new Vector2(MathF.Abs(left) < .2f ? left : left * (1 - MathF.Exp(-Clock.RealDelta / SnapSeconds)), 0);
    }

    /// <summary>Returns how far the content must move to the right until the page is in the middle.</summary>
    float Distance(int page)
    {
        var rect = (RectTransform)View.Content.GetChild(page);
        return View.Viewport.Area.Middle.X - View.Viewport.ToLocal(rect.Middle).X;
    }
}
