/**
 * What was typed for a text that its author left before an editor stood there: it is written all the same, by an editor
 * that nobody sees. The slide may not even be drawn yet, but its words are in the window's copy of the document.
 */
import { BARE_TABLE, type FocusRequest } from '../../rich-text-editor/editor-options.ts';
import { SlideTextEditor } from '../../rich-text-editor/slide-text-editor.ts';
import type { DocumentMirror } from '../../session/document-mirror.ts';
import { typingPause } from '../../session/moving-pause.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import type { RuntimeStore } from '../../session/runtime-store.ts';
import type { EditTarget } from './edit-kind.ts';

export interface LeftWords extends EditTarget {
  readonly sessionId: string;
  readonly focus?: FocusRequest;
  readonly abandonIfEmpty?: { readonly coalesceKey: string };
  readonly input: { readonly text: string };
}

/** @param refused called when the text is gone */
export function writeLeftWords(runtime: RuntimeStore, request: LeftWords, refused: () => void): void {
  const { mirror } = runtime;
  const pause = typingPause(runtime);
  let hasEnded = false;
  /** Whoever tells of a change may be in the middle of it. */
  const soon = (): void => queueMicrotask(look);
  const stops = [mirror.subscribe(soon), pause.subscribe(soon)];
  const look = (): void => {
    if (hasEnded) return;
    const isGone = !isStillThere(runtime, request);
    if (!isGone && (pause.isOn() || !typed(mirror, request))) return;
    hasEnded = true;
    for (const stop of stops) stop();
    if (isGone) refused();
  };
  soon();
}

function isStillThere(runtime: RuntimeStore, { sessionId, slideId, objectId }: LeftWords): boolean {
  const state = runtime.getState();
  const { snapshot } = state;
  if (snapshot?.sessionId !== sessionId || editingUnavailable(state)) return false;
  const slide = snapshot.document.presentation.slides.find(({ id }) => id === slideId);
  return slide?.objects.some(({ id }) => id === objectId) === true;
}

/** Nothing is typed until the copy of the document has the slide, too. */
function typed(mirror: DocumentMirror, { slideId, objectId, focus, abandonIfEmpty, input }: LeftWords): boolean {
  const place = { slideId, objectId };
  const table = mirror.isLive ? mirror.tableFor(place) : undefined;
  const words = table ? undefined : mirror.textFor(place);
  if (!table && !words) return false;
  const step = abandonIfEmpty?.coalesceKey ?? `typing-${crypto.randomUUID()}`;
  mirror.beginTextSession(step);
  const editor = new SlideTextEditor({
    schema: table ? 'table' : 'rich-text',
    text: words,
    fragment: table,
    table: BARE_TABLE,
    objectId,
    objectLabel: '',
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  try {
    editor.mount(document.createElement('div'));
    editor.focus(focus && !('clientX' in focus) ? focus : { kind: 'end' });
    editor.insertText(input.text);
    editor.settleTyping();
  } finally {
    editor.destroy();
    mirror.endTextSession(step);
  }
  return true;
}
