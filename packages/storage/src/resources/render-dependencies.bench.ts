/**
 * The files of a deck with one picture on each slide: looked at again when nothing changed, and gathered after one slide
 * came to it. Both happen while an author works, so their time is that of a look at each file and no more.
 */
import { mkdirSync, mkdtempSync, realpathSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { renderFileReference } from '@velmora/core/base/names/resource-keys';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import type { SlideFiles } from '@velmora/core/render/files';
import type { SceneNode } from '@velmora/core/scene/node-types';
import { discoverSelectedMaster } from '../themes/select-master.ts';
import { SharedReads } from './dependency-reads.ts';
import { buildRenderDependencies, reuseRenderDependencies } from './render-dependencies.ts';

const MASTER = { velmora: '1.0', type: 'master', id: '6a1f0a52-9f65-4c3e-8f3b-0c86cf4a1b11' };

/**
 * Writes a real deck into a fresh temporary folder and gathers it without its first slide. With 50
 * pictures, `previous` therefore has records for 49 of them, and `reads` has served exactly those.
 * The folder stays on disk until `done` is called.
 */
async function deck(pictures: number) {
  const root = realpathSync(mkdtempSync(join(tmpdir(), 'velmora-bench-')));
  mkdirSync(join(root, 'media'));
  mkdirSync(join(root, 'themes', 'basic'), { recursive: true });
  writeFileSync(join(root, 'themes', 'basic', 'master.json'), JSON.stringify(MASTER));
  const slides = Array.from({ length: pictures }, (_, index): SlideFiles => {
    const path = `media/${index}.png`;
    writeFileSync(join(root, path), TINY_PICTURES.png);
    const node = { type: 'image', id: 'picture', target: renderFileReference('presentation', path) };
    const background = {} as SlideFiles['scene']['background'];
    // Each slide has its own file, so the number of pictures is also the number of files to look
    // at.
    return { slideId: `slide-${index}`, scene: { background, nodes: [node as unknown as SceneNode] } };
  });
  const selectedMaster = await discoverSelectedMaster(root, 'basic');
  const input = { presentationRoot: root, selectedMaster, slides };
  const reads = new SharedReads();
  const previous = await buildRenderDependencies({ ...input, slides: slides.slice(1) }, { reads });
  return { input, reads, previous, done: () => rmSync(root, { recursive: true }) };
}

/**
 * Leaves out the same first slide as `deck` did, so input and `previous` agree and the reuse can
 * end by handing back `previous` itself. `done` is hung on the measured function so that the
 * folder outlives its runs.
 */
async function unchanged(pictures: number) {
  const { input, previous, done } = await deck(pictures);
  const same = { ...input, slides: input.slides.slice(1) };
  return Object.assign(() => reuseRenderDependencies(same, previous), { done });
}

/**
 * Gives all slides together with the records of all but the first, so one picture has no earlier
 * record. The same `reads` serve each run of the returned function, so whatever they keep from one
 * run is there for the next.
 */
async function oneMore(pictures: number) {
  const { input, reads, previous, done } = await deck(pictures);
  return Object.assign(() => buildRenderDependencies({ ...input, previous }, { reads }), { done });
}

export const benchmarks = [
  { name: 'Look at the files of a deck again', sizes: [50, 500, 2000], unit: 'pictures', prepare: unchanged },
  { name: 'Gather the files of a deck after an edit', sizes: [50, 500, 2000], unit: 'pictures', prepare: oneMore },
];
