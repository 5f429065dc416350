/**
 * XML as the row of its tags and texts, each with its place, so that a file can be changed without writing it anew. Every
 * character is looked at a fixed number of times: files come from anywhere, and building a tree of one that is made to do
 * harm can take minutes.
 */
import { decodeCharacterReferences } from '../../words/markdown/character-references.ts';
import { declarationEnd } from './headers/svg.ts';

interface Place {
  readonly start: number;
  readonly end: number;
}

export interface XmlAttribute extends Place {
  readonly name: string;
  readonly value: string;
}

export type XmlPiece = Place &
  (
    | { readonly kind: 'text'; readonly text: string }
    | { readonly kind: 'start'; readonly name: string; readonly attributes: readonly XmlAttribute[] }
    | { readonly kind: 'end' }
  );

const CDATA = '<![CDATA[';
const CDATA_END = ']]>';
const NAME = /[^\s=<>"'/]+/y;
const ATTRIBUTE = /\s+([^\s=<>"'/]+)\s*=\s*(?:"([^"<]*)"|'([^'<]*)')/y;
const START_TAG_END = /\s*(\/?)>/y;
const END_TAG_END = /\s*>/y;

/** An element without content gives an end of its own. Where tags don't match, nobody can tell what belongs to what. */
export function* xmlPieces(text: string): Generator<XmlPiece> {
  const open: string[] = [];
  for (let at = 0; at < text.length;) {
    const start = text.indexOf('<', at);
    if (start !== at) {
      const end = start < 0 ? text.length : start;
      yield { kind: 'text', start: at, end, text: decodeCharacterReferences(text.slice(at, end)) };
      at = end;
    } else if (text.startsWith(CDATA, at)) {
      const end = text.indexOf(CDATA_END, at);
      if (end < 0) throw notXml(at);
      yield { kind: 'text', start: at, end: end + CDATA_END.length, text: text.slice(at + CDATA.length, end) };
      at = end + CDATA_END.length;
    } else if (text[at + 1] === '!' || text[at + 1] === '?') {
      at = declarationEnd(text, at);
      if (at < 0) throw notXml(start);
    } else if (text[at + 1] === '/') {
      const name = match(NAME, text, at + 2)[0];
      if (open.pop() !== name) throw notXml(at);
      match(END_TAG_END, text, NAME.lastIndex);
      yield { kind: 'end', start, end: END_TAG_END.lastIndex };
      at = END_TAG_END.lastIndex;
    } else {
      const name = match(NAME, text, at + 1)[0];
      const attributes = attributesAt(text, NAME.lastIndex);
      const isEmpty = match(START_TAG_END, text, attributes.at(-1)?.end ?? NAME.lastIndex)[1] === '/';
      at = START_TAG_END.lastIndex;
      yield { kind: 'start', start, end: at, name, attributes };
      if (isEmpty) yield { kind: 'end', start: at, end: at };
      else open.push(name);
    }
  }
  if (open.length > 0) throw notXml(text.length);
}

export function attributeOf(attributes: readonly XmlAttribute[], name: string): string | undefined {
  return attributes.find((attribute) => attribute.name === name || attribute.name === `xlink:${name}`)?.value;
}

function attributesAt(text: string, start: number): XmlAttribute[] {
  const attributes: XmlAttribute[] = [];
  ATTRIBUTE.lastIndex = start;
  for (let found = ATTRIBUTE.exec(text); found; found = ATTRIBUTE.exec(text)) {
    const [, name = '', double, single = ''] = found;
    const value = decodeCharacterReferences(double ?? single);
    attributes.push({ name, value, start: found.index, end: ATTRIBUTE.lastIndex });
  }
  return attributes;
}

function match(pattern: RegExp, text: string, at: number): RegExpExecArray {
  pattern.lastIndex = at;
  const found = pattern.exec(text);
  if (!found) throw notXml(at);
  return found;
}

function notXml(at: number): Error {
  return new Error(`No XML at character ${at}`);
}

const REFERENCES = new Map([
  ['&', '&amp;'],
  ['<', '&lt;'],
  ['>', '&gt;'],
  ['"', '&quot;'],
]);

export function escapeXml(text: string): string {
  return text.replace(/[&<>"]/g, (character) => REFERENCES.get(character)!);
}
