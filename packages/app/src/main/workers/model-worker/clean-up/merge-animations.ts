/** Brings Actions of other files into a model. Their nodes are known again by name. */
import { distinctNames } from '@velmora/core/media/models/part-names';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Accessor, Animation, Document, Node } from '@gltf-transform/core';
import type { WantedAction } from '../clean-up-request.ts';
import { openDocument, writtenDocument } from './document-io.ts';

export async function mergeAnimations(glb: Uint8Array, sources: readonly Uint8Array[]): Promise<Uint8Array> {
  const document = await openDocument(glb);
  const nodes = new Map(
    document
      .getRoot()
      .listNodes()
      .map((node) => [node.getName(), node]),
  );
  nameAnimations(document);
  for (const source of sources) {
    const other = await openDocument(source);
    for (const animation of nameAnimations(other)) copyAnimation(document, nodes, animation);
  }
  return writtenDocument(document);
}

/** The model with its first Action alone, which gets the name. Nothing when it has none. */
export async function namedAction(glb: Uint8Array, name: string): Promise<Uint8Array | undefined> {
  const document = await openDocument(glb);
  const [first, ...others] = document.getRoot().listAnimations();
  if (!first) return undefined;
  first.setName(name);
  others.forEach(removeAnimation);
  return writtenDocument(document);
}

/**
 * The Actions of a file under the names by which they were asked for, and the names of those that repeat. A service may
 * write the name between others; where it doesn't, the order tells which is which.
 */
export async function wantedActions(
  glb: Uint8Array,
  wanted: readonly WantedAction[],
): Promise<{ readonly glb: Uint8Array; readonly loop: readonly string[] }> {
  const document = await openDocument(glb);
  const animations = nameAnimations(document);
  const isNamed = (animation: Animation, { name }: WantedAction) =>
    name !== undefined && plain(animation.getName()).includes(plain(name));
  const byName = wanted.map((action) => animations.find((animation) => isNamed(animation, action)));
  const isClear = !byName.includes(undefined) && new Set(byName).size === wanted.length;
  const found = isClear ? byName : animations.length === wanted.length ? animations : [];
  for (const [index, animation] of found.entries()) animation!.setName(wanted[index]!.name ?? animation!.getName());
  nameAnimations(document); // two may have come to the same name
  const loop = found.filter((_, index) => wanted[index]!.loop).map((animation) => animation!.getName());
  return { glb: await writtenDocument(document), loop };
}

const plain = (name: string): string => name.toLowerCase().replaceAll(/[^\p{L}\p{N}]/gu, '');

function removeAnimation(animation: Animation): void {
  for (const part of [...animation.listChannels(), ...animation.listSamplers(), animation]) part.dispose();
}

/** By the names under which slides know them. */
function nameAnimations(document: Document): readonly Animation[] {
  const animations = document.getRoot().listAnimations();
  const own = animations.map((animation) => ({ name: animation.getName() }));
  const names = distinctNames(own, (index) => `Animation ${index + 1}`, 'all');
  return animations.map((animation, index) => animation.setName(names[index]!));
}

/** An earlier Action of the same name goes. */
function copyAnimation(document: Document, nodes: ReadonlyMap<string, Node>, animation: Animation): void {
  const root = document.getRoot();
  const name = animation.getName();
  root
    .listAnimations()
    .filter((each) => each.getName() === name)
    .forEach(removeAnimation);
  const buffer = root.listBuffers()[0] ?? document.createBuffer();
  const copies = new Map<Accessor, Accessor>();
  const copied = (keys: Accessor): Accessor => {
    const known = copies.get(keys);
    if (known) return known;
    const copy = document.createAccessor(keys.getName()).setType(keys.getType()).setArray(keys.getArray()!.slice());
    copies.set(keys, copy.setNormalized(keys.getNormalized()).setBuffer(buffer));
    return copy;
  };
  const copy = document.createAnimation(name).setExtras(animation.getExtras());
  for (const channel of animation.listChannels()) {
    const moved = channel.getTargetNode()!.getName();
    const node = nodes.get(moved);
    if (!node) throw new AuthorError(`The model has no node named ${moved}, which ${name} moves`);
    const keys = channel.getSampler()!;
    const sampler = document.createAnimationSampler().setInterpolation(keys.getInterpolation());
    sampler.setInput(copied(keys.getInput()!)).setOutput(copied(keys.getOutput()!));
    const target = document.createAnimationChannel().setTargetNode(node).setTargetPath(channel.getTargetPath()!);
    copy.addSampler(sampler).addChannel(target.setSampler(sampler));
  }
}
