/**
 * The application in its languages: a talk that is made in German with the mouse and in Japanese by keyboard, and the main
 * screens in all others. No word is cut off or English, and no letter is a box.
 */
import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import type { ShippedLanguage } from '../../packages/core/src/base/locales/languages.ts';
import { text } from '../../packages/core/src/interface/text/current-text.ts';
import { applyInterfaceLanguage } from '../../packages/core/src/interface/text/languages.ts';
import { createPresentationFolder } from '../../packages/storage/src/new-presentations/create.ts';
import { asks } from './export-menu.ts';
import { listenerAt } from './screen-reader.ts';
import { showWindows } from './shown-pictures.ts';
import { startApplication, type TestWindow } from './start-application.ts';
import { authorIn } from './talk-author.ts';
import { wordFaults } from './word-faults.ts';

const PATIENTLY = { timeout: 20_000 };
const BUNDLED = resolve(import.meta.dirname, '../../packages/app/bundled');
/**
 * Two displays, so that a show can have a presenter and an audience window at once.
 */
const DISPLAYS = '{1280x800}{1280x720}';

/** In the page: the words below the greeting, which takes three rows in Japanese, don't reach the picture beside them. */
const NOTE_IS_CLEAR = `(() => {
  const note = document.querySelector('.welcome-stage:not(.is-waiting) > .welcome-note');
  if (!note) return false;
  const words = document.createRange();
  words.selectNodeContents(note);
  const joint = document.querySelector('.welcome-picture circle').getBoundingClientRect();
  return words.getBoundingClientRect().right < joint.left;
})()`;

// The language is set for this whole test process, where `text` is read too, so each test puts
// English back for the next one.
afterEach(() => applyInterfaceLanguage('en'));

test('a talk is made and presented in German with the mouse', async () => {
  const { application, editor, folder } = await started('de');
  const author = authorIn(editor, folder);
  await editor.shows('Schlicht');
  await fits(editor);
  // The steps of `authorIn` build on each other: a talk has to be begun before cards are made, and
  // the last card is moved after that.
  await author.begin();
  await author.makeCards();
  await author.moveLastCard();
  await fits(editor);
  await editor.click('Animieren beenden');

  await editor.click('Präsentieren');
  const { presenter, audience } = await showWindows(application);
  await presenter.shows('Folie 2 von 2');
  await fits(presenter);
  await audience.press('Escape').catch(() => undefined); // its page goes at once
  // One window left means that both windows of the show have closed and the editor stayed.
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
});

test('a talk is made and presented in Japanese by keyboard, with an input method', async () => {
  // The zone is set before `started`, so that it is in place when the application starts.
  vi.stubEnv('TZ', zoneWhereItIsNoon()); // the greeting without a time of day has the longest words below it
  onTestFinished(() => void vi.unstubAllEnvs());
  const { application, editor, folder } = await started('ja');
  const { hears, pressUntil } = listenerAt(editor);
  const { steps } = authorIn(editor, folder);
  await editor.shows('ベーシック');
  // `pressUntil` repeats a key until the wanted words are reached, so the test doesn't depend on
  // how many stops lie between.
  await pressUntil('Tab', 'サンプルスライドを作成');
  await editor.press(' ');
  await editor.press('2');
  await hears('dialog 新規プレゼンテーション');
  // The script gives false while the greeting is still waiting, hence the poll instead of a single
  // look.
  await expect.poll(() => editor.window.page.runScript(NOTE_IS_CLEAR), PATIENTLY).toBe(true);
  await editor.press('Control+a');
  // The whole path replaces the proposed name, which puts the talk into the temporary folder of
  // this test.
  await editor.type(folder);
  await editor.press('Enter');
  await hears('group スライド1');

  await pressUntil('Tab', '~ タイトル');
  await editor.press('Enter');
  await hears('タイトルを編集');
  // Each argument is a stage of one composition and the last is what remains. The two compositions
  // together give `港の船`, which the slide is then announced with. The stages before must leave
  // nothing in the title.
  await editor.compose('み', 'みn', 'みな', 'みなと', '港');
  await editor.compose('の', 'のふね', 'の船');
  await editor.press('Escape');
  await hears('group スライド1：港の船');
  await editor.press('Control+Shift+n');
  await hears('listbox 追加するスライド');
  await pressUntil('ArrowRight', '> option 白紙');
  await editor.press('Enter');
  await hears('group スライド2');

  await editor.press('r');
  await editor.press('Enter');
  await hears('~ 長方形');
  await editor.press('Enter');
  await hears('長方形を編集');
  await editor.compose('けい', 'けいかく', '計画');
  await editor.press('Escape');
  await hears('~ 計画');
  await pressUntil('F6', 'tab スタイル');
  await pressUntil('ArrowRight', 'tab アニメーション');
  await pressUntil('Tab', 'エフェクトを追加');
  await editor.press('Enter');
  await pressUntil('ArrowDown', 'せり上がり');
  await editor.press('Enter');
  // Waits until the first effect is in the file, so that the next step is added after it and not
  // in a race with it.
  await expect.poll(steps, PATIENTLY).toHaveLength(1);
  await pressUntil('F6', 'tab アニメーション');
  await pressUntil('Tab', 'ステップを追加');
  await editor.press('Enter');
  await editor.shows('ステップ2のアニメーション');
  await pressUntil('F6', 'group スライド2');
  // With the second step open, moving the object becomes a movement in that step instead of a new
  // resting place, as the label that appears next shows.
  await editor.press('Shift+ArrowRight');
  await editor.shows('計画（移動）');
  await pressUntil('F6', 'tab アニメーション');
  await pressUntil('Tab', '継続時間');
  await editor.press('Control+a');
  // The unit is typed in Japanese along with the number, and the field has to read it as the plain
  // number 2. Index 1 is the second step.
  await editor.type('2秒');
  await editor.press('Enter');
  await expect.poll(async () => (await steps())[1], PATIENTLY).toMatchObject({ 'min-duration': 2 });
  await fits(editor);

  // The show starts at the slide that is open, so the presenter is expected to stand at 2 of 2.
  await editor.press('Shift+F5');
  const { presenter, audience } = await showWindows(application);
  await presenter.shows('スライド2 / 2');
  await fits(presenter);
  await audience.press('Escape').catch(() => undefined); // its page goes at once
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
});

test.each(['es', 'es-419', 'fr', 'ko', 'pt-br', 'zh-hans'] as const)(
  'the screens of a talk have all their words in %s',
  async (language) => {
    const { application, editor, folder } = await started(language);
    const { count, goTo } = authorIn(editor, folder);
    const opens = (selector: string) => expect.poll(() => count(selector), PATIENTLY).toBeGreaterThan(0);
    // The start screen is checked before a talk exists; `folder` is just a path until the next
    // call creates it.
    await opens('input[value="editorial"]');
    await fits(editor);
    // The talk is created directly through storage with example slides in the tested language, so
    // the screens have content without an author's work being repeated for each language.
    await createPresentationFolder(dirname(folder), basename(folder), BUNDLED, {
      createExampleSlides: true,
      locale: language,
      systemFolderOf: () => undefined,
    });
    // The running application gets a second launch with the folder as its argument, and the talk
    // is then awaited in the same `editor` window.
    application.launch({ arguments: [folder], folder: '/' });
    await opens('.materialized-canvas-slide:not([data-awaiting])');

    // The examples don't all have steps, so the slide to open is looked up in the files instead of
    // being fixed by number.
    await goTo(await slideWithSteps(folder));
    await editor.click('.scene-step:nth-child(2)');
    await editor.click('.scene-step-actions > .button:last-child');
    await opens('.timeline');
    await fits(editor);
    await editor.click('.scene-layer');
    await opens('.scene-layer.is-selected');
    // `nth-of-type` counts from 1, so this visits the first four tabs of the inspector and checks
    // the words in each.
    for (let tab = 1; tab <= 4; tab += 1) {
      await editor.click(`.scene-inspector [role=tab]:nth-of-type(${tab})`);
      await fits(editor);
    }
    await editor.press('Control+Shift+n');
    await opens('[data-layout-tile-key]');
    await fits(editor);
    await editor.press('Escape');
    await editor.press('F10');
    // The expected words come from `text`, which `started` has switched to the same language as
    // the application.
    await asks(editor, text.menus.file);
    await editor.press('ArrowDown');
    await asks(editor, text.commands['new-presentation'].menu.replace(/…$/, '')); // its letter stands before the dots
    await fits(editor);
    await editor.press('Escape');
    await editor.press('Escape');

    await editor.press('F5');
    const { presenter, audience } = await showWindows(application);
    await presenter.press('?');
    await presenter.shows(text.show.keys.goToSlide);
    await fits(presenter);
    await audience.press('q').catch(() => undefined); // its page goes at once
    await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
  },
);

/**
 * Gives a zone whose local hour is 12 now. At 9 UTC `ahead` is 3 and the zone `Etc/GMT-3`, which
 * is three hours ahead; at 15 UTC it is -3 and the zone `Etc/GMT+3`. The results run from -12 to
 * +11, all of which exist.
 */
function zoneWhereItIsNoon(): string {
  const ahead = 12 - new Date().getUTCHours();
  return `Etc/GMT${ahead < 0 ? '+' : '-'}${Math.abs(ahead)}`; // their signs are the other way round
}

async function started(language: ShippedLanguage) {
  await applyInterfaceLanguage(language);
  const place = await mkdtemp(join(tmpdir(), 'velmora-languages-'));
  const application = await startApplication({ displays: DISPLAYS });
  // Both steps are in one callback to keep their order: the application has to stop before its
  // folder is removed, or it could still be writing there.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  return { application, editor: application.windows()[0]!, folder: join(place, 'Talk') };
}

async function slideWithSteps(folder: string): Promise<number> {
  const [settings, words] = await Promise.all(
    ['presentation.velc', 'slides.md'].map((name) => readFile(join(folder, name), 'utf8')),
  );
  const { slides } = JSON.parse(settings!) as {
    readonly slides: Readonly<Record<string, { readonly steps?: object }>>;
  };
  // The order of the slides comes from their markers in `slides.md`; the settings are just looked
  // up by id. Adding 1 makes the position count from one, so the first slide gives 1, and 0 would
  // mean that none has steps.
  const order = Array.from(words!.matchAll(/<!-- slide: (\S+) -->/g), ([, id]) => id!);
  return order.findIndex((id) => slides[id]!.steps) + 1;
}

/** No word of the window is cut off, English or painted in boxes. */
async function fits(window: TestWindow): Promise<void> {
  // Polled because words can still be changing right after a press; only faults that remain for
  // the whole time fail. The names that authors gave are passed along, as they are the same in
  // each language.
  await expect.poll(() => wordFaults(window, { authors: 'Talk VelMora', isMarked: false }), PATIENTLY).toEqual([]);
  // With `PICTURES` set to a folder, each check that passes also leaves a screenshot there.
  // Without it nothing is written.
  const folder = process.env['PICTURES'];
  if (folder === undefined) return;
  await mkdir(folder, { recursive: true });
  await writeFile(join(resolve(folder), `${text.language} ${(pictures += 1)}.png`), await window.picture());
}
/**
 * Counts over all tests of this file, so pictures of the same language don't overwrite each other.
 * It stands below its use, but is set before a test runs.
 */
let pictures = 0;
