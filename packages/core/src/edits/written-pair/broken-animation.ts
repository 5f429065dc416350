/** Animation that another program's change of a slide would break: what no editor would let an author do. */
import { ownEntry, sameData } from '../../base/data/plain-data.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { renameSlideObjects } from '../../scene/references.ts';
import type { ResolvedSlide } from '../../scene/resolution-types.ts';
import type { ThemeMaster } from '../../themes/records.ts';
import { type AnimatedSlide, animationEditRefusal } from '../animation-checks.ts';
import type { ResolvedRecord } from './locked-objects.ts';

/** @param base absent for a new slide */
export function animationEditProblem(
  base: ResolvedRecord | undefined,
  written: ResolvedRecord,
  { size, textStyles }: Pick<ThemeMaster, 'size' | 'textStyles'>,
): AuthorMessage | undefined {
  const { objects } = written.shown;
  // For a new slide this map is empty, so no object counts as changed.
  const earlier = new Map(base?.shown.objects.map((object) => [object.id, object]));
  // Entries are stored under names that may differ from the shown ids, and differently in each
  // record, so each side looks up its own stored name.
  const entryOf = ({ record, shown }: ResolvedRecord, id: string) => ownEntry(record.objects, storedName(shown, id));
  const changed = new Set(
    objects.flatMap(({ id }) =>
      base && earlier.has(id) && objectContentChanged(entryOf(base, id), entryOf(written, id)) ? [id] : [],
    ),
  );
  // Without a base this is undefined, so a new slide always goes on to the full check.
  const isSameMotion =
    base && sameData(base.record.initial, written.record.initial) && sameData(base.record.steps, written.record.steps);
  if (isSameMotion && changed.size === 0) return undefined;

  // The earlier state is today's objects with only the changed ones put back to their old form.
  // Other differences between the slides therefore don't show up as a change of objects. The
  // lookup can't miss, as `changed` holds only ids found in `earlier`.
  const animated = (record: Pick<SlideRecord, 'initial' | 'steps'>, isBefore: boolean): AnimatedSlide => ({
    objects: isBefore ? objects.map((object) => (changed.has(object.id) ? earlier.get(object.id)! : object)) : objects,
    ...(record.initial && { initial: record.initial }),
    steps: record.steps ?? [],
  });
  // Both records are renamed by the names of the written slide, so that their steps can be
  // compared object by object. A new slide starts from no initial state and no steps.
  const before = animated(base ? asShown(base.record, written.shown) : {}, true);
  return animationEditRefusal(before, animated(asShown(written.record, written.shown), false), {
    size,
    textStyles,
    defaultScale: written.shown.defaultScale,
  });
}

/** Whether a path or the mask of a picture is another one: what moves along them may then no longer fit. */
function objectContentChanged(before: ObjectEntry | undefined, after: ObjectEntry | undefined): boolean {
  // An object removed on either side isn't a change of content here.
  if (before?.type === 'removal' || after?.type === 'removal') return false;
  if (before?.type === 'own' && after?.type === 'own') {
    const [was, is] = [before.object, after.object];
    if (was.type === 'path' && is.type === 'path') return !sameData(was.geometry, is.geometry);
    // A change of type doesn't count: a path that became an image yields false, since both sides
    // must be images.
    return was.type === 'image' && is.type === 'image' && !sameData(was.mask, is.mask);
  }
  if (before?.type === 'own' || after?.type === 'own') return false;
  // Here neither side is an object of its own. A missing entry reads as undefined, so a geometry
  // given for the first time counts as a change.
  return ['geometry', 'mask'].some((key) => !sameData(before?.properties[key], after?.properties[key]));
}

function storedName({ provenance }: ResolvedSlide, id: string): string {
  return ownEntry(provenance.objects, id)?.kept?.words ?? id;
}

/** The slide's record with its objects named as they are shown. */
function asShown(record: SlideRecord, { provenance }: ResolvedSlide): SlideRecord {
  // This is the way back from `storedName`: an object stored as `a` and shown as `b` gives the
  // pair a to b. Names that are already the same are left out.
  const kept = Object.entries(provenance.objects).flatMap(([id, { kept: words }]) =>
    words && words.words !== id ? [[words.words, id] as const] : [],
  );
  return renameSlideObjects(record, new Map(kept));
}
