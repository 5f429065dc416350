/** The folder in which the browsers of a run have their profiles. */
import { mkdtemp, rm, stat } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { TestProject } from 'vitest/node';

declare module 'vitest' {
  export interface ProvidedContext {
    readonly browserProfiles: string;
  }
}

export default async function prepare({ provide }: TestProject): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-browsers-'));
  provide('browserProfiles', folder);
  return () => removed(folder);
}

/** The browsers end with the processes of the tests, and write until then: the folder has gone when it stays away. */
async function removed(folder: string): Promise<void> {
  const isThere = () => stat(folder).then(Boolean, () => false);
  for (let looks = 0, away = 0; looks < 50 && away < 5; looks += 1) {
    away = (await isThere()) ? 0 : away + 1;
    await rm(folder, { recursive: true, force: true }).catch(() => undefined); // written to just now
    await wait(200);
  }
}
