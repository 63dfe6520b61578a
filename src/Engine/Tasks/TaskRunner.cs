namespace Tarnmere.Engine.Tasks;

/// <summary>Steps the resumable tasks of one host, in the order in which they were started.</summary>
internal sealed class TaskRunner
{
    readonly List<TaskHandle> _tasks = [];

    public int Count => _tasks.Count;

    public TaskHandle Start(Component owner, IEnumerator<Wait> steps)
    {
        var task = new TaskHandle(owner, steps);
        if (!owner.Exists || !owner.Node.InScene)
        {
            Log.Warning($"{owner} is not in the scene and cannot run a task; start it on a component that is.");
            task.Stop();
            return task;
        }
        // Registered before its first step, which may destroy the owner and with it this task.
        _tasks.Add(task);
        task.Advance();
        return task;
    }

    public void Run()
    {
        var count = _tasks.Count;
        for (var i = 0; i < count; i++)
        {
            var task = _tasks[i];
            if (task.Owner.Node.StandsStill) task.Postpone();
            task.Step();
        }
        DropEnded();
    }

    public void RunEndOfFrame()
    {
        var count = _tasks.Count;
        for (var i = 0; i < count; i++)
            if (_tasks[i].WaitsForEndOfFrame) _tasks[i].Advance();
        DropEnded();
    }

    public void StopAll(Component owner)
    {
        for (var i = 0; i < _tasks.Count; i++)
            if (_tasks[i].Owner == owner) _tasks[i].Stop();
    }

    void DropEnded() => _tasks.RemoveAll(static t => t.HasEnded);
}
