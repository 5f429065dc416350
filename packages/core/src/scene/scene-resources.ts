/** The files that a scene shows or plays. Whoever reads files and whoever draws them take the same list. */
import { Carried } from '../base/caches/carried.ts';
import type { ResourceKind, ResourceReference } from '../base/names/resource-keys.ts';
import type { SceneNode } from './node-types.ts';
import type { SlideScene } from './types.ts';

/** One use of a file. Files that are used twice come twice. */
export interface SceneResourceUse {
  readonly reference: ResourceReference;
  readonly kind: Exclude<ResourceKind, 'font'>;
  /** The key that names the file. */
  readonly property: 'background.image.file' | 'file' | 'poster' | 'model.file';
  /** The object that uses it, as the slide's files know it; absent for the background. */
  readonly objectId?: string;
}

type NodeUse = Omit<SceneResourceUse, 'objectId'>;

type Shown = Pick<SlideScene, 'background' | 'nodes'>;

const known = new Carried<Shown, readonly SceneResourceUse[]>();

/** Gathered once: every edit asks for the files of all slides. */
export function sceneResources(scene: Shown): readonly SceneResourceUse[] {
  let uses = known.get(scene);
  if (!uses) known.set(scene, (uses = usesOf(scene)));
  return uses;
}

function usesOf({ background, nodes }: Shown): SceneResourceUse[] {
  const uses = nodes.flatMap(nodeResources);
  if (!background.image) return uses;
  return [{ reference: background.image.target, kind: 'image', property: 'background.image.file' }, ...uses];
}

export function nodeResources(node: SceneNode): SceneResourceUse[] {
  const objectId = node.original ?? node.id;
  return nodeUses(node).map((use) => ({ ...use, objectId }));
}

function nodeUses(node: SceneNode): NodeUse[] {
  switch (node.type) {
    case 'image':
      return node.target ? [{ reference: node.target, kind: 'image', property: 'file' }] : [];
    case 'web-video':
      return posterUse(node.poster);
    case 'audio':
      return [{ reference: node.target, kind: 'audio', property: 'file' }];
    case 'video': {
      const movie: NodeUse[] = node.target ? [{ reference: node.target, kind: 'video', property: 'file' }] : [];
      return [...movie, ...posterUse(node.poster)];
    }
    case 'model':
      return [{ reference: node.file.url, kind: 'model', property: 'file' }];
    case 'text':
      return node.model?.file ? [{ reference: node.model.file.url, kind: 'model', property: 'model.file' }] : [];
    default:
      return [];
  }
}

function posterUse(poster: ResourceReference | undefined): NodeUse[] {
  return poster ? [{ reference: poster, kind: 'poster', property: 'poster' }] : [];
}
