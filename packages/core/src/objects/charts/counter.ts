/**
 * Counters: charts that show one number and count up to it. Its digits change in place, or roll like those of an
 * odometer: a digit turns with the one to its right while that goes from 9 to 0.
 */
import { formatChartNumber, FILE_READING_RULE, type NumberDisplayFormat } from '../../base/locales/number-format.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import type { CounterWheel } from '../../scene/node-types.ts';
import { descriptorDefault } from '../catalogue/defaults.ts';
import { estimatedWidth, LABEL_LINE_HEIGHT } from '../paint/text-widths.ts';
import { plainMarkdown, type ChartValues } from './values.ts';
import { respellChartNumber } from './written-numbers.ts';

export interface CounterText {
  readonly text: string;
  readonly size: number;
  readonly lineHeight?: number;
  readonly wheels?: readonly CounterWheel[];
}

export function counterText(values: ChartValues, share: number): CounterText {
  const { chart, data, rule } = values;
  const { digits, leadingZeroOpacity = descriptorDefault('chart', 'leadingZeroOpacity') as number } = chart;
  const number = data.numbers[0]?.[0];
  const words = respellChartNumber(data.firstCell, FILE_READING_RULE, rule, 'as written') ?? data.firstCell;
  const size = chart.fontSize ?? fittingSize(words, values);
  if (!number) return { text: plainMarkdown(words), size };

  const { format } = number;
  if (digits !== 'roll' || format.power) {
    const shown = share < 1 ? formatChartNumber(number.value * share, format, rule) : words;
    return { text: plainMarkdown(shown), size };
  }
  const wheels = counterWheels(share, words, format, leadingZeroOpacity);
  const moves = wheels.some(({ position, opacity }) => !Number.isInteger(position) || opacity !== undefined);
  let next = 0;
  const text = moves ? words : words.replace(/[0-9]/g, () => String(wheels[next++]!.position));
  return { text: plainMarkdown(text), size, lineHeight: 1, ...(moves && { wheels }) };
}

/** As large as the frame holds it. */
function fittingSize(words: string, { chart, face }: ChartValues): number {
  const { width, height } = chart.frame;
  const across = width / Math.max(1, estimatedWidth(words, face) * 1.05);
  return millionths(Math.max(1, Math.min(height / LABEL_LINE_HEIGHT, across)));
}

const MILLION = 1_000_000n;

/** One wheel for each digit of the words, whatever stands between them. */
export function counterWheels(
  share: number,
  words: string,
  { decimals, wholeDigits }: Pick<NumberDisplayFormat, 'decimals' | 'wholeDigits'>,
  faint: number,
): CounterWheel[] {
  const digits = words.replace(/[^0-9]/g, '');
  const [part, whole] = exactFraction(share);
  const reached = (2n * BigInt(digits || '0') * part * MILLION + whole) / (2n * whole); // in millionths
  const shown = (reached / MILLION).toString();
  const rolled = Number(reached % MILLION) / 1e6;
  const nines = /9*$/.exec(shown)![0].length;
  const always = decimals + Math.max(1, wholeDigits);
  return Array.from(digits, (_, index) => {
    const place = digits.length - 1 - index;
    const digit = Number(shown[shown.length - 1 - place] ?? 0);
    const position = millionths((digit + (place <= nines ? rolled : 0)) % 10);
    const isAhead = place >= always && place >= shown.length && share < 1;
    return { position, ...(isAhead && { opacity: faint }) };
  });
}

/** The number as a fraction of whole numbers, with nothing lost. */
function exactFraction(share: number): [part: bigint, whole: bigint] {
  let [part, whole] = [share, 1n];
  while (!Number.isInteger(part)) {
    part *= 2;
    whole *= 2n;
  }
  return [BigInt(part), whole];
}
