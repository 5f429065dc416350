/** Slides as a PDF: one slide to a page, with words that can be selected and shapes that stay sharp. */
import { text } from '@velmora/core/interface/text/current-text';
import { pdfPageScale } from '@velmora/core/markup/object-root';
import { writeOutputFile } from '@velmora/storage/files/durable-writes';
import { withSlidesPage, type HiddenWork } from '../capture/hidden-page.ts';
import { refuseUnloadedPictures } from '../capture/picture-check.ts';
import { type ExportDocument, numbersAt } from '../output/export-document.ts';
import type { ExportResult, HiddenWordsCheck } from './png-folder.ts';

export interface PdfExportOptions extends HiddenWordsCheck {
  readonly signal?: AbortSignal | undefined;
  /** The file must not be there yet. */
  readonly newFile?: boolean;
}

export async function writePdfExport(
  hidden: HiddenWork,
  document: ExportDocument,
  path: string,
  { signal, newFile = false, confirmHiddenWords }: PdfExportOptions = {},
): Promise<ExportResult> {
  const { width, height, page: markup, fileKey, cleanup } = document;
  const scale = pdfPageScale(document);
  try {
    const needs = { size: { width, height }, fileKeys: [fileKey], name: text.export.names.pdf, signal };
    const pdf = await withSlidesPage(hidden, needs, async (slides, page) => {
      await slides.load(markup.style, markup.body);
      await refuseUnloadedPictures(await slides.preparePrint(scale), document);
      if (confirmHiddenWords) await confirmHiddenWords(numbersAt(document, await slides.hidingWords()));
      signal?.throwIfAborted();
      return page.pdf({ width: width * scale, height: height * scale });
    });
    await writeOutputFile(path, pdf, { newFile, mode: 0o644, admit: () => signal?.throwIfAborted() });
    return { outputFiles: [path], bytes: pdf.length };
  } finally {
    await cleanup();
  }
}
