/** What an author feels of a large presentation: each figure should be the same with 500 slides as with ten. */
import { execFileSync } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { type RepeatedGallery, writeRepeatedGallery } from './repeated-gallery.ts';
import { startApplication } from './start-application.ts';

const SLIDES = { sizes: [10, 500], unit: 'slides' };

/** In the page: an object on the canvas, and on the picture of the first slide, which the host draws. */
const onCanvas = (object: string) =>
  `document.querySelector('.materialized-slide-host')?.shadowRoot?.querySelector('[data-vq-object=${object}]')`;
const IN_PICTURE = `document.querySelector('.scene-thumbnail-slide')?.shadowRoot?.querySelector('[data-vq-object=rectangle]')`;

/** The presentation as it is shown first. */
async function open(gallery: RepeatedGallery) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
  const folder = join(place, 'Talk');
  await writeRepeatedGallery(folder, gallery);
  const begun = performance.now();
  const application = await startApplication({ opens: folder });
  const window = application.windows()[0]!;
  const { page } = window.window;
  const { session } = page as ChromiumPage;
  const read = (script: string) => page.runScript(script) as Promise<number>;
  while (!(await read(`Boolean(${onCanvas('rectangle')})`).catch(() => false))) await wait(5);
  const shownAfter = performance.now() - begun;

  const figure = async (name: string): Promise<number> => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find((metric) => metric.name === name)!.value;
  };
  /** Until host and window have nothing left to do. */
  const rest = async () => {
    await session.send('Performance.enable', { timeDomain: 'threadTicks' }); // what others do isn't the window's work
    for (let quiet = 0; quiet < 3;) {
      const [host, busy] = [process.cpuUsage(), await figure('TaskDuration')];
      await wait(200);
      const { user, system } = process.cpuUsage(host);
      const work = (user + system) / 1000 + 1000 * ((await figure('TaskDuration')) - busy);
      quiet = work < 60 ? quiet + 1 : 0;
    }
  };
  const middle = async (object = 'rectangle') => {
    const box = `${onCanvas(object)}.getBoundingClientRect()`;
    return { x: await read(`${box}.x + ${box}.width / 2`), y: await read(`${box}.y + ${box}.height / 2`) };
  };
  const done = async () => {
    await application.stop();
    await rm(place, { recursive: true, force: true, maxRetries: 5 });
  };
  return { window, session, read, figure, rest, middle, shownAfter, done };
}

async function opened(gallery: RepeatedGallery) {
  const presentation = await open(gallery);
  await presentation.rest();
  return presentation;
}

type Presentation = Awaited<ReturnType<typeof opened>>;
type Point = Awaited<ReturnType<Presentation['middle']>>;

/** Begins something that an author sees follow his hand. What comes back goes on with it. */
const MOVEMENTS: Readonly<Record<string, (presentation: Presentation) => Promise<(frame: number) => unknown>>> = {
  'one object is dragged': async (presentation) => pulled(presentation, await presentation.middle(), 3),
  async 'all objects are dragged'(presentation) {
    await selectAll(presentation);
    return pulled(presentation, await presentation.middle(), 3);
  },
  async 'an arrow key moves all objects'(presentation) {
    await selectAll(presentation);
    const key = { key: 'ArrowRight', code: 'ArrowRight', windowsVirtualKeyCode: 39 };
    return (frame) =>
      presentation.session.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', autoRepeat: frame > 0, ...key });
  },
  async 'the label of their opacity is dragged'(presentation) {
    await selectAll(presentation);
    await presentation.read(`(() => {
      const label = [...document.querySelectorAll('.scene-scrub')].find((each) => each.innerText === 'Opacity');
      label.scrollIntoView({ block: 'center' });
      globalThis.label = label.getBoundingClientRect();
    })()`);
    const at = { x: await presentation.read('label.x + 5'), y: await presentation.read('label.y + 5') };
    return pulled(presentation, at, -1);
  },
};

/** What an author selects while one object is selected. */
const SELECTIONS: Readonly<Record<string, (presentation: Presentation) => Promise<unknown>>> = {
  async 'a click on another object'({ window, middle }) {
    return window.click(await middle('ellipse'));
  },
  'selecting all objects': ({ window }) => window.press('Control+a'),
};

async function selectAll({ window, middle, rest }: Presentation): Promise<void> {
  await window.click(await middle());
  await window.press('Control+a');
  await rest();
}

async function pulled({ session }: Presentation, from: Point, step: number) {
  const mouse = (type: 'mousePressed' | 'mouseMoved', by: number) => {
    const at = { x: from.x + by, y: from.y };
    return session.send('Input.dispatchMouseEvent', { type, ...at, button: 'left', buttons: 1, clickCount: 1 });
  };
  await mouse('mousePressed', 0);
  await mouse('mouseMoved', 10 * Math.sign(step));
  return (frame: number) => mouse('mouseMoved', 10 * Math.sign(step) + step * (frame % 60));
}

/** What is measured is what the sources say now. */
const build = () => execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: 'ignore' });

export const benchmarks = [
  {
    name: 'Large decks: from the start of the program to the first slide',
    ...SLIDES,
    measures: 'ms',
    prepare(slides: number) {
      build();
      return async () => {
        const { shownAfter, rest, done } = await open({ slides });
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
      const { window, read, middle, done } = await opened({ slides });
      await window.click(await middle(), { count: 2 });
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
        await read('delete globalThis.sentAfter');
        await window.press('x');
        for (;;) {
          const sentAfter = await read('globalThis.sentAfter');
          if (sentAfter) return sentAfter;
        }
      };
      return Object.assign(press, { between: () => wait(150), done });
    },
  },
  {
    name: 'Large decks: from a key press to the picture that the host drew, right after opening',
    ...SLIDES,
    async prepare(slides: number) {
      build();
      const { window, read, middle, done } = await open({ slides });
      while (!(await read(`Boolean(${IN_PICTURE})`))) await wait(5);
      await window.click(await middle());
      const nudge = async () => {
        const before = await read(`${IN_PICTURE}.getBoundingClientRect().x`);
        await window.press('Shift+ArrowRight');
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
      const presentation = await opened({ slides: 10, objects });
      const { read, figure, done } = presentation;
      const move = await begin(presentation);
      let frame = 0;
      const frames = async () => {
        const before = await figure('TaskDuration');
        for (const end = frame + 20; frame < end; frame += 1) {
          await move(frame);
          await read('new Promise(requestAnimationFrame)');
        }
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
      const presentation = await opened({ slides: 10, objects });
      const { window, read, middle, rest, done } = presentation;
      const one = await middle();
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
      const between = async () => {
        await window.click(one);
        await rest();
      };
      const shown = async () => {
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
      setFlagsFromString('--expose-gc');
      const collect = runInNewContext('gc') as () => void;
      const used = () => {
        collect();
        return process.memoryUsage().heapUsed / 1e6;
      };
      const { done } = await opened({ slides });
      return Object.assign(used, { done });
    },
  },
  {
    name: 'Large decks: memory of the window with an open presentation',
    ...SLIDES,
    measures: 'MB',
    async prepare(slides: number) {
      build();
      const { session, figure, done } = await opened({ slides });
      const used = async () => {
        await session.send('HeapProfiler.collectGarbage');
        return (await figure('JSHeapUsedSize')) / 1e6;
      };
      return Object.assign(used, { done });
    },
  },
];
