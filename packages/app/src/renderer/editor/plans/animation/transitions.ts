/**
 * How one slide gives way to the next. A transition keeps what it can when its type changes, and the files hold only what
 * differs from the defaults.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import {
  defaultTransition,
  standardAnimationDuration,
  TRANSITION_KEY_KINDS,
  type TransitionType,
} from '@velmora/core/objects/motion-defaults';
import type { PlayingTransition, Transition } from '@velmora/core/presentation/file/records';
import { canonicalPresentationTransition } from '@velmora/core/presentation/file/settings';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

/** What only some transitions have. */
export type TransitionOptions = Partial<
  Pick<PlayingTransition, 'direction' | 'color' | 'interpolation' | 'match'> & { readonly duration: number }
>;
type TransitionOption = keyof typeof TRANSITION_KEY_KINDS;

export type TransitionStart = 'click' | 'automatically';

export function transitionTakes(type: TransitionType, option: TransitionOption): boolean {
  const types: readonly TransitionType[] = TRANSITION_KEY_KINDS[option];
  return types.includes(type);
}

export function transitionOfType(current: Transition | undefined, type: TransitionType): Transition {
  const { start, delay } = current ?? {};
  const started = { ...(start && { start }), ...(start && delay !== undefined && { delay }) };
  if (type === 'none') return { type, ...started };
  const playing = current && current.type !== 'none' ? current : null;
  const isSame = playing?.type === type;
  return {
    type,
    duration: playing?.duration ?? standardAnimationDuration,
    ...(playing?.direction && transitionTakes(type, 'direction') && { direction: playing.direction }),
    ...(isSame && playing.interpolation && { interpolation: playing.interpolation }),
    ...(isSame && playing.match && { match: playing.match }),
    ...(isSame && playing.color && { color: playing.color }),
    ...started,
  };
}

/** Without a delay the current one stays. */
export function transitionWithStart(current: Transition, start: TransitionStart, delay = current.delay): Transition {
  const { start: _start, delay: _delay, ...rest } = current;
  if (start === 'click') return rest;
  return { ...rest, start: 'automatically', ...(delay !== undefined && { delay }) };
}

/** Undefined where the transition has no such option. */
export function transitionWithOptions(current: Transition, options: TransitionOptions): Transition | undefined {
  const names = Object.keys(options) as TransitionOption[];
  return names.every((name) => transitionTakes(current.type, name))
    ? canonicalPresentationTransition({ ...current, ...options })
    : undefined;
}

// Of one slide

export type TransitionEdit =
  /** `default` is what the presentation shows between its slides. */
  | { readonly kind: 'type'; readonly type: TransitionType | 'default' }
  | { readonly kind: 'start'; readonly start: TransitionStart; readonly delay?: number }
  | { readonly kind: 'options'; readonly options: TransitionOptions };

/** Null when the slide's transition can't be changed so. */
export function transitionEditOperation(slide: ResolvedSlide, edit: TransitionEdit): OperationRecord | null {
  const value = editedTransition(slide, edit);
  if (value === undefined) return null;
  const changes = [{ property: 'transition', value: value && canonicalPresentationTransition(value) }] as const;
  return { type: 'updateSlideProperties', slideId: slide.id, changes };
}

function editedTransition(slide: ResolvedSlide, edit: TransitionEdit): Transition | null | undefined {
  // A slide that follows the presentation starts from what it shows, so that one change doesn't take the rest away.
  const shown: Transition = slide.transition ?? defaultTransition;
  switch (edit.kind) {
    case 'type':
      return edit.type === 'default' ? null : transitionOfType(shown, edit.type);
    case 'start':
      return transitionWithStart(shown, edit.start, edit.delay);
    case 'options':
      return slide.provenance.transitionOverridden ? transitionWithOptions(shown, edit.options) : undefined;
  }
}
