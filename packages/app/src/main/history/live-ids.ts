/** Which slides, objects and comments a change made and removed. */
import type { CommentRecord, PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';

/** Slides by their id, objects by those of their slide and their own, comments by theirs behind those of no slide. */
export interface IdChanges {
  readonly made: ReadonlySet<string>;
  readonly removed: ReadonlySet<string>;
}

type Slides = Pick<PresentationRecord, 'slides'>;
type Content = Pick<PresentationRecord, 'slides' | 'comments'>;

export const NO_ID_CHANGES: IdChanges = { made: new Set(), removed: new Set() };

/** Slides that stayed the same record aren't looked into. */
export function idChangesBetween(before: Content, after: Content): IdChanges {
  if (before === after) return NO_ID_CHANGES;
  const [old, now] = [new Set(before.slides), new Set(after.slides)];
  const [gone, come] = [new Set<string>(), new Set<string>()];
  for (const slide of old) if (!now.has(slide)) addIds(gone, slide);
  for (const slide of now) if (!old.has(slide)) addIds(come, slide);
  if (before.comments !== after.comments) {
    for (const comment of before.comments ?? []) gone.add(commentKey(comment));
    for (const comment of after.comments ?? []) come.add(commentKey(comment));
  }
  return { made: without(come, gone), removed: without(gone, come) };
}

/** One after the other: what the first made and the second removed was never there. */
export function joinedIdChanges(first: IdChanges, second: IdChanges): IdChanges {
  return {
    made: new Set([...without(first.made, second.removed), ...without(second.made, first.removed)]),
    removed: new Set([...without(first.removed, second.made), ...without(second.removed, first.made)]),
  };
}

/** Whether both made or removed something under the same id. */
export function meetsIds(one: IdChanges, other: IdChanges): boolean {
  const ids = new Set([...other.made, ...other.removed]);
  return [...one.made, ...one.removed].some((id) => ids.has(id));
}

/** What got something new: slides and objects other objects or words, comments an answer. */
export function grownBetween(before: Content, after: Content): readonly string[] {
  const old = new Map(before.slides.map((slide) => [slide.id, slide]));
  const answers = new Map(before.comments?.map(({ id, replies }) => [id, replies.length]));
  const isAnswered = ({ id, replies }: CommentRecord) => replies.length > (answers.get(id) ?? Infinity);
  const answered = before.comments === after.comments ? [] : (after.comments ?? []).filter(isAnswered);
  const grown = after.slides.flatMap((slide) => {
    const was = old.get(slide.id);
    if (!was || was === slide) return [];
    const added = Object.keys(slide.objects).filter((id) => !Object.hasOwn(was.objects, id));
    const around = added.flatMap((id) => {
      const object = slide.objects[id]!;
      return 'parent' in object && typeof object.parent === 'string' ? [object.parent] : [];
    });
    const written = Object.keys(slide.text).filter((id) => slide.text[id] !== (was.text[id] ?? ''));
    if (added.length + written.length === 0 && (slide.notes ?? '') === (was.notes ?? '')) return [];
    return [slide.id, ...[...around, ...written].map((id) => `${slide.id}\0${id}`)];
  });
  return [...grown, ...answered.map(commentKey)];
}

export function holdsAny({ slides }: Slides, ids: ReadonlySet<string>): boolean {
  const slideIds = new Set(Array.from(ids, (id) => id.split('\0', 1)[0]!));
  return slides.some((slide) => {
    if (!slideIds.has(slide.id)) return false;
    const live = new Set<string>();
    addIds(live, slide);
    return [...ids].some((id) => live.has(id));
  });
}

function without(ids: ReadonlySet<string>, others: ReadonlySet<string>): Set<string> {
  return new Set([...ids].filter((id) => !others.has(id)));
}

function addIds(ids: Set<string>, { id, objects }: SlideRecord): void {
  ids.add(id);
  for (const [objectId, { type }] of Object.entries(objects)) if (type === 'own') ids.add(`${id}\0${objectId}`);
}

const commentKey = ({ id }: CommentRecord): string => `\0${id}`;
