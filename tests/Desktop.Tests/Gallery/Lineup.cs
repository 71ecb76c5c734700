namespace Desktop.Tests;

/// <summary>
/// Places figures side by side in rows, and adds a camera that sees all of them. The width and height of a figure are measured when it is
/// added, in its current pose.
/// </summary>
sealed class Lineup(float width)
{
    const float Gap = .14f, Distance = 60, Above = 4;

    record struct Place(Transform Body, Vector3 Low, Vector3 High);

    readonly List<List<Place>> _rows = [];
    float _used;

    /// <summary>Adds figures that stay side by side. If the last row has no room for all of them, they begin a new row.</summary>
    public void Add(params Animator[] figures)
    {
        var places = figures.Select(Measure).ToList();
        float wide = places.Sum(WidthOf);
        if (_rows.Count == 0 || _used + wide > width)
        {
            _rows.Add([]);
            _used = 0;
        }
        _rows[^1].AddRange(places);
        _used += wide;
    }

    /// <summary>Adds a new row. Scales its figures to fill the row, but to at most <paramref name="largest"/> times their size.</summary>
    public void AddRow(float largest, params Animator[] figures)
    {
        var places = figures.Select(Measure).ToList();
        float size = MathF.Min(largest, (width - places.Count * Gap) / places.Sum(static place => place.High.X - place.Low.X));
        foreach (var place in places)
            place.Body.LocalScale *= size;
        _rows.Add([.. places.Select(place => new Place(place.Body, place.Low * size, place.High * size))]);
        _used = width;
    }

    /// <summary>Moves all figures to their places and adds the camera.</summary>
    public void Show()
    {
        float height = 0;
        foreach (var row in Enumerable.Reverse(_rows))
        {
            float ground = height - MathF.Min(0, row.Min(static place => place.Low.Y));
            // The free width of the row is shared out evenly among its figures.
            float free = MathF.Max(0, width - row.Sum(WidthOf)) / row.Count, x = -width / 2;
            foreach (var place in row)
            {
                place.Body.Position = new(x + (free + Gap) / 2 - place.Low.X, ground, 0);
                x += WidthOf(place) + free;
            }
            height = ground + row.Max(static place => place.High.Y) + Gap * 2;
        }
        var middle = new Vector3(0, height / 2, 0);
        var eye = new SceneObject("Camera") { Tag = "MainCamera" };
        eye.Transform.Position = middle + new Vector3(0, Above, Distance);
        eye.Transform.LookAt(middle);
        float seen = MathF.Max(height, width * GalleryWindow.Height / GalleryWindow.Width) * 1.02f;
        eye.Add<Camera>(camera => camera.FieldOfView = LensFor(seen, Distance));
    }

    static float WidthOf(Place place) => place.High.X - place.Low.X + Gap;

    static Place Measure(Animator figure)
    {
        // Merge the parts of a hero now, to measure them. Otherwise this would only happen at the end of the frame.
        figure.Get<Game.MeshCombiner>()?.Combine();
        var renderer = figure.GetInChildren<FigureRenderer>()!;
        var (shape, joints) = (renderer.Shape!, renderer.Joints);
        var body = figure.Transform.Parent ?? figure.Transform;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < shape.Corners.Count; i++)
        {
            var corner = Vector3.Transform(shape.Corners[i], joints[shape.Joints[i / 3]]) - body.Position;
            (low, high) = (Vector3.Min(low, corner), Vector3.Max(high, corner));
        }
        return new(body, low, high);
    }
}
