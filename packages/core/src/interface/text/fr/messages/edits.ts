/**
 * Edits that can’t be made.
 */
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import { capitalize } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, measure, seconds, groupedNumber } from '../phrases.ts';
import { rescaledSubject } from './words.ts';

/**
 * Builds the French sentences shown when an edit, a parenting change, a section change or a
 * comment is refused. The caller passes the platform's vocabulary once and gets back a table of
 * functions, each turning its message's parameters into full sentences. The outer words is read
 * just for the settings noun; edit.object-beside-kept-words destructures its own words, an object
 * id, which hides it. An entry that wraps another message receives a second argument, word, that
 * renders the nested reason. The lookup tables below can follow this constant because entries read
 * them when a message is formatted, not while the table is built.
 */
export const editMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'edit.object-locked': ({ id }) => `L’objet ${id} est verrouillé.`,
  'edit.object-beside-kept-words': ({ id, slide, group, words }) =>
    group
      ? `L’objet ${id} ne peut pas être modifié sur la diapositive ${slide}, car il est dans le groupe ${group}, et le texte propre à la diapositive, issu d’une disposition précédente, a l’identifiant du groupe dans le fichier. Ce texte apparaît comme l’objet ${words}. Modifiez l’objet ${id} dans la disposition ou le maître.`
      : `L’objet ${id} ne peut pas être modifié sur la diapositive ${slide}, car le texte propre à la diapositive, issu d’une disposition précédente, a le même identifiant dans le fichier. Ce texte apparaît comme l’objet ${words}. Modifiez l’objet ${id} dans la disposition ou le maître.`,
  'edit.group-locked': ({ id }) => `Le groupe ${id} est verrouillé.`,
  'edit.slide-refused': ({ slide, reason }, word) =>
    `La diapositive ${slide} ne peut pas être modifiée. ${word(reason)}`,
  'edit.inherited-words': ({ id, slide }) =>
    `L’objet ${id} de la diapositive ${slide} affiche le texte du thème. Modifiez ce texte dans la disposition ou le maître.`,
  'edit.layout-words': ({ id, layout }) =>
    `L’objet ${id} d’une diapositive "${layout}" affiche le texte du thème. Modifiez ce texte dans la disposition ou le maître.`,
  'edit.text-not-owned': ({ id, slide }) =>
    `Le texte ${id} ne peut pas être remplacé, car aucun objet texte de la diapositive ${slide} ne l’affiche.`,
  'edit.text-changed': () => 'Le texte a changé depuis qu’il a été trouvé. Recherchez-le de nouveau.',
  'edit.words-changed': () => 'La présentation a changé. Réessayez.',
  'edit.fixed-object-flags': ({ type }) =>
    `${type === 'camera' ? 'La caméra ne peut être ni masquée ni verrouillée' : 'Le Monde ne peut être ni masqué ni verrouillé'}.`,
  'edit.own-object': ({ id }) => `L’objet ${id} est propre à la diapositive et n’a pas de disposition à réappliquer.`,
  'edit.mixed-parenting': () =>
    'VelMora ne peut changer ni le groupe ni le parent d’un objet quand un déplacement mélange des modèles, des lumières, des récepteurs d’ombres ou la caméra avec d’autres objets. Déplacez d’abord les modèles, les lumières, les récepteurs d’ombres et la caméra, puis les autres objets.',
  'edit.inherited-dissolve': ({ id }) =>
    `Le groupe ${id} ne peut pas être dissocié, car il vient de la disposition ou du maître.`,
  'edit.animated-ungroup': ({ id }) => `Le groupe ${id} est animé. Retirez son animation avant de le dissocier.`,
  'edit.styled-ungroup': ({ id, looks }) =>
    `Le groupe ${id} ne peut pas être dissocié tant qu’il a ${list(
      looks.map((look) => GROUP_LOOK_WORDS[look]),
      'disjunction',
    )}.`,
  'edit.remove-fixed': ({ type }) =>
    type === 'camera'
      ? 'Une diapositive a toujours sa caméra. Réinitialisez-la selon la disposition pour annuler ses modifications.'
      : 'Une diapositive a toujours son Monde. Réglez son intensité sur 0 pour l’éteindre.',
  'edit.all-locked': ({ action, ids }) => {
    // The participle is kept masculine singular so that the plural sentence can add its own s:
    // deleting two locked objects ends in "supprimés", duplicating one ends in "dupliqué". Any
    // action other than delete reads as duplication, so a third action would need its own word
    // here.
    const done = action === 'delete' ? 'supprimé' : 'dupliqué';
    // Article, noun, verb and participle all change with number, so the two sentences are written
    // out whole instead of being patched together.
    return ids.length === 1
      ? `L’objet ${list(ids)} est verrouillé et ne peut pas être ${done}.`
      : `Les objets ${list(ids)} sont verrouillés et ne peuvent pas être ${done}s.`;
  },
  'edit.copy-fixed': ({ type }) =>
    `${type === 'camera' ? 'La caméra ne peut pas être copiée. Une diapositive n’en a qu’une.' : 'Le Monde ne peut pas être copié. Une diapositive n’en a qu’un.'}`,
  'edit.copy-too-far': ({ action }) =>
    `VelMora ne peut pas ${action === 'paste' ? 'coller' : 'dupliquer'} aussi loin de la diapositive.`,
  'edit.reorder-locked': () => 'Les objets verrouillés ne peuvent pas changer d’ordre entre eux.',
  'edit.newer-slides': ({ ids }) =>
    `Cette version de VelMora ne peut pas copier ${ids.length === 1 ? 'la diapositive' : 'les diapositives'} ${list(ids)}. Mettez VelMora à jour, puis réessayez.`,
  'edit.newer-objects': ({ action, ids }) =>
    `Cette version de VelMora ne peut pas ${action === 'copy' ? 'copier' : 'dupliquer'} ${ids.length === 1 ? 'l’objet' : 'les objets'} ${list(ids)}. Mettez VelMora à jour, puis réessayez.`,
  'edit.unread-objects-inherited': ({ change, ids }) => {
    // One flag settles the number for the whole message. The object phrase, the pronoun in the
    // advice and both sentences below read it, so they can't disagree with one another.
    const isOne = ids.length === 1;
    // Starts with a lowercase article because both sentences place it after other words, once as
    // the object of "ajouter" and once as the subject after "car".
    const objects = `${isOne ? 'l’objet' : 'les objets'} ${list(ids)}`;
    // The pronoun stands for the objects named earlier, hence "Corrigez-le" for one and
    // "Corrigez-les" for several. It is built before the branch because both outcomes end with the
    // same advice.
    const mend = `Corrigez-${isOne ? 'le' : 'les'} dans presentation.velc, puis réessayez.`;
    // Promotion needs its own sentence because the roles are reversed: the ids belong to the
    // objects being added to the layout, and the unreadable ones sit on another slide that uses
    // it. In the other cases the listed objects are themselves the unreadable ones.
    if (change === 'promotion') {
      return `VelMora ne peut pas ajouter ${objects} à la disposition, car une autre diapositive qui l’utilise contient ${isOne ? 'un objet illisible de même identifiant' : 'des objets illisibles de mêmes identifiants'}. ${mend}`;
    }
    // With promotion already returned, anything that isn't a layout change reads as a theme
    // change. The article is part of the phrase because "disposition" is feminine and "thème"
    // masculine.
    const place = change === 'layout' ? 'la nouvelle disposition' : 'le nouveau thème';
    // The place is the subject of "a", so that verb stays singular however many ids there are.
    // Only the verb and adjective for the objects, and the words for the shared identifiers,
    // follow isOne. A layout change with one id therefore says the object "est illisible" and the
    // new layout "a le même identifiant".
    return `VelMora ne peut pas changer de ${change === 'layout' ? 'disposition' : 'thème'}, car ${objects} ${isOne ? 'est illisible' : 'sont illisibles'} et ${place} a ${isOne ? 'le même identifiant' : 'les mêmes identifiants'}. ${mend}`;
  },
  'edit.newer-objects-inherited': ({ change, ids }) => {
    // Has the same role as in the message for unreadable objects, but here the obstacle is content
    // from a newer VelMora, so the advice and the reasons differ.
    const isOne = ids.length === 1;
    // The ids are listed once and reused by both sentences, in each case after other words, so the
    // article stays lowercase.
    const objects = `${isOne ? 'l’objet' : 'les objets'} ${list(ids)}`;
    // Unlike the advice to correct objects, this one addresses the app and not the objects, so it
    // needs no agreement with the number of ids.
    const update = 'Mettez VelMora à jour, puis réessayez.';
    // As with unreadable objects, promotion blames objects on other slides of the layout and has
    // to be handled before the layout and theme wording.
    if (change === 'promotion') {
      // This is a complete clause with its own subject, since the objects at fault are not the
      // ones listed in the sentence. The plural form also speaks of several slides, because the
      // clashing objects may be spread over more than one.
      const because = isOne
        ? 'un objet sur une autre diapositive qui utilise cette disposition a le même identifiant et vient d’une version plus récente de VelMora'
        : 'des objets sur d’autres diapositives qui utilisent cette disposition ont les mêmes identifiants et viennent d’une version plus récente de VelMora';
      // The listed objects come before "car" as what can't be added, and the clause after it
      // explains which other objects hold their ids.
      return `Cette version de VelMora ne peut pas ajouter ${objects} à la disposition, car ${because}. ${update}`;
    }
    // Carries the contracted preposition, "de la" or "du", because it follows "un objet" or "des
    // objets" in the reason below. The unreadable-objects message uses the bare article instead,
    // since there the place is a subject.
    const place = change === 'layout' ? 'de la nouvelle disposition' : 'du nouveau thème';
    // Opens with a verb and has no subject of its own: the object phrase is put directly in front
    // of it in the returned sentence. The promotion reason above is a full clause, so the two
    // can't be swapped.
    const because = isOne
      ? `vient d’une version plus récente de VelMora et un objet ${place} a le même identifiant`
      : `viennent d’une version plus récente de VelMora et des objets ${place} ont les mêmes identifiants`;
    // Joins the object phrase and its verb phrase after "car". For a theme change with one id, the
    // reason says that the object comes from a newer version and that an object "du nouveau thème"
    // has the same identifier.
    return `Cette version de VelMora ne peut pas changer de ${change === 'layout' ? 'disposition' : 'thème'}, car ${objects} ${because}. ${update}`;
  },
  'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
    // Collects the changed parts that aren't slides, in a fixed order; a part that didn't change
    // spreads an empty array and leaves no gap. The settings noun comes from the platform's
    // vocabulary and follows a fixed "les", so it has to be a lowercase plural.
    const others = [
      ...(sections ? ['les sections'] : []),
      ...(comments ? ['les commentaires'] : []),
      ...(settings ? [`les ${words.standard.settings} de la présentation`] : []),
      ...(frontmatter ? ['l’en-tête YAML'] : []),
    ];
    // When slides share the list with other parts, each slide carries its own "la diapositive",
    // otherwise the ids would run into nouns such as "les sections". With slides alone, the noun
    // is said once before the ids, singular for one and plural for more.
    const changed =
      others.length > 0
        ? list([...slides.map((slide) => `la diapositive ${slide}`), ...others])
        : `${slides.length === 1 ? 'la diapositive' : 'les diapositives'} ${list(slides)}`;
    // Counting entries isn't enough, because sections, comments and settings are plural nouns even
    // when they stand alone. One slide, or the YAML header by itself, gives 1 and a singular verb;
    // comments alone also count 1 but are ruled out, so the sentence reads "Les commentaires ont
    // changé".
    const isOne = slides.length + others.length === 1 && !sections && !comments && !settings;
    // The phrase was built with a lowercase article so it could sit inside a list, so its first
    // letter is raised here. The participle "changé" follows "avoir" and keeps one form; just the
    // auxiliary varies.
    return `${capitalize(changed)} ${isOne ? 'a' : 'ont'} changé dans le dossier ainsi que dans la présentation partagée. VelMora relit le dossier dès que les modifications de la présentation partagée y arrivent.`;
  },
  'edit.no-text': ({ id, slide }) => `L’objet ${id} de la diapositive ${slide} n’a pas de texte.`,
  'edit.placeholder-filled': ({ id, slide }) =>
    `Le paramètre fictif ${id} de la diapositive ${slide} contient une image ou une vidéo. Retirez l’image ou la vidéo, puis remplissez le paramètre fictif avec un graphique ou un tableau.`,
  'edit.world-position': () => 'Le Monde éclaire de partout et n’a pas de position.',
  'edit.no-axis-scale': ({ id }) => `L’objet ${id} ne peut pas être mis à l’échelle selon ses axes.`,
  'edit.no-scale': ({ id }) => `L’objet ${id} ne peut pas être mis à l’échelle.`,
  'edit.web-video-rotation': () => 'Une vidéo web ne peut pas être pivotée.',
  'edit.not-web-video': ({ id }) => `L’objet ${id} n’est pas une vidéo web.`,
  'edit.not-media': ({ id }) => `L’objet ${id} n’est ni une image, ni une vidéo, ni un objet audio.`,
  'edit.audio-replacement': () =>
    'Un objet audio ne peut être remplacé que par un fichier audio. Une image ou une vidéo ne peut pas être remplacée par un fichier audio.',
  'edit.relink-type': () => 'Un fichier ne peut être relié qu’à un fichier du même type.',
  'edit.id-taken': ({ at, id }) => `"${at}"\u00A0: "${id}" est déjà utilisé.`,
  'edit.slide-exists': ({ slide }) => `La diapositive "${slide}" existe déjà.`,
  'edit.rescale-limit': ({ value, maximum, ...subject }) =>
    `${rescaledSubject(subject)} deviendrait ${measure(value)}, mais elle ne peut pas dépasser ${measure(maximum)}.`,
  'edit.rescale-overflow': (subject) => `${rescaledSubject(subject)} deviendrait trop grande.`,
  'edit.group-scale-animated': ({ group, id }) =>
    `Le groupe ${group} ne peut pas être mis à l’échelle, car l’objet ${id} change de style de texte ou réinitialise une taille dans son animation. Maintenez la touche Maj enfoncée et faites glisser un coin pour redimensionner le groupe sans mise à l’échelle.`,
  'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
    `${rescaledSubject(subject)} deviendrait ${measure(value)}, mais elle ne peut pas être inférieure à ${measure(minimum)}.`,
  'edit.keyframe-clash': ({ curve, time }) =>
    `Deux images clés de "${curve}" tomberaient à ${seconds(time)}. Éloignez-les l’une de l’autre.`,
  'edit.other-presentation': ({ file, shared }) =>
    `Les fichiers appartiennent à une autre présentation. Son identifiant est "${file}", et non "${shared}".`,
  'edit.group-depth': ({ maximum }) => `Un groupe ne peut pas compter plus de ${maximum} niveaux.`,
  'edit.group-two': () => '«\u00A0Grouper\u00A0» nécessite au moins deux objets.',
  'edit.group-siblings': () => '«\u00A0Grouper\u00A0» nécessite des objets du même groupe ou hors de tout groupe.',
  'edit.group-parent-cycle': () => 'Un groupe ne peut pas se contenir lui-même.',
  'edit.group-membership': ({ maximum }) =>
    `Un groupe ne peut ni compter plus de ${maximum} niveaux ni se contenir lui-même.`,
  'edit.root-only': ({ type }) =>
    `${ROOT_ONLY_TYPE_WORDS[type]} ${type === 'world' || type === 'text' ? 'ne peut' : 'ne peuvent'} pas appartenir à un groupe.`,
  'edit.not-group': ({ id }) => `L’objet ${id} n’est pas un groupe.`,
  'edit.not-table': ({ id }) => `L’objet ${id} n’est pas un tableau.`,
  'edit.table-track-index': ({ axis, at, last }) =>
    `L’indice de ${axis === 'row' ? 'rang' : 'colonne'} ${at} est hors limites. Utilisez un indice de 0 à ${last}.`,
  'edit.table-last-track': ({ axis }) =>
    `Un tableau a besoin d’au moins ${axis === 'row' ? 'un rang' : 'une colonne'}.`,
  'edit.empty-group': () => 'Un groupe vide ne peut être ni déplacé, ni redimensionné, ni pivoté.',
  'edit.proportional-group': () => 'Ce groupe ne peut être redimensionné que proportionnellement.',
  'edit.insert-fixed': ({ at, type }) =>
    type === 'camera'
      ? `"${at}" ne peut pas être une caméra. Le maître a la seule caméra. Une diapositive la modifie sous "overrides".`
      : `"${at}" ne peut pas être un Monde. Le maître a le seul Monde. Une diapositive le modifie sous "overrides".`,
  'edit.replace-field': () => 'Un texte de remplacement ne peut pas contenir de champ.',
  'edit.unclosed-fence': () =>
    'VelMora ne peut pas effectuer cette modification, car le texte laisserait un bloc de code ouvert.',
  'edit.text-too-long': ({ limit }) =>
    `VelMora ne peut pas effectuer cette modification. Le Markdown du texte d’un objet ou des notes de l’intervenant d’une diapositive peut compter au plus ${groupedNumber(limit)} caractères.`,
  'parent.not-spatial': ({ id }) =>
    `${id} ne peut pas suivre un objet 3D, car ce n’est ni un modèle, ni une lumière, ni un récepteur d’ombres, ni la caméra.`,
  'parent.invalid-target': ({ id }) => `${id} n’est ni un modèle ni une lumière à suivre.`,
  'parent.nodes-need-model': () => 'Seul un modèle a des nœuds à suivre.',
  'parent.cycle': ({ id, parent }) => `${id} ne peut pas suivre ${parent}, car ${parent} suit déjà ${id}.`,
  'parent.aim': ({ id, parent, model }) => {
    // When the model that aims is the parent itself, the sentence that links the two would say
    // that a thing follows itself, so it is dropped. The leading space belongs to the optional
    // sentence, so leaving it out doesn't produce a double space.
    const between = model === parent ? '' : ` ${parent} suit ${model}.`;
    // With id lamp, parent arm and model robot, it says that robot aims at lamp or at something
    // following lamp, then that arm follows robot, which shows the loop. With robot as the parent,
    // the middle sentence is gone and the first already explains it.
    return `${id} ne peut pas suivre ${parent}, car ${model} vise ${id} ou un objet qui suit ${id}.${between} Retirez la contrainte «\u00A0Visée\u00A0» du modèle ${model} ou choisissez un autre parent.`;
  },
  'parent.no-size': ({ parent }) =>
    `Rien ne peut suivre ${parent} ici, car cet objet n’a pas de taille. Réessayez là où il a sa taille.`,
  'parent.too-small': ({ id, parent }) =>
    `VelMora ne peut pas déplacer ${id} dans le groupe ${parent}, car celui-ci est trop petit ici. Réessayez là où il est plus grand.`,
  'parent.past-range': () =>
    'VelMora ne peut pas effectuer cette modification. Pour que tout reste en place, il faudrait enregistrer une taille ou une position qu’aucun objet ne peut avoir.',
  'parent.too-large': ({ id, parent }) =>
    `VelMora ne peut pas déplacer ${id} hors du groupe ${parent}, car celui-ci est trop grand ici. Réessayez là où il est plus petit.`,
  'parent.rig-unreadable': ({ id }) => `VelMora ne peut pas lire les nœuds du fichier de modèle de ${id}.`,
  'parent.node-missing': ({ id, node }) => `${id} n’a pas de nœud «\u00A0${node}\u00A0».`,
  'parent.model-arriving': ({ id }) =>
    `Le fichier de modèle de ${id} est en cours de téléchargement. Réessayez une fois le téléchargement terminé.`,
  'slides.anchor-section': () => 'La diapositive voisine doit être dans la section de destination.',
  'slides.first-section': () =>
    'La première section ne peut pas être retirée seule. Retirez-la avec ses diapositives ou utilisez «\u00A0Retirer toutes les sections\u00A0».',
  'slides.into-section': () =>
    'Dès qu’une présentation a des sections, chaque diapositive doit être dans l’une d’elles.',
  'comment.invalid-text': ({ id, reply }) => {
    // The noun decides the gender of the article chosen next: "réponse" is feminine, "commentaire"
    // masculine.
    const kind = reply ? 'réponse' : 'commentaire';
    // A known id makes the article definite and is quoted after the noun, as in La réponse "r1".
    // Without an id the text has no name to give, so it becomes "Une réponse" or "Un commentaire".
    const subject = id ? `${reply ? 'La' : 'Le'} ${kind} "${id}"` : `${reply ? 'Une' : 'Un'} ${kind}`;
    // "vide" is the same in both genders, so one sentence serves comments and replies alike once
    // the subject is chosen.
    return `${subject} ne peut ni être vide ni contenir de caractères de contrôle autres que des sauts de ligne et des tabulations.`;
  },
  'comment.reopen-to-reply': () => 'Rouvrez ce fil de discussion pour répondre.',
  'comment.thread-deleted': () => 'Ce fil de discussion a été supprimé.',
  'comment.reply-deleted': () => 'Cette réponse a été supprimée.',
});

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: 'Les objets audio',
  'web-video': 'Les vidéos web',
  model: 'Les modèles',
  light: 'Les lumières',
  'shadow-catcher': 'Les récepteurs d’ombres',
  floor: 'Les sols',
  world: 'Le Monde',
  text: 'Le texte 3D',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: 'une opacité inférieure à 100\u00A0%',
  blur: 'un flou',
  'blend-mode': 'un mode de fusion autre que «\u00A0Transfert\u00A0»',
  wipe: 'un balayage inférieur à 100\u00A0%',
  tilt: 'une inclinaison',
  repeater: 'un répéteur',
};
