/** The search of the find bar: what is sought, what was found, and the match that was gone to. */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { SearchFocus } from '../../rich-text-editor/editor-options.ts';
import type { WordMatch, WordSearch } from '../plans/find-words.ts';

export interface WordFinder extends WordSearch {
  readonly open: boolean;
  /** How often the author asked for the bar. Each time its field takes the keyboard. */
  readonly asked: number;
  readonly replacement: string;
  /** In the order of the presentation. */
  readonly matches: readonly WordMatch[];
  readonly visit: MatchVisit | null;
  /** Why a replacement failed. */
  readonly failure: string | null;
}

export interface MatchVisit {
  readonly match: WordMatch;
  /** Another one each time that the author goes to a match, also to the same one. */
  readonly token: number;
  /** The keyboard stays in the find bar. */
  readonly keepsKeys: boolean;
}

export const wordFinder = createStore<WordFinder>(() => ({
  open: false,
  asked: 0,
  replaces: false,
  query: '',
  replacement: '',
  wholeWords: false,
  matchCase: false,
  matches: [],
  visit: null,
  failure: null,
}));

export function useWordFinder<Answer>(read: (finder: WordFinder) => Answer): Answer {
  return useStore(wordFinder, read);
}

/** How an editor shows the match that was gone to. */
export function focusOnMatch({ match, keepsKeys }: MatchVisit): SearchFocus {
  const { before, block, start, end } = match;
  return { kind: 'search', before, range: { block, start, end }, keepsKeys };
}

/** Calls back each time that the author goes to a match in the notes of the slide, and with null once that is over. */
export function followNotesMatch(slideId: string, show: (match: SearchFocus | null) => void): () => void {
  let shown: number | null = null;
  const look = ({ visit }: WordFinder): void => {
    const own = visit?.match.slideId === slideId && visit.match.objectId === null ? visit : null;
    if ((own?.token ?? null) === shown) return;
    shown = own?.token ?? null;
    show(own && focusOnMatch(own));
  };
  look(wordFinder.getState());
  return wordFinder.subscribe(look);
}
