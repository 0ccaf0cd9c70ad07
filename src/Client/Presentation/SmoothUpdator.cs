namespace Kazro.Client.Presentation;

/// <summary>Values that go smoothly from one to another.</summary>
public static class SmoothUpdator
{
    public static void Update() { }
}
