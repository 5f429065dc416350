/** Slides as a folder of pictures. The folder is there when all of them are, and not before. */
import { mkdir, rm } from 'node:fs/promises';
import { dirname, join, resolve } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { requireDownloaded } from '@velmora/storage/files/cloud-placeholders';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { writeFileExclusive } from '@velmora/storage/files/durable-writes';
import { pathExists } from '@velmora/storage/files/file-identity';
import { syncDirectory } from '@velmora/storage/files/flushes';
import { renameDirectoryToNew } from '@velmora/storage/files/folder-moves';
import { retryTransientIo } from '@velmora/storage/files/retry';
import { stagedFolderName } from '@velmora/storage/files/staged-names';
import { captureSlidePictures, type CaptureOptions } from '../capture/capture-slides.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';
import { checkExportDocument, type ExportDocument } from '../output/export-document.ts';

/**
 * Captures slides as PNG files into a staging folder beside the target, and renames that folder
 * once it is complete. The export drives the capture and passes each picture on to the folder
 * writer, which owns the staging folder and removes it when anything fails before the rename is
 * done. Hidden words are gathered during the capture and confirmed while the pictures are still
 * staged, so a refusal leaves no target folder.
 */
export interface ExportResult {
  /** In the order of the slides. */
  readonly outputFiles: readonly string[];
  /**
   * The PDF export gives the length of its file here; the PNG export leaves it out.
   */
  readonly bytes?: number;
}

/**
 * An empty list is also passed on, and means that the check worked and found nothing.
 */
export interface HiddenWordsCheck {
  /** Gets null when nobody could tell where words are hidden. When it fails, nothing is written. */
  readonly confirmHiddenWords?: ((slides: readonly HiddenWords[] | null) => Promise<void>) | undefined;
}

/** Words that are partly hidden. */
export interface HiddenWords {
  /** The number of their slide. */
  readonly slide: number;
  readonly objectIds: readonly string[];
}

export interface PngExportOptions extends Pick<CaptureOptions, 'factor' | 'signal'>, HiddenWordsCheck {
  /** Must not be there yet. */
  readonly outputDirectory: string;
  /**
   * Called after the picture is on the drive, with done counted from 1.
   */
  readonly onSlide?: (done: number, total: number) => void;
}

export async function writePngExport(
  hidden: HiddenWork,
  document: ExportDocument,
  { outputDirectory, onSlide, confirmHiddenWords, ...options }: PngExportOptions,
): Promise<ExportResult> {
  const { slides, cleanup } = document;
  try {
    await checkExportDocument(document);
    const numbers = slides.map(({ index }) => index);
    const hiding: HiddenWords[] = [];
    // One slide that couldn't be checked makes the whole answer null, since a partial list would
    // look like a full one.
    let isChecked = true;
    const outputFiles = await writePngFolder(outputDirectory, numbers, async (write) => {
      await captureSlidePictures(hidden, document, {
        ...options,
        async onPicture(png, position) {
          await write(position, png);
          onSlide?.(position + 1, slides.length);
        },
        ...(confirmHiddenWords && {
          onWordsChecked(position, found) {
            if (found) hiding.push({ slide: numbers[position]!, objectIds: found.objectIds });
            isChecked &&= found !== null;
          },
        }),
      });
      options.signal?.throwIfAborted();
      // This still runs inside the callback of writePngFolder, before the rename, so a rejection
      // takes the staging folder away with it.
      await confirmHiddenWords?.(isChecked ? hiding : null);
      options.signal?.throwIfAborted();
    });
    return { outputFiles };
  } finally {
    await cleanup();
  }
}

type WritePicture = (position: number, png: Uint8Array) => Promise<void>;

/** Writes one picture for each number, in their order. */
export async function writePngFolder(
  folder: string,
  numbers: readonly number[],
  generate: (write: WritePicture) => Promise<void>,
): Promise<readonly string[]> {
  const target = resolve(folder);
  const parent = dirname(target);
  await requireDownloaded(target);
  // This refuses early, before slides are captured. A folder that appears later is met by the
  // rename, whose EEXIST gives the same message below.
  if (await pathExists(target)) throw new AuthorError(text.export.newFolderName);

  const names = pictureNames(numbers);
  // Staging lies in the target's own parent because a rename can't move a folder from one drive to
  // another.
  const staging = join(parent, stagedFolderName());
  const writing = (work: () => Promise<unknown>) => writingInto(parent, work, text.export.driveFull);
  await writing(async () => {
    await retryTransientIo(() => mkdir(parent, { recursive: true }));
    // Without the recursive option this fails if the name is taken, so pictures never mix with
    // those of another folder.
    await retryTransientIo(() => mkdir(staging, { mode: 0o755 }));
  });
  try {
    let written = 0;
    await generate(async (position, png) => {
      // Pictures must come one at a time and in order. After two are written, only position 2 is
      // accepted; 1 or 3 throws. The count rises only after a write has ended, so the caller must
      // await each one.
      if (position !== written || position >= names.length)
        throw new Error(`PNG generation expected slide ${written + 1}`);
      if (png.length === 0) throw new Error(`Captured slide ${numbers[position]} was empty`);
      await writing(() => writeFileExclusive(join(staging, names[position]!), png, 0o644));
      written += 1;
    });
    if (written < names.length) throw new Error(`PNG generation produced ${written} of ${names.length} slides`);
    await renameDirectoryToNew(staging, target);
  } catch (error) {
    // A failed removal is swallowed so that the first error is the one that gets reported.
    await rm(staging, { recursive: true, force: true }).catch(() => undefined);
    throw errnoCode(error) === 'EEXIST' ? new AuthorError(text.export.newFolderName, { cause: error }) : error;
  }
  // The rename changes the parent folder, so that is what gets flushed. A failure here comes after
  // the rename and leaves the finished folder in place.
  await syncDirectory(parent);
  return names.map((name) => join(target, name));
}

/** Numbers of one length, so that every program lists the slides in their order. */
function pictureNames(numbers: readonly number[]): string[] {
  // At least two digits: slides 3 and 12 become slide-03 and slide-12, but with a slide 120 among
  // them the first is slide-003.
  const digits = Math.max(2, ...numbers.map((number) => String(number).length));
  return numbers.map((number) => `slide-${String(number).padStart(digits, '0')}.png`);
}
