/*
 * Checks what address a typed link leads to, and that taking this address apart for the editor and
 * joining it again changes nothing.
 */
import { expect, test } from 'vitest';
import { type LinkKind, linkTarget, typedLink } from './link-targets.ts';

test.each<[LinkKind, string, string | null]>([
  ['webpage', ' example.org/a ', 'https://example.org/a'],
  ['webpage', 'http://example.org', 'http://example.org'],
  ['webpage', 'localhost:8080', 'https://localhost:8080'],
  ['webpage', 'javascript:alert(1)', 'javascript:alert(1)'], // told as it is, so that it can be refused
  ['email', 'mailto:mira@example.org', 'mailto:mira@example.org'],
  ['phone', '+49 (30) 1234', 'tel:+49301234'],
  ['slide', '', null],
])('a link to a %s typed as "%s" leads to %s', (kind, typed, target) => {
  expect(linkTarget({ kind, typed })).toBe(target);
  if (target?.startsWith('javascript')) return;
  // Null becomes undefined, so the default '' applies: it is shown as an empty webpage, which
  // leads to null again.
  const shown = typedLink(target ?? undefined);
  expect(linkTarget(shown)).toBe(target);
});
