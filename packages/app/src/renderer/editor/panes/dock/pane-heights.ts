/** The heights of the panes that lie below something. They are remembered once a drag is over. */
import { useState } from 'react';
import type { PaneWidthChange } from '../../../kit/stored/pane-widths.ts';
import { rememberKeptSetting, useKeptSetting } from '../../../kit/stored/stored-settings.ts';

const KEYS = {
  notes: 'velmora.panes.notesHeight',
  layers: 'velmora.panes.layersHeight',
  media: 'velmora.panes.mediaHeight',
} as const;

/** Nothing until its author has chosen a height. */
export function usePaneHeight(
  pane: keyof typeof KEYS,
): readonly [number | undefined, (change: PaneWidthChange) => void] {
  const kept = Number(useKeptSetting(KEYS[pane]));
  const [dragged, setDragged] = useState<number | null>(null);
  const resize = (change: PaneWidthChange): void => {
    const size = 'size' in change ? change.size : null;
    const isDragging = 'dragging' in change && change.dragging !== undefined;
    setDragged(isDragging ? size : null);
    if (!isDragging) rememberKeptSetting(KEYS[pane], size === null ? null : String(size));
  };
  return [dragged ?? (kept > 0 ? kept : undefined), resize];
}
