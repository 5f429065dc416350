/*
 * Follows a still from a time in a film to the finished PNG, and then the queue in which stills
 * wait. The first tables give made-up probe answers to the planning functions, so they need no
 * media program. The tests with real films run ffprobe and ffmpeg on a small film made beforehand
 * and on one of the gallery, and are skipped when the tools aren't found. The last test steers the
 * queue and its gate by hand, with promises that end when it says so.
 */
import { execFileSync } from 'node:child_process';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { inflateSync } from 'node:zlib';
import { pngChunks, pngStoredSize } from '@velmora/core/media/pictures/headers/png';
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { findMediaTools } from '../../media-tools/run-tool.ts';
import { RestGate } from '../../rest-gate.ts';
import { decodeFrameToPixels, framePlan, probeAndDecodeFrame } from './decode-frame.ts';
import { framePng } from './frame-png.ts';
import { planFrameSeek } from './frame-seek.ts';
import { VideoStills } from './video-stills.ts';
import { StillWorkQueue } from './work-queue.ts';

/**
 * Flags are written as ffprobe does: K marks a key frame and D a packet whose frame is dropped. A
 * packet without flags here is neither.
 */
const packets = (...list: readonly [pts: number, flags?: string][]) => ({
  packets: list.map(([pts, flags = '__']) => ({ pts, flags })),
});
const hundredths = (pts: number) => pts / 100;

// The seek lies halfway between the wanted frame and the one before it, so that rounding can't
// reach a neighbour. At 0.1 the frame of 0.08 is still seen, as the next comes at 0.12; halfway
// from 0.04 is 0.06, and the key frame at 0 is two frames back. When the file starts at 1.0, the
// middle of 1.00 and 1.04 becomes 0.02, since a seek counts from the start.
test.each([
  ['the frame that is seen', packets([0, 'K_'], [4], [8], [12]), 0.1, false, { seek: 0.06, before: 2 }],
  ['the first frame without seeking', packets([0, 'K_'], [4]), 0.03, false, { seek: 0, before: 0 }],
  ['nothing before what was read', packets([400, 'K_'], [404]), 4.01, true, null],
  [
    'packets in the order in which they are shown',
    packets([0, 'K_'], [8], [4], [12, 'KD']),
    0.09,
    false,
    { seek: 0.06, before: 2 },
  ],
  [
    'a start that isn’t zero',
    { ...packets([100, 'K_'], [104]), format: { start_time: '1.0' } },
    1.04,
    false,
    { seek: 0.02, before: 1 },
  ],
  ['no frame in sound', packets(), 0, false, null],
])('finds %s', (_, probed, time, isPart, expected) => {
  const found = planFrameSeek(probed, hundredths, time, isPart);
  // Halves and differences of such fractions aren't exact, so the seek is compared in whole
  // milliseconds.
  expect(found && { ...found, seek: Math.round(found.seek * 1000) / 1000 }).toEqual(expected);
});

test('a film that was held upright is as high as it is seen, with square pixels', () => {
  const stream = {
    width: 720,
    height: 576,
    sample_aspect_ratio: '16:15',
    time_base: '1/100',
    side_data_list: [{ rotation: -90 }],
  };
  // 720 times 16/15 is 768. The size stays that of the picture lying down, although one turn is
  // found: framePng swaps the sides later.
  const plan = framePlan({ streams: [stream], ...packets([0, 'K_']) }, 0, false);
  expect(plan).toMatchObject({ decoded: { width: 768, height: 576 }, turns: 1 });
});

// 720 rows are just enough for bt709 when no matrix is named, 576 are not, and a named matrix wins
// even at 1080.
test.each([
  [{ height: 720 }, 'bt709'],
  [{ height: 576 }, undefined],
  [{ height: 1080, color_space: 'smpte170m' }, 'smpte170m'],
])('the colours of %o are read as browsers play them', (stream, matrix) => {
  const plan = framePlan({ streams: [{ width: 1000, ...stream }], ...packets([0, 'K_']) }, 0, false);
  expect(plan?.matrix).toBe(matrix);
});

const tools = findMediaTools();

describe.skipIf(!tools)('with real films', () => {
  const never = new AbortController().signal;
  let place = '';
  // A function, because place is still empty when the tests are declared and is filled only in
  // beforeAll.
  const film = () => join(place, 'film.mp4');
  beforeAll(async () => {
    place = await mkdtemp(join(tmpdir(), 'velmora-stills-'));
    // Two seconds of red, then two of blue; left is black.
    const halves = ['red', 'blue'].map((color) => `color=${color}:s=64x32:d=2:r=10,drawbox=w=32:color=black:t=fill`);
    const filter = `${halves[0]}[a];${halves[1]}[b];[a][b]concat`;
    // At ten frames a second the film has 40 frames, and -g 40 lets key frames lie that far apart.
    // A seek may therefore have to decode many frames before the one it wants.
    execFileSync(tools!.ffmpeg, ['-v', 'error', '-filter_complex', filter, '-g', '40', '-pix_fmt', 'yuv420p', film()]);
  });
  afterAll(() => rm(place, { recursive: true }));

  // 99 seconds lie far behind the end of the film, where its last frame is expected.
  test.each([
    [0.5, 0, 'red'],
    [2.3, 0, 'blue'],
    [99, 1, 'blue'],
  ])('the picture at %s seconds, turned %s times, is half %s', async (time, turns, color) => {
    const { frame } = await probeAndDecodeFrame(tools!, film(), time, never);
    // The film has no rotation of its own, so the turn is put into the plan by hand.
    const png = await framePng({ ...frame!, plan: { ...frame!.plan, turns } });
    const size = turns === 0 ? { width: 64, height: 32 } : { width: 32, height: 64 };
    expect(pngStoredSize(png)).toEqual(size);
    // The IDAT chunks are pieces of one compressed stream and can only be inflated when joined in
    // order.
    const rows = inflateSync(
      Buffer.concat(
        pngChunks(png)
          .filter(({ type }) => type === 'IDAT')
          .map(({ data }) => data),
      ),
    );
    const at = (x: number, y: number) => {
      let [red, blue] = [0, 0];
      for (let place = 0; place <= x; place += 1) {
        // Each byte is the difference to the pixel on its left, so a colour is the sum from the
        // start of the row, modulo 256. A row of 64 pixels has 257 bytes with its filter byte
        // first: pixel 8 of row 8 begins at 8 * 257 + 1 + 32 = 2089.
        const byte = y * (size.width * 4 + 1) + 1 + place * 4;
        [red, blue] = [(red + rows[byte]!) & 255, (blue + rows[byte + 2]!) & 255];
      }
      // Video coding doesn't keep colours exactly, so anything above 200 will do.
      return red > 200 ? 'red' : blue > 200 ? 'blue' : 'black';
    };
    // Turned to the right, what was left is on top.
    const [dark, bright] = turns === 0 ? [at(8, 8), at(56, 24)] : [at(24, 8), at(8, 56)];
    expect([dark, bright]).toEqual(['black', color]);
  });

  test('a playlist that calls itself a film opens no other file', async () => {
    const list = join(place, 'clip.mp4');
    await writeFile(list, "ffconcat version 1.0\nfile 'film.mp4'\n");
    // FFmpeg goes by the content and not by the name, so it takes this text for a list. The word
    // in the message shows that the guard refused it, and not some other error.
    await expect(probeAndDecodeFrame(tools!, list, 0, never)).rejects.toThrow('whitelist');
  });

  test('more or fewer pixels than a frame has are no frame', async () => {
    const words = ['-v', 'error', '-i', film(), '-frames:v', '1', '-f', 'rawvideo', '-pix_fmt', 'rgba', 'pipe:1'];
    const bytes = 64 * 32 * 4;
    const read = async (count: number) => (await decodeFrameToPixels(tools!.ffmpeg, words, count, never))?.length;
    // The frame has 8192 bytes. With room for 8191 the program is stopped, with room for 8193 it
    // ends too early; both give null, which reads as undefined here.
    expect([await read(bytes), await read(bytes - 1), await read(bytes + 1)]).toEqual([bytes, undefined, undefined]);
  });

  test('a film that was moved before it was read gets its picture where it is found again', async () => {
    const report = vi.fn();
    // The cache never has anything and the queue runs work at once, so each get has to go to the
    // film itself.
    const stills = new VideoStills({
      tools,
      cache: { read: async () => null, write: async () => true },
      queue: { take: (run) => run(never), reconsider: () => undefined },
      report,
    });
    const movie = (absolutePath: string) => ({ absolutePath, fingerprint: 'film' });
    // Both paths carry the same fingerprint: the null for the missing file must not be kept as the
    // answer for this film, nor be reported.
    expect(await stills.get(movie(join(place, 'before.mp4')), 0)).toBe(null);
    expect(await stills.get(movie(film()), 0)).toMatchObject({ size: { width: 64, height: 32 } });
    expect(report).not.toHaveBeenCalled();
  });

  test('a film of the gallery has a picture', async () => {
    const gallery = resolve(import.meta.dirname, '../../../../../../fixtures/gallery/media/film.webm');
    const { frame } = await probeAndDecodeFrame(tools!, gallery, 0, never);
    expect(frame?.plan.codec).toMatch(/^vp/);
  });
});

test('while a show runs only outputs get their stills, and what was stopped begins anew in its old place', async () => {
  const gate = new RestGate();
  const queue = new StillWorkQueue(1, gate);
  const begun: string[] = [];
  const ends = new Map<string, () => void>();
  // Work that ends only when its entry in ends is called or its signal aborts. Each start adds the
  // name to begun, so work that runs twice stands there twice.
  const take = (name: string, isOutput = false) =>
    queue.take(
      (signal) =>
        new Promise<string>((settle, fail) => {
          begun.push(name);
          ends.set(name, () => settle(name));
          signal.addEventListener('abort', () => fail(signal.reason as Error));
        }),
      () => isOutput,
    );
  const [first, second] = [take('first'), take('second')];
  gate.showing(true);
  const output = take('output', true);
  // The show has stopped the first still, which makes room for the output.
  await expect.poll(() => begun).toEqual(['first', 'output']);
  ends.get('output')!();
  await output;
  // The place is free again, yet neither of the others may begin while the show runs.
  expect(begun).toEqual(['first', 'output']);
  gate.showing(false);
  await expect.poll(() => begun).toEqual(['first', 'output', 'first']);
  // The first still was started anew, so ends now holds the settle of its second run; that of the
  // stopped run would do nothing.
  ends.get('first')!();
  await first;
  await expect.poll(() => begun.at(-1)).toBe('second');
  ends.get('second')!();
  expect(await second).toBe('second');
});
