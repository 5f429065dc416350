/** Which families draw what a font doesn't have. */
import { englishList } from '../messages/english/words.ts';
import { cjkFallbackFamilies, fallbackFontFamilies } from '../themes/fonts.ts';

/**
 * Builds the reference's paragraph on fallback fonts as one string, joining its sentences with
 * spaces. The family names come from the theme's own font functions, so they follow a change
 * there, while the claims around them are fixed text that must be kept true by hand.
 */
export function fallbackFontsParagraph(): string {
  const body = fallbackFontFamilies('body');
  // Leaves the families that are tried for `mono` alone. Without the filter, the sentence on order
  // would name the shared ones twice, once for `mono` and once in the body list.
  const mono = fallbackFontFamilies('mono').filter((family) => !body.includes(family));
  // The first family for a locale stands for that locale's whole order, so the examples below are
  // looked up rather than written. The assertion relies on the list having at least one family.
  const firstFor = (locale: string) => cjkFallbackFamilies(locale)[0]!;
  return [
    '**Fallbacks.** A character a role’s family doesn’t draw is drawn with the first of VelMora’s fallback families that draws it.',
    'A role whose family is neither bundled nor in `font-files` draws all its text with them.',
    `They are tried in this order: ${englishList(body)}. For \`mono\`, ${englishList(mono)} comes before them.`,
    'Noto Color Emoji draws emoji in color. In 3D text and a diagram’s labels, the monochrome Noto Emoji replaces Noto Color Emoji and draws emoji in the text’s color.',
    `${englishList(cjkFallbackFamilies())} each draw the characters Chinese, Japanese, and Korean share in their own region’s forms.`,
    'The one for the presentation’s `locale` comes first among them. The others keep their order.',
    `For Korean, it is ${firstFor('ko')}.`,
    `For any other locale, it is ${firstFor('zh-Hant')} when the locale’s Chinese characters are written in traditional script and ${firstFor('zh-Hans')} when they are written in simplified script.`,
    'The script is the one the locale’s tag names. A tag that names no script has the script CLDR’s likely subtags give for its language and region. It has none when CLDR has no locale for its language.',
    `So ${firstFor('zh-TW')} comes first for \`zh-TW\` and \`yue\`, and ${firstFor('zh')} for \`zh\`.`,
    `${firstFor('zh-Latn')} comes first for Chinese in any other script, such as \`zh-Latn\`.`,
    `${firstFor('en-US')} comes first for any other locale written in neither script.`,
    `The last fallback, ${body.at(-1)!}, draws any character as a box. Before it, the families in the theme’s \`font-files\` are tried.`,
  ].join(' ');
}
