/**
 * What the files of a theme looked like whenever they stood on disk. A page that says the same again gets that very text
 * back: so an undo leaves no trace in files that others wrote, and the steps before it know their files again.
 */
import type { ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import { writeThemeLayout } from '@velmora/core/themes/layout-file';
import { writeThemeMaster } from '@velmora/core/themes/master-file';
import type { LayoutRecord, MasterRecord } from '@velmora/core/themes/records';
import { MASTER_PAGE, withPlainWords } from './session-files.ts';

interface EarlierText {
  readonly text: string;
  readonly record: MasterRecord | LayoutRecord;
  /** It was written here. */
  readonly isOurs: boolean;
  /** The record in the application's own spelling, once somebody has asked. */
  says?: string;
}

/** Of each page. An undo that goes back further writes the file anew, in the spelling that it has by then. */
const MOST_TEXTS = 100;

export class EarlierTexts {
  /** By page, the newest last. */
  readonly #texts = new Map<string, EarlierText[]>();

  /**
   * @param files as they stand on disk now
   * @param isOurs whether what is new in them was written here
   */
  add({ masterText, parsed, layouts }: ThemeFiles, isOurs: boolean): void {
    this.#add(MASTER_PAGE, { text: masterText, record: parsed.record, isOurs });
    for (const [key, { text, layout }] of layouts) if (layout) this.#add(key, { text, record: layout, isOurs });
  }

  #add(page: string, added: EarlierText): void {
    const texts = this.#texts.get(page) ?? [];
    if (texts.at(-1)?.text === added.text) return;
    const others = texts.filter(({ text }) => text !== added.text);
    this.#texts.set(page, [...others, added].slice(-MOST_TEXTS));
  }

  /** What others may have had when this text was written here, the oldest first. None when it wasn't. */
  before(page: string, written: string): readonly string[] {
    const texts = this.#texts.get(page) ?? [];
    const at = texts.findLastIndex(({ text, isOurs }) => isOurs && text === written);
    const from = texts.findLastIndex(({ isOurs }, index) => index < at && !isOurs);
    return texts.slice(Math.max(from, 0), Math.max(at, 0)).map(({ text }) => text);
  }

  /** @param record as the page has it */
  saying(page: string, record: EarlierText['record']): string | undefined {
    const texts = this.#texts.get(page);
    if (!texts) return undefined;
    const wanted = ownSpelling(record);
    return texts.findLast((each) => (each.says ??= ownSpelling(withPlainWords(each.record))) === wanted)?.text;
  }
}

const ownSpelling = (record: EarlierText['record']): string =>
  record.type === 'master' ? writeThemeMaster(record) : writeThemeLayout(record);
