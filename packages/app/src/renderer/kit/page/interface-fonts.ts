/** Lets a page write in the typefaces of the interface. Each loads when words use it. */
import { schemeAddress } from '@velmora/shell/addresses';
import { INTERFACE_FONT_FACES, interfaceFontDisplay } from '../../../shared/interface-fonts.ts';

export function addInterfaceFonts(language: string): void {
  for (const { family, sha256, file, weight, style, unicodeRange } of INTERFACE_FONT_FACES) {
    const source = `url("${schemeAddress('vq-bundled', 'fonts', `${sha256}/${file}`)}")`;
    const display = interfaceFontDisplay(family, language);
    document.fonts.add(new FontFace(family, source, { weight, style, unicodeRange, display }));
  }
}
