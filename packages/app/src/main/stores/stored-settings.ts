/**
 * Small things that pages remember for the author, such as which panes are open: texts under dotted keys, the same in
 * all windows. They are kept in memory, since a page must have them before its first script runs, and written behind.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { isRecord, namedRecord } from '@velmora/core/base/data/plain-data';
import { readStateText, writeStateFile } from '@velmora/storage/files/state-records';
import { unlessMissingSync } from '@velmora/storage/files/missing-files';

const FILE = 'stored-settings.json';
const TYPE = 'stored-settings';

export class StoredSettings {
  readonly #path: string;
  readonly #log: (error: unknown) => void;
  #kept: Map<string, string> | undefined;
  /** The write under way. It is followed by another one when something changed meanwhile. */
  #writing: Promise<void> | undefined;
  #changed = false;

  constructor(stateFolder: string, log: (error: unknown) => void) {
    this.#path = join(stateFolder, FILE);
    this.#log = log;
  }

  all(): Readonly<Record<string, string>> {
    return namedRecord(this.#entries());
  }

  /** Forgets the key when the value is null. False when nothing changed. */
  remember(key: string, value: string | null): boolean {
    const kept = this.#entries();
    if ((kept.get(key) ?? null) === value) return false;
    if (value === null) kept.delete(key);
    else kept.set(key, value);
    this.#changed = true;
    this.#writing ??= this.#write().finally(() => (this.#writing = undefined));
    return true;
  }

  /** Settles when everything that is remembered is on the disk. */
  async written(): Promise<void> {
    await this.#writing;
  }

  #entries(): Map<string, string> {
    return (this.#kept ??= new Map(this.#read()));
  }

  #read(): [string, string][] {
    try {
      const text = unlessMissingSync(() => readFileSync(this.#path, 'utf8'));
      const reading = text === undefined ? undefined : readStateText(text, TYPE);
      const settings = reading?.standing === 'readable' ? reading.fields.settings : undefined;
      if (!isRecord(settings)) return [];
      return Object.entries(settings).filter((entry): entry is [string, string] => typeof entry[1] === 'string');
    } catch (error) {
      this.#log(error);
      return [];
    }
  }

  async #write(): Promise<void> {
    while (this.#changed) {
      this.#changed = false;
      await writeStateFile(this.#path, TYPE, { settings: this.all() }).catch(this.#log);
    }
  }
}
