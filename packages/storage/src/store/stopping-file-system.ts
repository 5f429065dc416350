/** For tests: a file system on which a process stops for ever at some point, as if it had been killed. */
import { chmod, writeFile } from 'node:fs/promises';
import { storeFileSystem } from './file-system.ts';
import type { StoreFileSystem } from './types.ts';

const CHANGES: readonly (keyof StoreFileSystem)[] = [
  'mkdir',
  'rm',
  'writeFileExclusive',
  'renameSync',
  'unlinkSync',
  'linkSync',
  'claimFileSync',
];

export interface StoppingFileSystem extends StoreFileSystem {
  /** How many changes were made. */
  readonly changes: () => number;
  readonly stopped: Promise<void>;
}

/** @param end the number of changes that are still made, or the first operation that isn't */
export function stoppingFileSystem(end: number | keyof StoreFileSystem = Infinity): StoppingFileSystem {
  let changes = 0;
  let stop = () => {};
  const stopped = new Promise<void>((settle) => {
    stop = settle;
  });
  const quick: StoreFileSystem = {
    ...storeFileSystem,
    // A killed process loses nothing that it has written, flushed or not.
    fsyncDirectory: async () => {},
    async writeFileExclusive(path, bytes, mode) {
      await writeFile(path, bytes, { flag: 'wx', mode });
      await chmod(path, mode);
    },
  };
  let hasStopped = false;
  const entries = Object.entries(quick).map(([name, operation]) => {
    const isChange = CHANGES.includes(name as keyof StoreFileSystem);
    const guarded = (...words: never[]) => {
      hasStopped ||= name === end || (isChange && changes === end);
      if (!hasStopped) {
        if (isChange) changes++;
        return (operation as (...words: never[]) => unknown)(...words);
      }
      stop();
      if (name.endsWith('Sync')) throw new Error('The process has stopped');
      return new Promise(() => {});
    };
    return [name, guarded];
  });
  return { ...(Object.fromEntries(entries) as StoreFileSystem), changes: () => changes, stopped };
}
