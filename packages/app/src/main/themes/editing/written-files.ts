/**
 * What this computer has written into the files of themes, kept for the time after a new start. A cloud drive that hadn't
 * sent it yet may still put it aside, and then it has to be known what was changed.
 */
import { join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';

const TYPE = 'written-theme-files';
/** Of each file. A drive that was away for long leaves a copy of the last text only. */
const MOST = 10;

/** By the names of the files: what somebody else had left there, and what was written here since, the newest last. */
export type WrittenFiles = Readonly<Record<string, readonly string[]>>;

export class WrittenThemeFiles {
  readonly #folder: string;
  readonly #isDelivered: () => Promise<boolean>;
  #work: Promise<unknown> = Promise.resolve();

  /** @param isDelivered whether a cloud drive holds the presentation */
  constructor(stateDirectory: string, presentationId: string, isDelivered: () => Promise<boolean>) {
    this.#folder = join(stateDirectory, TYPE, presentationId);
    this.#isDelivered = isDelivered;
  }

  async read(themeKey: string): Promise<WrittenFiles> {
    const reading = await readStateFile(this.#pathOf(themeKey), TYPE);
    const files = reading.standing === 'readable' ? reading.fields.files : undefined;
    const isText = (text: unknown) => typeof text === 'string';
    return Object.fromEntries(
      Object.entries(isRecord(files) ? files : {}).flatMap(([file, texts]) =>
        Array.isArray(texts) && texts.every(isText) ? [[file, texts]] : [],
      ),
    );
  }

  /** Where that can't be written down, a copy of the files waits for the author after a new start. */
  note(themeKey: string, written: WrittenFiles): void {
    const last = Object.entries(written).map(([file, [first, ...texts]]) => [file, [first, ...texts.slice(1 - MOST)]]);
    const write = async () => {
      if (!(await this.#isDelivered())) return;
      const files = { ...(await this.read(themeKey)), ...Object.fromEntries(last) };
      await writeStateFile(this.#pathOf(themeKey), TYPE, { files });
    };
    this.#work = this.#work.then(write).catch(reportUnexpectedError);
  }

  /** Waits for what is being written. */
  async rest(): Promise<void> {
    await this.#work;
  }

  #pathOf(themeKey: string): string {
    return join(this.#folder, `${themeKey}.json`);
  }
}
