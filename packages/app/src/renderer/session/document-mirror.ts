/**
 * The window's copy of the shared document. Editors of words write into it directly, so a letter is there before the
 * host has heard of it; what others change arrives as updates. While a theme is edited there is a second copy, of the
 * theme's document, which shares the lane of the first.
 */
import { ORIGINS } from '../../shared/document/origins.ts';
import {
  applyCheckedUpdate,
  documentOfState,
  keepFormats,
  mergeUpdates,
  type SharedDocument,
  type SharedElement,
  type SharedText,
  type Transaction,
  writeInPage,
} from '../../shared/document/crdt.ts';
import { sharedDocumentHandles, type SharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedSlide } from '../../shared/document/read-presentation.ts';
import type { DocumentPublication, DocumentState, UpdateSource } from '../../shared/contracts/runtime.ts';
import type { TextPlace, WordsPlace } from '../../shared/contracts/runtime-edits.ts';
import type { TextStep } from '../../shared/history-step-names.ts';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { SessionPort } from './session-port.ts';
import {
  isOwnObject,
  markdownOf,
  newWordsIn,
  type ReadingOrder,
  sharedTableOf,
  sharedTextOf,
  wordsChangedIn,
} from './shared-words.ts';
import type { DocumentUpdateQueue } from './update-queue.ts';

export interface DocumentMirrorParts {
  readonly port: Pick<SessionPort, 'onRuntimeDocument' | 'runtimeDocumentState'>;
  readonly queue: DocumentUpdateQueue;
  /** Without it new words stand behind those of their slide. */
  readonly readingOrder?: ReadingOrder;
  /** Of a theme's document: the copy of the presentation that it belongs to. */
  readonly presentation?: DocumentMirror;
}

/** Words that somebody edits. They can move to another text, when their object is made anew under its id. */
export interface BoundWords extends TextPlace {
  readonly moved: (words: SharedText | SharedElement | undefined) => void;
  /** Others change the document next: what its author did so far has to be in it. */
  readonly read?: () => void;
}

interface Binding extends BoundWords {
  words: SharedText | SharedElement | undefined;
  /** They go with their object. */
  isOwn: boolean;
}

/** Typing that is one step of the history. */
interface TextSession {
  readonly coalesceKey: string;
  readonly textStep?: TextStep | undefined;
}

/** An incoming change that says nothing of the selection. */
const INCOMING = 'incoming';

const ORIGIN_OF: Readonly<Record<UpdateSource, string>> = {
  history: ORIGINS.quiet,
  outside: INCOMING,
  words: ORIGINS.rewriting,
};
const INCOMING_ORIGINS: ReadonlySet<unknown> = new Set(Object.values(ORIGIN_OF));

export class DocumentMirror {
  readonly #parts: DocumentMirrorParts;
  readonly #bindings = new Set<Binding>();
  readonly #listeners = new Set<() => void>();
  #handles: SharedDocumentHandles | undefined;
  #number = 0;
  #sessionId: string | undefined;
  #revision = 0;
  #stop: (() => void) | undefined;
  /** What arrives before the first state, or while letters are being composed. */
  #held: DocumentPublication[] = [];
  #isComposing = false;
  #session: TextSession | undefined;
  /** That of the last change. */
  #lastSession: TextSession | undefined;
  /** Updates of the transactions that are just ending. */
  #ending: { readonly update: Uint8Array; readonly transaction: Transaction }[] = [];

  constructor(parts: DocumentMirrorParts) {
    this.#parts = parts;
  }

  /** @throws before the first state has arrived, and once the session has ended */
  get doc(): SharedDocument {
    return this.handles.doc;
  }

  get handles(): SharedDocumentHandles {
    if (!this.#handles) throw new Error('The window has no copy of the document');
    return this.#handles;
  }

  get isLive(): boolean {
    return this.#handles !== undefined;
  }

  /** The number of the document, 0 without one. */
  get document(): number {
    return this.#number;
  }

  get sessionId(): string | undefined {
    return this.#sessionId;
  }

  /** Grows with every change of the copy. */
  get revision(): number {
    return this.#revision;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  };

  // Following the host

  async start(sessionId: string): Promise<void> {
    this.stop();
    this.#sessionId = sessionId;
    // Listening first: what changes before the state is read arrives twice, which is harmless.
    this.#stop = this.#parts.port.onRuntimeDocument((publication) => {
      if (publication.sessionId === sessionId && Boolean(publication.theme) === this.#isTheme) {
        this.#receive(publication);
      }
    });
    await this.#readState(sessionId);
  }

  stop(): void {
    this.#stop?.();
    this.#stop = this.#sessionId = this.#session = undefined;
    this.#held = [];
    this.#isComposing = false;
    this.#adopt(undefined);
  }

  /** While an input method puts letters together, nothing else may change the words under it. */
  composing(isComposing: boolean): void {
    this.#isComposing = isComposing;
    if (!isComposing && this.#handles) this.#applyHeld();
  }

  get #isTheme(): boolean {
    return this.#parts.presentation !== undefined;
  }

  async #readState(sessionId: string): Promise<void> {
    const answer = await this.#parts.port.runtimeDocumentState({ sessionId });
    const state = this.#isTheme ? answer.theme : answer;
    if (this.#sessionId !== sessionId || !state) return;
    if (state.document >= this.#number) this.#replace(state);
  }

  #receive(publication: DocumentPublication): void {
    if (publication.kind === 'replaced') {
      if (publication.document >= this.#number) this.#replace(publication);
    } else if (!this.#handles || this.#isComposing) {
      this.#held.push(publication);
    } else {
      this.#apply(publication);
    }
  }

  #apply(publication: DocumentPublication): void {
    // An answer with a newer document may have overtaken updates of the one before.
    if (publication.kind !== 'update' || publication.document !== this.#number) return;
    for (const { read } of this.#bindings) read?.();
    try {
      applyCheckedUpdate(this.doc, publication.update, ORIGIN_OF[publication.from ?? 'outside']);
    } catch {
      void this.#readState(publication.sessionId).catch(() => undefined); // the next update tries again
    }
  }

  #applyHeld(): void {
    for (const publication of this.#held.splice(0)) this.#apply(publication);
  }

  #replace({ document, state }: DocumentState): void {
    if (document === this.#number && this.#handles) {
      applyCheckedUpdate(this.doc, state, INCOMING);
      return;
    }
    const doc = documentOfState(state, INCOMING);
    writeInPage(doc);
    const isFirst = this.#number === 0;
    this.#number = document;
    this.#isComposing = false;
    // Both copies share one lane: words of the presentation that wait there outlive another document of the theme.
    if (!this.#isTheme && !isFirst) this.#parts.queue.restart();
    this.#adopt(doc);
    this.#applyHeld();
  }

  #adopt(doc: SharedDocument | undefined): void {
    const before = this.#handles?.doc;
    this.#handles = doc && sharedDocumentHandles(doc);
    if (!doc) this.#number = 0;
    doc?.on('afterTransaction', keepFormats);
    doc?.on('afterTransaction', (transaction: Transaction) => this.#changed(doc, transaction));
    doc?.on('update', (update: Uint8Array, origin: unknown, _doc: SharedDocument, transaction: Transaction) => {
      if (!INCOMING_ORIGINS.has(origin)) this.#ending.push({ update, transaction });
    });
    doc?.on('afterAllTransactions', () => this.#send());
    this.#told();
    before?.destroy();
  }

  #changed(doc: SharedDocument, transaction: Transaction): void {
    if (this.#handles?.doc !== doc) return;
    if (!INCOMING_ORIGINS.has(transaction.origin)) {
      const list = newWordsIn(transaction, this.handles, this.#parts.readingOrder ?? (() => []));
      if (list) doc.transact(list, transaction.origin);
    }
    this.#told();
  }

  #told(): void {
    this.#revision += 1;
    for (const binding of this.#bindings) {
      const isOwn = this.isOwn(binding);
      const words = binding.isOwn && !isOwn ? undefined : this.#wordsOf(binding);
      if (words === binding.words) continue;
      binding.isOwn = isOwn;
      binding.words = words;
      binding.moved(words);
    }
    for (const listener of this.#listeners) listener();
  }

  // Telling the host

  #send(): void {
    const ended = this.#ending.splice(0);
    const { queue, presentation = this } = this.#parts;
    const sessionId = this.#sessionId;
    if (ended.length === 0 || sessionId === undefined) return;
    const words = ended.map(({ transaction }) => wordsChangedIn(transaction)).find((place) => place);
    this.#lastSession = this.#session;
    queue.send({
      sessionId,
      document: presentation.document,
      update: mergeUpdates(ended.map(({ update }) => update)),
      ...(this.#isTheme && { theme: this.#number }),
      ...(this.#session && { coalesceKey: this.#session.coalesceKey }),
      ...(this.#session?.textStep && { textStep: this.#session.textStep }),
      ...(words && { words }),
    });
  }

  /** What is typed from now on is one step of the history, until another session begins or this one ends. */
  beginTextSession(coalesceKey: string, textStep?: TextStep): void {
    this.#session = { coalesceKey, textStep };
  }

  endTextSession(coalesceKey: string): void {
    if (this.#session?.coalesceKey === coalesceKey) this.#session = undefined;
  }

  /** A change that nobody sees goes with the last one: a step of its own would be undone without anything to see. */
  withLastChange(change: () => void): void {
    const session = this.#session;
    this.#session = this.#lastSession ?? session;
    change();
    this.#session = session;
  }

  // Words and slides

  /** Tells when the words of an object are another text or table from now on. */
  bind(words: BoundWords): () => void {
    const binding: Binding = { ...words, words: this.#wordsOf(words), isOwn: this.isOwn(words) };
    this.#bindings.add(binding);
    return () => void this.#bindings.delete(binding);
  }

  textFor(place: TextPlace): SharedText | undefined {
    return this.#handles && sharedTextOf(this.#handles, place);
  }

  /** Nothing for words that aren't a table, and for tables of the theme. */
  tableFor(place: WordsPlace): SharedElement | undefined {
    return this.#handles && sharedTableOf(this.#handles, place);
  }

  markdownFor(place: TextPlace): string | null {
    return this.#handles ? markdownOf(this.#handles, place) : null;
  }

  /** The slide as it stands here, ahead of what the host has drawn. */
  slide(slideId: string): SlideRecord | undefined {
    return this.#handles?.slides.has(slideId) ? readSharedSlide(this.#handles, slideId).record : undefined;
  }

  /** Whether the slide itself has the object, and not its layout. */
  isOwn(place: TextPlace): boolean {
    return this.#handles !== undefined && isOwnObject(this.#handles, place);
  }

  #wordsOf(place: TextPlace): SharedText | SharedElement | undefined {
    const { slideId, objectId } = place;
    const table = objectId === undefined ? undefined : this.tableFor({ slideId, objectId });
    return table ?? this.textFor(place);
  }
}
