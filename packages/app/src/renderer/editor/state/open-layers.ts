/** Opens the groups around what is selected in the list of layers, so that it can be seen there. Nothing is ever closed. */
import { isStoredOpen, storeOpen } from '../../kit/stored/open-sections.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { runtimeNow } from './editor-page.ts';
import { followSelection } from './selection.ts';
import { activeSlideOf } from './shown-objects.ts';

/** The key under which the list remembers whether a group is open. */
export const layerKey = (objectId: string): string => `layer:${objectId}`;

export function followOpenLayers(): () => void {
  return followSelection(({ objectIds }) => {
    const slide = activeSlideOf(runtimeNow());
    if (!slide) return;
    const hierarchy = slideHierarchy(slide);
    for (const { id } of objectIds.flatMap((each) => hierarchy.ancestorChain(each))) {
      if (!isStoredOpen(layerKey(id), false)) storeOpen(layerKey(id), true);
    }
  });
}
