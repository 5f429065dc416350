/** A node that two slides share, on its way from how it leaves one to how it arrives on the other. */
import { composeMatrix4, decomposeMatrix4, type Matrix4 } from '@velmora/core/base/numbers/matrices';
import { slerpQuaternion, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import { lerp } from '@velmora/core/base/numbers/rounding';
import type { NodeOfType, PageNode } from './page-frame.ts';

type Model = NodeOfType<'model'>;
type Text = NodeOfType<'text-model'>;
type Floor = NodeOfType<'floor'>;

/** @param part 0 as it leaves, 1 as it arrives */
export function blendNode(leaving: PageNode | undefined, arriving: PageNode, part: number): PageNode {
  if (!leaving || part >= 1) return arriving;
  // Whatever isn't blended below, the type included, switches at half way.
  const base = withPose(part < 0.5 ? leaving : arriving, arriving);
  if (part <= 0) return base;
  const opacity = lerp(leaving.opacity, arriving.opacity, part);
  if (leaving.type === 'model' && arriving.type === 'model') {
    return { ...(base as Model), opacity, ...blendModel(leaving, arriving, part) };
  }
  if (leaving.type === 'text-model' && arriving.type === 'text-model') {
    // The base's motion is dropped because blendText sets the leaving one's itself. Past half way
    // the base is the arriving text, whose motion would otherwise slip in when the leaving text
    // has none.
    const { motion: _motion, ...text } = base as Text;
    return { ...text, opacity, ...blendText(leaving, arriving, part) };
  }
  // Nodes of differing or other types keep the nearer one's shape and place; their opacity alone
  // is blended.
  return { ...base, opacity };
}

/** Floors and shadow catchers of the same name become one another. */
export function blendCatcher(leaving: PageNode, arriving: PageNode, part: number): PageNode {
  if (part <= 0) return leaving;
  if (part >= 1) return arriving;
  const nearer = part < 0.5 ? leaving : arriving;
  const opacity = lerp(leaving.opacity, arriving.opacity, part);
  if (leaving.type === 'floor' && arriving.type === 'floor') {
    const height = lerp(leaving.height, arriving.height, part);
    return { ...(nearer as Floor), opacity, height, reflection: blendReflection(leaving, arriving, part) };
  }
  if (leaving.type === 'shadow-catcher' && arriving.type === 'shadow-catcher') {
    const plane = blendMatrix(leaving.plane, arriving.plane, part);
    return { ...(nearer as NodeOfType<'shadow-catcher'>), opacity, plane };
  }
  // A floor and a shadow catcher have no shape in common, so one replaces the other at half way,
  // with its own opacity.
  return nearer;
}

function blendMatrix(from: Matrix4, to: Matrix4, part: number): Matrix4 {
  // Blended in parts because a mean of whole matrices would distort: half way through a half turn
  // it collapses, while slerp gives a quarter turn.
  const [a, b] = [decomposeMatrix4(from), decomposeMatrix4(to)];
  const between = (first: Vector3, second: Vector3): Vector3 => [
    lerp(first[0], second[0], part),
    lerp(first[1], second[1], part),
    lerp(first[2], second[2], part),
  ];
  return composeMatrix4(
    between(a.translation, b.translation),
    slerpQuaternion(a.rotation, b.rotation, part),
    between(a.scale, b.scale),
  );
}

/** What moves by itself goes on as it will on the slide that arrives. */
function withPose(node: PageNode, arriving: PageNode): PageNode {
  if (!('pose' in node) && !('pose' in arriving)) return node;
  // Dropped from the leaving node even if the arriving one has none, so no pose of the slide left
  // behind lives on.
  const { pose: _pose, ...base } = node as Model;
  const pose = 'pose' in arriving ? arriving.pose : undefined;
  return { ...base, ...(pose && { pose }) };
}

function blendModel(leaving: Model, arriving: Model, part: number): Pick<Model, 'world' | 'nodeAims'> {
  const world = blendMatrix(leaving.world, arriving.world, part);
  const [from = [], to = []] = [leaving.nodeAims, arriving.nodeAims];
  // Aims are paired by position, so count, order, node and axis must all agree. Otherwise the
  // nearer list is taken whole, switching at the same half as the base in blendNode.
  const isSame = from.length === to.length && from.every(({ node, axis }, at) => isAim(to[at], node, axis));
  const nearer = part < 0.5 ? leaving.nodeAims : arriving.nodeAims;
  if (!isSame) return { world, ...(nearer && { nodeAims: nearer }) };
  const nodeAims = from.map((aim, at) => ({
    ...aim,
    strength: lerp(aim.strength, to[at]!.strength, part),
    target: {
      x: lerp(aim.target.x, to[at]!.target.x, part),
      y: lerp(aim.target.y, to[at]!.target.y, part),
      z: lerp(aim.target.z, to[at]!.target.z, part),
    },
  }));
  return { world, ...(nodeAims.length > 0 && { nodeAims }) };
}

function isAim(aim: NonNullable<Model['nodeAims']>[number] | undefined, node: number, axis: string): boolean {
  return aim?.node === node && aim.axis === axis;
}

function blendText(leaving: Text, arriving: Text, part: number): Partial<Text> {
  const between = (read: (text: Text) => number) => lerp(read(leaving), read(arriving), part);
  // No blur counts as 0: from 4 to none, a part of 0.25 gives 3.
  const blur = between((text) => text.blur ?? 0);
  const tilt = blendTilt(leaving, arriving, part);
  // The leaving motion stays in place throughout, and crossing carries the arriving one along with
  // the part. If neither text moves, both are left out.
  return {
    size: between(({ size }) => size),
    rotation: between(({ rotation }) => rotation),
    z: between(({ z }) => z),
    frame: {
      x: between(({ frame }) => frame.x),
      y: between(({ frame }) => frame.y),
      width: between(({ frame }) => frame.width),
      height: between(({ frame }) => frame.height),
    },
    scale: { x: between(({ scale }) => scale.x), y: between(({ scale }) => scale.y) },
    ...(blur > 0 && { blur }),
    ...(tilt && { tilt }),
    ...(leaving.motion && { motion: leaving.motion }),
    ...((leaving.motion || arriving.motion) && {
      crossing: { ...(arriving.motion && { motion: arriving.motion }), part },
    }),
  };
}

/** A text that isn't tilted lies flat about the other one's point. */
function blendTilt({ tilt: from }: Text, { tilt: to }: Text, part: number): Text['tilt'] {
  if (!from && !to) return undefined;
  // One of the two exists here, so the other can borrow its point. From no tilt to 30, the middle
  // is 15 about an unmoved point.
  const [a, b] = [from ?? { x: 0, y: 0, about: to!.about }, to ?? { x: 0, y: 0, about: from!.about }];
  return {
    x: lerp(a.x, b.x, part),
    y: lerp(a.y, b.y, part),
    about: { x: lerp(a.about.x, b.about.x, part), y: lerp(a.about.y, b.about.y, part) },
  };
}

/**
 * Blended roughness also steers the size of the picture in reflectionSize: from 0 to 0.4 it
 * reaches 0.1 at a part of 0.25, and from there on half the side is drawn.
 */
function blendReflection({ reflection: from }: Floor, { reflection: to }: Floor, part: number): Floor['reflection'] {
  return {
    strength: lerp(from.strength, to.strength, part),
    roughness: lerp(from.roughness, to.roughness, part),
    reach: lerp(from.reach, to.reach, part),
  };
}
