/*
 * Runs the media import method on a real presentation folder, a temporary copy of the gallery,
 * with a bundled model worker but a stubbed video still and empty hidden pages. The setup opens
 * one runtime and builds `bring`, which sends a request and checks the answer against the method's
 * result schema before a test sees it. The tests share that runtime and folder, so what one of
 * them imports is still there for the next. Some read the disk afterwards, to see where files went
 * and that the scratch folder is empty again.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { Ajv } from 'ajv';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { METHODS } from '@velmora/core/automation/method-table';
import type { ImportedMedia, ImportMediaRequest } from '@velmora/core/automation/methods/media';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { bundleForNode } from '../../../../../../scripts/build.mjs';
import { ModelImports } from '../../media/model-imports.ts';
import { ScratchFolders } from '../../run-folders.ts';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { agentMediaMethods } from './media.ts';

/**
 * Resolved against the working directory, so the tests have to run from the folder that holds
 * `fixtures`.
 */
const GALLERY = resolve('fixtures/gallery');
const WORKER = '.build/tests/agent-media-worker.mjs';

let home: string;
let runtime: PresentationRuntime;
let bring: (request: ImportMediaRequest) => Promise<ImportedMedia>;
/**
 * Answers with a frame of 640 by 360 unless a test overrides it. The cast allows null as an answer
 * too, which stands for a video whose frame can't be read.
 */
const still = vi.fn(
  async () => ({ hash: 'a', size: { width: 640, height: 360 } }) as { hash: string; size: never } | null,
);

beforeAll(async () => {
  await bundleForNode('packages/app/src/main/workers/model-worker/worker.ts', WORKER);
  // The system's temporary folder may be reached through a symbolic link, as on macOS. The real
  // path keeps later path comparisons from failing over that.
  home = await realpath(await mkdtemp(join(tmpdir(), 'agent-media-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  await mkdir(join(home, 'given'));
  runtime = await openQuietly(join(home, 'talk'));
  const methods = agentMediaMethods({
    hiddenPages: {} as HiddenPages,
    models: new ModelImports(resolve(WORKER)),
    scratch: new ScratchFolders(join(home, 'scratch'), 'run'),
    stills: { get: still },
  });
  // Ajv's strict mode objects to schemas whose `type` lists several types unless this option
  // allows them.
  const matches = new Ajv({ allowUnionTypes: true }).compile(METHODS['media.import'].resultSchema!);
  bring = async (request) => {
    const answer = await methods['media.import'](request, { signal: undefined, window: 1, runtime });
    // Arguments are evaluated from left to right, so `matches.errors` already belongs to this
    // answer when it becomes the failure message.
    expect(matches(answer), JSON.stringify(matches.errors)).toBe(true);
    return answer as ImportedMedia;
  };
}, 60_000);
afterAll(async () => {
  // The runtime is unset if the setup failed before opening it. It is closed before its folder
  // goes away beneath it.
  await runtime?.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

async function given(name: string, content: string | Uint8Array): Promise<string> {
  await writeFile(join(home, 'given', name), content);
  return join(home, 'given', name);
}
const base64 = (bytes: Uint8Array) => Buffer.from(bytes).toString('base64');

test('files come in by their path or as bytes, once, and leave nothing behind', async () => {
  const path = await given('Dot.png', TINY_PICTURES.png);
  const dot = { type: 'image', file: 'media/Dot.png' };
  expect(await bring({ path })).toMatchObject(dot);
  // The same bytes under another name yield the file that is already there, so no media/Other.png
  // comes up.
  expect(await bring({ name: 'Other.png', data: base64(TINY_PICTURES.png) })).toMatchObject(dot);
  // The name is made portable on the way: the leading dots go and the question mark becomes a
  // hyphen, while the extension stays.
  expect(await bring({ name: '..Photo?.jpg', data: base64(TINY_PICTURES.jpeg) })).toMatchObject({
    file: 'media/Photo-.jpg',
  });
  // Three letters of text pass as audio, since the kind follows from the extension. The exact
  // match also shows that audio is answered without a size or warnings.
  expect(await bring({ path: await given('hum.ogg', 'hum') })).toEqual({ type: 'audio', file: 'media/hum.ogg' });
  expect(await readdir(join(home, 'scratch/run'))).toEqual([]);
});

test('a theme gets files of its own', async () => {
  const request = { name: 'Mark.png', data: base64(TINY_PICTURES.png), fileScope: 'theme' } as const;
  expect(await bring(request)).toMatchObject({ type: 'image', file: 'media/Mark.png' });
  // The answer's path is relative to the theme's folder, so media/Mark.png is found under
  // themes/basic and not in the presentation's own media folder.
  const copy = await readFile(join(home, 'talk/themes/basic/media/Mark.png'));
  expect(copy.equals(TINY_PICTURES.png)).toBe(true);
  expect(await readdir(join(home, 'talk/media'))).not.toContain('Mark.png');
  expect(await readdir(join(home, 'scratch/run'))).toEqual([]);
});

test('a video comes in also when nobody can tell its size', async () => {
  // The presentation is a copy of the gallery and already holds this film, so both imports answer
  // with the same name.
  const path = join(GALLERY, 'media/film.webm');
  const film = { type: 'video', file: 'media/film.webm' };
  expect(await bring({ path })).toEqual({ ...film, size: { width: 640, height: 360 } });
  // Holds for a single call, after which the stub gives its usual frame again.
  still.mockResolvedValueOnce(null);
  expect(await bring({ path })).toEqual({ ...film, warnings: ['Couldn’t read the video’s first frame'] });
});

test('a model comes in with what it can do', async () => {
  const model = await bring({ path: join(GALLERY, 'media/tree.glb') });
  expect(model).toMatchObject({ type: 'model', report: { height: expect.any(Number) } });
  // Sends back the bytes that the first import kept, not the gallery's source, under a differently
  // written name. They have to lead to the same file.
  const again = { name: 'Tree.glb', data: base64(await readFile(join(home, 'talk', model.file))) };
  expect(await bring(again)).toMatchObject({ type: 'model', file: model.file });
});

// The rows fail at successive checks: a .gltf sent as bytes, an extension that is no medium, and a
// usable extension with no file behind it. The second never gets as far as the disk.
test.each([
  [{ name: 'clip.gltf', data: 'AAAA' }, 'A .gltf needs the files beside it.'],
  [{ path: '/etc/hosts.txt' }, 'hosts.txt isn’t an image, video, audio file, or 3D model that VelMora imports.'],
  [{ path: '/none/photo.png' }, 'No file at /none/photo.png'],
])('%j is refused', async (request, message) => {
  await expect(bring(request as ImportMediaRequest)).rejects.toMatchObject({
    code: 'refused',
    message: expect.stringContaining(message),
  });
});
