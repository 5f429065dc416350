/** The menu of a keyframe. It acts on all that are selected, when the keyframe is one of them. */
import { commandMenuLabel } from '@velmora/core/interface/commands/command-catalogue';
import { text } from '@velmora/core/interface/text/current-text';
import type { MouseEvent } from 'react';
import { shellMenus } from '../../kit/controls/menu-service.ts';
import { menuStateNow } from '../commands/menu-state/menu-state.ts';
import type { KeyframeReference } from '../plans/animation/keyframes/named-keyframes.ts';
import { chooseKeyframes, chosenKeyframes } from './chosen-keyframes.ts';
import { copyKeyframes, deleteKeyframes } from './keyframe-list.ts';

export function openKeyframeMenu(event: MouseEvent, reference: KeyframeReference): void {
  event.preventDefault();
  event.stopPropagation();
  // A keyframe outside the selection replaces it, while one inside leaves the others selected.
  // This comes before the labels are built, because those read the current menu state.
  if (!chosenKeyframes.getState().ids.has(reference.keyframeId)) chooseKeyframes([reference]);
  const items = [
    { id: 'copy', label: commandMenuLabel('copy', menuStateNow()) },
    { id: 'delete', label: text.timeline.deleteKeyframes.label },
  ];
  const place = { x: event.clientX, y: event.clientY };
  // Both commands act on the selection as it stands when an entry is picked; `reference` has done
  // its work by then.
  void shellMenus.menu(items, place, (id) => {
    if (id === 'copy') void copyKeyframes();
    if (id === 'delete') void deleteKeyframes();
  });
}
