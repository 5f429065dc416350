/** The films and sounds of a slide, as PowerPoint's timing lists them. */
import { effectivePresentationAnimationKeyframes } from '@velmora/core/animation/values/curve-keyframes';
import { text } from '@velmora/core/interface/text/current-text';
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import type { AudioNode, VideoNode } from '@velmora/core/scene/node-types';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { masterObject } from '@velmora/core/scene/slide-facts';
import { objectShapeName, SCENE3D_MOVIE_PATTERN } from '../element-names.ts';
import type { BuiltShape, BuiltSlide, Warn } from '../slide-records.ts';
import { mediumOf } from './media-lengths.ts';

export interface SlideSound {
  readonly objectId?: string;
  readonly kind: 'audio' | 'video';
  readonly shape: symbol;
  readonly loop: boolean;
  /** From 0 to 1. */
  readonly volume: number;
  readonly autoplay: boolean;
  readonly visible: boolean;
  /** A sound that nothing else starts waits for a click of its own. */
  readonly hasOwnClick: boolean;
  /** It goes on over the slides that follow. */
  readonly acrossSlides?: true;
  /** The film of a movement in the 3D layer belongs to a click, counted from 1; that of the slide's entry to 0. */
  readonly movement?: number;
  /** It is there only once it plays. */
  readonly comes?: true;
}

/** Without those of which nothing is played. */
export function slideSounds(slide: BuiltSlide, shapes: readonly BuiltShape[], warn: Warn): readonly SlideSound[] {
  const { scene, joined, played } = slide;
  const playing = new Map(
    shapes
      .filter(({ name, element }) => !played.get(name)?.empty && mediumOf(element))
      .map(({ name, shape }) => [name, shape]),
  );
  const movements = Array.from(playing).flatMap(([name, shape]): SlideSound[] => {
    const movement = SCENE3D_MOVIE_PATTERN.exec(name)?.[1];
    if (movement === undefined) return [];
    const silent = {
      loop: played.get(name)?.loops === true,
      volume: 0,
      autoplay: false,
      visible: true,
      hasOwnClick: false,
    };
    return [{ kind: 'video', shape, ...silent, movement: Number(movement) }];
  });
  const media = scene.nodes.flatMap((node): SlideSound[] => {
    if (node.type !== 'audio' && node.type !== 'video') return [];
    const shape = playing.get(objectShapeName(node.id));
    if (!shape) return [];
    const { id: objectId, type: kind, loop, autoplay, visible } = node;
    const { quietest, loudest } = volumeRange(node, joined.slide);
    if (visible && quietest < loudest) warn(text.pptx.volume(kind), objectId);
    const hasOwnClick = kind === 'audio' && !masterObject(joined.slide, objectId);
    return [{ objectId, kind, shape, loop, volume: loudest, autoplay, visible, hasOwnClick }];
  });
  // They lie one upon the other.
  return [...media, ...movements.map((each, index): SlideSound => (index > 0 ? { ...each, comes: true } : each))];
}

/** PowerPoint plays a sound at one volume. */
function volumeRange({ id, type, volume }: AudioNode | VideoNode, { objects, initial = [], steps }: ResolvedSlide) {
  const isVolume = ({ target }: { readonly target: { readonly objectId: string; readonly parameter: string } }) =>
    target.objectId === id && target.parameter === 'volume';
  const usual = descriptorDefault(type, 'volume') as number;
  const numberOr = (value: unknown, otherwise: number) =>
    typeof value === 'number' ? value : value === null ? usual : otherwise;
  const object = objects.find((each) => each.id === id);
  const own = object && 'volume' in object ? object.volume : undefined;
  const first = numberOr(initial.find(isVolume)?.value, object ? (own ?? usual) : volume);
  const later = steps.flatMap(({ curves }) =>
    curves
      .filter(isVolume)
      .flatMap((curve) => effectivePresentationAnimationKeyframes(curve).map(({ value }) => numberOr(value, first))),
  );
  return { quietest: Math.min(first, ...later), loudest: Math.max(first, ...later) };
}
