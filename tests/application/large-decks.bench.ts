/** What an author feels of a large presentation: each figure should be the same with 500 slides as with ten. */
import { setTimeout as wait } from 'node:timers/promises';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { build, type MeasuredDeck, openMeasured, openRested } from './measured-deck.ts';

/**
 * Shared by the benchmarks that grow the number of slides. Those that grow the number of objects
 * keep to ten slides and name their own sizes.
 */
const SLIDES = { sizes: [10, 500], unit: 'slides' };

/** In the page: an object on the picture of the first slide, which the host draws. */
const IN_PICTURE = `document.querySelector('.scene-thumbnail-slide')?.shadowRoot?.querySelector('[data-vq-object=rectangle]')`;

type Point = Awaited<ReturnType<MeasuredDeck['middle']>>;

/** Begins something that an author sees follow his hand. What comes back goes on with it. */
const MOVEMENTS: Readonly<Record<string, (presentation: MeasuredDeck) => Promise<(frame: number) => unknown>>> = {
  'one object is dragged': async (presentation) => pulled(presentation, await presentation.middle(), 3),
  async 'all objects are dragged'(presentation) {
    await selectAll(presentation);
    return pulled(presentation, await presentation.middle(), 3);
  },
  async 'an arrow key moves all objects'(presentation) {
    await selectAll(presentation);
    const key = { key: 'ArrowRight', code: 'ArrowRight', windowsVirtualKeyCode: 39 };
    // Frame 0 is the first press and later ones are marked as repeats, as when a key is held down.
    // No key-up is sent in between.
    return (frame) =>
      presentation.session.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', autoRepeat: frame > 0, ...key });
  },
  async 'the label of their opacity is dragged'(presentation) {
    await selectAll(presentation);
    // Scrolls the label into view before measuring it, since mouse events go to places in the
    // window. The rectangle is kept in a global because the two reads that follow are separate
    // scripts.
    await presentation.read(`(() => {
      const label = [...document.querySelectorAll('.scene-scrub')].find((each) => each.innerText === 'Opacity');
      label.scrollIntoView({ block: 'center' });
      globalThis.label = label.getBoundingClientRect();
    })()`);
    const at = { x: await presentation.read('label.x + 5'), y: await presentation.read('label.y + 5') };
    // A step of -1 drags to the left, from 10 to 69 pixels away from where the press was.
    return pulled(presentation, at, -1);
  },
};

/** What an author selects while one object is selected. */
const SELECTIONS: Readonly<Record<string, (presentation: MeasuredDeck) => Promise<unknown>>> = {
  async 'a click on another object'({ window, middle }) {
    return window.click(await middle('ellipse'));
  },
  'selecting all objects': ({ window }) => window.press('Control+a'),
};

/**
 * The click comes first so that the keyboard reaches the slide, and `rest` keeps the work of
 * selecting out of the figures measured afterwards.
 */
async function selectAll({ window, middle, rest }: MeasuredDeck): Promise<void> {
  await window.click(await middle());
  await window.press('Control+a');
  await rest();
}

/**
 * Presses, makes a first move of 10 pixels in the direction of `step`, and returns a function for
 * the moves after it. The button stays down, so all frames belong to one drag.
 */
async function pulled({ session }: MeasuredDeck, from: Point, step: number) {
  const mouse = (type: 'mousePressed' | 'mouseMoved', by: number) => {
    const at = { x: from.x + by, y: from.y };
    return session.send('Input.dispatchMouseEvent', { type, ...at, button: 'left', buttons: 1, clickCount: 1 });
  };
  await mouse('mousePressed', 0);
  await mouse('mouseMoved', 10 * Math.sign(step));
  // The distance starts again every 60 frames to keep the pointer near the object. With a step of
  // 3 it goes from 10 to 187 pixels and then back to 10.
  return (frame: number) => mouse('mouseMoved', 10 * Math.sign(step) + step * (frame % 60));
}

export const benchmarks = [
  {
    name: 'Large decks: from the start of the program to the first slide',
    ...SLIDES,
    measures: 'ms',
    prepare(slides: number) {
      build();
      // Each run opens a presentation of its own, because the start itself is measured. `rest`
      // lets it settle before it is closed, and the figure was already taken by then.
      return async () => {
        const { shownAfter, rest, done } = await openMeasured({ slides });
        await rest();
        await done();
        return shownAfter;
      };
    },
  },
  {
    name: 'Large decks: from a key press to the words that leave the window',
    ...SLIDES,
    measures: 'ms',
    async prepare(slides: number) {
      build();
      const { window, read, middle, done } = await openRested({ slides });
      // The double click opens the words of the object, so that the key pressed later is typed
      // into them.
      await window.click(await middle(), { count: 2 });
      // Wraps `send` to note when the first message with an update leaves after a key press. The
      // listener captures, so the time is taken before the editor handles the key, and `??=` keeps
      // later messages from replacing the first figure.
      await read(`(() => {
        const { send } = WebSocket.prototype;
        addEventListener('keydown', () => (globalThis.pressed = performance.now()), true);
        WebSocket.prototype.send = function (data) {
          const isWords = new TextDecoder().decode(data).includes('runtime-document-update');
          if (isWords) globalThis.sentAfter ??= performance.now() - pressed;
          return send.call(this, data);
        };
      })()`);
      const press = async () => {
        // The old figure has to go first: `??=` would keep it, and the loop below would return it
        // at once.
        await read('delete globalThis.sentAfter');
        await window.press('x');
        for (;;) {
          const sentAfter = await read('globalThis.sentAfter');
          if (sentAfter) return sentAfter;
        }
      };
      // The function that measures carries its helpers as properties: `between` leaves 150 ms for
      // saving and drawing to calm down, and `done` closes the presentation.
      return Object.assign(press, { between: () => wait(150), done });
    },
  },
  {
    name: 'Large decks: from a key press to the picture that the host drew, right after opening',
    ...SLIDES,
    async prepare(slides: number) {
      build();
      const { window, read, middle, done } = await openMeasured({ slides });
      // Opened without waiting for rest, since the time right after opening is what counts. Only
      // the host's first picture is awaited, as there would be no position to compare without it.
      while (!(await read(`Boolean(${IN_PICTURE})`))) await wait(5);
      await window.click(await middle());
      const nudge = async () => {
        const before = await read(`${IN_PICTURE}.getBoundingClientRect().x`);
        await window.press('Shift+ArrowRight');
        // The waiting happens inside the page, once per frame, so that the end is noticed within a
        // frame and not after another round trip. The old position is written into the script as a
        // number.
        await read(`(async () => {
          while (${IN_PICTURE}.getBoundingClientRect().x === ${before}) await new Promise(requestAnimationFrame);
        })()`);
      };
      return Object.assign(nudge, { between: () => wait(300), done });
    },
  },
  ...Object.entries(MOVEMENTS).map(([what, begin]) => ({
    name: `Large decks: a window's work for each frame while ${what}`,
    sizes: [10, 500],
    unit: 'objects',
    measures: 'ms' as const,
    async prepare(objects: number) {
      build();
      const presentation = await openRested({ slides: 10, objects });
      const { read, figure, done } = presentation;
      const move = await begin(presentation);
      // Lives outside `frames`, so that a later run goes on with the same movement where the last
      // one ended.
      let frame = 0;
      const frames = async () => {
        const before = await figure('TaskDuration');
        for (const end = frame + 20; frame < end; frame += 1) {
          await move(frame);
          // Waits for a frame after each move; otherwise several moves could fall into one frame
          // and the work per frame would look smaller.
          await read('new Promise(requestAnimationFrame)');
        }
        // `TaskDuration` is a running total in seconds. The difference times 1000, divided by the
        // 20 frames, gives milliseconds per frame: 0.05 s more means 2.5 ms.
        return (1000 * ((await figure('TaskDuration')) - before)) / 20;
      };
      return Object.assign(frames, { done });
    },
  })),
  ...Object.entries(SELECTIONS).map(([what, select]) => ({
    name: `Large decks: from ${what} to the inspector that shows it`,
    sizes: [50, 500],
    unit: 'objects',
    measures: 'ms' as const,
    async prepare(objects: number) {
      build();
      const presentation = await openRested({ slides: 10, objects });
      const { window, read, middle, rest, done } = presentation;
      const one = await middle();
      // `pressed` is taken in the capture phase, before the editor's own handlers. The timeout
      // inside the frame callback lets the frame be painted first, so the result includes the
      // painting and not just the changed text.
      await read(`(() => {
        for (const type of ['pointerdown', 'keydown']) {
          addEventListener(type, () => (globalThis.pressed = performance.now()), true);
        }
        const heading = () => document.querySelector('.scene-inspector h2').innerText;
        const painted = () => new Promise((next) => requestAnimationFrame(() => setTimeout(next)));
        globalThis.watch = async (before = heading()) => {
          while (heading() === before) await painted();
          return performance.now() - pressed;
        };
      })()`);
      // Goes back to the single object, so that each run starts with the same selection and the
      // heading has something to change from.
      const between = async () => {
        await window.click(one);
        await rest();
      };
      const shown = async () => {
        // `watch` must start before the selection, because it remembers the old heading when it is
        // called. `void` drops the promise from the result, so this read doesn't wait for a change
        // that hasn't been caused yet.
        await read('void (globalThis.shownAfter = watch())');
        await select(presentation);
        return read('shownAfter');
      };
      return Object.assign(shown, { between, done });
    },
  })),
  {
    name: 'Large decks: memory of the host with an open presentation',
    ...SLIDES,
    measures: 'MB',
    async prepare(slides: number) {
      build();
      // The flag is set while the process runs, so the existing global scope doesn't get `gc`. A
      // new context does, and the function is fetched from there.
      setFlagsFromString('--expose-gc');
      const collect = runInNewContext('gc') as () => void;
      // Collects first, so that the figure holds what is still in use and not garbage that happens
      // to be waiting. It is the heap of this process, in millions of bytes.
      const used = () => {
        collect();
        return process.memoryUsage().heapUsed / 1e6;
      };
      const { done } = await openRested({ slides });
      return Object.assign(used, { done });
    },
  },
  {
    name: 'Large decks: memory of the window with an open presentation',
    ...SLIDES,
    measures: 'MB',
    async prepare(slides: number) {
      build();
      const { session, figure, done } = await openRested({ slides });
      const used = async () => {
        // The same for the page: garbage is collected through the session before the heap is read,
        // or the figure would depend on when the last collection was.
        await session.send('HeapProfiler.collectGarbage');
        return (await figure('JSHeapUsedSize')) / 1e6;
      };
      return Object.assign(used, { done });
    },
  },
];
