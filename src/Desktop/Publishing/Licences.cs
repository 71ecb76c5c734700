#nullable enable
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// Build task that runs when the game is published. Collects the licences of all packages whose files belong to the published game. If a
/// package only names its licence, the text is taken from another package that contains it.
/// </summary>
public sealed class CollectLicences : Task
{
    /// <summary>Regular expressions for the text of a licence below its copyright line, by the name of the licence.</summary>
    static readonly Dictionary<string, string> Wordings = new()
    {
        ["MIT"] = @"Permission is hereby granted, free of charge,.*?DEALINGS\s+IN\s+THE\s+SOFTWARE\.",
        ["Zlib"] = @"This software is provided 'as-is'.*?from\s+any\s+source\s+distribution\.",
    };

    static readonly string[] Names = ["licen", "notice", "copying", "copyright", "ofl"];

    [Required]
    public string[] Files { get; set; } = [];

    /// <summary>Folder for the collected licences. If it exists, it is deleted first.</summary>
    [Required]
    public string Folder { get; set; } = "";

    public override bool Execute()
    {
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
        var packages = Files.GroupBy(PackageOf).Where(static package => package.Key is not null).ToArray();
        string[] known = [.. packages.SelectMany(static package => TextsOf(package.Key!)).Select(File.ReadAllText)];
        foreach (var package in packages)
            Collect(package.Key!, [.. package.Where(static file => file.EndsWith(".ttf", StringComparison.OrdinalIgnoreCase))], known);
        return !Log.HasLoggedErrors;
    }

    void Collect(string package, string[] fonts, string[] known)
    {
        var about = XDocument.Load(Directory.GetFiles(package, "*.nuspec")[0]).Descendants()
            .ToLookup(static it => it.Name.LocalName, static it => it.Value);
        string name = about["id"].First(), folder = Directory.CreateDirectory(Path.Combine(Folder, name)).FullName;
        string[] texts = TextsOf(package);
        foreach (string text in texts)
            File.Copy(text, Path.Combine(folder, Path.GetFileName(text)));
        if (fonts.Length > 0)
        {
            // The licence of a font is stored in the font file, and may differ from that of the package.
            var licences = fonts.Select(static font => LicenceIn(File.ReadAllBytes(font))).Distinct();
            File.WriteAllText(Path.Combine(folder, "FONTS.txt"), string.Join("\n", licences));
            return;
        }
        if (texts.Any(static text => Path.GetFileName(text).StartsWith("licen", StringComparison.OrdinalIgnoreCase)))
            return;
        string named = about["license"].FirstOrDefault() ?? "";
        if (!Wordings.TryGetValue(named, out string? pattern)
            || known.SelectMany(text => Regex.Matches(text, pattern, RegexOptions.Singleline).Cast<Match>())
                .OrderBy(static found => found.Length).FirstOrDefault() is not { } wording)
        {
            Log.LogError($"{name} is under the licence \"{named}\", and no package here has its text. Don't give it away without.");
            return;
        }
        File.WriteAllText(Path.Combine(folder, "LICENSE.txt"), $"""
            {name} {about["version"].First()}
            {about["copyright"].FirstOrDefault() ?? "By " + about["authors"].First()}
            {about["projectUrl"].FirstOrDefault()}

            The package names its licence, {named}, and brings no text. These are the words of that licence:

            {wording.Value}

            """);
    }

    /// <summary>Returns the folder of the package that contains a file, or null if the file is part of the game itself.</summary>
    static string? PackageOf(string file)
    {
        string? folder = Path.GetDirectoryName(file);
        while (folder is not null && !(Directory.Exists(folder) && Directory.EnumerateFiles(folder, "*.nuspec").Any()))
            folder = Path.GetDirectoryName(folder);
        return folder;
    }

    static string[] TextsOf(string package) =>
        [.. Directory.GetFiles(package).Where(static file => Names.Any(name => Path.GetFileName(file).ToLowerInvariant().Contains(name)))];

    /// <summary>Reads the copyright, the trademark, the licence and its web address from a font file.</summary>
    static string LicenceIn(byte[] font)
    {
        int Number(int at) => font[at] << 8 | font[at + 1];
        int entry = Enumerable.Range(0, Number(4)).Select(static i => 12 + 16 * i).First(at => Encoding.ASCII.GetString(font, at, 4) == "name");
        int table = Number(entry + 8) << 16 | Number(entry + 10), texts = table + Number(table + 4);
        const int Windows = 3;
        return string.Join("\n", Enumerable.Range(0, Number(table + 2)).Select(i => table + 6 + 12 * i)
            .Where(at => Number(at) == Windows && Number(at + 6) is 0 or 7 or 13 or 14)
            .Select(at => Encoding.BigEndianUnicode.GetString(font, texts + Number(at + 10), Number(at + 8)))) + "\n";
    }
}
