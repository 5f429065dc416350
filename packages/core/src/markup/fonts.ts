/**
 * Fonts in slides. A scene never takes a font of the computer: it would look different on the next one. So families
 * have names of their own here, which only the faces that a page loads for its slides answer to.
 */
import { Memo } from '../base/caches/carried.ts';
import { caselessKey } from '../base/text/caseless-names.ts';
import type { PageFontFace } from '../render/prepared-resources.ts';
import { fallbackFontFamilies, isFontRole } from '../themes/fonts.ts';
import type { ThemeFonts } from '../themes/records.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { cssString, type Declarations } from './write.ts';

/** What scenes call the family, however a theme spells it. */
export function sceneFontFamily(family: string): string {
  return `slide ${caselessKey(family)}`;
}

/** The variables that text styles name fonts by. The families behind a theme's own are the same for all of them. */
export function fontVariables(fonts: ThemeFonts, locale: string): Declarations {
  return variables.get<[string]>(fonts, newVariables, locale);
}

const variables = new Memo<ThemeFonts, Declarations>();

function newVariables(fonts: ThemeFonts, locale: string): Declarations {
  const fallbacks = fallbackFontFamilies('body', locale, fonts);
  const others = new Set(fallbacks);
  const stacks = RENDER_FONT_ROLES.map((role) => {
    const before =
      role === 'mono' ? fallbackFontFamilies('mono', locale, fonts).filter((family) => !others.has(family)) : [];
    const own = new Set([fonts[role].family, ...before]);
    return [`--font-${role}`, `${familyNames([...own])},${FALLBACK_FONTS}`];
  });
  return { '--vq-fallback-fonts': `${familyNames(fallbacks)},sans-serif`, ...Object.fromEntries(stacks) };
}

const FALLBACK_FONTS = 'var(--vq-fallback-fonts)';

/** A font as a text style names it: a role of the theme, or a family. */
export function fontCss(font: string): string {
  return isFontRole(font) ? `var(--font-${font})` : `${familyNames([font])},${FALLBACK_FONTS}`;
}

function familyNames(families: readonly string[]): string {
  return families.map((family) => cssString(sceneFontFamily(family))).join(',');
}

/** The rules that load the faces. Until one is there its words stand in another: hidden, nobody could read them at all. */
export function fontFaceRules(faces: readonly PageFontFace[]): string {
  return faces
    .map(({ family, weight, style, url, unicodeRange }) => {
      const range = unicodeRange ? `;unicode-range:${unicodeRange}` : '';
      const source = `src:url(${cssString(url)})`;
      return `@font-face{font-family:${cssString(family)};font-weight:${weight};font-style:${style};font-display:swap;${source}${range}}`;
    })
    .join('\n');
}
