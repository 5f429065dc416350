/**
 * What each window in a synchronised folder had read before it saved. A cloud drive tells nothing of it, so each computer
 * keeps a small hidden file beside the presentation with the lists of its windows. See `ReadLists`.
 */
import { randomUUID } from 'node:crypto';
import { mkdir, readdir, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { readStateRecord, stateRecord } from '@velmora/core/values/format-version';
import { sha256 } from '@velmora/storage/files/digests';
import { readBoundedText } from '@velmora/storage/files/stable-reads';
import { stagedFileName } from '@velmora/storage/files/staged-names';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import type { PairSnapshot } from '@velmora/storage/store/types';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';
import { MEMBERS, type SaidBy } from './earlier-pair.ts';
import { KeptFiles } from './kept-files.ts';
import { withBothRead } from './one-merge.ts';
import { type CommonFiles, DIGEST_LENGTH, type ReadList, ReadLists, takenIn } from './read-lists.ts';

const FOLDER = '.velmora';
const TYPE = 'read-files';
const KEY = 'read-files-key';

/** What a window had, from its start on. */
type Run = Record<PairMember, ReadList>;

/** Windows that were closed long ago have nothing on its way. */
const MOST_RUNS = 20;
const MOST_NAMES = 1000;

/** What whoever wrote the files had read of them. */
export interface HadRead extends SaidBy {
  /** He had read what stood here. */
  readonly isNewest: boolean;
  /** He and this window may have had new words of each other that no common file has. */
  readonly isCrossed: boolean;
}

/**
 * Nobody has told yet what the writer of a file had read. `old`: it says what one did that was read here, and he may have
 * taken something back. `silent`: nobody else has ever told anything.
 */
export type Untold = 'unlisted' | 'old' | 'silent';

interface Opened {
  readonly key: string;
  readonly kept: KeptFiles;
  /** Of earlier windows on this computer. */
  readonly earlier: readonly Run[];
}

export class ReadMarks {
  readonly #folder: string;
  /** Tells this window's saves from others with the same words. */
  readonly #window = randomUUID().slice(0, 6);
  readonly #run: Run = { json: [], markdown: [] };
  /** Digests of the files that stand there, as this window has taken them in. */
  readonly #standing: Partial<Record<PairMember, string>> = {};
  #opened: Promise<Opened> | undefined;

  constructor(stateDirectory: string, presentationId: string) {
    this.#folder = join(stateDirectory, 'read-files', presentationId);
  }

  /**
   * The document has what these files say.
   *
   * @param isOurs whether it was saved here, or by a program on this computer that had read what stood there
   * @param shown its slides
   */
  async note(
    root: string,
    files: Pick<PairSnapshot, 'json' | 'markdown'>,
    isOurs: Readonly<Record<PairMember, boolean>>,
    shown: readonly string[],
  ): Promise<void> {
    const news = MEMBERS.filter((member) => this.#standing[member] !== short(files[member].sha256));
    if (news.length === 0) return;
    for (const member of news) {
      const digest = short(files[member].sha256);
      const entry = isOurs[member] ? this.#newName(member, digest) : await this.#nameOf(root, member, digest);
      await this.#add(root, member, { entry, digest, text: files[member].text, shown });
      this.#standing[member] = digest;
    }
    await this.#publish(root);
  }

  /** The document has what a copy says that a cloud drive had put aside. */
  async tookCopy(root: string, { jsonText, markdownText }: PresentationPair): Promise<void> {
    const texts = { json: jsonText, markdown: markdownText };
    for (const member of MEMBERS) {
      const [text, digest] = [texts[member], short(sha256(texts[member]))];
      const lists = await this.#lists(root, member);
      if (lists.hasRead(digest) && lists.news(digest) === undefined) continue;
      await this.#add(root, member, { entry: await this.#nameOf(root, member, digest), digest, text, shown: [] });
    }
    await this.#publish(root);
  }

  async #add(root: string, member: PairMember, { entry, digest, text, shown }: TakenFile): Promise<void> {
    const { kept } = await this.#open(root);
    this.#run[member] = [...this.#run[member], entry];
    await kept.add(member, digest, text, shown);
  }

  #newName(member: PairMember, digest: string): string {
    const name = `${digest}-${this.#window}`;
    const count = this.#run[member].filter((entry) => entry.startsWith(name)).length;
    return count === 0 ? name : `${name}*${count + 1}`;
  }

  /** Of a file whose writer hasn't told of it yet, only the digest. */
  async #nameOf(root: string, member: PairMember, digest: string): Promise<string> {
    return takenIn((await this.#lists(root, member)).news(digest) ?? digest);
  }

  /** Whether windows on other computers list what they read. */
  async areShared(root: string): Promise<boolean> {
    return (await this.#lists(root, 'markdown')).areShared;
  }

  /**
   * What whoever wrote these files had read. Nothing when that isn't known any more.
   *
   * @param read gives what each of two files says by itself
   * @param isOld a file that says what one did that was read here is that one
   */
  async before(
    root: string,
    { jsonText, markdownText }: PresentationPair,
    read: (texts: PresentationPair) => Promise<SaidBy | undefined>,
    isOld: boolean,
  ): Promise<HadRead | Untold | undefined> {
    const { kept } = await this.#open(root);
    const texts = { json: jsonText, markdown: markdownText };
    const said: { -readonly [Member in PairMember]?: SaidBy[Member] } = {};
    let [isNewest, isCrossed] = [true, false];
    for (const member of MEMBERS) {
      const known = kept.digests(member);
      const lists = await this.#lists(root, member);
      const digest = short(sha256(texts[member]));
      const common = digest === this.#standing[member] ? only(digest) : commonBefore(lists, digest, known, isOld);
      if (typeof common === 'string') {
        // A later one of the same writer may come before this one is taken in, and was made from it.
        if (!known.includes(digest)) await kept.add(member, digest, texts[member], []);
        return common;
      }
      isNewest &&= common.last[0] === this.#standing[member];
      isCrossed ||= common.isMore;
      const readAt = async (older: string) => (await read(kept.pairAt(member, older)))?.[member];
      const had = await hadOf(member, common.last, { lists, known, readAt });
      if (!had) return undefined;
      said[member] = had;
    }
    return { json: said.json!, markdown: said.markdown!, isNewest, isCrossed };
  }

  /** Whether the presentation has ever shown a slide on this computer. What is gone since then was deleted. */
  async shown(root: string): Promise<(slideId: string) => boolean> {
    return (await this.#open(root)).kept.hasShown;
  }

  // Lists

  async #lists(root: string, member: PairMember): Promise<ReadLists> {
    const { key, earlier } = await this.#open(root);
    const others = (await listsIn(root)).filter((each) => each.key !== key).flatMap(({ runs }) => runs);
    const own = this.#run[member];
    return new ReadLists(
      [...others, ...earlier].map((run) => run[member]),
      own,
      others.length > 0,
    );
  }

  #open(root: string): Promise<Opened> {
    this.#opened ??= this.#openIn(root);
    return this.#opened;
  }

  async #openIn(root: string): Promise<Opened> {
    const path = join(this.#folder, 'key.json');
    const known = await readStateFile(path, KEY);
    const key = known.standing === 'readable' ? String(known.fields.key) : randomUUID();
    if (known.standing !== 'readable') await writeStateFile(path, KEY, { key });
    const kept = await KeptFiles.open(join(this.#folder, 'files.jsonl'));
    const earlier = (await listsIn(root)).find((each) => each.key === key)?.runs ?? [];
    return { key, kept, earlier };
  }

  /** A cloud drive may take the file away at any moment, and whoever reads half of one reads it again. */
  async #publish(root: string): Promise<void> {
    const { key, earlier } = await this.#open(root);
    const runs = [...earlier, this.#run].slice(-MOST_RUNS).map(({ json, markdown }) => ({
      json: json.slice(-MOST_NAMES),
      markdown: markdown.slice(-MOST_NAMES),
    }));
    const [folder, staged] = [join(root, FOLDER), stagedFileName()];
    await mkdir(folder, { recursive: true });
    await writeFile(join(folder, staged), JSON.stringify(stateRecord(TYPE, { runs })));
    await rename(join(folder, staged), join(folder, `${key}.json`));
  }
}

interface TakenFile {
  /** As the list names it. */
  readonly entry: string;
  readonly digest: string;
  readonly text: string;
  readonly shown: readonly string[];
}

const only = (digest: string): CommonFiles => ({ last: [digest], isMore: false });

/** What the writer of a file and this window had both read. */
function commonBefore(
  lists: ReadLists,
  digest: string,
  known: readonly string[],
  isOld: boolean,
): CommonFiles | Untold {
  const file = lists.news(digest);
  if (file === undefined) {
    if (!lists.areShared) return 'silent';
    if (!lists.hasRead(digest)) return 'unlisted';
    return isOld ? only(digest) : 'old';
  }
  const common = lists.lastCommon(file, known);
  // What was opened may be so new that nobody has told yet what its writer had read.
  if (common.last.length === 0) return lists.areShared ? 'unlisted' : 'silent';
  return common;
}

interface KnownTexts {
  readonly lists: ReadLists;
  readonly known: readonly string[];
  readonly readAt: (digest: string) => Promise<PresentationRecord | undefined>;
}

/** What somebody had who had read all these files. */
async function hadOf(
  member: PairMember,
  [first, ...others]: readonly string[],
  { lists, known, readAt }: KnownTexts,
): Promise<PresentationRecord | undefined> {
  let had = first === undefined ? undefined : await readAt(first);
  for (const digest of others) {
    const [base] = lists.commonOf(first!, digest, known).last;
    const [before, other] = [base === undefined ? undefined : await readAt(base), await readAt(digest)];
    if (had && before && other) had = withBothRead(member, { base: before, live: had, file: other });
  }
  return had;
}

const short = (digest: string): string => digest.slice(0, DIGEST_LENGTH);

interface ComputerLists {
  readonly key: string;
  readonly runs: readonly Run[];
}

async function listsIn(root: string): Promise<readonly ComputerLists[]> {
  const folder = join(root, FOLDER);
  const names = await readdir(folder).catch((error: unknown) => {
    if (isMissingPath(error)) return [];
    throw error;
  });
  const lists: ComputerLists[] = [];
  for (const name of names) {
    const key = /^([\da-f-]{36})\.json$/.exec(name)?.[1];
    if (key === undefined) continue;
    const read = await readBoundedText(join(folder, name), 'List of read files').catch(() => undefined);
    lists.push({ key, runs: runsIn(read?.text ?? '') });
  }
  return lists;
}

function runsIn(text: string): readonly Run[] {
  try {
    const reading = readStateRecord(JSON.parse(text), TYPE);
    const runs = reading.standing === 'readable' ? reading.fields.runs : undefined;
    return Array.isArray(runs) ? runs.filter(isRun) : [];
  } catch {
    return [];
  }
}

const isRun = (value: unknown): value is Run =>
  isRecord(value) &&
  MEMBERS.every((member) => {
    const names = value[member];
    return Array.isArray(names) && names.every((name) => typeof name === 'string');
  });
