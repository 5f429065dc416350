/**
 * Rigs often stand below a node that makes them smaller, since their maker counts in centimeters. Programs disagree about
 * what that does to a skin, so the scale goes into the rig itself.
 */
import type { Animation, AnimationChannel, Document, Node } from '@gltf-transform/core';
import { IDENTITY_MATRIX4 } from '@velmora/core/base/numbers/matrices';

const SAME = 1e-6;

/**
 * Takes an even scale out of a node above joints and multiplies it into all that it acted on: the
 * translations below, their keys in every Action, and the bind matrices. The four have to change
 * together, or the skin comes apart from its joints. With a scale of 0.01, a joint at 100 gets the
 * translation 1 and stands where it stood. Rotations stay, as an even scale doesn't affect them.
 */
export function bakeNodeScales(document: Document): string[] {
  const root = document.getRoot();
  const joints = new Set(root.listSkins().flatMap((skin) => skin.listJoints()));
  return root.listNodes().flatMap((node): string[] => {
    const [factor, ...others] = node.getScale();
    const isUniform = others.every((each) => Math.abs(each - factor) <= SAME);
    // A joint's own scale stays, and so does an uneven one, which can't be passed through the
    // rotations below as one factor.
    if (joints.has(node) || !isUniform || Math.abs(factor - 1) < SAME) return [];
    const below = nodesBelow(node);
    if (!Array.from(below).some((each) => joints.has(each)) || wouldGrow(document, node, below)) return [];
    for (const each of below) each.setTranslation(scaled(each.getTranslation(), factor));
    for (const animation of root.listAnimations()) scaleMoves(animation, below, factor);
    scaleBinds(document, below, factor);
    node.setScale([1, 1, 1]);
    const name = node.getName() || 'a node';
    const times = Number(factor.toPrecision(3));
    return [`Baked ${name}'s ×${times} scale into the ${below.size} nodes below it and the skin`];
  });
}

function nodesBelow(node: Node): Set<Node> {
  const below = new Set<Node>();
  node.traverse((each) => void below.add(each));
  // Its own translation isn't under its own scale, so it must not be multiplied.
  below.delete(node); // it begins with itself
  return below;
}

/** A mesh without a skin takes its size from the nodes above it, and an Action may change the scale itself. */
function wouldGrow(document: Document, node: Node, below: ReadonlySet<Node>): boolean {
  // A skinned mesh is no obstacle: it follows its joints and not the node that holds it.
  if ([node, ...below].some((each) => each.getMesh() && !each.getSkin())) return true;
  const channels = document
    .getRoot()
    .listAnimations()
    .flatMap((animation) => animation.listChannels());
  // Such keys would set the scale again after it was baked, and it would count twice.
  return channels.some((channel) => channel.getTargetNode() === node && channel.getTargetPath() === 'scale');
}

function scaleMoves(animation: Animation, nodes: ReadonlySet<Node>, factor: number): void {
  const isMove = (channel: AnimationChannel) =>
    channel.getTargetPath() === 'translation' && nodes.has(channel.getTargetNode()!);
  for (const channel of animation.listChannels().filter(isMove)) {
    const sampler = channel.getSampler();
    const keys = sampler?.getOutput();
    if (!sampler || !keys) continue;
    // Others may share the keys, or the whole sampler.
    const own = sampler
      .clone()
      .setOutput(keys.clone().setArray(Float32Array.from(keys.getArray()!, (value: number) => value * factor)));
    animation.addSampler(own);
    channel.setSampler(own);
  }
  // Runs after all channels have their new samplers. One that a rotation still uses, for example,
  // has a channel and stays.
  for (const sampler of animation.listSamplers()) {
    if (!animation.listChannels().some((channel) => channel.getSampler() === sampler)) sampler.dispose();
  }
}

function scaleBinds(document: Document, nodes: ReadonlySet<Node>, factor: number): void {
  for (const skin of document.getRoot().listSkins()) {
    const joints = skin.listJoints();
    if (!joints.some((joint) => nodes.has(joint))) continue;
    const binds = skin.getInverseBindMatrices();
    // A skin without matrices counts as having identities, which need the factor too. The values
    // are copied, since another skin may use the same accessor.
    const matrices = Float32Array.from(binds?.getArray() ?? joints.flatMap(() => IDENTITY_MATRIX4));
    for (const [index, joint] of joints.entries()) {
      if (!nodes.has(joint)) continue;
      // Matrices are stored by columns, so places 3, 7, 11 and 15 hold the bottom row, which must
      // stay 0, 0, 0, 1. The other twelve take over the factor that the joints' matrices lose:
      // with 0.01, an offset of 100 at place 12 becomes 1.
      for (let at = 16 * index; at < 16 * index + 16; at++) if (at % 4 !== 3) matrices[at]! *= factor;
    }
    const buffer = document.getRoot().listBuffers()[0] ?? document.createBuffer();
    // An old accessor that nothing else uses is dropped by writtenDocument.
    skin.setInverseBindMatrices(document.createAccessor().setType('MAT4').setArray(matrices).setBuffer(buffer));
  }
}

const scaled = ([x, y, z]: readonly [number, number, number], factor: number): [number, number, number] => [
  x * factor,
  y * factor,
  z * factor,
];
