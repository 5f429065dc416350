/** The still of an SVG: the same drawing without what makes it move. */
import { decodeUtf8 } from '../../base/text/utf8.ts';
import { withoutMotion } from './still-styles.ts';
import { escapeXml, xmlPieces, type XmlAttribute } from './xml-pieces.ts';

const SVG_NAMESPACE = 'http://www.w3.org/2000/svg';
/** Most drawings never name anything that moves, and needn't be read as XML to know it. */
const MAY_MOVE = /animat|keyframes|starting-style|[<:](?:set|discard)\b/i;
const MOVING_ELEMENTS = new Set(['animate', 'animateColor', 'animateMotion', 'animateTransform', 'discard', 'set']);

/** Nothing when the drawing stands still by itself, or can't be read. */
export function staticSvg(bytes: Uint8Array): Uint8Array | undefined {
  try {
    const text = decodeUtf8(bytes, 'SVG');
    const edits = MAY_MOVE.test(text) ? stillingEdits(text) : [];
    return edits.length > 0 ? new TextEncoder().encode(edited(text, edits)) : undefined;
  } catch {
    return undefined;
  }
}

/** Puts a text in the place of what stands there. */
interface Edit {
  readonly start: number;
  readonly end: number;
  readonly text: string;
}

interface OpenElement {
  readonly start: number;
  readonly contentStart: number;
  readonly moves: boolean;
  /** The prefixes that it gives a namespace to. */
  readonly prefixes: readonly string[];
  /** The text of a style sheet as far as it was read. */
  readonly sheet: string[] | undefined;
}

/** In the order of the text, none within another. */
function stillingEdits(text: string): readonly Edit[] {
  const edits: Edit[] = [];
  const open: OpenElement[] = [];
  const namespaces = new Map<string, string[]>();
  let hasRoot = false;
  for (const piece of xmlPieces(text)) {
    if (piece.kind === 'text') {
      open.at(-1)?.sheet?.push(piece.text);
    } else if (piece.kind === 'start') {
      const prefixes = declareNamespaces(namespaces, piece.attributes);
      const [local = '', prefix = ''] = piece.name.split(':').toReversed();
      const isSvg = namespaces.get(prefix)?.at(-1) === SVG_NAMESPACE;
      if (open.length === 0 && (hasRoot || local !== 'svg' || !isSvg)) return [];
      hasRoot = true;
      const { start, end: contentStart } = piece;
      const moves = isSvg && MOVING_ELEMENTS.has(local);
      open.push({ start, contentStart, moves, prefixes, sheet: local === 'style' ? [] : undefined });
      edits.push(...piece.attributes.flatMap(stillStyle));
    } else {
      const element = open.pop()!;
      for (const prefix of element.prefixes) namespaces.get(prefix)!.pop();
      const edit = element.moves
        ? { start: element.start, end: piece.end, text: '' }
        : stillSheet(element, piece.start);
      if (!edit) continue;
      while (edits.length > 0 && edits.at(-1)!.start >= edit.start) edits.pop();
      edits.push(edit);
    }
  }
  return edits;
}

function declareNamespaces(namespaces: Map<string, string[]>, attributes: readonly XmlAttribute[]): readonly string[] {
  const prefixes: string[] = [];
  for (const { name, value } of attributes) {
    if (name !== 'xmlns' && !name.startsWith('xmlns:')) continue;
    const prefix = name.slice('xmlns:'.length);
    const declared = namespaces.get(prefix);
    if (declared) declared.push(value);
    else namespaces.set(prefix, [value]);
    prefixes.push(prefix);
  }
  return prefixes;
}

function stillStyle({ name, value, start, end }: XmlAttribute): Edit[] {
  const still = name === 'style' ? withoutMotion(value) : value;
  if (still === value) return [];
  return [{ start, end, text: still.trim() ? ` style="${escapeXml(still)}"` : '' }];
}

function stillSheet({ sheet, contentStart }: OpenElement, end: number): Edit | undefined {
  const css = sheet?.join('') ?? '';
  const still = withoutMotion(css);
  return still === css ? undefined : { start: contentStart, end, text: escapeXml(still) };
}

function edited(text: string, edits: readonly Edit[]): string {
  const starts = [...edits.map(({ start }) => start), text.length];
  const between = edits.map((edit, index) => edit.text + text.slice(edit.end, starts[index + 1]));
  return text.slice(0, starts[0]) + between.join('');
}
