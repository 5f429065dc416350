/**
 * Edits that can’t be made.
 */
import type { AnyMessage } from '../any-message.ts';
import {
  capitalize,
  englishChoice,
  englishList,
  englishMeasure,
  englishNumber,
  fixedObject,
  type Numbers,
  rescaledSubject,
  type RescaledSubject,
  type Sentences,
  type Texts,
} from './words.ts';

/**
 * Each function gets the message's values and, as a second argument, `word`, which turns a nested
 * message into text; `edit.slide-refused` uses it for its reason. The word tables at the end of
 * the module are constants declared after this one. That works because they are read only when a
 * sentence is built, by which time the module has run; reading them while this object is being
 * made would throw. Their keys also serve as the types of `type` and `looks`, so a new kind needs
 * its words there first. The rescale sentences take out the figures and pass the remaining values
 * on as the subject.
 */
export const editMessages = {
  'edit.object-locked': ({ id }: Texts<'id'>) => `Object ${id} is locked.`,
  'edit.object-beside-kept-words': ({
    id,
    slide,
    group,
    words,
  }: {
    /**
     * The object that the author tried to change, named again in the advice at the end. It comes
     * with its quotes, since the template adds none.
     */
    id: string;
    slide: string;
    /**
     * Chooses the sentence. When it is given, the id that the slide's own text shares is the
     * group's; when it is absent or empty, it is the object's own.
     */
    group?: string;
    /**
     * An object's id and not the text itself: the sentence says that the kept text shows as this
     * object.
     */
    words: string;
  }) =>
    group
      ? `Object ${id} can’t be changed on slide ${slide} because it’s in group ${group}, and the slide’s own text from an earlier layout has the group’s id in the file. That text shows as object ${words}. Change object ${id} in the layout or master.`
      : `Object ${id} can’t be changed on slide ${slide} because the slide’s own text from an earlier layout has the same id in the file. That text shows as object ${words}. Change object ${id} in the layout or master.`,
  'edit.group-locked': ({ id }: Texts<'id'>) => `Group ${id} is locked.`,
  'edit.slide-refused': ({ slide, reason }: { slide: string; reason: AnyMessage }, word) =>
    `Slide ${slide} can’t be edited. ${word(reason)}`,
  'edit.inherited-words': ({ id, slide }: Texts<'id' | 'slide'>) =>
    `Object ${id} on slide ${slide} shows the theme’s own words. Edit them in the layout or master.`,
  'edit.layout-words': ({ id, layout }: Texts<'id' | 'layout'>) =>
    `Object ${id} on a "${layout}" slide shows the theme’s own words. Edit them in the layout or master.`,
  'edit.text-not-owned': ({ id, slide }: Texts<'id' | 'slide'>) =>
    `Text ${id} can’t be replaced because no text object on slide ${slide} shows it.`,
  'edit.text-changed': () => 'Text changed since the match was found. Find it again.',
  'edit.words-changed': () => 'The presentation changed. Try again.',
  'edit.fixed-object-flags': ({ type }: Texts<'type'>) => `The ${fixedObject(type)} can’t be hidden or locked.`,
  'edit.own-object': ({ id }: Texts<'id'>) => `Object ${id} is the slide’s own and has no layout to reset to.`,
  'edit.mixed-parenting': () =>
    'VelMora can’t change any object’s group or parent in a move that mixes models, lights, shadow catchers, or the camera with other objects. Move the models, lights, shadow catchers, and the camera in one move and the other objects in another.',
  'edit.inherited-dissolve': ({ id }: Texts<'id'>) =>
    `Group ${id} can’t be ungrouped because it comes from the layout or master.`,
  'edit.animated-ungroup': ({ id }: Texts<'id'>) =>
    `Group ${id} has animation. Remove its animation before ungrouping.`,
  'edit.styled-ungroup': ({ id, looks }: { id: string; looks: readonly (keyof typeof GROUP_LOOK_WORDS)[] }) =>
    `Group ${id} can’t be ungrouped while it has ${englishChoice(looks.map((look) => GROUP_LOOK_WORDS[look]))}.`,
  'edit.remove-fixed': ({ type }: Texts<'type'>) =>
    type === 'camera'
      ? 'A slide always has its camera. Reset it to the layout to undo its changes.'
      : 'A slide always has its World. Set its intensity to 0 to turn it off.',
  'edit.all-locked': ({ action, ids }: { action: string; ids: readonly string[] }) =>
    `${ids.length === 1 ? 'Object' : 'Objects'} ${englishList(ids)} ${ids.length === 1 ? 'is' : 'are'} locked and can’t be ${action === 'delete' ? 'deleted' : 'duplicated'}.`,
  'edit.copy-fixed': ({ type }: Texts<'type'>) => `The ${fixedObject(type)} can’t be copied. A slide has only one.`,
  'edit.copy-too-far': ({ action }: Texts<'action'>) =>
    `VelMora can’t ${action === 'paste' ? 'paste' : 'duplicate'} that far from the slide.`,
  'edit.reorder-locked': () => 'Locked objects can’t change order relative to one another.',
  'edit.newer-slides': ({ ids }: { ids: readonly string[] }) =>
    `This version of VelMora can’t copy ${ids.length === 1 ? 'slide' : 'slides'} ${englishList(ids)}. Update VelMora, then try again.`,
  'edit.newer-objects': ({ action, ids }: { action: string; ids: readonly string[] }) =>
    `This version of VelMora can’t ${action} ${ids.length === 1 ? 'object' : 'objects'} ${englishList(ids)}. Update VelMora, then try again.`,
  'edit.unread-objects-inherited': ({
    change,
    ids,
  }: {
    /**
     * Only "promotion" has a sentence of its own. The other two go into the text as they stand, as
     * in "change the layout" and "the new layout", so another member would have to read as a noun
     * there or get a branch.
     */
    change: 'promotion' | 'layout' | 'theme';
    /**
     * Needs at least one id. An empty list would take the plural and name no object.
     */
    ids: readonly string[];
  }) => {
    // Decided once, because noun, pronoun and ending must agree throughout the sentence.
    const isOne = ids.length === 1;
    const objects = `${isOne ? 'object' : 'objects'} ${englishList(ids)}`;
    // Closes both sentences. These objects can't be read, so the advice is to correct the file;
    // the sentence for newer objects below advises an update instead.
    const mend = `Correct ${isOne ? 'it' : 'them'} in presentation.velc, then try again.`;
    // In a promotion the unreadable objects are on another slide that uses the layout. Otherwise
    // they are the listed objects themselves, which clash with what the new layout or theme
    // brings. Two ids and "theme" give "can’t change the theme because objects … can’t be read and
    // the new theme has the same ids".
    return change === 'promotion'
      ? `VelMora can’t add ${objects} to the layout because another slide that uses it has ${isOne ? 'an object' : 'objects'} of the same id that can’t be read. ${mend}`
      : `VelMora can’t change the ${change} because ${objects} can’t be read and the new ${change} has the same ${isOne ? 'id' : 'ids'}. ${mend}`;
  },
  'edit.newer-objects-inherited': ({
    change,
    ids,
  }: {
    change: 'promotion' | 'layout' | 'theme';
    /**
     * Decides between singular and plural just as above, and likewise has to hold at least one id.
     */
    ids: readonly string[];
  }) => {
    const isOne = ids.length === 1;
    const objects = `${isOne ? 'object' : 'objects'} ${englishList(ids)}`;
    // Returns early, which leaves only "layout" and "theme" for the sentence below, where the word
    // is put in as it stands.
    if (change === 'promotion') {
      // Whole clauses are chosen here and not single words, since article, noun and verbs all
      // change together: "an object … has the same id and is" against "objects … have the same ids
      // and are".
      const because = isOne
        ? 'an object on another slide that uses the layout has the same id and is from a newer VelMora'
        : 'objects on other slides that use the layout have the same ids and are from a newer VelMora';
      return `This version of VelMora can’t add ${objects} to the layout because ${because}. Update VelMora, then try again.`;
    }
    // Here the listed objects are the subject of the clause, so their names move into it and the
    // verb after them must agree. In the promotion above they are named before "because", and the
    // objects on other slides are the subject.
    const because = isOne
      ? `${objects} is from a newer VelMora and the new ${change} has an object with the same id`
      : `${objects} are from a newer VelMora and the new ${change} has objects with the same ids`;
    return `This version of VelMora can’t change the ${change} because ${because}. Update VelMora, then try again.`;
  },
  'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }: ImportOverlap) => {
    // Collects the parts besides slides in a fixed order, whatever the order of the fields in the
    // message. A flag that is absent counts as unchanged.
    const others = [
      ...(sections ? ['the sections'] : []),
      ...(comments ? ['the comments'] : []),
      ...(settings ? ['the presentation settings'] : []),
      ...(frontmatter ? ['the frontmatter'] : []),
    ];
    // Next to other parts, each slide carries its own noun, as in `slide "a" and the comments`.
    // Slides alone share one noun, as in `slides "a" and "b"`. With no slides and no flags the
    // sentence would have no subject, so a message needs at least one of them.
    const changed =
      others.length > 0
        ? englishList([...slides.map((slide) => `slide ${slide}`), ...others])
        : `${slides.length === 1 ? 'slide' : 'slides'} ${englishList(slides)}`;
    // A count of one isn’t enough for "was": the sections, the comments and the settings are
    // plural even when they stand alone. The frontmatter alone counts 0 + 1 and is singular, so it
    // takes "was", as a single slide does. The comments alone also count one, but take "were".
    const isOne = slides.length + others.length === 1 && !sections && !comments && !settings;
    // The parts are written in lower case because they can stand anywhere in the list. Only the
    // finished list gets its capital: `slide "a" and the comments` becomes `Slide "a" and the
    // comments`.
    return `${capitalize(changed)} ${isOne ? 'was' : 'were'} changed in the folder as well as in the shared presentation. VelMora reads the folder again once the shared presentation’s changes reach it.`;
  },
  'edit.no-text': ({ id, slide }: Texts<'id' | 'slide'>) => `Object ${id} on slide ${slide} has no text.`,
  'edit.placeholder-filled': ({ id, slide }: Texts<'id' | 'slide'>) =>
    `Placeholder ${id} on slide ${slide} has an image or a video. Remove the image or video, then fill the placeholder with a chart or a table.`,
  'edit.world-position': () => 'The World lights from everywhere and has no position.',
  'edit.no-axis-scale': ({ id }: Texts<'id'>) => `Object ${id} can’t be scaled along its axes.`,
  'edit.no-scale': ({ id }: Texts<'id'>) => `Object ${id} can’t be scaled.`,
  'edit.web-video-rotation': () => 'A web video can’t be rotated.',
  'edit.not-web-video': ({ id }: Texts<'id'>) => `Object ${id} isn’t a web video.`,
  'edit.not-media': ({ id }: Texts<'id'>) => `Object ${id} isn’t an image, a video, or an audio object.`,
  'edit.audio-replacement': () =>
    'Audio can only be replaced with an audio file. An image or a video can’t be replaced with audio.',
  'edit.relink-type': () => 'A file can only be relinked to a file of the same type.',
  'edit.id-taken': ({ at, id }: Texts<'at' | 'id'>) => `"${at}": "${id}" is already taken.`,
  'edit.slide-exists': ({ slide }: Texts<'slide'>) => `Slide "${slide}" already exists.`,
  'edit.rescale-limit': ({ value, maximum, ...subject }: RescaledSubject & Numbers<'value' | 'maximum'>) =>
    `${rescaledSubject(subject)} would become ${englishMeasure(value)}, but it can’t be more than ${englishMeasure(maximum)}.`,
  'edit.rescale-overflow': (subject: RescaledSubject) => `${rescaledSubject(subject)} would become too large.`,
  'edit.group-scale-animated': ({ group, id }: Texts<'group' | 'id'>) =>
    `Group ${group} can’t be scaled because object ${id} changes its text style or resets a size in its animation. Hold Shift and drag a corner to resize the group without scaling.`,
  'edit.rescale-minimum': ({ value, minimum, ...subject }: RescaledSubject & Numbers<'value' | 'minimum'>) =>
    `${rescaledSubject(subject)} would become ${englishMeasure(value)}, but it can’t be less than ${englishMeasure(minimum)}.`,
  'edit.keyframe-clash': ({ curve, time }: { curve: string; time: number }) =>
    `Two keyframes of "${curve}" would land at ${time} s. Move them apart.`,
  'edit.other-presentation': ({ file, shared }: Texts<'file' | 'shared'>) =>
    `The files belong to another presentation. Its id is "${file}", not "${shared}".`,
  'edit.group-depth': ({ maximum }: { maximum: number }) => `A group can’t be more than ${maximum} levels deep.`,
  'edit.group-two': () => 'Grouping needs at least two objects.',
  'edit.group-siblings': () => 'Grouping needs objects in the same group or in no group.',
  'edit.group-parent-cycle': () => 'A group can’t contain itself.',
  'edit.group-membership': ({ maximum }: { maximum: number }) =>
    `A group can’t be more than ${maximum} levels deep or contain itself.`,
  'edit.root-only': ({ type }: { type: keyof typeof ROOT_ONLY_TYPE_WORDS }) =>
    `${ROOT_ONLY_TYPE_WORDS[type]} can’t belong to a group.`,
  'edit.not-group': ({ id }: Texts<'id'>) => `Object ${id} isn’t a group.`,
  'edit.not-table': ({ id }: Texts<'id'>) => `Object ${id} isn’t a table.`,
  'edit.table-track-index': ({ axis, at, last }: { axis: 'row' | 'column' } & Numbers<'at' | 'last'>) =>
    `${axis === 'row' ? 'Row' : 'Column'} index ${at} is out of range. Use an index from 0 to ${last}.`,
  'edit.table-last-track': ({ axis }: { axis: 'row' | 'column' }) => `A table needs at least one ${axis}.`,
  'edit.empty-group': () => 'An empty group can’t be moved, resized, or rotated.',
  'edit.proportional-group': () => 'This group can only be resized proportionally.',
  'edit.insert-fixed': ({ at, type }: Texts<'at' | 'type'>) => {
    // Worded once, because the sentence names the object twice and both must match.
    const object = fixedObject(type);
    return `"${at}" can’t be a ${object}. The master has the one ${object}. A slide changes it under "overrides".`;
  },
  'edit.replace-field': () => 'A replacement can’t include a field.',
  'edit.unclosed-fence': () => 'VelMora can’t make this change because the text would leave a code block open.',
  'edit.text-too-long': ({ limit }: { limit: number }) =>
    `VelMora can’t make this change. The Markdown of an object’s text or a slide’s presenter notes can be at most ${englishNumber(limit)} characters long.`,
  'parent.not-spatial': ({ id }: Texts<'id'>) =>
    `${id} can’t move with a 3D object because it isn’t a model, a light, a shadow catcher, or the camera.`,
  'parent.invalid-target': ({ id }: Texts<'id'>) => `${id} isn’t a model or a light to move with.`,
  'parent.nodes-need-model': () => 'Only a model has nodes to move with.',
  'parent.cycle': ({ id, parent }: Texts<'id' | 'parent'>) =>
    `${id} can’t move with ${parent} because ${parent} moves with it.`,
  'parent.aim': ({ id, parent, model }: Texts<'id' | 'parent' | 'model'>) => {
    // If the model that aims is the parent itself, there is no link between them to explain and
    // this stays empty. Otherwise it adds a sentence: parent "lamp" and model "car" give ` "lamp"
    // moves with "car".` The leading space belongs to it, so the template below joins it without a
    // gap. The two texts are compared as they come, so both must be quoted in the same way.
    const between = model === parent ? '' : ` ${parent} moves with ${model}.`;
    // The move would close a circle: the object would follow the parent, while the model that the
    // parent is, or moves with, aims back at the object. So the advice offers two ways to break
    // it, removing the Aim or taking another parent.
    return `${id} can’t move with ${parent} because ${model} aims at ${id} or at an object that moves with it.${between} Remove the Aim from ${model}, or choose another parent.`;
  },
  'parent.no-size': ({ parent }: Texts<'parent'>) =>
    `Nothing can move with ${parent} here because it has no size. Try again where it has its size.`,
  'parent.too-small': ({ id, parent }: Texts<'id' | 'parent'>) =>
    `${id} can’t move into ${parent} because ${parent} is too small here. Try again where ${parent} is larger.`,
  'parent.past-range': () =>
    'VelMora can’t make this change. To keep everything in place, it would have to save a size or a position no object can have.',
  'parent.too-large': ({ id, parent }: Texts<'id' | 'parent'>) =>
    `${id} can’t move out of ${parent} because ${parent} is too large here. Try again where ${parent} is smaller.`,
  'parent.rig-unreadable': ({ id }: Texts<'id'>) => `VelMora can’t read the nodes in the model file of ${id}.`,
  'parent.node-missing': ({ id, node }: Texts<'id' | 'node'>) => `${id} has no node “${node}”.`,
  'parent.model-arriving': ({ id }: Texts<'id'>) =>
    `The model file of ${id} is still downloading. Try again once it’s downloaded.`,
  'slides.anchor-section': () => 'The neighboring slide must be in the destination section.',
  'slides.first-section': () =>
    'The first section can’t be removed on its own. Remove it with its slides, or use “Remove all sections”.',
  'slides.into-section': () => 'Once a presentation has sections, every slide must be in one.',
  'comment.invalid-text': ({ id, reply }: { id?: string; reply?: boolean }) => {
    // A message without the flag is about a comment.
    const kind = reply ? 'reply' : 'comment';
    // With an id of c1 and the reply flag this begins `Reply "c1"`; without an id, or with an
    // empty one, it begins "A reply". The quotes are written here, so this id must come without
    // them, unlike the object ids in the sentences above.
    return `${id ? `${capitalize(kind)} "${id}"` : `A ${kind}`} can’t be blank or contain control characters except line breaks and tabs.`;
  },
  'comment.reopen-to-reply': () => 'Reopen this thread to reply.',
  'comment.thread-deleted': () => 'This thread was deleted.',
  'comment.reply-deleted': () => 'This reply was deleted.',
} satisfies Sentences;

/**
 * The parts that changed both in the folder and in the shared presentation. At least one slide or
 * one flag has to be set for the sentence to have a subject.
 */
export interface ImportOverlap {
  /**
   * Always given, but empty when only other parts overlap. The ids bring their own quotes.
   */
  readonly slides: readonly string[];
  /**
   * Named first after the slides, and always with a plural verb, like the comments and the
   * settings.
   */
  readonly sections?: boolean;
  readonly comments?: boolean;
  readonly settings?: boolean;
  /**
   * The only flag whose noun is singular, which is why the choice between "was" and "were" doesn’t
   * test it. A further flag with a plural noun would have to be added to that test as well as to
   * the list of parts.
   */
  readonly frontmatter?: boolean;
}

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: 'Audio objects',
  'web-video': 'Web videos',
  model: 'Models',
  light: 'Lights',
  'shadow-catcher': 'Shadow catchers',
  floor: 'Floors',
  world: 'The World',
  text: '3D text',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: 'an opacity below 100%',
  blur: 'a blur',
  'blend-mode': 'a blend mode other than “Pass through”',
  wipe: 'a wipe below 100%',
  tilt: 'a tilt',
  repeater: 'a repeater',
};
