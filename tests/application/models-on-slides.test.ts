/** 3D models that an author brings to a slide. */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import sharp from 'sharp';
import { expect, onTestFinished, test } from 'vitest';
import { glbReport } from '../../packages/core/src/media/models/model-report.ts';
import { filledModel, glbOfChunks, jsonChunk, tinyGlb } from '../../packages/core/src/media/models/tiny-models.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 30_000 };
const TREE = resolve(import.meta.dirname, '../../fixtures/gallery/media/tree.glb');

test('a dropped model stands on the slide with a floor and lights, and a hostile one is refused in a sentence', async () => {
  const { window, folder, read, painted } = await openGallery();
  await painted();
  const { session } = window.window.page as ChromiumPage;
  const drop = async (file: string, from: number) => {
    const at = (await read(`(() => {
      const { x, y, width, height } = document.querySelector('.materialized-canvas-slide').getBoundingClientRect();
      return { x: x + width * ${from}, y: y + height * 0.8 };
    })()`)) as { readonly x: number; readonly y: number };
    const data = { items: [], files: [file], dragOperationsMask: 1 };
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      await session.send('Input.dispatchDragEvent', { type, ...at, data });
    }
  };
  const inSpace = async () => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
    const kinds = ['model', 'floor', 'light'];
    return slides.shapes.objects.filter(({ type }: { readonly type: string }) => kinds.includes(type));
  };

  const bomb = join(folder, '..', 'bomb.glb');
  const accessors = [{ type: 'VEC4', componentType: 5126, count: 2 ** 31 }];
  await writeFile(bomb, glbOfChunks(jsonChunk({ asset: { version: '2.0' }, accessors })));
  await drop(bomb, 0.5);
  await window.shows('too large to import');

  await drop(TREE, 0.3);
  await expect.poll(async () => (await inSpace()).length, PATIENTLY).toBe(4);
  const [model, floor] = await inSpace();
  expect(model).toMatchObject({ type: 'model', file: 'media/tree.glb', position: { x: 576 } });
  expect(Math.abs(model.position.y - 216)).toBeLessThan(4); // pixels of the screen are larger than units of the slide
  expect(floor).toMatchObject({ type: 'floor', position: { y: model.position.y } });
  await drop(TREE, 0.7);
  await expect.poll(async () => (await inSpace()).length, PATIENTLY).toBe(5);
  await window.press('Control+z');
  await window.press('Control+z');
  await expect.poll(async () => (await inSpace()).length, PATIENTLY).toBe(0);
});

/** A sheet with a picture on it. */
function pictureModel(uri: string): Uint8Array {
  const corners = [-1, 0, 0, 1, 0, 0, 0, 2, 0];
  const { json, bin } = filledModel(
    {
      corners: { data: corners, type: 'VEC3', min: [-1, 0, 0], max: [1, 2, 0] },
      places: { data: [0, 1, 1, 1, 0.5, 0], type: 'VEC2' },
    },
    {
      scenes: [{ nodes: [0] }],
      nodes: [{ mesh: 0 }],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners', TEXCOORD_0: 'places' }, material: 0 }] }],
      images: [{ uri }],
      textures: [{ source: 0 }],
      extensionsUsed: ['KHR_materials_unlit'],
      materials: [
        { pbrMetallicRoughness: { baseColorTexture: { index: 0 } }, extensions: { KHR_materials_unlit: {} } },
      ],
    },
  );
  return tinyGlb(json, bin!);
}

test('a picture in the file of a model shows, and one on another host is never asked for', async () => {
  const asked: (string | undefined)[] = [];
  const host = createServer(({ url }, response) => void (asked.push(url), response.end()));
  await new Promise<void>((listening) => host.listen(0, '127.0.0.1', listening));
  onTestFinished(() => void host.close());
  const green = await sharp({ create: { width: 8, height: 8, channels: 3, background: '#00c040' } })
    .png()
    .toBuffer();
  const model = (id: string, x: number) => {
    return { id, type: 'model', file: `media/${id}.glb`, position: { x, y: 300, z: 0 }, scale: { x: 2, y: 2, z: 2 } };
  };
  const { window, read, painted } = await openGallery({
    prepare: async (copy) => {
      const outside = `http://127.0.0.1:${(host.address() as AddressInfo).port}/a.png`;
      await writeFile(
        join(copy, 'media/inside.glb'),
        pictureModel(`data:image/png;base64,${green.toString('base64')}`),
      );
      await writeFile(join(copy, 'media/outside.glb'), pictureModel(outside));
      const file = join(copy, 'presentation.velc');
      const deck = JSON.parse(await readFile(file, 'utf8'));
      deck.slides.shapes.objects = [model('inside', 600), model('outside', 1300)];
      await writeFile(file, JSON.stringify(deck));
    },
  });
  await painted();
  const colorAt = async (x: number) => {
    const box = `document.querySelector('.materialized-canvas-slide').getBoundingClientRect().toJSON()`;
    const slide = (await read(box)) as DOMRect;
    const [left, top] = [slide.x + (x / 1920) * slide.width, slide.y + (1 - 400 / 1080) * slide.height];
    const place = { left: Math.round(left), top: Math.round(top), width: 1, height: 1 };
    return [
      ...(await sharp(await window.picture())
        .extract(place)
        .removeAlpha()
        .raw()
        .toBuffer()),
    ];
  };
  await expect.poll(() => colorAt(600), PATIENTLY).toEqual([0, 192, 64]);
  expect([await colorAt(1300), asked]).toEqual([[255, 255, 255], []]);
  await window.click('.scene-file-issues');
  await window.shows('3D model “media/outside.glb” can’t be read.');
});

/** A sheet that turns by half in 1.5 seconds. */
function turningModel(): Uint8Array {
  const { json, bin } = filledModel(
    {
      times: { data: [0, 1.5], min: [0], max: [1.5] },
      turns: { data: [0, 0, 0, 1, 0, 0, 1, 0], type: 'VEC4' },
      corners: { data: [-1, 0, 0, 1, 0, 0, 0, 2, 0], type: 'VEC3', min: [-1, 0, 0], max: [1, 2, 0] },
    },
    {
      scenes: [{ nodes: [0] }],
      nodes: [{ name: 'Sail', mesh: 0 }],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners' }, material: 0 }] }],
      materials: [{ doubleSided: true }],
      animations: [
        {
          name: 'Turn',
          samplers: [{ input: 'times', output: 'turns' }],
          channels: [{ sampler: 0, target: { node: 0, path: 'rotation' } }],
        },
      ],
    },
  );
  return tinyGlb(json, bin!);
}

test('a model plays an Action of its file in a step, at the speed that its author gives it, and takes lights along', async () => {
  const { window, folder, read, painted } = await openGallery({
    prepare: (copy) => writeFile(join(copy, 'media/tree.glb'), turningModel()),
  });
  await painted();
  const there = (selector: string) =>
    expect.poll(() => read(`document.querySelector('${selector}') !== null`), PATIENTLY).toBe(true);
  const steps = async () => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
    return slides.space.steps;
  };
  await read(`document.querySelector('[data-vq-slide=space]').scrollIntoView({ block: 'center' })`);
  await window.click('[data-vq-slide=space]');
  await there('[data-vq-layer=tree]');
  await window.click('[data-vq-layer=tree]');
  await window.click('[role=tab][id$="-animate"]');
  await there('button[aria-label="Add Action"]');
  const addTurn = async () => {
    await window.click('button[aria-label="Add Action"]');
    await there('[data-item="Turn"]');
    await window.click('[data-item="Turn"]');
  };
  const clips = async () => Object.values((await steps())[1]?.cues ?? {});
  await addTurn();
  await expect.poll(clips, PATIENTLY).toMatchObject([{ type: 'clip', object: 'tree', action: 'Turn' }]);
  expect((await steps())[1]).toMatchObject({ 'min-duration': 1.5 });

  await addTurn(); // the new step is selected
  await there('.scene-clip input[aria-label="Duration"]');
  await window.click('.scene-clip input[aria-label="Duration"]', { count: 3 });
  await window.type('3');
  await window.press('Enter');
  await expect.poll(clips, PATIENTLY).toContainEqual(expect.objectContaining({ 'clip-scale': 2 }));

  await window.click('[data-vq-layer=tree]');
  await window.press('Control+c');
  await read(`document.querySelector('[data-vq-slide=shapes]').scrollIntoView({ block: 'center' })`);
  await window.click('[data-vq-slide=shapes]');
  await there('[data-vq-layer=rectangle]');
  await window.press('Control+v');
  const pasted = async () => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
    return slides.shapes.objects.map(({ type }: { readonly type: string }) => type).slice(-4);
  };
  await expect.poll(pasted, PATIENTLY).toEqual(['floor', 'light', 'light', 'model']);
});

test('the letters of a 3D text are made of its words, and made anew for others', async () => {
  const { application, folder, read } = await openGallery({
    prepare: async (copy) => {
      const file = join(copy, 'presentation.velc');
      const written = await readFile(file, 'utf8');
      const changed = written.replace('{"type":"file","file":"media/up.glb"}', '{"type":"extrusion"}');
      expect(changed).not.toBe(written);
      await writeFile(file, changed);
    },
  });
  const letters = async () => {
    const names = await readdir(join(application.state, 'letter-models')).catch(() => []);
    return names.filter((name) => name.endsWith('.glb'));
  };
  await expect.poll(async () => (await letters()).length, PATIENTLY).toBe(1);
  const glb = new Uint8Array(await readFile(join(application.state, 'letter-models', (await letters())[0]!)));
  expect(glbReport(glb)).toMatchObject({ nodeCount: 3, colorRoles: ['text'] });

  const words = join(folder, 'slides.md');
  await writeFile(words, (await readFile(words, 'utf8')).replace(/^Up$/m, 'Ag'));
  await expect.poll(async () => (await letters()).length, PATIENTLY).toBe(2);
  await read(`document.querySelector('[data-vq-slide=space]').scrollIntoView({ block: 'center' })`);
});
