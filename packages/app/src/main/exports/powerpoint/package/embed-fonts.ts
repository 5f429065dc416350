/** The fonts that travel in the file, so that its words look the same on computers without them. */
import { embeddedOpenType } from '@velmora/core/media/fonts/embedded-opentype';
import type { CarriedFont } from '../text/font-faces.ts';
import { FACES } from '../text/typefaces.ts';
import { element, type PackedFile, type XmlElement } from './elements.ts';

/** Nothing without fonts. */
export function embeddedFontList(fonts: readonly CarriedFont[]): XmlElement | undefined {
  let count = 0;
  const fileOf = (font: Uint8Array): PackedFile => ({
    path: `ppt/fonts/font${(count += 1)}.fntdata`,
    contentType: 'application/x-fontdata',
    content: embeddedOpenType(font, { scrambled: false }),
  });
  const listed = fonts.map(({ typeface, faces }) => {
    const files = FACES.flatMap((face) => {
      const font = faces[face];
      return font ? [element(`p:${face}`, { 'r:id': { type: 'font', file: fileOf(font) } })] : [];
    });
    return element('p:embeddedFont', {}, element('p:font', { typeface }), files);
  });
  return listed.length > 0 ? element('p:embeddedFontLst', {}, listed) : undefined;
}
