/** Writes a presentation as a PowerPoint file, made from copies of its files. */
import type { FileHandle } from 'node:fs/promises';
import { dirname } from 'node:path';
import type { PowerPointReport } from '@velmora/core/automation/powerpoint-report';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { writeZipEntries } from '@velmora/storage/archives/zip-writer';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { writeOutputFile } from '@velmora/storage/files/durable-writes';
import type { HiddenWork } from '../../capture/hidden-page.ts';
import { type DocumentServices, type JoinedPresentation, stagedJoin } from '../../output/staged-document.ts';
import type { ScenePieceCache } from '../../scene3d-pieces/piece-cache.ts';
import type { ExportResult } from '../png-folder.ts';
import { DrawingPage } from './media/drawing-page.ts';
import { filmedLayers, layerFilmer } from './media/layer-films.ts';
import { MadeMedia } from './media/made-media.ts';
import { slidePainters } from './media/paint-object.ts';
import { MediaReader } from './media/read-resource.ts';
import { powerPointPackage, type PowerPointOptions } from './export-powerpoint.ts';

export interface PowerPointExportOptions extends Pick<PowerPointOptions, 'signal' | 'onSlide'> {
  /** The file must not be there yet. */
  readonly newFile?: boolean | undefined;
}

/**
 * `hiddenPages` and `serving` only work as a pair: with one of them missing there is no drawing
 * page, and so no painted objects and no films of layers, even when `pieces` is given.
 */
export interface PowerPointServices extends DocumentServices, Partial<HiddenWork> {
  /** Films what moves in 3D. Without it 3D objects stand still. */
  readonly pieces?: Pick<ScenePieceCache, 'publish'>;
}

export async function savePowerPoint(
  services: PowerPointServices,
  presentation: JoinedPresentation,
  path: string,
  { newFile = false, signal, onSlide }: PowerPointExportOptions = {},
): Promise<ExportResult & { readonly report: PowerPointReport }> {
  // Stands before the `try`, as there is nothing to clean up until it succeeds.
  const staged = await stagedJoin(presentation, services, { signal });
  const { join, copyFiles, cleanup } = staged;
  const { hiddenPages, serving, pieces } = services;
  const drawing = hiddenPages && serving ? new DrawingPage({ hiddenPages, serving }, staged, signal) : undefined;
  // Some helpers need a signal in any case; this one never aborts.
  const stopping = signal ?? new AbortController().signal;
  const made = new MadeMedia(services.scratch, stopping);
  try {
    // Thrown inside the `try`, so that the staged files are removed for an empty presentation too.
    if (join.slides.length === 0) throw new AuthorError(text.export.nothingToExport);
    // The files must be copied before layers are filmed and media are read from the staged copy.
    await copyFiles(() => true);
    // Stays undefined without `pieces` or a drawing page, and then neither `layers` nor
    // `filmLayer` reaches the painters.
    const layers = pieces && drawing && (await filmedLayers(pieces, staged, presentation, stopping));
    const { entries, report } = await powerPointPackage(join, {
      name: presentation.presentationName,
      painters: {
        media: new MediaReader(staged, made, drawing),
        made,
        services,
        drawing,
        ...(drawing && slidePainters(drawing, staged)),
        ...(layers && { layers, filmLayer: layerFilmer(drawing!, made, { ...services, serving: serving! }) }),
      },
      signal,
      onSlide,
    });
    // All painting is done, so the page needn't stay open while the archive is written. The
    // `finally` closes it again for runs that failed earlier, so `close` must bear a second call.
    await drawing?.close();
    // Set from within the callback, as the size is known only once the archive is written.
    let bytes = 0;
    const content = async (file: FileHandle) => {
      bytes = await writeZipEntries(file, entries, { tooLarge: text.export.tooLarge, signal });
    };
    // Lets a cancelled export stop at the point where `writeOutputFile` asks for admission.
    const admit = () => signal?.throwIfAborted();
    const write = () => writeOutputFile(path, content, { newFile, mode: 0o644, admit });
    await writingInto(dirname(path), write, text.export.driveFull);
    return { outputFiles: [path], bytes, report };
  } finally {
    // The page works on the staged copy and the film maker writes to `made`, so the page closes
    // first and the staged files go last, after the output is written.
    await drawing?.close();
    await made.close();
    await cleanup();
  }
}
