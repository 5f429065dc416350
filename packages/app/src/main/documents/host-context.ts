/** What the writer and the observer of one open presentation share. */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationStore } from '@velmora/storage/store/store';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import type { JoinableRoom } from '../collaboration/room-link.ts';
import type { Trash } from '../media/retired-media.ts';
import type { ServiceOf } from './copying-service.ts';
import type { DocumentCore } from './document-core.ts';
import type { FirstReadings } from './first-readings.ts';
import type { FolderFollowing } from './folder-following.ts';
import type { KeptReason, KeptVersion, KeptWords } from './kept-words.ts';
import type { KnownSaves } from './earlier-files/known-saves.ts';
import type { ReadMarks } from './earlier-files/read-marks.ts';
import type { LastArrivals } from './last-arrivals.ts';
import type { ModelRigs } from './model-rigs.ts';
import type { OwnSaves } from './own-saves.ts';
import type { PairState } from './pair-state.ts';
import type { Persistence } from './save-state.ts';
import type { ThemeWorkspace } from './theme-workspace.ts';
import type { TypedWords } from './typed-words.ts';
import type { UnseenWords } from './unseen-words.ts';
import type { WorkLanes } from './work-lanes.ts';

export interface HostContext {
  /** Another document after this one was moved onto somebody else's. Whoever holds the files keeps it. */
  readonly handles: SharedDocumentHandles;
  readonly core: DocumentCore;
  readonly lane: WorkLanes;
  readonly disk: PresentationStore;
  readonly folder: FolderFollowing;
  readonly pair: PairState;
  readonly persistence: Persistence;
  readonly theme: ThemeWorkspace;
  readonly rigs: ModelRigs;
  readonly typed: TypedWords;
  readonly unseen: UnseenWords;
  readonly kept: KeptWords;
  readonly saves: KnownSaves;
  readonly readings: FirstReadings;
  readonly ownSaves: OwnSaves;
  readonly arrivals: LastArrivals;
  readonly marks: ReadMarks;
  readonly room: JoinableRoom;
  readonly trash: Trash | undefined;
  /** The cloud drive that holds the folder, when it is one that leaves second copies of files. */
  readonly copyingService: ServiceOf;
  /** Has the window finish what is being typed and hold further keys. The answer lets it go on. */
  readonly pause: () => Promise<() => Promise<void>>;
  readonly forensic: (event: string, detail: Readonly<Record<string, unknown>>) => void;
  /** @param document what the version has, when that isn't the presentation as it is */
  readonly wordsKept: (version: KeptVersion, reason?: KeptReason, document?: PresentationRecord) => void;
  /** Of a colleague's new slides only half is here, and they wait for the rest. */
  readonly slidesAwaited: () => void;
  /** What somebody has to add by hand to the other half of new slides, or nothing any more. */
  readonly slidesLacking: (advice: string | undefined) => void;
  readonly importedOutsideChange: () => void;
}
