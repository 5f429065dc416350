/*
 * Plays a small deck of three slides in a real page and looks at the layers which the player
 * leaves in the shadow root of its host. The state is moved on by the same functions that run a
 * show, and each new state is handed to the player with the time at which it was made. Layers
 * without the inert attribute count as shown, the others as waiting. The starting of sounds is
 * replaced by a record, so the tests can tell when a song began and how many layers showed then.
 * The last test swaps in a deck with a 3D layer and a replaced fetch.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ShowDeck, ShowSlide } from '../../shared/contracts/show-page.ts';
import { madeScene } from '../../shared/show/made-scene.ts';
import type { PlayedMedium } from '../../shared/show/played-media.ts';
import { beginShow, showAfter, type ShownShow } from '../../shared/show/running-show.ts';
import { scheduleSlides } from '../../shared/show/schedule-slides.ts';
import type { MoveCommand } from '../../shared/show/show-state.ts';
import { ShowPlayer } from './show-player.ts';
import { PAGE_SPACE } from './space-stills.ts';

const host = document.createElement('div');
// Has another shape than the slides, 4:3 against 16:9, so that room is left above and below them.
host.style.cssText = 'position:fixed;inset:0 auto auto 0;width:400px;height:300px';
let player: ShowPlayer;

const frame = { x: 0, y: 0, width: 100, height: 50 };
/**
 * It doesn't play by itself, so only the cue of a click can start it.
 */
const song: PlayedMedium = {
  kind: 'audio',
  objectId: 'song',
  src: 'song.wav',
  autoplay: false,
  loop: false,
  volume: 1,
};

/** A bar that a click moves while a song begins. */
async function slide(slideId: string, media: readonly PlayedMedium[] = []): Promise<ShowSlide> {
  // The click moves the bar by 100 within 0.2 seconds, and its cue for the song comes at 0.05,
  // while the bar is still on its way.
  const animationScene = await madeScene({
    objects: [
      { id: 'bar', type: 'shape', 'shape-type': 'rectangle', frame },
      { id: 'song', type: 'audio', frame: { x: 0, y: 0 }, file: 'media/song.wav' },
    ],
    steps: [
      {
        id: 'go',
        curves: { 'bar.translation': { keyframes: { a: { time: 0.2, value: { x: 100, y: 0 } } } } },
        cues: { c: { time: 0.05, type: 'play', object: 'song' } },
      },
    ],
  });
  const motion = { transition: { type: 'push', duration: 0.2 } } as const;
  return { slideId, heading: '', notes: [], media, motion, animationScene };
}

let deck: ShowDeck;
let shown: ShownShow;
const plays: string[] = [];

beforeEach(async () => {
  document.body.append(host);
  const slides = [await slide('one'), await slide('two', [song]), await slide('three')];
  const settings = { role: 'audience', width: 1600, height: 900 } as const;
  deck = { settings, style: '', slides, schedule: scheduleSlides(slides) };
  player = new ShowPlayer(host, deck, PAGE_SPACE);
  // Host and page share one clock here, so the times given to the player need no shift.
  shown = { state: beginShow({ slide: 0 }, { slides: deck.schedule }, performance.now()) };
  // The number of shown layers is read at the moment of the call: 2 would mean that the song began
  // during the transition.
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
    plays.push(`${this.dataset.vqAudio} on ${shownLayers().length}`);
  });
});

afterEach(() => {
  player.close();
  host.remove();
  plays.length = 0;
  vi.restoreAllMocks();
});

/**
 * Waiting layers are told from shown ones by the inert attribute alone.
 */
const layers = (name = '') => [...host.shadowRoot!.querySelectorAll<HTMLElement>(`.layer${name}`)];
const shownLayers = () => layers(':not([inert])');
const barOf = (layer: HTMLElement) => layer.querySelector<HTMLElement>('[data-vq-object=bar]')!;

/**
 * The state and the player get the same moment, and the state is kept for the next press. The
 * promise settles when the transition is over, though the step may still be moving.
 */
function press(type: MoveCommand): Promise<void> {
  const now = performance.now();
  shown = showAfter(shown, { type }, { slides: deck.schedule }, now);
  return player.apply(shown, now);
}

test('a slide pushes the other away, and its song begins with its click', async () => {
  await player.apply(shown, performance.now());
  expect(shownLayers()).toHaveLength(1);
  await press('next');
  await player.whenStill();
  expect(barOf(shownLayers()[0]!).dataset.vqFrame).toBe('100 0 100 50');

  await player.ready(1);
  // Not awaited yet: the first frame is painted before apply returns, so both layers can be looked
  // at in the middle of the push.
  const entered = press('next');
  const [from, to] = shownLayers();
  expect([from!.style.translate, to!.style.translate]).not.toContain('');
  expect(barOf(from!).dataset.vqFrame).toBe('100 0 100 50'); // as it was left
  await entered;
  expect(shownLayers()).toEqual([to]);
  expect(to!.style.translate).toBe('');
  // The transition is over, but the song belongs to the click and not to the slide.
  expect(plays).toEqual([]);

  await press('next');
  await player.whenStill();
  expect(plays).toEqual(['song on 1']);
});

test('the slide stands in the middle, and those around it wait unseen', async () => {
  await player.apply(shown, performance.now());
  const { x, y, width, height } = shownLayers()[0]!.getBoundingClientRect();
  // 1600 by 900 fits into 400 by 300 at a quarter, which gives 400 by 225. Half of the 75 pixels
  // left is 37.5, and the slide is expected at the whole pixel, 37.
  expect([x, y, width, height]).toEqual([0, 37, 400, 225]);
  // Only the second slide joins the first: there is none before slide 0, so the place before it is
  // slide 0 itself.
  await expect.poll(() => layers().length).toBe(2);
  expect(layers('[inert]')).toHaveLength(1);
});

test('the next slide is asked for when the shown one has its pictures', async () => {
  const applied = player.apply(shown, performance.now());
  const picture = document.createElement('img');
  let arrive = () => {};
  // The picture counts as missing until arrive is called.
  picture.decode = () => new Promise((settle) => (arrive = settle));
  shownLayers()[0]!.append(picture);
  await applied;
  // Long enough for a second layer to appear if the player didn't wait for the picture.
  await new Promise((settle) => setTimeout(settle, 200));
  expect(layers()).toHaveLength(1);
  arrive();
  await expect.poll(() => layers().length).toBe(2);
});

test('a layer whose film is still being made stands as its author saw it last', async () => {
  const sketch = new OffscreenCanvas(16, 9);
  sketch.getContext('2d')!.fillRect(0, 0, 16, 9);
  const picture = await sketch.convertToBlob({ type: 'image/webp' });
  const fetched = vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(picture));
  const rendition = { width: 16, height: 9, fps: 30, bitrate: 1 };
  const movies = {
    slide: 'space',
    animation: { steps: [] },
    states: [{ still: { kind: 'still', key: 'rest', rendition, frames: 1 } }],
    motions: [],
    stepMotions: [null],
    transitions: [],
  } as const;
  const animationScene = await madeScene({ objects: [{ id: 'ground', type: 'floor', position: { y: 100 } }] });
  const slides = [{ slideId: 'space', heading: '', notes: [], animationScene, movies }];
  // The player of the usual deck has to leave the host first. The new one takes over its variable,
  // so afterEach closes it as well.
  player.close();
  player = new ShowPlayer(
    host,
    { ...deck, slides, schedule: scheduleSlides(slides), pieces: [], spaces: 'kept' },
    PAGE_SPACE,
  );
  void player.ready(0);
  const covered = () => {
    const layer = layers()[0]?.querySelector<HTMLCanvasElement>('canvas.vq-scene-3d');
    // The opacity of a pixel in the middle: undefined while there is no canvas, 0 while it is
    // blank and 255 once the opaque picture is drawn.
    return layer?.getContext('2d')!.getImageData(8, 4, 1, 1).data[3];
  };
  await expect.poll(covered, { timeout: 20_000 }).toBe(255);
  // One request in all, for the kept picture: no film was asked for.
  expect(fetched.mock.calls).toEqual([[expect.stringMatching(/^kept\/[\da-f]{64}$/)]]);
});
