/** Which shape an object is. */
import { text } from '@velmora/core/interface/text/current-text';
import type { ShapeObject } from '@velmora/core/objects/records/object-record';
import { MenuRow } from '../../../kit/controls/rows.tsx';
import { useInspector } from '../frame/context.ts';
import { useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { SelectionChoiceRow, SelectionNumberRow } from './selection-rows.tsx';

/**
 * Taken from the keys of the labels, so each kind in the menu has a label, and a new shape there
 * must be given an entry in `KINDS` or be excluded here.
 */
type ShapeKind = Exclude<
  keyof (typeof text)['shapeLibrary']['shapes'],
  'pen' | 'pencil' | 'line' | 'curved-line' | 'bent-line'
>;

/** An arrow is four kinds, by its direction. */
const KINDS: Readonly<Record<ShapeKind, { readonly shapeType: string; readonly direction?: string }>> = {
  rectangle: { shapeType: 'rectangle' },
  ellipse: { shapeType: 'ellipse' },
  triangle: { shapeType: 'triangle' },
  diamond: { shapeType: 'diamond' },
  hexagon: { shapeType: 'hexagon' },
  chevron: { shapeType: 'chevron' },
  arrow: { shapeType: 'arrow', direction: 'right' },
  'arrow-down': { shapeType: 'arrow', direction: 'down' },
  'arrow-left': { shapeType: 'arrow', direction: 'left' },
  'arrow-up': { shapeType: 'arrow', direction: 'up' },
  'double-arrow': { shapeType: 'double-arrow' },
  star: { shapeType: 'star' },
  'speech-bubble': { shapeType: 'speech-bubble' },
};
/**
 * The order of the entries in `KINDS` is also the order of the menu.
 */
const KIND_IDS = Object.keys(KINDS) as readonly ShapeKind[];

/**
 * An arrow without a direction counts as pointing right. A shape that fits no entry gives
 * undefined, and the row then shows its own label instead of a kind.
 */
const kindOf = ({ shapeType, direction = 'right' }: ShapeObject): ShapeKind | undefined =>
  KIND_IDS.find((id) => {
    const kind = KINDS[id];
    // A kind without a direction accepts whatever direction the shape has: a star with the
    // direction 'left' is still a star.
    return kind.shapeType === shapeType && (kind.direction === undefined || kind.direction === direction);
  });

export function ShapeKindRow() {
  const inspector = useInspector();
  const words = text.inspector.kind.shape;
  const labels = text.shapeLibrary.shapes;
  const now = useRowFactsNow();
  // The set holds each kind once, so ten stars give one entry and aren't mixed. It can also hold
  // undefined, for shapes that fit no kind.
  const { kinds, flipped } = useRowFact(({ objects }) => {
    const shapes = objects.filter((object) => object.type === 'shape');
    return {
      kinds: [...new Set(shapes.map(kindOf))],
      flipped: shapes.some(({ flip }) => flip !== undefined),
    };
  });
  const [kind, another] = kinds;
  const isMixed = kinds.length > 1;
  return (
    <MenuRow
      label={words.label}
      ariaLabel={words.ariaLabel}
      infoTitle={words.ariaLabel}
      info={words.info}
      className={isMixed ? 'muted' : undefined}
      shown={isMixed ? text.propertyControls.mixed : kind ? labels[kind] : words.label}
      items={KIND_IDS.map((id) => ({ id, label: labels[id], checked: !another && id === kind }))}
      onChoose={(id) => {
        // Choosing the kind that is already shown does nothing. In a mixed selection every choice
        // goes through, since it makes the shapes alike.
        if (!isMixed && id === kind) return;
        const { shapeType, direction } = KINDS[id as ShapeKind];
        // The objects are read at the moment of choosing, and those that aren't shapes are left
        // out.
        const ids = now().objects.flatMap(({ id, type }) => (type === 'shape' ? [id] : []));
        // One update carries all the properties, so a shape isn't left with half a kind.
        // 'arrow-left' writes the type 'arrow' and the direction 'left'; 'star' leaves the
        // direction alone. A flip is reset so that it doesn't carry over to the chosen kind.
        void inspector.onUpdate(ids, [
          { property: 'shapeType', value: shapeType },
          ...(direction === undefined ? [] : [{ property: 'direction', value: direction } as const]),
          ...(flipped ? [{ property: 'flip', reset: true } as const] : []),
        ]);
      }}
    />
  );
}

/** For rectangles, pictures and videos. */
export function CornerRadiusRow() {
  // Objects that aren't shapes pass this test by themselves, so the caller decides which of them
  // get the row. A single ellipse in the selection hides it.
  const isShown = useRowFact(({ objects }) =>
    objects.every((object) => object.type !== 'shape' || object.shapeType === 'rectangle'),
  );
  return (
    isShown && (
      <SelectionNumberRow property="cornerRadius" words={text.inspector.style.rows.cornerRadius} max={720} slider />
    )
  );
}

export function FillRuleRow() {
  const { rows, fillRules } = text.inspector.style;
  // The keys of the words are the values that are written, so renaming one changes what is stored.
  return (
    <SelectionChoiceRow
      property="fillRule"
      words={rows.fillRule}
      options={Object.entries(fillRules).map(([value, label]) => ({ value, label }))}
      always
    />
  );
}

/** The arrowheads of lines. */
export function CapRows() {
  const { rows, caps } = text.inspector.style;
  // Both ends offer the same caps, in the order of their words.
  const options = Object.entries(caps).map(([value, label]) => ({ value, label }));
  return (
    <>
      <SelectionChoiceRow property="capStart" words={rows.startCap} options={options} always />
      <SelectionChoiceRow property="capEnd" words={rows.endCap} options={options} always />
    </>
  );
}
