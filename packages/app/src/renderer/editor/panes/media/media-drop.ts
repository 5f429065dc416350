/** What is held over the library goes into the folder under the pointer, or into the library itself. */
import { PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { type DragEvent, useState } from 'react';
import { holdsFiles, isOwnMedia, readDraggedMedia } from '../../commands/media-drag.ts';
import { copyFilesIntoMedia, copyMediaFrom, moveMedia } from '../../commands/media-library.ts';
import type { MediaListRow } from '../../plans/media-rows.ts';

export interface LibraryDrop {
  /** The folder that would get it; null while nothing is held over the list. */
  readonly folder: string | null;
  over(event: DragEvent, row: MediaListRow | undefined): void;
  finish(event: DragEvent): void;
  clear(): void;
}

export function useLibraryDrop(disabled: boolean): LibraryDrop {
  const [folder, setFolder] = useState<string | null>(null);
  return {
    folder: disabled ? null : folder,
    over(event, row) {
      if (disabled || !holdsFiles(event.dataTransfer)) return;
      event.preventDefault();
      event.stopPropagation();
      event.dataTransfer.dropEffect = event.dataTransfer.types.includes('Files') ? 'copy' : 'move';
      setFolder(folderAt(row));
    },
    finish(event) {
      setFolder(null);
      if (disabled || folder === null) return;
      event.preventDefault();
      event.stopPropagation();
      const dragged = readDraggedMedia(event.dataTransfer);
      if (!dragged) void copyFilesIntoMedia([...event.dataTransfer.files], folder);
      else if (isOwnMedia(dragged)) void moveMedia(dragged.paths, folder);
      else void copyMediaFrom(dragged, folder);
    },
    clear: () => setFolder(null),
  };
}

/** A file stands for the folder that it lies in. */
function folderAt(row: MediaListRow | undefined): string {
  if (row?.kind === 'folder') return row.path;
  return row?.parent?.slice(0, -1) ?? PRESENTATION_MEDIA_DIRECTORY;
}
