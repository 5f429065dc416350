/** Questions about a scene that is built. */
import type { SceneNode } from './node-types.ts';
import type { SlideScene } from './types.ts';

/** The scene as it is painted: where groups change their size, they are painted once and scaled as pictures. */
export function paintedScene(scene: SlideScene): SlideScene {
  if (!scene.painted) return scene;
  const { painted, ghosts: _, ...rest } = scene;
  return { ...rest, ...painted };
}

/** Whether the 3D layer draws it. */
export function standsInScene3dLayer(node: SceneNode): boolean {
  switch (node.type) {
    case 'model':
    case 'shadow-catcher':
    case 'floor':
      return true;
    case 'text':
      return node.model !== undefined;
    default:
      return false;
  }
}
