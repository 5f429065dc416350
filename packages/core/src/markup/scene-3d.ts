/**
 * The 3D layer of a slide: one canvas behind its objects, and everything that its painter needs to know, as JSON on
 * the canvas.
 */
import { preparedResourceKey, type ResourceReference } from '../base/names/resource-keys.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import type { FloorNode, ModelNode, SceneNode, ShadowCatcherNode } from '../scene/node-types.ts';
import type { SlideScene } from '../scene/types.ts';
import type { NodeContext, SceneMarkupOptions } from './types.ts';
import { SCENE_3D_CLASS, SCENE_3D_FRAME_ATTRIBUTE } from './vocabulary.ts';
import { element, type MarkupElement } from './write.ts';

type Drawn<Node, Field extends keyof Node> = Pick<Node, Extract<Field, keyof Node>>;

export type Scene3dNode =
  | Drawn<ShadowCatcherNode, 'type' | 'id' | 'plane' | 'parentFrame' | 'shadowColor' | 'opacity'>
  | Drawn<FloorNode, 'type' | 'id' | 'height' | 'shadowColor' | 'opacity' | 'reflection'>
  | (Drawn<
      ModelNode,
      'type' | 'id' | 'colors' | 'pose' | 'opacity' | 'world' | 'parentFrame' | 'parented' | 'castShadow' | 'nodeAims'
    > & { readonly file: { readonly path: string; readonly url: string } });

export interface Scene3dFrame extends Pick<
  SlideScene,
  'width' | 'height' | 'unitScale' | 'camera' | 'lights' | 'world'
> {
  readonly nodes: readonly Scene3dNode[];
}

/** Gives the address that a model's file is loaded from; nothing while it isn't ready. */
export type ModelResolver = (file: ResourceReference) => string | undefined;

export function modelResolver({ resources }: Pick<SceneMarkupOptions, 'resources'>): ModelResolver {
  return (file) => ownEntry(resources.records, preparedResourceKey(file, 'model'))?.url;
}

/** What the 3D layer draws; null when that is nothing. */
export function scene3dFrame(scene: SlideScene, resolve: ModelResolver): Scene3dFrame | null {
  const nodes = scene.nodes.flatMap((node) => scene3dNode(node, resolve) ?? []);
  if (nodes.length === 0) return null;
  const { width, height, unitScale, camera, lights, world } = scene;
  return { width, height, unitScale, camera, lights, world, nodes };
}

export function scene3dNode(node: SceneNode, resolve: ModelResolver): Scene3dNode | null {
  if (!node.visible) return null;
  const { id, opacity } = node;
  switch (node.type) {
    case 'shadow-catcher': {
      const { type, plane, parentFrame, shadowColor } = node;
      return { type, id, plane, ...(parentFrame && { parentFrame }), shadowColor, opacity };
    }
    case 'floor': {
      const { type, height, shadowColor, reflection } = node;
      return { type, id, height, shadowColor, opacity, reflection };
    }
    case 'model': {
      const { type, file, colors, pose, world, parentFrame, parented, castShadow, nodeAims } = node;
      const url = resolve(file.url);
      if (url === undefined) return null;
      return {
        type,
        id,
        file: { path: file.path, url },
        colors,
        ...(pose && { pose }),
        opacity,
        world,
        ...(parentFrame && { parentFrame }),
        ...(parented && { parented }),
        castShadow,
        ...(nodeAims && { nodeAims }),
      };
    }
    default:
      return null;
  }
}

/** The canvas, when there is something to draw on it. Models that are missing are told. */
export function scene3dCanvas(scene: SlideScene, { options, issues }: NodeContext): MarkupElement | undefined {
  const { records } = options.resources;
  for (const node of scene.nodes) {
    if (node.type !== 'model' || !node.visible) continue;
    const record = ownEntry(records, preparedResourceKey(node.file.url, 'model'));
    if (record?.status === 'available' || record?.status === 'arriving') continue;
    issues.push({ code: 'missing-media', file: node.file.path, objectId: node.id });
  }
  const frame = scene3dFrame(scene, modelResolver(options));
  if (!frame) return undefined;
  return element('canvas', {
    class: SCENE_3D_CLASS,
    [SCENE_3D_FRAME_ATTRIBUTE]: options.scene3dMount ? undefined : JSON.stringify(frame),
    'aria-hidden': 'true',
  });
}
