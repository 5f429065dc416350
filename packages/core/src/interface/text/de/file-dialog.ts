/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */
import type { Section } from '../english.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Needs the platform's words, unlike the export texts: the label of the save button comes from
 * words.standard, so that it matches the command elsewhere, and two sentences use a verb that
 * depends on the platform. Everything else is fixed German.
 */
export const fileDialogText: Section<'fileDialog'> = (words) => {
  // Chosen once for the whole section, so that typeLocation and writeProtected below speak the
  // same platform's language.
  const verbs = platformVerbs(words.mac);
  // Plain strings such as typeLocation are put together now, with the words passed in; another
  // platform's words need a new call. The functions keep the same verbs for later.
  return {
    fileDialog: {
      open: 'Öffnen',
      save: words.standard.save,
      cancel: 'Abbrechen',
      name: 'Name:',
      fileType: 'Dateityp',
      up: 'Einen Ordner nach oben',
      location: 'Ort',
      typeLocation: `Pfad tippen oder ${verbs.paste}`,
      newFolder: 'Neuer Ordner',
      create: 'Erstellen',
      folderName: 'Name des Ordners:',
      columns: { name: 'Name', size: 'Größe', modified: 'Geändert' },
      places: 'Orte',
      placeNames: {
        home: 'Persönlicher Ordner',
        desktop: 'Schreibtisch',
        documents: 'Dokumente',
        downloads: 'Downloads',
        music: 'Musik',
        pictures: 'Bilder',
        videos: 'Videos',
        computer: 'Computer',
      },
      emptyFolder: 'Dieser Ordner ist leer.',
      noneOfType: 'Dieser Ordner enthält keine Dateien dieses Typs.',
      replace: 'Ersetzen',
      // Asks about the file by name, while replaceFile below names the folder and what would be
      // lost.
      replaceQuestion: (name) => `„${name}“ gibt es bereits. Möchtest du die Datei ersetzen?`,
      // Does not name the file but says „mit diesem Namen“, so it reads right only next to a text
      // that does, such as replaceQuestion.
      replaceFile: (folder) =>
        `In „${folder}“ gibt es eine Datei mit diesem Namen. Wenn du sie ersetzt, geht ihr Inhalt verloren.`,
      // Offers two ways out, since a mistyped name and a wrong folder look the same here.
      missing: (name) => `VelMora kann „${name}“ nicht finden. Prüfe den Namen oder wähle einen anderen Ordner.`,
      // The comma before the name belongs to the infinitive clause and has to stay outside the
      // quotation marks.
      forbidden: (name) => `Du hast keine Berechtigung, „${name}“ zu öffnen.`,
      // The detail stands between a colon and the full stop added here, so it has to come without
      // its own; otherwise the sentence ends in two.
      unreadable: (name, detail) => `VelMora kann „${name}“ nicht öffnen: ${detail}.`,
      // Begins like replaceQuestion but offers no replacement, only another name.
      nameTaken: (name) => `„${name}“ gibt es bereits. Wähle einen anderen Namen.`,
      nameRefused: 'Dieser Name ist nicht möglich. Wähle einen anderen Namen.',
      nameTooLong: 'Dieser Name ist zu lang. Wähle einen kürzeren Namen.',
      // The sentence has no „zu“ of its own, so verbs.toSave has to include it, as in „zu
      // speichern“.
      writeProtected: (folder) =>
        `Du hast keine Berechtigung, in „${folder}“ ${verbs.toSave}. Wähle einen anderen Ordner.`,
      // Follows the same rule as unreadable: the detail comes without a full stop.
      notCreated: (name, detail) => `VelMora kann „${name}“ nicht erstellen: ${detail}.`,
      menuBar: 'App-Menü',
    },
  };
};
