/**
 * Second copies of the presentation's files, which a cloud drive leaves when two computers wrote them at once.
 *
 * The drive keeps the file that came first, and who was later finds his own as a copy beside it. His window has all that
 * the copy says: it takes in the colleague's file, saves both, and puts the copy in the trash. Everybody else passes over
 * the copy meanwhile. When its owner has closed the presentation, the others add what only the copy has.
 *
 * Among people who edit together, it is added to the document that they share. A copy that gives no presentation is for the
 * author to look at, and saving stops until then.
 */
import { lstat, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { groupedBy } from '@velmora/core/base/data/lists';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { decodeUtf8KeepingMark } from '@velmora/core/base/text/utf8';
import { discoverPresentationFolder } from '@velmora/core/presentation/file/folder-members';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { sha256 } from '@velmora/storage/files/digests';
import { isRetryableRead } from '@velmora/storage/files/read-errors';
import { readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import type { MemberText, PairSnapshot } from '@velmora/storage/store/types';
import {
  type ConflictedCopy,
  conflictedCopyOf,
  type CopyingService,
  type PairMember,
} from '../collaboration/cloud-drives/conflict-names.ts';
import { isSaveOf } from '../collaboration/save-chain.ts';
import type { PairTexts } from './pair-reader.ts';
import type { HostContext } from './host-context.ts';

export type CopiesHost = Pick<
  HostContext,
  'handles' | 'ownSaves' | 'pair' | 'persistence' | 'room' | 'trash' | 'copyingService'
>;

/**
 * `cleared`: nothing keeps the two files from being read. `left`: whoever writes them sees to it. `passing`: somebody
 * changes the folder just now.
 */
export type CopiesOutcome = 'cleared' | 'left' | 'passing' | 'unclear';

type Files = Readonly<Record<PairMember, MemberText>>;

interface FolderCopies {
  readonly files: Files;
  readonly copies: readonly FoundCopy[];
}

/**
 * So many times the patience with files on their way: an hour. Whoever a copy belongs to may leave it for a while himself,
 * be on a train, and then its deletion travels as well. It keeps nobody from saving meanwhile.
 */
const OWNERS_TIME = 60;

/** The same for whoever wrote it to tell what he had read: then it is added as well as one can. */
const TELLING_TIME = 1;

/**
 * Whether the document has everything that a copy says. `half`: all but slides of which the copy has only half, and which
 * nobody else has. It lies there for them as long as it takes.
 */
export type AddedCopy = boolean | 'half';

/**
 * Adds what only these files have to the document. False when they give no presentation, or another one, or when somebody
 * may still tell what they were made from.
 *
 * @param isOver nobody has told that for long
 */
type AddCopy = (root: string, texts: PairTexts, isOver: boolean) => Promise<AddedCopy>;

export class ConflictedCopies {
  readonly #host: CopiesHost;
  readonly #add: AddCopy;
  readonly #patience: number;
  /** Of what this window wrote and read. */
  readonly #digests = new Set<string>();
  /** Copies of which the document has everything, and the files may not have it yet. By name. */
  readonly #merged = new Map<string, { readonly path: string; readonly key: string }>();
  /** When copies were put in the trash. One that is there again at once, or still, may be so for ever. */
  readonly #cleared = new Map<string, number>();
  /** When copies of somebody else were found. */
  readonly #found = new Map<string, number>();
  /** Until when a copy of that name is left to its owner. */
  readonly #left = new Map<string, number>();

  /** @param patience how long files may be on their way, in milliseconds */
  constructor(host: CopiesHost, add: AddCopy, patience: number) {
    this.#host = host;
    this.#add = add;
    this.#patience = patience;
  }

  /** The files were written or taken in, and the document has what they say. */
  held({ json, markdown }: Pick<PairSnapshot, 'json' | 'markdown'>): void {
    for (const { sha256: digest } of [json, markdown]) this.#digests.add(digest);
  }

  /** The files have everything that the document says: what the copies say is safe. */
  async saved(): Promise<void> {
    const copies = [...this.#merged.values()];
    if (copies.length === 0) return;
    this.#merged.clear();
    for (const { key } of copies) this.#cleared.set(key, performance.now());
    // A copy that stays is met again.
    await this.#host.trash?.(copies.map(({ path }) => path)).catch(() => undefined);
  }

  /** Whether the entry is a copy that somebody else sees to, or that was seen to. */
  readonly isLeft = (name: string): boolean =>
    this.#merged.has(name) || (this.#left.get(name) ?? 0) > performance.now();

  async settle(root: string): Promise<CopiesOutcome> {
    const { copyingService, room } = this.#host;
    const service = await copyingService(root);
    const found = service && (await filesAndCopies(root, service).catch(passing));
    if (found === 'passing') return 'passing';
    if (!found?.files.json.text.includes(`"${this.#host.pair.base.id}"`)) return 'unclear';
    const news = { ...found, copies: found.copies.filter(({ name }) => !this.#merged.has(name)) };
    return room.roomed() ? this.#settleTogether(root, news) : this.#settleOwn(root, news);
  }

  async #settleTogether(root: string, { files, copies }: FolderCopies): Promise<CopiesOutcome> {
    const { handles, room } = this.#host;
    // The last writer's files came as copies, since somebody else wrote the others meanwhile.
    const awaited = room.awaitedSave();
    if (awaited !== null && copies.some((copy) => isSaveOf(handles, copy.member, copy.sha256, awaited))) {
      room.succeeded();
    }
    if (!(room.writes() && room.importsOutsideChanges())) return 'left';
    const ours = copies.filter((copy) => !this.#isBack(copy));
    const news = ours.filter(({ member, sha256: digest }) => {
      return !this.#digests.has(digest) && !isSaveOf(handles, member, digest);
    });
    return this.#clear(root, files, { copies, ours, news });
  }

  async #settleOwn(root: string, { files, copies }: FolderCopies): Promise<CopiesOutcome> {
    const { ownSaves, pair } = this.#host;
    const known: FoundCopy[] = [];
    const news: FoundCopy[] = [];
    for (const copy of copies) {
      // A colleague's file that nobody has read yet took its place just now.
      const isDisplaced = !this.#digests.has(files[copy.member].sha256);
      const isNew = isDisplaced || !this.#isBack(copy);
      const isOurs = this.#digests.has(copy.sha256);
      if (isOurs && !this.#found.has(copy.file)) pair.displaced(copy.member, copy.text);
      const isLeftAlone = this.#lasting(copy.file) >= this.#rest;
      if (isNew && isOurs) known.push(copy);
      else if (isNew && (isLeftAlone || (await ownSaves.has(copy.sha256)))) news.push(copy);
    }
    return this.#clear(root, files, { copies, ours: [...known, ...news], news });
  }

  /** What is undone is saved as it was before, and may be displaced once more: such a copy is another one. */
  #isBack(copy: FoundCopy): boolean {
    return performance.now() - (this.#cleared.get(copyKey(copy)) ?? -Infinity) < this.#patience;
  }

  /** For how long the copy has been there, in milliseconds. */
  #lasting(key: string): number {
    const now = performance.now();
    const since = this.#found.get(key) ?? now;
    this.#found.set(key, since);
    return now - since;
  }

  /**
   * Our copies may go to the trash with the next save, once the document has what only the `news` among them say. All
   * others are left to their owners, and so are those of which a part is still on its way.
   */
  async #clear(root: string, files: Files, { copies, ours, news }: SortedCopies): Promise<CopiesOutcome> {
    if (ours.length > 0 && !this.#host.trash) return 'unclear';
    const seen = new Set(ours);
    const halves = new Set<FoundCopy>();
    for (const { group, texts } of conflictsAmong(root, files, news)) {
      const isOver = group.some(({ file }) => this.#lasting(file) >= TELLING_TIME * this.#patience);
      const added = await this.#add(root, texts, isOver);
      if (added !== true) for (const copy of group) seen.delete(copy);
      if (added === 'half') for (const copy of group) halves.add(copy);
    }
    for (const copy of seen) this.#merged.set(copy.name, { path: join(root, copy.name), key: copyKey(copy) });
    const haveTime = copies.filter((copy) => !seen.has(copy)).map((copy) => this.#leave(copy) || halves.has(copy));
    return haveTime.includes(false) ? 'unclear' : 'cleared';
  }

  /** An owner who has the presentation open sees to his copy in less time. */
  get #rest(): number {
    return this.#patience / 2;
  }

  /** Answers whether its owner still has time. */
  #leave({ name, file }: FoundCopy): boolean {
    const lasting = this.#lasting(file);
    const pause = this.#rest - (lasting % this.#rest); // by then more may have come
    this.#left.set(name, performance.now() + pause);
    // Whoever asks for a sooner look mustn't put this one off.
    setTimeout(() => this.#host.persistence.lookAgain(0), pause).unref();
    return lasting < OWNERS_TIME * this.#patience;
  }
}

interface SortedCopies extends Pick<FolderCopies, 'copies'> {
  /** Those that this window sees to. */
  readonly ours: readonly FoundCopy[];
  readonly news: readonly FoundCopy[];
}

// What is in the folder

interface FoundCopy extends ConflictedCopy, MemberText {
  readonly name: string;
  /** Names the very file: a later one may have the same name and words. */
  readonly file: string;
}

/** Its owner takes a copy away while it is read, or a cloud drive brings another file. */
const passing = (error: unknown) => (isMissingPath(error) || isRetryableRead(error) ? 'passing' : undefined);

const copyKey = ({ name, sha256: digest }: FoundCopy) => `${digest} ${name}`;

/** Nothing when the folder isn't a presentation without the copies either. Their owner may just have taken them away. */
async function filesAndCopies(root: string, service: CopyingService): Promise<FolderCopies | undefined> {
  const entries = await readdir(root, { withFileTypes: true });
  const names = entries.filter((entry) => entry.isFile()).map(({ name }) => name);
  const copies = names.flatMap((name) => {
    const copy = conflictedCopyOf(name, service);
    return copy ? [{ name, ...copy }] : [];
  });
  const areCopies = new Set(copies.map(({ name }) => name));
  const members = discoverPresentationFolder(names, (name) => areCopies.has(name));
  if (members.kind !== 'pair' || members.markdown === null) return undefined;
  const read = async (name: string): Promise<MemberText> => {
    const { bytes } = await readStableFileSnapshot(join(root, name), MAX_TEXT_FILE_BYTES, 'Presentation file');
    return { text: decodeUtf8KeepingMark(bytes, name), sha256: sha256(bytes) };
  };
  const files = { json: await read(members.json), markdown: await read(members.markdown) };
  const found: FoundCopy[] = [];
  for (const copy of copies) {
    const { ino, mtimeNs } = await lstat(join(root, copy.name), { bigint: true });
    found.push({ ...copy, ...(await read(copy.name)), file: `${copy.name} ${ino} ${mtimeNs}` });
  }
  return { files, copies: found };
}

/** Copies of one conflict belong together. A drive may number them by file, and then two single ones do. */
function conflictGroups(copies: readonly FoundCopy[]): readonly (readonly FoundCopy[])[] {
  const groups = [...groupedBy(copies, ({ conflict }) => conflict).values()].map((group) => [...group]);
  const stem = ({ conflict }: FoundCopy) => conflict.replace(/\)$/, '');
  for (const group of groups) {
    const [copy] = group;
    const other = groups.find(([each, ...more]) => {
      if (group.length !== 1 || !each || more.length > 0 || each.member === copy!.member) return false;
      return stem(each).startsWith(stem(copy!)) || stem(copy!).startsWith(stem(each));
    });
    if (other) group.push(other.pop()!);
  }
  return groups.filter((group) => group.length > 0);
}

interface Conflict {
  readonly group: readonly FoundCopy[];
  readonly texts: PairTexts;
}

/** Where there is a copy of a single file, the other file stands as it is. */
function conflictsAmong(root: string, files: Files, copies: readonly FoundCopy[]): Conflict[] {
  return conflictGroups(copies).map((group) => {
    const of = (member: PairMember) => group.find((copy) => copy.member === member);
    const [json, markdown] = [of('json'), of('markdown')];
    const texts = {
      jsonPath: join(root, json?.name ?? PRESENTATION_FILE),
      markdownPath: join(root, markdown?.name ?? PRESENTATION_MARKDOWN_FILE),
      jsonText: (json ?? files.json).text,
      markdownText: (markdown ?? files.markdown).text,
    };
    return { group, texts };
  });
}
