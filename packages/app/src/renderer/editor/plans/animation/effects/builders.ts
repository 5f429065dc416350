/** What an effect would move on an object from where it stands, and what the object needs first to take it. */
import { effectProblem } from '@velmora/core/animation/effects/playing-steps';
import { type EffectCurve, effectCurves } from '@velmora/core/animation/effects/presets';
import type { SampledValues } from '@velmora/core/animation/effects/sampled-values';
import type { EffectKind, PresentationStep } from '@velmora/core/animation/records';
import { type PieceUnit, textPieceUnit } from '@velmora/core/animation/text-motion/text-pieces';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { DEFAULT_WIPE } from '@velmora/core/objects/catalogue/common';
import { readTextMotion, type TextMotionKind, type TextMotions } from '@velmora/core/objects/records/text-motion';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { stepName } from '../names.ts';
import { type EffectChoice, movesInPieces, pieceUnitOf } from './choices.ts';

type AnyMotion = TextMotions[TextMotionKind];

export interface BuiltEffect {
  readonly curves: readonly EffectCurve[];
  /** What the object must be given before it can play the effect. */
  readonly prepare?: OperationRecord;
  readonly refusal?: string;
}

export interface EffectBuilder {
  readonly kind: EffectKind;
  /** As steps store it. */
  readonly effect: string;
  /** Nothing for an object that can't take the effect. */
  readonly build: (from: SampledValues, object: SlideObject) => BuiltEffect | undefined;
}

/** The slide on which an effect is built. */
export interface BuildingSlide {
  readonly id: string;
  /** With the curves of their effects, but for those that are being replaced. */
  readonly steps: readonly PresentationStep[];
  /** The slide's own steps, by which they are called. */
  readonly named: readonly PresentationStep[];
}

export function effectBuilder({ kind, effect }: EffectChoice, slide: BuildingSlide): EffectBuilder {
  const unit = kind === 'emphasis' ? undefined : pieceUnitOf(effect);
  if (!unit) {
    const build = (from: SampledValues, object: SlideObject): BuiltEffect | undefined => {
      const built = builtEffect(from, object, { kind, effect });
      return built && (effect === 'wipe' ? { ...built, ...wipeFromTheRight(slide, object) } : built);
    };
    return { kind, effect, build };
  }
  const motionKind = kind as TextMotionKind;
  return {
    kind,
    effect: 'pieces',
    build: (from, object) => builtPieces(from, object, { kind: motionKind, unit, slide }),
  };
}

function builtEffect(from: SampledValues, object: SlideObject, effect: EffectChoice): BuiltEffect | undefined {
  const curves = effectCurves(from, object, effect);
  return curves.length === 0 || effectProblem(from, object, NEW_STEP, effect) ? undefined : { curves };
}

const NEW_STEP = { id: 'step' };

/** Words that are read from there would otherwise come with their end first. What an author chose stays. */
function wipeFromTheRight({ id: slideId }: BuildingSlide, object: SlideObject): Pick<BuiltEffect, 'prepare'> {
  if (!('textDirection' in object) || object.textDirection !== 'rtl' || object.wipe) return {};
  const changes = [{ property: 'wipe', value: { ...DEFAULT_WIPE, angle: 270 } }] as const;
  return { prepare: { type: 'updateObjectProperties', slideId, objectId: object.id, changes } };
}

// Words

interface Pieces {
  readonly kind: TextMotionKind;
  readonly unit: PieceUnit;
  readonly slide: BuildingSlide;
}

function builtPieces(from: SampledValues, object: SlideObject, { kind, unit, slide }: Pieces): BuiltEffect | undefined {
  if (!movesInPieces(object, unit)) return undefined;
  const look = readTextMotion(kind, { 'based-on': unit }, []) as AnyMotion;
  const moving = { ...object, [kind]: motionOf(object, kind) ?? look } as SlideObject;
  const built = builtEffect(from, moving, { kind, effect: 'pieces' });
  return built && { ...built, ...pieceLookChange(slide, object, kind, look) };
}

export function motionOf(object: SlideObject, kind: TextMotionKind): AnyMotion | undefined {
  return kind in object ? (object as Partial<TextMotions>)[kind] : undefined;
}

/** The motion that the words need for the look; a refusal when another step plays them in other pieces. */
export function pieceLookChange(
  { id: slideId, steps, named }: BuildingSlide,
  object: SlideObject,
  kind: TextMotionKind,
  look: AnyMotion,
): Pick<BuiltEffect, 'prepare' | 'refusal'> {
  const current = motionOf(object, kind);
  const give = (value: AnyMotion): Pick<BuiltEffect, 'prepare'> => ({
    prepare: { type: 'updateObjectProperties', slideId, objectId: object.id, changes: [{ property: kind, value }] },
  });
  if (!current) return give(look);
  const unit = textPieceUnit(current);
  if (unit === textPieceUnit(look)) {
    return current.progress === look.progress ? {} : give({ ...current, progress: look.progress });
  }
  const other = steps.find((step) => playsPieces(step, object.id, kind));
  if (!other) return give(look);
  const name = objectDisplayName(object);
  return { refusal: text.effects.refusals.otherPieces(name, stepName(named, other.id), unit, kind === 'enter') };
}

function playsPieces({ curves, cues = [] }: PresentationStep, objectId: string, kind: TextMotionKind): boolean {
  return (
    curves.some(
      ({ target, keyframes }) =>
        target.objectId === objectId && target.parameter === `${kind}.progress` && keyframes.length > 0,
    ) ||
    (kind === 'enter' && cues.some(({ cue }) => cue.type === 'paragraph' && cue.object === objectId))
  );
}
