/** What `update-trial` does for the host. */
export interface UpdateTrialWork {
  /**
   * Applies an update to the worker's copy of a shared document, to see whether it ends.
   *
   * @returns false when the worker has no copy: it wants the whole state with the update
   */
  tryUpdate(request: { readonly update: Uint8Array; readonly state?: Uint8Array }): boolean;
  /** What happened to the document elsewhere. */
  follow(request: { readonly update: Uint8Array }): void;
}
