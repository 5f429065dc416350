/** The plain text beside a page that is pasted or dropped right now: some programs tell the marks of their lists only there. */
export function writtenBeside() {
  let written = '';
  const take = (data: DataTransfer | null) => {
    written = data?.getData('text/plain') ?? '';
    queueMicrotask(() => (written = ''));
  };
  return {
    handlers: {
      paste: (_: unknown, { clipboardData }: ClipboardEvent) => take(clipboardData),
      drop: (_: unknown, { dataTransfer }: DragEvent) => take(dataTransfer),
    },
    words: () => written,
  };
}
