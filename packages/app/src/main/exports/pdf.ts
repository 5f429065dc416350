/** Slides as a PDF: one slide to a page, with words that can be selected and shapes that stay sharp. */
import { dirname } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { pdfPageScale } from '@velmora/core/markup/object-root';
import { presentationLocale } from '@velmora/core/words/fields/field-table';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { writeOutputFile } from '@velmora/storage/files/durable-writes';
import { hidingSlides, withSlidesPage, type HiddenWork } from '../capture/hidden-page.ts';
import { refuseUnloadedPictures } from '../capture/picture-check.ts';
import { checkExportDocument, documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import { finishedPdf } from './finished-pdf.ts';
import type { ExportResult, HiddenWordsCheck } from './png-folder.ts';
import { withoutPhotoPositions } from './photo-positions.ts';
import { withPrintLetters } from './print-letters/print-letters.ts';
import { withSharedPictures } from './shared-pictures.ts';

/**
 * Prints the slides of a document into PDF bytes on a hidden page, reworks those bytes and writes
 * them as one file. The document is checked before the page is opened, and the hidden words are
 * confirmed before anything is printed. The finished PDF stays in memory until the single write at
 * the end, so a failure or a cancel before that leaves the path untouched.
 */
export interface PdfExportOptions extends HiddenWordsCheck {
  readonly signal?: AbortSignal | undefined;
  /** The file must not be there yet. */
  readonly newFile?: boolean | undefined;
}

export async function writePdfExport(
  hidden: HiddenWork,
  document: ExportDocument,
  path: string,
  { signal, newFile = false, confirmHiddenWords }: PdfExportOptions = {},
): Promise<ExportResult> {
  const { width, height, page: markup, presentationName: title, cleanup } = document;
  const scale = pdfPageScale(document);
  const paper = { width: width * scale, height: height * scale };
  const language = presentationLocale(document);
  const slideTitles = document.slides.map(({ titleId = null }) => titleId);
  try {
    await checkExportDocument(document);
    const fileKeys = documentFileRoots(document).map(({ key }) => key);
    const needs = { size: { width, height }, fileKeys, name: text.export.names.pdf, signal };
    const printed = await withSlidesPage(hidden, needs, async (slides, page) => {
      await slides.load(markup.style, markup.body);
      await refuseUnloadedPictures(await slides.preparePrint({ scale, title, language, slideTitles }), document);
      if (confirmHiddenWords) {
        const hiding = await hidingSlides(slides, page, signal);
        // The found index is a place among the exported slides, while people know a slide by its
        // own number. If slides 3 and 5 are exported, a find at index 1 is told as slide 5.
        const numbered = hiding?.map(({ index, objectIds }) => ({ slide: document.slides[index]!.index, objectIds }));
        // A rejection here ends the export before printing. No result becomes null, which differs
        // from an empty list: that one says that nothing is hidden.
        await confirmHiddenWords(numbered ?? null);
      }
      // The confirmation may wait long for an answer, so a cancel in the meantime is noticed here.
      signal?.throwIfAborted();
      return page.pdf(paper);
    });
    const titles = document.slides.map(({ heading }) => heading);
    // The passes run from the inside out: positions first, then pictures, letters and the finish.
    // The length returned below is that of the last result.
    const pdf = finishedPdf(withPrintLetters(withSharedPictures(withoutPhotoPositions(printed))), {
      size: paper,
      titles,
    });
    const admit = () => signal?.throwIfAborted();
    const write = () => writeOutputFile(path, pdf, { newFile, mode: 0o644, admit });
    await writingInto(dirname(path), write, text.export.driveFull);
    return { outputFiles: [path], bytes: pdf.length };
  } finally {
    await cleanup();
  }
}
