/**
 * What stands in the braces behind a span: `[words]{color=accent font-weight=700}`. Three keys have a meaning; pairs
 * with other keys are the author's and are kept.
 */
import { canonicalColor, isColorText } from '../../base/colors/colors.ts';

export interface SpanPair {
  readonly key: string;
  /** Without its quotes. */
  readonly value: string;
  readonly raw: string;
}

export interface SpanValues {
  color?: string;
  'font-weight'?: number;
  'font-style'?: 'normal';
}

export type SpanKey = keyof SpanValues;

const SPAN_KEYS: readonly SpanKey[] = ['color', 'font-weight', 'font-style'];

const PAIR = `[a-z][a-z0-9-]*=(?:"[^"\\n]*"|'[^'\\n]*'|[^\\s"'{}]+)`;
const PAIRS = new RegExp(PAIR, 'g');
const ATTRIBUTE_TEXT = new RegExp(`^${PAIR}(?: ${PAIR})*$`);

/** Blanks with at most one line feed among them. */
const SPACE = '[ \\t]*(?:\\n[ \\t]*)?';
const SEPARATOR = '(?:[ \\t]+(?:\\n[ \\t]*)?|\\n[ \\t]*)';
const ATTRIBUTE_BLOCK = new RegExp(`\\{${SPACE}(?:${PAIR}(?:${SEPARATOR}${PAIR})*${SPACE})?\\}`, 'y');

export function isSpanKey(key: string): key is SpanKey {
  return (SPAN_KEYS as readonly string[]).includes(key);
}

/** What the written value stands for; nothing when the key can't have it. */
export function readSpanValue<Key extends SpanKey>(key: Key, written: string): SpanValues[Key];
export function readSpanValue(key: SpanKey, written: string): string | number | undefined {
  switch (key) {
    case 'color':
      return isColorText(written) ? canonicalColor(written) : undefined;
    case 'font-weight':
      return /^[1-9]00$/.test(written) ? Number(written) : undefined;
    case 'font-style':
      return written === 'normal' ? written : undefined;
  }
}

export function spanPairs(text: string): SpanPair[] {
  return Array.from(text.matchAll(PAIRS), ([raw]) => {
    const equals = raw.indexOf('=');
    const value = raw.slice(equals + 1);
    return { key: raw.slice(0, equals), value: /^["']/.test(value) ? value.slice(1, -1) : value, raw };
  });
}

/** Whether the text is pairs with single blanks between them and nothing else. */
export function isAttributeText(text: string): boolean {
  return ATTRIBUTE_TEXT.test(text);
}

/** The pairs whose key isn't among these, as an attribute text. */
export function withoutSpanKeys(attributes: string, keys: ReadonlySet<string>): string | undefined {
  const kept = spanPairs(attributes).filter((pair) => !keys.has(pair.key));
  return kept.length > 0 ? kept.map((pair) => pair.raw).join(' ') : undefined;
}

/** The end of the attribute block that begins at the offset. */
export function attributeBlockEnd(text: string, offset: number): number | undefined {
  if (text[offset] !== '{') return undefined;
  ATTRIBUTE_BLOCK.lastIndex = offset;
  return ATTRIBUTE_BLOCK.test(text) ? ATTRIBUTE_BLOCK.lastIndex : undefined;
}
