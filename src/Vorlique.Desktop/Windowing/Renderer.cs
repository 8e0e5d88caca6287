namespace Vorlique.Desktop;

/// <summary>What a window is asked to draw with. One that can have no OpenGL draws on the processor whatever was asked.</summary>
internal enum Renderer
{
    /// <summary>OpenGL where a graphics card is behind it.</summary>
    Fastest,

    /// <summary>OpenGL even where it is done in software.</summary>
    OpenGL,
    Processor,
}
