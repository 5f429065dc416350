/** Mending a model takes seconds in a worker and in a page. Meanwhile the host answers every window. */
import { execFileSync } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { filledModel, tinyGlb } from '@velmora/core/media/models/tiny-models';
import { createBrowserShell } from '@velmora/shell/create-shell';
import { ModelImports } from '../../media/model-imports.ts';
import { ScratchFolders } from '../../run-folders.ts';
import { writtenPng } from '../../workers/image-generation-worker/write-png.ts';
import { workerScript } from '../../workers/timed-worker.ts';
import { ModelPictures } from './model-pictures.ts';

const BUILT = resolve('.build');
const SIDE = 2048;
const ACROSS = 30;

/** A model of many islands, with three pictures that hardly get smaller when they are packed. */
function paintedModel(vertices: number): Uint8Array {
  // Rows of one triangle each, rounded up: 100000 / 3 / 900 is 37.04, so 38 rows, and 38 × 900 × 3
  // makes 102600 vertices, never fewer than asked for.
  const rows = Math.ceil(vertices / 3 / ACROSS ** 2);
  const places = Array.from({ length: ACROSS ** 2 }, (_, island) => {
    // Islands fill a grid of 30 by 30 in the unit square. Island 31 is the second in the second
    // row, at 1/30 and 1/30.
    const [left, top] = [(island % ACROSS) / ACROSS, Math.floor(island / ACROSS) / ACROSS];
    // The factor 0.9 leaves a tenth of each cell empty, so that neighbouring islands never touch.
    const row = (index: number) => top + (0.9 * index) / rows / ACROSS;
    // A triangle starts at the corner where the one before it ended, which keeps the rows of an
    // island connected.
    return Array.from({ length: rows }, (_each, index) => [
      left,
      row(index),
      left + 0.9 / ACROSS,
      row(index),
      left,
      row(index + 1),
    ]);
  }).flat(2);
  const count = places.length / 2;
  // Every fourth byte is opaque alpha. The others take the top byte of a product cut to 32 bits,
  // which jumps about: place 1 gives 158, place 2 gives 60. Such noise keeps the packed pictures
  // large.
  const pixels = Uint8Array.from({ length: 4 * SIDE * SIDE }, (_, at) =>
    at % 4 === 3 ? 255 : (at * 2654435761) >>> 24,
  );
  const picture = writtenPng({ width: SIDE, height: SIDE }, pixels);
  const image = (name: string) => ({ bufferView: name, mimeType: 'image/png' });
  const { json, bin } = filledModel(
    {
      corners: {
        data: Array.from({ length: count }, (_, at) => [places[2 * at]!, places[2 * at + 1]!, 0]).flat(),
        type: 'VEC3',
      },
      normals: { data: Array.from({ length: 3 * count }, (_, at) => (at % 3 === 2 ? 1 : 0)), type: 'VEC3' },
      places: { data: places, type: 'VEC2' },
      color: { data: picture },
      normal: { data: picture },
      rough: { data: picture },
    },
    {
      scenes: [{ nodes: [0] }],
      nodes: [{ mesh: 0, name: 'Body' }],
      meshes: [
        { primitives: [{ attributes: { POSITION: 'corners', NORMAL: 'normals', TEXCOORD_0: 'places' }, material: 0 }] },
      ],
      materials: [
        {
          pbrMetallicRoughness: { baseColorTexture: { index: 0 }, metallicRoughnessTexture: { index: 2 } },
          normalTexture: { index: 1 },
        },
      ],
      textures: [{ source: 0 }, { source: 1 }, { source: 2 }],
      images: [image('color'), image('normal'), image('rough')],
    },
  );
  return tinyGlb(json, bin!);
}

export const benchmarks = [
  {
    name: 'Models: the longest pause of the host while one with three large pictures is mended',
    sizes: [100_000],
    unit: 'vertices',
    measures: 'ms',
    async prepare(vertices: number) {
      // Has to run first: the pages, the worker and the script for the pictures are all read from
      // the folder of the build.
      execFileSync(process.execPath, [resolve('scripts/build.mjs')], { stdio: 'inherit' });
      const folder = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
      const shell = await createBrowserShell({
        stateFolder: join(folder, 'state'),
        pagesFolder: join(BUILT, 'pages'),
        language: 'en-US',
        headless: true,
        permissions: [],
        dialogWords: () => ({}) as never,
      });
      const pictures = new ModelPictures(shell.hiddenPages, BUILT, new ScratchFolders(join(folder, 'scratch')));
      // mend is a field with an arrow function, so it keeps its object when it is passed on like
      // this.
      const imports = new ModelImports(workerScript(BUILT, 'model-worker'), pictures.mend);
      // Made before the measuring starts. Painting and packing run on the host's own thread and
      // would count as its pause.
      const source = paintedModel(vertices);
      // The shell closes first, since its state lies in the folder that is removed next.
      const done = async () => {
        await shell.close();
        await rm(folder, { recursive: true, force: true, maxRetries: 5 });
      };
      return Object.assign(() => longestPause(() => imports.cleanUp({ kind: 'built', name: 'Painted', source })), {
        done,
      });
    },
  },
];

/**
 * A timer asks to run every millisecond on the thread of the host. Whatever blocks that thread
 * delays the next tick, and the widest gap is the result: ticks at 0, 1, 40 and 41 give 39. Work
 * in other threads or processes leaves the ticks alone.
 */
async function longestPause(work: () => Promise<unknown>): Promise<number> {
  let [last, longest] = [performance.now(), 0];
  const clock = setInterval(() => {
    const now = performance.now();
    longest = Math.max(longest, now - last);
    last = now;
  }, 1);
  await work();
  clearInterval(clock);
  return longest;
}
