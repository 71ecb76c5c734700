namespace Game;

/// <summary>Clouds that close over the whole window from both sides, and open again. They block all taps on what lies behind.</summary>
public sealed class CloudCurtain : Component
{
    const float PuffSize = 330;

    static readonly Colour Mist = Colour.Hex(0xcfdcf6);

    static readonly Piece Puff = new("Puff",
        new Field(new(30, 30, 44, 16), 999, Colour.Hex(0x9fb0e4, .55f)) { Softness = 26 },
        new Field(new(30), 999, Colour.Hex(0xf6f8ff), Mist) { Softness = 5 });

    public Image mist;
    public List<RectTransform> banks = [];

    /// <summary>How far the clouds are closed: 0 is open, 1 is closed.</summary>
    float _cover;
    Tween? _moving;

    public static CloudCurtain Build()
    {
        var ui = Ui.Canvas("Cloud Curtain", order: 50);
        return ui.Screen<CloudCurtain>("Clouds", curtain =>
        {
            curtain.mist = ui.Picture(null, colour: Mist).Fill(new(-2000));
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                curtain.banks.Add(ui.Box("Bank", () => BuildBank(ui, side)).Fill());
        }, hidden: true);
    }

    /// <summary>Closes the clouds. Returns the given seconds, so that the caller can wait for the end.</summary>
    public float Close(float seconds)
    {
        Object.SetActive(true);
        Move(1, seconds * .94f).With(Ease.InQuad);
        return seconds;
    }

    /// <summary>Opens the clouds. Returns the given seconds, so that the caller can wait for the end.</summary>
    public float Open(float seconds)
    {
        Move(0, seconds * .8f).With(Ease.OutSine).OnComplete(() => Object.SetActive(false));
        return seconds;
    }

    Tween Move(float to, float seconds)
    {
        _moving?.Kill();
        mist.CatchesPointer = true;
        Show(_cover);
        return _moving = Tweens.To(() => _cover, Show, to, seconds).LivesWith(this);
    }

    void Show(float cover)
    {
        _cover = cover;
        mist.Opacity = Smooth(Math.Clamp(cover * 2 - 1, 0, 1));
        float away = (1 - cover) * (Input.ScreenSize.X / PhoneFrame.Scale / 2 + PuffSize * .8f);
        banks[0].AnchoredPosition = new(-away, 0);
        banks[1].AnchoredPosition = new(away, 0);
    }

    /// <summary>Builds the clouds of one side: a wall of mist with round puffs along its edge.</summary>
    static void BuildBank(Ui ui, int side)
    {
        const float Wall = 2000;
        ui.Picture(null, colour: Mist).At(Anchor.MiddleCenter, side * (Wall / 2 + 110), 0, Wall, Wall);
        // The last three rows of puffs are only visible in a wide window.
        ReadOnlySpan<(float, float, float)> rows =
        [
            (PuffSize * .52f, -15, 95), (PuffSize, 90, 150), (PuffSize * .6f, 210, 170),
            (PuffSize * .85f, 380, 190), (PuffSize * .6f, 500, 170), (PuffSize * .85f, 640, 190),
        ];
        foreach (var (size, away, apart) in rows)
        {
            for (float y = -520; y <= 520; y += apart)
            {
                var uneven = Jitter(At(y, side, away));
                float wide = size * (.85f + .15f * uneven.X);
                ui.Picture(Puff).At(Anchor.MiddleCenter, side * (away + 35 * uneven.Y), y + 30 * uneven.Z, wide, wide);
            }
        }
    }
}
