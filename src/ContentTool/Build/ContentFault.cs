namespace Kazro.ContentTool;

/// <summary>Something wrong in a content file, at a line (0 for the file as a whole).</summary>
sealed class ContentFault(string file, int line, string reason)
    : Exception(line > 0 ? $"{file}({line}): {reason}" : $"{file}: {reason}");
