/** What only a copy has that a cloud drive has put aside, brought into the open presentation. */
import { join } from 'node:path';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { sha256 } from '@velmora/storage/files/digests';
import type { MemberText } from '@velmora/storage/store/types';
import type { AddedCopy } from './conflicted-copies.ts';
import { slidesNamedIn } from './earlier-files/joined-slides.ts';
import { presentationIn } from './earlier-files/one-merge.ts';
import { halvesIn, type JoinedHalves, lacksHalvesOnly } from './half-pairs.ts';
import type { HostContext } from './host-context.ts';
import type { OthersFiles } from './others-files.ts';
import { addCopy, addReadCopy } from './outside-merge.ts';
import { type PairTexts, readPresentationPair } from './pair-reader.ts';
import type { ToldReadings } from './told-readings.ts';

export interface AddedCopiesParts {
  readonly host: HostContext;
  readonly told: ToldReadings;
  readonly others: OthersFiles;
  /** The presentation that two files give; none while something is wrong with them. */
  readonly whole: (reading: CompositeReading) => JoinedHalves | undefined;
  /** What was read, as the document would give it. */
  readonly inForm: (read: PresentationRecord) => PresentationRecord;
}

export class AddedCopies {
  readonly #parts: AddedCopiesParts;
  /** Those of which everything is here but slides whose other half nobody has. */
  readonly #halves = new Set<string>();

  constructor(parts: AddedCopiesParts) {
    this.#parts = parts;
  }

  /** @param isOver its writer hasn't told for long what he had read */
  async add(root: string, copy: PairTexts, isOver: boolean): Promise<AddedCopy> {
    const { host, told, others, whole, inForm } = this.#parts;
    const { core, marks, pair, room } = host;
    const texts = room.roomed() ? copy : this.#besideKnown(root, copy);
    const reading = await readPresentationPair(root, texts);
    const had = await told.beforeCopy(root, texts);
    if (typeof had === 'object' && reading.record && lacksHalvesOnly(reading)) {
      const { joined, known } = presentationIn(reading, had, core.document);
      if (joined.record.id !== pair.base.id) return false;
      // Its other half comes in a moment, maybe as a copy, too. Whoever lists this one has all that it says.
      const isHalf = known.awaited.length > 0;
      const key = `${copy.jsonPath} ${copy.markdownPath}`;
      if (isHalf && (!isOver || this.#halves.has(key))) return 'half';
      if (isHalf) this.#halves.add(key);
      await addReadCopy(host, had, inForm(joined.record), slidesNamedIn(known.reading));
      if (!isHalf) await marks.tookCopy(root, texts).catch(reportUnexpectedError);
      return isHalf ? 'half' : true;
    }
    if (had === 'untold' && !isOver) return false;
    const joined = whole(reading);
    if (joined?.record.id !== pair.base.id) return false;
    const record = inForm(joined.record);
    const files = { json: memberText(texts.jsonText), markdown: memberText(texts.markdownText) };
    const isAdded = await addCopy(host, record, () => others.noteMerged(files, record, halvesIn(joined)));
    if (!room.roomed()) await marks.tookCopy(root, texts).catch(reportUnexpectedError);
    return isAdded;
  }

  /** Beside a copy of one file belongs the other one as it was taken in. What stands there now may be another one. */
  #besideKnown(root: string, copy: PairTexts): PairTexts {
    const { jsonText, markdownText } = this.#parts.host.pair.disk;
    return {
      ...copy,
      ...(copy.jsonPath === join(root, PRESENTATION_FILE) && { jsonText }),
      ...(copy.markdownPath === join(root, PRESENTATION_MARKDOWN_FILE) && { markdownText }),
    };
  }
}

const memberText = (text: string): MemberText => ({ text, sha256: sha256(text) });
