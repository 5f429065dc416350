/*
 * Takes each bundled theme to every offered size and one more, under both policies, and expects
 * the returned master to have exactly that size. `rescaleThemeFiles` only computes texts, so the
 * bundled files stay unchanged.
 */
import { readdir } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { SLIDE_SIZES } from '@velmora/core/themes/slide-sizes';
import { expect, test } from 'vitest';
import { rescaleThemeFiles } from './slide-size.ts';

const THEMES = resolve(import.meta.dirname, '../../../../bundled/themes');

test.each(await readdir(THEMES))(
  'slides of “%s” may have every size that is offered, and that of a 4K screen',
  async (key) => {
    for (const size of [...SLIDE_SIZES, { width: 3840, height: 2160 }]) {
      for (const policy of ['fit', 'fill'] as const) {
        const { theme } = await rescaleThemeFiles(join(THEMES, key), size, policy);
        expect(theme.master.size).toEqual(size);
      }
    }
  },
);
