using System.Buffers;
using System.IO.Pipelines;
using System.Runtime.CompilerServices;

namespace Vorlique.Server;

/// <summary>Holds back what has arrived while it is more than is allowed, whatever the bytes mean. The sender then has to wait.</summary>
internal sealed class PacedReader(PipeReader inner, Allowance bytes, Turns turns, TimeProvider time) : PipeReader
{
    /// <summary>What is shown at a time, since all that it asks for is done at once.</summary>
    private const int Portion = 4096;

    private ReadOnlySequence<byte> buffer;

    /// <summary>The bytes that the last read showed and the next will show again.</summary>
    private long paidFor;

    // Every request of every client comes this way.
    [AsyncMethodBuilder(typeof(PoolingAsyncValueTaskMethodBuilder<>))]
    public override async ValueTask<ReadResult> ReadAsync(CancellationToken cancellationToken = default)
    {
        var result = Charge(await inner.ReadAsync(cancellationToken));
        await Task.Delay(bytes.TimeInDebt, time, cancellationToken);
        await turns;
        return result;
    }

    public override bool TryRead(out ReadResult result)
    {
        var hasRead = inner.TryRead(out result);
        result = hasRead ? Charge(result) : result;
        return hasRead;
    }

    public override void AdvanceTo(SequencePosition consumed) => AdvanceTo(consumed, consumed);

    public override void AdvanceTo(SequencePosition consumed, SequencePosition examined)
    {
        paidFor = buffer.Slice(consumed).Length;
        buffer = default;
        inner.AdvanceTo(consumed, examined);
    }

    public override void CancelPendingRead() => inner.CancelPendingRead();

    public override void Complete(Exception? exception = null) => inner.Complete(exception);

    private ReadResult Charge(ReadResult result)
    {
        var (all, length) = (result.Buffer, Math.Min(result.Buffer.Length, paidFor + Portion));
        buffer = all.Slice(0, length);
        bytes.Charge(length - paidFor);
        return new(buffer, result.IsCanceled, result.IsCompleted && length == all.Length);
    }
}
