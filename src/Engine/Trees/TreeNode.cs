namespace Kazro.Engine;

/// <summary>A node of a tree. What it has to remember between ticks stands in the run.</summary>
abstract class TreeNode
{
    public abstract TreeStatus Tick(TreeRun run);
}

/// <summary>One after the other until one fails; resumes at the child that is running.</summary>
sealed class SequenceNode(TreeNode[] children, int place) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        while (run.Places[place] < children.Length)
        {
            TreeStatus status = children[run.Places[place]].Tick(run);
            if (status == TreeStatus.Running) return status;
            if (status != TreeStatus.Success) { run.Places[place] = 0; return TreeStatus.Failure; }
            run.Places[place]++;
        }
        run.Places[place] = 0;
        return TreeStatus.Success;
    }
}

/// <summary>One after the other until one succeeds; resumes at the child that is running.</summary>
sealed class SelectNode(TreeNode[] children, int place) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        while (run.Places[place] < children.Length)
        {
            TreeStatus status = children[run.Places[place]].Tick(run);
            if (status == TreeStatus.Running) return status;
            if (status == TreeStatus.Success) { run.Places[place] = 0; return status; }
            run.Places[place]++;
        }
        run.Places[place] = 0;
        return TreeStatus.Failure;
    }
}

/// <summary>
/// Runs the first child as a question, then the second or the third, which keeps running without being asked again.
/// </summary>
sealed class IfNode(TreeNode question, TreeNode then, TreeNode? otherwise, int place) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        if (run.Places[place] == 0)
        {
            TreeStatus answer = question.Tick(run);
            if (answer == TreeStatus.Running) return answer;
            run.Places[place] = answer == TreeStatus.Success ? 1 : 2;
        }
        TreeNode? chosen = run.Places[place] == 1 ? then : otherwise;
        TreeStatus status = chosen is null ? TreeStatus.Success : chosen.Tick(run);
        if (status != TreeStatus.Running) run.Places[place] = 0;
        return status;
    }
}

/// <summary>Runs its child again and again, once a tick: a number of times, for ever, or until it answers in one way.</summary>
sealed class LoopNode(TreeNode child, int times, TreeStatus until, int place) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        TreeStatus status = child.Tick(run);
        if (status == TreeStatus.Running) return status;
        run.Places[place]++;
        if (status != until && (times < 0 || run.Places[place] < times)) return TreeStatus.Running;
        run.Places[place] = 0;
        return TreeStatus.Success;
    }
}

/// <summary>
/// Ticks all children that still run; ends with the first or when all have ended. Fails when one of them failed.
/// </summary>
sealed class TogetherNode(TreeNode[] children, bool endsWithFirst, int place) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        bool running = false, ended = false, failed = false;
        for (int i = 0; i < children.Length; i++)
        {
            ref int state = ref run.Places[place + i];
            if (state == 0)
            {
                TreeStatus status = children[i].Tick(run);
                if (status != TreeStatus.Running) state = (int)status;
            }
            if (state == 0) running = true;
            else { ended = true; failed |= state != (int)TreeStatus.Success; }
        }
        if (running && !(endsWithFirst && ended)) return TreeStatus.Running;
        Array.Clear(run.Places, place, children.Length);
        return failed ? TreeStatus.Failure : TreeStatus.Success;
    }
}

/// <summary>One child by chance, which then runs to its end.</summary>
sealed class RandomNode(TreeNode[] children, float[] weights, int place) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        if (run.Places[place] == 0)
        {
            float sum = 0;
            foreach (float weight in weights) sum += weight;
            float drawn = run.Agent.NextTreeRandom() * sum;
            int chosen = 0;
            while (chosen < children.Length - 1 && drawn >= weights[chosen]) drawn -= weights[chosen++];
            run.Places[place] = chosen + 1;
        }
        TreeStatus status = children[run.Places[place] - 1].Tick(run);
        if (status != TreeStatus.Running) run.Places[place] = 0;
        return status;
    }
}

/// <summary>Turns its child's answer around, or answers the same whatever it says.</summary>
sealed class AnswerNode(TreeNode child, TreeStatus forSuccess, TreeStatus forFailure) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        TreeStatus status = child.Tick(run);
        return status == TreeStatus.Running ? status : status == TreeStatus.Success ? forSuccess : forFailure;
    }
}

/// <summary>Waits by the trees' clock.</summary>
sealed class WaitNode(float seconds, int place) : TreeNode
{
    public override TreeStatus Tick(TreeRun run)
    {
        if (run.Places[place] == 0)
        {
            run.Places[place] = 1;
            run.Times[place] = run.Agent.TreeTime + seconds * 1000.0;
        }
        if (!run.Agent.IsInHurry && run.Agent.TreeTime < run.Times[place]) return TreeStatus.Running;
        run.Places[place] = 0;
        return TreeStatus.Success;
    }
}

/// <summary>Calls the agent.</summary>
sealed class CallNode(Func<TreeAgent, TreeStatus> call) : TreeNode
{
    public override TreeStatus Tick(TreeRun run) => call(run.Agent);
}
