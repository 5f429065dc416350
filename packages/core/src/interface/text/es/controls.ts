/** Controls that edit a property: numbers, colors, fills, strokes, shadows, crops and curves. */
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { labelInSentence, valueWithUnit, quote, groupedNumber } from './phrases.ts';

/**
 * The call takes words and returns one object with the eleven named sections. The platform flag
 * and the wording for a secondary click are read from words during the call, so the strings built
 * from them stay fixed in that object, and another platform needs another call. Labels, numbers
 * and units arrive at the function entries later, when a control is shown. A label in mid-sentence
 * goes through labelInSentence, and a stop or swatch number goes through groupedNumber.
 */
export const controlsText: Section<
  | 'propertyControls'
  | 'numberField'
  | 'colorPicker'
  | 'fill'
  | 'stroke'
  | 'textStyle'
  | 'imageEffects'
  | 'shadow'
  | 'imageAdjust'
  | 'crop'
  | 'interpolation'
> = (words) => ({
  propertyControls: {
    mixed: 'Varios',
    // The label follows a verb here, so it passes through labelInSentence instead of being
    // inserted as it appears on its own.
    chooseInfo: (label) => `Elegir ${labelInSentence(label)}.`,
    // Pairs with decrease: both take the same label and differ only in the verb, so the two
    // buttons of one field stay recognisable as a pair.
    increase: (label) => `Aumentar ${labelInSentence(label)}`,
    decrease: (label) => `Reducir ${labelInSentence(label)}`,
    // No article is added before the label, which lets one template serve labels of either gender
    // and number.
    reset: (label) => `Restablecer ${labelInSentence(label)}`,
  },
  numberField: {
    // Names the slider by the property it edits, so several sliders in one panel can be told
    // apart.
    slider: (label) => `Control deslizante de ${labelInSentence(label)}`,
    seconds: 's',
    minutes: 'min',
    // Joining is left to valueWithUnit, the same helper that resetDefault uses, so a value looks
    // alike in the field and in its reset hint.
    withUnit: (written, unit) => valueWithUnit(written, unit),
    // The value is expected in written form, without its unit. The comma before it and the full
    // stop after it belong to this sentence, so neither should be part of the argument.
    resetDefault: (written, unit) => `Usar el valor por omisión, ${valueWithUnit(written, unit)}.`,
  },
  colorPicker: {
    default: 'Por omisión',
    custom: 'Personalizado',
    // The locale is fixed to 'es', so the percentage follows Spanish rules whatever language the
    // system uses.
    opacityAfterName: (opacity) => percentText(opacity, 'es'),
    // The label stands first, before the colon, so it is used unchanged. The opacity is optional,
    // and its leading space is added only together with it, which avoids a trailing space.
    // “Relleno”, “Rojo” and “50 %” give “Relleno: Rojo 50 %”; without an opacity the result is
    // “Relleno: Rojo”.
    buttonName: (label, color, opacity) => `${label}: ${color}${opacity ? ` ${opacity}` : ''}`,
    button: {
      // The label completes “Color de”, so it needs the mid-sentence form, unlike in buttonName
      // just above.
      info: (label) => `Color de ${labelInSentence(label)}.`,
      rows: [inputRow(words.secondaryClickStart, 'Copiar, pegar o cambiar en todas partes')],
    },
    themeColors: {
      label: 'Colores del tema',
      info: 'Colores que cambian con el tema.',
      rows: [inputRow(words.secondaryClickStart, 'Cambiar uno en todas partes')],
    },
    // The color is inserted without quotes or change of case, so the caller decides how it reads
    // after “Cambiar color”.
    change: (color) => `Cambiar color ${color}…`,
    themeColor: {
      // The scheme is a name, not a label, so it is quoted and keeps its own spelling instead of
      // passing through labelInSentence.
      scheme: (scheme) => `Esquema ${quote(scheme)}`,
      brand: 'Color de marca',
      // Role comes before scheme in both the arguments and the sentence. The text limits the
      // effect to slides that use this scheme, which is the difference from brandInfo.
      schemeInfo: (role, scheme) =>
        `Cambia el color ${quote(role)} en todas las diapositivas que usan el esquema ${quote(scheme)}.`,
      // No scheme is passed, because a brand color changes in every scheme.
      brandInfo: (color) => `Cambia ${quote(color)} en todos los esquemas.`,
    },
    back: { label: (name) => `Volver a ${name}`, info: 'Dejar de cambiar el color del tema.' },
    saturation: { label: 'Saturación', info: 'Más vivo o más gris.' },
    brightness: { label: 'Brillo', info: 'Más claro o más oscuro.' },
    hue: { label: 'Tono', info: 'En qué punto del círculo cromático está el color.' },
    opacity: { label: 'Opacidad', info: 'Hacer transparente el color.' },
    hex: { label: 'Hex', info: 'Seis dígitos, u ocho para definir también la opacidad.', opaqueInfo: 'Seis dígitos.' },
    percent: { label: 'Opacidad en porcentaje', info: 'Opacidad, de 0 a 100.' },
    eyedropper: words.mac
      ? { label: 'Tomar un color de la pantalla', info: 'Usar el color de cualquier punto de la pantalla.' }
      : { label: 'Tomar un color de esta ventana', info: 'Usar el color de cualquier punto de esta ventana.' },
    actions: { label: 'Acciones del color', info: 'Copiar o pegar el color.' },
    copy: 'Copiar color',
    paste: 'Pegar color',
    noColor: 'No se ha podido pegar ningún color. Copia antes un color o su código hexadecimal.',
    swatches: {
      label: 'Muestras',
      info: 'Colores guardados con esta presentación.',
      rows: [inputRow('Arrastrar', 'Reordenar'), inputRow(words.secondaryClickStart, 'Reemplazarla o quitarla')],
      // A swatch is named by its number, not its color, so the name changes when swatches are
      // reordered. The number is printed as received: the caller must pass 1 for the swatch it
      // wants called first.
      color: (number) => `Muestra ${groupedNumber(number)}`,
      add: 'Guardar el color actual',
      addInfo: 'Añadir el color a las muestras de esta presentación.',
      addReason: 'Elige un color para guardarlo.',
      replace: 'Reemplazar por el color actual',
      moveLeft: 'Mover a la izquierda',
      moveRight: 'Mover a la derecha',
      remove: 'Quitar',
    },
    // Names the picker after the property being edited, with the label again in mid-sentence form.
    picker: (label) => `Selector de ${labelInSentence(label)}`,
  },
  fill: {
    color: { withDefault: (color) => `${color} (auto)` },
    fill: 'Relleno',
    colorLabel: 'Color',
    noOverride: 'Por omisión',
    none: 'Ninguno',
    mode: {
      label: 'Modo de relleno',
      info: 'Un color o un degradado.',
      solid: 'Liso',
      solidInfo: 'Un color.',
      gradient: 'Degradado',
      gradientInfo: 'Colores que se funden entre sí.',
    },
    text: { color: 'Color', mode: 'Relleno del texto', modeInfo: 'Un color o un degradado.' },
    colorControls: { info: 'Color del relleno.' },
    line: {
      length: { label: 'Longitud', info: 'Longitud del degradado.' },
      centerX: { label: 'Centro X', info: 'Centro horizontal. 0\u00A0% es el borde izquierdo.' },
      centerY: { label: 'Centro Y', info: 'Centro vertical. 0\u00A0% es el borde superior.' },
    },
    gradient: {
      type: {
        label: 'Tipo de degradado',
        short: 'Tipo',
        info: 'Lineal o radial.',
        linear: 'Lineal',
        linearInfo: 'Colores que se funden a lo largo de una línea.',
        radial: 'Radial',
        radialInfo: 'Colores que se funden desde un centro hacia fuera.',
      },
      angle: { label: 'Ángulo', ariaLabel: 'Ángulo en °', info: 'Dirección del degradado.' },
      editOnCanvas: {
        label: 'Editar en el lienzo',
        info: 'Mostrar en el lienzo la línea o el centro del degradado para arrastrarlo.',
        rows: [
          inputRow('Arrastrar un extremo', 'Girarla y estirarla'),
          inputRow('Arrastrar el rombo', 'Mover toda la línea'),
          inputRow(['shift', 'arrastrar'], 'Girar en pasos de 45°'),
        ],
        centerRows: [inputRow('Arrastrar el centro', 'Moverlo')],
      },
      form: {
        label: 'Forma del degradado',
        info: 'Si el degradado se estira para ajustarse o se mantiene redondo.',
        rows: [inputRow('Elipse', 'Se estira para ajustarse'), inputRow('Círculo', 'Se mantiene redondo')],
        ellipse: 'Elipse',
        circle: 'Círculo',
      },
      stops: {
        heading: 'Paradas de color',
        reverse: { label: 'Invertir degradado', info: 'Invertir el orden de los colores.' },
        add: {
          label: 'Añadir parada',
          title: 'Añadir parada de color',
          info: 'Añadir una parada en medio del hueco más ancho.',
          rows: [inputRow('Clic en la barra', 'Añadir una ahí')],
        },
        remove: {
          // The label names the stop by number, while title and info beside it are fixed texts
          // about the selected stop. The number has to be the one that stop and handle.title use,
          // or the button would name a different stop. lastReason states the rule that a gradient
          // keeps at least two stops.
          label: (number) => `Quitar parada ${groupedNumber(number)}`,
          title: 'Quitar parada de color',
          info: 'Quitar la parada seleccionada.',
          lastReason: 'Un degradado necesita al menos dos paradas.',
        },
        track: {
          label: 'Añadir parada de color',
          title: 'Colores del degradado',
          info: 'Haz clic para añadir una parada de color.',
          rows: [inputRow('Doble clic en un tirador', 'Editar su color')],
        },
        // The short form, “Parada” and the number. As in the other stop texts, nothing is added to
        // the number, so a zero-based index has to be raised by one before the call.
        stop: (number) => `Parada ${groupedNumber(number)}`,
        handle: {
          // The longer form adds “de color”, since the title of a handle has to make sense without
          // the gradient panel’s heading around it.
          title: (number) => `Parada de color ${groupedNumber(number)}`,
          info: 'Arrastra para mover.',
          rows: [inputRow('Doble clic', 'Editar su color')],
        },
        color: 'Color',
        position: {
          label: 'Posición',
          // The unit is spoken as part of the name, because the visible label is just “Posición”
          // and says neither which stop nor which unit is meant. For stop 2 it reads “Posición de
          // la parada 2 en %”.
          ariaLabel: (number) => `Posición de la parada ${groupedNumber(number)} en %`,
          info: 'Posición a lo largo del degradado.',
        },
      },
    },
  },
  stroke: {
    lines: {
      label: 'Línea',
      info: 'Cómo se dibuja la línea.',
      style: 'Estilo de línea',
      styleInfo: 'Continua, discontinua, de puntos o ninguna.',
      color: 'Color de la línea',
      colorInfo: 'Color de la línea.',
      width: 'Grosor de línea',
      widthInfo: 'El grosor de la línea en píxeles.',
    },
    objects: {
      label: 'Trazo',
      info: 'Línea alrededor del objeto.',
      style: 'Estilo del trazo',
      styleInfo: 'Continuo, discontinuo, de puntos o ninguno.',
      color: 'Color del trazo',
      colorInfo: 'Color del trazo.',
      width: 'Grosor del trazo',
      widthInfo: 'El grosor del trazo en píxeles.',
    },
    styles: { none: 'Ninguno', solid: 'Continuo', dashed: 'Discontinuo', dotted: 'De puntos' },
    drawing: {
      color: 'Color del trazo',
      mode: 'Relleno del trazo',
      modeInfo: 'Un color o un degradado.',
      colorInfo: 'Color del trazo.',
    },
  },
  textStyle: {
    weights: {
      thin: 'Fina',
      extraLight: 'Extraligera',
      light: 'Ligera',
      regular: 'Normal',
      medium: 'Media',
      semibold: 'Seminegrita',
      bold: 'Negrita',
      extraBold: 'Extranegrita',
      black: 'Negra',
    },
    cases: { none: 'Como se escribe', upper: 'Mayúsculas', lower: 'Minúsculas', capitalize: 'Iniciales en mayúscula' },
    bullets: { disc: '● Disco', circle: '○ Círculo', square: '▪ Cuadrado' },
  },
  imageEffects: {
    shadow: { info: 'Sombra que sigue los bordes de la imagen.' },
  },
  shadow: {
    label: 'Sombra',
    dropInfo: 'Sombra detrás del objeto.',
    size: {
      label: 'Tamaño',
      ariaLabel: 'Tamaño de la sombra',
      info: 'Hasta dónde llega la sombra más allá de los bordes.',
      resetInfo: 'Usar el valor por omisión, el doble del tamaño de letra.',
    },
    spread: {
      label: 'Extensión',
      ariaLabel: 'Extensión de la sombra',
      info: 'Qué parte de la sombra se mantiene sólida antes de desvanecerse.',
    },
    offset: { label: 'Distancia', ariaLabel: 'Distancia de la sombra', info: 'A qué distancia está la sombra.' },
    angle: { label: 'Ángulo', ariaLabel: 'Ángulo de la sombra', info: 'Dirección de la sombra. 270° es hacia abajo.' },
    color: { label: 'Color', info: 'Color de la sombra.' },
    opacity: { label: 'Opacidad', ariaLabel: 'Opacidad de la sombra', info: 'Opacidad de la sombra.' },
  },
  imageAdjust: {
    title: 'Corrección',
    exposure: { label: 'Exposición', ariaLabel: 'Exposición en %', info: 'Aclarar u oscurecer.' },
    contrast: { label: 'Contraste', ariaLabel: 'Contraste en %', info: 'Más o menos contraste.' },
    saturation: { label: 'Saturación', ariaLabel: 'Saturación en %', info: 'Colores más vivos o más apagados.' },
    temperature: { label: 'Temperatura', ariaLabel: 'Temperatura en %', info: 'Más cálida o más fría.' },
  },
  crop: {
    zoom: {
      label: 'Escala',
      info: 'A qué tamaño se ve la imagen o el vídeo dentro del recorte.',
      rows: [
        inputRow('Arrastrar dentro del recorte', 'Mover la imagen o el vídeo'),
        inputRow('Arrastrar la etiqueta', 'Cambiar la escala en pasos pequeños'),
      ],
      // The scale is spelled out with a word instead of the “×” sign used in resetInfo. It is
      // inserted as received, without groupedNumber, so any rounding has to happen before the
      // call: 2.5 gives “2.5 veces”.
      valueText: (scale) => `${scale} veces`,
      resetInfo: 'Devolver la escala a 1×.',
    },
  },
  interpolation: {
    curve: {
      title: 'Curva de interpolación',
      info: 'Cómo llega el valor a este fotograma clave.',
      rows: [inputRow('Arrastrar un tirador', 'Dar forma a la curva')],
    },
    // Both coordinates are inserted as received and separated by a comma and a space, so they must
    // already be rounded to a readable length. With 0.25 and 0.1 the text ends in “0.25, 0.1”.
    startHandleAt: (x, y) => `Tirador inicial ${x}, ${y}`,
    // Takes its coordinates in the same order as startHandleAt. Only the word “final” tells the
    // two handles of a curve apart, so the caller must choose the entry that matches the handle.
    endHandleAt: (x, y) => `Tirador final ${x}, ${y}`,
    spring: { title: 'Resorte', info: 'Cómo llega el valor a este fotograma clave.' },
    choices: {
      hold: 'Mantener',
      linear: 'Lineal',
      easeIn: 'Inicio lento',
      easeOut: 'Final lento',
      easeInOut: 'Extremos lentos',
      smooth: 'Suave',
      anticipate: 'Anticipar',
      overshoot: 'Sobrepasar',
      anticipateOvershoot: 'Anticipar y sobrepasar',
      bounce: 'Rebote',
      elastic: 'Elástica',
      spring: 'Resorte',
      custom: 'Curva personalizada',
    },
    rows: [
      inputRow('Mantener', 'Salta al final'),
      inputRow('Lineal', 'Un solo ritmo'),
      inputRow('Inicio lento', 'Empieza despacio'),
      inputRow('Final lento', 'Termina despacio'),
      inputRow('Extremos lentos', 'Empieza y termina despacio'),
      inputRow('Suave', 'Ritmo constante entre extremos lentos'),
      inputRow('Anticipar', 'Primero retrocede'),
      inputRow('Sobrepasar', 'Se pasa y vuelve'),
      inputRow('Anticipar y sobrepasar', 'Retrocede y luego se pasa'),
      inputRow('Rebote', 'Rebota hasta detenerse'),
      inputRow('Elástica', 'Oscila de un lado a otro'),
      inputRow('Resorte', 'Llega como un resorte'),
    ],
    customRows: [inputRow('Curva personalizada', 'Tu propia curva')],
  },
});
