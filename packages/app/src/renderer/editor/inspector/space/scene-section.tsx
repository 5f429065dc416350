/** The 3D scene of a slide: the camera and the lights, to be selected, and the light that comes from all around. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import {
  isFixedObjectType,
  isPresentationSpaceObject,
  LIGHT_TYPES,
  type LightType,
  WORLD_OBJECT_ID,
} from '@velmora/core/objects/object-types';
import { DEFAULT_FOCAL_LENGTH } from '@velmora/core/objects/catalogue/camera';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { InspectorSection, InspectorTitle } from '../../../kit/controls/section.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { ObjectKindIcon } from '../../controls/object-kind-icon.tsx';
import { newLight } from '../../plans/light-type.ts';
import { selectObjects } from '../../state/selection.ts';
import { useInspector } from '../frame/context.ts';
import { useBaseReason } from '../moment/base-only.tsx';
import { objectFactsSource, RowFactsContext, useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { SelectionColorRow } from '../rows/paint.tsx';
import { useProperty } from '../rows/row-edits.ts';
import { Drawn, SelectionNumberRow } from '../rows/selection-rows.tsx';

/**
 * Lists the camera and the lights of a slide as buttons that select them, adds new lights and
 * edits the World. The list is worked out first, and when it is empty the whole section stays
 * away, World rows included. The rows of the World are the same components that edit selected
 * objects: a RowFactsContext around them swaps in the facts of the World, so they must stay inside
 * it. Adding a light and changing the World go through the inspector's edit and update calls.
 */
interface SceneSectionProps {
  /** The page is a layout: its slides may have what it hasn't. */
  readonly ofLayout?: boolean;
}

/** Every slide has a camera and a World; they matter once there is something for them to show. */
export function SceneSection({ ofLayout = false }: SceneSectionProps) {
  const { onPreparePanelChange } = useInspector();
  const { scene } = text.inspector;
  const rows = useRowFact(({ slide }) => {
    // Without a slide the list is empty, and "every" is true for an empty list, so the next check
    // ends in no rows as well, except on a layout.
    const objects = slide?.objects.filter(isPresentationSpaceObject) ?? [];
    // One space object that isn't of a fixed type is enough to bring up the section, even if it
    // gets no row of its own, since only cameras and lights pass the filter below. A layout skips
    // this check and shows the section as soon as it has a camera or a light.
    if (!ofLayout && objects.every(({ type }) => isFixedObjectType(type))) return [];
    return objects.filter(({ type }) => type === 'camera' || type === 'light');
  });
  if (rows.length === 0) return null;
  return (
    <InspectorSection title={scene.title} onPrepare={onPreparePanelChange}>
      {rows.map((object) => (
        <button
          key={object.id}
          type="button"
          className="scene-space-row"
          data-info-title={objectDisplayName(object)}
          data-info={object.type === 'camera' ? scene.row.camera : scene.row.light}
          onClick={() => editorSessions.prepareForChange() && void selectObjects([object.id])}
        >
          <ObjectKindIcon object={object} />
          <span className="author-words">{objectDisplayName(object)}</span>
          <span className="muted">
            {object.type === 'camera' && `${object.focalLength ?? DEFAULT_FOCAL_LENGTH} mm`}
            {object.type === 'light' && text.inspector.light.types[object.lightType]}
          </span>
        </button>
      ))}
      <AddLightButton />
      <RowFactsContext value={worldFacts}>
        <Drawn by="environment">
          <WorldRows />
        </Drawn>
      </RowFactsContext>
    </InspectorSection>
  );
}

/**
 * Made once for the module, so the context gets the same value on every render. One made while
 * rendering would be new each time and make all rows that read the context render again.
 */
const worldFacts = objectFactsSource(WORLD_OBJECT_ID);

function AddLightButton() {
  const { onEdit } = useInspector();
  const now = useRowFactsNow();
  const { addLight } = text.inspector.scene;
  // The slide's id comes from the slide handed to the edit, and the size is read at that moment,
  // so the new light fits the slide it is put into.
  const add = (type: LightType) =>
    onEdit(({ id: slideId }) => ({ type: 'insertObject', slideId, object: newLight(type, now().style.size) }));
  return (
    <MenuButton
      {...addLight}
      items={LIGHT_TYPES.map((id) => ({ id, label: text.inspector.light.types[id] }))}
      onChoose={(type) => void add(type as LightType)}
    />
  );
}

/**
 * Stands in the same list as the keys of the environment maps, so no map may ever have this key.
 */
const COLOR = 'color';

function WorldRows() {
  const { onUpdate } = useInspector();
  const { title, environment, intensity, color, rotation } = text.inspector.scene.world;
  // Without a value the list shows 'studio'. The ids are a function, called only when something is
  // chosen.
  const { ids, value } = useProperty<keyof typeof environment.maps>('environment');
  const { value: ofColor } = useProperty<string>('color');
  // A color wins over the map in what the list shows. That is why choosing a map also clears the
  // color in the same update: with only the map written, the list would still stand on the color.
  // Choosing the color sets white and leaves the stored map as it is.
  const isColor = ofColor !== undefined;
  // While there is a reason, it replaces the usual info and disables every map but the current
  // one, which has to stay selectable as the shown value. The color option isn't disabled by it.
  const atStep = useBaseReason(environment.atStep);
  return (
    <>
      <InspectorTitle sub>{title}</InspectorTitle>
      <SelectRow<string>
        label={environment.label}
        info={atStep ?? environment.info}
        value={isColor ? COLOR : (value ?? 'studio')}
        options={[
          ...Object.entries(environment.maps).map(([map, label]) => ({
            value: map,
            label,
            disabled: atStep !== undefined && map !== (value ?? 'studio'),
          })),
          { value: COLOR, label: color.label, separated: true },
        ]}
        onChange={(chosen) =>
          void onUpdate(
            ids(),
            chosen === COLOR
              ? [{ property: 'color', value: '#ffffff' }]
              : [
                  { property: 'environment', value: chosen },
                  { property: 'color', clear: true },
                ],
          )
        }
      />
      {isColor && <SelectionColorRow property="color" words={color} opaque />}
      <SelectionNumberRow property="intensity" words={intensity} slider span={{ min: 0, max: 5 }} />
      <SelectionNumberRow
        property="environmentRotation"
        words={rotation}
        reason={isColor ? rotation.colored : undefined}
      />
    </>
  );
}
