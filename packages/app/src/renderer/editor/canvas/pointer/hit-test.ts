/** Which objects lie under the pointer. The browser knows it: what an object paints is what it is hit by. */
import { enclosing, frameCenter, frameCorners, grownRegion, turnedPoint } from '@velmora/core/geometry/plane';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import type { CanvasObject } from '@velmora/core/objects/geometry/canvas-objects';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { authoredId, chartOfPiece } from '@velmora/core/objects/derived-ids';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { boundsWithCopies } from '../../../../shared/plans/object-bounds.ts';
import { lineNear } from '../../geometry/near-lines.ts';
import { linesIn } from '../lines-in.ts';
import { rotationOf } from '../rotation-of.ts';
import type { CanvasHits } from './intent.ts';

export interface HitScene {
  readonly root: ShadowRoot;
  readonly objects: ObjectHierarchy<CanvasObject>;
  readonly selected: readonly string[];
  readonly scale: number;
}

/** In pixels. */
const LINE_REACH = 4;

export function canvasHits(scene: HitScene, client: Point, slide: Point): CanvasHits {
  const { objects, selected } = scene;
  const front = frontUnder(scene, client);
  const [first = null, second] = withLineBeside(front === undefined ? [] : [front], objects, slide, scene.scale);
  const chosen = selected.flatMap((id) => objects.get(id) ?? []);
  const box =
    chosen.findLast((object) => boxHolds(object, slide)) ?? heldBetween(chosen, first, scene, { client, slide });
  const behind = () => objectsUnder(scene, client, slide).find((id) => id !== first);
  const through = () => (front === undefined ? undefined : (second ?? behind()));
  return { met: first, box: box?.id ?? null, through };
}

/** Several objects have a box around all of them. It can be held wherever nothing else is seen. */
function heldBetween(
  chosen: readonly CanvasObject[],
  met: string | null,
  { root, objects }: HitScene,
  { client, slide }: { readonly client: Point; readonly slide: Point },
): CanvasObject | undefined {
  const boxes = chosen.length > 1 ? chosen.flatMap((object) => boundsWithCopies(objects, object) ?? []) : [];
  if (boxes.length === 0 || !holds(boxes.reduce(enclosing), slide)) return undefined;
  const other = met === null ? undefined : objects.get(met);
  return !other || isBesideWords(root, other, client) ? chosen.at(-1) : undefined;
}

/** In pixels. */
const WORDS_REACH = 10;

/** A text can be much larger than its words, and nothing is seen of the rest. */
export function isBesideWords(root: ShadowRoot, object: CanvasObject, { x, y }: Point): boolean {
  if (object.type !== 'text' || 'fill' in object || 'stroke' in object) return false;
  const lines = linesIn(root.querySelector(`[data-vq-object="${CSS.escape(object.id)}"]`));
  const block = polygonBounds(lines.flatMap((line) => frameCorners(line)));
  return lines.length === 0 || !holds(grownRegion(block, WORDS_REACH), { x, y });
}

/** Words along a path stand beside their object's box for the most part, and are hit there as well. */
export function hitPathWords(slide: ShadowRoot): void {
  const sheet = new CSSStyleSheet();
  sheet.replaceSync('.vq-path-text-words{pointer-events:auto}');
  slide.adoptedStyleSheets = [...slide.adoptedStyleSheets, sheet];
}

/** From the front to the back. */
export function objectsUnder(scene: HitScene, client: Point, slide: Point): readonly string[] {
  return withLineBeside(metUnder(scene, client), scene.objects, slide, scene.scale);
}

/** What lies all the way in front is known since the pointer came there. To find the rest takes long on a full slide. */
function frontUnder(scene: HitScene, client: Point): string | undefined {
  const { root, objects } = scene;
  const element = root.elementFromPoint(client.x, client.y);
  if (element?.getRootNode() !== root) return metUnder(scene, client)[0]; // a mark over the slide
  if (element.matches(GROUND)) return undefined;
  return objectIdOf(element, objects) ?? metUnder(scene, client)[0];
}

/** The slide and its background. Nothing lies behind them. */
const GROUND = '.vq-scene-slide,.vq-scene-slide>:is(.vq-scene-fill,.vq-scene-background),.vq-scene-background>img';

function metUnder({ root, objects }: HitScene, client: Point): readonly string[] {
  // Elements of the page around the slide are among them.
  const elements = root.elementsFromPoint(client.x, client.y).filter((element) => element.getRootNode() === root);
  return [...new Set(elements.flatMap((element) => objectIdOf(element, objects) ?? []))];
}

/** A line beside the pointer is met first, unless what lies under the pointer is in front of it. */
function withLineBeside(
  met: readonly string[],
  hierarchy: HitScene['objects'],
  slide: Point,
  scale: number,
): readonly string[] {
  const { objects } = hierarchy;
  const front = objects.findLastIndex((object) => authoredId(object) === met[0]);
  const ahead = objects.slice(front + 1).filter(({ id }) => hierarchy.isVisible(id));
  const line = lineNear(ahead, slide, LINE_REACH / scale);
  return line ? [authoredId(line), ...met] : met;
}

/** The object to which an element belongs, in the author's own terms: a copy stands for what it repeats. */
export function objectIdOf(element: Element, objects: ObjectHierarchy<CanvasObject>): string | undefined {
  const id = element.closest('[data-vq-object]')?.getAttribute('data-vq-object');
  if (!id) return undefined;
  const object = objects.get(id);
  return object ? authoredId(object) : chartOfPiece(id);
}

/** Lines have no box that could be dragged. */
export function boxHolds(object: CanvasObject, point: Point): boolean {
  if (object.type === 'line' || object.type === 'audio') return false;
  const { frame } = object;
  return holds(frame, turnedPoint(point, -rotationOf(object), frameCenter(frame)));
}

function holds(frame: Frame, { x, y }: Point): boolean {
  return x >= frame.x && y >= frame.y && x <= frame.x + frame.width && y <= frame.y + frame.height;
}
