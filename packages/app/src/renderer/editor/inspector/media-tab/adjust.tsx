/** The light and the colours of pictures, of one as well as of several. Videos can only be grey. */
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { useInspector } from '../frame/context.ts';
import { Drawn, SelectionNumberRow } from '../rows/selection-rows.tsx';

const ADJUSTMENTS = ['exposure', 'contrast', 'saturation', 'temperature'] as const;

export function AdjustSection() {
  const { onPreparePanelChange } = useInspector();
  const words = text.imageAdjust;
  return (
    <InspectorSection title={words.title} onPrepare={onPreparePanelChange}>
      {ADJUSTMENTS.map((property) => (
        <Drawn key={property} by={property}>
          <SelectionNumberRow property={property} words={words[property]} slider />
        </Drawn>
      ))}
      <SelectionNumberRow property="grayscale" words={text.inspector.style.rows.grayscale} slider />
    </InspectorSection>
  );
}
