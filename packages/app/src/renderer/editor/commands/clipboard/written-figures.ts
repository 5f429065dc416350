/**
 * How the figures of a pasted table are written, which needn't be as the presentation writes them: 12.315 is twelve for
 * one author and twelve thousand for another. It is never guessed from the figures around it. Either the place that they
 * come from tells it, or another figure can be read in one way only; else they are read as the presentation's own.
 */
import { FILE_READING_RULE, type NumberRule } from '@velmora/core/base/locales/number-format';
import { readChartNumber, respellChartNumber } from '@velmora/core/objects/charts/written-numbers';
import type { CellPlace } from '../../plans/chart-data.ts';

export interface WrittenFigure {
  readonly words: string;
  /** The one that a spreadsheet says it holds. */
  readonly number?: number | undefined;
}

export interface FigureSource {
  /** What the source says of the manner in which it writes numbers. */
  readonly rule?: NumberRule | undefined;
  /** The manner of its language, which counts where no figure proves another one. */
  readonly language?: NumberRule | undefined;
  /** It comes from a presentation, where an author has seen it. */
  readonly isOurs?: boolean;
}

export interface ChartFigures {
  readonly cells: readonly (readonly string[])[];
  /** Those that are taken for numbers with decimals and may be thousands. */
  readonly doubtful: readonly string[];
}

/** The cells as a chart of the presentation takes them. Names, in the first row and column of the chart, stay as they are. */
export function chartFigures(
  grid: readonly (readonly WrittenFigure[])[],
  rule: NumberRule,
  source: FigureSource = {},
  at: CellPlace = { row: 0, column: 0 },
): ChartFigures {
  const values = grid.map((row, line) => (at.row + line === 0 ? [] : row.slice(at.column === 0 ? 1 : 0)));
  const manner = mannerOf(values.flat(), rule, source);
  const spelled = (figure: WrittenFigure): string => {
    const from = manner.ruleOf(figure);
    return (from && respellChartNumber(figure.words, from, rule, 'as written')) ?? figure.words;
  };
  return {
    cells: grid.map((row, line) => {
      const names = row.length - values[line]!.length;
      return [...row.slice(0, names).map(({ words }) => words), ...values[line]!.map(spelled)];
    }),
    doubtful: manner.isTold ? [] : doubtfulFigures(values, manner).map(spelled),
  };
}

export interface Manner {
  /** The rule by which a figure is read. Nothing for words that are no number. */
  readonly ruleOf: (figure: WrittenFigure) => NumberRule | undefined;
  readonly readingsOf: (words: string) => readonly Reading[];
  /** Whether anything but the presentation says so. */
  readonly isTold: boolean;
}

export function mannerOf(figures: readonly WrittenFigure[], own: NumberRule, source: FigureSource = {}): Manner {
  const { rule, language = own, isOurs = false } = source;
  const readingsOf = reader(own);
  const proven = rule ? undefined : provenDecimal(figures, readingsOf);
  const ruleOf = ({ words, number }: WrittenFigure): NumberRule | undefined => {
    if (rule && readChartNumber(words, rule)) return rule;
    const found = readingsOf(words);
    if (found.length < 2) return found[0]?.rule;
    if (number !== undefined) {
      const expected = words.includes('%') ? number * 100 : number;
      return found.toSorted((a, b) => Math.abs(a.value - expected) - Math.abs(b.value - expected))[0]!.rule;
    }
    const mark = markOf(words);
    const decimal = proven ?? (mark === language.group ? language.decimal : mark);
    return (found.find((each) => each.rule.decimal === decimal) ?? found[0]!).rule;
  };
  const isTold = isOurs || [rule, proven, source.language].some((each) => each !== undefined);
  return { ruleOf, readingsOf, isTold };
}

interface Reading {
  readonly rule: NumberRule;
  readonly value: number;
}

const thousands = (decimal: string, group: string, secondary = 3): NumberRule => {
  return { decimal, group, primary: 3, secondary };
};

const COMMON: readonly NumberRule[] = [FILE_READING_RULE, thousands(',', '.')];

/** As in 1'234 and 12,34,567. */
const RARE: readonly NumberRule[] = [thousands('.', "'"), thousands(',', "'"), thousands('.', ',', 2)];

/** The numbers that words can be, the presentation's own reading first. A table has the same words again and again. */
function reader(own: NumberRule): (words: string) => readonly Reading[] {
  const known = new Map<string, readonly Reading[]>();
  return (words) => {
    const found = known.get(words) ?? readings(words, own);
    known.set(words, found);
    return found;
  };
}

function readings(words: string, own: NumberRule): readonly Reading[] {
  const found: Reading[] = [];
  if (!/\p{Nd}/u.test(words) || DATE.test(words)) return found;
  const mark = markOf(words);
  const isRare = /['\u2019]|,\d\d,/.test(words);
  for (const rule of [own, ...COMMON, ...(isRare ? RARE : [])]) {
    const { value, format } = readChartNumber(words, rule) ?? {};
    const hasThousands = format?.power && mark !== undefined && mark !== rule.decimal; // nobody writes 6,022 × 10²³ for six thousand
    if (value !== undefined && !hasThousands && !found.some((each) => each.value === value)) {
      found.push({ rule, value });
    }
    if (found.length > 0 && mark === undefined) break;
  }
  return found;
}

const markOf = (words: string): string | undefined => /\p{Nd}([.,])\p{Nd}/u.exec(words)?.[1];

/**
 * The mark before decimals, when all figures that can be read in one way only agree: 1.234.567, 0.25 and 12,5 can.
 */
function provenDecimal(figures: readonly WrittenFigure[], readingsOf: Manner['readingsOf']): string | undefined {
  const decimals = new Set<string>();
  for (const { words, number } of figures) {
    if (number !== undefined || markOf(words) === undefined || NAME.test(words)) continue;
    const [only, ...others] = readingsOf(words);
    if (only && others.length === 0) decimals.add(only.rule.decimal);
  }
  return decimals.size === 1 ? [...decimals][0] : undefined;
}

/** As in "14.03.", without its year. */
const DATE = /\d[.:]\s*$/;

/** Units and currencies are shorter; "Room 5.1" and "M2,5" are no measurements. */
export const NAME = /\p{L}{4}|^\p{L}+-?\d/u;

/**
 * As in 987, 12.500 and 1.950: three digits stand behind every mark, and a smaller number of the same column has none.
 * They may be measurements beside a count.
 */
function doubtfulFigures(
  rows: readonly (readonly WrittenFigure[])[],
  { ruleOf, readingsOf }: Manner,
): readonly WrittenFigure[] {
  const columns = new Map<number, { marked: WrittenFigure[]; isOther: boolean; hasSmall: boolean }>();
  for (const row of rows) {
    for (const [column, figure] of row.entries()) {
      const found = figure.number === undefined ? readingsOf(figure.words) : [];
      if (found.length === 0) continue;
      const known = columns.get(column) ?? { marked: [], isOther: false, hasSmall: false };
      columns.set(column, known);
      const mark = markOf(figure.words);
      if (mark === undefined) known.hasSmall ||= Math.abs(found[0]!.value) < 1000;
      else if (found.length > 1 && ruleOf(figure)?.decimal === mark) known.marked.push(figure);
      else known.isOther = true;
    }
  }
  return [...columns.values()].flatMap(({ marked, isOther, hasSmall }) => (hasSmall && !isOther ? marked : []));
}
