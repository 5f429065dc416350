/** Who writes which kind of object. Texts aren't here: they have more to say than the others. */
import type { FlatNode, SceneNode } from '../scene/node-types.ts';
import { audioElement, iconElement } from './icons.ts';
import { lineElement } from './lines.ts';
import { imageElement, videoElement, webVideoElement } from './media.ts';
import { pathElement } from './paths.ts';
import { shapeElement } from './shapes.ts';
import { tableElement } from './tables.ts';
import type { ElementResult, KindWriter, ObjectDrawing } from './types.ts';

type Kind = Exclude<FlatNode['type'], 'text'>;
type WriterTable = { readonly [Type in Kind]: KindWriter<Extract<SceneNode, { readonly type: Type }>> };

const WRITERS: WriterTable = {
  shape: shapeElement,
  path: pathElement,
  line: lineElement,
  icon: iconElement,
  image: imageElement,
  video: videoElement,
  'web-video': webVideoElement,
  audio: audioElement,
  table: tableElement,
};

/** The element of an object that isn't a text. Objects of the 3D layer have none. */
export function kindElement(node: SceneNode, drawing: ObjectDrawing): ElementResult {
  const write = (WRITERS as Readonly<Record<string, KindWriter | undefined>>)[node.type];
  return write?.(node, drawing) ?? { element: undefined };
}
