/** What the host of a presentation may be given when it is opened. */
import type { PresentationStore } from '@velmora/storage/store/store';
import type { FolderEditingState } from '../../shared/folder-editing-notice.ts';
import type { JoinableRoom } from '../collaboration/room-link.ts';
import type { Trash } from '../media/retired-media.ts';
import type { ServiceOf } from './copying-service.ts';
import type { WatcherFactory } from './disk-delivery.ts';
import type { FilePatience } from './disk-observer.ts';
import type { PresentationFolderClaims } from './folder-claims.ts';
import type { KeptReason, KeptVersion } from './kept-words.ts';
import type { ThemeResolver } from './theme-workspace.ts';

export interface OpenOptions {
  /** The folder identity name that the folder must have. */
  readonly key?: string;
  readonly disk?: PresentationStore;
  /** What the folder's drive allows. */
  readonly folderEditing?: FolderEditingState;
  /** Where others edit the presentation, too. Without it, it is edited alone. */
  readonly room?: (folder: () => string) => Promise<JoinableRoom>;
  /** The script of `UpdateTrial`. Without it what others send is applied untried. */
  readonly updateTrial?: string;
  readonly resolveTheme?: ThemeResolver;
  readonly watcherFactory?: WatcherFactory;
  /** Without them a copied folder keeps the id of its original. */
  readonly claims?: Pick<PresentationFolderClaims, 'claim'>;
  /** Where saves keep their journals, and words are kept while the presentation's own folder is away. */
  readonly stateDirectory?: string;
  /** Where deleted media files go when the presentation closes. Without it they stay in their folder. */
  readonly trash?: Trash;
  /** The cloud drive that holds the folder, when it is one that leaves second copies of files. */
  readonly copyingService?: ServiceOf;
  /** Failures of work that nobody waits for. */
  readonly onBackgroundError?: (error: unknown) => void;
  readonly onForensic?: (event: string, detail: Readonly<Record<string, unknown>>) => void;
  /** Words that no file has, or that somebody's change takes away, were saved as this version. */
  readonly onWordsKept?: (version: KeptVersion, reason: KeptReason) => void;
  /** Words that were never saved, since the application ended before they could be, are in this version. */
  readonly onWordsFound?: (version: KeptVersion) => void;
  /** A colleague's new slides aren't all here, and everything else is saved without them. */
  readonly onSlidesAwaited?: () => void;
  /** The same of slides that somebody has written into one of the files by hand: what is missing, or nothing any more. */
  readonly onSlidesLacking?: (advice: string | undefined) => void;
  /** In milliseconds. */
  readonly autosaveDelay?: number;
  readonly patience?: Partial<FilePatience>;
}
