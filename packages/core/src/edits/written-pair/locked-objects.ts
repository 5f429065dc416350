/**
 * Objects that their author locked, in files that another program wrote. They stay as they are, and only the author
 * unlocks them.
 */
import { groupedBy } from '../../base/data/lists.ts';
import { ownEntry, sameData } from '../../base/data/plain-data.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import { groupOf } from '../../objects/parents.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import type { ResolvedSlide } from '../../scene/resolution-types.ts';

/** A slide as it is stored, and as it is shown. */
export interface ResolvedRecord {
  readonly record: SlideRecord;
  readonly shown: ResolvedSlide;
}

/** The locked object that an edit of the slide changes. */
export function lockedObjectEdited(base: ResolvedRecord, written: ResolvedRecord): string | undefined {
  const hierarchy = new ObjectHierarchy(base.shown.objects);
  const locked = base.shown.objects.filter(({ id }) => hierarchy.hasFlag(id, 'locked')).map(({ id }) => id);
  if (locked.length === 0) return undefined;

  const steps = new Set(written.record.steps?.map(({ id }) => id));
  const storedName = (id: string) => ownEntry(base.shown.provenance.objects, id)?.kept?.words ?? id;
  const changed = locked.find((id) => {
    const name = storedName(id);
    const isInherited = ownEntry(base.shown.provenance.objects, id)?.level !== 'slide';
    const before = lockedState(base.record, name, isInherited, (step) => steps.has(step));
    return !sameData(before, lockedState(written.record, name, isInherited));
  });
  if (changed !== undefined) return changed;

  const names = new Map(locked.map((id) => [storedName(id), id]));
  for (const [name, entry] of Object.entries(written.record.objects)) {
    const group = names.has(name) ? undefined : groupNamedBy(entry);
    if (group !== undefined && names.has(group)) return names.get(group);
  }
  return movedSibling(new Set(locked), base.shown, written.shown);
}

/** All that a slide says about one object. A step that is gone as a whole says nothing about it. */
function lockedState(
  { objects, text, initial = [], steps = [] }: SlideRecord,
  name: string,
  isInherited: boolean,
  counts: (stepId: string) => boolean = () => true,
): unknown {
  const entry = ownEntry(objects, name);
  return {
    entry: isInherited && entry?.type === 'own' ? undefined : entry,
    text: ownEntry(text, name),
    initial: initial.filter(({ target }) => target.objectId === name),
    steps: steps.flatMap(({ id, curves, cues = [], effects = [] }) => {
      const entries = [
        ...curves.filter(({ target }) => target.objectId === name),
        ...cues.filter(({ cue }) => cue.object === name),
        ...effects.filter(({ objectId }) => objectId === name),
      ];
      return entries.length > 0 && counts(id) ? [{ id, entries }] : [];
    }),
  };
}

function groupNamedBy(entry: ObjectEntry): string | undefined {
  if (entry.type === 'own') return groupOf(entry.object);
  const parent = entry.type === 'override' ? entry.properties.parent : undefined;
  return typeof parent === 'string' ? parent : undefined;
}

/** The first locked object that stands elsewhere among the locked ones around it. */
function movedSibling(locked: ReadonlySet<string>, before: ResolvedSlide, after: ResolvedSlide): string | undefined {
  const there = new Set(after.objects.map(({ id }) => id));
  const siblings = ({ objects }: ResolvedSlide) =>
    groupedBy(
      objects.filter(({ id }) => locked.has(id) && there.has(id)),
      groupOf,
    );
  const now = siblings(after);
  for (const [group, objects] of siblings(before)) {
    const moved = objects.find(({ id }, index) => now.get(group)?.[index]?.id !== id);
    if (moved) return moved.id;
  }
  return undefined;
}
