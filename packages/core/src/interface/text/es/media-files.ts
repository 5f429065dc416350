/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, ownSentence, detailInSentence } from '../phrases.ts';
import {
  counted,
  pluralWord,
  mediaFolderWords,
  slideNumberWords,
  quotedList,
  list,
  letterWords,
  groupedNumber,
  quote,
} from './phrases.ts';
import { renameWords } from './platform-words.ts';

/**
 * Builds the Spanish messages for the media library, web videos, model import, pictures rendered
 * from code and the velc command. The factory reads the platform's words when it runs, for the
 * trash, the computer and the rename step, so a different platform needs a new call. Messages that
 * depend on names, counts or lists are functions, and they lean on the shared phrase helpers for
 * agreement, quoting and joining. Some entries are bare clauses without a full stop, others are
 * complete sentences with advice, so check the ending before combining them. The picture messages
 * come in two sets, a full one and a shorter one under preview.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => ({
  mediaFiles: {
    // Says where files are in use, as subject, verb and places. With folder null, files 2, slides
    // 3 and soundtrack true, the subject is the count of two files, the verb is “usan”, and the
    // places are three slides and the soundtrack. At least one place must apply, because otherwise
    // the sentence has nothing after the verb. The count of versions may be left out and then
    // counts as 0.
    inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
      // Each condition spreads in one phrase or an empty array, so a place that doesn't apply
      // leaves no gap for list to join around. Each phrase carries its own “en”, which lets them
      // stand in any combination.
      const where = list([
        ...(slides > 0 ? [`en ${counted(slides, 'diapositiva', 'diapositivas')}`] : []),
        ...(soundtrack ? ['en la banda sonora'] : []),
        ...(versions > 0 ? [`en ${counted(versions, 'versión guardada', 'versiones guardadas')}`] : []),
      ]);
      // The verb agrees with the number of files, not with the number of places: one file on three
      // slides takes “usa”, and two files on a single slide take “usan”.
      const verb = pluralWord(files, 'usa', 'usan');
      // A folder takes precedence over a file name, so even a folder with one used file is
      // described by count and the file itself is not named. The check is against null alone,
      // which means null is the value that says no folder is involved.
      if (folder !== null) return `${counted(files, 'archivo', 'archivos')} de ${folder} se ${verb} ${where}.`;
      // A single file is named instead of counted, so file matters just when files is 1 and folder
      // is null. It opens the sentence exactly as passed, without added quotation marks.
      return `${files === 1 ? file : counted(files, 'archivo', 'archivos')} se ${verb} ${where}.`;
    },
    placeholdersDetail: `“Dejar marcos vacíos” convierte cada imagen y vídeo en un marco vacío. “Quitar de las diapositivas” elimina esas imágenes y vídeos. Los archivos eliminados van a ${words.trash} al cerrar la presentación. Hasta entonces, puedes recuperarlos con Deshacer.`,
    // The count changes the opening sentence alone, where both verbs must agree: 1 gives “Se quita
    // … se usa”, and any other number gives the plural. The rest about the trash and Deshacer
    // repeats the promise made in placeholdersDetail, so the two should change together.
    usesRemovedDetail: (count) =>
      `${count === 1 ? 'Se quita de todos los sitios en que se usa' : 'Se quitan de todos los sitios en que se usan'}. Los archivos eliminados van a ${words.trash} al cerrar la presentación. Hasta entonces, puedes recuperarlos con Deshacer.`,
    leavePlaceholders: 'Dejar marcos vacíos',
    removeFromSlides: 'Quitar de las diapositivas',
    delete: 'Eliminar',
    cleanUpKeptByVersions:
      'No hay nada que limpiar. Las versiones guardadas usan todos los archivos que la presentación no usa.',
    cleanUpUnreadable:
      'VelMora no puede limpiar los archivos multimedia mientras haya una versión guardada que no se pueda leer. El historial de versiones muestra cuál es.',
    unusedKeptByVersions: 'No se ha eliminado nada. Se conservan los archivos que usa alguna versión guardada.',
    unusedVersionsUnreadable:
      'No se ha eliminado nada. Hay una versión guardada que no se puede leer. El historial de versiones muestra cuál es.',
    // The amount is inserted as it comes. Dividing, rounding and choosing the decimal sign are up
    // to the caller, as is the choice between this unit and megabytes.
    kilobytes: (amount) => `${amount} KB`,
    megabytes: (amount) => `${amount} MB`,
    // A clause without a full stop, for the caller to finish or place. The fallback in stepRetired
    // repeats this wording with a lowercase opening, so a change here belongs there too.
    existsIn: (name, folder) => `El nombre “${name}” ya está en uso en ${mediaFolderWords(folder)}`,
    exists: (name) => `${valueInSentence(name)} ya existe`,
    notAFolder: (name) => `${valueInSentence(name)} ya no es una carpeta de la carpeta multimedia`,
    // The feminine “sí misma” agrees with a folder, the one kind of item that could be moved
    // inside itself, so this text doesn't suit a file.
    intoItself: (name) => `${valueInSentence(name)} no puede moverse dentro de sí misma`,
    untitledFolder: 'carpeta sin título',
    tooMany: 'Son demasiados archivos a la vez. Añádelos en grupos más pequeños.',
    notMade: (name) => `No se ha podido crear ${valueInSentence(name)}`,
    mediaFolderMissing: 'La carpeta multimedia de la presentación no está o es un enlace a otro lugar',
    // Concerns an entry that leads out of the media folder, unlike gone, where the entry is no
    // longer in the folder at all. Both are clauses with no closing stop.
    wouldLeave: (name) => `${valueInSentence(name)} apunta fuera de la carpeta multimedia de la presentación`,
    gone: (name) => `${valueInSentence(name)} ya no está en la carpeta multimedia de la presentación`,
    // “Abierto” and “Ciérralo” are masculine to agree with a file. A folder has its own message
    // below because Spanish needs the feminine there. Both are complete sentences with advice, so
    // nothing should be added after them as if they were clauses.
    openElsewhere: (name) =>
      `${valueInSentence(name)} está abierto en otra aplicación. Ciérralo ahí e inténtalo de nuevo.`,
    folderOpenElsewhere: (folder) =>
      `La carpeta “${folder}” está abierta en otra aplicación. Ciérrala ahí e inténtalo de nuevo.`,
    // The name appears twice because the presentation and the folder to be taken out are the same
    // item. Compare holdsPresentation, where the presentation lies deeper inside the folder being
    // changed.
    ownPresentation: (name) =>
      `VelMora no puede cambiar “${name}” porque es otra presentación. Saca la carpeta “${name}” de la carpeta de esta presentación y ábrela después.`,
    // The order of the arguments matters: folder is the one the user tried to move or rename, and
    // presentation is the one found inside it. With “Clips” and “Demo”, the advice is to take
    // “Demo” out of “Clips”; swapped, it would ask for the reverse.
    holdsPresentation: (folder, presentation) =>
      `VelMora no puede mover “${folder}” ni cambiarle el nombre mientras la presentación “${presentation}” esté dentro. Saca la carpeta “${presentation}” de “${folder}”.`,
    steps: {
      rename: renameWords(words),
      move: 'Mover',
      delete: 'Eliminar',
      newFolder: 'Nueva carpeta',
      copy: 'Copiar',
    },
    // Explains why a step of the file history can no longer be undone or redone. For 'undo' and
    // 'gone' the result says that the step can't be undone because the named item has disappeared,
    // then adds that the earlier steps still can. What name holds depends on the cause: an item's
    // name in most cases, but a whole message when the cause is 'failed'.
    stepRetired: (direction, cause, name, folder = null) => {
      // Any direction other than 'undo' is worded as a redo. The text has no full stop because it
      // is either closed at once or continued with “porque”.
      const start = direction === 'undo' ? 'Este paso ya no se puede deshacer' : 'Este paso ya no se puede rehacer';
      // Undo alone gets this reassurance, and redo gets an empty string. The leading space is part
      // of the text, since both returns append it straight after a full stop.
      const tail = direction === 'undo' ? ' Los pasos anteriores sí.' : '';
      // Here name is the failure's own message, so it comes first as a separate sentence and the
      // retired step follows. Returning early keeps that message from being treated as a file name
      // in the reasons below.
      if (cause === 'failed') return `${ownSentence(name)} ${start}.${tail}`;
      // Picks the reason by cause, and whatever the table doesn't hold falls through ?? to the
      // text about a name already in use. That fallback is the one place where folder is read. A
      // newly added cause would also be reported as a name clash until it gets its own entry here.
      const why =
        ownEntry(
          {
            changed: `${valueInSentence(name)} ha cambiado fuera de VelMora`,
            gone: `${valueInSentence(name)} ha desaparecido`,
            'not-empty': `${valueInSentence(name)} ha dejado de estar vacía`,
          },
          cause,
        ) ?? `el nombre “${name}” ya está en uso en ${mediaFolderWords(folder)}`;
      // The reason must be a clause with no capital of its own and no full stop, because it stands
      // between “porque” and the stop added here.
      return `${start} porque ${why}.${tail}`;
    },
  },
  videoImport: {
    enterUrl: 'Escribe una URL de YouTube o Vimeo que empiece por https://.',
    enterSupportedUrl: 'Escribe una URL de YouTube o Vimeo compatible.',
    infoUnreadable: 'VelMora no ha podido leer el título ni la imagen de vista previa del vídeo.',
    notAVideo: 'Esta URL no lleva a un vídeo.',
    notLoaded: 'VelMora no ha podido cargar el vídeo. Comprueba la URL y tu conexión a internet.',
    frameTitle: 'Vídeo web',
    playbackUnavailable: `VelMora no puede reproducir vídeos web en ${words.thisComputer}. Cada vídeo web mostrará su imagen de vista previa, o un icono de reproducción si no tiene ninguna.`,
    // Each argument is a list of slide numbers, and each list that isn't empty yields one
    // paragraph. An empty list leaves false in the array, which filter(Boolean) removes before the
    // join, so no blank paragraphs appear. With partial [2], autoplay [] and covering [5], the
    // result is two paragraphs with an empty line between them; with three empty lists it is an
    // empty string. Note that covering is the third argument but the second paragraph, so pass the
    // lists by the signature and not by the order of the output.
    limitations: (partial, autoplay, covering) =>
      [
        partial.length > 0 &&
          `En ${slideNumberWords(partial)}, un vídeo web solo se reproduce mientras está entero dentro de la diapositiva y mide al menos 200 × 200 píxeles en la pantalla de la presentación. Si no, muestra su imagen de vista previa, o un icono de reproducción si no tiene ninguna.`,
        covering.length > 0 &&
          `En ${slideNumberWords(covering)}, un vídeo web tapa los objetos que tiene delante mientras se reproduce.`,
        autoplay.length > 0 &&
          `En ${slideNumberWords(autoplay)}, solo el primer vídeo de YouTube puede empezar por sí solo. Haz clic en el botón de reproducción para iniciar los demás.`,
      ]
        .filter(Boolean)
        .join('\n\n'),
  },
  videoFrames: { undecodable: 'No se puede leer el vídeo. Conviértelo en un MP4 H.264 e inténtalo de nuevo.' },
  modelImport: {
    textureUnreadable:
      'No se puede leer una textura KTX2 del modelo. Exporta el modelo con texturas PNG, JPEG o WebP e inténtalo de nuevo.',
    textureNotTranscoded:
      'Una textura KTX2 del modelo no se ha podido convertir en PNG. Exporta el modelo con texturas PNG, JPEG o WebP e inténtalo de nuevo.',
    // Advises exporting as GLB because that format can hold its files inside itself, which removes
    // the outside reference.
    pointsAtUrl: (address) =>
      `El glTF usa un archivo de una URL: “${address}”. Exporta el modelo como GLB e inténtalo de nuevo.`,
    // The advice differs from the neighboring glTF messages: the reference itself is acceptable
    // and just the file is absent, so adding it to the folder is enough and no new export is
    // needed.
    fileMissing: (file) => `Falta “${file}” en la carpeta del glTF. Añádelo ahí e inténtalo de nuevo.`,
    outsideFolder: (path) =>
      `El glTF usa un archivo de fuera de su carpeta: “${path}”. Exporta el modelo como GLB e inténtalo de nuevo.`,
    // One file is quoted directly, and several go through quotedList with the verbs and pronouns
    // in the plural. An empty list would take the plural branch and name nothing, so call this
    // with at least one file.
    glbOutside: (files) =>
      files.length === 1
        ? `El GLB usa un archivo que no contiene: “${files[0]}”. Incrústalo en el GLB e inténtalo de nuevo.`
        : `El GLB usa archivos que no contiene: ${quotedList(files)}. Incrústalos en el GLB e inténtalo de nuevo.`,
    // The names are joined as a disjunction because the sentence is negative: none of them is
    // imported, which Spanish expresses with “or” rather than “and”. Singular and plural also
    // differ in the article and in “ella” or “ellas”. At least one extension is expected.
    extensionsRequired: (extensions) =>
      extensions.length === 1
        ? `VelMora no importa la extensión de glTF ${extensions[0]}. Exporta el modelo sin ella e inténtalo de nuevo.`
        : `VelMora no importa las extensiones de glTF ${list(extensions, 'disjunction')}. Exporta el modelo sin ellas e inténtalo de nuevo.`,
    gpuInstances: 'VelMora no importa instancias de GPU. Exporta el modelo sin ellas e inténtalo de nuevo.',
    malformed: 'El archivo del modelo está dañado. Expórtalo de nuevo e impórtalo.',
    tooLarge: 'El modelo es demasiado grande para importarlo. Expórtalo con menos geometría e inténtalo de nuevo.',
    jointsBeyondFour:
      'El modelo vincula algunos vértices a más de cuatro articulaciones. Expórtalo con un máximo de cuatro articulaciones por vértice e inténtalo de nuevo.',
    // Unlike the extension message, this one allows an empty list: when the formats can't be
    // named, it says that some textures have a format that isn't imported. The advice is the same
    // in both cases.
    textureTypes: (types) =>
      types.length > 0
        ? `VelMora no importa texturas ${list(types, 'disjunction')}. Exporta el modelo con texturas PNG, JPEG o WebP e inténtalo de nuevo.`
        : 'Algunas texturas del modelo están en un formato que VelMora no importa. Exporta el modelo con texturas PNG, JPEG o WebP e inténtalo de nuevo.',
  },
  pictureRender: {
    /** Reasons of a refusal. */
    tooDeep: 'Tiene demasiados niveles de anidamiento',
    tooLong: 'Tarda demasiado',
    // The detail sits between a colon and a full stop, so it passes through detailInSentence
    // instead of being inserted raw.
    latexRefused: (detail) =>
      `VelMora no puede renderizar el LaTeX: ${detailInSentence(detail)}. Corrige el LaTeX e inténtalo de nuevo.`,
    lettersMissing: (letters) =>
      `VelMora no puede renderizar el LaTeX porque su tipo de letra no tiene ${letterWords(letters)}. Edita el LaTeX e inténtalo de nuevo.`,
    // The character is inserted as passed, without quotation marks, so a caller that has an
    // invisible one must pass a readable form of it.
    invalidCharacter: (character) =>
      `VelMora no puede renderizar el LaTeX porque contiene el carácter no válido ${character}. Corrige el LaTeX e inténtalo de nuevo.`,
    numbered: 'VelMora no puede renderizar un número de ecuación. Quita el \\tag e inténtalo de nuevo.',
    drawsNothing: 'VelMora no puede renderizar un LaTeX que no dibuja nada. Escribe la fórmula e inténtalo de nuevo.',
    mermaidRefused: (detail, line) =>
      line > 0
        ? `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}. Corrige el código de la línea ${groupedNumber(line)} e inténtalo de nuevo.`
        : `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}. Corrige el código e inténtalo de nuevo.`,
    diagramImage:
      'VelMora no puede renderizar un código Mermaid que usa "img". Quita "img" del código e inténtalo de nuevo.',
    diagramDrawsNothing:
      'VelMora no puede renderizar un código Mermaid que no dibuja nada. Escribe el diagrama e inténtalo de nuevo.',
    diagramFontMissing: (font) =>
      `VelMora no puede renderizar el diagrama porque el tema no tiene el tipo de letra ${quote(font)}. En el patrón, elige otro tipo de letra para el cuerpo e inténtalo de nuevo.`,
    // Offers two ways out, since the letters may be changed in the code or covered by another body
    // font. When the font itself is absent, diagramFontMissing offers just the change of font,
    // because editing the code wouldn't help.
    diagramLettersMissing: (letters) =>
      `VelMora no puede renderizar el diagrama porque el tipo de letra del cuerpo del tema no tiene ${letterWords(letters)}. Edita el código Mermaid o elige en el patrón otro tipo de letra para el cuerpo e inténtalo de nuevo.`,
    // Used when one picture stops a whole group: none was rendered, and name tells which one is to
    // blame. The reason follows a full stop, so it must be a complete sentence with its own
    // ending, like the refusals above.
    refusedFor: (name, reason) =>
      `VelMora no ha renderizado ninguna de las imágenes por culpa de ${quote(name)}. ${reason}`,
    preview: {
      // The preview texts state the same problems as their namesakes above but leave out the
      // request to try again. A change to the wording of a problem has to be made in both sets.
      latexRefused: (detail) => `VelMora no puede renderizar el LaTeX: ${detailInSentence(detail)}.`,
      lettersMissing: (letters) =>
        `VelMora no puede renderizar el LaTeX porque su tipo de letra no tiene ${letterWords(letters)}.`,
      invalidCharacter: (character) =>
        `VelMora no puede renderizar el LaTeX porque contiene el carácter no válido ${character}.`,
      numbered: 'VelMora no puede renderizar un número de ecuación. Quita el \\tag.',
      drawsNothing: 'VelMora no puede renderizar un LaTeX que no dibuja nada.',
      // Keeps the advice when the line is known, because the position is useful in itself, and
      // drops it entirely when line is 0, where the full message would still ask for a correction.
      mermaidRefused: (detail, line) =>
        line > 0
          ? `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}. Corrige el código de la línea ${groupedNumber(line)}.`
          : `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}.`,
      diagramImage: 'VelMora no puede renderizar un código Mermaid que usa "img". Quita "img" del código.',
      diagramDrawsNothing: 'VelMora no puede renderizar un código Mermaid que no dibuja nada.',
      // The advice to choose another body font stays, as the message alone wouldn't tell that the
      // remedy lies in the master and not in the code.
      diagramFontMissing: (font) =>
        `VelMora no puede renderizar el diagrama porque el tema no tiene el tipo de letra ${quote(font)}. En el patrón, elige otro tipo de letra para el cuerpo.`,
      // States the problem without either of the two remedies that the full message lists.
      diagramLettersMissing: (letters) =>
        `VelMora no puede renderizar el diagrama porque el tipo de letra del cuerpo del tema no tiene ${letterWords(letters)}.`,
    },
  },
  cli: {
    noLauncher: 'Esta compilación no incluye el comando velc.',
    launcherMissing: 'Falta el iniciador de velc en esta copia del código.',
    windowsCheckout:
      'En Windows, solo un VelMora instalado puede instalar el comando. En una copia del código, ejecuta “npm run velc”.',
  },
});
