/** The inspector for media, charts and tables. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { groupedNumber, quote } from '../phrases.ts';

/**
 * Supplies the Spanish wording for the inspector's web video, playback step, chart, table and
 * media controls. The factory takes no arguments and returns one nested object whose shape is tied
 * by Section to the same keys of InterfaceText['inspector'], so a key must match there before it
 * can be used here. Entries whose wording is settled are plain strings, while those that depend on
 * a number, a kind, a scheme or an editor are functions that the caller runs with the value.
 * Several words appear twice, once in a help row and once as the choice itself, such as “Rodar” or
 * “Llenar”, and must stay identical for the help to match the control.
 */
export const inspectorMediaText: Section<
  'webVideo' | 'startCue' | 'chart' | 'table' | 'media',
  InterfaceText['inspector']
> = () => ({
  webVideo: {
    title: 'Vídeo',
    replace: { label: 'Reemplazar…', title: 'Reemplazar', info: 'Poner otro vídeo en este marco.' },
    playback: 'Reproducción',
    startOnClick: { info: 'Empezar desde un paso.' },
  },
  startCue: { label: 'Añadir paso de reproducción', info: 'Añadir un paso que lo inicia con un clic.' },
  chart: {
    label: 'Gráfica',
    info: 'El tipo y los datos de la gráfica.',
    chartType: {
      info: 'Dibujar la tabla como columnas, barras, líneas, áreas apiladas, sectores o un contador.',
      column: 'Columnas',
      stackedColumn: 'Columnas apiladas',
      bar: 'Barras',
      stackedBar: 'Barras apiladas',
      line: 'Líneas',
      stackedArea: 'Áreas apiladas',
      pie: 'Sectores',
      donut: 'Anillo',
      counter: 'Contador',
    },
    valueLabels: {
      label: 'Etiquetas de valores',
      info: 'Mostrar los valores en la gráfica.',
    },
    legend: { label: 'Leyenda', info: 'Mostrar qué representa cada color.' },
    seriesColors: {
      title: 'Colores de las series',
      info: 'El color de las columnas, las barras, las líneas o las áreas de cada serie. “Por omisión” usa los colores del tema.',
      // Stands in for a series that has no name of its own. The number is shown as passed, with no
      // 1 added, so the caller must count the way a reader does: 3 gives “Serie 3”. Going through
      // groupedNumber keeps large numbers in the same style as the other Spanish texts that use
      // it.
      unnamed: (number) => `Serie ${groupedNumber(number)}`,
    },
    categoryColors: {
      title: 'Colores de las categorías',
      info: 'El color del sector de cada categoría. “Por omisión” usa los colores del tema.',
      // Same pattern as the unnamed series, but for the categories, whose colors belong to sectors
      // rather than to columns or lines. The two lists need different words because a chart can
      // have both series 2 and category 2. Here too the number is expected to be the one the
      // reader sees, not a zero-based index.
      unnamed: (number) => `Categoría ${groupedNumber(number)}`,
    },
    progress: { label: 'Progreso', info: 'Cuánto ha crecido la gráfica.' },
    delivery: {
      label: 'Secuencia',
      info: 'Cómo crecen las columnas, las barras, las líneas, las áreas o los sectores.',
      rows: [inputRow('Todo a la vez', 'Todos crecen juntos'), inputRow('Por elemento', 'Crecen por turnos')],
      allAtOnce: 'Todo a la vez',
      byElement: 'Por elemento',
      spread: {
        label: 'Solapamiento',
        info: 'Cuántos elementos crecen a la vez. Cuanto mayor es el solapamiento, más despacio crece cada uno.',
      },
    },
    italicInfo: 'Poner en cursiva el texto de la gráfica.',
    sizeInfo: 'Tamaño de las etiquetas.',
    counterColorInfo: 'Color del contador.',
    digits: {
      label: 'Cifras',
      info: 'Cómo cambian las cifras.',
      rows: [
        inputRow('Cambiar', 'Sustituye cada cifra en su sitio'),
        inputRow('Rodar', 'Ruedan como en un cuentakilómetros'),
      ],
      change: 'Cambiar',
      roll: 'Rodar',
    },
    leadingZeros: { label: 'Ceros a la izquierda', info: 'Opacidad de las cifras iniciales sin usar.' },
    counterAlignInfo: 'Dónde se coloca el número en su cuadro.',
  },
  table: {
    rows: {
      label: 'Filas',
      info: 'Número de filas.',
      add: { label: 'Añadir fila', info: 'Añadir una fila al final.' },
      remove: { label: 'Quitar última fila', info: 'Quitar la fila inferior y su texto.' },
    },
    columns: {
      label: 'Columnas',
      info: 'Número de columnas.',
      add: { label: 'Añadir columna', info: 'Añadir una columna a la derecha.' },
      remove: { label: 'Quitar última columna', info: 'Quitar la columna de la derecha y su texto.' },
    },
    headers: {
      label: 'Encabezados',
      headerRow: { label: 'Fila de encabezado', info: 'Dar a la primera fila estilo de encabezado.' },
      headerColumn: { label: 'Columna de encabezado', info: 'Dar a la primera columna estilo de encabezado.' },
      alternatingRows: { label: 'Filas alternas', info: 'Sombrear una de cada dos filas.' },
    },
    gridlines: {
      label: 'Líneas de cuadrícula',
      info: 'Todas las líneas de cuadrícula, solo las horizontales o ninguna.',
      none: 'Sin líneas de cuadrícula',
      horizontal: 'Líneas de cuadrícula horizontales',
      all: 'Todas las líneas de cuadrícula',
    },
  },
  media: {
    playback: {
      volume: { label: 'Volumen', ariaLabel: 'Volumen del vídeo', info: 'A qué volumen suena el vídeo.' },
      loop: {
        label: 'Bucle',
        ariaLabel: 'Bucle del vídeo',
        info: 'Reproducir el vídeo de nuevo cada vez que termina.',
      },
      startOnClick: { label: 'Iniciar vídeo con un clic', info: 'Empezar desde su botón de reproducción o un paso.' },
    },
    crop: {
      label: 'Recortar',
      info: { image: 'Mostrar solo una parte de la imagen.', video: 'Mostrar solo una parte del vídeo.' },
      rows: {
        image: [inputRow('Doble clic en la imagen', 'También la recorta')],
        video: [inputRow('Doble clic en el vídeo', 'También lo recorta')],
      },
    },
    fit: {
      label: 'Modo de escala',
      info: { image: 'Cómo se escala la imagen al marco.', video: 'Cómo se escala el vídeo al marco.' },
      rows: {
        image: [inputRow('Llenar', 'Llena el marco y recorta el resto'), inputRow('Ajustar', 'Muestra toda la imagen')],
        video: [inputRow('Llenar', 'Llena el marco y recorta el resto'), inputRow('Ajustar', 'Muestra todo el vídeo')],
      },
      fill: 'Llenar',
      fit: 'Ajustar',
    },
    cropHint: {
      image: 'Arrastra dentro del recorte para mover la imagen.',
      video: 'Arrastra dentro del recorte para mover el vídeo.',
    },
    cropActions: {
      reset: {
        label: 'Restablecer',
        info: 'Devolver la escala a 1× y centrar la imagen o el vídeo.',
        unavailable: 'La imagen o el vídeo ya está a 1× y centrado.',
      },
      cancel: { info: 'Dejar el recorte como estaba.' },
      done: { info: 'Usar este recorte.' },
    },
    generatedImage: 'Imagen generada',
    image: 'Imagen',
    video: 'Vídeo',
    replace: {
      label: 'Reemplazar…',
      title: 'Reemplazar',
      // The kind is that of the media already in the frame, not of the replacement, because the
      // text lists what will be lost. A video loses its alternative text, clip, poster and poster
      // frame. Any other kind takes the second text, which mentions the alternative text and then
      // warns that choosing a video also drops the options an image alone has, such as its mask.
      // Both branches open with the same words because either kind may be replaced by an image or
      // a video.
      info: (kind) =>
        kind === 'video'
          ? 'Poner otra imagen u otro vídeo en el marco y borrar su texto alternativo, su fragmento, su portada y su fotograma de portada.'
          : 'Poner otra imagen u otro vídeo en el marco y borrar su texto alternativo. Si eliges un vídeo, VelMora quita las opciones que solo tiene una imagen, como su máscara.',
    },
    choose: {
      label: 'Elegir…',
      title: 'Elegir',
      info: 'Poner una imagen o un vídeo en el marco.',
      rows: [commandRow('paste', 'Pegar una imagen')],
    },
    fillChart: 'Llenar el cuadro con una gráfica de números de muestra.',
    fillTable: 'Llenar el cuadro con una tabla de celdas vacías.',
    remove: {
      label: { image: 'Quitar imagen', video: 'Quitar vídeo' },
      // Tells what survives when the frame is emptied, and the two kinds differ: size and effects
      // are kept for both, but the animation is promised just for the kinds other than 'video'.
      // The difference is part of the message, so the branches can't be merged into one sentence
      // without promising too much for a video. Changing what removal keeps means changing this
      // text as well.
      info: (kind) =>
        kind === 'video'
          ? 'Vaciar el marco. Su tamaño y sus efectos se conservan.'
          : 'Vaciar el marco. Su tamaño, sus efectos y su animación se conservan.',
    },
    artwork: {
      label: 'Ilustración por esquema',
      info: 'El archivo para cada esquema de color.',
      choose: 'Elegir…',
      // Names the scheme in the text because the visible choose label is the same “Elegir…”
      // whichever scheme it belongs to, so that label alone would not tell two of them apart. The
      // scheme arrives as a name ready to be shown and gets its quotation marks from quote, so the
      // caller must not add its own.
      chooseFor: (scheme) => `Elegir ilustración para el esquema ${quote(scheme)}`,
    },
    code: {
      info: 'Editar el código de la imagen.',
      edit: 'Editar…',
      outOfDate: {
        latex: 'La imagen no coincide con su código.',
        mermaid: 'La imagen no coincide con su código o con el tipo de letra del cuerpo del tema.',
      },
      noPicture: 'El código aún no tiene imagen.',
      renderInfo: 'Crear una imagen nueva a partir del código.',
    },
    drawingColor: { label: 'Color', info: 'Color de toda la imagen.', original: 'Original' },
    mask: {
      label: 'Máscara',
      info: 'La forma con que se recorta la imagen.',
      none: 'Ninguna',
      ellipse: 'Elipse',
      triangle: 'Triángulo',
      diamond: 'Rombo',
      hexagon: 'Hexágono',
      drawn: 'Dibujada',
    },
    altText: 'Texto alternativo',
    decorative: {
      label: 'Marcar como decorativo',
      info: 'Los lectores de pantalla lo omiten.',
      altReason: 'Desactiva “Marcar como decorativo” para describirlo.',
    },
    editIn: {
      // The editor's name goes in as it is, without quotation marks or a change of case, so it
      // must be the display name and not a path or an identifier. An empty name would leave the
      // label ending in “en ”.
      label: (editor) => `Editar en ${editor}`,
      // Takes the same name as the label, and both should receive the same value so that the
      // button and its help speak of one application. The sentence supplies its own full stop, so
      // the name should come without one.
      info: (editor) => `La imagen se actualiza cada vez que la guardas en ${editor}.`,
    },
    editInImageEditor: {
      label: 'Editar en el editor de imágenes…',
      info: 'Abrir la imagen en el editor de imágenes que elijas.',
    },
    revealInMedia: { info: 'Abrir Multimedia con el archivo seleccionado.' },
  },
});
