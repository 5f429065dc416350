/*
 * Pins down which addresses are read as a video and how they are spelled afterwards. One table
 * pairs an address with its page and player links and feeds both back in, a second lists values
 * that must give nothing, and a third tries the reading of durations alone.
 */
import { expect, test } from 'vitest';
import { parseWebVideoUrl, readLinkDuration } from './web-video-links.ts';

/**
 * Exactly 11 characters, with an underscore and a hyphen among them; one more, as in `${WATCH}0`,
 * and the id is refused.
 */
const ID = 'aB3_-678901';
const WATCH = `https://www.youtube.com/watch?v=${ID}`;
const EMBED = `https://www.youtube.com/embed/${ID}`;
const PRIVATE = `https://www.youtube-nocookie.com/embed/${ID}`;

// In the shorts row `t=1m30s` and `start=90` both come to 90 seconds, so they count as one time.
test.each([
  [` https://youtu.be/${ID}?si=x\n`, WATCH, EMBED],
  [`https://m.youtube.com/watch?t=90&v=${ID}`, `${WATCH}&t=90`, `${EMBED}?start=90`],
  [`https://youtube.com/shorts/${ID}/?t=1m30s&start=90`, `${WATCH}&t=90`, `${EMBED}?start=90`],
  [`https://youtube-nocookie.com/embed/${ID}?start=5`, `${PRIVATE}?start=5`, `${PRIVATE}?start=5`],
  ['https://vimeo.com/123456', 'https://vimeo.com/123456', 'https://player.vimeo.com/video/123456'],
  ['https://vimeo.com/12/aB3', 'https://vimeo.com/12/aB3', 'https://player.vimeo.com/video/12?h=aB3'],
  [
    'https://player.vimeo.com/video/12?h=a1#t=30',
    'https://vimeo.com/12/a1#t=30s',
    'https://player.vimeo.com/video/12?h=a1#t=30s',
  ],
])('%o is read, and its canonical link gives the same again', (text, url, embedUrl) => {
  const link = parseWebVideoUrl(text);
  expect(link).toMatchObject({ url, embedUrl });
  // `toEqual` compares provider and id as well, not just the two addresses.
  expect(parseWebVideoUrl(url)).toEqual(link);
  expect(parseWebVideoUrl(embedUrl)).toEqual(link);
});

test.each([
  `${WATCH}0`,
  `${WATCH}&t=1&t=1`,
  `${WATCH}&t=1&start=2`,
  `${WATCH}&t=soon`,
  WATCH.replace('https', 'http'),
  WATCH.replace('.com', '.com:8443'),
  WATCH.replace('www', 'me@www'),
  WATCH.replace('/watch', '\\watch'),
  WATCH.replace('/watch', '/wat\nch'),
  WATCH.replace('youtube.com', 'youtube.com.example.org'),
  PRIVATE.replace('embed', 'shorts'),
  `https://www.youtube-nocookie.com/watch?v=${ID}`,
  'https://vimeo.com/0123',
  'https://vimeo.com/12/a1?h=b2',
  'https://vimeo.com/12?h=',
  'https://player.vimeo.com/12',
  'https://vimeo.com/12#t=1&t=2',
  'constructor',
  12,
])('%o is no video', (value) => {
  expect(parseWebVideoUrl(value)).toBeUndefined();
});

// `1h2m3s` is 3600 + 120 + 3 = 3723. The last text is 2^53, one past the largest safe integer.
test.each([
  ['', 0],
  ['90', 90],
  ['5m', 300],
  ['1h2m3s', 3723],
  ['2m1h', undefined],
  ['1H', undefined],
  ['1m30', undefined],
  ['1.5', undefined],
  ['9007199254740992', undefined],
])('%o lasts %o seconds', (text, seconds) => {
  expect(readLinkDuration(text)).toBe(seconds);
});
