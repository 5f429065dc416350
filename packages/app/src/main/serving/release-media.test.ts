/*
 * Checks which requests become an address on the release host, and how much of the host's answer
 * gets back to the page. asked builds a request that would succeed, and each test changes only
 * what it is about. Fetchers handed in by the tests stand for the host.
 */
import type { ServedRequest } from '@velmora/shell/desktop-shell';
import { expect, test, vi } from 'vitest';
import { releaseMediaAddress, serveReleaseMedia } from './release-media.ts';

const BASE = 'https://releases.example';
const asked = (change: Partial<ServedRequest> = {}): ServedRequest => ({
  method: 'GET',
  key: 'media',
  path: '1.2.0/film.mp4',
  query: '',
  range: null,
  signal: new AbortController().signal,
  ...change,
});

// Each row breaks one condition. In '../secret.png' the file name would pass, but '..' is no
// version; 'a/film.mp4' leaves a third path part over.
test.each<Partial<ServedRequest>>([
  { key: 'other' },
  { path: '1.2.0/a/film.mp4' },
  { path: '../secret.png' },
  { path: '1.2.0/film.svg' },
  { query: 'to=elsewhere' },
])('no release has %o', (change) => {
  expect(releaseMediaAddress(asked(change), BASE)).toBe(null);
});

test('a part of a video is passed on with what says which part it is', async () => {
  const headers = { 'content-type': 'video/mp4', 'content-range': 'bytes 2-3/9', 'set-cookie': 'who=you' };
  const fetcher = vi.fn(async () => new Response('ab', { status: 206, headers }));
  const answer = await serveReleaseMedia(asked({ range: 'bytes=2-3' }), BASE, fetcher);
  // The match is partial: the request also carries accept-encoding.
  expect(fetcher.mock.calls).toMatchObject([
    ['https://releases.example/releases/1.2.0/film.mp4', { headers: { range: 'bytes=2-3' }, redirect: 'error' }],
  ]);
  expect(answer).toMatchObject({
    status: 206,
    headers: { 'content-type': 'video/mp4', 'content-range': 'bytes 2-3/9' },
  });
  expect(answer.headers).not.toHaveProperty('set-cookie');
  // The fetcher answers HEAD with a body too, so leaving it out is serveReleaseMedia's own doing.
  expect(await serveReleaseMedia(asked({ method: 'HEAD' }), BASE, fetcher)).not.toHaveProperty('body');
});

test('without an address, an answer or a straight way there is nothing to see', async () => {
  const refuses = async () => Promise.reject(new TypeError('redirected'));
  expect(await serveReleaseMedia(asked(), '')).toMatchObject({ status: 502 });
  expect(await serveReleaseMedia(asked(), BASE, refuses)).toMatchObject({ status: 502 });
});
