/** Slides that get another layout, and slides that go back to what their layout says. */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { staysOnReset } from '@velmora/core/edits/landing/content-keys';
import { unreadObjectsRefusal } from '@velmora/core/edits/newer-content';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import type { ObjectEntry } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import { type Applier, idEffects, type OperationRun } from '../operation-run.ts';
import { relaySlide } from '../relayout/relayout-slides.ts';
import { slideAsPlanned } from '../slide-edit-context.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';
import { layoutAt, schemeAt, slideIdsAt } from './slides.ts';

/**
 * The scheme is checked against the new layout once, before the loop, so a request that is refused
 * there has staged nothing. Ids of objects that relaying touches on any slide gather in the one
 * `effects`, which is returned at the end.
 */
export const setSlideLayout: Applier<'setSlideLayout'> = ({ slideIds, layout: key, scheme }, run) => {
  const { staged, context } = run;
  const ids = slideIdsAt(run, slideIds, ['setSlideLayout', 'slideIds']);
  const layout = layoutAt(run, key, ['setSlideLayout', 'layout']);
  schemeAt(run, scheme, layout, ['setSlideLayout', 'scheme']);
  const effects = idEffects({});
  for (const slideId of ids) {
    // Read from the staged state, so the record includes what earlier operations of the same batch
    // did to this slide.
    const { record } = staged.readSlide(slideId);
    // A slide that shows the scheme of its layout goes on doing so; it names one only where the two differ.
    const named = record.scheme === undefined ? schemeAt(run, scheme, layout, ['setSlideLayout', 'scheme']) : scheme;
    // Without a requested scheme the slide's own is left as it is. With one, only a difference is
    // staged: a slide stored as 'dark' that is asked for 'dark' gets no write.
    if (scheme !== undefined && named !== record.scheme) staged.stage([[staged.slide(slideId)!, 'scheme', named]]);
    // A slide that already has the layout isn't relaid, so its objects stay put and its unread
    // objects are no reason to refuse.
    if (record.layout === layout.key) {
      staged.stage([[staged.slide(slideId)!, 'layout', layout.key]]);
      continue;
    }
    // This must come before relaying, because it throws: the objects of this slide are then still
    // untouched.
    refuseUnreadObjects(run, record, layout, context.theme, 'layout');
    // Both themes are the same here, as only the layout changes.
    relaySlide(staged, slideId, { before: context.theme, after: context.theme, layout }, effects);
  }
  // Checked after all slides, so one that already fits doesn't fail a request that changes
  // another.
  if (staged.netEmpty()) throw new PresentationNoChangeError();
  return { ids: effects };
};

/** An object that couldn't be read can't make room for one of the layout. */
export function refuseUnreadObjects(
  { handles }: OperationRun,
  { unreadObjects = [] }: SlideRecord,
  layout: LayoutRecord | undefined,
  { master }: ResolvedTheme,
  change: 'layout' | 'theme',
): void {
  // A slide may have no layout, and a master may have no scene; either then counts as having no
  // objects.
  const given = [layout?.scene.objects ?? {}, master.scene?.objects ?? {}];
  // Only ids that the layout or master defines as 'own' clash. An unread object with any other id
  // lets the change go on.
  const ids = unreadObjects.filter((id) =>
    given.some((objects) => Object.hasOwn(objects, id) && objects[id]!.type === 'own'),
  );
  if (ids.length === 0) return;
  throw new PresentationOperationRefusedError(unreadObjectsRefusal(readSharedSettings(handles).format, change, ids));
}

// Resets

export const resetSlides: Applier<'resetSlides'> = ({ slideIds }, run) => {
  const ids = slideIdsAt(run, slideIds, ['resetSlides', 'slideIds']);
  for (const slideId of ids) {
    // The view gives the stored record and the objects that the slide inherits, both needed to
    // tell an override from the slide's own content.
    const view = slideAsPlanned(run, slideId);
    const { record } = view.projection;
    const keptNames = new Set(view.kept.values());
    const stays = staysOnReset(view.materialized.objects, record);
    const objects = Object.entries(record.objects).flatMap(([id, entry]): [string, ObjectEntry][] => {
      // These entries pass through whole: the slide's own objects, names the view lists as kept,
      // and entries with nothing inherited behind them to go back to.
      if (entry.type === 'own' || keptNames.has(id) || !view.inherited.has(id)) return [[id, entry]];
      // Dropping a removal lets the inherited object show again.
      if (entry.type === 'removal') return [];
      const kept = Object.entries(entry.properties).filter(([key]) => key === 'placeholder-layout' || stays(id, key));
      // An override of which no property stays goes entirely, rather than being stored with empty
      // properties.
      return kept.length > 0 ? [[id, { type: 'override', properties: Object.fromEntries(kept) }]] : [];
    });
    // Without these two fields the slide no longer sets a scheme or an order itself. Everything
    // else outside `objects`, such as steps, is carried over.
    const { scheme: _scheme, order: _order, ...rest } = record;
    stageSlideRecord(run.staged, slideId, record, { ...rest, objects: Object.fromEntries(objects) });
  }
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  return {};
};
