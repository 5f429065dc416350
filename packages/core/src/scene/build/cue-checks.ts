/** Clips that can't play as their author means: of Actions that the model lacks, or that leave links behind. */
import { lettersAway } from '../../animation/space/letter-places.ts';
import { modelFile } from '../../animation/space/placing-records.ts';
import type { ClipCue } from '../../animation/records.ts';
import { cuePlace, stepPlace } from '../../animation/targets.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { preparedResourceKey } from '../../base/names/resource-keys.ts';
import { posable } from '../../media/models/model-rig.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { issueMessage } from '../../messages/author-message.ts';
import type { SceneNode } from '../node-types.ts';
import { holdsLink } from '../nodes/text-model.ts';
import type { ResolvedSlide, SlideObject } from '../resolution-types.ts';
import type { SceneContext, SceneIssue } from '../types.ts';

/**
 * A clip cue joined with the object it plays on and the place in the record that an issue points
 * to.
 */
interface PlacedClip {
  readonly cue: ClipCue;
  readonly object: SlideObject;
  readonly at: KeyPath;
}

/** A model whose file nobody has read says nothing about its Actions. */
export function clipIssues(
  slide: ResolvedSlide,
  nodes: readonly SceneNode[],
  rigs: SceneContext['rigs'],
): SceneIssue[] {
  // Made once, as every cue of every step looks up its object here.
  const byId = new Map(slide.objects.map((object) => [object.id, object]));
  const clips = slide.steps.flatMap((step) =>
    (step.cues ?? []).flatMap(({ id, cue }): PlacedClip[] => {
      const object = byId.get(cue.object);
      // Cues of other types are left out, and so are clips whose object isn't on this slide;
      // nothing is reported for them here.
      return cue.type === 'clip' && object ? [{ cue, object, at: cuePlace(stepPlace(step.id), id) }] : [];
    }),
  );
  // Most of the work below is needed only when there are clips, so a slide without them ends here.
  if (clips.length === 0) return [];
  const drawn = new Map(nodes.map((node) => [node.id, node]));
  // An object without a drawn node gives undefined, which leavesLinks answers with false.
  const away = clips.filter((clip) => leavesLinks(clip, drawn.get(clip.object.id), rigs));
  const issue = (code: string, message: 'cue.link-letters-away' | UnplayableCode, { cue, at }: PlacedClip) => {
    const values = { id: cue.object, action: cue.action };
    return {
      severity: 'warning',
      code,
      disposition: 'show-presentation',
      slideId: slide.id,
      objectId: cue.object,
      recordAt: at,
      ...issueMessage({ code: message, values }),
    } as const;
  };
  // All issues about links come first, then those about Actions, each in the order of the steps.
  return [
    ...away.map((clip) => issue('link-letters-out-of-place', 'cue.link-letters-away', clip)),
    ...clips.flatMap((clip) => {
      const code = unplayableCode(clip, rigs);
      return code ? [issue('unknown-action', code, clip)] : [];
    }),
  ];
}

type UnplayableCode = 'cue.extrusion-action' | 'cue.unknown-action';

/**
 * The extruded text is asked about first, because its answer doesn't depend on a rig. For all
 * others a missing rig means that nothing can be said, so there is no issue.
 */
function unplayableCode({ object, cue }: PlacedClip, rigs: SceneContext['rigs']): UnplayableCode | undefined {
  if (object.type === 'text' && object.model?.type === 'extrusion') return 'cue.extrusion-action';
  const rig = rigOf(object, rigs);
  // Looks only at the record's own entries, so an Action named 'toString' isn't found by way of
  // the prototype.
  return rig && ownEntry(rig.actions, cue.action) === undefined ? 'cue.unknown-action' : undefined;
}

/**
 * Gives undefined both for an object without a model file and for a file that has no rig in the
 * context. Callers treat the two alike.
 */
function rigOf(object: SlideObject, rigs: SceneContext['rigs']) {
  const file = modelFile(object);
  return file && ownEntry(rigs, preparedResourceKey(file, 'model'));
}

/** Whether the Action ends with letters away from their links, which stay. */
function leavesLinks({ object, cue }: PlacedClip, node: SceneNode | undefined, rigs: SceneContext['rigs']): boolean {
  // A looping clip has no end at which letters could come to rest, so it is passed over together
  // with everything that isn't a text.
  const rig = object.type === 'text' && !cue.loop ? rigOf(object, rigs) : undefined;
  // An unknown Action is left to unplayableCode, so it isn't reported here as well.
  if (!posable(rig) || ownEntry(rig.actions, cue.action) === undefined) return false;
  // Links can sit on the object as a whole or in its words, so both are handed over.
  if (node?.type !== 'text' || !holdsLink(object as { readonly link?: string }, node.content)) return false;
  const { action, clipTrim, clipOffset } = cue;
  // An endless elapsed time asks for the pose after the clip has run out, however long it is. Trim
  // and offset are left out when they are unset or zero.
  const end = { action, elapsed: Infinity, ...(clipTrim && { clipTrim }), ...(clipOffset && { clipOffset }) };
  return lettersAway(rig, end, node.style.lineHeight / 2);
}
