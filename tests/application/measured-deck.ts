/** A presentation in the running application, with what its window and its host have worked so far. */
import { execFileSync } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { MeasuringPage } from '../../packages/app/src/main/runtime/text-sizes/measuring-page.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { type RepeatedGallery, writeRepeatedGallery } from './repeated-gallery.ts';
import { startApplication } from './start-application.ts';

/** What is measured is what the sources say now. */
export const build = (): unknown => execFileSync(process.execPath, ['scripts/build.mjs'], { stdio: 'ignore' });

/** How often hidden pages are measuring words now. Host and window do nothing meanwhile, and go on afterwards. */
let measuring = 0;
const { measure } = MeasuringPage.prototype;
MeasuringPage.prototype.measure = async function (...words) {
  measuring += 1;
  try {
    return await measure.apply(this, words);
  } finally {
    measuring -= 1;
  }
};

/** In the page: an object on the canvas. */
const onCanvas = (object: string) =>
  `document.querySelector('.materialized-slide-host')?.shadowRoot?.querySelector('[data-vq-object=${object}]')`;

/** The presentation as it is shown first. */
export async function openMeasured(gallery: RepeatedGallery) {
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
  /** Until host and window have nothing left to do. A pause isn't yet a rest: saves and whole drawings come after one. */
  const rest = async () => {
    await session.send('Performance.enable', { timeDomain: 'threadTicks' }); // what others do isn't the window's work
    for (let quiet = 0; quiet < 6;) {
      const [host, busy] = [process.cpuUsage(), await figure('TaskDuration')];
      await wait(500);
      const { user, system } = process.cpuUsage(host);
      const work = (user + system) / 1000 + 1000 * ((await figure('TaskDuration')) - busy);
      quiet = work < 50 && measuring === 0 ? quiet + 1 : 0;
    }
  };
  const middle = async (object = 'rectangle') => {
    const box = `${onCanvas(object)}.getBoundingClientRect()`;
    return { x: await read(`${box}.x + ${box}.width / 2`), y: await read(`${box}.y + ${box}.height / 2`) };
  };
  /** Until the page has painted what it was told, or that for which the script waits. */
  const painted = (isThere = 'true') =>
    read(`new Promise((done) => {
      const look = () => (${isThere} ? setTimeout(done) : requestAnimationFrame(look));
      requestAnimationFrame(look);
    })`);
  const done = async () => {
    await application.stop();
    await rm(place, { recursive: true, force: true, maxRetries: 5 });
  };
  return { window, session, read, figure, rest, middle, painted, shownAfter, done };
}

export async function openRested(gallery: RepeatedGallery) {
  const presentation = await openMeasured(gallery);
  await presentation.rest();
  return presentation;
}

export type MeasuredDeck = Awaited<ReturnType<typeof openMeasured>>;
