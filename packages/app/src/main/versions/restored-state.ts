/** Takes a saved version into the open presentation, whose identity stays. Only what differs is written. */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import type { DocumentHost } from '../documents/document-host.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import { inSharedForm } from '../outside-changes/shared-form.ts';

/** Nothing when the presentation says the same already. The plan stands until the document changes. */
export function planRestoring(
  { core, handles, pair }: DocumentHost,
  version: PresentationRecord,
  { theme, origin }: { readonly theme: ResolvedTheme; readonly origin: string },
): (() => void) | undefined {
  const live = core.document;
  const { saveId: _saveId, mdSaveId: _mdSaveId, ...said } = version;
  const { id, type, saveId, mdSaveId } = live;
  const own = { id, type, ...(saveId !== undefined && { saveId }), ...(mdSaveId !== undefined && { mdSaveId }) };
  const restored = inSharedForm({ ...said, ...own }, live.slides, new Map(), theme);
  const [before, after] = [pair.sources(live), pair.sources(restored)];
  if (before.jsonText === after.jsonText && before.markdownText === after.markdownText) return undefined;
  const whole = new Set(restored.slides.map((slide) => slide.id)); // nothing is merged: each is as it was
  return planExternalMerge(handles, live, restored, { theme, origin, whole }).commit;
}
