/**
 * Which text a font can draw, for the text that the host draws itself. It is asked by grapheme clusters, the characters
 * as people see them: half a letter from one font and its accent from another would fall apart.
 */
import { clamp } from '../../base/numbers/rounding.ts';
import { emojiPresentationCodePoints } from './emoji-presentation.ts';
import { withOwnCharacters } from './glyph-characters.ts';
import type { OpenedFont } from './opened-font.ts';

export interface CoverageFont extends OpenedFont {
  /** The code points that the font has as emoji. */
  readonly emoji: ReadonlySet<number>;
  /** Its instances at the weights and sizes asked for so far. */
  readonly instances: Map<string, OpenedFont>;
}

/** Opens a font. That is slow, so callers keep it; the library that does it is loaded with the first one. */
export async function coverageFont(bytes: Uint8Array): Promise<CoverageFont> {
  const { create } = await import('fontkit');
  const font = withOwnCharacters(create(bytes));
  const named = emojiPresentationCodePoints(bytes);
  // Fonts with outlines of emoji have them in one form, and needn't tell.
  const isOfEmoji = named.size === 0 && font.cmap && font.hasGlyphForCodePoint(GRINNING_FACE);
  const emoji = isOfEmoji ? new Set(font.characterSet) : named;
  return Object.assign(font, { emoji, instances: new Map() });
}

const GRINNING_FACE = 0x1f600;

/** The font to measure and draw with at a weight and a text size, as near to them as its axes reach. */
export function fontInstance(font: CoverageFont, weight: number, opticalSize: number): OpenedFont {
  const settings: Record<string, number> = {};
  for (const [tag, value] of [
    ['wght', weight],
    ['opsz', opticalSize],
  ] as const) {
    const axis = font.variationAxes[tag];
    if (axis) settings[tag] = clamp(value, axis.min, axis.max);
  }
  if (Object.keys(settings).length === 0) return font;

  const key = JSON.stringify(settings);
  const instance = font.instances.get(key) ?? withOwnCharacters(font.getVariation(settings));
  font.instances.set(key, instance);
  return instance;
}

/** The form of the cluster that the font draws: as it is written, or composed. Nothing when it draws neither. */
export function drawnForm(font: CoverageFont, cluster: string): string | undefined {
  const drawn = formsOf(cluster).find((form) => mapsText(font, form) && presentsEmoji(font, form));
  return drawn && withRingsBelowTones(drawn);
}

/** In Thai and Lao a vowel with a ring is written behind the mark of the tone, which stands above the ring. */
function withRingsBelowTones(text: string): string {
  return text
    .replace(/([\u0E48-\u0E4B])\u0E33/g, '\u0E4D$1\u0E32')
    .replace(/([\u0EC8-\u0ECB])\u0EB3/g, '\u0ECD$1\u0EB2');
}

function formsOf(cluster: string): string[] {
  return [cluster, cluster.normalize('NFC')];
}

/** Characters that are never seen, such as joiners and selectors. The Hangul fillers are: they take up space. */
const UNSEEN = /^(?![\u115F\u1160\u3164\uFFA0])\p{Default_Ignorable_Code_Point}$/u;

function mapsText(font: OpenedFont, text: string): boolean {
  return [...text].every((character) => UNSEEN.test(character) || font.hasGlyphForCodePoint(character.codePointAt(0)!));
}

function presentsEmoji(font: CoverageFont, text: string): boolean {
  const asked = text.match(/.(?=\uFE0F)/gsu) ?? [];
  return asked.every((character) => font.emoji.has(character.codePointAt(0)!));
}
