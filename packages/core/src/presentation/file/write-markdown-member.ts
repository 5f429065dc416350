/**
 * The Markdown of a presentation, written: the front matter, then a page for each slide, in its section. The text comes
 * in pieces, so that whoever saves it can keep the author's spelling page by page.
 *
 * Whatever the words are, the text reads back as the same blocks. So a code block that they leave open is closed: it
 * would swallow every marker behind it.
 */
import { Carried, Memo } from '../../base/caches/carried.ts';
import { groupedBy } from '../../base/data/lists.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { filledRange } from '../../base/text/lines.ts';
import { LongText } from '../../base/text/long-text.ts';
import { closeOpenMarkdown } from '../../words/markdown/fence-scanner.ts';
import { serializeVelMoraSemanticTree } from '../../words/rich-text/write-blocks.ts';
import { sectionNameOf, slidesBySection } from '../sections.ts';
import type { UnreadMarkdownBlock } from '../unread-content/uses.ts';
import { writeFrontMatter } from './front-matter.ts';
import { encodeMarkdownPayload, markerLine } from './markers.ts';
import type { PresentationRecord, SectionRecord, SlideRecord } from './records.ts';
import { sameScene } from './same-scene.ts';
import { slideRecordJson } from './write-json-member.ts';

/** Nothing stands between two pieces. */
export interface MarkdownPiece {
  readonly text: string;
  /** The slide whose page it is. */
  readonly page?: string;
}

/** The Markdown to write for the words of a text block: the author's own, where it says the same. */
export type Spelling = (name: string, value: string) => string;

export type PageWriter = (slide: SlideRecord, unread?: readonly UnreadMarkdownBlock[]) => string;

export function writeMarkdownPages(
  presentation: PresentationRecord,
  writePage: PageWriter = (slide, unread) => writeSlidePage(slide, undefined, unread),
): MarkdownPiece[] {
  const { slides, sections = [], unread } = presentation;
  const unreadAt =
    unread?.markdownBlocks &&
    groupedBy(unread.markdownBlocks, ({ page, section }) =>
      page === undefined ? `section:${section ?? ''}` : `page:${page}`,
    );
  const page = (slide: SlideRecord) => ({ text: writePage(slide, unreadAt?.get(`page:${slide.id}`)), page: slide.id });
  const unreadIn = (section = '') =>
    (unreadAt?.get(`section:${section}`) ?? []).map((block) => ({ text: unreadText(block) }));

  const grouped = slidesBySection(sections, slides);
  return [
    { text: writeFrontMatter(presentation) },
    ...unreadIn(),
    ...(sections.length > 0 ? [] : slides.map(page)),
    ...sections.flatMap((section) => [
      { text: sectionText(section) },
      ...unreadIn(section.id),
      ...(grouped.get(section.id) ?? []).map(page),
    ]),
  ];
}

/** `slides.md` as it is written, and its text, which is put together only when somebody reads it. */
export interface WrittenMarkdown {
  readonly pieces: readonly MarkdownPiece[];
  readonly text: LongText;
}

export function writtenMarkdown(pieces: readonly MarkdownPiece[]): WrittenMarkdown {
  return { pieces, text: new LongText(pieces.map(({ text }) => text)) };
}

export function markdownOfPieces(pieces: readonly MarkdownPiece[]): string {
  return pieces.map(({ text }) => text).join('');
}

/** The page of a slide: its marker, its texts and its notes. */
function writeSlidePage(
  slide: SlideRecord,
  spelling: Spelling = (_, value) => value,
  unread: readonly UnreadMarkdownBlock[] = [],
): string {
  const followers = groupedBy(unread, ({ after }) => after);
  const unreadAfter = (anchor?: string) => {
    const blocks = followers.get(anchor) ?? [];
    followers.delete(anchor);
    return blocks.map(unreadText);
  };
  const texts = Object.entries(slide.text).flatMap(([name, value]) => {
    const block = writesTextBlock(slide, name, value)
      ? [wordsBlock(markerLine('text', name), spelling(name, value))]
      : [];
    return [...block, ...unreadAfter(`text:${name}`)];
  });
  const notes = slide.notes?.trim() ? [wordsBlock(markerLine('notes'), slide.notes)] : [];
  return [
    `\n${markerLine('slide', slide.id)}`,
    ...unreadAfter(),
    ...texts,
    ...notes,
    ...unreadAfter('notes'),
    ...[...followers.keys()].flatMap(unreadAfter), // what these followed is gone
  ].join('');
}

/** Empty words are written only where a text, a table or a chart of the slide's own would miss them. */
function writesTextBlock({ objects }: SlideRecord, name: string, value: string): boolean {
  if (value.trim() !== '') return true;
  const entry = ownEntry(objects, name);
  return entry?.type === 'own' && entry.object.type !== 'shape';
}

function wordsBlock(marker: string, words: string): string {
  const { start, end } = filledRange(words);
  return `\n${marker}${closeOpenMarkdown(encodeMarkdownPayload(words.slice(start, end)))}`;
}

function unreadText({ text }: UnreadMarkdownBlock): string {
  const opener = text.indexOf('\n') + 1;
  return opener > 0 ? `\n${text.slice(0, opener)}${closeOpenMarkdown(text.slice(opener))}` : `\n${text}\n`;
}

const sectionTexts = new Memo<SectionRecord, string>();

function sectionText(section: SectionRecord): string {
  return sectionTexts.get(section, ({ id, name }) => {
    const text = headingName(name) ?? id;
    const heading = { type: 'heading' as const, attrs: { level: 1 }, content: [{ type: 'text' as const, text }] };
    return `\n${markerLine('section', id)}${serializeVelMoraSemanticTree({ type: 'doc', content: [heading] })}\n`;
  });
}

/** A name that came in beside all checks must not make a file that can't be opened. */
function headingName(name: string): string | undefined {
  try {
    return sectionNameOf(name);
  } catch {
    return undefined;
  }
}

/**
 * What was written of each slide, kept as long as its record. A save asks for every slide, and nearly all are as they
 * were: only the others are written. A page is written anew for another spelling function, so keep that one, too.
 */
export class SlidePageCache {
  readonly #json = new Carried<SlideRecord, string>();
  /** By id. */
  readonly #lastSlides = new Map<string, SlideRecord>();
  readonly #pages = new Memo<SlideRecord, string>();

  /** The slide as `presentation.velc` holds it. Mostly its words changed, which stand in the other file. */
  json(slide: SlideRecord): string {
    const known = this.#json.get(slide);
    if (known !== undefined) return known;
    const last = this.#lastSlides.get(slide.id);
    const json = last && isReworded(last, slide) ? this.#json.get(last)! : slideRecordJson(slide);
    this.#json.set(slide, json);
    this.#lastSlides.set(slide.id, slide);
    return json;
  }

  page(slide: SlideRecord, spelling?: Spelling, unread: readonly UnreadMarkdownBlock[] = []): string {
    if (unread.length > 0) return writeSlidePage(slide, spelling, unread);
    return this.#pages.get<[Spelling?]>(slide, writeSlidePage, spelling);
  }

  writer(spellingOf?: (slideId: string) => Spelling | undefined): PageWriter {
    return (slide, unread) => this.page(slide, spellingOf?.(slide.id), unread);
  }
}

function isReworded(last: SlideRecord, { notes: _notes, ...slide }: SlideRecord): boolean {
  const { text, notes } = last;
  return sameScene({ ...slide, text, ...(notes !== undefined && { notes }) }, last);
}
