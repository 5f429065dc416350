/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { pluralWord, counted, listingWords } from '../phrases.ts';

/**
 * Supplies the Spanish wording for four groups of the inspector's text: text motion, entrance,
 * exit and the Animate tab. Calling the function builds one object and reads no state, so calls
 * can happen in any order. Most leaves are fixed strings or rows made with inputRow; where a
 * sentence depends on a count, a flag or a name, the leaf is a small function that picks or fills
 * the sentence when it is called. Effect names appear twice in both enter and exit, once in the
 * rows and once in the effects map, so a renamed effect must change in both places to stay
 * consistent.
 */
export const inspectorAnimationText: Section<
  'textMotion' | 'enter' | 'exit' | 'animate',
  InterfaceText['inspector']
> = () => ({
  textMotion: {
    basedOn: {
      rows: [
        inputRow('Párrafo', 'Cada párrafo o elemento de lista'),
        inputRow('Palabra', 'Cada palabra'),
        inputRow('Carácter', 'Cada letra o emoji'),
        inputRow('Carácter y espacio', 'Los espacios también cuentan'),
      ],
    },
    order: {
      rows: [
        inputRow('Hacia delante', 'Del primero al último'),
        inputRow('Hacia atrás', 'Del último al primero'),
        inputRow('Del centro a los extremos', 'Del medio hacia fuera'),
        inputRow('De los extremos al centro', 'De los extremos hacia dentro'),
        inputRow('Aleatorio', 'Sin orden fijo'),
      ],
    },
  },
  enter: {
    title: 'Entrada',
    info: 'Hacer entrar el texto por párrafos, palabras o caracteres.',
    more: {
      label: 'Más opciones de entrada',
      info: 'Mostrar u ocultar las opciones del aspecto con que empieza cada parte y de cómo llegan las partes.',
    },
    basedOn: { label: 'Por partes', info: 'Qué llega por turnos.', off: 'Desactivado' },
    effect: {
      label: 'Efecto',
      info: 'Cómo llega cada parte.',
      rows: [
        inputRow('Corte', 'Aparece en su sitio'),
        inputRow('Fundido', 'Aparece poco a poco'),
        inputRow('Ascenso', 'Sube hasta su sitio'),
        inputRow('Caída', 'Baja hasta su sitio'),
        inputRow('Escala', 'Aparece creciendo'),
        inputRow('Rotación', 'Gira hasta su sitio'),
        inputRow('Desenfoque', 'Aparece enfocándose'),
        inputRow('Barrido', 'Aparece con un barrido'),
        inputRow('Personalizado', 'Empieza con el aspecto que definas'),
      ],
      custom: 'Personalizado',
      effects: {
        cut: 'Corte',
        fade: 'Fundido',
        rise: 'Ascenso',
        drop: 'Caída',
        scale: 'Escala',
        rotate: 'Rotación',
        blur: 'Desenfoque',
        wipe: 'Barrido',
      },
    },
    delivery: {
      label: 'Secuencia',
      info: 'Cómo llegan los párrafos.',
      rows: [inputRow('Todo a la vez', 'En un solo paso'), inputRow('Por párrafo', 'Un clic por párrafo')],
      allAtOnce: 'Todo a la vez',
      byParagraph: 'Por párrafo',
      duration: { label: 'Duración', info: 'Cuánto tarda en llegar cada párrafo.' },
      firstParagraph: {
        label: 'Primer párrafo sin clic',
        info: 'El primer párrafo llega con el cuadro de texto o la figura. Los clics empiezan en el segundo párrafo.',
      },
    },
    offsetX: {
      label: 'Desplazamiento X',
      info: 'A qué distancia hacia la derecha empieza cada parte, en tamaños de letra.',
    },
    offsetY: {
      label: 'Desplazamiento Y',
      info: 'A qué distancia hacia abajo empieza cada parte, en tamaños de letra.',
    },
    lookScale: {
      label: 'Escala inicial',
      info: 'La escala con que empieza cada parte. Con 0, cada parte crece desde la nada.',
    },
    lookRotation: { label: 'Rotación inicial', info: 'El ángulo con que empieza cada parte.' },
    lookBlur: { label: 'Desenfoque inicial', info: 'El desenfoque con que empieza cada parte, en tamaños de letra.' },
    lookOpacity: { label: 'Opacidad inicial', info: 'La opacidad con que empieza cada parte.' },
    lookWipe: {
      label: 'Barrido inicial',
      info: 'Cuánto se ve de cada parte al principio. Cada parte usa el “Ángulo del barrido” y la “Difusión del barrido” del objeto.',
    },
    ease: { label: 'Interpolación', info: 'Cómo llega cada parte a su sitio.' },
    springDampingRatio: {
      label: 'Amortiguación',
      ariaLabel: 'Amortiguación de la interpolación de entrada',
      info: 'Con un 100\u00A0%, ninguna parte se pasa de su sitio. Con menos amortiguación, se pasan más.',
    },
    back: {
      label: 'Retroceso',
      ariaLabel: 'Retroceso de la interpolación de entrada',
      info: 'Cuánto retrocede o se pasa cada parte.',
    },
    amplitude: {
      label: 'Amplitud',
      ariaLabel: 'Amplitud de la interpolación de entrada',
      info: 'Cuánto oscila cada parte.',
    },
    bounciness: {
      label: 'Rebote',
      ariaLabel: 'Rebote de la interpolación de entrada',
      info: 'A qué altura rebota cada parte.',
    },
    graph: { title: 'Curva de interpolación', info: 'Cuánto ha avanzado cada parte en cada momento de su movimiento.' },
    fade: {
      label: 'Fundido',
      info: 'Qué parte del movimiento ocupa el fundido. El fundido empieza con el movimiento y sigue su interpolación.',
    },
    order: {
      label: 'Orden',
      info: 'Qué parte llega primero.',
      forward: 'Hacia delante',
      backward: 'Hacia atrás',
      'center-to-ends': 'Del centro a los extremos',
      'ends-to-center': 'De los extremos al centro',
      random: 'Aleatorio',
    },
    seed: { label: 'Semilla', info: 'Cámbiala para obtener otro orden aleatorio.' },
    spread: { label: 'Solapamiento', info: 'Cuántas partes se mueven a la vez. Cuantas más, más suave.' },
    pause: {
      label: 'Pausa',
      info: 'Cuánto espera el texto entre los párrafos que no empiezan juntos. 1 es el tiempo entre el inicio de una parte y el de la siguiente.',
    },
    progress: { label: 'Progreso', ariaLabel: 'Progreso de la entrada en %', info: 'Cuánto ha entrado el texto.' },
  },
  exit: {
    title: 'Salida',
    info: 'Hacer salir el texto por párrafos, palabras o caracteres.',
    more: {
      label: 'Más opciones de salida',
      info: 'Mostrar u ocultar las opciones del aspecto con que termina cada parte y de cómo se van las partes.',
    },
    basedOn: { label: 'Por partes', info: 'Qué se va por turnos.', off: 'Desactivado' },
    effect: {
      label: 'Efecto',
      info: 'Cómo se va cada parte.',
      rows: [
        inputRow('Corte', 'Desaparece en su sitio'),
        inputRow('Fundido', 'Desaparece poco a poco'),
        inputRow('Hundimiento', 'Se va hacia abajo'),
        inputRow('Ascenso', 'Se va hacia arriba'),
        inputRow('Escala', 'Desaparece encogiéndose'),
        inputRow('Rotación', 'Se va girando'),
        inputRow('Desenfoque', 'Desaparece desenfocándose'),
        inputRow('Personalizado', 'Termina con el aspecto que definas'),
      ],
      custom: 'Personalizado',
      effects: {
        cut: 'Corte',
        fade: 'Fundido',
        sink: 'Hundimiento',
        rise: 'Ascenso',
        scale: 'Escala',
        rotate: 'Rotación',
        blur: 'Desenfoque',
      },
    },
    offsetX: {
      label: 'Desplazamiento X',
      info: 'A qué distancia hacia la derecha termina cada parte, en tamaños de letra.',
    },
    offsetY: {
      label: 'Desplazamiento Y',
      info: 'A qué distancia hacia abajo termina cada parte, en tamaños de letra.',
    },
    lookScale: {
      label: 'Escala final',
      info: 'La escala con que termina cada parte. Con 0, cada parte encoge hasta desaparecer.',
    },
    lookRotation: { label: 'Rotación final', info: 'El ángulo con que termina cada parte.' },
    lookBlur: { label: 'Desenfoque final', info: 'El desenfoque con que termina cada parte, en tamaños de letra.' },
    lookOpacity: { label: 'Opacidad final', info: 'La opacidad con que termina cada parte.' },
    lookWipe: {
      label: 'Barrido final',
      info: 'Cuánto se ve de cada parte al final. Cada parte usa el “Ángulo del barrido” y la “Difusión del barrido” del objeto.',
    },
    ease: { label: 'Interpolación', info: 'Cómo se va cada parte.' },
    springDampingRatio: {
      label: 'Amortiguación',
      ariaLabel: 'Amortiguación de la interpolación de salida',
      info: 'Con un 100\u00A0%, ninguna parte se pasa de su sitio. Con menos amortiguación, se pasan más.',
    },
    back: {
      label: 'Retroceso',
      ariaLabel: 'Retroceso de la interpolación de salida',
      info: 'Cuánto retrocede o se pasa cada parte.',
    },
    amplitude: {
      label: 'Amplitud',
      ariaLabel: 'Amplitud de la interpolación de salida',
      info: 'Cuánto oscila cada parte.',
    },
    bounciness: {
      label: 'Rebote',
      ariaLabel: 'Rebote de la interpolación de salida',
      info: 'A qué altura rebota cada parte.',
    },
    graph: { title: 'Curva de interpolación', info: 'Cuánto ha avanzado cada parte en cada momento de su movimiento.' },
    fade: {
      label: 'Fundido',
      info: 'Qué parte del movimiento ocupa el fundido. El fundido termina con el movimiento y sigue su interpolación.',
    },
    order: {
      label: 'Orden',
      info: 'Qué parte se va primero.',
      forward: 'Hacia delante',
      backward: 'Hacia atrás',
      'center-to-ends': 'Del centro a los extremos',
      'ends-to-center': 'De los extremos al centro',
      random: 'Aleatorio',
    },
    seed: { label: 'Semilla', info: 'Cámbiala para obtener otro orden aleatorio.' },
    spread: { label: 'Solapamiento', info: 'Cuántas partes se mueven a la vez. Cuantas más, más suave.' },
    pause: {
      label: 'Pausa',
      info: 'Cuánto espera el texto entre los párrafos que no empiezan juntos. 1 es el tiempo entre el inicio de una parte y el de la siguiente.',
    },
    progress: { label: 'Progreso', ariaLabel: 'Progreso de la salida en %', info: 'Cuánto ha avanzado la salida.' },
  },
  animate: {
    // The same count goes to both helpers, because the verb and the noun must agree: the singular
    // pair is “ha” with “objeto bloqueado”, the plural pair “han” with “objetos bloqueados”. The
    // participle “omitido” stays fixed, since after “haber” it does not change with number in
    // Spanish. The adjective does change, so it is passed inside both noun forms and is not
    // appended afterwards.
    skippedLocked: (count) =>
      `Se ${pluralWord(count, 'ha', 'han')} omitido ${counted(count, 'objeto bloqueado', 'objetos bloqueados')}.`,
    // Keeps the same sentence frame as skippedLocked, with the adjective for hidden objects, so
    // the two messages read alike when shown near each other. A change to the wording of one
    // should be made in the other too. There is no branch for a count of zero: the function
    // returns a full sentence for whatever number it gets, so deciding whether there is anything
    // to report is up to the caller.
    skippedHidden: (count) =>
      `Se ${pluralWord(count, 'ha', 'han')} omitido ${counted(count, 'objeto oculto', 'objetos ocultos')}.`,
    addEffect: {
      label: 'Añadir efecto',
      info: 'Añadir un paso que hace entrar la selección, llama la atención sobre ella o la hace salir. Si el paso seleccionado tiene un efecto de entrada o salida en la selección, un efecto nuevo del mismo tipo reemplaza al anterior.',
      rows: {
        pulse: [inputRow('Pulso', 'Crece y vuelve a su tamaño')],
        bounce: [inputRow('Rebote', 'Da un salto')],
        blink: [inputRow('Parpadeo', 'Se desvanece y vuelve')],
        spin: [inputRow('Giro', 'Da una vuelta')],
        preview: [inputRow('Señalar un efecto', 'Previsualizarlo')],
      },
    },
    enter: { label: 'Entrada' },
    emphasis: { label: 'Énfasis' },
    exit: { label: 'Salida' },
    action: {
      label: 'Añadir acción',
      info: 'Añadir una de las acciones del modelo 3D al paso seleccionado, en el cabezal de reproducción. Si no hay ningún paso seleccionado, añadir un paso que reproduce esa acción.',
      rows: [inputRow('Señalar una acción', 'Previsualizarla')],
    },
    clip: {
      action: { label: 'Acción', info: 'La acción que reproduce el clip.' },
      start: { label: 'Inicio del clip', info: 'Empezar la acción cuando han pasado estos segundos del paso.' },
      loop: { label: 'Bucle', info: 'Reproducir la acción de nuevo cada vez que termina.' },
      blendIn: { label: 'Mezcla inicial', info: 'Cuántos segundos tarda la acción en mezclarse.' },
      clipScale: {
        label: 'Escala del clip',
        info: 'Ralentizar o acelerar la acción. Con 2 se reproduce a la mitad de velocidad.',
        stride: 'La velocidad de la acción sigue la distancia que recorre el modelo.',
      },
    },
    steps: 'Pasos',
    preview: {
      label: 'Previsualizar',
      info: 'Reproducir en el lienzo el paso seleccionado. Si no hay ningún paso seleccionado en la lista, reproducir el primer paso de la selección, o el de la diapositiva cuando no hay ningún objeto seleccionado.',
      stopInfo: 'Dejar de reproducir el paso.',
    },
    timing: { info: 'Los fotogramas clave del paso se muestran en una línea de tiempo bajo el lienzo.' },
    // Tells two situations apart with one flag. When the slide has steps but none is picked, the
    // reader can act, so the sentence asks for a step to be selected in the list. When there are
    // no steps, asking for a selection would send the reader to an empty list, so the sentence
    // just states that nothing plays on this slide.
    noStep: (hasSteps) =>
      hasSteps ? 'Selecciona primero un paso de la lista.' : 'En esta diapositiva no se reproduce ningún paso.',
    addStep: { label: 'Añadir paso', info: 'Añadir un paso vacío después del seleccionado, o al final.' },
    slideTransition: 'Transición a la diapositiva siguiente',
    transitionPreview: {
      label: 'Previsualizar transición',
      info: 'Reproducir la transición en el lienzo.',
      stopInfo: 'Dejar de reproducir la transición.',
      skipped: 'El pase omite esta diapositiva. No se reproduce ninguna transición desde ella.',
      last: 'El pase termina después de esta diapositiva. No se reproduce ninguna transición desde ella.',
      none: 'Elige un efecto para previsualizar la transición a la diapositiva siguiente.',
    },
    effect: {
      label: 'Efecto',
      info: 'Cómo se pasa de esta diapositiva a la siguiente.',
      rows: [
        inputRow('Continuidad', 'Mueve los objetos compartidos a su sitio nuevo'),
        inputRow('Empuje, Deslizamiento o Revelación', 'Una de las diapositivas, o las dos, cruzan la pantalla'),
        inputRow('Desplazamiento', 'El primer paso de la diapositiva siguiente empieza mientras se mueven'),
        inputRow('Barrido', 'Un borde descubre la diapositiva siguiente'),
        inputRow('Zoom', 'La diapositiva siguiente crece desde el centro'),
        inputRow('Fundido a color', 'Se funde a un color y luego a la diapositiva siguiente'),
      ],
      // Puts the effect first and the note in brackets after it, so the name is still what the
      // reader sees first among other effect names. For example, “Barrido” becomes “Barrido (por
      // omisión)”. The argument is inserted as it comes, without translation or a change of case,
      // so it should be the Spanish display name and not an internal key.
      presentationDefault: (effect) => `${effect} (por omisión)`,
      // A full sentence about the same default that presentationDefault marks in short form, so
      // both should be given the same display name. The curly quotes are typed into the template
      // and set the name apart from the sentence around it, which lets it keep its capital letter:
      // “Fundido a color” gives El valor por omisión de la presentación es “Fundido a color”. The
      // full stop belongs after the closing quote, as Spanish punctuation places it.
      isDefault: (effect) => `El valor por omisión de la presentación es “${effect}”.`,
    },
    duration: { label: 'Duración', ariaLabel: 'Duración (s)', info: 'Cuánto dura la transición, en segundos.' },
    carryOver: {
      label: 'Continuidad',
      // Holds two whole sentences in place of one with swapped words, because number changes in
      // two separate spots: “este objeto” against “estos objetos”, and the pronoun in “lo mueve”
      // against “los mueve”. The count itself is not printed; it just selects the form. Only
      // exactly 1 gives the singular, so 0 falls to the plural together with 2 and above.
      info: (count) =>
        count === 1
          ? 'Mostrar este objeto desde el principio de la diapositiva siguiente. La transición lo mueve después.'
          : 'Mostrar estos objetos desde el principio de la diapositiva siguiente. La transición los mueve después.',
      // Explains why the named objects are out of view when the transition ends: they enter on the
      // next slide. It takes the names themselves and not a count, since the sentence starts with
      // them, and it works in two steps: first join the names into one phrase, then choose the
      // verb forms by how many names there were.
      builtIn: (names) => {
        // The joining helper is imported from outside the Spanish folder, so the words it needs
        // for this language are handed to it as listingWords. Leaving the joining to it keeps
        // lists of objects worded the same way wherever it is used, and means this function need
        // not deal with separators or the final “y” itself.
        const objects = objectNameList(names, listingWords);
        // The test uses the length of the array, not the joined text, because a single object's
        // name may itself contain a comma or “y”. Two verbs must agree with the subject: one name
        // gives “no está … porque entra”, two names give “no están … porque entran”. An empty
        // array would take the plural branch with whatever the helper returns for no names, so
        // callers should pass at least one.
        return names.length === 1
          ? `${objects} no está a la vista al final de la transición porque entra en la diapositiva siguiente.`
          : `${objects} no están a la vista al final de la transición porque entran en la diapositiva siguiente.`;
      },
      // Spanish attaches the object pronoun to the infinitive, so number shows inside the word:
      // “Mostrarlo” for one object, “Mostrarlos” for any other count. The comparison with 1
      // matches the one in info and in builtIn, which keeps this label in agreement with those
      // sentences when they are given the same objects. If the rule for the singular changes,
      // change it in all three.
      showFromStart: (count) => (count === 1 ? 'Mostrarlo desde el principio' : 'Mostrarlos desde el principio'),
    },
  },
});
