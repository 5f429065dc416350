/*
 * Checks which drawings withSvgNamespaces mends, and that it gives undefined for the others.
 */
import { expect, test } from 'vitest';
import { withSvgNamespaces } from './svg-namespaces.ts';

const mended = (text: string) => {
  const bytes = withSvgNamespaces(new TextEncoder().encode(text));
  return bytes && new TextDecoder().decode(bytes);
};

test('a drawing from the source of a web page gets the namespaces that a file needs', () => {
  // Missing prefixes are declared right after the root's name, in the order of their first use:
  // none, xlink, sketch.
  expect(mended('<!-- logo --><svg viewBox="0 0 9 9"><use xlink:href="#a" sketch:type="x"/>a&nbsp;b</svg>')).toBe(
    '<!-- logo --><svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" xmlns:sketch="urn:sketch" viewBox="0 0 9 9"><use xlink:href="#a" sketch:type="x"/>a&#160;b</svg>',
  );
});

// The last one lacks a namespace too, but its unclosed path makes the parsing throw.
test.each([
  '<svg xmlns="http://www.w3.org/2000/svg" xml:space="preserve"><g xmlns:x="http://x/" x:y="1"/></svg>',
  '<s:svg xmlns:s="http://www.w3.org/2000/svg"><s:path/></s:svg>',
  '<svg><path></svg>',
])('%s stays as it is', (text) => {
  expect(mended(text)).toBeUndefined();
});
