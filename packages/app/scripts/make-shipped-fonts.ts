/**
 * Makes the fonts that ship with the application, and the table that describes them to pages:
 * `node scripts/run-script.mjs packages/app/scripts/make-shipped-fonts.ts`.
 *
 * The files are large, so they stay out of the repository, in `.shipped/bundled/fonts`; the table is part of it. With
 * `--check` the table isn't written: the script fails when the committed one doesn't fit the files. When neither the
 * packages nor this script changed, the files are left as they are.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { faceDescriptor } from '@velmora/core/media/fonts/face-matching';
import { coverageFont } from '@velmora/core/media/fonts/glyph-coverage';
import { fontInfo } from '@velmora/core/media/fonts/opentype';
import type { FontInfo } from '@velmora/core/media/fonts/opentype';
import { BUNDLED_FONT_FAMILIES } from '@velmora/core/media/fonts/shipped-fonts';
import type { BundledFontFamily, ServedFontFace } from '@velmora/core/media/fonts/shipped-fonts';
import { namedStyle, shippedFontFile, shippedLicense } from './font-sources.ts';

const root = join(dirname(process.argv[1] ?? ''), '../../..');
const fonts = join(root, '.shipped/bundled/fonts');
const stamp = join(root, '.shipped/fonts.json');
const table = join(root, 'packages/core/src/media/fonts/served-font-faces.ts');

/**
 * A font of Chinese characters lacks some here and there. Gaps of so many are passed over: the ranges would be eight
 * times as long, and every page that can fall back to the font carries them.
 */
const PASSED_IDEOGRAPHS = 16;

const text = await upToDateTable();
if (!existsSync(table) || readFileSync(table, 'utf8') !== text) {
  if (process.argv.includes('--check')) {
    process.exitCode = 1;
    process.stderr.write(
      `${table} doesn't fit the font files. Run this script without --check and commit the table.\n`,
    );
  } else {
    writeFileSync(table, text);
    process.stdout.write(`Wrote ${table}\n`);
  }
}

/** The table of the files as they are, which are made first when something changed. */
async function upToDateTable(): Promise<string> {
  const hash = createHash('sha256');
  for (const file of [fileURLToPath(import.meta.url), join(root, 'package-lock.json')]) hash.update(readFileSync(file));
  const madeOf = hash.digest('hex');
  if (existsSync(stamp) && existsSync(fonts)) {
    const made: { madeOf: string; table: string } = JSON.parse(readFileSync(stamp, 'utf8'));
    if (made.madeOf === madeOf) return made.table;
  }

  const staged = join(root, `.shipped/fonts-${process.pid}`);
  try {
    const written = writtenTable(await makeFonts(staged));
    rmSync(fonts, { recursive: true, force: true });
    mkdirSync(dirname(fonts), { recursive: true });
    if (!existsSync(fonts)) renameSync(staged, fonts);
    writeFileSync(stamp, JSON.stringify({ madeOf, table: written }));
    return written;
  } finally {
    rmSync(staged, { recursive: true, force: true });
  }
}

async function makeFonts(folder: string): Promise<ServedFontFace[]> {
  mkdirSync(folder, { recursive: true });
  const faces: ServedFontFace[] = [];
  for (const family of BUNDLED_FONT_FAMILIES) faces.push(...(await makeFamily(family, folder)));
  for (const license of new Set(BUNDLED_FONT_FAMILIES.map((family) => family.license))) {
    const families = BUNDLED_FONT_FAMILIES.filter((family) => family.license === license);
    const names = families.map(({ family }) => family);
    writeFileSync(join(folder, license), shippedLicense(root, names));
  }
  return faces;
}

/** Writes the family's files and describes those that pages load. */
async function makeFamily(family: BundledFontFamily, folder: string): Promise<ServedFontFace[]> {
  const faces: ServedFontFace[] = [];
  for (const file of familyFiles(family)) {
    const font = await shippedFontFile(root, family.family, file);
    writeFileSync(join(folder, file), font);
    if (!family.files.includes(file)) continue;
    const { weight, style } = faceDescriptor(servedInfo(file, font));
    const sha256 = createHash('sha256').update(font).digest('hex');
    faces.push({ family: family.family, file, weight, style, unicodeRange: await unicodeRange(font), sha256 });
  }
  return faces;
}

/** Fonts of one weight don't always tell it: for the sake of old systems the thin ones claim to be 250. */
function servedInfo(file: string, font: Uint8Array): FontInfo {
  const info = fontInfo(font);
  const named = namedStyle(file).weight;
  return named === 0 || info.weight.min < info.weight.max ? info : { ...info, weight: { min: named, max: named } };
}

function familyFiles({ files, styles, weights, display }: BundledFontFamily): Set<string> {
  const cuts = [
    styles,
    display?.styles,
    ...[weights, display?.weights].flatMap((each) => each?.map(({ styles }) => styles)),
  ];
  return new Set([...files, ...cuts.flatMap((each) => Object.values(each ?? {}))]);
}

/** The characters in the font. Pages fetch the file only for text that has some of them. */
async function unicodeRange(bytes: Uint8Array): Promise<string> {
  const font = await coverageFont(bytes);
  const ranges: [first: number, last: number][] = [];
  for (const codePoint of font.characterSet.toSorted((a, b) => a - b)) {
    if (!font.hasGlyphForCodePoint(codePoint)) continue;
    const range = ranges.at(-1);
    const passed = range && isIdeograph(range[1]) && isIdeograph(codePoint) ? PASSED_IDEOGRAPHS : 0;
    if (range && codePoint <= range[1] + 1 + passed) range[1] = codePoint;
    else ranges.push([codePoint, codePoint]);
  }
  const hex = (codePoint: number) => codePoint.toString(16).toUpperCase();
  return ranges.map(([first, last]) => `U+${hex(first)}${last > first ? `-${hex(last)}` : ''}`).join(', ');
}

function isIdeograph(codePoint: number): boolean {
  return /^\p{Unified_Ideograph}$/u.test(String.fromCodePoint(codePoint));
}

/** Many files hold the same characters, so each range stands there once. */
function writtenTable(faces: readonly ServedFontFace[]): string {
  const ranges = [...new Set(faces.map((face) => face.unicodeRange))];
  const rows = faces.map(
    ({ family, file, weight, style, unicodeRange, sha256 }) => `  {
    family: '${family}',
    file: '${file}',
    weight: '${weight}',
    style: '${style}',
    unicodeRange: RANGE_${ranges.indexOf(unicodeRange) + 1},
    sha256: '${sha256}',
  },`,
  );
  return `// Made by packages/app/scripts/make-shipped-fonts.ts: don't edit.
import type { ServedFontFace } from './shipped-fonts.ts';

${ranges.map((range, index) => `const RANGE_${index + 1} =\n  '${range}';`).join('\n')}

/** The font files that pages may load. */
export const SERVED_FONT_FACES: readonly ServedFontFace[] = [
${rows.join('\n')}
];
`;
}
