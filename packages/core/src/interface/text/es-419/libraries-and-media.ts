/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import type { PlatformWords } from '../platform-words.ts';
import { quotedList, quote, groupedNumber } from './phrases.ts';
import { renameWords } from './platform-words.ts';

/** What to do about a name that can't be used. */
function renameAdvice({ mac }: PlatformWords, onMac: string, characters: readonly string[]): string {
  // Characters that must go take priority over the platform wording, because naming them tells the
  // author exactly what to change. The phrase has no capital or full stop, since callers place it
  // after a comma and add the stop themselves.
  if (characters.length > 0) return `quita ${quotedList(characters)} de su nombre`;
  // The Mac verb comes from the caller because its ending agrees with the noun: "renómbralo" for a
  // file, "renómbrala" for a folder. The other wording uses "le", which fits both genders, so it
  // needs no parameter.
  return mac ? onMac : 'cámbiale el nombre';
}

/**
 * Each phrase carries its own preposition and article, since "audio" takes "del" and "banda
 * sonora" takes "de la". The labels can then append it directly. A new kind needs an entry here,
 * or its label would end in "undefined".
 */
const FADE_MEDIA_WORDS = { audio: 'del audio', soundtrack: 'de la banda sonora' };

/**
 * The union names the twelve sections that the returned object must fill, and it also gives the
 * callbacks below their parameter types, which is why they carry no annotations. The platform
 * words passed in decide key names, mouse wording and the rename advice.
 */
export const librariesAndMediaText: Section<
  | 'shapeLibrary'
  | 'objectLibrary'
  | 'chartData'
  | 'posterFrame'
  | 'mediaTrim'
  | 'mediaFade'
  | 'audio'
  | 'soundtrack'
  | 'mediaDock'
  | 'webVideo'
  | 'equation'
  | 'diagram'
> = (words) => {
  // Renaming is done with Return on a Mac and F2 elsewhere. The file rows and the folder rows
  // share this value, so both show the same key.
  const renameKey = words.mac ? words.return : 'F2';
  // Builds the rows for a media file, where only the result of a double click or the arrow key
  // varies. One use below mentions replacing the selected image or video, the other only placing
  // the file. Folders have their own rows, because they can't be placed and deleting one also
  // removes its files.
  const fileRows = (placed: string) => [
    inputRow(['Doble clic', words.or, '→'], placed),
    inputRow('Arrastrar hasta la diapositiva', 'Colocarlo ahí'),
    inputRow(renameKey, renameWords(words)),
    inputRow('Arrastrar hasta una carpeta', 'Moverlo'),
    commandRow('delete', 'Eliminarlo'),
  ];

  // Plain strings and rows are fixed for the given platform when this object is built. The
  // callbacks run later with names and counts, and those that give rename advice still read the
  // same platform words.
  return {
    shapeLibrary: {
      categories: { basic: 'Básicas', lines: 'Líneas' },
      shapes: {
        pen: 'Dibujar con la pluma',
        pencil: 'Dibujar con el lápiz',
        rectangle: 'Rectángulo',
        ellipse: 'Elipse',
        triangle: 'Triángulo',
        diamond: 'Rombo',
        hexagon: 'Hexágono',
        chevron: 'Chevrón',
        arrow: 'Flecha derecha',
        'arrow-down': 'Flecha abajo',
        'arrow-left': 'Flecha izquierda',
        'arrow-up': 'Flecha arriba',
        'double-arrow': 'Flecha doble',
        star: 'Estrella',
        'speech-bubble': 'Globo de diálogo',
        line: 'Conector recto',
        'curved-line': 'Conector curvo',
        'bent-line': 'Conector angular',
      },
    },
    objectLibrary: {
      searchResults: 'Resultados de la búsqueda',
      kinds: { label: 'Biblioteca', info: 'Mostrar figuras o íconos.', shapes: 'Figuras', icons: 'Íconos' },
      shape: {
        title: 'Figuras',
        all: 'Todo',
        search: 'Buscar figuras',
        searchInfo: 'Buscar figuras en todas las categorías por su nombre o por una palabra que las describa.',
        categories: 'Categorías de figuras',
        // An empty category stands for the whole library, so the sentence switches to all shapes
        // instead of quoting an empty name.
        browse: (category) => (category ? `Explorar la categoría ${quote(category)}.` : 'Explorar todas las figuras.'),
        add: (shape) => `Agregar ${quote(shape)} donde hagas clic o arrastres en el lienzo.`,
        replace: (shape) => `Cambiar a la figura ${quote(shape)}.`,
        pen: 'Haz clic en el lienzo para colocar puntos y arrastra para curvar.',
        pencil: 'Arrastra en el lienzo para dibujar a mano alzada.',
        empty: 'No se encontraron figuras.',
      },
      icon: {
        title: 'Íconos',
        all: 'Todo',
        search: 'Buscar íconos',
        searchInfo: 'Buscar íconos en todas las categorías por su nombre o por una palabra que los describa.',
        categories: 'Categorías de íconos',
        browse: (category) => (category ? `Explorar la categoría ${quote(category)}.` : 'Explorar todos los íconos.'),
        // The icon name is placed between the quotation marks as it is, without going through the
        // quoting helper that the shape sentences use.
        add: (icon) => `Agregar el ícono “${icon}” donde hagas clic o arrastres en el lienzo.`,
        replace: (icon) => `Cambiar al ícono “${icon}”.`,
        empty: 'No se encontraron íconos.',
      },
    },
    chartData: {
      title: 'Datos',
      info: 'Las series van a lo ancho; las categorías, hacia abajo.',
      number: {
        label: 'Número',
        // The first dollar sign is literal text and the second opens the placeholder. With 5 and
        // 80 the examples read "$5M o 80%", which shows that a prefix or suffix may be typed along
        // with the number.
        info: (first, second) => `El número hasta el que contar. Escríbelo como debe verse: $${first}M o ${second}%.`,
      },
      rows: [inputRow(words.return, 'Bajar una fila'), inputRow(['shift', words.return], 'Subir una fila')],
      categoryHeading: 'Encabezado de las categorías',
      // Nothing here adds one to the number, so callers pass the position as a reader should see
      // it. The same holds for the other numbered names of series and categories.
      seriesName: (number) => `Nombre de la serie ${groupedNumber(number)}`,
      categoryName: (number) => `Nombre de la categoría ${groupedNumber(number)}`,
      // Names a cell by its series and then its category, each falling back to its number on its
      // own. An empty name counts as missing because the test is for truthiness: series "Ventas"
      // with an unnamed third category gives "Ventas, categoría 3". The fallback for the category
      // is lowercase because it follows a comma.
      cell: (series, seriesNumber, category, categoryNumber) =>
        `${series || `Serie ${groupedNumber(seriesNumber)}`}, ${category || `categoría ${groupedNumber(categoryNumber)}`}`,
      // Capitalized, unlike the fallback inside a cell's name, because this text stands alone as
      // the name of the new category.
      newCategory: (number) => `Categoría ${groupedNumber(number)}`,
      newSeries: (number) => `Serie ${groupedNumber(number)}`,
      removeRow: {
        // Rows hold categories, so the category's name identifies the row. Without one the bare
        // number is used, as in "Quitar fila 3".
        label: (category, number) => `Quitar fila ${category || number}`,
        title: 'Quitar fila',
        info: 'Quitar la categoría.',
        lastReason: 'Una gráfica necesita al menos una categoría.',
      },
      removeColumn: {
        // Columns hold series, so here the series name comes first and the number is the fallback:
        // "Quitar columna Ventas" or "Quitar columna 2".
        label: (series, number) => `Quitar columna ${series || number}`,
        title: 'Quitar columna',
        info: 'Quitar la serie.',
        lastReason: 'Una gráfica necesita al menos una serie.',
      },
      addRow: { label: 'Agregar fila', info: 'Agregar una categoría.' },
      addColumn: { label: 'Agregar columna', info: 'Agregar una serie.' },
    },
    posterFrame: {
      title: 'Fotograma del póster',
      info: 'El fotograma que muestra el video antes de reproducirse y en las exportaciones.',
      choose: 'Elegir fotograma…',
      preview: 'Previsualización del fotograma del póster',
      time: {
        label: 'Tiempo',
        ariaLabel: 'Tiempo del fotograma del póster',
        info: 'El momento que se muestra como fotograma del póster.',
      },
      cancel: { info: 'Conservar el fotograma del póster actual.' },
      done: { info: 'Usar este fotograma como fotograma del póster.' },
      saving: 'VelMora está definiendo el fotograma del póster.',
    },
    mediaTrim: {
      title: 'Fragmento',
      // The helper supplies the preposition with the noun, so the sentence must not add its own
      // "de". For audio it reads "Reproducir solo una parte del audio."
      info: (kind) => `Reproducir solo una parte ${trimmedMedia(kind)}.`,
      start: {
        label: 'Inicio',
        // The visible label is just "Inicio", which says nothing about what starts. The accessible
        // name adds the trim and the kind of media.
        ariaLabel: (kind) => `Inicio del fragmento ${trimmedMedia(kind)}`,
        info: 'Dónde empieza la reproducción.',
      },
      end: {
        label: 'Fin',
        ariaLabel: (kind) => `Fin del fragmento ${trimmedMedia(kind)}`,
        info: 'Dónde se detiene la reproducción.',
      },
    },
    mediaFade: {
      fadeIn: {
        label: 'Fundido de entrada',
        // For a soundtrack this gives "Fundido de entrada de la banda sonora". The sound of a
        // video isn't a kind here; it has fixed labels in the two audio entries below.
        ariaLabel: (kind) => `Fundido de entrada ${FADE_MEDIA_WORDS[kind]}`,
        info: 'Segundos que dura el fundido de entrada.',
      },
      fadeOut: {
        label: 'Fundido de salida',
        ariaLabel: (kind) => `Fundido de salida ${FADE_MEDIA_WORDS[kind]}`,
        info: 'Segundos que dura el fundido de salida.',
      },
      audioFadeIn: {
        label: 'Entrada del audio',
        ariaLabel: 'Fundido de entrada del audio del video',
        info: 'Segundos que dura el fundido de entrada del audio.',
      },
      audioFadeOut: {
        label: 'Salida del audio',
        ariaLabel: 'Fundido de salida del audio del video',
        info: 'Segundos que dura el fundido de salida del audio.',
      },
    },
    audio: {
      previewFailed: 'No se pudo previsualizar el audio',
      file: 'Archivo',
      replace: { label: 'Reemplazar…', title: 'Reemplazar', info: 'Usar otro archivo de audio y borrar el fragmento.' },
      rewind: { label: 'Retroceder audio', info: 'Retroceder cinco segundos.' },
      fastForward: { label: 'Avanzar audio', info: 'Avanzar cinco segundos.' },
      play: 'Reproducir audio',
      pause: 'Pausar audio',
      playInfo: 'Previsualizar.',
      volume: { label: 'Volumen', ariaLabel: 'Volumen del audio', info: 'Qué tan fuerte suena el audio.' },
      loop: {
        label: 'Loop',
        ariaLabel: 'Loop del audio',
        info: 'Reproducir el audio de nuevo cada vez que termina.',
      },
      startOnClick: { label: 'Iniciar audio con un clic', info: 'Empezar desde un paso.' },
    },
    soundtrack: {
      previewFailed: 'No se pudo previsualizar la banda sonora',
      title: 'Banda sonora',
      play: 'Reproducir banda sonora',
      pause: 'Pausar banda sonora',
      playInfo: 'Previsualizar.',
      add: { label: 'Agregar archivos de audio…', info: 'Agregar archivos al final de la lista.' },
      files: {
        label: 'Archivos de la banda sonora',
        info: 'Los archivos se reproducen de arriba abajo. La banda sonora se desactiva cuando no queda ningún archivo.',
        rows: [inputRow('Arrastrar archivos de audio aquí', 'Agregarlos')],
        missing: 'Falta',
        remove: {
          // The file name is inserted without quotation marks, so the accessible name reads simply
          // "Quitar" and the name.
          label: (file) => `Quitar ${file}`,
          info: 'Quitar este archivo de la banda sonora. La banda sonora se desactiva cuando no queda ningún archivo.',
        },
      },
      remove: {
        label: 'Quitar banda sonora',
        info: 'Desactivar la banda sonora. Los archivos se quedan en la carpeta multimedia.',
      },
      loop: {
        label: 'Loop',
        ariaLabel: 'Loop de la banda sonora',
        info: 'Reproducir la banda sonora de nuevo cada vez que termina.',
      },
      volume: {
        label: 'Volumen',
        ariaLabel: 'Volumen de la banda sonora',
        info: 'Qué tan fuerte suena la banda sonora.',
      },
      choose: {
        label: 'Elegir…',
        title: 'Elegir banda sonora',
        info: 'Reproducir archivos de audio durante toda la presentación.',
      },
    },
    mediaDock: {
      title: 'Multimedia',
      columnInfo: 'Los archivos multimedia de la presentación.',
      columnRows: [
        commandRow('toggle-media', 'Mostrar u ocultar'),
        inputRow(words.secondaryClickStart, 'Mover debajo de las diapositivas'),
      ],
      belowInfo: 'Mostrar u ocultar la lista Multimedia.',
      belowRows: [
        commandRow('toggle-media', 'Mostrar u ocultar'),
        inputRow(words.secondaryClickStart, 'Mover a la izquierda de las diapositivas'),
      ],
      filter: {
        title: 'Filtro de Multimedia',
        info: 'Todos los archivos, los que no se usan o los que faltan.',
        all: 'Todos',
        unused: 'Sin usar',
        missing: 'Faltan',
      },
      height: { label: 'Altura de Multimedia', info: 'Arrastra para cambiar el tamaño.' },
      list: {
        label: 'Archivos multimedia',
        info: 'El número que sigue a un archivo indica cuántas diapositivas lo usan.',
      },
      empty: {
        unused: 'Se usan todos los archivos.',
        missing: 'No falta ningún archivo.',
        none: 'Aún no hay archivos multimedia.',
        folder: 'Esta carpeta está vacía.',
      },
      folder: {
        title: 'Carpeta multimedia',
        info: 'Selecciona para marcar las diapositivas que lo usan.',
        rows: [
          inputRow(renameKey, renameWords(words)),
          inputRow('Arrastrar', 'Moverlo'),
          commandRow('delete', 'Eliminarla con sus archivos'),
        ],
      },
      file: {
        title: 'Archivo multimedia',
        info: 'Selecciona para marcar las diapositivas que lo usan.',
        rows: fileRows('Colocarlo en la diapositiva, o reemplazar la imagen o el video seleccionado'),
        newObjectRows: fileRows('Colocarlo en la diapositiva'),
      },
      missingFile: {
        title: 'Falta un archivo multimedia',
        info: 'VelMora no encuentra este archivo en la carpeta de la presentación.',
        rows: [inputRow(words.secondaryClickStart, 'Localizarlo')],
      },
      unsupportedName: {
        title: 'Nombre no admitido',
        insideTitle: 'Nombre de carpeta no admitido',
        // The masculine verb matches "archivo". Off the Mac and with no characters to remove, the
        // sentence is "Para usar este archivo, cámbiale el nombre."
        file: (characters) => `Para usar este archivo, ${renameAdvice(words, 'renómbralo', characters)}.`,
        // Here the folder itself has the unsupported name, and its files can't be used until it
        // changes. The feminine verb refers to "carpeta", not to the files.
        folder: (characters) =>
          `Para usar los archivos de esta carpeta, ${renameAdvice(words, 'renómbrala', characters)}.`,
        // For an item whose own name isn't the obstacle but that of a folder around it. The folder
        // is named so the author knows which one to rename: on a Mac, "Fotos" with no characters
        // listed gives "Para usar los archivos de la carpeta “Fotos”, renómbrala."
        inside: (folder, characters) =>
          `Para usar los archivos de la carpeta “${folder}”, ${renameAdvice(words, 'renómbrala', characters)}.`,
        rows: [
          inputRow(
            words.secondaryClickStart,
            words.mac ? 'Mostrar en el Finder' : 'Mostrar en el Explorador de archivos',
          ),
        ],
        label: (name) => `${name}, nombre no admitido`,
        // Says that the folder's name is at fault, so that the item isn't taken for the one to
        // rename.
        insideLabel: (name) => `${name}, nombre de carpeta no admitido`,
      },
      fileLabel: {
        missing: 'falta',
        // Only exactly one takes the singular. Zero would read "en 0 diapositivas", but a file
        // without uses has its own text below.
        slides: (count) => (count === 1 ? 'en 1 diapositiva' : `en ${groupedNumber(count)} diapositivas`),
        soundtrack: 'en la banda sonora',
        unused: 'sin usar',
        // Joins the pieces with commas and no "y" before the last, for example "en 3 diapositivas,
        // en la banda sonora". An empty list gives an empty string.
        parts: (parts) => parts.join(', '),
      },
      rename: { info: 'Cambiar el nombre del archivo o de la carpeta.' },
    },
    webVideo: {
      insertTitle: 'Insertar video web',
      replaceTitle: 'Reemplazar video web',
      description: 'Escribe la URL de un video de YouTube o Vimeo.',
      invalid: 'Esa no es la URL de un video de YouTube o Vimeo.',
      url: { label: 'URL', title: 'URL del video', info: 'Pega la URL de un video de YouTube o Vimeo.' },
      cancelInfo: 'Cerrar sin cambios.',
      insert: { label: 'Insertar', title: 'Insertar video', info: 'Poner el video en el lienzo.' },
      replace: { label: 'Reemplazar', title: 'Reemplazar', info: 'Reemplazar el video anterior por este.' },
      saving: 'VelMora está poniendo el video en el lienzo.',
    },
    equation: {
      insertTitle: 'Insertar fórmula de LaTeX',
      title: 'Editar fórmula de LaTeX',
      code: {
        label: 'LaTeX',
        info: 'Escribe la fórmula en LaTeX.',
        rows: [inputRow(['shift', words.return], 'Nueva línea')],
      },
      // While the formula is empty the label stops at "Previsualización", which avoids a dangling
      // "de".
      preview: (formula) => (formula ? `Previsualización de ${formula}` : 'Previsualización'),
      cancelInfo: 'Cerrar sin cambios.',
      insert: { label: 'Insertar', info: 'Poner la fórmula en la diapositiva.' },
      update: { label: 'Actualizar', info: 'Cambiar la fórmula de la diapositiva por esta.' },
      saving: 'VelMora está guardando la fórmula.',
    },
    diagram: {
      insertTitle: 'Insertar diagrama de Mermaid',
      title: 'Editar diagrama de Mermaid',
      code: {
        label: 'Mermaid',
        info: 'Escribe el diagrama en Mermaid.',
        rows: [inputRow(['command', words.return], 'Insertar o actualizar')],
      },
      // Takes no source text, unlike the equation's preview, so the label stays the same whatever
      // the diagram contains.
      preview: () => 'Previsualización del diagrama',
      cancelInfo: 'Cerrar sin cambios.',
      insert: { label: 'Insertar', info: 'Poner el diagrama en la diapositiva.' },
      update: { label: 'Actualizar', info: 'Cambiar el diagrama de la diapositiva por este.' },
      saving: 'VelMora está guardando el diagrama.',
    },
  };
};

/**
 * Gives the noun for the trim texts with its contraction "del" included. Being a function
 * declaration, it can be used above the place where it is written.
 */
function trimmedMedia(kind: string): string {
  // Whatever isn't "audio" is worded as video. Because the parameter is a plain string, the
  // compiler won't point out a new kind that needs its own phrase, in contrast to the table for
  // fades.
  return kind === 'audio' ? 'del audio' : 'del video';
}
