/**
 * Numbers as sentences and readouts write them: without grouping, with the decimal sign of the language.
 */

/** A number inside a sentence: all its digits, and never an exponent. */
export function sentenceNumber(value: number, language: string): string {
  return decimalText(value, language);
}

/** A number on the canvas, with one decimal at most. */
export function readoutNumber(value: number, language: string): string {
  return decimalText(value, language, 1);
}

/** The number rounded to the digits given, without zeros at its end. */
export function decimalText(value: number, language: string, digits?: number): string {
  return withDecimalSign(plainText(roundedNumber(value, digits)), language);
}

/** A number that already counts hundredths, with the percent sign: 50 gives "50%". */
export function percentText(value: number, language: string, digits?: number): string {
  return kept(percentFormats, language, { style: 'unit', unit: 'percent' }).format(roundedNumber(value, digits));
}

export function withDecimalSign(text: string, language: string): string {
  return text.includes('.') ? text.replace('.', decimalSign(language)) : text;
}

function roundedNumber(value: number, digits?: number): number {
  return (digits === undefined ? value : Number(value.toFixed(digits))) + 0;
}

function plainText(value: number): string {
  const text = String(value);
  return text.includes('e') ? kept(plainFormats, 'en', {}).format(value) : text;
}

function decimalSign(language: string): string {
  let sign = decimalSigns.get(language);
  if (sign === undefined) {
    const parts = new Intl.NumberFormat(language).formatToParts(1.5);
    decimalSigns.set(language, (sign = parts.find((part) => part.type === 'decimal')?.value ?? '.'));
  }
  return sign;
}

const decimalSigns = new Map<string, string>();
const percentFormats = new Map<string, Intl.NumberFormat>();
const plainFormats = new Map<string, Intl.NumberFormat>();

/** Making a format costs thirty times as much as using it. */
function kept(
  formats: Map<string, Intl.NumberFormat>,
  language: string,
  options: Intl.NumberFormatOptions,
): Intl.NumberFormat {
  let format = formats.get(language);
  if (!format) {
    format = new Intl.NumberFormat(language, { ...options, useGrouping: false, maximumFractionDigits: 20 });
    formats.set(language, format);
  }
  return format;
}
