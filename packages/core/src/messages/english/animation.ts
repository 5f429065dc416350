/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../any-message.ts';
import { englishList, englishNumber, type Numbers, type Sentences, type Texts } from './words.ts';

/**
 * Each code maps to a function that builds its sentence from the message's values. `satisfies`
 * checks the table but keeps its exact codes and value types. The table is spread into
 * `AUTHOR_MESSAGES`, where a later entry with the same code would silently replace an earlier one,
 * so codes must differ across all the tables. Where a template writes quotes around a value, the
 * value must come without them; a bare `${id}` gets none here. Optional parts bring their own
 * leading space: `required` of a and b adds ` with its "a" and "b"`, and an empty or absent list
 * adds nothing.
 */
export const animationMessages = {
  'animation.path-contour': ({ at }: Texts<'at'>) => `"${at}" must be one contour from the move’s start to its end.`,
  'animation.path-open': ({ at }: Texts<'at'>) => `"${at}" must be an open contour of at least one segment.`,
  'animation.path-ends': ({ at }: Texts<'at'>) => `"${at}" must run from the move’s start at 0 0 to its end at 1 0.`,
  'animation.object-unknown': ({ id }: Texts<'id'>) => `The animation names ${id}, but its slide has no such object.`,
  'animation.parameter': ({ at, parameter }: Texts<'at' | 'parameter'>) =>
    `"${at}": "${parameter}" isn’t an animation parameter.`,
  'animation.parameter-type': ({ parameter, type, id }: Texts<'parameter' | 'type' | 'id'>) =>
    `Parameter "${parameter}" can’t be animated on ${type} ${id}.`,
  'animation.setting-needed': ({ id, key, required = [] }: Texts<'id' | 'key'> & { required?: readonly string[] }) =>
    `To play this animation, add "${key}"${required.length > 0 ? ` with its ${englishList(required.map(quotedId))}` : ''} to ${id}.`,
  'animation.point-start': ({ at, parameter }: Texts<'at' | 'parameter'>) =>
    `"${at}": "${parameter}" can’t have an initial value. Set one for each of its parts.`,
  'animation.rotation-whole': ({ at }: Texts<'at'>) =>
    `For a model, a light, a shadow catcher, or the camera, "${at}" must be a quaternion { w, x, y, z } when its "rotation-mode" is "quaternion". When one of these has no "rotation-mode", write each axis on its own as "rotation.x", "rotation.y", and "rotation.z". For any other object, "${at}" must be a number in degrees.`,
  'animation.rotation-number': ({ at }: Texts<'at'>) => `"${at}" must be a number in degrees.`,
  'animation.keyframe-start': ({ at }: Texts<'at'>) => `"${at}": "begin" must be before "time".`,
  'animation.interrupted-time': ({ at }: Texts<'at'>) => `"${at}": "interrupted.time" must be at or after "time".`,
  'animation.path-keyframe': ({ at }: Texts<'at'>) =>
    `"${at}": "motion-path" goes only on a "frame.position", "translation", or "position" keyframe.`,
  'animation.exponential-scale-keyframe': ({ at }: Texts<'at'>) =>
    `"${at}": "exponential-scale" goes only on a "scale", "scale.x", "scale.y", "scale.z", or "crop.scale" keyframe.`,
  'animation.target-repeated': ({ at }: Texts<'at'>) => `"${at}" lists the same object and parameter more than once.`,
  'animation.id-repeated': ({ at, id }: Texts<'at' | 'id'>) =>
    `"${at}": "${id}" is the id of more than one keyframe or cue in the step.`,
  'animation.curve-keyframes': ({ at }: Texts<'at'>) => `"${at}" needs at least one keyframe.`,
  'animation.paragraph-id': ({ at }: Texts<'at'>) => `"${at}" must be a paragraph id, such as "k3x9a2".`,
  'animation.paths-clash': ({ keyframe, id }: Texts<'keyframe' | 'id'>) =>
    `The "translation" path into keyframe "${keyframe}" and a "frame.position" path both turn ${id} to face along them. Only the "frame.position" path turns it.`,
  'animation.curves-clash': ({ step, point, axis }: Texts<'step' | 'point' | 'axis'>) =>
    `Step ${step} animates "${point}" and its part "${axis}". Only "${point}" plays.`,
  'animation.effect-keys': ({ step, id, curve }: Texts<'step' | 'id' | 'curve'>) =>
    `Step ${step} has an effect on ${id} and keyframes for "${curve}". Only the effect plays.`,
  'animation.effect-unseen': ({ id, step }: Texts<'id' | 'step'>) =>
    `The effect on ${id} in step ${step} plays nothing because a mask uses only its outline. Remove the effect.`,
  'animation.keyframes-same-time': ({
    keyframe,
    next,
    name,
    step,
    time,
  }: {
    /**
     * The keyframe that loses. It is named first in the sentence, and nothing here checks which of
     * the two comes first, so swapping it with `next` would tell the author that the wrong one
     * plays.
     */
    keyframe: string;
    /**
     * The keyframe that wins. It appears twice, once in the pair and once as the only one that
     * plays. Both ids come without quotes, because the template writes them.
     */
    next: string;
    /**
     * What both keyframes belong to. One name serves for the two, so the sentence fits only a
     * clash within the same curve, not keyframes of different ones that happen to share a time.
     */
    name: string;
    /**
     * Stands bare in the sentence, as it does in the other sentences about steps. Quotes, if there
     * are to be any, must already be part of the text.
     */
    step: string;
    /**
     * In seconds, and shared by both keyframes. The number goes into the text as it is, without
     * `englishNumber`, so 1.5 reads "1.5 s" and a long fraction would show all its digits. The
     * sentence about the repeat count, further down, does pass its figures through
     * `englishNumber`. This field is why the parameter type is written out: the others are all
     * texts, but the time is a number.
     */
    time: number;
  }) =>
    `Keyframes "${keyframe}" and "${next}" of "${name}" in step ${step} are both at ${time} s. Only "${next}" plays.`,
  'animation.repeat-shares-click': ({ step }: Texts<'step'>) =>
    `Step ${step} plays once. A step with a "repeat-count" repeats only when it plays alone on its click.`,
  'animation.exit-joins-entrance': ({ id, step }: Texts<'id' | 'step'>) =>
    `${id} can’t start its exit with its entrance. Set the "start" of step ${step} to "after-previous".`,
  'animation.keyed-before-entrance': ({ step, id }: Texts<'step' | 'id'>) =>
    `Because step ${step} brings ${id} in with an effect, no initial value, keyframe, or paragraph cue before that step can show or hide ${id} or set a parameter whose initial value comes from the effect. To change how ${id} enters, replace the effect with initial values and keyframes that play as it does.`,
  'animation.repeat-count-limit': ({ step, plays, limit }: Texts<'step'> & Numbers<'plays' | 'limit'>) =>
    `Step ${step} plays ${plays === 1 ? 'once' : `${englishNumber(plays)} times`}. A step lasts at most ${englishNumber(limit)} seconds.`,
  'animation.loop-start-past-end': ({ step, loopStart }: { step: string; loopStart: number }) =>
    `Step ${step} can’t loop from ${loopStart} s. Start the loop earlier, or give the step a "min-duration" past ${loopStart} s.`,
  'animation.loop-empty': ({ step, name }: Texts<'step' | 'name'>) =>
    `The loop of "${name}" in step ${step} repeats nothing, because it begins at the last keyframe. Set "loop-keyframe" to an earlier one.`,
  'cue.not-text': ({ id }: Texts<'id'>) => `${id} isn’t a text box or a shape.`,
  'cue.no-text': ({ id }: Texts<'id'>) => `${id} has no text.`,
  'cue.paragraph': ({ id, paragraph }: Texts<'id' | 'paragraph'>) =>
    `${id} has no paragraph with the id "${paragraph}".`,
  'cue.media-type': ({ id }: Texts<'id'>) => `${id} isn’t an audio object, a video, or a web video.`,
  'cue.not-model': ({ id }: Texts<'id'>) => `${id} isn’t a model or a 3D text.`,
  'cue.text-stride': ({ id }: Texts<'id'>) =>
    `${id} is a 3D text. Only a model’s clip can have a "stride". Remove the "stride".`,
  'cue.link-letters-away': ({ action, id }: Texts<'action' | 'id'>) =>
    `“${action}” ends with the letters of ${id} out of place. Clicking the letters there doesn’t open the link. Choose an Action that ends with the letters in place.`,
  'cue.unknown-action': ({ action, id }: Texts<'action' | 'id'>) =>
    `The “${action}” clip plays nothing because the model file of ${id} has no such Action. Choose another Action for the clip.`,
  'cue.extrusion-action': ({ action, id }: Texts<'action' | 'id'>) =>
    `The “${action}” clip plays nothing because the letters VelMora builds for ${id} have no Actions. Delete the clip.`,
} satisfies Sentences;
