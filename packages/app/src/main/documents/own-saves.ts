/**
 * What this computer has saved of a presentation, by digests that outlast the run. A cloud drive leaves one of these files
 * as a second copy when a colleague's came first, and each window sees to its own copies.
 */
import { join } from 'node:path';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';

const TYPE = 'own-saves';
/** A drive that was away for long leaves a copy of the last save only. */
const MOST = 100;

export class OwnSaves {
  readonly #path: string;
  #digests: Promise<readonly string[]> | undefined;

  constructor(stateDirectory: string, presentationId: string) {
    this.#path = join(stateDirectory, TYPE, `${presentationId}.json`);
  }

  async add(saved: readonly string[]): Promise<void> {
    const known = await this.#known();
    const added = saved.filter((digest) => !known.includes(digest));
    if (added.length === 0) return;
    const digests = [...known, ...added].slice(-MOST);
    this.#digests = Promise.resolve(digests);
    await writeStateFile(this.#path, TYPE, { digests });
  }

  async has(digest: string): Promise<boolean> {
    return (await this.#known()).includes(digest);
  }

  #known(): Promise<readonly string[]> {
    this.#digests ??= readStateFile(this.#path, TYPE).then((reading) => {
      const digests = reading.standing === 'readable' ? reading.fields.digests : undefined;
      return Array.isArray(digests) ? digests.filter((digest) => typeof digest === 'string') : [];
    });
    return this.#digests;
  }
}
