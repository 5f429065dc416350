/**
 * A talk from the welcome screen to its movie: cards that come in one after the other, one that moves on a bent way and is
 * carried over to the next slide, a show on two displays, one of which is pulled out, and the same as a film.
 */
import { execFile } from 'node:child_process';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { expect, onTestFinished, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { asks, chooseExport } from './export-menu.ts';
import { movieFrame, pictureAtRest, pictureDifference, showWindows } from './shown-pictures.ts';
import { type PagePoint, startApplication, type StartedApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };
const run = promisify(execFile);

/** The middles of the cards on the slide, from 0 to 1. */
const CARDS = [
  { words: 'Plan', x: 0.2, y: 0.3 },
  { words: 'Build', x: 0.5, y: 0.3 },
  { words: 'Show', x: 0.8, y: 0.3 },
];
const HALF = { x: 0.1, y: 0.15 };

test('a talk is made, animated and presented, and its movie shows what the audience saw', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-talk-'));
  const application = await startApplication({ displays: '{1280x800}{1280x720}' });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const editor = application.windows()[0]!;
  const folder = join(place, 'Talk');
  const { count, goTo, at, steps, middleOf } = authorIn(editor, folder);

  await editor.shows('Editorial', PATIENTLY.timeout);
  await editor.click('Create example slides');
  await editor.click('input[value="editorial"]');
  await asks(editor, 'New folder');
  await editor.press('Control+a');
  await editor.type(folder);
  await editor.press('Enter');
  await expect.poll(() => count('.materialized-canvas-slide:not([data-awaiting])'), PATIENTLY).toBe(1);
  await editor.click('Add slide');
  await editor.click('Blank, light');
  await expect.poll(() => count('.scene-thumbnail'), PATIENTLY).toBe(2);
  await expect.poll(() => count('[role=dialog]'), PATIENTLY).toBe(0);

  for (const [index, { words, x, y }] of CARDS.entries()) {
    await editor.click(await at({ x: 0.5, y: 0.9 }));
    await editor.press('r');
    await editor.pull(await at({ x: x - HALF.x, y: y - HALF.y }), await at({ x: x + HALF.x, y: y + HALF.y }));
    await expect.poll(() => count('.scene-layer[data-vq-layer^="shape-"]'), PATIENTLY).toBe(index + 1);
    for (const letter of words) await editor.press(letter);
    await editor.press('Escape');
  }
  for (const [index, card] of CARDS.entries()) {
    await editor.click(await at(card));
    await editor.click('[role=tab][id$="-animate"]');
    await editor.click('Add effect');
    await asks(editor, 'Rise in');
    for (let row = 0; row < 3; row += 1) await editor.press('ArrowDown');
    await editor.press('Enter');
    await expect.poll(async () => (await steps()).length, PATIENTLY).toBe(index + 1);
  }

  // The last card goes below the second one, on a bent way, and takes longer for it.
  await editor.click('button[aria-label="Add step"]');
  await expect.poll(() => count('.scene-canvas-header.is-step'), PATIENTLY).toBe(1);
  await editor.pull(await at(CARDS[2]!), await at({ x: 0.5, y: 0.75 }));
  const bend = await middleOf('.scene-motion-path-bend');
  await editor.pull(bend, { x: bend.x + 60, y: bend.y + 60 });
  await expect.poll(async () => JSON.stringify((await steps())[3]), PATIENTLY).toContain('motion-path');
  await editor.click('.scene-step-actions > .button:last-child');
  const keyframe = await middleOf('.timeline [data-keyframe]');
  await editor.pull(keyframe, { x: keyframe.x + 200, y: keyframe.y });
  await expect
    .poll(async () => Number(/"time":([\d.]+)/.exec(JSON.stringify((await steps())[3]))?.[1]), PATIENTLY)
    .toBeGreaterThan(0.6);
  await editor.click('Done animating');

  // On the next slide it is there from the start, and larger.
  await goTo(2);
  await editor.press('Control+d');
  await expect.poll(() => count('.scene-thumbnail'), PATIENTLY).toBe(3);
  await goTo(2);
  await editor.click('.scene-inspector select[aria-label="Effect"]');
  await asks(editor, 'Carry over');
  for (let row = 0; row < 3; row += 1) await editor.press('ArrowDown');
  await editor.press('Enter');
  await editor.click('Show them from the start');
  await goTo(3);
  await expect.poll(() => count('.scene-step'), PATIENTLY).toBe(2);
  await editor.click('.scene-step:nth-child(2)');
  await editor.press('Delete');
  await expect.poll(() => count('.scene-step'), PATIENTLY).toBe(1);
  await editor.click(await at(CARDS[2]!));
  await expect.poll(() => count('.scene-layer.is-selected'), PATIENTLY).toBe(1);
  await editor.pull(await at({ x: 0.7, y: 0.45 }), await at({ x: 0.4, y: 0.9 }));

  await goTo(2);
  await editor.press('Control+Shift+p');
  await editor.click('.scene-notes-words');
  await editor.type('One card at a time.');
  await editor.press('Escape');
  await editor.press('Control+Shift+p');
  await goTo(1);
  const seen = await presented(application);

  await chooseExport(editor, 'Movie…', 'Export movie');
  await editor.click('720p');
  await editor.click('Export…');
  await asks(editor, 'New folder');
  await editor.press('Enter');
  await editor.shows('Exported “Talk.mp4”.', 120_000);
  const movie = join(place, 'Talk.mp4');
  const { stdout } = await run('ffprobe', ['-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0', movie]);
  expect(Number(stdout)).toBeGreaterThan(seen.at(-1)!.second);
  for (const { second, picture } of seen) {
    expect(await pictureDifference(await movieFrame(movie, second), picture), `at ${second} s`).toBeLessThan(3);
  }
}, 400_000);

interface Seen {
  /** When the movie shows the same. */
  readonly second: number;
  readonly picture: Uint8Array;
}

/** Each slide stays for 5 seconds after its last step, and each click waits for 2. */
const RESTS = [1, 6, 8.5, 11, 13.5, 17, 24];

/** Presents the talk from its first slide, and pulls the audience's display out at the end. */
async function presented(application: StartedApplication): Promise<readonly Seen[]> {
  const editor = application.windows()[0]!;
  await editor.click('Present');
  const { presenter, audience } = await showWindows(application);
  await presenter.shows('Slide 1 of 3');

  const seen: Seen[] = [];
  for (const second of RESTS) {
    if (seen.length > 0) await audience.press('ArrowRight');
    seen.push({ second, picture: await pictureAtRest(audience) });
    if (second === 6) await presenter.shows('One card at a time.');
  }
  await presenter.shows('Slide 3 of 3');

  await audience.press('l');
  const { session } = presenter.window.page as ChromiumPage;
  for (const x of [300, 320]) await session.send('Input.dispatchMouseEvent', { type: 'mouseMoved', x, y: 300 });
  const pointed = seen.at(-1)!.picture;
  await expect.poll(async () => pictureDifference(await audience.picture(), pointed), PATIENTLY).toBeGreaterThan(0);
  await audience.press('l');
  await presenter.press('2');
  await presenter.press('Enter');
  await presenter.shows('Slide 2 of 3');

  const { browser } = editor.window.page as ChromiumPage;
  const { screenInfos } = (await browser.send('Emulation.getScreenInfos' as never)) as never as {
    readonly screenInfos: readonly { readonly id: string }[];
  };
  await browser.send('Emulation.removeScreen' as never, { screenId: screenInfos[1]!.id } as never);
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
  await editor.shows('Slide 2');
  return seen;
}

function authorIn(window: TestWindow, folder: string) {
  const read = (script: string) => window.window.page.runScript(script);
  const boxOf = (selector: string) =>
    read(`document.querySelector('${selector}')?.getBoundingClientRect().toJSON() ?? null`) as Promise<DOMRect | null>;
  const count = (selector: string) => read(`document.querySelectorAll('${selector}').length`) as Promise<number>;
  return {
    count,
    /** Opens a slide, with what the inspector says of its animation. */
    async goTo(slide: number) {
      const click = async () => {
        await window.click(`[aria-label^="Slide ${slide}"]`);
        return read(`document.querySelectorAll('.scene-thumbnail')[${slide - 1}].matches('.is-active')`);
      };
      await expect.poll(click, { ...PATIENTLY, interval: 300 }).toBe(true);
      await window.click('[role=tab][id$="-animate"]');
    },
    async at({ x, y }: PagePoint): Promise<PagePoint> {
      const box = (await boxOf('.materialized-canvas-slide'))!;
      return { x: box.x + x * box.width, y: box.y + y * box.height };
    },
    async middleOf(selector: string): Promise<PagePoint> {
      await expect.poll(() => boxOf(selector), PATIENTLY).not.toBeNull();
      const { x, y, width, height } = (await boxOf(selector))!;
      return { x: x + width / 2, y: y + height / 2 };
    },
    /** Of the slide with the cards. */
    async steps(): Promise<readonly object[]> {
      const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
      const saved = Object.values(slides) as { readonly steps?: readonly object[] }[];
      return saved.find((slide) => slide.steps)?.steps ?? [];
    },
  };
}
