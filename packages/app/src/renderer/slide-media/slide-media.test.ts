/*
 * These tests drive the starter, the audio player, the element pool and the video view directly,
 * without the class that ties them together. Media elements are real and share one stage in the
 * document, while hosts and shows are small stand-alone objects that answer just what a test
 * needs. Sounds are built in memory, so no file has to be fetched.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { AudioObjectPlayer } from './audio-player.ts';
import { MediaElementPool } from './element-pool.ts';
import { PlaybackStarter } from './playback-starter.ts';
import type { MediaSample, SlideMedium } from './slide-medium.ts';
import { applyVideoView } from './video-view.ts';

const stage = document.createElement('div');
document.body.append(stage);
// The stage outlives each test, so its markup is cleared to keep one test's objects out of the
// next one's queries.
afterEach(() => stage.replaceChildren());

/**
 * The changes are spread last and win over the defaults. Without them nothing starts with its
 * slide.
 */
const medium = (kind: SlideMedium['kind'], objectId: string, changes: Partial<SlideMedium> = {}): SlideMedium => ({
  kind,
  objectId,
  src: silence(),
  autoplay: false,
  loop: false,
  volume: 0.5,
  ...changes,
});

/** A second of it, as a sound file. */
function silence(): string {
  // One byte for each sample: 8000 bytes after the 44 of the header, played at 8000 a second, last
  // one second.
  const [rate, header] = [8000, new DataView(new ArrayBuffer(44 + 8000))];
  const write = (at: number, word: string) => [...word].forEach((c, i) => header.setUint8(at + i, c.charCodeAt(0)));
  for (const [at, word] of [
    [0, 'RIFF'],
    [8, 'WAVE'],
    [12, 'fmt '],
    [36, 'data'],
  ] as const)
    write(at, word);
  for (const [at, number] of [
    [4, 36 + rate],
    [16, 16],
    [24, rate],
    [28, rate],
    [40, rate],
  ] as const)
    header.setUint32(at, number, true);
  for (const [at, number] of [
    [20, 1],
    [22, 1],
    [32, 1],
    [34, 8],
  ] as const)
    header.setUint16(at, number, true);
  return URL.createObjectURL(new Blob([header], { type: 'audio/wav' }));
}

it('waits for a press after the browser has refused to play', async () => {
  const media = document.createElement('audio');
  let plays = 0;
  // The first call fails with the one error name that the starter takes for a refusal. The second
  // sends the play event itself, since a replaced method sends none.
  media.play = async () => {
    plays += 1;
    if (plays === 1) throw new DOMException('', 'NotAllowedError');
    media.dispatchEvent(new Event('play'));
  };
  const starter = new PlaybackStarter(media, () => true);
  starter.start();
  // The refusal arrives after start() has returned, hence the polling.
  await expect.poll(() => starter.waiting).toBe(true);
  // The order inside the array matters: the first retry clears the block and plays again, so the
  // second finds nothing to retry and the count stays at 2.
  expect([starter.retry(), starter.waiting, starter.retry(), plays]).toEqual([true, false, false, 2]);
});

it('plays a sound only when its turn has come, and is back at its start for whoever looks at a moment', async () => {
  const media = document.createElement('video'); // muted ones play before anything was pressed
  media.muted = true;
  const host = {
    take: () => undefined,
    element: () => media,
    give: () => undefined,
    stands: () => false,
    entering: () => false,
    frame: () => null,
  };
  const player = new AudioObjectPlayer(medium('audio', 'bell', { mediaTrim: { start: 0.2 } }), stage, host);
  const sample = (changes: Partial<MediaSample>): void =>
    player.sample({ isRunning: true, cues: [], shows: () => true, volumeOf: () => undefined, ...changes });
  sample({});
  sample({ cues: [{ type: 'play', object: 'other' }] });
  expect(media.paused).toBe(true);
  sample({ cues: [{ type: 'play', object: 'bell' }] });
  expect([media.paused, media.volume]).toEqual([false, 0.5]);
  sample({ shows: () => false });
  expect(media.paused).toBe(true);
  // No new cue is given here: a sound that was paused for being hidden goes on once it is shown.
  sample({});
  expect(media.paused).toBe(false);
  sample({ isRunning: false });
  expect([media.paused, media.currentTime]).toEqual([true, 0.2]);
  player.close();
  expect(media.isConnected).toBe(false);
});

describe('the elements of a show', () => {
  const media = [[medium('video', 'a')], [medium('video', 'b'), medium('video', 'broken'), medium('audio', 'c')]];
  const shown = (current: number) => {
    stage.innerHTML =
      '<i data-vq-object="a"></i><i data-vq-object="b"></i><i data-vq-object="broken" data-vq-unplayable></i>';
    return { media, slideRoot: () => stage, current: () => current, next: () => 1 };
  };

  // The sound has no object on the stage and is read all the same, because only videos are looked
  // up there.
  it('read ahead for the next slide, unless their file is broken', () => {
    const pool = new MediaElementPool(shown(0));
    pool.readAhead();
    expect(['b', 'broken', 'c'].map((id) => pool.take(1, id)?.localName)).toEqual(['video', undefined, 'audio']);
  });

  it('go back without a trace', () => {
    const pool = new MediaElementPool(shown(0));
    const video = pool.element('video');
    video.src = silence();
    video.className = 'vq-present-video';
    pool.give(video);
    // Elements that were given back are handed out before new ones are made, so the very same
    // video returns, now without source and class.
    expect([video.getAttributeNames(), pool.element('video') === video]).toEqual([[], true]);
  });
});

it('shows of a mirrored video what its frame holds', () => {
  const video = document.createElement('video');
  const crop = { scale: 1, focalPoint: { x: 0.5, y: 0.5 } };
  const view = { frame: { width: 100, height: 100 }, scaleMode: 'fill', crop, flip: 'horizontal' } as const;
  // To fill the square, 400 by 200 is halved to 200 by 100. The frame then holds 200 by 200 of the
  // file, and the focal point in the middle puts half of the 200 left over, 100, on the left.
  applyVideoView(video, { width: 400, height: 200 }, view);
  expect(video.style.getPropertyValue('--vq-video-flip-x')).toBe('-1');
  expect(video.style.getPropertyValue('object-view-box')).toBe('xywh(100px 0px 200px 200px)');
});
