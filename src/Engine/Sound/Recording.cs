using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Mono samples of 16 bits, kept without loss in about a third of their room. A wave mostly goes on as it went, so only its bends are written
/// down, in as few bits as the largest of their group needs.
/// </summary>
public sealed class Recording
{
    /// <summary>Peaks may be twice as loud.</summary>
    const float FullLoudness = 1 << 14;

    /// <summary>Samples. A page can be read without those before it.</summary>
    const int Page = 2048, Group = 32;

    /// <summary>Bits that say how wide the bends of a group are, and the widest there can be.</summary>
    const int Heading = 5, Widest = 18;

    readonly uint[][] _pages;

    /// <param name="sampleAt">Is asked once for each, in order. 1 is full loudness.</param>
    public Recording(int length, Func<int, float> sampleAt)
    {
        (Length, _pages) = (length, new uint[(length + Page - 1) / Page][]);
        for (int page = 0; page < _pages.Length; page++)
            _pages[page] = Write(page * Page, sampleAt);
    }

    /// <summary>Samples.</summary>
    public int Length { get; }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    uint[] Write(int first, Func<int, float> sampleAt)
    {
        Span<uint> words = stackalloc uint[(Page * Widest + Page / Group * Heading) / 32 + 2], bends = stackalloc uint[Group];
        int bit = 0, last = 0, slope = 0;
        for (int at = first; at < first + Page;)
        {
            uint all = 0;
            for (int i = 0; i < Group; i++, at++)
            {
                int sample = at < Length ? short.CreateSaturating(MathF.Round(sampleAt(at) * FullLoudness)) : 0, bend = sample - last - slope;
                (slope, last) = (sample - last, sample);
                // The sign goes into the lowest bit, so that small bends are small numbers either way.
                all |= bends[i] = (uint)(bend << 1 ^ bend >> 31);
            }
            int width = 32 - BitOperations.LeadingZeroCount(all);
            Put(words, ref bit, (uint)width, Heading);
            foreach (uint bend in bends)
                Put(words, ref bit, bend, width);
        }
        return words[..(bit / 32 + 2)].ToArray();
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

    /// <summary>Reads one recording after another, at any place, and fastest from front to back. Each thread needs its own.</summary>
    public sealed class Reader
    {
        readonly short[] _samples = new short[Page];
        Recording? _recording;
        int _page;

        /// <summary>0 while nothing is open.</summary>
        public int Length => _recording?.Length ?? 0;

        /// <summary>1 is full loudness.</summary>
        public float this[int at]
        {
            get
            {
                if (at / Page != _page)
                    Turn(at / Page);
                return _samples[at % Page] / FullLoudness;
            }
        }

        public Reader Open(Recording? recording)
        {
            (_recording, _page) = (recording, -1);
            return this;
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void Turn(int page)
        {
            uint[] words = _recording!._pages[_page = page];
            for (int at = 0, bit = 0, last = 0, slope = 0; at < Page;)
            {
                int width = Take(words, ref bit, Heading);
                for (int i = 0; i < Group; i++)
                {
                    int bend = Take(words, ref bit, width);
                    slope += bend >> 1 ^ -(bend & 1);
                    _samples[at++] = (short)(last += slope);
                }
            }
        }
    }
}
