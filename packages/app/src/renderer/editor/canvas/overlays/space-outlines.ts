/**
 * Lines around what is selected in space and under the pointer, how far lights reach, and the places of models on a page
 * that can't draw them.
 */
import { convexHullOf, polygonBounds } from '@velmora/core/geometry/polygons';
import type { Scene3dNode } from '@velmora/core/markup/scene-3d';
import { placeSpacePoint } from '@velmora/core/objects/geometry/space-matrices';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { LightRecord } from '@velmora/core/scene/types';
import { floorHorizon } from '../../geometry/floor-horizon.ts';
import { type LightIcon, lightIconPlacements } from '../../geometry/light-icons.ts';
import { lightOutlines } from '../../geometry/light-outlines.ts';
import { projected, type SpaceView, vectorOf } from '../../geometry/manipulator/view.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { RunningGesture } from '../canvas-store.ts';
import { spaceViewNow } from '../gestures/space-selection.ts';
import { closedLine, openLine } from './line-data.ts';

export interface SpaceChrome {
  readonly selected: readonly string[];
  readonly hovered: string | null;
  readonly gesture: RunningGesture | null;
  readonly readOnly: boolean;
}

/** Around objects, as path data in units of the slide; null where there is nothing to mark. */
export function spaceLines(context: CanvasContext, { selected, hovered, gesture }: SpaceChrome): string | null {
  const { space } = context.store.getState();
  if (!space || gesture) return null;
  const marked = space.nodes.filter(({ id, type }) => {
    return selected.includes(id) || id === hovered || (type === 'model' && context.space.isRefused);
  });
  const view = spaceViewNow(context)!;
  const around = marked.flatMap((node) => {
    if (node.type === 'text-model') return [];
    const edges = node.type === 'model' ? context.space.queries?.edgesOf(node.id) : undefined;
    const outline = edges ?? [outlineOf(context, node, view) ?? []];
    return outline.filter(({ length }) => length > 0).map(closedLine);
  });
  const lights = space.lights.filter(({ id }) => selected.includes(id));
  const reaches = lights.flatMap((light) => reachOf(light, view));
  const lines = [...around, ...reaches, ...lightIconPlacements(lights, view, 0).flatMap((icon) => aimLine(icon, view))];
  return lines.length > 0 ? lines.join('') : null;
}

/** In pixels, toward something that isn't in sight. */
const AIM = 40;

/** From the icon of a light to what it shines at. */
function aimLine({ at, aimTo, aimToward: way }: LightIcon, { pixel }: SpaceView): readonly string[] {
  const to = aimTo ?? (way && { x: at.x + way.x * AIM * pixel, y: at.y + way.y * AIM * pixel });
  return to ? [openLine([at, to])] : [];
}

/** The box around objects in space, as they are seen. */
export function spaceBounds(context: CanvasContext, ids: readonly string[]): Frame | undefined {
  const view = spaceViewNow(context);
  const nodes = context.store.getState().space?.nodes.filter(({ id }) => ids.includes(id)) ?? [];
  const points = view ? nodes.flatMap((node) => outlineOf(context, node, view) ?? []) : [];
  return points.length > 0 ? polygonBounds(points) : undefined;
}

function reachOf(light: LightRecord, view: SpaceView): readonly string[] {
  const { outlines = [], dashed = [], sides = [] } = lightOutlines(light, view) ?? {};
  return [...outlines.map(runLine), ...dashed.map(dashedRun), ...sides.map(openLine)];
}

/** As it is drawn, a floor by its horizon, or else by the box of one metre that a model without a drawing stands for. */
export function outlineOf({ space }: CanvasContext, node: Scene3dNode, view: SpaceView): readonly Point[] | undefined {
  if (node.type === 'floor') return floorHorizon(view);
  const drawn = space.queries?.outlineOf(node.id);
  if (drawn || node.type !== 'model') return drawn;
  const corners = [-0.5, 0.5].flatMap((x) => [0, 1].flatMap((y) => [-0.5, 0.5].map((z) => ({ x, y, z }))));
  const points = corners.flatMap((corner) => projected(view, vectorOf(placeSpacePoint(node.world, corner))) ?? []);
  if (points.length < corners.length) return undefined;
  return convexHullOf(
    points.map(({ x }) => x),
    points.map(({ y }) => y),
  );
}

/** Part of a round line is open where the camera cuts it off. */
const runLine = (points: readonly Point[]): string => (points.length > 4 ? openLine(points) : closedLine(points));
/** Every other piece of a fine line. */
const dashedRun = (points: readonly Point[]): string =>
  points.flatMap((point, at) => (at % 2 === 0 && points[at + 1] ? [openLine([point, points[at + 1]!])] : [])).join('');
