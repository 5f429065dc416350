import { text } from '@velmora/core/interface/text/current-text';
import { EditableOnly } from '../frame/editable-only.tsx';
import { useChosenSlides } from '../slide-tab/slide-edits.ts';
import { CarryOverOffer } from './carry-over-offer.tsx';
import { TransitionSection } from './transition-section.tsx';

/** What moves on the selected slides, and between them and the next ones. */
export function AnimateTab() {
  const ids = useChosenSlides(({ id }) => id);
  return (
    <EditableOnly key={ids.join(' ')} label={text.inspector.tabs.animate.label}>
      <TransitionSection />
      <CarryOverOffer />
    </EditableOnly>
  );
}
