/** Words that can't be saved, or that another program's change takes away, kept as a saved version. */
import { randomInt } from 'node:crypto';
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { VERSIONS_FOLDER } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { makeDurableDirectory } from '@velmora/storage/files/flushes';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import {
  readVersions,
  readVersionTexts,
  type SavedVersion,
  saveVersion,
} from '@velmora/storage/versions/saved-versions';

export interface KeptVersion {
  readonly id: string;
  readonly number: number;
  /** The folder that has the version: the presentation's, or one in the state folder while that is away. */
  readonly root: string;
}

/** Why they are kept, which their author wants to know. */
export type KeptReason =
  /** Another program changed them. */
  | 'changed'
  /** Others changed them before they had seen them. */
  | 'others'
  /** There is no connection to the others now. */
  | 'apart'
  /** Nobody will save them. */
  | 'unsaved';

const KEPT_WORDS_FOLDER = 'kept-words';
const UNSAVED_VERSION = 'unsaved-version';

export class KeptWords {
  readonly #fallback: string;
  readonly #isShared: (folder: string) => Promise<boolean>;
  /** A colleague's window keeps words at the very same moment, and counts from another number. */
  readonly #counter = randomInt(1, 1e8);
  /** Tells the next run of a version in the folder whose words no file has. */
  readonly #note: string;
  #noted: number | undefined;
  #last: KeptVersion | undefined;

  /** @param isShared whether a cloud drive brings what other computers keep in the same folder */
  constructor(stateDirectory: string, presentationId: string, isShared: (folder: string) => Promise<boolean>) {
    this.#fallback = join(stateDirectory, KEPT_WORDS_FOLDER, presentationId);
    this.#isShared = isShared;
    this.#note = join(this.#fallback, `${UNSAVED_VERSION}.json`);
  }

  /**
   * Keeps the words as they stand now, in place of the version that has an older state of them.
   *
   * @param name what the version is called, if anything
   */
  async keep(root: string | null, pair: PresentationPair, name = ''): Promise<KeptVersion> {
    const version = await this.#save(root, pair, name, this.#last);
    if (version.root !== this.#fallback) await this.#broughtHome().catch(reportUnexpectedError);
    this.#last = version;
    return version;
  }

  /** The same for words that no file has. Whoever opens the presentation is told of them, should none ever get them. */
  async keepUnsaved(root: string | null, pair: PresentationPair): Promise<KeptVersion> {
    const version = await this.keep(root, pair);
    const { number } = version; // which the versions that take its place have, too
    if (version.root === this.#fallback || number === this.#noted) return version;
    await writeStateFile(this.#note, UNSAVED_VERSION, { number }).catch(reportUnexpectedError);
    this.#noted = number;
    return version;
  }

  /** Keeps words that are about to go here. No later version takes the place of this one. */
  async keepForGood(root: string | null, pair: PresentationPair): Promise<KeptVersion> {
    const version = await this.#save(root, pair);
    this.settle();
    return version;
  }

  async #save(root: string | null, pair: PresentationPair, name = '', older?: KeptVersion): Promise<KeptVersion> {
    const texts = { presentation: pair.jsonText, slides: pair.markdownText };
    const failures: unknown[] = [];
    for (const folder of root === null ? [this.#fallback] : [root, this.#fallback]) {
      const replaced = older?.root === folder ? { replaces: older.id } : {};
      try {
        if (folder === this.#fallback) await makeDurableDirectory(folder, 0o700);
        const counter = folder !== this.#fallback && (await this.#isShared(folder)) ? this.#counter : 0;
        return { ...(await saveVersion(folder, texts, { ...replaced, name, counter })), root: folder };
      } catch (error) {
        failures.push(error);
      }
    }
    throw new PresentationRuntimeError('unavailable', text.presentationFolder.stalled, {
      cause: new AggregateError(failures),
    });
  }

  /** The files have all words by now. */
  async saved(): Promise<void> {
    if (this.#noted !== undefined) await rm(this.#note, { force: true });
    this.#noted = undefined;
    await this.#broughtHome();
  }

  /** What was kept outside the folder is in there by now. */
  async #broughtHome(): Promise<void> {
    if (this.#last?.root !== this.#fallback) return;
    const { id } = this.#last;
    this.#last = undefined;
    await rm(join(this.#fallback, VERSIONS_FOLDER, id), { recursive: true, force: true });
  }

  /**
   * Brings the folder what had to be kept elsewhere. The process may have died before the folder took anything again.
   *
   * @param isKnown whether the files say the same
   * @returns the newest version that has words which nobody was told of
   */
  async bringHome(root: string, isKnown: (pair: PresentationPair) => boolean): Promise<KeptVersion | undefined> {
    let newest = await this.#unsavedIn(root, isKnown);
    const { versions } = await readVersions(this.#fallback);
    for (const version of versions.toReversed()) {
      const { jsonText, markdownText } = await readVersionTexts(version);
      if (!isKnown({ jsonText, markdownText })) {
        const { created, name = '' } = version;
        const texts = { presentation: jsonText, slides: markdownText };
        newest = { ...(await saveVersion(root, texts, { name, now: new Date(created) })), root };
      }
      await rm(dirname(version.jsonPath), { recursive: true });
    }
    await rm(this.#note, { force: true });
    return newest;
  }

  async #unsavedIn(root: string, isKnown: (pair: PresentationPair) => boolean): Promise<KeptVersion | undefined> {
    const note = await readStateFile(this.#note, UNSAVED_VERSION);
    if (note.standing !== 'readable') return undefined;
    const { versions } = await readVersions(root);
    const version = versions.find(({ number }) => number === note.fields.number);
    return version && !isKnown(await readVersionTexts(version)) ? { ...version, root } : undefined;
  }

  /** What an earlier run kept and the folder still doesn't take, numbered behind its own versions. The newest first. */
  async elsewhere(root: string): Promise<readonly SavedVersion[]> {
    const { versions } = await readVersions(this.#fallback);
    const left = versions.filter(({ id }) => id !== this.#last?.id);
    if (left.length === 0) return left;
    const { next } = await readVersions(root);
    return left.map((version, index) => ({ ...version, number: next + left.length - 1 - index }));
  }

  /** What was kept so far stays: the next version is a new one. */
  settle(): void {
    this.#last = undefined;
  }
}
