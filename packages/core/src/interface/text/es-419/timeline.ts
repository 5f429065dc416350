/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';

/**
 * Supplies the Spanish strings for the animation timeline: its playback controls, its rows of
 * keyframes, clips and effects, and the graph that shows the values as curves. The functions only
 * place ready-made names, times and values into a sentence; they do not format numbers or add
 * units, so a time must arrive with its unit. Rows that explain input pair a gesture or key with
 * its result through inputRow, or a command with its result through commandRow. Key names and the
 * secondary click come from words where they are not written out. Nothing here keeps state.
 */
export const timelineText: Section<'timeline'> = (words) => ({
  timeline: {
    label: 'Línea de tiempo de la animación',
    title: 'Línea de tiempo',
    preview: { label: 'Previsualizar animación', info: 'Reproducir el paso en el lienzo.' },
    stop: { label: 'Detener animación', info: 'Dejar de reproducir el paso.' },
    goToStart: { label: 'Ir al inicio del paso', info: 'Mover el cabezal de reproducción a 0 s.' },
    playheadTime: {
      label: 'Tiempo del cabezal de reproducción',
      info: 'Escribe un tiempo en segundos para mover ahí el cabezal de reproducción.',
    },
    onlySelected: {
      label: 'Mostrar solo lo seleccionado',
      info: 'Mostrar solo las filas de los objetos seleccionados.',
      nothingSelected: 'Selecciona un objeto para mostrar solo sus filas.',
    },
    timeOffset: {
      label: 'Desfase de tiempo',
      info: 'Los fotogramas clave seleccionados de cada objeto empiezan este tiempo después que los del anterior. Los del primer objeto no se mueven.',
    },
    close: {
      label: 'Cerrar línea de tiempo',
      info: 'Ocultar la línea de tiempo. “Línea de tiempo”, en la pestaña Animar, la muestra de nuevo.',
    },
    time: 'Tiempo',
    playhead: {
      label: 'Cabezal de reproducción de la animación',
      title: 'Cabezal de reproducción',
      info: 'Arrastra para recorrer el paso.',
      rows: [
        inputRow(['shift', 'arrastrar'], 'Ajustar a los fotogramas clave'),
        inputRow('J', 'Fotograma clave anterior'),
        inputRow('K', 'Fotograma clave siguiente'),
        inputRow(words.keyCaps.space, 'Reproducir o detener'),
      ],
    },
    // Tells where the repetition begins, which need not be the start of the step. loopNotPlaying
    // is the fixed counterpart for a loop that does not run.
    loopsFrom: (time) => `Se repite desde ${time} mientras espera`,
    loopNotPlaying: 'No se reproduce',
    stretch: {
      // Both choices bring their own article, so the rest of the sentence fits either end. Any
      // side other than 'start' is described as the end.
      handle: (side) => `Estirar ${side === 'start' ? 'el principio' : 'el final'} de la selección`,
      title: 'Estirar selección',
      info: 'Arrastra para estirar los fotogramas clave seleccionados.',
    },
    keyframes: {
      title: 'Fotogramas clave',
      info: 'Arrastra para seleccionar fotogramas clave.',
      rows: [inputRow('Arrastrar un fotograma clave seleccionado', 'Mover todos los fotogramas clave seleccionados')],
    },
    // The arguments run from object to property, but the Spanish text names the property first: a
    // call with Cubo and Opacidad gives “Fotogramas clave de Opacidad de Cubo”. Neither name is
    // adapted to its place in the sentence.
    track: (object, property) => `Fotogramas clave de ${property} de ${object}`,
    keyframe: {
      // Puts the object first, so labels of neighbouring keyframes begin with what they belong to.
      // The shorter title below leaves the object out and therefore tells less when it stands
      // alone.
      label: (object, property, time) => `${object} ${property}, ${time}`,
      title: (property, time) => `${property} en ${time}`,
      // Takes no time, unlike title above, so this heading stays the same for all keyframes of one
      // property.
      infoTitle: (property) => `Fotograma clave de ${property}`,
      info: 'Seleccionar el fotograma clave. El cabezal de reproducción se mueve hasta él.',
      rows: [
        commandRow('paste', 'Pegar en el cabezal de reproducción'),
        inputRow(words.secondaryClickStart, 'Eliminarlo'),
      ],
    },
    moveStart: {
      // Describes the point where movement towards a keyframe begins, which differs from the
      // keyframe's own time when there is a delay. It needs object and property because the label
      // has to stand alone.
      label: (object, property, time) => `${property} de ${object}, el movimiento empieza en ${time}`,
      // Only the time is given here, so this title does not tell apart two movements that start
      // together.
      title: (time) => `El movimiento empieza en ${time}`,
      info: 'Arrastra para cambiar cuándo empieza el movimiento.',
    },
    empty: { selection: 'No hay propiedades animadas en esta selección', step: 'Aún no hay propiedades animadas' },
    cue: {
      // The kind opens the text although it is the second argument, so it should arrive ready to
      // start a line. Swapping object and kind would still read as a phrase, but with the roles
      // reversed.
      title: (object, kind, time) => `${kind} de ${object} en ${time}`,
      info: 'Dónde empieza un archivo multimedia o aparece un párrafo.',
    },
    clips: {
      label: 'Acciones',
      // The name is quoted here, after the word “Clip”, to set it apart from the surrounding
      // words.
      title: (name) => `Clip “${name}”`,
      info: 'Seleccionar el clip y su modelo. La Acción y los tiempos del clip están en la pestaña Animar.',
      rows: [
        inputRow('Arrastrar', 'Moverlo en el tiempo'),
        commandRow('delete', 'Eliminarlo'),
        inputRow(words.secondaryClickStart, 'Eliminarlo'),
      ],
      // On the bar the name stands without marks and is followed by the time. An effect's bar
      // below uses the same form, so a change to one should be made to both if they are to stay
      // alike.
      bar: (name, time) => `${name} en ${time}`,
      remove: 'Eliminar clip',
    },
    effect: {
      // Follows the pattern of the clip title, with “Efecto” as the lead word that separates the
      // two when a clip and an effect share a name.
      title: (name) => `Efecto “${name}”`,
      info: 'Seleccionar el efecto y su objeto.',
      rows: [
        inputRow('Arrastrar su final', 'Cambiar su duración'),
        inputRow(words.secondaryClickStart, 'Convertirlo en fotogramas clave o quitarlo'),
      ],
      bar: (name, time) => `${name} en ${time}`,
      convert: 'Convertir en fotogramas clave',
      remove: 'Quitar efecto',
    },
    interpolation: {
      label: 'Interpolación',
      mixed: 'Varias',
      severalInfo: 'Cómo llegan los valores a los fotogramas clave seleccionados.',
      discreteInfo: 'El valor salta en el fotograma clave porque no puede cambiar de forma gradual.',
      info: 'Cómo llega el valor a este fotograma clave.',
    },
    deleteKeyframes: { label: asWritten(words.standard.delete) },
    graph: {
      label: 'Gráfico',
      info: 'Mostrar los valores como curvas.',
      rows: [
        inputRow(['shift', 'arrastrar'], 'Limitar a un eje'),
        inputRow('Arrastrar un tirador', 'Dar forma a la curva'),
      ],
      mode: {
        label: 'El gráfico muestra',
        info: 'Valor o velocidad.',
        rows: [
          inputRow('Valor', 'Los valores a lo largo del tiempo'),
          inputRow('Velocidad', 'La velocidad a lo largo del tiempo'),
        ],
        value: 'Valor',
        speed: 'Velocidad',
      },
      curves: 'Propiedades del gráfico',
      curve: { title: (name, detail) => `${name} (${detail})`, info: 'Mostrar solo esta propiedad en el gráfico.' },
      area: 'Gráfico de la animación',
      // Extends the row's wording with the time and then the value, because a point in the graph
      // has both. A call with Cubo, Opacidad, 2 s and 50% gives “Fotograma clave de Opacidad de
      // Cubo en 2 s, 50%”.
      keyframe: (object, property, time, value) => `Fotograma clave de ${property} de ${object} en ${time}, ${value}`,
      keyframeInfo: 'Arrastra para cambiar el valor y el tiempo.',
      keyframeRows: [
        inputRow(['shift', 'arrastrar'], 'Limitar a un eje'),
        inputRow(words.secondaryClickStart, 'Eliminarlo'),
      ],
      handle: {
        // Index 0 is the outgoing handle and any other index the incoming one, so the order in
        // which the caller numbers the handles decides the wording. Reversing that order would
        // swap the two labels without any error.
        label: (name, index) => `Tirador de ${index === 0 ? 'salida' : 'entrada'} de ${name}`,
        info: 'Arrastra para dar forma a la curva.',
        // Names a handle at the point where the movement starts, so it needs no index and does not
        // use the outgoing or incoming wording of label.
        start: (name) => `Tirador de ${name} donde empieza el movimiento`,
      },
      empty:
        'Ninguna propiedad de aquí tiene un número que mostrar en el gráfico. Los fotogramas clave de color, relleno, trazado y visibilidad solo se muestran en las filas.',
    },
    keyframeValue: {
      label: 'Valor',
      info: 'El valor que alcanza la propiedad en este fotograma clave.',
      severalInfo: 'Valor de los fotogramas clave seleccionados.',
    },
    keyframeDelay: { label: 'Retardo', info: 'Tiempo que pasa antes de que empiece el movimiento.' },
    keyframeTime: { label: 'Tiempo', info: 'En qué momento del paso cae el fotograma clave, en segundos.' },
    loop: {
      label: 'Loop',
      info: 'Qué ocurre después del último fotograma clave.',
      rows: [
        inputRow('Repetir', 'Reproduce de nuevo los fotogramas clave'),
        inputRow('Ida y vuelta', 'Los reproduce hacia adelante y hacia atrás'),
      ],
      none: 'Ninguno',
      repeat: 'Repetir',
      pingPong: 'Ida y vuelta',
    },
    loopKeyframe: {
      label: 'Repetir desde este fotograma clave',
      info: 'Cada repetición empieza en este fotograma clave, o donde empieza su movimiento si tiene retardo.',
    },
    exponentialScale: { label: 'Escala exponencial', info: 'Amplía a un ritmo constante.' },
    back: { label: 'Retroceso', info: 'Cuánto retrocede o se pasa el movimiento.' },
    elasticAmplitude: {
      label: 'Amplitud',
      ariaLabel: 'Amplitud elástica',
      info: 'Cuánto oscila el movimiento más allá del fotograma clave.',
    },
    period: {
      label: 'Periodo',
      placeholder: 'Auto',
      info: 'Cuánto dura una oscilación. Déjalo vacío para ajustarlo al fotograma clave.',
    },
    bounciness: { label: 'Rebote', info: 'Qué altura alcanza cada rebote.' },
    springDampingRatio: {
      label: 'Amortiguación',
      info: 'Con un 100%, el resorte no se pasa. Con menos amortiguación, se pasa más.',
    },
    response: {
      label: 'Respuesta',
      placeholder: 'Auto',
      info: 'Con un tiempo más corto, el resorte es más rápido. Déjalo vacío para ajustarlo al fotograma clave.',
    },
  },
});
