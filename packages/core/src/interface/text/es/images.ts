/** Images made or changed by a model: prompts, progress and the style library. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { presentationSettingsName } from './platform-words.ts';

/**
 * Builds the Spanish wording for three groups of interface text from a `words` object. The result
 * is a plain object whose fixed strings are ready at once, while entries that depend on a run-time
 * value are functions the caller invokes with it. `words` feeds the name of the presentation
 * settings, inserted through `presentationSettingsName`, and the gesture in one tile row, so those
 * strings are settled when the factory runs and a different `words` needs a new call. In
 * `builtInNames` the English keys identify the styles and must stay as they are; only the values
 * are translated.
 */
export const imagesText: Section<'imageAuthoring' | 'imageGeneration' | 'imageStyle'> = (words) => ({
  imageAuthoring: {
    removeImage: { label: 'Quitar imagen', info: 'Quitar la imagen. El relleno y la indicación se conservan.' },
    editNotSaved:
      'No se han podido guardar los cambios. Comprueba que la imagen o el fondo sigue en la presentación y no está bloqueado.',
    editStyle: {
      background: {
        label: 'Editar estilo de fondo',
        info: `Editar el estilo de fondo en ${presentationSettingsName(words)}. Lo usan los fondos que no tienen un estilo propio.`,
      },
      image: {
        label: 'Editar estilo de imagen',
        info: `Editar el estilo de imagen en ${presentationSettingsName(words)}. Lo usan las imágenes que no tienen un estilo propio.`,
      },
    },
    prompt: {
      title: 'Indicación de la imagen',
      // Picks the noun that makes the hint match what is being edited: true gives “el estilo de
      // imagen de …”, false gives “el estilo de fondo de …”. Both nouns are masculine complements
      // of “estilo de”, so the rest of the sentence fits either one unchanged. Unlike the
      // neighbouring template strings, this one calls `presentationSettingsName` each time the
      // hint is requested, because it sits inside the function body.
      info: (isImage) =>
        `Describe la imagen y su estilo. Deja el estilo vacío para usar el estilo de ${isImage ? 'imagen' : 'fondo'} de ${presentationSettingsName(words)}.`,
      empty: 'Describe esta imagen…',
      edit: 'Editar indicación…',
      create: 'Crear imagen…',
    },
    style: {
      label: 'Cambiar estilo',
      title: 'Cambiar estilo',
      info: 'Redibujar la imagen con un estilo de la biblioteca.',
      none: 'Ninguno',
      choose: 'Elegir estilo…',
    },
    suggestionUnavailable: 'Añade texto a esta diapositiva para sugerir una indicación.',
    edit: {
      removeBackground: { label: 'Quitar fondo', info: 'Hacer transparente el fondo.' },
      describe: { label: 'Describir un cambio…', info: 'Redibujar la imagen con un cambio que describas.' },
      dialog: {
        title: 'Cambiar la imagen',
        description: 'Describe qué hay que cambiar. Cada cambio parte de la imagen original.',
        field: 'Cambio',
        fieldInfo: 'Describe el cambio.',
        placeholder: 'Pon un cielo de tormenta',
        transparent: 'Fondo transparente',
        transparentInfo: 'Generar con el fondo transparente.',
        applyInfo: 'Guardar y generar.',
        cancelInfo: 'Cerrar sin cambios.',
      },
    },
  },
  imageGeneration: {
    saved: 'VelMora no ha colocado la imagen nueva. Está en la lista Multimedia.',
    changed:
      'VelMora ha dejado la imagen nueva en la lista Multimedia porque la imagen o sus opciones han cambiado mientras se generaba.',
    // Covers a different outcome from `saved` and `changed`: those two send the reader to the
    // Multimedia list, while this one names a separate file among the user's documents. The name
    // is the only way to find the image from this message, so it is inserted exactly as given
    // between the quotation marks; “cielo.png” appears as “cielo.png”, and an empty name would
    // leave an empty pair of quotes.
    kept: (file) =>
      `VelMora ha guardado la imagen nueva como “${file}” en tus documentos porque no ha podido guardarla con la presentación.`,
    editNotSaved:
      'No se ha podido empezar a generar la imagen. Comprueba el valor del campo que estés editando e inténtalo de nuevo.',
    checking: 'VelMora está comprobando el modelo de imagen.',
    disclosure: {
      // Joins names only, so there is nothing here to translate. The second name is optional: “A”,
      // “B” and “C” give “A B + C”, while a missing or empty third argument gives just “A B”. The
      // plus sign and its spaces belong to the optional part, so no stray separator is left
      // behind.
      model: (provider, model, second) => `${provider} ${model}${second ? ` + ${second}` : ''}`,
    },
    // The sentence about moving and resizing is added only when `movable` is true, so the text
    // doesn't promise an action that isn't available. Its leading space sits inside the
    // conditional part: when `movable` is false the text ends right at the first full stop, with
    // no trailing blank.
    info: (movable) =>
      `Generar la imagen a partir de su indicación y su estilo.${movable ? ' Puedes mover la imagen o cambiar su tamaño mientras se genera.' : ''}`,
    generateImage: 'Generar imagen',
    generate: 'Generar',
    progress: 'Progreso de la generación de la imagen',
    progressInfo: 'VelMora está generando la imagen nueva.',
    promptEditor: {
      title: 'Indicación de la imagen',
      description: 'Describe qué debe mostrar la imagen. “Generar” guarda la indicación y crea la imagen.',
      prompt: 'Indicación',
      restore: { label: 'Restaurar indicación', info: 'Recuperar tu propia indicación.' },
      suggest: {
        label: 'Sugerir desde la diapositiva',
        info: 'Escribir una indicación a partir del texto de la diapositiva.',
        busy: 'Sugiriendo…',
      },
      field: { title: 'Indicación de la imagen', info: 'Qué debe mostrar la imagen nueva.' },
      style: {
        background: {
          label: 'Estilo de fondo',
          info: `Estilo de este fondo. Déjalo vacío para usar el estilo de fondo de ${presentationSettingsName(words)}.`,
        },
        image: {
          label: 'Estilo de imagen',
          info: `Estilo de esta imagen. Déjalo vacío para usar el estilo de imagen de ${presentationSettingsName(words)}.`,
        },
        // Used when a style comes from the presentation; `none` is the counterpart when no style
        // applies at all, and choosing between them is up to the caller. `style` goes in as
        // received, with no lookup in `builtInNames`, so it has to be the name the reader should
        // see. No full stop follows it.
        inherited: (style) => `Usa el estilo de la presentación: ${style}`,
        none: `No usa ningún estilo. Define uno aquí o en ${presentationSettingsName(words)}.`,
      },
      transparent: { label: 'Fondo transparente', info: 'Generar con el fondo transparente.' },
      cancelInfo: 'Descartar los cambios.',
      doneInfo: 'Guardar y generar.',
      emptyReason: 'Escribe una indicación para generar la imagen.',
    },
  },
  imageStyle: {
    title: 'Cambiar el estilo de la imagen',
    info: 'Selecciona un estilo y elige “Usar estilo”.',
    loading: 'Cargando estilos…',
    generatingPreview: 'Generando vista previa…',
    updating: 'Actualizando estilos…',
    restoring: 'Restaurando original…',
    applying: 'Cambiando estilo…',
    untitled: 'Estilo sin título',
    builtInNames: {
      'Editorial poster': 'Cartel editorial',
      'Thirty years later': 'Treinta años después',
      'Action movie poster': 'Cartel de película de acción',
      'Halftone cutout': 'Recorte de semitonos',
      'Paper sculpture': 'Escultura de papel',
      'Clay miniature': 'Miniatura de arcilla',
    },
    libraryMenu: {
      new: 'Nuevo estilo…',
      import: 'Importar estilos…',
      exportAll: 'Exportar todos los estilos…',
    },
    styleMenu: {
      edit: 'Editar estilo…',
      duplicate: 'Duplicar',
      regeneratePreview: 'Regenerar vista previa',
      generatePreview: 'Generar vista previa',
      export: 'Exportar…',
      delete: 'Eliminar',
    },
    original: { title: 'Imagen original', info: 'La imagen antes de cualquier cambio de estilo.', label: 'Original' },
    onThisImage: 'En esta imagen',
    previewOutdated: 'Vista previa desactualizada',
    empty: 'Aún no hay estilos. Crea un estilo o importa estilos.',
    newStyle: { label: 'Nuevo estilo', info: 'Crear un estilo a partir de tus propias indicaciones.' },
    cancelInfo: 'Cerrar sin cambios.',
    restoreOriginal: {
      label: 'Restaurar original',
      info: 'Usar la imagen como estaba antes de cualquier cambio de estilo.',
    },
    useStyle: { label: 'Usar estilo', info: 'Redibujar la imagen con este estilo.' },
    tile: {
      info: 'Seleccionar este estilo.',
      rows: [
        inputRow('Doble clic', 'Editarlo'),
        inputRow(words.secondaryClickStart, 'Más acciones'),
        inputRow('Pasar el puntero', 'Mostrar la vista previa sin el estilo'),
      ],
      originalAlt: 'Vista previa sin el estilo',
      // Names the style in the alternative text so that tiles can be told apart, whereas
      // `originalAlt` is fixed because it describes the preview without the style. The name isn't
      // translated here: passing “Recorte de semitonos” gives “Vista previa de Recorte de
      // semitonos”, but passing the key “Halftone cutout” would leave English inside the Spanish
      // phrase.
      previewAlt: (style) => `Vista previa de ${style}`,
      original: 'Sin el estilo',
    },
    editor: {
      editImageStyle: 'Editar estilo',
      editLibraryStyle: 'Editar estilo de la biblioteca',
      newImageStyle: 'Nuevo estilo',
      currentDoneInfo: 'Conservar estos cambios. Elige “Usar estilo” para redibujar la imagen con ellos.',
      doneInfo: 'Guardar el estilo.',
      doneReason: {
        previewPrompt: 'Escribe una indicación de vista previa.',
        stylePrompt: 'Escribe una indicación de estilo.',
      },
      name: {
        label: 'Nombre',
        title: 'Nombre del estilo',
        info: 'El nombre con que la biblioteca muestra este estilo.',
      },
      previewPrompt: {
        label: 'Indicación de vista previa',
        info: 'Describe la imagen que muestra la vista previa con este estilo.',
      },
      stylePrompt: { label: 'Indicación de estilo', info: 'Describe cómo hay que cambiar la imagen.' },
      transparent: { label: 'Fondo transparente', info: 'Generar con el fondo transparente.' },
      cancelInfo: 'Descartar los cambios.',
    },
  },
});
