namespace Kazro.Client.Presentation;

/// <summary>Keeps what only fingers need faint while the player has keys and a mouse.</summary>
public sealed class FaintForKeys : Component
{
    const float Faint = 0.5f;

    protected override void Update()
    {
        float alpha = KeyCap.IsByFinger ? 1 : Faint;
        if (GetComponent<Widget>() is { } widget && widget.Alpha != alpha) widget.Alpha = alpha;
    }
}
