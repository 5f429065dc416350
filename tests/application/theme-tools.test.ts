/** The ways into the theme, what its master holds, and the way back. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };
const MASTER = 'themes/basic/master.json';

/** The accent of both schemes is a colour of the brand. */
async function withBrand(folder: string): Promise<void> {
  const master = JSON.parse(await readFile(join(folder, MASTER), 'utf8'));
  // The schemes get a reference to the brand's colour, not a copy of its value. One change to
  // "sea" therefore has to show in both, which the test checks later on.
  master.brand = { colors: { sea: '#1F4BFF' } };
  for (const { colors } of Object.values<{ colors: Record<string, string> }>(master.schemes)) {
    colors.accent = '{brand.colors.sea}';
  }
  await writeFile(join(folder, MASTER), JSON.stringify(master));
}

test('the theme opens with its master, whose locked objects come free, and Escape leads back', async () => {
  const { window, read, folder } = await openGallery({ displays: '{1440x900}', prepare: withBrand });
  // Null means that no theme is being edited, so the same reader tells both the way in and the way
  // out. The backslash is doubled because the pattern passes through a template string first.
  const header = () =>
    read(`document.querySelector('.scene-theme-breadcrumb')?.innerText.replace(/\\s+/g, ' ') ?? null`);
  const canvas = () => read(`document.querySelector('.materialized-canvas-viewport')?.ariaLabel`);
  await expect.poll(canvas, PATIENTLY).toMatch(/^Slide 1/);

  await window.click('[role=tab][id$="-presentation"]');
  await window.click('Edit theme');
  await expect.poll(header, PATIENTLY).toBe('Master Basic');
  await expect.poll(canvas, PATIENTLY).toBe('Master: Basic');
  expect(await read(`document.querySelector('.layout-rail .scene-info-toggle') !== null`)).toBe(true);

  // The space after the label ends the word, and the match is on the beginning and on case, so
  // "Lock " doesn't find a button that says "Unlock ". Each state can be waited for by itself.
  const lock = (label: string) => `document.querySelector('[data-vq-layer="base-circle"] [aria-label^="${label} "]')`;
  await expect.poll(() => read(`${lock('Unlock')} !== null`), PATIENTLY).toBe(true);
  await read(`${lock('Unlock')}.click()`);
  await expect.poll(() => read(`${lock('Lock')} !== null`), PATIENTLY).toBe(true);

  await window.click('[aria-label^="Accent color"]');
  await expect.poll(() => read(`document.body.innerText`), PATIENTLY).toContain('Changes “Sea” in every scheme.');
  // The double click selects the old value, so that what is typed replaces it.
  await window.click('input[aria-label="Hex"]', { count: 2 });
  await window.type('AA0000');
  await window.press('Enter');
  // Reads the saved file. The brand's colour must be the new one while both schemes still hold
  // their reference: had the picker written to a scheme, "#AA0000" would stand there instead.
  const colors = async () => {
    const { brand, schemes } = JSON.parse(await readFile(join(folder, MASTER), 'utf8'));
    return [brand.colors.sea, schemes.light.colors.accent, schemes.dark.colors.accent];
  };
  await expect.poll(colors, PATIENTLY).toEqual(['#AA0000', '{brand.colors.sea}', '{brand.colors.sea}']);
  // Escape closes one thing at a time: first the picker, and only with the next press the theme.
  await window.press('Escape');
  await expect.poll(() => read(`document.querySelector('.color-picker')`), PATIENTLY).toBe(null);
  expect(await header()).toBe('Master Basic'); // it closed the picker, no more

  await window.press('Escape');
  await expect.poll(header, PATIENTLY).toBe(null);
  await expect.poll(canvas, PATIENTLY).toMatch(/^Slide 1/);
}, 120_000);
