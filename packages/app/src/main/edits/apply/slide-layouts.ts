/** Slides that get another layout, and slides that go back to what their layout says. */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { CONTENT_KEYS } from '@velmora/core/edits/landing/landed-slides';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import { layoutPlaceholderFills } from '../../../shared/document/write-slide.ts';
import { type Applier, idEffects, type OperationRun } from '../operation-run.ts';
import { relaidSlide } from '../relayout/relaid-slide.ts';
import { slideAsPlanned } from '../slide-edit-context.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';
import { layoutAt, schemeAt, slideIdsAt } from './slides.ts';

export const setSlideLayout: Applier<'setSlideLayout'> = ({ slideIds, layout: key, scheme }, run) => {
  const { staged, context } = run;
  const ids = slideIdsAt(run, slideIds, ['setSlideLayout', 'slideIds']);
  const layout = layoutAt(run, key, ['setSlideLayout', 'layout']);
  schemeAt(run, scheme, layout, ['setSlideLayout', 'scheme']);
  const effects = idEffects({});
  for (const slideId of ids) {
    const { record } = staged.readSlide(slideId);
    // A slide that shows the scheme of its layout goes on doing so; it names one only where the two differ.
    const named = record.scheme === undefined ? schemeAt(run, scheme, layout, ['setSlideLayout', 'scheme']) : scheme;
    if (scheme !== undefined && named !== record.scheme) staged.stage([[staged.slide(slideId)!, 'scheme', named]]);
    if (record.layout === layout.key) {
      staged.stage([[staged.slide(slideId)!, 'layout', layout.key]]);
      continue;
    }
    refuseNewerObjects(record, layout, context.theme, 'layout');
    relaySlide(run, slideId, { before: context.theme, after: context.theme, layout }, effects);
  }
  if (staged.netEmpty()) throw new PresentationNoChangeError();
  return { ids: effects };
};

/** An object that only a newer version knows can't make room for one of the layout. */
export function refuseNewerObjects(
  { unreadObjects = [] }: SlideRecord,
  layout: LayoutRecord | undefined,
  { master }: ResolvedTheme,
  change: 'layout' | 'theme',
): void {
  const given = [layout?.scene.objects ?? {}, master.scene?.objects ?? {}];
  const ids = unreadObjects.filter((id) =>
    given.some((objects) => Object.hasOwn(objects, id) && objects[id]!.type === 'own'),
  );
  if (ids.length === 0) return;
  throw new PresentationOperationRefusedError({ code: 'edit.newer-objects-inherited', values: { change, ids } });
}

/** Plans the slide under another layout or theme, and adds what became of its objects to the effects. */
export function relaySlide(
  run: OperationRun,
  slideId: string,
  change: { readonly before: ResolvedTheme; readonly after: ResolvedTheme; readonly layout?: LayoutRecord },
  effects: ReturnType<typeof idEffects>,
): void {
  const { staged, handles } = run;
  const before = staged.readSlide(slideId).record;
  const relaid = relaidSlide(before, { ...change, presentation: readSharedSettings(handles) });
  if (!relaid) return;
  const { record, moved } = relaid;
  for (const fill of layoutPlaceholderFills(record, change.after)) staged.holdPlaceholder(slideId, fill);
  stageSlideRecord(staged, slideId, before, record);

  const ownIds = (objects: Readonly<Record<string, ObjectEntry>>): string[] =>
    Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : []));
  const [was, is] = [new Set(ownIds(before.objects)), ownIds(record.objects)];
  const arrived = new Set(moved.values());
  effects.objects.created.push(...is.filter((id) => !was.has(id) && !arrived.has(id)).map((id) => ({ slideId, id })));
  const gone = [...was].filter((id) => !is.includes(id) && !moved.has(id));
  effects.objects.deleted.push(...gone.map((id) => ({ slideId, id })));
  effects.objects.moved.push(...Array.from(moved, ([id, to]) => ({ slideId, id, to })));
}

// Resets

export const resetSlides: Applier<'resetSlides'> = ({ slideIds }, run) => {
  const ids = slideIdsAt(run, slideIds, ['resetSlides', 'slideIds']);
  for (const slideId of ids) {
    const view = slideAsPlanned(run, slideId);
    const { record } = view.projection;
    const keptNames = new Set(view.kept.values());
    const objects = Object.entries(record.objects).flatMap(([id, entry]): [string, ObjectEntry][] => {
      if (entry.type === 'own' || keptNames.has(id) || !view.inherited.has(id)) return [[id, entry]];
      if (entry.type === 'removal') return [];
      const kept = Object.entries(entry.properties).filter(
        ([key]) => key === 'placeholder-layout' || CONTENT_KEYS.has(key),
      );
      return kept.length > 0 ? [[id, { type: 'override', properties: Object.fromEntries(kept) }]] : [];
    });
    const { scheme: _scheme, order: _order, ...rest } = record;
    stageSlideRecord(run.staged, slideId, record, { ...rest, objects: Object.fromEntries(objects) });
  }
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  return {};
};
