/**
 * Where the models of a placed scene are on their slide, what they stand over, and how much of each text they and their
 * shadows cover.
 */
import type { AgentModelMeasure } from '@velmora/core/automation/measure-results';
import { hundredths, thousandths } from '@velmora/core/base/numbers/rounding';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { Vector3 } from 'three';
import type { PlacedCatcher } from '../catchers/planes.ts';
import type { PlacedScene } from '../scene/placer.ts';
import { castShadows } from './cast-shadows.ts';
import { posedFaces, type PosedFaces } from './posed-faces.ts';
import { boundsOf, eachSeenFace, slideProjection } from './projection.ts';
import { Silhouette, type SeenPoint } from './silhouettes.ts';

/** The lines of the flat texts on the slide, by the ids of the texts. */
export type TextLines = ReadonlyMap<string, readonly Frame[]>;

/**
 * Gives flat texts and text models one shape, so that both are compared with a model in the same
 * way.
 */
interface MeasuredText {
  readonly id: string;
  readonly bounds: Frame | null;
  readonly words: Silhouette;
}

/**
 * Works in two passes. The first projects every model and keeps its silhouette; the second
 * compares each model with all texts. They can't be merged, because a text model later in the list
 * may be covered by an earlier one.
 */
export function modelMeasures(placed: PlacedScene, lines: TextLines): readonly AgentModelMeasure[] {
  const { frame, objects, catchers } = placed;
  const onSlide = slideProjection(placed);
  const models = objects.flatMap(({ node, object }) => {
    if (node.type !== 'model' && node.type !== 'text-model') return [];
    const faces = posedFaces(object);
    const seen: SeenPoint[] = [];
    const cover = new Silhouette(frame);
    eachSeenFace(faces, onSlide, (face) => {
      seen.push(...face);
      // A model with no opacity still gets bounds from `seen`, but its cover stays empty and so
      // hides nothing.
      if (node.opacity > 0) cover.addFace(face);
    });
    return [{ node, faces, cover, bounds: boundsOf(seen) }];
  });

  const texts: readonly MeasuredText[] = [
    ...Array.from(lines, ([id, rectangles]) => flatText(id, rectangles, placed)),
    ...models.flatMap(({ node: { id, type }, bounds, cover }) =>
      type === 'text-model' ? [{ id, bounds, words: cover }] : [],
    ),
  ];
  return models.map(({ node, faces, cover, bounds }) => {
    const casts = node.castShadow && node.opacity > 0;
    // An empty silhouette stands for no shadow: its bounds are null, and it hides 0 of every text.
    const shadow = casts ? castShadows(placed, faces, onSlide) : new Silhouette(frame);
    return {
      modelId: node.id,
      bounds: bounds && roundedFrame(bounds),
      shadowBounds: shadow.bounds(),
      surface: surfaceUnder(faces, catchers),
      texts: texts
        .filter(({ id }) => id !== node.id)
        .map((text) => ({
          textId: text.id,
          boundsOverlap: thousandths(sharedPart(text.bounds, bounds)),
          covered: thousandths(text.words.hiddenBehind(cover)),
          shadowed: thousandths(text.words.hiddenBehind(shadow)),
        })),
    };
  });
}

/**
 * The rectangles get the farthest nearness there is, so any model seen in the same cell counts as
 * in front. Without rectangles the bounds are null.
 */
function flatText(id: string, rectangles: readonly Frame[], { frame }: PlacedScene): MeasuredText {
  const words = new Silhouette(frame);
  for (const rectangle of rectangles) words.addRectangle(rectangle);
  const corners = rectangles.flatMap(({ x, y, width, height }) => [
    { x, y, nearness: 0 },
    { x: x + width, y: y + height, nearness: 0 },
  ]);
  return { id, bounds: boundsOf(corners), words };
}

/** How much of the text's box the other one overlaps. */
function sharedPart(text: Frame | null, other: Frame | null): number {
  // An empty box would lead to a division by zero below. Otherwise, a text of 100 by 30 that
  // shares 55 by 30 with the model gives 1650 / 3000 = 0.55. Each side is held at 0 on its own,
  // since two negative ones would multiply to a positive area.
  if (!text || !other || text.width * text.height === 0) return 0;
  const across = Math.min(text.x + text.width, other.x + other.width) - Math.max(text.x, other.x);
  const down = Math.min(text.y + text.height, other.y + other.height) - Math.max(text.y, other.y);
  return (Math.max(0, across) * Math.max(0, down)) / (text.width * text.height);
}

/** Planes steeper than this are walls. */
const LEAST_LEVEL = Math.SQRT1_2;

/** The floor or the level shadow catcher that the model's lowest point is nearest to. */
function surfaceUnder({ points }: PosedFaces, catchers: readonly PlacedCatcher[]): AgentModelMeasure['surface'] {
  const surfaces = catchers.flatMap(({ node, plane }) => {
    const up = new Vector3().setFromMatrixColumn(plane.matrixWorld, 2).normalize();
    // A plane may face down; turned this way, a positive gap always means that the model is above
    // it.
    if (up.y < 0) up.negate();
    // The limit is the cosine of 45 degrees. A model without points has to leave here too, because
    // `reduce` throws on an empty list without a start value.
    if (up.y < LEAST_LEVEL || points.length === 0) return [];
    const ground = up.dot(new Vector3().setFromMatrixPosition(plane.matrixWorld));
    const lowest = points.reduce((low, point) => (up.dot(point) < up.dot(low) ? point : low));
    // `worldToLocal` changes the vector it is given. The clone keeps `lowest` in world space for
    // the gap, and leaves the shared points of the faces as they are.
    const { x, y } = plane.worldToLocal(lowest.clone());
    // In its own space a catcher reaches from -0.5 to 0.5 on both axes. A floor counts wherever
    // the model stands.
    const isOver = node.type === 'floor' || (Math.abs(x) <= 0.5 && Math.abs(y) <= 0.5);
    return isOver ? [{ objectId: node.id, gap: hundredths(up.dot(lowest) - ground) }] : [];
  });
  // Compared without the sign: a model sunk 3 into one surface and 10 above another gets the
  // first, with its gap of -3.
  return surfaces.toSorted((a, b) => Math.abs(a.gap) - Math.abs(b.gap))[0] ?? null;
}

function roundedFrame({ x, y, width, height }: Frame): Frame {
  return { x: hundredths(x), y: hundredths(y), width: hundredths(width), height: hundredths(height) };
}
