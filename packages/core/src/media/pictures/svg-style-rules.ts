/** What the styles of an SVG may refer to: by the elements they are for, and by properties. */
import { appendTo } from '../../base/data/lists.ts';
import { attributeOf, type XmlAttribute } from './xml-pieces.ts';

/** The drawing, or finding out how much it draws, would take minutes. */
export class EndlessDrawing extends Error {}

const MOST_RULE_CHECKS = 5_000_000;

export interface Declaration {
  readonly property: string;
  /** What it refers to in this file. */
  readonly id: string | null;
  /** How many filters it draws with that have no element of their own, such as `blur(4px)`. */
  readonly filters?: number;
  /** It counts more than what the element itself says. */
  readonly wins?: boolean;
}

const CSS_MARKS =
  /\/\*[^]*?(?:\*\/|$)|url\(\s*(?:"([^"]*)|'([^']*)|([^"')\s]*))|"(?:\\[^]|[^"\\])*"?|'(?:\\[^]|[^'\\])*'?|[{};:]/gi;

/** Also in a variable, which a filter may be made of. */
const MAY_FILTER = /^(?:filter$|--)/;
const FILTER = /\b(?:blur|brightness|contrast|drop-shadow|grayscale|hue-rotate|invert|opacity|saturate|sepia)\(/gi;

const KEYFRAMES = /^@(?:-\w+-)?keyframes/i;

interface StyledBlock {
  /** What stands before the braces. */
  readonly selector: string;
  readonly declarations: Declaration[];
}

/** The blocks of a style sheet. What stands outside of all braces, such as a `style` attribute, is the first one. */
function blocksIn(css: string): StyledBlock[] {
  const text = unescapedCss(css);
  const blocks: StyledBlock[] = [{ selector: '', declarations: [] }];
  const open = [blocks[0]!];
  let statement = 0;
  let property: string | undefined;
  let id: string | null = null;
  const finish = (end: number) => {
    // What a variable stands for counts where it is set.
    const written = text.slice(statement, end);
    const isKnown = id !== null || !/\bvar\(/i.test(written);
    const wins = written.includes('!') || open.some(({ selector }) => KEYFRAMES.test(selector));
    if (property !== undefined && isKnown) {
      const filters = MAY_FILTER.test(property) ? (written.match(FILTER)?.length ?? 0) : 0;
      open.at(-1)!.declarations.push({ property, id, filters, wins });
    }
    statement = end;
    property = undefined;
    id = null;
  };
  for (const { 0: mark, 1: double, 2: single, 3: bare, index } of text.matchAll(CSS_MARKS)) {
    if (mark === ':') {
      property ??= text
        .slice(statement, index)
        .trim()
        .slice(-40)
        .toLowerCase()
        .replace(/^-webkit-/, '');
    } else if (mark === '{') {
      const selector = text.slice(statement, index).trim();
      // Rules inside of rules, and the steps of animations, may be for any element.
      const around = open.length > 1 ? open.at(-1)!.selector : '@';
      const isForAny = !around.startsWith('@') || KEYFRAMES.test(around);
      const block = { selector: isForAny ? '*' : selector, declarations: [] };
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

export function declarationsIn(css: string): readonly Declaration[] {
  return css === '' ? [] : blocksIn(css)[0]!.declarations;
}

interface StyleRule {
  readonly tag: string | undefined;
  readonly marks: readonly string[];
  readonly declarations: readonly Declaration[];
}

/** What a file's style sheets may say of an element. Only the last part of a selector is looked at. */
export class StyleRules {
  readonly #rules = new Map<string, StyleRule[]>();
  #checks = 0;

  constructor(sheets: readonly string[]) {
    for (const { selector, declarations } of sheets.flatMap(blocksIn)) {
      const referring = declarations.filter(({ id, filters }) => id !== null || filters);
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
    const classes = (attributeOf(attributes, 'class') ?? '').split(/\s+/).map((each) => `.${each}`);
    const marks = new Set([...classes, `#${attributeOf(attributes, 'id') ?? ''}`]);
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

export function unescapedCss(css: string): string {
  return css.replace(/\\(?:([\da-f]{1,6})\s?|([^]))/gi, (_, code: string | undefined, plain: string) => {
    return code === undefined ? plain : String.fromCodePoint(Math.min(Number.parseInt(code, 16), 0x10ffff));
  });
}
