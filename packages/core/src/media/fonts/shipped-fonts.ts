/**
 * The fonts that ship with the application: those that a theme can name without carrying any file, and those that
 * draw what the theme's own fonts lack. Their files lie in one folder; `SERVED_FONT_FACES` describes the ones that
 * pages load. The others are for programs that know a family only as separate files of fixed weights.
 */
import type { NumberRange } from '../../base/numbers/rounding.ts';
import type { FaceDescriptor } from './face-matching.ts';

/** A font file that pages may load. */
export interface ServedFontFace extends FaceDescriptor {
  readonly family: string;
  readonly file: string;
  /** The characters in the file, as style sheets write them: "U+20-7E, U+A0". */
  readonly unicodeRange: string;
  readonly sha256: string;
}

export type StyleFiles = Readonly<Partial<Record<'regular' | 'bold' | 'italic' | 'boldItalic', string>>>;

/** A cut of a family that other programs know by a name of its own, such as "Inter Light". */
export interface WeightFiles {
  readonly weight: number;
  readonly typeface: string;
  readonly styles: StyleFiles;
}

export interface BundledFontFamily {
  readonly family: string;
  readonly generic: 'sans-serif' | 'serif' | 'monospace';
  /** The text sizes that a variable family has shapes for. */
  readonly opticalSize?: NumberRange;
  /** What pages load, in the order of `SERVED_FONT_FACES`. */
  readonly files: readonly string[];
  readonly license: string;
  readonly styles?: StyleFiles;
  readonly weights?: readonly WeightFiles[];
  /** The cut for large text. */
  readonly display?: {
    readonly typeface: string;
    /** The text size from which it is used. */
    readonly from: number;
    readonly styles: StyleFiles;
    readonly weights: readonly WeightFiles[];
  };
  /** Only draws what other families lack; no theme names it. */
  readonly fallbackOnly?: true;
  /** The family whose outlines stand for this one's pictures where emoji take the color of the text. */
  readonly outlines?: string;
  readonly subset?: true;
  readonly emoji?: true;
  /** The family that this one is a variant of. People are told only of that one. */
  readonly copyOf?: string;
}

/** The names of the weights from 100 to 900. */
const WEIGHT_WORDS = ['Thin', 'ExtraLight', 'Light', 'Regular', 'Medium', 'SemiBold', 'Bold', 'ExtraBold', 'Black'];

/** The families in the order in which people are told of them. */
export const BUNDLED_FONT_FAMILIES: readonly BundledFontFamily[] = [
  {
    family: 'Inter',
    generic: 'sans-serif',
    opticalSize: { min: 14, max: 32 },
    files: ['InterVariable.ttf', 'InterVariable-Italic.ttf'],
    license: 'OFL-Inter.txt',
    ...fixedCuts('Inter', 'Inter', { Light: 300, Medium: 500, SemiBold: 600, Black: 900 }),
    display: {
      typeface: 'Inter Display',
      from: 32,
      ...fixedCuts('InterDisplay', 'Inter Display', { Light: 300, Medium: 500, SemiBold: 600, Black: 900 }),
    },
  },
  {
    family: 'Archivo',
    generic: 'sans-serif',
    files: weightFiles('Archivo', 100, 900),
    license: 'OFL-Archivo.txt',
    ...fixedCuts('Archivo', 'Archivo', { Light: 300, Medium: 500, SemiBold: 600, Black: 900 }),
  },
  {
    family: 'Source Sans 3',
    generic: 'sans-serif',
    files: ['SourceSans3-Variable.ttf', 'SourceSans3-Italic-Variable.ttf'],
    license: 'OFL.txt',
    ...fixedCuts('SourceSans3', 'Source Sans 3', { Light: 300, Medium: 500, Semibold: 600, Black: 900 }, 'It'),
  },
  {
    family: 'Source Serif 4',
    generic: 'serif',
    opticalSize: { min: 8, max: 60 },
    files: ['SourceSerif4-Variable.ttf', 'SourceSerif4-Italic-Variable.ttf'],
    license: 'OFL.txt',
    ...fixedCuts('SourceSerif4', 'Source Serif 4', { Light: 300, Semibold: 600, Black: 900 }, 'It'),
    display: {
      typeface: 'Source Serif 4 Display',
      from: 40,
      ...fixedCuts('SourceSerif4Display', 'Source Serif 4 Display', { Light: 300, Semibold: 600, Black: 900 }, 'It'),
    },
  },
  {
    family: 'Schibsted Grotesk',
    generic: 'sans-serif',
    files: weightFiles('SchibstedGrotesk', 400, 900),
    license: 'OFL-SchibstedGrotesk.txt',
    ...fixedCuts('SchibstedGrotesk', 'Schibsted Grotesk', { Medium: 500, SemiBold: 600, Black: 900 }),
  },
  {
    family: 'Fraunces',
    generic: 'serif',
    files: weightFiles('Fraunces', 100, 900),
    license: 'OFL-Fraunces.txt',
    ...fixedCuts('Fraunces', 'Fraunces', { Light: 300, Medium: 500, SemiBold: 600, Black: 900 }),
  },
  {
    family: 'Atkinson Hyperlegible Next',
    generic: 'sans-serif',
    files: weightFiles('AtkinsonHyperlegibleNext', 200, 800),
    license: 'OFL-AtkinsonHyperlegibleNext.txt',
    ...fixedCuts('AtkinsonHyperlegibleNext', 'Atkinson Hyperlegible Next', {
      Light: 300,
      Medium: 500,
      SemiBold: 600,
      ExtraBold: 800,
    }),
  },
  {
    family: 'Source Code Pro',
    generic: 'monospace',
    license: 'OFL.txt',
    ...servedStyles({
      regular: 'SourceCodePro-Regular.otf',
      bold: 'SourceCodePro-Bold.otf',
      italic: 'SourceCodePro-It.otf',
      boldItalic: 'SourceCodePro-BoldIt.otf',
    }),
  },
  {
    family: 'Noto Color Emoji',
    generic: 'sans-serif',
    license: 'OFL-NotoColorEmoji.txt',
    ...servedStyles({ regular: 'NotoColorEmoji-Regular.ttf' }),
    fallbackOnly: true,
    outlines: 'Noto Emoji',
    subset: true,
    emoji: true,
  },
  {
    family: 'Noto Color Emoji Without Sequences',
    generic: 'sans-serif',
    files: ['NotoColorEmoji-NoSequences.ttf'],
    license: 'OFL-NotoColorEmoji.txt',
    fallbackOnly: true,
    outlines: 'Noto Emoji',
    subset: true,
    emoji: true,
    copyOf: 'Noto Color Emoji',
  },
  {
    family: 'Noto Emoji',
    generic: 'sans-serif',
    files: ['NotoEmoji-Regular.ttf', 'NotoEmoji-Bold.ttf'],
    license: 'OFL-NotoEmoji.txt',
    fallbackOnly: true,
  },
  ...['JP', 'KR', 'SC', 'TC'].map((region) => notoSans(region, 'otf', 'CJK')),
  ...['Arabic', 'Devanagari', 'Thai', 'Hebrew'].map((script) => notoSans(script, 'ttf', script)),
  {
    family: 'Adobe NotDef',
    generic: 'sans-serif',
    license: 'OFL-AdobeNotDef.txt',
    ...servedStyles({ regular: 'AdobeNotDef-Regular.otf' }),
    fallbackOnly: true,
  },
];

const FAMILIES = new Map(BUNDLED_FONT_FAMILIES.map((each) => [each.family, each]));

export function bundledFontFamily(name: string): BundledFontFamily | undefined {
  return FAMILIES.get(name);
}

/** For families whose pages load the same files as everybody else. */
function servedStyles(styles: StyleFiles): Pick<BundledFontFamily, 'files' | 'styles'> {
  return { files: Object.values(styles), styles };
}

/** The separate files of a family: regular and bold, and further weights by the word that names them. */
function fixedCuts(
  prefix: string,
  typeface: string,
  weights: Readonly<Record<string, number>>,
  italic: 'Italic' | 'It' = 'Italic',
): { readonly styles: StyleFiles; readonly weights: readonly WeightFiles[] } {
  const file = (style: string) => `${prefix}-${style}.ttf`;
  return {
    styles: {
      regular: file('Regular'),
      bold: file('Bold'),
      italic: file(italic),
      boldItalic: file(`Bold${italic}`),
    },
    weights: Object.entries(weights).map(([word, weight]) => ({
      weight,
      typeface: `${typeface} ${word}`,
      styles: { regular: file(word), italic: file(word + italic) },
    })),
  };
}

/** Every weight from one to another as a file of its own, for families without a variable font. */
function weightFiles(prefix: string, lightest: number, heaviest: number): string[] {
  const words = WEIGHT_WORDS.slice(lightest / 100 - 1, heaviest / 100);
  const italics = words.map((word) => (word === 'Regular' ? 'Italic' : `${word}Italic`));
  return [...words, ...italics].map((style) => `${prefix}-${style}.ttf`);
}

function notoSans(part: string, extension: string, license: string): BundledFontFamily {
  const file = (style: string) => `NotoSans${part}-${style}.${extension}`;
  return {
    family: `Noto Sans ${part}`,
    generic: 'sans-serif',
    license: `OFL-NotoSans${license}.txt`,
    ...servedStyles({ regular: file('Regular'), bold: file('Bold') }),
    fallbackOnly: true,
  };
}
