using System.Numerics;

namespace Kazro.Engine;

/// <summary>In what can be pressed: players with keys find the frame there, and Return presses it.</summary>
public sealed class FirstChoice : Component
{
    public enum Kind
    {
        /// <summary>What is to do next, or a question's safe answer: the frame goes there as soon as it appears.</summary>
        Next,
        /// <summary>A page's main button: the frame goes there when it has no other place.</summary>
        Main,
        /// <summary>Where there is no main button.</summary>
        Content,
        /// <summary>Where there is nothing else.</summary>
        WayOut,
    }

    public Kind kind;

    /// <summary>Since it appeared; from then on the player moves the frame.</summary>
    internal bool WasFramed;

    /// <summary>The frame has come there by itself, to a player who was using keys.</summary>
    public Action? Framed { get; set; }

    internal HitBox? Button => GetComponentAbove<HitBox>();

    protected override void OnEnabled() => WasFramed = false;

    /// <summary>What is to do next, if that has just come within reach.</summary>
    internal static FirstChoice? Appeared()
    {
        TypeIndex choices = TypeIndex.For<FirstChoice>.Index;
        for (int i = 0; i < choices.Count; i++)
        {
            if (choices[i] is not FirstChoice { IsRunning: true, kind: Kind.Next, WasFramed: false } choice) continue;
            if (choice.Button is not { IsInReach: true }) continue;
            choice.WasFramed = true;
            return choice;
        }
        return null;
    }

    /// <summary>A page's first choice: by its kind, then in the order of reading.</summary>
    internal static FirstChoice? Of(SceneObject page)
    {
        FirstChoice? first = null;
        float least = float.MaxValue;
        TypeIndex choices = TypeIndex.For<FirstChoice>.Index;
        for (int i = 0; i < choices.Count; i++)
        {
            if (choices[i] is not FirstChoice { IsRunning: true } choice || !choice.Transform.IsBelow(page.Transform)) continue;
            if (choice.Button is not { } button) continue;
            Vector2 at = button.Pixels.Center;
            float rank = (int)choice.kind * Arrows.OffScreen + at.X - at.Y * 3;
            // What a list has scrolled away comes after what it shows.
            if (button.GetComponentAbove<ScrollView>() is { } list && !list.Shows(button)) rank += Arrows.OffScreen / 2;
            if (rank >= least || !button.IsInReach) continue;
            least = rank;
            first = choice;
        }
        return first;
    }
}
