/**
 * What the author wants to see: panes, rulers and the like, remembered as "true" and "false". An editor window reads
 * them as it opens and doesn't follow later changes of another window, where a pane would close by itself.
 */
import { keptSetting, rememberKeptSetting } from './stored-settings.ts';

const VIEW_KEYS = {
  slides: 'velmora.view.slidesVisible',
  inspector: 'velmora.view.inspectorVisible',
  notes: 'velmora.view.notesVisible',
  rulers: 'velmora.view.rulersVisible',
  filmstrip: 'velmora.view.filmstripVisible',
  collaboratorPointers: 'velmora.view.collaboratorPointersVisible',
  wireframes: 'velmora.view.wireframesVisible',
  infoView: 'velmora.infoView.open',
} as const;

export type ViewFlag = keyof typeof VIEW_KEYS;

export function storedViewFlag(flag: ViewFlag, atFirst: boolean): boolean {
  const kept = keptSetting(VIEW_KEYS[flag]);
  return kept === null ? atFirst : kept === 'true';
}

export function storeViewFlag(flag: ViewFlag, value: boolean): void {
  rememberKeptSetting(VIEW_KEYS[flag], String(value));
}
