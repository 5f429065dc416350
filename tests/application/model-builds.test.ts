/** Code that an agent wrote builds a 3D model, and reaches nothing but its own page. */
import { execFile } from 'node:child_process';
import { readFile, writeFile } from 'node:fs/promises';
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const launcher = resolve(import.meta.dirname, '../../native/velc/launcher');

const LAMP = `export default async (kit, { high }) => {
  const { three } = kit;
  const tree = await kit.model('media/tree.glb');
  const model = new three.Group();
  const lamp = new three.Mesh(new three.CylinderGeometry(0.2, 0.2, high), new three.MeshStandardMaterial({ name: 'color:accent' }));
  lamp.position.y = high / 2;
  lamp.name = 'Lamp';
  model.add(lamp, tree.scene);
  const turn = new three.QuaternionKeyframeTrack('Lamp.quaternion', [0, 1], [0, 0, 0, 1, 0, 1, 0, 0]);
  return { model, actions: [new three.AnimationClip('Turn', 1, [turn])] };
};`;

test('a module builds a model, and one that looks for a way out finds none', async () => {
  let visits = 0;
  const server = createServer((_, answer) => {
    visits += 1;
    answer.setHeader('access-control-allow-origin', '*').end('x');
  }).listen(0, '127.0.0.1');
  await once(server, 'listening');
  onTestFinished(() => void server.close());
  const { port } = server.address() as AddressInfo;
  const probe = `export default async () => {
    const answers = await Promise.allSettled([
      fetch('http://127.0.0.1:${port}/'),
      import('http://127.0.0.1:${port}/a.js'),
      new Promise((open, fail) => Object.assign(new WebSocket('ws://127.0.0.1:${port}'), { onopen: open, onerror: fail })),
    ]);
    return answers.map(({ status }) => status).join();
  };`;

  const { application, folder } = await openGallery();
  const build = (request: object): Promise<Record<string, unknown>> =>
    new Promise((settle, fail) => {
      const env = { ...process.env, VELMORA_STATE_DIR: application.state };
      execFile(
        launcher,
        ['models_build', JSON.stringify(request)],
        { env, maxBuffer: 1e9 },
        (error, stdout, stderr) => {
          if (stdout === '') fail(error ?? new Error(stderr));
          else settle(JSON.parse(stdout));
        },
      );
    });
  const lamp = { name: 'Lamp', module: LAMP, data: { high: 3 }, modelFiles: ['media/tree.glb'] };
  const built = await build(lamp);
  expect(built).toMatchObject({
    file: 'generated/Lamp.glb',
    report: { height: 3, actions: [{ name: 'Turn', end: 1 }] },
  });

  await expect(build({ name: 'Way out', module: probe })).rejects.toThrow(/returned string, not a model.*refused/s);
  expect(visits).toBe(0);
  const word = { name: 'Word', slideId: 'space', objectId: 'word' };
  const letters = await build({
    ...word,
    module: 'export default async (kit, { words }) => ({ model: await kit.letters(words) })',
  });
  expect(letters).toMatchObject({ file: 'generated/Word.glb', report: { nodeCount: 3, colorRoles: ['text'] } });
  const file = join(folder, 'presentation.velc');
  const written = await readFile(file, 'utf8');
  const model = { type: 'file', file: letters.file, 'built-from': letters['built-from'] };
  await writeFile(file, written.replace('{"type":"file","file":"media/up.glb"}', JSON.stringify(model)));

  const greedy = 'export default () => { const all = []; for (;;) all.push(new Uint8Array(2 ** 27).fill(1)); };';
  await expect(build({ name: 'Greedy', module: greedy })).rejects.toThrow(/memory/);
  await expect(build({ name: 'Broken', module: 'export default () => lamp;' })).rejects.toThrow(/lamp is not defined/);
});
