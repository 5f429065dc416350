/**
 * Texts whose letters the 3D layer draws. Their words stay in the slide's markup, unseen, for whoever selects, follows
 * or reads them.
 */
import { textModelPlan, type TextModelPlan } from '../animation/text-motion/text-model-plan.ts';
import type { ResourceReference } from '../base/names/resource-keys.ts';
import { WHOLE_FLAT_SCALE } from '../objects/catalogue/spatial-values.ts';
import { hidesAll, wipeGeometry, type WipeGeometry } from '../objects/paint/wipe-geometry.ts';
import type { Point } from '../objects/records/property-values.ts';
import type { TextModelRecord, TextNode } from '../scene/node-types.ts';

/** Gives the address that a model's file is loaded from; nothing while it isn't ready. */
export type ModelResolver = (file: ResourceReference) => string | undefined;

export interface Scene3dText
  extends
    Pick<TextNode, 'id' | 'opacity' | 'frame' | 'rotation' | 'tilt' | 'blur'>,
    Pick<TextModelRecord, 'colors' | 'pose' | 'castShadow' | 'size' | 'linksAway'> {
  readonly type: 'text-model';
  /** Absent until the letters are made. */
  readonly file?: { readonly path: string; readonly url: string };
  readonly scale: Point;
  readonly z: number;
  readonly motion?: TextModelMotionRecord;
  readonly wipe?: WipeGeometry;
}

/** What of the text comes or goes by itself. */
export interface TextModelMotionRecord extends Pick<
  TextNode,
  'enter' | 'exit' | 'paragraphEnters' | 'paragraphsAhead'
> {
  readonly plan: TextModelPlan;
}

/** Nothing for a text that is drawn flat, or that its wipe hides. */
export function scene3dText(node: TextNode, resolve: ModelResolver): Scene3dText | null {
  const { id, model, opacity, frame, rotation, scale = WHOLE_FLAT_SCALE, z = 0, tilt, blur } = node;
  const wipe = node.wipe && wipeGeometry(node.wipe, frame);
  if (!model || (wipe && hidesAll(wipe))) return null;
  const { file, colors, pose, castShadow, size, linksAway } = model;
  const url = file && resolve(file.url);
  const motion = textModelMotion(node);
  return {
    type: 'text-model',
    id,
    ...(url !== undefined && { file: { path: file!.path, url } }),
    colors,
    ...(pose && { pose }),
    opacity,
    castShadow,
    size,
    frame,
    rotation,
    scale,
    z,
    ...(tilt && { tilt }),
    ...(linksAway && { linksAway }),
    ...(motion && { motion }),
    ...(wipe && { wipe }),
    ...(blur !== undefined && { blur }),
  };
}

/** Nothing while all of the text stands in place. */
function textModelMotion(node: TextNode): TextModelMotionRecord | undefined {
  const { content, fields, textPath, paragraphEnters = [], paragraphsAhead = [] } = node;
  const enter = node.enter && node.enter.progress < 1 ? node.enter : undefined;
  const exit = node.exit && node.exit.progress > 0 ? node.exit : undefined;
  if (!enter && !exit && paragraphEnters.length === 0 && paragraphsAhead.length === 0) return undefined;
  return {
    plan: textModelPlan(content, { fields, onPath: textPath !== undefined, enter, exit }),
    ...(enter && { enter }),
    ...(exit && { exit }),
    ...(paragraphEnters.length > 0 && { paragraphEnters }),
    ...(paragraphsAhead.length > 0 && { paragraphsAhead }),
  };
}
