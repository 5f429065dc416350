/** What the worker does for `UpdateTrial`. */
export interface UpdateTrialWork {
  /** Applies an update to the worker's copy of the document, which is made anew when the whole state comes along. */
  take(request: { readonly update: Uint8Array; readonly state?: Uint8Array }): 'taken' | 'refused' | 'has-no-copy';
}
