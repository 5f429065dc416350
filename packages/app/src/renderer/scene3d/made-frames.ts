/** For tests: models of a few triangles, frames that show them, and the pixels that come out. */
import type { Scene3dFrame } from '@velmora/core/markup/scene-3d';
import { filledModel, tinyGlb } from '@velmora/core/media/models/tiny-models';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import type { LightRecord } from '@velmora/core/scene/types';
import { pageFrame, type NodeOfType, type PageFrame } from './frame/page-frame.ts';
import type { Scene3dRenderer } from './renderer.ts';

export interface MadeBox {
  /** Of its material: its base colour and how it shines. */
  readonly material?: object;
  /** Whatever else the file holds, such as nodes in place of the only one, and the numbers that it speaks of. */
  readonly rest?: object;
  readonly values?: Parameters<typeof filledModel>[0];
}

/** The file of a box with sides of one meter around the origin. */
export function boxFile({ material, rest, values }: MadeBox = {}): Blob {
  const faces = [0, 1, 2].flatMap((axis) => [-1, 1].map((side) => ({ axis, side })));
  const turned = (axis: number, [a, b, c]: readonly number[]) => [b!, c!, a!, b!, c!].slice(2 - axis, 5 - axis);
  const corners = faces.flatMap(({ axis, side }) => {
    const round = [
      [-1, -1],
      [side, -side],
      [1, 1],
      [-side, side],
    ];
    return round.map(([u, v]) => turned(axis, [side, u!, v!]).map((at) => at / 2));
  });
  const normals = faces.flatMap(({ axis, side }) => Array.from({ length: 4 }, () => turned(axis, [side, 0, 0])));
  const { json, bin } = filledModel(
    {
      corners: { type: 'VEC3', data: corners.flat(), min: [-0.5, -0.5, -0.5], max: [0.5, 0.5, 0.5] },
      normals: { type: 'VEC3', data: normals.flat() },
      triangles: { data: new Uint8Array(faces.flatMap((_, face) => [0, 1, 2, 0, 2, 3].map((at) => 4 * face + at))) },
      ...values,
    },
    {
      materials: [{ pbrMetallicRoughness: { metallicFactor: 0, roughnessFactor: 1 }, ...material }],
      meshes: [
        {
          primitives: [{ attributes: { POSITION: 'corners', NORMAL: 'normals' }, indices: 'triangles', material: 0 }],
        },
      ],
      nodes: [{ mesh: 0 }],
      scenes: [{ nodes: [0] }],
      ...rest,
    },
  );
  return new Blob([tinyGlb(json, bin!) as Uint8Array<ArrayBuffer>]);
}

const SIZE = { width: 480, height: 270 };

/** A model in the middle of the slide, a hundred pixels for a meter. */
export function madeModel(file: Blob, changes: Partial<NodeOfType<'model'>> = {}): NodeOfType<'model'> {
  return {
    type: 'model',
    id: 'model',
    file: { path: 'media/model.glb', url: URL.createObjectURL(file) },
    world: [100, 0, 0, 0, 0, 100, 0, 0, 0, 0, 100, 0, SIZE.width / 2, SIZE.height / 2, 0, 1],
    colors: {},
    opacity: 1,
    castShadow: true,
    ...changes,
  };
}

/** A text with a frame as large as the slide, in letters of a hundred pixels. */
export function madeLetters(changes: Partial<NodeOfType<'text-model'>> = {}): NodeOfType<'text-model'> {
  return {
    type: 'text-model',
    id: 'word',
    frame: { x: 0, y: 0, ...SIZE },
    size: 100,
    rotation: 0,
    scale: { x: 1, y: 1 },
    z: 0,
    colors: {},
    opacity: 1,
    castShadow: true,
    ...changes,
  };
}

/** Shines straight at the slide. */
export function madeLight(changes: Partial<LightRecord> = {}): LightRecord {
  const middle = { x: SIZE.width / 2, y: SIZE.height / 2 };
  return {
    id: 'light',
    lightType: 'directional',
    color: '#FFFFFF',
    intensity: 1,
    position: { ...middle, z: 1000 },
    target: { ...middle, z: 0 },
    castShadow: false,
    radius: 0,
    ...changes,
  };
}

/** The frame as markup holds it. */
export function madeScene3d(nodes: Scene3dFrame['nodes'], changes: Partial<Scene3dFrame> = {}): Scene3dFrame {
  return {
    ...SIZE,
    unitScale: 0.01,
    camera: resolveSlideCamera(SIZE),
    lights: [madeLight()],
    world: { intensity: 0 },
    nodes,
    ...changes,
  };
}

export function madeFrame(nodes: Scene3dFrame['nodes'], changes: Partial<Scene3dFrame> = {}): PageFrame {
  return pageFrame(madeScene3d(nodes, changes));
}

export interface Pixels {
  /** Red, green, blue and alpha of the pixel, from 0 to 255, counted from the upper left corner. */
  (x: number, y: number): readonly number[];
}

/** Draws the frame once all of it is ready. */
export async function drawnPixels(renderer: Scene3dRenderer, frame: PageFrame): Promise<Pixels> {
  await renderer.prepare(frame);
  renderer.draw(frame);
  return pixelsOf(renderer.canvas);
}

export function pixelsOf(picture: HTMLCanvasElement | HTMLImageElement): Pixels {
  const canvas = new OffscreenCanvas(picture.width, picture.height);
  const context = canvas.getContext('2d')!;
  context.drawImage(picture, 0, 0);
  return (x, y) => [...context.getImageData(x, y, 1, 1).data];
}
