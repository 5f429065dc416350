/**
 * What a field shows: the presentation's value as it changes, until the author types. A text that was sent off stays
 * until the answer is there.
 */
import { useEffect, useLayoutEffect, useReducer, useRef, useState, type RefObject } from 'react';
import type { CommitAnswer } from '../control-props.ts';
import { deepActiveElement } from '../focus/elements.ts';

export interface DraftText {
  readonly text: string;
  readonly number?: number | undefined;
  /** `edited`: the author's own text, which changes from outside leave alone. */
  readonly phase: 'idle' | 'edited';
}

interface Submission {
  readonly text: string;
  /** The text that stood in the draft before. */
  readonly original: string;
  ownsDraft: boolean;
  /** The draft takes the written value when the submission is over. */
  normalize: boolean;
}

export class FieldDraft {
  /** The presentation's value, as the last rendering had it. */
  outside: string;
  #draft: DraftText;
  #follows = true;
  #pending: Submission | null = null;
  #mounted = true;

  constructor(
    outside: string,
    readonly changed: () => void = () => undefined,
  ) {
    this.outside = outside;
    this.#draft = { text: outside, phase: 'idle' };
  }

  get shown(): DraftText {
    return this.shownOver(this.outside);
  }

  /** The same while rendering, when a new value from outside may just have come. */
  shownOver(outside: string): DraftText {
    return this.#follows ? { text: outside, phase: 'idle' } : this.#draft;
  }

  get pending(): boolean {
    return this.#pending !== null;
  }

  /** Holds the value that is shown now, whatever becomes of the presentation's. */
  pin(): void {
    if (this.#follows) this.replace(this.outside);
  }

  replace(text: string, number?: number): void {
    this.#set({ text, number, phase: 'idle' });
  }

  edit(text: string, number?: number): void {
    this.#disown();
    this.#set({ text, number, phase: 'edited' });
  }

  reset(): void {
    this.#disown();
    this.replace(this.outside);
  }

  /** True when this very text is on its way already. */
  reuse(text: string, normalize: boolean): boolean {
    const pending = this.#pending;
    if (pending?.text !== text) return false;
    if (normalize) {
      Object.assign(pending, { normalize: true, ownsDraft: true, original: this.shown.text });
      this.replace(text);
    }
    return true;
  }

  submit(text: string, normalize: boolean, run: () => CommitAnswer, settled?: () => void, number?: number): boolean {
    const submission: Submission = { text, original: this.shown.text, ownsDraft: true, normalize };
    const answer = run();
    if (answer === false) return false;
    if (normalize) this.replace(text, number);
    if (answer === true) return true;
    this.#pending = submission;
    const settle = () => this.#settle(submission, settled);
    answer.then(settle, settle);
    return true;
  }

  /**
   * Takes the value from outside, unless the author is typing. A focused field shows it once and then holds it, so that
   * nothing changes under the caret.
   */
  takeOutside(outside: string, hasFocus: boolean): void {
    const { text, phase } = this.shownOver(outside);
    this.outside = outside;
    if (phase === 'edited') return;
    this.#draft = { text: outside, phase: 'idle' };
    this.#follows = !hasFocus;
    if (text !== outside) this.changed();
  }

  mount(): () => void {
    this.#mounted = true;
    return () => void (this.#mounted = false);
  }

  #settle(submission: Submission, settled?: () => void): void {
    if (this.#pending !== submission) return;
    this.#pending = null;
    const { text } = this.shown;
    const isOurs = text === submission.text || text === submission.original;
    if (!submission.normalize || !submission.ownsDraft || !this.#mounted || !isOurs) return;
    this.replace(this.outside);
    settled?.();
  }

  #set(draft: DraftText): void {
    this.#follows = false;
    this.#draft = draft;
    this.changed();
  }

  #disown(): void {
    if (this.#pending) this.#pending.ownsDraft = false;
  }
}

export interface FieldDraftOptions {
  readonly input?: RefObject<HTMLElement | null>;
  /** Another reason to take the value anew, such as another object with the same value. */
  readonly signal?: unknown;
}

/** @param outside the presentation's value, as the field writes it */
export function useFieldDraft(outside: string, { input, signal }: FieldDraftOptions = {}): FieldDraft {
  const [, render] = useReducer((count: number) => count + 1, 0);
  const [draft] = useState(() => new FieldDraft(outside, render));
  const known = useRef({ outside, signal });
  useLayoutEffect(() => {
    if (known.current.outside === outside && known.current.signal === signal) return;
    known.current = { outside, signal };
    const hasFocus = Boolean(input?.current && deepActiveElement() === input.current);
    draft.takeOutside(outside, hasFocus);
  });
  useEffect(() => draft.mount(), [draft]);
  return draft;
}
