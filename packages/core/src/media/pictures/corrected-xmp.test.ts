/*
 * Checks that XMP facts are corrected by namespace rather than by prefix, and that text built to
 * provoke slow matching leaves the result right. Both tests compare whole packets, so anything
 * else that changed would show too.
 */
import { expect, test } from 'vitest';
import { correctedXmp } from './corrected-xmp.ts';

const packet = (facts: string, padding: string) =>
  `<rdf:Description xmlns:tiff="http://ns.adobe.com/tiff/1.0/" xmlns:t.2='http://ns.adobe.com/tiff/1.0/'
 xmlns:ps="http://ns.adobe.com/photoshop/1.0/" xmlns:other="http://example.com/"${facts}</rdf:Description>${padding}<?xpacket end="w"?>`;

test('facts are corrected under every name of their namespace, as attributes and as elements', () => {
  const source = packet(
    ` tiff:Orientation="6" t.2:ImageWidth = '4000' other:ImageWidth="4000" ps:ICCProfile="sRGB" ps:City="Ulm">` +
      '<t.2:Orientation>6</t.2:Orientation><tiff:ImageLength>3000</tiff:ImageLength><ps:ICCProfile>a</ps:ICCProfile>',
    ' '.repeat(2000),
  );
  // Rewritten attributes get double quotes but keep the blanks around their equals sign. A removed
  // attribute takes the blank before it along, and 2000 blanks of padding shrink to one line
  // break.
  const corrected = packet(
    ` tiff:Orientation="1" t.2:ImageWidth = "40" other:ImageWidth="4000" ps:City="Ulm">` +
      '<t.2:Orientation>1</t.2:Orientation><tiff:ImageLength>20</tiff:ImageLength>',
    '\n',
  );
  expect(correctedXmp(source, { width: 40, height: 20 }, true)).toBe(corrected);
});

test('a packet that is made to hold up its reader is read like any other', () => {
  const endless = 'xmlns:'.repeat(100_000) + '<tiff:ImageWidth '.repeat(100_000);
  const source = packet(` tiff:ImageWidth="4000">${endless}`, '\n');
  expect(correctedXmp(source, { width: 40, height: 20 }, true)).toBe(source.replace('4000', '40'));
});
