/**
 * Where paths begin in each Dropbox account. A team's folders lie beside the member's own, so the service has to be told
 * from which of the two a path counts; asking for it anew each time would cost a request.
 */
import { join } from 'node:path';
import { Turns } from '@velmora/core/base/async';
import { isRecord, namedRecordOf, ownEntry } from '@velmora/core/base/data/plain-data';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';

const FILE = 'dropbox-roots.json';
const TYPE = 'dropbox-roots';

export class DropboxRootsStore {
  readonly #path: string;
  readonly #turns = new Turns();

  constructor(stateFolder: string) {
    this.#path = join(stateFolder, FILE);
  }

  async get(accountId: string): Promise<string | null> {
    const root = ownEntry(await this.#read(), accountId);
    return typeof root === 'string' ? root : null;
  }

  set(accountId: string, rootNamespace: string): Promise<void> {
    return this.#turns.take(async () => {
      const roots = namedRecordOf(await this.#read());
      roots[accountId] = rootNamespace;
      await writeStateFile(this.#path, TYPE, { roots });
    });
  }

  async #read(): Promise<Readonly<Record<string, unknown>>> {
    const reading = await readStateFile(this.#path, TYPE);
    const roots = reading.standing === 'readable' ? reading.fields.roots : undefined;
    return isRecord(roots) ? roots : {};
  }
}
