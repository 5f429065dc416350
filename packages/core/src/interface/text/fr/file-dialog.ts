/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */
import type { Section } from '../english.ts';

/**
 * Needs no `words`, as the text is the same on each platform. The labels Nom and Nom du dossier
 * already contain their colon with its no-break space, so whatever draws them must not add
 * another.
 */
export const fileDialogText: Section<'fileDialog'> = () => ({
  fileDialog: {
    open: 'Ouvrir',
    save: 'Enregistrer',
    cancel: 'Annuler',
    name: 'Nom\u00A0:',
    fileType: 'Type de fichier',
    up: 'Dossier parent',
    location: 'Emplacement',
    typeLocation: 'Saisir ou coller un chemin',
    newFolder: 'Nouveau dossier',
    create: 'Créer',
    folderName: 'Nom du dossier\u00A0:',
    columns: { name: 'Nom', size: 'Taille', modified: 'Modifié le' },
    places: 'Emplacements',
    placeNames: {
      home: 'Dossier personnel',
      desktop: 'Bureau',
      documents: 'Documents',
      downloads: 'Téléchargements',
      music: 'Musique',
      pictures: 'Images',
      videos: 'Vidéos',
      computer: 'Ordinateur',
    },
    emptyFolder: 'Ce dossier est vide.',
    noneOfType: 'Ce dossier ne contient aucun fichier de ce type.',
    replace: 'Remplacer',
    // Asks before overwriting. `nameTaken` opens with the same words but offers no replacement,
    // only another name.
    replaceQuestion: (name) => `«\u00A0${name}\u00A0» existe déjà. Voulez-vous le remplacer\u00A0?`,
    // Takes the folder and not the file: du même nom refers back to the name in `replaceQuestion`,
    // so this text makes sense only together with that question.
    replaceFile: (folder) =>
      `Un fichier du même nom existe dans «\u00A0${folder}\u00A0». Si vous le remplacez, son contenu sera perdu.`,
    // Says the name was not found, as opposed to `forbidden`, where access is refused.
    missing: (name) => `VelMora ne trouve pas «\u00A0${name}\u00A0». Vérifiez le nom ou choisissez un autre dossier.`,
    forbidden: (name) => `Vous n’avez pas l’autorisation d’ouvrir «\u00A0${name}\u00A0».`,
    // The template adds the full stop after `detail`, so the detail must come without one.
    unreadable: (name, detail) => `VelMora ne peut pas ouvrir «\u00A0${name}\u00A0»\u00A0: ${detail}.`,
    nameTaken: (name) => `«\u00A0${name}\u00A0» existe déjà. Choisissez un autre nom.`,
    nameRefused: 'Ce nom ne peut pas être utilisé. Choisissez un autre nom.',
    nameTooLong: 'Ce nom est trop long. Choisissez un nom plus court.',
    // Concerns saving into a folder, where `forbidden` concerns opening.
    writeProtected: (folder) =>
      `Vous n’avez pas l’autorisation d’enregistrer dans «\u00A0${folder}\u00A0». Choisissez un autre dossier.`,
    // Follows the same rule as `unreadable`: `detail` comes without a final full stop.
    notCreated: (name, detail) => `VelMora ne peut pas créer «\u00A0${name}\u00A0»\u00A0: ${detail}.`,
    menuBar: 'Menu de l’application',
  },
});
