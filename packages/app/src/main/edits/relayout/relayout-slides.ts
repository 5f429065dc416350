/** All slides after their theme has changed under them, be it another theme or other files of the same one. */
import type { PresentationIdEffects } from '@velmora/core/edits/operation-results';
import { endsFreedByChange } from '@velmora/core/edits/line-ends';
import type { Rescaling } from '@velmora/core/edits/slide-size';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { ObjectEntry, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import { layoutPlaceholderFills } from '../../../shared/document/write-slide.ts';
import { rescaledSlide } from '../apply/slide-size.ts';
import { idEffects } from '../operation-run.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';
import { OperationStaging } from '../staging.ts';
import { layoutStructureSignature } from './layout-structure.ts';
import { relaidSlide } from './relaid-slide.ts';

export interface SlideRelayout {
  readonly before: ResolvedTheme;
  readonly after: ResolvedTheme;
  /** Absent: the layout of the same name, or else the one that suits the slide best. */
  readonly layout?: LayoutRecord;
  /** The slides get another size, too. */
  readonly rescaling?: Rescaling;
}

/** Plans one slide under another layout or theme, and adds what became of its objects to the effects. */
export function relaySlide(
  staged: OperationStaging,
  slideId: string,
  { rescaling, ...change }: SlideRelayout,
  effects: PresentationIdEffects,
): void {
  const presentation = readSharedSettings(staged.handles);
  const before = staged.readSlide(slideId).record;
  const relaid = relaidSlide(before, { ...change, presentation });
  if (!relaid) return;
  const { moved } = relaid;
  let { record } = relaid;
  if (rescaling) {
    const was = resolveSlide(presentation, before, change.before).slide.objects;
    const { slide } = resolveSlide(presentation, record, change.after);
    const named = slide.objects.map(
      (object) => [ownEntry(slide.provenance.objects, object.id)?.kept?.words ?? object.id, object] as const,
    );
    record = withFreedLines(record, was, slide.objects);
    record = rescaledSlide(record, new Map(named), { ...rescaling, slide: slideId });
  }
  for (const fill of layoutPlaceholderFills(record, change.after)) {
    if (!staged.holdsPlaceholder(slideId, fill)) staged.holdPlaceholder(slideId, fill);
  }
  stageSlideRecord(staged, slideId, before, record);

  const onSlide = (id: string) => ({ slideId, id });
  const [was, is] = [ownIds(before.objects), ownIds(record.objects)];
  const arrived = new Set(moved.values());
  effects.objects.created.push(...is.filter((id) => !was.includes(id) && !arrived.has(id)).map(onSlide));
  effects.objects.deleted.push(...was.filter((id) => !is.includes(id) && !moved.has(id)).map(onSlide));
  effects.objects.moved.push(...Array.from(moved, ([id, to]) => ({ slideId, id, to })));
}

function ownIds(objects: Readonly<Record<string, ObjectEntry>>): string[] {
  return Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : []));
}

/** The ends of lines whose object is gone, while everything still has its old size. */
function withFreedLines(record: SlideRecord, was: readonly SlideObject[], is: readonly SlideObject[]): SlideRecord {
  const freed = endsFreedByChange(is, () => was);
  if (freed.size === 0) return record;
  const objects = Object.entries(record.objects).map(([id, entry]): [string, ObjectEntry] => {
    const ends = freed.get(id);
    if (!ends || entry.type !== 'own') return [id, entry];
    return [id, { ...entry, object: { ...entry.object, ...ends } as ObjectRecord }];
  });
  return { ...record, objects: Object.fromEntries(objects) };
}

export interface ThemeRelayout {
  readonly before: ResolvedTheme;
  readonly after: ResolvedTheme;
  readonly origin?: unknown;
}

/**
 * Lets the slides follow a theme whose files have changed, in one transaction. Only slides whose layout has another
 * structure are looked at.
 *
 * @returns what became of their objects; nothing when no slide changed
 */
export function relayoutSlides(
  handles: SharedDocumentHandles,
  { before, after, origin = ORIGINS.themeWatcher }: ThemeRelayout,
): PresentationIdEffects | undefined {
  const staged = new OperationStaging(handles);
  const effects = idEffects({});
  const changed = new Map<string, boolean>();
  const hasChanged = (key: string): boolean => {
    let known = changed.get(key);
    if (known === undefined) {
      const [was, is] = [before, after].map((theme) => layoutStructureSignature(theme, key));
      changed.set(key, (known = is !== undefined && was !== is));
    }
    return known;
  };
  for (const { id } of staged.navigation.slides) {
    const { layout, objects } = staged.readSlide(id).record;
    const from = Object.values(objects).flatMap((entry) =>
      entry.type === 'override' ? [entry.properties['placeholder-layout']] : [],
    );
    const isTouched = hasChanged(layout) || from.some((key) => typeof key === 'string' && hasChanged(key));
    if (isTouched && after.layouts.has(layout) && before.layouts.has(layout))
      relaySlide(staged, id, { before, after }, effects);
  }
  if (staged.netEmpty()) return undefined;
  handles.doc.transact(() => staged.commit(), origin);
  return effects;
}
