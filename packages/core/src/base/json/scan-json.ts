/**
 * Finds the members of an object and the records of a list inside a JSON text, without reading it.
 *
 * A merge that must keep the author's own spelling cuts the text at these places. The text has been read as JSON
 * before; where it isn't what a scan expects, the scan gives nothing and the caller takes the text as a whole.
 * Offsets count UTF-16 code units.
 */

/** One member of a scanned object. */
export interface MemberSpan {
  /** The member's name, escapes decoded. */
  readonly id: string;
  readonly index: number;
  /** Where the name's opening quote stands. */
  readonly start: number;
  readonly valueStart: number;
  readonly end: number;
  /** The value, when it was scanned too. */
  readonly object?: ObjectScan;
}

export interface ObjectScan {
  readonly start: number;
  readonly end: number;
  readonly members: readonly MemberSpan[];
}

/** One item of a scanned list. A record is known by the text of its member "id", a text by itself. */
export interface RecordSpan {
  readonly id?: string;
  readonly index: number;
  readonly start: number;
  readonly end: number;
  readonly object?: ObjectScan;
}

export interface RecordListScan {
  readonly start: number;
  readonly end: number;
  readonly records: readonly RecordSpan[];
}

const NO_MEMBERS: ReadonlySet<string> = new Set();

/** The object at the offset. Values of the members named in `descend` are scanned too when they are objects. */
export function objectAt(
  text: string,
  offset: number,
  descend: ReadonlySet<string> = NO_MEMBERS,
): ObjectScan | undefined {
  const members: MemberSpan[] = [];
  const end = entriesEnd(text, offset, '{', '}', (start) => {
    const name = text[start] === '"' ? stringAt(text, start) : undefined;
    if (!name) return undefined;
    const colon = whitespaceEnd(text, name.end);
    if (text[colon] !== ':') return undefined;

    const valueStart = whitespaceEnd(text, colon + 1);
    const object = descend.has(name.value) ? objectAt(text, valueStart) : undefined;
    const span = { id: name.value, index: members.length, start, valueStart };
    const member = object ? { ...span, end: object.end, object } : { ...span, end: jsonValueEnd(text, valueStart) };
    members.push(member);
    return member.end;
  });
  return end === undefined ? undefined : { start: offset, end, members };
}

/** The list at the offset. Its items may be anything; whoever looks for one by its id checks that the id is there. */
export function recordListAt(text: string, offset: number): RecordListScan | undefined {
  const records: RecordSpan[] = [];
  const end = entriesEnd(text, offset, '[', ']', (start) => {
    const record = listItemAt(text, start, records.length);
    if (record.end === start) return undefined;
    records.push(record);
    return record.end;
  });
  return end === undefined ? undefined : { start: offset, end, records };
}

function listItemAt(text: string, start: number, index: number): RecordSpan {
  if (text[start] === '"') return withId({ index, start, end: jsonStringEnd(text, start) }, stringAt(text, start));
  const object = objectAt(text, start);
  if (!object) return { index, start, end: jsonValueEnd(text, start) };
  const id = object.members.find((member) => member.id === 'id');
  const isText = id && text[id.valueStart] === '"';
  return withId({ index, start, end: object.end, object }, isText ? stringAt(text, id.valueStart) : undefined);
}

function withId(span: RecordSpan, id: { readonly value: string } | undefined): RecordSpan {
  return id ? { ...span, id: id.value } : span;
}

/** Walks the entries between two brackets; `entryEnd` gives where an entry ends, or nothing to give up. */
function entriesEnd(
  text: string,
  offset: number,
  opening: string,
  closing: string,
  entryEnd: (start: number) => number | undefined,
): number | undefined {
  if (text[offset] !== opening) return undefined;
  let at = whitespaceEnd(text, offset + 1);
  if (text[at] === closing) return at + 1;
  for (;;) {
    const end = entryEnd(at);
    if (end === undefined) return undefined;
    at = whitespaceEnd(text, end);
    if (text[at] === closing) return at + 1;
    if (text[at] !== ',') return undefined;
    at = whitespaceEnd(text, at + 1);
  }
}

/** The string whose opening quote stands at the offset; nothing when its escapes can't be decoded. */
function stringAt(text: string, offset: number): { readonly value: string; readonly end: number } | undefined {
  const end = jsonStringEnd(text, offset);
  const value = decodedString(text.slice(offset, end));
  return value === undefined ? undefined : { value, end };
}

/** What a JSON string says, given with its quotes. */
export function decodedString(written: string): string | undefined {
  if (!written.includes('\\')) return written.slice(1, -1);
  try {
    return JSON.parse(written) as string;
  } catch {
    return undefined;
  }
}

/** The first offset from here on that holds no JSON white space. */
export function whitespaceEnd(text: string, offset: number): number {
  let at = offset;
  while (isJsonWhitespace(text.charCodeAt(at))) at += 1;
  return at;
}

function isJsonWhitespace(code: number): boolean {
  return code === 0x20 || code === 0x0a || code === 0x0d || code === 0x09;
}

/** The offset just past the value that starts here. */
function jsonValueEnd(text: string, offset: number): number {
  if (text[offset] === '"') return jsonStringEnd(text, offset);
  if (text[offset] !== '{' && text[offset] !== '[') return scalarEnd(text, offset);
  let depth = 0;
  for (let at = offset; at < text.length; at += 1) {
    const character = text[at];
    if (character === '"') at = jsonStringEnd(text, at) - 1;
    else if (character === '{' || character === '[') depth += 1;
    else if (character === '}' || character === ']') {
      depth -= 1;
      if (depth === 0) return at + 1;
    }
  }
  return text.length;
}

function scalarEnd(text: string, offset: number): number {
  let at = offset;
  while (at < text.length && !/[\s,}\]]/.test(text.charAt(at))) at += 1;
  return at;
}

/** The offset just past the closing quote of the string that opens here; the text's end when nothing closes it. */
export function jsonStringEnd(text: string, offset: number): number {
  let quote = text.indexOf('"', offset + 1);
  while (quote !== -1 && isEscaped(text, quote)) quote = text.indexOf('"', quote + 1);
  return quote === -1 ? text.length : quote + 1;
}

/** Whether an odd number of backslashes stands before the offset. */
function isEscaped(text: string, offset: number): boolean {
  let first = offset;
  while (text[first - 1] === '\\') first -= 1;
  return (offset - first) % 2 === 1;
}
