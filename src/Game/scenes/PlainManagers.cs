namespace Game;

// What the start needs and the game doesn't have yet: answers to questions, managers without work, scenes without content.
// Whoever brings the real one takes the plain one out of here, and nothing else changes. Events that aren't listed need their owner.

/// <summary>One line for each event. Whatever calls back does so in the next frame, never inside the call.</summary>
public sealed class PlainAnswers : Component
{
    protected override void Enabled() => Answer(true);

    protected override void Disabled() => Answer(false);

    void Answer(bool listens)
    {
        Use(ref EventManager.OnCharacterEquippedItemsChanged, (_, _) => { }, listens);
    }

    static void Use<T>(ref T? handlers, T answer, bool listens) where T : Delegate => EventManager.Listen(ref handlers, answer, listens);
}
