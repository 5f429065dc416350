/**
 * Words that somebody deleted before he could see them: their author wrote there a moment ago, and is elsewhere by now. A
 * version keeps them. Of words that are still open, the window tells by itself: see `lost-words.ts`.
 */
import type { TextPlace, WordsPlace } from '../../../shared/contracts/runtime-edits.ts';
import { readBlockMarkdown } from '../../../shared/document/block-words.ts';
import { elementRegistry } from '../../../shared/document/element-registry.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { Loss } from '../../history/losses.ts';
import type { SessionHistory } from '../../history/session-history.ts';
import { placeKey } from '../../history/touched-places.ts';
import { areWordsGone, withLostWords } from './lost-words.ts';

export interface UnseenWordsParts {
  readonly host: DocumentHost;
  readonly history: () => SessionHistory;
  readonly report: (error: unknown) => void;
}

/** In milliseconds: what is typed has surely reached everybody by then. */
const ON_ITS_WAY = 2000;
/** Within this time the window tells of words that are open in it. */
const TOLD_WITHIN = 3000;

export class UnseenWords {
  readonly #parts: UnseenWordsParts;
  /** When something was typed in them, by place. */
  readonly #typed = new Map<string, { readonly words: WordsPlace; readonly at: number }>();
  /** Others deleted them. */
  readonly #gone = new Map<string, WordsPlace>();
  /** The window has told of words on this slide. Their last letters may still be coming. */
  #told: { readonly slideId: string; readonly at: number } | undefined;
  #timer: NodeJS.Timeout | undefined;

  constructor(parts: UnseenWordsParts) {
    this.#parts = parts;
  }

  typed(words: WordsPlace): void {
    this.#typed.set(placeKey(words), { words, at: performance.now() });
  }

  /** Others changed the presentation, or letters came late. */
  look(): void {
    for (const [key, { words, at }] of this.#typed) {
      const isGone = areWordsGone(this.#parts.host.handles, words);
      if (isGone && !this.#isTold(words)) this.#gone.set(key, words);
      if (isGone || performance.now() - at > ON_ITS_WAY) this.#typed.delete(key);
    }
    if (this.#gone.size === 0 || this.#timer) return;
    this.#timer = setTimeout(() => void this.settle(), TOLD_WITHIN);
  }

  /** Their author knows. */
  told({ slideId }: TextPlace): void {
    this.#told = { slideId, at: performance.now() };
    for (const [key, words] of this.#gone) if (this.#isTold(words)) this.#gone.delete(key);
  }

  #isTold({ slideId }: WordsPlace): boolean {
    return this.#told?.slideId === slideId && performance.now() - this.#told.at < ON_ITS_WAY;
  }

  async settle(): Promise<void> {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    await this.#keep().catch(this.#parts.report);
  }

  async #keep(): Promise<void> {
    const { host, history } = this.#parts;
    const losses = new Map<Loss, WordsPlace[]>();
    for (const words of this.#gone.values()) {
      const loss = history().lossWith(words); // none when he deleted them himself
      if (loss) losses.set(loss, [...(losses.get(loss) ?? []), words]);
    }
    this.#gone.clear();
    for (const [{ before }, places] of losses) {
      await host.lane.enqueue('content', () =>
        host.keepUnseen(before, (document) => places.reduce((each, words) => this.#withLetters(each, words), document)),
      );
    }
  }

  /** Letters that came after the words had gone are in the shared text all the same. */
  #withLetters(document: Loss['before'], words: WordsPlace): Loss['before'] {
    const registry = elementRegistry(this.#parts.host.handles.doc, words.slideId);
    const record = registry.text.get(words.objectId);
    const markdown = record && readBlockMarkdown(registry, record);
    return markdown ? withLostWords(document, { ...words, markdown }) : document;
  }
}
