/** What an author sets for slides and for the whole presentation, down to the files. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

interface Settings {
  readonly slides: Readonly<Record<string, Readonly<Record<string, unknown>>>>;
}

/**
 * Both waits come before the helpers are handed out, because the helpers act on the page at once:
 * a control that is not there yet would make their scripts fail instead of being looked for again.
 */
async function openEditor() {
  const { window, folder, read } = await openGallery();
  await expect.poll(() => read(`document.querySelector('.scene-inspector') !== null`), PATIENTLY).toBe(true);
  await expect.poll(() => read(`document.querySelector('.materialized-slide-host') !== null`), PATIENTLY).toBe(true);

  // Gives the source of an expression, not an element, so that other scripts can take it in. The
  // aria-label goes first, and the text of the label counts only where that attribute is missing.
  // JSON.stringify makes the wanted label a quoted literal, whatever characters it has.
  const control = (kind: string, label: string) =>
    `[...document.querySelectorAll('.scene-inspector ${kind}')].find((each) =>
      (each.getAttribute('aria-label') ?? each.labels?.[0]?.innerText.trim()) === ${JSON.stringify(label)})`;
  return {
    window,
    read,
    showTab: (tab: string) => window.click(`[role=tab][id$="-${tab}"]`),
    // Leaves out range inputs, so that a slider with the same label is not taken for the field.
    // Selecting the whole text first makes the typed words replace the old value rather than join
    // it.
    async type(label: string, typed: string) {
      await read(`${control('input:not([type=range])', label)}.focus()`);
      await window.press('Control+a');
      await window.type(typed);
      await window.press('Enter');
    },
    // Uses the setter of the prototype, which passes by a value property that a UI library may
    // have put on the element itself. Setting a value from a script fires no event, so the change
    // is dispatched by hand, and it bubbles to reach listeners further up.
    choose: (label: string, value: string) =>
      read(`(() => {
        const select = ${control('select', label)};
        Object.getOwnPropertyDescriptor(HTMLSelectElement.prototype, 'value').set.call(select, '${value}');
        select.dispatchEvent(new Event('change', { bubbles: true }));
      })()`),
    files: async () => ({
      velc: await readFile(join(folder, 'presentation.velc'), 'utf8'),
      words: await readFile(join(folder, 'slides.md'), 'utf8'),
    }),
    settings: async () =>
      JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as Settings & Record<string, unknown>,
  };
}

test('the settings of a slide are written once each, and undoing all gives the first file back', async () => {
  const { window, read, choose, showTab, type, files, settings } = await openEditor();
  const before = await files();
  await window.click('Dark');
  await window.click('Skip when presenting or exporting');
  await showTab('animate');
  await choose('Effect', 'push');
  // The field for the direction comes with the push effect. Waiting for it means that the
  // inspector has been drawn anew before the duration is typed.
  await expect
    .poll(() => read(`document.querySelector('.scene-inspector').innerText`), PATIENTLY)
    .toContain('Direction');
  await type('Duration (s)', '2');
  const written = { scheme: 'dark', skipped: true, transition: { type: 'push', duration: 2 } };
  await expect.poll(async () => (await settings()).slides.shapes, PATIENTLY).toMatchObject(written);
  // Goes round once for each letter of the word, so four times: for the scheme, the skipping, the
  // effect and the duration. A setting that took two steps in the history would leave the files
  // different from before.
  for (const _ of 'four') await window.press('Control+z');
  await expect.poll(files, PATIENTLY).toEqual(before);
});

test('a background is a fill and a picture, and goes back to that of the layout', async () => {
  const { window, type, settings } = await openEditor();
  // Gives undefined when the slide has no entry or the entry has no background, which is what the
  // last check waits for.
  const background = async () => (await settings()).slides.background?.background;
  // The slide that has one of its own.
  await window.click('[data-vq-slide="background"]');
  await expect.poll(background, PATIENTLY).toMatchObject({ image: { opacity: 0.4 } });
  // The field counts in percent and the file in fractions, so 25 is written as 0.25.
  await type('Image opacity %', '25');
  await expect.poll(background, PATIENTLY).toMatchObject({ image: { opacity: 0.25 } });
  await window.click('Remove image');
  await expect.poll(background, PATIENTLY).not.toHaveProperty('image');
  await window.click('Reset background');
  await expect.poll(background, PATIENTLY).toBeUndefined();
});

test('the settings of the presentation are written once each, and undoing all takes them away', async () => {
  const { window, read, choose, showTab, type, files, settings } = await openEditor();
  const before = await files();
  await showTab('presentation');
  const shows = (words: string) =>
    expect.poll(() => read(`document.querySelector('.scene-inspector').innerText`), PATIENTLY).toContain(words);
  await type('Footer', '  Spring  ');
  await choose('Presenter timer', 'remaining');
  await shows('Count down from');
  await type('Count down from (min)', '12.5');
  await choose('Presentation type', 'self');
  await shows('Slide delay');
  await type('Slide delay (s)', '8');
  // The countdown is typed in minutes and kept in seconds: 12.5 × 60 = 750. The slide delay is in
  // seconds in both places, so 8 stays 8.
  await expect.poll(settings, PATIENTLY).toMatchObject({ countdown: 750, 'self-playing': { 'slide-delay': 8 } });
  // The footer belongs to the words rather than to the settings file, and loses the spaces around
  // it. The pattern takes it with or without quotes.
  expect((await files()).words).toMatch(/^footer: "?Spring"?$/m);
  // Five letters for five undos, one for each value that was typed or chosen above.
  for (const _ of 'fives') await window.press('Control+z');
  await expect.poll(async () => (await files()).words, PATIENTLY).not.toContain('footer');
  await expect.poll(async () => (await files()).velc, PATIENTLY).toBe(before.velc);
});
