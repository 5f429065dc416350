/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { animationMessages as english } from '../../../../messages/english/animation.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { pluralWord, list, seconds, groupedNumber } from '../phrases.ts';

/**
 * Supplies the French wording of the messages about animation steps and cues, one function per
 * message code. Each function takes the message's values and returns finished sentences, without
 * keeping any state. The type takes its keys from the English catalogue, which is imported for its
 * type alone and so isn't loaded with this module. Words in straight quotes, such as "begin" or
 * "loop-keyframe", are names that the user has to write exactly so, and must not be translated.
 * Guillemets mark the names of Actions. Some entries also choose the wording by value: plays of 1
 * gives «une fois», 3 gives «3 fois».
 */
export const animationMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'animation.path-contour': ({ at }) => `"${at}" doit être un seul contour, du début du mouvement à sa fin.`,
  'animation.path-open': ({ at }) => `"${at}" doit être un contour ouvert d’au moins un segment.`,
  'animation.path-ends': ({ at }) => `"${at}" doit aller du début du mouvement, à 0 0, jusqu’à sa fin, à 1 0.`,
  'animation.object-unknown': ({ id }) => `L’animation nomme ${id}, mais sa diapositive n’a pas cet objet.`,
  'animation.parameter': ({ at, parameter }) => `"${at}"\u00A0: "${parameter}" n’est pas un paramètre d’animation.`,
  'animation.parameter-type': ({ parameter, type, id }) =>
    `Le paramètre "${parameter}" ne peut pas être animé sur ${id} (${type}).`,
  'animation.setting-needed': ({ id, key, required = [] }) => {
    // Names the further settings that have to be added along with key. required may be left out,
    // and the clause then disappears. One setting gives «avec son» and its name, two give «avec
    // ses» and both names joined by list. The clause brings its own leading space, so the sentence
    // has no double space without it. map also passes the index and the array to quotedId, so an
    // optional second parameter added to that function would receive the index here.
    const besides =
      required.length > 0 ? ` avec ${pluralWord(required.length, 'son', 'ses')} ${list(required.map(quotedId))}` : '';
    // The clause sits directly against the closing quote of key because it carries its own space.
    // With nothing further required, the sentence goes straight from the key to «à» and the
    // object. The key is put in straight quotes here and the required names get theirs from
    // quotedId, while id is inserted as it comes, so the caller passes it in the form to be shown.
    return `Pour que cette animation se joue, ajoutez "${key}"${besides} à ${id}.`;
  },
  'animation.point-start': ({ at, parameter }) =>
    `"${at}"\u00A0: "${parameter}" ne peut pas avoir de valeur initiale. Définissez-en une pour chacune de ses parties.`,
  'animation.rotation-whole': ({ at }) =>
    `Pour un modèle, une lumière, un récepteur d’ombres ou la caméra, "${at}" doit être un quaternion { w, x, y, z } quand son "rotation-mode" est "quaternion". Quand l’un d’eux n’a pas de "rotation-mode", écrivez chaque axe séparément sous la forme "rotation.x", "rotation.y" et "rotation.z". Pour tout autre objet, "${at}" doit être un nombre en degrés.`,
  'animation.rotation-number': ({ at }) => `"${at}" doit être un nombre en degrés.`,
  'animation.keyframe-start': ({ at }) => `"${at}"\u00A0: "begin" doit venir avant "time".`,
  'animation.interrupted-time': ({ at }) => `"${at}"\u00A0: "interrupted.time" doit être égal ou postérieur à "time".`,
  'animation.path-keyframe': ({ at }) =>
    `"${at}"\u00A0: "motion-path" ne va que sur une image clé "frame.position", "translation" ou "position".`,
  'animation.exponential-scale-keyframe': ({ at }) =>
    `"${at}"\u00A0: "exponential-scale" ne va que sur une image clé "scale", "scale.x", "scale.y", "scale.z" ou "crop.scale".`,
  'animation.target-repeated': ({ at }) => `"${at}" indique plusieurs fois le même objet et le même paramètre.`,
  'animation.id-repeated': ({ at, id }) =>
    `"${at}"\u00A0: "${id}" est l’identifiant de plusieurs images clés ou repères de l’étape.`,
  'animation.curve-keyframes': ({ at }) => `"${at}" a besoin d’au moins une image clé.`,
  'animation.paragraph-id': ({ at }) => `"${at}" doit être un identifiant de paragraphe, comme "k3x9a2".`,
  'animation.paths-clash': ({ keyframe, id }) =>
    `Le tracé "translation" vers l’image clé "${keyframe}" et un tracé "frame.position" orientent tous deux ${id} dans leur direction. Seul le tracé "frame.position" l’oriente.`,
  'animation.curves-clash': ({ step, point, axis }) =>
    `L’étape ${step} anime "${point}" et sa partie "${axis}". Seul "${point}" se joue.`,
  'animation.effect-keys': ({ step, id, curve }) =>
    `L’étape ${step} a un effet sur ${id} et des images clés pour "${curve}". Seul l’effet se joue.`,
  'animation.effect-unseen': ({ id, step }) =>
    `L’effet sur ${id} dans l’étape ${step} ne joue rien, car un masque n’utilise que son contour. Retirez l’effet.`,
  'animation.keyframes-same-time': ({ keyframe, next, name, step, time }) =>
    `Les images clés "${keyframe}" et "${next}" de "${name}" dans l’étape ${step} sont toutes deux à ${typeof time === 'number' ? seconds(time) : `${time}\u00A0s`}. Seule "${next}" se joue.`,
  'animation.repeat-shares-click': ({ step }) =>
    `L’étape ${step} se joue une fois. Une étape avec un "repeat-count" ne se répète que si elle est seule à se jouer à son clic.`,
  'animation.exit-joins-entrance': ({ id, step }) =>
    `${id} ne peut pas commencer sa sortie en même temps que son entrée. Réglez le "start" de l’étape ${step} sur "after-previous".`,
  'animation.keyed-before-entrance': ({ step, id }) =>
    `Comme l’étape ${step} fait entrer ${id} avec un effet, aucune valeur initiale, image clé ni aucun repère de paragraphe avant cette étape ne peut afficher ou masquer ${id}, ni régler un paramètre dont la valeur initiale vient de l’effet. Pour modifier l’entrée de ${id}, remplacez l’effet par des valeurs initiales et des images clés qui se jouent de la même façon.`,
  'animation.repeat-count-limit': ({ step, plays, limit }) =>
    `L’étape ${step} se joue ${plays === 1 ? 'une fois' : `${groupedNumber(plays)} fois`}. Une étape dure au plus ${groupedNumber(limit)} secondes.`,
  'animation.loop-start-past-end': ({ step, loopStart }) =>
    `L’étape ${step} ne peut pas revenir en boucle à ${seconds(loopStart)}. Faites commencer la boucle plus tôt, ou donnez à l’étape un "min-duration" supérieur à ${seconds(loopStart)}.`,
  'animation.loop-empty': ({ step, name }) =>
    `La boucle de "${name}" dans l’étape ${step} ne répète rien, car elle commence à la dernière image clé. Indiquez dans "loop-keyframe" une image clé antérieure.`,
  'cue.not-text': ({ id }) => `${id} n’est ni une zone de texte ni une figure.`,
  'cue.no-text': ({ id }) => `${id} n’a pas de texte.`,
  'cue.paragraph': ({ id, paragraph }) => `${id} n’a pas de paragraphe avec l’identifiant "${paragraph}".`,
  'cue.media-type': ({ id }) => `${id} n’est ni un objet audio, ni une vidéo, ni une vidéo web.`,
  'cue.not-model': ({ id }) => `${id} n’est ni un modèle ni un texte 3D.`,
  'cue.text-stride': ({ id }) =>
    `${id} est un texte 3D. Seul le clip d’un modèle peut avoir un "stride". Retirez le "stride".`,
  'cue.link-letters-away': ({ action, id }) =>
    `«\u00A0${action}\u00A0» se termine avec les lettres du texte ${id} hors de leur place. Cliquer sur les lettres à cet endroit n’ouvre pas le lien. Choisissez une Action qui se termine avec les lettres en place.`,
  'cue.unknown-action': ({ action, id }) =>
    `Le clip «\u00A0${action}\u00A0» ne joue rien, car le fichier de modèle de l’objet ${id} n’a pas cette Action. Choisissez une autre Action pour le clip.`,
  'cue.extrusion-action': ({ action, id }) =>
    `Le clip «\u00A0${action}\u00A0» ne joue rien, car les lettres que VelMora construit pour ${id} n’ont pas d’Actions. Supprimez le clip.`,
};
