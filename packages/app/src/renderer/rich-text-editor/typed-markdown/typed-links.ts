/** Links written as Markdown: `[words](target "title")`. */
import type { EditorState, Transaction } from '@tiptap/pm/state';
import { textOf } from '../focus.ts';

/**
 * No blanks, and round brackets only in pairs, one level deep: `a(b)c` is a target, `a(b` is not.
 */
const TARGET = String.raw`(?:[^\s()]|\([^\s()]*\))+`;
const TITLE = String.raw`(?:"([^"]*)"|'([^']*)'|“([^”]*)”|‘([^’]*)’)`;
const LINK = String.raw`\[([^[\]]+)\]\((${TARGET})(?:\s+${TITLE})?\s*\)`;

export interface WrittenLink {
  readonly at: number;
  readonly words: string;
  readonly target: string;
  readonly title: string | undefined;
}

function markdownLinkAtEnd(text: string): WrittenLink | undefined {
  // A link begins at the last opening bracket that has a closing one behind it.
  const at = text.lastIndexOf('[', text.lastIndexOf(']('));
  // Without `](` the search can still give 0 when the text begins with a bracket; the pattern,
  // which must match to the end, then refuses it.
  const found = at < 0 || !text.endsWith(')') ? null : new RegExp(`^${LINK}$`).exec(text.slice(at));
  if (!found) return undefined;
  const [, words, target, ...titles] = found;
  // Each kind of quotes has its own group, so at most one is filled. An empty title `""` is kept
  // as an empty string.
  return { at, words: words!, target: target!, title: titles.find((title) => title !== undefined) };
}

export function isEscapedAt(text: string, at: number): boolean {
  let backslashes = 0;
  // Backslashes pair up: one before the bracket escapes it, two are a written backslash and leave
  // it free.
  while (text[at - 1 - backslashes] === '\\') backslashes++;
  return backslashes % 2 === 1;
}

export function insideCodeSpan(text: string, at: number): boolean {
  let open = 0;
  for (const { 0: run, index } of text.slice(0, at).matchAll(/`+/g)) {
    // A backslash keeps backticks from opening code, but can't keep them from closing it.
    if (open === 0 && isEscapedAt(text, index)) continue;
    // Only a run of the same length closes: after two backticks, a single one is part of the code.
    if (open === 0) open = run.length;
    else if (open === run.length) open = 0;
  }
  return open > 0;
}

/** The change that a typed ")" makes. */
export function typedLink(state: EditorState): Transaction | undefined {
  const { $from, empty } = state.selection;
  const { link } = state.schema.marks;
  if (!empty || $from.parent.type.spec.code || !link || $from.marks().some(({ type }) => type.name === 'code'))
    return undefined;
  const text = textOf($from.parent).slice(0, $from.parentOffset);
  const found = markdownLinkAtEnd(text);
  if (!found || isEscapedAt(text, found.at) || insideCodeSpan(text, found.at) || text[found.at - 1] === '!')
    return undefined;
  const start = $from.start() + found.at;
  // The back goes first, so that `start` still holds for the bracket. With `[b](c)` at 3, places 5
  // to 9 go, then 3 to 4, and `b` is linked at 3 to 4.
  const transaction = state.tr.delete(start + 1 + found.words.length, $from.pos).delete(start, start + 1);
  transaction.addMark(
    start,
    start + found.words.length,
    link.create({ href: found.target, title: found.title ?? null }),
  );
  // What is typed next isn't part of the link.
  return transaction.removeStoredMark(link);
}
