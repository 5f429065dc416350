/** Shows at most one preview in a frame: pointers report more often than the screen paints. */

export interface FramePreview<Value> {
  show(value: Value): void;
  /** Shows what still waits. A write that follows then finds it. */
  flush(): void;
  /** Forgets what still waits, and ends the preview if there was one. */
  end(): void;
}

export function framePreview<Value>(preview: (value: Value | null) => void): FramePreview<Value> {
  let frame = 0;
  let waiting: { readonly value: Value } | null = null;
  let shown = false;
  const flush = () => {
    cancelAnimationFrame(frame);
    frame = 0;
    if (!waiting) return;
    const { value } = waiting;
    waiting = null;
    shown = true;
    preview(value);
  };
  return {
    show(value) {
      waiting = { value };
      frame ||= requestAnimationFrame(flush);
    },
    flush,
    end() {
      cancelAnimationFrame(frame);
      frame = 0;
      waiting = null;
      if (shown) preview(null);
      shown = false;
    },
  };
}
