/** A long day in one window: what it takes of the machine ends where it began. */
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { chooseExport } from './export-menu.ts';
import { writeRepeatedGallery } from './repeated-gallery.ts';
import { startApplication, type StartedApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 60_000 };
/**
 * Milliseconds after which the changes of a round count as saved.
 */
const SETTLED = 1500;
/** As long as the host keeps connections for a next request. */
const CONNECTIONS_KEPT = 6000;

/**
 * A script, not a place: it is evaluated anew in each round, and throws while the slide or the
 * object isn't there.
 */
const placeOf = (object: string) => `(() => {
  const host = document.querySelector('.materialized-slide-host');
  const { x, y, width, height } = host.shadowRoot.querySelector('[data-vq-object=${object}]').getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
})()`;

// Two equal halves of three rounds, each followed by a measurement. What the first half leaves
// behind is the measure for the second, so a leak shows as growth between the two.
test('an author edits, undoes, presents and exports all day, and nothing piles up', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-day-'));
  // A folder within the folder: exports land beside "Talk", where they can be counted and removed.
  const folder = join(place, 'Talk');
  await writeRepeatedGallery(folder, { slides: 4 });
  const application = await startApplication({ opens: folder });
  // The application ends first, as it could still write into the folder while that is being
  // removed.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const window = application.windows()[0]!;
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => window.window.page.runScript(isPainted), PATIENTLY).toBe(true);
  const before = await readFile(join(folder, 'presentation.velc'), 'utf8');

  // In its first rounds a browser compiles most of what it will hold all day.
  for (let round = 0; round < 3; round += 1) await work(application, window, place);
  const morning = await taken(application, window, place);
  for (let round = 0; round < 3; round += 1) await work(application, window, place);
  const evening = await taken(application, window, place);

  expect(evening.files).toEqual(morning.files);
  expect(evening.processes).toBeLessThanOrEqual(morning.processes);
  // Some may come and go: with 60 in the morning, up to 63 pass. Nodes and memory may grow by less
  // than a tenth, so 1000 nodes allow 1099.
  expect(evening.descriptors).toBeLessThanOrEqual(morning.descriptors + 3);
  expect(evening.nodes).toBeLessThan(morning.nodes * 1.1);
  expect(evening.hostMemory).toBeLessThan(morning.hostMemory * 1.1);
  expect(evening.windowMemory).toBeLessThan(morning.windowMemory * 1.1);
  // Compared as text, so undoing has to bring back the very same file. The pause in `taken` leaves
  // time for the last save.
  expect(await readFile(join(folder, 'presentation.velc'), 'utf8')).toBe(before);
}, 400_000);

/** What everybody does again and again. All of it is undone, and what was exported is thrown away. */
async function work({ windows }: StartedApplication, window: TestWindow, place: string): Promise<void> {
  const { page } = window.window;
  const find = () => page.runScript(placeOf('ellipse')) as Promise<{ readonly x: number; readonly y: number }>;
  const ellipse = await vi.waitFor(find, PATIENTLY); // the slide may still be drawn
  await window.pull(ellipse, { x: ellipse.x + 40, y: ellipse.y + 30 });
  for (const key of ['ArrowRight', 'ArrowDown', 'Control+d', 'Escape']) await window.press(key);
  await pause(SETTLED); // saved meanwhile
  // One for each change above: the pull, two arrow keys and the duplicate. Whoever adds a change
  // there needs another step here, or the file differs in the end.
  for (let step = 0; step < 4; step += 1) await window.press('Control+z');
  // Two forward and two back, so that the next round finds the ellipse again.
  for (const key of ['PageDown', 'PageDown', 'PageUp', 'PageUp']) await window.press(key);

  await window.click('Present');
  await expect.poll(() => windows().length, PATIENTLY).toBeGreaterThan(1);
  const show = windows().at(-1)!;
  const hasControls = `Boolean(document.querySelector('.vq-show-controls'))`;
  // The new window may not be able to run scripts yet; that counts as "not there" and is asked
  // again.
  await expect.poll(() => show.window.page.runScript(hasControls).catch(() => false), PATIENTLY).toBe(true);
  for (const key of ['ArrowRight', 'ArrowLeft']) await show.press(key); // the editor goes where the show ends
  await show.press('Escape').catch(() => undefined); // its page goes at once
  await expect.poll(() => windows().length, PATIENTLY).toBe(1);

  await chooseExport(window, 'PNGs…', 'Export slides as PNGs');
  await window.press('Enter');
  // "Talk" and one new entry. It appears before the export is complete, so the message has to be
  // awaited before anything is deleted.
  await expect.poll(() => readdir(place), PATIENTLY).toHaveLength(2);
  await window.shows('Exported', PATIENTLY.timeout);
  const exported = (await readdir(place)).filter((name) => name !== 'Talk');
  for (const name of exported) await rm(join(place, name), { recursive: true });
}

/**
 * The order counts: first connections run out, then host and window collect their garbage, and
 * then the figures are read. Otherwise they would include what is about to go.
 */
async function taken({ state }: StartedApplication, window: TestWindow, place: string) {
  await pause(CONNECTIONS_KEPT);
  // A context made after the flag is set has the function `gc`; the one that is running doesn't
  // get it.
  setFlagsFromString('--expose-gc');
  (runInNewContext('gc') as () => void)();
  const { session } = window.window.page as ChromiumPage;
  await session.send('Performance.enable', {});
  await session.send('HeapProfiler.collectGarbage');
  const { metrics } = await session.send('Performance.getMetrics');
  const figure = (name: string) => metrics.find((metric) => metric.name === name)!.value;
  // Linux lists the direct children of a process here, with spaces between them. The host runs in
  // the process of the test, so its browser is among them.
  const children = await readFile(`/proc/self/task/${process.pid}/children`, 'utf8');
  return {
    files: [await readdir(place), (await readdir(state)).sort()],
    processes: children.trim().split(' ').length,
    descriptors: (await readdir('/proc/self/fd')).length,
    nodes: figure('Nodes'),
    hostMemory: process.memoryUsage().heapUsed,
    windowMemory: figure('JSHeapUsedSize'),
  };
}
