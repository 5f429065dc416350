/**
 * Reads slide markup as text, without making elements: what changed between two writings of a slide is found this way,
 * many times a second. A text that isn't written as our writers write is given up on, never guessed at.
 */
import { decodeCharacterReferences } from '@velmora/core/words/markdown/character-references';

export interface MarkupScan {
  /** What stands before, between and behind tags and comments: one more than there are of these. */
  readonly words: readonly string[];
  /** The start tags as they stand, and their names. */
  readonly tags: readonly string[];
  readonly names: readonly string[];
  /** What each tag or comment is. */
  readonly marks: readonly ('start' | 'end' | 'comment')[];
}

const COMMENT_START = '<!--';

export function scanMarkup(text: string): MarkupScan | null {
  if (/[\r\0]/.test(text)) return null;
  const words: string[] = [];
  const tags: string[] = [];
  const names: string[] = [];
  const marks: MarkupScan['marks'][number][] = [];
  let position = 0;
  for (let start = text.indexOf('<'); start >= 0; start = text.indexOf('<', position)) {
    words.push(text.slice(position, start));
    const kind = text[start + 1];
    if (kind === '!' || kind === '/') {
      const close = kind === '!' ? commentEnd(text, start) : text.indexOf('>', start) + 1;
      if (close === 0) return null;
      marks.push(kind === '!' ? 'comment' : 'end');
      position = close;
      continue;
    }
    const name = TAG_NAME.exec(text.slice(start + 1, start + 1 + LONGEST_NAME))?.[0];
    const close = name ? tagEnd(text, start + 1 + name.length) : 0;
    if (!name || close === 0) return null;
    tags.push(text.slice(start, close));
    names.push(name.toLowerCase());
    marks.push('start');
    position = close;
  }
  words.push(text.slice(position));
  return { words, tags, names, marks };
}

const TAG_NAME = /^[^\s/>]+/;
/** Far more than any of ours has. */
const LONGEST_NAME = 64;

function commentEnd(text: string, start: number): number {
  const end = text.startsWith(COMMENT_START, start) ? text.indexOf('-->', start + COMMENT_START.length) : -1;
  return end < 0 ? 0 : end + 3;
}

/** Where the tag ends, past its `>`; 0 when it doesn't. A `>` in quotes is part of a value. */
function tagEnd(text: string, from: number): number {
  let quote = '';
  for (let at = from; at < text.length; at += 1) {
    const character = text[at]!;
    if (quote) {
      if (character === quote) quote = '';
    } else if (character === '"' || character === "'") quote = character;
    else if (character === '>') return at + 1;
  }
  return 0;
}

export interface StartTag {
  /** Up to its `>`. */
  readonly tag: string;
  /** By name, as written. Of two attributes with one name the first counts. */
  readonly attributes: ReadonlyMap<string, string>;
}

const TOKEN = /[\s/]*(?:(>)|([^\s/>=]+|=)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s>"'][^\s>]*)?))?)/y;

export function readStartTag(text: string): StartTag | null {
  const begin = /^\s*</.exec(text);
  if (!begin) return null;
  const attributes = new Map<string, string>();
  TOKEN.lastIndex = begin[0].length;
  for (let isName = true; ; isName = false) {
    const match = TOKEN.exec(text);
    if (!match) return null;
    const [, end, name = '', ...values] = match;
    if (end) return { tag: text.slice(0, TOKEN.lastIndex), attributes };
    const value = values.find((each) => each !== undefined) ?? '';
    if (!isName && !attributes.has(name)) attributes.set(name, decodeCharacterReferences(value));
  }
}

/** The declarations of a `style`, in their order. */
export function styleDeclarations(styleText: string): [name: string, value: string][] {
  return splitOutside(styleText, ';').flatMap((piece): [string, string][] => {
    const colon = piece.indexOf(':');
    return colon > 0 ? [[piece.slice(0, colon).trim(), piece.slice(colon + 1).trim()]] : [];
  });
}

/** The trimmed pieces between separators that stand outside of quotes and parentheses. */
export function splitOutside(text: string, separator: string): string[] {
  const pieces: string[] = [];
  let [start, depth, quote] = [0, 0, ''];
  for (let at = 0; at < text.length; at += 1) {
    const character = text[at]!;
    if (quote) {
      if (character === quote) quote = '';
    } else if (character === '"' || character === "'") quote = character;
    else if (character === '(') depth += 1;
    else if (character === ')') depth = Math.max(0, depth - 1);
    else if (character === separator && depth === 0) {
      pieces.push(text.slice(start, at).trim());
      start = at + 1;
    }
  }
  return [...pieces, text.slice(start).trim()];
}

export interface CssFunction {
  /** In lower case. */
  readonly name: string;
  readonly args: string;
}

/** A value that is nothing but functions, one behind the other. */
export function cssFunctions(text: string): CssFunction[] | null {
  const functions: CssFunction[] = [];
  let rest = text.trim();
  while (rest) {
    const name = /^([a-z][a-z\d-]*)\(/i.exec(rest)?.[1];
    const end = name ? closingParenthesis(rest, name.length) : -1;
    if (!name || end < 0) return null;
    functions.push({ name: name.toLowerCase(), args: rest.slice(name.length + 1, end).trim() });
    rest = rest.slice(end + 1).trimStart();
  }
  return functions;
}

function closingParenthesis(text: string, open: number): number {
  let depth = 0;
  for (let at = open; at < text.length; at += 1) {
    if (text[at] === '(') depth += 1;
    if (text[at] === ')') depth -= 1;
    if (depth === 0) return at;
  }
  return -1;
}
