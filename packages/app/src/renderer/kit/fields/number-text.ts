/** Numbers as fields show and read them. */
import { decimalText } from '@velmora/core/base/locales/sentence-numbers';
import { plainDigits } from '@velmora/core/base/text/plain-digits';
import { text } from '@velmora/core/interface/text/current-text';

export function numberText(value: number | null, digits?: number): string {
  return value === null || !Number.isFinite(value) ? '' : decimalText(value, text.language, digits);
}

/** What is read behind a number. Fields name their units "s" and "min" in every language. */
export function unitWords(unit = ''): string {
  const { seconds, minutes } = text.numberField;
  return unit === 's' ? seconds : unit === 'min' ? minutes : unit;
}

export const measureText = (value: number, unit?: string, digits?: number): string =>
  text.numberField.withUnit(numberText(value, digits), unitWords(unit));

/**
 * The number that was typed, `null` for nothing, or `undefined` for what is no number. Comma and point both are the
 * decimal sign, and a unit behind the number is left out.
 */
export function typedNumber(typed: string, unit = ''): number | null | undefined {
  const trimmed = typed.trim();
  const ending = [unitWords(unit), unit].find((each) => each !== '' && trimmed.endsWith(each)) ?? '';
  const bare = trimmed.slice(0, trimmed.length - ending.length).trim();
  if (bare === '') return null;
  const plain = plainDigits(bare)
    .replace(/^[−–]/, '-')
    .replace(/[,\u066b]/, '.');
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(plain) ? Number(plain) + 0 : undefined;
}
