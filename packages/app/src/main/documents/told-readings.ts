/**
 * What colleagues had read before they wrote the files that a cloud drive brings. Their windows tell it in files of their
 * own (see `ReadMarks`), which come a moment earlier or later.
 */
import { join } from 'node:path';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';
import { isInCloudDrive } from './copying-service.ts';
import type { SaidBy } from './earlier-files/earlier-pair.ts';
import { type KnownReading, saidApart } from './earlier-files/one-merge.ts';
import type { HadRead, Untold } from './earlier-files/read-marks.ts';
import type { HostContext } from './host-context.ts';
import { Lasting } from './lasting.ts';
import { readPresentationPair } from './pair-reader.ts';

/** While somebody waits, he looks again and again. What comes after a pause is waited for anew. In milliseconds. */
const ANOTHER_TIME = 5000;

export type ToldReading = HadRead & KnownReading;

export class ToldReadings {
  readonly #host: Pick<HostContext, 'copyingService' | 'folder' | 'marks' | 'pair' | 'room'>;
  readonly #inForm: (read: PresentationRecord) => PresentationRecord;
  readonly #patience: number;
  /** Nobody has told yet what the writer of the files had read. */
  readonly #untold = new Lasting();
  #askedAt = -Infinity;
  /** The others have an older version of the application, or none. */
  #areSilent = false;
  /** Slides of which half stands in the files. They aren't shown, and nobody has deleted them here. */
  #hidden: ReadonlySet<string> = new Set();

  /**
   * @param inForm gives what was read as the document would
   * @param patience how long a colleague's window may take to tell, in milliseconds
   */
  constructor(
    host: Pick<HostContext, 'copyingService' | 'folder' | 'marks' | 'pair' | 'room'>,
    inForm: (read: PresentationRecord) => PresentationRecord,
    patience: number,
  ) {
    this.#host = host;
    this.#inForm = inForm;
    this.#patience = patience;
  }

  /** These slides aren't shown: somebody else has the rest of them. */
  hide(slides: readonly string[]): void {
    this.#hidden = new Set(slides);
  }

  isHidden(slideId: string): boolean {
    return this.#hidden.has(slideId);
  }

  /**
   * What whoever wrote the files had read. `untold`: he may tell in a moment. `late`: he hasn't, and it has to be guessed.
   * Nothing when he never tells.
   *
   * @param isBrought which of the files the drive has brought
   */
  async before(
    root: string,
    texts: PresentationPair,
    isBrought: Readonly<Record<PairMember, boolean>>,
  ): Promise<ToldReading | 'untold' | 'late' | undefined> {
    const { disk } = this.#host.pair;
    const isOfColleagues =
      (texts.jsonText === disk.jsonText || isBrought.json) &&
      (texts.markdownText === disk.markdownText || isBrought.markdown);
    if (!isOfColleagues) return undefined;
    const told = await this.#ask(root, texts, false);
    if (performance.now() - this.#askedAt > ANOTHER_TIME) this.#untold.for(undefined);
    this.#askedAt = performance.now();
    const waits = this.#untold.for(typeof told === 'string' ? 'files' : undefined);
    if (typeof told !== 'string') return told;
    // Whether he has taken back what he wrote, is known sooner.
    const isLate = waits >= (told === 'old' ? this.#patience / 3 : this.#patience);
    if (told === 'silent') this.#areSilent ||= isLate;
    if (!isLate && !(told === 'silent' && this.#areSilent)) return 'untold';
    const last = told === 'old' ? await this.#ask(root, texts, true) : undefined;
    if (typeof last === 'object') return last;
    return told === 'silent' ? undefined : 'late';
  }

  /** The same of files that the drive has put aside. */
  async beforeCopy(root: string, texts: PresentationPair): Promise<ToldReading | 'untold' | undefined> {
    const told = await this.#ask(root, texts, true);
    if (typeof told !== 'string') return told;
    return told === 'silent' ? undefined : 'untold';
  }

  async #ask(root: string, texts: PresentationPair, isOld: boolean): Promise<ToldReading | Untold | undefined> {
    const { marks, room } = this.#host;
    if (room.roomed() || !(await isInCloudDrive(this.#host))) return undefined;
    const asked = marks.before(root, texts, (older) => this.#saidIn(root, older), isOld);
    const told = await asked.catch(reportUnexpectedError); // then it has to be guessed
    if (typeof told !== 'object') return told ?? undefined;
    const hasShown = await marks.shown(root);
    return { ...told, hasShown: (id) => hasShown(id) && !this.#hidden.has(id) };
  }

  async #saidIn(root: string, { jsonText, markdownText }: PresentationPair): Promise<SaidBy | undefined> {
    const [jsonPath, markdownPath] = [join(root, PRESENTATION_FILE), join(root, PRESENTATION_MARKDOWN_FILE)];
    const reading = await readPresentationPair(root, { jsonPath, markdownPath, jsonText, markdownText });
    return saidApart(reading, this.#inForm);
  }
}
