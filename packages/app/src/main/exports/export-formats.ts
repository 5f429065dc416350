/** The formats that a presentation is exported in: how the author chooses a place for each, and who writes it. */
import type { PowerPointReport } from '@velmora/core/automation/powerpoint-report';
import { text } from '@velmora/core/interface/text/current-text';
import { type ExportFormat, type MovieExportOptions, movieFileEnding } from '@velmora/core/automation/movie-options';
import type { ExportProgress, MovieProgress } from '../../shared/contracts/exports.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';
import {
  type DocumentServices,
  exportDocumentOf,
  type JoinedPresentation,
  PIXELS_IN_FILES,
} from '../output/staged-document.ts';
import { writeMovieExport } from './movie/export-movie.ts';
import { writePdfExport } from './pdf.ts';
import { type ExportResult, type HiddenWordsCheck, writePngExport } from './png-folder.ts';
import { type PowerPointServices, savePowerPoint } from './powerpoint/save-powerpoint.ts';

export interface ExportFormatRow {
  /** Of the window that asks for the place. */
  readonly title: () => string;
  /** The one file that is written. Formats without it write a folder. */
  readonly file?: (movie?: MovieExportOptions) => ExportedFile;
  readonly write: ExportWriter;
}

export interface ExportedFile {
  readonly ending: string;
  /** What such files are called. */
  readonly kind: string;
}

export type ExportServices = HiddenWork & DocumentServices & Pick<PowerPointServices, 'pieces'>;

export type ExportWriter = (
  services: ExportServices,
  presentation: JoinedPresentation,
  order: ExportOrder,
) => Promise<WrittenExport>;

export interface ExportOrder extends HiddenWordsCheck {
  /** As `checkExportDestination` gives it. */
  readonly place: string;
  /** A file must not be there yet. */
  readonly newFile?: boolean | undefined;
  readonly movie?: MovieExportOptions | undefined;
  readonly signal?: AbortSignal | undefined;
  readonly onProgress?: (progress: Omit<ExportProgress, 'sessionId'>) => void;
}

export interface WrittenExport extends ExportResult {
  readonly report?: PowerPointReport;
}

export const EXPORTS: Readonly<Record<ExportFormat, ExportFormatRow>> = {
  pdf: {
    title: () => text.openDialogs.exportPdf,
    file: () => ({ ending: 'pdf', kind: text.openDialogs.pdfFiles }),
    async write(services, presentation, { place, signal, newFile, confirmHiddenWords }) {
      const document = await exportDocumentOf(presentation, services, {}, { across: PIXELS_IN_FILES, signal });
      return writePdfExport(services, document, place, { signal, newFile, confirmHiddenWords });
    },
  },
  png: {
    title: () => text.openDialogs.exportPngs,
    async write(services, presentation, { place: outputDirectory, signal, confirmHiddenWords, onProgress }) {
      const document = await exportDocumentOf(presentation, services, {}, { across: PIXELS_IN_FILES, signal });
      const onSlide = (done: number, total: number) => onProgress?.({ slides: { done, total } });
      return writePngExport(services, document, { outputDirectory, signal, confirmHiddenWords, onSlide });
    },
  },
  pptx: {
    title: () => text.openDialogs.exportPowerPoint,
    file: () => ({ ending: 'pptx', kind: text.openDialogs.powerPointFiles }),
    write(services, presentation, { place, signal, newFile, onProgress }) {
      const onSlide = (done: number, total: number) => onProgress?.({ slides: { done, total } });
      return savePowerPoint(services, presentation, place, { signal, newFile, onSlide });
    },
  },
  movie: {
    title: () => text.openDialogs.exportMovie,
    file(movie) {
      const ending = movieFileEnding(movie);
      const { quickTimeMovies, mp4Movies } = text.openDialogs;
      return { ending, kind: ending === 'mov' ? quickTimeMovies : mp4Movies };
    },
    write(services, presentation, { place, movie, signal, newFile, onProgress }) {
      if (!movie) throw new Error('A movie needs its options');
      const onMovie = (progress: MovieProgress) => onProgress?.({ movie: progress });
      return writeMovieExport(services, presentation, { place, options: movie, signal, newFile, onProgress: onMovie });
    },
  },
};
