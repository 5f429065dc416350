/*
 * Runs the import on small models built in memory and on one gallery file, and checks both the
 * file that comes back and the sentences the author is told. The helpers put a triangle into glTF
 * JSON, pack it as a GLB and import it under a fixed name. The first tests cover models that are
 * kept, mended, packed or unpacked; the table at the end holds sources that must be refused. Test
 * bodies run after the module has loaded, so they may use constants declared further down, but the
 * table is built while it loads and needs its constants above it.
 */
import { resolve } from 'node:path';
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { text } from '@velmora/core/interface/text/current-text';
import { readGlb } from '@velmora/core/media/models/glb';
import { glbReport } from '@velmora/core/media/models/model-report';
import { filledModel, jsonChunk, glbOfChunks, tinyGlb } from '@velmora/core/media/models/tiny-models';
import { type Extension, WebIO } from '@gltf-transform/core';
import { ALL_EXTENSIONS, EXTMeshoptCompression, KHRDracoMeshCompression } from '@gltf-transform/extensions';
import draco from 'draco3dgltf';
import { MeshoptEncoder } from 'meshoptimizer/encoder';
import { importModel } from './import-model.ts';

/**
 * Three corners of three floats make 36 bytes, the length the glTF test states for its buffer. The
 * top corner at y = 1 gives the height of 1 that the reports expect.
 */
const CORNERS = { data: [0, 0, 0, 1, 0, 0, 0, 1, 0], type: 'VEC3', min: [0, 0, 0], max: [1, 1, 0] };
const TRIANGLE = { meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }] };

/**
 * What a test passes as rest comes last, so it can replace the triangle's meshes with its own.
 */
function model(rest: object, values = {}) {
  const { json, bin } = filledModel({ corners: CORNERS, ...values }, { ...TRIANGLE, ...rest });
  return { json, bin: bin!, glb: tinyGlb(json, bin!) };
}

const imported = (source: Uint8Array, resources?: Record<string, Uint8Array>) =>
  importModel({ source, name: 'made.glb', resources });

test('a model that slides can show stays the same file', async () => {
  const tree = new Uint8Array(await readFile(resolve('fixtures/gallery/media/tree.glb')));
  expect(await imported(tree)).toEqual({ glb: tree, changes: [] });
});

test('cameras, lights and doubtful names are told, and a second import changes nothing', async () => {
  // Two nodes share a name, two cameras have none, and both the light and the made-up extension
  // are only used, not required, so the import can go on without them.
  const { glb } = model({
    scenes: [{ nodes: [0, 1, 2, 3, 4] }],
    nodes: [
      { mesh: 0, name: 'Leaf' },
      { mesh: 0, name: 'Leaf' },
      { camera: 0 },
      { camera: 0 },
      { name: 'Sun', extensions: { KHR_lights_punctual: { light: 0 } } },
    ],
    cameras: [{ type: 'perspective', perspective: { yfov: 1, znear: 0.1 } }],
    extensionsUsed: ['KHR_lights_punctual', 'MADE_up'],
    extensions: { KHR_lights_punctual: { lights: [{ type: 'point' }] } },
  });
  const first = await imported(glb);
  // The sentences come in the order of the import's steps. Nodes are named last, which is why the
  // cameras are still told as unnamed. "Node 3" is the node at index 2, as the names count from
  // one.
  expect(first.changes).toEqual([
    "Removed the model's 2 cameras: (unnamed) and (unnamed). The slide has its own camera",
    "Removed the model's light: Sun. The slide has its own lights",
    "Removed what the glTF extension MADE_up adds. Slides don't show it",
    'Named 2 nodes with no name after their number in the file, such as "Node 3"',
    'Renamed 1 node that repeated an earlier node\'s name: "Leaf 2"',
  ]);
  // The nodes that held the cameras and the light stay, so there are still five.
  expect(glbReport(first.glb)).toMatchObject({ height: 1, nodeCount: 5, extensions: [] });
  // A model that was mended once needs nothing more, so its own bytes come back.
  expect(await imported(first.glb)).toEqual({ glb: first.glb, changes: [] });
});

test('a glTF brings the files beside it, and keeps what was written on its parts', async () => {
  const { json, bin } = model({
    nodes: [{ mesh: 0, name: 'Leaf', extras: { velmora: { 'cast-shadow': false } } }],
    scenes: [{ nodes: [0] }],
    buffers: [{ uri: 'leaf.bin', byteLength: 36 }],
  });
  // The record goes into the asset's extras, while the extras of the node have to survive the
  // rewriting.
  const { glb, changes } = await importModel({
    source: new TextEncoder().encode(JSON.stringify(json)),
    name: 'leaf.gltf',
    resources: { 'leaf.bin': bin },
    record: { hand: true },
  });
  expect(changes).toEqual(['Packed 1 file from beside the glTF: leaf.bin']);
  expect(readGlb(glb).json).toMatchObject({
    asset: { extras: { velmora: { hand: true } } },
    nodes: [{ extras: { velmora: { 'cast-shadow': false } } }],
  });
});

test('compressed meshes and textures are unpacked', async () => {
  // The image names its buffer view by number, so the picture has to come right after the corners.
  // The bytes of the order are the 16-bit numbers 0, 1 and 2, low byte first.
  const { glb } = model(
    {
      ...SCENE,
      textures: [{ extensions: { KHR_texture_basisu: { source: 0 } } }],
      images: [{ name: 'Red', mimeType: 'image/ktx2', bufferView: 1 }],
      materials: [{ pbrMetallicRoughness: { baseColorTexture: { index: 0 } } }],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners' }, indices: 'order', material: 0 }] }],
      extensionsUsed: ['KHR_texture_basisu'],
      extensionsRequired: ['KHR_texture_basisu'],
    },
    { picture: { data: redKtx2() }, order: { data: Uint8Array.of(0, 0, 1, 0, 2, 0), componentType: 5123, count: 3 } },
  );
  const { glb: unpacked, changes } = await imported(glb);
  expect(changes).toEqual(['Converted 1 KTX2 texture to PNG: Red 4×4']);

  const io = new WebIO().registerExtensions(ALL_EXTENSIONS);
  for (const Compression of [EXTMeshoptCompression, KHRDracoMeshCompression]) {
    // Each round reads the unpacked file anew, so the second compression isn't laid over the
    // first.
    const document = await io.readBinary(unpacked as Uint8Array<ArrayBuffer>);
    document.createExtension<Extension>(Compression).setRequired(true);
    await MeshoptEncoder.ready;
    io.registerDependencies({
      'meshopt.encoder': MeshoptEncoder,
      'draco3d.encoder': await draco.createEncoderModule(),
    });
    const packed = await io.writeBinary(document);
    // The report has to fail on the packed file and name the extension. Without this, a file that
    // was never compressed would pass the next check too.
    expect(() => glbReport(packed)).toThrow(Compression.EXTENSION_NAME);
    expect(glbReport((await imported(packed)).glb)).toMatchObject({ height: 1, extensions: [] });
  }
});

/** A picture of one red block. */
function redKtx2(): Uint8Array {
  const description = [
    0,
    2,
    2 | (40 << 16),
    166 | (1 << 8) | (2 << 16),
    3 | (3 << 8),
    16,
    0,
    127 << 16,
    0,
    0,
    0xffffffff,
  ];
  // The 12 bytes of the identifier and 23 words of four bytes end at 104, where the description
  // begins. Its 11 words end at 148, and the picture starts at 160, the next multiple of 16.
  const [level, descriptionAt] = [160, 104];
  const words = [0, 1, 4, 4, 0, 0, 1, 1, 0, descriptionAt, 4 * description.length, 0, 0, 0, 0, 0, 0];
  const file = new Uint8Array(level + 16);
  file.set([0xab, 0x4b, 0x54, 0x58, 0x20, 0x32, 0x30, 0xbb, 0x0d, 0x0a, 0x1a, 0x0a]);
  const view = new DataView(file.buffer);
  for (const [index, word] of [...words, level, 0, 16, 0, 16, 0].entries()) view.setUint32(12 + 4 * index, word, true);
  // The first word holds the description's size with itself included, 44 bytes, and has to be
  // filled in before the words are written.
  description[0] = 4 * description.length;
  for (const [index, word] of description.entries()) view.setUint32(descriptionAt + 4 * index, word, true);
  // After five bits of code come four parts of eight bits. The first, from bit 5, and the last,
  // from bit 29, are full, and the two between stay zero: opaque red. The last bit used is 36, so
  // the block's other eight bytes can stay zero.
  const block = 0x17n | (0xffn << 5n) | (0xffn << 29n); // one colour, its four parts behind the code that says so
  view.setBigUint64(level, block, true);
  return file;
}

const SCENE = { scenes: [{ nodes: [0] }], nodes: [{ mesh: 0, name: 'Leaf' }] };
/**
 * A second set of weights is what reaches beyond four joints. Its 12 values in the table are four
 * for each of the three corners.
 */
const FIVE_JOINTS = {
  meshes: [{ primitives: [{ attributes: { POSITION: 'corners', WEIGHTS_1: 'weights' } }] }],
};

// Each row gives a name, a source and the exact sentence. The claimed gigabytes are 2 ** 31
// elements of 16 bytes, or 2 ** 35 bytes, far above the limit of 2 ** 30. In the row after it a
// negative count would bring the sum back to 0, so the model must be refused for the negative
// length itself.
test.each<[string, Uint8Array, string]>([
  [
    'a file outside the GLB',
    glbOfChunks(jsonChunk({ asset: { version: '2.0' }, buffers: [{ uri: '../secret.bin', byteLength: 4 }] })),
    text.modelImport.glbOutside(['../secret.bin']),
  ],
  [
    'an extension that is needed',
    model({ ...SCENE, extensionsUsed: ['MADE_up'], extensionsRequired: ['MADE_up'] }).glb,
    text.modelImport.extensionsRequired(['MADE_up']),
  ],
  [
    'a fifth joint',
    model({ ...SCENE, ...FIVE_JOINTS }, { weights: { data: Array(12).fill(0.1), type: 'VEC4' } }).glb,
    text.modelImport.jointsBeyondFour,
  ],
  [
    'a few bytes that claim gigabytes',
    glbOfChunks(
      jsonChunk({ asset: { version: '2.0' }, accessors: [{ type: 'VEC4', componentType: 5126, count: 2 ** 31 }] }),
    ),
    text.modelImport.tooLarge,
  ],
  [
    'gigabytes that a negative length hides',
    glbOfChunks(
      jsonChunk({
        asset: { version: '2.0' },
        accessors: [2 ** 31, -(2 ** 31)].map((count) => ({ type: 'VEC4', componentType: 5126, count })),
      }),
    ),
    text.modelImport.malformed,
  ],
  [
    'a picture that is none of the known ones',
    model({
      ...SCENE,
      images: [{ mimeType: 'image/gif', uri: 'data:image/gif;base64,R0lGODlh' }],
      textures: [{ source: 0 }],
    }).glb,
    text.modelImport.textureTypes(['image/gif']),
  ],
  ['noise', new Uint8Array(400).fill(7), text.modelImport.malformed],
])('%s is refused in a sentence', async (_, glb, sentence) => {
  // Both name and message are compared, so an error that a library throws by itself doesn't pass
  // for a refusal.
  await expect(imported(glb)).rejects.toMatchObject({ name: 'AuthorError', message: sentence });
});
