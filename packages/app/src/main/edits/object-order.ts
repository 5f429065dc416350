/**
 * Which object is painted over which.
 *
 * An own object stores its place itself. An inherited one stands where its layout has it, behind all own ones, until
 * the slide gives it a place among them. It gets one only when the wanted order needs it: from then on the order of its
 * layout no longer reaches it.
 */
import { compareText } from '@velmora/core/base/data/lists';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import { ORDER } from '../../shared/document/layout.ts';
import { inKeyOrder, isOrderKey, orderKeysBetween, targetOrderKeys } from '../../shared/document/order-keys.ts';
import { placementKey } from '../../shared/document/slide-keys.ts';
import type { SlideEditContext } from './slide-edit-context.ts';
import type { StagedWrite } from './staged-values.ts';

/** The order key of each object that has one, by the id that is shown. */
function objectOrderKeys(view: SlideEditContext): Map<string, string> {
  const { staged, slideId } = view;
  const own = staged
    .entries(staged.registry(slideId).objects)
    .filter(([, entity]) => staged.isLive(entity))
    .map(([id, entity]) => [id, textOr(staged.get(entity, ORDER))] as const);
  const placed = Array.from(view.overrides.placed, ([name, key]) => [view.readName(name), key] as const);
  return new Map([...placed, ...own]);
}

function textOr(value: unknown): string {
  return typeof value === 'string' ? value : '';
}

function orderWrite(view: SlideEditContext, id: string, key: string | undefined): StagedWrite {
  const own = view.ownEntry(id);
  return own ? [own, ORDER, key] : [view.slide, placementKey(view.storedName(id)), key];
}

/**
 * The writes after which the slide paints its objects in the wanted order; none when it does so already.
 *
 * @param wanted every object of the slide but the camera and the like, from back to front
 */
export function objectOrderWrites(view: SlideEditContext, wanted: readonly string[]): StagedWrite[] {
  const keys = objectOrderKeys(view);
  const inherited = view.scene.flatMap(({ id }) => (view.ownEntry(id) ? [] : [id]));
  const isInherited = new Set(inherited);
  const painted = new Map(view.scene.map(({ id }, index) => [id, index]));
  const wantedPlaces = new Map(wanted.map((id, index) => [id, index]));
  const lastStuck = wanted
    .filter((id) => view.takesNothing(id))
    .sort((a, b) => painted.get(a)! - painted.get(b)!)
    .at(-1);
  const isBefore = (places: ReadonlyMap<string, number>, id: string): boolean =>
    lastStuck !== undefined && places.get(id)! < places.get(lastStuck)!;
  const stays = (id: string): boolean =>
    view.takesNothing(id) ||
    (isInherited.has(id) && !keys.has(id) && isBefore(painted, id) && isBefore(wantedPlaces, id));
  const movable = wanted.filter((id) => !stays(id) && !isFixed(view, id));

  const isMovable = new Set(movable);
  const plain = [...inherited.filter((id) => isMovable.has(id)), ...movable.filter((id) => !isInherited.has(id))];
  const needsPlaces =
    movable.some((id) => isInherited.has(id) && keys.has(id)) || movable.some((id, index) => id !== plain[index]);
  const keyed = needsPlaces ? movable : movable.filter((id) => !isInherited.has(id));
  const current = keyed.flatMap((id) => (keys.has(id) ? [{ id, order: keys.get(id)! }] : []));
  return Array.from(targetOrderKeys(current, keyed))
    .filter(([id, key]) => keys.get(id) !== key)
    .map(([id, key]) => orderWrite(view, id, key));
}

function isFixed(view: SlideEditContext, id: string): boolean {
  const object = view.hierarchy.get(id);
  return object !== undefined && isFixedObjectType(object.type);
}

/** Keys for new objects in front of all others. Keys that can't be built upon are replaced on the way. */
export function frontOrderKeys(
  view: SlideEditContext,
  count: number,
): { readonly keys: readonly string[]; readonly writes: readonly StagedWrite[] } {
  const held = objectOrderKeys(view);
  let last: string | undefined;
  let isSound = true;
  for (const key of held.values()) {
    if (!isOrderKey(key)) isSound = false;
    else if (last === undefined || compareText(key, last) > 0) last = key;
  }
  if (isSound) return { keys: orderKeysBetween(count, last), writes: [] };
  const sorted = inKeyOrder(Array.from(held, ([id, order]) => ({ id, order })));
  const fresh = orderKeysBetween(sorted.length + count);
  return {
    keys: fresh.slice(sorted.length),
    writes: sorted.map(({ id }, index) => orderWrite(view, id, fresh[index])),
  };
}
