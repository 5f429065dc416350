/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';

/**
 * Holds the Spanish interface text for notices, field names, Markdown that is kept as written, and
 * export progress. noticesText returns one object with those four sections, in which plain strings
 * stand for fixed text and functions for text that depends on a count, a name or a reason.
 * FIELD_NAMES is kept outside it and exported, so the same names can be used without building the
 * whole section.
 */
export const FIELD_NAMES = {
  'slide-number': 'Número de diapositiva',
  'slide-count': 'Total de diapositivas',
  'section-number': 'Número de sección',
  'section-name': 'Nombre de la sección',
  date: 'Fecha',
  footer: 'Pie',
};

/**
 * Each call builds a new object, but its fields.names is the shared FIELD_NAMES constant, so a
 * change made to that object would show up in every result.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = () => ({
  notices: {
    dismiss: { label: 'Cerrar aviso', info: 'Cerrar.' },
    allSaved: 'Todos los cambios están guardados.',
    // The reason must arrive as a complete sentence with its own full stop, because it follows a
    // finished sentence and nothing is added after it.
    saveFailed: (reason) => `No se pudo guardar la presentación. ${reason}`,
    videoFrameUnread: 'No se pudo leer el primer fotograma del video',
    webVideoLost: {
      slide: 'No se pudo insertar el video. La diapositiva ya no está en la presentación.',
      video: 'No se pudo reemplazar el video. Ya no está en la presentación.',
      locked: 'El video está bloqueado. Desbloquéalo para reemplazarlo.',
    },
    // The flag tells whether an existing video was being replaced or a new one inserted; both
    // outcomes suggest trying again.
    webVideoNotSaved: (replacing) =>
      replacing
        ? 'No se pudo reemplazar el video. Vuelve a intentarlo.'
        : 'No se pudo insertar el video. Vuelve a intentarlo.',
    chartAnimated: 'Quita la animación de la gráfica antes de convertirla en objetos.',
    // The object's name opens the sentence and is inserted unchanged, so the caller supplies it in
    // a form that can stand there.
    videoUnplayable: (object) => `${object} se reproduce sin imagen. Usa un MP4 H.264 en su lugar.`,
    pictureFileMissing: (object) => `Falta la imagen de ${object}. Selecciónalo y luego elige “Renderizar”.`,
    // These three name two or more objects; a single one has a sentence of its own.
    picturesFileMissing: (names) =>
      `Faltan las imágenes de ${objectNameList(names, listingWords)}. Selecciónalos y luego elige “Renderizar”.`,
    // The names are the subject here, so the verb "tienen" and the pronoun in "Selecciónalos" are
    // fixed in the plural. One name would break the agreement.
    picturesOutOfDate: (names) =>
      `${objectNameList(names, listingWords)} tienen imágenes desactualizadas. Selecciónalos y luego elige “Renderizar”.`,
    picturesNotRendered: (names) =>
      `${objectNameList(names, listingWords)} aún no tienen imagen. Selecciónalos y luego elige “Renderizar”.`,
    // One file is named and otherFiles words the remainder. The plural "Faltan" counts on there
    // being at least one other file.
    filesMissing: (file, others) => `Faltan “${file}” y ${otherFiles(others)}.`,
    // One slide gets a sentence without a figure, since the article already says it. Any other
    // count takes the plural, zero included, so this is meant to be called only when there is
    // something to report.
    slidesUnreadable: (count) =>
      count === 1
        ? 'Hay una diapositiva que no se puede leer. Se conserva en el archivo, pero no se muestra. Para ver por qué, elige “Presentación” en el inspector.'
        : `Hay ${groupedNumber(count)} diapositivas que no se pueden leer. Se conservan en el archivo, pero no se muestran. Para ver por qué, elige “Presentación” en el inspector.`,
    // Joins notices that are already complete sentences, adding only the space between them. An
    // empty array gives an empty string.
    sentences: (sentences) => sentences.join(' '),
    flipAnimated: 'Quita la animación que mueve, gira o cambia la forma de estos objetos antes de voltearlos.',
    flipLocked: 'Desbloquea los objetos del grupo antes de voltearlo.',
    slideOrThemeChanged: 'La diapositiva o la plantilla cambiaron. Vuelve a intentarlo.',
    lockedCut: 'Los objetos bloqueados no se pueden cortar. Desbloquéalos primero.',
    slideSizeQuestionStale: 'La presentación cambió mientras la pregunta estaba abierta. Elige el tamaño de nuevo.',
    textNotMeasured: 'No se pudo ajustar el cuadro a su texto.',
    textFontLoading:
      'VelMora todavía está cargando los tipos de letra de la plantilla. Vuelve a intentarlo en un momento.',
    columnsKeepWidth: 'No se pudo ajustar el ancho del cuadro a su texto porque el texto está en columnas.',
    copyAnimationSelection: 'Selecciona un objeto animado para copiar su animación.',
    copyAnimationFirst: 'Copia primero una animación.',
    // The figure is quoted exactly as it arrives and not regrouped, because the advice speaks of a
    // sign inside it that the user has to recognize.
    mayBeThousands: (figure) =>
      `“${figure}” se pegó como un número con decimales. Si son miles, escríbelo sin ese signo.`,
    fileReplaced: 'Se reemplazó el archivo que estaba ahí.',
    // The singular speaks of "Este objeto" and gives no number, while the plural starts with the
    // grouped count.
    objectsLocked: (count) =>
      count === 1
        ? 'Este objeto está bloqueado y no se puede cambiar.'
        : `${groupedNumber(count)} objetos están bloqueados y no se pueden cambiar.`,
    slidesSkipped: (count) =>
      count === 1
        ? 'Esta diapositiva se omite al presentar y exportar.'
        : `${groupedNumber(count)} diapositivas se omiten al presentar y exportar.`,
    picturesNotPasted: 'Las imágenes que había entre estas palabras no se pegaron. Copia una imagen sola para pegarla.',
    // The two flags are independent, which makes four sentences: style and color, style alone,
    // color alone, or neither.
    defaultTextStyle: (hasStyle, hasColor) => {
      if (hasStyle)
        return hasColor
          ? 'Los cuadros de texto nuevos usan el estilo de texto y el color del cuadro de texto seleccionado.'
          : 'Los cuadros de texto nuevos usan el estilo de texto del cuadro de texto seleccionado.';
      // Reached only without a text style. The color still matters here: it is either taken from
      // the selected text box or left at the default, and the sentence says which.
      return hasColor
        ? 'Los cuadros de texto nuevos no usan ningún estilo de texto, pero sí el color del cuadro de texto seleccionado.'
        : 'Los cuadros de texto nuevos no usan ningún estilo de texto y tienen el color predeterminado.';
    },
    tableTrackUnavailable: 'No se pudo cambiar esa fila o columna porque ya no está en la tabla.',
    outlineTextGone:
      'El texto que estabas editando ya no está en la presentación. Los últimos cambios que le hiciste no se aplicaron.',
    copyStyleSelection: 'Selecciona un objeto para copiar su estilo.',
    copyStyleFirst: 'Copia primero un estilo.',
    fileNotInMedia: 'El archivo de este objeto no está en la lista Multimedia.',
    gestureGeometryChanged: 'El objeto cambió mientras lo arrastrabas. Vuelve a intentarlo.',
    selectionGeometryChanged:
      'No se pudo hacer el cambio porque el objeto seleccionado cambió antes. Vuelve a intentarlo.',
    slideGeometryChanged: 'No se pudo hacer el cambio porque la diapositiva cambió antes. Vuelve a intentarlo.',
    chooseEffectFirst: 'Elige primero un efecto de entrada, énfasis o salida.',
    commandStale: 'La presentación cambió antes de que terminara el comando. Vuelve a intentarlo.',
    mediaNotCopied: 'No se pudo copiar un archivo multimedia de la otra presentación',
    webVideoPastedWithoutPoster:
      'No se pudo copiar el póster de un video web. Ese video muestra su imagen de previsualización de YouTube o Vimeo, o un ícono de reproducción si esa imagen no se puede cargar.',
    // The command's label is passed in, so the notice repeats whatever wording the caller uses for
    // it.
    slidesIntoTheme: (command) =>
      `No se pueden pegar diapositivas en la plantilla. Para crear una disposición a partir de una diapositiva, vuelve a ella y elige “${command}”.`,
    layoutStale: 'La presentación cambió mientras se guardaba la disposición. Vuelve a intentarlo.',
    layoutSaved: (layout) => `Se guardó la disposición “${layout}”.`,
    // A separate entry from layoutSaved, so the caller has to know whether animation was left
    // behind and choose between the two.
    layoutSavedWithoutAnimation: (layout) => `Se guardó la disposición “${layout}” sin la animación de la diapositiva.`,
    textEdit: {
      failed: (newTextBox) =>
        newTextBox
          ? 'No se pudo empezar a escribir en el nuevo cuadro de texto.'
          : 'No se pudo empezar a editar el texto.',
      // Explains why typing could not begin, in contrast to the entry above, which has no cause to
      // give. The flag decides what was attempted and why decides the ending.
      refused: (newTextBox, why) => {
        // Left without a full stop because the endings differ: one closes the sentence at once,
        // the other continues it with "porque".
        const start = newTextBox
          ? 'No se pudo empezar a escribir en el nuevo cuadro de texto'
          : 'No se pudo empezar a editar el texto';
        // A chart must be handled before the lookup. It has no entry there, so it would otherwise
        // be reported as an object that is no longer available, and the pointer to the inspector
        // would be lost.
        if (why === 'chart') return `${start}. Cambia los datos de la gráfica en el inspector.`;
        // Only two causes have words of their own. When the lookup finds nothing for why, the
        // fallback after ?? says the object is no longer available, so a new cause still yields a
        // full sentence, though perhaps not a fitting one.
        const reason =
          ownEntry(
            { 'presentation-changed': 'la presentación cambió', deselected: 'el objeto ya no está seleccionado' },
            why,
          ) ?? 'el objeto ya no está disponible';
        // The reasons are clauses in lower case without a full stop, since they follow "porque"
        // and the stop is added here. A deselected object in a new text box ends with "porque el
        // objeto ya no está seleccionado."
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
