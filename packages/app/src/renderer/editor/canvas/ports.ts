/** What the canvas needs of those that lie above it in the order of the house. They hand it in. */
export type CanvasMenuTarget =
  | { readonly kind: 'slide' }
  | { readonly kind: 'object'; readonly objectId: string }
  /** Beside the slide. */
  | { readonly kind: 'pasteboard' };

export interface CanvasPorts {
  /** The author asks for the menu of what is under the pointer. It is selected by then. */
  readonly openMenu?: (event: MouseEvent, target: CanvasMenuTarget) => void;
  /** A double click opens the object: its words, its points, its picture. Answers whether anything opened. */
  readonly openObject?: (objectId: string, event: MouseEvent) => boolean;
}
