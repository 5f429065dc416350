/*
 * Measures a full report on a generated model whose one node slides for ten seconds, so the cost
 * of posing grows with the vertex count.
 */
import { glbReport } from './model-report.ts';
import { filledModel, tinyGlb } from './tiny-models.ts';

export const benchmarks = [
  {
    name: 'Models: the report of one that moves for ten seconds',
    sizes: [1000, 10_000],
    unit: 'vertices',
    // At the default 30 fps, ten seconds make 301 poses. Both sizes stay far below the limit on
    // placed vertices, so neither is sampled more coarsely.
    prepare(vertices: number) {
      const { json, bin } = filledModel(
        {
          corners: { data: Array.from({ length: 3 * vertices }, (_, at) => at % 7), type: 'VEC3' },
          times: { data: [0, 10] },
          places: { data: [0, 0, 0, 1, 1, 1], type: 'VEC3' },
        },
        {
          scenes: [{ nodes: [0] }],
          nodes: [{ mesh: 0 }],
          meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }],
          animations: [
            {
              samplers: [{ input: 'times', output: 'places' }],
              channels: [{ sampler: 0, target: { node: 0, path: 'translation' } }],
            },
          ],
        },
      );
      // Built here, outside the returned function.
      const file = tinyGlb(json, bin!);
      return () => glbReport(file).actions;
    },
  },
];
