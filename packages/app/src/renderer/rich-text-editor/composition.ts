/**
 * Input methods put letters together over several keys, and nothing may change the words under them meanwhile. The
 * window's copy of the document is told when that begins and ends, so it holds back what arrives.
 */
import { Extension } from '@tiptap/core';
import { Plugin } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import type { EditorMirror } from './editor-options.ts';
import { readPage } from './read-page.ts';

/** The framework handles the end of a composition a little later than the page tells of it. */
const SETTLING_MS = 50;

export class CompositionTracker {
  readonly extension = Extension.create({
    name: 'compositionTracker',
    addProseMirrorPlugins: () => [this.#plugin()],
  });
  readonly #mirror: Pick<EditorMirror, 'composing'> | undefined;
  #view: EditorView | undefined;
  #isTold = false;

  constructor(mirror: Pick<EditorMirror, 'composing'> | undefined) {
    this.#mirror = mirror;
  }

  /** Takes in what the input method has on the page by now. */
  read(): void {
    if (this.#view?.composing) readPage(this.#view);
  }

  /** The author leaves in the middle of a composition: its letters are words. */
  end(): void {
    this.read();
    this.#tell(false);
  }

  #tell(isComposing: boolean): void {
    if (this.#isTold === isComposing) return;
    this.#isTold = isComposing;
    this.#mirror?.composing(isComposing);
  }

  #settle(): void {
    setTimeout(() => {
      if (!this.#view?.composing) this.#tell(false);
    }, SETTLING_MS);
  }

  #plugin(): Plugin {
    return new Plugin({
      props: {
        handleDOMEvents: {
          compositionstart: () => this.#tell(true),
          compositionend: () => this.#settle(),
          blur: () => (this.#isTold ? this.end() : undefined),
        },
      },
      view: (view) => {
        this.#view = view;
        return {
          update: () => {
            if (this.#isTold && !view.composing) this.#settle();
          },
          destroy: () => {
            this.#view = undefined;
            setTimeout(() => this.#tell(false));
          },
        };
      },
    });
  }
}
