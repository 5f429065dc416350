/** The 3D objects of a slide, which PowerPoint gets as one picture. */
import { preparedResourceKey } from '@velmora/core/base/names/resource-keys';
import { text } from '@velmora/core/interface/text/current-text';
import { drawsTextModel, scene3dNode } from '@velmora/core/markup/scene-3d';
import { paintedScene, standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { SceneNode } from '@velmora/core/scene/node-types';
import { SCENE3D_POSTER_NAME } from '../element-names.ts';
import type { SlideContext } from '../export-context.ts';
import { addPicture } from './picture-element.ts';
import { pictureRecord } from './picture-records.ts';
import { packed } from './read-resource.ts';

/** The texts whose letters the layer shows. */
export function modeledTexts(nodes: readonly SceneNode[], { deck }: Pick<SlideContext, 'deck'>): ReadonlySet<string> {
  const there = new Map(deck.join.dependencies.records.map(({ key, status }) => [key, status === 'available']));
  const shown = nodes.filter(standsInScene3dLayer).flatMap((node) => {
    return scene3dNode(node, (file) => (there.get(preparedResourceKey(file, 'model')) ? file.path : undefined)) ?? [];
  });
  return new Set(shown.filter(drawsTextModel).map(({ id }) => id));
}

/** Where none can be painted, the slide goes without them. */
export async function addScene3dLayer(slide: SlideContext): Promise<void> {
  slide.warn(text.pptx.objects3d);
  const scene = paintedScene(slide.joined.finalScene);
  const painted = await slide.deck.paint?.(slide.joined, scene, scene.nodes.filter(standsInScene3dLayer));
  if (!painted) return;
  addPicture(slide, SCENE3D_POSTER_NAME, { file: packed(painted.png, 'image/png') }, { frame: painted.frame });
  slide.pictures.set(SCENE3D_POSTER_NAME, pictureRecord(painted.frame, undefined, {}));
}
