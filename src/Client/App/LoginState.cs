namespace Kazro.Client.App;

/// <summary>The title and the login.</summary>
public sealed class LoginState : IState
{
    public void OnEnter() { }
    public void Update() { }
    public void OnExit() { }
    public void OnOverlap() { }
    public void OnResume() { }
}
