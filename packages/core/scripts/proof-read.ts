/**
 * What to read once more in a translation, since no rule can decide it:
 * `node scripts/run-script.mjs packages/core/scripts/proof-read.ts LANGUAGE [words | twice | same | long]`.
 *
 * `glossaries/` holds the words that each language has chosen for the things of this application.
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, relative, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build } from 'rolldown';
import type { englishText } from '../src/interface/text/english.ts';
import type { LanguageModule } from '../src/interface/text/languages.ts';
import type { SampleText, sampleTexts } from '../src/interface/text/sample-texts.ts';

/**
 * The keys are the words that the second argument accepts, and their order is the order of
 * printing. Without that argument every list is made.
 */
const LISTS: Readonly<Record<string, { readonly title: string; readonly make: (texts: Texts) => Lines }>> = {
  words: { title: 'A word of the glossary is missing', make: missingWords },
  twice: { title: 'One English text, several wordings', make: wordedTwice },
  same: { title: 'The same as in English', make: sameAsEnglish },
  long: { title: 'Labels half again as long as in English', make: longLabels },
};

/**
 * Counted in characters of the English text, this length included; longer texts are left out of
 * the list of long labels.
 */
const LONGEST_LABEL = 30;

type Texts = readonly SampleText[];
/**
 * Reading the glossary makes one list asynchronous; the loop below awaits every result, which
 * leaves a plain array as it is.
 */
type Lines = readonly string[] | Promise<readonly string[]>;

const [language, only] = process.argv.slice(2);
if (!language || (only && !LISTS[only])) throw new Error(`LANGUAGE, and perhaps ${Object.keys(LISTS).join(', ')}`);

const texts = await readTexts();
for (const [name, { title, make }] of Object.entries(LISTS)) {
  if (only && only !== name) continue;
  const lines = await make(texts);
  process.stdout.write(`\n${title} (${lines.length})\n${lines.map((line) => `  ${line}\n`).join('')}`);
}

/** Every wording once. The language is built with the English texts, so that what isn't translated yet is known. */
async function readTexts(): Promise<Texts> {
  // Paths resolve against the working directory, so the script has to run from the root of the
  // repository. The entry's imports are written relative to its own folder, hence `catalogues`.
  const entry = resolve('.build/scripts/proof-read', `${language}.ts`);
  const catalogues = relative(dirname(entry), resolve('packages/core/src/interface/text'));
  await mkdir(dirname(entry), { recursive: true });
  await writeFile(
    entry,
    `export { englishText } from '${catalogues}/english.ts';
export { sampleTexts } from '${catalogues}/sample-texts.ts';
export { translation } from '${catalogues}/${language}/index.ts';
`,
  );
  const file = entry.replace(/\.ts$/, '.mjs');
  // Bundling turns the TypeScript catalogues into one module that Node can import. Without code
  // splitting everything lands in the single file that is imported next.
  await build({
    input: entry,
    platform: 'node',
    logLevel: 'warn',
    output: { file, format: 'esm', codeSplitting: false },
  });
  const built = (await import(pathToFileURL(file).href)) as LanguageModule & {
    englishText: typeof englishText;
    sampleTexts: typeof sampleTexts;
  };

  // Words of the other system are the business of the tests.
  const { texts: all } = built.sampleTexts(built.englishText('other'), built.translation('other'));
  // Samples that differ only in their digits count as one wording: "2 steps" and "3 steps" both
  // give the key "# steps", and the first is kept. "1 step" stays apart, so singular and plural
  // are both read.
  const found = new Map<string, SampleText>();
  for (const { path, english, translated, ...rest } of all) {
    if (/^(keys|keyCaps)\b|\.keywords$|\.input\.\d+$/.test(path)) continue;
    const key = `${path} ${english.replace(/\d+/g, '#')}`;
    if (!found.has(key)) found.set(key, { path, english: oneLine(english), translated: oneLine(translated), ...rest });
  }
  return [...found.values()];
}

/**
 * Keeps each finding on one printed line.
 */
function oneLine(text: string): string {
  return text.replace(/\s*\n\s*/g, ' ');
}

async function missingWords(all: Texts): Promise<readonly string[]> {
  const glossary = await readFile(resolve('packages/core/scripts/glossaries', `${language}.txt`), 'utf8');
  const terms = glossary
    .trim()
    .split('\n')
    .map((line) => {
      const [concept = '', words = ''] = line.split(' = ');
      // A concept in lower case also matches with a capital first letter, as at the start of a
      // sentence: "layer" becomes "[lL]ayer". One written with a capital matches only that way.
      const anyCase = concept.replace(/^[a-z]/, (letter) => `[${letter}${letter.toUpperCase()}]`);
      return { concept, pattern: new RegExp(`\\b${anyCase}(s|es)?\\b`, 'g'), words: words.split(', ') };
    })
    .toSorted((a, b) => b.concept.length - a.concept.length); // "text box" before "text"

  return all.flatMap(({ path, english, translated }) => {
    if (path.startsWith('iconLibrary')) return [];
    // Each term takes its matches out of `left` before the next one looks, so the filter depends
    // on the longest concepts coming first: once "text box" is gone, "text" no longer finds it.
    // The space put in its place keeps the neighbouring words apart.
    let left = withoutNames(english);
    const missing = terms.filter(({ pattern, words }) => {
      const before = left;
      left = left.replace(pattern, ' ');
      // A term is missing only if the English text used it and none of its alternatives is in the
      // translation; one of them is enough.
      return left !== before && !words.some((word) => holdsWord(translated, word));
    });
    const told = missing.map(({ concept, words }) => `${concept} = ${words.join(', ')}`);
    return told.length > 0 ? [`${path} [${told.join('; ')}]: ${english} → ${translated}`] : [];
  });
}

/** Names in samples, and what stands in straight quotes, aren’t translated. */
function withoutNames(english: string): string {
  return english.replace(/[‹<][^›>]*[›>]|"[^"]*"/g, ' ');
}

/** Endings may differ, and so may the vowel of a plural. */
function holdsWord(text: string, word: string): boolean {
  // Splitting letters from their accents and dropping the accents lets "Baum" be found in "Bäume".
  const plain = (each: string) => each.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');
  // Every part of a phrase must occur, in any order and even inside a longer word. Parts of five
  // or more plain Latin letters lose up to two at the end but keep at least four: "ebene" is
  // sought as "eben". Shorter parts and other scripts are sought whole.
  return plain(word)
    .split(' ')
    .every((part) =>
      plain(text).includes(/^[a-z]{5,}$/.test(part) ? part.slice(0, Math.max(4, part.length - 2)) : part),
    );
}

function wordedTwice(all: Texts): Lines {
  const wordings = new Map<string, Map<string, string>>();
  for (const { path, english, translated, values } of all) {
    if (values || path.startsWith('iconLibrary')) continue;
    // Case and a closing ellipsis don't make a different text, so "Open…" and "open" are compared.
    // The translation loses its ellipsis too, with any space before it.
    const key = english.toLowerCase().replace(/…$/, '');
    const own = translated.replace(/\s*…$/, '');
    const known = wordings.get(key) ?? new Map<string, string>();
    // Wordings that differ only in case count as one, shown in the spelling and with the path that
    // came first.
    if (!known.has(own.toLowerCase())) known.set(own.toLowerCase(), `${own} (${path})`);
    wordings.set(key, known);
  }
  return [...wordings]
    .filter(([, known]) => known.size > 1)
    .map(([key, known]) => `${key}: ${[...known.values()].join(' | ')}`);
}

/**
 * Two letters in a row must remain outside names and quotes, so bare symbols and samples that are
 * only a name aren't listed. Equal texts share a line, which shows at most four paths and then an
 * ellipsis.
 */
function sameAsEnglish(all: Texts): Lines {
  const same = all.filter(
    ({ english, translated }) => english === translated && /\p{L}{2}/u.test(withoutNames(english)),
  );
  const paths = new Map<string, string[]>();
  for (const { english, path } of same) paths.set(english, [...(paths.get(english) ?? []), path]);
  return [...paths].map(
    ([english, where]) => `${english}: ${where.slice(0, 4).join(', ')}${where.length > 4 ? ' …' : ''}`,
  );
}

/**
 * A label is listed when it is more than three wider than one and a half times the English: for a
 * width of 10 the limit is 18, so 19 is listed. The allowance of three spares very short labels,
 * and the greatest excess comes first.
 */
function longLabels(all: Texts): Lines {
  return all
    .filter(
      ({ path, english, values }) =>
        !values &&
        english.length <= LONGEST_LABEL &&
        !/[.!?]$/.test(english) &&
        !/^(iconLibrary|authorMessages|historySteps|placeholders)|\.(detail|info|effect|ariaLabel)$/.test(path),
    )
    .map((text) => ({ text, more: width(text.translated) - width(text.english) * 1.5 }))
    .filter(({ more }) => more > 3)
    .toSorted((a, b) => b.more - a.more)
    .map(({ text: { path, english, translated } }) => `${path}: ${english} → ${translated}`);
}

/** Letters of East Asia are about as wide as two Latin ones. */
function width(text: string): number {
  return (
    text.length + (text.match(/[\p{Script=Han}\p{Script=Hangul}\p{Script=Hiragana}\p{Script=Katakana}]/gu)?.length ?? 0)
  );
}
