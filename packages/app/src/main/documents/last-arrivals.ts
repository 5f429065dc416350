/**
 * Each file as somebody else last left it, kept for the time after a new start. Until a cloud drive has sent what was
 * saved here since, a colleague goes on with that one, and his next file has to be compared with it.
 */
import { join } from 'node:path';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import type { MemberText, PairSnapshot } from '@velmora/storage/store/types';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';

const TYPE = 'last-arrivals';
const MEMBERS = ['json', 'markdown'] as const;

/** A file, and what stood beside it when it came. */
export interface Arrival extends PresentationPair {
  readonly arrived: readonly PairMember[];
}

export class LastArrivals {
  readonly #folder: string;
  /** Digests of what is kept. */
  readonly #kept = new Map<PairMember, string>();
  #last = -Infinity;

  constructor(stateDirectory: string, presentationId: string) {
    this.#folder = join(stateDirectory, TYPE, presentationId);
  }

  /** How long ago the last one came, in milliseconds. */
  get age(): number {
    return performance.now() - this.#last;
  }

  /** Those of earlier runs, the oldest first. */
  async read(): Promise<readonly Arrival[]> {
    const found = await Promise.all(
      MEMBERS.map(async (member) => {
        const reading = await readStateFile(this.#pathOf(member), TYPE);
        const { json, markdown, at } = reading.standing === 'readable' ? reading.fields : {};
        if (typeof json !== 'string' || typeof markdown !== 'string') return [];
        return [{ jsonText: json, markdownText: markdown, arrived: [member], at: Number(at) }];
      }),
    );
    return found.flat().toSorted((a, b) => a.at - b.at);
  }

  /** @param isOurs whether the file was saved here */
  async note(
    { json, markdown }: Pick<PairSnapshot, 'json' | 'markdown'>,
    isOurs: (file: MemberText) => Promise<boolean>,
  ): Promise<void> {
    for (const member of MEMBERS) {
      const file = { json, markdown }[member];
      if (this.#kept.get(member) === file.sha256 || (await isOurs(file))) continue;
      this.#last = performance.now();
      await writeStateFile(this.#pathOf(member), TYPE, { json: json.text, markdown: markdown.text, at: Date.now() });
      this.#kept.set(member, file.sha256);
    }
  }

  #pathOf(member: PairMember): string {
    return join(this.#folder, `${member}.json`);
  }
}
