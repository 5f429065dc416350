/**
 * Which panes and aids the author wants to see in this window. They are remembered with each change, and a window takes
 * them as it opens.
 */
import { SIDEBAR_VIEWS } from '@velmora/core/interface/commands/menu-state';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { keptSetting, rememberKeptSetting } from '../../kit/stored/stored-settings.ts';
import { storedViewFlag, storeViewFlag } from '../../kit/stored/view-flags.ts';

export type SidebarView = (typeof SIDEBAR_VIEWS)[number];
export type PanePlacement = 'beside' | 'below';

export interface ViewState {
  readonly slidesVisible: boolean;
  readonly notesVisible: boolean;
  readonly rulersVisible: boolean;
  readonly filmstripVisible: boolean;
  readonly collaboratorPointersVisible: boolean;
  readonly wireframesVisible: boolean;
  readonly sidebarView: SidebarView;
  /** Where the sidebar goes when it leaves the agent. It isn't remembered. */
  readonly viewBeforeAgent: Exclude<SidebarView, 'agent'>;
  readonly layersOpen: boolean;
  /** `null`: beside the inspector in wide windows, below it in others. */
  readonly layersPlacement: PanePlacement | null;
  readonly mediaOpen: boolean;
  readonly mediaPlacement: PanePlacement;
}

/**
 * Field, name it is stored under, and value while nothing is stored. A flag of ViewState needs its
 * row here: readViewState takes the flags from this table, and installViewStore remembers only
 * what is in it.
 */
const FLAGS = [
  ['slidesVisible', 'slides', true],
  ['notesVisible', 'notes', false],
  ['rulersVisible', 'rulers', false],
  ['filmstripVisible', 'filmstrip', true],
  ['collaboratorPointersVisible', 'collaboratorPointers', true],
  ['wireframesVisible', 'wireframes', true],
] as const;

const SIDEBAR_VIEW = 'velmora.view.sidebarView';
const OPEN = { layersOpen: 'velmora.layers.open', mediaOpen: 'velmora.media.open' } as const;
const PLACEMENT = { layersPlacement: 'velmora.layers.placement', mediaPlacement: 'velmora.media.placement' } as const;

/**
 * The store calls readViewState at once, while the module loads. The constants that it reads must
 * therefore stand above this line.
 */
export const viewStore = createStore<ViewState>(readViewState);

export const viewNow = (): ViewState => viewStore.getState();

export function useView<Answer>(read: (state: ViewState) => Answer): Answer {
  return useStore(viewStore, read);
}

/**
 * Stored text that no longer fits falls back to a default. Layers are open unless 'false' is
 * stored, media only if 'true' is. A window that opens on the agent goes back to the navigator
 * from there, even if the outline came before it.
 */
function readViewState(): ViewState {
  const flags = Object.fromEntries(FLAGS.map(([field, flag, atFirst]) => [field, storedViewFlag(flag, atFirst)]));
  const stored = keptSetting(SIDEBAR_VIEW);
  const sidebarView = SIDEBAR_VIEWS.find((view) => view === stored) ?? 'navigator';
  return {
    ...(flags as Pick<ViewState, (typeof FLAGS)[number][0]>),
    sidebarView,
    viewBeforeAgent: sidebarView === 'outline' ? 'outline' : 'navigator',
    layersOpen: keptSetting(OPEN.layersOpen) !== 'false',
    layersPlacement: storedPlacement(PLACEMENT.layersPlacement),
    mediaOpen: keptSetting(OPEN.mediaOpen) === 'true',
    mediaPlacement: storedPlacement(PLACEMENT.mediaPlacement) ?? 'beside',
  };
}

/**
 * Null for anything else, which leaves the choice to the caller: layers keep the null, media take
 * 'beside'.
 */
function storedPlacement(key: string): PanePlacement | null {
  const kept = keptSetting(key);
  return kept === 'beside' || kept === 'below' ? kept : null;
}

/** Takes what is remembered, then remembers each change. */
export function installViewStore(): () => void {
  // Read again, since the store was filled when the module loaded. This comes before the
  // subscription, so that what was just read isn't written back.
  viewStore.setState(readViewState(), true);
  return viewStore.subscribe((state, before) => {
    for (const [field, flag] of FLAGS) {
      if (state[field] !== before[field]) storeViewFlag(flag, state[field]);
    }
    if (state.sidebarView !== before.sidebarView) {
      rememberKeptSetting(SIDEBAR_VIEW, state.sidebarView);
      // Calls this listener once more from within; sidebarView is then the same on both sides, so
      // it ends there. After outline and then agent, viewBeforeAgent is still 'outline'.
      if (state.sidebarView !== 'agent') viewStore.setState({ viewBeforeAgent: state.sidebarView });
    }
    for (const field of ['layersOpen', 'mediaOpen'] as const) {
      // Stored as the words 'true' and 'false', which readViewState compares with.
      if (state[field] !== before[field]) rememberKeptSetting(OPEN[field], String(state[field]));
    }
    for (const field of ['layersPlacement', 'mediaPlacement'] as const) {
      // The placement of the layers may be null here and is handed on as null, not as text.
      if (state[field] !== before[field]) rememberKeptSetting(PLACEMENT[field], state[field]);
    }
  });
}
