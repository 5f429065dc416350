/**
 * Slides on the clipboard: the two files of a presentation that has just these slides, and those of its theme. So one
 * reader judges whatever lies there as it judges a stranger's presentation.
 */
import { isPlainRecord, namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isMediaListPath } from '@velmora/core/base/names/member-paths';
import { earlierLayouts } from '@velmora/core/edits/landing/fills';
import {
  type KnownSlides,
  linkedSlideIds,
  readKnownSlides,
  wordsBySlide,
} from '@velmora/core/edits/landing/slides-elsewhere';
import { refuseNewerSlides } from '@velmora/core/edits/newer-content';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { parseThemeLayout, writeThemeLayout } from '@velmora/core/themes/layout-file';
import { parseThemeMaster } from '@velmora/core/themes/master-file';
import { humanizeThemeKey } from '@velmora/core/themes/names';
import { readStateRecord, stateRecord } from '@velmora/core/values/format-version';
import type { CopySource } from '../../shared/contracts/media.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { blockingIssues } from '../documents/open-refusals.ts';
import type { SlidePaste } from '../edits/apply/slide-paste.ts';
import { carriedFiles, isGeneratedPath } from '../media/carried-files.ts';

/**
 * Written into each copy and demanded when one is read, so other kinds of state records are not
 * taken for slides.
 */
const CLIPBOARD_TYPE = 'slides';

/** An open presentation, or one of its saved versions. */
export interface CopiedPresentation {
  readonly core: Pick<DocumentHost['core'], 'document'>;
  readonly folder: Pick<DocumentHost['folder'], 'root' | 'key'>;
  readonly theme: Pick<DocumentHost['theme'], 'found' | 'resolved'>;
}

/** @param withSections the slides are those of whole sections, which come along */
export async function slidesForCopy(
  { core, folder, theme }: CopiedPresentation,
  slideIds: readonly string[],
  withSections = false,
): Promise<PlainRecord> {
  const { document } = core;
  const chosen = new Set(slideIds);
  // Filtering the document keeps its order, whatever the order of the ids: asked for c and a, it
  // copies a and then c. Unknown ids drop out silently, and only a copy without any slide fails.
  const copied = document.slides.filter(({ id }) => chosen.has(id));
  // Without its section a slide refers to nothing that stays behind, and onlySlides then finds no
  // section to keep.
  const slides = withSections ? copied : copied.map(({ section: _section, ...slide }) => slide);
  if (slides.length === 0) throw new RangeError('The presentation has none of the copied slides');
  refuseNewerSlides(slideIds, document);
  const { found, resolved } = theme;
  // The master is copied from the bytes of the theme that was found, so without one there is
  // nothing to write.
  if (!found) throw new AuthorError(text.presentationRuntime.theme.noEditableTheme);

  const used = new Set(slides.map(({ layout }) => layout));
  // Layouts that the slides used earlier come along where they can be read. One that can't is left
  // out, while an unreadable layout in present use stops the copy, as the slides could not be
  // shown without it.
  const layouts = [...new Set([...used, ...slides.flatMap(earlierLayouts)])].flatMap((key) => {
    const layout = resolved.layouts.get(key);
    if (layout) return [[key, writeThemeLayout(layout)] as const];
    if (!used.has(key)) return [];
    throw new AuthorError(text.presentationRuntime.slidePaste.layoutUnreadable(humanizeThemeKey(key)));
  });
  const { jsonText, markdownText } = writePresentationPair(onlySlides(document, slides));
  // Only generated files travel with their contents. The others stay on disk, and a paste reads
  // them from the root given below.
  const generated = await carriedFiles(
    folder.root,
    [...presentationFileUses({ slides }).keys()].filter(isGeneratedPath),
  );
  // The field names are those that readCopied takes apart, so a change to either has to be made in
  // both.
  return stateRecord(CLIPBOARD_TYPE, {
    root: folder.root,
    folder: folder.key,
    presentation: jsonText,
    words: markdownText,
    theme: {
      key: document.theme,
      root: found.selected.themeRoot,
      master: new TextDecoder().decode(found.selected.sourceBytes),
      layouts: namedRecord(layouts),
    },
    linked: partedSlides(document, chosen),
    ...(Object.keys(generated).length > 0 && { generated }),
  });
}

/** The words of all slides to which links lead from the other side: from copied slides to those that stay, and back. */
function partedSlides({ id: presentationId, slides }: PresentationRecord, copied: ReadonlySet<string>): KnownSlides {
  // The first set holds the ids to which copied slides link, the second those to which the
  // remaining slides link.
  const [fromCopied, fromOthers] = [true, false].map((isCopied) =>
    linkedSlideIds(slides.filter(({ id }) => copied.has(id) === isCopied)),
  );
  // Each slide is looked up in the set of the other side. With A and B copied from A, B and C, and
  // links from A to B, A to C and C to B, the words of B and C are kept. A is left out, as nothing
  // that stays links to it.
  const parted = slides.filter(({ id }) => (copied.has(id) ? fromOthers : fromCopied)!.has(id));
  return { id: presentationId, words: wordsBySlide(parted) };
}

/** What belongs to the talk as a whole stays where it is. */
function onlySlides(
  { format, type, id, theme, locale, date, footer, sections = [] }: PresentationRecord,
  slides: PresentationRecord['slides'],
): PresentationRecord {
  // Slides without a section add undefined here, which matches no section, so a section stays only
  // if one of the copied slides is in it.
  const used = new Set(slides.map(({ section }) => section));
  const kept = sections.filter((section) => used.has(section.id));
  return {
    format,
    type,
    id,
    theme,
    slides,
    ...(kept.length > 0 && { sections: kept }),
    ...(locale !== undefined && { locale }),
    ...(date !== undefined && { date }),
    ...(footer !== undefined && { footer }),
  };
}

export interface CopiedSlides {
  readonly source: CopySource;
  /** The folder of its theme. */
  readonly themeRoot: string;
  readonly paste: SlidePaste;
  /** The presentation that they come from, with the slides from which links part them. */
  readonly from: KnownSlides;
  /** Base64 by path. */
  readonly generated: Readonly<Record<string, string>>;
}

/**
 * Content that can't be used is refused with the same message whether a parser throws or
 * readCopied returns nothing. Only a thrown error is passed on as the cause.
 */
export function readSlideClipboard(value: unknown): CopiedSlides {
  try {
    const copied = readCopied(value);
    if (copied) return copied;
  } catch (cause) {
    throw new AuthorError(text.presentationRuntime.slidePaste.unreadable, { cause });
  }
  throw new AuthorError(text.presentationRuntime.slidePaste.unreadable);
}

function readCopied(value: unknown): CopiedSlides | undefined {
  const reading = readStateRecord(value, CLIPBOARD_TYPE);
  // Covers a value that is no such record as well as one whose standing keeps it from being read.
  if (reading.standing !== 'readable') return undefined;
  const { root, folder, presentation: jsonText, words: markdownText, theme, linked, generated } = reading.fields;
  // The casts further down rest on this check, as the fields of the record are unknown until then.
  const areTexts = [root, folder, jsonText, markdownText].every((each) => typeof each === 'string');
  if (!areTexts || !isPlainRecord(theme) || !isPlainRecord(theme.layouts)) return undefined;
  const read = readCompositePresentation({ root, jsonText, markdownText } as Parameters<
    typeof readCompositePresentation
  >[0]);
  // A pair that parses is still refused if it has no slides or has issues that would block a
  // presentation from being opened.
  if (!read.record || read.record.slides.length === 0 || blockingIssues(read).length > 0) return undefined;
  // Converting with String leaves the judgement to the parsers: a missing master becomes the text
  // "undefined" and is parsed like any other. Whatever they throw is turned into the author's
  // message by readSlideClipboard.
  const { record: master } = parseThemeMaster(String(theme.master), { themeKey: String(theme.key) });
  const layouts = Object.entries(theme.layouts).map(([key, layout]) => parseThemeLayout(String(layout), key));
  return {
    themeRoot: String(theme.root),
    source: { folder: folder as string, presentation: root as string, root: root as string },
    paste: { presentation: read.record, master, layouts },
    from: readKnownSlides(linked),
    generated: isPlainRecord(generated) ? readGenerated(generated) : {},
  };
}

/**
 * An entry is kept only if it is text under a path that is both a media path and a generated one.
 * The rest are dropped without failing the paste, and filesHere then treats their paths like those
 * of files that were not carried. A value that isn't valid Base64 is not noticed here.
 */
function readGenerated(files: PlainRecord): Readonly<Record<string, string>> {
  return namedRecord(
    Object.entries(files).filter(
      (entry): entry is [string, string] =>
        typeof entry[1] === 'string' && isMediaListPath(entry[0]) && isGeneratedPath(entry[0]),
    ),
  );
}
