/** Selecting with an area: everything that it touches. */
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import { linePathExtent, linePoints } from '@velmora/core/objects/geometry/line-route';
import { frameCorners } from '@velmora/core/geometry/plane';
import { linesIn } from '../lines-in.ts';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { isEmptyText } from '@velmora/core/scene/slide-facts';
import { selectObjects } from '../../state/selection.ts';
import { withoutThemeArt } from '../../state/theme-editing.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { paintedObject } from '../seen-places.ts';
import type { Gesture, PointerPlace } from './gesture.ts';

export class MarqueeGesture implements Gesture {
  readonly #context: CanvasContext;
  /** What stays selected. */
  readonly #kept: readonly string[];
  readonly #click: (() => void) | undefined;
  #from: Point | undefined;
  #area: Frame | undefined;

  /** @param click what the press means when it isn't dragged, on an object in space */
  constructor(context: CanvasContext, kept: readonly string[], click?: () => void) {
    this.#context = context;
    this.#kept = kept;
    this.#click = click;
  }

  click(): void {
    this.#click?.();
  }

  begin({ slide }: PointerPlace): boolean {
    if (this.#click && this.#kept.length === 0) void selectObjects([]);
    this.#from = slide;
    this.#context.store.setState({ gesture: { kind: 'marquee' } });
    return true;
  }

  drag({ slide }: PointerPlace): void {
    const from = this.#from!;
    this.#area = {
      x: Math.min(from.x, slide.x),
      y: Math.min(from.y, slide.y),
      width: Math.abs(slide.x - from.x),
      height: Math.abs(slide.y - from.y),
    };
    this.#context.store.setState({ marquee: this.#area });
  }

  commit(): void {
    const met = this.#area ? objectsMeeting(this.#context.store.getState().objects, this.#area) : [];
    const chosen = met.filter((id) => !this.#kept.includes(id) && this.#showsSomethingIn(id, this.#area!));
    const inSpace = this.#area ? this.#inSpace(this.#area).filter((id) => !this.#kept.includes(id)) : [];
    // Texts without words are meant only when there is nothing else: their prompts lie behind what is drawn there.
    const seen = withoutThemeArt(chosen.filter((id) => !this.#isEmptyText(id)));
    const others = seen.length + inSpace.length + this.#kept.length > 0 ? seen : chosen;
    void selectObjects([...this.#kept, ...others, ...inSpace]);
  }

  #isEmptyText(id: string): boolean {
    const object = paintedObject(this.#context, id);
    return object !== undefined && isEmptyText(object);
  }

  /** Models that are seen in the area, and can be changed. */
  #inSpace(area: Frame): readonly string[] {
    const { space, painter } = this.#context;
    const models = painter.painted?.objects.filter(({ type }) => type === 'model') ?? [];
    return models
      .filter((model) => !('locked' in model && model.locked))
      .filter(({ id }) => {
        const outline = space.queries?.outlineOf(id);
        return outline !== undefined && outlineMeets(outline, area, true);
      })
      .map(({ id }) => id);
  }

  /** The frame of a text can be much larger than its words, and nothing is seen of it. */
  #showsSomethingIn(id: string, area: Frame): boolean {
    const { store, surface, viewport } = this.#context;
    const object = store.getState().objects.get(id);
    const lines = object?.type === 'text' && !('fill' in object) ? linesIn(surface.dom?.element(`object:${id}`)) : [];
    const overlaps = ({ left, top, right, bottom }: DOMRect): boolean => {
      const from = viewport.slidePoint({ clientX: left, clientY: top });
      const to = viewport.slidePoint({ clientX: right, clientY: bottom });
      return from.x < area.x + area.width && to.x > area.x && from.y < area.y + area.height && to.y > area.y;
    };
    return lines.length === 0 || lines.some(overlaps);
  }
}

/** What stands at the top of the slide, is seen, isn't locked and has a part of itself in the area. */
function objectsMeeting(objects: ObjectHierarchy<CanvasObject>, area: Frame): readonly string[] {
  const members = (object: CanvasObject): readonly CanvasObject[] =>
    object.type === 'group' ? objects.subtree(object.id).filter(({ type }) => type !== 'group') : [object];
  return (objects.children.get(undefined) ?? [])
    .filter(({ id }) => objects.isVisible(id) && !objects.hasFlag(id, 'locked') && !isCopy(objects.get(id)!))
    .filter((object) => members(object).some((member) => meets(member, area)))
    .map(({ id }) => id);
}

const isCopy = (object: CanvasObject): boolean => 'original' in object;

const FRAME = frameCorners({ x: 0, y: 0, width: 1, height: 1 });

function meets(object: CanvasObject, area: Frame): boolean {
  if (object.type === 'audio' || object.type === 'group') return false;
  if (object.type !== 'line')
    return outlineMeets(
      FRAME.map((corner) => drawnPoint(object, corner)),
      area,
      true,
    );
  return outlineMeets(linePathExtent(linePoints(object)), area, false);
}

/** Whether a side of the outline runs through the area, or the area lies within a closed outline. */
function outlineMeets(points: readonly Point[], area: Frame, isClosed: boolean): boolean {
  const sides = points.map((point, index) => [point, points[(index + 1) % points.length]!] as const);
  if ((isClosed ? sides : sides.slice(0, -1)).some(([from, to]) => crosses(from, to, area))) return true;
  const isRightOf = ([a, b]: readonly [Point, Point]): number =>
    Math.sign((b.x - a.x) * (area.y - a.y) - (b.y - a.y) * (area.x - a.x));
  return isClosed && new Set(sides.map(isRightOf)).size === 1;
}

/** Clips the way from one point to the other to the area, side by side. */
function crosses(from: Point, to: Point, { x, y, width, height }: Frame): boolean {
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  let [enter, leave] = [0, 1];
  for (const [step, room] of [
    [-dx, from.x - x],
    [dx, x + width - from.x],
    [-dy, from.y - y],
    [dy, y + height - from.y],
  ] as const) {
    if (step === 0 && room < 0) return false;
    if (step < 0) enter = Math.max(enter, room / step);
    if (step > 0) leave = Math.min(leave, room / step);
  }
  return enter <= leave;
}
