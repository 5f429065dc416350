/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import {
  groupedNumber,
  list,
  quotedList,
  masterAndLayoutWords,
  otherFiles,
  sizeWords,
  quote,
  valueWithUnit,
  labelInSentence,
} from './phrases.ts';

/**
 * Supplies the Spanish messages that answer changes to a presentation's themes and layouts, and
 * those that tell why the theme hub could not deliver or accept a theme. themeMessages serves work
 * within presentations and theme packages, and hubThemes serves downloads and publishing. A caller
 * picks an entry, passes names or counts and gets finished sentences back; nothing is stored, so
 * no order of calls matters. Some sentences quote menu entries such as “Exportar plantilla…”
 * literally and must change together with those labels.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => ({
  themeMessages: {
    saveAsLayoutOneSlide:
      '“Guardar diapositiva como disposición…” funciona con una sola diapositiva. Selecciona una o anula la selección para usar la diapositiva actual.',
    noActiveSlide: 'Selecciona una diapositiva para guardarla como disposición.',
    layoutNotInTheme:
      'La disposición no está en la plantilla de la presentación. Elige una de sus disposiciones o cambia antes la plantilla de la presentación.',
    // Builds one sentence from two independent parts, what cannot be done and where, so the kinds
    // and the places need no text for each pairing.
    replacementRefused: (place, kind) => {
      // Each clause must be an infinitive phrase that fits after “VelMora no puede”. When the
      // lookup gives null or undefined, ?? supplies the ungrouping clause, so a new kind reads as
      // ungrouping until it gets an entry here.
      const action =
        ownEntry(
          {
            chart: 'convertir esta gráfica en objetos sin perder los cambios que se le hicieron',
            shapes: 'combinar estas figuras sin perder los cambios que se les hicieron',
          },
          kind,
        ) ?? 'desagrupar la selección sin perder los cambios que se le hicieron';
      // place carries either a slide or a layout. The in test looks for the key and not its value,
      // so even a slide of 0 would select the slide wording.
      const where = 'slide' in place ? `en la diapositiva ${place.slide}` : `en la disposición “${place.layout}”`;
      return `VelMora no puede ${action} ${where}. Quita esos cambios y vuelve a intentarlo.`;
    },
    duplicateUnreadable: (file) =>
      `No se puede leer el archivo de disposición “${file}”. Corrígelo y vuelve a intentarlo.`,
    created: (theme) => `Se creó la plantilla “${theme}”.`,
    renameConflict: 'La plantilla cambió mientras se le cambiaba el nombre. Vuelve a intentarlo.',
    renamed: (theme) => `La plantilla se llama ahora “${theme}”.`,
    sizeConflict: 'La plantilla cambió mientras se elegía el tamaño. Elige el tamaño de nuevo.',
    sizesLimited:
      'Algunos tamaños de la plantilla llegaron a su límite. Seguirán siendo más pequeños cuando las diapositivas recuperen su tamaño anterior.',
    presentationSizeConflict: 'La presentación cambió mientras se elegía el tamaño. Elige el tamaño de nuevo.',
    inUse: (theme) => `La plantilla “${theme}” no se puede eliminar. La presentación la usa.`,
    // Needs at least one version: an empty array would reach the last branch and leave a sentence
    // that names none.
    inVersion: (theme, versions) => {
      // The first test shortens long lists to a number: 4 versions give “La usan 4 versiones
      // guardadas.”, while 2 or 3 are named through list. A single version is named directly
      // because its verb and article are singular.
      const uses =
        versions.length > 3
          ? `La usan ${groupedNumber(versions.length)} versiones guardadas.`
          : versions.length === 1
            ? `La usa la versión ${versions[0]}.`
            : `La usan las versiones ${list(versions)}.`;
      return `La plantilla “${theme}” no se puede eliminar. ${uses}`;
    },
    versionsUnreadable:
      'VelMora no puede eliminar una plantilla mientras haya una versión guardada que no se pueda leer. El historial de versiones muestra cuál es.',
    deleted: (theme) => `Se eliminó la plantilla “${theme}”.`,
    exportInside: 'Exporta la plantilla fuera de la carpeta de la presentación.',
    // Whole texts are chosen by count because the verb, the participle and the closing advice all
    // change with it. An empty array would take the plural and name no font.
    embeddedFonts: (fonts) =>
      fonts.length === 1
        ? `${quotedList(fonts)} está incrustado en esta plantilla. Todos a quienes envíes la plantilla recibirían una copia del tipo de letra. En el patrón, elige un tipo de letra incluido en VelMora y exporta.`
        : `${quotedList(fonts)} están incrustados en esta plantilla. Todos a quienes envíes la plantilla recibirían copias de estos tipos de letra. En el patrón, elige tipos de letra incluidos en VelMora y exporta.`,
    // others counts the missing files besides file, so three missing files mean 2. With 0,
    // masterAndLayoutWords turns inMaster and layouts into the place where that one file is used.
    // Otherwise both arguments are ignored and the text speaks of the master and the layouts in
    // general, since the files may be used in different places.
    filesMissing: (file, others, inMaster, layouts) =>
      others === 0
        ? `VelMora no puede exportar la plantilla porque falta “${file}” en la carpeta de la plantilla. Devuelve el archivo a su lugar o deja de usarlo ${masterAndLayoutWords(inMaster, layouts)}, y exporta.`
        : `VelMora no puede exportar la plantilla porque faltan “${file}” y ${otherFiles(others)} en la carpeta de la plantilla. Devuelve los archivos a su lugar o deja de usarlos en el patrón y las disposiciones, y exporta.`,
    extension: 'Los paquetes de plantilla deben usar la extensión .vlqtheme.',
    notTheme: 'Este archivo no se puede leer como paquete de plantilla.',
    themeFolder: `VelMora no puede importar este archivo porque contiene una carpeta de plantilla de una presentación. En esa presentación, elige “Cambiar plantilla…”, ${words.secondaryClick} en la plantilla y elige “Exportar plantilla…” para guardar un paquete de plantilla.`,
    exported: (theme) => `Se exportó la plantilla “${theme}”.`,
    oneFolder: 'Un paquete de plantilla debe contener exactamente una carpeta de plantilla.',
    installed: (theme) => `Se importó la plantilla “${theme}”.`,
    sameDestination: 'Elige otra plantilla.',
    // The layout comes first and the theme that receives it second, as in duplicated below. Both
    // are names, so a swapped call would still give a sentence, but a false one.
    moved: (layout, theme) => `Se movió “${layout}” a la plantilla “${theme}”.`,
    duplicated: (layout, theme) => `Se duplicó “${layout}” en la plantilla “${theme}”.`,
    // Only 'undo' adds that the earlier steps can still be undone; any other direction gets the
    // redo sentence, which makes no such promise.
    stepRetired: (direction, theme) =>
      direction === 'undo'
        ? `Este paso en “${theme}” ya no se puede deshacer. Los pasos anteriores sí.`
        : `Este paso en “${theme}” ya no se puede rehacer.`,
    // The path comes last, after a colon and with no full stop, so no punctuation can be mistaken
    // for part of it.
    symbolicLink: (path) => `Los paquetes de plantilla no pueden contener enlaces simbólicos: ${valueInSentence(path)}`,
    notFileOrFolder: (path) =>
      `Los paquetes de plantilla solo pueden contener archivos y carpetas: ${valueInSentence(path)}`,
    install: {
      title: 'Importar plantilla',
      // The theme is what comes in and the presentation is what receives it, so the order of the
      // arguments decides the meaning of the question.
      question: (theme, presentation) => `¿Importar “${theme}” en “${presentation}”?`,
      detail: (size) => `Las diapositivas de la plantilla miden ${sizeWords(size)}.`,
      install: 'Importar',
      needsPresentation: 'Abre una presentación antes de importar una plantilla.',
      notInstalled: (theme) => `VelMora no importó “${theme}”.`,
    },
    computerFont: {
      // words.thisComputer has to be a phrase that fits after “no está en”, as this sentence adds
      // no article for it.
      gone: (font) => `${quote(font)} no está en ${words.thisComputer}. Elige otro tipo de letra.`,
      // size and limit are both shown in MB, so they must be on the same scale for the comparison
      // to make sense to the reader.
      faceTooLarge: (font, size, limit) =>
        `VelMora no puede copiar ${quote(font)} en la plantilla porque ocupa ${valueWithUnit(size, 'MB')}. Cada archivo de tipo de letra de una plantilla puede ocupar como máximo ${valueWithUnit(limit, 'MB')}. Elige otro tipo de letra.`,
    },
    promotion: {
      slideGone: 'La diapositiva ya no existe.',
      noLayout: 'La diapositiva no tiene una disposición editable.',
      objectGone: 'El objeto ya no existe.',
      // The kind stands in brackets after “este objeto”, so the masculine wording holds whatever
      // the gender of the label. This text is about groups and their members, whereas layoutKinds
      // below refuses the kind itself.
      kindStaysOnSlide: (kind) =>
        `Los grupos y los objetos de un grupo no se pueden agregar a una disposición. Deja este objeto (${labelInSentence(kind)}) en la diapositiva.`,
      layoutKinds: (kind) =>
        `Este objeto (${labelInSentence(kind)}) no se puede agregar a una disposición. Déjalo en la diapositiva.`,
      onlyOwnObjects: 'Solo un objeto propio de una diapositiva se puede agregar a su disposición.',
      // choice is the label of the option to pick. It is passed in, so this sentence holds no
      // second copy of that label.
      artworkOnly: (choice) =>
        `Este objeto solo se puede agregar a una disposición como ilustración. Elige “${choice}”.`,
      // Unlike artworkOnly, this also names the kind, so the two functions take different
      // arguments although their advice has the same form.
      placeholderOnly: (kind, choice) =>
        `Este objeto (${labelInSentence(kind)}) solo se puede agregar a una disposición como marcador de posición. Elige “${choice}”.`,
      sourceExtensions:
        'VelMora no puede agregar este objeto a una disposición porque esta versión no puede leer algunas de sus opciones. Déjalo en la diapositiva.',
      chooseMedia: 'Elige una imagen o un video antes de agregarlo a la disposición.',
    },
  },
  hubThemes: {
    noCategory: (theme) =>
      `“${theme}” no tiene categoría. Las plantillas aparecen por categorías, así que su patrón necesita una.`,
    // The theme name sits in literal marks while the font name goes through quote, so the template
    // adds no marks around the font.
    font: (theme, font) =>
      `“${theme}” usa ${quote(font)}. Las plantillas del centro de plantillas solo pueden usar los tipos de letra incluidos en VelMora.`,
    noExample: (theme) => `“${theme}” no tiene presentación de ejemplo.`,
    previews: (theme) => `Las imágenes de previsualización de “${theme}” no coinciden con sus diapositivas de ejemplo.`,
    unknown: 'Esta plantilla ya no está en el centro de plantillas.',
    unavailable: 'No se pudo contactar con el centro de plantillas. Vuelve a intentarlo más tarde.',
    download: 'La plantilla no se descargó por completo. Vuelve a intentarlo.',
    broken: 'VelMora no pudo agregar esta plantilla porque no se puede crear ninguna presentación con ella.',
    publish: {
      nameMissing: 'Pon un nombre a la plantilla.',
      noTheme: 'Esta presentación no tiene ninguna plantilla que publicar.',
      themeChanged: `No se publicó nada porque la presentación usa ahora otra plantilla. Haz clic en “Cancelar” y elige de nuevo “${words.standard.file} › Publicar plantilla…”.`,
      noSlides: 'Agrega una diapositiva con la que mostrar la plantilla y publícala.',
      unrenderable: 'Algunas diapositivas no se pueden dibujar como están. Corrígelas y publica la plantilla.',
      // Refuses a theme that is unchanged from the one supplied with the app, and so asks for an
      // edit before publishing.
      starter: (theme) => `Este es “${theme}” tal como viene con VelMora. Edita la plantilla y publícala.`,
      // The file opens the sentence, so the text begins exactly as valueInSentence returns it.
      mediaType: (file) =>
        `${valueInSentence(file)} no se puede publicar con la plantilla. Reemplázalo por una imagen JPEG o PNG.`,
      // Splits on others in the same way as themeMessages.filesMissing, but ends by asking to
      // publish instead of to export. A change to the repair advice in one usually belongs in the
      // other too.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `Falta “${file}” en la carpeta de la plantilla. Devuelve el archivo a su lugar o deja de usarlo ${masterAndLayoutWords(inMaster, layouts)}, y publica la plantilla.`
          : `Faltan “${file}” y ${otherFiles(others)} en la carpeta de la plantilla. Devuelve los archivos a su lugar o deja de usarlos en el patrón y las disposiciones, y publica la plantilla.`,
      signedOut: 'Inicia sesión para publicar una plantilla.',
      alreadyPublished: 'Ya publicaste esta plantilla. Publícala como actualización.',
      invalid: 'El centro de plantillas no puede aceptar esta plantilla como está.',
      invalidListing: 'La descripción o las etiquetas no se pueden publicar como están.',
      duplicate: 'Otra persona ya publicó esta plantilla en el centro de plantillas.',
      olderRelease: 'Esta es una versión anterior de tu plantilla. Publica la plantilla como está ahora.',
      rateLimited: 'Publicaste todas las veces que el centro de plantillas permite hoy. Vuelve a intentarlo mañana.',
      notYours: 'Esta plantilla pertenece a otra persona.',
      removed: 'Esta plantilla se retiró del centro de plantillas.',
      paused:
        'La publicación está en pausa en el centro de plantillas. No se publicó nada. Vuelve a intentarlo más tarde.',
      unanswered:
        'El centro de plantillas no respondió. Publica de nuevo para terminar. La plantilla no se publicará dos veces.',
    },
  },
});
