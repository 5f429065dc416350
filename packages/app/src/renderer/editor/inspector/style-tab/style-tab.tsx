/** How the selected objects look. Each row shows when all of them draw its property. */
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { Drawn, SelectionNumberRow } from '../rows/selection-rows.tsx';

export function StyleTab() {
  const { rows } = text.inspector.style;
  return (
    <Drawn by="opacity">
      <InspectorSection title={text.inspector.sections.effects}>
        <SelectionNumberRow property="opacity" words={rows.opacity} slider />
      </InspectorSection>
    </Drawn>
  );
}
