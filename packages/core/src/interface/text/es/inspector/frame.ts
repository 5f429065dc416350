/** The inspector: its heading and tabs, arranging, geometry, the Slide tab, and the names of properties. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { counted, quote, labelInSentence } from '../phrases.ts';

/**
 * Supplies the Spanish wording for the inspector's frame: its heading and tabs, the arranging and
 * geometry controls, the slide settings and the names of animatable or editable properties. The
 * function builds the object without reading any state, and the type argument lists the keys this
 * part must cover from the inspector's text. Most leaves are fixed strings; the rest are functions
 * that insert a label or name, or choose a sentence from flags or a number. Some ideas have two
 * wordings on purpose of place: geometry shortens width and height to “An” and “Al”, while
 * propertyNames spells them out as “Anchura” and “Altura”, so edit each for its own setting.
 */
export const inspectorFrameText: Section<
  | 'heading'
  | 'noCanvas'
  | 'tabs'
  | 'section'
  | 'sections'
  | 'words'
  | 'arrange'
  | 'geometry'
  | 'slide'
  | 'selection'
  | 'placeholder'
  | 'textModel'
  | 'kind'
  | 'propertyNames',
  InterfaceText['inspector']
> = () => ({
  heading: {
    slide: 'Diapositiva',
    // Passes both noun forms and leaves the choice to the shared counting helper, so the rule for
    // singular and plural stays in one place for the Spanish text. There is no verb or adjective
    // here to agree with the number, which is why this needs one helper call where the messages
    // about skipped objects in the Animate tab need two.
    objects: (count) => counted(count, 'objeto', 'objetos'),
    // The name follows “de” directly, and nothing here contracts “de” and “el” into “del”. The
    // phrase therefore reads correctly for a name without a leading article: “Figura” gives
    // “Propiedades de Figura”. The slide has its own fixed string, slideProperties, because there
    // the phrase needs the article “la”, which this template does not add.
    properties: (name) => `Propiedades de ${name}`,
    slideProperties: 'Propiedades de la diapositiva',
    objectActions: {
      label: 'Acciones del objeto',
      info: 'Restablecer en el objeto los valores del tema.',
      addInfo: 'Añadir el objeto a su disposición.',
    },
    // Chooses among three messages for an empty inspector from two flags, and the order of the
    // tests matters. Whether a slide can be added is settled first, and the second flag counts
    // only if it can. So (false, true) and (false, false) give the same sentence, while (true,
    // true) and (true, false) give different ones.
    noSelection: (canAdd, noSlides) => {
      // Returns early because both remaining sentences begin by telling the reader to add a slide,
      // which is no use when adding is not possible. This sentence gives no instruction and just
      // states that there is no slide to show. Moving this test below the next line would let that
      // unusable advice through.
      if (!canAdd) return 'No hay ninguna diapositiva que mostrar.';
      // Reached only when a slide can be added. With no slides in existence, adding one is the
      // single thing to suggest, so noSlides set to true gives the short sentence. Otherwise there
      // is a slide to pick, and the longer sentence offers both choices: add one, or select one.
      return noSlides ? 'Añade una diapositiva.' : 'Añade una diapositiva o selecciona una.';
    },
    issues: 'Problemas',
  },
  noCanvas: 'Muestra primero la diapositiva en el lienzo.',
  tabs: {
    style: { label: 'Estilo', info: 'Relleno, trazo, efectos y opacidad.' },
    text: { label: 'Texto', info: 'Tipo de letra, tamaño, color y espaciado.' },
    media: { label: 'Multimedia', info: 'Archivo, recorte y modo de escala.' },
    audio: { label: 'Audio', info: 'Volumen, fundidos, bucle y fragmento.' },
    'web-video': { label: 'Vídeo web', info: 'El vídeo y cuándo se carga.' },
    animate: { label: 'Animar', info: 'Transición y pasos.' },
    arrange: { label: 'Organizar', info: 'Posición, tamaño, rotación y orden.' },
    space: {
      model: {
        style: 'Opacidad, sombras y texto alternativo.',
        arrange: 'Posición, rotación, escala, relaciones y restricciones.',
      },
      'shadow-catcher': {
        style: 'Color y opacidad de la sombra.',
        arrange: 'Posición, rotación, tamaño y orientación.',
      },
      floor: { style: 'Color de la sombra, opacidad y reflejo.', arrange: 'Posición.' },
    },
    codePicture: { media: 'Código, color y texto alternativo.' },
    spaces: {
      style:
        'Opacidad, y “Proyectar sombra” o “Color de la sombra” cuando los tienen todos los objetos que puedes cambiar.',
      arrange: 'Posición, y rotación y escala cuando las tienen todos los objetos que puedes cambiar.',
    },
    slide: { label: 'Diapositiva', info: 'Disposición y fondo.' },
    camera: {
      label: 'Cámara',
      info: 'Distancia focal, posición, punto de interés, desenfoque de movimiento y efectos de renderizado.',
    },
    light: { label: 'Luz', info: 'Tipo, color, intensidad, forma, posición, punto de interés y relaciones.' },
    presentation: { label: 'Presentación', info: 'Tema, tamaño de diapositiva, banda sonora y valores por omisión.' },
  },
  section: {
    // The title is wrapped by the shared quote helper, so the quote marks follow the Spanish
    // phrases module and not marks typed here. Quoting also lets the section title stand in the
    // middle of the sentence exactly as it is displayed, with its capital: a reader can match the
    // words in the hint to the heading they see.
    toggleInfo: (title) => `Mostrar u ocultar las opciones de ${quote(title)}.`,
    // Takes the same kind of title as toggleInfo but passes it through labelInSentence and not
    // quote, because here the title runs on from “Más opciones de” as part of the phrase. Keep the
    // two helpers apart: quoting would make this short label look like a reference to a heading.
    // It has no full stop, as it is a label and not a sentence.
    more: (title) => `Más opciones de ${labelInSentence(title)}`,
  },
  sections: { text: 'Texto', code: 'Código', effects: 'Efectos', background: 'Fondo' },
  words: { mixed: 'Varios', none: 'Ninguno', useDefault: 'Usar valor por omisión' },
  arrange: {
    constrainProportions: {
      label: 'Mantener proporciones',
      info: 'Conservar las proporciones al cambiar el tamaño.',
      generatingReason: 'Un grupo no puede cambiar sus proporciones mientras se genera una de sus imágenes.',
      forcedReason: 'Un grupo con objetos girados o curvas no puede cambiar sus proporciones.',
    },
    fitToSlideInfo: 'Llenar la diapositiva.',
    fitToSlideReasons: {
      constrained:
        'Un grupo no puede estirarse para llenar la diapositiva mientras “Mantener proporciones” esté activado.',
      generating:
        'Una imagen no puede estirarse para llenar la diapositiva mientras se genera, ni tampoco un grupo que la contenga.',
      members: 'Un grupo con objetos girados o curvas no puede estirarse para llenar la diapositiva.',
      fills: 'La selección ya llena la diapositiva.',
      line: 'Una línea no puede llenar la diapositiva.',
      audio: 'Un audio no puede llenar la diapositiva.',
    },
    fitFrameToText: { label: 'Ajustar cuadro al texto', info: 'Dar al cuadro la altura de su texto.' },
    connection: {
      label: 'Conexión',
      info: 'Convertir la línea en un conector recto, curvo o angular.',
      rows: [inputRow('Arrastrar un extremo a un objeto', 'Unirlo')],
      straight: 'Recto',
      curved: 'Curvo',
      elbow: 'Angular',
      startObject: {
        label: 'Unir el inicio a',
        info: 'Mantener el inicio de la línea en este objeto cuando se mueva.',
      },
      endObject: { label: 'Unir el final a', info: 'Mantener el final de la línea en este objeto cuando se mueva.' },
    },
    align: {
      title: 'Alinear',
      label: 'Alinear y distribuir',
      info: 'Un objeto se alinea con la diapositiva; varios, entre sí.',
      rows: [
        inputRow('Distribuir', 'Espaciar por igual tres o más'),
        inputRow('…', 'Igualar tamaños con el objeto principal'),
      ],
    },
    matchSize: { label: 'Igualar tamaño', alreadyMatching: 'Los tamaños ya coinciden.' },
    // Spells the minimum as a word and knows two of them: 2 gives “dos”, and any other value gives
    // “tres”. That fits the rows above, where distributing needs three or more objects. For
    // example, tooFew(3) returns “Selecciona primero tres o más objetos.” A command with a minimum
    // of four would need a new branch here, since the number itself is not printed.
    tooFew: (least) => `Selecciona primero ${least === 2 ? 'dos' : 'tres'} o más objetos.`,
    alreadyThere: 'La selección ya está ahí.',
    layer: 'Capa',
    order: { label: 'Orden', info: 'Poner la selección delante o detrás de otros objetos.' },
    objectState: 'Estado del objeto',
    lock: 'Bloquear',
    unlock: 'Desbloquear',
    show: 'Mostrar',
    hide: 'Ocultar',
    hiddenInfo:
      'En este punto de la animación, un objeto oculto no se muestra en el lienzo ni al presentar o exportar.',
  },
  geometry: {
    x: 'X',
    y: 'Y',
    edgeInfo: {
      x: 'Distancia del borde izquierdo de la diapositiva al borde izquierdo del cuadro del objeto. El objeto puede dibujarse girado o fuera de ese cuadro.',
      y: 'Distancia del borde superior de la diapositiva al borde superior del cuadro del objeto. El objeto puede dibujarse girado o fuera de ese cuadro.',
    },
    width: 'An',
    height: 'Al',
    sizeInfo: { width: 'Anchura del cuadro del objeto.', height: 'Altura del cuadro del objeto.' },
    startX: 'X1',
    startY: 'Y1',
    endX: 'X2',
    endY: 'Y2',
    endInfo: {
      startX:
        'Distancia del borde izquierdo de la diapositiva al inicio de la línea. La línea puede dibujarse lejos de ese punto.',
      startY:
        'Distancia del borde superior de la diapositiva al inicio de la línea. La línea puede dibujarse lejos de ese punto.',
      endX: 'Distancia del borde izquierdo de la diapositiva al final de la línea. La línea puede dibujarse lejos de ese punto.',
      endY: 'Distancia del borde superior de la diapositiva al final de la línea. La línea puede dibujarse lejos de ese punto.',
    },
    transform: 'Transformar',
    threeD: '3D',
    angle: {
      label: 'Rotación',
      info: 'Girar en el plano de la diapositiva. Los valores positivos giran en sentido horario.',
    },
    scale: {
      label: 'Escala',
      info: 'Escalar sin recolocar el texto.',
      x: { label: 'Escala X', info: 'Estirar o encoger a lo ancho sin recolocar el texto.' },
      y: { label: 'Escala Y', info: 'Estirar o encoger a lo alto sin recolocar el texto.' },
      constrain: { label: 'Mantener proporciones', info: 'Conservar las proporciones al escalar.' },
    },
    flip: { label: 'Voltear', info: 'Reflejar la selección. Las palabras se siguen leyendo.' },
    tiltX: {
      label: 'Inclinación X',
      info: 'Girar sobre el eje horizontal. Los valores positivos alejan la parte superior.',
    },
    tiltY: { label: 'Inclinación Y', info: 'Girar hacia un lado. Los valores positivos acercan la parte izquierda.' },
    rotationX: { label: 'Rotación X' },
    rotationY: { label: 'Rotación Y', info: 'Girar hacia un lado. Los valores positivos acercan la parte izquierda.' },
    focalLength: {
      label: 'Distancia focal',
      info: 'Una distancia más corta exagera la perspectiva de los objetos 3D hasta que se define la Z de la cámara. Después, los hace más pequeños.',
    },
    lensShift: { label: 'Descentrado', info: 'Cuánto se desplaza hacia arriba el objetivo de la cámara.' },
    motionBlur: {
      title: 'Desenfoque de movimiento',
      on: {
        info: 'Desenfocar los objetos 3D en movimiento solo en los vídeos exportados.',
        baseOnly: 'Haz clic en “Terminar animación” y luego activa o desactiva el desenfoque de movimiento.',
      },
      shutter: {
        label: 'Obturador',
        info: 'Cuánto tiempo permanece abierto el obturador, en fotogramas. Más tiempo desenfoca más.',
      },
      shutterPosition: {
        label: 'Posición del obturador',
        info: 'En qué momento cae cada fotograma mientras el obturador está abierto.',
        choices: {
          start: 'Empezar en el fotograma',
          center: 'Centrar en el fotograma',
          end: 'Terminar en el fotograma',
        },
      },
      samples: {
        label: 'Muestras',
        info: 'Cuántas veces se dibujan los objetos 3D en cada fotograma. Con más muestras, el desenfoque es más suave y la exportación más lenta.',
      },
    },
    renderEffects: {
      title: 'Efectos de renderizado',
      globalIllumination: {
        label: 'Iluminación global',
        info: 'Reflejar la luz de las superficies 3D iluminadas en las que tienen cerca.',
      },
      ambientOcclusion: {
        label: 'Oclusión ambiental',
        info: 'Atenuar la luz del Mundo donde las superficies 3D se acercan y oscurecer el suelo o el receptor de sombras donde hay algo apoyado.',
      },
      distance: {
        label: 'Distancia',
        info: 'A qué distancia pueden estar las superficies para seguir influyendo en la luz de las demás.',
      },
    },
    anchorPoint: {
      title: 'Punto de anclaje',
      x: { label: 'Anclaje X', info: 'Centro de la rotación y la escala. 0\u00A0% es el borde izquierdo.' },
      y: { label: 'Anclaje Y', info: 'Centro de la rotación y la escala. 0\u00A0% es el borde superior.' },
      edit: {
        label: 'Editar punto de anclaje',
        info: 'Mostrar el punto de anclaje en la diapositiva para arrastrarlo.',
      },
      done: { label: 'Aceptar', info: 'Dejar de editar el punto de anclaje.' },
    },
  },
  slide: {
    settings: 'Opciones de la diapositiva',
    changeLayout: 'Cambiar disposición…',
    resetToLayoutUnavailable:
      'Ninguna diapositiva seleccionada tiene un esquema propio ni cambios en los objetos de su disposición.',
    editLayout: { label: 'Editar disposición', info: 'Editar la disposición para todas las diapositivas que la usan.' },
    scheme: 'Esquema',
    schemeInfo: 'Cuál de los esquemas de color del tema usa cada diapositiva seleccionada.',
    skip: {
      label: 'Omitir al presentar o exportar',
      title: 'Omitir diapositiva',
      info: 'Dejar cada diapositiva seleccionada fuera del pase y de las exportaciones.',
    },
    background: {
      image: 'Imagen',
      chooseImage: {
        title: 'Elegir imagen',
        info: 'Llenar el fondo con una imagen.',
        choose: 'Elegir…',
        replace: { label: 'Reemplazar…', title: 'Reemplazar' },
      },
      removeThemeImage: 'Quitar la imagen. El relleno se conserva.',
      opacity: {
        label: 'Opacidad de la imagen',
        ariaLabel: 'Opacidad de la imagen en %',
        info: 'Fundir la imagen con el color de fondo.',
      },
      position: {
        label: 'Punto focal',
        ariaLabel: 'Punto focal de la imagen de fondo',
        info: 'Qué parte de la imagen queda a la vista.',
        positions: {
          center: 'Centro',
          top: 'Arriba',
          bottom: 'Abajo',
          left: 'Izquierda',
          right: 'Derecha',
          'top-left': 'Arriba a la izquierda',
          'top-right': 'Arriba a la derecha',
          'bottom-left': 'Abajo a la izquierda',
          'bottom-right': 'Abajo a la derecha',
        },
        custom: 'Personalizado',
      },
      applyToAll: {
        info: 'Usar este fondo en todas las diapositivas.',
        multipleInfo: 'Selecciona primero una sola diapositiva.',
      },
      resetBackground: {
        label: 'Restablecer fondo',
        info: 'Usar el fondo de la disposición en cada diapositiva seleccionada.',
        unavailable: 'Ninguna diapositiva seleccionada tiene fondo propio.',
      },
    },
  },
  selection: {
    numberInfo: (label) => `${label} de todos los objetos seleccionados.`,
    resetInfo: 'Usar el valor por omisión de cada objeto.',
    // Returns the same sentence as numberInfo for the same label, but under its own key, so a
    // change of wording in one does not reach the other. Update both together, along with
    // colorInfo and fillInfo below, which follow the same pattern with the label already written
    // in. Otherwise hints in one panel would describe the same selection in different words.
    selectInfo: (label) => `${label} de todos los objetos seleccionados.`,
    shadowApart:
      'VelMora no puede cambiar juntas las sombras de los objetos seleccionados. Selecciona solo texto plano, solo texto en 3D o solo otros objetos.',
    colorInfo: 'Color de todos los objetos seleccionados.',
    fillInfo: 'Relleno de todos los objetos seleccionados.',
  },
  placeholder: {
    use: {
      label: 'Usar como marcador de posición',
      info: 'Cada diapositiva que usa esta disposición muestra su propio contenido en este cuadro.',
    },
  },
  textModel: {
    stale: 'El modelo 3D ya no coincide con las palabras o el tipo de letra.',
    askAgentInfo: 'Pedir al agente un modelo 3D nuevo que coincida con las palabras y el tipo de letra.',
  },
  kind: {
    shape: { label: 'Figura', ariaLabel: 'Tipo de figura', info: 'Qué figura es.' },
    icon: {
      label: 'Icono',
      // The colon keeps the icon's name apart from the Spanish word, so no article or agreement is
      // needed and the name can be in any language. It is inserted unchanged: “star” gives “Icono:
      // star”. The first word repeats the plain label above, so if that label is reworded, this
      // template should follow, or the control would go by two names.
      named: (iconName) => `Icono: ${iconName}`,
      info: 'Reemplazar el icono por uno de la biblioteca. El icono nuevo no tiene texto alternativo.',
      keyedInfo: 'Reemplazar el icono por uno de la biblioteca.',
    },
  },
  propertyNames: {
    width: 'Anchura',
    height: 'Altura',
    positionX: 'Posición X',
    positionY: 'Posición Y',
    positionZ: 'Posición Z',
    scaleX: 'Escala X',
    scaleY: 'Escala Y',
    scaleZ: 'Escala Z',
    tilt: 'Inclinación',
    squashAndStretch: 'Estirar y encoger',
    aim: 'Apuntar',
    aimStrength: 'Fuerza de “Apuntar”',
    squashAndStretchStrength: 'Fuerza de “Estirar y encoger”',
    positionStrength: 'Fuerza de la posición',
    squashAndStretchVolume: 'Volumen de “Estirar y encoger”',
    parentInverse: 'Inversa del superior',
    castShadow: 'Proyectar sombra',
    lightType: 'Tipo de luz',
    intensity: 'Intensidad',
    coneAngle: 'Ángulo del cono',
    falloffAngle: 'Ángulo de atenuación',
    lightRadius: 'Radio de la luz',
    lightAngle: 'Ángulo de la luz',
    size: 'Tamaño de la luz',
    sizeX: 'Tamaño X de la luz',
    sizeY: 'Tamaño Y de la luz',
    shadowColor: 'Color de la sombra',
    target: 'Punto de interés',
    targetX: 'Punto de interés X',
    targetY: 'Punto de interés Y',
    targetZ: 'Punto de interés Z',
    textModel: 'Modelo 3D',
    latex: 'LaTeX',
    mermaid: 'Mermaid',
    offsetX: 'Desplazamiento X',
    offsetY: 'Desplazamiento Y',
    offset: 'Desplazamiento',
    visible: 'Visibilidad',
    verticalAlign: 'Alineación vertical',
    pathOffset: 'Desplazamiento en el trazado',
    textColor: 'Color del texto',
    textStrokeColor: 'Color del trazo del texto',
    textStrokeWeight: 'Grosor del trazo del texto',
    cropZoom: 'Escala del recorte',
    cropX: 'Punto focal X',
    cropY: 'Punto focal Y',
    arrowDirection: 'Dirección de la flecha',
    tailX: 'Cola X',
    tailY: 'Cola Y',
    path: 'Trazado',
    repeaterPositionX: 'Posición X del repetidor',
    repeaterPositionY: 'Posición Y del repetidor',
    repeaterRotation: 'Rotación del repetidor',
    repeaterScale: 'Escala del repetidor',
    enterProgress: 'Progreso de la entrada',
    exitProgress: 'Progreso de la salida',
    columnWidths: 'Anchuras de columna',
    rowHeights: 'Alturas mínimas de fila',
    chartType: 'Tipo de gráfica',
    generatedImage: 'Imagen generada',
    poster: 'Portada',
  },
});
