/**
 * What earlier saves said. People who edit together get each other's files late and in any order, and other programs
 * write into older ones. Whoever merges such files needs the presentation as it was before they were changed.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';

/** An older one has long reached everybody. */
const MOST_SAVES = 100;

export class KnownSaves {
  readonly #records = new Map<string, PresentationRecord>();
  /** The slides of a record of which the save had only half. */
  readonly #joined = new WeakMap<PresentationRecord, ReadonlySet<string>>();
  /** Before its first save in the room, a presentation may have no id of that kind. */
  #unsaved: PresentationRecord | undefined;

  /**
   * @param id as the shared document calls the save
   * @param joined slides of which it had only half, and the other half was known here
   */
  note(id: string, record: PresentationRecord, joined?: ReadonlySet<string>): void {
    if (joined?.size) this.#joined.set(record, joined);
    if (record.saveId === undefined) this.#unsaved ??= record;
    this.#records.delete(id);
    this.#records.set(id, record);
    const [oldest] = this.#records.keys();
    if (this.#records.size > MOST_SAVES) this.#records.delete(oldest!);
  }

  /**
   * What the files said before another program changed them, if that is known. One of them may be of a later save than the
   * other: cloud drives bring them one by one.
   *
   * @param jsonId the save that `presentation.velc` names as its own
   * @param markdownId the same of `slides.md`. It has none while it is from before the first save in the room.
   */
  behind(jsonId: string | undefined, markdownId: string | undefined): PresentationRecord | undefined {
    const json = this.#of(jsonId);
    if (!json || (json.mdSaveId ?? json.saveId) === markdownId) return json;
    const markdown = this.#of(markdownId);
    return markdown && withWordsOf(markdown, json);
  }

  #of(id: string | undefined): PresentationRecord | undefined {
    return id === undefined ? this.#unsaved : this.#records.get(id);
  }

  has(id: string): boolean {
    return this.#records.has(id);
  }

  latest(isWanted: (id: string) => boolean): PresentationRecord | undefined {
    return [...this.#records].findLast(([id]) => isWanted(id))?.[1];
  }

  /** Whether whoever made the save may never have had the slide. */
  isHalf(record: PresentationRecord, slideId: string): boolean {
    return this.#joined.get(record)?.has(slideId) === true;
  }
}

/** What `presentation.velc` of one save and `slides.md` of another one give together. */
export function withWordsOf(markdown: PresentationRecord, json: PresentationRecord): PresentationRecord {
  const { sections: _sections, footer: _footer, frontmatter: _frontmatter, ...settings } = json;
  const { sections, footer, frontmatter } = markdown;
  const rest = new Map(json.slides.map((slide) => [slide.id, slide]));
  const slides = markdown.slides.flatMap(({ id, text, notes, section }) => {
    const slide = rest.get(id);
    if (!slide || !rest.delete(id)) return [];
    const { notes: _notes, section: _section, ...drawn } = slide;
    return [{ ...drawn, text, ...(notes !== undefined && { notes }), ...(section !== undefined && { section }) }];
  });
  return {
    ...settings,
    ...(sections && { sections }),
    ...(footer !== undefined && { footer }),
    ...(frontmatter !== undefined && { frontmatter }),
    slides: [...slides, ...rest.values()],
  };
}

/** In which save a presentation was last is no edit of it. */
export function unstamped({ saveId: _saveId, mdSaveId: _mdSaveId, ...record }: PresentationRecord): PresentationRecord {
  return record;
}
