/**
 * The wish to edit an object's words, until an editor stands there. The slide may have to be drawn first, or the object
 * even to be made; what is typed meanwhile is kept and comes to the editor in one piece.
 *
 * There is one request at a time. What happens before it can be made is its preparation.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { createStore, type StoreApi } from 'zustand/vanilla';
import type { FocusRequest } from '../../rich-text-editor/editor-options.ts';
import { deepActiveElement } from '../../kit/focus/elements.ts';
import { showNotice } from '../../session/notices.ts';
import { renderEntryOf } from '../../session/render-state.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { canvasSlot } from './canvas-slots.ts';
import { type EditTarget, editKindForSelection, wordsRefusal } from './edit-kind.ts';
import { windowSession } from './editor-page.ts';
import { writeLeftWords } from './left-words.ts';
import { bufferTypedKey, keyText, type TypedInput } from './typed-keys.ts';

export interface NewTextEdit extends EditTarget {
  /** The session of the window that asks. */
  readonly sessionId: string;
  /** Where the editing begins: at the end of the words, when nothing is said. */
  readonly focus?: FocusRequest;
  /** The link in which it begins is opened, too. */
  readonly opensLink?: boolean;
  /** A new text box that goes away when it is left empty, in the step of the history that inserted it. */
  readonly abandonIfEmpty?: { readonly coalesceKey: string };
  readonly input?: TypedInput;
}

export interface TextEditRequest extends NewTextEdit {
  readonly input: TypedInput;
  readonly token: number;
}

export interface TextEditPreparation {
  canceled: boolean;
  readonly input: TypedInput;
}

export interface TextEditGate {
  current: TextEditRequest | null;
  preparing: TextEditPreparation | null;
}

type Readiness =
  | { readonly status: 'ready' | 'waiting' }
  /** `isLeft`: its author went elsewhere. */
  | { readonly status: 'refused'; readonly message: string; readonly isLeft?: boolean };

export interface TextEditRequestOptions {
  readonly canvasShown: () => boolean;
  readonly source: () => Pick<StoreApi<RuntimeState>, 'getState' | 'subscribe'>;
  readonly refused: (message: string) => void;
  /** Writes what was typed for a text that its author has left. */
  readonly left: (request: TextEditRequest) => void;
}

export interface TextEditRequestState {
  /** An editor may take its place now. */
  readonly ready: TextEditRequest | null;
}

class TextEditRequests {
  readonly gate: TextEditGate = { current: null, preparing: null };
  /** An input method puts words together: whoever took the keyboard now would cut them in two. */
  isComposing = false;
  readonly #options: TextEditRequestOptions;
  readonly #state = createStore<TextEditRequestState>(() => ({ ready: null }));
  #tokens = 0;
  #stopWatching: (() => void) | undefined;
  #look: () => void = () => undefined;
  #followers: (() => void)[] = [];

  constructor(options: TextEditRequestOptions) {
    this.#options = options;
  }

  readonly getState = (): TextEditRequestState => this.#state.getState();
  readonly getInitialState = (): TextEditRequestState => this.#state.getInitialState();
  readonly subscribe: StoreApi<TextEditRequestState>['subscribe'] = (listener) => this.#state.subscribe(listener);

  publish(wanted: NewTextEdit): void {
    if (!this.#options.canvasShown()) return;
    this.#leave();
    this.#forget();
    const { preparing } = this.gate;
    const input = wanted.input ?? preparing?.input ?? { text: '' };
    this.#tokens += 1;
    const request: TextEditRequest = { ...wanted, input, token: this.#tokens };
    this.gate.current = request;
    this.gate.preparing = null;
    const source = this.#options.source();
    const look = (): void => {
      if (this.gate.current !== request || this.isComposing) return;
      const readiness = readinessOf(request, source.getState());
      if (readiness.status === 'refused') {
        if (readiness.isLeft) this.#leave();
        this.settle(request, readiness.message);
      } else if (readiness.status === 'ready' && this.getState().ready !== request) {
        this.#state.setState({ ready: request });
      }
    };
    this.#stopWatching = source.subscribe(look);
    this.#look = look;
    look();
  }

  composing(isComposing: boolean): void {
    this.isComposing = isComposing;
    if (!isComposing) this.#look();
    else if (this.getState().ready) this.#state.setState({ ready: null });
  }

  /** Whether the words that it has put together are for a text that is about to open. */
  takesWords(words: string): boolean {
    const pending = this.gate.current ?? this.gate.preparing;
    if (!pending || this.isLeft) return false;
    pending.input.text += words;
    return true;
  }

  /** What was typed until now for the text that is about to open. */
  get waitingText(): string {
    return (this.gate.current ?? this.gate.preparing)?.input.text ?? '';
  }

  /** The editor takes over, and gets what was typed; or the request ends, with a sentence that says why. */
  settle(request: TextEditRequest, refusal?: string): string {
    if (this.gate.current !== request) return '';
    this.gate.current = null;
    this.#forget();
    this.#rests();
    if (refusal === undefined) return request.input.text;
    this.#options.refused(refusal);
    return '';
  }

  /** Ends a request for which something was typed, and has that written. */
  #leave(): void {
    const { current } = this.gate;
    if (!current || current.input.text === '') return;
    this.settle(current);
    this.#options.left(current);
  }

  #forget(): void {
    this.#stopWatching?.();
    this.#stopWatching = undefined;
    if (this.getState().ready) this.#state.setState({ ready: null });
  }

  /**
   * Runs what has to happen before a request can be made, and keeps the keys that are pressed meanwhile.
   *
   * @returns null when something is being edited or prepared already
   */
  async prepare<Answer>(work: (preparation: TextEditPreparation) => Promise<Answer>): Promise<Answer | null> {
    const { gate } = this;
    if (gate.preparing || gate.current) return null;
    const focused = deepActiveElement();
    const left =
      !this.isComposing && focused instanceof HTMLElement && !focused.closest('[aria-modal="true"], dialog[open]')
        ? focused
        : null;
    left?.blur();
    const preparation: TextEditPreparation = { canceled: false, input: { text: '' } };
    gate.preparing = preparation;
    try {
      const answer = await work(preparation);
      // Nobody took what was typed.
      if (gate.preparing === preparation && !preparation.canceled && preparation.input.text !== '') {
        this.#options.refused(text.notices.textEdit.failed(false));
      }
      return answer;
    } finally {
      if (gate.preparing === preparation) gate.preparing = null;
      this.#rests();
      const isNobodys = !gate.current && !gate.preparing && deepActiveElement() === document.body;
      if (left?.isConnected && isNobodys) left.focus({ preventScroll: true });
    }
  }

  /** Runs what may be meant for words that are about to open: when they stand there, or at once when there are none. */
  async afterwards(work: () => unknown): Promise<unknown> {
    while (this.isAwaited) await new Promise<void>((resolve) => this.#followers.push(resolve));
    return work();
  }

  #rests(): void {
    if (this.isAwaited) return;
    for (const isThere of this.#followers.splice(0)) isThere();
  }

  /** Whether words are about to open, or their object is still being made. */
  get isAwaited(): boolean {
    return this.gate.current !== null || this.gate.preparing !== null;
  }

  /** Whether its author is done with what will be edited, and means something else by his next keys. */
  get isLeft(): boolean {
    const { current, preparing } = this.gate;
    return (current ?? preparing)?.input.exitAfterDelivery === true;
  }

  /** Whether the key is typed for what will be edited. Others go on to the window, and so do those of who has left it. */
  takesKey(event: KeyboardEvent, abandonEmpty: (request: TextEditRequest) => void): boolean {
    const { current, preparing } = this.gate;
    const pending = current ?? preparing;
    if (!pending || this.isLeft || (event.key !== 'Escape' && keyText(event) === undefined)) return false;
    const { input } = pending;
    if (event.key !== 'Escape') bufferTypedKey(input, event);
    else if (input.text !== '') input.exitAfterDelivery = true;
    else if (current) {
      this.settle(current);
      if (current.abandonIfEmpty) abandonEmpty(current);
    } else preparing!.canceled = true;
    return true;
  }
}

function readinessOf(request: TextEditRequest, state: RuntimeState): Readiness {
  const { sessionId, slideId, objectId, abandonIfEmpty } = request;
  const refused = (why: string): Readiness => {
    const message = text.notices.textEdit.refused(abandonIfEmpty !== undefined, why);
    return { status: 'refused', message, isLeft: why === 'deselected' };
  };
  const { snapshot } = state;
  if (snapshot?.sessionId !== sessionId) return refused('presentation-changed');
  const { selection, presentation } = snapshot.document;
  const [only, ...more] = selection.objectIds;
  if (selection.activeSlideId !== slideId || only !== objectId || more.length > 0) return refused('deselected');
  if (!editKindForSelection(snapshot.document, 'text', request)) {
    const slide = presentation.slides.find(({ id }) => id === slideId);
    const object = slide?.objects.find(({ id }) => id === objectId);
    const message = object && wordsRefusal(object, slide!);
    if (message !== undefined) return { status: 'refused', message };
    return refused(object?.type === 'chart' ? 'chart' : 'unavailable');
  }
  // The words come from the shared document: an older drawing will do, as long as the object stands in it.
  const parts = renderEntryOf(state, slideId)?.section.parts;
  return { status: parts?.some(({ key }) => key === `object:${objectId}`) ? 'ready' : 'waiting' };
}

/** The one of the page. */
export const textEditRequests = new TextEditRequests({
  canvasShown: () => canvasSlot('viewport') !== undefined,
  source: () => windowSession().runtime,
  refused: (message) => showNotice(message),
  left: (request) =>
    writeLeftWords(windowSession().runtime, request, () =>
      showNotice(text.notices.textEdit.refused(request.abandonIfEmpty !== undefined, 'unavailable')),
    ),
});

/** Opens the words of an object once it is selected and drawn. */
export function requestTextEdit(
  target: EditTarget,
  how: Pick<NewTextEdit, 'focus' | 'opensLink' | 'abandonIfEmpty' | 'input'> = {},
) {
  const sessionId = windowSession().runtime.getState().snapshot?.sessionId;
  if (sessionId !== undefined) textEditRequests.publish({ sessionId, ...target, ...how });
}

/** A text box that was never given words goes, as if it had never been inserted. An undo may have taken it already. */
export function abandonEmptyText({ slideId, objectId, abandonIfEmpty }: TextEditRequest): void {
  if (!abandonIfEmpty) return;
  const deletion = ({ document }: RuntimeSnapshot): OperationRecord | null => {
    const slide = document.presentation.slides.find(({ id }) => id === slideId);
    const isThere = slide?.objects.some(({ id }) => id === objectId);
    return isThere ? { type: 'deleteObjects', slideId, objectIds: [objectId] } : null;
  };
  void windowSession().submitEdit(deletion, abandonIfEmpty.coalesceKey);
}
