/** How the words of the selected objects come in or go out, and the ways to change that for all of them at once. */
import { holdsWords } from '@velmora/core/objects/object-words';
import { TEXT_MOTION_DEFAULTS, TEXT_MOTION_LOOKS } from '@velmora/core/objects/motion-defaults';
import { readTextMotion, type TextMotionKind, type TextMotions } from '@velmora/core/objects/records/text-motion';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { deliveredMotion } from '../../../plans/animation/effects/delivery-look.ts';
import { ownValue } from '../../../plans/object-values.ts';
import type { ValueUpdate } from '../../frame/change-entries.ts';
import { useRowFact } from '../../moment/row-facts.ts';
import { partOf, type RowEdits, useRowEdits } from '../../rows/row-edits.ts';
import { withPart } from '../../rows/selection-rows.tsx';
import { type Shared, shared } from '../../slide-tab/slide-edits.ts';

export type AnyMotion = TextMotions[TextMotionKind];
export type PieceUnit = AnyMotion['basedOn'];

/** Words that aren't there can't move. */
export function carriesTextMotion(object: SlideObject): boolean {
  return object.type === 'text' || (object.type === 'shape' && holdsWords(object.text));
}

export interface TextMotionSettings {
  readonly kind: TextMotionKind;
  /** Keys the fields, so that half a typed value never lands on the next selection. */
  readonly key: string;
  readonly ids: readonly string[];
  /** Of each object; nothing for words that just stand there. */
  readonly units: readonly (PieceUnit | undefined)[];
  /** The motions of those that have one, with the defaults of what they leave open. */
  readonly motions: readonly AnyMotion[];
  /** Steps call the paragraphs of some of them one by one. */
  readonly isDelivered: boolean;
  /** What all motions have at this place; `look` stands for the look that pieces begin or end with. */
  readonly read: <Value>(path: string) => Shared<Value>;
  readonly edits: RowEdits;
  /** The change of one motion as an edit of whatever is selected: words that don't move are left alone. */
  readonly moving: (changed: (motion: AnyMotion) => AnyMotion) => ValueUpdate;
  /** Changes the motions that are there when the edit's turn comes. */
  readonly change: (changed: (motion: AnyMotion) => AnyMotion) => ReturnType<RowEdits['update']>;
}

export function useTextMotion(kind: TextMotionKind): TextMotionSettings {
  const { ids, own } = useRowFact(({ slide, objects }) => {
    const takers = objects.filter(carriesTextMotion);
    const called = (object: SlideObject) => (slide && kind === 'enter' ? deliveredMotion(slide, object) : undefined);
    return {
      ids: takers.map(({ id }) => id),
      own: takers.map((object) => ownValue(object, kind) ?? called(object) ?? null),
    };
  }) as { readonly ids: readonly string[]; readonly own: readonly (AnyMotion | null)[] };
  const edits = useRowEdits(kind, ids);
  const moving = (changed: (motion: AnyMotion) => AnyMotion) => (shown: unknown, object: SlideObject) => {
    const motion = (shown as AnyMotion | undefined) ?? own[ids.indexOf(object.id)];
    return motion ? changed(motion) : undefined;
  };
  const motions = own.filter((motion) => motion !== null).map((motion) => ({ ...TEXT_MOTION_DEFAULTS, ...motion }));
  return {
    kind,
    key: `${ids.join(':')} ${kind}`,
    ids,
    units: own.map((motion) => motion?.basedOn),
    motions,
    isDelivered: motions.some((motion) => 'delivery' in motion),
    read: <Value>(path: string) => shared(motions.map((motion) => partOf(motion, placeOf(kind, path)) as Value)),
    edits,
    moving,
    change: (changed) => edits.update(moving(changed)),
  };
}

export const withValue = (kind: TextMotionKind, path: string, value: unknown) => (motion: AnyMotion) =>
  withPart(motion, placeOf(kind, path), value) as AnyMotion;

const placeOf = (kind: TextMotionKind, path: string): string => path.replace(/^look\b/, TEXT_MOTION_LOOKS[kind].look);

export function withUnit(kind: TextMotionKind, motion: AnyMotion | undefined, basedOn: PieceUnit): AnyMotion {
  return motion ? { ...motion, basedOn } : readTextMotion(kind, { 'based-on': basedOn }, []);
}

/** Only a shuffle starts from a seed. */
export const withOrder = (order: NonNullable<AnyMotion['order']>) => (motion: AnyMotion) => {
  const { seed: _seed, ...ordered } = motion;
  return order === 'random' ? { ...motion, order } : { ...ordered, order };
};
