/** The lights of a slide as buttons over it: nothing of a light is drawn that could be pressed. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { LightRecord } from '@velmora/core/scene/types';
import { type IconNode, Lamp, Lightbulb, Spotlight, Sun } from 'lucide';
import { lightIconPlacements } from '../../geometry/light-icons.ts';
import { viewNow } from '../../state/view-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { spaceViewNow } from '../gestures/space-selection.ts';
import type { Mark } from './marks.ts';
import type { SpaceChrome } from './space-outlines.ts';

const LIGHT_ICONS: Readonly<Record<LightRecord['lightType'], IconNode>> = {
  directional: Sun,
  spot: Spotlight,
  point: Lightbulb,
  area: Lamp,
};
/** In pixels, from the edge of the slide to the middle of an icon that waits there. */
const EDGE = 18;

export function lightMarks(
  context: CanvasContext,
  { selected, gesture, readOnly }: SpaceChrome,
  press: (id: string, event: PointerEvent) => void,
): readonly Mark[] {
  const { space } = context.store.getState();
  const view = spaceViewNow(context);
  if (!space || !view || gesture || readOnly) return [];
  const { wireframesVisible } = viewNow();
  const lights = space.lights.filter(({ id }) => wireframesVisible || selected.includes(id));
  const records = context.painter.painted?.objects ?? [];
  return lightIconPlacements(lights, view, EDGE * view.pixel).flatMap((icon): readonly Mark[] => {
    const record = records.find((object) => object.id === icon.id);
    if (!record) return [];
    const isSelected = selected.includes(icon.id);
    const { offView, behindCamera } = text.canvas.manipulator;
    const title = objectDisplayName(record);
    const info = icon.pinned && (icon.pinned.behind ? behindCamera : offView);
    return [
      {
        key: `light ${icon.id}`,
        className: `materialized-light-icon${isSelected ? ' is-selected' : ''}${icon.pinned ? ' is-pinned' : ''}`,
        place: icon.at,
        icon: LIGHT_ICONS[icon.lightType],
        data: { vqLight: icon.id, vqMenuObject: icon.id },
        help: { label: title, title, ...(info && { info }) },
        onPress: (event) => press(icon.id, event),
      },
    ];
  });
}
