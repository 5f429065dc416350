/** Native menus: their titles, the items that the system fills in by role, and the letters that open an item. */
import type { AppCommandId } from '../../commands/command-keys.ts';
import type { CommandText } from '../en/commands.ts';
import { commandsText } from './commands.ts';
import type { Section } from '../english.ts';
import type { PlatformWords } from '../platform-words.ts';

/** What a command shows or hides, with its article. */
const TOGGLE_NOUNS: Partial<Record<AppCommandId, string>> = {
  'toggle-sidebar': 'la barre latérale',
  'toggle-media': 'la liste Multimédia',
  'toggle-info-view': 'la vue Info',
  'toggle-notes-pane': 'les notes de l’intervenant',
  'toggle-timing': 'la timeline',
  'toggle-filmstrip': 'la pellicule',
  'toggle-properties-pane': 'l’inspecteur',
  'toggle-comments': 'les commentaires',
  'toggle-version-history': 'l’historique des versions',
  'toggle-layers': 'les calques',
  'toggle-rulers': 'les règles',
  'toggle-guides': 'les guides',
  'toggle-grid': 'la grille',
  'toggle-wireframes': 'les filaires 3D',
  'toggle-collaborator-pointers': 'les pointeurs des collaborateurs',
};

/**
 * Labels taken from standard are used again in accessKeys, roleLabels and the menu titles, so one
 * change in the platform words reaches them all. Labels written out in accessKeys, such as
 * 'Nouveau', have to be kept equal to the menu item's text by hand. Each letter written there for
 * such a label occurs in it in the same case, as the 's' of 'Rechercher le suivant'. Letters
 * repeat, for example F for file and close, so a letter alone doesn't identify an entry.
 */
export const menusText: Section<'menus'> = (words) => {
  // Of the two, mac affects a single label here, learnSpelling, which is worded differently on
  // other systems.
  const { mac, standard } = words;
  // Built once per call and then read by showOrHide. For the label of the grid command, that
  // function gives «Masquer la grille» when the grid is shown and «Afficher la grille» when it
  // isn't. A label that isn't in the map is used as it stands after the verb.
  const toggleNouns = toggleNounsByMenu(words);
  return {
    menus: {
      /** Labels, and the letter of each that opens the item where menus have such letters. */
      accessKeys: [
        [standard.selectAll, 't'],
        ['Rechercher le suivant', 's'],
        [standard.file, 'F'],
        [standard.edit, 'd'],
        [standard.view, 'A'],
        [standard.insert, 'I'],
        [standard.format, 'o'],
        [standard.window, 'n'],
        [standard.help, 'e'],
        ['Nouveau', 'N'],
        ['Ouvrir', 'O'],
        [standard.close, 'F'],
        [standard.save, 'E'],
        [standard.quit, 'Q'],
        [standard.undo, 'A'],
        [standard.redo, 'R'],
        [standard.cut, 'C'],
        [standard.copy, 'p'],
        [standard.paste, 'o'],
        [standard.delete, 'S'],
        [standard.find, 'R'],
        [standard.minimize, 'u'],
        ['Ajouter à la disposition comme paramètre fictif', 'f'],
      ] as readonly (readonly [label: string, letter: string])[],
      roleLabels: {
        services: 'Services',
        hide: 'Masquer VelMora',
        hideOthers: 'Masquer les autres',
        unhide: 'Tout afficher',
        quit: standard.quit,
        close: standard.close,
        undo: standard.undo,
        redo: standard.redo,
        cut: standard.cut,
        copy: standard.copy,
        paste: standard.paste,
        pasteAndMatchStyle: standard.pasteAndMatchStyle,
        delete: standard.delete,
        selectAll: standard.selectAll,
        minimize: standard.minimize,
        zoom: 'Zoom',
        front: 'Tout ramener au premier plan',
        windowMenu: standard.window,
        help: standard.help,
        toggleDevTools: 'Afficher/masquer les outils de développement',
        toggleSpellChecker: 'Vérifier l’orthographe lors de la frappe',
      },
      file: standard.file,
      edit: standard.edit,
      insert: standard.insert,
      object: 'Objet',
      slide: 'Diapositive',
      format: standard.format,
      arrange: 'Organiser',
      view: standard.view,
      present: 'Lecture',
      developer: 'Développement',
      noRecentPresentations: 'Aucune présentation récente',
      exportTo: 'Exporter vers',
      exportPdf: 'PDF…',
      exportPngs: 'PNG…',
      find: standard.find,
      placeholder: 'Paramètre fictif',
      line: 'Ligne',
      alignObjects: 'Aligner les objets',
      distributeObjects: 'Répartir les objets',
      matchSize: 'Égaliser la taille',
      combineShapes: 'Combiner les figures',
      goTo: 'Aller à',
      lists: 'Listes',
      font: 'Police',
      table: 'Tableau',
      deleteSection: 'Retirer la section et les diapositives',
      moveSectionUp: 'Monter la section',
      moveSectionDown: 'Descendre la section',
      exitTheme: 'Quitter le thème',
      lock: 'Verrouiller',
      unlock: 'Déverrouiller',
      show: 'Afficher',
      unskipSlide: 'Ne plus ignorer la diapositive',
      editLink: 'Modifier le lien…',
      undoNamed: standard.undoNamed,
      redoNamed: standard.redoNamed,
      viewZoom: 'Zoom',
      exitFullScreen: 'Quitter le mode plein écran',
      spellingAndGrammar: 'Orthographe et grammaire',
      noGuesses: 'Aucune suggestion',
      learnSpelling: mac ? 'Apprendre l’orthographe' : 'Ajouter au dictionnaire',
      unlearnSpelling: 'Désapprendre l’orthographe',
      /** The name is a command's own menu label. */
      showOrHide: (shown, name) => `${shown ? 'Masquer' : 'Afficher'} ${toggleNouns.get(name) ?? name}`,
      // This function doesn't cut the text. The caller does so and sets shortened, which puts the
      // ellipsis inside the guillemets, next to the cut word.
      lookUp: (text, shortened) => `Rechercher «\u00A0${text}${shortened ? '…' : ''}\u00A0»`,
    },
  };
};

/**
 * Turns the table by command id into one by menu label, because a label is what showOrHide
 * receives. It takes the same platform words as the menus: labels made with other words might not
 * match, and the noun with its article would be lost.
 */
function toggleNounsByMenu(words: PlatformWords): ReadonlyMap<string, string> {
  // The annotation gives each command the general CommandText type, so menu can be read the same
  // way on every one, even where it is absent.
  const commands: Readonly<Record<AppCommandId, CommandText>> = commandsText(words).commands;
  // Object.entries types its keys as plain strings, hence the cast back to a command id. Labels
  // have to differ between these commands: if two were equal, the later entry of TOGGLE_NOUNS
  // would replace the earlier one.
  return new Map(Object.entries(TOGGLE_NOUNS).map(([id, noun]) => [commands[id as AppCommandId].menu ?? '', noun]));
}
