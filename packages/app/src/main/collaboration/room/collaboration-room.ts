/**
 * This window's place in the room of a presentation that lies in a shared cloud folder.
 *
 * The relay names one member who writes the files; the others change the same shared document, and their words reach the
 * files through his saves. Documents can only be shared when they go on from the same state. So everything that members
 * send begins with the name of their "line", and whoever comes in with another one first moves what was done here onto
 * the writer's document. A writer who loses the room goes on alone and begins a line of his own: from then on both sides
 * may take in the same files, and joining their changes would double the words.
 */
import { randomBytes } from 'node:crypto';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { awaitsChanges, forgetWaitingChanges } from '../../../shared/document/crdt.ts';
import type { FolderEditingState, ViewingReason } from '../../../shared/folder-editing-notice.ts';
import { LINEAGE_BYTES } from '../messages.ts';
import type { JoinResult, RoomJoiner } from '../relay-room.ts';
import type { JoinableRoom, RoomLink, Standing } from '../room-link.ts';
import { chainKeyOf, latestSave, newChainKey, newSaveId } from '../save-chain.ts';
import { folderEditingIn, RIGHTS, type Rights } from './rights.ts';
import { RoomVisit, type VisitRecord } from './room-visit.ts';
import { UnsavedChanges } from './unsaved-changes.ts';
import { delayBefore, ROOM_BOUNDS, type RoomBounds, SharedWait, STEADY, Wait } from './waits.ts';

export interface RoomOptions {
  readonly joiner: RoomJoiner;
  /** Where the presentation is now. */
  folder(): string;
  readonly bounds?: Partial<RoomBounds>;
}

export class CollaborationRoom implements JoinableRoom {
  readonly #options: RoomOptions;
  readonly #bounds: RoomBounds;
  #key = newChainKey();
  #ownName: string | null = null;
  #place: { readonly provider: string; readonly file?: string } | null = null;
  #link: RoomLink | null = null;
  #unsaved: UnsavedChanges | null = null;
  /** Null while the line is named after the files from which the document was built. */
  #ownLine: Uint8Array | null = null;
  #visit: RoomVisit | null = null;
  readonly #lost = new Set<string>();
  /** When those who share the document last sent anything, by the key of their saves. */
  readonly #heard = new Map<string, number>();
  /** What this window does while it doesn't share its document. */
  #meanwhile: 'none' | 'waiting' | 'follower' | 'viewer' = 'none';
  #viewingReason: ViewingReason | null = null;
  /** For the files of the last writer. */
  #succession: { readonly save: string; readonly wait: SharedWait } | null = null;
  /** Before the window closes, for a save of what was changed here. */
  #closing: SharedWait | null = null;
  /** Before that, for a connection. */
  #returning: SharedWait | null = null;
  /** That took too long. */
  #closesUnsaved = false;
  #isMissing = false;
  /** To come back. */
  #tries = 0;
  #retry: NodeJS.Timeout | undefined;
  readonly #joining = new Wait();
  readonly #keeping = new Wait();
  readonly #settling = new Wait();
  readonly #lacking = new Wait();
  /** Members who don't come in, though they are there. */
  #hesitant = '';
  #told = '';
  #hasAnswered = false;

  constructor(options: RoomOptions) {
    this.#options = options;
    this.#bounds = { ...ROOM_BOUNDS, ...options.bounds };
  }

  // What the window may do

  get standing(): Standing {
    if (this.#viewingReason !== null) return 'viewing';
    if (!this.#place) return 'none';
    const visit = this.#visit;
    if (!visit?.role) return this.#meanwhile;
    if (visit.role === 'writer') return this.#succession ? 'successor' : 'writer';
    // Whoever could edit before goes on; only a newcomer waits until he has all that the writer has.
    return this.#meanwhile !== 'waiting' || visit.isSynced ? visit.role : 'waiting';
  }

  get editing(): FolderEditingState {
    return folderEditingIn({
      standing: this.standing,
      provider: this.#place?.provider,
      viewingReason: this.#viewingReason,
      isBehind: this.holds(),
      hasCompany: this.others(),
    });
  }

  get #rights(): Rights {
    return RIGHTS[this.#isApart ? 'reconnecting' : this.standing];
  }

  writes(): boolean {
    return this.#rights.writes;
  }

  keepsWords(): boolean {
    const { keepsWords } = this.#rights;
    const since = this.#unsaved?.since ?? null;
    if (since === null || keepsWords === 'never') return false;
    return keepsWords === 'always' || this.#closesUnsaved || performance.now() - since >= this.#bounds.words;
  }

  stamps(): boolean {
    return this.roomed() && this.writes();
  }

  /** The words of somebody who comes in may be on their way through the folder and through the room. */
  importsOutsideChanges(): boolean {
    const newcomers = this.#visit?.peers?.newcomers ?? '';
    return (this.writes() || this.#viewsAlone) && !this.holds() && (newcomers === '' || newcomers === this.#hesitant);
  }

  /** Nothing is changed here, and nobody is there from whom this window would hear what changes. */
  get #viewsAlone(): boolean {
    const isViewed = this.standing === 'viewer' || this.standing === 'viewing';
    const isUnchanged = (this.#unsaved?.since ?? null) === null;
    return isViewed && isUnchanged && (this.#visit?.place?.others ?? []).every(({ readOnly }) => readOnly);
  }

  closeWaits(): boolean {
    return this.#rights.closeWaits && !this.#closesUnsaved && (this.#unsaved?.since ?? null) !== null;
  }

  holds(): boolean {
    return this.#visit?.hasAsked ?? false;
  }

  roomed(): boolean {
    return this.#place !== null;
  }

  others(): boolean {
    return (this.#visit?.peers?.members.length ?? 0) > 0;
  }

  // Saves

  get key(): string {
    return this.#key;
  }

  lastHeard(key: string): number | undefined {
    return this.#heard.get(key);
  }

  newStamp(): string {
    return newSaveId(this.#key);
  }

  awaitsSave(): boolean {
    return this.standing === 'writer' && this.#unsaved!.isAsked;
  }

  get ownName(): string | null {
    return this.#ownName;
  }

  get missing(): boolean {
    return this.#isMissing;
  }

  set missing(isMissing: boolean) {
    if (isMissing && !this.#isMissing) this.#visit?.peers?.ask();
    this.#isMissing = isMissing;
    // While a document waits for something, no save is known to hold it. What nobody has would keep everybody waiting.
    this.#lacking.for(isMissing ? 'changes' : null, this.#bounds.sync, () => {
      forgetWaitingChanges(this.#link!.handles.doc);
      this.#isMissing = false;
    });
  }

  get succession(): Promise<void> | null {
    return this.#succession?.wait.done ?? null;
  }

  awaitedSave(): string | null {
    return this.#succession?.save ?? null;
  }

  succeeded(): void {
    if (!this.#succession) return;
    this.#endSuccession();
    this.#reconsider();
  }

  async closing(): Promise<void> {
    await this.#waitsToSucceed();
    // The second time for a connection that is lost while the window waits.
    for (let time = 0; time < 2; time++) {
      await this.#triesToReturn();
      await this.#waitsForSave();
    }
    this.#savesAlone();
  }

  /** Nobody else has saved what was changed here. When the presentation is opened again, it should be there. */
  #savesAlone(): void {
    if (this.standing !== 'follower' || (this.#unsaved?.since ?? null) === null) return;
    this.#goesAlone();
    if (this.#visit) this.#returns();
    else this.#reconsider();
  }

  async #waitsForSave(): Promise<void> {
    if (!this.closeWaits()) return;
    if (!this.#closing) {
      this.#closing = new SharedWait(this.#bounds.cover, () => {
        this.#closesUnsaved = true;
        this.#reconsider();
      });
      this.#unsaved!.asksForSave();
    }
    await this.#closing.done;
  }

  /** Before the window closes, for the last writer's files. What is saved over them comes back as a copy, and is merged. */
  async #waitsToSucceed(): Promise<void> {
    if (!this.#succession) return;
    const impatience = setTimeout(() => this.succeeded(), this.#bounds.cover);
    await this.#succession.wait.done;
    clearTimeout(impatience);
  }

  /** Before the window closes without a connection: its changes may still reach the others. */
  async #triesToReturn(): Promise<void> {
    if (!this.#isApart || (this.#unsaved?.since ?? null) === null) return;
    this.#returning ??= new SharedWait(this.#bounds.cover, () => this.#endReturning());
    if (!this.#visit) this.#visits();
    await this.#returning.done;
  }

  #endReturning(): void {
    this.#returning?.end();
    this.#returning = null;
  }

  /** It edited with others, and has lost them. */
  get #isApart(): boolean {
    return this.standing === 'follower' && !this.#visit?.role;
  }

  // The host's document

  covered(): Promise<string | null> {
    return this.#options.joiner.covers(this.#options.folder());
  }

  join(provider: string): void {
    this.#place = { provider };
    this.#meanwhile = 'waiting';
    this.#visits();
  }

  attach(link: RoomLink): void {
    this.#takesLink(link);
    this.#visit?.look();
    this.#reconsider();
  }

  reattach(link: RoomLink): void {
    const idOf = (each: RoomLink | null) => each?.handles.meta.get('id');
    if (idOf(this.#link) !== idOf(link)) this.#key = newChainKey();
    this.#takesLink(link);
    if (this.#visit?.isMoving) return; // the host isn't done
    this.#ownLine = this.#meanwhile === 'none' ? newLine() : null;
    this.#visit?.restart();
  }

  detach(): void {
    this.#lacking.stop();
    this.#unsaved?.close();
    this.#link = null;
    this.#unsaved = null;
    this.leave();
  }

  leave(): void {
    this.#place = null;
    this.#meanwhile = 'none';
    this.#endsVisit();
    this.#reconsider();
  }

  #takesLink(link: RoomLink): void {
    this.#unsaved?.close();
    this.#link = link;
    this.#unsaved = new UnsavedChanges(link.handles, () => {
      if (this.#unsaved?.since === null) this.#closesUnsaved = false;
      queueMicrotask(() => this.#reconsider()); // the document is being changed
    });
    this.missing = awaitsChanges(link.handles.doc);
  }

  // Connections

  #visits(): void {
    clearTimeout(this.#retry);
    const visit: RoomVisit = new RoomVisit(this.#record);
    this.#visit = visit;
    const isCurrent = () => this.#visit === visit;
    const handlers = {
      onRoster: () => isCurrent() && visit.look(),
      onFrame: (peer: string, frame: Uint8Array) => isCurrent() && visit.hear(peer, frame),
      onClose: () => isCurrent() && this.#loses(),
    };
    const { joiner, folder } = this.#options;
    joiner
      .join(folder(), handlers, visit.signal.signal, this.#place!)
      .catch((error: unknown): JoinResult => {
        reportUnexpectedError(error);
        return { kind: 'failed' };
      })
      .then((result) => {
        if (isCurrent()) this.#takesResult(visit, result);
        else if (result.kind === 'joined') result.connection.close();
      })
      .catch(reportUnexpectedError);
    this.#reconsider();
  }

  #takesResult(visit: RoomVisit, result: JoinResult): void {
    switch (result.kind) {
      case 'joined':
        this.#place = { provider: result.provider, file: result.file };
        visit.enter(result.connection);
        break;
      case 'protocol':
        this.#views('protocol');
        break;
      case 'refused':
        this.leave();
        break;
      default:
        // Nobody is known to be there. The presentation can be edited, and the room is tried again.
        if (this.#meanwhile === 'waiting') this.#goesAlone();
        this.#endReturning();
        this.#returns();
    }
  }

  readonly #record: VisitRecord = {
    lost: this.#lost,
    key: () => this.#key,
    document: () => this.#link && { link: this.#link, line: this.#ownLine ?? this.#link.lineage },
    moved: (line, known) => {
      this.#ownLine = line;
      if (known) this.#unsaved!.addBeyond(known);
    },
    becomesWriter: (before) => {
      if ((before ?? this.#meanwhile) === 'follower') this.#succeeds();
    },
    changed: () => this.#reconsider(),
    heard: (key) => this.#heard.set(key, performance.now()),
    failed: () => this.#returns(),
    refused: () => this.#views('behind'),
  };

  #loses(): void {
    if (this.standing === 'writer') this.#goesAlone();
    this.#returns();
  }

  #goesAlone(): void {
    this.#meanwhile = 'none';
    this.#ownLine = newLine();
  }

  /** Leaves the room, if this window is in it, and comes back. */
  #returns(): void {
    if (performance.now() - this.#visit!.start >= STEADY) this.#tries = 0;
    this.#endsVisit();
    this.#retry = setTimeout(() => this.#visits(), delayBefore(this.#tries++));
    this.#reconsider();
  }

  #views(reason: ViewingReason): void {
    this.#viewingReason = reason;
    this.#endsVisit();
    this.#reconsider();
  }

  #endsVisit(): void {
    clearTimeout(this.#retry);
    const visit = this.#visit;
    this.#visit = null;
    const peer = visit?.leave();
    if (peer !== undefined) this.#lost.add(peer);
  }

  /** The last writer's files may still be on their way to this folder. Those that he was about to write rarely are. */
  #succeeds(): void {
    const save = latestSave(this.#link!.handles);
    if (!save || chainKeyOf(save.id) === this.#key) return;
    this.#endSuccession();
    const { sync, words } = this.#bounds;
    const wait = new SharedWait(save.isWritten ? sync : words, () => this.succeeded());
    this.#succession = { save: save.id, wait };
  }

  #endSuccession(): void {
    this.#succession?.wait.end();
    this.#succession = null;
  }

  // After every change

  #reconsider(): void {
    if (this.#visit?.role !== 'writer') this.#endSuccession();
    const { standing } = this;
    const place = this.#visit?.place ?? null;
    this.#ownName = place?.name ?? this.#ownName;
    if (this.#visit?.role && standing !== 'waiting') this.#meanwhile = standing === 'viewer' ? 'viewer' : 'follower';
    if (!this.#isApart) this.#endReturning();
    if (this.#closing && !this.closeWaits()) {
      this.#closing.end();
      this.#closing = null;
    }
    this.#startWaits();

    const link = this.#link;
    if (!link) return;
    link.presence.members(place?.others ?? []);
    if (standing !== 'waiting' && !this.#hasAnswered) {
      this.#hasAnswered = true;
      link.answered();
    }
    const answers = [
      standing,
      this.editing,
      this.keepsWords(),
      this.importsOutsideChanges(),
      this.closeWaits(),
      this.awaitsSave(),
      this.awaitedSave(),
      this.holds(),
    ];
    const told = JSON.stringify(answers);
    if (told === this.#told) return;
    this.#told = told;
    link.changed();
  }

  #startWaits(): void {
    const { join, sync, words } = this.#bounds;
    const cause = this.#awaited();
    this.#joining.for(cause, cause === 'document' ? sync : join, () => this.#waitedTooLong(cause!));

    const since = this.#unsaved?.since ?? null;
    const isLate = since !== null && performance.now() - since >= words;
    this.#keeping.for(since === null || isLate ? null : String(since), words, () => this.#reconsider());

    const newcomers = this.#visit?.peers?.newcomers || null;
    this.#settling.for(newcomers === this.#hesitant ? null : newcomers, join, () => {
      this.#hesitant = newcomers!;
      this.#visit?.peers?.passOver();
      this.#reconsider();
    });
  }

  /** What keeps this window out of the room, or from editing. */
  #awaited(): 'connection' | 'writer' | 'document' | null {
    const visit = this.#visit;
    if (!visit || !this.#link || visit.isMoving) return null; // otherwise the host is at work
    if (!visit.isConnected) return this.#meanwhile === 'waiting' ? 'connection' : null;
    if (visit.role && this.standing !== 'waiting') return null;
    return visit.hasAsked ? 'document' : 'writer';
  }

  #waitedTooLong(cause: 'connection' | 'writer' | 'document'): void {
    if (cause === 'connection') {
      this.#goesAlone(); // and still tries to come in
      this.#reconsider();
    } else if (this.#meanwhile === 'waiting' && this.#tries > 0) this.#views(cause === 'writer' ? 'writer' : 'behind');
    else this.#returns();
  }
}

function newLine(): Uint8Array {
  return new Uint8Array(randomBytes(LINEAGE_BYTES));
}
