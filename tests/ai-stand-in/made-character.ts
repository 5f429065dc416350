/**
 * A character as a service for models makes it: a post of two meters whose skin follows one joint, with an Action that
 * lifts and turns it. The two halves of its picture touch.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { filledModel, tinyGlb } from '@velmora/core/media/models/tiny-models';

export interface MadeCharacter {
  /** Of the node above the skeleton. */
  readonly scale?: readonly number[];
  /** How high it is at 0, 1 and 2 seconds. */
  readonly lift?: readonly number[];
  readonly action?: string;
  readonly joint?: string;
  readonly hasPicture?: boolean;
}

const PICTURE = resolve(import.meta.dirname, '../../fixtures/gallery/media/window.jpg');

export function madeCharacter({
  scale = [1, 1, 1],
  lift = [0, 0, 0],
  action = 'Armature|clip',
  joint = 'Hips',
  hasPicture = false,
}: MadeCharacter = {}): Uint8Array {
  const one = scale[0]!;
  const picture = hasPicture ? new Uint8Array(readFileSync(PICTURE)) : undefined;
  const { json, bin } = filledModel(
    {
      corners: {
        data: [0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0, 0, 0, 2, 0, -1, 0, 0],
        type: 'VEC3',
        min: [-1, 0, 0],
        max: [1, 2, 0],
      },
      slots: { data: new Uint8Array(24), type: 'VEC4' },
      shares: { data: Array.from({ length: 6 }, () => [1, 0, 0, 0]).flat(), type: 'VEC4' },
      places: { data: [0.5, 0.5, 0.75, 0.5, 0.5, 0.25, 0.5, 0.3, 0.5, 0.4, 0.25, 0.3], type: 'VEC2' },
      binds: { data: [1 / one, 0, 0, 0, 0, 1 / one, 0, 0, 0, 0, 1 / one, 0, 0, 0, 0, 1], type: 'MAT4' },
      times: { data: [0, 1, 2], min: [0], max: [2] },
      moves: { data: lift.flatMap((y) => [0, y / one, 0]), type: 'VEC3' },
      turns: { data: [0, 0, 0, 1, 0, 0.6, 0, 0.8, 0, 0.1, 0, Math.sqrt(0.99)], type: 'VEC4' },
      ...(picture && { picture: { data: picture } }),
    },
    {
      scene: 0,
      scenes: [{ nodes: [0] }],
      nodes: [{ name: 'Armature', children: [1, 2], scale }, { name: joint }, { name: 'Body', mesh: 0, skin: 0 }],
      skins: [{ joints: [1], inverseBindMatrices: 'binds' }],
      meshes: [
        {
          primitives: [
            {
              attributes: { POSITION: 'corners', JOINTS_0: 'slots', WEIGHTS_0: 'shares', TEXCOORD_0: 'places' },
              ...(picture && { material: 0 }),
            },
          ],
        },
      ],
      // The picture's bytes have the last view, under the number of their accessor.
      ...(picture && {
        materials: [{ pbrMetallicRoughness: { baseColorTexture: { index: 0 } } }],
        textures: [{ source: 0 }],
        images: [{ bufferView: 'picture', mimeType: 'image/jpeg' }],
      }),
      animations: [
        {
          name: action,
          samplers: [
            { input: 'times', output: 'moves' },
            { input: 'times', output: 'turns' },
          ],
          channels: [
            { sampler: 0, target: { node: 1, path: 'translation' } },
            { sampler: 1, target: { node: 1, path: 'rotation' } },
          ],
        },
      ],
    },
  );
  return tinyGlb(json, bin!);
}
