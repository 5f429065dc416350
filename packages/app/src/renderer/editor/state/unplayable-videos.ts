/**
 * Videos whose picture the browser can't play, as phones and studios record them: in a show their sound would play over a
 * still picture. It is known once their still is there. A video with a poster of its own needs none.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { preparedFrameKey } from '@velmora/core/base/names/resource-keys';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { renderEntryOf } from '../../session/render-state.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';

const NONE: readonly SlideObject[] = [];

/** Those of the slide that is shown. */
export function unplayableVideos(state: RuntimeState): readonly SlideObject[] {
  const slideId = state.snapshot?.document.selection.activeSlideId;
  const scene = slideId && renderEntryOf(state, slideId)?.section.animationScene;
  return scene ? known.get(scene, () => scene.objects.filter((object) => isUnplayable(object, scene))) : NONE;
}

const known = new Memo<AnimationScene, readonly SlideObject[]>();

function isUnplayable(object: SlideObject, { resources }: AnimationScene): boolean {
  if (object.type !== 'video' || object.file === undefined || object.poster !== undefined) return false;
  const { file: path, scope = 'presentation', posterTime, mediaTrim } = object;
  const still = ownEntry(resources.records, preparedFrameKey({ scope, path }, posterTime ?? mediaTrim?.start ?? 0));
  return still?.unplayable === true || still?.status === 'invalid';
}
