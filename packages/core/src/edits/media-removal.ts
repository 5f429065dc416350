/**
 * What becomes of slides when media files are deleted: nothing may go on naming them. Pictures and videos leave an empty
 * frame or go as well, as their author decides; whatever makes no sense without its file always goes.
 */
import { groupedBy } from '../base/data/lists.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { caselessKey } from '../base/text/caseless-names.ts';
import type { ObjectEntry } from '../objects/records/object-record.ts';
import {
  presentationFileUses,
  type ObjectFileField,
  type PresentationFileUse,
} from '../presentation/file/file-uses.ts';
import type { PresentationRecord } from '../presentation/file/records.ts';
import type { OperationRecord } from './operations.ts';

export type MediaRemovalPolicy = 'leave-placeholders' | 'remove-from-slides';

export interface MediaRemoval {
  /** Null when nothing has to change. */
  readonly operation: OperationRecord | null;
  /** How many pictures and videos would leave an empty frame. */
  readonly placeholders: number;
  /**
   * The ids of the slides that change, each once. Empty when only the soundtrack changes, though
   * there is an operation then.
   */
  readonly slides: readonly string[];
}

/**
 * Gathers the uses of the removed files and turns them into one batch: objects first, then
 * backgrounds, then the soundtrack. The record itself isn't touched.
 */
export function mediaRemoval(
  record: PresentationRecord,
  removed: readonly string[],
  policy: MediaRemovalPolicy,
): MediaRemoval {
  // Both sides are compared by their caseless keys, so removing `media/a.png` also finds a use
  // written `media/A.png`.
  const gone = new Set(removed.map(caselessKey));
  const uses = [...presentationFileUses(record)].flatMap(([path, of]) => (gone.has(caselessKey(path)) ? of : []));
  const slides = new Map(record.slides.map((slide) => [slide.id, slide]));
  const operations: OperationRecord[] = [];
  const changed = new Set<string>();
  let placeholders = 0;
  // An object can name removed files in several fields, such as a video's file and its poster.
  // Grouping gives it a single operation, so that the batch doesn't update an object that it also
  // deletes.
  const byObject = groupedBy(uses.filter(isObjectUse), ({ slideId, objectId }) => `${slideId} ${objectId}`);
  for (const objectUses of byObject.values()) {
    const { slideId, objectId } = objectUses[0]!;
    const entry = ownEntry(slides.get(slideId)!.objects, objectId);
    const fields = new Set(objectUses.map(({ field }) => field));
    if (!entry || entry.type === 'removal') continue;
    // Counted under either policy, so the number also tells what leaving placeholders would mean
    // when the objects are in fact removed.
    if (entry.type === 'own' && losesPicture(fields) && !NEEDS_ITS_FILE.has(entry.object.type)) placeholders += 1;
    operations.push(objectRepair({ slideId, objectId }, entry, fields, policy));
    changed.add(slideId);
  }
  for (const use of uses) {
    if (use.kind !== 'background') continue;
    // Only the image goes: a fill beside it stays, and a background with nothing else in it
    // becomes null.
    const { image: _, ...value } = slides.get(use.slideId)!.background!;
    const change = { property: 'background', value: Object.keys(value).length > 0 ? value : null } as const;
    operations.push({ type: 'updateSlideProperties', slideId: use.slideId, changes: [change] });
    changed.add(use.slideId);
  }
  const { soundtrack } = record;
  if (soundtrack && uses.some(({ kind }) => kind === 'soundtrack')) {
    const files = soundtrack.files.filter((path) => !gone.has(caselessKey(path)));
    // Other members of the soundtrack stay with the files that are left; without any file the
    // whole soundtrack becomes null.
    const value = files.length > 0 ? { ...soundtrack, files } : null;
    operations.push({ type: 'updatePresentationProperties', changes: [{ property: 'soundtrack', value }] });
  }
  return {
    operation: operations.length > 0 ? { type: 'batch', operations } : null,
    placeholders,
    slides: [...changed],
  };
}

type ObjectUse = Extract<PresentationFileUse, { readonly kind: 'object' }>;

const isObjectUse = (use: PresentationFileUse): use is ObjectUse => use.kind === 'object';

/**
 * These kinds are deleted under either policy once their file is gone, and so don't count as
 * placeholders.
 */
const NEEDS_ITS_FILE: ReadonlySet<string> = new Set(['audio', 'model']);

/**
 * Losing the file that a picture was restyled from is treated like losing the picture itself.
 */
const losesPicture = (fields: ReadonlySet<ObjectFileField>): boolean =>
  fields.has('file') || fields.has('restyled-from');

/**
 * Chooses the one operation for an object. A lost picture comes before a lost poster or model,
 * because deleting or emptying the object settles the rest.
 */
function objectRepair(
  on: { readonly slideId: string; readonly objectId: string },
  entry: Exclude<ObjectEntry, { readonly type: 'removal' }>,
  fields: ReadonlySet<ObjectFileField>,
  policy: MediaRemovalPolicy,
): OperationRecord {
  const { slideId, objectId } = on;
  const others = [
    ...(fields.has('poster') ? (['poster'] as const) : []),
    ...(fields.has('model.file') ? (['model'] as const) : []),
  ];
  // The policy doesn't matter here: the slide gives up only its own values for the properties that
  // named a file, and the object isn't deleted.
  if (entry.type === 'override') {
    const properties = [...(losesPicture(fields) ? (['file'] as const) : []), ...others];
    return { type: 'revertObjects', slideId, objectIds: [objectId], properties };
  }
  if (losesPicture(fields)) {
    const goes = policy === 'remove-from-slides' || NEEDS_ITS_FILE.has(entry.object.type);
    if (goes) return { type: 'deleteObjects', slideId, objectIds: [objectId] };
    return { type: 'replaceMedia', ...on, file: null };
  }
  // The main file is still there at this point. A web video is set to its own address again
  // instead of having single properties cleared.
  if (entry.webVideo) return { type: 'replaceWebVideo', ...on, url: entry.webVideo.url };
  return {
    type: 'updateObjectProperties',
    ...on,
    changes: others.map((property) => ({ property, value: null })),
  };
}
