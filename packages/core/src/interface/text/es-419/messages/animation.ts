/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { animationMessages as english } from '../../../../messages/english/animation.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { pluralWord, list, seconds, groupedNumber } from '../phrases.ts';

/**
 * Turns problems with animation steps, keyframes and cues into Spanish sentences, one function per
 * message key. Each function takes its values from a single object, and the Pick type holds the
 * set of keys to that of the English catalogue, which is imported only as a type. Paths,
 * parameters and setting names stand in straight quotes and stay untranslated, as the user has to
 * find them in the file; object ids are mostly inserted as received. Counts choose their wording:
 * plays of 1 gives "una vez", and setting-needed adds its "con" clause only when the required
 * list, empty by default, has entries.
 */
export const animationMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'animation.path-contour': ({ at }) =>
    `"${at}" debe ser un solo contorno desde el inicio del movimiento hasta su final.`,
  'animation.path-open': ({ at }) => `"${at}" debe ser un contorno abierto de al menos un segmento.`,
  'animation.path-ends': ({ at }) => `"${at}" debe ir del inicio del movimiento en 0 0 a su final en 1 0.`,
  'animation.object-unknown': ({ id }) => `La animación nombra ${id}, pero su diapositiva no tiene ese objeto.`,
  'animation.parameter': ({ at, parameter }) => `"${at}": "${parameter}" no es un parámetro de animación.`,
  'animation.parameter-type': ({ parameter, type, id }) =>
    `El parámetro "${parameter}" no se puede animar en ${id}, un objeto de tipo ${type}.`,
  'animation.setting-needed': ({ id, key, required = [] }) =>
    `Para reproducir esta animación, agrega "${key}"${required.length > 0 ? ` con ${pluralWord(required.length, 'su', 'sus')} ${list(required.map(quotedId))}` : ''} a ${id}.`,
  'animation.point-start': ({ at, parameter }) =>
    `"${at}": "${parameter}" no puede tener un valor inicial. Define uno para cada una de sus partes.`,
  'animation.rotation-whole': ({ at }) =>
    `Para un modelo, una luz, un receptor de sombras o la cámara, "${at}" debe ser un cuaternión { w, x, y, z } cuando su "rotation-mode" es "quaternion". Cuando uno de ellos no tiene "rotation-mode", escribe cada eje por separado como "rotation.x", "rotation.y" y "rotation.z". Para cualquier otro objeto, "${at}" debe ser un número en grados.`,
  'animation.rotation-number': ({ at }) => `"${at}" debe ser un número en grados.`,
  'animation.keyframe-start': ({ at }) => `"${at}": "begin" debe ser anterior a "time".`,
  'animation.interrupted-time': ({ at }) => `"${at}": "interrupted.time" debe ser igual o posterior a "time".`,
  'animation.path-keyframe': ({ at }) =>
    `"${at}": "motion-path" solo va en un fotograma clave de "frame.position", "translation" o "position".`,
  'animation.exponential-scale-keyframe': ({ at }) =>
    `"${at}": "exponential-scale" solo va en un fotograma clave de "scale", "scale.x", "scale.y", "scale.z" o "crop.scale".`,
  'animation.target-repeated': ({ at }) => `"${at}" enumera el mismo objeto y parámetro más de una vez.`,
  'animation.id-repeated': ({ at, id }) => `"${at}": "${id}" es el id de más de un fotograma clave o señal del paso.`,
  'animation.curve-keyframes': ({ at }) => `"${at}" necesita al menos un fotograma clave.`,
  'animation.paragraph-id': ({ at }) => `"${at}" debe ser el id de un párrafo, como "k3x9a2".`,
  'animation.paths-clash': ({ keyframe, id }) =>
    `Tanto el trazado "translation" hacia el fotograma clave "${keyframe}" como un trazado "frame.position" giran ${id} para que mire en su dirección. Solo lo gira el trazado "frame.position".`,
  'animation.curves-clash': ({ step, point, axis }) =>
    `El paso ${step} anima "${point}" y su parte "${axis}". Solo se reproduce "${point}".`,
  'animation.effect-keys': ({ step, id, curve }) =>
    `El paso ${step} tiene un efecto en ${id} y fotogramas clave de "${curve}". Solo se reproduce el efecto.`,
  'animation.effect-unseen': ({ id, step }) =>
    `El efecto en ${id} del paso ${step} no reproduce nada porque una máscara solo usa su contorno. Quita el efecto.`,
  'animation.keyframes-same-time': ({ keyframe, next, name, step, time }) =>
    `Los fotogramas clave "${keyframe}" y "${next}" de "${name}" en el paso ${step} están ambos en ${seconds(time)}. Solo "${next}" se reproduce.`,
  'animation.repeat-shares-click': ({ step }) =>
    `El paso ${step} se reproduce una vez. Un paso con "repeat-count" solo se repite cuando es el único que se reproduce con su clic.`,
  'animation.exit-joins-entrance': ({ id, step }) =>
    `${id} no puede empezar su salida con su entrada. Pon el "start" del paso ${step} como "after-previous".`,
  'animation.keyed-before-entrance': ({ step, id }) =>
    `Como el paso ${step} hace entrar a ${id} con un efecto, ningún valor inicial, fotograma clave ni señal de párrafo anterior a ese paso puede mostrar u ocultar ${id} ni definir un parámetro cuyo valor inicial provenga del efecto. Para cambiar cómo entra ${id}, reemplaza el efecto por valores iniciales y fotogramas clave que se reproduzcan igual.`,
  'animation.repeat-count-limit': ({ step, plays, limit }) =>
    `El paso ${step} se reproduce ${plays === 1 ? 'una vez' : `${groupedNumber(plays)} veces`}. Un paso dura como máximo ${groupedNumber(limit)} segundos.`,
  'animation.loop-start-past-end': ({ step, loopStart }) =>
    `El paso ${step} no se puede repetir en loop desde ${seconds(loopStart)}. Adelanta el inicio del loop o dale al paso un "min-duration" mayor que ${seconds(loopStart)}.`,
  'animation.loop-empty': ({ step, name }) =>
    `El loop de "${name}" en el paso ${step} no repite nada, porque empieza en el último fotograma clave. Indica en "loop-keyframe" uno anterior.`,
  'cue.not-text': ({ id }) => `${id} no es un cuadro de texto ni una figura.`,
  'cue.no-text': ({ id }) => `${id} no tiene texto.`,
  'cue.paragraph': ({ id, paragraph }) => `${id} no tiene ningún párrafo con el id "${paragraph}".`,
  'cue.media-type': ({ id }) => `${id} no es un objeto de audio, un video ni un video web.`,
  'cue.not-model': ({ id }) => `${id} no es un modelo ni un texto 3D.`,
  'cue.text-stride': ({ id }) =>
    `${id} es un texto 3D. Solo el clip de un modelo puede tener "stride". Quita "stride".`,
  'cue.link-letters-away': ({ action, id }) =>
    `“${action}” termina con las letras de ${id} fuera de su lugar. Hacer clic en las letras ahí no abre el enlace. Elige una Acción que termine con las letras en su lugar.`,
  'cue.unknown-action': ({ action, id }) =>
    `El clip “${action}” no reproduce nada porque el archivo de modelo de ${id} no tiene esa Acción. Elige otra Acción para el clip.`,
  'cue.extrusion-action': ({ action, id }) =>
    `El clip “${action}” no reproduce nada porque las letras que VelMora crea para ${id} no tienen Acciones. Elimina el clip.`,
};
