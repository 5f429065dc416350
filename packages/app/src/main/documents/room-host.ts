/**
 * What an open presentation does for the room that it is edited in: it takes in what others change, moves onto
 * somebody else's document when the room asks, keeps words that nobody there will save, and looks at its files whenever
 * its part in the room is another.
 */
import { englishText } from '@velmora/core/interface/text/english';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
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
import type { KeptVersion } from './kept-words.ts';
import { movedDocument } from './moved-document.ts';

export interface RoomHostParts {
  readonly host: HostContext;
  readonly presence: RoomPresence;
  /** Has the window send all that was typed, and hold further keys. Fails when it doesn't answer. */
  readonly rest: () => Promise<() => Promise<void>>;
  /** Another document takes the place of this one. `isRelated`: both go back to the same one. */
  readonly replace: (handles: SharedDocumentHandles, isRelated: boolean) => void;
  /** The room answers something else now. */
  readonly changed: () => void;
  /** Looks at the files, and saves what has to be. */
  readonly settle: () => void;
  /** Tries what others send for this document. Without it everything is applied at once. */
  readonly trialOf: (doc: SharedDocument) => UpdateTrial | undefined;
}

/** Whoever comes back sends what he changed meanwhile within this time. */
const MEETING_MS = 5000;

export class RoomHost {
  readonly #parts: RoomHostParts;
  #isSettling = false;
  /** How many changes of the document came from others. */
  #others = 0;
  /** The last change made here that a version holds. */
  #kept = -1;
  /** Somebody may come who hasn't seen what was changed here. */
  #isApart = false;
  #isAlone = true;
  /** There was no connection meanwhile. */
  #wasCut = false;
  /** What this window was in the room, and whether anybody else was there. */
  #place = '';
  /** When the first of the others came. */
  #met = -Infinity;
  #hasTold = false;

  constructor(parts: RoomHostParts) {
    this.#parts = parts;
    const { core, pair, room } = parts.host;
    core.subscribe(() => {
      if (room.others()) pair.shared(core.document);
    });
  }

  /** @param lineage see `lineageOf` */
  link(handles: SharedDocumentHandles, lineage: Uint8Array): RoomLink {
    const { host, presence, trialOf } = this.#parts;
    const { lane, room, core } = host;
    const trial = trialOf(handles.doc);
    const isCurrent = () => host.handles === handles;
    const apply = async (update: Uint8Array): Promise<void> => {
      if (!isCurrent()) return;
      const { document: before, contentOrdinal } = core;
      applyCheckedUpdate(handles.doc, update, ORIGINS.room);
      this.#others += core.contentOrdinal - contentOrdinal;
      room.missing = awaitsChanges(handles.doc);
      core.documentChangedSoon();
      await this.#keepTaken(before).catch(reportUnexpectedError);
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
        if (!isCurrent()) return;
        this.#followOthers();
        lane.unscoped(() => this.#changed());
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
          if (moved.losesWords) await this.#keepChanged(here.document).catch(reportUnexpectedError);
          if (!isWanted()) {
            moved.handles.doc.destroy();
            return false;
          }
          host.kept.settle(); // versions from now on hold other words
          replace(moved.handles, !plan.onto);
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
    const { room } = this.#parts.host;
    return room.closeWaits() || (room.keepsWords() && this.#kept !== this.#ownChanges);
  }

  get #ownChanges(): number {
    return this.#parts.host.core.contentOrdinal - this.#others;
  }

  #followOthers(): void {
    const { room, core, unseen } = this.#parts.host;
    const isAlone = !room.others();
    this.#followPlace(isAlone);
    if (isAlone || this.#isAlone) this.#met = performance.now();
    this.#isAlone = isAlone;
    this.#isApart ||= isAlone || room.keepsWords();
    if (!room.keepsWords()) this.#hasTold = false;
    if (isAlone || room.keepsWords() || room.closeWaits() || performance.now() - this.#met < MEETING_MS) return;
    [this.#isApart, this.#wasCut] = [false, false];
    unseen.met(core.document);
  }

  /** When two lose each other, both may write files from what they had in common. */
  #followPlace(isAlone: boolean): void {
    const { room, core, pair } = this.#parts.host;
    const { standing } = room;
    const place = `${standing} ${isAlone}`;
    if (place === this.#place) return;
    this.#place = place;
    this.#wasCut ||= standing === 'none' || (standing === 'follower' && isAlone);
    pair.shared(core.document);
  }

  /** Keeps the presentation as it stands here as a version, in place of the last one. */
  async keepWords(): Promise<void> {
    const { core, room, wordsKept } = this.#parts.host;
    if (this.#kept === this.#ownChanges) return;
    const { document } = core;
    const { standing } = room;
    // Somebody who is there may only be slow to save them, and so may the last writer's files be, for which a save waits.
    const isSavedLate = room.writes() || standing === 'successor' || (standing === 'follower' && room.others());
    const reason = isSavedLate ? undefined : standing === 'follower' ? 'apart' : 'unsaved';
    const version = await this.#keep(document, !isSavedLate);
    if (reason && !this.#hasTold) wordsKept(version, reason, document);
    this.#hasTold ||= reason !== undefined;
    core.documentChanged();
  }

  async #keep(document: PresentationRecord, isFromApart: boolean): Promise<KeptVersion> {
    const { folder, kept, pair, room } = this.#parts.host;
    const ownChanges = this.#ownChanges;
    const { awayVersion } = englishText(interfacePlatform()).folderEditing; // everybody who shares the folder sees it
    const root = await folder.availableRoot();
    const name = isFromApart ? awayVersion(room.ownName ?? 'someone') : '';
    const version = await kept.keep(root, pair.sources(document), name);
    this.#kept = ownChanges;
    return version;
  }

  /** What was written without the others may be gone now that their changes are here. */
  async #keepTaken(before: PresentationRecord): Promise<void> {
    const { core, pair, unseen } = this.#parts.host;
    const now = core.document;
    pair.shared(now); // also what was on its way when the connection broke
    if (this.#isApart) unseen.came(before, now);
    else unseen.met(now);
    if (this.#isApart && unseen.areLost(before, now)) await this.#keepChanged(before);
    this.#followOthers();
  }

  /** No later version takes the place of this one. */
  async #keepChanged(document: PresentationRecord): Promise<void> {
    const { kept, unseen, wordsKept } = this.#parts.host;
    const version = await this.#keep(document, this.#wasCut);
    kept.settle();
    unseen.kept();
    wordsKept(version, 'others', document);
  }
}
