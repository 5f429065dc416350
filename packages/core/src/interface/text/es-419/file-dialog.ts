/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */
import type { Section } from '../english.ts';

/**
 * Supplies the Latin American Spanish wording for the file dialogs as one object under the key
 * fileDialog, built afresh on each call. Fixed labels are plain strings, while messages that
 * mention a file or folder are functions that the caller runs with the name once it is known. The
 * Section type, imported from english.ts, is what the compiler checks the keys and parameters
 * against, so a key is renamed or added there as well as here. Unlike generalText, this section
 * borrows no words from elsewhere and so takes no argument.
 */
export const fileDialogText: Section<'fileDialog'> = () => ({
  fileDialog: {
    open: 'Abrir',
    save: 'Guardar',
    cancel: 'Cancelar',
    name: 'Nombre:',
    fileType: 'Tipo de archivo',
    up: 'Subir una carpeta',
    location: 'Ubicación',
    typeLocation: 'Escribe o pega una ruta',
    newFolder: 'Nueva carpeta',
    create: 'Crear',
    folderName: 'Nombre de la carpeta:',
    columns: { name: 'Nombre', size: 'Tamaño', modified: 'Modificado' },
    places: 'Lugares',
    placeNames: {
      home: 'Inicio',
      desktop: 'Escritorio',
      documents: 'Documentos',
      downloads: 'Descargas',
      music: 'Música',
      pictures: 'Imágenes',
      videos: 'Videos',
      computer: 'Computadora',
    },
    emptyFolder: 'Esta carpeta está vacía.',
    noneOfType: 'Esta carpeta no tiene archivos de este tipo.',
    replace: 'Reemplazar',
    // The name goes between the quotes exactly as given, with no trimming or shortening: “Ventas”
    // yields “Ventas” ya existe. ¿Quieres reemplazarlo?
    replaceQuestion: (name) => `“${name}” ya existe. ¿Quieres reemplazarlo?`,
    // The argument here is the folder, not the file. The sentence says only “este nombre”, so it
    // makes sense next to a text that names the file, as replaceQuestion does.
    replaceFile: (folder) => `Hay un archivo con este nombre en “${folder}”. Si lo reemplazas, se pierde su contenido.`,
    // Takes the name that was looked for, not a folder; the advice after it covers both a mistyped
    // name and a wrong folder.
    missing: (name) => `VelMora no encuentra “${name}”. Verifica el nombre o elige otra carpeta.`,
    forbidden: (name) => `No tienes permiso para abrir “${name}”.`,
    // The detail follows a colon and the template adds the final period, so pass it without one:
    // “disco dañado” ends as “: disco dañado.”, while “disco dañado.” would end in two periods.
    unreadable: (name, detail) => `VelMora no puede abrir “${name}”: ${detail}.`,
    // Offers only another name, unlike replaceQuestion, which starts with the same words but asks
    // whether to overwrite.
    nameTaken: (name) => `“${name}” ya existe. Elige otro nombre.`,
    nameRefused: 'Este nombre no se puede usar. Elige otro nombre.',
    nameTooLong: 'Este nombre es demasiado largo. Elige un nombre más corto.',
    // Expects the folder that refused the write, since the advice is to choose another folder;
    // forbidden is the counterpart for opening and takes a name.
    writeProtected: (folder) => `No tienes permiso para guardar en “${folder}”. Elige otra carpeta.`,
    // As in unreadable, the detail must come without its own final period, because the template
    // closes the sentence.
    notCreated: (name, detail) => `VelMora no puede crear “${name}”: ${detail}.`,
    menuBar: 'Menú de la aplicación',
  },
});
