/**
 * The two files as they are known, and what the document would write into them.
 *
 * Three texts are known of each file: what others last left there in their own spelling, what we would have written for
 * it, and what we want to write now. The keepers bring them together, so that a save changes nothing that nobody
 * changed. Our own saves never take the place of the first text: what is undone after ten of them is spelled again as
 * its author spelled it.
 */
import type { Resumable } from '@velmora/core/base/resumable';
import { normalizePresentationSource } from '@velmora/core/base/text/lines';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { JsonKeeper } from '@velmora/core/presentation/file/keep-json-spelling';
import { type MarkdownKeeper, retainMarkdownSpelling } from '@velmora/core/presentation/file/keep-markdown-spelling';
import { type MarkdownParts, markdownPartsOf } from '@velmora/core/presentation/file/markdown-pages';
import { type PairPages, splitPairPages } from '@velmora/core/presentation/file/pair-pages';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { LastTexts, type PresentationPair, writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { SlidePageCache } from '@velmora/core/presentation/file/write-markdown-member';
import type { CompositeChanges } from '@velmora/storage/store/types';
import type { KnownForms } from '../outside-changes/shared-form.ts';
import { EarlierPairs } from './earlier-pairs.ts';
import { unstamped } from './known-saves.ts';

/** The files at one moment. */
export interface PairOnDisk extends PresentationPair {
  readonly token: string;
}

export interface AcceptedPair {
  readonly disk: PairOnDisk;
  /** The presentation that files and document both have, in the document's form. */
  readonly record: PresentationRecord;
  /** What each file says by itself, where that isn't the record. */
  readonly saidBy?: { readonly json: PresentationRecord; readonly markdown: PresentationRecord };
  /** The slides as they were read, when the document was built of just these. */
  readonly read?: readonly SlideRecord[];
  /** Places of `presentation.velc` that couldn't be read. */
  readonly refused: readonly KeyPath[];
}

export class PairState {
  /** How slides that were read look in the document's form. */
  readonly forms: KnownForms = new Map();
  readonly #pages = new SlidePageCache();
  readonly #writing = {
    writeSlide: (slide: SlideRecord) => this.#pages.json(slide),
    writePage: this.#pages.writer(),
    last: new LastTexts(),
  };
  readonly #earlier = new EarlierPairs();
  /** Each slide as it was last known, also of those that are gone. */
  readonly #lastKnown = new Map<string, SlideRecord>();
  #disk!: PairOnDisk;
  #base!: PresentationRecord;
  /** What we would have written for what stands on disk now. */
  #written!: PresentationPair;
  #json!: JsonKeeper;
  #markdown!: MarkdownKeeper;
  /** What was written last: who saves asks for it several times. */
  #last: { readonly record: PresentationRecord; readonly texts: PresentationPair } | undefined;
  #parts:
    | {
        readonly record: PresentationRecord;
        readonly disk: PairOnDisk;
        readonly cut: MarkdownParts | undefined;
        readonly parts: PairPages;
      }
    | undefined;

  constructor(accepted: AcceptedPair) {
    const { record, read = [] } = accepted;
    const shared = new Map(record.slides.map((slide) => [slide.id, slide]));
    // The first change from outside then finds the form of all slides that it left alone.
    for (const slide of read) this.forms.set(slide.id, { read: slide, shared: shared.get(slide.id)! });
    this.accept(accepted);
  }

  get disk(): PairOnDisk {
    return this.#disk;
  }

  get base(): PresentationRecord {
    return this.#base;
  }

  /** What the files said when another program read them, before it wrote these. */
  behind(files: PresentationPair): PresentationRecord {
    return this.#earlier.behind(files);
  }

  lastKnown(slideId: string): SlideRecord | undefined {
    return this.#lastKnown.get(slideId);
  }

  /** The files say something else now, and the document has taken it in. */
  accept({ disk, record, saidBy, refused }: AcceptedPair): void {
    const { jsonText } = this.sources(saidBy?.json ?? record);
    const { markdownText } = this.sources(saidBy?.markdown ?? record);
    const isOurs = (file: keyof PresentationPair, text: string) =>
      this.#disk?.[file] === disk[file] && this.#written[file] === text;
    if (!isOurs('jsonText', jsonText)) this.#json = new JsonKeeper(disk.jsonText, jsonText, refused);
    if (!isOurs('markdownText', markdownText)) {
      this.#markdown = retainMarkdownSpelling(disk.markdownText, markdownText, this.#markdown);
    }
    this.landed(disk, { jsonText, markdownText }, record, true);
  }

  /** The texts were written for the record. */
  landed(disk: PairOnDisk, texts: PresentationPair, record: PresentationRecord, isOthers = false): void {
    this.#disk = disk;
    this.#written = texts;
    this.#base = record;
    this.#earlier.note(disk, record, isOthers);
    for (const slide of record.slides) this.#lastKnown.set(slide.id, slide);
  }

  /** The same texts have another token. */
  retoken(token: string): void {
    this.#disk = { ...this.#disk, token };
  }

  /** Work that the first save would do at once, though others may be waiting. */
  prepareSaving(): Resumable<void> {
    return this.#markdown.prepare();
  }

  /** What we write for a record, without regard to what stands on disk. */
  sources(record: PresentationRecord): PresentationPair {
    if (this.#last?.record !== record) this.#last = { record, texts: writePresentationPair(record, this.#writing) };
    return this.#last.texts;
  }

  /** The whole texts of a copy, in the author's spelling. */
  copied(record: PresentationRecord, id: string): PresentationPair {
    const next = id === record.id ? this.sources(record) : writePresentationPair(record, { ...this.#writing, id });
    const { jsonText, markdownText } = this.#disk;
    return { jsonText, markdownText, ...this.spelled(next, () => undefined) };
  }

  /** The presentation in parts, as a save would write it now. */
  parts(record: PresentationRecord): PairPages {
    const known = this.#parts;
    if (known?.record === record && known.disk === this.#disk) return known.parts;
    const texts = this.copied(record, record.id);
    const cut = markdownPartsOf(normalizePresentationSource(texts.markdownText), known?.cut);
    const parts = splitPairPages(texts, cut);
    this.#parts = { record, disk: this.#disk, cut, parts };
    return parts;
  }

  isWritten({ jsonText, markdownText }: PresentationPair): boolean {
    return jsonText === this.#written.jsonText && this.isMarkdownWritten({ markdownText });
  }

  /** Whether the files say what the record does, whichever save wrote them. */
  says(record: PresentationRecord): boolean {
    const { saveId, mdSaveId } = this.#base;
    if (record.saveId === saveId && record.mdSaveId === mdSaveId) return this.isWritten(this.sources(record));
    const stamps = { ...(saveId !== undefined && { saveId }), ...(mdSaveId !== undefined && { mdSaveId }) };
    return this.isWritten(this.sources({ ...unstamped(record), ...stamps }));
  }

  isMarkdownWritten({ markdownText }: Pick<PresentationPair, 'markdownText'>): boolean {
    return markdownText === this.#written.markdownText;
  }

  /** The texts in the author's spelling, as changes of the files. A file that stays as it is isn't among them. */
  spelled(next: PresentationPair, onRefused: (reason: string) => void): CompositeChanges {
    const changes: { jsonText?: string; markdownText?: string } = {};
    const keepers = { jsonText: this.#json, markdownText: this.#markdown };
    for (const file of ['jsonText', 'markdownText'] as const) {
      if (next[file] === this.#written[file]) continue;
      const { text, refused } = keepers[file].retain(next[file]);
      if (refused !== undefined) onRefused(refused);
      if (text !== this.#disk[file]) changes[file] = text;
    }
    return changes;
  }
}
