namespace Kazro.Client.Presentation;

/// <summary>The animated model of a character, monster or preview.</summary>
public class CommonModel : MotionBody;
