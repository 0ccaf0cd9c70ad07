namespace Kazro.Client.Framework;

/// <summary>A mode of the whole client, kept on the stack of <see cref="StateManager"/>.</summary>
public interface IState
{
    void OnEnter();
    /// <summary>Every frame while the state is anywhere in the stack. Must not change the stack.</summary>
    void Update();
    void OnExit();
    /// <summary>Another state is pushed over this one.</summary>
    void OnOverlap();
    /// <summary>The states above this one have left.</summary>
    void OnResume();
}
