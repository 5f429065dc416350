/**
 * Words that the files can't take now. They are kept as one version, which is replaced as more is typed. What had to be
 * kept outside the folder is brought there as soon as that takes anything again, in this run or a later one.
 */
import { rootOfVersion, type SavedVersion } from '@velmora/storage/versions/saved-versions';
import type { HostContext } from './host-context.ts';
import type { KeptVersion } from './kept-words.ts';

export interface UnsavedWordsParts {
  readonly host: Pick<HostContext, 'core' | 'folder' | 'kept' | 'pair' | 'persistence'>;
  /** The version has words that were never saved. */
  readonly found: (version: KeptVersion) => void;
  readonly report: (error: unknown) => void;
}

export class UnsavedWords {
  readonly #parts: UnsavedWordsParts;
  /** The last change that a version holds. */
  #keptOrdinal = -1;
  /** Words of an earlier run may still be outside the folder. */
  #isSeeking = false;
  /** The author knows of them. */
  #isTold = false;

  constructor(parts: UnsavedWordsParts) {
    this.#parts = parts;
  }

  async keep(): Promise<void> {
    const { core, folder, kept, pair, persistence } = this.#parts.host;
    if (!persistence.localChanges || this.#keptOrdinal === core.ordinal) return;
    const { ordinal, document } = core;
    await kept.keepUnsaved(await folder.availableRoot(), pair.sources(document));
    this.#keptOrdinal = ordinal;
  }

  /** The files have taken everything. */
  async saved(): Promise<void> {
    const { host, report } = this.#parts;
    await host.kept.saved().catch(report);
    if (this.#isSeeking) await this.find();
  }

  /** Versions that the folder didn't take yet. A locked drive never does. */
  async elsewhere(): Promise<readonly SavedVersion[]> {
    const { folder, kept } = this.#parts.host;
    return this.#isSeeking ? kept.elsewhere(folder.root) : [];
  }

  /** Looks for words that a drive didn't take. While it still takes nothing, the next save tries again. */
  async find(): Promise<void> {
    const { host, found, report } = this.#parts;
    try {
      const version = await host.kept.bringHome(host.folder.root, (texts) => host.pair.isWritten(texts));
      this.#isSeeking = false;
      if (version && !this.#isTold) found(version);
    } catch (error) {
      if (this.#isSeeking) return;
      this.#isSeeking = true;
      const [newest] = await this.elsewhere().catch(() => []);
      this.#isTold = newest !== undefined;
      if (newest) found({ ...newest, root: rootOfVersion(newest.jsonPath)! });
      else report(error);
    }
  }
}
