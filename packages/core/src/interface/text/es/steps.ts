/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, list, quote, valueWithUnit } from './phrases.ts';

/**
 * Takes no platform words: the Option key and the delete command are passed by id to the row
 * helpers. Numbers, times and most names go through the phrase helpers, so callers pass raw values
 * without quotes or units. The refusals at the end are full sentences that give the reason a
 * change can't be made and, in several cases, what to do instead.
 */
export const stepsText: Section<'steps'> = () => ({
  steps: {
    list: {
      label: 'Pasos',
      start: {
        name: 'Antes del primer paso',
        // Both versions open with the same sentence. The editable one adds that changes made here
        // become each object's initial values, which would mean nothing to someone who can't edit.
        info: (readOnly) =>
          readOnly
            ? 'Muestra la diapositiva como la ve el público al principio.'
            : 'Muestra la diapositiva como la ve el público al principio. Los cambios que hagas aquí definen los valores iniciales de cada objeto.',
      },
      delete: 'Eliminar paso',
      menu: { delete: 'Eliminar' },
      remove: {
        // Expects the step's name without quotation marks, since quote adds them.
        label: (step) => `Eliminar ${quote(step)}`,
        info: 'Eliminar este paso. Sus objetos se quedan en la diapositiva.',
      },
      empty: 'Aún no hay pasos',
      // The verb, the adjective and the noun all change with the number, so one is a sentence of
      // its own. Zero takes the plural.
      hidden: (count) =>
        count === 1
          ? '1 paso está oculto con sus objetos'
          : `${groupedNumber(count)} pasos están ocultos con sus objetos`,
      unplayed: { title: 'No reproduce nada', name: 'el paso que no reproduce nada', info: 'El pase omite este paso.' },
      step: {
        // Capitalised for standing alone as a title; the entry below gives the same number in
        // lower case for use inside a sentence. Change the two together.
        title: (number) => `Paso ${groupedNumber(number)}`,
        name: (number) => `paso ${groupedNumber(number)}`,
        // A click selects the step in both cases, but the text promises editing just when the
        // presentation can be changed.
        info: (readOnly) => (readOnly ? 'Haz clic para seleccionar el paso.' : 'Haz clic para editar el paso.'),
        rows: [
          inputRow(['option', '↑↓'], 'Moverlo'),
          inputRow('Doble clic', 'Ponerle nombre'),
          commandRow('delete', 'Eliminarlo'),
        ],
      },
    },
    header: {
      // Needs the step's number, so the state before the first step has a fixed string of its own
      // below.
      animating: (number) => `Animando el paso ${groupedNumber(number)}`,
      animatingStart: 'Animando antes del primer paso',
      note: 'Los cambios que haces en la diapositiva se reproducen en este paso.',
      startNote: 'Los cambios que haces en la diapositiva definen los valores iniciales de cada objeto.',
      doneAnimating: {
        title: 'Terminar animación',
        info: 'Volver a la diapositiva completa. Los cambios que hagas ahí no se animan.',
      },
      done: { title: 'Aceptar', info: 'Volver a la diapositiva completa.' },
    },
    summary: {
      pause: 'Pausa',
      verbs: {
        appears: 'aparece',
        disappears: 'desaparece',
        rotates: 'gira',
        scales: 'se escala',
        comesIntoFocus: 'se enfoca',
        blurs: 'se desenfoca',
        fadesIn: 'aparece poco a poco',
        fadesOut: 'se desvanece',
        fades: 'cambia de opacidad',
        rises: 'asciende',
        sinks: 'se hunde',
        scalesIn: 'aparece creciendo',
        scalesOut: 'desaparece encogiéndose',
        draws: 'se dibuja',
        arrives: 'llega',
        leaves: 'se va',
        grows: 'crece',
        plays: 'se reproduce',
        reveals: 'se descubre',
        wipesIn: 'aparece con un barrido',
        wipesOut: 'desaparece con un barrido',
        movesInDepth: 'se mueve en profundidad',
        morphs: 'cambia de forma',
        changesColor: 'cambia de color',
        changes: 'cambia',
        moves: 'se mueve',
        resizes: 'cambia de tamaño',
        blinks: 'parpadea',
        pulses: 'late',
        bounces: 'rebota',
        spins: 'da vueltas',
      },
      // Lower case, because it can serve as a subject inside a summary: “párrafo 2 aparece”.
      paragraph: (number) => `párrafo ${groupedNumber(number)}`,
      // Shaped like the verbs above, third person singular without a subject, so it can be listed
      // beside them: “reproduce “Saludo””.
      playsAction: (name) => `reproduce “${name}”`,
      // Joins several verbs into one predicate for the same subject. This works because the verbs
      // are all third person singular; one in another form would break the sentence.
      actions: (verbs) => list(verbs),
      // Puts each name directly before its action, so “Título” with “gira” and “párrafo 2” with
      // “aparece” give “Título gira; párrafo 2 aparece”. Semicolons keep the parts apart because
      // an action may itself be a joined list. No parts give an empty string.
      parts: (parts) => parts.map(({ name, action }) => `${name} ${action}`).join('; '),
    },
    timing: {
      start: {
        label: 'Inicio',
        onClick: 'Con un clic',
        withOthers: 'Con los demás',
        afterOthers: 'Después de los demás',
        partInfo: 'Cuándo se reproduce la selección.',
        partRows: [
          inputRow('Con un clic', 'En su propio paso, con su propio clic'),
          inputRow('Con los demás', 'Con el resto del paso'),
          inputRow('Después de los demás', 'En su propio paso, cuando termina el resto'),
        ],
        withPrevious: 'Con el paso anterior',
        afterPrevious: 'Después del paso anterior',
        info: 'Con un clic, con el paso anterior o después de él.',
        rows: [
          inputRow('Con el paso anterior', 'El retardo cuenta desde su inicio'),
          inputRow('Después del paso anterior', 'El retardo cuenta desde su final'),
        ],
        afterTransition: 'Después de la transición',
        firstInfo: 'Con un clic o después de la transición.',
      },
      delay: {
        label: 'Retardo',
        partInfo: 'Cuánto espera la selección antes de reproducirse.',
        info: 'Cuánto espera cada paso seleccionado antes de reproducirse.',
      },
      duration: {
        label: 'Duración',
        partInfo: 'Cuánto dura la reproducción de la selección.',
        info: 'Cuánto dura cada paso seleccionado. Los fotogramas clave y los efectos de cada paso se estiran para ajustarse a la duración nueva.',
        keptInfo:
          'Cuánto dura cada paso seleccionado. Un paso conserva su duración cuando la determinan sus acciones, cuando solo hace entrar párrafos que usan la “Duración” de “Entrada” y termina al llegar el último, o cuando la duración nueva cambiaría la animación de un objeto bloqueado.',
        clipInfo: 'Cuánto tarda la acción en reproducirse una vez. La acción se acelera o se ralentiza para ajustarse.',
        paragraphs: 'Cada párrafo usa la “Duración” de “Entrada”.',
        instant:
          'La duración no tiene nada que estirar porque todo lo que la selección hace en este paso empieza en el mismo momento.',
        clips:
          'Las acciones de cada paso seleccionado determinan su duración. Para cambiar la velocidad de una acción, selecciona su clip y usa “Escala del clip”.',
        kept: 'La duración de cada paso seleccionado la determinan sus acciones o la “Duración” de “Entrada”.',
      },
      alignToPath: { label: 'Alinear con el trazado', info: 'Girar el objeto para que mire hacia donde se mueve.' },
      makeStraight: { label: 'Enderezar', info: 'Mover el objeto en línea recta entre sus fotogramas clave.' },
      convertToKeyframes: {
        label: 'Convertir en fotogramas clave',
        info: 'Reemplazar cada efecto por fotogramas clave que puedes editar uno a uno. La diapositiva se reproduce igual que antes.',
        // Explains why an effect can't be converted yet: the object has a later entrance effect,
        // which must be converted first. The arguments arrive as effect, object, step, but the
        // sentence names the object first and repeats it in the instruction. All three are likely
        // plain strings, so a swapped pair would go unnoticed by the type checker.
        entranceLater: (effect, object, step) =>
          `${quote(object)} entra más tarde con el efecto ${quote(effect)} de ${quote(step)}. Antes de convertir este efecto, selecciona ese paso y ${quote(object)}, y elige “Convertir en fotogramas clave”.`,
        // The counterpart for an exit: a later effect brings the object back, so that effect has
        // to be converted before the exit. The step named is the one holding the later effect, not
        // the one being converted. Argument order matches the entry above.
        entranceAfter: (effect, object, step) =>
          `El efecto ${quote(effect)} de ${quote(step)} hace volver ${quote(object)}. Antes de convertir esta salida, selecciona ese paso y ${quote(object)}, y elige “Convertir en fotogramas clave”.`,
      },
      stagger: { label: 'Escalonado', info: 'Tiempo entre el inicio de un objeto y el del siguiente.' },
      order: {
        label: 'Orden',
        custom: 'Personalizado',
        forward: 'Hacia delante',
        backward: 'Hacia atrás',
        'center-to-ends': 'Del centro a los extremos',
        info: 'Qué objeto empieza primero.',
      },
      wholeStep: 'Paso completo',
      repeat: {
        label: 'Repetir',
        info: 'Cuántas veces se reproduce el paso.',
        increase: 'Reproducir más veces',
        decrease: 'Reproducir menos veces',
        shared: 'Este paso no se puede repetir. Con su clic se reproduce otro paso.',
      },
      loop: {
        label: 'Inicio del bucle',
        info: 'El paso se repite desde este tiempo hasta su final hasta el siguiente clic. Déjalo vacío para que no haya bucle.',
        off: 'Desactivado',
        paragraphs: 'Este paso no puede repetirse en bucle. Solo muestra párrafos.',
        // Describes a loop that is already stored but doesn't play, and tells the user to clear
        // its time. The unit is fixed here, so the time must be in seconds: 2.5 reads as “2,5 s”.
        // The refusal for entering such a time is loopPastEnd.
        pastEnd: (time) =>
          `El bucle desde ${valueWithUnit(time, 's')} no se reproduce. Borra el tiempo para quitar el bucle.`,
      },
    },
    refusals: {
      startRemoved: 'Este paso se ha eliminado antes de que cambiara su inicio.',
      // The rule it states is strict: in a step that ends at 4 s, a loop from 4 s is already too
      // late. The time is in seconds, as in pastEnd.
      loopPastEnd: (step, time) =>
        `${quote(step)} no puede repetirse en bucle desde ${valueWithUnit(time, 's')} porque un bucle debe empezar antes de que termine el paso.`,
      // Names the step that repeats, which need not be the one being changed. The repeat control's
      // “shared” text gives the same rule from the other side, where a step can't repeat because
      // another plays with its click.
      repeatsBesideOthers: (step) =>
        `${quote(step)} se repite. Un paso que se repite es el único que se reproduce con su clic.`,
      // Names the object and not the step, because the conflict lies between two effects of one
      // object.
      exitWithEntrance: (object) => `${quote(object)} no puede empezar su salida con su entrada.`,
      splitRemoved: 'Este paso se ha eliminado antes de que la selección pudiera salir de él.',
      // One sentence covers both a repeat count and a loop, so the caller needn't tell them apart.
      // It offers the timeline as another way to time the selection, since the step can't be split
      // while either is set.
      splitLoops: (step) =>
        `La selección no puede tener su propio paso mientras ${quote(step)} se repita o tenga un bucle. Edita los fotogramas clave de la selección en la línea de tiempo.`,
      splitSelection: 'Para dar a los objetos su propio paso, selecciona algunos objetos de este paso, pero no todos.',
      beforeClick: 'Un fotograma clave empezaría antes del clic.',
      sameTime: 'Dos fotogramas clave caerían en el mismo momento. Elige una duración más larga.',
      delayRemoved: 'Este paso se ha eliminado antes de que cambiara su retardo.',
      delayNegative: 'El retardo no puede ser negativo.',
      durationRemoved: 'Este paso se ha eliminado antes de que cambiara su duración.',
      durationZero: 'La duración debe ser mayor que cero.',
      durationParagraphs: 'Los párrafos no tendrían tiempo de llegar. Elige una duración más larga.',
      staggerRemoved: 'Este paso se ha eliminado antes de que cambiara su escalonado.',
      staggerNegative: 'El escalonado no puede ser negativo.',
      staggerObjects: 'El escalonado necesita un paso que anime dos o más objetos.',
    },
  },
});
