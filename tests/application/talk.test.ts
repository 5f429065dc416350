/**
 * A talk from the welcome screen to its movie: cards that come in one after the other, one that moves on a bent way and is
 * carried over to the next slide, a show on two displays, one of which is pulled out, and the same as a film.
 */
import { execFile } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { expect, onTestFinished, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { asks, chooseExport } from './export-menu.ts';
import { dropBrowsers } from './kept-browsers.ts';
import { movieFrame, pictureAtRest, pictureDifference, showsSlide, showWindows } from './shown-pictures.ts';
import { startApplication, type StartedApplication } from './start-application.ts';
import { authorIn, CARDS } from './talk-author.ts';

const PATIENTLY = { timeout: 20_000 };
const run = promisify(execFile);

test('a talk is made, animated and presented, and its movie shows what the audience saw', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-talk-'));
  const application = await startApplication({ displays: '{1280x800}{1280x720}' });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const editor = application.windows()[0]!;
  const folder = join(place, 'Talk');
  const author = authorIn(editor, folder);
  const { count, goTo, at, steps, middleOf } = author;

  await author.begin();
  await author.makeCards();

  // The last card goes below the second one, on a bent way, and takes longer for it.
  await author.moveLastCard();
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
  await showsSlide(audience);

  const seen: Seen[] = [];
  for (const second of RESTS) {
    if (seen.length > 0) await audience.press('ArrowRight');
    seen.push({ second, picture: await pictureAtRest(audience, seen.at(-1)?.picture) });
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
  dropBrowsers(); // the next test finds both displays
  await browser.send('Emulation.removeScreen' as never, { screenId: screenInfos[1]!.id } as never);
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
  await editor.shows('Slide 2');
  return seen;
}
