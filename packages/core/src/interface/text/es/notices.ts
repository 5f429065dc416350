/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';

/**
 * The keys are the identifiers used for looking a field up, so they stay as they are in every
 * language and just the values are translated. The same object is handed out below as
 * `fields.names`, so a change here shows in both places.
 */
export const FIELD_NAMES = {
  'slide-number': 'Número de diapositiva',
  'slide-count': 'Recuento de diapositivas',
  'section-number': 'Número de sección',
  'section-name': 'Nombre de sección',
  date: 'Fecha',
  footer: 'Pie de página',
};

/**
 * A factory without parameters: none of these sentences depends on the platform, so the platform
 * words that `panelsText` takes have no use here. A call builds new objects, except that
 * `fields.names` points to the one shared FIELD_NAMES; changing that through a result would change
 * it for every holder.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = () => ({
  notices: {
    dismiss: { label: 'Cerrar aviso', info: 'Cerrar.' },
    allSaved: 'Todos los cambios están guardados.',
    // The reason follows a full stop, so it has to be a complete sentence with its own capital and
    // final stop. An empty reason leaves a trailing space.
    saveFailed: (reason) => `No se ha podido guardar la presentación. ${reason}`,
    videoFrameUnread: 'No se ha podido leer el primer fotograma del vídeo',
    webVideoLost: {
      slide: 'No se ha podido insertar el vídeo. La diapositiva ya no está en la presentación.',
      video: 'No se ha podido reemplazar el vídeo. Ya no está en la presentación.',
      locked: 'El vídeo está bloqueado. Desbloquéalo para reemplazarlo.',
    },
    // `replacing` picks between two whole sentences instead of swapping the verb, which keeps each
    // one easy to translate. True means an existing video was to be exchanged, false that a new
    // one was to be inserted.
    webVideoNotSaved: (replacing) =>
      replacing
        ? 'No se ha podido reemplazar el vídeo. Inténtalo de nuevo.'
        : 'No se ha podido insertar el vídeo. Inténtalo de nuevo.',
    chartAnimated: 'Quita la animación de la gráfica antes de convertirla en objetos.',
    // The name opens the sentence and is inserted as it comes, so the caller must pass it with the
    // capital letter it should show.
    videoUnplayable: (object) => `${object} se reproduce sin imagen. Usa un MP4 H.264 en su lugar.`,
    // The name comes straight after "de". A name that started with the article "el" would read "de
    // el", because nothing here contracts it to "del".
    pictureFileMissing: (object) => `Falta la imagen de ${object}. Selecciónalo y luego elige “Renderizar”.`,
    // These three name two or more objects; a single one has a sentence of its own.
    picturesFileMissing: (names) =>
      `Faltan las imágenes de ${objectNameList(names, listingWords)}. Selecciónalos y luego elige “Renderizar”.`,
    // Here the list of names is the subject, so the plural "tienen" depends on there being at
    // least two. `objectNameList` builds the list and takes its Spanish joining words from
    // `listingWords`.
    picturesOutOfDate: (names) =>
      `${objectNameList(names, listingWords)} tienen imágenes desactualizadas. Selecciónalos y luego elige “Renderizar”.`,
    // Differs from the sentence above in what happened: these objects have had no image so far,
    // while those have one that no longer matches. The way out is the same.
    picturesNotRendered: (names) =>
      `${objectNameList(names, listingWords)} aún no tienen imagen. Selecciónalos y luego elige “Renderizar”.`,
    // One file is named and the rest are summed up by `otherFiles`, which supplies everything
    // after "y". The plural "Faltan" holds because at least one more file is missing besides the
    // named one.
    filesMissing: (file, others) => `Faltan “${file}” y ${otherFiles(others)}.`,
    // The singular has a sentence of its own because noun, verbs and pronouns change with the
    // number. Zero would fall into the plural branch and read as "Hay 0 diapositivas", so this is
    // for counts from one up.
    slidesUnreadable: (count) =>
      count === 1
        ? 'Hay una diapositiva que no se puede leer. Se conserva en el archivo, pero no se muestra. Para ver por qué, elige “Presentación” en el inspector.'
        : `Hay ${groupedNumber(count)} diapositivas que no se pueden leer. Se conservan en el archivo, pero no se muestran. Para ver por qué, elige “Presentación” en el inspector.`,
    // Joins finished sentences with one space and adds no punctuation, so each part needs its own
    // full stop: "A." and "B." become "A. B.". A single part comes back unchanged and an empty
    // list gives an empty string.
    sentences: (sentences) => sentences.join(' '),
    flipAnimated: 'Quita la animación que mueve, gira o cambia la forma de estos objetos antes de voltearlos.',
    flipLocked: 'Desbloquea los objetos del grupo antes de voltearlo.',
    slideOrThemeChanged: 'La diapositiva o el tema han cambiado. Inténtalo de nuevo.',
    lockedCut: 'Los objetos bloqueados no se pueden cortar. Desbloquéalos primero.',
    slideSizeQuestionStale:
      'La presentación ha cambiado mientras la pregunta estaba abierta. Elige el tamaño de nuevo.',
    textNotMeasured: 'No se ha podido ajustar el cuadro a su texto.',
    textFontLoading: 'VelMora todavía está cargando los tipos de letra del tema. Inténtalo de nuevo en un momento.',
    columnsKeepWidth: 'No se ha podido ajustar la anchura del cuadro a su texto porque el texto está en columnas.',
    copyAnimationSelection: 'Selecciona un objeto animado para copiar su animación.',
    copyAnimationFirst: 'Copia primero una animación.',
    // The figure is quoted exactly as passed, so that readers can recognise what they pasted.
    // Reformatting it first would hide the very sign that the second sentence tells them to leave
    // out.
    mayBeThousands: (figure) =>
      `“${figure}” se ha pegado como un número con decimales. Si son miles, escríbelo sin ese signo.`,
    fileReplaced: 'Se ha reemplazado el archivo que había ahí.',
    // One object is addressed as "Este objeto" without a numeral; other counts start with the
    // grouped number, as in "3 objetos están bloqueados y no se pueden cambiar."
    objectsLocked: (count) =>
      count === 1
        ? 'Este objeto está bloqueado y no se puede cambiar.'
        : `${groupedNumber(count)} objetos están bloqueados y no se pueden cambiar.`,
    // Follows the pattern of `objectsLocked`: a count of 1 speaks of this slide, and other counts
    // put the number first with a plural verb.
    slidesSkipped: (count) =>
      count === 1
        ? 'Esta diapositiva se omite al presentar y exportar.'
        : `${groupedNumber(count)} diapositivas se omiten al presentar y exportar.`,
    picturesNotPasted:
      'Las imágenes que había entre estas palabras no se han pegado. Copia una imagen sola para pegarla.',
    // Two independent flags give four sentences. `hasStyle` says whether new text boxes take over
    // a text style, `hasColor` whether they take over the color of the selected box.
    defaultTextStyle: (hasStyle, hasColor) => {
      // The style is settled first, and both of its outcomes return, so the code after this block
      // can rely on there being no style.
      if (hasStyle)
        return hasColor
          ? 'Los cuadros de texto nuevos usan el estilo de texto y el color del cuadro de texto seleccionado.'
          : 'Los cuadros de texto nuevos usan el estilo de texto del cuadro de texto seleccionado.';
      // Without a style the color still matters: with `hasColor` true the text says that the
      // selected box's color is used all the same, otherwise that new boxes get the default color.
      return hasColor
        ? 'Los cuadros de texto nuevos no usan ningún estilo de texto, pero sí el color del cuadro de texto seleccionado.'
        : 'Los cuadros de texto nuevos no usan ningún estilo de texto y tienen el color por omisión.';
    },
    tableTrackUnavailable: 'No se ha podido cambiar esa fila o columna porque ya no está en la tabla.',
    outlineTextGone:
      'El texto que estabas editando ya no está en la presentación. Los últimos cambios que le hiciste no se han aplicado.',
    copyStyleSelection: 'Selecciona un objeto para copiar su estilo.',
    copyStyleFirst: 'Copia primero un estilo.',
    fileNotInMedia: 'El archivo de este objeto no está en la lista Multimedia.',
    gestureGeometryChanged: 'El objeto ha cambiado mientras lo arrastrabas. Inténtalo de nuevo.',
    selectionGeometryChanged:
      'No se ha podido hacer el cambio porque el objeto seleccionado ha cambiado antes. Inténtalo de nuevo.',
    slideGeometryChanged:
      'No se ha podido hacer el cambio porque la diapositiva ha cambiado antes. Inténtalo de nuevo.',
    chooseEffectFirst: 'Elige primero un efecto de entrada, énfasis o salida.',
    commandStale: 'La presentación ha cambiado antes de que terminara el comando. Inténtalo de nuevo.',
    mediaNotCopied: 'No se ha podido copiar un archivo multimedia de la otra presentación',
    webVideoPastedWithoutPoster:
      'No se ha podido copiar la portada de un vídeo web. Ese vídeo muestra su imagen de vista previa de YouTube o Vimeo, o un icono de reproducción si esa imagen no se puede cargar.',
    // The command's label comes in as an argument, so the quoted words can match what the menu
    // shows instead of repeating it here and drifting apart from it.
    slidesIntoTheme: (command) =>
      `No se pueden pegar diapositivas en el tema. Para crear una disposición a partir de una diapositiva, vuelve a ella y elige “${command}”.`,
    layoutStale: 'La presentación ha cambiado mientras se guardaba la disposición. Inténtalo de nuevo.',
    // The layout name is put between typographic quotes by the template, so it should arrive
    // without quotes of its own.
    layoutSaved: (layout) => `Se ha guardado la disposición “${layout}”.`,
    // Used in place of `layoutSaved`, not after it: it repeats that the layout was saved and adds
    // that the slide's animation was left out.
    layoutSavedWithoutAnimation: (layout) =>
      `Se ha guardado la disposición “${layout}” sin la animación de la diapositiva.`,
    textEdit: {
      // The plain failure, for when there is no reason to give. It ends in a full stop, unlike the
      // matching opening in `refused`, which has to go on.
      failed: (newTextBox) =>
        newTextBox
          ? 'No se ha podido empezar a escribir en el cuadro de texto nuevo.'
          : 'No se ha podido empezar a editar el texto.',
      // Builds the sentence in two steps, an opening and then a reason or an instruction. With a
      // new text box and "deselected" it gives "No se ha podido empezar a escribir en el cuadro de
      // texto nuevo porque el objeto ya no está seleccionado."
      refused: (newTextBox, why) => {
        // There is no final stop here because both endings below add to it: one puts a stop and a
        // second sentence, the other goes on with "porque".
        const start = newTextBox
          ? 'No se ha podido empezar a escribir en el cuadro de texto nuevo'
          : 'No se ha podido empezar a editar el texto';
        // A chart gets advice rather than a cause, so it has to leave before the lookup. Otherwise
        // it would fall through to the fallback and claim that the object is no longer available.
        if (why === 'chart') return `${start}. Cambia los datos de la gráfica en el inspector.`;
        // The reasons are clauses in lower case because they follow "porque". A `why` that the
        // table doesn't list gets the fallback after `??`, so a new reason still makes a complete
        // sentence, if a less exact one.
        const reason =
          ownEntry(
            { 'presentation-changed': 'la presentación ha cambiado', deselected: 'el objeto ya no está seleccionado' },
            why,
          ) ?? 'el objeto ya no está disponible';
        // The one full stop for this path is added here, so the reasons in the table must not end
        // in one.
        return `${start} porque ${reason}.`;
      },
    },
  },
  fields: { names: FIELD_NAMES, info: 'Se actualiza con la presentación.' },
  keptMarkdown: {
    title: 'Markdown conservado tal cual',
    info: 'VelMora no admite este Markdown. Se muestra como está escrito.',
    link: {
      title: 'Enlace conservado tal cual',
      info: 'El enlace y su dirección están en lugares distintos del texto. La diapositiva muestra solo el enlace.',
    },
    comment: { title: 'Comentario de Markdown', info: 'Una nota en el texto que solo se muestra mientras editas.' },
  },
  output: {
    exportingPdf: 'Exportando PDF…',
    exportingPngs: 'Exportando PNG…',
    exportingPowerPoint: 'Exportando PowerPoint…',
    progress: 'Progreso de la exportación',
    cancelInfo: 'Detener la exportación sin guardar.',
  },
});
