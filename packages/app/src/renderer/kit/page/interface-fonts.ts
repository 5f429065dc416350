/** The typefaces of the interface, out of the fonts that ship with the application. Each loads when words use it. */
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { schemeAddress } from '@velmora/shell/addresses';

const FAMILIES: readonly string[] = ['Inter', 'Source Code Pro'];

export function addInterfaceFonts(): void {
  for (const { family, sha256, file, weight, style } of SERVED_FONT_FACES) {
    if (!FAMILIES.includes(family)) continue;
    const source = `url("${schemeAddress('vq-bundled', 'fonts', `${sha256}/${file}`)}")`;
    document.fonts.add(new FontFace(family, source, { weight, style, display: 'swap' }));
  }
}
