/** The lights of a slide as buttons over it: nothing of a light is drawn that could be pressed. */
import { frameAround } from '@velmora/core/geometry/plane';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { LightRecord } from '@velmora/core/scene/types';
import { type IconNode, Lamp, Lightbulb, Spotlight, Sun } from 'lucide';
import { type LightIcon, lightIconPlacements } from '../../geometry/light-icons.ts';
import { viewNow } from '../../state/view-store.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { spaceViewNow } from '../gestures/space-selection.ts';
import type { Mark } from './marks.ts';
import type { SpaceChrome } from './space-outlines.ts';

/**
 * The record names each light type, so a new one doesn't compile until it has an icon.
 */
const LIGHT_ICONS: Readonly<Record<LightRecord['lightType'], IconNode>> = {
  directional: Sun,
  spot: Spotlight,
  point: Lightbulb,
  area: Lamp,
};
/** In pixels, from the edge of the slide to the middle of an icon that waits there. */
const EDGE = 18;
/** Across an icon, in pixels. */
const ICON = 24;

/**
 * Places the wanted lights by the view as it is at this moment. Without a view, or without a space
 * in the store, there are none.
 */
function lightIcons(context: CanvasContext, isWanted: (id: string) => boolean): readonly LightIcon[] {
  const view = spaceViewNow(context);
  const lights = context.store.getState().space?.lights.filter(({ id }) => isWanted(id)) ?? [];
  // EDGE is in pixels, and the pixel of the view brings it to the units in which the icons are
  // placed.
  return view ? lightIconPlacements(lights, view, EDGE * view.pixel) : [];
}

/**
 * The box around one icon, in units of the slide, or undefined if the light has none now. Icons
 * keep their size on the screen, so it is divided by the scale: at 0.5, 24 pixels are 48 units.
 */
export function lightPlace(context: CanvasContext, id: string): Frame | undefined {
  const [icon] = lightIcons(context, (each) => each === id);
  const size = ICON / context.viewport.scale;
  return icon && frameAround(icon.at, size, size);
}

/**
 * There are no buttons during a gesture or where nothing can be edited. A selected light keeps its
 * button even when wireframes are hidden, so that it can still be found.
 */
export function lightMarks(
  context: CanvasContext,
  { selected, gesture, readOnly }: SpaceChrome,
  press: (id: string, event: PointerEvent) => void,
): readonly Mark[] {
  if (gesture || readOnly) return [];
  const { wireframesVisible } = viewNow();
  const records = context.painter.painted?.objects ?? [];
  return lightIcons(context, (id) => wireframesVisible || selected.includes(id)).flatMap((icon): readonly Mark[] => {
    // The lights come from the store and the records from what was painted last. A light that
    // isn't in both gets no button, as its name is read from the record.
    const record = records.find((object) => object.id === icon.id);
    if (!record) return [];
    const isSelected = selected.includes(icon.id);
    const { offView, behindCamera } = text.canvas.manipulator;
    const title = objectDisplayName(record);
    // A pinned icon says why it is at the edge: its light is behind the camera, or else out of
    // view. Other icons have no info, and the spread below then leaves the key out.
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
