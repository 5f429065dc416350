/** Words that come in and go out piece by piece. */
import { namedLookOf, namedLooks, withNamedLook } from '@velmora/core/animation/text-motion/named-looks';
import { joinOperations } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { TextMotionKind } from '@velmora/core/objects/records/text-motion';
import { SelectRow } from '../../../../kit/controls/rows.tsx';
import { InspectorSection, SectionMore } from '../../../../kit/controls/section.tsx';
import { OFF_OPTION } from '../../../../kit/fields/select-field.tsx';
import { removeEntranceOrExit } from '../../../plans/animation/effects/entrances.ts';
import { commitAnimationChange } from '../../../state/animation/commits.ts';
import { useRuntime } from '../../../state/editor-page.ts';
import { useRevealed } from '../../../state/inspector-navigation.ts';
import { isThemeShown } from '../../../state/theme-editing.ts';
import { useInspector } from '../../frame/context.ts';
import { useRowFact } from '../../moment/row-facts.ts';
import { shared } from '../../slide-tab/slide-edits.ts';
import { DeliveryRows } from './delivery-rows.tsx';
import { TextMotionCurveRows } from './interpolation-rows.tsx';
import { MotionNumberRow } from './motion-number-row.tsx';
import {
  type AnyMotion,
  type PieceUnit,
  type TextMotionSettings,
  useTextMotion,
  withOrder,
  withUnit,
} from './motion-settings.ts';

/**
 * The two sections share no state. Each reads the selection for its own kind.
 */
export function TextMotionSections() {
  return (
    <>
      <TextMotionSection kind="enter" />
      <TextMotionSection kind="exit" />
    </>
  );
}

/**
 * Reads the motions once and hands the same settings to its rows. The unit row goes away once
 * steps call the paragraphs, and the delivery rows need an entrance on a slide where every unit is
 * the paragraph. The remaining rows need at least one motion: with three texts of which one moves,
 * `motions` has one entry and they appear, while `units` has three.
 */
function TextMotionSection({ kind }: { readonly kind: TextMotionKind }) {
  const inspector = useInspector();
  const motion = useTextMotion(kind);
  // All selected objects, not just those with words, as this only serves to reveal the section.
  // The ids that get edited are those in `motion`.
  const ids = useRowFact(({ objects }) => objects.map(({ id }) => id));
  const isTheme = useRuntime(isThemeShown);
  const words = text.inspector[kind];
  return (
    <InspectorSection
      title={words.title}
      onPrepare={inspector.onPreparePanelChange}
      reveal={useRevealed(ids, [`${kind}.progress`])}
    >
      {!motion.isDelivered && <UnitRow motion={motion} />}
      {kind === 'enter' && !isTheme && motion.units.every((unit) => unit === 'paragraph') && <DeliveryRows />}
      {motion.motions.length > 0 && (
        <>
          <EffectRow motion={motion} />
          {motion.isDelivered ? (
            <MotionNumberRow motion={motion} path="duration" words={text.inspector.enter.delivery.duration} />
          ) : (
            <MotionNumberRow motion={motion} path="progress" words={words.progress} slider />
          )}
          <SectionMore title={words.title} {...words.more} onPrepare={inspector.onPreparePanelChange}>
            <MotionNumberRow motion={motion} path="look.offset.x" words={words.offsetX} />
            <MotionNumberRow motion={motion} path="look.offset.y" words={words.offsetY} />
            <MotionNumberRow motion={motion} path="look.scale" words={words.lookScale} />
            <MotionNumberRow motion={motion} path="look.rotation" words={words.lookRotation} />
            <MotionNumberRow motion={motion} path="look.blur" words={words.lookBlur} />
            <MotionNumberRow motion={motion} path="look.opacity" words={words.lookOpacity} />
            <MotionNumberRow motion={motion} path="look.wipe" words={words.lookWipe} />
            <TextMotionCurveRows motion={motion} />
            <MotionNumberRow motion={motion} path="fade" words={words.fade} />
            {!motion.isDelivered && <TurnRows motion={motion} />}
          </SectionMore>
        </>
      )}
    </InspectorSection>
  );
}

/**
 * The rows take the settings from the section instead of reading them again, so they all show the
 * same state.
 */
interface RowProps {
  readonly motion: TextMotionSettings;
}

/** What moves by itself. It also turns the motion on and off. */
function UnitRow({ motion: { kind, ids, units, edits } }: RowProps) {
  const { basedOn } = text.inspector[kind];
  // Decides how the motion is turned off, since a theme has no steps to tidy up.
  const isTheme = useRuntime(isThemeShown);
  // On a slide, what steps do with the motion goes with it.
  const remove = () =>
    commitAnimationChange((slide) => joinOperations(ids.flatMap((id) => removeEntranceOrExit(slide, id, kind) ?? [])), {
      stays: true,
      step: 'changeAnimation',
    });
  // A unit goes through `edits.update` and not through `change`, because `change` leaves words
  // without a motion alone and this row has to start one for them. `withUnit` keeps the other
  // values of a motion that is there. Turning off clears the value in a theme, while on a slide it
  // joins the removals for all ids into one operation; objects with nothing to remove add none.
  const choose = (unit: PieceUnit | typeof OFF_OPTION) =>
    unit === OFF_OPTION
      ? isTheme
        ? edits.clear()
        : remove()
      : edits.update((shown) => withUnit(kind, shown as AnyMotion | undefined, unit));
  // Words that stand still count as off, so a selection of one text moving by word and one that
  // doesn't move compares 'word' with off and has no common value.
  return (
    <SelectRow<PieceUnit | typeof OFF_OPTION>
      label={basedOn.label}
      info={basedOn.info}
      infoKeys={text.inspector.textMotion.basedOn.rows}
      {...shared(units.map((unit) => unit ?? OFF_OPTION))}
      options={[
        { value: OFF_OPTION, label: basedOn.off },
        ...UNITS.map((value, index) => ({ value, label: text.enter.pieces[value], separated: index === 0 })),
      ]}
      onChange={(unit) => void choose(unit)}
    />
  );
}

/**
 * The order here is the order in the menu. The first entry carries the line that separates the
 * units from off.
 */
const UNITS: readonly PieceUnit[] = ['paragraph', 'word', 'character', 'character-and-space'];

/**
 * Choosing a name rewrites each motion through `withNamedLook`; words without a motion stay as
 * they are.
 */
function EffectRow({ motion: { kind, motions, change } }: RowProps) {
  const { label, info, rows, custom, effects } = text.inspector[kind].effect;
  // Widened to plain strings, since the names come from `namedLooks` and are looked up by value.
  // Every name listed there needs its words here.
  const names: Readonly<Record<string, string>> = effects;
  // The name is worked out from the values of each motion, with defaults filled in, and isn't read
  // from a field. When there is no name to show, the row falls back on the custom words.
  const shown = shared(motions.map((motion) => namedLookOf(kind, motion)));
  return (
    <SelectRow<string>
      label={label}
      info={info}
      infoKeys={rows}
      value={shown.value ?? ''}
      mixed={shown.mixed}
      unnamed={shown.value === undefined ? custom : undefined}
      options={namedLooks(kind).map((value) => ({ value, label: names[value]! }))}
      onChange={(name) => void change((motion) => withNamedLook(kind, motion, name))}
    />
  );
}

/**
 * How the pieces take their turns. The section leaves these rows out for delivered paragraphs,
 * which steps call instead.
 */
function TurnRows({ motion }: RowProps) {
  const { kind, read, change } = motion;
  const words = text.inspector[kind];
  // The seed row depends on this: it shows only when all the motions are random. Choosing another
  // order drops the seed through `withOrder`, so a later return to random starts from the default
  // seed.
  const order = read<(typeof ORDERS)[number]>('order');
  return (
    <>
      <SelectRow
        label={words.order.label}
        info={words.order.info}
        infoKeys={text.inspector.textMotion.order.rows}
        {...order}
        options={ORDERS.map((value) => ({ value, label: words.order[value] }))}
        onChange={(value) => void change(withOrder(value))}
      />
      {order.value === 'random' && !order.mixed && <MotionNumberRow motion={motion} path="seed" words={words.seed} />}
      <MotionNumberRow motion={motion} path="spread" words={words.spread} />
      <MotionNumberRow motion={motion} path="pause" words={words.pause} />
    </>
  );
}

/**
 * Gives both the options and the type of the order that is read, so the two can't drift apart.
 * Each value is also a key of the order's words. Standing below its use is fine, as it is read
 * only when a row renders.
 */
const ORDERS = ['forward', 'backward', 'center-to-ends', 'ends-to-center', 'random'] as const;
