/**
 * The host of an open presentation as its room sees it, for tests: a shared list of words in place of slides. It keeps
 * to all that a room expects of a real one.
 */
import {
  applyCheckedUpdate,
  awaitsChanges,
  BUILD_WRITER,
  decodeStateVector,
  encodeStateVector,
  newSharedDocument,
  SharedArray,
  type SharedDocument,
  transactAs,
} from '../../../shared/document/crdt.ts';
import { type SharedDocumentHandles, sharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { lineageOf, rebuildFromUpdate } from '../document-copies.ts';
import type { JoinableRoom, RebasePlan, RoomLink } from '../room-link.ts';
import { DeleteSetLog, nextSaveNumber, type SaveEntry } from '../save-chain.ts';
import type { MadeFile, MadeFolder } from './made-drive.ts';

export const wordsOf = (doc: SharedDocument): SharedArray<string> => doc.getArray('words');

export class MadeHost {
  readonly room: JoinableRoom;
  readonly folder: MadeFolder;
  /** Words that were kept as a version. */
  readonly kept = new Set<string>();
  /**
   * Unset until open has built the document, which is what isOpen checks. A rebase puts the
   * handles of another document here, so code that waits has to compare them again afterwards.
   */
  handles!: SharedDocumentHandles;
  /** The file as this host has last taken it into account, and every one before. */
  #disk: MadeFile;
  readonly #known: MadeFile[];
  /**
   * Merged into the document, but not yet removed from the folder. They go only once the file has
   * their words.
   */
  #copies: readonly MadeFile[] = [];
  #lineage!: Uint8Array;
  #log!: DeleteSetLog;
  readonly #pause: () => Promise<unknown>;

  /** @param pause how long the window takes to rest */
  constructor(room: JoinableRoom, folder: MadeFolder, pause: () => Promise<unknown> = async () => {}) {
    this.room = room;
    this.folder = folder;
    this.#pause = pause;
    this.#disk = folder.file;
    this.#known = [folder.file];
  }

  async open(): Promise<void> {
    const provider = await this.room.covered();
    if (provider !== null) this.room.join(provider);
    await this.#pause();
    // The file may have changed during the pause, so the one that the constructor saw is replaced,
    // also as the first known file.
    this.#disk = this.#known[0] = this.folder.file;
    const doc = builtFrom(this.#disk);
    this.room.attach(this.#takes(doc, lineageOf(doc)));
    this.folder.onChange = () => this.look();
    this.look();
  }

  get isOpen(): boolean {
    return this.handles !== undefined;
  }

  get words(): readonly string[] {
    return wordsOf(this.handles.doc).toArray();
  }

  get canEdit(): boolean {
    const { mode } = this.room.editing;
    return mode === 'local' || mode === 'room-together';
  }

  edit(change: (words: SharedArray<string>) => void): void {
    this.handles.doc.transact(() => change(wordsOf(this.handles.doc)), 'session');
  }

  autosave(): void {
    // While the room holds, this document may soon be replaced by one that goes on from another
    // member's.
    if (!this.room.holds()) this.save();
  }

  /** False when it must be tried again. */
  save(): boolean {
    const { room, folder, handles } = this;
    if (room.keepsWords()) this.#keeps();
    if (!room.writes()) return true;
    // Looking first takes in what may be taken in. If the folder still has another file than the
    // one taken into account, writing would cover words that nobody here has seen, so the save has
    // to be tried again.
    this.look();
    if (folder.file !== this.#disk) return false;
    const { words } = this;
    // Unchanged words are normally not written again, but a save that the room awaits needs a new
    // stamp in the folder even then.
    if (String(words) === String(this.#disk.words) && !room.awaitsSave()) {
      this.#removesCopies();
      return true;
    }

    const file = { save: room.newStamp(), words };
    const entry: SaveEntry = { n: nextSaveNumber(handles), json: file.save, markdown: file.save };
    const record = (each: SaveEntry) =>
      handles.doc.transact(() => handles.saves.set(file.save, each), ORIGINS.pairWriter);
    // The id goes into the document before the file goes into the folder. Whoever shares the
    // document then recognizes the file when it arrives, and doesn't merge it as news.
    record(entry);
    this.#takeFile(file);
    folder.write(file);
    this.#removesCopies();
    if (awaitsChanges(handles.doc)) return true; // nobody can say what the save holds
    // Taken after the first record, so the state vector includes that entry too. The second record
    // replaces the first under the same id.
    const covers = Object.fromEntries(decodeStateVector(encodeStateVector(handles.doc)));
    record({ ...entry, covers, ...this.#log.take() });
    this.#log.given(entry.n);
    return true;
  }

  /** Looks at the folder, as after each change of it or of the room. */
  look(): void {
    const { room, folder, handles } = this;
    // Not compared with the file on record: the awaited one may have been taken while this window
    // still followed. It is taken before the room is told, since succeeded can call changed, and
    // so this method, again before it returns.
    if (room.standing === 'successor' && handles.saves.has(folder.file.save)) {
      this.#takeFile(folder.file);
      if (folder.file.save === room.awaitedSave()) room.succeeded();
    }
    // A file whose save the document lists brings no new words. It is taken even while outside
    // changes must wait.
    if (folder.file !== this.#disk && handles.saves.has(folder.file.save)) this.#takeFile(folder.file);
    // An unknown file stays different from the one on record, so a later look finds it again.
    if (!room.importsOutsideChanges()) return;
    if (folder.file !== this.#disk) {
      if (room.writes()) this.#merges(folder.file);
      else this.#shows(folder.file);
      this.#takeFile(folder.file);
    }
    if (!room.writes()) return;
    // Merging enters the save of the copy, so the next look passes it over.
    for (const copy of folder.copies) if (!handles.saves.has(copy.save)) this.#merges(copy);
    this.#copies = folder.copies;
  }

  async close(): Promise<void> {
    await this.room.closing();
    // A save is refused while the folder has a file that can't be taken in yet, so this tries
    // again every second until one goes through.
    while (!this.save()) await new Promise((resolve) => setTimeout(resolve, 1000));
    this.quit();
  }

  quit(): void {
    this.folder.onChange = () => {};
    this.room.detach();
  }

  #keeps(): void {
    for (const word of this.words) this.kept.add(word);
  }

  /** What they say is in the file by now. */
  #removesCopies(): void {
    if (this.#copies.length > 0) this.folder.removeCopies(this.#copies);
    this.#copies = [];
  }

  #takeFile(file: MadeFile): void {
    this.#disk = file;
    this.#known.push(file);
  }

  /** Only what is new there counts: nobody knows from which file it went on. */
  #merges(file: MadeFile): void {
    const { handles } = this;
    // Without a base nothing counts as removed: a document with "a b" and a file with "a c" give
    // "a b c". The save is entered in the same transaction, so the file is never merged twice.
    handles.doc.transact(() => {
      mergeWords(handles.doc, null, file.words);
      handles.saves.set(file.save, { n: nextSaveNumber(handles), json: file.save, markdown: file.save });
    }, ORIGINS.outside);
  }

  /** For somebody who may only view. */
  #shows({ words }: MadeFile): void {
    const { doc } = this.handles;
    // With its own words as the base, the document loses what the file lacks: "a b" and a file
    // with "a c" give "a c". No save is entered, as this window only shows the file.
    doc.transact(() => mergeWords(doc, this.words, words), ORIGINS.room);
  }

  #takes(doc: SharedDocument, lineage: Uint8Array): RoomLink {
    const handles = sharedDocumentHandles(doc);
    this.handles = handles;
    this.#lineage = lineage;
    this.#log = new DeleteSetLog(doc);
    return {
      handles,
      lineage,
      presence: { own: null, bind() {}, members() {}, heard() {}, forget() {} },
      apply: async (update) => {
        await Promise.resolve();
        // The document may have been replaced during the wait; an update for the old one must not
        // count for the new one.
        if (this.handles !== handles) return;
        applyCheckedUpdate(doc, update, ORIGINS.room);
        this.room.missing = awaitsChanges(doc);
      },
      changed: () => {
        if (this.handles !== handles) return;
        if (this.room.standing === 'viewing') this.save();
        this.look();
      },
      answered() {},
      rebase: (isWanted, plan, finish) => this.#rebase(isWanted, plan, finish),
    };
  }

  async #rebase(isWanted: () => boolean, plan: RebasePlan, finish: (changed: boolean) => void): Promise<boolean> {
    await this.#pause();
    // The plan may be out of date after the pause. From here on nothing waits, so no edit can come
    // between reading the words and changing the document.
    if (!isWanted()) return false;
    const { handles } = this;
    const { doc, base } = plan.onto ? this.#theirs(plan) : this.#ours(plan);
    if (plan.isViewed) this.#keeps();
    // A viewer's words were kept as a version just before and are not carried over, so nothing
    // counts as changed.
    const changed = !plan.isViewed && mergeWords(doc, base, this.words);
    const { saves } = sharedDocumentHandles(doc);
    // What was saved here is known to everybody from now on, and no news when it arrives.
    doc.transact(() => {
      for (const id of handles.saves.keys()) if (!saves.has(id)) saves.set(id, { n: 0, json: id, markdown: id });
    });
    // This replaces the handles, so everything that is needed from the old document has to be read
    // before.
    this.room.reattach(this.#takes(doc, plan.onto ?? this.#lineage));
    finish(changed);
    return true;
  }

  #ours(plan: RebasePlan): { readonly doc: SharedDocument; readonly base: readonly string[] } {
    const { common, rebuilt } = rebuildFromUpdate(this.handles, plan);
    return { doc: rebuilt.doc, base: wordsOf(common.doc).toArray() };
  }

  #theirs({ update }: RebasePlan): { readonly doc: SharedDocument; readonly base: readonly string[] | null } {
    const doc = newSharedDocument(false);
    applyCheckedUpdate(doc, update, ORIGINS.room);
    const { saves } = sharedDocumentHandles(doc);
    // The newest file known here that their document has too. If this host knew s1 and s2 and
    // theirs lists only s1, the words of s1 are the base; with no such file, words are only added.
    return { doc, base: this.#known.findLast(({ save }) => saves.has(save))?.words ?? null };
  }
}

function builtFrom({ save, words }: MadeFile): SharedDocument {
  const doc = newSharedDocument(false);
  const { meta, saves } = sharedDocumentHandles(doc);
  // One fixed writer and the same steps for everybody, so that hosts that open the same file begin
  // with the same document.
  transactAs(doc, BUILD_WRITER, ORIGINS.build, () => {
    meta.set('id', 'deck');
    wordsOf(doc).insert(0, [...words]);
    saves.set(save, { n: 0, json: save, markdown: save });
  });
  return doc;
}

/** Brings to the document what happened between two states elsewhere. Answers whether that changed it. */
function mergeWords(doc: SharedDocument, base: readonly string[] | null, theirs: readonly string[]): boolean {
  const words = wordsOf(doc);
  const before = words.toArray();
  // With base "a b", theirs "a c" and a document "a b d", c is added and b removed, which gives "a
  // d c". A word that the base has but the document lacks was removed here, and doesn't come back.
  const added = theirs.filter((word) => !base?.includes(word) && !before.includes(word));
  const removed = new Set((base ?? []).filter((word) => !theirs.includes(word)));
  doc.transact(() => {
    // From the end, so that a deletion doesn't shift the places still to be checked.
    for (let at = before.length - 1; at >= 0; at--) if (removed.has(before[at]!)) words.delete(at);
    words.push(added);
  });
  return added.length > 0 || before.some((word) => removed.has(word));
}
