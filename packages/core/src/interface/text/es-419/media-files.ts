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
import { renameWords, toTrash } from './platform-words.ts';

/**
 * Supplies the Spanish texts for managing media files, importing videos and 3D models, rendering
 * LaTeX and Mermaid to pictures, and installing a command. Plain strings cover the fixed cases,
 * while functions choose singular or plural, name the files or slides concerned and add what the
 * user can do next. Shared phrase helpers handle counting, quoting and joining, so the sentences
 * here mostly supply word order and agreement. Refusals of a picture exist twice, in full and in a
 * shorter form under preview, and the two sets need to stay in step.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => ({
  mediaFiles: {
    // Says where files are in use. The places are joined first, then the subject is chosen: the
    // files of a folder, one file by name, or a number of files. The number of saved versions may
    // be left out and then counts as 0, which drops that place from the sentence.
    inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
      // Each place brings its own "en", so the parts can be joined in any combination. With slides
      // 2, soundtrack true and versions 0, the list gets two parts, the slides and "en la banda
      // sonora". With no use at all it gets none and the sentence would end without a place, so
      // call this only for files that are in use.
      const where = list([
        ...(slides > 0 ? [`en ${counted(slides, 'diapositiva', 'diapositivas')}`] : []),
        ...(soundtrack ? ['en la banda sonora'] : []),
        ...(versions > 0 ? [`en ${counted(versions, 'versión guardada', 'versiones guardadas')}`] : []),
      ]);
      // The verb agrees with the number of files, not with the number of places: one file on five
      // slides still takes "usa".
      const verb = pluralWord(files, 'usa', 'usan');
      // The folder case comes first and gives the count even for a single file, because the user
      // acted on the folder and not on that file. The folder text is inserted without quotes, so
      // it must arrive ready to stand after "de".
      if (folder !== null) return `${counted(files, 'archivo', 'archivos')} de ${folder} se ${verb} ${where}.`;
      // A single file is named and several are counted. The name goes in as received, at the start
      // of the sentence, so any quoting has to be done by the caller.
      return `${files === 1 ? file : counted(files, 'archivo', 'archivos')} se ${verb} ${where}.`;
    },
    placeholdersDetail: `“Dejar marcos vacíos” convierte cada imagen y video en un marco vacío. “Quitar de las diapositivas” elimina esas imágenes y videos. Los archivos eliminados van ${toTrash(words)} al cerrar la presentación. Hasta entonces, puedes recuperarlos con Deshacer.`,
    // Only the opening depends on the count: 1 gives "Se quita", any other number "Se quitan". The
    // rest repeats the promise made in placeholdersDetail about when files leave and how Undo
    // brings them back, so both texts must change if that behavior does.
    usesRemovedDetail: (count) =>
      `${count === 1 ? 'Se quita de todos los lugares en que se usa' : 'Se quitan de todos los lugares en que se usan'}. Los archivos eliminados van ${toTrash(words)} al cerrar la presentación. Hasta entonces, puedes recuperarlos con Deshacer.`,
    leavePlaceholders: 'Dejar marcos vacíos',
    removeFromSlides: 'Quitar de las diapositivas',
    delete: 'Eliminar',
    cleanUpKeptByVersions:
      'No hay nada que limpiar. Las versiones guardadas usan todos los archivos que la presentación no usa.',
    cleanUpUnreadable:
      'VelMora no puede limpiar los archivos multimedia mientras haya una versión guardada que no se pueda leer. El historial de versiones muestra cuál es.',
    unusedKeptByVersions: 'No se eliminó nada. Se conservan los archivos que usa alguna versión guardada.',
    unusedVersionsUnreadable:
      'No se eliminó nada. Hay una versión guardada que no se puede leer. El historial de versiones muestra cuál es.',
    // The amount is inserted as it is. Conversion to the unit, rounding and the decimal separator
    // have to be settled before the call, here and for megabytes.
    kilobytes: (amount) => `${amount} KB`,
    megabytes: (amount) => `${amount} MB`,
    // Like the other one-clause messages in this group, it has no closing period. Messages that
    // add advice, such as openElsewhere, consist of full sentences and do have one. Text placed
    // after this message must bring its own punctuation.
    existsIn: (name, folder) => `El nombre “${name}” ya está en uso en ${mediaFolderWords(folder)}`,
    exists: (name) => `${valueInSentence(name)} ya existe`,
    notAFolder: (name) => `${valueInSentence(name)} ya no es una carpeta de la carpeta multimedia`,
    // The feminine "misma" agrees with "carpeta", so the name has to be that of a folder.
    intoItself: (name) => `${valueInSentence(name)} no puede moverse dentro de sí misma`,
    untitledFolder: 'carpeta sin título',
    tooMany: 'Son demasiados archivos a la vez. Agrégalos en grupos más pequeños.',
    notMade: (name) => `No se pudo crear ${valueInSentence(name)}`,
    mediaFolderMissing: 'La carpeta multimedia de la presentación no está o es un enlace a otro lugar',
    // This is about an item that is there but leads out of the media folder, whereas the next
    // message is for one that is no longer there.
    wouldLeave: (name) => `${valueInSentence(name)} apunta fuera de la carpeta multimedia de la presentación`,
    gone: (name) => `${valueInSentence(name)} ya no está en la carpeta multimedia de la presentación`,
    // "Abierto" and "Ciérralo" are masculine and fit a file. A folder needs "abierta" and
    // "Ciérrala", which is why it has a message of its own below.
    openElsewhere: (name) =>
      `${valueInSentence(name)} está abierto en otra aplicación. Ciérralo ahí y vuelve a intentarlo.`,
    folderOpenElsewhere: (folder) =>
      `La carpeta “${folder}” está abierta en otra aplicación. Ciérrala ahí y vuelve a intentarlo.`,
    // The same name appears twice because the presentation is itself a folder: first as the thing
    // that can't be changed, then as the folder to move out.
    ownPresentation: (name) =>
      `VelMora no puede cambiar “${name}” porque es otra presentación. Saca la carpeta “${name}” de la carpeta de esta presentación y ábrela después.`,
    // The two names are not interchangeable. The first is the outer folder the user wanted to move
    // or rename, the second the presentation inside it, and the advice is to take the second out
    // of the first.
    holdsPresentation: (folder, presentation) =>
      `VelMora no puede mover “${folder}” ni cambiarle el nombre mientras la presentación “${presentation}” esté dentro. Saca la carpeta “${presentation}” de “${folder}”.`,
    steps: {
      rename: renameWords(words),
      move: 'Mover',
      delete: 'Eliminar',
      newFolder: 'Nueva carpeta',
      copy: 'Copiar',
    },
    // Explains why an undo or redo step is no longer possible. The opening and the closing depend
    // on the direction, the reason on the cause. For 'undo' and 'gone' the result is "Este paso ya
    // no se puede deshacer porque", the name, "desapareció. Los pasos anteriores sí."
    stepRetired: (direction, cause, name, folder = null) => {
      const start = direction === 'undo' ? 'Este paso ya no se puede deshacer' : 'Este paso ya no se puede rehacer';
      // Only an undo can promise that the earlier steps still work. The leading space belongs to
      // this text, so a redo message ends at its period with no stray space.
      const tail = direction === 'undo' ? ' Los pasos anteriores sí.' : '';
      // For this cause the name argument is treated as a sentence of its own, placed before the
      // opening, and not as an item inside a clause. It therefore has to return before the reasons
      // below, which would put that sentence where a file name belongs.
      if (cause === 'failed') return `${ownSentence(name)} ${start}.${tail}`;
      // A cause without an entry in this table ends up at the fallback after ??, which says the
      // name is taken. That is also the only reason that uses the folder, so other callers can
      // leave it at null. A new cause needs its own entry, or it will be reported as a name
      // conflict.
      const why =
        ownEntry(
          {
            changed: `${valueInSentence(name)} cambió fuera de VelMora`,
            gone: `${valueInSentence(name)} desapareció`,
            'not-empty': `${valueInSentence(name)} dejó de estar vacía`,
          },
          cause,
        ) ?? `el nombre “${name}” ya está en uso en ${mediaFolderWords(folder)}`;
      // The reason is a clause in mid-sentence, so it carries no period; this line adds it ahead
      // of the closing text.
      return `${start} porque ${why}.${tail}`;
    },
  },
  videoImport: {
    enterUrl: 'Escribe una URL de YouTube o Vimeo que empiece con https://.',
    enterSupportedUrl: 'Escribe una URL de YouTube o Vimeo compatible.',
    infoUnreadable: 'VelMora no pudo leer el título ni la imagen de previsualización del video.',
    notAVideo: 'Esta URL no lleva a un video.',
    notLoaded: 'VelMora no pudo cargar el video. Verifica la URL y tu conexión a internet.',
    frameTitle: 'Video web',
    playbackUnavailable: `VelMora no puede reproducir videos web en ${words.thisComputer}. Cada video web mostrará su imagen de previsualización, o un ícono de reproducción si no tiene ninguna.`,
    // Takes three lists of slide numbers and writes one paragraph for each list that isn't empty.
    // An empty list leaves false in the array, which the filter removes before the join, so no
    // blank paragraphs appear. With partial [2], autoplay [] and covering [5] the result is two
    // paragraphs with a blank line between them; with three empty lists it is an empty string. The
    // paragraphs do not follow the parameter order: covering comes before autoplay.
    limitations: (partial, autoplay, covering) =>
      [
        partial.length > 0 &&
          `En ${slideNumberWords(partial)}, un video web solo se reproduce mientras está entero dentro de la diapositiva y mide al menos 200 × 200 píxeles en la pantalla de la presentación. Si no, muestra su imagen de previsualización, o un ícono de reproducción si no tiene ninguna.`,
        covering.length > 0 &&
          `En ${slideNumberWords(covering)}, un video web tapa los objetos que tiene delante mientras se reproduce.`,
        autoplay.length > 0 &&
          `En ${slideNumberWords(autoplay)}, solo el primer video de YouTube puede empezar por sí solo. Haz clic en el botón de reproducción para iniciar los demás.`,
      ]
        .filter(Boolean)
        .join('\n\n'),
  },
  videoFrames: { undecodable: 'No se puede leer el video. Conviértelo en un MP4 H.264 y vuelve a intentarlo.' },
  modelImport: {
    textureUnreadable:
      'No se puede leer una textura KTX2 del modelo. Exporta el modelo con texturas PNG, JPEG o WebP y vuelve a intentarlo.',
    textureNotTranscoded:
      'Una textura KTX2 del modelo no se pudo convertir en PNG. Exporta el modelo con texturas PNG, JPEG o WebP y vuelve a intentarlo.',
    // A glTF can refer to separate files, while a GLB can hold them inside itself. That is why
    // this message and outsideFolder advise exporting as GLB, but fileMissing only asks for the
    // file to be put in place.
    pointsAtUrl: (address) =>
      `El glTF usa un archivo de una URL: “${address}”. Exporta el modelo como GLB y vuelve a intentarlo.`,
    fileMissing: (file) => `Falta “${file}” en la carpeta del glTF. Agrégalo ahí y vuelve a intentarlo.`,
    outsideFolder: (path) =>
      `El glTF usa un archivo de fuera de su carpeta: “${path}”. Exporta el modelo como GLB y vuelve a intentarlo.`,
    // The two variants are whole sentences because the noun, the relative clause and the pronoun
    // in "Incrústalo" or "Incrústalos" change together. An empty list would take the plural branch
    // and name nothing, so at least one file is expected.
    glbOutside: (files) =>
      files.length === 1
        ? `El GLB usa un archivo que no contiene: “${files[0]}”. Incrústalo en el GLB y vuelve a intentarlo.`
        : `El GLB usa archivos que no contiene: ${quotedList(files)}. Incrústalos en el GLB y vuelve a intentarlo.`,
    // Extension names are identifiers and stand without quotes. The list is requested as a
    // disjunction because the sentence is negative: none of them is imported, which Spanish
    // expresses with "o". As with glbOutside, the list must not be empty.
    extensionsRequired: (extensions) =>
      extensions.length === 1
        ? `VelMora no importa la extensión de glTF ${extensions[0]}. Exporta el modelo sin ella y vuelve a intentarlo.`
        : `VelMora no importa las extensiones de glTF ${list(extensions, 'disjunction')}. Exporta el modelo sin ellas y vuelve a intentarlo.`,
    gpuInstances: 'VelMora no importa instancias de GPU. Exporta el modelo sin ellas y vuelve a intentarlo.',
    malformed: 'El archivo del modelo está dañado. Expórtalo de nuevo e impórtalo.',
    tooLarge: 'El modelo es demasiado grande para importarlo. Expórtalo con menos geometría y vuelve a intentarlo.',
    jointsBeyondFour:
      'El modelo vincula algunos vértices a más de cuatro articulaciones. Expórtalo con un máximo de cuatro articulaciones por vértice y vuelve a intentarlo.',
    // Here an empty list is a normal case: it means the formats could not be named, and the
    // sentence then speaks of some textures in general. No singular is needed, since "texturas"
    // fits one type as well as several.
    textureTypes: (types) =>
      types.length > 0
        ? `VelMora no importa texturas ${list(types, 'disjunction')}. Exporta el modelo con texturas PNG, JPEG o WebP y vuelve a intentarlo.`
        : 'Algunas texturas del modelo están en un formato que VelMora no importa. Exporta el modelo con texturas PNG, JPEG o WebP y vuelve a intentarlo.',
  },
  pictureRender: {
    /** Reasons of a refusal. */
    tooDeep: 'Tiene demasiados niveles de anidamiento',
    tooLong: 'Tarda demasiado',
    // The detail stands between a colon and a period that this text supplies, so it is fitted in
    // as a part of the sentence and not as a sentence of its own.
    latexRefused: (detail) =>
      `VelMora no puede renderizar el LaTeX: ${detailInSentence(detail)}. Corrige el LaTeX y vuelve a intentarlo.`,
    // Differs from invalidCharacter below: these letters are acceptable in LaTeX but absent from
    // the font, so the user is asked to edit and not to correct.
    lettersMissing: (letters) =>
      `VelMora no puede renderizar el LaTeX porque su tipo de letra no tiene ${letterWords(letters)}. Edita el LaTeX y vuelve a intentarlo.`,
    invalidCharacter: (character) =>
      `VelMora no puede renderizar el LaTeX porque contiene el carácter no válido ${character}. Corrige el LaTeX y vuelve a intentarlo.`,
    numbered: 'VelMora no puede renderizar un número de ecuación. Quita el \\tag y vuelve a intentarlo.',
    drawsNothing: 'VelMora no puede renderizar un LaTeX que no dibuja nada. Escribe la fórmula y vuelve a intentarlo.',
    mermaidRefused: (detail, line) =>
      line > 0
        ? `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}. Corrige el código de la línea ${groupedNumber(line)} y vuelve a intentarlo.`
        : `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}. Corrige el código y vuelve a intentarlo.`,
    diagramImage:
      'VelMora no puede renderizar un código Mermaid que usa "img". Quita "img" del código y vuelve a intentarlo.',
    diagramDrawsNothing:
      'VelMora no puede renderizar un código Mermaid que no dibuja nada. Escribe el diagrama y vuelve a intentarlo.',
    // The font is missing from the template as a whole, so editing the diagram would not help and
    // the advice leads to the body font in the master. When only some letters are missing, the
    // next message offers both ways out.
    diagramFontMissing: (font) =>
      `VelMora no puede renderizar el diagrama porque la plantilla no tiene el tipo de letra ${quote(font)}. En el patrón, elige otro tipo de letra para el cuerpo y vuelve a intentarlo.`,
    diagramLettersMissing: (letters) =>
      `VelMora no puede renderizar el diagrama porque el tipo de letra del cuerpo de la plantilla no tiene ${letterWords(letters)}. Edita el código Mermaid o elige en el patrón otro tipo de letra para el cuerpo y vuelve a intentarlo.`,
    // For a group of pictures where one refusal stops them all, so the text names the one
    // responsible. The reason follows as a separate sentence with nothing after it and must bring
    // its own period, as latexRefused and its neighbors do.
    refusedFor: (name, reason) => `VelMora no renderizó ninguna de las imágenes debido a ${quote(name)}. ${reason}`,
    preview: {
      // The preview texts leave out "vuelve a intentarlo", since there is no action to repeat.
      // This one also drops the request to correct the LaTeX; numbered and diagramImage keep their
      // short instruction.
      latexRefused: (detail) => `VelMora no puede renderizar el LaTeX: ${detailInSentence(detail)}.`,
      lettersMissing: (letters) =>
        `VelMora no puede renderizar el LaTeX porque su tipo de letra no tiene ${letterWords(letters)}.`,
      invalidCharacter: (character) =>
        `VelMora no puede renderizar el LaTeX porque contiene el carácter no válido ${character}.`,
      numbered: 'VelMora no puede renderizar un número de ecuación. Quita el \\tag.',
      drawsNothing: 'VelMora no puede renderizar un LaTeX que no dibuja nada.',
      // The same test on the line as in the full message, but without a line the advice disappears
      // altogether: the preview tells the user to correct the code only when it can say where.
      mermaidRefused: (detail, line) =>
        line > 0
          ? `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}. Corrige el código de la línea ${groupedNumber(line)}.`
          : `VelMora no puede renderizar el código Mermaid: ${detailInSentence(detail)}.`,
      diagramImage: 'VelMora no puede renderizar un código Mermaid que usa "img". Quita "img" del código.',
      diagramDrawsNothing: 'VelMora no puede renderizar un código Mermaid que no dibuja nada.',
      // Keeps the hint about the master, because the remedy lies outside the code being previewed
      // and would be hard to find. The message on missing letters below states only the problem.
      diagramFontMissing: (font) =>
        `VelMora no puede renderizar el diagrama porque la plantilla no tiene el tipo de letra ${quote(font)}. En el patrón, elige otro tipo de letra para el cuerpo.`,
      diagramLettersMissing: (letters) =>
        `VelMora no puede renderizar el diagrama porque el tipo de letra del cuerpo de la plantilla no tiene ${letterWords(letters)}.`,
    },
  },
  cli: {
    noLauncher: 'Esta compilación no incluye el comando velc.',
    launcherMissing: 'Falta el iniciador de velc en esta copia del código.',
    windowsCheckout:
      'En Windows, solo un VelMora instalado puede instalar el comando. En una copia del código, ejecuta “npm run velc”.',
  },
});
