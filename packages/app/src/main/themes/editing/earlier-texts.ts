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
  /** The record in the application's own spelling, once somebody has asked. */
  says?: string;
}

/** Of each page. An undo that goes back further writes the file anew, in the spelling that it has by then. */
const MOST_TEXTS = 100;

export class EarlierTexts {
  /** By page, the newest last. */
  readonly #texts = new Map<string, EarlierText[]>();

  /** @param files as they stand on disk now */
  add({ masterText, parsed, layouts }: ThemeFiles): void {
    this.#add(MASTER_PAGE, masterText, parsed.record);
    for (const [key, { text, layout }] of layouts) if (layout) this.#add(key, text, layout);
  }

  #add(page: string, text: string, record: EarlierText['record']): void {
    const texts = this.#texts.get(page) ?? [];
    if (texts.at(-1)?.text === text) return;
    const others = texts.filter((each) => each.text !== text);
    this.#texts.set(page, [...others, { text, record }].slice(-MOST_TEXTS));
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
