/** What the window holds of its open presentation. `RuntimeStore` alone writes it, through the modules beside it. */
import type { FolderEditingState } from '../../shared/folder-editing-notice.ts';
import { isViewedOnly, LOCAL_EDITING } from '../../shared/folder-editing-notice.ts';
import type {
  DrawnSurface,
  PendingRender,
  ProjectionSlide,
  ReadyRender,
  RuntimeSnapshot,
} from '../../shared/contracts/runtime-snapshot.ts';
import type { StoreApi } from 'zustand/vanilla';

export interface DrawnSlide {
  readonly section: ProjectionSlide;
  /** The drawing that it came with. */
  readonly inputs: DrawnSurface;
}

export interface EarlyRender {
  readonly latest: DrawnSurface & Pick<PendingRender, 'revision' | 'drawing'>;
  readonly slides: ReadonlyMap<string, DrawnSlide>;
}

export interface RuntimeState {
  /** Null while no presentation is open. Its selection is the author's, ahead of what the host knows. */
  readonly snapshot: RuntimeSnapshot | null;
  /** The last drawing that was finished. */
  readonly surfaceRender: ReadyRender | null;
  /** Slides of later drawings that came ahead. */
  readonly earlyRender: EarlyRender | null;
  /** The folder of the presentation, and what names it in the addresses of its files. */
  readonly root: string | null;
  readonly fileKey: string | null;
  readonly opening: boolean;
  /** Why the window takes no input, for the author. */
  readonly inputPausedReason: string | null;
  /** An edit waits to be written until something else is asked for. */
  readonly writeHeld: boolean;
  readonly folderEditing: FolderEditingState;
}

export type RuntimeStateStore = StoreApi<RuntimeState>;

export const CLOSED_STATE: RuntimeState = {
  snapshot: null,
  surfaceRender: null,
  earlyRender: null,
  root: null,
  fileKey: null,
  opening: false,
  inputPausedReason: null,
  writeHeld: false,
  folderEditing: LOCAL_EDITING,
};

/** The presentation can only be looked at: its folder allows no more, or a saved version is shown. */
export const isRuntimeReadOnly = ({ snapshot, folderEditing }: RuntimeState): boolean =>
  snapshot?.shown.kind === 'version' || isViewedOnly(folderEditing);

/** Files of the theme are still on their way. No slide can be shown until they are here, and nobody has to mend that. */
export const isThemeAwaited = ({ snapshot }: Pick<RuntimeState, 'snapshot'>): boolean =>
  snapshot?.render.status === 'refused' &&
  snapshot.render.issues.some(({ authorMessage }) => authorMessage?.code === 'themes.arriving');

/** No edit can begin. While input is paused it can: it waits for the end of the pause. */
export const editingUnavailable = (state: RuntimeState): boolean => !state.snapshot || isRuntimeReadOnly(state);
