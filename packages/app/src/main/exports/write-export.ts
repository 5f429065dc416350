/**
 * The writing of every export, once a place is chosen and all questions are answered: by the author in the window, or by
 * whoever sent a request to it.
 */
import { dirname } from 'node:path';
import type { ExportFormat } from '@velmora/core/automation/movie-options';
import type { Page } from '@velmora/shell/desktop-shell';
import { removeStagedLeftovers } from '@velmora/storage/files/staged-leftovers';
import { openPresentation } from '../output/open-presentations.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { type ExportOrder, EXPORTS, type ExportServices, type WrittenExport } from './export-formats.ts';

export interface WindowExportOrder extends ExportOrder {
  readonly format: ExportFormat;
  readonly signal: AbortSignal;
  /** The presentation as it stands now, also while the window shows an earlier version. */
  readonly isCurrent?: boolean;
}

export async function writeExport(
  services: ExportServices,
  page: Page,
  runtime: PresentationRuntime,
  { format, isCurrent, ...order }: WindowExportOrder,
): Promise<WrittenExport> {
  await removeStagedLeftovers(dirname(order.place)); // a movie may have been half written when its computer went out
  return EXPORTS[format].write(
    services,
    await openPresentation(page, runtime, services, order.signal, isCurrent),
    order,
  );
}
