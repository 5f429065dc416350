/**
 * The letters of a 3D text. While the text comes or goes each has a look of its own; a model that has no nodes for its
 * letters moves as one.
 */
import {
  textModelLetterLevels,
  textModelLetterLooks,
  textModelWholeLook,
  type PlacedLook,
  type TextModelLetters,
} from '@velmora/core/animation/text-motion/text-model-letters';
import { lerp, RADIANS_PER_DEGREE } from '@velmora/core/base/numbers/rounding';
import { groupTransformPoint, IDENTITY_POSE } from '@velmora/core/objects/geometry/poses';
import type { Point } from '@velmora/core/objects/records/property-values';
import { Quaternion, Vector3, type Material, type Object3D } from 'three';
import type { Crossing, NodeOfType } from '../frame/page-frame.ts';
import type { DrawPart } from './draw-parts.ts';
import { isDrawn } from './drawn-objects.ts';
import type { LetGo } from './model-copy.ts';

type Moving = Pick<NodeOfType<'text-model'>, 'motion' | 'crossing'>;

interface Letter {
  readonly object: Object3D;
  /** No other letter wears them. */
  readonly materials: readonly Material[];
}

export class TextLetters {
  readonly #nodes: ReadonlyMap<number, Object3D>;
  readonly #record: TextModelLetters;
  /** Made when they move for the first time: most never do. */
  #letters: readonly Letter[] | undefined;

  /** @param nodes by the index of the node in the file */
  constructor(nodes: ReadonlyMap<number, Object3D>, record: TextModelLetters) {
    this.#nodes = nodes;
    this.#record = record;
  }

  /**
   * Moves the letters, which stand at rest, to where they are now. What looks alike is drawn together, and what doesn't
   * show isn't among the parts.
   */
  parts(whole: DrawPart, { motion, crossing }: Moving): readonly DrawPart[] {
    if (!motion && !crossing && !this.#letters) return [whole];
    this.#letters ??= this.#record.letters.map(({ node }) => ownLetter(this.#nodes.get(node)!));
    const looksIn = (each: Moving['motion']) =>
      each ? textModelLetterLooks(textModelLetterLevels(each.plan, this.#record), each) : [];
    const [looks, next] = [looksIn(motion), looksIn(crossing?.motion)];
    const alike = new Map<string, DrawPart>();
    for (const [index, { object, materials }] of this.#letters.entries()) {
      const [left, bottom, right, top] = this.#record.letters[index]!.box;
      const middle = { x: (left + right) / 2, y: (bottom + top) / 2 };
      const look = crossedLook(looks[index], next[index], crossing, middle);
      const part = lookedPart({ ...whole, roots: [object], materials }, look);
      object.visible = part.opacity > 0;
      if (!object.visible) continue;
      if (look) pose(object, look);
      const key = `${part.opacity} ${part.blur}`;
      const { roots, materials: worn } = alike.get(key) ?? { roots: [], materials: [] };
      alike.set(key, { ...part, roots: [...roots, object], materials: [...worn, ...materials] });
    }
    return [...alike.values()];
  }

  release(letGo: LetGo): void {
    for (const material of this.#letters?.flatMap(({ materials }) => materials) ?? []) letGo(material);
  }
}

/** A text whose letters are one. */
export function wholeTextParts(
  whole: DrawPart,
  root: Object3D,
  middle: Vector3,
  { motion, crossing }: Moving,
): DrawPart[] {
  root.position.set(0, 0, 0);
  root.quaternion.identity();
  root.scale.set(1, 1, 1);
  const lookIn = (each: Moving['motion']) => each && textModelWholeLook(each, middle);
  const look = crossedLook(lookIn(motion), lookIn(crossing?.motion), crossing, middle);
  const part = lookedPart(whole, look);
  if (look) pose(root, look);
  return part.opacity > 0 ? [part] : [];
}

const IN_PLACE: PlacedLook = { opacity: 1, blur: 0, wipe: 1, pose: IDENTITY_POSE };

/** Between the looks on two slides. Both move the letter about its own middle, or it would swing. */
function crossedLook(
  leaving: PlacedLook | undefined,
  arriving: PlacedLook | undefined,
  crossing: Crossing | undefined,
  middle: Point,
): PlacedLook | undefined {
  if (!crossing || (!leaving && !arriving)) return leaving;
  const [from, to] = [leaving ?? IN_PLACE, arriving ?? IN_PLACE];
  const [begin, end] = [groupTransformPoint(from.pose, middle), groupTransformPoint(to.pose, middle)];
  const between = (a: number, b: number) => lerp(a, b, crossing.part);
  return {
    opacity: between(from.opacity, to.opacity),
    blur: between(from.blur, to.blur),
    wipe: between(from.wipe, to.wipe),
    pose: {
      center: { x: middle.x, y: middle.y },
      x: between(begin.x, end.x) - middle.x,
      y: between(begin.y, end.y) - middle.y,
      angle: between(from.pose.angle, to.pose.angle),
      k: between(from.pose.k, to.pose.k),
    },
  };
}

/** A letter has no edge that a wipe could cross: it fades instead. */
function lookedPart(part: DrawPart, look: PlacedLook | undefined): DrawPart {
  if (!look) return part;
  const blur = Math.hypot(part.blur ?? 0, look.blur);
  const opacity = look.pose.k > 0 ? part.opacity * look.opacity * look.wipe : 0;
  return { ...part, opacity, ...(blur > 0 && { blur }) };
}

function pose(object: Object3D, { pose }: PlacedLook): void {
  const { x, y } = groupTransformPoint(pose, object.position);
  object.position.set(x, y, object.position.z * pose.k);
  object.quaternion.premultiply(new Quaternion().setFromAxisAngle(FORWARD, pose.angle * RADIANS_PER_DEGREE));
  object.scale.multiplyScalar(pose.k);
}

const FORWARD = new Vector3(0, 0, 1);

function ownLetter(object: Object3D): Letter {
  const own = new Map<Material, Material>();
  const ownOf = (material: Material): Material => {
    const made = own.get(material) ?? material.clone();
    own.set(material, made);
    return made;
  };
  object.traverse((part) => {
    if (isDrawn(part)) part.material = Array.isArray(part.material) ? part.material.map(ownOf) : ownOf(part.material);
  });
  return { object, materials: [...own.values()] };
}
