namespace Desktop.Tests;

/// <summary>A test that opens a window. Where there is no screen it is skipped; ./test always has one.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute() => Skip = Display.WhatIsMissing();
}

/// <summary>The same for a table of cases.</summary>
public sealed class WindowTheoryAttribute : TheoryAttribute
{
    public WindowTheoryAttribute() => Skip = Display.WhatIsMissing();
}
