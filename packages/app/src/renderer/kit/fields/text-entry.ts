/** What every text field of the presentation does while its author types: it keeps the draft, and writes it at the end. */
import { useRef } from 'react';
import type { CommitAnswer } from '../control-props.ts';
import type { WordsPlace } from '../editor-sessions.ts';
import { SESSION_HISTORY } from '../focus/focus-kind.ts';
import { useFieldDraft } from './field-draft.ts';
import type { FieldSession } from './field-session.ts';
import { useFieldSession } from './use-field-session.ts';

type TextElement = HTMLInputElement & HTMLTextAreaElement;

export interface TextEntryOptions {
  /** The presentation's text. */
  readonly value: string;
  /** The text as it may be kept. */
  readonly clean?: (typed: string) => string;
  readonly onCommit: (text: string) => CommitAnswer;
  /** The table or chart of which this is a cell. */
  readonly cellOf?: () => WordsPlace | undefined;
}

export interface TextEntry {
  readonly session: FieldSession;
  /** What the field's element takes; its keys are up to the field. */
  readonly field: {
    readonly ref: (element: TextElement | null) => void;
    readonly value: string;
    readonly spellCheck: false;
    readonly onFocus: () => void;
    readonly onChange: (typed: string) => void;
    readonly onBlur: () => void;
  };
}

export function useTextEntry({ value, clean = asTyped, onCommit, cellOf }: TextEntryOptions): TextEntry {
  const input = useRef<TextElement | null>(null);
  const draft = useFieldDraft(value, { input });
  const write = (final: boolean): boolean => {
    const typed = clean(draft.shown.text);
    if (draft.reuse(typed, final)) return true;
    if (typed !== draft.outside) return draft.submit(typed, final, () => onCommit(typed));
    if (final) draft.reset();
    return true;
  };
  const session = useFieldSession({
    cancelDraft: () => draft.reset(),
    commitDraft: write,
    flushDraft: () => write(false),
    dirty: () => draft.shown.text !== draft.outside,
    ...(cellOf && { cellOf }),
  });
  const field = {
    ref: (element: TextElement | null) => void (input.current = element),
    value: draft.shownOver(value).text,
    spellCheck: false as const,
    [SESSION_HISTORY]: '',
    onFocus: () => void (session.begin(input.current) || input.current?.blur()),
    onChange: (typed: string) => void (session.begin(input.current) && draft.edit(typed)),
    onBlur: () => session.blur(),
  };
  return { session, field };
}

const asTyped = (typed: string): string => typed;
