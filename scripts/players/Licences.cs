using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>Writes a file that names each package of which something is published, with its licence. Fails if a licence is not known.</summary>
public sealed class WriteLicences : Task
{
    // The authors of FreeType and of the JPEG library, both in SkiaSharp, ask for their sentences.
    const string Introduction = """
        This game contains the work of others. Their licences, and the notices that came with their work, follow below.
        It is based in part on the work of the FreeType Team (https://freetype.org).
        It is based in part on the work of the Independent JPEG Group.
        """;

    const string Rule = "\n\n================================================================================\n\n";

    /// <summary>The published files, each at its current place.</summary>
    [Required] public ITaskItem[] Files { get; set; }

    /// <summary>Packages with incomplete data, each with its Licence and, unless its own notices name the holder, its Holder.</summary>
    [Required] public ITaskItem[] Corrections { get; set; }

    /// <summary>The folder with the text of each licence, by its short name.</summary>
    [Required] public string Texts { get; set; }

    [Required] public string Output { get; set; }

    public override bool Execute()
    {
        Package[] packages = [.. Files.Select(file => FolderOfPackage(file.GetMetadata("FullPath"))).OfType<string>().Distinct().Select(Read).OrderBy(package => package.Name)];
        string[] licences = [.. packages.SelectMany(package => package.Licences).Distinct().OrderBy(licence => licence)];
        foreach (Package package in packages.Where(package => package.Licences.Length == 0))
            Log.LogError($"{package.Name} does not name its licence. Look it up, and add it to the corrections.");
        foreach (string licence in licences.Where(licence => !File.Exists(PathOf(licence))))
            Log.LogError($"The text of the licence {licence} is missing in {Texts}.");
        if (Log.HasLoggedErrors) return false;

        IEnumerable<string> works = packages.Select(package => $"{package.Name}\n    {string.Join(" AND ", package.Licences)}: {package.Holder}");
        IEnumerable<string> texts = licences.Select(licence => $"{licence}\n\n{ReadText(PathOf(licence))}");
        IEnumerable<string> notices =
            from package in packages
            from file in Directory.GetFiles(package.Folder)
            where IsNotice(Path.GetFileName(file))
            group package.Name by ReadText(file) into packagesOfText
            select $"With {string.Join(", ", packagesOfText)}\n\n{packagesOfText.Key}";
        string list = $"{Introduction}\n\n{string.Join("\n", works)}";
        File.WriteAllText(Output, string.Join(Rule, [list, .. texts, .. notices]) + "\n");
        return true;
    }

    static string FolderOfPackage(string file)
    {
        string folder = Path.GetDirectoryName(file);
        while (folder != null && !File.Exists(DescriptionIn(folder))) folder = Path.GetDirectoryName(folder);
        return folder;
    }

    // A package is in "name/version". The folders above may not be readable for everybody, so none is listed.
    static string DescriptionIn(string folder) => Path.Combine(folder, Path.GetFileName(Path.GetDirectoryName(folder) ?? "") + ".nuspec");

    Package Read(string folder)
    {
        XElement about = XDocument.Load(DescriptionIn(folder)).Root.Elements().First();
        string id = Tell("id");
        ITaskItem correction = Corrections.FirstOrDefault(item => item.ItemSpec == id);
        bool isNamed = about.Elements().Any(element => element.Name.LocalName == "license" && (string)element.Attribute("type") == "expression");
        string licence = correction?.GetMetadata("Licence") ?? (isNamed ? Tell("license") : "");
        string upstream = Path.GetFileNameWithoutExtension(Tell("version"));
        string[] holders = [correction?.GetMetadata("Holder").Replace("{upstream}", upstream), HoldersIn(folder), Tell("copyright"), "© " + Tell("authors")];
        return new() { Folder = folder, Name = $"{id} {Tell("version")}", Holder = holders.First(holder => !string.IsNullOrEmpty(holder)), Licences = licence.Split([" AND "], StringSplitOptions.RemoveEmptyEntries) };

        string Tell(string name) => about.Elements().FirstOrDefault(element => element.Name.LocalName == name)?.Value;
    }

    // Reads the copyright lines of the package's own licence.
    static string HoldersIn(string folder)
    {
        IEnumerable<string> lines = Directory.GetFiles(folder, "LICENSE*").SelectMany(File.ReadLines).Select(line => line.Trim());
        return string.Join(", ", lines.Where(line => line.StartsWith("Copyright (c) ", StringComparison.OrdinalIgnoreCase)));
    }

    static bool IsNotice(string file) => new[] { "LICENSE", "THIRD-PARTY-NOTICES" }.Any(name => file.StartsWith(name, StringComparison.OrdinalIgnoreCase));

    static string ReadText(string file) => File.ReadAllText(file).Replace("\r", "").Trim('\n');

    string PathOf(string licence) => Path.Combine(Texts, licence + ".txt");

    sealed class Package
    {
        public string Folder, Name, Holder;
        public string[] Licences;
    }
}
