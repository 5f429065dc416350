/**
 * Reading the two files of a presentation, once or again and again.
 *
 * Other programs mostly change a slide, or words alone. So a reader reads anew only what has changed in
 * `presentation.velc`, and slides that say what they said come back as the very same records: whoever compares them is
 * done at once.
 */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { inSlices } from '@velmora/core/base/resumable';
import { closeReadIssues } from '@velmora/core/issues/issue-list';
import { type JsonStageReading, readPresentationJsonStage } from '@velmora/core/presentation/file/read-json-member';
import { type CompositeReading, readPresentationMarkdownStage } from '@velmora/core/presentation/file/read-pair';
import type { SlideRecord } from '@velmora/core/presentation/file/records';

export interface PairTexts {
  readonly jsonPath: string;
  readonly markdownPath: string;
  readonly jsonText: string;
  readonly markdownText: string;
}

export function readPresentationPair(root: string, texts: PairTexts): Promise<CompositeReading> {
  return new PairReader().read(root, texts);
}

interface JsonFile extends Pick<PairTexts, 'jsonPath' | 'jsonText'> {
  readonly root: string;
}

export class PairReader {
  #json: { readonly file: JsonFile; readonly stage: JsonStageReading } | undefined;
  /** Of the same `presentation.velc`. */
  #last: CompositeReading | undefined;
  /** Slides without any issue, with the values of which they were read. */
  #sound: ReadonlyMap<string, { readonly value: string; readonly slide: SlideRecord }> = new Map();
  #slides: ReadonlyMap<string, SlideRecord> = new Map();

  /** Reads in slices: other presentations go on meanwhile. */
  async read(root: string, { jsonPath, markdownPath, jsonText, markdownText }: PairTexts): Promise<CompositeReading> {
    const stage = await this.#readJson({ root, jsonPath, jsonText });
    const reading = await inSlices(readPresentationMarkdownStage(stage, { markdownPath, markdownText }, this.#last));
    this.#last = reading;
    const { record } = reading;
    if (!record) return reading;
    const slides = record.slides.map((slide) => asBefore(slide, this.#slides.get(slide.id)));
    this.#slides = new Map(slides.map((slide) => [slide.id, slide]));
    return { ...reading, record: { ...record, slides } };
  }

  async #readJson(file: JsonFile): Promise<JsonStageReading> {
    if (this.#json && sameMembers(this.#json.file, file)) return this.#json.stage;
    const values = new Map<string, string>();
    const known = (id: string, source: unknown) => {
      const value = JSON.stringify(source);
      values.set(id, value);
      const sound = this.#sound.get(id);
      return sound?.value === value ? sound.slide : undefined;
    };
    const stage = await inSlices(readPresentationJsonStage({ ...file, known }));
    this.#json = { file, stage };
    this.#last = undefined;
    this.#sound = soundSlides(stage, values);
    return stage;
  }
}

function soundSlides(
  { record, issues, newerMinor, rounded }: JsonStageReading,
  values: ReadonlyMap<string, string>,
): ReadonlyMap<string, { readonly value: string; readonly slide: SlideRecord }> {
  const areAllTold = closeReadIssues(issues) === issues;
  if (!record || newerMinor || rounded || !areAllTold) return new Map();
  const unsound = new Set(issues.map(({ at }) => at?.[1]));
  const sound = record.slides.filter(({ id }) => !unsound.has(id));
  return new Map(sound.map((slide) => [slide.id, { value: values.get(slide.id)!, slide }]));
}

function asBefore(slide: SlideRecord, before: SlideRecord | undefined): SlideRecord {
  if (!before) return slide;
  const next = sameMembers(slide.text, before.text) ? { ...slide, text: before.text } : slide;
  return sameMembers(next, before) ? before : next;
}

/** Whether both hold the very same values in the same order. */
function sameMembers(a: object, b: object): boolean {
  const [entries, others] = [Object.entries(a as PlainRecord), Object.entries(b as PlainRecord)];
  return (
    entries.length === others.length &&
    entries.every(([key, value], at) => key === others[at]![0] && value === others[at]![1])
  );
}
