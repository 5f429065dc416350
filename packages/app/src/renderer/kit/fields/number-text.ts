/** Numbers as fields show and read them. */
import { decimalText } from '@velmora/core/base/locales/sentence-numbers';
import { text } from '@velmora/core/interface/text/current-text';

export function numberText(value: number | null, digits?: number): string {
  return value === null || !Number.isFinite(value) ? '' : decimalText(value, text.language, digits);
}

/**
 * The number that was typed, `null` for nothing, or `undefined` for what is no number. Comma and point both are the
 * decimal sign, and a unit behind the number is left out.
 */
export function typedNumber(typed: string, unit = ''): number | null | undefined {
  const trimmed = typed.trim();
  const bare = unit && trimmed.endsWith(unit) ? trimmed.slice(0, -unit.length).trim() : trimmed;
  if (bare === '') return null;
  const plain = bare.replace(/^[−–]/, '-').replace(',', '.');
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(plain) ? Number(plain) + 0 : undefined;
}
