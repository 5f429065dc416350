/*
 * Runs the single steps, groundModel and settleActions, and then the whole of cleanUpModel on
 * small models built in memory. The results are read back from their bytes, so what was written to
 * the file is tested and not only the document in memory. The messages in the list of changes are
 * compared too, mostly word for word, so a new wording there has to be made here as well. The last
 * test feeds the result of one request into the next, as a presentation's model gets further
 * Actions.
 */
import { expect, test } from 'vitest';
import { readGlb } from '@velmora/core/media/models/glb';
import { glbReport } from '@velmora/core/media/models/model-report';
import { glbRig } from '@velmora/core/media/models/model-rig';
import { glbPoseAt } from '@velmora/core/media/models/gltf-tracks';
import { glbVertexPoser } from '@velmora/core/media/models/posed-vertices';
import { filledModel, tinyGlb } from '@velmora/core/media/models/tiny-models';
import { madeCharacter } from '../../../../../../../tests/ai-stand-in/made-character.ts';
import type { CleanUpRequest } from '../clean-up-request.ts';
import { cleanUpModel } from './clean-up-model.ts';
import { groundModel } from './ground-model.ts';
import { settleActions } from './settle-actions.ts';

/**
 * The host refuses every call. Were a picture asked for, withMendedPictures would report the error
 * and keep the model unmended, so the tests of Actions would still get their result.
 */
const cleaned = (request: CleanUpRequest) =>
  cleanUpModel(request, () => Promise.reject(new Error('It has no pictures')));

/**
 * The order counts: Actions that are copied in come after those that the model had.
 */
const names = (glb: Uint8Array) => Object.keys(glbRig(readGlb(glb)).actions);

test('a model stands on the floor, and one that does stays the same', async () => {
  const floating = madeCharacter({ scale: [1, 1, 1] });
  expect(await groundModel(floating)).toEqual({ glb: floating, changes: [] });
  // A triangle whose lowest corner is at y = -0.25, below a node without a translation. Grounding
  // sets that node to 0 - (-0.25) = 0.25.
  const { json, bin } = filledModel(
    { corners: { data: [0, -0.25, 0, 1, 0, 0, 0, 1, 0], type: 'VEC3', min: [0, -0.25, 0], max: [1, 1, 0] } },
    {
      scenes: [{ nodes: [0] }],
      nodes: [{ mesh: 0 }],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }],
    },
  );
  const { glb, changes } = await groundModel(tinyGlb(json, bin!));
  expect(changes).toEqual(['Stood the model on y = 0: moved it up 0.250']);
  expect(glbVertexPoser(readGlb(glb)).lowest()).toBeCloseTo(0, 6);
});

test('a scale above the skeleton goes into the rig, which looks the same in every pose', async () => {
  const source = madeCharacter({ scale: [0.01, 0.01, 0.01], lift: [0, 0.5, 0] });
  const { glb, changes } = await settleActions(source);
  expect(changes[0]).toBe("Baked Armature's ×0.01 scale into the 2 nodes below it and the skin");
  const posed = (bytes: Uint8Array, time: number) => {
    const model = readGlb(bytes);
    const [action] = Object.values(glbRig(model).actions);
    return [...glbVertexPoser(model)(glbPoseAt(action!.channels, time))];
  };
  // Settling may also move the Action up or down, so the two rigs can differ by one height. It is
  // measured at the first vertex, whose y is at index 1, and added to each y below, where index %
  // 3 is 1. Any other difference comes from the baked scale.
  const offset = posed(glb, 0)[1]! - posed(source, 0)[1]!; // the planted foot
  for (const time of [0, 1, 2]) {
    const expected = posed(source, time).map((value, index) => value + (index % 3 === 1 ? offset : 0));
    for (const [index, value] of posed(glb, time).entries()) expect(value).toBeCloseTo(expected[index]!, 4);
  }
  // A scale of 2, 2, 3 isn't the same on all axes, so bakeNodeScales leaves it in its node.
  expect((await settleActions(madeCharacter({ scale: [2, 2, 3] }))).changes.join()).not.toContain('Baked');
});

test('a planted foot stands on the floor, unless nobody would see the difference', async () => {
  const { glb, changes } = await settleActions(madeCharacter({ lift: [0.3, 0.3, 0.3] }));
  expect(changes).toEqual(['Armature|clip: moved down 0.300 so its planted foot stands on y = 0']);
  // Settling what is settled changes nothing, so a model can pass through here again without
  // drifting.
  expect((await settleActions(glb)).changes).toEqual([]);
  expect((await settleActions(madeCharacter({ lift: [0.001, 0.001, 0.001] }))).changes).toEqual([]);
});

test('a loop ends as it begins, and its Action repeats', async () => {
  const { glb, changes } = await settleActions(madeCharacter({ lift: [0, 0.4, 0.05] }), ['Armature|clip']);
  expect(changes[0]).toMatch(/^Armature\|clip: looped on \d\.\d{3}–\d\.\d{3} s of its 2\.000 s \(pose distance /);
  const action = glbRig(readGlb(glb)).actions['Armature|clip']!;
  expect(action.loop).toBe(true);
  for (const { output, width } of action.channels) {
    // Compared without a tolerance: closeLoop copies the first value into the last place, where a
    // computed one could be off by a rounding error.
    expect(Array.from(output.slice(-width))).toEqual(Array.from(output.slice(0, width)));
  }
  await expect(settleActions(glb, ['Walk', 'Run'])).rejects.toThrow('The model has no Action named Walk, Run');
});

test('a rigged character walks and runs, and keeps that with the Actions that come later', async () => {
  // Both files carry the same Action under its default name; namedAction gives each the name under
  // which it was sent.
  const actions = ['Walk', 'Run'].map((name) => ({ name, source: madeCharacter() }));
  const rigged = await cleaned({ kind: 'rigged', name: 'Ada', source: madeCharacter({ action: 'Rest' }), actions });
  expect(names(rigged.glb)).toEqual(['Rest', 'Walk', 'Run']);

  const later = { kind: 'animated', name: 'Ada', model: rigged.glb, actions: [] } as const;
  // The service writes its own words around the name.
  const bow = { ...later, actions: [{ name: 'Deep Bow', loop: true }] } as const;
  // Without case and signs this is "armaturedeepbowbase", which contains "deepbow". So
  // wantedActions finds it and gives it the name that was asked for.
  const more = await cleaned({ ...bow, source: madeCharacter({ action: 'Armature|Deep_Bow|base' }) });
  expect(names(more.glb)).toEqual(['Rest', 'Walk', 'Run', 'Deep Bow']);
  expect(glbRig(readGlb(more.glb)).actions['Deep Bow']!.loop).toBe(true);
  // This starts from the rigged model again, so Deep Bow isn't in it. With nothing asked for, the
  // Action keeps its own name, Walk; the earlier Walk is removed and the new one added at the end.
  const anew = await cleaned({ ...later, source: madeCharacter({ action: 'Walk' }) });
  expect(names(anew.glb)).toEqual(['Rest', 'Run', 'Walk']);
  expect(glbReport(anew.glb).actions).toHaveLength(3);
  await expect(cleaned({ ...later, source: madeCharacter({ joint: 'Wing' }) })).rejects.toThrow(
    'The model has no node named Wing, which Armature|clip moves',
  );
});
