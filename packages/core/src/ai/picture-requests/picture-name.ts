/** A name for a picture or a model, out of the words that it is made from. */

/** Words that say nothing of what a picture shows. */
const COMMON = new Set(
  (
    'a about above across after against all along also among an and any are around as at be been behind below beside ' +
    'between but by can could do does down each every few for from has have her his how i image in inside into is it ' +
    'its just like make many more most much my near no not of off on one only onto or other our out outside over ' +
    'photo photograph picture please show showing shows side small so some such than that the their them there these ' +
    'they this those through to toward towards two under until up upon us very view was we were what when where which ' +
    'while who whose will with within without you your'
  ).split(' '),
);

const MOST_WORDS = 3;
/** In languages without spaces a whole sentence is one word. */
const LONGEST_WORD = 30;

export function pictureNameFromPrompt(prompt: string): string {
  const words = tellingWords(prompt);
  return words.length > 1 ? words.join(' ') : `${words[0] ?? 'Generated'} Image`;
}

/** Nothing where no word tells what it is. */
export const modelNameFromPrompt = (prompt: string): string | undefined => tellingWords(prompt).join(' ') || undefined;

/** The longest ones, in their order. */
function tellingWords(prompt: string): readonly string[] {
  const seen = new Set<string>();
  const words = (prompt.match(/[\p{L}\p{N}]+/gu) ?? []).flatMap((word, place) => {
    const lower = word.toLocaleLowerCase('en');
    if (COMMON.has(lower) || seen.has(lower)) return [];
    seen.add(lower);
    return [{ lower, place }];
  });
  return words
    .toSorted((a, b) => b.lower.length - a.lower.length || a.place - b.place)
    .slice(0, MOST_WORDS)
    .toSorted((a, b) => a.place - b.place)
    .map(({ lower }) =>
      [...lower]
        .slice(0, LONGEST_WORD)
        .join('')
        .replace(/^./u, (first) => first.toLocaleUpperCase('en')),
    );
}
