/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';

/**
 * Returns three parts at once: the application's own windows, the file dialogs, and the reasons
 * why a file is refused. Choices that depend on the platform, such as the advice for a folder in
 * the trash, are settled while the object is built. What remains a function needs a name, a
 * version or a size that is known later.
 */
export const appWindowText: Section<'appWindow' | 'openDialogs' | 'files'> = (words) => ({
  appWindow: {
    ok: 'OK',
    settings: words.standard.settings,
    whatsNew: 'Novedades',
    gettingStarted: 'Primeros pasos',
    // The space at the start belongs to the text, so the tag can be put directly behind a title:
    // “3.2” gives “ (v3.2)”.
    versionTag: (version) => ` (v${version})`,
    // Holds the version as well as the note that the presentation is read-only, so it takes the
    // place of `versionTag` and is not added to it.
    versionReadOnlyTag: (version) => ` (v${version}, solo lectura)`,
    settingsReadOnly:
      'Una versión más reciente de VelMora guardó tu configuración. Actualiza VelMora para usarla y cambiarla.',
    closeRefused: 'VelMora no pudo cerrar la presentación.',
    folderMissing: {
      detail: 'Esta ventana tiene la única copia de la presentación. Guárdala en una carpeta nueva.',
      closeDetail: 'Esta ventana tiene la única copia de la presentación. Si no la guardas, se pierde.',
      trashDetail: words.mac
        ? 'Devuelve la carpeta a su lugar para seguir guardando, o guarda la presentación en una carpeta nueva.'
        : 'Restaura la carpeta para seguir guardando, o guarda la presentación en una carpeta nueva.',
      trashCloseDetail:
        'Si no guardas la presentación en una carpeta nueva, se pierden los cambios hechos desde la última vez que se guardó.',
      media:
        'Los archivos multimedia de la presentación estaban en la carpeta anterior. Una carpeta nueva no los tendrá.',
      trashMedia: `Los archivos multimedia de la presentación siguen en la carpeta que está en ${words.trash}. Una carpeta nueva no los tendrá.`,
      save: `${words.standard.save}…`,
    },
    quit: {
      // States just what happened. What to do about it is the separate text `saveOrClose`, whose
      // feminine “Guárdala” refers back to the presentation named here.
      notSaved: (presentation) => `VelMora no pudo salir porque no se pudo guardar “${presentation}”.`,
      saveOrClose: 'Guárdala o ciérrala y vuelve a salir.',
      failed: 'VelMora no pudo salir.',
      stopped: 'Salida detenida',
      meshy: {
        message: 'VelMora aún no ha terminado con una previsualización o un modelo 3D de Meshy.',
        detail: 'Si sales, se pierden el trabajo de Meshy y los créditos que gastaste en él.',
        quitAnyway: 'Salir de todos modos',
        cancel: 'Cancelar',
      },
    },
    crashed: {
      message: 'La ventana dejó de funcionar.',
      again: 'La ventana volvió a dejar de funcionar.',
      detail: 'Se conservan todos los cambios que habías terminado. Los que estabas haciendo se pierden.',
      reopen: 'Volver a abrir',
      close: 'Cerrar',
    },
    startFailed: { message: 'VelMora no pudo iniciarse.', detail: 'Vuelve a instalar VelMora y ábrelo de nuevo.' },
    about: {
      title: 'Acerca de VelMora',
      // Expects the bare number, as the version tags do: the word or the “v” in front of it comes
      // from the text.
      version: (version) => `Versión ${version}`,
      notices: 'Avisos de terceros',
      noticesInfo: 'Abrir un archivo de texto con las licencias del software de código abierto que incluye VelMora.',
    },
    updates: {
      ready: '¡Hay una versión nueva de VelMora lista para instalar!',
      // Ends in a question, so it has to stay in step with the button texts that answer it:
      // install and restart, install on quitting, or skip this version.
      readyDetail: (version) =>
        `VelMora ${version} se descargó y está listo para usarse. ¿Quieres instalarlo y reiniciar VelMora ahora?`,
      installAndRestart: 'Instalar y reiniciar',
      installOnQuit: 'Instalar al salir',
      skip: 'Omitir esta versión',
      automatic: 'Instalar las actualizaciones automáticamente a partir de ahora',
      upToDate: 'VelMora está actualizado.',
      // The counterpart of `readyDetail` when there is nothing to install, so it states the
      // version and asks nothing.
      upToDateDetail: (version) => `VelMora ${version} es la versión más reciente.`,
      failed: 'VelMora no pudo buscar actualizaciones.',
      failedDetail: 'Verifica tu conexión a internet y vuelve a intentarlo.',
      notInstalled: 'VelMora no pudo instalar la actualización.',
      notInstalledDetail:
        'Elige “Buscar actualizaciones…” para volver a intentarlo, o descarga la versión nueva desde el sitio web de VelMora.',
      unavailable: 'VelMora no puede actualizar esta copia porque no se descargó desde el sitio web de VelMora.',
    },
  },
  openDialogs: {
    nameField: 'Nombre:',
    newPresentation: { title: 'Nueva presentación', button: 'Crear', defaultName: 'Presentación sin título' },
    saveCopy: { title: 'Guardar una copia', button: 'Guardar' },
    exportTheme: { title: 'Exportar plantilla', button: 'Exportar' },
    installTheme: { title: 'Importar plantilla', button: 'Importar' },
    themeFiles: 'Plantilla de VelMora',
    imageStyles: {
      importTitle: 'Importar estilos',
      exportTitle: 'Exportar estilos',
      files: 'Estilos de VelMora',
      defaultName: 'Estilos',
    },
    chooseMedia: 'Elegir archivo multimedia',
    // `visual` stands for images and videos together. A kind without an entry gets the name that
    // covers all three sorts of media, so the dialog still has a label.
    mediaFiles: (kind) =>
      ownEntry({ image: 'Imágenes', video: 'Videos', audio: 'Audio', visual: 'Imágenes y videos' }, kind) ??
      'Imágenes, videos y audio',
    exportButton: 'Exportar',
    exportPdf: 'Exportar PDF',
    exportPngs: 'Exportar diapositivas como PNG',
    exportPowerPoint: 'Exportar PowerPoint',
    exportMovie: 'Exportar video',
    folderName: 'Nombre de la carpeta:',
    // A name and not a sentence, hence no quotes and no full stop: “Ventas” becomes “Diapositivas
    // de Ventas”.
    pngFolder: (presentation) => `Diapositivas de ${presentation}`,
    pdfFiles: 'PDF',
    powerPointFiles: 'Presentación de PowerPoint',
    quickTimeMovies: 'Video QuickTime',
    mp4Movies: 'Video MP4',
  },
  files: {
    themeUnavailable: 'VelMora no encuentra la plantilla que elegiste. Elige otra plantilla.',
    // “abierta” is feminine because it agrees with the presentation that the name belongs to, even
    // though the sentence doesn't contain that word.
    openPlace: (name) => `VelMora no puede reemplazar “${name}” porque está abierta. Elige otro nombre u otra carpeta.`,
    notExternal: 'Este enlace no se puede abrir fuera de la presentación.',
    // The limit of 4 GB is written into the sentence and is not passed in. `packageTooLarge` and
    // the text about ZIP64 repeat it, so the three have to be changed together.
    tooLargeToPack: (name) =>
      `“${name}” ocupa 4 GB o más. Un archivo de un paquete de plantilla debe ocupar menos de 4 GB.`,
    packageTooLarge: 'El paquete de plantilla ocuparía 4 GB o más. Debe ocupar menos de 4 GB.',
    unreadableZip: {
      password: `VelMora no puede importar este paquete de plantilla porque tiene contraseña. Descomprímelo con su contraseña, comprime la carpeta de la plantilla como archivo ZIP en ${words.fileManager} y elige “Importar plantilla…” en la paleta de comandos para importar ese archivo.`,
      method: `VelMora no puede importar este paquete de plantilla porque usa un método de compresión distinto de Deflate. Descomprímelo, comprime la carpeta de la plantilla como archivo ZIP en ${words.fileManager} y elige “Importar plantilla…” en la paleta de comandos para importar ese archivo.`,
      zip64:
        'VelMora no puede importar este paquete de plantilla porque es un archivo ZIP64. Un paquete de plantilla debe ocupar menos de 4 GB y estar comprimido sin ZIP64.',
      split: `VelMora no puede importar este paquete de plantilla porque está dividido en varios archivos. Descomprímelo, comprime la carpeta de la plantilla como archivo ZIP en ${words.fileManager} y elige “Importar plantilla…” en la paleta de comandos para importar ese archivo.`,
    },
    oneName: {
      // Shows both spellings, because the author can tell them apart and has to decide which one
      // to rename. The last part is needed since a renamed file has to be chosen again wherever
      // the old name was in use.
      spelled: (first, second) =>
        `“${first}” y “${second}” cuentan como un solo nombre en un paquete de plantilla. Cambia uno de los dos y vuelve a elegir cada archivo donde se usaba el nombre anterior.`,
      // Takes one name where `spelled` takes two: these look alike on the screen, so printing both
      // would show the same word twice. An “é”, for instance, can be a single character or an “e”
      // followed by a combining accent.
      encoded: (name) =>
        `Dos nombres del paquete de plantilla parecen “${name}”, pero están escritos con caracteres distintos. Cambia uno de los dos. Donde quieras usar el archivo con el nombre nuevo, o un archivo de la carpeta con el nombre nuevo, vuelve a elegirlo.`,
    },
    // Expects megabytes, since the unit is fixed in the text. The number is grouped because the
    // space needed can run to thousands.
    noSpace: (megabytes) =>
      `La plantilla necesita ${groupedNumber(megabytes)} MB de espacio libre en el disco. Libera espacio y vuelve a intentarlo.`,
    notInside: 'El archivo no está dentro de la carpeta de la presentación.',
    linkOnTheWay: 'El archivo está en una carpeta que es un enlace. Reemplaza el enlace por la propia carpeta.',
    fileMissing: 'El archivo no está en la carpeta de la presentación.',
    notAFile: 'Hay un enlace o una carpeta donde debería estar el archivo. Reemplázalo por el propio archivo.',
  },
});
