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
 * Builds the Spanish messages about changes to themes and layouts and about the theme hub, as one
 * object made from the platform's words. The inner methods declare no parameter types: they take
 * them from Section, against which the returned object is also checked. Sentences without
 * parameters read words once, when the object is built, so other platform words need another call.
 * The methods return text ready to show, with helpers wording the counts, lists, sizes and font
 * names. They share no state and can be called in any order.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => ({
  themeMessages: {
    saveAsLayoutOneSlide:
      '“Guardar diapositiva como disposición…” funciona con una sola diapositiva. Selecciona una o anula la selección para usar la diapositiva actual.',
    noActiveSlide: 'Selecciona una diapositiva para guardarla como disposición.',
    layoutNotInTheme:
      'La disposición no está en el tema de la presentación. Elige una de sus disposiciones o cambia antes el tema de la presentación.',
    // Composes one refusal from two fragments: what cannot be done, and where. When ownEntry
    // yields nothing for a kind, the ?? falls back to the words for ungrouping. With the kind
    // “chart” and slide 12, the sentence starts “VelMora no puede convertir esta gráfica en
    // objetos” and ends “en la diapositiva 12”.
    replacementRefused: (place, kind) => {
      const action =
        ownEntry(
          {
            chart: 'convertir esta gráfica en objetos sin perder los cambios que se le han hecho',
            shapes: 'combinar estas figuras sin perder los cambios que se les han hecho',
          },
          kind,
        ) ?? 'desagrupar la selección sin perder los cambios que se le han hecho';
      // Tests whether the slide key exists, not whether its value is truthy, which also narrows
      // the type so that place.layout can be read in the other branch. The slide number is not
      // shifted here, so it has to arrive as the user counts slides.
      const where =
        'slide' in place ? `en la diapositiva ${groupedNumber(place.slide)}` : `en la disposición “${place.layout}”`;
      // Each action starts with an infinitive because it follows “no puede”, and neither fragment
      // brings a full stop. New wording for an action has to keep that shape.
      return `VelMora no puede ${action} ${where}. Quita esos cambios e inténtalo de nuevo.`;
    },
    duplicateUnreadable: (file) =>
      `No se puede leer el archivo de disposición “${file}”. Corrígelo e inténtalo de nuevo.`,
    created: (theme) => `Se ha creado el tema “${theme}”.`,
    renameConflict: 'El tema ha cambiado mientras se le cambiaba el nombre. Inténtalo de nuevo.',
    renamed: (theme) => `El tema se llama ahora “${theme}”.`,
    sizeConflict: 'El tema ha cambiado mientras se elegía el tamaño. Elige el tamaño de nuevo.',
    sizesLimited:
      'Algunos tamaños del tema han llegado a su límite. Seguirán siendo más pequeños cuando las diapositivas recuperen su tamaño anterior.',
    presentationSizeConflict: 'La presentación ha cambiado mientras se elegía el tamaño. Elige el tamaño de nuevo.',
    inUse: (theme) => `El tema “${theme}” no se puede eliminar. La presentación lo usa.`,
    // Names the saved versions while there are few, and only counts them above three, which keeps
    // the message short. One version gives “Lo usa la versión …” with a singular verb, two or
    // three are listed by name, and four give “Lo usan 4 versiones guardadas.”
    inVersion: (theme, versions) => {
      const uses =
        versions.length > 3
          ? `Lo usan ${groupedNumber(versions.length)} versiones guardadas.`
          : versions.length === 1
            ? `Lo usa la versión ${versions[0]}.`
            : `Lo usan las versiones ${list(versions)}.`;
      return `El tema “${theme}” no se puede eliminar. ${uses}`;
    },
    versionsUnreadable:
      'VelMora no puede eliminar un tema mientras haya una versión guardada que no se pueda leer. El historial de versiones muestra cuál es.',
    deleted: (theme) => `Se ha eliminado el tema “${theme}”.`,
    exportInside: 'Exporta el tema fuera de la carpeta de la presentación.',
    // The whole sentence exists twice because the verb, the participle and the later mentions of
    // the typeface all change with the number. A change of meaning has to be made in both.
    embeddedFonts: (fonts) =>
      fonts.length === 1
        ? `${quotedList(fonts)} está incrustado en este tema. Todos a quienes envíes el tema recibirían una copia del tipo de letra. En el patrón, elige un tipo de letra incluido en VelMora y exporta.`
        : `${quotedList(fonts)} están incrustados en este tema. Todos a quienes envíes el tema recibirían copias de estos tipos de letra. En el patrón, elige tipos de letra incluidos en VelMora y exporta.`,
    // The argument others counts the missing files besides the named one, so 0 means one file in
    // total and 2 means three. Only the single-file sentence says where the file is used, through
    // inMaster and layouts. With more files those two arguments are ignored and the text speaks of
    // the master and the layouts in general, since they may be used in different places.
    filesMissing: (file, others, inMaster, layouts) =>
      others === 0
        ? `VelMora no puede exportar el tema porque falta “${file}” en la carpeta del tema. Devuelve el archivo a su sitio o deja de usarlo ${masterAndLayoutWords(inMaster, layouts)}, y exporta.`
        : `VelMora no puede exportar el tema porque faltan “${file}” y ${otherFiles(others)} en la carpeta del tema. Devuelve los archivos a su sitio o deja de usarlos en el patrón y las disposiciones, y exporta.`,
    extension: 'Los paquetes de tema deben usar la extensión .vlqtheme.',
    notTheme: 'Este archivo no se puede leer como paquete de tema.',
    themeFolder: `VelMora no puede importar este archivo porque contiene una carpeta de tema de una presentación. En esa presentación, elige “Cambiar tema…”, ${words.secondaryClick} el tema y elige “Exportar tema…” para guardar un paquete de tema.`,
    exported: (theme) => `Se ha exportado el tema “${theme}”.`,
    oneFolder: 'Un paquete de tema debe contener exactamente una carpeta de tema.',
    installed: (theme) => `Se ha importado el tema “${theme}”.`,
    sameDestination: 'Elige otro tema.',
    moved: (layout, theme) => `Se ha movido “${layout}” al tema “${theme}”.`,
    duplicated: (layout, theme) => `Se ha duplicado “${layout}” en el tema “${theme}”.`,
    // Only the undo message adds that earlier steps can still be undone. Any direction other than
    // “undo” gets the redo wording.
    stepRetired: (direction, theme) =>
      direction === 'undo'
        ? `Este paso en “${theme}” ya no se puede deshacer. Los pasos anteriores sí.`
        : `Este paso en “${theme}” ya no se puede rehacer.`,
    // The path comes last, after a colon and with no full stop behind it, so no punctuation of the
    // sentence can be taken for part of the path. The next message does the same.
    symbolicLink: (path) => `Los paquetes de tema no pueden contener enlaces simbólicos: ${valueInSentence(path)}`,
    notFileOrFolder: (path) =>
      `Los paquetes de tema solo pueden contener archivos y carpetas: ${valueInSentence(path)}`,
    install: {
      title: 'Importar tema',
      question: (theme, presentation) => `¿Importar “${theme}” en “${presentation}”?`,
      detail: (size) => `Las diapositivas del tema miden ${sizeWords(size)}.`,
      install: 'Importar',
      needsPresentation: 'Abre una presentación antes de importar un tema.',
      notInstalled: (theme) => `VelMora no ha importado “${theme}”.`,
    },
    computerFont: {
      // Unlike the sentences without parameters, this reads words.thisComputer each time it is
      // called.
      gone: (font) => `${quote(font)} no está en ${words.thisComputer}. Elige otro tipo de letra.`,
      // Both numbers are labelled MB and are not converted in this method, so size and limit have
      // to be given in the same unit. The limit is an argument, so the sentence follows whatever
      // value the caller enforces.
      faceTooLarge: (font, size, limit) =>
        `VelMora no puede copiar ${quote(font)} en el tema porque ocupa ${valueWithUnit(size, 'MB')}. Cada archivo de tipo de letra de un tema puede ocupar como máximo ${valueWithUnit(limit, 'MB')}. Elige otro tipo de letra.`,
    },
    promotion: {
      slideGone: 'La diapositiva ya no existe.',
      noLayout: 'La diapositiva no tiene una disposición editable.',
      objectGone: 'El objeto ya no existe.',
      // The kind stands in brackets after “este objeto”, so the article and the rest of the
      // sentence stay masculine whatever the gender of the inserted word. The other messages here
      // that name a kind use the same device.
      kindStaysOnSlide: (kind) =>
        `Los grupos y los objetos de un grupo no se pueden añadir a una disposición. Deja este objeto (${labelInSentence(kind)}) en la diapositiva.`,
      layoutKinds: (kind) =>
        `Este objeto (${labelInSentence(kind)}) no se puede añadir a una disposición. Déjalo en la diapositiva.`,
      onlyOwnObjects: 'Solo un objeto propio de una diapositiva se puede añadir a su disposición.',
      // The choice is quoted as the thing to pick, so it should be the label exactly as the user
      // sees it. The same holds for the placeholder message below.
      artworkOnly: (choice) =>
        `Este objeto solo se puede añadir a una disposición como ilustración. Elige “${choice}”.`,
      placeholderOnly: (kind, choice) =>
        `Este objeto (${labelInSentence(kind)}) solo se puede añadir a una disposición como marcador de posición. Elige “${choice}”.`,
      sourceExtensions:
        'VelMora no puede añadir este objeto a una disposición porque esta versión no puede leer algunas de sus opciones. Déjalo en la diapositiva.',
      chooseMedia: 'Elige una imagen o un vídeo antes de añadirlo a la disposición.',
    },
  },
  hubThemes: {
    noCategory: (theme) =>
      `“${theme}” no tiene categoría. Los temas aparecen por categorías, así que su patrón necesita una.`,
    font: (theme, font) =>
      `“${theme}” usa ${quote(font)}. Los temas del centro de temas solo pueden usar los tipos de letra incluidos en VelMora.`,
    noExample: (theme) => `“${theme}” no tiene presentación de ejemplo.`,
    previews: (theme) => `Las imágenes de vista previa de “${theme}” no coinciden con sus diapositivas de ejemplo.`,
    unknown: 'Este tema ya no está en el centro de temas.',
    unavailable: 'No se ha podido contactar con el centro de temas. Inténtalo de nuevo más tarde.',
    download: 'El tema no se ha descargado por completo. Inténtalo de nuevo.',
    broken: 'VelMora no ha podido añadir este tema porque no se puede crear ninguna presentación con él.',
    publish: {
      nameMissing: 'Pon un nombre al tema.',
      noTheme: 'Esta presentación no tiene ningún tema que publicar.',
      themeChanged: `No se ha publicado nada porque la presentación usa ahora otro tema. Haz clic en “Cancelar” y elige de nuevo “${words.standard.file} › Publicar tema…”.`,
      noSlides: 'Añade una diapositiva con la que mostrar el tema y publícalo.',
      unrenderable: 'Algunas diapositivas no se pueden dibujar como están. Corrígelas y publica el tema.',
      // Tells the user that the theme is still unchanged from the one supplied, so it has to be
      // edited before it is published.
      starter: (theme) => `Este es “${theme}” tal como viene con VelMora. Edita el tema y publícalo.`,
      mediaType: (file) =>
        `${valueInSentence(file)} no se puede publicar con el tema. Reemplázalo por una imagen JPEG o PNG.`,
      // Splits on others just as the export message does: 0 names the places where the one file is
      // used, and anything higher ignores inMaster and layouts. Only the closing request differs,
      // publishing instead of exporting, so the two messages should be changed together.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `Falta “${file}” en la carpeta del tema. Devuelve el archivo a su sitio o deja de usarlo ${masterAndLayoutWords(inMaster, layouts)}, y publica el tema.`
          : `Faltan “${file}” y ${otherFiles(others)} en la carpeta del tema. Devuelve los archivos a su sitio o deja de usarlos en el patrón y las disposiciones, y publica el tema.`,
      signedOut: 'Inicia sesión para publicar un tema.',
      alreadyPublished: 'Ya has publicado este tema. Publícalo como actualización.',
      invalid: 'El centro de temas no puede aceptar este tema como está.',
      invalidListing: 'La descripción o las etiquetas no se pueden publicar como están.',
      duplicate: 'Otra persona ya ha publicado este tema en el centro de temas.',
      olderRelease: 'Esta es una versión anterior de tu tema. Publica el tema como está ahora.',
      rateLimited: 'Has publicado todas las veces que el centro de temas permite hoy. Inténtalo de nuevo mañana.',
      notYours: 'Este tema pertenece a otra persona.',
      removed: 'Este tema se ha retirado del centro de temas.',
      paused:
        'La publicación está en pausa en el centro de temas. No se ha publicado nada. Inténtalo de nuevo más tarde.',
      unanswered:
        'El centro de temas no ha respondido. Publica de nuevo para terminar. El tema no se publicará dos veces.',
    },
  },
});
