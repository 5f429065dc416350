/*
 * Checks that updates are applied as a whole or refused, and in which order letters stand that two
 * copies insert at one place. Updates pass between documents as bytes through
 * `applyCheckedUpdate`, as they would between members.
 */
import { expect, test } from 'vitest';
import {
  applyCheckedUpdate,
  copySharedDocument,
  encodeDocument,
  encodeStateVector,
  newSharedDocument,
  SharedText,
  writeInHost,
  writeInPage,
} from './crdt.ts';

test('a damaged update comes in whole or not at all', () => {
  const first = newSharedDocument(false);
  first.clientID = 5;
  const words = new SharedText('some words');
  first.getMap('slides').set('words', words);
  const known = encodeDocument(first);
  // Taken before the edits below, so that `update` holds only what comes after `known`.
  const vector = encodeStateVector(first);
  words.applyDelta([{ retain: 2 }, { insert: 'new', attributes: { bold: true } }, { delete: 3 }]);
  first.getMap('slides').set('other', new SharedText('others'));
  const update = encodeDocument(first, vector);

  let refusals = 0;
  // Five values are tried for each byte, the last two with its lowest or highest bit flipped. Some
  // equal the byte that was there or give another sound update, so not every try is refused.
  const damages = Array.from(update).flatMap((byte, at) =>
    [0, 1, 5, byte ^ 1, byte ^ 0x80].map((put) => ({ at, put })),
  );
  for (const { at, put } of damages) {
    const doc = newSharedDocument(false);
    applyCheckedUpdate(doc, known, 'start');
    try {
      applyCheckedUpdate(doc, update.with(at, put), 'other');
    } catch {
      refusals++;
      expect(encodeDocument(doc), `byte ${at} as ${put}`).toEqual(known);
    }
  }
  expect(refusals).toBeGreaterThan(100);
});

test('a value that no file could hold is refused', () => {
  const doc = newSharedDocument();
  let value: unknown = 1;
  for (let depth = 0; depth < 1000; depth++) value = [value];
  doc.getMap('settings').set('deep', value);
  expect(() => applyCheckedUpdate(newSharedDocument(), encodeDocument(doc), 'other')).toThrow();
});

test('a letter that is typed stays with its word while the host writes behind that', () => {
  // Writer ids are drawn at random, so a wrong order could still come out right by chance in a
  // single round.
  for (let times = 0; times < 10; times++) {
    const host = newSharedDocument();
    writeInHost(host);
    host.getText('words').insert(0, 'wor');
    const page = copySharedDocument(host);
    writeInPage(page);
    host.getText('words').insert(3, ' of others');
    page.getText('words').insert(3, 'd');
    applyCheckedUpdate(host, encodeDocument(page), 'page');
    expect(String(host.getText('words'))).toBe('word of others');
  }
});
