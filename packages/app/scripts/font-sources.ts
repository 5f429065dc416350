/** Where the shipped fonts come from: packages that hold them, each in its own folders and under its own names. */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { buildSfnt, tableBytes, tableDirectory } from '@velmora/core/media/fonts/sfnt';
import { makeNotdefFont } from './notdef-font.ts';

interface FontSource {
  readonly package: string;
  readonly license: string;
  /** Who made it, where the license is that of another font. */
  readonly notice?: string;
  /** The path of one of our files in the package. */
  readonly path: (file: string) => string;
  /** Tables that the file does without. */
  readonly dropped?: readonly string[];
}

const COLOR_EMOJI: FontSource = {
  package: '@fontsource/noto-color-emoji',
  license: 'LICENSE',
  path: () => 'files/noto-color-emoji-emoji-400-normal.woff2',
  dropped: ['SVG '], // the same pictures once more, four times as large
};

/**
 * Later versions draw letters as a body and separate dots. Readers of a PDF then find next to none of the words. This
 * package names its license without its text.
 */
const ARABIC: FontSource = {
  package: '@expo-google-fonts/noto-sans-arabic',
  license: '../noto-sans-hebrew/LICENSE_FONT',
  notice: 'Copyright 2015-2020 Google LLC. All Rights Reserved.',
  path: (file) => {
    const { word, weight } = namedStyle(file);
    return `NotoSansArabic_${weight}${word}.ttf`;
  },
};

/** By family. The one that is missing here is made, not copied. */
const SOURCES: ReadonlyMap<string, FontSource> = new Map([
  [
    'Inter',
    {
      package: 'inter-ui',
      license: 'LICENSE.txt',
      path: (file) => `${INTER_FOLDERS[/^\w+/.exec(file)?.[0] ?? '']}/${file.replace('.ttf', '.woff2')}`,
    },
  ],
  ['Archivo', expoSource('archivo')],
  [
    'Source Sans 3',
    {
      package: 'source-sans',
      license: 'LICENSE.md',
      path: (file) => VARIABLE_FILES[file] ?? `TTF/${file}`,
    },
  ],
  [
    'Source Serif 4',
    {
      package: 'source-serif',
      license: 'LICENSE.md',
      path: (file) => VARIABLE_FILES[file] ?? `TTF/${file}`,
    },
  ],
  ['Schibsted Grotesk', expoSource('schibsted-grotesk')],
  ['Fraunces', expoSource('fraunces')],
  ['Atkinson Hyperlegible Next', expoSource('atkinson-hyperlegible-next')],
  ['Source Code Pro', { package: 'source-code-pro', license: 'LICENSE.md', path: (file) => `OTF/${file}` }],
  ['Noto Color Emoji', COLOR_EMOJI],
  ['Noto Color Emoji Without Sequences', { ...COLOR_EMOJI, dropped: ['SVG ', 'GSUB'] }],
  ['Noto Emoji', expoSource('noto-emoji')],
  ['Noto Sans JP', expoSource('noto-sans-jp')],
  ['Noto Sans KR', expoSource('noto-sans-kr')],
  ['Noto Sans SC', expoSource('noto-sans-sc')],
  ['Noto Sans TC', expoSource('noto-sans-tc')],
  ['Noto Sans Arabic', ARABIC],
  ['Noto Sans Devanagari', expoSource('noto-sans-devanagari')],
  ['Noto Sans Thai', expoSource('noto-sans-thai')],
  ['Noto Sans Hebrew', expoSource('noto-sans-hebrew')],
]);

const INTER_FOLDERS: Readonly<Record<string, string>> = {
  Inter: 'web',
  InterDisplay: 'display',
  InterVariable: 'variable',
};

const VARIABLE_FILES: Readonly<Record<string, string>> = {
  'SourceSans3-Variable.ttf': 'VF/SourceSans3VF-Upright.ttf',
  'SourceSans3-Italic-Variable.ttf': 'VF/SourceSans3VF-Italic.ttf',
  'SourceSerif4-Variable.ttf': 'VAR/SourceSerif4Variable-Roman.ttf',
  'SourceSerif4-Italic-Variable.ttf': 'VAR/SourceSerif4Variable-Italic.ttf',
};

/** These packages write "Archivo-LightItalic" as "300Light_Italic/Archivo_300Light_Italic". */
function expoSource(name: string): FontSource {
  return {
    package: `@expo-google-fonts/${name}`,
    license: 'LICENSE_FONT',
    path: (file) => {
      const { word, weight, italic } = namedStyle(file);
      const style = `${weight}${word}${italic ? '_Italic' : ''}`;
      return `${style}/${file.split('-')[0]}_${style}.ttf`;
    },
  };
}

const WEIGHT_WORDS = ['Thin', 'ExtraLight', 'Light', 'Regular', 'Medium', 'SemiBold', 'Bold', 'ExtraBold', 'Black'];

/** The weight and the slant that a file's name tells; 0 for a name without a weight. */
export function namedStyle(file: string): { readonly word: string; readonly weight: number; readonly italic: boolean } {
  const [, word, italic] = /-(\w*?)(It|Italic)?\.\w+$/.exec(file) ?? [];
  const named = word || 'Regular';
  return { word: named, weight: (WEIGHT_WORDS.indexOf(named) + 1) * 100, italic: italic !== undefined };
}

/** One of the family's files as it ships. `root` is the checkout. */
export async function shippedFontFile(root: string, family: string, file: string): Promise<Uint8Array> {
  const source = SOURCES.get(family);
  if (!source) return makeNotdefFont();
  const path = join(root, 'node_modules', source.package, source.path(file));
  const bytes = readFileSync(path);
  const font = path.endsWith('.woff2') ? await unpackWoff2(bytes) : bytes;
  return source.dropped ? withoutTables(font, source.dropped) : font;
}

const unpackWoff2: (bytes: Uint8Array) => Promise<Uint8Array> = createRequire(import.meta.url)('wawoff2/decompress.js');

function withoutTables(font: Uint8Array, dropped: readonly string[]): Uint8Array {
  const tables = [...tableDirectory(font)].filter(([tag]) => !dropped.includes(tag));
  return buildSfnt(0x00010000, new Map(tables.map(([tag, table]) => [tag, tableBytes(font, table)])));
}

const OWN_NOTICE = 'Copyright The VelMora Authors';

/** The license of these families in one text: who made each of them, and the terms they share. */
export function shippedLicense(root: string, families: readonly string[]): string {
  const texts = families.map((family) => {
    const { package: name, license, notice } = SOURCES.get(family) ?? { ...COLOR_EMOJI, notice: OWN_NOTICE };
    const text = readFileSync(join(root, 'node_modules', name, license), 'utf8');
    const terms = text.indexOf('This Font Software is licensed');
    if (terms < 0) throw new Error(`${name}/${license} isn't the Open Font License`);
    return { notice: notice ?? text.slice(0, terms).trim(), terms: text.slice(terms) };
  });
  const notices = new Set(texts.map(({ notice }) => notice));
  return `${[...notices].join('\n')}\n\n${texts[0]?.terms.trimEnd()}\n`;
}
