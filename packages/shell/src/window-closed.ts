/** Somebody closed the window before its page was there. Whoever opened it has nothing to tell. */
export class WindowClosedError extends Error {
  override readonly name = 'WindowClosedError';

  constructor(options?: ErrorOptions) {
    super('The window was closed as it opened.', options);
  }
}
