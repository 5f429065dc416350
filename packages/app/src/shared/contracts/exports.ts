/** Windows that export their presentation. The host asks for the place and writes there: pages name no paths. */
import { event, invoke } from './contract.ts';

export const EXPORT_FORMATS = ['pdf', 'png'] as const;
export type ExportFormat = (typeof EXPORT_FORMATS)[number];

export interface ExportRequest {
  readonly sessionId: string;
  readonly format: ExportFormat;
}

export type ExportAnswer =
  | { readonly status: 'canceled' }
  | {
      readonly status: 'exported';
      /** Of the file, or of the folder with pictures. */
      readonly name: string;
    };

export interface ExportProgress {
  readonly sessionId: string;
  /** Absent while nobody can tell how much is done. */
  readonly slides?: { readonly done: number; readonly total: number };
}

export const exportsContract = {
  /** Answers when the export has ended. A window has one at a time. */
  exportPresentation: invoke<(request: ExportRequest) => ExportAnswer>('export-presentation'),
  cancelExport: invoke<() => void>('cancel-export'),
  /** Shows what the window exported last, in the system's file manager. */
  revealExport: invoke<() => void>('reveal-export'),
  /** Told first when the author has chosen a place and the work begins. */
  onExportProgress: event<ExportProgress>('export-progress'),
};
