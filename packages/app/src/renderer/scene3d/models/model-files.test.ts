/*
 * Loads small generated box files through one shared ModelFiles and checks what survives the trip
 * from the file's JSON to the three.js scene. The first three tests look at the loaded model:
 * which nodes, pictures and extras are kept, which pieces may cast shadows, and which normals are
 * added. The last two follow a file's life from loading to being let go, including one that is
 * refused.
 */
import { Mesh, MeshStandardMaterial, type Object3D } from 'three';
import { afterEach, expect, test, vi } from 'vitest';
import { boxFile, type MadeBox } from '../made-frames.ts';
import { mayCastShadow } from './loader-plug-in.ts';
import { ModelFiles, type ModelFile } from './model-files.ts';

const files = new ModelFiles({ anisotropy: () => 4 });
// Letting go deletes the entries at once, so each test starts with no known files although the
// instance is shared.
afterEach(() => files.release());

/**
 * Each call makes a new address, and the address is the key: two calls with the same box count as
 * two files.
 */
const fileOf = (box?: MadeBox): ModelFile => ({ path: 'media/model.glb', url: URL.createObjectURL(boxFile(box)) });
const pixel = new OffscreenCanvas(1, 1);
pixel.getContext('2d')!.fillRect(0, 0, 1, 1);

test('of a file only what belongs to its shape is taken, whoever wrote it', async () => {
  const png = new Uint8Array(await (await pixel.convertToBlob()).arrayBuffer());
  const { gltf, rig, nodes } = await files.load(
    fileOf({
      material: { extras: { note: 'mine' }, pbrMetallicRoughness: { baseColorTexture: { index: 0 } } },
      values: { times: { data: [0, 1] }, places: { type: 'VEC3', data: [0, 0, 0, 1, 0, 0] } },
      rest: {
        images: [{ uri: `data:image/png;base64,${btoa(String.fromCharCode(...png))}` }],
        textures: [{ source: 0 }],
        scene: 1,
        scenes: [{ nodes: [0] }, { nodes: [1] }],
        nodes: [
          { mesh: 0 },
          { name: 'Left arm.001', mesh: 0, extras: { more: 1, velmora: { 'cast-shadow': false, box: [] } } },
        ],
        animations: [
          {
            name: 'Slide',
            samplers: [{ input: 'times', output: 'places' }],
            channels: [{ sampler: 0, target: { node: 1, path: 'translation' } }],
          },
        ],
      },
    }),
  );
  // Scene 1 is the default and the only one kept, so node 0 never becomes an object. The rig still
  // knows the clip because it is read from the bytes before the plug-in deletes the animations
  // from the loader's JSON.
  const arm = nodes.get(1) as Mesh<Mesh['geometry'], MeshStandardMaterial>;
  expect([[...nodes.keys()], gltf.scenes.length, gltf.animations, Object.keys(rig.actions)]).toEqual([
    [1],
    1,
    [],
    ['Slide'],
  ]);
  // Of the extras only the shadow entry comes back; `box` and `more` are dropped with the rest.
  expect([arm.userData.velmora, arm.userData.more, mayCastShadow(arm)]).toEqual([
    { 'cast-shadow': false },
    undefined,
    false,
  ]);
  expect(arm.material.userData).toEqual({});
  expect(arm.material.map).toMatchObject({ anisotropy: 4, image: { width: 1 } });
});

test('a node that casts no shadow says so for each piece of its mesh', async () => {
  const primitive = { attributes: { POSITION: 'corners', NORMAL: 'normals' }, indices: 'triangles' };
  const { nodes } = await files.load(
    fileOf({
      rest: {
        materials: [{}, {}],
        meshes: [{ primitives: [0, 1].map((material) => ({ ...primitive, material })) }],
        nodes: [{ mesh: 0, children: [1], extras: { velmora: { 'cast-shadow': false } } }, { mesh: 0 }],
      },
    }),
  );
  const [parent, child] = [nodes.get(0)!, nodes.get(1)!];
  // The child node hangs in the same group as the pieces of its parent's mesh. It has a node index
  // of its own, so the parent's mark passes it by.
  const pieces = parent.children.filter((each) => each !== child);
  expect([pieces.map(mayCastShadow), child.children.map(mayCastShadow)]).toEqual([
    [false, false],
    [true, true],
  ]);
});

test('meshes without normals get those of their faces, once for all that share the shape', async () => {
  const primitive = { attributes: { POSITION: 'corners' }, indices: 'triangles', material: 0 };
  const { gltf } = await files.load(
    fileOf({
      rest: {
        meshes: [{ primitives: [primitive] }],
        nodes: [{ mesh: 0 }, { mesh: 0 }],
        scenes: [{ nodes: [0, 1] }],
      },
    }),
  );
  const [first, second] = gltf.scene.children as [Mesh, Mesh];
  // Giving each face its own normals takes unshared corners, hence no index.
  expect([first.geometry === second.geometry, first.geometry.index]).toEqual([true, null]);
  expect(first.geometry.getAttribute('normal').array.slice(0, 3).map(Math.abs)).toEqual(new Float32Array([1, 0, 0]));
});

test('a file is loaded once, and again after it was let go', async () => {
  const [file, other] = [fileOf(), fileOf()];
  const loading = files.load(file);
  expect(files.load(file)).toBe(loading);
  await Promise.all([files.land(file), files.land(other)]);
  expect(files.loaded.get(file.url)!.restBox().max.toArray()).toEqual([0.5, 0.5, 0.5]);

  const geometry = vi.fn();
  // Listens before the file is let go. The geometry is disposed of in a promise callback, so the
  // count has to be polled.
  meshOf((await loading).gltf.scene).geometry.addEventListener('dispose', geometry);
  expect(files.letGo(new Set([other.url]))).toEqual([file.url]);
  await expect.poll(() => geometry.mock.calls.length).toBe(1);
  expect([files.loaded.has(file.url), files.load(file) === loading]).toEqual([false, false]);
});

test('what can’t be shown stays refused until it is let go', async () => {
  const outside = fileOf({ rest: { images: [{ uri: 'https://example.org/a.png' }] } });
  await expect(files.land(outside)).rejects.toThrow('outside itself');
  // The second call gets the same rejected promise, with no new fetch.
  await expect(files.load(outside)).rejects.toThrow('outside itself');
  // A refused file never reaches `loaded` but stays pending, and so letting go still names it.
  expect([files.loaded.size, files.letGo(new Set())]).toEqual([0, [outside.url]]);
});

function meshOf(scene: Object3D): Mesh {
  return scene.children.find((child) => child instanceof Mesh)!;
}
