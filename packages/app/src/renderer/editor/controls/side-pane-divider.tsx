/** The edge of a column beside the canvas. */
import { text } from '@velmora/core/interface/text/current-text';
import { type Pane, PANE_WIDTH_LIMITS, type PaneWidthChange } from '../../kit/stored/pane-widths.ts';
import { PaneDivider } from './pane-divider.tsx';

export interface SidePaneDividerProps {
  readonly side: 'left' | 'right';
  /** Whose width it changes. */
  readonly controls: Pane;
  readonly width: number;
  readonly offset?: number;
  /**
   * A function, so that the space can be measured when it is needed and not at each render.
   */
  readonly room: () => number;
  readonly onResize: (pane: Pane, change: PaneWidthChange) => void;
  readonly onDraggingChange?: (dragging: boolean) => void;
}

/**
 * The side sets the direction and the class, while controls picks the limits, the label and the
 * pane that onResize reports. A left column grows as its edge moves right, a right one as it moves
 * left, hence 1 and -1. What remains in rest is onDraggingChange.
 */
export function SidePaneDivider({ side, controls, width, offset = 0, room, onResize, ...rest }: SidePaneDividerProps) {
  const { min, max } = PANE_WIDTH_LIMITS[controls];
  const { paneDivider } = text.layers;
  return (
    <PaneDivider
      axis="x"
      toward={side === 'left' ? 1 : -1}
      size={width}
      minimum={min}
      maximum={max}
      room={room}
      label={paneDivider.label(controls)}
      info={paneDivider.info}
      infoKeys={text.infoView.rows.columnDivider}
      className={`scene-pane-divider is-${side}`}
      {...(offset !== 0 && { style: { translate: `${offset}px 0` } })}
      onResize={(change) => onResize(controls, change)}
      {...rest}
    />
  );
}
