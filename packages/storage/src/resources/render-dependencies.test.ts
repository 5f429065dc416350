import { mkdir, mkdtemp, realpath, rename, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { renderFileReference } from '@velmora/core/base/names/resource-keys';
import { embeddedOpenType } from '@velmora/core/media/fonts/embedded-opentype';
import { tinyFont } from '@velmora/core/media/fonts/tiny-fonts';
import { filledModel, tinyGlb } from '@velmora/core/media/models/tiny-models';
import { TINY_PICTURES, jpegWithSegments, orientationFacts } from '@velmora/core/media/pictures/tiny-pictures';
import { latin1Bytes, joinedBytes } from '@velmora/core/media/bytes';
import type { DependencyInput, ResourceRecord, SlideFiles } from '@velmora/core/render/files';
import type { SceneNode } from '@velmora/core/scene/node-types';
import { discoverSelectedMaster } from '../themes/select-master.ts';
import { SharedReads } from './dependency-reads.ts';
import { admitFontRecords, dependencyFontFaces } from './font-dependencies.ts';
import { imageFileSize } from './picture-files.ts';
import {
  buildRenderDependencies,
  readRenderDependenciesAheadOfFonts,
  reuseRenderDependencies,
  verifyRenderDependencies,
} from './render-dependencies.ts';

let root: string;
beforeEach(async () => (root = await realpath(await mkdtemp(join(tmpdir(), 'resources-')))));
afterEach(() => rm(root, { recursive: true, force: true }));

const MASTER = {
  velmora: '1.0',
  type: 'master',
  id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11',
  fonts: { display: 'Own', body: 'Inter', mono: 'Own' },
  'font-files': { Own: ['own.eot', 'second.eot'] },
};

async function write(files: Record<string, Uint8Array | string>): Promise<void> {
  for (const [name, content] of Object.entries(files)) {
    await mkdir(dirname(join(root, name)), { recursive: true });
    await writeFile(join(root, name), content);
  }
}

function slide(
  slideId: string,
  ...nodes: readonly (readonly [type: 'image' | 'audio' | 'model', path: string])[]
): SlideFiles {
  const made = nodes.map(([type, path]) => {
    const target = renderFileReference('presentation', path);
    return { type, id: path, target, file: { url: target } } as unknown as SceneNode;
  });
  return { slideId, scene: { background: {} as SlideFiles['scene']['background'], nodes: made } };
}

async function inputOf(slides: readonly SlideFiles[], more: Partial<DependencyInput> = {}): Promise<DependencyInput> {
  const selectedMaster = await discoverSelectedMaster(root, 'basic');
  return { presentationRoot: root, selectedMaster, slides, ...more };
}

const masterFile = (master: object = MASTER) => ({ 'themes/basic/master.json': JSON.stringify(master) });
const plainMaster = masterFile({ ...MASTER, fonts: undefined, 'font-files': undefined });
const files = (records: readonly ResourceRecord[]) => records.filter(({ kind }) => kind !== 'font');
const gif = (frames: number) => {
  const frame = '\x2c\0\0\0\0\x01\0\x01\0\0\x02\x02\x44\x01\0';
  return latin1Bytes(`GIF89a\x01\0\x01\0\x80\0\0\0\0\0\xff\xff\xff${frame.repeat(frames)}\x3b`);
};

describe('records', () => {
  test.each([
    [
      'turned.jpg',
      jpegWithSegments(TINY_PICTURES.jpeg, joinedBytes([latin1Bytes('Exif\0\0'), orientationFacts(6)])),
      {
        status: 'available',
        size: { width: 20, height: 40 },
        orientation: 6,
      },
    ],
    ['still.gif', gif(1), { status: 'available', size: { width: 1, height: 1 } }],
    [
      'moving.gif',
      gif(2),
      {
        status: 'available',
        dataUrl: `data:image/gif;base64,${Buffer.from(gif(1)).toString('base64')}`,
      },
    ],
    ['cut.gif', gif(2).subarray(0, 30), { status: 'invalid', reason: 'invalid-image' }],
    [
      'diagram.svg',
      '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="5"><g id="themed"/><g id="author"/></svg>',
      {
        status: 'available',
        size: { width: 9, height: 5 },
        layered: true,
      },
    ],
    [
      'endless.svg',
      '<svg xmlns="http://www.w3.org/2000/svg"><g id="a"><use href="#a"/></g></svg>',
      {
        status: 'invalid',
        reason: 'invalid-image',
      },
    ],
    ['empty.png', '', { status: 'invalid', reason: 'unread', refusal: { code: 'file.incomplete' } }],
    ['words.txt', 'x', { status: 'invalid', reason: 'unsupported-image' }],
    ['folder.png/inner', 'x', { status: 'missing' }],
  ] as const)('%s', async (name, content, expected) => {
    await write({ ...plainMaster, [`media/${name}`]: content });
    const input = await inputOf([slide('a', ['image', `media/${name.replace('/inner', '/none.png')}`])]);
    const { records } = await buildRenderDependencies(input);
    expect(files(records)).toMatchObject([expected]);
    expect('dataUrl' in files(records)[0]!).toBe('dataUrl' in expected);
  });

  test('what stands where a file should be is told', async () => {
    await write({
      ...plainMaster,
      'media/a.png': TINY_PICTURES.png,
      'elsewhere/b.png': TINY_PICTURES.png,
      'media/bad.glb': 'x',
    });
    await mkdir(join(root, 'media', 'folder.png'));
    await symlink(join(root, 'elsewhere'), join(root, 'media', 'link'));
    const input = await inputOf([
      slide('a', ['image', 'media/A.PNG'], ['image', 'media/folder.png'], ['image', 'media/link/b.png']),
      slide(
        'b',
        ['image', 'media/a.png/b.png'],
        ['image', '../out.png'],
        ['model', 'media/bad.glb'],
        ['audio', 'media/a.png'],
      ),
    ]);
    const { records } = await buildRenderDependencies(input);
    expect(
      Object.fromEntries(
        files(records).map(({ reference, reason, verification }) => [reference.path, [reason, verification.state]]),
      ),
    ).toEqual({
      'media/A.PNG': [undefined, 'file'],
      'media/folder.png': ['directory', 'entry'],
      'media/link/b.png': ['symlink', 'entry'],
      'media/a.png/b.png': ['non-directory-component', 'entry'],
      '../out.png': ['invalid-reference', 'invalid-reference'],
      'media/bad.glb': ['unsupported-model', 'file'],
      'media/a.png': ['unsupported-audio', 'file'],
    });
    const spelled = records.find(({ reference }) => reference.path === 'media/A.PNG');
    expect(spelled?.verification).toMatchObject({ listed: 'media/a.png' });
    expect(records.find(({ reason }) => reason === 'symlink')?.refusal).toEqual({
      code: 'file.linked',
      values: { path: 'media/link' },
    });
  });
});

test('a model brings the Actions and nodes by which it is posed', async () => {
  const { json, bin } = filledModel(
    { times: { data: [0, 2] }, places: { data: [0, 0, 0, 1, 0, 0], type: 'VEC3' } },
    {
      scenes: [{ nodes: [0] }],
      nodes: [{ name: 'Hips' }],
      animations: [
        {
          name: 'Walk',
          samplers: [{ input: 'times', output: 'places' }],
          channels: [{ sampler: 0, target: { node: 0, path: 'translation' } }],
        },
      ],
    },
  );
  await write({ ...plainMaster, 'media/man.glb': tinyGlb(json, bin!) });
  const { records } = await buildRenderDependencies(await inputOf([slide('a', ['model', 'media/man.glb'])]));
  expect(files(records)).toMatchObject([
    { status: 'available', rig: { names: ['Hips'], actions: { Walk: { duration: 2 } } } },
  ]);
});

test('one file is one record with all its uses, and nothing is read again while it stays the same', async () => {
  await write({ ...plainMaster, 'media/a.png': TINY_PICTURES.png, 'media/b.png': TINY_PICTURES.png });
  const slides = [slide('a', ['image', 'media/a.png']), slide('b', ['image', 'media/a.png'], ['image', 'media/b.png'])];
  const first = await buildRenderDependencies(await inputOf(slides));
  expect(files(first.records).map(({ occurrences }) => occurrences.length)).toEqual([2, 1]);

  const input = await inputOf(slides);
  expect(await reuseRenderDependencies(input, first)).toBe(first);
  const fewer = await reuseRenderDependencies({ ...input, slides: slides.slice(1) }, first);
  expect(files(fewer!.records)[0]).toMatchObject({ occurrences: [{ slideId: 'b' }] });
  await write({ 'media/b.png': TINY_PICTURES.jpeg });
  expect(await reuseRenderDependencies(input, first)).toBeUndefined();
  await expect(verifyRenderDependencies(first)).rejects.toThrow('Resource identity changed');

  const second = await buildRenderDependencies({ ...input, previous: first });
  expect(files(second.records)[0]).toBe(files(first.records)[0]);
  expect(second.dependencyRevision).not.toBe(first.dependencyRevision);
});

test('a missing picture is waited for once, and then noticed when it comes', async () => {
  await write(plainMaster);
  await mkdir(join(root, 'media'));
  const late = Array.from({ length: 40 }, (_, index) => ['image', `media/${index}.png`] as const);
  const input = await inputOf([slide('a', ...late)]);
  const building = buildRenderDependencies(input);
  setTimeout(() => void write({ 'media/3.png': TINY_PICTURES.png }), 100);
  const first = await building;
  expect(files(first.records).filter(({ status }) => status === 'available')).toMatchObject([
    { reference: { path: 'media/3.png' } },
  ]);
  await write({ 'media/4.png': TINY_PICTURES.png });
  await expect(verifyRenderDependencies(first)).rejects.toThrow('Missing resource changed state');
});

test('a change of the theme is told from one of its neighbours', async () => {
  await write(plainMaster);
  const input = await inputOf([]);
  const first = await buildRenderDependencies(input);
  await write({ 'themes/other/master.json': '{}' });
  await expect(verifyRenderDependencies(first)).rejects.toThrow('Theme workspace changed');
  const second = await buildRenderDependencies(input);
  await verifyRenderDependencies(second);
  await write(masterFile({ ...MASTER, size: { width: 100, height: 100 } }));
  await expect(buildRenderDependencies(input)).rejects.toMatchObject({ code: 'stale-discovery' });

  await rename(join(root, 'themes'), join(root, 'moved'));
  await symlink(join(root, 'moved'), join(root, 'themes'));
  await expect(buildRenderDependencies(input)).rejects.toMatchObject({ code: 'invalid-root' });
});

test('held folders are not looked at', async () => {
  await write({ ...plainMaster, 'media/a.png': TINY_PICTURES.png });
  const input = await inputOf([slide('a', ['image', 'media/a.png'])]);
  const held = { presentation: true, theme: true };
  await expect(buildRenderDependencies({ ...input, held })).rejects.toThrow('A held root needs the snapshot it holds');
  const previous = await buildRenderDependencies(input);
  await rm(root, { recursive: true });
  const kept = await buildRenderDependencies({ ...input, previous, held });
  expect(files(kept.records)).toEqual(files(previous.records));
  expect(await reuseRenderDependencies(input, kept)).toBeUndefined();
});

test('readings are shared and reported while fonts are still to come', async () => {
  await write({ ...plainMaster, 'media/a.png': TINY_PICTURES.png });
  const reads = new SharedReads();
  const input = await inputOf([slide('a', ['image', 'media/a.png'])]);
  const seen: [number, number][] = [];
  const onSettled = vi.fn((_, stateOf) => {
    const { dependencies, checking } = stateOf();
    seen.push([dependencies.records.length, checking.size]);
  });
  await readRenderDependenciesAheadOfFonts(input, { reads, onSettled });
  await readRenderDependenciesAheadOfFonts(input, { reads, onSettled });
  expect(seen).toEqual([
    [0, 0],
    [1, 0],
    [1, 1],
    [1, 0],
  ]);

  const stop = AbortSignal.abort(new Error('enough'));
  await expect(buildRenderDependencies(input, { reads, signal: stop })).rejects.toThrow('enough');
});

test('fonts of the theme travel with the records, and are read once', async () => {
  const eot = embeddedOpenType(tinyFont(), { scrambled: true });
  await write({ ...masterFile(), 'themes/basic/own.eot': eot, 'themes/basic/second.eot': 'no font' });
  const input = await inputOf([]);
  const fonts = await admitFontRecords(input);
  expect(fonts.filter(({ reference }) => reference.scope === 'theme')).toMatchObject([
    { status: 'available', fontFaces: [{ family: 'slide own' }] },
    { status: 'invalid', reason: 'font-refused', refusal: { code: 'font.not-embedded' } },
  ]);
  const dependencies = await buildRenderDependencies({ ...input, fontRecords: fonts });
  const [face] = await dependencyFontFaces(dependencies, new Set(['slide own']));
  expect(Buffer.from(face!.bytes)).toEqual(Buffer.from(tinyFont()));
  const again = await admitFontRecords(input, {}, dependencies);
  expect(again[0]).toBe(fonts[0]);
});

test('the size of a picture file, as it is stored', async () => {
  await write({ 'a.avif': TINY_PICTURES.avif, 'b.png': 'no picture', 'c.mp4': 'x' });
  expect(await imageFileSize(join(root, 'a.avif'))).toEqual({ width: 40, height: 20, orientation: 1 });
  await expect(imageFileSize(join(root, 'b.png'))).rejects.toThrow('Unreadable image size');
  await expect(imageFileSize(join(root, 'c.mp4'))).rejects.toThrow('Unsupported image size');
});
