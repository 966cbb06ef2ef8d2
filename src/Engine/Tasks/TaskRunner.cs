/*
 * Keeps started tasks in one list, in starting order. Finished or stopped ones stay until
 * ResumeAtEndOfFrame removes them after its walk, so indexes hold while routines start or stop
 * tasks.
 */
using System.Collections;

namespace Engine;

/// <summary>Resumes frame tasks in the order in which they were started.</summary>
internal sealed class TaskRunner
{
    // Walked by index throughout: tasks start further tasks.
    private readonly List<FrameTask> tasks = [];

    public FrameTask Start(Component owner, IEnumerator routine)
    {
        var task = new FrameTask(owner, routine);
        if (owner.IsDestroyed)
        {
            task.Stop();
            return task;
        }

        owner.HasTasks = true;
        tasks.Add(task);
        // Already listed, so tasks that this first piece starts come after it.
        task.Resume();
        return task;
    }

    public void StopAll(Component owner)
    {
        for (int i = 0, count = tasks.Count; i < count; i++)
        {
            if (ReferenceEquals(tasks[i].Owner, owner)) tasks[i].Stop();
        }
    }

    public void Resume()
    {
        for (var i = 0; i < tasks.Count; i++) tasks[i].ResumeIfDue();
    }

    public void ResumeAtEndOfFrame()
    {
        // With a live count, a task started here that yields EndOfFrame would be resumed again in
        // the same walk.
        for (int i = 0, count = tasks.Count; i < count; i++)
        {
            if (tasks[i].WaitsForEndOfFrame) tasks[i].Resume();
        }

        tasks.RemoveAll(static task => task.IsDone);
    }
}
