/**
 * How much an SVG draws, counted without drawing it. Elements may be drawn again wherever others refer to them, and what
 * is drawn so may refer to more: a file of one kilobyte can ask for millions of shapes, and the page that shows it, even
 * as a plain picture, stands still for minutes.
 */
import { declarationsIn, EndlessDrawing, StyleRules, unescapedCss, type Declaration } from './svg-style-rules.ts';
import { withEntities } from './xml-entities.ts';
import { attributeOf, xmlPieces, type XmlAttribute } from './xml-pieces.ts';

/** Nothing is drawn again, or filtered, without one of these; escapes can spell them too. */
const MAY_REFER = /use|url|filter|data:|\\|&#|<!ENTITY/i;

/** Drawings without any tricks stay far below: maps of many thousand hatched areas are the largest. */
const MOST_REPEATED = 20_000;
const MOST_REPEATED_PER_ELEMENT = 4;
const MOST_ELEMENTS = 2_000_000;
const DEEPEST_CHAIN = 200;
const DEEPEST_PICTURE = 4;

/** Whether the file draws far more than it holds, or refers to itself in a circle. */
export function hidesEndlessDrawing(svg: string): boolean {
  try {
    drawnElements(svg, 1);
    return false;
  } catch {
    return true; // also when it is no XML: browsers show no such picture either
  }
}

function drawnElements(svg: string, depth: number): number {
  if (!MAY_REFER.test(svg)) return 0;
  if (depth > DEEPEST_PICTURE || namesInnerStyles(svg)) throw new EndlessDrawing();
  return new Drawing(withEntities(svg), depth).count();
}

/** Whether styles stand in an address before the drawing, where nobody looks for them. No drawing program does that. */
function namesInnerStyles(svg: string): boolean {
  const mark = '<?xml-stylesheet';
  for (let at = svg.indexOf(mark); at >= 0; at = svg.indexOf(mark, at + 1)) {
    const end = svg.indexOf('?>', at);
    if (end < 0 || /data:|&/i.test(svg.slice(at, end))) return true;
    at = end;
  }
  return false;
}

// ——— Elements

/** What a text draws with, from itself or from what is around it. */
const PAINTS = ['fill', 'stroke', 'marker-start', 'marker-mid', 'marker-end'] as const;
type Paint = (typeof PAINTS)[number];
/** What applies to an element as a whole, and isn't handed down. */
const WHOLE = new Set(['mask', 'mask-image', 'clip-path', 'filter']);
const GROUPS = new Set(['svg', 'g', 'a', 'switch', 'defs', 'symbol', 'marker', 'pattern', 'mask', 'clippath', 'use']);
/** Only drawn where something refers to them. */
const APART = new Set(['defs', 'symbol', 'marker', 'pattern', 'mask', 'clippath', 'filter']);
const MOTION = /^(?:animate|set$)/;
const WEIGHTLESS = /^(?:filter|lineargradient|radialgradient|stop|style|title|desc|metadata|animate|set$)/;

interface SvgElement {
  readonly name: string;
  readonly looks: Looks;
  readonly refersTo: string | undefined;
  /** How many corners its markers may stand at. */
  readonly corners: number;
  /** The index after its last descendant. */
  end: number;
}

/** The ids that an element's looks refer to; null for a paint that refers to nothing. */
interface Looks {
  readonly paints: ReadonlyMap<Paint, string | null>;
  readonly whole: readonly string[];
  /** How many filters without an element of their own it is drawn through. */
  readonly filters: number;
}

interface Count {
  readonly drawn: number;
  /** How often each paint is taken from whoever refers here. */
  readonly open: ReadonlyMap<Paint, number>;
}

const NOTHING: Count = { drawn: 0, open: new Map() };

class Drawing {
  readonly #elements: SvgElement[] = [];
  readonly #ids = new Map<string, number>();
  readonly #counts = new Map<number, Count | 'counting'>();
  readonly #most: number;
  #embedded = 0;
  #chain = 0;

  constructor(svg: string, depth: number) {
    const sheets = /<(?:\w+:)?style/i.test(svg) ? sheetsIn(svg) : [];
    const rules = new StyleRules(sheets);
    const around: SvgElement[] = [];
    for (const piece of xmlPieces(svg)) {
      if (piece.kind === 'end') around.pop()!.end = this.#elements.length;
      if (piece.kind !== 'start') continue;
      if (this.#elements.length === MOST_ELEMENTS) throw new EndlessDrawing();
      const element = svgElement(piece.name, piece.attributes, rules);
      const id = attributeOf(piece.attributes, 'id');
      if (id !== undefined && !this.#ids.has(id)) this.#ids.set(id, this.#elements.length);
      this.#elements.push(element);
      around.push(element);
      for (const { value } of piece.attributes) this.#embedded += embeddedDrawings(value, depth);
    }
    for (const sheet of sheets) this.#embedded += embeddedDrawings(sheet, depth);
    this.#most = MOST_REPEATED + MOST_REPEATED_PER_ELEMENT * this.#elements.length;
  }

  count(): number {
    return this.#countOf(0).drawn + this.#embedded;
  }

  #countAt(id: string): Count {
    const index = this.#ids.get(id);
    return index === undefined ? NOTHING : this.#countOf(index);
  }

  #countOf(index: number): Count {
    const known = this.#counts.get(index);
    if (known === 'counting' || this.#chain === DEEPEST_CHAIN) throw new EndlessDrawing();
    if (known) return known;
    this.#counts.set(index, 'counting');
    this.#chain++;
    const count = this.#countSubtree(index);
    this.#chain--;
    this.#counts.set(index, count);
    return count;
  }

  #countSubtree(first: number): Count {
    const { end } = this.#elements[first]!;
    const open = new Map<Paint, number>();
    const around: { readonly end: number; readonly paints: ReadonlyMap<Paint, string | null> }[] = [];
    let drawn = 0;
    const add = (more: number) => {
      drawn += more;
      if (drawn > this.#most) throw new EndlessDrawing();
    };

    for (let index = first; index < end; index++) {
      const element = this.#elements[index]!;
      if (index > first && APART.has(element.name)) {
        index = element.end - 1;
        continue;
      }
      while (around.length > 0 && around.at(-1)!.end <= index) around.pop();
      const { looks, refersTo } = element;
      const outer = around.at(-1)?.paints;
      const paints = outer && looks.paints.size > 0 ? new Map([...outer, ...looks.paints]) : (outer ?? looks.paints);
      around.push({ end: element.end, paints });

      const painted = (paint: Paint, times: number) => {
        const id = paints.get(paint);
        if (id === undefined) open.set(paint, (open.get(paint) ?? 0) + times);
        else if (id !== null && times > 0) add(times * this.#countAt(id).drawn);
      };
      if (!WEIGHTLESS.test(element.name)) add(1);
      add(looks.filters);
      for (const id of looks.whole) add(this.#countAt(id).drawn);
      if (!GROUPS.has(element.name)) {
        for (const paint of PAINTS) painted(paint, paint === 'marker-mid' ? element.corners : 1);
      }
      if (refersTo !== undefined) {
        const target = this.#countAt(refersTo);
        add(target.drawn);
        for (const [paint, times] of target.open) painted(paint, times);
      }
    }
    return { drawn, open };
  }
}

function svgElement(tag: string, attributes: readonly XmlAttribute[], rules: StyleRules): SvgElement {
  const name = localName(tag);
  const looks = looksOf(name, attributes, rules);
  const href = attributeOf(attributes, 'href')?.trim();
  const corners =
    (attributeOf(attributes, 'd') ?? attributeOf(attributes, 'points') ?? '').match(/[\d.]+/g)?.length ?? 0;
  return {
    name,
    looks: MOTION.test(name) ? { ...looks, whole: [...looks.whole, ...idsAnimated(attributes)] } : looks,
    refersTo: href?.startsWith('#') && name !== 'a' ? href.slice(1) : undefined,
    corners,
    end: 0,
  };
}

/** What an animation makes the element around it refer to. */
function idsAnimated(attributes: readonly XmlAttribute[]): string[] {
  const values = attributes.filter(({ name }) => ['from', 'to', 'by', 'values'].includes(name));
  return values.flatMap(({ value }) => Array.from(value.matchAll(/#([^\s"');]+)/g), ([, id]) => id!));
}

/** Attributes count least, then what style sheets may say, then the element's own style. */
function looksOf(name: string, attributes: readonly XmlAttribute[], rules: StyleRules): Looks {
  const paints = new Map<Paint, string | null>();
  const whole: string[] = [];
  let filters = 0;
  const take = ({ property, id, filters: more = 0 }: Declaration) => {
    filters += more;
    if (WHOLE.has(property)) {
      if (id !== null) whole.push(id);
      return;
    }
    for (const paint of paintsOf(property, id)) paints.set(paint, id);
  };
  for (const { name: key, value } of attributes) {
    if (WHOLE.has(key) || paintsOf(key, null).length > 0) declarationsIn(`${key}:${value}`).forEach(take);
  }
  const ruled = rules.matching(name, attributes);
  ruled.forEach(take);
  declarationsIn(attributeOf(attributes, 'style') ?? '').forEach(take);
  ruled.filter(({ wins }) => wins).forEach(take);
  return { paints, whole, filters };
}

function paintsOf(property: string, id: string | null): readonly Paint[] {
  if (property === 'marker') return PAINTS.slice(2);
  const own = PAINTS.filter((paint) => paint === property);
  // A variable may be used for any paint.
  return own.length === 0 && id !== null ? PAINTS : own;
}

function localName(tag: string): string {
  return tag.slice(tag.indexOf(':') + 1).toLowerCase();
}

function sheetsIn(svg: string): string[] {
  const sheets: string[] = [];
  let inSheet = false;
  for (const piece of xmlPieces(svg)) {
    if (piece.kind !== 'text') inSheet = piece.kind === 'start' && localName(piece.name) === 'style';
    else if (inSheet) sheets.push(piece.text);
  }
  return sheets;
}

// ——— Drawings inside the drawing

/** Addresses that hold their file, up to the end of what stands around them. */
const DATA_URL =
  /"\s*(data:(?:\\[^]|[^"\\])*)|'\s*(data:(?:\\[^]|[^'\\])*)|\(\s*(data:(?:\\[^]|[^)\\])*)|^\s*(data:[^]*)/gi;
const SPEAKING_DATA = /data:\s*(?:image\/svg|text\/css)/i;
const EMBEDDED = /^data:\s*image\/svg\+xml([^,]*),([^#]*)/i;

function embeddedDrawings(value: string, depth: number): number {
  if (!/[:\\]/.test(value)) return 0;
  const text = value.replace(/[\t\n\r]/g, ''); // as browsers read addresses
  if (!SPEAKING_DATA.test(unescapedCss(text))) return 0;
  let drawn = 0;
  const rest = text.replace(DATA_URL, (_, ...found: readonly (string | undefined)[]) => {
    const address = found.slice(0, 4).find((each) => each !== undefined)!;
    const [, parameters, data] = EMBEDDED.exec(address) ?? [];
    if (data !== undefined) drawn += drawnElements(embeddedText(parameters!, unescapedCss(data)), depth + 1);
    else if (SPEAKING_DATA.test(unescapedCss(address))) throw new EndlessDrawing();
    return '';
  });
  if (SPEAKING_DATA.test(unescapedCss(rest))) throw new EndlessDrawing();
  return drawn;
}

function embeddedText(parameters: string, data: string): string {
  const written = data.replace(/%([\da-f]{2})/gi, (_, code: string) => String.fromCharCode(Number.parseInt(code, 16)));
  const text = /;\s*base64/i.test(parameters) ? atob(written) : written;
  return text.trimEnd().endsWith('>') ? text : ''; // cut short, often by a "#": no browser shows it
}
