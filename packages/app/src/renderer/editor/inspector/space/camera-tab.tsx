/** The camera that looks at the slide's 3D objects: its lens, where it stands and what it looks at. */
import { text } from '@velmora/core/interface/text/current-text';
import { DEFAULT_RENDER_EFFECTS_DISTANCE } from '@velmora/core/objects/catalogue/camera';
import { cameraTarget } from '@velmora/core/objects/geometry/camera';
import type { CameraObject } from '@velmora/core/objects/records/object-record';
import { SelectRow, SwitchRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { removePropertyOperation } from '../../plans/remove-property.ts';
import { useInspector } from '../frame/context.ts';
import { useBaseReason } from '../moment/base-only.tsx';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { SelectionNumberRow, withPart } from '../rows/selection-rows.tsx';
import { PositionSection } from './arrange-rows.tsx';
import { ConstraintsSection } from './constraints.tsx';
import { AimRows } from './point-of-interest.tsx';
import { RelationsSection } from './relations.tsx';

/**
 * Position gets no axes here and so shows all three. The aim rows work out the point that the
 * camera looks at through pointOf, which hands over the object first and the size second;
 * cameraTarget wants them the other way round, so they are swapped.
 */
export function CameraTab() {
  const { geometry, space } = text.inspector;
  const { x, y, z, add, remove } = space.target;
  return (
    <>
      <RowGroup>
        <SelectionNumberRow property="focalLength" words={geometry.focalLength} span={{ min: 10, max: 200 }} slider />
        <SelectionNumberRow property="lensShift" words={geometry.lensShift} otherwise={0} />
      </RowGroup>
      <PositionSection />
      <AimRows
        words={{ info: { x: x.info, y: y.info, z: z.info }, add: add.info, remove: remove.info }}
        pointOf={(camera, size) => cameraTarget(size, camera as CameraObject)}
      />
      <RelationsSection />
      <ConstraintsSection />
      <MotionBlurSection />
      <RenderEffectsSection />
    </>
  );
}

/**
 * The blur that is written when the switch is turned on. It is also the base for changing a single
 * part if there is no blur when the edit's turn comes, and its type is the one that the section
 * reads the property with.
 */
const NEW_BLUR = { shutter: 0.5, shutterPosition: 'center', samples: 8 } as const;

/**
 * There is no separate flag: the switch is on while the property has a value, and the rows for its
 * parts appear with it. Turning it on writes NEW_BLUR whole, so earlier settings don't come back.
 * After 32 samples, switching off and on again gives 8.
 */
function MotionBlurSection() {
  const { onEdit, onPreparePanelChange } = useInspector();
  const { title, on, shutter, shutterPosition, samples } = text.inspector.geometry.motionBlur;
  const { ids, value: blur } = useProperty<typeof NEW_BLUR>('motionBlur');
  const edits = useRowEdits('motionBlur', ids);
  // The ids are asked for inside the plan, so they are read when it runs and not when the section
  // was rendered. The first one is taken without a check, which relies on an object being there by
  // then.
  const turnOff = () =>
    onEdit((slide) => removePropertyOperation(slide, ids()[0]!, 'motionBlur'), { stepName: 'turnOff' });
  return (
    <InspectorSection
      title={title}
      onPrepare={onPreparePanelChange}
      toggle={{
        info: on.info,
        reason: useBaseReason(on.baseOnly),
        checked: blur !== undefined,
        onChange: (isOn) => void (isOn ? edits.set(NEW_BLUR, { stepName: 'turnOn' }) : turnOff()),
      }}
    >
      {blur && (
        <>
          <SelectionNumberRow property="motionBlur" part="shutter" words={shutter} fresh={NEW_BLUR} min={0} />
          <AnimatedPropertyRow property="motionBlur.shutterPosition" label={shutterPosition.label}>
            <SelectRow<string>
              label={shutterPosition.label}
              info={shutterPosition.info}
              value={blur.shutterPosition}
              options={Object.entries(shutterPosition.choices).map(([value, label]) => ({ value, label }))}
              onChange={(value) => void edits.update((shown) => withPart(shown ?? NEW_BLUR, 'shutterPosition', value))}
            />
          </AnimatedPropertyRow>
          <SelectionNumberRow property="motionBlur" part="samples" words={samples} fresh={NEW_BLUR} min={1} max={64} />
        </>
      )}
    </InspectorSection>
  );
}

/**
 * A missing part counts as off, because the switches below compare with true.
 */
interface Effects {
  readonly globalIllumination?: boolean;
  readonly ambientOcclusion?: boolean;
}

/**
 * A switch stores something only where it departs from the fallback. If the fallback has ambient
 * occlusion on, turning it on resets the part and turning it off writes false. Without a fallback
 * it is the reverse: off resets and on writes true. Writing the fallback's own value instead would
 * cut the part loose from later changes to it.
 */
function RenderEffectsSection() {
  const { onPreparePanelChange } = useInspector();
  const { title, distance, ...switches } = text.inspector.geometry.renderEffects;
  // Both default to an empty object, so the parts can be read below without asking whether the
  // property exists.
  const { ids, value: effects = {}, fallback: given = {} } = useProperty<Effects>('renderEffects');
  const edits = useRowEdits('renderEffects', ids);
  // The starting distance grows with the default scale of the style: at a scale of 2 it is twice
  // the constant. It is handed to the distance row as its fresh value.
  const reach = useRowFact(({ style, objects }) =>
    objects.length > 0 ? DEFAULT_RENDER_EFFECTS_DISTANCE * style.defaultScale : NOT_SHOWN,
  );
  // These are the keys of the words, of the stored value and of the fallback alike, so one list
  // serves all three. The distance row below shows as soon as one of them is on.
  const names = ['globalIllumination', 'ambientOcclusion'] as const;
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      {names.map((name) => (
        <AnimatedPropertyRow key={name} property={`renderEffects.${name}`} label={switches[name].label}>
          <SwitchRow
            {...switches[name]}
            checked={effects[name] === true}
            onChange={(isOn) =>
              void (isOn === (given[name] ?? false)
                ? edits.reset(name) // it follows its layout again
                : edits.update((shown) => withPart(shown, name, isOn)))
            }
          />
        </AnimatedPropertyRow>
      ))}
      {names.some((name) => effects[name]) && (
        <SelectionNumberRow property="renderEffects" part="distance" words={distance} fresh={{ distance: reach }} />
      )}
    </InspectorSection>
  );
}
