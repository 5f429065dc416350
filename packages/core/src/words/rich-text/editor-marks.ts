/**
 * Marks as the editor has them: each is a record with a type and attributes. Code has one weight and one slant, so what
 * the author wrote of them travels with the code.
 */
import {
  canonicalColorMark,
  canonicalMarks,
  canonicalSlantMark,
  canonicalWeightMark,
  isMarkdownSpanAttributesMark,
} from './marks.ts';
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { ColorMark, FlagMark, SlantMark, SpanAttributesMark, TextMark, WeightMark } from './record.ts';

/**
 * The type is an open string: a type that the record has no mark for may stand here, and
 * `fromEditorMarks` drops it.
 */
export interface EditorMark {
  readonly type: string;
  readonly attrs?: PlainRecord;
}

/** The names that the editor gives to marks without a value. */
const FLAG_NAMES: Readonly<Record<Exclude<FlagMark, 'code'>, string>> = {
  bold: 'bold',
  italic: 'italic',
  highlight: 'highlight',
  strikethrough: 'strike',
  superscript: 'superscript',
  subscript: 'subscript',
};

/**
 * The way back from the editor's name to the flag, so 'strike' gives 'strikethrough'. Code isn't
 * in it, since `readMark` has to give its weight and slant back too.
 */
const FLAGS = new Map(Object.entries(FLAG_NAMES).map(([flag, name]) => [name, flag as FlagMark]));

const MARK_TYPES: ReadonlySet<string> = new Set([
  ...FLAGS.keys(),
  'code',
  'link',
  'color',
  'weight',
  'slant',
  'spanAttributes',
]);

export function isEditorMarkType(type: string): boolean {
  return MARK_TYPES.has(type);
}

/** Marks that can't stand beside another one; two people may have set both at the same time. */
const YIELDS_TO: ReadonlyMap<string, string> = new Map([
  [FLAG_NAMES.subscript, FLAG_NAMES.superscript],
  ['weight', 'code'],
  ['slant', 'code'],
]);

/** @param has whether the same words have a mark of the type */
export function editorMarkYields(type: string, has: (type: string) => boolean): boolean {
  // The yielding goes one way: with 'weight' and 'code' on the same words, 'weight' yields and
  // 'code' stays.
  const stronger = YIELDS_TO.get(type);
  return stronger !== undefined && has(stronger);
}

export function toEditorMarks(marks: readonly TextMark[]): EditorMark[] {
  const styles = canonicalStyles(marks);
  return marks.flatMap((mark): EditorMark[] => {
    if (mark === 'code') {
      // Only the spelling goes along, not the value: a canonical weight whose `written` is '600'
      // gives `{ weightWritten: '600' }`. Without any spelling the code mark has no attributes at
      // all.
      const attrs = { ...spelled('weightWritten', styles.weight), ...spelled('slantWritten', styles.slant) };
      return [{ type: 'code', ...(Object.keys(attrs).length > 0 && { attrs }) }];
    }
    if (typeof mark === 'string') return Object.hasOwn(FLAG_NAMES, mark) ? [{ type: FLAG_NAMES[mark] }] : [];
    const { type } = mark;
    if (type === 'link') {
      const { href, title } = mark;
      return [{ type, attrs: { href, ...(title !== undefined && { title }) } }];
    }
    if (type === 'attributes') return [{ type: 'spanAttributes', attrs: { attributes: mark.attributes } }];
    // Beside code, weight and slant are no marks of their own, because the code mark carries their
    // spelling. A colour stays.
    if (type !== 'color' && marks.includes('code')) return [];
    const style = styles[type];
    if (!style) return [];
    // Each style keeps its value under the name of its own type, so one lookup serves all three;
    // the cast only satisfies the type checker. A style without a value gives null.
    const value = (style as ColorMark & WeightMark & SlantMark)[type as 'color'] ?? null;
    return [{ type, attrs: { [type]: value, ...spelled('written', style) } }];
  });
}

interface Styles {
  readonly color: ColorMark | undefined;
  readonly weight: WeightMark | undefined;
  readonly slant: SlantMark | undefined;
}

function canonicalStyles(marks: readonly TextMark[]): Styles {
  // The first mark of a type decides; later ones of that type aren't looked at.
  const markOf = (type: keyof Styles) => marks.find((mark) => typeof mark !== 'string' && mark.type === type);
  const [color, weight, slant] = [markOf('color'), markOf('weight'), markOf('slant')];
  return {
    color: color && canonicalColorMark(color as ColorMark),
    weight: weight && canonicalWeightMark(weight as WeightMark),
    slant: slant && canonicalSlantMark(slant as SlantMark),
  };
}

/**
 * An empty record adds nothing when spread, so the key is absent rather than undefined.
 */
function spelled(key: string, mark: { readonly written?: string } | undefined): PlainRecord {
  return mark?.written === undefined ? {} : { [key]: mark.written };
}

/** In canonical form, without what the record has no mark for. */
export function fromEditorMarks(marks: readonly EditorMark[]): TextMark[] {
  const has = (type: string) => marks.some((mark) => mark.type === type);
  // Yielding marks go before they are read. Otherwise a weight beside code would come out next to
  // the one that `readMark` makes from the code's attributes.
  const found = marks.flatMap((mark) => (editorMarkYields(mark.type, has) ? [] : readMark(mark)));
  // A type that `FLAGS` doesn't know was read as undefined and goes here.
  return canonicalMarks(found.filter((mark) => mark !== undefined));
}

function readMark({ type, attrs = {} }: EditorMark): (TextMark | undefined)[] {
  const written = textsOf({ written: attrs.written });
  switch (type) {
    case 'link':
      return [{ type, href: '', ...textsOf({ href: attrs.href, title: attrs.title }) }];
    case 'color':
      return [canonicalColorMark({ type, ...textsOf({ color: attrs.color }), ...written })];
    case 'weight':
      // Null has to be left out before the conversion, since `Number(null)` is 0 and would pass
      // for a weight.
      return [canonicalWeightMark({ type, ...(attrs.weight != null && { weight: Number(attrs.weight) }), ...written })];
    case 'slant':
      // Only 'normal' counts as a value; with anything else the mark has just its spelling, if
      // there is one.
      return [canonicalSlantMark({ type, ...(attrs.slant === 'normal' && { slant: attrs.slant }), ...written })];
    case 'code': {
      const { weightWritten, slantWritten } = attrs;
      // One editor mark becomes up to three, the reverse of what `toEditorMarks` folds into the
      // code.
      return [
        'code',
        canonicalWeightMark({ type: 'weight', ...textsOf({ written: weightWritten }) }),
        canonicalSlantMark({ type: 'slant', ...textsOf({ written: slantWritten }) }),
      ];
    }
    case 'spanAttributes': {
      const mark: SpanAttributesMark = {
        type: 'attributes',
        attributes: '',
        ...textsOf({ attributes: attrs.attributes }),
      };
      // Missing attributes are checked as an empty text; what the check refuses is dropped whole.
      return isMarkdownSpanAttributesMark(mark) ? [mark] : [];
    }
    default:
      return [FLAGS.get(type)];
  }
}

/** Those values that are there, as texts. */
function textsOf<Key extends string>(values: { readonly [K in Key]: unknown }): { [K in Key]?: string } {
  // Null must not reach `String`, which would make the text 'null' of it: `{ href: 'a', title:
  // null }` gives `{ href: 'a' }`. An empty text is kept.
  const given = Object.entries(values).filter(([, value]) => value !== null && value !== undefined);
  return Object.fromEntries(given.map(([key, value]) => [key, String(value)])) as { [K in Key]?: string };
}
