using System.Globalization;

namespace Engine;

/// <summary>
/// Reads .motion files, which define clips and the moves that use them.
/// <code>
/// Chop: biped .9 from Ready        a clip: its skeleton, its length in seconds, and the clip whose first pose it starts from
/// .35 armr -150,0,-20 chest 0,30,0 a pose: its time, then the joints that change; "arm" and "leg" move both sides
/// .45 armr -20,0,10 hard !Hit      "hard" or the name of an ease says how the joints move to this pose; !Name calls a method
/// .9 =Ready                        the first pose of another clip
///
/// moves biped:                     the usual moves of bipeds; "moves Zombie: like biped" copies them and changes some
/// 1,4 Idle gaits Walk,Run          TriggerNumber, ActionNumber and the clip; or the name of a trigger and the clip
/// 2,1 Chop by AttackSpeed
/// </code>
/// Options of a clip: loop, mirror (the second half repeats the first with left and right swapped), stride 1.2 (units walked per round).
/// "body x,y,z" shifts the whole figure, and "+joint" adds to the joint's current angles.
/// Options of a move: loop, stay (holds the last pose), gaits (clips for walking, from slow to fast), walks (the body may walk),
/// by PARAMETER (sets the speed), until PARAMETER (ends the move), then 1,4 (the next move), blend .3 (seconds of the transition),
/// entering METHOD (called at the start), leaving METHOD (called at the end).
/// A state can have another name than its clip: State=Clip.
/// </summary>
public static class MotionText
{
    static readonly Dictionary<(string frame, string name), Clip> Clips = [];

    public static Clip Get(string frame, string name) => Clips.TryGetValue((frame, name), out var clip)
        ? clip
        : throw new ArgumentException($"No .motion file has the clip \"{name}\" for a {frame}.");

    internal static void ReadAll(string folder)
    {
        Clips.Clear();
        Moveset.All.Clear();
        var moves = new List<Part>();
        foreach (string file in Directory.EnumerateFiles(folder, "*.motion", SearchOption.AllDirectories).Order())
        {
            foreach (var part in Split(file))
            {
                if (part.Lines[0].words[0] == "moves")
                    moves.Add(part);
                else
                    Try(part, ReadClip);
            }
        }
        // Moves are read last, because they use clips from all files. Those that copy other moves come at the very end.
        foreach (var part in moves.OrderBy(part => part.Lines[0].words.Contains("like")))
            Try(part, ReadMoves);
    }

    sealed class Part(string file)
    {
        public readonly string File = file;
        public readonly List<(int number, string[] words)> Lines = [];
        public int At;
    }

    static IEnumerable<Part> Split(string file)
    {
        Part? part = null;
        int number = 0;
        foreach (string raw in File.ReadLines(file))
        {
            number++;
            var words = raw.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            if (words.Length == 0)
                continue;
            if (words[0] == "moves" || words[0].EndsWith(':'))
            {
                if (part is not null)
                    yield return part;
                part = new(Path.GetFileName(file));
            }
            if (part is null)
                throw new ContentException($"{Path.GetFileName(file)}, line {number}: a clip begins with its name and a colon.");
            part.Lines.Add((number, words));
        }
        if (part is not null)
            yield return part;
    }

    static void Try(Part part, Action<Part> read)
    {
        try
        {
            read(part);
        }
        catch (Exception error) when (error is FormatException or ArgumentException or IndexOutOfRangeException or ContentException)
        {
            var (number, words) = part.Lines[part.At];
            throw new ContentException($"{part.File}, line {number}: {string.Join(' ', words)} ({error.Message})", error);
        }
    }

    // ------------------------------------------------------------ clips

    static void ReadClip(Part part)
    {
        var head = part.Lines[0].words;
        string name = head[0][..^1], frame = head[1];
        float length = Number(head[2]), stride = 0;
        bool loops = false, mirrored = false;
        var pose = new Pose();
        for (int i = 3; i < head.Length; i++)
        {
            switch (head[i])
            {
                case "loop":
                    loops = true;
                    break;
                case "mirror":
                    loops = mirrored = true;
                    break;
                case "stride":
                    stride = Number(head[++i]);
                    break;
                case "from":
                    Get(frame, head[++i]).Sample(0, pose);
                    break;
                default:
                    throw new FormatException($"\"{head[i]}\" says nothing about a clip");
            }
        }

        var keys = new List<(float time, Pose pose, Ease? ease)>();
        var events = new List<ClipEvent>();
        for (part.At = 1; part.At < part.Lines.Count; part.At++)
        {
            var words = part.Lines[part.At].words;
            float time = Number(words[0]);
            if (time > length || (keys.Count > 0 && time < keys[^1].time))
                throw new FormatException("moments follow each other and end with the clip");
            // A line that only has events adds no pose, unless it is the first line.
            if (!ReadMoment(frame, time, words, pose, events, out var ease) && keys.Count > 0)
                continue;
            var key = new Pose();
            key.Copy(pose);
            keys.Add((time, key, ease));
        }
        part.At = 0;
        if (keys.Count == 0)
            keys.Add((0, pose, null));
        if (mirrored)
        {
            foreach (var (time, first, ease) in keys.ToArray())
                keys.Add((time + length / 2, Mirrored(first), ease));
            foreach (var happening in events.ToArray())
                events.Add(happening with { Time = happening.Time + length / 2 });
        }
        if (!Clips.TryAdd((frame, name), new Clip(frame, name, length, loops, keys, events) { WrittenStride = stride }))
            throw new FormatException($"there is another {name} for a {frame}");
    }

    /// <summary>Reads one line of a clip into the pose and the events. Returns whether the line changes the pose.</summary>
    static bool ReadMoment(string frame, float time, string[] words, Pose pose, List<ClipEvent> events, out Ease? ease)
    {
        ease = null;
        bool poses = false;
        for (int i = 1; i < words.Length; i++)
        {
            if (words[i][0] == '!')
            {
                events.Add(new(time, words[i][1..]));
            }
            else if (words[i] == "hard")
            {
                ease = Ease.InQuad;
            }
            else if (Enum.TryParse<Ease>(words[i], out var named))
            {
                ease = named;
            }
            else
            {
                poses = true;
                if (words[i][0] == '=')
                    Get(frame, words[i][1..]).Sample(0, pose);
                else
                    Turn(pose, words[i], Model.Place(words[++i]));
            }
        }
        return poses;
    }

    static void Turn(Pose pose, string name, Vector3 angles)
    {
        bool adds = name[0] == '+';
        if (adds)
            name = name[1..];
        if (name == "body")
        {
            pose.Offset = adds ? pose.Offset + angles : angles;
            return;
        }
        var joints = Skeleton.Find(name);
        if (joints.Length == 0)
            throw new FormatException($"there is no joint called \"{name}\"");
        for (int i = 0; i < joints.Length; i++)
        {
            var own = joints.Length > 1 && i >= joints.Length / 2 ? angles * new Vector3(1, -1, -1) : angles;
            ref var turn = ref pose[(Joint)joints[i]];
            turn = adds ? turn + own : own;
        }
    }

    /// <summary>Returns the pose with left and right swapped.</summary>
    static Pose Mirrored(Pose pose)
    {
        var other = new Pose { Offset = pose.Offset * new Vector3(-1, 1, 1) };
        for (var joint = Joint.Hips; joint <= Joint.Tail; joint++)
        {
            // In the enum, ArmL follows ArmR, and so on for all arms and legs. Flipping the lowest bit therefore swaps the sides.
            var twin = joint is >= Joint.ArmR and <= Joint.ShinL ? (Joint)((int)joint ^ 1) : joint;
            other[twin] = pose[joint] * new Vector3(1, -1, -1);
        }
        return other;
    }

    // ------------------------------------------------------------ moves

    static void ReadMoves(Part part)
    {
        var head = part.Lines[0].words;
        string name = head[1].TrimEnd(':'), frame = name;
        var states = new List<MoveState>();
        for (int i = 2; i < head.Length; i++)
        {
            if (head[i] == "like")
            {
                var model = Moveset.Get(head[++i]);
                states.AddRange(model.States);
                frame = model.States[0].Clip.Frame;
            }
            else if (head[i] != "layered")
            {
                frame = head[i];
            }
        }
        for (part.At = 1; part.At < part.Lines.Count; part.At++)
        {
            var state = ReadMove(frame, part.Lines[part.At].words);
            int same = states.FindIndex(other => other.Trigger == state.Trigger && other.Numbers == state.Numbers);
            if (same >= 0)
                states[same] = state;
            else
                states.Add(state);
        }
        part.At = 0;
        Moveset.All[name] = new Moveset(name, states, head.Contains("layered"));
    }

    static MoveState ReadMove(string frame, string[] words)
    {
        bool numbered = words[0].Contains(',');
        string[] named = words[1].Split('=');
        var options = new Dictionary<string, string>();
        for (int i = 2; i < words.Length; i++)
        {
            if (words[i] is "loop" or "stay" or "walks")
                options[words[i]] = "";
            else if (words[i] is "gaits" or "by" or "until" or "then" or "blend" or "entering" or "leaving")
                options[words[i]] = words[++i];
            else
                throw new FormatException($"\"{words[i]}\" says nothing about a move");
        }
        var clip = Get(frame, named[^1]);
        Clip[] gaits = options.TryGetValue("gaits", out string? listed) ? [.. listed.Split(',').Select(gait => Get(frame, gait))] : [];
        return new()
        {
            Name = named[0],
            Numbers = numbered ? Pair(words[0]) : default,
            Trigger = numbered ? null : words[0],
            Clip = clip,
            Gaits = gaits,
            Loops = clip.Loops || options.ContainsKey("loop"),
            Stays = options.ContainsKey("stay"),
            AllowsMove = gaits.Length > 0 || options.ContainsKey("walks"),
            SpeedParameter = options.GetValueOrDefault("by"),
            Until = options.GetValueOrDefault("until"),
            Next = options.TryGetValue("then", out string? next) ? Pair(next) : null,
            Blend = options.TryGetValue("blend", out string? blend) ? Number(blend) : .18f,
            Entering = options.GetValueOrDefault("entering"),
            Leaving = options.GetValueOrDefault("leaving"),
        };
    }

    static (int, int) Pair(string text)
    {
        string[] numbers = text.Split(',');
        return (int.Parse(numbers[0], CultureInfo.InvariantCulture), int.Parse(numbers[1], CultureInfo.InvariantCulture));
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
