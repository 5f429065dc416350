/*
 * Checks the way of a computer's font from its folder to a theme: which faces of a family are
 * chosen, which families are offered and when that list is renewed, and how files are found,
 * copied and taken away again. The first two tests work on made-up faces without a disk. The last
 * one writes tiny fonts into a temporary home, which is made anew before each test and removed
 * after it.
 */
import { mkdir, mkdtemp, readdir, readFile, realpath, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { admitFontFile } from '@velmora/core/media/fonts/font-admission';
import type { FontInfo } from '@velmora/core/media/fonts/opentype';
import { nameTable, os2Table, tinyFont } from '@velmora/core/media/fonts/tiny-fonts';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type ComputerFace, newFontScanner, SystemFonts, variableFamilyFaces } from './computer-fonts.ts';
import { fontFolders } from './font-folders.ts';
import { embedComputerFont } from './theme-font-files.ts';

let home: string;
beforeEach(async () => {
  home = await realpath(await mkdtemp(join(tmpdir(), 'fonts-')));
});
afterEach(() => rm(home, { recursive: true, force: true }));

/**
 * The file is named by name and rank, so that a test can tell two faces of the same name apart:
 * /Mine-Bold-0 and /Mine-Bold-1.
 */
function face(name: string, facts: Partial<FontInfo> & Partial<Pick<ComputerFace, 'rank'>> = {}): ComputerFace {
  const { rank = 0, ...info } = facts;
  const fullInfo: FontInfo = {
    family: 'Mine',
    subfamily: 'Regular',
    fullName: name,
    postscriptName: name,
    weight: { min: 400, max: 400 },
    italic: false,
    width: 5,
    axes: [],
    embedding: 'installable',
    cff: false,
    ...info,
  };
  return { file: `/${name}-${rank}`, rank, index: 0, info: fullInfo, bytes: 1000 };
}

test('a theme gets each style of a family once', () => {
  const faces = [
    face('Mine-Italic', { italic: true }),
    face('Mine-Regular', { rank: 1 }),
    face('Mine-Bold', { weight: { min: 700, max: 700 }, rank: 1 }),
    face('Mine-Bold', { weight: { min: 700, max: 700 } }),
    face('Mine-Narrow', { width: 3 }),
  ];
  const files = (all: readonly ComputerFace[]) => variableFamilyFaces(all, 'Mine').map(({ file }) => file);
  // The bold face of rank 0 beats its double of rank 1, the narrow one is left out for its width,
  // and the italic one comes last although it was found first.
  expect(files(faces)).toEqual(['/Mine-Regular-1', '/Mine-Bold-0', '/Mine-Italic-0']);
  // Its weights from 100 to 900 cover the upright 400 and 700, which drop out. It isn't italic, so
  // the italic face stays.
  const variable = face('Mine-Variable', { weight: { min: 100, max: 900 } });
  expect(files([...faces, variable])).toEqual(['/Mine-Variable-0', '/Mine-Italic-0']);
});

test('only families are offered that may be copied, from a list that is renewed when the author rests', async () => {
  // Only the first two can be offered: the third may not be embedded, the fourth has no face of
  // normal width, and the fifth is a shipped family once its ending is cut off.
  let faces = [
    face('b', { family: 'Bright' }),
    face('a', { family: 'Able' }),
    face('c', { family: 'Closed', embedding: 'restricted' }),
    face('n', { family: 'Narrow only', width: 3 }),
    face('i', { family: 'Inter Variable' }),
  ];
  // Holds the latest promise of rest open until the test calls it.
  let rest = () => {};
  const scanFaces = vi.fn(async () => faces);
  const fonts = new SystemFonts({ scanFaces, rested: () => new Promise<void>((settle) => (rest = settle)) });
  // Two calls at once share one scan.
  const [first, second] = await Promise.all([fonts.families(), fonts.families()]);
  expect([first, second]).toEqual([
    ['Able', 'Bright'],
    ['Able', 'Bright'],
  ]);
  expect(scanFaces).toHaveBeenCalledTimes(1);
  faces = [face('n', { family: 'New' })];
  // Starts a refresh, which waits for the rest. Until then the old list is given, though the faces
  // have changed.
  await fonts.families();
  expect(await fonts.families()).toEqual(['Able', 'Bright']);
  const newest = fonts.newestFamilies();
  // Lets newestFamilies get as far as its wait for the refresh.
  await Promise.resolve();
  rest();
  expect(await newest).toEqual(['New']);
});

test('fonts are found in their folders and copied into a theme', async () => {
  const [own, shared] = fontFolders({ platform: 'linux', home, environment: { XDG_DATA_DIRS: join(home, 'usr') } });
  const [folder, common] = [join(home, 'kept elsewhere'), shared![0]!];
  for (const each of [folder, common, own![0]!]) await mkdir(each, { recursive: true });
  // The two links make a circle: the author's folder leads to the one kept elsewhere, and that
  // leads back. The search has to end, and to find the font behind the link.
  await symlink(folder, join(own![0]!, 'deep'));
  await symlink(own![0]!, join(folder, 'back'));
  // An fsType of 0 allows installing, 2 forbids embedding.
  const font = (name: string, fsType = 0) =>
    tinyFont({
      'OS/2': os2Table({ fsType }),
      name: nameTable([3, 1, 0x0409, 1, name], [3, 1, 0x0409, 4, name], [3, 1, 0x0409, 6, `${name}-Regular`]),
    });
  await writeFile(join(folder, 'mine.ttf'), font('Mine'));
  await writeFile(join(common, 'mine.TTF'), font('Mine'));
  await writeFile(join(common, 'closed.ttf'), font('Closed', 2));
  await writeFile(join(common, 'notes.ttf'), 'no font');

  const fonts = new SystemFonts({ scanFaces: newFontScanner([own!, shared!]), rested: async () => undefined });
  expect(await fonts.families()).toEqual(['Mine']);
  // All faces are listed here, also the closed one and the double, while a file that is no font
  // gives none.
  expect((await fonts.faces()).map(({ info, rank }) => [info.family, rank])).toEqual([
    ['Mine', 0],
    ['Closed', 1],
    ['Mine', 1],
  ]);

  const theme = join(home, 'theme');
  const { files, discard } = await embedComputerFont(theme, 'Mine', fonts);
  expect(files).toEqual([expect.stringMatching(/^fonts\/Mine-Regular-[0-9a-f]{16}\.eot$/)]);
  const copied = await readFile(join(theme, files[0]!));
  expect(admitFontFile(copied, { themeFamily: 'Mine' })).toMatchObject({ info: { family: 'Mine' } });
  // The same contents are in the theme already, so nothing is added, and discarding this second
  // copy leaves the file of the first.
  const again = await embedComputerFont(theme, 'Mine', fonts);
  expect(again.files).toEqual(files);
  await again.discard();
  expect(await readdir(join(theme, 'fonts'))).toHaveLength(1);
  await discard();
  expect(await readdir(join(theme, 'fonts'))).toEqual([]);
  // One family is there but may not be carried, the other has no faces at all. Both sentences name
  // the family.
  await expect(embedComputerFont(theme, 'Closed', fonts)).rejects.toThrow('Closed');
  await expect(embedComputerFont(theme, 'Nowhere', fonts)).rejects.toThrow('Nowhere');
});
