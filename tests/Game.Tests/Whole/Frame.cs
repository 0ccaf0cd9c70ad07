namespace Kazro.Game.Tests;

/// <summary>The frame that arrows move.</summary>
static class Frame
{
    static readonly (Key Key, Vector2 Way)[] Arrows =
        [(Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX), (Key.Up, Vector2.UnitY), (Key.Down, -Vector2.UnitY)];

    /// <summary>
    /// Moves it to what has that name, by no arrow twice from the same thing, and presses Return. A list may scroll meanwhile.
    /// </summary>
    /// <returns>False when it goes away before.</returns>
    public static bool PressFramed(this RealGame game, string name)
    {
        const int MostMoves = 60;
        HashSet<(SceneObject?, Key)> tried = [];
        for (int moves = 0; moves < MostMoves; moves++)
        {
            game.UntilFree(name);
            if (ScreenSearch.Find(name) is not [var seen, ..]) return false;
            Vector2 goal = game.MiddleOf(seen);
            SceneObject? at = Interface.Selected;
            if (at is not null && Interface.ObjectAt(goal) == at)
            {
                game.Press(Key.Enter);
                return true;
            }
            Vector2 way = goal - PlaceOf(at);
            Key key = Arrows.Where(arrow => !tried.Contains((at, arrow.Key)))
                .OrderByDescending(arrow => Vector2.Dot(arrow.Way, way)).Select(static arrow => arrow.Key).FirstOrDefault();
            if (!tried.Add((at, key))) break;
            game.Press(key);
            game.Frames(2);
        }
        string steps = string.Join(", ", tried.Select(static step => $"{step.Item1?.Name} {step.Item2}"));
        throw new Xunit.Sdk.XunitException(game.Explain($"the frame on {name}, by {steps}"));
    }

    static Vector2 PlaceOf(SceneObject? o) => o?.GetComponent<HitBox>() is { } box
        ? Interface.PixelsOf(box.Transform, new Rect(box.Center.X, box.Center.Y, 1, 1)).Center
        : default;
}
