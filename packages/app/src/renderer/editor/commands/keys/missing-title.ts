/** What is typed on a new slide is its title: nobody has to select that first. */
import { type EditTarget, editKindForSelection } from '../../state/edit-kind.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { applySelection } from '../../state/selection.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { requestTextEdit } from '../../state/text-edit-requests.ts';
import { canRunCommand } from '../dispatch.ts';

/** The empty title of the slide, while nothing on it is selected. */
export function missingTitle(): EditTarget | null {
  const { snapshot } = runtimeNow();
  const slide = activeSlide();
  if (!snapshot || !slide || !canRunCommand('insert-text')) return null;
  const { objectIds, selectedSlideIds } = snapshot.document.selection;
  if (objectIds.length > 0 || selectedSlideIds.length > 1) return null;
  const title = slide.objects.find((object) => object.type === 'text' && object.textStyle === 'title');
  if (!title || title.text?.trim()) return null;
  return editKindForSelection(snapshot.document, 'text', { slideId: slide.id, objectId: title.id });
}

export function typeTitle({ slideId, objectId }: EditTarget, typed: string): void {
  void applySelection((current) => ({ ...current, objectIds: [objectId], primaryObjectId: objectId }));
  requestTextEdit({ slideId, objectId }, { input: { text: typed } });
}
