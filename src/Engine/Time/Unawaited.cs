namespace Engine;

public static class Unawaited
{
    /// <summary>Logs the exception of a task that isn't awaited. Otherwise the failure would go unnoticed.</summary>
    public static void Detach(this Task work) => _ = Watch(work);

    static async Task Watch(Task work)
    {
        try
        {
            // Continues on any thread, because the main thread continues nothing after the last frame.
            await work.ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Log.Error(error);
        }
    }
}
