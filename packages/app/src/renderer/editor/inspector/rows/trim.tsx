/** The part of an outline that is drawn. */
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { SelectionNumberRow } from './selection-rows.tsx';

/**
 * Both rows edit the same property, `trim`, and `part` says which end of it each one reads and
 * writes, so the two stay separate.
 */
export function TrimRows() {
  const { label, start, end } = text.inspector.trim;
  return (
    <InspectorSection title={label}>
      <SelectionNumberRow property="trim" part="start" words={start} slider />
      <SelectionNumberRow property="trim" part="end" words={end} slider />
    </InspectorSection>
  );
}
