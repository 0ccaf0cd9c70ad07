/*
 * Checks the stack of StateManager by the calls its states receive. Each state notes its type name
 * with a sign: + for enter, . for update, - for exit, v for being covered and ^ for resuming. Did
 * clears the shared list, runs one action and returns the calls in order, so "Av B+" means that A
 * was covered and then B entered.
 */
namespace Kazro.Client.Tests.Framework;

public class StateTests
{
    /// <summary>
    /// Static because the manager builds the states from their types, so the test has no instance
    /// to hand a list to.
    /// </summary>
    static readonly List<string> Calls = [];

    abstract class State : IState
    {
        protected void Note(string what) => Calls.Add(GetType().Name + what);
        public virtual void OnEnter() => Note("+");
        public void Update() => Note(".");
        public void OnExit() => Note("-");
        public void OnOverlap() => Note("v");
        public void OnResume() => Note("^");
    }

    sealed class A : State;
    sealed class B : State;
    sealed class C : State;

    sealed class Fails : State
    {
        public override void OnEnter()
        {
            // Noted before the throw, so the failed attempt shows up in the list.
            base.OnEnter();
            throw new InvalidOperationException("no way in");
        }
    }

    static string Did(Action action)
    {
        Calls.Clear();
        action();
        return string.Join(' ', Calls);
    }

    [Fact]
    public void The_stack_tells_its_states_what_happens()
    {
        using TestGame game = new();
        StateManager states = Singleton<StateManager>.Get();
        Assert.Equal("A+", Did(states.ChangeState<A>));
        Assert.Equal("Av B+", Did(states.PushState<B>));
        // Pushing the state that is already on top does nothing.
        Assert.Equal("", Did(states.PushState<B>));
        Assert.Equal("Bv C+", Did(states.PushState<C>));
        // Covered states are updated too, from the top down.
        Assert.Equal("C. B. A.", Did(states.Update));
        Assert.Equal("C- B- A^", Did(() => states.PopToState<A>()));
        Assert.Equal("", Did(() => states.PopToState<A>()));
        // The lookup goes by the state's own type, so an interface that A implements finds
        // nothing.
        Assert.False(states.ContainState<IState>());
    }

    [Fact, Logs("Fails")]
    public void A_state_that_fails_to_enter_gives_way_to_the_old_one()
    {
        using TestGame game = new();
        StateManager states = Singleton<StateManager>.Get();
        states.ChangeState<A>();
        // A change exits A first, so after the failure A has to be entered anew. A push only
        // covers it, so there it resumes. The failed state gets no exit call in either case.
        Assert.Equal("A- Fails+ A+", Did(states.ChangeState<Fails>));
        Assert.Equal("Av Fails+ A^", Did(states.PushState<Fails>));
        Assert.IsType<A>(states.CurrentState());
        Assert.Contains("Change state", game.LogText);
        Assert.Contains("Change State Error.Fails with: no way in", game.LogText);
    }

    [Fact]
    public void All_states_are_popped_once_a_frame()
    {
        using TestGame game = new();
        StateManager states = Singleton<StateManager>.Get();
        states.ChangeState<A>();
        states.PushState<B>();
        Assert.Equal("B- A-", Did(states.PopAllState));
        states.ChangeState<C>();
        // A second pop in the same frame is ignored, even though C was entered in between; one
        // frame later it works.
        Assert.Equal("", Did(states.PopAllState));
        game.Frames();
        Assert.Equal("C-", Did(states.PopAllState));
    }
}
