/*
 * Compares the digests with Node's own SHA-256, and checks that the lengths written before the
 * parts keep lists apart.
 */
import { createHash } from 'node:crypto';
import { expect, test } from 'vitest';
import { domainHash, isSha256Hex, sha256 } from './digests.ts';

test('digests are those of the standard', () => {
  for (const content of ['', 'abc', 'é'.repeat(1000), Uint8Array.of(0, 255)]) {
    const standard = createHash('sha256').update(content).digest('hex');
    expect(sha256(content)).toBe(standard);
    expect(isSha256Hex(standard)).toBe(true);
    expect(isSha256Hex(standard.toUpperCase())).toBe(false);
  }
});

test('no two lists of parts, and no two domains, share a digest', () => {
  // Domain a with b and c hashes 1:a1:b1:c, and with bc it hashes 1:a2:bc; without lengths both
  // would be abc.
  const lists: [string, string[]][] = [
    ['a', ['b', 'c']],
    ['a', ['bc']],
    ['a', ['bc', '']],
    ['a', ['b', '1:c']],
    ['a', ['b1:c']],
    ['ab', ['c']],
    ['b', ['b', 'c']],
  ];
  expect(new Set(lists.map(([domain, parts]) => domainHash(domain, parts))).size).toBe(lists.length);
  // A text and its UTF-8 bytes count alike.
  expect(domainHash('a', [new TextEncoder().encode('é')])).toBe(domainHash('a', ['é']));
});
