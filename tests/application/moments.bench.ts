/** Moments that people feel: the next slide of a show, an object that follows the hand, an edit that a program asked for. */
import { execFile } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { promisify } from 'node:util';
import { SLIDES_ARE_DRAWN } from './drawn-thumbnails.ts';
import { build, type MeasuredDeck, openRested } from './measured-deck.ts';
import { writePlainSlides } from './plain-slides.ts';
import { writeRepeatedGallery } from './repeated-gallery.ts';
import { startApplication, type TestWindow } from './start-application.ts';

const run = promisify(execFile);

const FRAMES = 60;
/** Milliseconds that a window has for each, on most screens. */
const FRAME = 1000 / 60;

type Point = Awaited<ReturnType<MeasuredDeck['middle']>>;

/** Where a drag begins, once what it needs is open. */
const DRAGS: Readonly<Record<string, (deck: MeasuredDeck) => Promise<Point>>> = {
  'an object in Base': ({ middle }) => middle(),
  async 'an object in a step'({ window, middle, rest }) {
    await window.click('[role=tab][id$="-animate"]');
    await window.click('.scene-step[data-info-title="Step 1"]');
    await rest();
    return middle();
  },
  async 'a model in space'({ read, rest }) {
    await read(
      `[...document.querySelectorAll('[role=treeitem]')].find((row) => row.innerText.trim() === 'Tree').click()`,
    );
    await rest();
    await read(`(() => {
      const line = document.querySelector('[data-vq-space-handle="axis-x"] .is-line');
      const along = line.getPointAtLength(line.getTotalLength() * 0.3);
      globalThis.arrow = new DOMPoint(along.x, along.y).matrixTransform(line.getScreenCTM());
    })()`);
    return { x: await read('arrow.x'), y: await read('arrow.y') };
  },
};

/** How many frames a window needs longer for than it has, in processor time. */
async function lateFrames({ session, read, figure }: MeasuredDeck, from: Point): Promise<number> {
  const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', by: number) => {
    const at = { x: from.x + by, y: from.y };
    return session.send('Input.dispatchMouseEvent', { type, ...at, button: 'left', buttons: 1, clickCount: 1 });
  };
  await mouse('mousePressed', 0);
  let late = 0;
  for (let frame = 1, before = await figure('TaskDuration'); frame <= FRAMES; frame += 1) {
    await mouse('mouseMoved', frame <= FRAMES / 2 ? 3 * frame : 3 * (FRAMES - frame)); // back to where it was
    await read('new Promise(requestAnimationFrame)');
    const now = await figure('TaskDuration');
    if (1000 * (now - before) > FRAME) late += 1;
    before = now;
  }
  await mouse('mouseReleased', 0);
  return late;
}

/** A show on a second display. */
async function present(slides: number) {
  build();
  const place = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
  await writePlainSlides(join(place, 'Talk'), slides);
  const application = await startApplication({ opens: join(place, 'Talk'), displays: '{1280x800}{1280x800}' });
  const readIn = ({ window }: TestWindow, script: string) => window.page.runScript(script).catch(() => undefined);
  const editor = application.windows()[0]!;
  while (!(await readIn(editor, SLIDES_ARE_DRAWN))) await wait(50); // there is nothing to present before
  await editor.click('Present');
  let audience: TestWindow | undefined;
  while (!audience) {
    await wait(100);
    for (const window of application.windows().slice(1)) {
      if (await readIn(window, `Boolean(${SHOWN}) && !document.body.innerText.includes('Presenter notes')`)) {
        audience = window;
      }
    }
  }
  const done = async () => {
    await application.stop();
    await rm(place, { recursive: true, force: true, maxRetries: 5 });
  };
  return { window: audience, read: (script: string) => readIn(audience, script) as Promise<number>, done };
}

/** In the page of a show: the slide that its audience sees. */
const SHOWN = `document.querySelector('.show-stage')?.shadowRoot.querySelector('.layer:not([inert])')`;

export const benchmarks = [
  {
    name: 'Moments: from the Right key in a show to the next slide that is painted',
    sizes: [2, 500],
    unit: 'th slide',
    measures: 'ms' as const,
    async prepare(slide: number) {
      const { window, read, done } = await present(501);
      for (const key of [...String(slide), 'Enter']) await window.press(key);
      await wait(1000);
      await read(`(() => {
        addEventListener('keydown', () => (globalThis.pressed = performance.now()), true);
        globalThis.painted = () => new Promise((next) => requestAnimationFrame(() => setTimeout(next)));
        globalThis.watch = async (before = ${SHOWN}) => {
          while (${SHOWN} === before) await painted();
          return performance.now() - pressed;
        };
      })()`);
      const next = async () => {
        await read('void (globalThis.shownAfter = watch())');
        await window.press('ArrowRight');
        return read('shownAfter');
      };
      const between = async () => {
        await window.press('ArrowLeft');
        await wait(500); // nobody reads a slide in less, and the next one is made ready
      };
      await next();
      return Object.assign(next, { between, done });
    },
  },
  ...Object.entries(DRAGS).map(([what, begin]) => ({
    name: `Moments: frames that come late, of ${FRAMES}, while ${what} is dragged`,
    sizes: [500],
    unit: 'objects',
    measures: 'frames' as const,
    async prepare(objects: number) {
      build();
      const deck = await openRested({ slides: 10, objects, isStage: true });
      const from = await begin(deck);
      return Object.assign(() => lateFrames(deck, from), { between: deck.rest, done: deck.done });
    },
  })),
  {
    name: 'Moments: one quoted edit by `velc`, as a whole process',
    sizes: [10, 500],
    unit: 'slides',
    async prepare(slides: number) {
      build();
      const place = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
      await writeRepeatedGallery(join(place, 'Talk'), { slides });
      const application = await startApplication({ opens: join(place, 'Talk') });
      const env = { ...process.env, VELMORA_STATE_DIR: application.state };
      const velc = (command: string, request: object) =>
        run(resolve('native/velc/launcher'), [command, JSON.stringify(request)], { env, maxBuffer: 1 << 28 });
      await velc('presentations_open', { presentation: join(place, 'Talk') });
      await velc('files_read', {}); // draws and measures everything
      const titles = ['Shapes', 'Figures'];
      const edit = async () => {
        const [old, written] = titles.map((title) => `heading -->\n${title}`);
        await velc('files_edit', { edits: [{ slideId: 'shapes', file: 'md', old, new: written }] });
        titles.reverse();
      };
      const done = async () => {
        await application.stop();
        await rm(place, { recursive: true, force: true, maxRetries: 5 });
      };
      return Object.assign(edit, { between: () => wait(300), done });
    },
  },
];
