/** Writes the document into the two files, in the author's spelling and as one change. */
import { performance } from 'node:perf_hooks';
import { inSlices } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { observationView } from '@velmora/storage/store/pair-reads';
import { PairDiscoveryError } from '@velmora/storage/store/presentation-folders';
import {
  type CompositeChanges,
  PresentationFolderChangedError,
  SaveConflictError,
  type ThemeChange,
} from '@velmora/storage/store/types';
import { type DiskObserver, SOON } from './disk-observer.ts';
import type { HostContext } from './host-context.ts';
import type { SaveStamp, SaveStamps } from './save-stamps.ts';
import { heldFile, saveFailureMessage } from './save-failures.ts';

export type SaveStatus =
  | { readonly status: 'saved' | 'unchanged' }
  | { readonly status: 'deferred'; readonly message: string; readonly folderMissing?: true }
  | { readonly status: 'error'; readonly error: unknown; readonly message: string };

const ATTEMPTS = 6;
/** Milliseconds after which a third attempt is the last one. Whoever closes the presentation waits for them. */
const PATIENCE = 2000;

export class PairWriter {
  readonly #host: HostContext;
  readonly #observer: DiskObserver;
  readonly #stamps: SaveStamps;

  constructor(host: HostContext, observer: DiskObserver, stamps: SaveStamps) {
    this.#host = host;
    this.#observer = observer;
    this.#stamps = stamps;
  }

  /**
   * Saves now. The caller holds the files.
   *
   * @param themes changes of theme files, which land together with the presentation's own or not at all
   * @param givesWay another save is about to follow, and needn't wait for more than one attempt of this one
   */
  async save(themes: readonly ThemeChange[] = [], givesWay = () => false): Promise<SaveStatus> {
    const { core, folder, forensic, persistence } = this.#host;
    const start = performance.now();
    const durationMs = () => Math.round(performance.now() - start);
    persistence.saving(true);
    try {
      for (let attempt = 0; attempt < ATTEMPTS; attempt++) {
        if (await this.#observesStall()) return this.#deferred();
        const status = await this.#attempt(themes);
        if (!status && (givesWay() || this.#observer.awaitsHalves || (attempt >= 2 && durationMs() > PATIENCE))) break;
        if (!status) continue;
        await this.#observer.tellMended();
        if (status === 'saved') forensic('save', { outcome: status, durationMs: durationMs() });
        return { status };
      }
      persistence.postponed();
      return { status: 'deferred', message: text.presentationFolder.keepsChanging };
    } catch (error) {
      // Only whoever changes theme files meets this, and knows what to say.
      if (error instanceof SaveConflictError) return { status: 'error', error, message: error.message };
      const message = saveFailureMessage(error, folder.root);
      forensic('save failed', { durationMs: durationMs(), message: String(error) });
      persistence.saveFailed(message);
      return { status: 'error', error, message };
    } finally {
      persistence.saving(false);
      core.documentChanged();
    }
  }

  /** While stalled the files are looked at first: nothing may have reported that they were mended. */
  async #observesStall(): Promise<boolean> {
    const { folder, persistence } = this.#host;
    if (persistence.stall) return (await this.#observer.look()) === 'stalled';
    if ((await folder.availableRoot()) !== null) return false;
    await this.#observer.folderMissing();
    return true;
  }

  #deferred(): SaveStatus {
    const { persistence } = this.#host;
    const { stall, localChanges } = persistence;
    persistence.postponed();
    if (!localChanges && !stall?.folderMissing) return { status: 'unchanged' };
    return {
      status: 'deferred',
      message: stall?.message ?? text.presentationFolder.stalled,
      ...(stall?.folderMissing && { folderMissing: true }),
    };
  }

  /** Nothing when the files changed meanwhile: what they say now is in the document, which is saved anew. */
  async #attempt(given: readonly ThemeChange[]): Promise<'saved' | 'unchanged' | undefined> {
    const { forensic, lane, pair, persistence, saves, theme, typed } = this.#host;
    // An edit that takes several steps is saved as a whole.
    const { record, ordinal, edited, stamp } = await lane.enqueueAccepted('system', () => this.#look(given));
    const themes = [...given, ...edited];
    if (!stamp && pair.says(record) && themes.length === 0) {
      persistence.saved(ordinal);
      return 'unchanged';
    }
    const next = pair.sources(record);
    await inSlices(pair.prepareSaving());
    const changes = pair.spelled(next, (reason) => forensic('spelling not kept', { reason }));
    const entry = stamp && this.#stamps.announce(stamp, pair.changed(changes));
    let token: string | undefined;
    try {
      token = await this.#write({ ...changes, ...(themes.length > 0 && { themes }) }, given.length > 0);
    } finally {
      if (stamp && token === undefined) this.#stamps.failed(stamp);
    }
    if (token === undefined) return undefined;
    typed.note(pair.base, record);
    pair.landed(changes, token, next, record);
    if (stamp && entry) {
      this.#stamps.landed(stamp, entry);
      saves.note(stamp.id, record);
    }
    theme.saved(edited);
    persistence.saved(ordinal);
    if (theme.pending.length > 0) persistence.unsaved();
    return 'saved';
  }

  /**
   * Answers the token of the files as they are then, or nothing when they changed meanwhile.
   *
   * @param changesThemes the caller does, and wants to know when that fails
   */
  async #write(changes: CompositeChanges, changesThemes: boolean): Promise<string | undefined> {
    const { disk, folder, pair, theme } = this.#host;
    const { root } = folder;
    if (Object.keys(changes).length === 0) return pair.disk.token;
    try {
      const result = await disk.save(root, changes, pair.disk.token, this.#observer.call);
      if (result.status === 'conflict') {
        await this.#observer.met(observationView(result.observation));
        if (this.#observer.awaitsRest) {
          await new Promise((resolve) => setTimeout(resolve, SOON));
          await this.#observer.look();
        }
        return undefined;
      }
      await this.#observer.saved(folder.root, result.snapshot);
      return result.snapshot.token;
    } catch (error) {
      if (error instanceof SaveConflictError && theme.pending.length > 0 && !changesThemes) {
        await theme.meetFiles();
        return undefined;
      }
      if (error instanceof PairDiscoveryError) {
        await this.#observer.look(); // a cloud drive may have left a copy just now
        return undefined;
      }
      const hasMoved = isMissingPath(error) && (await folder.availableRoot()) !== root; // somebody gave it another name
      const isPassing = hasMoved || isRetryableRead(error) || error instanceof PresentationFolderChangedError;
      if (!isPassing || heldFile(error, folder.root) !== undefined) throw error;
      await new Promise((resolve) => setTimeout(resolve, 100));
      return undefined;
    }
  }

  /** What is saved now. Among people who edit together, a save that writes anything has an id. */
  #look(given: readonly ThemeChange[]) {
    const { core, pair, persistence, room, theme } = this.#host;
    const edited = theme.pending;
    const next = room.stamps() ? pair.sources(core.document) : undefined;
    // Others learn from a save that their changes are safe, also when these end where they began.
    const isAsked = this.#stamps.isNeeded || room.awaitsSave() || (room.others() && persistence.localChanges);
    const isNeeded = next && (isAsked || given.length + edited.length > 0 || !pair.says(core.document));
    const stamp: SaveStamp | undefined = isNeeded ? this.#stamps.begin(pair.isMarkdownWritten(next)) : undefined;
    return { record: core.document, ordinal: core.ordinal, edited, stamp };
  }
}
