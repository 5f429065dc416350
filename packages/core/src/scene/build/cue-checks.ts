/** Clips that can't play: their model has no such Action, or its letters were made from outlines and have none at all. */
import { modelFile } from '../../animation/space/placing-records.ts';
import { cuePlace, stepPlace } from '../../animation/targets.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { preparedResourceKey } from '../../base/names/resource-keys.ts';
import { issueMessage } from '../../messages/author-message.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import type { SceneContext, SceneIssue } from '../types.ts';

/** A model whose file nobody has read says nothing about its Actions. */
export function unplayableClips(slide: ResolvedSlide, rigs: SceneContext['rigs']): SceneIssue[] {
  const clips = slide.steps.flatMap((step) =>
    (step.cues ?? []).flatMap(({ id, cue }) =>
      cue.type === 'clip' ? [{ cue, at: cuePlace(stepPlace(step.id), id) }] : [],
    ),
  );
  if (clips.length === 0) return [];
  const byId = new Map(slide.objects.map((object) => [object.id, object]));
  return clips.flatMap(({ cue, at }): SceneIssue[] => {
    const object = byId.get(cue.object);
    const code = object && problemOf(object, cue.action, rigs);
    if (!code) return [];
    return [
      {
        severity: 'warning',
        code: 'unknown-action',
        disposition: 'show-presentation',
        slideId: slide.id,
        objectId: cue.object,
        recordAt: at,
        ...issueMessage({ code, values: { id: cue.object, action: cue.action } }),
      },
    ];
  });
}

function problemOf(object: SlideObject, action: string, rigs: SceneContext['rigs']) {
  if (object.type === 'text' && object.model?.type === 'extrusion') return 'cue.extrusion-action';
  const file = modelFile(object);
  const rig = file && ownEntry(rigs, preparedResourceKey(file, 'model'));
  return rig && ownEntry(rig.actions, action) === undefined ? 'cue.unknown-action' : undefined;
}
