/**
 * What a press on the canvas means. Help is worded with the same answer, so a pointer that only rests somewhere is told
 * just what its press would do.
 */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';

/** What lies under the pointer. */
export interface CanvasHits {
  /** The object that it meets first. */
  readonly met: string | null;
  /** The object in the slide's 3D layer. */
  readonly space?: { readonly id: string; readonly point?: SpacePoint };
  /** A text in front of that one; `drawn` as a 3D text itself. */
  readonly textBefore?: { readonly id: string; readonly drawn: boolean };
  /** The object whose selection box holds the point, and whether the box lies in front of the object in space. */
  readonly box: string | null;
  readonly boxInFront?: boolean;
  /** Finds the object behind the met one, which takes long on a full slide. */
  readonly through?: () => string | undefined;
  /** The empty frame whose icon is pressed, which asks for what fills it. */
  readonly buttonFor?: string;
}

export interface PressContext {
  readonly tool: 'draw' | 'place' | null;
  readonly readOnly: boolean;
  readonly objects: ObjectHierarchy<CanvasObject>;
  readonly spaceObjects: ReadonlyMap<
    string,
    { readonly type: string; readonly visible?: boolean; readonly locked?: boolean }
  >;
  readonly primary: string | null;
  readonly editingId: string | null;
}

export interface PressModifiers {
  readonly shift: boolean;
  /** The command key of the platform. */
  readonly primary: boolean;
  /** Alt together with it: objects move with their animation. */
  readonly animation: boolean;
}

export const NO_MODIFIERS: PressModifiers = { shift: false, primary: false, animation: false };

export type PointerIntent =
  | { readonly kind: 'draw' | 'place' | 'stage' }
  | {
      readonly kind: 'space';
      readonly id: string;
      readonly type: string;
      readonly locked: boolean;
      readonly toggle: boolean;
      readonly hit: NonNullable<CanvasHits['space']>;
    }
  | { readonly kind: 'words'; readonly id: string; readonly hitId: string }
  | ObjectIntent;

export interface ObjectIntent {
  readonly kind: 'object';
  /** What the press acts on, and what it hit. */
  readonly id: string;
  readonly hitId: string;
  /** What a click selects that isn't dragged, and what a double click opens. */
  readonly clicked: string | null;
  readonly clickMet: string | null;
  /** A drag moves the whole selection. */
  readonly boxed: boolean;
  /** A click selects what lies behind. */
  readonly beneath: boolean;
  readonly toggle: boolean;
  /** The empty frame that a click fills. */
  readonly fills: string | null;
  readonly does: 'move' | 'select' | 'nothing';
}

const STAGE: PointerIntent = { kind: 'stage' };

export function pointerIntent(
  hits: CanvasHits,
  context: PressContext,
  { shift, primary: command, animation }: PressModifiers = NO_MODIFIERS,
): PointerIntent {
  const { tool, readOnly, objects, primary, editingId } = context;
  if (tool) return { kind: tool };
  const { buttonFor } = hits;
  // A button covers all that lies under it.
  const seen: CanvasHits = buttonFor === undefined ? hits : { met: buttonFor, box: null };
  const { space } = seen;
  const text = space && !readOnly && !shift && !command ? seen.textBefore : undefined;
  const solid = space && !text ? solidObject(space.id, context) : undefined;

  const isDeep = command && !animation;
  const mayBeBoxed = !readOnly && !isDeep && !shift && (seen.boxInFront || (!text && !solid));
  const box = mayBeBoxed ? seen.box : null;
  if (space && solid && box === null) {
    const { type, locked = false } = solid;
    return { kind: 'space', id: space.id, type, locked, toggle: shift || command, hit: space };
  }

  const met = text?.id ?? seen.met;
  const hitId = box ?? met;
  if (hitId === null) return STAGE;
  const selectable = (id: string, deep: boolean) => selectableObject(objects, id, primary, deep);
  const target = box ?? selectable(hitId, isDeep);
  const object = objects.get(target);
  if (!object) return STAGE;
  if (target === editingId) return { kind: 'words', id: target, hitId };

  const isAlone = hitId === target && objects.ancestorChain(target).length === 0;
  const through = target === met && box === null && !readOnly ? seen.through?.() : undefined;
  const inSpace = solid || text?.drawn ? space?.id : undefined;
  /** What a click selects instead of the target: null for the empty slide, undefined when there is no such thing. */
  const behind = box === null ? through : (inSpace ?? met);
  const behindText = text?.id === target ? inSpace : undefined; // its words take the press, but no click
  return {
    kind: 'object',
    id: target,
    hitId,
    clicked: behind === undefined ? (behindText ?? target) : behind && selectable(behind, false),
    clickMet: behind ?? behindText ?? met,
    boxed: box !== null,
    beneath: behind !== undefined,
    toggle: shift || (isDeep && isAlone),
    fills: buttonFor ?? null,
    does: isUsable(object) ? (readOnly ? 'select' : 'move') : 'nothing',
  };
}

/** What a press can select in space. A locked floor lets it through. */
function solidObject(id: string, { spaceObjects }: PressContext) {
  const object = spaceObjects.get(id);
  return object?.visible === false || (object?.locked && object.type === 'floor') ? undefined : object;
}

function isUsable(object: CanvasObject): boolean {
  return !('locked' in object && object.locked) && !('visible' in object && object.visible === false);
}

/**
 * What a press on an object selects: its outermost group, or the member at the level that the author has entered. A deep
 * press reaches the object itself.
 */
export function selectableObject(
  objects: ObjectHierarchy<CanvasObject>,
  id: string,
  primary: string | null,
  deep: boolean,
): string {
  if (deep) return id;
  const entered = new Set(primary === null ? [] : objects.ancestorChain(primary).map((group) => group.id));
  const levels = [id, ...objects.ancestorChain(id).map((group) => group.id)];
  const enteredAt = levels.findIndex((level) => entered.has(level));
  return levels[enteredAt < 0 ? levels.length - 1 : Math.max(enteredAt - 1, 0)]!;
}
