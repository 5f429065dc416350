/**
 * Counts in sentences: the number with the language's grouping, and the form of a word that goes with it. Each
 * language asks for its functions once, since making a format costs thirty times as much as using it; it is made when
 * something is counted, as every page that opens would wait for it.
 */

export interface CountingWords {
  /** 62,700 in English, 62.700 in German. */
  readonly groupedNumber: (value: number) => string;
  /** The form that goes with the count: the first where the language's rules call it "one", else the second. */
  readonly pluralWord: <Form>(count: number, one: Form, several: Form) => Form;
  /** The count and its word: "1 Folie", "12 Folien". */
  readonly counted: (count: number, one: string, several: string) => string;
}

interface CountingRules {
  readonly fractionDigits?: number;
  /** For languages whose rules say "one" of nothing, though sentences count "0 slides". */
  readonly zeroIsSeveral?: boolean;
}

export function countingWords(
  language: string,
  { fractionDigits = 3, zeroIsSeveral = false }: CountingRules = {},
): CountingWords {
  let numbers: Intl.NumberFormat | undefined;
  let rules: Intl.PluralRules | undefined;
  const groupedNumber = (value: number) => {
    numbers ??= new Intl.NumberFormat(language, { maximumFractionDigits: fractionDigits });
    return numbers.format(value);
  };
  const pluralWord = <Form>(count: number, one: Form, several: Form) => {
    rules ??= new Intl.PluralRules(language);
    return rules.select(count) === 'one' && !(zeroIsSeveral && count === 0) ? one : several;
  };
  return {
    groupedNumber,
    pluralWord,
    counted: (count, one, several) => `${groupedNumber(count)} ${pluralWord(count, one, several)}`,
  };
}
