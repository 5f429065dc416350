/*
 * Feeds link texts to linkDestination and compares the whole result, for accepted slide and
 * external links as well as for refusals.
 */
import { expect, test } from 'vitest';
import { linkDestination } from './link-reader.ts';

// URL parsing drops tabs, so the row with a tab shows that gaps are refused first:
// link.destination, not link.protocol.
test.each([
  ['slide:intro', { kind: 'slide', slideId: 'intro' }],
  ['slide:', 'link.slide-id'],
  ['https://example.org/a?b#c', { kind: 'external', href: 'https://example.org/a?b#c' }],
  ['https:example.org', 'link.webpage'],
  ['https:\\\\example.org', 'link.webpage'],
  ['tel:+49123', { kind: 'external', href: 'tel:+49123' }],
  ['mailto:', 'link.contact'],
  ['javascript:alert(1)', 'link.protocol'],
  ['java\tscript:alert(1)', 'link.destination'],
  ['example.org', 'link.scheme'],
  ['https://', 'link.url'],
])('%s', (text, read) => {
  // A bare string in the table is a refusal reason and is wrapped here.
  expect(linkDestination(text)).toEqual(typeof read === 'string' ? { kind: 'invalid', reason: read } : read);
});
