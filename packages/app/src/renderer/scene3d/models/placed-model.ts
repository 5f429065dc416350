/** A model in its place on a slide, dressed as one object of the slide shows it. */
import { rigPose } from '@velmora/core/animation/space/rig-pose';
import { opaqueHexColor } from '@velmora/core/base/colors/colors';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import {
  Group,
  Matrix4 as LibraryMatrix,
  MeshPhysicalMaterial,
  Vector3,
  Vector4,
  type Color,
  type Material,
} from 'three';
import type { NodeOfType } from '../frame/page-frame.ts';
import type { DrawPart } from './draw-parts.ts';
import { isDrawn } from './drawn-objects.ts';
import { mayCastShadow } from './loader-plug-in.ts';
import { copyModel, type LetGo, type ModelCopy } from './model-copy.ts';
import type { LoadedModel } from './model-files.ts';
import { drawRepeatsAtOnce, type Repeats } from './repeats.ts';
import { TextLetters, wholeTextParts } from './text-letters.ts';
import { wipeMaterial } from './wiped-materials.ts';

export interface PlacedModel extends ModelCopy {
  readonly repeats?: Repeats;
  readonly letters?: TextLetters;
  readonly source: LoadedModel;
  /** Carries the model to its place. */
  readonly holder: Group;
}

/** What shows a model: an object that is one, or a text whose letters are. */
export type ModelledNode = NodeOfType<'model' | 'text-model'>;

export function makePlacedModel(source: LoadedModel): PlacedModel {
  const copy = copyModel(source);
  const holder = new Group();
  holder.matrixAutoUpdate = false;
  holder.add(copy.root);
  const letters = source.letters && new TextLetters(copy.nodes, source.letters);
  const repeats = letters ? undefined : drawRepeatsAtOnce(copy.root);
  const release = (letGo: LetGo): void => {
    repeats?.release();
    letters?.release(letGo);
    copy.release(letGo);
  };
  return { ...copy, source, holder, ...(repeats && { repeats }), ...(letters && { letters }), release };
}

/**
 * Poses, places and colours the model, and answers in which parts it is to be drawn.
 *
 * @param wipe how much of each of its points shows, as a plane in its own space
 */
export function dressModel(
  model: PlacedModel,
  node: ModelledNode,
  world: Matrix4,
  wipe?: readonly [number, number, number, number],
): readonly DrawPart[] {
  const { holder, root, source } = model;
  holder.matrix.fromArray(world);
  model.pose(rigPose(source.rig, node.pose, world, node.type === 'model' ? node.nodeAims : undefined).nodes);
  model.repeats?.refresh();
  const size = Math.cbrt(Math.abs(holder.matrix.determinant()));
  root.traverse((object) => {
    if (!isDrawn(object)) return;
    object.castShadow = node.castShadow && mayCastShadow(object);
    object.receiveShadow = true;
  });
  const plane = wipe && new Vector4(...wipe).applyMatrix4(new LibraryMatrix().copy(holder.matrix).invert().transpose());
  const parts = partsOf(model, node).map((part) => (plane ? { ...part, isWiped: true } : part));
  for (const part of parts) {
    for (const material of part.materials) {
      wipeMaterial(material, plane);
      dressMaterial(material, node.colors, part, size);
    }
  }
  return parts;
}

function partsOf({ holder, root, materials, source, letters }: PlacedModel, node: ModelledNode): readonly DrawPart[] {
  const whole: DrawPart = { holder, roots: [root], materials, opacity: node.opacity };
  if (node.type === 'model') return [whole];
  const text: DrawPart = node.blur ? { ...whole, blur: node.blur / node.size } : whole;
  if (letters) return letters.parts(text, node);
  return wholeTextParts(text, root, source.restBox().getCenter(new Vector3()), node);
}

/** What the material is by itself, before a slide fades it. */
interface OwnLook {
  readonly opacity: number;
  readonly transparent: boolean;
  /** How far light gets through it, in the units of its file. */
  readonly attenuationDistance?: number;
}

/**
 * A material called `color:accent` takes the accent colour of the slide's scheme.
 *
 * @param size of the model, in slide pixels for a unit of its file
 */
function dressMaterial(
  material: Material,
  colors: ModelledNode['colors'],
  { opacity, isWiped = false }: DrawPart,
  size: number,
): void {
  const role = /^color:(.+)$/.exec(material.name)?.[1];
  const color = role && ownEntry(colors, role);
  if (color && 'color' in material) (material.color as Color).set(opaqueHexColor(color));

  const own = (material.userData.own ??= lookOf(material)) as OwnLook;
  const isTransparent = own.transparent || opacity < 1 || isWiped;
  if (material.transparent !== isTransparent) material.needsUpdate = true;
  // What fades is drawn without its inside, so its far sides needn't come first.
  const forceSinglePass = !own.transparent;
  Object.assign(material, { opacity: own.opacity * opacity, transparent: isTransparent, forceSinglePass });
  if (own.attenuationDistance) Object.assign(material, { attenuationDistance: own.attenuationDistance * size });
}

function lookOf(material: Material): OwnLook {
  const { opacity, transparent } = material;
  const isGlass = material instanceof MeshPhysicalMaterial;
  return { opacity, transparent, ...(isGlass && { attenuationDistance: material.attenuationDistance }) };
}
