/**
 * What can be said about a caught value, whoever threw it, and where errors go that nobody expected.
 */

let sink: (error: unknown) => void = (error) => console.error(error);
const reported = new WeakSet<object>();

/** Sends errors that nobody expected somewhere else than to the standard error output. */
export function setUnexpectedErrorSink(next: (error: unknown) => void): void {
  sink = next;
}

/** Hands a fault of the program to the log. Several readers may catch the same error; it is told once. */
export function reportUnexpectedError(error: unknown): void {
  if (typeof error === 'object' && error !== null) {
    if (reported.has(error)) return;
    reported.add(error);
  }
  sink(error);
}

export function errorMessage(thrown: unknown): string {
  return thrown instanceof Error ? thrown.message : String(thrown);
}

export function asError(thrown: unknown): Error {
  return thrown instanceof Error ? thrown : new Error(String(thrown));
}

/** The system's name for a failure, such as `ENOENT`. */
export function errnoCode(thrown: unknown): string | undefined {
  const code = typeof thrown === 'object' && thrown !== null && 'code' in thrown ? thrown.code : undefined;
  return typeof code === 'string' ? code : undefined;
}

export function isDriveFull(thrown: unknown): boolean {
  const code = errnoCode(thrown);
  return code === 'ENOSPC' || code === 'EDQUOT';
}

export function isMissingPath(thrown: unknown): boolean {
  const code = errnoCode(thrown);
  return code === 'ENOENT' || code === 'ENOTDIR';
}

/** Whether the file system failed. Node.js also marks wrong calls with a code (`ERR_...`): those are our own faults. */
export function isFileSystemFailure(thrown: unknown): boolean {
  const code = errnoCode(thrown);
  return code !== undefined && /^(?:E[A-Z0-9]+|UNKNOWN)$/.test(code);
}
