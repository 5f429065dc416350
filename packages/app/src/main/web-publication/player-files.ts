/** The player that ships with the application. Publications name it by its digests; the service has the same texts. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { sha256 } from '@velmora/storage/files/digests';
import type { PlayerDigests } from '../../shared/web-publication/page-record.ts';

const known = new Map<string, Promise<PlayerDigests>>();

/** The same for as long as the application runs. */
export function playerDigests(resourcesFolder: string): Promise<PlayerDigests> {
  let digests = known.get(resourcesFolder);
  if (!digests) {
    digests = readPlayer(resourcesFolder).then(({ script, scene3d, css }) => {
      return { script: sha256(script), scene3d: sha256(scene3d), css: sha256(css) };
    });
    digests.catch(() => known.delete(resourcesFolder)); // asked again, it may be there
    known.set(resourcesFolder, digests);
  }
  return digests;
}

export async function readPlayer(resourcesFolder: string): Promise<Readonly<Record<keyof PlayerDigests, string>>> {
  const read = (name: string) => readFile(join(resourcesFolder, 'web-player', name), 'utf8');
  const [script, scene3d, css] = await Promise.all([read('player.js'), read('scene3d.js'), read('player.css')]);
  return { script, scene3d, css };
}
