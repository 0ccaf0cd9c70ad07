namespace Kazro.ContentTool;

/// <summary>Looks whether templates are well formed. What they make, they make where they are used.</summary>
sealed class TemplateBuilder() : Builder("templates", ".xml")
{
    public override void Build(Job job, Output output) => new Templates().Add(Element.Read(job.File));
}
