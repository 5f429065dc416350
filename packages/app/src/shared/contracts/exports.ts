/** Windows that export their presentation. The host asks for the place and writes there: pages name no paths. */
import type { SlideSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import type { PowerPointReport } from '@velmora/core/automation/powerpoint-report';
import { event, invoke } from './contract.ts';

/** What the menus offer: formats that need nothing but a place. */
export const EXPORT_FORMATS = ['pdf', 'png', 'pptx'] as const;
export type ExportFormat = (typeof EXPORT_FORMATS)[number];

export type ExportRequest = { readonly sessionId: string } & (
  | { readonly format: ExportFormat }
  | { readonly format: 'movie'; readonly movie: MovieExportOptions }
);

export type ExportAnswer =
  | { readonly status: 'canceled' }
  | {
      readonly status: 'exported';
      /** Of the file, or of the folder with pictures. */
      readonly name: string;
      /** Of a PowerPoint file, which shows some things differently. */
      readonly report?: PowerPointReport;
    };

export interface ExportProgress {
  readonly sessionId: string;
  /** Absent while nobody can tell how much is done. */
  readonly slides?: { readonly done: number; readonly total: number };
  readonly movie?: MovieProgress;
}

export interface MovieProgress {
  readonly phase: 'preparing' | 'creating' | 'finishing';
  /** From 0 to 1, where somebody can tell. */
  readonly fraction?: number;
}

/** What the window needs to tell how long a movie will be. */
export interface ScheduledSlide {
  /** Its number in the presentation. Skipped slides are left out. */
  readonly number: number;
  readonly schedule: SlideSchedule;
}

export const exportsContract = {
  /** Answers when the export has ended. A window has one at a time. */
  exportPresentation: invoke<(request: ExportRequest) => ExportAnswer>('export-presentation'),
  movieSchedule: invoke<(request: { readonly sessionId: string }) => readonly ScheduledSlide[]>('movie-schedule'),
  cancelExport: invoke<() => void>('cancel-export'),
  /** Shows what the window exported last, in the system's file manager. */
  revealExport: invoke<() => void>('reveal-export'),
  /** Told first when the author has chosen a place and the work begins. */
  onExportProgress: event<ExportProgress>('export-progress'),
};
