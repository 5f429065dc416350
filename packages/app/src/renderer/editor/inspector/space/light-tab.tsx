/** A light of the slide's 3D scene. What it has depends on how it shines. */
import { text } from '@velmora/core/interface/text/current-text';
import { FALLOFF_PER_CONE_ANGLE } from '@velmora/core/objects/catalogue/lights';
import { draws, numberBounds } from '@velmora/core/objects/catalogue/property-formats';
import { LIGHT_TYPES } from '@velmora/core/objects/object-types';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { lightPointOfInterest, lightTypeChangeOperation } from '../../plans/light-type.ts';
import { useInspector } from '../frame/context.ts';
import { useBaseReason } from '../moment/base-only.tsx';
import { NOT_SHOWN, useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { SelectionColorRow } from '../rows/paint.tsx';
import { useProperty } from '../rows/row-edits.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { SegmentedPropertyRow, SelectionNumberRow, SelectionSwitchRow } from '../rows/selection-rows.tsx';
import { PositionSection } from './arrange-rows.tsx';
import { AimRows } from './point-of-interest.tsx';
import { RelationsSection } from './relations.tsx';

/**
 * Builds the inspector rows for a selected light, with the light's type deciding which of them
 * appear. The type is read from the row facts of the first selected object, and the facts are
 * NOT_SHOWN when that object is no light. The catalogue, asked with the same type, gives the
 * intensity bounds and says whether the light can have a point to aim at. Choosing another type
 * goes out as one edit of the slide, while the plain rows only name a property and leave reading
 * and writing to the shared row components.
 */
export function LightTab() {
  const { light: words, space } = text.inspector;
  const type = useRowFact(({ objects: [light] }) => (light?.type === 'light' ? light.lightType : NOT_SHOWN));
  const isDirectional = type === 'directional';
  // The bounds depend on the type, and where the catalogue has none, the empty object leaves both
  // undefined, so that neither prop is passed at all. The span is chosen apart from them: 0 to 10
  // for a directional light, 0 to 5000 for the others. The row has the type as its key, so React
  // builds a fresh field when the type changes and no half-typed number carries over.
  const { minimum: min, maximum: max } = numberBounds('intensity', 'light', undefined, type) ?? {};
  return (
    <>
      <RowGroup>
        <LightTypeRow />
        <SelectionColorRow property="color" words={words.color} opaque />
        <SelectionNumberRow
          key={type}
          property="intensity"
          words={{ ...words.intensity, ...(isDirectional && { info: words.intensity.directionalInfo }) }}
          {...(min !== undefined && { min })}
          {...(max !== undefined && { max })}
          span={{ min: 0, max: isDirectional ? 10 : 5000 }}
        />
        <SelectionSwitchRow property="castShadow" words={space.castShadow} />
      </RowGroup>
      <RowGroup>
        <ShineRows />
      </RowGroup>
      <PositionSection />
      {draws('light', 'pointOfInterest', type) && (
        <AimRows
          words={{ info: words.target, add: words.addTarget, remove: words.removeTarget }}
          pointOf={(_light, size) => lightPointOfInterest(size)}
        />
      )}
      <RelationsSection />
    </>
  );
}

function LightTypeRow() {
  const { onEdit } = useInspector();
  // Called inside the edit and not while rendering, so the slide size is the one at the moment of
  // the choice.
  const now = useRowFactsNow();
  const { type: words, types } = text.inspector.light;
  // The id is kept beside the type because the edit has to find this same light in the slide it is
  // handed.
  const { id, type } = useRowFact(({ objects: [light] }) =>
    light?.type === 'light' ? { id: light.id, type: light.lightType } : NOT_SHOWN,
  );
  return (
    <SelectRow
      label={words.label}
      info={words.info}
      infoKeys={words.rows}
      reason={useBaseReason(words.baseOnly)}
      value={type}
      options={LIGHT_TYPES.map((value) => ({ value, label: types[value] }))}
      onChange={(chosen) =>
        void onEdit((slide) => {
          // The light is looked up again by id, as the slide given to the edit may differ from the
          // one last rendered. If the light is gone or is no light, the edit returns null instead
          // of an operation.
          const light = slide.objects.find((object) => object.id === id);
          return light?.type === 'light' ? lightTypeChangeOperation(slide, light, chosen, now().style.size) : null;
        })
      }
    />
  );
}

/** What only some types have. */
function ShineRows() {
  const words = text.inspector.light;
  const type = useRowFact(({ objects: [light] }) => (light?.type === 'light' ? light.lightType : NOT_SHOWN));
  // The first two types return early with rows of their own. Whatever is left has a radius, and a
  // spot adds its cone below that: 'spot' passes both checks, gets lightRadius and then ConeRows.
  if (type === 'directional') return <SelectionNumberRow property="lightAngle" words={words.lightAngle} />;
  if (type === 'area') return <AreaRows />;
  return (
    <>
      <SelectionNumberRow property="lightRadius" words={words.lightRadius} />
      {type === 'spot' && <ConeRows />}
    </>
  );
}

function ConeRows() {
  const { coneAngle, falloffAngle } = text.inspector.light;
  // Read here as well as in its own row because the falloff depends on it: a light without a
  // falloff angle gets the cone angle times FALLOFF_PER_CONE_ANGLE as its fallback, which moves
  // along with the cone. Without a cone value both count as 0.
  const { value: cone = 0 } = useProperty<number>('coneAngle');
  return (
    <>
      <SelectionNumberRow property="coneAngle" words={coneAngle} span={{ min: 1, max: 179 }} />
      <SelectionNumberRow
        property="falloffAngle"
        words={falloffAngle}
        otherwise={cone * FALLOFF_PER_CONE_ANGLE}
        span={{ min: 0, max: 90 }}
      />
    </>
  );
}

function AreaRows() {
  // Rectangle and disc share the two size rows, which edit the x and y parts of a single size
  // property, so a change of shape needs no other fields.
  const { shape, sizeX, sizeY } = text.inspector.light;
  return (
    <>
      <SegmentedPropertyRow
        property="shape"
        words={shape}
        options={[
          { value: 'rectangle', label: shape.rectangle },
          { value: 'disc', label: shape.disc },
        ]}
      />
      <SelectionNumberRow property="size" part="x" words={sizeX} />
      <SelectionNumberRow property="size" part="y" words={sizeY} />
    </>
  );
}
