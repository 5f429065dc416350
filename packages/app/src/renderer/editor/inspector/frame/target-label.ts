/** What the inspector is about while no object is selected. */
import { text } from '@velmora/core/interface/text/current-text';
import { slideListNumbers } from '@velmora/core/words/fields/slide-numbers';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';
import { isThemeShown } from '../../state/theme-editing.ts';

/** Null for the pages of a theme: their panes have titles of their own. */
export function inspectorTargetLabel(state: Pick<RuntimeState, 'snapshot'>, sectionId: string | null): string | null {
  if (isThemeShown(state)) return null;
  const { presentation, selection } = state.snapshot?.document ?? {};
  const section = presentation?.sections?.find(({ id }) => id === sectionId);
  if (section) return section.name;
  const { slides, noSlide } = text.app.inspectorTarget;
  const count = selection?.selectedSlideIds.length ?? 0;
  if (count > 1) return slides(count);
  const slide = activeSlideOf(state);
  if (!slide || !presentation) return noSlide;
  const number = slideListNumbers(presentation.slides).get(slide.id) ?? 1;
  return text.slideList.slideName(slide.skipped ? 'skipped' : '', number);
}
