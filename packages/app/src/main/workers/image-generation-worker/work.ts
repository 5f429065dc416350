/** What the image worker does: pictures that a model made are bytes for which nobody has vouched yet. */

export interface ImageWork {
  /** A PNG that every program can read, cut to the proportions. Refuses one that is damaged or cut short. */
  normalize(request: NormalizeRequest): Uint8Array;
}

export interface NormalizeRequest {
  readonly bytes: Uint8Array;
  /** Such as `16:9`. */
  readonly aspectRatio: string;
}
