/** What the fields and other controls of the kit get of the editor around them. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { useEffect, useMemo, useRef } from 'react';
import type { EditorHost, SwatchHost } from '../../kit/editor-host.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { withEditOwner } from '../../session/submit-edit.ts';
import { turnDocument } from '../commands/history.ts';
import { changeSetting, useSetting } from '../inspector/presentation-tab/setting-edits.ts';
import { themeColorHost } from '../inspector/theme/theme-colors.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { windowSession } from '../state/editor-page.ts';
import { type SelectionKey, selectionKey } from '../state/selection.ts';
import { useThemeShown } from '../state/theme-editing.ts';

let target: SelectionKey | undefined;

/** The same object for as long as the same things are selected: fields compare by identity. */
function editTarget(): SelectionKey {
  const key = selectionKey();
  if (!target || !sameData(target, key)) target = key;
  return target;
}

const editorHost: EditorHost = {
  editTarget,
  documentUndo: (direction) => void turnDocument(direction),
  surfaceMotion: () => undefined,
  withEditOwner,
  cancelEdit: (id) => void windowSession().runtime.cancelEdit(id),
  onEditorSessionChange: editorSessions.publish,
  themeColors: themeColorHost,
};

const NO_SWATCHES: readonly string[] = [];

const saveSwatches = (colors: readonly string[]): void =>
  void changeSetting('swatches', () => (colors.length > 0 ? colors : null));

const withSwatches = (swatches: SwatchHost): EditorHost =>
  swatches.change || swatches.colors.length > 0 ? { ...editorHost, swatches } : editorHost;

/** Another one only when the presentation's swatches are others: all colour buttons hear of it. */
export function useHostOfControls(): EditorHost {
  const colors = useSetting('swatches') ?? NO_SWATCHES;
  const isThemeShown = useThemeShown(); // edits go to the theme then
  return useMemo(
    () => (isThemeShown ? withSwatches({ colors }) : withSwatches({ colors, change: saveSwatches })),
    [colors, isThemeShown],
  );
}

/** The page keeps the keyboard on the canvas. */
export function giveKeysToCanvas(): boolean {
  const viewport = canvasSlot('viewport');
  viewport?.takeKeys();
  return viewport !== undefined;
}

/**
 * Where nothing has the keyboard, Tab begins with the objects of the slide: in a window that has just opened, and when its
 * author hides the pane in which he works or has it show something else.
 *
 * @param shown tells which panes are shown, and what
 */
export function useKeysOfGonePanes(shown: string): void {
  const before = useRef('');
  useEffect(() => {
    if (before.current === shown) return;
    before.current = shown;
    const focused = document.activeElement;
    if (!focused || focused === document.body || focused.closest('[inert]')) giveKeysToCanvas();
  }, [shown]);
}
