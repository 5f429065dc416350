import { mkdtemp, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { setUnexpectedErrorSink } from '@velmora/core/messages/caught-errors';
import { afterAll, expect, onTestFinished, test } from 'vitest';
import { RESET } from '../../../../../../tests/ai-stand-in/maker.ts';
import { startAiStandIn } from '../../../../../../tests/ai-stand-in/server.ts';
import { finishedPicture } from './finish-picture.ts';
import { originalForProvider, Originals } from './originals.ts';
import type { PictureRequest } from './picture-request.ts';
import { renderImage } from './render-image.ts';

const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

const base64 = (bytes: Uint8Array) => Buffer.from(bytes).toString('base64');
/**
 * Also the expected value further down: Google gets this very object as `inlineData`, and
 * `originalForProvider` has to produce its equal.
 */
const sourceImage = { mimeType: 'image/jpeg', data: base64(TINY_PICTURES.jpeg) };
const asked: PictureRequest = {
  model: { provider: 'openai', model: 'gpt-image-2.5-flare' },
  prompt: 'A lighthouse',
  aspectRatio: '21:9',
  transparent: false,
  size: '2048',
};
/**
 * Spread over the defaults, this replaces the size together with the model, since the two
 * providers write sizes differently: `2K` here, `2048` for OpenAI.
 */
const GOOGLE = { model: { provider: 'google', model: 'gemini-3-pro-image' }, size: '2K' } as const;

const made = (request: Partial<PictureRequest> = {}) => {
  const whole = { ...asked, ...request };
  const service = whole.model.provider as 'openai' | 'google';
  return renderImage(whole, { key: standIn.keys[service], hosts: standIn.hosts });
};
const inline = (mimeType: string, bytes: Uint8Array) => ({ inlineData: { mimeType, data: base64(bytes) } });
/**
 * One candidate in the nesting that `googleContent` unpacks: candidates, then content, then parts.
 */
const content = (...parts: readonly object[]) => ({ body: { candidates: [{ content: { parts } }] } });

test('both providers are asked in their own way, and their pictures come back as they sent them', async () => {
  standIn.answer('openai', { body: { data: [{ b64_json: base64(TINY_PICTURES.png) }] } });
  expect(await made()).toEqual(Buffer.from(TINY_PICTURES.png));
  // 2048 × 9 / 21 is about 878, yet 880 is asked for: the size sent only comes near 21:9.
  expect(standIn.asked.at(-1)!.body).toMatchObject({ size: '2048x880', quality: 'auto', background: 'opaque' });

  standIn.answer('openai', { body: { data: [{ b64_json: base64(TINY_PICTURES.png) }] } });
  await made({ sourceImage });
  // Latin-1 turns each byte into one character, so the form can be searched as text although it
  // holds a binary picture.
  const form = Buffer.from(standIn.asked.at(-1)!.bytes).toString('latin1');
  expect(form).toContain('name="image[]"; filename="source.jpg"\r\nContent-Type: image/jpeg');

  // The text part stands before the picture, so taking simply the first part would fail here.
  standIn.answer('google', content({ text: 'Here it is' }, inline('image/jpeg', TINY_PICTURES.jpeg)));
  expect(await made({ ...GOOGLE, sourceImage })).toEqual(Buffer.from(TINY_PICTURES.jpeg));
  expect(standIn.asked.at(-1)!.body).toMatchObject({
    contents: [{ parts: [{ inlineData: sourceImage }, { text: 'A lighthouse' }] }],
    generationConfig: { imageConfig: { aspectRatio: '21:9', imageSize: '2K' } },
  });
});

// Each row is an answer and a piece of the sentence it must lead to. A body with `RESET` breaks
// off after the request arrived, hence the warning about cost. The 503 invites an immediate repeat
// with `retry-after: 0`, which must not happen. The 429 carries `insufficient_quota`, so it has to
// be told as a billing problem and not as too many requests. The TIFF row holds PNG bytes: the
// declared type decides.
test.each([
  ['openai', { body: { data: [] } }, 'OpenAI sent back no image. Try again.'],
  ['openai', { body: [RESET] }, 'You may be charged for it all the same.'],
  ['openai', { body: ['{"data": [{"b64_json": "iVBO', RESET] }, 'You may be charged for it all the same.'],
  ['openai', { status: 503, headers: { 'retry-after': '0' }, body: {} }, 'OpenAI is overloaded.'],
  [
    'openai',
    { status: 429, body: { error: { type: 'insufficient_quota', message: '' } } },
    'OpenAI refused the request because of a billing problem',
  ],
  ['google', content({ text: 'No' }), 'Google Gemini sent back no image. Try again.'],
  ['google', content(inline('image/tiff', TINY_PICTURES.png)), 'a format VelMora can’t use (TIFF)'],
] as const)('%s is asked once, whatever comes: %j', async (service, answer, sentence) => {
  // Earlier tests have left their requests in the list, so only the growth counts.
  const before = standIn.asked.length;
  standIn.answer(service, answer);
  await expect(made(service === 'google' ? GOOGLE : {})).rejects.toThrow(sentence);
  expect(standIn.asked.length - before).toBe(1);
});

test('an answer that never ends is left before it holds up the host', async () => {
  // 200 pieces of 1 MiB exceed `LONGEST_ANSWER`, which is 128 MiB. Blanks are allowed before JSON,
  // so nothing but the length gives a reason to stop.
  standIn.answer('openai', { body: Array.from({ length: 200 }, () => ' '.repeat(2 ** 20)) });
  await expect(made({})).rejects.toThrow('You may be charged for it all the same.');
  // The error alone wouldn't show that the connection was given up, so the test also waits for the
  // server's side of it.
  await standIn.asked.at(-1)!.left;
});

test('what can’t be finished is kept as it came, and what is no picture fails', async () => {
  // The worker's failure is expected here and needn't be printed. The sink outlives this test, so
  // one that prints is set afterwards, even if an expectation fails.
  setUnexpectedErrorSink(() => undefined);
  onTestFinished(() => setUnexpectedErrorSink((error) => console.error(error)));
  const worker = { ask: () => Promise.reject(new Error('damaged')) };
  const finished = (bytes: Uint8Array) => finishedPicture(bytes, '1:1', { hiddenPages: undefined, worker });
  expect(await finished(TINY_PICTURES.png)).toEqual({ bytes: TINY_PICTURES.png, extension: 'png', isWhole: false });
  expect(await finished(TINY_PICTURES.jpeg)).toMatchObject({ extension: 'jpg', isWhole: false });
  await expect(finished(new TextEncoder().encode('<html>'))).rejects.toThrow('sent back a damaged image');
});

test('an original is read once, until its file changes', async () => {
  const root = await mkdtemp(join(tmpdir(), 'velmora-originals-'));
  onTestFinished(() => rm(root, { recursive: true }));
  const file = join(root, 'sea.png');
  await writeFile(file, TINY_PICTURES.png);
  // A time far in the past makes sure that the next write changes it; two quick writes could
  // otherwise bear the same one.
  await utimes(file, 1, 1);
  const originals = new Originals();
  const digest = await originals.digest(root, 'sea.png');
  expect(await originals.read(root, 'sea.png', digest)).toMatchObject({ sha256: digest });
  await writeFile(file, TINY_PICTURES.jpeg);
  expect(await originals.digest(root, 'sea.png')).not.toBe(digest);
  await expect(originals.read(root, 'sea.png', digest)).rejects.toThrow('The original image changed.');
  // One byte more than 20 MB, counted in decimal: 20,000,000 would still be within the limit.
  await writeFile(file, new Uint8Array(20_000_001));
  await expect(originals.digest(root, 'sea.png')).rejects.toThrow('The limit is 20 MB.');
  await rm(file);
  await expect(originals.digest(root, 'sea.png')).rejects.toThrow('Image “sea.png” is missing.');

  // An empty object is enough because a JPEG needs nothing from it. The path ends in `.png`, yet
  // `image/jpeg` is expected: the bytes tell the type, not the name.
  const noPages = {} as Parameters<typeof originalForProvider>[2];
  expect(await originalForProvider(TINY_PICTURES.jpeg, 'media/sea.png', noPages)).toEqual(sourceImage);
});
