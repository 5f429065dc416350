/**
 * The 3D layer of a slide: one canvas over its flat objects, and everything that its painter needs to know, as JSON on
 * the canvas. A frame of a movie with motion blur has the layer several times, at moments close together.
 */
import { ownEntry, sameData } from '../base/data/plain-data.ts';
import { preparedResourceKey } from '../base/names/resource-keys.ts';
import { standsInScene3dLayer } from '../scene/built-scene.ts';
import type { FloorNode, ModelNode, SceneNode, ShadowCatcherNode } from '../scene/node-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { type ModelResolver, scene3dText, type Scene3dText } from './text-models.ts';
import type { MarkupIssue, SceneMarkupOptions, ShutterScene } from './types.ts';
import { SCENE_3D_CLASS, SCENE_3D_FRAME_ATTRIBUTE } from './vocabulary.ts';
import { element, type MarkupElement } from './write.ts';

/** The canvas among the parts of its slide. */
export const SCENE_3D_KEY = 'scene-3d';

type Drawn<Node, Field extends keyof Node> = Pick<Node, Extract<Field, keyof Node>>;

export type Scene3dNode =
  | Scene3dText
  | Drawn<ShadowCatcherNode, 'type' | 'id' | 'plane' | 'parentFrame' | 'shadowColor' | 'opacity'>
  | Drawn<FloorNode, 'type' | 'id' | 'height' | 'shadowColor' | 'opacity' | 'reflection'>
  | (Drawn<
      ModelNode,
      'type' | 'id' | 'colors' | 'pose' | 'opacity' | 'world' | 'parentFrame' | 'parented' | 'castShadow' | 'nodeAims'
    > & { readonly file: { readonly path: string; readonly url: string } });

/** The layer at one moment. */
export interface Scene3dView extends Pick<SlideScene, 'camera' | 'lights' | 'world'> {
  readonly nodes: readonly Scene3dNode[];
}

export interface Scene3dFrame extends Scene3dView, Pick<SlideScene, 'width' | 'height' | 'unitScale'> {
  /** While the shutter is open, when anything moves then. */
  readonly shutter?: readonly (Scene3dView & { readonly at: number })[];
}

function modelResolver({ resources }: Pick<SceneMarkupOptions, 'resources'>): ModelResolver {
  return (file) => ownEntry(resources.records, preparedResourceKey(file, 'model'))?.url;
}

/**
 * The layer as it stands, for pages that draw it themselves.
 *
 * @param shutter the slide while the shutter of its camera is open
 */
export function scene3dFrame(
  scene: SlideScene,
  resources: SceneMarkupOptions['resources'],
  shutter: readonly ShutterScene[] = [],
): Scene3dFrame {
  const resolve = modelResolver({ resources });
  const samples = shutter.map((sample) => ({ at: sample.at, ...scene3dView(sample.scene, resolve) }));
  return frameOf(scene, scene3dView(scene, resolve), samples);
}

function frameOf(
  { width, height, unitScale }: SlideScene,
  view: Scene3dView,
  samples: NonNullable<Scene3dFrame['shutter']>,
): Scene3dFrame {
  const moves = samples.some(({ at: _at, ...sample }) => !sameData(sample, view));
  return { width, height, unitScale, ...view, ...(moves && { shutter: samples }) };
}

function scene3dView({ camera, lights, world, nodes }: SlideScene, resolve: ModelResolver): Scene3dView {
  return { camera, lights, world, nodes: nodes.flatMap((node) => scene3dNode(node, resolve) ?? []) };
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
    case 'text':
      return scene3dText(node, resolve);
    default:
      return null;
  }
}

/** Whether the letters of a text are there to be drawn. */
export function drawsTextModel(node: Scene3dNode): boolean {
  return node.type === 'text-model' && node.file !== undefined;
}

export interface Scene3dLayer {
  readonly canvas?: MarkupElement;
  /** The texts whose letters it draws. */
  readonly modeled: ReadonlySet<string>;
}

const NO_LAYER: Scene3dLayer = { modeled: new Set() };

/** The layer, when the slide has one. Models that are missing are told. */
export function scene3dLayer(scene: SlideScene, options: SceneMarkupOptions, issues: MarkupIssue[]): Scene3dLayer {
  issues.push(...missingModels(scene, options));
  const { surface, print, shutter = [], scene3dMount, paintsScene3d } = options;
  const resolve = modelResolver(options);
  const view = scene3dView(scene, resolve);
  const samples =
    shutter.length > 1 && !scene3dMount
      ? shutter.map((sample) => ({ at: sample.at, ...scene3dView(sample.scene, resolve) }))
      : [];
  const views = [view, ...samples];
  const isAwaited = (surface === 'editor' || !print) && scene.nodes.some(standsInScene3dLayer);
  if (!isAwaited && views.every(({ nodes }) => nodes.length === 0)) return NO_LAYER;

  const frame = frameOf(scene, view, samples);
  const described = print ? modelDescriptions(scene) : '';
  const texts = paintsScene3d ? views.flatMap(({ nodes }) => nodes.filter(drawsTextModel)) : [];
  return {
    canvas: element('canvas', {
      class: SCENE_3D_CLASS,
      [SCENE_3D_FRAME_ATTRIBUTE]: scene3dMount ? undefined : JSON.stringify(frame),
      ...(described === '' ? { 'aria-hidden': 'true' } : { 'aria-label': described }),
    }),
    modeled: new Set(texts.map(({ id }) => id)),
  };
}

/** On paper the whole layer is one picture, which says what all its models are. */
function modelDescriptions({ nodes }: SlideScene): string {
  const isRead = (node: SceneNode): node is ModelNode => node.type === 'model' && node.visible && !node.decorative;
  const words = nodes.filter(isRead).map(({ alt }) => alt.trim());
  return words.filter((each) => each !== '').join('; ');
}

/** The letters of texts are made here, so nobody misses their files. */
function missingModels({ nodes }: SlideScene, { resources }: SceneMarkupOptions): MarkupIssue[] {
  return nodes.flatMap((node): MarkupIssue[] => {
    const file = node.type === 'model' ? node.file : node.type === 'text' ? node.model?.file : undefined;
    if (!file || !node.visible || file.url.scope === 'cache') return [];
    const record = ownEntry(resources.records, preparedResourceKey(file.url, 'model'));
    const isThere = record?.status === 'available' || record?.status === 'arriving';
    return isThere ? [] : [{ code: 'missing-media', file: file.path, objectId: node.id }];
  });
}
