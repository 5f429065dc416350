/*
 * Follows a web video from its site's answer to the poster that a later run still has. The first
 * tests pass their own fetch, so nothing goes over the network: it answers the poster's address
 * with a picture and all others with the given answer. The last test replaces the cache with a map
 * and lets two poster stores share it.
 */
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { expect, test } from 'vitest';
import { fetchWebVideoFacts } from './web-video-facts.ts';
import { WebVideoPosters } from './web-video-posters.ts';

const video = { provider: 'vimeo', url: 'https://vimeo.com/1' } as const;
const picture = 'https://pictures.example/1.jpg';

/** A site that gives this answer, and pictures. */
const siteOf = (answer: unknown, poster: () => Response = () => new Response(new Uint8Array(TINY_PICTURES.jpeg))) => {
  const asked: string[] = [];
  const fetch = async (address: string | URL | Request) => {
    asked.push(String(address));
    // A string goes out as it is, so that a test can send something that isn't JSON.
    return address === picture ? poster() : new Response(typeof answer === 'string' ? answer : JSON.stringify(answer));
  };
  return { asked, fetch };
};

test('a video has the title and the picture that its site gives', async () => {
  // The tab and the line break are control characters: each becomes a space, and those at the ends
  // are trimmed.
  const { asked, fetch } = siteOf({ type: 'video', title: '\tLime trees\nin June ', thumbnail_url: picture });
  const facts = await fetchWebVideoFacts(video, fetch);
  expect(facts).toEqual({ title: 'Lime trees in June', poster: Buffer.from(TINY_PICTURES.jpeg) });
  expect(asked[0]).toBe('https://vimeo.com/api/oembed.json?url=https%3A%2F%2Fvimeo.com%2F1&format=json&maxwidth=960');
});

// Both ways to lose the poster: a refused request, and a body one byte over the limit of 16 MiB.
// Neither may cost the title.
test.each([
  ['no picture', () => new Response('', { status: 404 })],
  ['a picture that never ends', () => new Response(new Uint8Array((16 << 20) + 1))],
])('%s still leaves the title', async (_, poster) => {
  const site = siteOf({ type: 'video', title: 'Trees', thumbnail_url: picture }, poster);
  expect(await fetchWebVideoFacts(video, site.fetch)).toEqual({ title: 'Trees' });
});

// The first answer is readable but of another type, the second isn't JSON, and the third is one
// byte over the limit of 1 MiB, so it is given up before parsing.
test.each([
  [{ type: 'photo' }, 'This URL doesn’t lead to a video.'],
  ['<html>', 'VelMora couldn’t read the video’s title and preview image.'],
  [' '.repeat((1 << 20) + 1), 'VelMora couldn’t read the video’s title and preview image.'],
])('an answer that is no video is told', async (answer, sentence) => {
  await expect(fetchWebVideoFacts(video, siteOf(answer).fetch)).rejects.toThrow(sentence);
});

test('without a connection its author is told so', async () => {
  // A rejected fetch, unlike an answer with an error status, means that the site said nothing at
  // all.
  const offline = () => Promise.reject(new TypeError('fetch failed'));
  await expect(fetchWebVideoFacts(video, offline)).rejects.toThrow('Check the URL and your internet connection.');
});

test('a picture is there in the next run as well', async () => {
  const files = new Map<string, Uint8Array>();
  const cache = {
    read: async (key: string) => (files.has(key) ? { bytes: files.get(key)!, earlier: true } : null),
    write: async (key: string, _: string, bytes: Uint8Array) => Boolean(files.set(key, bytes)),
  };
  await new WebVideoPosters(cache).keep(video.url, TINY_PICTURES.jpeg);
  // Knows nothing in memory yet, so whatever it finds must come from the shared map.
  const later = new WebVideoPosters(cache);
  // The first peek has nothing and starts the read; the promise resolves only through the
  // callback, so a missing call would let the test time out.
  await new Promise<void>((arrived) => expect(later.peek(video.url, arrived)).toBeUndefined());
  expect(later.peek(video.url, () => undefined)?.size).toEqual({ width: 40, height: 20 });
  // Nothing was kept for this address, so the answer is null and no error.
  expect(await later.get('https://vimeo.com/2')).toBeNull();
});
