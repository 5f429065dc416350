/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { list, more, groupedNumber, counted } from './phrases.ts';

/**
 * One part, `canvas`, with an entry for each tool, handle or mark. An entry usually pairs a title
 * and a spoken label with a sentence of help and rows of gestures. Key names come from `words`, so
 * they suit the platform, while words such as `shift`, `option` and `command` go into the rows as
 * key words and not as finished text. Labels are functions where they name an object, a point or a
 * handle.
 */
export const canvasText: Section<'canvas'> = (words) => ({
  canvas: {
    // The names that didn't fit are added as a last item of the list, so the list's own joining
    // word falls before them. For 2, Ann and Bo, and 3 further, the list has three items: Ann, Bo,
    // and the text for 3 more. With nothing further the names stand alone. The spread makes a new
    // array, so the caller's names stay unchanged.
    morePeople: (extra, names, further) => `+${extra} ${list(further > 0 ? [...names, more(further)] : names)}`,
    slide: {
      title: 'Diapositiva',
      info: 'Arrastra para seleccionar objetos.',
      // An empty title is treated like a missing one, so no colon is left hanging: slide 4 reads
      // “Diapositiva 4”, and with the title Intro “Diapositiva 4: Intro”.
      label: (number, title) => `Diapositiva ${number}${title ? `: ${title}` : ''}`,
      // Leaves the title out and says instead that the slide is still loading.
      loading: (number) => `Diapositiva ${number}, cargando`,
    },
    object: {
      info: 'Arrastra para mover.',
      editing: 'Arrastra para seleccionar texto.',
      readOnly: 'Haz clic para seleccionar.',
      tilted:
        'No puedes arrastrar un objeto de un grupo inclinado. Muévelo con las teclas de flecha o define su posición y su tamaño en la pestaña Organizar.',
    },
    placement: {
      text: {
        info: 'Haz clic para escribir o arrastra para definir el ancho.',
        rows: [
          inputRow('Clic en un cuadro de texto', 'Editarlo'),
          inputRow(['option', 'arrastrar'], 'Dibujar desde el centro'),
          inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
          inputRow(words.return, 'Agregar en el centro'),
        ],
      },
      shape: {
        info: 'Haz clic para colocar o arrastra para dibujar.',
        rows: [
          inputRow(['shift', 'arrastrar'], 'Mismo ancho y alto'),
          inputRow(['option', 'arrastrar'], 'Dibujar desde el centro'),
          inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
          inputRow(words.return, 'Agregar en el centro'),
        ],
      },
      icon: {
        info: 'Haz clic para colocar o arrastra para dibujar.',
        rows: [
          inputRow(['shift', 'arrastrar'], 'Liberar las proporciones'),
          inputRow(['option', 'arrastrar'], 'Dibujar desde el centro'),
          inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
          inputRow(words.return, 'Agregar en el centro'),
        ],
      },
      line: {
        info: 'Haz clic para colocar o arrastra para dibujar.',
        rows: [
          inputRow(['shift', 'arrastrar'], 'Mantener múltiplos de 45°'),
          inputRow(['command', 'arrastrar'], 'Ignorar el ajuste'),
          inputRow(words.return, 'Agregar en el centro'),
        ],
        connectRows: [
          inputRow(['shift', 'arrastrar'], 'Mantener múltiplos de 45°'),
          inputRow(['command', 'arrastrar'], 'Ignorar el ajuste'),
          inputRow(words.return, 'Conectar los objetos seleccionados'),
        ],
      },
    },
    drawing: {
      pen: {
        info: 'Haz clic para colocar puntos y arrastra para curvar.',
        rows: [
          inputRow('Clic en el primer punto', 'Cerrar el trazado'),
          inputRow([words.return, words.or, words.keyCaps.escape], 'Terminar sin cerrar'),
          inputRow(words.delete, 'Quitar el último punto'),
        ],
      },
      pencil: {
        info: 'Arrastra para dibujar a mano alzada.',
        rows: [inputRow(words.keyCaps.escape, 'Cancelar el dibujo')],
      },
    },
    cameraTools: {
      label: 'Cámara',
      move: {
        title: 'Mover cámara',
        info: 'Arrastra para mover la cámara de la diapositiva arriba, abajo o hacia los lados.',
      },
      dolly: {
        title: 'Acercar o alejar cámara',
        info: 'Arrastra para mover la cámara de la diapositiva hacia adelante o hacia atrás.',
      },
      orbit: {
        title: 'Orbitar cámara',
        info: 'Arrastra para girar la cámara de la diapositiva alrededor del punto al que mira.',
      },
    },
    objectTools: {
      label: 'Transformar',
      reasons: {
        floor: 'El suelo solo se mueve arriba y abajo.',
        target: 'Para girar la luz, arrastra su punto de mira.',
        lightSize: 'Solo una luz de área tiene tamaño.',
      },
      move: { title: 'Herramienta Mover', info: 'Mostrar flechas en la selección para moverla.' },
      rotate: { title: 'Herramienta Girar', info: 'Mostrar anillos en la selección para girarla.' },
      scale: { title: 'Herramienta Escalar', info: 'Mostrar tiradores en la selección para escalarla.' },
    },
    historyTools: {
      label: 'Deshacer y rehacer',
      undo: {
        info: 'Deshacer el último cambio.',
        rows: [commandRow('undo', words.standard.undo)],
        nothing: 'No hay nada que deshacer.',
      },
      redo: {
        info: 'Recuperar el último cambio deshecho.',
        rows: [commandRow('redo', words.standard.redo)],
        nothing: 'No hay nada que rehacer.',
      },
    },
    space: {
      rows: [
        inputRow(['shift', 'arrastrar'], 'Agregar a la selección'),
        inputRow([words.keyCaps.space, 'arrastrar'], 'Desplazar la vista'),
      ],
      toolRows: [
        commandRow('move-tool', 'Herramienta Mover'),
        commandRow('rotate-tool', 'Herramienta Girar'),
        commandRow('scale-tool', 'Herramienta Escalar'),
      ],
    },
    manipulator: {
      moveView: {
        title: 'Mover en pantalla',
        info: 'Arrastra para mover arriba, abajo o hacia los lados en la pantalla.',
      },
      aim: { title: 'Apuntar luz', info: 'Arrastra para apuntar la luz a un objeto 3D o al suelo.' },
      aimRows: [inputRow(['command', 'arrastrar'], 'Mover la luz sin girarla')],
      offView: 'Esta luz está fuera de la vista. Aleja el zoom para llegar a sus tiradores.',
      behindCamera: 'Esta luz está detrás de la cámara. Edítala en el inspector.',
      moveRows: [inputRow(['shift', 'arrastrar'], 'Mover en pasos de 10 px')],
      rotateRows: [inputRow(['shift', 'arrastrar'], 'Girar en pasos de 45°')],
      scaleRows: [inputRow(['shift', 'arrastrar'], 'Escalar en pasos del 10%')],
      moveAxis: { title: (axis) => `Mover a lo largo de ${axis}`, info: 'Arrastra para mover.' },
      moveAxisEndOn: {
        // Same title as `moveAxis`, because the handle does the same thing. What differs is the
        // help: with this entry, dragging down brings the object nearer and dragging up moves it
        // away.
        title: (axis) => `Mover a lo largo de ${axis}`,
        info: 'Arrastra hacia abajo para acercarlo o hacia arriba para alejarlo.',
      },
      moveAxisEndOnAbove: {
        // The mirror image of the entry before it: here dragging up brings the object nearer. The
        // two help texts must stay opposites, or one of them would send the author the wrong way.
        title: (axis) => `Mover a lo largo de ${axis}`,
        info: 'Arrastra hacia arriba para acercarlo o hacia abajo para alejarlo.',
      },
      movePlane: { title: (plane) => `Mover en ${plane}`, info: 'Arrastra para mover.' },
      rotateAxis: { title: (axis) => `Girar alrededor de ${axis}`, info: 'Arrastra para girar.' },
      rotateView: { title: 'Girar en pantalla', info: 'Arrastra para girar alrededor de la línea de visión.' },
      rotateFree: { title: 'Girar libremente', info: 'Arrastra para girar en cualquier dirección.' },
      scaleAxis: { title: (axis) => `Escalar a lo largo de ${axis}`, info: 'Arrastra para escalar.' },
      scaleAxisEndOn: {
        // Has no second version for the view from above, unlike moving: up enlarges and down
        // reduces.
        title: (axis) => `Escalar a lo largo de ${axis}`,
        info: 'Arrastra hacia arriba para ampliar o hacia abajo para reducir.',
      },
      scalePlane: { title: (plane) => `Escalar en ${plane}`, info: 'Arrastra para escalar.' },
      scaleCenter: {
        title: 'Escalar por igual',
        info: 'Arrastra a la derecha para ampliar o a la izquierda para reducir.',
      },
    },
    // The object is set directly behind the verb, so it has to be a phrase that can follow one.
    editText: (object) => `Editar ${object}`,
    imageStatus: {
      label: 'Imagen sin generar',
      info: 'Selecciona la imagen. Su indicación y “Generar” están en su pestaña Multimedia.',
    },
    textModelStatus: {
      label: 'Modelo 3D desactualizado',
      info: 'Selecciona el texto. Solo el Agente puede crear un modelo 3D nuevo a partir de sus palabras y su tipo de letra.',
    },
    overflow: {
      title: 'Este texto se sale de su marco.',
      fitInfo: 'Ajustar el cuadro al texto.',
      path: 'Los extremos del trazado ocultan parte de este texto. Acorta el texto o alarga el trazado.',
      onPath: {
        title: 'Los extremos del trazado ocultan parte de este texto.',
        // The object stands after a colon here and in the labels below. In that place it needs no
        // article and no agreement, so any name or description fits.
        label: (object) => `Mostrar opciones del trazado del texto: ${object}`,
      },
      counter: {
        marked: 'Este número se sale de su marco.',
        title: 'El tamaño de letra no cambia.',
        // Speaks of the number, where `fit` below speaks of the text. A counter has warnings of
        // its own because its `title` explains that the letter size stays as it is.
        label: (object) => `Ajustar cuadro al número: ${object}`,
      },
      // Names the action that repairs the overflow, while `label` after it names the problem. Both
      // carry the object, so they can be told apart when several texts overflow.
      fit: (object) => `Ajustar cuadro al texto: ${object}`,
      label: (object) => `El texto no cabe: ${object}`,
      letters: {
        // States the problem, and `choose` offers the way out. The help texts are split likewise:
        // `info` stops at the explanation, and `chooseInfo` goes on to say where a suitable
        // typeface is chosen.
        title: (object) => `Faltan letras: ${object}`,
        choose: (object) => `Elegir un tipo de letra con estas letras: ${object}`,
        info: 'Ningún tipo de letra de esta presentación tiene todas estas letras.',
        chooseInfo:
          'Ningún tipo de letra de esta presentación tiene todas estas letras. Elige uno que las tenga en los tipos de letra de la plantilla.',
      },
      hidden: {
        slide: 'El borde de la diapositiva oculta parte de este texto. Muévelo dentro de la diapositiva.',
        tooLarge:
          'El borde de la diapositiva oculta parte de este texto. Elige un tamaño de letra menor o una disposición con texto más pequeño.',
        cell: 'Una celda de esta tabla oculta parte de su texto.',
        column:
          'Una columna de esta tabla es demasiado estrecha para una palabra o un número, que se parte en dos. Ensancha la columna.',
        // One label for the different causes above it. The cause itself, such as the slide's edge,
        // a cell or a narrow column, is told by the other texts of this group.
        label: (object) => `Texto oculto en parte: ${object}`,
      },
    },
    playVideo: {
      play: 'Reproducir video',
      pause: 'Pausar video',
      info: 'Reproducir o pausar el video en la diapositiva. Se detiene al seleccionar otra cosa.',
    },
    editLink: {
      // Takes the text of the link, so that several links in one text can be told apart by their
      // spoken labels.
      label: (linkText) => `Editar enlace: ${linkText}`,
      title: 'Editar enlace…',
      info: 'Mostrar las opciones del enlace para cambiarlo, quitarlo o abrirlo.',
    },
    tableTrack: {
      // Anything but `column` is read as a row. The article “la” can stay outside the choice
      // because both nouns are feminine: a row with number 3 gives “Cambiar el tamaño de la fila
      // 3”.
      label: (kind, number) =>
        `Cambiar el tamaño de la ${kind === 'column' ? 'columna' : 'fila'} ${groupedNumber(number)}`,
      // Chooses between whole phrases, since the measure changes along with the noun: column 2
      // gives “Ancho de la columna 2”, and row 2 gives “Altura de la fila 2”.
      title: (kind, number) =>
        kind === 'column'
          ? `Ancho de la columna ${groupedNumber(number)}`
          : `Altura de la fila ${groupedNumber(number)}`,
      // The kind is passed because the entry takes it in the English catalogue, but one sentence
      // serves both here. The underscore marks it as deliberately unread.
      info: (_kind) => 'Arrastra para cambiar el tamaño.',
      columnRows: [inputRow(['shift', 'arrastrar'], 'Conservar el ancho de la tabla')],
      rowRows: [inputRow(['shift', 'arrastrar'], 'Conservar la altura de la tabla')],
    },
    spacing: {
      // The paragraph follows “de” exactly as it is passed; no contraction to “del” is made here,
      // so the wording of that phrase matters.
      label: (paragraph) => `Ajustar el espacio antes de ${paragraph}`,
      title: 'Espaciado',
      info: 'Arrastra para cambiar todos los espacios a la vez.',
    },
    motionPath: {
      label: 'Curvar trazado del movimiento',
      title: 'Trazado del movimiento',
      info: 'El trazado que sigue el objeto al moverse.',
      rows: [inputRow('Arrastrar el punto', 'Curvarlo')],
    },
    handles: {
      nw: 'la esquina superior izquierda',
      n: 'el borde superior',
      ne: 'la esquina superior derecha',
      e: 'el borde derecho',
      se: 'la esquina inferior derecha',
      s: 'el borde inferior',
      sw: 'la esquina inferior izquierda',
      w: 'el borde izquierdo',
    },
    resize: {
      // `handle` is one of the phrases from `handles` above and not its short key, since it is
      // printed as it stands. Those phrases bring their own article, which “por” leaves unchanged:
      // with the phrase for `e` the label ends in “por el borde derecho”.
      label: (object, handle) => `Cambiar el tamaño de ${object} por ${handle}`,
      // Speaks of a group or of a single object; the gestures for the two are listed apart, in
      // `groupRows` and `rows`.
      title: (isGroup) => (isGroup ? 'Cambiar tamaño del grupo' : 'Cambiar tamaño del objeto'),
      info: 'Arrastra para cambiar el tamaño.',
      rows: [
        inputRow(['shift', 'arrastrar'], 'Bloquear o liberar las proporciones'),
        inputRow(['option', 'arrastrar'], 'Cambiar el tamaño desde el centro'),
        inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
      ],
      textRows: [
        inputRow('Doble clic abajo', 'Ajustar la altura al texto'),
        inputRow('Doble clic en un lado', 'Ajustar el ancho al texto'),
      ],
      generatingInfo: 'Las proporciones no cambian mientras se genera una imagen.',
      generatingRows: [inputRow(['command', 'arrastrar'], 'Ignorar las guías')],
      groupInfo: 'Arrastra para cambiar el tamaño. El tamaño de letra y el grosor de los trazos no cambian.',
      groupRows: [
        inputRow(['shift', 'arrastrar'], 'Mantener las proporciones'),
        inputRow(['option', 'arrastrar'], 'Cambiar el tamaño desde el centro'),
        inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
      ],
      groupScale: {
        title: 'Escalar grupo',
        info: 'Arrastra para escalar. También se escalan el tamaño de letra y el grosor de los trazos.',
        rows: [
          inputRow(['shift', 'arrastrar'], 'Cambiar el tamaño sin escalar'),
          inputRow(['option', 'arrastrar'], 'Escalar desde el centro'),
          inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
        ],
      },
      selection: {
        // Names no object, because several are resized together. The handle is the same kind of
        // phrase as in the label for one object.
        label: (handle) => `Cambiar el tamaño de la selección por ${handle}`,
        title: 'Cambiar tamaño de la selección',
        info: 'Arrastra para cambiar juntos el tamaño de los objetos. El tamaño de letra y el grosor de los trazos no cambian.',
      },
      objectScale: {
        title: 'Escalar objeto',
        info: 'Arrastra para escalarlo junto con su texto.',
        rows: [
          inputRow(['option', 'arrastrar'], 'Escalar desde el centro'),
          inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
        ],
      },
    },
    rotate: {
      label: (object) => `Girar ${object}`,
      // Title and help are both chosen by the same flag, so they have to be asked with the same
      // value to match each other.
      title: (isGroup) => (isGroup ? 'Girar grupo' : 'Girar objeto'),
      // The group's version adds what the turn is centred on. For a single object that is left to
      // the help of `anchor`, which describes the point it turns from.
      info: (isGroup) => (isGroup ? 'Arrastra para girar alrededor del centro del grupo.' : 'Arrastra para girar.'),
      rows: [
        inputRow(['shift', 'arrastrar'], 'Girar en pasos de 45°'),
        inputRow(['command', 'arrastrar'], 'Girar libremente'),
      ],
    },
    anchor: {
      // Here the object follows “de”, so unlike the label for turning it is not directly behind
      // the verb.
      label: (object) => `Mover el punto de anclaje de ${object}`,
      title: 'Punto de anclaje',
      info: 'El punto desde el que gira y se escala el objeto.',
      rows: [inputRow(['command', 'arrastrar'], 'Colocar libremente')],
    },
    starPoints: {
      label: 'Ajustar puntas de la estrella',
      title: 'Puntas de la estrella',
      info: 'Las puntas de la estrella, de 3 a 20.',
      rows: [
        inputRow('Arrastrar en sentido horario', 'Agregar puntas'),
        inputRow('Arrastrar en sentido antihorario', 'Quitar puntas'),
      ],
    },
    speechBubbleTail: {
      label: 'Mover la cola del globo de diálogo',
      title: 'Cola del globo de diálogo',
      info: 'Arrastra para orientar el globo de diálogo.',
    },
    bend: {
      label: 'Ajustar curvatura',
      title: 'Curvatura',
      info: 'Cuánto se curva la línea respecto a la recta.',
      rows: [inputRow(['command', 'arrastrar'], 'Ignorar el ajuste')],
    },
    path: {
      midpoint: {
        // The number is that of the point before the gap, not of the new one: 3 gives “Agregar un
        // punto después del punto 3”. The point that is added lies behind it in the path.
        label: (point) => `Agregar un punto después del punto ${groupedNumber(point)}`,
        title: 'Punto medio del segmento',
        info: 'Arrastra para agregar un punto suave.',
        rows: [inputRow(['command', 'arrastrar'], 'Agregar un punto de esquina')],
      },
      handle: {
        // A curve point can have a handle on either side, so the side is needed along with the
        // number. `in` gives “entrada” and anything else “salida”: the outgoing handle of point 2
        // reads “Mover el tirador de salida del punto 2”.
        label: (side, point) =>
          `Mover el tirador de ${side === 'in' ? 'entrada' : 'salida'} del punto ${groupedNumber(point)}`,
        title: 'Tirador de curva',
        info: 'Arrastra para curvar.',
        rows: [inputRow(['option', 'arrastrar'], 'Curvar solo este lado')],
      },
      point: {
        // The contour is named just when it is passed: 4 alone gives “Punto 4”, and 4 with contour
        // 2 gives “Punto 4 del contorno 2”. The comparison with `undefined` means that a contour
        // numbered 0 would be named too.
        label: (point, contour) =>
          `Punto ${groupedNumber(point)}${contour === undefined ? '' : ` del contorno ${groupedNumber(contour)}`}`,
        title: 'Punto del trazado',
        info: 'Arrastra para mover.',
        rows: [inputRow('Doble clic', 'Convertirlo en esquina')],
        cornerRows: [
          inputRow('Doble clic', 'Suavizarlo'),
          inputRow(['option', 'arrastrar'], 'Sacar sus tiradores de curva'),
        ],
      },
    },
    endpoint: {
      // Whatever is not `start` counts as the end. The article belongs to the chosen phrase, and
      // the line's own description follows after “de”.
      label: (line, end) => `Mover ${end === 'start' ? 'el inicio' : 'el final'} de ${line}`,
      title: 'Extremo del conector',
      info: 'Arrástralo hasta un objeto para unirlo, o lejos de él para soltarlo.',
      rows: [
        inputRow(['shift', 'arrastrar'], 'Mantener múltiplos de 45°'),
        inputRow(['command', 'arrastrar'], 'Ignorar el ajuste'),
      ],
    },
    // The second sentence has to name what moves, because the arrow keys shift the picture or
    // video within the crop and not the frame. The article is chosen together with the noun, as
    // their genders differ: “el video” but “la imagen”. Any kind other than `video` is described
    // as an image.
    crop: (object, kind) =>
      `Recorte de ${object}. Usa las teclas de flecha para mover ${kind === 'video' ? 'el video' : 'la imagen'}.`,
    cropTrim: {
      // Built like the label for resizing and with the same handle phrases, but with a verb of its
      // own, so that trimming isn't mistaken for resizing.
      label: (object, handle) => `Recortar ${object} por ${handle}`,
      title: 'Recortar',
      info: 'Arrastra para recortar.',
      rows: [
        inputRow(['shift', 'arrastrar'], 'Mantener las proporciones'),
        inputRow(['option', 'arrastrar'], 'Recortar desde el centro'),
      ],
    },
    readout: {
      // The language is named in the call because `readoutNumber` is shared by the catalogues,
      // unlike `groupedNumber`, which comes from this language's own phrases. The same tag has to
      // be used throughout the readouts, or the numbers would be written in different ways during
      // one drag. The two spaces keep the X and Y values apart.
      position: (x, y) => `X ${readoutNumber(x, 'es-419')}  Y ${readoutNumber(y, 'es-419')}`,
      // Shows one coordinate, because a guide has one position: axis `x` is labelled X, and the
      // other one Y.
      guide: (axis, position) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'es-419')}`,
      // Needs no letters for width and height; their order, width first, carries the meaning.
      size: (width, height) => `${readoutNumber(width, 'es-419')} × ${readoutNumber(height, 'es-419')}`,
      // The sign follows the number without a space, as in “45°” in the help texts, whereas the
      // unit in `pixels` is set off by one.
      angle: (degrees) => `${readoutNumber(degrees, 'es-419')}°`,
      // A bare number without a unit. Where the unit has to be seen, `pixels` is the entry to use.
      gap: (distance) => readoutNumber(distance, 'es-419'),
      pixels: (distance) => `${readoutNumber(distance, 'es-419')} px`,
      // Gets both forms of the noun, so that a count of 1 can read differently from the rest.
      // “Puntas” are the tips of a star, as in `starPoints`; the points of a path are called
      // “puntos” in this catalogue.
      points: (count) => counted(count, 'punta', 'puntas'),
    },
    objectMenu: { pasteHere: 'Pegar aquí' },
    gradient: {
      start: { label: 'Mover el inicio del degradado', title: 'Inicio del degradado' },
      line: { label: 'Mover el degradado', title: 'Línea del degradado' },
      end: { label: 'Mover el final del degradado', title: 'Final del degradado' },
      center: { label: 'Mover el centro del degradado', title: 'Centro del degradado' },
      lineInfo: 'Arrastra para mover el degradado.',
      endInfo: 'Arrastra para mover este extremo.',
      centerInfo: 'Arrastra para mover el centro.',
      endRows: [inputRow(['shift', 'arrastrar'], 'Girar en pasos de 45°')],
    },
  },
});
