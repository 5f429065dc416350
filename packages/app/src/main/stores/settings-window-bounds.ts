/** Where the settings window stood last. */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Bounds } from '@velmora/shell/desktop-shell';
import { readStateText, writeStateFile } from '@velmora/storage/files/state-records';

const FILE = 'settings-window.json';
const TYPE = 'settings-window';

export class SettingsWindowBounds {
  readonly #path: string;
  #recorded: Bounds | undefined;

  constructor(stateFolder: string) {
    this.#path = join(stateFolder, FILE);
  }

  read(): Bounds | null {
    return this.#recorded ?? this.#readFile();
  }

  /** Fails when the file can't be written; the bounds are kept all the same. */
  async record({ x, y, width, height }: Bounds): Promise<void> {
    this.#recorded = { x, y, width, height };
    await writeStateFile(this.#path, TYPE, { x, y, width, height });
  }

  #readFile(): Bounds | null {
    try {
      const reading = readStateText(readFileSync(this.#path, 'utf8'), TYPE);
      const { x, y, width, height } = reading.standing === 'readable' ? reading.fields : {};
      const areWhole = [x, y, width, height].every(Number.isInteger);
      const bounds = { x, y, width, height } as Bounds;
      return areWhole && bounds.width > 0 && bounds.height > 0 ? bounds : null;
    } catch {
      return null; // the window stands where the system puts it
    }
  }
}
