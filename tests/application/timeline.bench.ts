/** What the timeline costs in each frame: the same with a thousand keyframes as with a hundred. */
import { execFileSync } from 'node:child_process';
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { startApplication } from './start-application.ts';

/**
 * Stays the same for each size, so the number of animated objects doesn't grow along with the
 * keyframes.
 */
const OBJECTS = 50;

/** The gallery, whose first slide is full of shapes that fade in and out. */
async function writeFadingShapes(folder: string, keyframes: number): Promise<void> {
  // Relative paths, here and for the build script below: the benchmark has to run from the root of
  // the repository.
  await cp('fixtures/gallery', folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8')) as {
    slides: { shapes: { objects: object[]; steps?: object[] } };
  };
  const { shapes } = deck.slides;
  const ids = Array.from({ length: OBJECTS }, (_, index) => `fading-${index}`);
  // 100 keyframes make 2 for each object and 1000 make 20. The number has to be a multiple of
  // OBJECTS, as a fraction would be cut off.
  const each = keyframes / OBJECTS;
  const fades = (id: string) => {
    // Times are spread over one second from 0.1 on: two keyframes fall at 0.1 and 0.6, twenty at
    // 0.1, 0.15 and so on up to 1.05. All lie within the step's two seconds, and the values
    // alternate between 0 and 1.
    const times = Array.from({ length: each }, (_, place) => [
      `${id}-${place}`,
      { time: 0.1 + place / each, value: place % 2 },
    ]);
    return [`${id}.opacity`, { keyframes: Object.fromEntries(times) }];
  };
  shapes.objects.push(
    ...ids.map((id, index) => ({ id, type: 'shape', frame: { x: index * 30, y: 900, width: 20, height: 20 } })),
  );
  shapes.steps = [{ id: 'fades', 'min-duration': 2, curves: Object.fromEntries(ids.map(fades)) }];
  await writeFile(file, JSON.stringify(deck));
}

async function openTimeline(keyframes: number) {
  // Builds first, so that the current sources are measured and not the result of an older build.
  execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: 'ignore' });
  const place = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
  await writeFadingShapes(join(place, 'Talk'), keyframes);
  const application = await startApplication({ opens: join(place, 'Talk') });
  const window = application.windows()[0]!;
  // The cast gives access to the protocol session, which the simulated mouse and the metrics need.
  const { session } = window.window.page as ChromiumPage;
  const read = (script: string) => window.window.page.runScript(script) as Promise<number>;
  await window.click('[role=tab][id$="-animate"]');
  await window.click('.scene-step[data-info-title="Step 1"]');
  await window.click('.scene-step-actions > .button:last-child');
  while (!(await read(`document.querySelectorAll('.timeline-keyframe').length`))) await wait(20);
  // Lets the work of opening die down, which would otherwise count towards the first frames.
  await wait(1000);
  const done = async () => {
    await application.stop();
    await rm(place, { recursive: true, force: true, maxRetries: 5 });
  };
  return { window, session, read, done };
}

type Timeline = Awaited<ReturnType<typeof openTimeline>>;

/** What comes back goes on with the movement. */
const MOVEMENTS: Readonly<Record<string, (timeline: Timeline) => Promise<(frame: number) => unknown>>> = {
  'the playhead moves': async ({ window }) => {
    // The arrow keys work on the timeline only once it has the keyboard, which this click gives
    // it.
    await window.click('.timeline-ruler');
    // Twenty frames to the left and twenty to the right, so the playhead swings about one place
    // instead of stopping at an end.
    return (frame) => window.press(frame % 40 < 20 ? 'ArrowLeft' : 'ArrowRight');
  },
  'a keyframe is dragged': async ({ read, session }) => {
    const box = `document.querySelector('.timeline-keyframe').getBoundingClientRect()`;
    // Twelve pixels in from the corner, so that the press lands on the keyframe and not on its
    // edge.
    const from = { x: (await read(`${box}.x`)) + 12, y: (await read(`${box}.y`)) + 12 };
    const mouse = (type: 'mousePressed' | 'mouseMoved', by: number) => {
      const at = { x: from.x + by, y: from.y };
      return session.send('Input.dispatchMouseEvent', { type, ...at, button: 'left', buttons: 1, clickCount: 1 });
    };
    // The button goes down once and isn't released, so all measured frames belong to one drag. The
    // pointer then runs from 5 to 24 pixels beside its start, over and over.
    await mouse('mousePressed', 0);
    return (frame) => mouse('mouseMoved', 5 + (frame % 20));
  },
};

export const benchmarks = Object.entries(MOVEMENTS).map(([what, begin]) => ({
  name: `Timeline: a window's work for each frame while ${what}`,
  sizes: [100, 1000],
  unit: 'keyframes',
  measures: 'ms' as const,
  async prepare(keyframes: number) {
    const timeline = await openTimeline(keyframes);
    const { read, session, done } = timeline;
    const move = await begin(timeline);
    // Counts the time that the thread was really at work, so waiting for the next frame doesn't
    // add to the result.
    await session.send('Performance.enable', { timeDomain: 'threadTicks' });
    const worked = async () => {
      const { metrics } = await session.send('Performance.getMetrics');
      // A running total in seconds, which is why the work is the difference between two readings.
      return metrics.find(({ name }) => name === 'TaskDuration')!.value;
    };
    // Lives outside the measured function, so a further round goes on with the movement where the
    // last one stopped.
    let frame = 0;
    const frames = async () => {
      const before = await worked();
      for (const end = frame + 20; frame < end; frame += 1) {
        await move(frame);
        // Waits for a frame after each movement. Otherwise several could fall into one frame, and
        // the cost of each would look smaller.
        await read('new Promise(requestAnimationFrame)');
      }
      // Seconds to milliseconds, shared among the 20 frames: 0.05 s of work gives 2.5 ms for each.
      return (1000 * ((await worked()) - before)) / 20;
    };
    return Object.assign(frames, { done });
  },
}));
