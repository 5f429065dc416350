/** The handles around a box: which there are, how they are described, and which way their pointer points. */
import { text } from '@velmora/core/interface/text/current-text';
import { isCorner, type ResizeHandle } from '../../geometry/resize.ts';
import { scalesInSteps } from '../../../../shared/plans/proportions.ts';
import type { Mark, MarkHelp } from './marks.ts';

/**
 * In degrees clockwise from the top, the way CSS turns, so that the rotation of a box can simply
 * be added.
 */
const DIRECTIONS: Readonly<Record<ResizeHandle, number>> = {
  n: 0,
  ne: 45,
  e: 90,
  se: 135,
  s: 180,
  sw: 225,
  w: 270,
  nw: 315,
};
/**
 * A resize cursor points both ways, so four of them cover eight directions, in steps of 45 degrees
 * from the top.
 */
const CURSORS = ['ns-resize', 'nesw-resize', 'ew-resize', 'nwse-resize'] as const;

/**
 * Rounds to the nearest eighth of a turn. The handle 'ne' of a box turned by 90 is at 135, which
 * is eighth 3 and gives 'nwse-resize'.
 */
export function resizeCursor(handle: ResizeHandle, rotation = 0): string {
  const eighth = Math.round((DIRECTIONS[handle] + rotation) / 45);
  // A remainder keeps its sign in JavaScript: for 'n' at -90 the eighth is -2, and adding 4 before
  // the second remainder makes it 2, 'ew-resize'.
  return CURSORS[((eighth % 4) + 4) % 4]!;
}

/**
 * All handles of the box share its rotation and data; help and presses are told which handle they
 * are for.
 */
export interface HandledBox {
  readonly handles: readonly ResizeHandle[];
  readonly rotation: number;
  readonly help: (handle: ResizeHandle) => MarkHelp;
  readonly data: Readonly<Record<string, string>>;
  readonly onPress: (handle: ResizeHandle, event: PointerEvent) => void;
  readonly onDoubleClick?: (handle: ResizeHandle, event: MouseEvent) => void;
}

export function resizeHandleMarks({
  handles,
  rotation,
  help,
  data,
  onPress,
  onDoubleClick,
}: HandledBox): readonly Mark[] {
  return handles.map((handle) => ({
    key: handle,
    className: `materialized-resize-handle is-${handle}`,
    cursor: resizeCursor(handle, rotation),
    data: { ...data, vqResizeHandle: handle },
    help: help(handle),
    onPress: (event) => onPress(handle, event),
    ...(onDoubleClick && { onDoubleClick: (event: MouseEvent) => onDoubleClick(handle, event) }),
  }));
}

// Words

/** How what is selected can be resized now. */
export interface Resizing {
  /** It can't be stretched. */
  readonly isProportional: boolean;
  /** A picture is being made for it, with the proportions that it has. */
  readonly isAwaited: boolean;
  /** In a step: words are drawn larger or smaller, and groups don't change their proportions. */
  readonly isAnimated: boolean;
}

/**
 * Reads what holds for the whole object once, and the function that it returns picks the words for
 * each handle. The order of the cases counts, since several can hold at once and the first one
 * wins.
 */
export function objectResizeHelp(name: string, type: string, resizing: Resizing): (handle: ResizeHandle) => MarkHelp {
  const { resize, handles } = text.canvas;
  const { isProportional, isAwaited, isAnimated } = resizing;
  const isGroup = type === 'group';
  return (handle) => {
    const label = resize.label(name, handles[handle]);
    // This comes before the awaited picture, so in a step such a corner is described by its
    // scaling even while a picture is being made.
    if (isAnimated && scalesInSteps(type) && isCorner(handle)) return { label, ...resize.objectScale };
    // A group has words of its own for its corners, and others for its sides.
    const scales = isGroup && isCorner(handle);
    if (isAwaited) {
      const title = scales ? resize.groupScale.title : resize.title(isGroup);
      return { label, title, info: resize.generatingInfo, rows: resize.generatingRows };
    }
    if (scales) {
      const { rows, ...words } = resize.groupScale;
      // In a step the first row is dropped, so the row that doesn't hold there has to stay first
      // in the texts.
      return { label, ...words, rows: isAnimated ? rows.slice(1) : rows };
    }
    if (isGroup) return { label, title: resize.title(true), info: resize.groupInfo, rows: resize.groupRows };
    // Only a text that can be stretched gets the rows for texts, after the common ones.
    const rows = type === 'text' && !isProportional ? [...resize.rows, ...resize.textRows] : resize.rows;
    return { label, title: resize.title(false), info: resize.info, rows };
  };
}

/**
 * Says the same for several objects at once, where no single name or type can be given.
 */
export function selectionResizeHelp({
  isProportional,
  isAwaited,
}: Pick<Resizing, 'isProportional' | 'isAwaited'>): (handle: ResizeHandle) => MarkHelp {
  const { resize, handles } = text.canvas;
  const { label, title, info } = resize.selection;
  return (handle) => {
    if (isAwaited) {
      return { label: label(handles[handle]), title, info: resize.generatingInfo, rows: resize.generatingRows };
    }
    // Sides, and the corners of a selection that can't be stretched, go without the first of the
    // group rows, so its place in that list matters here too.
    const rows = isCorner(handle) && !isProportional ? resize.groupRows : resize.groupRows.slice(1);
    return { label: label(handles[handle]), title, info, rows };
  };
}
