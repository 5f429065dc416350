/** Exports: what stops them, and what PowerPoint shows differently. */
import type { Section } from '../english.ts';
import { slideNumber, groupedNumber, slideNumberWords, counted } from './phrases.ts';

/**
 * The call returns three sections: messages about exporting in general, failures of movie export,
 * and differences in PowerPoint. Most pptx entries are fixed sentences, while entries that depend
 * on a file, a slide or a range are functions. Slides reach them in different forms: as a list for
 * slideNumberWords, as one value for slideNumber, or as the two ends of a range for groupedNumber.
 * The questions asked before an export come in groups, where a question is followed by the
 * sentence that gives the details.
 */
export const exportsText: Section<'export' | 'movie' | 'pptx'> = () => ({
  export: {
    // The curly quotes are part of the template, so the file name must come without quotes of its
    // own.
    done: (name) => `Se ha exportado “${name}”.`,
    showInFolder: { label: 'Mostrar en la carpeta', info: 'Mostrar el archivo exportado en su carpeta.' },
    nothingToExport: 'No hay ninguna diapositiva que exportar. Añade una diapositiva o deja de omitir alguna.',
    // A range with equal ends is one slide and takes the singular sentence, which avoids “de la 12
    // a la 12”. With 12 and 15 it reads “No hay diapositivas de la 12 a la 15.” The ends are
    // printed in the order given, so first should be the smaller.
    noSlide: (first, last) =>
      first === last
        ? `No hay ninguna diapositiva ${groupedNumber(first)}.`
        : `No hay diapositivas de la ${groupedNumber(first)} a la ${groupedNumber(last)}.`,
    // Uses the same equality test as noSlide, but here the slides exist and are skipped, so the
    // advice is to stop skipping or to choose others. The singular says “Deja de omitirla”, and
    // the plural asks for just some of them, since one slide is enough to export.
    allSkipped: (first, last) =>
      first === last
        ? `La diapositiva ${groupedNumber(first)} está omitida. Deja de omitirla o exporta otra diapositiva.`
        : `Todas las diapositivas de la ${groupedNumber(first)} a la ${groupedNumber(last)} están omitidas. Deja de omitir alguna o exporta otras diapositivas.`,
    // Puts a slide in front of a complete sentence. The sentence keeps its own capital and full
    // stop, because nothing is added after it. The slide is printed as received, without
    // slideNumber or groupedNumber.
    onSlide: (slide, sentence) => `Diapositiva ${slide}: ${sentence}`,
    names: {
      pdf: 'La exportación a PDF',
      png: 'La exportación a PNG',
      powerPoint: 'La exportación a PowerPoint',
      movie: 'La exportación del vídeo',
    },
    // The name opens the sentence, so it needs a capital and an article, as the entries of names
    // above have. With the PDF entry it reads “La exportación a PDF se ha detenido al dibujar una
    // diapositiva.”
    rendererStopped: (name) => `${name} se ha detenido al dibujar una diapositiva. Inténtalo de nuevo.`,
    driveFull: 'No se han podido exportar las diapositivas porque la unidad está llena. Libera espacio.',
    tooLarge: 'El archivo ocuparía 4 GB o más. Usa vídeos más pequeños y exporta de nuevo.',
    notSymbolicLink: 'Elige una ubicación de exportación que no sea un enlace simbólico.',
    newFolderName: 'Elige un nombre de carpeta nuevo para las diapositivas exportadas.',
    windowClosed: 'La ventana de la presentación está cerrada. Abre la presentación y exporta de nuevo.',
    incomplete: {
      question: '¿Exportar sin algunos objetos?',
      publishQuestion: '¿Publicar sin algunos objetos?',
      slidesQuestion: '¿Exportar sin algunas diapositivas?',
      publishSlidesQuestion: '¿Publicar sin algunas diapositivas?',
      // The slides are passed as a list, and slideNumberWords turns them into the phrase after
      // “En”. The export and publish questions above share this one detail text, so it must not
      // mention either action.
      onSlides: (slides) =>
        `En ${slideNumberWords(slides)} hay objetos que no se pueden leer y que faltarán. Selecciona la diapositiva para ver por qué.`,
      // Stronger than onSlides: nothing on these slides can be shown, so the question beside it
      // speaks of missing slides instead of missing objects.
      undrawable: (slides) =>
        `En ${slideNumberWords(slides)} no se puede mostrar nada. Selecciona la diapositiva para ver por qué.`,
      misreadQuestion: '¿Exportar con números mal leídos?',
      publishMisreadQuestion: '¿Publicar con números mal leídos?',
      // Covers both numbers shown wrongly and numbers not shown, so one message serves for either
      // kind of chart problem.
      misread: (slides) =>
        `En ${slideNumberWords(slides)} hay gráficas que muestran mal algunos números o no los muestran. Selecciona la diapositiva para ver por qué.`,
      valuesQuestion: '¿Exportar sin algunos valores?',
      publishValuesQuestion: '¿Publicar sin algunos valores?',
      // Here the values were read but have no room in the chart. That is why the text, unlike
      // misread, doesn’t send the user to the slide to find out the reason.
      values: (slides) => `En ${slideNumberWords(slides)} hay gráficas sin espacio para algunos de sus valores.`,
      coveredQuestion: '¿Exportar con texto tapado?',
      publishCoveredQuestion: '¿Publicar con texto tapado?',
      // Like values, this describes a layout problem and ends without advice. Its two questions
      // differ only in exporting or publishing.
      covered: (slides) => `En ${slideNumberWords(slides)} hay tablas con demasiadas filas que tapan otro texto.`,
      confirm: 'Exportar',
    },
    clipped: {
      question: '¿Exportar con texto oculto en parte?',
      uncheckedQuestion: '¿Exportar sin comprobar el texto?',
      unchecked: 'VelMora no ha podido comprobar si hay texto oculto en parte.',
      // Returns the text unchanged, so whatever is passed must already be a finished Spanish
      // sentence.
      detail: (text) => text,
      // One sentence covers three causes: the slide edge, a table cell edge, and a word or number
      // in a table broken in two. It doesn’t say which cause applies to which slide.
      onSlides: (slides) =>
        `En ${slideNumberWords(slides)}, el borde de la diapositiva o de una celda de tabla oculta parte del texto, o una palabra o un número de una tabla se parte en dos.`,
      confirm: 'Exportar',
    },
    accessibility: {
      question: '¿Exportar con problemas de accesibilidad?',
      // The list of slides comes at the end of this sentence, so the full stop follows it directly
      // and the phrase must not bring one.
      noDescription: (slides) =>
        `Hay imágenes, vídeos, iconos, gráficas o modelos 3D sin texto alternativo en ${slideNumberWords(slides)}.`,
      // Can be shown together with noDescription, so each of the two is a complete sentence that
      // doesn’t depend on the other.
      hardToRead: (slides) => `En ${slideNumberWords(slides)} hay texto difícil de leer sobre su fondo.`,
      // Joins the sentences with single spaces and adds no punctuation, so each must end with its
      // own full stop, as noDescription and hardToRead do. One sentence comes back unchanged, and
      // an empty list gives an empty text.
      detail: (sentences) => sentences.join(' '),
      confirm: 'Exportar',
      review: 'Comprobar accesibilidad',
    },
  },
  movie: {
    busy: 'VelMora ya está exportando un vídeo en esta ventana. Inténtalo de nuevo cuando termine esa exportación.',
    encoderMissing: 'Falta el codificador de vídeo de VelMora. Vuelve a instalar VelMora.',
    encodingFailed: 'VelMora no ha podido terminar el vídeo. Inténtalo de nuevo.',
    sizeUnsupported: 'No se puede crear un vídeo con este tamaño de diapositiva. Elige otro tamaño de diapositiva.',
    // Takes the longest length allowed, in seconds, not the length of the rejected movie, and
    // words it in hours and minutes.
    tooLong: (seconds) => {
      // Rounding down drops leftover seconds, so the limit stated is not longer than the real one.
      // For example, 5430 seconds are 90.5 minutes and become 90.
      const minutes = Math.floor(seconds / 60);
      // Splits the whole minutes into hours and a remainder: 90 gives 1 hour and 30 minutes. Each
      // number is passed with its singular and plural noun, so “1 hora” and “2 horas” can both be
      // right. Both parts are stated even when one is zero, as with 7200 seconds, which give 2 and
      // 0.
      const longest = `${counted(Math.floor(minutes / 60), 'hora', 'horas')} y ${counted(minutes % 60, 'minuto', 'minutos')}`;
      return `Un vídeo no puede durar más de ${longest}. Acorta los retardos o exporta menos diapositivas.`;
    },
    // Identifies the file by name, since the remedy is to replace that file. The name comes bare
    // because the quotes are in the template.
    durationUnreadable: (name) =>
      `VelMora no puede leer la duración de “${name}”. Reemplaza el archivo e inténtalo de nuevo.`,
    // Concerns the sound of a named file. recordingUndecodable below covers an audio file without
    // naming it, so it is a fixed string.
    soundUndecodable: (name) =>
      `VelMora no puede leer el audio de “${name}” para el vídeo. Reemplaza el archivo y exporta de nuevo.`,
    // Points to the slide instead of a file name, and slideNumber turns the argument into the
    // number shown. With several videos on a slide, the message doesn’t tell which one failed.
    videoUndecodable: (slide) =>
      `VelMora no puede leer un vídeo de la diapositiva ${slideNumber(slide)} para la exportación. Reemplaza el vídeo y exporta de nuevo.`,
    // Same slide argument as videoUndecodable, but worded for an animated GIF, so the caller has
    // to tell the two kinds apart.
    gifUndecodable: (slide) =>
      `VelMora no puede leer un GIF animado de la diapositiva ${slideNumber(slide)} para el vídeo. Reemplaza el GIF y exporta de nuevo.`,
    recordingUndecodable:
      'VelMora no puede leer un archivo de audio de esta presentación para el vídeo. Reemplaza el archivo y exporta de nuevo.',
    soundFailed: 'VelMora no ha podido añadir el audio al vídeo. Inténtalo de nuevo.',
  },
  pptx: {
    textPath: 'PowerPoint muestra el texto recto en su cuadro, sin su trazado.',
    pathTrim: 'PowerPoint muestra el trazado entero, no solo su tramo.',
    chartShapes: 'PowerPoint muestra la gráfica como figuras. Sus números no se pueden cambiar allí.',
    tableRotation: 'PowerPoint no puede girar una tabla. La tabla se exporta recta.',
    tableTextEffects: 'PowerPoint muestra el texto de la tabla sin su sombra.',
    steps: 'PowerPoint no puede reproducir esta animación. El objeto se muestra como está después del último paso.',
    nearest: {
      blur: 'PowerPoint reproduce “Enfoque” y “Desenfoque” como fundidos.',
      draw: 'PowerPoint reproduce “Dibujo” como un barrido.',
      grow: 'PowerPoint reproduce “Crecimiento” como un barrido.',
      bounce: 'PowerPoint reproduce “Rebote” como un trazado del movimiento de ida y vuelta hacia arriba.',
      pulse: 'PowerPoint reproduce “Pulso” con su efecto de aumentar y reducir.',
      look: 'PowerPoint reproduce algunas entradas y salidas por párrafos, palabras o caracteres sin su rotación, desenfoque, escala o barrido.',
      wipe: 'PowerPoint reproduce “Barrido” como el barrido horizontal o vertical más parecido, con un borde duro.',
      simpler: 'PowerPoint reproduce esta animación de forma más sencilla.',
    },
    transitions: 'El archivo de PowerPoint no tiene transiciones entre diapositivas.',
    repeatCut: 'PowerPoint reproduce algunos vídeos y audios menos veces que la diapositiva, o no los reproduce.',
    backgroundGrayscale: 'PowerPoint muestra la imagen de fondo a todo color.',
    backgroundShadowSpread: 'PowerPoint muestra la imagen de fondo con una sombra más suave.',
    backgroundUnavailable: 'La imagen de fondo no disponible no está en el archivo.',
    effectPicture:
      'PowerPoint no puede mostrar la máscara, el barrido o el desenfoque del objeto. El objeto se exporta como imagen.',
    groupMask: 'PowerPoint no tiene máscaras que recorten otros objetos. El objeto se exporta entero.',
    objectBlur: 'PowerPoint no tiene desenfoque de objetos. El objeto se exporta nítido.',
    groupOpacity:
      'PowerPoint aplica la opacidad de un grupo a cada uno de sus objetos por separado. Donde se superponen, se transparentan.',
    fadedWords:
      'PowerPoint aplica la opacidad al relleno y a las palabras por separado. El relleno se transparenta a través de las letras.',
    groupBlur: 'PowerPoint no tiene desenfoque de grupos. El grupo se exporta nítido.',
    groupTilt: 'PowerPoint no tiene inclinación de grupos. El grupo se exporta plano.',
    stretchedText: 'PowerPoint no tiene texto estirado. El objeto se exporta como imagen.',
    largeType: 'PowerPoint no tiene un tamaño de letra tan grande. El objeto se exporta como imagen.',
    textInFlight:
      'Una entrada o una salida deja las palabras a medio camino. El objeto se exporta como imagen, o no se exporta si no se ve nada de él.',
    objects3d: 'PowerPoint muestra los objetos 3D como una imagen y reproduce su animación como vídeos.',
    movieBehind3d:
      'PowerPoint muestra el vídeo como una imagen fija cuando se mueven los objetos 3D que tiene delante.',
    wipe: 'PowerPoint no tiene máscara de barrido. El objeto parcialmente barrido se exporta entero.',
    blend: 'PowerPoint no tiene modos de fusión. El objeto se exporta como imagen junto con lo que hay detrás.',
    blendCovers: 'PowerPoint no tiene modos de fusión. El objeto tapa lo que hay detrás.',
    svgPreview: 'El archivo tiene el SVG y una vista previa PNG de menor resolución.',
    // The format is the first word of the sentence and is inserted unchanged, so it must arrive as
    // it should be read, such as “WebP”.
    bitmapConverted: (format) => `${format} se convierte en PNG a resolución completa.`,
    lineTrim: 'PowerPoint muestra la línea entera, no solo su tramo.',
    audioUnavailable: 'El audio no disponible no está en el archivo.',
    modelUnavailable: 'El modelo 3D no disponible no está en el archivo.',
    audioFormat:
      'PowerPoint no puede reproducir este formato de audio en algunos ordenadores. Usa audio AAC en un archivo M4A.',
    webVideo: 'El vídeo web se exporta como un enlace al vídeo.',
    videoFormat: 'PowerPoint no puede reproducir este formato de vídeo en algunos ordenadores. Usa un MP4 H.264.',
    videoPoster: 'PowerPoint muestra un botón de reproducción hasta que se reproduce el vídeo.',
    videoShadow: 'PowerPoint muestra el vídeo sin su sombra.',
    shadowSpread: 'PowerPoint muestra el objeto con una sombra más suave.',
    videoFade: 'PowerPoint reproduce el vídeo sin los fundidos de su audio.',
    // Any kind other than 'audio' gets the video sentence. The stated volume is the highest found
    // before the first step or in any step: with 40 before it and 70 and 20 in later steps, the
    // text describes playback at 70.
    volume: (kind) =>
      kind === 'audio'
        ? 'PowerPoint reproduce el audio sin los cambios de volumen de los pasos. Usa el volumen más alto que tiene el audio antes del primer paso o en cualquier paso.'
        : 'PowerPoint reproduce el vídeo sin los cambios de volumen de los pasos. Usa el volumen más alto que tiene el vídeo antes del primer paso o en cualquier paso.',
    // Here the test is for 'image', and any other kind is worded as a video. Both are described as
    // an empty frame; a video exported as its poster has its own entry, unavailableVideoPoster.
    unavailableMedia: (kind) =>
      kind === 'image'
        ? 'La imagen no disponible se exporta como un marco vacío.'
        : 'El vídeo no disponible se exporta como un marco vacío.',
    unavailableVideoPoster: 'El vídeo no disponible se exporta como su portada.',
    partialGrayscale: 'PowerPoint muestra el objeto a todo color.',
    imageAdjustments:
      'PowerPoint muestra la imagen sin sus opciones de exposición, contraste, saturación y temperatura.',
    recoloredSvg: 'PowerPoint muestra el dibujo SVG como una imagen de su color. Deja de ser un vector.',
    inkedDiagram:
      'PowerPoint muestra el diagrama como una imagen con los colores del tema y los que define su código. Deja de ser un vector.',
    horizontalRule: 'PowerPoint muestra una línea horizontal del texto como una línea de caracteres.',
    blockQuote: 'PowerPoint muestra la cita sin su línea ni su sangría.',
    notes: 'PowerPoint muestra las notas del presentador como texto sin formato.',
    notesIncluded: 'El archivo contiene las notas del presentador. Quien lo abra puede leerlas.',
    unshownObjects:
      'El archivo contiene los objetos ocultos o situados junto a la diapositiva. Quien lo abra puede verlos.',
    wholeImage: 'El archivo contiene la imagen completa, también lo que oculta el recorte. Quien lo abra puede verlo.',
  },
});
