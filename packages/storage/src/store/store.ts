/**
 * The one object through which host and tool read and write a presentation's pair and theme files.
 *
 * Before every read it finishes or undoes a save that was interrupted, and every save can be finished by others. It
 * remembers nothing between calls, so any number of stores, in any number of processes, may work on one presentation.
 */
import { resolve } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { LongText } from '@velmora/core/base/text/long-text';
import { assertExactKeys } from '@velmora/core/values/record-keys';
import { resolveStateDirectory } from '../files/state-folder.ts';
import { storeFileSystem } from './file-system.ts';
import { processOwnership } from './journal-owner.ts';
import { requireThemeJsonPath } from './journal-record.ts';
import { saveComposite } from './journaled-save.ts';
import { observationView, observedSnapshot, readPairStably } from './pair-reads.ts';
import { presentationStorePaths } from './paths.ts';
import { recoverPresentation, removeOldAsides, watchSaves } from './recovery.ts';
import type {
  CompositeChanges,
  ObservationView,
  PairObservation,
  PairSnapshot,
  RecoveryAnswer,
  SaveResult,
  StoreCallOptions,
  StoreContext,
  StoreDiagnostic,
  StoreFileSystem,
  TransactionOwnership,
} from './types.ts';

export interface PresentationStore {
  observe(root: string, options?: StoreCallOptions): Promise<ObservationView>;
  /** The pair's texts. Unlike `observe` it refuses a pair that lacks a file. */
  read(root: string, options?: StoreCallOptions): Promise<PairSnapshot>;
  /** Changes nothing and answers `conflict` when the pair no longer has the token. */
  save(root: string, changes: CompositeChanges, expectedToken: string, options?: StoreCallOptions): Promise<SaveResult>;
  recover(root: string, options?: StoreCallOptions): Promise<RecoveryAnswer>;
}

export interface StoreOptions {
  readonly ownership?: TransactionOwnership;
  readonly stateDirectory?: string;
  /** False forbids the recovery of a presentation, for work that only reads. A save always recovers first. */
  readonly mayRecover?: (root: string) => boolean;
  /** For windows: whoever has the folder open elsewhere sees that a person saved it, and not a script. */
  readonly marksSaves?: boolean;
  readonly onDiagnostic?: (diagnostic: {
    readonly kind: StoreDiagnostic;
    readonly root: string;
    readonly detail: Readonly<Record<string, unknown>>;
  }) => void;
}

export function createPresentationStore(
  fileSystem: StoreFileSystem = storeFileSystem,
  options: StoreOptions = {},
): PresentationStore {
  const { ownership = processOwnership, mayRecover = () => true, marksSaves = false, onDiagnostic } = options;
  const context: StoreContext = {
    fileSystem,
    ownership,
    marksSaves,
    configuredStateDirectory: resolve(options.stateDirectory ?? resolveStateDirectory()),
    diagnose(kind, root, detail) {
      try {
        onDiagnostic?.({ kind, root, detail });
      } catch {
        // A log that fails must not stop a save.
      }
    },
  };

  const observed = async (root: string, call: StoreCallOptions = {}): Promise<PairObservation> => {
    const paths = await presentationStorePaths(context, root, call);
    return readPairStably(fileSystem, paths, call, mayRecover(root) ? watchSaves(context, paths, call) : undefined);
  };
  return {
    observe: async (root, call) => observationView(await observed(root, call)),
    async read(root, call) {
      const observation = await observed(root, call);
      const snapshot = observedSnapshot(observation);
      // What can't be removed now is found again the next time.
      if (mayRecover(root)) await removeOldAsides(context, observation.paths).catch(() => {});
      return snapshot;
    },
    async save(root, changes, expectedToken, call = {}) {
      const checked = readCompositeChanges(changes);
      if (typeof expectedToken !== 'string' || expectedToken === '') {
        throw new TypeError('Composite presentation save requires an expected revision token');
      }
      const paths = await presentationStorePaths(context, root, call);
      return saveComposite(context, paths, { changes: checked, expectedToken, options: call });
    },
    async recover(root, call = {}) {
      if (!mayRecover(root)) return 'none';
      return recoverPresentation(context, await presentationStorePaths(context, root, call), call);
    },
  };
}

/** Refuses changes that a save can't make as they are. */
export function readCompositeChanges(changes: unknown): CompositeChanges {
  if (!isRecord(changes)) throw new TypeError('Composite presentation changes must be an object');
  const { jsonText, markdownText, themes, ...others } = changes;
  if (themes !== undefined) checkThemeChanges(themes);
  if (Object.keys(others).length > 0) {
    throw new TypeError('Composite presentation changes contain an unknown property');
  }
  const isText = (text: unknown) => text === undefined || typeof text === 'string' || text instanceof LongText;
  if (!isText(jsonText) || !isText(markdownText)) {
    throw new TypeError('Composite presentation changes must contain strings');
  }
  return changes;
}

function checkThemeChanges(themes: unknown): void {
  if (!Array.isArray(themes) || themes.length === 0) {
    throw new TypeError('Theme changes must list at least one theme JSON file');
  }
  const paths = new Set<unknown>();
  for (const change of themes as readonly unknown[]) {
    if (!isRecord(change)) throw new TypeError('theme change must be an object');
    assertExactKeys(change, ['path', 'beforeText', 'text'], ['theme change']);
    const { path, beforeText, text } = change;
    requireThemeJsonPath(path);
    const areTexts = [beforeText, text].every((each) => each === null || typeof each === 'string');
    if (!areTexts || (beforeText === null && text === null) || text === '') {
      throw new TypeError('Theme change must contain source strings, or null for a file it makes or deletes');
    }
    paths.add(path);
  }
  if (paths.size < themes.length) throw new TypeError('Theme changes must name each theme JSON file once');
}
