using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Samples of 16 bits, compressed without loss. A wave mostly continues in the same direction, so only the changes of its slope are stored.
/// They are divided into groups, and each group uses only as many bits as its largest change needs. A stereo recording stores the average
/// of both ears and, separately, half their difference.
/// </summary>
public class Recording
{
    /// <summary>Number of samples in a page. Each page can be read without those before it.</summary>
    protected const int Page = 2048;

    /// <summary>Stored value of a sample at full loudness. Peaks can be nearly twice as high.</summary>
    const float FullLoudness = 1 << 14;

    const int Group = 32;

    /// <summary>Number of bits at the start of each group. They say how many bits each value of the group has.</summary>
    const int Heading = 5;

    /// <summary>Largest number of bits that a value can have.</summary>
    const int Widest = 18;

    readonly uint[][] _pages = [], _sides = [];

    /// <param name="sampleAt">Called once for each sample, in order. 1 is full loudness.</param>
    public Recording(int length, Func<int, float> sampleAt) : this(length)
    {
        _pages = NewPages();
        Span<short> page = stackalloc short[Page];
        for (int first = 0; first < length; first += Page)
        {
            for (int i = 0; i < Page; i++)
                page[i] = first + i < length ? Round(sampleAt(first + i)) : (short)0;
            _pages[first / Page] = Write(page);
        }
    }

    /// <param name="sampleAt">Called once for each sample, in order. X is the left ear, Y the right one.</param>
    public Recording(int length, Func<int, Vector2> sampleAt) : this(length)
    {
        (_pages, _sides) = (NewPages(), NewPages());
        Span<short> page = stackalloc short[Page], side = stackalloc short[Page];
        for (int first = 0; first < length; first += Page)
        {
            for (int i = 0; i < Page; i++)
                (page[i], side[i]) = Split(first + i < length ? sampleAt(first + i) : default);
            (_pages[first / Page], _sides[first / Page]) = (Write(page), Write(side));
        }
    }

    /// <summary>Creates a recording without samples, for subclasses that calculate their pages when they are read.</summary>
    protected Recording(int length) => Length = length;

    /// <summary>Number of samples.</summary>
    public int Length { get; }

    /// <summary>Memory used, in bytes.</summary>
    public long Bytes => _pages.Concat(_sides).Sum(static page => 4L * page.Length);

    /// <summary>
    /// Called when a reader opens this recording. Returns the recording to read: this one, or a new one that calculates the samples for
    /// this reader alone.
    /// </summary>
    protected virtual Recording Open() => this;

    /// <param name="sides">Half the difference between the left and the right ear.</param>
    protected virtual void Read(int page, Span<short> samples, Span<short> sides)
    {
        Read(_pages[page], samples);
        if (_sides.Length > 0)
            Read(_sides[page], sides);
        else
            sides.Clear();
    }

    /// <summary>Returns the average of both ears, and half their difference.</summary>
    protected static (short sample, short side) Split(Vector2 heard) => (Round((heard.X + heard.Y) / 2), Round((heard.X - heard.Y) / 2));

    static short Round(float sample) => short.CreateSaturating(MathF.Round(sample * FullLoudness));

    uint[][] NewPages() => new uint[(Length + Page - 1) / Page][];

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static uint[] Write(ReadOnlySpan<short> page)
    {
        Span<uint> words = stackalloc uint[(Page * Widest + Page / Group * Heading) / 32 + 2], bends = stackalloc uint[Group];
        int bit = 0, last = 0, slope = 0;
        for (int at = 0; at < Page;)
        {
            uint all = 0;
            for (int i = 0; i < Group; i++, at++)
            {
                int sample = page[at], bend = sample - last - slope;
                (slope, last) = (sample - last, sample);
                // The sign moves to the lowest bit, so that small negative values also need few bits.
                all |= bends[i] = (uint)(bend << 1 ^ bend >> 31);
            }
            int width = 32 - BitOperations.LeadingZeroCount(all);
            Put(words, ref bit, (uint)width, Heading);
            foreach (uint bend in bends)
                Put(words, ref bit, bend, width);
        }
        return words[..(bit / 32 + 2)].ToArray();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Read(uint[] words, Span<short> samples)
    {
        for (int at = 0, bit = 0, last = 0, slope = 0; at < Page;)
        {
            int width = Take(words, ref bit, Heading);
            for (int i = 0; i < Group; i++)
            {
                int bend = Take(words, ref bit, width);
                slope += bend >> 1 ^ -(bend & 1);
                samples[at++] = (short)(last += slope);
            }
        }
    }

    static void Put(Span<uint> words, ref int bit, uint value, int width)
    {
        ulong placed = (ulong)value << bit % 32;
        words[bit / 32] |= (uint)placed;
        words[bit / 32 + 1] |= (uint)(placed >> 32);
        bit += width;
    }

    static int Take(uint[] words, ref int bit, int width)
    {
        ulong placed = (words[bit / 32] | (ulong)words[bit / 32 + 1] << 32) >> bit % 32;
        bit += width;
        return (int)placed & (1 << width) - 1;
    }

    /// <summary>Reads recordings at any position, and fastest from front to back. Each thread needs its own reader.</summary>
    public sealed class Reader
    {
        readonly short[] _samples = new short[Page], _sides = new short[Page];
        Recording? _recording;
        int _page;

        /// <summary>Number of samples. 0 while no recording is open.</summary>
        public int Length => _recording?.Length ?? 0;

        /// <summary>The sample at this position: X for the left ear, Y for the right one. 1 is full loudness.</summary>
        public Vector2 this[int at]
        {
            get
            {
                if (at / Page != _page)
                    _recording!.Read(_page = at / Page, _samples, _sides);
                float sample = _samples[at % Page] / FullLoudness, side = _sides[at % Page] / FullLoudness;
                return new(sample + side, sample - side);
            }
        }

        public Reader Open(Recording? recording)
        {
            (_recording, _page) = (recording?.Open(), -1);
            return this;
        }
    }
}
