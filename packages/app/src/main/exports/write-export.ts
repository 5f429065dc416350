/**
 * The writing of every export, once a place is chosen and all questions are answered: by the author in the window, or by
 * whoever sent a request to it.
 */
import { dirname } from 'node:path';
import type { ExportFormat } from '@velmora/core/automation/movie-options';
import type { LeftOut } from '@velmora/core/render/left-out';
import type { Page } from '@velmora/shell/desktop-shell';
import { removeStagedLeftovers } from '@velmora/storage/files/staged-leftovers';
import { openPresentation } from '../output/open-presentations.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { type ExportOrder, EXPORTS, type ExportServices, type WrittenExport } from './export-formats.ts';
import { outputLacks } from './left-out.ts';

export interface WindowExportOrder extends ExportOrder {
  readonly format: ExportFormat;
  readonly signal: AbortSignal;
  /** The presentation as it stands now, also while the window shows an earlier version. */
  readonly isCurrent?: boolean;
  /** Is told of what the export won't show, and throws when it shall not go on. */
  readonly confirmLeftOut?: (leftOut: readonly LeftOut[]) => Promise<void>;
}

export interface FinishedExport extends WrittenExport {
  readonly leftOut: readonly LeftOut[];
}

export async function writeExport(
  services: ExportServices,
  page: Page,
  runtime: PresentationRuntime,
  { format, isCurrent, confirmLeftOut, ...order }: WindowExportOrder,
): Promise<FinishedExport> {
  await removeStagedLeftovers(dirname(order.place)); // a movie may have been half written when its computer went out
  const presentation = await openPresentation(page, runtime, services, order.signal, isCurrent);
  const leftOut = await outputLacks(presentation.joined, order.movie?.slides);
  if (leftOut.length > 0) await confirmLeftOut?.(leftOut);
  return { ...(await EXPORTS[format].write(services, presentation, order)), leftOut };
}
