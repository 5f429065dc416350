/**
 * Where a JSON text goes wrong, and what the standard parser lets pass although no file may hold it: a key written
 * twice in one object, numbers too large to be finite, values nested too deep.
 *
 * Only `jsonValueFacts` and `jsonKeyCount` look at texts that are right, so only these two have to be fast.
 * Everything here uses stacks of its own: a text can be nested deeper than functions can call each other.
 */
import { decodedString, jsonStringEnd, whitespaceEnd } from './scan-json.ts';

/** A place in a text; line and column count from 1. */
export interface SourcePosition {
  readonly line: number;
  readonly column: number;
}

export function jsonPosition(text: string, offset: number): SourcePosition {
  const lines = text.slice(0, offset).split(/\r\n?|\n/);
  return { line: lines.length, column: (lines.at(-1)?.length ?? 0) + 1 };
}

/** The first line, starting before `end`, that opens a conflict which a merge of version control left behind. */
export function firstMergeConflict(text: string, end: number = text.length): number | undefined {
  const conflict = /(?<![^\r\n])<{7} /.exec(text);
  return conflict && conflict.index < end ? conflict.index : undefined;
}

/** The first offset at which the text stops being JSON: for a text that the parser refused. */
export function jsonSyntaxErrorOffset(text: string): number {
  const scan = new SyntaxScan(text);
  const closers: string[] = [];
  for (;;) {
    scan.skipWhitespace();
    const closer = { '{': '}', '[': ']' }[scan.next];
    if (closer) {
      scan.at += 1;
      scan.skipWhitespace();
      if (scan.next !== closer) {
        closers.push(closer);
        if (closer === '}' && !scan.passKey()) return scan.at;
        continue;
      }
      scan.at += 1;
    } else if (!scan.passScalar()) return scan.at;

    scan.skipWhitespace();
    while (closers.length > 0 && scan.next === closers.at(-1)) {
      closers.pop();
      scan.at += 1;
      scan.skipWhitespace();
    }
    if (closers.length === 0 || scan.next !== ',') return scan.at;
    scan.at += 1;
    if (closers.at(-1) === '}' && !scan.passKey()) return scan.at;
  }
}

/** Steps over one token after another. Where one can't be passed, `at` stands on the character that is wrong. */
class SyntaxScan {
  readonly text: string;
  at = 0;

  constructor(text: string) {
    this.text = text;
  }

  get next(): string {
    return this.text.charAt(this.at);
  }

  skipWhitespace(): void {
    this.at = whitespaceEnd(this.text, this.at);
  }

  passKey(): boolean {
    this.skipWhitespace();
    if (!this.passString()) return false;
    this.skipWhitespace();
    return this.pass(/:/y);
  }

  passScalar(): boolean {
    if (this.next === '"') return this.passString();
    const literal = { t: 'true', f: 'false', n: 'null' }[this.next];
    return literal ? [...literal].every((letter) => this.pass(new RegExp(letter, 'y'))) : this.passNumber();
  }

  passString(): boolean {
    if (!this.pass(/"/y)) return false;
    for (;;) {
      this.at = this.plainEnd();
      if (this.pass(/"/y)) return true;
      if (!this.pass(/\\/y)) return false;
      const isEscape =
        this.pass(/["\\/bfnrt]/y) || (this.pass(/u/y) && [1, 2, 3, 4].every(() => this.pass(/[0-9a-f]/iy)));
      if (!isEscape) return false;
    }
  }

  /** Where the characters end that stand for themselves in a string. */
  private plainEnd(): number {
    const special = /["\\\u0000-\u001f]/g;
    special.lastIndex = this.at;
    return special.exec(this.text)?.index ?? this.text.length;
  }

  passNumber(): boolean {
    this.pass(/-/y);
    if (!this.pass(/0|[0-9]+/y)) return false;
    if (this.pass(/\./y) && !this.pass(/[0-9]+/y)) return false;
    return !this.pass(/e[+-]?/iy) || this.pass(/[0-9]+/y);
  }

  private pass(pattern: RegExp): boolean {
    pattern.lastIndex = this.at;
    if (!pattern.test(this.text)) return false;
    this.at = pattern.lastIndex;
    return true;
  }
}

export type JsonLocation = readonly (string | number)[];

export interface JsonValueFacts {
  /** Members of all records, at every depth. */
  readonly members: number;
  /** How many records and lists stand inside each other at the deepest place. */
  readonly depth: number;
  /** The first number that is not finite. */
  readonly notFinite?: JsonLocation;
}

export function jsonValueFacts(value: unknown): JsonValueFacts {
  if (typeof value === 'number' && !Number.isFinite(value)) return { members: 0, depth: 0, notFinite: [] };
  let members = 0;
  let notFinite: JsonLocation | undefined;
  const depth = walkJsonContainers(value, (member, step, location) => {
    if (typeof step === 'string') members += 1;
    if (typeof member === 'number' && !Number.isFinite(member)) notFinite = location();
    return notFinite !== undefined;
  });
  return notFinite ? { members, depth, notFinite } : { members, depth };
}

interface Frame {
  readonly container: object;
  /** A record's keys; a list has none. */
  readonly keys: readonly string[] | undefined;
  readonly length: number;
  next: number;
}

/** Visits every member and item, outer ones first, until a visit answers true. Gives the greatest depth reached. */
export function walkJsonContainers(
  value: unknown,
  visit: (member: unknown, step: string | number, location: () => JsonLocation) => boolean,
): number {
  const stack: Frame[] = [];
  const location = () => stack.map(({ keys, next }) => keys?.[next - 1] ?? next - 1);
  let depth = 0;
  const enter = (container: unknown) => {
    if (typeof container !== 'object' || container === null) return;
    const keys = Array.isArray(container) ? undefined : Object.keys(container);
    stack.push({ container, keys, length: keys?.length ?? (container as unknown[]).length, next: 0 });
    depth = Math.max(depth, stack.length);
  };

  enter(value);
  for (let frame = stack.at(-1); frame; frame = stack.at(-1)) {
    if (frame.next === frame.length) {
      stack.pop();
      continue;
    }
    const step = frame.keys?.[frame.next] ?? frame.next;
    const member = (frame.container as Record<string | number, unknown>)[step];
    frame.next += 1;
    if (visit(member, step, location)) break;
    enter(member);
  }
  return depth;
}

/**
 * How many keys the text writes. A parsed value has as many members, unless an object names a key twice; to learn
 * that costs a fifth of looking for the key.
 */
export function jsonKeyCount(text: string): number {
  let count = 0;
  for (let quote = text.indexOf('"'); quote !== -1;) {
    const end = jsonStringEnd(text, quote);
    if (text[whitespaceEnd(text, end)] === ':') count += 1;
    quote = text.indexOf('"', end);
  }
  return count;
}

/** The keys that lead to a place, also in a text that goes wrong there. Lists count as nothing. */
export function jsonKeysAt(text: string, { line, column }: SourcePosition): readonly string[] {
  const feeds = Array.from(text.matchAll(/\r\n?|\n/g), ({ 0: feed, index }) => index + feed.length);
  const end = (line > 1 ? feeds[line - 2]! : 0) + column - 1;
  const keys: string[] = [];
  let key = '';
  for (let at = 0; at < end; at += 1) {
    const character = text[at];
    if (character === '{') keys.push(key);
    else if (character === '}') key = keys.pop() ?? '';
    else if (character === '"') {
      const close = jsonStringEnd(text, at);
      if (text[whitespaceEnd(text, close)] === ':') key = decodedString(text.slice(at, close)) ?? '';
      at = close - 1;
    }
  }
  return [...keys.slice(1), key];
}

export interface RepeatedKey {
  readonly path: JsonLocation;
  readonly key: string;
  readonly offset: number;
}

/** An open record with the keys it has named so far, or an open list. */
type OpenContainer = { readonly names: Set<string>; key: string; expectsKey: boolean } | { index: number };

/** The first key that an object names a second time, however it is escaped. The text has been parsed before. */
export function repeatedJsonKey(text: string): RepeatedKey | undefined {
  const open: OpenContainer[] = [];
  for (let at = 0; at < text.length; at += 1) {
    const inner = open.at(-1);
    const character = text[at];
    if (character === '{') open.push({ names: new Set(), key: '', expectsKey: true });
    else if (character === '[') open.push({ index: 0 });
    else if (character === '}' || character === ']') open.pop();
    else if (character === ',' && inner) {
      if ('index' in inner) inner.index += 1;
      else inner.expectsKey = true;
    } else if (character === '"') {
      const end = jsonStringEnd(text, at);
      if (inner && 'names' in inner && inner.expectsKey) {
        const key = decodedString(text.slice(at, end)) ?? '';
        const isRepeated = inner.names.has(key);
        inner.names.add(key);
        inner.key = key;
        inner.expectsKey = false;
        if (isRepeated) return { path: open.map((each) => ('index' in each ? each.index : each.key)), key, offset: at };
      }
      at = end - 1;
    }
  }
  return undefined;
}
