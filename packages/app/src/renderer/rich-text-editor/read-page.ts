/**
 * The browser types and moves the caret on its own, and the framework hears of it a moment later. Whoever changes the
 * words in that moment would put the caret back to where it was, and over a word that was selected there.
 */
import type { EditorView } from '@tiptap/pm/view';

/** A private member of the framework's view, whose version the lock file pins. */
interface ReadingView {
  readonly domObserver: { forceFlush(): void; flush(): void };
}

/** Takes in what the page has of its author by now. */
export function readPage(view: EditorView): void {
  const { domObserver } = view as unknown as ReadingView;
  domObserver.forceFlush();
  domObserver.flush();
}
