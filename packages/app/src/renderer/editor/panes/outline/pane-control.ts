/**
 * How the author goes through the outline by keyboard: from block to block, on to a new slide, and back. Rows tell it
 * where the keyboard is and ask it where to go.
 */
import { filledRange, normalizeNewlines } from '@velmora/core/base/text/lines';
import { acceleratorTables } from '@velmora/core/interface/commands/accelerators';
import { matchesAccelerator } from '@velmora/core/interface/commands/key-presses';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { openMarkdownFence } from '@velmora/core/words/markdown/fence-scanner';
import { editorSessions, type OutlineCaret, type WordsPlace } from '../../../kit/editor-sessions.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { keyboardLayout } from '../../../kit/page/page-host.ts';
import { pastedSource } from '../../../rich-text-editor/clipboard/plain-text.ts';
import { canRunCommand, dispatchCommand } from '../../commands/dispatch.ts';
import { followNew } from '../../commands/keys/new-on-its-way.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { areWordsLost, loseWords } from '../../state/lost-words.ts';
import { selectionNow, selectSlides } from '../../state/selection.ts';
import type { OpenRequest } from './block-editor.ts';
import { CaretGoal } from './caret-goal.ts';
import { isBlankSlide, outlineBlocks } from './outline-blocks.ts';
import { blockKey, type OutlinePaneActions, type RowHandle } from './outline-row.tsx';
import { WaitingKeys } from './waiting-keys.ts';

/** Without a request the block only gets the keyboard. */
interface Visit {
  readonly place: WordsPlace;
  readonly request: OpenRequest | null;
}

const AT_START: OpenRequest = { kind: 'edge', edge: 'start' };
const AT_END: OpenRequest = { kind: 'edge', edge: 'end' };

export class OutlinePaneControl implements OutlinePaneActions {
  readonly handles = new Map<string, RowHandle>();
  readonly goal = new CaretGoal();
  readonly #keys = new WaitingKeys(() => this.#addSlide(selectionNow()?.activeSlideId));
  readonly #list: { readonly current: HTMLElement | null };
  readonly #setCurrent: (key: string) => void;
  /** A block that isn't drawn yet. */
  #visit: Visit | null = null;
  #arriving: Element | null = null;

  constructor(list: { readonly current: HTMLElement | null }, setCurrent: (key: string) => void) {
    this.#list = list;
    this.#setCurrent = setCurrent;
  }

  readonly choose = (place: WordsPlace): void => {
    this.#setCurrent(blockKey(place));
    if (selectionNow()?.activeSlideId !== place.slideId) void selectSlides([place.slideId]);
  };

  readonly step = (from: WordsPlace, direction: 'previous' | 'next', request: OpenRequest | null = null): boolean => {
    const place = neighbour(from, direction);
    return place !== undefined && this.#go({ place, request });
  };

  readonly goTo = ({ selection, ...place }: OutlineCaret): void =>
    void this.#go({ place, request: { kind: 'selection', selection } });

  readonly moveOn = (): void => {
    if (areWordsLost()) return;
    if (this.#keys.isWaiting) this.#list.current?.focus({ preventScroll: true });
    else this.#enter(selectionNow()?.activeSlideId, false);
  };

  /**
   * Another slide is shown. Whoever works in the outline goes along.
   *
   * @param hadKeys whether the keyboard was here, perhaps on a slide that has gone
   */
  followSlide(slideId: string | null, hadKeys: boolean): void {
    const shown = this.#list.current?.querySelector(`[data-outline-slide="${CSS.escape(slideId ?? '')}"]`);
    if (shown) this.#bringIn(shown);
    // What the author does himself to slides closes his field first.
    const { words } = editorSessions.session ?? {};
    const slides = runtimeNow().snapshot?.document.presentation.slides ?? [];
    if (words && !slides.some(({ id }) => id === words.slideId)) loseWords(words);
    if (areWordsLost()) return;
    if (hadKeys && !this.#keys.isWaiting && !shown?.contains(document.activeElement)) this.#enter(slideId, true);
  }

  /** Rows out of sight have the height that they are thought to have: on the way there they get their own. */
  #bringIn(row: Element, frames = 12): void {
    this.#arriving = row;
    row.scrollIntoView({ block: 'nearest' });
    const again = () => this.#arriving === row && row.isConnected && this.#bringIn(row, frames - 1);
    if (frames > 0) requestAnimationFrame(again);
  }

  /** The author looks somewhere else. */
  readonly letGo = (): void => void (this.#arriving = null);

  /** Called once the rows stand there. */
  drawn(): void {
    const visit = this.#visit;
    if (visit && this.handles.has(blockKey(visit.place))) queueMicrotask(() => this.#go(visit));
  }

  keyPressed(event: KeyboardEvent): void {
    if (isNewSlideKey(event) && canRunCommand('new-slide')) {
      takeKey(event);
      event.preventDefault();
      event.stopPropagation();
      this.#keys.newSlide();
    } else this.#keys.take(event, this.#followNew);
  }

  /** What is typed behind the command for a new slide is meant for that. */
  readonly #followNew = (): boolean => {
    const from = selectionNow()?.activeSlideId;
    return followNew(() => this.#arrive(from));
  };

  // New slides

  /**
   * Return goes on: from a title to the words below it, and from an empty line at the end of a slide to a new one.
   *
   * @returns false when it means a new line
   */
  readonly goOn = (from: WordsPlace, field: HTMLTextAreaElement): boolean => {
    const { value, selectionStart, selectionEnd } = field;
    const slide = slideOf(from.slideId);
    if (!slide || selectionStart !== value.length || selectionEnd !== value.length) return false;
    const blocks = outlineBlocks(slide, from.objectId);
    const index = blocks.findIndex(({ object }) => object.id === from.objectId);
    const isDone = blocks[index]?.isTitle ? !value.includes('\n') : endsInSpace(value);
    if (!isDone) return false;
    const next = blocks[index + 1];
    if (next) return this.#go({ place: { slideId: slide.id, objectId: next.object.id }, request: AT_START });
    this.#addSlide(from.slideId, from);
    return true;
  };

  #addSlide(after: string | null | undefined, from = firstBlock(slideOf(after))): void {
    this.#keys.begin();
    this.#list.current?.focus({ preventScroll: true });
    const add = async () => {
      if (after) await selectSlides([after]);
      await dispatchCommand('new-slide');
      this.#arrive(after, from);
    };
    void add();
  }

  /** @param back where the keyboard goes when there is no new slide */
  #arrive(from: string | null | undefined, back?: WordsPlace): void {
    const slideId = selectionNow()?.activeSlideId ?? from;
    const place = slideId === from ? back : firstBlock(slideOf(slideId));
    if (place) this.#go({ place, request: AT_END });
    else this.#keys.deliver();
  }

  /**
   * Of lines that are pasted into a title the first is the title, as if they were typed, and the others stand below.
   *
   * @returns false when the field takes them as they are
   */
  readonly paste = (from: WordsPlace, field: HTMLTextAreaElement, copied: string): boolean => {
    const pasted = pastedSource(copied);
    const { value, selectionEnd: end } = field;
    const slide = slideOf(from.slideId);
    const blocks = slide ? outlineBlocks(slide, from.objectId) : [];
    const index = blocks.findIndex(({ object }) => object.id === from.objectId);
    const below = blocks[index + 1];
    const isInTitle = blocks[index]?.isTitle && end === value.length && !value.includes('\n');
    const [title, others] = firstLine(pasted);
    const step = `outline-${crypto.randomUUID()}`;
    if (!isInTitle || !others || !below || below.lock !== undefined || below.object.type === 'table') {
      if (pasted === normalizeNewlines(copied)) return false;
      this.#paste(from, field, pasted, step);
      return true;
    }
    // In the title itself a heading's mark would make the words twice as large.
    this.#paste(from, field, title.replace(/^#+ +|\\$/g, ''), step);
    const place = { slideId: from.slideId, objectId: below.object.id };
    const next = this.#go({ place, request: AT_START }) && document.activeElement;
    if (next instanceof HTMLTextAreaElement) this.#paste(place, next, others, step, next.value === '' ? '' : '\n\n');
    return true;
  };

  /** @param behind stands behind the caret then */
  #paste(place: WordsPlace, field: HTMLTextAreaElement, words: string, step: string, behind = ''): void {
    const { selectionStart: from, selectionEnd: to } = field;
    const caret = from + words.length;
    const edit = { from, to, insert: words + behind, selectionStart: caret, selectionEnd: caret };
    this.handles.get(blockKey(place))?.editor.keyEdit(field, edit, 'insertFromPaste', step);
  }

  /** A slide that was begun by mistake goes again, and the caret with it. */
  readonly erase = ({ slideId, objectId }: WordsPlace): boolean => {
    const slide = slideOf(slideId);
    const isFirst = slide && firstBlock(slide)?.objectId === objectId;
    const before = neighbour({ slideId, objectId }, 'previous');
    if (!before) return false;
    const hasGone = this.#go({ place: before, request: AT_END });
    if (hasGone && isFirst && isBlankSlide(slide)) {
      void windowSession().submitEdit({ type: 'deleteSlides', slideIds: [slideId] }, undefined, null);
    }
    return hasGone;
  };

  // Going

  #enter(slideId: string | null | undefined, opensBlank: boolean): void {
    const slide = slideOf(slideId);
    const place = firstBlock(slide);
    if (slide && place) this.#go({ place, request: opensBlank && isBlankSlide(slide) ? AT_END : null });
  }

  #go(visit: Visit): boolean {
    const { place, request } = visit;
    const handle = this.handles.get(blockKey(place));
    if (!handle) {
      this.#visit = visit;
      void selectSlides([place.slideId]);
      return true;
    }
    this.#visit = null;
    if (request) {
      if (!handle.open(request)) return false;
    } else handle.focus();
    this.#keys.deliver();
    return true;
  }
}

function isNewSlideKey(event: KeyboardEvent): boolean {
  const keys = acceleratorTables(interfacePlatform(), keyboardLayout()).menu.get('new-slide');
  return keys !== undefined && matchesAccelerator(event, keys, interfacePlatform());
}

function slideOf(slideId: string | null | undefined): ResolvedSlide | undefined {
  return runtimeNow().snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
}

function firstBlock(slide: ResolvedSlide | undefined): WordsPlace | undefined {
  const [first] = slide ? outlineBlocks(slide) : [];
  return slide && first && { slideId: slide.id, objectId: first.object.id };
}

function neighbour({ slideId, objectId }: WordsPlace, direction: 'previous' | 'next'): WordsPlace | undefined {
  const slides = runtimeNow().snapshot?.document.presentation.slides ?? [];
  const by = direction === 'next' ? 1 : -1;
  let at = slides.findIndex(({ id }) => id === slideId);
  if (at < 0) return undefined;
  let blocks = outlineBlocks(slides[at]!, objectId);
  let index = blocks.findIndex(({ object }) => object.id === objectId) + by;
  while (!blocks[index]) {
    at += by;
    const slide = slides[at];
    if (!slide) return undefined;
    blocks = outlineBlocks(slide);
    index = by > 0 ? 0 : blocks.length - 1;
  }
  return { slideId: slides[at]!.id, objectId: blocks[index]!.object.id };
}

/** The first line that says something, and what comes after it. */
function firstLine(words: string): readonly [string, string] {
  const lines = normalizeNewlines(words).trim();
  const end = lines.indexOf('\n');
  const others = lines.slice(end);
  return end < 0 ? [lines, ''] : [lines.slice(0, end).trimEnd(), others.slice(filledRange(others).start)];
}

/** Two blank lines end a text, and one that was never begun. Code may go on behind them. */
const endsInSpace = (value: string): boolean =>
  value === '' || (/\n[ \t]*\n[ \t]*$/.test(value) && !openMarkdownFence(value));
