/**
 * A slide ready to be drawn at any moment of its animation, in any process: the host hands it to pages, shows and
 * players as plain data.
 */
import type { ActionLengths, HeldAnimation, PresentationAnimation } from '../animation/records.ts';
import { animationOfSlide, slideShowAnimation } from '../animation/show-animation.ts';
import { NO_ACTIONS } from '../animation/steps/action-lengths.ts';
import type { LinkOptions } from '../markup/types.ts';
import { slideContext, type DeckContext } from '../scene/build/slide-context.ts';
import type { ResolvedSlide, SlideObject } from '../scene/resolution-types.ts';
import { iconsUsed } from '../scene/words/icons.ts';
import type { SceneContext, SceneDrawing, SlideScene } from '../scene/types.ts';
import type { ThemeMaster } from '../themes/records.ts';
import type { MasterSchemes } from '../themes/schemes.ts';
import { preparedSceneResources, type PreparedResources, type RenderResources } from './prepared-resources.ts';

export interface AnimationScene {
  readonly objects: readonly SlideObject[];
  readonly animation: SceneAnimation;
  /** Without anything that the moment decides. */
  readonly scene: StandingScene;
  readonly schemes: MasterSchemes;
  readonly context: SceneContext;
  readonly resources: PreparedResources;
  readonly actions: ActionLengths;
  readonly links: SceneLinks;
}

export interface SceneAnimation extends PresentationAnimation {
  /** What the author wrote, for editors. */
  readonly heldAnimation?: HeldAnimation;
}

export type StandingScene = Omit<SlideScene, keyof SceneDrawing | 'painted'>;

export interface SceneLinks extends Omit<LinkOptions, 'linkSlideIds'> {
  /** The slides that its links can lead to. */
  readonly slideIds?: readonly string[];
}

export interface AnimationSceneOptions {
  readonly actions?: ActionLengths;
  readonly links?: SceneLinks;
  /** The steps are the clicks of a show. */
  readonly forShow?: boolean;
  /** Of the slide's models, by the key of their file. */
  readonly rigs?: SceneContext['rigs'];
}

/** Nothing for a slide whose scheme the master doesn't have. */
export async function animationSceneOf(
  { deck, master }: { readonly deck: DeckContext; readonly master: ThemeMaster },
  slide: ResolvedSlide,
  built: SlideScene,
  resources: RenderResources,
  { actions = NO_ACTIONS, links = {}, forShow = false, rigs }: AnimationSceneOptions = {},
): Promise<AnimationScene | undefined> {
  const context = slideContext(deck, slide, master)?.context;
  if (!context) return undefined;
  const { nodes: _nodes, ghosts: _ghosts, poses: _poses, painted: _painted, ...scene } = built;
  const { light, dark, schemes } = master;
  return {
    objects: slide.objects,
    animation: sceneAnimation(slide, actions, forShow),
    scene,
    schemes: { light, dark, ...(schemes && { schemes }) },
    context: rigs ? { ...context, rigs } : context,
    resources: await preparedSceneResources(built, resources, false, [...iconsUsed(slide)]),
    actions,
    links,
  };
}

function sceneAnimation(slide: ResolvedSlide, actions: ActionLengths, forShow: boolean): SceneAnimation {
  const { heldAnimation } = slide;
  if (!forShow) return { ...animationOfSlide(slide), ...(heldAnimation && { heldAnimation }) };
  const { autoStart, initial, steps } = slideShowAnimation(slide, actions);
  return { ...(autoStart && { autoStart }), ...(initial && { initial }), steps };
}
