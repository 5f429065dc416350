/**
 * The two files as they are known, and what the document would write into them.
 *
 * Three texts are known of each file: what others last left there in their own spelling, what we would have written for
 * it, and what we want to write now. The keepers bring them together, so that a save changes nothing that nobody
 * changed. Our own saves never take the place of the first text: what is undone after ten of them is spelled again as
 * its author spelled it.
 */
import type { Resumable } from '@velmora/core/base/resumable';
import { LongText } from '@velmora/core/base/text/long-text';
import { normalizePresentationSource } from '@velmora/core/base/text/lines';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { JsonKeeper } from '@velmora/core/presentation/file/keep-json-spelling';
import { type MarkdownKeeper, retainMarkdownSpelling } from '@velmora/core/presentation/file/keep-markdown-spelling';
import { type MarkdownParts, markdownPartsOf } from '@velmora/core/presentation/file/markdown-pages';
import { type PairPages, splitPairPages } from '@velmora/core/presentation/file/pair-pages';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { changedSlides, type WrittenJson } from '@velmora/core/presentation/file/write-json-member';
import { refusedFileUses } from '@velmora/core/presentation/file/refused-file-uses';
import {
  LastTexts,
  type PresentationPair,
  type WrittenPair,
  writtenPair,
} from '@velmora/core/presentation/file/write-pair';
import { SlidePageCache } from '@velmora/core/presentation/file/write-markdown-member';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';
import type { KnownForms } from '../outside-changes/shared-form.ts';
import { type DeliveredHalves, deliveredHalves } from './delivered-halves.ts';
import type { ReadFiles, SaidBy } from './earlier-files/earlier-pair.ts';
import {
  type Colleague,
  type EarlierFiles,
  EarlierPairs,
  type Readings,
  type Writer,
} from './earlier-files/earlier-pairs.ts';
import { unstamped } from './earlier-files/known-saves.ts';

/** The files at one moment. */
export interface PairOnDisk extends PresentationPair {
  readonly token: string;
}

/** The same, where nobody may ask for the texts: most saves are followed by another one. */
class FilesOnDisk implements PairOnDisk {
  readonly json: LongText;
  readonly markdown: LongText;
  readonly token: string;

  constructor(json: LongText, markdown: LongText, token: string) {
    this.json = json;
    this.markdown = markdown;
    this.token = token;
  }

  get jsonText(): string {
    return String(this.json);
  }

  get markdownText(): string {
    return String(this.markdown);
  }
}

/** What a save changes of the pair. */
export interface PairChanges {
  readonly jsonText?: LongText;
  readonly markdownText?: LongText;
}

export interface AcceptedPair {
  readonly disk: PairOnDisk;
  /** The presentation that files and document both have, in the document's form. */
  readonly record: PresentationRecord;
  /** What each file says by itself, where that isn't the record. */
  readonly saidBy?: SaidBy | undefined;
  /** The slides as they were read, when the document was built of just these. */
  readonly read?: readonly SlideRecord[];
  /** Places of `presentation.velc` that couldn't be read. */
  readonly refused: readonly KeyPath[];
  /** A colleague's window saved them, over the ones that were known here. */
  readonly isSavedOver?: boolean;
}

/** What we write, as far as it is compared. */
type Written = Pick<WrittenPair, 'json' | 'markdown'>;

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
  #disk!: FilesOnDisk;
  #base!: PresentationRecord;
  #taken: PresentationRecord | undefined;
  /** What we would have written for what stands on disk now. */
  #written!: Written;
  #json!: JsonKeeper;
  #markdown!: MarkdownKeeper;
  #refused!: readonly KeyPath[];
  #refusedUses: { readonly disk: PairOnDisk; readonly uses: ReturnType<typeof refusedFileUses> } | undefined;
  /** What was written last: who saves asks for it several times. */
  #last: { readonly record: PresentationRecord; readonly texts: WrittenPair } | undefined;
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

  /** What colleagues had when they saved over the files: more than these say after a program wrote an older copy. */
  get taken(): PresentationRecord {
    return this.#taken ?? this.#base;
  }

  takenAs(record: PresentationRecord): void {
    this.#taken = record;
  }

  /** Files that stand on disk beside a mistake. The record doesn't name them. */
  get refusedFileUses(): ReturnType<typeof refusedFileUses> {
    const disk = this.#disk;
    if (this.#refusedUses?.disk !== disk) {
      this.#refusedUses = { disk, uses: refusedFileUses(disk.jsonText, this.#refused) };
    }
    return this.#refusedUses.uses;
  }

  /** What the files said when another program read them, before it wrote these. */
  behind(files: ReadFiles, readings?: Readings, colleague?: Colleague): PresentationRecord {
    return this.#earlier.behind(files, readings, colleague);
  }

  /** People in the room had the presentation like this, whatever the files said. */
  shared(record: PresentationRecord): void {
    this.#earlier.shared(record);
  }

  /**
   * The presentation was open before.
   *
   * @param files the last ones that somebody else had left then
   * @param unsent which files were saved here since: a cloud drive may still have to send them
   */
  openedAfter(files: readonly EarlierFiles[], unsent: readonly PairMember[]): void {
    this.#earlier.openedAfter(files.filter(({ arrived }) => arrived.some((member) => unsent.includes(member))));
    const slides = files.flatMap(({ record }) => record.slides);
    for (const slide of slides) if (!this.#lastKnown.has(slide.id)) this.#lastKnown.set(slide.id, slide);
  }

  /** Whether nobody can tell exactly what the files said before somebody else changed them. */
  areOfUnknown(files: PresentationPair): boolean {
    return this.#earlier.areOfUnknown(files);
  }

  /** What `slides.md` said last, without slides that it lacked and that were joined from here. */
  get wordsSaid(): PresentationRecord {
    return this.#earlier.newestSaid('markdown');
  }

  /** Whether a file says what it once did. */
  isOldCopy(files: PresentationPair): boolean {
    return this.#earlier.isOldCopy(files);
  }

  /** The file, as it was saved once, lies beside another one that was made from an older one. */
  displaced(file: PairMember, text: string): void {
    this.#earlier.displaced(file, text);
  }

  /**
   * What is known of slides that stand in one of the files only, where a cloud drive brings these one by one.
   *
   * @param isBrought which of the files it brought last
   */
  halvesIn(
    { jsonText, markdownText }: PresentationPair,
    reading: CompositeReading,
    isBrought: Readonly<Record<PairMember, boolean>>,
  ): DeliveredHalves {
    const isArrived = { json: jsonText !== this.#disk.jsonText, markdown: markdownText !== this.#disk.markdownText };
    const file = (member: PairMember) => ({
      ...this.#earlier.file(member),
      isArrived: isArrived[member],
      isBrought: isBrought[member],
    });
    return deliveredHalves(reading, { json: file('json'), markdown: file('markdown') });
  }

  lastKnown(slideId: string): SlideRecord | undefined {
    return this.#lastKnown.get(slideId);
  }

  /** The files say something else now, and the document has taken it in. */
  accept({ disk, record, saidBy, refused, isSavedOver = false }: AcceptedPair): void {
    const said = saidBy ?? { json: record, markdown: record };
    const { json } = this.sources(said.json);
    const { markdown } = this.sources(said.markdown);
    const isJsonOurs = this.#disk?.jsonText === disk.jsonText && this.#isJsonWritten(json);
    if (!isJsonOurs) this.#json = new JsonKeeper(disk.jsonText, json.text, refused);
    if (this.#disk?.markdownText !== disk.markdownText || !this.isMarkdownWritten({ markdown })) {
      this.#markdown = retainMarkdownSpelling(disk.markdownText, String(markdown.text), this.#markdown);
    }
    this.#refused = refused;
    const files = [new LongText([disk.jsonText]), new LongText([disk.markdownText])] as const;
    this.#stands(
      new FilesOnDisk(...files, disk.token),
      { json, markdown },
      record,
      isSavedOver ? 'colleague' : 'program',
      said,
    );
  }

  /** The texts were written for the record. */
  landed(changes: PairChanges, token: string, texts: Written, record: PresentationRecord): void {
    this.#stands(this.#changed(changes, token), texts, record);
  }

  /** The texts as they are once these changes have landed. */
  changed(changes: PairChanges): PresentationPair {
    return this.#changed(changes, this.#disk.token);
  }

  #changed({ jsonText, markdownText }: PairChanges, token: string): FilesOnDisk {
    return new FilesOnDisk(jsonText ?? this.#disk.json, markdownText ?? this.#disk.markdown, token);
  }

  #stands(disk: FilesOnDisk, texts: Written, record: PresentationRecord, writer: Writer = 'here', said?: SaidBy): void {
    this.#disk = disk;
    this.#written = texts;
    this.#base = record;
    this.#taken = undefined;
    this.#earlier.note(disk, record, writer, said);
    for (const slide of record.slides) this.#lastKnown.set(slide.id, slide);
  }

  /** Work that the first save would do at once, though others may be waiting. */
  prepareSaving(): Resumable<void> {
    return this.#markdown.prepare();
  }

  /** What we write for a record, without regard to what stands on disk. */
  sources(record: PresentationRecord): WrittenPair {
    if (this.#last?.record !== record) this.#last = { record, texts: writtenPair(record, this.#writing) };
    return this.#last.texts;
  }

  /** The whole texts of a copy, in the author's spelling. */
  copied(record: PresentationRecord, id: string): PresentationPair {
    const next = id === record.id ? this.sources(record) : writtenPair(record, { ...this.#writing, id });
    const { jsonText, markdownText } = this.changed(this.spelled(next, () => undefined));
    return { jsonText, markdownText };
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
    return this.#written.markdown.text.says(markdownText) && jsonText === this.#written.json.text;
  }

  #isJsonWritten({ pieces }: WrittenJson): boolean {
    return changedSlides(this.#written.json.pieces, pieces)?.length === 0;
  }

  /** Whether the files say what the record does, whichever save wrote them. */
  says(record: PresentationRecord): boolean {
    const { saveId, mdSaveId } = this.#base;
    const stamps = { ...(saveId !== undefined && { saveId }), ...(mdSaveId !== undefined && { mdSaveId }) };
    const isStamped = record.saveId === saveId && record.mdSaveId === mdSaveId;
    const next = this.sources(isStamped ? record : { ...unstamped(record), ...stamps });
    return this.#isJsonWritten(next.json) && this.isMarkdownWritten(next);
  }

  isMarkdownWritten({ markdown }: Pick<WrittenPair, 'markdown'>): boolean {
    return markdown.text.equals(this.#written.markdown.text);
  }

  /** The texts in the author's spelling, as changes of the files. A file that stays as it is isn't among them. */
  spelled(next: Written, onRefused: (reason: string) => void): PairChanges {
    const saved = this.#isJsonWritten(next.json) ? undefined : this.#json.save(next.json);
    const kept = this.isMarkdownWritten(next) ? undefined : this.#markdown.save(next.markdown);
    for (const { refused } of [saved ?? {}, kept ?? {}]) if (refused !== undefined) onRefused(refused);
    const { json, markdown } = this.#disk;
    const jsonText = saved?.text ?? json;
    const markdownText = kept?.text ?? markdown;
    return { ...(!jsonText.equals(json) && { jsonText }), ...(!markdownText.equals(markdown) && { markdownText }) };
  }
}
