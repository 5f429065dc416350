/**
 * How markup is written.
 *
 * Writers make elements as records and print them once, at the end: an element that needs one more attribute gets it
 * in its record, and no author's words are ever searched for a place to put it. Words are escaped when they are
 * printed. Attributes and declarations stand in the order in which their record names them.
 */
import { nineDigitText } from '../base/numbers/rounding.ts';
import type { TextObject } from '../objects/records/object-record.ts';
import { SVG_ELEMENTS, type SceneAttribute, type SceneTag, type StyleProperty } from './vocabulary.ts';

// Elements

/** What stands between tags: elements, an author's words, or markup that is finished. Nothing stands for nothing. */
export type Markup = MarkupElement | FinishedMarkup | string | undefined;

export interface MarkupElement {
  readonly tag: SceneTag;
  readonly attributes: Attributes;
  readonly children: readonly Markup[];
}

/** Text that is markup already. Only printed elements may go in here. */
export interface FinishedMarkup {
  readonly html: string;
}

/** True writes the name alone. What is undefined isn't written. */
export type AttributeValue = string | number | true | undefined;
export type Attributes = Readonly<Record<string, AttributeValue | Declarations>>;

/** Numbers are written as they are: `px` makes a length of one. */
export type Declarations = Readonly<Partial<Record<StyleProperty, string | number | undefined>>>;

type AttributesOf<Tag extends SceneTag> = Readonly<
  Partial<Record<Exclude<SceneAttribute<Tag>, 'style'>, AttributeValue>>
> & { readonly style?: Declarations | undefined };

export function element<Tag extends SceneTag>(
  tag: Tag,
  attributes: AttributesOf<Tag>,
  ...children: readonly Markup[]
): MarkupElement {
  return elementAround(tag, attributes, children);
}

/** The same with a list, which may be longer than what a call takes as arguments. */
export function elementAround<Tag extends SceneTag>(
  tag: Tag,
  attributes: AttributesOf<Tag>,
  children: readonly Markup[],
): MarkupElement {
  return { tag, attributes: attributes as Attributes, children };
}

/** The element with more declarations, or others: one that it has keeps its place among them. */
export function withDeclarations<Element extends MarkupElement>(given: Element, more: Declarations): Element {
  const style = joinedDeclarations(declarationsOf(given), more);
  return { ...given, attributes: { ...given.attributes, style } };
}

/**
 * Several records as one, where later ones win. The engine needs twenty times as long for a literal that spreads records of
 * so many properties, and every text has some.
 */
export function joinedDeclarations(...parts: readonly (Declarations | false | undefined)[]): Declarations {
  return Object.assign({}, ...parts) as Declarations;
}

function declarationsOf({ attributes }: MarkupElement): Declarations {
  return (attributes.style as Declarations | undefined) ?? {};
}

/** Class names as one list. */
export function classes(...names: readonly (string | false | undefined)[]): string {
  return names.filter(Boolean).join(' ');
}

// Printing

/** They hold nothing and have no end tag. */
export const VOID_ELEMENTS: ReadonlySet<string> = new Set<SceneTag>(['br', 'col', 'hr', 'img']);

export function printMarkup(markup: Markup | readonly Markup[]): string {
  if (markup === undefined) return '';
  if (typeof markup === 'string') return escapeHtml(markup);
  if (isList(markup)) return markup.map(printMarkup).join('');
  return 'html' in markup ? markup.html : printElement(markup);
}

function isList(markup: Markup | readonly Markup[]): markup is readonly Markup[] {
  return Array.isArray(markup);
}

function printElement(given: MarkupElement): string {
  const { tag, children } = given;
  const start = `<${tag}${printAttributes(given.attributes)}`;
  if (VOID_ELEMENTS.has(tag)) return `${start}>`;
  const content = printMarkup(children);
  return content === '' && Object.hasOwn(SVG_ELEMENTS, tag) ? `${start}/>` : `${start}>${content}</${tag}>`;
}

/** Each attribute follows a blank. */
export function printAttributes(attributes: Attributes): string {
  let text = '';
  for (const [name, value] of Object.entries(attributes)) {
    if (value === undefined) continue;
    if (value === true) text += ` ${name}`;
    else if (typeof value !== 'object') text += ` ${name}="${escapeHtml(written(value))}"`;
    else {
      const declarations = printDeclarations(value);
      if (declarations) text += ` ${name}="${escapeHtml(declarations)}"`;
    }
  }
  return text;
}

/** As in a rule or a `style`, before it is escaped. */
export function printDeclarations(declarations: Declarations): string {
  const pairs = Object.entries(declarations).filter(([, value]) => value !== undefined);
  return pairs.map(([property, value]) => `${property}:${written(value!)}`).join(';');
}

function written(value: string | number): string {
  return typeof value === 'number' ? svgNumber(value) : value;
}

// Words and numbers

const REFERENCES: Readonly<Record<string, string>> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** The text as the words of an element, or as the value of an attribute in double quotes. */
export function escapeHtml(text: string): string {
  return /[&<>"]/.test(text) ? text.replace(/[&<>"]/g, (character) => REFERENCES[character]!) : text;
}

/** Numbers never have an exponent for being small: not everything that reads markup takes one. */
export function svgNumber(value: number): string {
  return Math.abs(value) < 0.000001 ? '0' : nineDigitText(value);
}

export function px(length: number): string {
  return `${svgNumber(length)}px`;
}

/** Lengths or places with blanks between them. */
export function pixels(...lengths: readonly number[]): string {
  return lengths.map(px).join(' ');
}

export function numbers(...values: readonly number[]): string {
  return values.map(svgNumber).join(' ');
}

/** The text as a CSS string with its quotes. It can't end the string, the declaration or the `style` element. */
export function cssString(text: string): string {
  const escaped = text.replace(
    /["\\<\u0000-\u001f\u007f]/g, // oxlint-disable-line no-control-regex
    (character) => `\\${(character.codePointAt(0) || 0xfffd).toString(16)} `,
  );
  return `"${escaped}"`;
}

const TEXT_TRANSFORMS = { none: 'none', upper: 'uppercase', lower: 'lowercase', capitalize: 'capitalize' } as const;

export function textTransform(letterCase: NonNullable<TextObject['case']>): string {
  return TEXT_TRANSFORMS[letterCase];
}
