/**
 * The parts of a PowerPoint package as trees of elements.
 *
 * Trees are made, then completed by later steps, and printed once at the end. Only then do relationships and the numbers
 * of shapes exist: until then an attribute holds the file or the place that is meant, and a symbol stands for a shape. So
 * an element can be copied to another part as it is. Like all records, elements never change: a step makes new ones.
 */
import { escapeXml } from '@velmora/core/media/pictures/xml-pieces';
import { inSchemaOrder, slotOf } from './element-order.ts';

export interface XmlElement {
  /** With its prefix: `a:ln`. */
  readonly name: string;
  readonly attributes: Attributes;
  readonly children: readonly (XmlElement | string)[];
}

/** Undefined isn't written. A symbol stands for one shape, wherever its number is told. */
export type AttributeValue = string | number | boolean | symbol | Relation | undefined;
export type Attributes = Readonly<Record<string, AttributeValue>>;

/** What stands between tags. Nothing stands for nothing. */
export type Children = readonly (XmlElement | string | undefined | readonly (XmlElement | undefined)[])[];

export function element(name: string, attributes: Attributes = {}, ...children: Children): XmlElement {
  return { name, attributes, children: children.flat().filter((child) => child !== undefined) };
}

// What an attribute leads to

/** Where a part leads: to another part, to a file that comes into the package with it, or out of the package. */
export type Relation = { readonly type: RelationType } & (
  | { readonly part: string }
  | { readonly file: PackedFile }
  | { readonly address: string }
);

export type RelationType =
  | 'audio'
  | 'extended-properties'
  | 'font'
  | 'hyperlink'
  | 'image'
  | 'media'
  | 'notesMaster'
  | 'notesSlide'
  | 'officeDocument'
  | 'core-properties'
  | 'presProps'
  | 'slide'
  | 'slideLayout'
  | 'slideMaster'
  | 'tableStyles'
  | 'theme'
  | 'video'
  | 'viewProps';

/** A picture, a film, a sound or a font. The same path is the same file: it comes into the package once. */
export interface PackedFile {
  readonly path: string;
  readonly contentType: string;
  /** In memory, or where a copy lies that nobody changes. */
  readonly content: Uint8Array | { readonly file: string };
}

// Completing trees

export function childOf({ children }: XmlElement, name: string): XmlElement | undefined {
  return children.find((child) => typeof child !== 'string' && child.name === name) as XmlElement | undefined;
}

/** Undefined takes an attribute away. */
export function withAttributes(given: XmlElement, attributes: Attributes): XmlElement {
  return { ...given, attributes: { ...given.attributes, ...attributes } };
}

/**
 * Puts the child where the format wants it, in place of what excludes it: a fill replaces the fill that was there.
 * Elements that hold a list, such as the shapes of a slide, get one more.
 */
export function withChild(given: XmlElement, child: XmlElement): XmlElement {
  const slot = slotOf(given.name, child.name);
  const others = given.children.filter(
    (each) => slot === undefined || typeof each === 'string' || slotOf(given.name, each.name) !== slot,
  );
  return { ...given, children: [...others, child] };
}

export function withoutChild(given: XmlElement, name: string): XmlElement {
  const children = given.children.filter((child) => typeof child === 'string' || child.name !== name);
  return children.length === given.children.length ? given : { ...given, children };
}

/** Changes the one child with the name. It must be there. */
export function changeChild(given: XmlElement, name: string, change: (child: XmlElement) => XmlElement): XmlElement {
  const child = childOf(given, name);
  if (!child) throw new Error(`The element ${given.name} has no ${name} to change`);
  return { ...given, children: given.children.map((each) => (each === child ? change(child) : each)) };
}

/** Changes every element with one of the names, however deep it stands. What holds none of them stays the same object. */
export function changeEvery(
  given: XmlElement,
  names: ReadonlySet<string>,
  change: (found: XmlElement) => XmlElement,
): XmlElement {
  const children = given.children.map((child) =>
    typeof child === 'string' ? child : changeEvery(child, names, change),
  );
  const isSame = children.every((child, index) => child === given.children[index]);
  const changed = isSame ? given : { ...given, children };
  return names.has(given.name) ? change(changed) : changed;
}

/** The element and all in it, as they stand in the file. */
export function* everyElement(given: XmlElement): Iterable<XmlElement> {
  yield given;
  for (const child of given.children) if (typeof child !== 'string') yield* everyElement(child);
}

// Printing

/** What only the part as a whole knows. */
export interface PartNumbers {
  /** The relationship's id in this part. */
  relation(relation: Relation): string;
  shape(shape: symbol): number;
}

const NAMESPACES: Readonly<Record<string, string>> = {
  a: 'http://schemas.openxmlformats.org/drawingml/2006/main',
  p: 'http://schemas.openxmlformats.org/presentationml/2006/main',
  r: 'http://schemas.openxmlformats.org/officeDocument/2006/relationships',
  p14: 'http://schemas.microsoft.com/office/powerpoint/2010/main',
  p15: 'http://schemas.microsoft.com/office/powerpoint/2012/main',
  a16: 'http://schemas.microsoft.com/office/drawing/2014/main',
  adec: 'http://schemas.microsoft.com/office/drawing/2017/decorative',
  ahyp: 'http://schemas.microsoft.com/office/drawing/2018/hyperlinkcolor',
  asvg: 'http://schemas.microsoft.com/office/drawing/2016/SVG/main',
  cp: 'http://schemas.openxmlformats.org/package/2006/metadata/core-properties',
  dc: 'http://purl.org/dc/elements/1.1/',
  dcterms: 'http://purl.org/dc/terms/',
  xsi: 'http://www.w3.org/2001/XMLSchema-instance',
};

/** The text of a whole part. Its root names the namespaces that stand in it. */
export function printPart(root: XmlElement, numbers: PartNumbers): string {
  const names = new Set<string>();
  noteNames(root, names);
  const prefixes = new Set<string>();
  for (const name of names) {
    const [prefix, local] = name.split(':');
    if (local !== undefined && prefix !== 'xml' && prefix !== 'xmlns') prefixes.add(prefix!);
  }
  const namespaces = Array.from(prefixes, (prefix) => {
    const namespace = NAMESPACES[prefix];
    if (namespace === undefined) throw new Error(`No namespace is known as "${prefix}"`);
    return [`xmlns:${prefix}`, namespace] as const;
  });
  const named = withAttributes(root, { ...Object.fromEntries(namespaces), ...root.attributes });
  return `<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n${printElement(named, numbers)}`;
}

/** Of elements and attributes, as they come: a part has thousands, but few different ones. */
function noteNames({ name, attributes, children }: XmlElement, names: Set<string>): void {
  names.add(name);
  for (const key of Object.keys(attributes)) names.add(key);
  for (const child of children) if (typeof child !== 'string') noteNames(child, names);
}

export function printElement(given: XmlElement, numbers: PartNumbers): string {
  const { name, attributes } = given;
  let start = `<${name}`;
  for (const key of Object.keys(attributes)) {
    const value = attributes[key];
    if (value !== undefined) start += ` ${key}="${printValue(value, numbers)}"`;
  }
  const children = inSchemaOrder(name, given.children);
  if (children.length === 0) return `${start}/>`;
  const inner = children.map((child) => (typeof child === 'string' ? xmlText(child) : printElement(child, numbers)));
  return `${start}>${inner.join('')}</${name}>`;
}

function printValue(value: NonNullable<AttributeValue>, numbers: PartNumbers): string {
  switch (typeof value) {
    case 'string':
      return xmlText(value).replace(/[\t\n\r]/g, (blank) => `&#${blank.charCodeAt(0)};`);
    case 'number':
      if (!Number.isFinite(value)) throw new Error(`A PowerPoint file can’t hold the number ${value}`);
      return String(value);
    case 'boolean':
      return value ? '1' : '0';
    case 'symbol':
      return String(numbers.shape(value));
    default:
      return numbers.relation(value);
  }
}

/** Words can hold control characters and halves of characters. XML can't, whatever way they are written. */
// oxlint-disable-next-line no-control-regex
const NOT_IN_XML = /[\0-\x08\v\f\x0E-\x1F\uFFFE\uFFFF]|\p{Surrogate}/gu;

/** Most values are plain, and a look at them is far cheaper than replacing. */
const PLAIN = /^[\w #.,:;/()+-]*$/;

function xmlText(text: string): string {
  return PLAIN.test(text) ? text : escapeXml(text.replace(NOT_IN_XML, ''));
}
