/**
 * The fonts of a theme: what stands behind a role or a family's name, and which families draw what the first one
 * lacks. A theme has the fonts of its own files and those that ship with the application, never those of a computer.
 */
import { LIKELY_SCRIPTS, localeParts } from '../base/locales/locale-tables.ts';
import { canonicalLocale } from '../base/locales/locale-tags.ts';
import { caselessKey } from '../base/text/caseless-names.ts';
import { BUNDLED_FONT_FAMILIES, type BundledFontFamily } from '../media/fonts/shipped-fonts.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import { UNRESOLVED_MASTER, type FontRole, type FontRoleName, type ThemeFonts } from './records.ts';

export function isFontRole(key: string): key is FontRoleName {
  return (RENDER_FONT_ROLES as readonly string[]).includes(key);
}

/** What stands behind a text's font: one of the roles, or a family by its name. */
export function themeFontSpec(fonts: ThemeFonts, key: string): FontRole {
  if (isFontRole(key)) return fonts[key];
  const name = caselessKey(key);
  const role = RENDER_FONT_ROLES.find((each) => caselessKey(fonts[each].family) === name);
  return role ? fonts[role] : { family: shippedFamily(key)?.family ?? key, files: [] };
}

/** The families that draw a text, in the order in which they are tried. */
export function sceneFontFamilies(fonts: ThemeFonts, key: string, locale?: string): string[] {
  const { family } = themeFontSpec(fonts, key);
  const isMono = key === 'mono' || shippedFamily(family)?.generic === 'monospace';
  return [...new Set([family, ...fallbackFontFamilies(isMono ? 'mono' : 'body', locale, fonts)])];
}

/** The families that a theme carries files of. */
export function embeddedFontFamilies({ fonts }: { readonly fonts: ThemeFonts }): string[] {
  const embedded = RENDER_FONT_ROLES.filter((role) => fonts[role].files.length > 0);
  return [...new Set(embedded.map((role) => fonts[role].family))];
}

// Shipped families

const FAMILIES: ReadonlyMap<string, BundledFontFamily> = new Map(
  BUNDLED_FONT_FAMILIES.map((each) => [caselessKey(each.family), each]),
);

/** The shipped family of that name, in whatever letter case. */
export function shippedFamily(name: string): BundledFontFamily | undefined {
  return FAMILIES.get(caselessKey(name));
}

/** Whether a theme can name the family without carrying files of it. */
export function selectableFontFamily(name: string): boolean {
  const family = shippedFamily(name);
  return family !== undefined && !family.fallbackOnly;
}

// Fallbacks

const FALLBACKS = BUNDLED_FONT_FAMILIES.filter(({ fallbackOnly }) => fallbackOnly).map(({ family }) => family);
const CJK = /^Noto Sans (JP|KR|SC|TC)$/;

/**
 * The families that draw what a role's own one lacks; the last one draws any character as a box. The first ones draw
 * Latin text, since a theme may name a family that isn't there.
 *
 * @param fonts of a theme: what it carries serves all its texts, before there are boxes
 */
export function fallbackFontFamilies(role: 'body' | 'mono', locale?: string, fonts?: ThemeFonts): string[] {
  const others = FALLBACKS.filter((family) => family !== 'Noto Emoji'); // only where emoji take the text's colour
  const firstCjk = others.findIndex((family) => CJK.test(family));
  const chain = others.filter((family) => !CJK.test(family));
  chain.splice(firstCjk, 0, ...cjkFallbackFamilies(locale));
  if (fonts) chain.splice(-1, 0, ...embeddedFontFamilies({ fonts }));
  const { body, mono } = UNRESOLVED_MASTER.fonts;
  return [...(role === 'mono' ? [mono.family] : []), body.family, ...chain];
}

/** Each draws the characters that these scripts share in its region's forms. That of the locale comes first. */
export function cjkFallbackFamilies(locale?: string): string[] {
  const families = FALLBACKS.filter((family) => CJK.test(family));
  const region = locale === undefined ? undefined : cjkRegion(locale);
  const first = families.filter((family) => region !== undefined && family.endsWith(` ${region}`));
  return [...new Set([...first, ...families])];
}

const SCRIPT_REGIONS: ReadonlyMap<string | undefined, string> = new Map([
  ['Kore', 'KR'],
  ['Jpan', 'JP'],
  ['Hans', 'SC'],
  ['Hant', 'TC'],
]);

function cjkRegion(locale: string): string | undefined {
  const { language, script } = localeParts(canonicalLocale(locale) ?? 'und', LIKELY_SCRIPTS);
  return SCRIPT_REGIONS.get(script) ?? (language === 'zh' ? 'SC' : undefined);
}
