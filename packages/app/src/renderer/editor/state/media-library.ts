/**
 * The media library as this window shows it: what the presentation's folder holds, and what is selected of it. It is read
 * anew when files change, and when slides begin or cease to use some.
 */
import { Carried } from '@velmora/core/base/caches/carried';
import { sameData } from '@velmora/core/base/data/plain-data';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { useMemo } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { MediaInventory, MediaRow } from '../../../shared/contracts/media-library.ts';
import { NO_ROWS } from '../../session/list-selection.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { filesOfRows, mediaLibraryView, type MediaListState, pathOfKey } from '../plans/media-rows.ts';
import { windowSession, mediaBridge, runtimeNow } from './editor-page.ts';
import { useView } from './view-store.ts';

export interface MediaLibraryState extends MediaListState {
  /** Null until it has been read. */
  readonly library: MediaInventory | null;
  /** The row whose name is being typed. Each request has another number. */
  readonly renaming: { readonly key: string; readonly request: number } | null;
  /** Unused files that could be deleted, while the author looks them through. */
  readonly cleanUp: { readonly sessionId: string; readonly files: readonly MediaRow[] } | null;
}

const INITIAL: MediaLibraryState = {
  library: null,
  filter: 'all',
  closed: new Set(),
  selection: NO_ROWS,
  renaming: null,
  cleanUp: null,
};

export const mediaLibraryStore = createStore<MediaLibraryState>(() => INITIAL);
export const mediaLibraryNow = (): MediaLibraryState => mediaLibraryStore.getState();

export function useMediaLibrary<Answer>(read: (state: MediaLibraryState) => Answer): Answer {
  return useStore(mediaLibraryStore, read);
}

const EMPTY: MediaInventory = { folders: [], files: [], misnamed: [] };
export const mediaViewNow = () => mediaLibraryView(mediaLibraryNow().library ?? EMPTY, mediaLibraryNow());

let asked = 0;
let last: Promise<MediaInventory | null>;

/** Reads the library as it is now, and settles once the window shows it. Of several readings the last one counts. */
export const readMediaLibrary = (): Promise<MediaInventory | null> => (last = readAnew());

async function readAnew(): Promise<MediaInventory | null> {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId === undefined) return null;
  const request = ++asked;
  const library = await mediaBridge().mediaInventory({ sessionId });
  if (runtimeNow().snapshot?.sessionId !== sessionId) return null;
  if (request !== asked) return last;
  if (!sameData(mediaLibraryNow().library, library)) mediaLibraryStore.setState({ library });
  return library;
}

/** Changes of one moment are read together. */
const PATIENCE = 200;

/** @returns what ends it */
export function followMediaLibrary(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const soon = (): void => {
    clearTimeout(timer);
    // What the host can't tell now it tells after the next change.
    timer = setTimeout(() => void readMediaLibrary().catch(() => undefined), PATIENCE);
  };
  const ends = [
    mediaBridge().onMediaChanged(({ sessionId }) => {
      if (sessionId === runtimeNow().snapshot?.sessionId) soon();
    }),
    windowSession().runtime.subscribe((state, before) => {
      const isOther = state.snapshot?.sessionId !== before.snapshot?.sessionId;
      if (isOther) mediaLibraryStore.setState(INITIAL, true);
      if (state.snapshot && (isOther || usesOtherFiles(state, before))) soon();
    }),
  ];
  if (runtimeNow().snapshot) soon();
  return () => {
    clearTimeout(timer);
    for (const end of ends) end();
  };
}

function usesOtherFiles({ snapshot }: RuntimeState, { snapshot: before }: RuntimeState): boolean {
  const [now, then] = [snapshot?.document.presentation, before?.document.presentation];
  if (!now || !then || now === then) return false;
  if (!sameData(now.soundtrack?.files, then.soundtrack?.files) || now.slides.length !== then.slides.length) return true;
  return now.slides.some((slide, index) => {
    const old = then.slides[index]!;
    return slide !== old && (slide.id !== old.id || filesOf(slide) !== filesOf(old));
  });
}

const filesOfSlides = new Carried<ResolvedSlide, string>();

function filesOf(slide: ResolvedSlide): string {
  let files = filesOfSlides.get(slide);
  if (files === undefined) {
    const named = slide.objects.map((object) => [
      'file' in object && object.file,
      'poster' in object && object.poster,
      'webVideo' in object && object.webVideo?.poster,
    ]);
    files = JSON.stringify([named, slide.background?.image]);
    filesOfSlides.set(slide, files);
  }
  return files;
}

const NO_SLIDES: ReadonlySet<string> = new Set();

/** The slides that use what is selected in the library, while its author sees that. */
export function useSlidesOfSelectedMedia(): ReadonlySet<string> {
  const isShown = useView((view) => view.mediaOpen);
  const library = useMediaLibrary((state) => state.library);
  const selected = useMediaLibrary((state) => state.selection.selected);
  return useMemo(() => {
    if (!isShown || !library || selected.size === 0) return NO_SLIDES;
    const rows = Array.from(selected, (key) => ({ path: pathOfKey(key) }));
    return new Set(filesOfRows(library, rows).flatMap(({ slides }) => slides));
  }, [isShown, library, selected]);
}
