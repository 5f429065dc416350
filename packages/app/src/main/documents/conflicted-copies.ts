/**
 * Second copies of the presentation's files, which a cloud drive leaves when two computers wrote them at once.
 *
 * With one of them in the folder nobody can tell which two files are the presentation, so saving stops. A copy that is
 * one of our own saves holds nothing new and goes to the trash. What else a copy holds is for the author to look at,
 * except among people who edit together: there what only the copy has is added to the document that they share.
 */
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { groupedBy } from '@velmora/core/base/data/lists';
import { MAX_TEXT_FILE_BYTES } from '@velmora/core/base/limits';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { decodeUtf8KeepingMark } from '@velmora/core/base/text/utf8';
import { discoverPresentationFolder } from '@velmora/core/presentation/file/folder-members';
import { sha256 } from '@velmora/storage/files/digests';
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

export type CopiesHost = Pick<HostContext, 'handles' | 'pair' | 'room' | 'trash' | 'copyingService'>;

/** `cleared`: the folder holds the two files alone. `left`: whoever writes them sees to it. */
export type CopiesOutcome = 'cleared' | 'left' | 'unclear';

type Files = Readonly<Record<PairMember, MemberText>>;

export class ConflictedCopies {
  readonly #host: CopiesHost;
  readonly #add: (root: string, texts: PairTexts) => Promise<boolean>;
  /** Of what this window wrote and read. */
  readonly #digests = new Set<string>();
  /** Copies that were put in the trash. One that is there again, or still, would be so for ever. */
  readonly #cleared = new Set<string>();

  /** @param add adds what only these files have to the document. False when they give no presentation, or another one */
  constructor(host: CopiesHost, add: (root: string, texts: PairTexts) => Promise<boolean>) {
    this.#host = host;
    this.#add = add;
  }

  /** The files were written or taken in, and the document has what they say. */
  held({ json, markdown }: Pick<PairSnapshot, 'json' | 'markdown'>): void {
    for (const { sha256: digest } of [json, markdown]) this.#digests.add(digest);
  }

  async settle(root: string): Promise<CopiesOutcome> {
    const { handles, room, copyingService, trash } = this.#host;
    const service = await copyingService?.(root).catch(() => null);
    const found = service && (await filesAndCopies(root, service).catch(() => undefined));
    if (!found) return 'unclear';
    const { files, copies } = found;
    const unknown = copies.filter((copy) => !this.#isKnown(copy));
    const isTogether = room.roomed();
    if (!this.#isOurs(files) && !(isTogether && this.#isOfThisPresentation(files))) return 'unclear';
    // The last writer's files came as copies, since somebody else wrote the others meanwhile.
    const awaited = room.awaitedSave();
    if (awaited !== null && copies.some((copy) => isSaveOf(handles, copy.member, copy.sha256, awaited))) {
      room.succeeded();
    }
    if (isTogether && !(room.writes() && room.importsOutsideChanges())) return 'left';
    const areNew = copies.every((copy) => !this.#cleared.has(copyKey(copy)));
    if (!trash || !areNew || (unknown.length > 0 && !isTogether)) return 'unclear';

    for (const texts of conflictingPairs(root, files, unknown)) {
      if (!(await this.#add(root, texts))) return 'unclear';
    }
    for (const copy of copies) this.#cleared.add(copyKey(copy));
    return trash(copies.map(({ name }) => join(root, name))).then(
      () => 'cleared',
      () => 'unclear',
    );
  }

  #isKnown({ member, sha256: digest }: FoundCopy): boolean {
    return this.#digests.has(digest) || isSaveOf(this.#host.handles, member, digest);
  }

  /** Nobody else wrote the two files since they were last looked at. */
  #isOurs({ json, markdown }: Files): boolean {
    const { disk } = this.#host.pair;
    return json.text === disk.jsonText && markdown.text === disk.markdownText;
  }

  #isOfThisPresentation({ json }: Files): boolean {
    return json.text.includes(`"${this.#host.pair.base.id}"`);
  }
}

// What is in the folder

interface FoundCopy extends ConflictedCopy, MemberText {
  readonly name: string;
}

const copyKey = ({ name, sha256: digest }: FoundCopy) => `${digest} ${name}`;

/** Nothing when there is no copy, or when the folder isn't a presentation without them either. */
async function filesAndCopies(
  root: string,
  service: CopyingService,
): Promise<{ readonly files: Files; readonly copies: readonly FoundCopy[] } | undefined> {
  const entries = await readdir(root, { withFileTypes: true });
  const names = entries.filter((entry) => entry.isFile()).map(({ name }) => name);
  const copies = names.flatMap((name) => {
    const copy = conflictedCopyOf(name, service);
    return copy ? [{ name, ...copy }] : [];
  });
  const areCopies = new Set(copies.map(({ name }) => name));
  const members = discoverPresentationFolder(names, (name) => areCopies.has(name));
  if (copies.length === 0 || members.kind !== 'pair' || members.markdown === null) return undefined;
  const read = async (name: string): Promise<MemberText> => {
    const { bytes } = await readStableFileSnapshot(join(root, name), MAX_TEXT_FILE_BYTES, 'Presentation file');
    return { text: decodeUtf8KeepingMark(bytes, name), sha256: sha256(bytes) };
  };
  const files = { json: await read(members.json), markdown: await read(members.markdown) };
  const found: FoundCopy[] = [];
  for (const copy of copies) found.push({ ...copy, ...(await read(copy.name)) });
  return { files, copies: found };
}

/** Copies of one conflict belong together; where there is one of a single file, the other file stands as it is. */
function conflictingPairs(root: string, files: Files, copies: readonly FoundCopy[]): PairTexts[] {
  return Array.from(groupedBy(copies, ({ conflict }) => conflict).values(), (group) => {
    const of = (member: PairMember) => group.find((copy) => copy.member === member);
    const [json, markdown] = [of('json'), of('markdown')];
    return {
      jsonPath: join(root, json?.name ?? PRESENTATION_FILE),
      markdownPath: join(root, markdown?.name ?? PRESENTATION_MARKDOWN_FILE),
      jsonText: (json ?? files.json).text,
      markdownText: (markdown ?? files.markdown).text,
    };
  });
}
