/** The pictures that the application keeps between two runs, and what they may take of the disk. */
import { randomUUID } from 'node:crypto';
import { stateFolder } from '@velmora/storage/files/state-folder';
import { RunCache } from '../run-folders.ts';

const MB = 1 << 20;

export interface KeptPictures {
  /** Of movies and web videos. */
  readonly stills: RunCache;
  /** Smaller copies of huge ones. */
  readonly shown: RunCache;
  /** Small ones of slides. */
  readonly slides: RunCache;
  /** How 3D layers of slides looked, for pages that can't draw them yet. */
  readonly spaces: RunCache;
}

export function keptPictures(folder: string): KeptPictures {
  const cache = (name: string, prefix: string, budget: number) =>
    new RunCache(stateFolder(folder, name), randomUUID(), prefix, budget);
  return {
    stills: cache('video-stills', 'velmora-video-still', 256 * MB),
    shown: cache('shown-pictures', 'velmora-shown-picture', 512 * MB),
    slides: cache('slide-pictures', 'velmora-slide-picture', 64 * MB),
    spaces: cache('space-stills', 'velmora-space-still', 64 * MB),
  };
}
