/**
 * Whose work the presentation's files are, among people who edit it together. One of them writes the files; everybody
 * else gets these later, one by one, and sometimes an older one again. What a save wrote is known to all and must never
 * be merged: it would take away what was typed since. What another program wrote is merged by one person only.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PairSnapshot } from '@velmora/storage/store/types';
import { chainKeyOf, identifyPairOnDisk, isSaveOf, type PairIdentity, savesIn } from '../collaboration/save-chain.ts';
import type { Versions } from '../outside-changes/merge-words.ts';
import { additionsOf } from './copy-additions.ts';
import type { ReadFiles } from './earlier-files/earlier-pair.ts';
import type { HostContext } from './host-context.ts';
import { unstamped } from './earlier-files/known-saves.ts';
import { Lasting } from './lasting.ts';
import { readByColleague } from './earlier-files/later-words.ts';
import type { SaveStamps } from './save-stamps.ts';

/**
 * `saved`: by somebody in the room, so nothing in them is new. `changed`: they hold something to merge. `left`: somebody
 * else sees to them, or one of the two is still on its way.
 */
export type FilesOrigin = 'saved' | 'changed' | 'left';

export type FileTexts = Pick<PairSnapshot, 'json' | 'markdown'>;

export class OthersFiles {
  readonly #host: HostContext;
  readonly #stamps: SaveStamps;
  readonly #patience: number;
  /** The files are of two saves. */
  readonly #arriving = new Lasting();

  /** @param patience how long files of two saves may wait for each other, in milliseconds */
  constructor(host: HostContext, stamps: SaveStamps, patience: number) {
    this.#host = host;
    this.#stamps = stamps;
    this.#patience = patience;
  }

  originOf(files: FileTexts): FilesOrigin {
    const { persistence, room } = this.#host;
    if (!room.roomed()) return 'changed';
    const identity = this.#identify(files);
    this.#succeeds(identity, files);
    if (identity.kind === 'save' || (room.writes() && this.#areOfSaves(files))) return 'saved';
    if (!room.importsOutsideChanges()) return 'left';
    if (identity.kind !== 'arriving') return 'changed';
    const left = this.#patience - this.#arriving.for('files');
    if (left > 0) persistence.lookAgain(left);
    return left > 0 ? 'left' : 'changed';
  }

  #identify(files: FileTexts): PairIdentity {
    const { handles, room } = this.#host;
    const identity = identifyPairOnDisk(handles, files, room.key);
    if (identity.kind !== 'arriving') this.#arriving.for(undefined);
    return identity;
  }

  /** Each of them was written by some save. */
  #areOfSaves({ json, markdown }: FileTexts): boolean {
    const { handles } = this.#host;
    return isSaveOf(handles, 'json', json.sha256) && isSaveOf(handles, 'markdown', markdown.sha256);
  }

  /** Whoever takes over from the last writer waits for his files. They may have come, and others after them. */
  #succeeds(identity: PairIdentity, { json }: FileTexts): void {
    const { room, saves } = this.#host;
    const awaited = room.awaitedSave();
    if (awaited === null || identity.kind === 'arriving') return;
    if (json.text.includes(awaited) || saves.has(awaited) || isLaterSave(identity, awaited)) room.succeeded();
  }

  /**
   * What another program changed. It may have had the files of an earlier save, and somebody else's program the same
   * ones: what that one did is no part of them.
   *
   * @param files what they say now
   * @param markdownId the save that `slides.md` names as its own
   * @param isSavedOver a colleague's window saved them. It had taken in what stood there, and nobody knows of older files
   */
  changesIn(
    files: ReadFiles,
    here: PresentationRecord,
    markdownId: string | undefined,
    isSavedOver = false,
  ): Pick<Versions<PresentationRecord>, 'base' | 'file'> {
    const { pair, readings, room, saves } = this.#host;
    const { record: file } = files;
    const read = () => pair.behind(files, readings);
    const added = () => additionsOf(file, here, (slideId) => pair.lastKnown(slideId));
    if (!room.roomed()) return { base: isSavedOver ? readByColleague(pair.taken, pair.base, file) : read(), file };
    if (!room.writes()) return { base: here, file }; // nothing was changed here
    const base = saves.behind(file.saveId, markdownId) ?? this.#readByMember(files);
    if (!base) return added();
    return { base: unstamped(base), file: unstamped(file) };
  }

  /** What somebody changed who has been in the room, or whose last files were merged here. */
  #readByMember(files: ReadFiles): PresentationRecord | undefined {
    const { handles, pair, readings, room } = this.#host;
    const { saveId } = files.record;
    if (saveId === undefined) return undefined;
    const key = chainKeyOf(saveId);
    const heard = room.lastHeard(key);
    const isKnown = heard !== undefined || savesIn(handles).some(([id]) => chainKeyOf(id) === key);
    const colleague = heard === undefined ? undefined : { key, heard };
    return isKnown ? pair.behind(files, readings, colleague) : undefined;
  }

  /**
   * Whether a person whom this window can't reach has saved the files, and no other program wrote them.
   *
   * @param areSaved as far as the files tell by themselves
   */
  areOfColleague({ saveId }: PresentationRecord, areSaved: boolean): boolean {
    const { handles, room } = this.#host;
    if (!room.roomed()) return areSaved;
    const isKnown = saveId === undefined || savesIn(handles).some(([id]) => id === saveId);
    return !isKnown && chainKeyOf(saveId) !== room.key;
  }

  /** The files say this, and somebody in the room has saved them. */
  noteSaved(files: FileTexts, record: PresentationRecord): void {
    if (!this.#host.room.roomed()) return;
    const identity = this.#identify(files);
    if (identity.kind === 'save') this.#host.saves.note(identity.id, record);
  }

  /**
   * What the files say was merged. The document lists them, so that nobody does so again.
   *
   * @param joined slides of which they have only half
   */
  noteMerged(files: FileTexts, record: PresentationRecord, joined?: ReadonlySet<string>): void {
    const { persistence, room, saves } = this.#host;
    if (!room.roomed() || !room.writes()) return;
    const identity = this.#identify(files);
    // Only both files of a save together are that save.
    const isSave = identity.kind === 'unknown';
    const id = isSave ? identity.id : room.newStamp();
    this.#stamps.takenIn(id, { json: files.json.sha256, markdown: files.markdown.sha256 });
    saves.note(id, record, isSave ? joined : undefined);
    if (isSave) return; // two who both write would otherwise go on for ever
    this.#stamps.need();
    persistence.unsaved();
  }
}

/**
 * Whether the same person made the save after the awaited one, which will never come then. He had lost the room, so the
 * document lists it under no number of its own.
 */
function isLaterSave(identity: PairIdentity, awaited: string): boolean {
  const isUnnumbered = identity.kind === 'unknown' || (identity.kind === 'save' && identity.n === 0);
  return isUnnumbered && chainKeyOf(identity.id) === chainKeyOf(awaited);
}
