import { readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { discoverSelectedResolvedTheme } from '@velmora/storage/themes/select-master';

const bundled = fileURLToPath(new URL('../bundled', import.meta.url));
const keys = readdirSync(`${bundled}/themes`);

/** What every theme has, so that words find their places when an author changes the theme. */
const COMMON = 'title section body two-columns comparison statement quote number image image-text chart table steps';

test.each(keys)('the theme %s reads without issues and has what all themes have', async (key) => {
  const { snapshot, selected } = await discoverSelectedResolvedTheme(bundled, key);
  expect(selected.issues).toEqual([]);
  expect([...snapshot.layouts.keys()]).toEqual(expect.arrayContaining([...COMMON.split(' '), 'closing', 'blank']));
  expect(Object.keys(snapshot.master.textStyles!)).toEqual(
    expect.arrayContaining(['title', 'heading', 'body', 'label', 'caption', 'quote', 'number', 'code']),
  );
});
