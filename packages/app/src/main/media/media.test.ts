/*
 * Runs the media code against real files in a temporary presentation: finding and describing
 * files, adding them, moving them, and the imports built on that. Before each test a fresh root is
 * made, and it is removed afterwards, so tests share no files; the steps inside a test, however,
 * often build on what earlier steps left on disk, and their order matters. Additions go through
 * staging, publishing and discarding, while moves are handed over as whole batches. Many refusals
 * are compared with the sentences in `text`, so the reason is tested along with the failure.
 */
import { mkdir, mkdtemp, readdir, readFile, realpath, rm, stat, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { text } from '@velmora/core/interface/text/current-text';
import { withChunkAfterHeader } from '@velmora/core/media/pictures/headers/png';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import type { DocumentHost } from '../documents/document-host.ts';
import { WorkLanes } from '../documents/work-lanes.ts';
import { importFile, importPaidFile } from './imports.ts';
import { containedMediaFile, describeMedia } from './media-files.ts';
import {
  heldEntryUnder,
  makeMediaFolder,
  MediaNameTakenError,
  mediaEntriesUnder,
  moveMediaFiles,
} from './media-moves.ts';
import { filesBeside } from './model-imports.ts';
import { importImageBytes, type PublishOptions, type StageOptions } from './media-staging.ts';

const { png, jpeg } = TINY_PICTURES;
let root: string;
beforeEach(async () => {
  // The temporary directory can itself lie behind a link. Resolving it here lets paths joined to
  // `root` equal the real paths that the code returns.
  root = await realpath(await mkdtemp(join(tmpdir(), 'media-')));
  // `media` must stand before a test starts, because moves are refused without it; the hidden file
  // brings the folder into being.
  await write({ 'presentation.velc': '{}', 'media/.keep': '' });
});
afterEach(() => rm(root, { recursive: true, force: true }));

async function write(files: Record<string, Uint8Array | string>): Promise<void> {
  for (const [name, content] of Object.entries(files)) {
    await mkdir(dirname(join(root, name)), { recursive: true });
    await writeFile(join(root, name), content);
  }
}

describe('files', () => {
  test('a file is found only inside the presentation and without links', async () => {
    await write({ 'media/a.png': png, 'other/b.png': png });
    // A folder with a picture's name shows that the extension alone doesn't make something a file.
    await mkdir(join(root, 'media', 'folder.png'));
    // The link leads to a folder that does hold `b.png`, so the refusal comes from the link and
    // not from a missing file.
    await symlink(join(root, 'other'), join(root, 'media', 'link'));
    expect(await containedMediaFile(root, 'media/a.png')).toBe(join(root, 'media/a.png'));
    const { notInside, linkOnTheWay, notAFile, fileMissing } = text.files;
    for (const [path, sentence] of [
      ['media/../presentation.velc', notInside],
      ['/etc/passwd', notInside],
      ['media/link/b.png', linkOnTheWay],
      ['media/folder.png', notAFile],
      ['media/none.png', fileMissing],
    ] as const) {
      await expect(containedMediaFile(root, path)).rejects.toThrow(sentence);
    }
  });

  test('a screenshot of a sharp display wants to be half as large as it is', async () => {
    // Builds the PNG density chunk: pixels per unit across and down as big-endian 32-bit numbers,
    // then the unit, where 1 means the metre.
    const density = (perMeter: number) => {
      const data = new Uint8Array(9);
      new DataView(data.buffer).setUint32(0, perMeter);
      new DataView(data.buffer).setUint32(4, perMeter);
      data[8] = 1;
      return withChunkAfterHeader(png, 'pHYs', data);
    };
    // 5669 dots per metre are about 144 per inch and 11811 about 300. The first picture gets a
    // placement of half its 40 by 20, the print one gets none.
    await write({ 'media/sharp.png': density(5669), 'media/print.png': density(11811), 'media/bad.png': 'x' });
    const size = { width: 40, height: 20 };
    expect(await describeMedia(root, 'media/sharp.png')).toEqual({
      file: 'media/sharp.png',
      created: false,
      type: 'image',
      size,
      placementSize: { width: 20, height: 10 },
    });
    expect(await describeMedia(root, 'media/print.png')).toMatchObject({ size });
    expect(await describeMedia(root, 'media/print.png')).not.toHaveProperty('placementSize');
    // A file that is no readable picture is still described, just without a size.
    expect(await describeMedia(root, 'media/bad.png')).not.toHaveProperty('size');
    await expect(describeMedia(root, 'media/none.png')).rejects.toThrow(text.images.import.missing('none.png'));
  });

  test('a model reads only what lies beside it', async () => {
    await write({ 'model/a b.bin': 'data', 'secret.txt': 'x' });
    const read = (address: string) => filesBeside(join(root, 'model/boat.gltf'), [address], 0);
    // The result is keyed by the address as the model writes it, with `%20`, although the file on
    // disk has a space.
    expect(Buffer.from((await read('a%20b.bin'))['a%20b.bin']!).toString()).toBe('data');
    // `%2E%2E` stands for two dots, so the check has to see the decoded address. The file exists,
    // which rules out a refusal for a missing one.
    await expect(read('%2E%2E/secret.txt')).rejects.toThrow(text.modelImport.outsideFolder('../secret.txt'));
    // A percent sign without two hex digits can't be decoded; the address is then taken literally
    // and reported as missing.
    await expect(read('none%.bin')).rejects.toThrow(text.modelImport.fileMissing('none%.bin'));
    await expect(read('https://a.b/c')).rejects.toThrow(text.modelImport.pointsAtUrl('https://a.b/c'));
  });
});

describe('adding', () => {
  async function add(name: string, bytes: Uint8Array, stage: StageOptions = {}, publish: PublishOptions = {}) {
    const staged = await importImageBytes(root, name, bytes, stage);
    const published = await staged.publish(publish);
    // Needed even after publishing: when a file that was already there is taken instead, the
    // staged one still lies in the media folder.
    await staged.discard();
    return published;
  }

  test('the same picture is kept once, unless its file may come back or another one is wanted', async () => {
    await write({ 'media/deep/Photo.PNG': png, 'media/talk/presentation.velc': '{}', 'media/talk/a.png': jpeg });
    // The match is found in a deeper folder and under other capitals, and the answer is the path
    // as it stands on disk.
    expect(await add('photo.png', png)).toEqual({ file: 'media/deep/Photo.PNG', created: false });
    const claim = vi.fn();
    // Retiring the folder also rules out the file inside it as a match, so the same bytes are
    // published again.
    expect(await add('photo.png', png, {}, { retired: ['media/deep'], claim })).toEqual({
      file: 'media/photo.png',
      created: true,
    });
    expect(claim).toHaveBeenCalledWith(['media/photo.png']);
    // The step before left `photo.png` behind, so the copy gets the next free name.
    expect(await add('photo.png', png, { reuse: 'never' })).toEqual({ file: 'media/photo-2.png', created: true });
    // The same bytes lie in `photo.png`, but under `same-name` a match with another name doesn't
    // count.
    expect(await add('other.png', png, { reuse: 'same-name' })).toEqual({ file: 'media/other.png', created: true });
    expect(await add('a.png', jpeg)).toEqual({ file: 'media/a.png', created: true }); // the inner talk's is its own
    // The staged file is opened with mode 0600, so publishing has to widen it. The mask drops the
    // bits that tell the file type.
    expect((await stat(join(root, 'media/a.png'))).mode & 0o777).toBe(0o644);
    expect(await readdir(join(root, 'media'))).not.toContainEqual(expect.stringMatching(/^\.vq/));
  });

  test('names in use stay free', async () => {
    await write({ 'media/set/A.png': jpeg });
    const taken = ['media/set/a-2.png', 'media/set/a-3.png/x', 'media/a-4.png'];
    const options = { folder: 'set', reuse: 'never' } as const;
    // `A.png` on disk blocks `a.png`, `a-2.png` is taken, and `a-3.png/x` claims `a-3.png` as a
    // folder. `media/a-4.png` lies outside `set` and blocks nothing there, so number 4 is free.
    expect(await add('a.png', png, options, { taken })).toMatchObject({ file: 'media/set/a-4.png' });
    await expect(add('a.txt', png)).rejects.toThrow('Image bytes need a picture name');
    await expect(add('a.png', new Uint8Array())).rejects.toThrow(text.images.import.empty);
  });

  test('where a cloud drive copies the folder, no two people choose one name for different files', async () => {
    const isDelivered = async () => true;
    const added = async (name: string, bytes: Uint8Array, stage?: StageOptions) => {
      const { file } = await add(name, bytes, stage, { isDelivered });
      await rm(join(root, file)); // the next one is added on another computer
      return file;
    };
    const [ada, ben] = [await added('photo.jpg', jpeg), await added('photo.jpg', png)];
    expect(ada).toMatch(/^media\/photo-[0-9a-f]{4}\.jpg$/);
    expect(ben).not.toBe(ada);
    // A name that already carries the digest of its content stays as it is and gets no second
    // suffix.
    expect(await added(basename(ada), jpeg)).toBe(ada);
    const copy = { reuse: 'never' } as const; // both are about to change it
    const copies = new Set<string>();
    for (let people = 0; people < 3; people++) copies.add(await added('photo.jpg', jpeg, copy));
    // These names come from chance, not from the content, so equal bytes can part. Two of the
    // three draws may still coincide, hence more than one name and not exactly three.
    expect(copies.size).toBeGreaterThan(1);

    const { file } = await add('photo.jpg', jpeg, {}, { isDelivered });
    // The file on disk carries a digest in its name, and must still count as the same name as
    // plain `photo.jpg`.
    expect(await add('photo.jpg', jpeg, { reuse: 'same-name' }, { isDelivered })).toEqual({ file, created: false });
  });

  test('a media folder that became a link takes nothing', async () => {
    // Staged while `media` is still a real folder, so that publishing is what meets the link. The
    // second import below is refused earlier, at staging.
    const staged = await importImageBytes(root, 'a.png', png);
    await rm(join(root, 'media'), { recursive: true });
    await mkdir(join(root, 'elsewhere'));
    await symlink(join(root, 'elsewhere'), join(root, 'media'));
    const refusal = text.mediaFiles.mediaFolderMissing;
    await expect(staged.publish()).rejects.toThrow(refusal);
    await expect(importImageBytes(root, 'b.png', png)).rejects.toThrow(refusal);
    expect(await readdir(join(root, 'elsewhere'))).toEqual([]);
  });
});

describe('moving', () => {
  const move = (...moves: [from: string, to: string][]) =>
    moveMediaFiles(
      root,
      moves.map(([from, to]) => ({ from, to })),
    );

  test('files and folders move and change their spelling, but never onto another one', async () => {
    await write({ 'media/a.png': png, 'media/b.png': jpeg, 'media/set/c.png': png });
    const { mediaFiles } = text;
    // All rows run on the same files, so a refusal that had moved something would upset the rows
    // after it. In the last row both targets are free on disk and clash just with each other.
    for (const [moves, sentence] of [
      [[['media/a.png', 'media/B.png']], mediaFiles.existsIn('B.png', null)],
      [[['media/none.png', 'media/x.png']], mediaFiles.gone('none.png')],
      [[['media/a.png', 'media/none/x.png']], mediaFiles.notAFolder('none')],
      [[['media/a.png', 'slides.md']], mediaFiles.wouldLeave('slides.md')],
      [[['media/set', 'media/set/inner']], mediaFiles.intoItself('set')],
      [
        [
          ['media/a.png', 'media/x.png'],
          ['media/b.png', 'media/X.png'],
        ],
        mediaFiles.exists('X.png'),
      ],
    ] as [[string, string][], string][]) {
      await expect(move(...moves)).rejects.toThrow(sentence);
    }
    // Nothing stands at `media/new`; the claimed path below it is enough to refuse the folder.
    const reserved = moveMediaFiles(root, [{ from: 'media/set', to: 'media/new' }], { taken: ['media/new/gone.png'] });
    await expect(reserved).rejects.toThrow(MediaNameTakenError);

    const moves: [string, string][] = [
      ['media/a.png', 'media/A.png'],
      ['media/set', 'media/Album'],
      ['media/b.png', 'media/c.png'],
    ];
    expect(await move(...moves)).toEqual({ done: moves.map(([from, to]) => ({ from, to })) });
    // Reading the folder shows the spelling on disk, which a lookup by path would hide where
    // capitals are ignored. The default sort puts capitals before small letters.
    expect((await readdir(join(root, 'media'))).sort()).toEqual(['.keep', 'A.png', 'Album', 'c.png']);
    expect(await readFile(join(root, 'media/c.png'))).toEqual(Buffer.from(jpeg));
  });

  test('another presentation inside is left alone', async () => {
    await write({
      'media/talk/presentation.velc': '{}',
      'media/talk/a.png': png,
      'media/set/talk/presentation.velc': '{}',
    });
    const { ownPresentation, holdsPresentation } = text.mediaFiles;
    await expect(move(['media/talk/a.png', 'media/a.png'])).rejects.toThrow(ownPresentation('talk'));
    // `set` is no presentation itself but holds one, so the refusal names both folders.
    await expect(move(['media/set', 'media/other'])).rejects.toThrow(holdsPresentation('set', 'talk'));
    await expect(makeMediaFolder(root, 'media/talk/new')).rejects.toThrow(ownPresentation('talk'));
    // `media/set` is listed without the presentation in it, and `media/talk` yields nothing, not
    // even itself.
    expect(await mediaEntriesUnder(root, [], ['media/set', 'media/talk'])).toEqual({
      files: [],
      folders: ['media/set'],
    });
  });

  test('folders are made, and what an operation reaches is listed once', async () => {
    await makeMediaFolder(root, 'media/set');
    await expect(makeMediaFolder(root, 'media/set')).rejects.toMatchObject({ code: 'EEXIST' });
    await expect(makeMediaFolder(root, 'themes/set')).rejects.toThrow(text.mediaFiles.wouldLeave('set'));
    await write({ 'media/set/a.png': png, 'media/set/.b': '', 'media/set/deep/c.png': png });
    // The second spelling of the folder and of `a.png` add nothing, the hidden `.b` is skipped,
    // and `generated/x.png` drops out because there is no such top folder.
    expect(await mediaEntriesUnder(root, ['media/SET/A.png', 'generated/x.png'], ['media/set', 'media/SET'])).toEqual({
      files: ['media/set/a.png', 'media/set/deep/c.png'],
      folders: ['media/set', 'media/set/deep'],
    });
  });

  test('Windows tells which file stands in the way', async () => {
    await write({ 'media/set/deep/a.png': png });
    const refusal = Object.assign(new Error(), { code: 'EPERM' });
    const isHeld = async (path: string) => path.endsWith('a.png');
    // The check and the platform are passed in, so the search runs the same on any system. `set`
    // and `set/deep` are asked first and aren't held, so it goes on down to the file.
    const held = await heldEntryUnder(refusal, join(root, 'media'), isHeld, 'win32');
    expect(held).toEqual({ path: 'set/deep/a.png', held: 'file' });
    expect(await heldEntryUnder(refusal, join(root, 'media'), isHeld, 'linux')).toBeUndefined();
  });
});

test('a picture that was paid for comes in while the presentation closes, and as a file of its own', async () => {
  const lane = new WorkLanes();
  const host = { folder: { root }, lane, fileTurn: () => ({}) } as unknown as DocumentHost;
  // The lane is closed before the imports start, so they must get through without being turned
  // away by it.
  lane.close();
  const names = [await importPaidFile(host, 'Sea.png', png), await importPaidFile(host, 'Sea.png', png)];
  // The bytes are equal, yet the second import isn't folded into the first: each gets its own
  // file.
  expect(names).toEqual(['media/Sea.png', 'media/Sea-2.png']);
  expect(await readFile(join(root, names[1]!))).toEqual(Buffer.from(png));
});

test('a drawing that was copied out of a web page becomes a file that shows it', async () => {
  const host = { folder: { root }, lane: new WorkLanes(), fileTurn: () => ({}) } as unknown as DocumentHost;
  await write({ 'logo.svg': '<svg viewBox="0 0 40 20"><path d="M0 0h9"/></svg>' });
  const imported = await importFile(host, join(root, 'logo.svg'));
  expect(imported).toMatchObject({ file: 'media/logo.svg', size: { width: 40, height: 20 } });
  // Inside a web page an svg element needs no namespace, but a file of its own does, so the import
  // has to add it.
  expect(await readFile(join(root, 'media/logo.svg'), 'utf8')).toContain('<svg xmlns="http://www.w3.org/2000/svg" ');
});
