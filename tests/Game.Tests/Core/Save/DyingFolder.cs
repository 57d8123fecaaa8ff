using System.IO;

namespace Shoalkin.Game.Tests;

/// <summary>The disk as a program sees it that is killed after so many steps: what was done stays, nothing more is.</summary>
public sealed class DyingFolder(string path, int steps) : DataFolder(path)
{
    private int left = steps;

    public bool IsDead => left < 0;

    protected override void Fill(string file, ReadOnlySpan<byte> content)
    {
        // A file appears, is half there, and is there.
        Step(() => File.WriteAllBytes(file, []));
        byte[] half = content[..(content.Length / 2)].ToArray();
        Step(() => File.WriteAllBytes(file, half));
        byte[] all = content.ToArray();
        Step(() => File.WriteAllBytes(file, all));
    }

    protected override void Move(string file, string newFile) => Step(() => base.Move(file, newFile));

    protected override void Remove(string file) => Step(() => base.Remove(file));

    private void Step(Action step)
    {
        if (--left < 0) { throw new IOException("Killed"); }
        step();
    }
}
