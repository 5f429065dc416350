/** Which panes have room beside the canvas, and how wide each may become. */
import { type PaneWidths, usePaneWidth } from '../../kit/stored/pane-widths.ts';
import { useSyncExternalStore } from 'react';
import { useView } from '../state/view-store.ts';
import { CANVAS_ROOM, layersStandBeside } from '../state/window-room.ts';

/**
 * A column that is hidden comes in with width 0, while media and layers bring their widths even
 * when closed.
 */
export interface SidePaneRoomInputs {
  readonly windowWidth: number;
  readonly leftWidth: number;
  readonly inspectorWidth: number;
  readonly mediaWidth: number;
  readonly layersWidth: number;
  /** Whether the pane is open beside the canvas, if it fits there. */
  readonly media: boolean;
  readonly layers: boolean;
}

/**
 * The flags tell whether a pane fits, the rooms how wide each may become. Media that weren't asked
 * for count as fitting, so the flag alone doesn't mean that they are shown.
 */
export interface SidePaneRoom {
  readonly media: boolean;
  readonly layers: boolean;
  readonly mediaRoom: number;
  readonly layersRoom: number;
  readonly leftRoom: number;
  readonly rightRoom: number;
}

/** The media come first, then the layers. */
export function sidePaneRoom(inputs: SidePaneRoomInputs): SidePaneRoom {
  const { windowWidth, leftWidth, inspectorWidth, mediaWidth, layersWidth } = inputs;
  // Negative in a window too narrow for the columns and the canvas; then neither pane fits.
  const free = windowWidth - leftWidth - inspectorWidth - CANVAS_ROOM;
  const media = !inputs.media || free >= mediaWidth;
  // Media that don't fit take nothing, so the layers may still get the whole free width.
  const layersRoom = inputs.media && media ? free - mediaWidth : free;
  const layers = layersRoom >= layersWidth;
  const takenByLayers = inputs.layers && layers ? layersWidth : 0;
  // With 472 free, media of 240 leave 232, layers of 220 leave 12, and a left column of 240 may
  // grow to 252. The floor of 0 keeps a column's room from falling below its present width.
  const spare = Math.max(0, layersRoom - takenByLayers);
  return {
    media,
    layers,
    mediaRoom: free - takenByLayers,
    layersRoom,
    leftRoom: leftWidth + spare,
    rightRoom: inspectorWidth + spare,
  };
}

export interface PaneArrangement extends SidePaneRoom {
  readonly widths: PaneWidths;
  /** Both panes as they are shown. */
  readonly mediaBeside: boolean;
  readonly layersBeside: boolean;
  /** Closed ones keep their heading there. */
  readonly mediaBelow: boolean;
  readonly layersBelow: boolean;
}

export function usePaneArrangement(leftVisible: boolean, rightVisible: boolean): PaneArrangement {
  // followWidth stands outside the hook because a new subscribe function at each render would make
  // React subscribe again.
  const windowWidth = useSyncExternalStore(followWidth, () => window.innerWidth);
  const widths = usePaneWidth((all) => all);
  const wantsMedia = useView((view) => view.mediaOpen && view.mediaPlacement === 'beside') && leftVisible;
  const standsBelow = useView((view) => view.mediaPlacement === 'below');
  const isOpen = useView((view) => view.layersOpen);
  const standsBeside = useView(layersStandBeside);
  const wantsLayers = isOpen && standsBeside && rightVisible;
  const room = sidePaneRoom({
    windowWidth,
    leftWidth: leftVisible ? widths.left : 0,
    inspectorWidth: rightVisible ? widths.right : 0,
    mediaWidth: widths.media,
    layersWidth: widths.layers,
    media: wantsMedia,
    layers: wantsLayers,
  });
  const layersBeside = wantsLayers && room.layers;
  // Open layers that find no room beside move below. Layers whose place is below are there even
  // when closed.
  const layersBelow = !layersBeside && (isOpen || !standsBeside);
  const mediaBeside = wantsMedia && room.media;
  const mediaBelow = !mediaBeside && (wantsMedia || standsBelow);
  return { ...room, widths, mediaBeside, mediaBelow, layersBeside, layersBelow };
}

function followWidth(listener: () => void): () => void {
  window.addEventListener('resize', listener);
  return () => window.removeEventListener('resize', listener);
}
