/**
 * The canvas keeps its least width while the window gets narrower. The side panes shrink first; where even that isn't
 * enough, one of them gives way: the slides, or whichever the author didn't just bring back. All of it comes back with
 * the room, and only what the author wanted is remembered.
 */
import { narrowSidePanes, PANE_WIDTH_LIMITS } from '../../kit/stored/pane-widths.ts';
import { storeViewFlag } from '../../kit/stored/view-flags.ts';
import { editorUi, editorUiStore, setEditorUi } from './editor-ui-store.ts';
import { viewNow, viewStore } from './view-store.ts';

/** The canvas never gets narrower for a pane. */
export const CANVAS_ROOM = 480;

/** From this window on the layers stand beside the inspector by themselves. */
const WIDE_WINDOW = 1600;

/** Where the author wants them, or where the window has room. */
export const layersStandBeside = (): boolean =>
  viewNow().layersPlacement === null ? window.innerWidth >= WIDE_WINDOW : viewNow().layersPlacement === 'beside';

const LEAST_FOR_BOTH = PANE_WIDTH_LIMITS.left.min + CANVAS_ROOM + PANE_WIDTH_LIMITS.right.min;

type SidePane = 'slides' | 'inspector';

export function followWindowRoom(): () => void {
  /** What the author wants to see as soon as there is room. */
  let gaveWay: SidePane | null = null;

  const look = (keeps: SidePane = 'inspector'): void => {
    const fitsBoth = window.innerWidth >= LEAST_FOR_BOTH;
    const back = gaveWay;
    if (fitsBoth && back) {
      gaveWay = null;
      showPane(back, true);
    }
    const areBoth = viewNow().slidesVisible && editorUi().inspectorVisible;
    if (!fitsBoth && areBoth) {
      const goes = keeps === 'inspector' ? 'slides' : 'inspector';
      showPane(goes, false);
      storeViewFlag(goes, true);
      gaveWay = goes;
    }
    narrowSidePanes(fitsBoth && areBoth ? window.innerWidth - CANVAS_ROOM : Infinity);
  };

  const toggled = (pane: SidePane): void => {
    if (gaveWay === pane) gaveWay = null;
    look(pane);
  };
  const resized = (): void => look();
  window.addEventListener('resize', resized);
  const ends = [
    viewStore.subscribe(({ slidesVisible }, before) => {
      if (slidesVisible !== before.slidesVisible) toggled('slides');
    }),
    editorUiStore.subscribe(({ inspectorVisible }, before) => {
      if (inspectorVisible !== before.inspectorVisible) toggled('inspector');
    }),
    () => window.removeEventListener('resize', resized),
  ];
  look();
  return () => {
    for (const end of ends) end();
  };
}

function showPane(pane: SidePane, visible: boolean): void {
  if (pane === 'slides') viewStore.setState({ slidesVisible: visible });
  else setEditorUi({ inspectorVisible: visible });
}
