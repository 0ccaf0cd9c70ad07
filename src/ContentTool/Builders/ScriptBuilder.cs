using Kazro.Client.App;
using Kazro.Client.Framework;
using Lua;

namespace Kazro.ContentTool;

/// <summary>Lua scripts, by their path with the ending. The combat formulas are scrambled with the build's key.</summary>
sealed class ScriptBuilder() : Builder("scripts", ".lua")
{
    const string Scrambled = "scripts/Combat/equation.lua", VersionFile = "GameVersion.xml";

    public override IEnumerable<Job> Jobs(List<SourceFile> files, List<SourceFile> all) =>
        files.Select(file => new Job(this, file.Path,
            file.Path == Scrambled
                ? [file, .. all.FindAll(static other => Path.GetFileName(other.Path) == VersionFile)]
                : [file]));

    public override void Build(Job job, Output output)
    {
        CheckSyntax(job.File);
        byte[] script = job.File.ReadBytes();
        if (job.File.Path == Scrambled)
        {
            string? key = job.Files.Count > 1 ? Element.Read(job.Files[1])[nameof(GameVersion.scriptKey)] : null;
            if (string.IsNullOrEmpty(key))
                throw new ContentFault(VersionFile, 0, "it needs a scriptKey: the combat formulas are scrambled with it");
            script = Misc.XorBuf(script, script.Length, key);
        }
        output.AddText(Below(job.File) + ".lua", script);
    }

    static void CheckSyntax(SourceFile file)
    {
        using LuaState lua = LuaState.Create();
        try { lua.Load(file.ReadText(), file.Name); }
        catch (LuaCompileException e) { throw new ContentFault(file.Path, e.Position.Line, e.MainMessage); }
    }
}
