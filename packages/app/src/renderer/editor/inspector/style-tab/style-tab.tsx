/**
 * How the selected objects look, for one of any kind as well as for many. A row shows when all of them draw its property;
 * the line is there as soon as one has it.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { isPresentationSpaceObject, type ObjectType } from '@velmora/core/objects/object-types';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { mayMask } from '../../../../shared/plans/mask-toggle.ts';
import { ownValue } from '../../plans/object-values.ts';
import { ChartRows } from '../chart/chart-rows.tsx';
import { AdjustSection } from '../media-tab/adjust.tsx';
import { useRowFact } from '../moment/row-facts.ts';
import { BlendModeRow, BlurRow, MaskSwitchRow, OpacityRow, WipeRows } from '../rows/compositing.tsx';
import { DescriptionRows } from '../rows/description.tsx';
import { IconRow } from '../rows/icon.tsx';
import { SelectionColorRow, SelectionFillRow } from '../rows/paint.tsx';
import { PlaneStyleRows } from '../rows/planes.tsx';
import { RepeaterSection } from '../rows/repeater.tsx';
import { RowGroup } from '../rows/row-group.tsx';
import { Drawn, SelectionNumberRow } from '../rows/selection-rows.tsx';
import { CapRows, CornerRadiusRow, FillRuleRow, ShapeKindRow } from '../rows/shape.tsx';
import { ShadowSection } from '../rows/shadow.tsx';
import { StrokeSection } from '../rows/stroke.tsx';
import { TableStyleRows } from '../rows/table.tsx';
import { TrimRows } from '../rows/trim.tsx';

/** They say on their own tab what screen readers read. */
const MEDIA: ReadonlySet<ObjectType> = new Set(['image', 'video', 'web-video']);

/** Icons are drawn on a grid of their own, whatever their size on the slide. */
const ICON_STROKE = { min: 1, max: 3 };

export function StyleTab() {
  // One object in space is enough for inSpace, while clips and masks need every object to agree: a
  // mask selected together with an ordinary shape still gets the look rows. The length is checked
  // before the type, so the first object exists where it is read.
  const { inSpace, clips, masks, hasMediaTab } = useRowFact(({ objects }) => ({
    inSpace: objects.some(isPresentationSpaceObject),
    // What only cuts out others isn't seen itself.
    clips: objects.every((object) => ownValue(object, 'useAsMask') === true),
    masks: objects.every(mayMask),
    hasMediaTab: objects.length === 1 && MEDIA.has(objects[0]!.type),
  }));
  // Replaces the whole tab, even when flat objects are selected as well.
  if (inSpace) return <PlaneStyleRows />;
  // The fill rule has two places but shows in one at a time. Normally it sits with the fill in
  // LookRows; when all objects only cut out others, those rows are gone, and it moves beside the
  // mask switch, since it still shapes what is cut out.
  return (
    <>
      <OwnRows />
      {!clips && <LookRows />}
      {masks && (
        <RowGroup>
          {clips && (
            <Drawn by="fillRule">
              <FillRuleRow />
            </Drawn>
          )}
          <MaskSwitchRow />
        </RowGroup>
      )}
      <Drawn by="repeater">
        <RepeaterSection />
      </Drawn>
      {!hasMediaTab && (
        <Drawn by="alt">
          <RowGroup>
            <DescriptionRows />
          </RowGroup>
        </Drawn>
      )}
    </>
  );
}

/** What only one kind has. */
function OwnRows() {
  // An icon reuses the common color words with only the info exchanged. ICON_STROKE goes into the
  // weight row twice, as the limits and as the span, so the slider runs over just what is allowed:
  // 1 to 3 in steps of 0.1, with no unit.
  const { rows } = text.inspector.style;
  // Each group hangs on one property that stands for its kind, such as headerRow for tables and
  // chartType for charts. A new group needs a property that no other kind draws, or it would show
  // up there too.
  return (
    <>
      <Drawn by="shapeType">
        <RowGroup>
          <ShapeKindRow />
          <CornerRadiusRow />
        </RowGroup>
      </Drawn>
      <Drawn by="icon">
        <RowGroup>
          <IconRow />
          <SelectionColorRow property="color" words={{ ...rows.color, info: rows.color.iconInfo }} />
          <SelectionNumberRow
            property="strokeWeight"
            words={rows.strokeWeight}
            {...ICON_STROKE}
            span={ICON_STROKE}
            unit=""
            step={0.1}
            slider
          />
        </RowGroup>
      </Drawn>
      <Drawn by="headerRow">
        <TableStyleRows />
      </Drawn>
      <Drawn by="chartType">
        <ChartRows />
      </Drawn>
      <Drawn by="capStart">
        <RowGroup>
          <CapRows />
        </RowGroup>
      </Drawn>
    </>
  );
}

function LookRows() {
  // A mix of images and videos still counts as pictures, but a web video doesn't. Pictures get
  // their corner radius beside the opacity; shapes have theirs with the kind of shape in OwnRows.
  // For tables "every" matters too: a table selected with a shape gets no default fill color
  // passed.
  const { isPicture, isOne, areTables } = useRowFact(({ objects }) => ({
    isPicture: objects.every(({ type }) => type === 'image' || type === 'video'),
    isOne: objects.length === 1,
    areTables: objects.every(({ type }) => type === 'table'),
  }));
  // A Drawn inside another shows only if both conditions hold, so the fill rule needs a fill, the
  // blend mode an opacity and the wipe a blur. The stroke is the exception marked with "some": one
  // object that has it is enough. The adjustments need more than one object here, so they aren't
  // offered twice for a single picture.
  return (
    <>
      <Drawn by="fill">
        <RowGroup>
          <SelectionFillRow {...(areTables && { defaultColor: 'background' })} />
          <Drawn by="fillRule">
            <FillRuleRow />
          </Drawn>
        </RowGroup>
      </Drawn>
      <Drawn by="strokeStyle" some>
        <StrokeSection />
      </Drawn>
      <Drawn by="trim">
        <TrimRows />
      </Drawn>
      <Drawn by="opacity">
        <RowGroup>
          {isPicture && <CornerRadiusRow />}
          <OpacityRow />
          <Drawn by="blendMode">
            <BlendModeRow />
          </Drawn>
        </RowGroup>
      </Drawn>
      {/* One picture has them on its Media tab. */}
      {!isOne && (
        <Drawn by="grayscale">
          <AdjustSection />
        </Drawn>
      )}
      <Drawn by="dropShadow">
        <ShadowSection />
      </Drawn>
      <Drawn by="blur">
        <InspectorSection title={text.inspector.sections.effects}>
          <BlurRow />
          <Drawn by="wipe">
            <WipeRows />
          </Drawn>
        </InspectorSection>
      </Drawn>
    </>
  );
}
