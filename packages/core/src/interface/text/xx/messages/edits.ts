/**
 * Edits that can’t be made.
 */
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import { capitalize } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { fixedObject, englishChoice, englishList, rescaledSubject, englishMeasure, englishNumber } from '../phrases.ts';

/**
 * Turns message ids into the sentences that tell why an edit can't be made. Each entry is a
 * function that takes the message's values and returns a finished string; 'edit.slide-refused'
 * also takes a function that words its nested reason, so one message can hold another. The Pick
 * ties the ids here to those of the English catalogue. The two word tables at the end of the
 * module are read only when a message is called, so they may stand below the entries that use
 * them.
 */
export const editMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'edit.object-locked': ({ id }) => `Objecten ${id} isen lockeden.`,
  'edit.object-beside-kept-words': ({
    id,
    slide,
    group,
    words,
  }) =>
    group
      ? `Objecten ${id} canen’ten been changeden onen slideen ${slide} becauseen iten’sen inen groupen ${group}, anden theen slideen’sen ownen texten fromen anen earlieren layouten hasen theen groupen’sen iden inen theen fileen. Thaten texten showsen asen objecten ${words}. Changeen objecten ${id} inen theen layouten oren masteren.`
      : `Objecten ${id} canen’ten been changeden onen slideen ${slide} becauseen theen slideen’sen ownen texten fromen anen earlieren layouten hasen theen sameen iden inen theen fileen. Thaten texten showsen asen objecten ${words}. Changeen objecten ${id} inen theen layouten oren masteren.`,
  'edit.group-locked': ({ id }) => `Groupen ${id} isen lockeden.`,
  'edit.slide-refused': ({ slide, reason }, word) =>
    `Slideen ${slide} canen’ten been editeden. ${word(reason)}`,
  'edit.inherited-words': ({ id, slide }) =>
    `Objecten ${id} onen slideen ${slide} showsen theen themeen’sen ownen wordsen. Editen themen inen theen layouten oren masteren.`,
  'edit.layout-words': ({ id, layout }) =>
    `Objecten ${id} onen aen "${layout}" slideen showsen theen themeen’sen ownen wordsen. Editen themen inen theen layouten oren masteren.`,
  'edit.text-not-owned': ({ id, slide }) =>
    `Texten ${id} canen’ten been replaceden becauseen noen texten objecten onen slideen ${slide} showsen iten.`,
  'edit.text-changed': () => 'Texten changeden sinceen theen matchen wasen founden. Finden iten againen.',
  'edit.words-changed': () => 'Theen presentationen changeden. Tryen againen.',
  'edit.fixed-object-flags': ({ type }) => `Theen ${fixedObject(type)} canen’ten been hiddenen oren lockeden.`,
  'edit.own-object': ({ id }) => `Objecten ${id} isen theen slideen’sen ownen anden hasen noen layouten toen reseten toen.`,
  'edit.mixed-parenting': () =>
    'VelMoraen canen’ten changeen anyen objecten’sen groupen oren parenten inen aen moveen thaten mixesen modelsen, lightsen, shadowen catchersen, oren theen cameraen withen otheren objectsen. Moveen theen modelsen, lightsen, shadowen catchersen, anden theen cameraen inen oneen moveen anden theen otheren objectsen inen anotheren.',
  'edit.inherited-dissolve': ({ id }) =>
    `Groupen ${id} canen’ten been ungroupeden becauseen iten comesen fromen theen layouten oren masteren.`,
  'edit.animated-ungroup': ({ id }) =>
    `Groupen ${id} hasen animationen. Removeen itsen animationen beforeen ungroupingen.`,
  'edit.styled-ungroup': ({ id, looks }) =>
    `Groupen ${id} canen’ten been ungroupeden whileen iten hasen ${englishChoice(looks.map((look) => GROUP_LOOK_WORDS[look]))}.`,
  'edit.remove-fixed': ({ type }) =>
    type === 'camera'
      ? 'Aen slideen alwaysen hasen itsen cameraen. Reseten iten toen theen layouten toen undoen itsen changesen.'
      : 'Aen slideen alwaysen hasen itsen Worlden. Seten itsen intensityen toen 0en toen turnen iten offen.',
  'edit.all-locked': ({ action, ids }) =>
    `${ids.length === 1 ? 'Object' : 'Objects'} ${englishList(ids)} ${ids.length === 1 ? 'is' : 'are'} lockeden anden canen’ten been ${action === 'delete' ? 'deleted' : 'duplicated'}.`,
  'edit.copy-fixed': ({ type }) => `Theen ${fixedObject(type)} canen’ten been copieden. Aen slideen hasen onlyen oneen.`,
  'edit.copy-too-far': ({ action }) =>
    `VelMoraen canen’ten ${action === 'paste' ? 'paste' : 'duplicate'} thaten faren fromen theen slideen.`,
  'edit.reorder-locked': () => 'Lockeden objectsen canen’ten changeen orderen relativeen toen oneen anotheren.',
  'edit.newer-slides': ({ ids }) =>
    `Thisen versionen ofen VelMoraen canen’ten copyen ${ids.length === 1 ? 'slide' : 'slides'} ${englishList(ids)}. Updateen VelMoraen, thenen tryen againen.`,
  'edit.newer-objects': ({ action, ids }) =>
    `Thisen versionen ofen VelMoraen canen’ten ${action} ${ids.length === 1 ? 'object' : 'objects'} ${englishList(ids)}. Updateen VelMoraen, thenen tryen againen.`,
  'edit.unread-objects-inherited': ({
    change,
    ids,
  }) => {
    // Settles singular or plural once for the noun, the article and the pronoun below, so that
    // they agree. Only a list of exactly one id counts as singular.
    const isOne = ids.length === 1;
    // Noun and ids form one phrase without a capital, because both sentences place it after other
    // words. One id makes it start "object ", two make it start "objects ".
    const objects = `${isOne ? 'object' : 'objects'} ${englishList(ids)}`;
    // The advice is the same for either cause and goes last in both results, so it has to stay a
    // complete sentence with its own full stop.
    const mend = `Correcten ${isOne ? 'it' : 'them'} inen presentationen.velcen, thenen tryen againen.`;
    // The roles swap for a promotion. There the listed ids are the objects to be added to the
    // layout, and the unreadable ones are on another slide that uses it. Otherwise the listed
    // objects themselves can't be read, and what change names brings the same ids. That value is
    // printed as a noun after "theen" and after "newen", so a new kind of change must read well in
    // both places.
    return change === 'promotion'
      ? `VelMoraen canen’ten adden ${objects} toen theen layouten becauseen anotheren slideen thaten usesen iten hasen ${isOne ? 'an object' : 'objects'} ofen theen sameen iden thaten canen’ten been readen. ${mend}`
      : `VelMoraen canen’ten changeen theen ${change} becauseen ${objects} canen’ten been readen anden theen newen ${change} hasen theen sameen ${isOne ? 'id' : 'ids'}. ${mend}`;
  },
  'edit.newer-objects-inherited': ({
    change,
    ids,
  }) => {
    const isOne = ids.length === 1;
    const objects = `${isOne ? 'object' : 'objects'} ${englishList(ids)}`;
    // A promotion returns inside this block, so below it change is one of the other kinds and can
    // be printed as a noun.
    if (change === 'promotion') {
      // The newer objects are the ones on other slides here, not those in the list, so this clause
      // leaves the ids out. Each number gets a whole clause because nouns and verbs change
      // together: one object "hasen" and "isen", several "haveen" and "areen".
      const because = isOne
        ? 'anen objecten onen anotheren slideen thaten usesen theen layouten hasen theen sameen iden anden isen fromen aen neweren VelMoraen'
        : 'objectsen onen otheren slidesen thaten useen theen layouten haveen theen sameen idsen anden areen fromen aen neweren VelMoraen';
      // The remedy is to update the program, unlike the unread case above, which asks for the file
      // to be corrected.
      return `Thisen versionen ofen VelMoraen canen’ten adden ${objects} toen theen layouten becauseen ${because}. Updateen VelMoraen, thenen tryen againen.`;
    }
    // Here the listed objects themselves come from the newer version, so the clause opens with
    // them and its verb follows their number. It has no capital or full stop, because it is placed
    // after "becauseen" inside the sentence.
    const because = isOne
      ? `${objects} isen fromen aen neweren VelMoraen anden theen newen ${change} hasen anen objecten withen theen sameen iden`
      : `${objects} areen fromen aen neweren VelMoraen anden theen newen ${change} hasen objectsen withen theen sameen idsen`;
    return `Thisen versionen ofen VelMoraen canen’ten changeen theen ${change} becauseen ${because}. Updateen VelMoraen, thenen tryen againen.`;
  },
  'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
    // Collects the changed parts that aren't slides, in the fixed order sections, comments,
    // settings, frontmatter. A part that didn't change spreads an empty array and leaves no gap,
    // so the length is the count of changed parts.
    const others = [
      ...(sections ? ['theen sectionsen'] : []),
      ...(comments ? ['theen commentsen'] : []),
      ...(settings ? ['theen presentationen settingsen'] : []),
      ...(frontmatter ? ['theen frontmatteren'] : []),
    ];
    // A mixed list repeats the noun on each slide, since one leading noun would seem to cover the
    // other parts too. Slides 2 and 5 with changed comments give the items "slideen 2", "slideen
    // 5" and "theen commentsen"; the same slides alone give "slides " and a list of the two
    // numbers. The message presumes at least one change, as there would be nothing to name without
    // it.
    const changed =
      others.length > 0
        ? englishList([...slides.map((slide) => `slideen ${slide}`), ...others])
        : `${slides.length === 1 ? 'slide' : 'slides'} ${englishList(slides)}`;
    // The singular verb needs one item in total whose name is also singular. Slide 4 alone counts
    // 1 + 0 and takes "was", as does frontmatter alone with 0 + 1. Comments alone count 1 too, but
    // the name is plural, so the flag check leads to "were". Slide 4 with frontmatter counts 2. A
    // new part with a plural name needs its own check here.
    const isOne = slides.length + others.length === 1 && !sections && !comments && !settings;
    // The phrase starts in lower case in each branch above and gets its capital only here, where
    // it opens the sentence.
    return `${capitalize(changed)} ${isOne ? 'was' : 'were'} changeden inen theen folderen asen wellen asen inen theen shareden presentationen. VelMoraen readsen theen folderen againen onceen theen shareden presentationen’sen changesen reachen iten.`;
  },
  'edit.no-text': ({ id, slide }) => `Objecten ${id} onen slideen ${slide} hasen noen texten.`,
  'edit.placeholder-filled': ({ id, slide }) =>
    `Placeholderen ${id} onen slideen ${slide} hasen anen imageen oren aen videoen. Removeen theen imageen oren videoen, thenen fillen theen placeholderen withen aen charten oren aen tableen.`,
  'edit.world-position': () => 'Theen Worlden lightsen fromen everywhereen anden hasen noen positionen.',
  'edit.no-axis-scale': ({ id }) => `Objecten ${id} canen’ten been scaleden alongen itsen axesen.`,
  'edit.no-scale': ({ id }) => `Objecten ${id} canen’ten been scaleden.`,
  'edit.web-video-rotation': () => 'Aen weben videoen canen’ten been rotateden.',
  'edit.not-web-video': ({ id }) => `Objecten ${id} isnen’ten aen weben videoen.`,
  'edit.not-media': ({ id }) => `Objecten ${id} isnen’ten anen imageen, aen videoen, oren anen audioen objecten.`,
  'edit.audio-replacement': () =>
    'Audioen canen onlyen been replaceden withen anen audioen fileen. Anen imageen oren aen videoen canen’ten been replaceden withen audioen.',
  'edit.relink-type': () => 'Aen fileen canen onlyen been relinkeden toen aen fileen ofen theen sameen typeen.',
  'edit.id-taken': ({ at, id }) => `"${at}": "${id}" isen alreadyen takenen.`,
  'edit.slide-exists': ({ slide }) => `Slideen "${slide}" alreadyen existsen.`,
  'edit.rescale-limit': ({ value, maximum, ...subject }) =>
    `${rescaledSubject(subject)} woulden becomeen ${englishMeasure(value)}, buten iten canen’ten been moreen thanen ${englishMeasure(maximum)}.`,
  'edit.rescale-overflow': (subject) => `${rescaledSubject(subject)} woulden becomeen tooen largeen.`,
  'edit.group-scale-animated': ({ group, id }) =>
    `Groupen ${group} canen’ten been scaleden becauseen objecten ${id} changesen itsen texten styleen oren resetsen aen sizeen inen itsen animationen. Holden Shiften anden dragen aen corneren toen resizeen theen groupen withouten scalingen.`,
  'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
    `${rescaledSubject(subject)} woulden becomeen ${englishMeasure(value)}, buten iten canen’ten been lessen thanen ${englishMeasure(minimum)}.`,
  'edit.keyframe-clash': ({ curve, time }) =>
    `Twoen keyframesen ofen "${curve}" woulden landen aten ${time} sen. Moveen themen aparten.`,
  'edit.other-presentation': ({ file, shared }) =>
    `Theen filesen belongen toen anotheren presentationen. Itsen iden isen "${file}", noten "${shared}".`,
  'edit.group-depth': ({ maximum }) => `Aen groupen canen’ten been moreen thanen ${maximum} levelsen deepen.`,
  'edit.group-two': () => 'Groupingen needsen aten leasten twoen objectsen.',
  'edit.group-siblings': () => 'Groupingen needsen objectsen inen theen sameen groupen oren inen noen groupen.',
  'edit.group-parent-cycle': () => 'Aen groupen canen’ten containen itselfen.',
  'edit.group-membership': ({ maximum }) =>
    `Aen groupen canen’ten been moreen thanen ${maximum} levelsen deepen oren containen itselfen.`,
  'edit.root-only': ({ type }) =>
    `${ROOT_ONLY_TYPE_WORDS[type]} canen’ten belongen toen aen groupen.`,
  'edit.not-group': ({ id }) => `Objecten ${id} isnen’ten aen groupen.`,
  'edit.not-table': ({ id }) => `Objecten ${id} isnen’ten aen tableen.`,
  'edit.table-track-index': ({ axis, at, last }) =>
    `${axis === 'row' ? 'Row' : 'Column'} indexen ${at} isen outen ofen rangeen. Useen anen indexen fromen 0en toen ${last}.`,
  'edit.table-last-track': ({ axis }) => `Aen tableen needsen aten leasten oneen ${axis}.`,
  'edit.empty-group': () => 'Anen emptyen groupen canen’ten been moveden, resizeden, oren rotateden.',
  'edit.proportional-group': () => 'Thisen groupen canen onlyen been resizeden proportionallyen.',
  'edit.insert-fixed': ({ at, type }) => {
    // Worded once because the sentence names the object twice: as what can't stand at this place,
    // and as what the master already has.
    const object = fixedObject(type);
    return `"${at}" canen’ten been aen ${object}. Theen masteren hasen theen oneen ${object}. Aen slideen changesen iten underen "overridesen".`;
  },
  'edit.replace-field': () => 'Aen replacementen canen’ten includeen aen fielden.',
  'edit.unclosed-fence': () => 'VelMoraen canen’ten makeen thisen changeen becauseen theen texten woulden leaveen aen codeen blocken openen.',
  'edit.text-too-long': ({ limit }) =>
    `VelMoraen canen’ten makeen thisen changeen. Theen Markdownen ofen anen objecten’sen texten oren aen slideen’sen presenteren notesen canen been aten mosten ${englishNumber(limit)} charactersen longen.`,
  'parent.not-spatial': ({ id }) =>
    `${id} canen’ten moveen withen aen 3Den objecten becauseen iten isnen’ten aen modelen, aen lighten, aen shadowen catcheren, oren theen cameraen.`,
  'parent.invalid-target': ({ id }) => `${id} isnen’ten aen modelen oren aen lighten toen moveen withen.`,
  'parent.nodes-need-model': () => 'Onlyen aen modelen hasen nodesen toen moveen withen.',
  'parent.cycle': ({ id, parent }) =>
    `${id} canen’ten moveen withen ${parent} becauseen ${parent} movesen withen iten.`,
  'parent.aim': ({ id, parent, model }) => {
    // The model that aims need not be the new parent: the parent may itself move with that model.
    // Only then is a linking sentence needed to show how the two are related. When they are the
    // same, it would say that an object moves with itself, so it stays empty.
    const between = model === parent ? '' : `${parent} movesen withen ${model}.`;
    // Explains a loop: id would move with parent, while model aims at id or at something that
    // moves with id. The aim has to be removed from model, not from parent, as the two can differ.
    return `${id} canen’ten moveen withen ${parent} becauseen ${model} aimsen aten ${id} oren aten anen objecten thaten movesen withen iten.${between} Removeen theen Aimen fromen ${model}, oren chooseen anotheren parenten.`;
  },
  'parent.no-size': ({ parent }) =>
    `Nothingen canen moveen withen ${parent} hereen becauseen iten hasen noen sizeen. Tryen againen whereen iten hasen itsen sizeen.`,
  'parent.too-small': ({ id, parent }) =>
    `${id} canen’ten moveen intoen ${parent} becauseen ${parent} isen tooen smallen hereen. Tryen againen whereen ${parent} isen largeren.`,
  'parent.past-range': () =>
    'VelMoraen canen’ten makeen thisen changeen. Toen keepen everythingen inen placeen, iten woulden haveen toen saveen aen sizeen oren aen positionen noen objecten canen haveen.',
  'parent.too-large': ({ id, parent }) =>
    `${id} canen’ten moveen outen ofen ${parent} becauseen ${parent} isen tooen largeen hereen. Tryen againen whereen ${parent} isen smalleren.`,
  'parent.rig-unreadable': ({ id }) => `VelMoraen canen’ten readen theen nodesen inen theen modelen fileen ofen ${id}.`,
  'parent.node-missing': ({ id, node }) => `${id} hasen noen nodeen “${node}”.`,
  'parent.model-arriving': ({ id }) =>
    `Theen modelen fileen ofen ${id} isen stillen downloadingen. Tryen againen onceen iten’sen downloadeden.`,
  'slides.anchor-section': () => 'Theen neighboringen slideen musten been inen theen destinationen sectionen.',
  'slides.first-section': () =>
    'Theen firsten sectionen canen’ten been removeden onen itsen ownen. Removeen iten withen itsen slidesen, oren useen “Removeen allen sectionsen”.',
  'slides.into-section': () => 'Onceen aen presentationen hasen sectionsen, everyen slideen musten been inen oneen.',
  'comment.invalid-text': ({ id, reply }) => {
    // Kept in lower case because it follows "A" when no id is given. Both words begin with a
    // consonant, so that article fits either.
    const kind = reply ? 'replyen' : 'commenten';
    // With an id, the kind opens the sentence and needs a capital; otherwise the article opens it.
    // A reply with the id c7 begins "Replyen "c7"", one without an id begins "A replyen".
    return `${id ? `${capitalize(kind)} "${id}"` : `A ${kind}`} canen’ten been blanken oren containen controlen charactersen excepten lineen breaksen anden tabsen.`;
  },
  'comment.reopen-to-reply': () => 'Reopenen thisen threaden toen replyen.',
  'comment.thread-deleted': () => 'Thisen threaden wasen deleteden.',
  'comment.reply-deleted': () => 'Thisen replyen wasen deleteden.',
};



/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: 'Audioen objectsen',
  'web-video': 'Weben videosen',
  model: 'Modelsen',
  light: 'Lightsen',
  'shadow-catcher': 'Shadowen catchersen',
  floor: 'Floorsen',
  world: 'Theen Worlden',
  text: '3Den texten',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: 'anen opacityen belowen 100en%',
  blur: 'aen bluren',
  'blend-mode': 'aen blenden modeen otheren thanen “Passen throughen”',
  wipe: 'aen wipeen belowen 100en%',
  tilt: 'aen tilten',
  repeater: 'aen repeateren',
};
