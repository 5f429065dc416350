/*
 * Dresses one glass model at several sizes and reads its attenuation distance after each. The
 * distance has to grow with the model, since the file gives it in its own units.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import type { MeshPhysicalMaterial } from 'three';
import { expect, onTestFinished, test } from 'vitest';
import { boxFile, madeModel } from '../made-frames.ts';
import { ModelFiles } from './model-files.ts';
import { dressModel, makePlacedModel } from './placed-model.ts';

test('light gets as deep into a large glass as into a small one', async () => {
  const files = new ModelFiles({ anisotropy: () => 1 });
  onTestFinished(() => files.release());
  const volume = { attenuationDistance: 0.5, attenuationColor: [1, 0, 0], thicknessFactor: 1 };
  const extensions = { KHR_materials_transmission: { transmissionFactor: 1 }, KHR_materials_volume: volume };
  const node = madeModel(boxFile({ material: { extensions } }));
  const model = makePlacedModel(await files.load(node.file));
  // Going back to 100 shows that each size is applied to the file's 0.5 and not to the last
  // result: 0.5 × 100 = 50, then 100, then 50 again.
  const distances = [100, 200, 100].map((size) => {
    dressModel(model, node, composeMatrix4([0, 0, 0], [0, 0, 0, 1], [size, size, size]));
    return (model.materials[0] as MeshPhysicalMaterial).attenuationDistance;
  });
  for (const [index, distance] of [50, 100, 50].entries()) expect(distances[index]).toBeCloseTo(distance, 6);
});
