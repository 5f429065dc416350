/**
 * Themes, their files and their fonts.
 */
import type { themeMessages as english } from '../../../../messages/english/themes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, counted } from '../phrases.ts';
import { settingsNoun } from '../platform-words.ts';

/**
 * Produces the French sentences about themes, masters, layouts and font files, after being given
 * the platform's words. Three entries use those words: one names this computer, and two take the
 * singular of settingsNoun, which must stay masculine because "un" stands before it. A nested
 * reason goes through word; where it is optional, the space before it sits inside the same
 * condition, so an absent reason leaves the sentence ending at its full stop. File keys and JSON
 * words such as "overrides" stay untranslated, since they must match what the user finds in the
 * file. Keys are checked against the English catalogue.
 */
export const themeMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'theme.invalid-font-role': ({ role }) => `"${role}" n’est pas un rôle de police.`,
  'theme.font-source-owned-by-app': ({ family }) =>
    `Seule l’app VelMora peut incorporer ${family} depuis ${words.thisComputer}.`,
  'theme.font-files-required': ({ family }) =>
    `${family} n’est pas une police incluse dans VelMora. Incorporez ses fichiers de police au thème pour l’utiliser.`,
  'theme.invalid-color-role': ({ role }) => `"${role}" n’est pas un rôle de couleur.`,
  'theme.master-scheme-missing': ({ scheme }) => `Ce maître n’a pas de jeu de couleurs "${scheme}".`,
  'theme.invalid-text-mark': ({ mark }) => `"${mark}" n’est pas une marque de texte.`,
  'theme.invalid-mark-property': ({ property }) => `"${property}" n’est pas une clé de marque.`,
  'theme.invalid-text-style-property': ({ property }) => `"${property}" n’est pas une clé de style de texte.`,
  'theme.unknown-master-setting': ({ type }) => `"${type}" n’est pas un ${settingsNoun(words.mac).one} du maître.`,
  'theme.unknown-layout-setting': ({ type }) => `"${type}" n’est pas un ${settingsNoun(words.mac).one} de disposition.`,
  'theme.layout-own-object-missing': ({ id }) => `La disposition n’a pas d’objet "${id}" qui lui soit propre.`,
  'theme.scheme-missing': ({ scheme }) => `Le thème n’a pas de jeu de couleurs "${scheme}".`,
  'theme.placeholder-type': () =>
    'Seuls une zone de texte, une image, une vidéo, un graphique ou un tableau peuvent devenir un paramètre fictif.',
  'theme.placeholder-sample-replace': () =>
    'Pour changer l’image ou la vidéo d’un paramètre fictif, choisissez «\u00A0Remplacer…\u00A0».',
  'theme.not-own-picture': ({ id }) => `Le thème n’a pas d’image ni de vidéo "${id}" qui lui soit propre.`,
  'theme.picture-location': () => 'Une illustration doit être un fichier image ou vidéo du dossier du thème.',
  'theme.layout-scheme-undefined': ({ layout, scheme }) =>
    `La disposition "${layout}" utilise le jeu de couleurs "${scheme}". Le maître n’a pas ce jeu de couleurs.`,
  'theme.install-inside-destination': () =>
    'Un thème ne peut pas être ajouté depuis l’intérieur de son dossier de destination.',
  'theme.already-installed': ({ name }) => `Cette présentation a déjà le thème «\u00A0${name}\u00A0».`,
  'theme.package-mismatch': ({ file }) =>
    `Les fichiers du thème ne correspondent pas au «\u00A0manifest.json\u00A0» de son paquet. Le premier qui diffère est «\u00A0${file}\u00A0».`,
  'theme.example-entry': ({ entry }) =>
    `«\u00A0${entry}\u00A0» ne fait pas partie de la présentation d’exemple d’un thème. Le dossier «\u00A0example\u00A0» ne peut contenir que les fichiers «\u00A0presentation.velc\u00A0» et «\u00A0slides.md\u00A0», et les dossiers «\u00A0media\u00A0» et «\u00A0generated\u00A0».`,
  'theme.example-folder': () =>
    '«\u00A0example\u00A0» est un fichier, pas un dossier. Le dossier «\u00A0example\u00A0» ne peut contenir que les fichiers «\u00A0presentation.velc\u00A0» et «\u00A0slides.md\u00A0», et les dossiers «\u00A0media\u00A0» et «\u00A0generated\u00A0».',
  'theme.unlisted-folder': ({ folder }) =>
    `«\u00A0${folder}\u00A0» ne contient aucun fichier indiqué dans «\u00A0manifest.json\u00A0». Un paquet de thème ne peut contenir que «\u00A0manifest.json\u00A0», les fichiers qu’il indique et les dossiers «\u00A0previews\u00A0» et «\u00A0example\u00A0».`,
  'theme.previews-folder': () =>
    '«\u00A0previews\u00A0» est un fichier, pas un dossier. Le dossier «\u00A0previews\u00A0» ne peut contenir que «\u00A0cover.jpg\u00A0» et un dossier «\u00A0slides\u00A0» avec «\u00A01.jpg\u00A0», «\u00A02.jpg\u00A0», etc.',
  'theme.invalid-preview': ({ entry }) =>
    `«\u00A0${entry}\u00A0» n’est pas une des images d’aperçu d’un thème. Le dossier «\u00A0previews\u00A0» ne peut contenir que «\u00A0cover.jpg\u00A0» et un dossier «\u00A0slides\u00A0» avec «\u00A01.jpg\u00A0», «\u00A02.jpg\u00A0», etc.`,
  'theme.reserved-name': ({ entry, name }) =>
    `Un paquet de thème ne peut pas contenir «\u00A0${entry}\u00A0», car c’est une autre graphie de «\u00A0${name}\u00A0». Renommez cet élément.`,
  'theme.path-too-long': ({ entry }) =>
    `Le chemin de «\u00A0${entry}\u00A0» est trop long. Utilisez des noms plus courts ou moins de dossiers.`,
  'theme.move-interrupted': ({ source, transaction }) =>
    `Un déplacement de disposition interrompu a laissé ${source} dans ${transaction}. Remettez-le à sa place ou supprimez-le.`,
  'theme.layout-missing': ({ layout }) => `Le thème n’a pas de disposition "${layout}".`,
  'theme.layout-unread': ({ layout, reason }, word) =>
    `VelMora ne peut pas lire la disposition "${layout}".${reason ? ` ${word(reason)}` : ''}`,
  'theme.layout-scheme-stale': ({ layout, scheme }) =>
    `La disposition "${layout}" utilise le jeu de couleurs "${scheme}". Le thème n’a pas ce jeu de couleurs. En attendant, la diapositive affiche le jeu de couleurs «\u00A0light\u00A0».`,
  'theme.scheme-stale': ({ scheme, shown }) =>
    `Le thème n’a pas de jeu de couleurs "${scheme}". En attendant, la diapositive affiche le jeu de couleurs «\u00A0${shown}\u00A0».`,
  'theme.layout-collision': ({ id }) =>
    `L’objet "${id}" n’est pas dessiné, car un objet du maître a le même identifiant. Modifiez l’objet du maître sous les "overrides" de la disposition.`,
  'theme.layout-warning': ({ layout, reason }, word) => `Disposition "${layout}"\u00A0: ${word(reason)}`,
  'theme-file.layout-key': ({ file, key }) => `${file}\u00A0: "${key}" n’est pas une clé de disposition.`,
  'theme-file.format-version': ({ file, readable }) =>
    `${file}\u00A0: "velmora" doit être une version entre guillemets, comme "${readable}".`,
  'theme-file.type': ({ file, type }) => `${file}\u00A0: "type" doit être "${type}".`,
  'theme-file.layout-camera': ({ file }) =>
    `${file}\u00A0: la caméra appartient au maître. Une disposition la modifie sous "overrides".`,
  'theme-file.layout-world': ({ file }) =>
    `${file}\u00A0: le Monde appartient au maître. Une disposition le modifie sous "overrides".`,
  'theme-file.text-map': ({ file }) => `${file}\u00A0: "text" doit associer les identifiants d’objet à leurs mots.`,
  'theme-file.text-object': ({ file, id }) =>
    `${file}\u00A0: "text.${id}" ne nomme aucun texte, tableau, graphique ni aucune figure de ce fichier.`,
  'theme-file.text-value': ({ file, id }) => `${file}\u00A0: "text.${id}" doit être des mots.`,
  'theme-file.layout-order': ({ at }) => `"${at}" doit énumérer des clés de disposition, sans répétition.`,
  'theme-file.order-unknown': ({ name, at }) =>
    `"${name}" est ignoré dans "${at}", car rien ne porte ce nom dans le thème.`,
  'theme-file.category-unknown': ({ at, category }) =>
    `"${at}" est "${category}". VelMora n’a pas cette catégorie et range le thème sous «\u00A0Autres\u00A0».`,
  'theme-file.file-scheme-undefined': ({ at, scheme }) =>
    `"${at}" nomme un fichier pour le jeu de couleurs "${scheme}". Le maître n’a pas ce jeu de couleurs.`,
  'theme-file.file-missing': ({ missing, files }) =>
    `«\u00A0${missing}\u00A0» manque dans le dossier du thème. Ce fichier est nommé dans ${list(files)}.`,
  'theme-file.id-kept': () => '"id" ne peut pas changer. Rétablissez sa valeur d’origine.',
  'themes.unstable': ({ path, attempts, reason }, word) =>
    `Le dossier de thèmes ${path} n’a pas cessé de changer pendant ${counted(attempts, 'tentative', 'tentatives')} de lecture.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unread': ({ path, reason }, word) =>
    `Impossible de lire le dossier de thèmes ${path}.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unreadable': () => 'Impossible de lire le thème.',
  'themes.arriving': () =>
    'Des fichiers de cette présentation sont encore en chemin. Les diapositives apparaîtront dès leur arrivée.',
  'discovery.moves-uninspected': ({ path, reason }, word) =>
    `Impossible de rechercher dans ${path} des déplacements de disposition interrompus.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.master-missing': ({ folder }) => `${folder}/ n’a pas de master.json dont le "type" est "master".`,
  'discovery.master-invalid': ({ path, reason }, word) =>
    `Le maître ${path} du thème ne peut pas être lu.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.format-marker': ({ readable }) => `"velmora" doit être une version entre guillemets, comme "${readable}".`,
  'discovery.master-file': ({ path }) => `${path}\u00A0: "type" doit être "master".`,
  'discovery.layout-file': ({ path }) =>
    `${path}\u00A0: "type" doit être "layout". Seul master.json peut être "master".`,
  'master.font-unused': ({ at }) => `"${at}" nomme une famille de polices. Aucun rôle de police ne l’utilise.`,
  'master.same-font-family': ({ at, first, second }) =>
    `"${at}"\u00A0: «\u00A0${first}\u00A0» et «\u00A0${second}\u00A0» comptent comme une seule famille de polices. Indiquez tous ses fichiers sous un seul des deux noms.`,
  'master.font-family': ({ at }) => `"${at}" doit être un seul nom valide de famille de polices.`,
  'master.font-file': ({ at }) => `"${at}" doit nommer un fichier de police .eot incorporé.`,
  'master.hex': ({ at }) => `"${at}" doit être une couleur hexadécimale.`,
  'master.scheme-required': ({ scheme }) =>
    `"schemes.${scheme}" manque. Les "schemes" du maître ont besoin des clés "light" et "dark".`,
  'master.scheme-name': ({ scheme }) => `"schemes.${scheme}" a un nom de jeu de couleurs non valide.`,
  'master.role-name': ({ at }) => `"${at}" n’est pas un nom de rôle valide.`,
  'master.none-role': ({ at }) =>
    `"${at}.none"\u00A0: "none" ne peut pas être un rôle de couleur. Il signifie l’absence de peinture.`,
  'master.brand-color-undefined': ({ at, name }) => `"${at}"\u00A0: le maître n’a pas de couleur de marque "${name}".`,
  'master.style-name': ({ name }) => `"text-styles.${name}" a un nom de style non valide.`,
  'master.color': ({ at }) => `"${at}" doit être un rôle de couleur ou une couleur hexadécimale.`,
  'master.entry-name': ({ at }) => `"${at}" a un nom non valide.`,
  'master.one-line': ({ at }) => `"${at}" doit être du texte non vide sur une ligne.`,
  'font.cut-short': () => 'Le fichier de police est incomplet.',
  'font.not-opentype': () => 'Ce n’est pas une police OpenType.',
  'font.table-cut-short': ({ table }) => `La table ${table} de la police est incomplète.`,
  'font.collection-cut-short': () => 'La collection de polices est incomplète.',
  'font.no-such-face': () => 'La collection n’a pas ce style de police.',
  'font.tables-missing': () => 'Il manque à la police les tables nécessaires pour l’incorporer.',
  'font.embedded-cut-short': () => 'La police incorporée est incomplète.',
  'font.not-embedded': () => 'Ce n’est pas une police incorporée.',
  'font.compressed': () => 'VelMora ne peut pas lire les polices incorporées compressées.',
  'font.one-face': () => 'Un fichier de police ne doit contenir qu’un seul style.',
  'font.not-served': () => 'Ce n’est pas un fichier de police inclus dans VelMora.',
  'font.system-only': ({ family }) => `La licence de ${family} ne couvre que le système de son éditeur.`,
  'font.view-and-print': ({ family }) => `${family} ne peut être incorporée que pour l’affichage et l’impression.`,
  'font.bitmaps-only': ({ family }) => `${family} ne peut être incorporée que sous forme de bitmaps.`,
  'font.restricted': ({ family }) => `${family} ne peut pas être incorporée.`,
  'font.embedding-unknown': ({ family }) => `${family} n’indique pas si elle peut être incorporée.`,
});
