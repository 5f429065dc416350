/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { animationMessages as english } from '../../../../messages/english/animation.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { pluralWord, list, seconds, groupedNumber } from '../phrases.ts';

/**
 * Gives the German text for animation and cue messages, keyed by message ID. Each entry is a
 * function that takes its details by name and returns finished text, with lists, times and large
 * numbers formatted by the shared phrase helpers. The type ties the keys to the English catalogue,
 * so the compiler reports a key that is missing here or unknown there. That import is for types
 * only and loads no English text at run time. Small number choices are made in place: in the
 * repeat limit message, plays 1 reads "einmal" and plays 3 reads "3-mal".
 */
export const animationMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'animation.path-contour': ({ at }) => `"${at}" muss eine einzelne Kontur vom Start bis zum Ende der Bewegung sein.`,
  'animation.path-open': ({ at }) => `"${at}" muss eine offene Kontur mit mindestens einem Segment sein.`,
  'animation.path-ends': ({ at }) => `"${at}" muss vom Start der Bewegung bei 0 0 bis zu ihrem Ende bei 1 0 verlaufen.`,
  'animation.object-unknown': ({ id }) =>
    `Die Animation nennt ${id}, aber auf ihrer Folie gibt es kein solches Objekt.`,
  'animation.parameter': ({ at, parameter }) => `"${at}": "${parameter}" ist kein Animationsparameter.`,
  'animation.parameter-type': ({ parameter, type, id }) =>
    `Der Parameter "${parameter}" lässt sich für ${id} (${type}) nicht animieren.`,
  'animation.setting-needed': ({ id, key, required = [] }) => {
    // The possessive follows the number of required parts, since "mit" takes the dative: "mit
    // seinem" before one name and "mit seinen" before several. The number that counts is the
    // length of required, not anything about the object or the key. When required is left out, it
    // defaults to an empty array, so its length can be read without a check. A word is still
    // picked in that case, but the sentence below does not use it, because it drops the entire
    // "mit" part.
    const its = pluralWord(required.length, 'seinem', 'seinen');
    // The optional part begins with its own space and ends without one, so the sentence is spaced
    // correctly with or without it. With no required names it reads: füge, the key, zu, the ID,
    // hinzu. With two names, "mit seinen" and the joined names come between the key and "zu". The
    // verb is split, so "hinzu" has to stay at the very end, after the ID. quotedId is passed
    // straight to map, which also hands it the index and the array; a second parameter added to
    // that helper would receive the index here.
    return `Damit diese Animation spielt, füge "${key}"${required.length > 0 ? ` mit ${its} ${list(required.map(quotedId))}` : ''} zu ${id} hinzu.`;
  },
  'animation.point-start': ({ at, parameter }) =>
    `"${at}": "${parameter}" kann keinen Anfangswert haben. Setze einen für jeden seiner Teile.`,
  'animation.rotation-whole': ({ at }) =>
    `Für ein Modell, ein Licht, einen Schattenfänger oder die Kamera muss "${at}" ein Quaternion { w, x, y, z } sein, wenn "rotation-mode" auf "quaternion" gesetzt ist. Ohne "rotation-mode" schreibe jede Achse einzeln als "rotation.x", "rotation.y" und "rotation.z". Für jedes andere Objekt muss "${at}" eine Zahl in Grad sein.`,
  'animation.rotation-number': ({ at }) => `"${at}" muss eine Zahl in Grad sein.`,
  'animation.keyframe-start': ({ at }) => `"${at}": "begin" muss vor "time" liegen.`,
  'animation.interrupted-time': ({ at }) => `"${at}": "interrupted.time" darf nicht vor "time" liegen.`,
  'animation.path-keyframe': ({ at }) =>
    `"${at}": "motion-path" gehört nur zu einem Keyframe von "frame.position", "translation" oder "position".`,
  'animation.exponential-scale-keyframe': ({ at }) =>
    `"${at}": "exponential-scale" gehört nur zu einem Keyframe von "scale", "scale.x", "scale.y", "scale.z" oder "crop.scale".`,
  'animation.target-repeated': ({ at }) => `"${at}" nennt dasselbe Objekt mit demselben Parameter mehrmals.`,
  'animation.id-repeated': ({ at, id }) =>
    `"${at}": "${id}" ist die ID von mehr als einem Keyframe oder Signal in diesem Schritt.`,
  'animation.curve-keyframes': ({ at }) => `"${at}" braucht mindestens einen Keyframe.`,
  'animation.paragraph-id': ({ at }) => `"${at}" muss eine Absatz-ID wie "k3x9a2" sein.`,
  'animation.paths-clash': ({ keyframe, id }) =>
    `Der "translation"-Pfad zum Keyframe "${keyframe}" und ein "frame.position"-Pfad drehen beide ${id} in ihre Richtung. Nur der "frame.position"-Pfad dreht das Objekt.`,
  'animation.curves-clash': ({ step, point, axis }) =>
    `Der Schritt ${step} animiert "${point}" und dessen Teil "${axis}". Nur "${point}" spielt.`,
  'animation.effect-keys': ({ step, id, curve }) =>
    `Der Schritt ${step} hat einen Effekt für ${id} und Keyframes für "${curve}". Nur der Effekt spielt.`,
  'animation.effect-unseen': ({ id, step }) =>
    `Der Effekt für ${id} in Schritt ${step} zeigt nichts, weil von einer Maske nur der Umriss zählt. Entferne den Effekt.`,
  'animation.keyframes-same-time': ({ keyframe, next, name, step, time }) =>
    `Die Keyframes "${keyframe}" und "${next}" von "${name}" in Schritt ${step} liegen beide bei ${seconds(time)}. Nur "${next}" spielt.`,
  'animation.repeat-shares-click': ({ step }) =>
    `Der Schritt ${step} spielt einmal. Ein Schritt mit "repeat-count" wiederholt sich nur, wenn er bei seinem Klick allein spielt.`,
  'animation.exit-joins-entrance': ({ id, step }) =>
    `${id} kann den Ausgang nicht zusammen mit dem Eingang beginnen. Setze "start" von Schritt ${step} auf "after-previous".`,
  'animation.keyed-before-entrance': ({ step, id }) =>
    `Weil der Schritt ${step} ${id} mit einem Effekt hereinbringt, kann vor diesem Schritt kein Anfangswert, Keyframe oder Absatzsignal ${id} ein- oder ausblenden oder einen Parameter setzen, dessen Anfangswert der Effekt bestimmt. Um zu ändern, wie ${id} hereinkommt, ersetze den Effekt durch Anfangswerte und Keyframes, die ebenso spielen.`,
  'animation.repeat-count-limit': ({ step, plays, limit }) =>
    `Der Schritt ${step} spielt ${plays === 1 ? 'einmal' : `${groupedNumber(plays)}-mal`}. Ein Schritt dauert höchstens ${groupedNumber(limit)} Sekunden.`,
  'animation.loop-start-past-end': ({ step, loopStart }) =>
    `Der Schritt ${step} kann nicht ab ${seconds(loopStart)} in einer Schleife laufen. Starte die Schleife früher oder gib dem Schritt ein "min-duration" über ${seconds(loopStart)}.`,
  'animation.loop-empty': ({ step, name }) =>
    `Die Schleife von "${name}" in Schritt ${step} wiederholt nichts, weil sie beim letzten Keyframe beginnt. Setze "loop-keyframe" auf einen früheren.`,
  'cue.not-text': ({ id }) => `${id} ist weder ein Textfeld noch eine Form.`,
  'cue.no-text': ({ id }) => `${id} hat keinen Text.`,
  'cue.paragraph': ({ id, paragraph }) => `${id} hat keinen Absatz mit der ID "${paragraph}".`,
  'cue.media-type': ({ id }) => `${id} ist weder ein Audioobjekt noch ein Video oder Webvideo.`,
  'cue.not-model': ({ id }) => `${id} ist weder ein Modell noch ein 3D-Text.`,
  'cue.text-stride': ({ id }) =>
    `${id} ist ein 3D-Text. Nur der Clip eines Modells kann einen "stride" haben. Entferne "stride".`,
  'cue.link-letters-away': ({ action, id }) =>
    `„${action}“ endet, ohne dass die Buchstaben von ${id} an ihrem Platz stehen. Dort öffnet ein Klick auf die Buchstaben den Link nicht. Wähle eine Action, nach der die Buchstaben wieder an ihrem Platz stehen.`,
  'cue.unknown-action': ({ action, id }) =>
    `Der Clip „${action}“ spielt nichts, weil die Modelldatei von ${id} keine solche Action hat. Wähle eine andere Action für den Clip.`,
  'cue.extrusion-action': ({ action, id }) =>
    `Der Clip „${action}“ spielt nichts, weil die Buchstaben, die VelMora für ${id} baut, keine Actions haben. Lösche den Clip.`,
};
