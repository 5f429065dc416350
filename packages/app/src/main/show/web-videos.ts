/** What an author is told before a show about its videos of other sites: where they can't play, or hide what is before them. */
import { playedSlide } from '@velmora/core/animation/sampling/played-slide';
import { effectivePresentationStepDuration } from '@velmora/core/animation/steps/clicks';
import type { AnimationMoment, PlayedStep } from '@velmora/core/animation/records';
import { inSlices, type Resumable } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import { parseWebVideoUrl } from '@velmora/core/objects/records/web-video-links';
import { newMomentMemo, resolveMoment } from '@velmora/core/render/moment';
import type { Size } from '@velmora/shell/desktop-shell';
import { canPlayAt, playerPlace } from '../../shared/show/web-video-places.ts';
import type { ExportDocument, ExportSlide } from '../output/export-document.ts';

type Slide = Pick<ExportSlide, 'index' | 'webVideos' | 'animationScene'>;

/** The least time between two moments of a step, in seconds. */
const JUST_BEFORE = 1e-6;

/**
 * Nothing when all of them play as they do on the slides.
 *
 * @param display on which the audience sees them, in its pixels
 */
export async function webVideoLimitations(
  { width, height, slides }: Pick<ExportDocument, 'width' | 'height'> & { readonly slides: readonly Slide[] },
  display: Size,
  signal: AbortSignal,
): Promise<string | undefined> {
  const scale = Math.min(display.width / width, display.height / height);
  const [partial, covering, several] = [[] as number[], [] as number[], [] as number[]];
  for (const slide of slides) {
    const { index, webVideos = [] } = slide;
    if (webVideos.length === 0) continue;
    const found = await inSlices(watchedSlide(slide, { width, height, scale }), signal);
    if (found.isPartial) partial.push(index);
    if (found.covers) covering.push(index);
    if (webVideos.filter(({ url }) => parseWebVideoUrl(url)?.provider === 'youtube').length > 1) several.push(index);
  }
  return text.videoImport.limitations(partial, several, covering) || undefined;
}

/** Looks at each moment at which a video may begin, move or go. */
function* watchedSlide(
  { webVideos = [], animationScene: scene }: Slide,
  shown: Parameters<typeof canPlayAt>[1],
): Resumable<{ readonly isPartial: boolean; readonly covers: boolean }> {
  let [isPartial, covers] = [false, false];
  if (!scene) return { isPartial, covers };
  const started = new Set(webVideos.flatMap(({ autoplay, objectId }) => (autoplay ? [objectId] : [])));
  const covering = new Set(webVideos.flatMap((video) => (video.covered ? [video.objectId] : [])));
  const memo = newMomentMemo();
  function* look(moment: AnimationMoment): Resumable<void> {
    const { nodes } = (yield* resolveMoment(scene!, moment, [], memo)).resolved;
    for (const node of nodes) {
      if (node.type !== 'web-video' || !node.visible || !started.has(node.id)) continue;
      const canPlay = canPlayAt(playerPlace(node), shown);
      isPartial ||= !canPlay;
      covers ||= canPlay && covering.has(node.id);
    }
  }
  yield* look({ stepId: null, time: 0 });
  for (const step of playedSlide(scene.animation, scene.objects, scene.actions).played.steps) {
    const cues = [...(step.cues ?? [])].sort((one, other) => one.time - other.time);
    for (const time of momentsOf(step)) {
      for (const { cue } of cues.filter((each) => each.time <= time)) if (cue.type === 'play') started.add(cue.object);
      yield* look({ stepId: step.id, time });
    }
  }
  return { isPartial, covers };
}

/** Everything happens at a keyframe, at a cue or at the end, or just before it. */
function momentsOf(step: PlayedStep): readonly number[] {
  const { curves, cues = [] } = step;
  const keyframes = curves.flatMap((curve) => curve.keyframes);
  const times = [0, effectivePresentationStepDuration(step), ...[...keyframes, ...cues].map(({ time }) => time)];
  const moments = times.flatMap((time) => (time > 0 ? [time - JUST_BEFORE, time] : [time]));
  return [...new Set(moments)].toSorted((one, other) => one - other);
}
