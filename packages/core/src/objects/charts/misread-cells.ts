/** Numbers that a chart draws as something else than their words say: it knows no units, and slices know no losses. */
import { RAISED } from '../../base/text/raised-digits.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import type { ChartType } from '../records/object-record.ts';
import { cellWords } from './cell-words.ts';
import { prefixedUnit } from './prefixed-units.ts';
import { CHART_KINDS } from './values.ts';
import { type ChartNumber, readChartNumber } from './written-numbers.ts';

export interface MisreadCell {
  /** Both count from 1, with the header and the names. */
  readonly row: number;
  readonly column: number;
  readonly words: string;
  /** The number that is drawn to the same scale; none for a loss without a slice. */
  readonly other?: string;
}

/** The first one. */
export function misreadChartCell({ content: rows = [] }: RichTextNode, chartType: ChartType): MisreadCell | undefined {
  const { draws } = CHART_KINDS[chartType];
  if (draws === 'counter') return undefined;
  /** By unit, the first number that has it. */
  const units = new Map<number, MeasuredCell>();
  /** By what can be written in several manners, the first number that has it, with its manner. */
  const manners = new Map<string, { readonly manner: string; readonly words: string }>();
  for (const [row, { content: cells = [] }] of rows.entries()) {
    for (const [column, cell] of (draws === 'slice' ? cells.slice(0, 2) : cells).entries()) {
      if (row === 0 || column === 0) continue;
      const words = cellWords(cell);
      const number = readChartNumber(words);
      if (!number || number.value === 0) continue;
      const place = { row: row + 1, column: column + 1, words };
      if (draws === 'slice' && number.value < 0) return place;
      const { prefix, suffix } = number.format;
      const isMoney = MONEY.test(`${prefix} ${suffix}`);
      const measured = { words, size: Math.abs(number.value), unit: unitOf(suffix, isMoney), isMoney };
      const other = [...units.values()].find((each) => haveOtherUnits(each, measured));
      if (other) return { ...place, other: other.words };
      if (!units.has(measured.unit)) units.set(measured.unit, measured);
      for (const [subject, manner] of mannersOf(words, number)) {
        const first = manners.get(subject);
        if (first && first.manner !== manner) return { ...place, other: first.words };
        if (!first) manners.set(subject, { manner, words });
      }
    }
  }
  return undefined;
}

/** What a chart can't see: numbers of another manner beside this one mean something else than they seem to. */
function mannersOf(words: string, { format }: ChartNumber): readonly (readonly [subject: string, manner: string])[] {
  const { unit, prefix } = prefixedUnit(format.suffix);
  const mark = format.power ? undefined : MARKED_THOUSANDS.exec(words)?.[1];
  const raised = format.power?.isAlone ? 'power' : !format.power && NOTED.test(words) ? 'note' : undefined;
  return [
    [`unit ${unit}`, prefix],
    ...(raised ? [['raised', raised] as const] : []),
    ...(mark ? [['thousands', mark] as const] : []),
  ];
}

/** 1.950 beside 1,900 is no small number: it was written in the manner of another country. */
const MARKED_THOUSANDS = /^[^0-9]*[1-9][0-9]{0,2}([.,])[0-9]{3}(?![0-9.,])/;

/** As in 12¹. Beside such numbers, 10² may be a 10 with a note. */
const NOTED = new RegExp(`[0-9][${RAISED}]`);

interface MeasuredCell {
  readonly words: string;
  readonly size: number;
  /** What one is worth. */
  readonly unit: number;
  readonly isMoney: boolean;
}

/** Numbers without a word for it are mostly of the same unit: only such as can't be are told, and 900 € beside 1.2 M€. */
function haveOtherUnits(one: MeasuredCell, other: MeasuredCell): boolean {
  if (one.unit === other.unit) return false;
  const [plain, measured] = one.unit === 1 ? [one, other] : [other, one];
  if (plain.unit !== 1 || (plain.isMoney && measured.isMoney)) return true;
  return measured.unit < 1 ? plain.size < 1 : plain.size >= 1000;
}

/** A sign, or a short word such as CHF and kr. */
const MONEY = /\p{Sc}|(?<!\p{L})(?:\p{Lu}{3}|kr|Kč|zł|Ft|Fr|lei|лв|руб)(?!\p{L})/u;

const UNITS: readonly (readonly [words: RegExp, unit: number])[] = [
  [/^%/, 0.01],
  [/^(?:k|thousand|tsd|mille|mil|тыс)(?!\p{L})/iu, 1e3],
  [/^M(?!\p{L})/u, 1e6],
  [/^(?:mn|mio|mln|million(?:s|en)?|millones|millón|milhão|milhões|млн)(?!\p{L})/iu, 1e6],
  [/^(?:b|bn|mrd|md|billions?|milliarden?|milliards?|млрд)(?!\p{L})/iu, 1e9],
  [/^(?:百万|백만)/u, 1e6],
  [/^[千천]/u, 1e3],
  [/^[万萬만]/u, 1e4],
  [/^[億亿억]/u, 1e8],
];

/** A small m is for millions of a currency, and else for metres. */
function unitOf(suffix: string, isMoney: boolean): number {
  const words = suffix.trim();
  if (isMoney && /^m(?!\p{L})/u.test(words)) return 1e6;
  return words === '' ? 1 : (UNITS.find(([pattern]) => pattern.test(words))?.[1] ?? 1);
}
