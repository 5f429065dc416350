/** What the pen and the pencil do with presses, moves and keys while one of them is in the author's hand. */
import { editorUi, editorUiStore, putDownTool } from '../../state/editor-ui-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { GestureController } from './controller.ts';
import { mayEditNow } from './edits.ts';
import { Pen } from './pen.ts';
import { PencilGesture } from './pencil.ts';

export class DrawingTools {
  readonly #context: CanvasContext;
  readonly #gestures: GestureController;
  readonly #pen: Pen;
  readonly #unsubscribe: () => void;

  constructor(context: CanvasContext, gestures: GestureController) {
    this.#context = context;
    this.#gestures = gestures;
    this.#pen = new Pen(context);
    // However the pen is put down, by a key, a button or a change to the pencil, its unfinished
    // path is dropped here.
    this.#unsubscribe = editorUiStore.subscribe(({ pathDrawing }, before) => {
      if (pathDrawing !== before.pathDrawing && before.pathDrawing === 'pen') this.#pen.drop();
    });
  }

  press(event: PointerEvent): void {
    const { pathDrawing } = editorUi();
    if (!pathDrawing || !mayEditNow(this.#context)) return;
    const at = this.#gestures.place(event);
    // One pen lives through many presses, as its path grows from press to press; each pencil
    // stroke gets a gesture of its own.
    const gesture = pathDrawing === 'pen' ? this.#pen.press(at) : new PencilGesture(this.#context, at);
    if (gesture) this.#gestures.start(event, gesture);
  }

  hover(event: PointerEvent): void {
    if (editorUi().pathDrawing === 'pen') this.#pen.hover(this.#gestures.place(event));
  }

  doubleClick(): void {
    // The pen alone can have a path open between presses, so its own state is asked and not the
    // chosen tool.
    if (this.#pen.isDrawing) this.#pen.finish();
  }

  takesKey({ key }: KeyboardEvent): boolean {
    const { pathDrawing } = editorUi();
    if (!pathDrawing) return false;
    if (key === 'Escape' || key === 'Enter') {
      // The pen ends its path on these keys; the pencil has none waiting between strokes and is
      // simply put down.
      if (pathDrawing === 'pen') this.#pen.finish();
      else putDownTool();
      return true;
    }
    // The key counts as taken only if a point was removed; otherwise it is left to others.
    return (key === 'Delete' || key === 'Backspace') && this.#pen.removeLast();
  }

  dispose(): void {
    this.#pen.drop();
    this.#unsubscribe();
  }
}
