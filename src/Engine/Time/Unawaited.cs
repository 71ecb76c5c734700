namespace Engine;

public static class Unawaited
{
    /// <summary>For work that nobody waits for: its failure would vanish without a word.</summary>
    public static void Detach(this Task work) => _ = Watch(work);

    static async Task Watch(Task work)
    {
        try
        {
            // Wherever it ends: the last frame may be over by then.
            await work.ConfigureAwait(false);
        }
        catch (Exception error)
        {
            Log.Error(error);
        }
    }
}
