/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote, valueWithUnit, quotedList } from './phrases.ts';

/**
 * Phrases for how text is split, worded to stand in mid-sentence after “ya entra” or “ya sale”,
 * hence the lower case. otherPieces looks them up with its pieces argument, so a value without a
 * key here would print “undefined” in the message. The capitalised labels under effects and
 * enter.pieces are separate strings, and enter.pieces also has a key this table lacks, so the
 * tables can’t stand in for each other.
 */
const PIECE_BY_PIECE = {
  paragraph: 'párrafo a párrafo',
  word: 'palabra a palabra',
  character: 'carácter a carácter',
};

/**
 * The call builds one object with the four named sections. Fixed wording is stored as strings,
 * while a message that depends on a property, object, step or count is a function that returns the
 * finished sentence when called. Names go through quote at the point of use, so callers pass them
 * bare. The longer refusals share their closing advice through selectToChange and convertToChange,
 * which are function declarations and can therefore stand below this constant.
 */
export const animationText: Section<'animation' | 'effects' | 'transitions' | 'enter'> = () => ({
  animation: {
    keyframe: {
      // The initial flag is tested first and changes the noun; where then picks the verb. Only
      // 'here' means removal, and any other value of where means defining or adding. With initial
      // true and where 'here', the result is “Quitar el valor inicial de” plus the quoted
      // property.
      action: (property, where, initial) => {
        if (initial) return `${where === 'here' ? 'Quitar' : 'Definir'} el valor inicial de ${quote(property)}`;
        return `${where === 'here' ? 'Quitar' : 'Añadir'} el fotograma clave de ${quote(property)}`;
      },
      // Follows the same order of tests as action, so the button and its explanation agree. The
      // property is accepted but not used, because these sentences don’t name it.
      info: (_property, where, initial) => {
        // For an initial value, only 'here' matters; 'elsewhere' and the remaining case share one
        // sentence.
        if (initial)
          return where === 'here' ? 'Quitar el valor inicial.' : 'Usar el valor actual antes del primer paso.';
        // Handled before the last return, which then only has to separate the two cases where the
        // playhead has no keyframe to remove.
        if (where === 'here') return 'Quitar el fotograma clave del cabezal de reproducción.';
        // 'elsewhere' is worded as adding one more keyframe, and the remaining case as starting
        // the animation.
        return where === 'elsewhere'
          ? 'Añadir un fotograma clave en el cabezal de reproducción.'
          : 'Animarlo desde un fotograma clave en el cabezal de reproducción.';
      },
      constant: (property) =>
        `Para editar ${quote(property)}, haz clic en “Terminar animación”. No cambia en toda la diapositiva.`,
      effect: (property, step) =>
        `No se puede añadir un fotograma clave de ${quote(property)} porque ${quote(step)} anima el objeto en este paso`,
      // The arguments come as effect then step, but the sentence names the step first and the
      // effect second. Swapping them at a call would still give a well-formed, wrong message.
      entrance: (property, effect, step) =>
        `No se puede animar ${quote(property)} antes de ${quote(step)} porque el efecto ${quote(effect)} de ese paso hace entrar el objeto`,
      base: {
        // An animated property offers to show where it is animated; otherwise the action is to
        // select the place before the first step.
        action: (property, animated) =>
          animated
            ? `Mostrar dónde se anima ${quote(property)}`
            : `Seleccionar “Antes del primer paso” para ${quote(property)}`,
        // The second argument, settable, counts only when animated is false, since the animated
        // case returns first.
        info: (animated, settable) => {
          if (animated)
            return 'Seleccionar “Antes del primer paso” si la propiedad tiene un valor inicial o, si no, el primer paso que tiene un fotograma clave para ella.';
          // A settable property gets an extra sentence saying that editing it there defines its
          // initial value. Otherwise only the selection is described.
          return settable
            ? 'Seleccionar “Antes del primer paso”. Edita ahí la propiedad para definir su valor inicial.'
            : 'Seleccionar “Antes del primer paso”.';
        },
      },
    },
    refusals: {
      slideChanged: 'No se ha podido hacer el cambio porque la presentación o la diapositiva han cambiado antes.',
      objectUnavailable: 'El objeto no está, está oculto o está bloqueado.',
      audioPosition:
        'Para editar la posición del audio, haz clic en “Terminar animación”. El volumen del audio sí se puede animar.',
      groupGeometry: 'El grupo no tiene nada visible que animar.',
      groupResize:
        'Cambia el tamaño del grupo de forma proporcional para escalarlo, o haz clic en “Terminar animación” para editar su tamaño.',
      connectorAttachments: 'Para editar las uniones de los conectores, haz clic en “Terminar animación”.',
      notAnimated: (label) =>
        `Para editar ${quote(label)}, haz clic en “Terminar animación”. Esta propiedad no se anima.`,
      // A null step means that the initial value hides the change, so the advice is to select
      // “Antes del primer paso”. A step name means that step’s animation hides it, and the advice
      // points to “ese paso”, which relies on the step having been named earlier in the sentence.
      keyedBefore: (property, step) =>
        step === null
          ? `Este cambio no se vería aquí porque ${quote(property)} tiene un valor inicial. Selecciona “Antes del primer paso” para cambiarlo.`
          : `Este cambio no se vería aquí porque ${quote(step)} anima ${quote(property)}. Selecciona ese paso para cambiarlo.`,
      // The counterpart of keyedBefore for a property of a member. The cause and the place to
      // select are worked out separately but from the same null test, so they must keep matching.
      // With step and locked both null, it says the member’s property has an initial value, then
      // asks to select “Antes del primer paso” and the member.
      memberKeyedBefore: (property, member, step, locked) => {
        // A clause without capital or full stop, because the return line puts it after “porque”
        // and adds the stop.
        const why =
          step === null
            ? `la propiedad ${quote(property)} de ${quote(member)} tiene un valor inicial`
            : `${quote(step)} anima la propiedad ${quote(property)} de ${quote(member)}`;
        // The first choice carries its own curly quotes, so selectToChange inserts the place as it
        // stands and must not quote it again.
        const place = step === null ? '“Antes del primer paso”' : 'ese paso';
        return `Este cambio no se vería aquí porque ${why}. ${selectToChange(place, member, locked)}`;
      },
      // Here an effect does the animating, so the advice ends with converting it to keyframes
      // instead of just selecting the step. The step has no null case, unlike in
      // memberKeyedBefore.
      effectBefore: (property, member, step, effect, locked) =>
        `Este cambio no se vería aquí porque el efecto ${quote(effect)} de ${quote(step)} anima la propiedad ${quote(property)} de ${quote(member)}. ${convertToChange(member, locked)}`,
      // The change would show now but stop showing at a later step, so the step is needed to word
      // the message and null is not handled.
      keyedLater: (property, step) =>
        `Este cambio dejaría de verse cuando ${quote(step)} anima ${quote(property)}. Selecciona ese paso para cambiarlo.`,
      // The place is the fixed phrase “ese paso”, which refers back to the step quoted in the
      // first sentence.
      memberKeyedLater: (property, member, step, locked) =>
        `Este cambio dejaría de verse cuando ${quote(step)} anima la propiedad ${quote(property)} de ${quote(member)}. ${selectToChange('ese paso', member, locked)}`,
      // Same closing advice as effectBefore, with the opening changed to say that the edit stops
      // showing later.
      effectLater: (property, member, step, effect, locked) =>
        `Este cambio dejaría de verse cuando el efecto ${quote(effect)} de ${quote(step)} anima la propiedad ${quote(property)} de ${quote(member)}. ${convertToChange(member, locked)}`,
      playedByEffect: (effect, object) =>
        `${quote(effect)} anima ${quote(object)} en este paso. Para animar ${quote(object)} con fotogramas clave, selecciónalo y elige “Convertir en fotogramas clave” en la pestaña Animar.`,
      // The object is quoted twice, since the user has to select both the step and the object
      // before converting.
      enteredLater: (effect, object, step) =>
        `${quote(object)} entra más tarde con el efecto ${quote(effect)} de ${quote(step)}. Para cambiar cómo entra, selecciona ese paso y ${quote(object)}, y elige “Convertir en fotogramas clave” en la pestaña Animar.`,
      removeInBase: (what) => `Para quitar ${quote(what)}, haz clic en “Terminar animación”.`,
      selectionMissing: 'La selección no está, está oculta o está bloqueada.',
      selectionUnavailable: 'La selección está oculta o bloqueada.',
      selectedStepRemoved: 'El paso seleccionado se ha eliminado.',
      timingChanged: 'No se ha podido hacer el cambio porque la presentación o el paso han cambiado antes.',
      stepRemovedBeforeTiming: 'No se ha podido hacer el cambio porque el paso se ha eliminado.',
      nothingToLoop: 'Esta propiedad no tiene en el paso fotogramas clave que repetir.',
      loopNeedsKeyframes:
        'Un bucle necesita dos fotogramas clave en tiempos distintos o un fotograma clave con retardo.',
      notLooping: 'Esta propiedad no se repite. Pon antes “Bucle” en “Repetir” o “Ida y vuelta”.',
      keyframeChanged: 'No se ha podido hacer el cambio porque un fotograma clave se ha eliminado o ha cambiado antes.',
      exponentialScaleNeedsScale: 'Solo los fotogramas clave de escala pueden usar “Escala exponencial”.',
      // The label goes in without quotes. The time is given its unit by valueWithUnit, so the
      // caller passes it without “s”.
      keyframesClash: (label, time) =>
        `Dos fotogramas clave de ${label} caerían en ${valueWithUnit(time, 's')}. Sepáralos.`,
    },
    paste: {
      stepGone: 'Ha desaparecido un paso que usaba la animación copiada. Copia la animación de nuevo.',
      // Exactly 1 takes the singular sentence. Other counts, zero included, take the plural, and
      // the number itself isn’t shown.
      lockedOrHidden: (count) =>
        count === 1
          ? 'El objeto seleccionado está bloqueado u oculto. Desbloquéalo o muéstralo para pegar.'
          : 'Los objetos seleccionados están bloqueados u ocultos. Desbloquéalos o muéstralos para pegar.',
      selectAnother: 'Selecciona otro objeto en el que pegar la animación.',
      // Takes the whole list of objects, since the quoting and joining are left to quotedList.
      cannotTake: (objects) => `La animación copiada no se puede pegar en ${quotedList(objects)}.`,
      nothing: 'La animación copiada no tiene nada que pegar.',
    },
    motionPath: {
      noMove: 'Ningún movimiento de este objeto termina en este momento.',
      noPosition: 'El objeto no tiene ninguna posición que mover en este paso.',
      keyedApart:
        'Los ejes del objeto no se mueven juntos en este paso. Pon sus fotogramas clave en los mismos tiempos. Dales los mismos valores de “Interpolación”, “Retardo” y “Bucle”.',
      takenOver:
        'Los ejes del objeto no pueden moverse juntos en este paso porque un paso anterior del mismo clic también mueve el objeto.',
    },
  },
  effects: {
    enter: {
      appear: 'Aparición',
      fade: 'Fundido inicial',
      rise: 'Ascenso',
      scale: 'Ampliación',
      blur: 'Enfoque',
      draw: 'Dibujo',
      wipe: 'Barrido',
      grow: 'Crecimiento',
      paragraphs: 'Párrafo a párrafo',
      words: 'Palabra a palabra',
      typewriter: 'Máquina de escribir',
    },
    exit: {
      disappear: 'Desaparición',
      fade: 'Fundido final',
      sink: 'Hundimiento',
      scale: 'Reducción',
      blur: 'Desenfoque',
      paragraphs: 'Párrafo a párrafo',
      words: 'Palabra a palabra',
      typewriter: 'Máquina de escribir',
    },
    emphasis: { pulse: 'Pulso', bounce: 'Rebote', blink: 'Parpadeo', spin: 'Giro' },
    refusals: {
      cannotTake: (object) => `${quote(object)} no puede usar este efecto.`,
      alreadyHidden: (object) => `${quote(object)} ya está oculto aquí.`,
      notVisible: (object) => `${quote(object)} no se ve aquí.`,
      // Two reasons for staying invisible need different wording: the object is hidden, or its
      // opacity is zero. The no-break space in the second keeps “0” and “%” on one line.
      staysInvisible: (object, hidden) =>
        hidden
          ? `${quote(object)} está oculto aquí. Este efecto no lo muestra.`
          : `${quote(object)} tiene aquí una opacidad del 0\u00A0%. Este efecto no cambia su opacidad.`,
      trimmedToNothing: (object) => `${quote(object)} no muestra aquí ningún tramo. Este efecto no cambia su tramo.`,
      wipedToNothing: (object) =>
        `El barrido oculta aquí ${quote(object)} por completo. Este efecto no cambia su barrido.`,
      alreadyVisible: (object) =>
        `${quote(object)} ya se ve aquí. Añade antes una salida o selecciona un paso anterior.`,
      noChange: (object) => `${quote(object)} no cambiaría aquí.`,
      animatesLater: (object) =>
        `${quote(object)} ya se anima en un paso posterior. Selecciona ese paso para cambiarlo, o añade el efecto después de ese paso.`,
      // The entering flag chooses both the verb and the panel named in the advice, Entrada or
      // Salida. With pieces 'word' and entering true, the text reads “ya entra palabra a palabra
      // en el paso”, followed by the quoted step.
      otherPieces: (object, step, pieces, entering) =>
        entering
          ? `${quote(object)} ya entra ${PIECE_BY_PIECE[pieces]} en el paso ${quote(step)}. Para cambiar cómo entra, usa “Por partes” en Entrada.`
          : `${quote(object)} ya sale ${PIECE_BY_PIECE[pieces]} en el paso ${quote(step)}. Para cambiar cómo sale, usa “Por partes” en Salida.`,
    },
  },
  transitions: {
    effects: {
      none: 'Ninguno',
      'cross-dissolve': 'Disolución',
      'carry-over': 'Continuidad',
      push: 'Empuje',
      scroll: 'Desplazamiento',
      'move-in': 'Deslizamiento',
      reveal: 'Revelación',
      wipe: 'Barrido',
      zoom: 'Zoom',
      'fade-through-color': 'Fundido a color',
    },
    direction: {
      label: 'Dirección',
      left: 'Hacia la izquierda',
      right: 'Hacia la derecha',
      up: 'Hacia arriba',
      down: 'Hacia abajo',
      info: 'Hacia dónde cruza la transición la pantalla.',
    },
    color: { label: 'Color', info: 'El color entre las diapositivas.' },
    interpolation: {
      label: 'Interpolación',
      linear: 'Lineal',
      easeIn: 'Inicio lento',
      easeOut: 'Final lento',
      easeInOut: 'Extremos lentos',
      info: 'Cómo se acelera y se frena la transición.',
      scrollInfo:
        'Cómo se acelera y se frena la transición. Cuando las cámaras de las dos diapositivas siguen el mismo objeto con un resorte, las diapositivas se mueven con la cámara.',
    },
    match: {
      label: 'Emparejar',
      object: 'Por objeto',
      word: 'Por palabra',
      character: 'Por carácter',
      info: 'Cómo cambia el texto que está en las dos diapositivas.',
      rows: [
        inputRow('Por objeto', 'Disuelve el texto que cambia'),
        inputRow('Por palabra', 'Mueve las palabras comunes'),
        inputRow('Por carácter', 'Mueve las letras comunes'),
      ],
    },
    start: {
      label: 'Iniciar transición',
      onClick: 'Con un clic',
      automatically: 'Automáticamente',
      info: 'Con un clic o por sí sola después de los pasos de la diapositiva.',
      rows: [
        inputRow('Con un clic', 'Espera un clic'),
        inputRow('Automáticamente', 'Se reproduce después de los pasos y del retardo'),
      ],
    },
    videos: {
      awaited: 'Un vídeo espera un clic, y la presentación también.',
      cutOff: 'La diapositiva termina tras el retardo, aunque un vídeo siga reproduciéndose.',
      // When the presentation already plays itself, one setting is enough. Otherwise the advice
      // names two settings, this one and the presentation type.
      whole: (isSelfPlaying) =>
        isSelfPlaying
          ? 'Para reproducir los vídeos hasta el final, elige “Con un clic”.'
          : 'Para que los vídeos se reproduzcan solos y hasta el final, elige aquí “Con un clic” y, en “Tipo de presentación”, “Automática”.',
    },
    delay: {
      label: 'Retardo',
      ariaLabel: 'Retardo de la transición (s)',
      info: 'Tiempo entre los pasos de la diapositiva y la transición.',
    },
  },
  enter: {
    pieces: {
      paragraph: 'Párrafo',
      word: 'Palabra',
      character: 'Carácter',
      'character-and-space': 'Carácter y espacio',
    },
  },
});

/**
 * Closing advice for the memberKeyed messages. The place arrives ready to print, while member and
 * locked arrive bare and are quoted here. A locked name is separate from the member, so the
 * sentence can ask to unlock one object and select another.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  if (locked === null) return `Selecciona ${place} y ${quote(member)} para cambiarlo.`;
  return `Desbloquea ${quote(locked)} y selecciona ${place} y ${quote(member)} para cambiarlo.`;
}

/**
 * Closing advice for the messages about effects. It says “ese paso” without naming it, so the
 * caller’s sentence must already have named the step.
 */
function convertToChange(member: string, locked: string | null): string {
  // The fragment brings its own trailing comma and space, so leaving it out keeps the sentence
  // intact: “Para cambiarlo, selecciona…” against “Para cambiarlo, desbloquea…, selecciona…”.
  const unlock = locked === null ? '' : `desbloquea ${quote(locked)}, `;
  return `Para cambiarlo, ${unlock}selecciona ese paso y ${quote(member)}, y elige “Convertir en fotogramas clave” en la pestaña Animar.`;
}
