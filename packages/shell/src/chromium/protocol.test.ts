/*
 * Plays the browser through a stream of JSON messages, each ended by a null character, and checks
 * how pending calls and sessions end.
 */
import { PassThrough } from 'node:stream';
import { expect, test } from 'vitest';
import { Protocol } from './protocol.ts';

test('what a page was asked fails when it crashes, closes or loses its browser', async () => {
  const fromBrowser = new PassThrough();
  const tell = (message: object) => fromBrowser.write(`${JSON.stringify(message)}\0`);
  const protocol = new Protocol(new PassThrough(), fromBrowser);
  const [first, second] = [protocol.open('1'), protocol.open('2')];
  const ends: unknown[] = [];
  for (const session of [first, second]) session.on('end', (reason) => ends.push([session.id, reason]));
  const asked = () => expect(first.send('Page.enable')).rejects.toThrow('The page is gone.');

  const crashed = asked();
  tell({ method: 'Inspector.targetCrashed', params: {}, sessionId: '1' });
  await crashed;
  const closed = asked();
  tell({ method: 'Target.detachedFromTarget', params: { sessionId: '1' } });
  await closed;
  // Nothing is told here: the session has ended, so a new call fails by itself.
  await asked();
  const lost = expect(second.send('Page.enable')).rejects.toThrow('The browser is gone.');
  fromBrowser.destroy();
  await lost;
  // A crash fails the pending call but ends no session, so '1' is listed once, for its detaching.
  expect(ends).toEqual([
    ['1', 'closed'],
    ['2', 'browser-gone'],
  ]);
});
