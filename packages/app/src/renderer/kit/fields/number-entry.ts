/**
 * The working of a number's field: typing, arrow keys, dragging its name or a slider, all of it one edit. Number fields
 * and integer fields differ in what they do with a number that isn't allowed, and in their looks.
 */
import { useRef, useState, type ComponentPropsWithRef, type FocusEvent, type KeyboardEvent } from 'react';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { useFieldDraft } from './field-draft.ts';
import { useFieldSession } from './use-field-session.ts';
import { fieldKey } from './field-keys.ts';
import { framePreview } from './frame-preview.ts';
import { useNumberScrub, nearestAllowed, type NumberBounds, type ScrubHandlers } from './number-scrub.ts';
import { numberText, typedNumber } from './number-text.ts';
import type { CommitAnswer } from '../control-props.ts';
import type { EditorSessionChange } from '../editor-sessions.ts';
import { useEditorHost } from '../editor-host.ts';
import { useLatest } from '../latest.ts';
import { SESSION_HISTORY } from '../focus/focus-kind.ts';

export interface NumberEntryOptions extends NumberBounds {
  readonly value: number | null;
  readonly digits?: number | undefined;
  readonly unit?: string | undefined;
  readonly step?: number | undefined;
  readonly dragRange?: { readonly min: number; readonly max: number } | undefined;
  readonly defaultValue?: number | undefined;
  /** Refuses a number that isn't allowed, instead of taking the nearest one. */
  readonly strict: boolean;
  /** An emptied field commits `null`. */
  readonly allowEmpty: boolean;
  readonly onCommit: (value: number | null) => CommitAnswer;
  /** The field stands for several values: arrow keys change each by that much. */
  readonly onStepEach?: ((by: number) => CommitAnswer) | undefined;
  readonly onPreview?: ((value: number | null) => void) | undefined;
  readonly onEditorSessionChange?: EditorSessionChange | undefined;
}

export interface NumberEntry {
  readonly input: ComponentPropsWithRef<'input'> & { readonly [SESSION_HISTORY]: '' };
  /** For the element that is dragged. */
  readonly scrub: ScrubHandlers;
  readonly slider: Pick<ComponentPropsWithRef<'input'>, 'onChange' | 'onPointerDown' | 'onPointerUp' | 'onBlur'>;
  /** The number that is shown: the one being typed or dragged, or the presentation's. */
  readonly shown: number | null;
}

/**
 * Typing, steps, dragging and the slider need an open session before they put their number into
 * the draft; write is what turns the draft into a commit. A drag or slide is only previewed until
 * it ends, a step is written at once, and typed text waits for the session to commit or flush it.
 */
export function useNumberEntry(options: NumberEntryOptions): NumberEntry {
  const host = useEditorHost();
  // Callbacks made once, such as the preview's below, read the options from here, or they would
  // keep those of the first render.
  const latest = useLatest({ ...options, host });
  const input = useRef<HTMLInputElement>(null);
  const [invalid, setInvalid] = useState(false);
  const written = (value: number | null) => numberText(value, latest.current.digits);
  const outside = numberText(options.value, options.digits);
  const draft = useFieldDraft(outside, { input, signal: options.value });
  const shown = draft.shownOver(outside);
  const [preview] = useState(() => framePreview<number>((value) => latest.current.onPreview?.(value)));
  // Text typed back to what it was counts as unchanged, so it causes no commit.
  const isDirty = () => draft.shown.phase === 'edited' && draft.shown.text !== draft.outside;

  /** The number that the text stands for; `undefined` when it may not be written. */
  function meant(): number | null | undefined {
    // A number given by a step or a drag goes before the text, which may have been shortened to
    // the digits shown. With max 100, a typed 900 gives 100, or undefined when strict; an empty
    // text gives null only when allowEmpty is set.
    const { strict, allowEmpty, unit } = latest.current;
    const { text, number } = draft.shown;
    const typed = number ?? typedNumber(text, unit);
    if (typed === undefined || typed === null) return typed === null && !allowEmpty ? undefined : typed;
    const allowed = nearestAllowed(typed, latest.current);
    return strict && allowed !== typed ? undefined : allowed;
  }

  // A final write also lets go of the draft when there is nothing to commit; flushDraft passes
  // false, so that the draft lives on. The answer is false when the text is unreadable, not
  // allowed or refused by onCommit, and the field is then marked invalid.
  function write(final: boolean): boolean {
    if (!isDirty()) {
      if (final) draft.reset();
      preview.end();
      return true;
    }
    const value = meant();
    if (value === undefined) {
      setInvalid(true);
      return false;
    }
    const text = written(value);
    if (draft.reuse(text, final)) return true;
    // A corrected number can be the one already there: with max 100 and a value of 100, typing 900
    // comes out as 100, and nothing is committed.
    if (text === draft.outside) {
      if (final) draft.reset();
      preview.end();
      return true;
    }
    preview.flush();
    const isTaken = draft.submit(text, final, () => latest.current.onCommit(value), undefined, value ?? undefined);
    if (!isTaken) setInvalid(true);
    preview.end();
    return isTaken;
  }

  const session = useFieldSession({
    onEditorSessionChange: options.onEditorSessionChange,
    cancelDraft() {
      setInvalid(false);
      preview.end();
      draft.reset();
    },
    commitDraft: write,
    flushDraft: () => write(false),
    dirty: isDirty,
  });

  function show(value: number): void {
    setInvalid(false);
    draft.edit(written(value), value);
    preview.show(value);
  }

  /** One step up or down, written at once. */
  function stepBy(steps: number): void {
    const { value, defaultValue, step = 1, onStepEach } = latest.current;
    const typed = meant();
    // An empty box in a mixed field has no number to start from, so the owner gets the amount
    // instead: Shift with the down arrow and a step of 1 gives -10.
    if (onStepEach && typed === null) {
      if (session.begin(input.current)) session.writeAsOwn(() => onStepEach(steps * step) !== false);
      return;
    }
    // Steps go on from what is typed: over a value of 10, an unwritten 12 goes up to 13.
    // Unreadable or empty text falls back to the value, then to the default.
    const from = typed ?? value ?? defaultValue;
    if (from === undefined || !session.begin(input.current)) return;
    // 1.1 + 0.1 is 1.2000000000000002 in floating point, which millionths makes 1.2.
    const to = nearestAllowed(millionths(from + steps * step), latest.current);
    if (to === from) return;
    draft.edit(written(to), to);
    session.write();
  }

  // True only while the pointer holds the slider, which tells a slide from a change by keys.
  const slides = useRef(false);

  // Runs on pointer up and again on blur; the flag makes the second call do nothing, so one slide
  // is committed once.
  const endSlide = () => {
    if (!slides.current) return;
    slides.current = false;
    host.surfaceMotion(preview, false);
    session.commit();
  };

  return {
    shown: shown.phase === 'edited' ? (shown.number ?? typedNumber(shown.text) ?? null) : options.value,
    input: {
      ref: input,
      type: 'text',
      inputMode: 'decimal',
      autoComplete: 'off',
      spellCheck: false,
      value: shown.text,
      'aria-invalid': invalid || undefined,
      [SESSION_HISTORY]: '',
      onMouseDown(event) {
        // The first press selects the number; a second one places the caret.
        if (event.button !== 0 || document.activeElement === event.currentTarget) return;
        // The browser's own press would place the caret and undo the selection that onFocus makes.
        event.preventDefault();
        event.currentTarget.focus();
      },
      onFocus({ currentTarget }: FocusEvent<HTMLInputElement>) {
        // When the session may not begin, the field gives up the focus, so nobody types into an
        // edit that isn't open.
        if (session.begin(currentTarget)) currentTarget.select();
        else currentTarget.blur();
      },
      onChange({ currentTarget }) {
        if (!session.begin(currentTarget)) return;
        setInvalid(false);
        draft.edit(currentTarget.value);
        // meant reads the draft, so the edit has to come first. The preview gets the corrected
        // number; an empty or refused text gives none.
        const value = meant();
        if (typeof value === 'number') preview.show(value);
      },
      onBlur: () => session.blur(),
      onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
        fieldKey(event, session, {
          up: (big) => stepBy(big ? 10 : 1),
          down: (big) => stepBy(big ? -10 : -1),
        });
      },
    },
    scrub: useNumberScrub({
      ...options,
      input,
      step: options.step ?? 1,
      value: () => latest.current.value ?? latest.current.defaultValue ?? null,
      active: () => session.active,
      begin: () => session.begin(input.current),
      change: show,
      finish: () => void session.commit(),
      cancel: () => session.cancel(),
    }),
    slider: {
      onPointerDown() {
        slides.current = session.begin(input.current);
        if (slides.current) host.surfaceMotion(preview, true);
      },
      onChange({ currentTarget }) {
        const value = nearestAllowed(Number(currentTarget.value), latest.current);
        if (!session.begin(input.current)) return;
        // A slide is previewed until the pointer lets go; a change by keys is written at once.
        if (slides.current) {
          show(value);
        } else {
          draft.edit(written(value), value);
          session.write();
        }
      },
      onPointerUp: endSlide,
      onBlur() {
        endSlide();
        session.blur();
      },
    },
  };
}
