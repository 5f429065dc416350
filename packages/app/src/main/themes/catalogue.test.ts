import { access, mkdir, readFile, readdir } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { SHIPPED_LANGUAGES } from '@velmora/core/base/locales/languages';
import { text } from '@velmora/core/interface/text/current-text';
import { applyInterfaceLanguage } from '@velmora/core/interface/text/languages';
import type { Page } from '@velmora/shell/desktop-shell';
import { expect, onTestFinished } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import { newPresentationFromTheme, ThemeCatalogue, type NewPresentationServices } from './catalogue.ts';
import { PREVIEWS, serveThemePreview, themePreviewFile } from './previews.ts';

const SHIPPED = resolve(import.meta.dirname, '../../../bundled');
const page = {} as Page;

test('every theme of the application is offered with a picture in each language', async () => {
  // No library is given, so the catalogue has no hub themes to add.
  const themes = await new ThemeCatalogue(SHIPPED).themesForNewPresentation();
  expect(themes.slice(0, 3).map(({ id }) => id)).toEqual(['basic', 'editorial', 'stage']);
  const pictures = themes.flatMap(({ themeKey }) =>
    SHIPPED_LANGUAGES.map((language) => themePreviewFile(themeKey, language)),
  );
  // `access` rejects for a file that doesn't exist, so a single missing picture fails the test.
  await Promise.all(pictures.map((file) => access(join(SHIPPED, PREVIEWS, file))));
});

test('themes are offered by their names in the language of the interface', async () => {
  await applyInterfaceLanguage('fr');
  // The language is shared by the whole module, so it has to be set back for the tests that
  // follow.
  onTestFinished(() => applyInterfaceLanguage('en'));
  // A catalogue keeps the names it read first, so a new one is needed after the language changes.
  const themes = await new ThemeCatalogue(SHIPPED).themesForNewPresentation();
  expect(themes.slice(0, 3).map(({ name }) => name)).toEqual(['Simple', 'Éditorial', 'Scène']);
});

test('no other file is served as a picture of a theme', async () => {
  const ask = async (path: string) => {
    const request = {
      method: 'GET',
      key: PREVIEWS,
      path,
      query: '',
      range: null,
      signal: new AbortController().signal,
    };
    return (await serveThemePreview(request as never, SHIPPED)).status;
  };
  expect(await ask('en/basic.png')).toBe(200);
  // A path that climbs out of the folder of previews.
  expect(await ask('../examples/basic/media/image-text.png')).toBe(404);
  expect(await ask('en/basic.json')).toBe(404);
});

test('a new presentation stands where its author wants it, and is opened', async ({ folder: place }) => {
  const { services, opened, asked } = made(join(place, 'Talk'));
  const request = { catalogKey: 'editorial', createExampleSlides: false };
  expect(await newPresentationFromTheme(services, page, request)).toBe(join(place, 'Talk'));
  expect(opened).toEqual([join(place, 'Talk')]);
  // The dialog starts in the usual folder of the recent list, with the default name.
  expect(asked).toEqual([join('/talks', text.openDialogs.newPresentation.defaultName)]);
  expect(await readdir(join(place, 'Talk/themes'))).toEqual(['editorial']);
  // The language tag comes from `locale` in `made`.
  expect(await readFile(join(place, 'Talk/presentation.velc'), 'utf8')).toContain('en-GB');
});

test('nothing is made when the author gives up, the theme is gone or the place is taken', async ({ folder: place }) => {
  const request = { catalogKey: 'basic', createExampleSlides: true };
  // A dialog answered with null ends the making without an error.
  expect(await newPresentationFromTheme(made(null).services, page, request)).toBeNull();
  const { services } = made(join(place, 'Open'));
  await expect(newPresentationFromTheme(services, page, { ...request, catalogKey: 'gone' })).rejects.toThrow(
    text.files.themeUnavailable,
  );
  // The chosen place doesn't exist yet, so this refusal comes from `isOpen` alone.
  const taken = newPresentationFromTheme({ ...services, isOpen: async () => true }, page, request);
  await expect(taken).rejects.toThrow(text.files.openPlace('Open'));
  // Now the place already holds a `themes` folder. Making the presentation must fail and leave
  // that folder as the only thing there.
  await mkdir(join(place, 'Open/themes'), { recursive: true });
  await expect(newPresentationFromTheme(services, page, request)).rejects.toThrow('themes');
  expect(await readdir(join(place, 'Open'))).toEqual(['themes']);
});

/**
 * `place` is the author's answer in the save dialog, null for giving up. `opened` and `asked` fill
 * as the services are called, so they are read after the presentation was made.
 */
function made(place: string | null) {
  const opened: string[] = [];
  const asked: (string | undefined)[] = [];
  const services: NewPresentationServices = {
    catalogue: new ThemeCatalogue(SHIPPED),
    shippedRoot: SHIPPED,
    questions: {
      async saveDialog(_, { defaultPath }) {
        asked.push(defaultPath);
        return place;
      },
    },
    // Knows no folder, so a proposed path can only come from the recent list.
    systemFolderOf: () => undefined,
    recents: { usualFolder: async () => '/talks' },
    locale: async () => 'en-GB',
    isOpen: async () => false,
    open: async (root) => opened.push(root),
  };
  return { services, opened, asked };
}
