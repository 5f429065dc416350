/** What an output knows of a slide beside its picture: its words for people who don't see it, and how it plays. */
import { scene3dObjects } from '@velmora/core/animation/space/layer-members';
import { type ShowAnimation, slideShowAnimation } from '@velmora/core/animation/show-animation';
import { type AnimationScene, animationSceneOf } from '@velmora/core/render/animation-scene';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import { arrivedStills, type RenderResources } from '@velmora/core/render/prepared-resources';
import type { RenderMemo, SlideSet } from '@velmora/core/render/render-memo';
import { scene3dPieceKey } from '@velmora/core/render/scene3d-piece-key';
import { hasGlass, pageRigs } from '@velmora/core/render/slide-rigs';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import { deckContext, slideContext } from '@velmora/core/scene/build/slide-context';
import { plainWordsOf, slideTitle } from '@velmora/core/scene/words/plain-text';
import type { PlayedMedium, SlideWebVideo } from '../../shared/show/played-media.ts';
import { notesPlainText } from './notes-text.ts';
import { type OutputFiles, playingParts } from './slide-media.ts';

export interface ExportSlideFields extends PlayedFields {
  /** What titles it, on one line; empty without a title. */
  readonly heading: string;
  /** The object that says so. */
  readonly titleId?: string;
  /** The lines of the speaker notes, without empty ones. */
  readonly notes: readonly string[];
}

/** Of documents that play. */
interface PlayedFields {
  readonly motion?: Pick<ShowAnimation, 'transition' | 'automaticTransition'>;
  readonly animationScene?: AnimationScene;
  /** The objects that have to do with its 3D layer, sorted. */
  readonly scene3dObjects?: readonly string[];
  /** Stays the same for as long as the layer looks the same. */
  readonly scene3dRevision?: string;
  /** It has glass, behind which no flat object ever moves. */
  readonly scene3dSeesFlat?: true;
  readonly media?: readonly PlayedMedium[];
  readonly webVideos?: readonly SlideWebVideo[];
}

export interface FieldsContext {
  readonly join: RenderableJoin;
  readonly state: 'authored' | 'final';
  readonly resources: RenderResources;
  readonly files: OutputFiles;
  readonly reuse?: { readonly memo: RenderMemo; readonly addressing: string } | undefined;
}

/**
 * @param notes as the presentation has them now: the slide was drawn before, maybe, when they were others
 * @param reachable the slides that links can lead to
 */
export async function exportSlideFields(
  context: FieldsContext,
  joined: JoinedSlide,
  notes: string,
  reachable: SlideSet,
): Promise<ExportSlideFields> {
  const { join, state, resources, reuse } = context;
  const { slide, scene, models } = joined;
  const { master } = join.selectedMaster;
  const { fields = {}, locale } = slideContext(deckContext(join.pair.record!), slide, master)?.context ?? {};
  const make = async (slides: SlideSet): Promise<ExportSlideFields> => {
    const title = slideTitle(slide, fields);
    const lines = notesPlainText(notes, fields).text.split('\n');
    return {
      heading: plainWordsOf(title?.text ?? '', fields),
      ...(title && { titleId: title.id }),
      notes: lines.filter((line) => line.trim() !== ''),
      ...(state === 'authored' && (await playedFields(context, joined, slides))),
    };
  };
  if (!reuse) return make(reachable);

  const { memo, addressing } = reuse;
  const records = [slide, master].map((record) => memo.token(record));
  const files = [joined.resources, models?.revision, arrivedStills(scene, resources)];
  const seen = JSON.stringify([records, files, fields, locale, notes]);
  return memo.rememberAsking(scene, `export ${state} ${addressing}`, seen, reachable, make);
}

async function playedFields(
  { join, resources, files }: FieldsContext,
  { slide, scene, actions, models, resources: fileRevision }: JoinedSlide,
  reachable: SlideSet,
): Promise<PlayedFields> {
  const { pair, selectedMaster, dependencies } = join;
  const linked = new Set(slide.slideLinks.map(({ slideId }) => slideId));
  const deck = { deck: deckContext(pair.record!), master: selectedMaster.master };
  const animationScene = await animationSceneOf(deck, slide, scene, resources, {
    links: { slideIds: [...linked].filter((slideId) => reachable.has(slideId)) },
    forShow: true,
    actions,
    ...(models && { rigs: pageRigs(models, slide) }),
  });
  const { transition, automaticTransition } = slideShowAnimation(slide, actions);
  const in3d = scene3dObjects(scene, slide, standsInScene3dLayer);
  const ids = new Set(in3d);
  const seesFlat = models !== undefined && hasGlass(models) && restsBesides(animationScene, ids);
  const revision =
    animationScene && scene3dPieceKey(dependencies, scene, animationScene, ids, seesFlat ? fileRevision : undefined);
  const { media, webVideos } = playingParts(scene, files, animationScene);
  return {
    ...(transition && { motion: { transition, ...(automaticTransition && { automaticTransition }) } }),
    ...(animationScene && { animationScene }),
    ...(revision !== undefined && { scene3dObjects: in3d, scene3dRevision: revision }),
    ...(revision !== undefined && seesFlat && { scene3dSeesFlat: true }),
    ...(media.length > 0 && { media }),
    ...(webVideos.length > 0 && { webVideos }),
  };
}

/** Whether the animation moves none but these objects. */
function restsBesides(scene: AnimationScene | undefined, ids: ReadonlySet<string>): boolean {
  return (scene?.animation.steps ?? []).every(({ curves, cues = [] }) =>
    [...curves.map(({ target }) => target.objectId), ...cues.map(({ cue }) => cue.object)].every((id) => ids.has(id)),
  );
}
