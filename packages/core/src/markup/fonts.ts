/**
 * Fonts in slides: the names that scenes give families, and what draws the characters that a family lacks.
 *
 * A scene never takes a font of the computer: it would look different on the next one. So families have names of
 * their own here, and behind each stand the families that we ship for other scripts.
 */
import { caselessKey } from '../base/text/caseless-names.ts';
import { BUNDLED_FONT_FAMILIES, bundledFontFamily } from '../media/fonts/shipped-fonts.ts';
import type { PageFontFace } from '../render/prepared-resources.ts';
import type { FontRoleName, ThemeFonts } from '../themes/records.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { cssString, type Declarations } from './write.ts';

/** What scenes call the family, however a theme spells it. */
export function sceneFontFamily(family: string): string {
  return `slide ${caselessKey(family)}`;
}

/** The variables that text styles name fonts by. */
export function fontVariables(fonts: ThemeFonts, locale: string): Declarations {
  const stacks = RENDER_FONT_ROLES.map((role) => [`--font-${role}`, fontStack(fonts[role].family, role)]);
  return { '--vq-fallback-fonts': familyNames(fallbackFamilies(locale)), ...Object.fromEntries(stacks) };
}

/** A font as a text style names it: a role of the theme, or a family. */
export function fontCss(font: string): string {
  return isFontRole(font) ? `var(--font-${font})` : `${cssString(sceneFontFamily(font))},var(--font-body)`;
}

function isFontRole(font: string): font is FontRoleName {
  return (RENDER_FONT_ROLES as readonly string[]).includes(font);
}

function fontStack(family: string, role: FontRoleName): string {
  const generic = bundledFontFamily(family)?.generic ?? (role === 'mono' ? 'monospace' : 'sans-serif');
  return `${familyNames([family])},var(--vq-fallback-fonts),${generic}`;
}

function familyNames(families: readonly string[]): string {
  return families.map((family) => cssString(sceneFontFamily(family))).join(',');
}

/** Han characters look different from region to region: the reader's own region comes first. */
const HAN_REGIONS = ['JP', 'KR', 'SC', 'TC'] as const;

function hanRegion(locale: string): (typeof HAN_REGIONS)[number] {
  if (/^ja\b/i.test(locale)) return 'JP';
  if (/^ko\b/i.test(locale)) return 'KR';
  return /^zh\b.*\b(?:hant|tw|hk|mo)\b/i.test(locale) ? 'TC' : 'SC';
}

/** Emoji that take the colour of the text, and copies, are asked for by name. */
const FALLBACKS = BUNDLED_FONT_FAMILIES.filter(({ fallbackOnly, copyOf }) => fallbackOnly && !copyOf)
  .map(({ family }) => family)
  .filter((family) => family !== 'Noto Emoji');

function fallbackFamilies(locale: string): string[] {
  const own = `Noto Sans ${hanRegion(locale)}`;
  const order = (family: string) => (family === own ? 0 : family.startsWith('Noto Sans') ? 1 : 2);
  return FALLBACKS.toSorted((a, b) => order(a) - order(b));
}

/** The rules that load the faces. */
export function fontFaceRules(faces: readonly PageFontFace[]): string {
  return faces
    .map(({ family, weight, style, url, unicodeRange }) => {
      const range = unicodeRange ? `;unicode-range:${unicodeRange}` : '';
      const source = `src:url(${cssString(url)})`;
      return `@font-face{font-family:${cssString(family)};font-weight:${weight};font-style:${style};${source}${range}}`;
    })
    .join('\n');
}
