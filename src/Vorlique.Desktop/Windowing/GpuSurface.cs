using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Vorlique.Desktop;

/// <summary>Draws with OpenGL, straight into the window's back buffer.</summary>
internal sealed unsafe class GpuSurface(SDL_Window* window, SDL_GLContextState* gl, GRContext skia) : IScreenSurface
{
    private const int StencilBits = 8;
    private const uint RendererName = 0x1F01;

    /// <summary>How long a texture outlives its last use. Left to itself, Skia keeps 256 MB of them.</summary>
    private const long KeptMilliseconds = 1000;

    private static readonly string[] SoftwareRenderers =
        ["llvmpipe", "softpipe", "SwiftShader", "Software Rasterizer", "Software Renderer", "GDI Generic", "Basic Render Driver"];

    private GRBackendRenderTarget? target;
    private SKSurface? surface;

    public string Description => "OpenGL";

    /// <summary>Must precede the creation of the window.</summary>
    public static void RequestFormat()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_RED_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_GREEN_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_BLUE_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
    }

    /// <summary>Null where the driver offers no OpenGL that Skia can use.</summary>
    /// <param name="evenInSoftware">Accepts an OpenGL without a graphics card, which costs several times what Skia alone does.</param>
    public static GpuSurface? TryCreate(SDL_Window* window, bool evenInSoftware)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl is null)
        {
            return null;
        }

        // GLX hands out a pointer for any name, and Skia would call the "egl" ones.
        using var functions = evenInSoftware || !IsSoftware()
            ? GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name))
            : null;
        if (functions is null || GRContext.CreateGl(functions) is not { } skia)
        {
            SDL_GL_DestroyContext(gl);
            return null;
        }

        SDL_GL_SetSwapInterval(1);
        return new GpuSurface(window, gl, skia);
    }

    /// <summary>Draws a shape that is never shown, so that the driver's shader compiler has started before the first frame.</summary>
    public void WarmUp(SKSizeI size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var canvas = CanvasOf(size);
        canvas.Clear(SKColors.Black);
        canvas.DrawCircle(50, 50, 20, paint);
        skia.Flush();
    }

    public void Show(SKSizeI size, Action<SKCanvas> draw)
    {
        draw(CanvasOf(size));
        skia.Flush();
        SDL_GL_SwapWindow(window);
        skia.PurgeUnusedResources(KeptMilliseconds);
    }

    public void Dispose()
    {
        DisposeTarget();
        skia.AbandonContext(releaseResources: true);
        skia.Dispose();
        SDL_GL_DestroyContext(gl);
    }

    private static bool IsSoftware()
    {
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        var name = getString is null ? "" : Marshal.PtrToStringUTF8(getString(RendererName)) ?? "";
        return SoftwareRenderers.Any(software => name.Contains(software, StringComparison.OrdinalIgnoreCase));
    }

    private SKCanvas CanvasOf(SKSizeI size)
    {
        if (surface is null || target?.Size != size)
        {
            DisposeTarget();
            var backBuffer = new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat());
            target = new GRBackendRenderTarget(size.Width, size.Height, 0, StencilBits, backBuffer);
            surface = SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }

        return surface.Canvas;
    }

    private void DisposeTarget()
    {
        surface?.Dispose();
        target?.Dispose();
    }
}
