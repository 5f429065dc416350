/** Everything that stands on slides goes through the clipboard: copied by the page, pasted by the host. */
import { cp, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { joinOperations } from '@velmora/core/edits/operations';
import { resolveCanvasObjects } from '@velmora/core/objects/geometry/canvas-objects';
import { restPlacement } from '@velmora/core/objects/geometry/group-poses';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, onTestFinished, test } from 'vitest';
import { openQuietly } from '../../packages/app/src/main/runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../packages/app/src/main/runtime/presentation-runtime.ts';
import { closedRanks } from '../../packages/app/src/renderer/editor/commands/clipboard/closed-ranks.ts';
import {
  copiedObjects,
  payloadText,
  readPayload,
} from '../../packages/app/src/renderer/editor/commands/clipboard/object-payload.ts';
import { pasteOperation } from '../../packages/app/src/renderer/editor/commands/clipboard/paste-objects.ts';
import { copiedStyle, styleOperation } from '../../packages/app/src/renderer/editor/plans/copied-style.ts';
import { objectBounds } from '../../packages/app/src/shared/plans/object-bounds.ts';

const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');

/**
 * Works on a copy in a temporary folder, with its links resolved, as the system's temporary folder
 * may itself be a link. The runtime is closed before the folder goes, and its changes are
 * discarded.
 */
async function openGallery(): Promise<PresentationRuntime> {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'copies-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  const runtime = await openQuietly(join(home, 'talk'));
  onTestFinished(async () => {
    await runtime.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  });
  return runtime;
}

const size = { width: 1920, height: 1080 };

/** What is drawn of each object, by its id. */
function drawnOn({ objects }: ResolvedSlide): ReadonlyMap<string, Frame | undefined> {
  // Measures the objects as placed at rest, groups resolved, so the bounds are those on the slide
  // and not those within a parent.
  const drawn = resolveCanvasObjects(restPlacement(objects).records);
  return new Map(drawn.map((object) => [object.id, objectBounds(object)]));
}

/** Copies the objects, pastes them on their slide, and takes them back. */
async function copied({ session }: PresentationRuntime, slideId: string, ids: readonly string[]) {
  // Looks the slide up anew on each call, because the session's presentation changes with an edit.
  // That way "before" and "after" are two states of the same slide.
  const slide = () => session.presentation.slides.find(({ id }) => id === slideId)!;
  const before = slide();
  const source = { folder: 'elsewhere', presentation: session.root, root: session.root };
  // Goes through text and back like the real clipboard, so whatever the text can't carry is
  // missing from the copy and shows up in the comparison.
  const payload = readPayload(payloadText(copiedObjects(before, ids, { source, size })!))!;
  const carried = closedRanks(payload, payload.objects)!;
  const outcome = await session.mutate({ operation: pasteOperation(carried, before, size, { isFromHere: true }) });
  // The ids of the copies exist only if the edit was applied, so anything else ends the test here.
  if (outcome.status !== 'applied') throw new Error(outcome.status);
  const after = slide();
  const made = outcome.ids.objects.created.map(({ id }) => id);
  // Comes after the copies were read, and leaves the slide as it was for the next round.
  await session.undo();
  return { before, after, made };
}

test('copies are drawn like their originals, whatever they are and wherever they stood', async () => {
  const runtime = await openGallery();
  for (const { id: slideId, objects } of runtime.session.presentation.slides) {
    // Objects of a fixed type are left out of the round that copies everything at once.
    const all = objects.filter(({ type }) => !isFixedObjectType(type)).map(({ id }) => id);
    // Each object within a group is also copied alone, which takes it out of its parent. A slide
    // with two such objects gets three rounds: one for all, and one for each of them.
    const members = objects.filter((object) => 'parent' in object && object.parent).map(({ id }) => [id]);
    for (const ids of [all, ...members]) {
      const { before, after, made } = await copied(runtime, slideId, ids);
      // Copying a group brings its members along, so the ids are expanded the same way. The copies
      // are matched to them by index, which needs both lists in the same order.
      const copiedIds = new ObjectHierarchy(before.objects).expand(ids).map(({ id }) => id);
      const [originals, copies] = [drawnOn(before), drawnOn(after)];
      for (const [index, id] of copiedIds.entries()) {
        const [from, to] = [originals.get(id), copies.get(made[index]!)];
        const where = `${slideId}/${id} of ${ids.length}`;
        // A copy stands 20 to the right and 20 down: an original at 100,50 is expected at 120,70.
        // The name of the place is in both lists only so that a failure tells which object it was.
        expect([where, to && roundedFrame(to)]).toEqual([
          where,
          from && roundedFrame({ ...from, x: from.x + 20, y: from.y + 20 }),
        ]);
      }
    }
  }
}, 60_000);

/**
 * Compares to a tenth, as the geometry leaves tiny remainders. Adding 0 turns -0 into 0, which
 * toEqual would tell apart: -0.04 rounds to -0.
 */
const roundedFrame = ({ x, y, width, height }: Frame) =>
  [x, y, width, height].map((value) => Math.round(value * 10) / 10 + 0);

test('every object gives its look to every other, as far as that one can have it', async () => {
  const { session } = await openGallery();
  // Later entries replace earlier ones of the same type, so one object of each type remains to
  // receive the looks.
  const kinds = new Map(
    session.presentation.slides.flatMap((slide) =>
      slide.objects.map((object) => [object.type, { slide, object }] as const),
    ),
  );
  for (const object of session.presentation.slides.flatMap(({ objects }) => objects)) {
    const style = copiedStyle(object);
    // An object without a look to copy gives no operations, and targets that can take nothing from
    // it give null, which is dropped before joining.
    const operations = style ? [...kinds.values()].map((to) => styleOperation(to.slide, [to.object.id], style)) : [];
    const operation = joinOperations(operations.filter((each) => each !== null));
    // Undoes only what was applied; after a refusal, undo would take back something else. Nothing
    // is expected here beyond each pair passing without an exception.
    if (operation && (await session.mutate({ operation })).status === 'applied') await session.undo();
  }
  // Read anew on each call, so that a look taken after an edit includes it.
  const shapes = () => session.presentation.slides.find(({ id }) => id === 'shapes')!;
  const look = (id: string) => copiedStyle(shapes().objects.find((each) => each.id === id)!)!;
  await session.mutate({ operation: styleOperation(shapes(), ['rectangle'], look('star'))! });
  expect(look('rectangle')).toEqual(look('star'));

  // A shape is filled without a word, a text isn't.
  const plain = copiedStyle({ id: 'plain', type: 'shape', frame: { x: 0, y: 0, width: 9, height: 9 } } as never)!;
  await session.mutate({ operation: styleOperation(shapes(), ['heading'], plain)! });
  // The plain shape names no fill, yet its look carries the accent it is drawn with, and the
  // heading gets that as a value of its own.
  expect(look('heading').values.get('fill')).toEqual({ type: 'solid', color: 'accent' });
}, 60_000);
