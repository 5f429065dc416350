/** A save after one typed word. Beside each size stands how long nothing else of the process could run. */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { storeFileSystem } from './file-system.ts';
import { createPresentationStore } from './store.ts';
import type { StoreFileSystem } from './types.ts';

const MEGABYTE = 2 ** 20;

async function typing(megabytes: number) {
  const root = mkdtempSync(join(tmpdir(), 'velmora-bench-'));
  // The repeated words are 18 characters of one byte each, so each file gets half of the size. For
  // 0.1 MB that is 2912 repeats, as the fraction is cut off.
  const half = 'Words on a slide. '.repeat((megabytes * MEGABYTE) / 2 / 18);
  writeFileSync(join(root, 'presentation.velc'), half);
  writeFileSync(join(root, 'slides.md'), half);

  let began = 0;
  let blocked = 0;
  const timed: StoreFileSystem = {
    ...storeFileSystem,
    // The clock is set back when a link is made, starts at the first lstatSync after it, and is
    // read after each rename, so the last rename of a save decides the figure.
    linkSync(from, to) {
      storeFileSystem.linkSync(from, to);
      began = 0;
    },
    lstatSync(path) {
      began ||= performance.now();
      return storeFileSystem.lstatSync(path);
    },
    renameSync(from, to) {
      storeFileSystem.renameSync(from, to);
      blocked = performance.now() - began;
    },
  };
  const store = createPresentationStore(timed, { stateDirectory: join(root, 'state') });
  let { token } = await store.read(root);
  let words = 0;
  const save = async () => {
    // The growing number makes each text differ from the last, as an unchanged one would leave
    // nothing to write. The token of each answer serves the next save.
    const result = await store.save(root, { markdownText: `${half}${words++}` }, token);
    if (result.status === 'saved') ({ token } = result.snapshot);
  };
  const done = () => {
    process.stdout.write(`  (blocked for ${blocked.toFixed(1)} ms)\n`);
    rmSync(root, { recursive: true });
  };
  return Object.assign(save, { done });
}

export const benchmarks = [{ name: 'Save after one typed word', sizes: [0.1, 2, 20], unit: 'MB', prepare: typing }];
