/** How floors, shadow catchers and models in 3D space look. */
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorTitle } from '../../../kit/controls/section.tsx';
import { useRowFact } from '../moment/row-facts.ts';
import { OpacityRow } from './compositing.tsx';
import { DescriptionRows } from './description.tsx';
import { SelectionColorRow } from './paint.tsx';
import { useProperty } from './row-edits.ts';
import { RowGroup } from './row-group.tsx';
import { Drawn, SelectionNumberRow, SelectionSwitchRow } from './selection-rows.tsx';

/**
 * Puts together the rows for whatever in 3D space is selected, each inside a Drawn that names its
 * property. The description group as a whole depends on 'alt', which puts the decorative switch
 * under that condition as well.
 */
export function PlaneStyleRows() {
  const words = text.inspector.space;
  // Gives the type of a lone object. A second object makes it null, and so does an empty
  // selection.
  const only = useRowFact(({ objects: [first, another] }) => (another ? null : (first?.type ?? null)));
  // A heading with help appears for a single floor or shadow catcher. For a model or several
  // objects the rows follow without one.
  const plane = only === 'floor' ? words.floor : only === 'shadow-catcher' ? words.catcher : null;
  return (
    <>
      <RowGroup>
        {plane && (
          <div data-info-title={plane.title} data-info={plane.info}>
            <InspectorTitle>{plane.title}</InspectorTitle>
          </div>
        )}
        <Drawn by="shadowColor">
          <SelectionColorRow property="shadowColor" words={words.shadowColor} opaque />
        </Drawn>
        <Drawn by="opacity">
          <OpacityRow />
        </Drawn>
        <Drawn by="castShadow">
          <SelectionSwitchRow property="castShadow" words={words.castShadow} />
        </Drawn>
        <Drawn by="reflection">
          <ReflectionRows />
        </Drawn>
      </RowGroup>
      <Drawn by="alt">
        <RowGroup>
          <DescriptionRows />
        </RowGroup>
      </Drawn>
    </>
  );
}

/** What is reflected only matters once something is. */
function ReflectionRows() {
  const { reflection, roughness, reach } = text.inspector.space;
  // Roughness and reach appear from the first bit of reflection: 0 or no value hides them, 0.2
  // shows them. Differing values show them as well, since some object may then be reflecting.
  const { value, mixed } = useProperty<number>('reflection');
  return (
    <>
      <SelectionNumberRow property="reflection" words={reflection} slider />
      {(mixed || (value ?? 0) > 0) && (
        <>
          <SelectionNumberRow property="roughness" words={roughness} slider />
          <SelectionNumberRow property="reach" words={reach} />
        </>
      )}
    </>
  );
}
