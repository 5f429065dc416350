/**
 * What the animation of the slide does with the properties that rows show: in Base where they are animated, in a step
 * whether they are keyed at the playhead.
 */
import type { AnimationTarget } from '@velmora/core/animation/records';
import { sameData } from '@velmora/core/base/data/plain-data';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { takesSpaceParent } from '@velmora/core/objects/object-types';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import type { AnimationScope } from '../../../session/edit-scope.ts';
import { showNotice } from '../../../session/notices.ts';
import { renderEntryOf } from '../../../session/render-state.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { stopTransport, transportState } from '../../../session/step-transport.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import type { PropertyAnimation, RowAnimations } from '../../controls/animated-row.tsx';
import { isBroughtInBy } from '../../plans/animation/recording/brought-in.ts';
import { newKeyframeId } from '../../plans/animation/recording/resolve.ts';
import { isEveryScopeProperty, isKeylessProperty } from '../../plans/animation/recording/properties.ts';
import {
  animatedAt,
  animatedParametersOf,
  keyframeStateAt,
  playedObjectAt,
  resetLandsInScope,
  toggleKeyframes,
} from '../../plans/keyframes.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { runtimeNow, windowSession } from '../../state/editor-page.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import type { RowFactsSource } from './row-facts.ts';

/** All that a description follows from. */
interface Inputs {
  readonly slide: ResolvedSlide;
  readonly scope: AnimationScope;
  readonly ids: readonly string[];
  readonly disabled: boolean;
}

/**
 * Keyed weakly, so an entry can go together with its source. Rows with the same source share one
 * set of caches.
 */
const known = new WeakMap<RowFactsSource, RowAnimations>();

/** One for each source, so that rows drawn ahead speak of their own object. */
export function rowAnimationsOf(facts: RowFactsSource): RowAnimations {
  let animations = known.get(facts);
  if (!animations) known.set(facts, (animations = newRowAnimations(facts)));
  return animations;
}

/**
 * Keeps what was described for one set of inputs. Each method calls now() first, which empties the
 * caches when an input has changed, so nothing stale is answered.
 */
function newRowAnimations(facts: RowFactsSource): RowAnimations {
  let inputs: Inputs | null = null;
  let read: readonly unknown[] = [];
  let described = new Map<string, PropertyAnimation>();
  let before = described;
  let resets = new Map<string, boolean>();

  // Compares the inputs one by one with those of the last call. The ids are joined into one string
  // because a new selection array with the same ids must count as unchanged. The first call finds
  // nothing to compare with and so fills the inputs.
  const now = (): Inputs | null => {
    const state = runtimeNow();
    const { editing } = windowSession().scopes.getState();
    const { selection } = facts.now();
    const slide = isThemeShown(state) ? null : activeSlideOf(state);
    const disabled = editingUnavailable(state) || transportState.getState().playback !== null;
    const ids = selection.map(({ id }) => id).join(' ');
    const next = [slide, editing.slideId, editing.scope, ids, disabled];
    if (next.some((each, index) => each !== read[index])) {
      // The edited scope belongs to one slide. When another slide is shown, its rows are described
      // as in Base.
      const scope: AnimationScope = editing.slideId === slide?.id ? editing.scope : { kind: 'base' };
      inputs = slide && { slide, scope, ids: selection.map(({ id }) => id), disabled };
      read = next;
      // The old descriptions move to before, where describe can still find a record that turns out
      // equal.
      before = described;
      described = new Map();
      resets = new Map();
    }
    return inputs;
  };

  return {
    // The answer is kept for each property and part until the inputs change. Without a slide, as
    // when the theme is shown, it is true.
    takesReset(property, part) {
      const given = now();
      const name = `${property} ${part}`;
      const taken =
        resets.get(name) ?? (!given || takesReset(given, { property, ...(part !== undefined && { part }) }));
      resets.set(name, taken);
      return taken;
    },
    // Playback is heard as well as the facts, because it decides whether rows are disabled.
    subscribe(listener) {
      const ends = [facts.subscribe(listener), transportState.subscribe(listener)];
      return () => {
        for (const end of ends) end();
      };
    },
    describe(property) {
      const given = now();
      if (!given || given.ids.length === 0) return null;
      const ready = described.get(property);
      if (ready) return ready;
      // New inputs often lead to the same description. The earlier record is then handed out
      // again, so that a reader comparing by identity sees no change.
      const last = before.get(property);
      const next = describe(given, property);
      const kept = last && sameData(last, next) ? last : next;
      described.set(property, kept);
      return kept;
    },
    toggle(property) {
      const given = now();
      if (given) toggle(given, property);
    },
    // Goes nowhere when the open editor doesn't let the panel change. Locked objects count too,
    // since showing where they are animated edits nothing. Where no such place is found, it shows
    // what stands before the first step.
    show(property) {
      const given = now();
      if (!given || !editorSessions.prepareForPanelChange()) return;
      const { slide } = given;
      const targets = targetsOf(given, property, { locked: true });
      windowSession().scopes.showScope(slide.id, animatedAt(slide, targets) ?? { kind: 'start' });
    },
  };
}

/** Of those that the row is about: others needn't have the property. */
function targetsOf({ slide, ids }: Inputs, property: string, { locked = false } = {}): readonly AnimationTarget[] {
  // A property can be a path, and its first part names the entry in the catalogue: 'x.y.z' gives
  // 'x'. A name that isn't in the catalogue is asked of every selected object that the slide has;
  // one that is there, of groups and of the types that draw it.
  const [head] = property.split('.', 1) as [string];
  const isProperty = Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, head);
  const hierarchy = slideHierarchy(slide);
  const shown = ids.filter((id) => {
    const type = hierarchy.get(id)?.type;
    return type && (!isProperty || type === 'group' || draws(type, head as ObjectProperty));
  });
  return animatedParametersOf(slide, shown, property, { locked });
}

function describe(inputs: Inputs, property: string): PropertyAnimation {
  const { slide, scope, ids, disabled } = inputs;
  const [head] = property.split('.', 1) as [string];
  const hierarchy = slideHierarchy(slide);
  const all = targetsOf(inputs, property, { locked: true });
  // The first list has locked objects in it and tells whether there is anything to animate; this
  // one leaves them out and tells what can be edited.
  const free = targetsOf(inputs, property);
  const available = all.length > 0;
  if (scope.kind === 'base') {
    const animated = animatedAt(slide, all) !== undefined;
    // The places of these are their own until something animates them.
    const isPlace = !Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, head);
    // One free target is enough for a property of the catalogue. For a place, at least one must be
    // neither a group nor of a type that takes a space parent. With no free targets this is false.
    const startTakesEdit = free.some(({ objectId }) => {
      const { type } = hierarchy.get(objectId)!;
      return !isPlace || !(type === 'group' || takesSpaceParent(type));
    });
    return { scope: 'base', available, animated, startTakesEdit, disabled };
  }
  // What the step brings in hasn't been seen before, so that it changes itself.
  const isNew = !available && scope.kind === 'step' && ids.every((id) => isBroughtInBy(slide, scope.stepId, id));
  // One object for which the property is keyless makes the whole row keyless, whereas isNew needs
  // every selected object to be brought in by this step.
  const keyless =
    isNew ||
    isEveryScopeProperty(head) ||
    ids.some((id) => {
      const object = hierarchy.get(id);
      return object !== undefined && isKeylessProperty(head, object);
    });
  const state = keyframeStateAt(slide, scope, free, actionsOf(slide.id));
  const played = state === 'effect' ? playedObjectAt(slide, scope, free) : undefined;
  // Locked means that there are targets but none of them is free. A row without targets isn't
  // locked but unavailable.
  const locked = available && free.length === 0;
  return { scope: scope.kind, available, state, ...(played && { played }), keyless, locked, disabled };
}

/**
 * Undefined while the slide has no render entry; the callers pass that on.
 */
const sceneOf = (slideId: string) => renderEntryOf(runtimeNow(), slideId)?.section.animationScene;
const actionsOf = (slideId: string) => sceneOf(slideId)?.actions;

/**
 * Without an aim, which is so in Base, a reset is taken. In a step or before the first one, it
 * depends on whether the reset would land in that scope.
 */
function takesReset({ scope, slide, ids }: Inputs, reset: Parameters<typeof resetLandsInScope>[3]): boolean {
  const aim = aimOf({ scope, slide });
  const edit = { keyframeId: newKeyframeId, scene: sceneOf(slide.id) };
  return !aim || resetLandsInScope(slide, aim, ids, reset, edit);
}

/**
 * Null in Base, where there are no keyframes to aim at, and while no presentation is there.
 */
function aimOf({ scope, slide }: Pick<Inputs, 'scope' | 'slide'>): EditAim | null {
  const { snapshot } = runtimeNow();
  if (!snapshot || scope.kind === 'base') return null;
  return { sessionId: snapshot.sessionId, slideId: slide.id, scope, geometrySpace: 'parameter' };
}

function toggle(inputs: Inputs, property: string): void {
  const { slide } = inputs;
  const aim = aimOf(inputs);
  if (!aim) return;
  // Comes after the check of the aim, so that a press in Base doesn't stop playback.
  stopTransport();
  void windowSession().submitEdit(
    ({ document }) => {
      // The slide is looked up again in the document that the edit is given, and the targets are
      // worked out from it, because it may differ from the one that the row described. A slide
      // that is gone gives no operation.
      const current = document.presentation.slides.find(({ id }) => id === slide.id);
      if (!current) return null;
      const targets = targetsOf({ ...inputs, slide: current }, property);
      const edit = { keyframeId: newKeyframeId, scene: sceneOf(slide.id) };
      const { operation, refusal } = toggleKeyframes(current, aim, targets, edit);
      if (refusal !== undefined) showNotice(refusal);
      return operation;
    },
    undefined,
    aim,
  );
}
