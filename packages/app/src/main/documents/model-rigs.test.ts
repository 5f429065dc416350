/*
 * Takes one `ModelRigs` through successive drawings. Their order matters, since each works on what
 * the earlier ones left.
 */
import { expect, test } from 'vitest';
import { renderFileReference } from '@velmora/core/base/names/resource-keys';
import { glbRig } from '@velmora/core/media/models/model-rig';
import { filledModel } from '@velmora/core/media/models/tiny-models';
import type { ResourceRecord } from '@velmora/core/render/files';
import { ModelRigs } from './model-rigs.ts';

const rig = glbRig(filledModel({}, {}));
const [man, tree] = [renderFileReference('presentation', 'media/man.glb'), renderFileReference('theme', 'tree.glb')];
const record = (reference: typeof man, more: object = { rig }) => {
  return { kind: 'model', reference, ...more } as unknown as ResourceRecord;
};

test('the rigs of models are known for as long as the presentation or its theme uses them', () => {
  let files = ['media/man.glb'];
  const rigs = new ModelRigs({ root: () => '/deck', themeRoot: () => '/deck/themes/a', files: () => files });
  const roots = { presentationRoot: '/deck', themeRoot: '/deck/themes/a' };
  expect(rigs.isArriving(man)).toBe(true);
  rigs.take({ ...roots, records: [record(man), record(tree)] });
  // `tree.glb` was stored below `/deck/themes/a`, so asking below `/deck/themes/b` finds nothing.
  expect([rigs.rig(man), rigs.rig(tree), rigs.rig(tree, '/deck/themes/b')]).toEqual([rig, rig, undefined]);

  // The path stays in the map with an undefined rig, which tells an unreadable file from one not
  // read yet.
  rigs.take({ ...roots, records: [record(man, {})] });
  expect([rigs.rig(man), rigs.isArriving(man)]).toEqual([undefined, false]); // it can't be read any more
  rigs.take({ ...roots, records: [record(man)] });
  // The host's closure reads this variable anew, so the next `take` drops the man even without
  // records. The tree stays because its path lies below the theme root.
  files = [];
  rigs.take({ ...roots, records: [] });
  expect([rigs.rig(man), rigs.rig(tree)]).toEqual([undefined, rig]);
});
