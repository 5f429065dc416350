/**
 * How much an SVG draws, counted without drawing it. Elements may be drawn again wherever others refer to them, and what
 * is drawn so may refer to more: a file of one kilobyte can ask for millions of shapes, and the page that shows it, even
 * as a plain picture, stands still for minutes.
 */
import { appendTo } from '../../base/data/lists.ts';
import { xmlPieces, type XmlAttribute } from './xml-pieces.ts';

/** Nothing is drawn again without one of these; escapes can spell them too. */
const MAY_REFER = /use|url|data:|\\|&#|<!ENTITY/i;
/** A file may define texts that stand for others. Drawing programs do so for addresses, which refer to nothing here. */
const SPEAKING_ENTITY = /<!ENTITY\s[^"']*(?:"[^"]*[<#&%][^"]*"|'[^']*[<#&%][^']*')/i;

/** Drawings without any tricks stay far below: maps of many thousand hatched areas are the largest. */
const MOST_REPEATED = 20_000;
const MOST_REPEATED_PER_ELEMENT = 4;
const MOST_ELEMENTS = 2_000_000;
const DEEPEST_CHAIN = 200;
const DEEPEST_PICTURE = 4;
const MOST_RULE_CHECKS = 5_000_000;

/** Whether the file draws far more than it holds, or refers to itself in a circle. */
export function hidesEndlessDrawing(svg: string): boolean {
  try {
    drawnElements(svg, 1);
    return false;
  } catch {
    return true; // also when it is no XML: browsers show no such picture either
  }
}

class EndlessDrawing extends Error {}

function drawnElements(svg: string, depth: number): number {
  if (!MAY_REFER.test(svg)) return 0;
  if (depth > DEEPEST_PICTURE || SPEAKING_ENTITY.test(svg)) throw new EndlessDrawing();
  return new Drawing(svg, depth).count();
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
const WEIGHTLESS = /^(?:fe|filter|lineargradient|radialgradient|stop|style|title|desc|metadata|animate|set$)/;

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
      const id = valueOf(piece.attributes, 'id');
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
  const href = valueOf(attributes, 'href')?.trim();
  const corners = (valueOf(attributes, 'd') ?? valueOf(attributes, 'points') ?? '').match(/[\d.]+/g)?.length ?? 0;
  return {
    name,
    looks: looksOf(name, attributes, rules),
    refersTo: href?.startsWith('#') && name !== 'a' ? href.slice(1) : undefined,
    corners,
    end: 0,
  };
}

/** Attributes count least, then what style sheets may say, then the element's own style. */
function looksOf(name: string, attributes: readonly XmlAttribute[], rules: StyleRules): Looks {
  const paints = new Map<Paint, string | null>();
  const whole: string[] = [];
  const take = ({ property, id }: Declaration) => {
    if (WHOLE.has(property)) {
      if (id !== null) whole.push(id);
      return;
    }
    for (const paint of paintsOf(property, id)) paints.set(paint, id);
  };
  for (const { name: key, value } of attributes) {
    if (WHOLE.has(key) || paintsOf(key, null).length > 0) declarationsIn(`${key}:${value}`).forEach(take);
  }
  rules.matching(name, attributes).forEach(take);
  declarationsIn(valueOf(attributes, 'style') ?? '').forEach(take);
  return { paints, whole };
}

function paintsOf(property: string, id: string | null): readonly Paint[] {
  if (property === 'marker') return PAINTS.slice(2);
  const own = PAINTS.filter((paint) => paint === property);
  // A variable may be used for any paint.
  return own.length === 0 && id !== null ? ['fill'] : own;
}

function localName(tag: string): string {
  return tag.slice(tag.indexOf(':') + 1).toLowerCase();
}

function valueOf(attributes: readonly XmlAttribute[], name: string): string | undefined {
  return attributes.find((attribute) => attribute.name === name || attribute.name === `xlink:${name}`)?.value;
}

// ——— Styles

interface Declaration {
  readonly property: string;
  /** What it refers to in this file. */
  readonly id: string | null;
}

const CSS_MARKS =
  /\/\*[^]*?(?:\*\/|$)|url\(\s*(?:"([^"]*)|'([^']*)|([^"')\s]*))|"(?:\\[^]|[^"\\])*"?|'(?:\\[^]|[^'\\])*'?|[{};:]/gi;

interface StyledBlock {
  /** What stands before the braces. */
  readonly selector: string;
  readonly declarations: Declaration[];
}

/** The blocks of a style sheet. What stands outside of all braces, such as a `style` attribute, is the first one. */
function blocksIn(css: string): StyledBlock[] {
  const text = css.replace(/\\(?:([\da-f]{1,6})\s?|([^]))/gi, (_, code: string | undefined, plain: string) => {
    return code === undefined ? plain : String.fromCodePoint(Math.min(Number.parseInt(code, 16), 0x10ffff));
  });
  const blocks: StyledBlock[] = [{ selector: '', declarations: [] }];
  const open = [blocks[0]!];
  let statement = 0;
  let property: string | undefined;
  let id: string | null = null;
  const finish = (end: number) => {
    if (property !== undefined) open.at(-1)!.declarations.push({ property, id });
    statement = end;
    property = undefined;
    id = null;
  };
  for (const { 0: mark, 1: double, 2: single, 3: bare, index } of text.matchAll(CSS_MARKS)) {
    if (mark === ':') {
      property ??= text.slice(statement, index).trim().slice(-40).toLowerCase();
    } else if (mark === '{') {
      const selector = text.slice(statement, index).trim();
      const block = {
        selector: open.length > 1 && !open.at(-1)!.selector.startsWith('@') ? '*' : selector,
        declarations: [],
      };
      property = undefined;
      finish(index + 1);
      blocks.push(block);
      open.push(block);
    } else if (mark === '}' || mark === ';') {
      finish(index + 1);
      if (mark === '}' && open.length > 1) open.pop();
    } else if (/^url/i.test(mark)) {
      const target = double ?? single ?? bare ?? '';
      if (target.startsWith('#')) id = target.slice(1);
    }
  }
  finish(text.length);
  return blocks;
}

function declarationsIn(css: string): readonly Declaration[] {
  return css === '' ? [] : blocksIn(css)[0]!.declarations;
}

interface StyleRule {
  readonly tag: string | undefined;
  readonly marks: readonly string[];
  readonly declarations: readonly Declaration[];
}

/** What a file's style sheets may say of an element. Only the last part of a selector is looked at. */
class StyleRules {
  readonly #rules = new Map<string, StyleRule[]>();
  #checks = 0;

  constructor(sheets: readonly string[]) {
    for (const { selector, declarations } of sheets.flatMap(blocksIn)) {
      const referring = declarations.filter(({ id }) => id !== null);
      if (referring.length === 0) continue;
      for (const each of selector.split(',')) {
        const last = each
          .trim()
          .split(/[\s>+~]+/)
          .at(-1)!;
        const isPlain = /^[^:[*&@]+$/.test(last);
        const marks = isPlain ? (last.match(/[.#][^.#]+/g) ?? []) : [];
        const tag = isPlain ? /^[^.#]+/.exec(last)?.[0].toLowerCase() : undefined;
        appendTo(this.#rules, marks[0] ?? tag ?? '*', { tag, marks, declarations: referring });
      }
    }
  }

  matching(name: string, attributes: readonly XmlAttribute[]): readonly Declaration[] {
    if (this.#rules.size === 0) return [];
    const classes = (valueOf(attributes, 'class') ?? '').split(/\s+/).map((each) => `.${each}`);
    const marks = new Set([...classes, `#${valueOf(attributes, 'id') ?? ''}`]);
    return [...marks, name, '*'].flatMap((key) => {
      const rules = this.#rules.get(key) ?? [];
      this.#checks += rules.length;
      if (this.#checks > MOST_RULE_CHECKS) throw new EndlessDrawing();
      return rules
        .filter((rule) => (rule.tag ?? name) === name && rule.marks.every((mark) => marks.has(mark)))
        .flatMap(({ declarations }) => declarations);
    });
  }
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

const EMBEDDED = /data:image\/svg\+xml([^,"')]*),([^"')\s]*)/gi;

function embeddedDrawings(text: string, depth: number): number {
  if (!/data:image\/svg/i.test(text)) return 0;
  let drawn = 0;
  for (const [, parameters = '', data = ''] of text.matchAll(EMBEDDED)) {
    const written = decodeURIComponent(data);
    drawn += drawnElements(/;\s*base64/i.test(parameters) ? atob(written) : written, depth + 1);
  }
  return drawn;
}
