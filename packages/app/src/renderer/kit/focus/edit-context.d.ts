/** What browsers have for elements that take text and draw it themselves. The compiler doesn't know it yet. */

interface EditContext extends EventTarget {
  updateText(start: number, end: number, text: string): void;
  updateControlBounds(bounds: DOMRect): void;
  updateSelectionBounds(bounds: DOMRect): void;
  updateCharacterBounds(start: number, bounds: readonly DOMRect[]): void;
  readonly text: string;
}

declare const EditContext: { new (): EditContext } | undefined;

interface HTMLElement {
  editContext: EditContext | null;
}
