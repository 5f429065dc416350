/**
 * What an open presentation does for the room that it is edited in: it takes in what others change, moves onto
 * somebody else's document when the room asks, keeps words that nobody there will save, and looks at its files whenever
 * its part in the room is another.
 */
import { englishText } from '@velmora/core/interface/text/english';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import {
  applyCheckedUpdate,
  awaitsChanges,
  copySharedDocument,
  newSharedDocument,
  type SharedDocument,
} from '../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import type { RebasePlan, RoomLink, RoomPresence } from '../collaboration/room-link.ts';
import type { UpdateTrial } from '../workers/update-trial/update-trial.ts';
import type { HostContext } from './host-context.ts';
import { movedDocument } from './moved-document.ts';

export interface RoomHostParts {
  readonly host: HostContext;
  readonly presence: RoomPresence;
  /** Has the window send all that was typed, and hold further keys. Fails when it doesn't answer. */
  readonly rest: () => Promise<() => Promise<void>>;
  /** Another document takes the place of this one. */
  readonly replace: (handles: SharedDocumentHandles) => void;
  /** The room answers something else now. */
  readonly changed: () => void;
  /** Looks at the files, and saves what has to be. */
  readonly settle: () => void;
  /** Tries what others send for this document. Without it everything is applied at once. */
  readonly trialOf: (doc: SharedDocument) => UpdateTrial | undefined;
}

export class RoomHost {
  readonly #parts: RoomHostParts;
  #isSettling = false;
  /** The last change that a version holds. */
  #keptOrdinal = -1;

  constructor(parts: RoomHostParts) {
    this.#parts = parts;
  }

  /** @param lineage see `lineageOf` */
  link(handles: SharedDocumentHandles, lineage: Uint8Array): RoomLink {
    const { host, presence, trialOf } = this.#parts;
    const { lane, room, core } = host;
    const trial = trialOf(handles.doc);
    const isCurrent = () => host.handles === handles;
    const apply = (update: Uint8Array): void => {
      if (!isCurrent()) return;
      applyCheckedUpdate(handles.doc, update, ORIGINS.room);
      room.missing = awaitsChanges(handles.doc);
      core.documentChangedSoon();
    };
    return {
      handles,
      lineage,
      presence,
      apply: async (update, peer) => {
        await trial?.check(update, peer);
        await lane.unscoped(() => lane.enqueue('system', () => apply(update)));
      },
      changed: () => {
        if (isCurrent()) lane.unscoped(() => this.#changed());
      },
      answered: () => undefined,
      rebase: async (isWanted, plan, finish) => {
        await this.#tryWhole(handles.doc, plan);
        return lane.unscoped(() => this.#rebase(lineage, () => isCurrent() && isWanted(), plan, finish));
      },
    };
  }

  /** Often several things change at once. */
  #changed(): void {
    const { changed, settle } = this.#parts;
    changed();
    if (this.#isSettling) return;
    this.#isSettling = true;
    setTimeout(() => {
      this.#isSettling = false;
      settle();
    });
  }

  /** Somebody's document is applied to an empty one, or to what both have in common. */
  async #tryWhole(here: SharedDocument, { onto, update }: RebasePlan): Promise<void> {
    const ground = onto ? newSharedDocument(false) : copySharedDocument(here);
    try {
      await this.#parts.trialOf(ground)?.check(update, '');
    } finally {
      ground.destroy();
    }
  }

  /** Saves and readings of the files wait meanwhile: they are about the document that goes. */
  #rebase(
    lineage: Uint8Array,
    isWanted: () => boolean,
    plan: RebasePlan,
    finish: (changed: boolean) => void,
  ): Promise<boolean | 'refused'> {
    const { host, rest, replace } = this.#parts;
    const { lane, core, theme, saves } = host;
    if (!lane.admits('external')) return Promise.resolve(false); // the presentation closes
    return lane.enqueue('external', async () => {
      const resume = await rest();
      try {
        return await lane.enqueueAccepted('system', async () => {
          if (!isWanted()) return false;
          const here = { handles: host.handles, document: core.document, theme: theme.resolved, saves };
          const moved = movedDocument(here, plan);
          if (!moved) return 'refused';
          if (moved.losesWords) await this.keepWords().catch(reportUnexpectedError);
          if (!isWanted()) {
            moved.handles.doc.destroy();
            return false;
          }
          host.kept.settle(); // versions from now on hold other words
          replace(moved.handles);
          host.room.reattach(this.link(moved.handles, plan.onto ?? lineage));
          finish(moved.isChanged);
          return true;
        });
      } finally {
        await resume();
      }
    });
  }

  // Words that nobody saves soon

  /** Changes made here are neither in a save nor in a version. */
  get hasLooseWords(): boolean {
    const { room, core } = this.#parts.host;
    return room.closeWaits() || (room.keepsWords() && this.#keptOrdinal !== core.contentOrdinal);
  }

  /** Keeps the presentation as it stands here as a version, in place of the last one. */
  async keepWords(): Promise<void> {
    const { core, folder, kept, pair, room, wordsKept } = this.#parts.host;
    const { contentOrdinal, document } = core;
    if (this.#keptOrdinal === contentOrdinal) return;
    const { awayVersion } = englishText(interfacePlatform()).folderEditing; // everybody who shares the folder sees it
    const root = await folder.availableRoot();
    const version = await kept.keep(root, pair.sources(document), awayVersion(room.ownName ?? 'someone'));
    if (this.#keptOrdinal < 0) wordsKept(version);
    this.#keptOrdinal = contentOrdinal;
    core.documentChanged();
  }
}
