namespace Desktop.Tests;

/// <summary>Marks a test that opens a window. Without a screen, the test is skipped. The script ./test always provides a screen.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute() => Skip = Display.WhatIsMissing();
}

/// <summary>Marks a test that opens a window and has a table of cases. Without a screen, the test is skipped.</summary>
public sealed class WindowTheoryAttribute : TheoryAttribute
{
    public WindowTheoryAttribute() => Skip = Display.WhatIsMissing();
}
