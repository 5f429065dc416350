/**
 * Reading and writing the files of a presentation.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { fileMessages as english } from '../../../../messages/english/files.ts';
import { quotedKeyList } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { groupedNumber, counted, quotedList, expectedValues } from '../phrases.ts';
import { textBlockWords } from './words.ts';

/**
 * Supplies the French messages about reading, checking and writing a presentation's files. A
 * caller passes the platform's vocabulary to fileMessages and gets a table of functions, which
 * turn paths, keys and ids into sentences. Small tables of words, of which this is the first, hold
 * the nouns that depend on a value, and spanRule finishes one sentence with the rule that was
 * broken. Messages that wrap another receive a word function and render the inner reason through
 * it. This table is typed by plain strings, so a media type without an entry is printed as it
 * stands.
 */
const MEDIA_TYPE_WORDS: Readonly<Record<string, string>> = { image: 'image', video: 'vidéo', audio: 'audio' };

/**
 * These phrases open a sentence, hence the capital and the demonstrative, which carries the
 * gender: "Cette présentation" but "Ce maître". Both messages that read the table continue with
 * the singular "utilise", so an added entry has to be singular, while its gender doesn't matter. A
 * kind with no entry falls back to "Ce fichier" at each lookup. The keys are the kind values
 * themselves, including the ones with a space, and are not shown to the reader.
 */
const NEWER_FILE_SUBJECTS: Readonly<Record<string, string>> = {
  presentation: 'Cette présentation',
  layout: 'Cette disposition',
  master: 'Ce maître',
  'styles file': 'Ce fichier de styles',
  'theme package': 'Ce paquet de thème',
};

/**
 * The outer words is read just for the name of the computer in file.unsupported-drive;
 * file.light-type destructures its own words, a list of allowed values, which hides it there.
 * Keys, ids and values from the files mostly stand in straight quotes, as they are typed, while
 * names of files and folders on disk mostly stand in guillemets with no-break spaces. The
 * respelling messages use JSON.stringify so that line breaks and quotes inside a fragment show up
 * as escapes on one line. When at is empty or absent, messages that allow for it start with the
 * key or the reason instead.
 */
export const fileMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'file.read-only': ({ file }) => `${file} est en lecture seule. Autorisez-y l’écriture, puis réessayez.`,
  'file.changed-while-copied': ({ file }) => `«\u00A0${file}\u00A0» a changé pendant sa copie. Réessayez.`,
  'file.file-location': ({ file }) =>
    `"${file}" doit être un fichier du dossier media ou generated de la présentation.`,
  'file.type': () => '"type" doit être "presentation".',
  'file.slide-map': () => '"slides" doit être une fiche qui contient chaque diapositive sous son identifiant.',
  'file.slide-id': ({ id }) => `Pour désigner une diapositive, "${id}" doit être un identifiant, comme "title-card".`,
  'file.layout-key': ({ at }) => `"${at}.layout" doit être une clé de disposition.`,
  'file.comments-object': () => '"comments" doit être une fiche.',
  'file.steps-array': ({ at }) => `"${at}" doit être une liste d’étapes.`,
  'file.object-id': ({ id }) => `Pour désigner un objet, "${id}" doit être un identifiant, comme "title-card".`,
  'file.override-type': ({ at }) =>
    `"${at}" modifie un objet hérité et ne peut pas lui donner de type. Placez les nouveaux objets sous "objects".`,
  'file.override-fill': ({ at }) =>
    `"${at}" ne peut pas avoir à la fois "file" et "type". Retirez "type" pour afficher le fichier, ou "file" pour afficher un graphique ou un tableau.`,
  'file.override-fill-type': ({ at }) =>
    `Dans "${at}", "type" doit être "chart" ou "table". Pour afficher une image ou une vidéo, retirez "type" et utilisez "file".`,
  'file.objects-array': ({ at }) => `"${at}" doit être une liste d’objets, de l’arrière-plan au premier plan.`,
  'file.uninherited-order-id': ({ at, id }) => `"${at}" nomme "${id}", mais aucun objet n’est hérité ici.`,
  'file.object-entry': ({ at }) => `"${at}" doit être la fiche d’un objet ou l’identifiant d’un objet hérité.`,
  'file.object-repeated': ({ id, at }) => `L’objet "${id}" apparaît plusieurs fois dans "${at}".`,
  'file.object-owned-and-overridden': ({ id }) =>
    `L’objet "${id}" apparaît à la fois sous "overrides" et sous "objects".`,
  'file.inherited-change': () => 'Les modifications d’un objet hérité vont sous "overrides".',
  'file.own-camera': () =>
    'Une diapositive ne peut pas avoir "type": "camera". Modifiez la caméra du maître sous les "overrides" de la diapositive.',
  'file.own-world': () =>
    'Une diapositive ne peut pas avoir "type": "world". Modifiez le Monde du maître sous les "overrides" de la diapositive.',
  'file.generation-in-theme': ({ id }) =>
    `L’objet ${id} conserve la façon dont son image a été créée. Un thème ne peut contenir que l’image finie.`,
  'file.text-model-in-theme': ({ id }) =>
    `L’objet ${id} a un modèle 3D de son texte. Seul le texte d’une diapositive peut en avoir un.`,
  'file.placeholder-boolean': ({ at }) => `"${at}.placeholder" doit être true ou false.`,
  'file.placeholder-layout': ({ at }) => `"${at}.placeholder-layout" doit être une clé de disposition.`,
  'file.theme-path': ({ at }) =>
    `"${at}" doit être un chemin de fichier situé dans le dossier du thème, non masqué, autre que manifest.json et hors des dossiers previews et example.`,
  'file.master-placeholder': ({ id }) =>
    `L’objet ${id} est un paramètre fictif. Seule une disposition peut avoir des paramètres fictifs.`,
  'file.placeholder-type': ({ id }) =>
    `L’objet ${id} est un paramètre fictif. Son type doit être text, image, video, chart ou table.`,
  'file.placeholder-single-file': ({ at }) =>
    `"${at}.file" est l’exemple d’un paramètre fictif. Ce doit être un seul fichier.`,
  'file.id-mismatch': () => 'La valeur "id" de l’en-tête YAML du fichier .md diffère de celle du fichier .velc.',
  'file.slide-marker-repeated': ({ id }) => `Le fichier .md contient plusieurs marqueurs pour la diapositive "${id}".`,
  'file.slide-missing': ({ id }) =>
    `Le fichier .md contient un marqueur pour la diapositive "${id}", mais celle-ci n’est pas dans le fichier .velc.`,
  'file.slide-marker-missing': ({ id }) =>
    `Le fichier .velc contient la diapositive "${id}", mais le fichier .md n’a pas de marqueur pour elle.`,
  'file.notes-repeated': ({ id }) => `Le fichier .md contient plusieurs blocs de notes pour la diapositive "${id}".`,
  'file.text-block-repeated': ({ object, slide }) =>
    `Le fichier .md contient plusieurs blocs <!-- text: ${object} --> pour la diapositive "${slide}".`,
  'file.paragraph-id-repeated': ({ name, id }) =>
    `Un paragraphe du bloc de texte "${name}" répète l’identifiant "${id}" d’un paragraphe précédent. Il est lu comme un nouveau paragraphe.`,
  'file.paragraph-id-misspelled': ({ comment, name }) =>
    `"${comment}" dans le bloc de texte "${name}" est lu comme une note, et non comme un identifiant de paragraphe. Un identifiant de paragraphe se place à la fin de la dernière ligne du paragraphe, comme dans <!-- id: k3x9a2 -->. Il commence par une lettre minuscule, suivie de lettres minuscules et de chiffres séparés par des traits d’union simples.`,
  'file.paragraph-id-later': ({ id, name }) =>
    `L’identifiant "${id}" dans le bloc de texte "${name}" est sur un paragraphe ultérieur d’un élément de liste. Aucune étape ne peut l’y désigner. L’identifiant d’un élément de liste se place à la fin de son premier paragraphe.`,
  'file.span-key-unknown': ({ block, name, key }) =>
    `Un passage du ${textBlockWords(block, name)} contient "${key}". VelMora ignore cette clé, car un passage ne peut avoir que "color", "font-weight" et "font-style".`,
  'file.span-value-invalid': ({ block, name, key, value }) =>
    `Dans un passage du ${textBlockWords(block, name)}, "${key}" est réglé sur "${value}". VelMora ignore cette valeur, car ${spanRule(key)}`,
  'file.span-key-repeated': ({ block, name, key }) =>
    `Un passage du ${textBlockWords(block, name)} contient "${key}" plusieurs fois. VelMora ne retient que la première.`,
  'file.media-type': ({ at, type, file }) =>
    `"${at}" doit être un fichier ${MEDIA_TYPE_WORDS[type] ?? type} pris en charge, et non "${file}".`,
  'file.media-file': ({ file }) =>
    `Le fichier "${file}" n’est ni une image, ni une vidéo, ni un fichier audio, ni un fichier GLB.`,
  'file.media-required': ({ type }) => `Le type d’objet ${type} a besoin d’un fichier.`,
  'file.key-drawn-without': ({ key, object }) => {
    // Each of the three cases says what is drawn in place of the missing value, because the object
    // still appears on the slide: an icon without a glyph, an empty picture or a rectangle. The
    // sentences are whole and not assembled, since the noun, the visible effect and the key all
    // change together.
    if (key === 'icon') return `L’icône "${object}" n’affiche aucun glyphe, car elle n’a pas de "icon".`;
    // Here "file" concerns a video that has no file yet and is shown as an empty picture. It is
    // separate from file.media-required, which says that an object type can't do without a file at
    // all.
    if (key === 'file') return `La vidéo "${object}" affiche une image vide, car elle n’a pas de "file".`;
    // The last case has no test of its own, so any key other than icon and file ends up here and
    // is described as a missing "shape-type". A further key that can be absent needs its own
    // branch above this line, or its object would be called a figure drawn as a rectangle.
    return `La figure "${object}" est un rectangle, car elle n’a pas de "shape-type".`;
  },
  'file.model-file-required': () => 'Un modèle a besoin d’un fichier GLB.',
  'file.model-file-type': ({ file }) => `Le fichier d’un modèle doit être un GLB, et non "${file}".`,
  'file.web-video-url': ({ at }) => `"${at}" doit être l’URL d’une vidéo YouTube ou Vimeo.`,
  'file.object-type': () =>
    'Le type d’un objet doit être l’une des valeurs "text", "table", "image", "video", "audio", "web-video", "shape", "path", "icon", "line", "group", "chart", "camera", "model", "light", "shadow-catcher", "floor" ou "world".',
  'file.camera-elsewhere': ({ id }) => `L’identifiant d’une caméra doit être "camera", et non "${id}".`,
  'file.camera-id-taken': ({ type }) =>
    `Seule la caméra peut avoir l’identifiant "camera", pas un objet de type ${type}.`,
  'file.world-elsewhere': ({ id }) => `L’identifiant du Monde doit être "world", et non "${id}".`,
  'file.world-id-taken': ({ type }) => `Seul le Monde peut avoir l’identifiant "world", pas un objet de type ${type}.`,
  'file.parent-id': () => '"parent" doit être l’identifiant d’un objet.',
  'file.3d-position': () => 'Un modèle, une lumière ou un récepteur d’ombres a besoin de "position": { x, y, z }.',
  'file.floor-parent': () => 'Un sol ne peut pas avoir de parent.',
  'file.floor-position': ({ at }) => `"${at}"\u00A0: un sol ne se déplace que vers le haut ou le bas, le long de "y".`,
  'file.light-key': ({ at, key, type }) =>
    at ? `"${at}.${key}" n’est pas une clé des lumières ${type}.` : `"${key}" n’est pas une clé des lumières ${type}.`,
  'file.shape-key': ({ at, key, kind }) =>
    at ? `"${at}.${key}" n’est pas une clé des figures ${kind}.` : `"${key}" n’est pas une clé des figures ${kind}.`,
  'file.object-key': ({ at, key, type }) =>
    at ? `"${at}.${key}" n’est pas une clé des objets ${type}.` : `"${key}" n’est pas une clé des objets ${type}.`,
  'file.frame-height-auto-size': ({ at }) =>
    `"${at}" ne peut pas avoir de hauteur. "auto-size" adapte la hauteur de la zone au texte, sauf si la zone a un "text-path".`,
  'file.frame-width-auto-size': ({ at }) =>
    `"${at}" ne peut pas avoir de largeur. "auto-size" adapte la largeur de la zone au texte, sauf si la zone a un "text-path" ou un "column-count" de 2 ou plus.`,
  'file.frame-height-table': ({ at }) =>
    `"${at}" ne peut pas avoir de hauteur. Les rangs d’un tableau déterminent sa hauteur.`,
  'file.frame-width-table': ({ at }) =>
    `"${at}" ne peut pas avoir de largeur. Les colonnes d’un tableau déterminent sa largeur.`,
  'file.light-intensity': ({ at, type }) =>
    `${at ? `"${at}"\u00A0: une` : 'Une'} lumière ${type} a besoin de "intensity" en watts.`,
  'file.3d-parent': () => '"parent" doit être l’identifiant d’un modèle ou d’une lumière.',
  'file.parent-node-without-parent': () => '"parent-node" a besoin de "parent". Il désigne un nœud du parent.',
  'file.boolean': ({ at }) => `"${at}" doit être true ou false.`,
  'file.frontmatter-missing': () => 'Le fichier .md doit commencer par un en-tête YAML.',
  'file.frontmatter-unclosed': () => 'L’en-tête YAML du fichier .md n’a pas de ligne --- de fin.',
  'file.frontmatter-too-long': ({ limit }) =>
    `L’en-tête YAML du fichier .md peut compter au plus ${groupedNumber(limit)} caractères.`,
  'file.frontmatter-fence-spaces': () =>
    'L’en-tête YAML du fichier .md contient une ligne --- qui se termine par des espaces ou des tabulations. Retirez-les.',
  'file.frontmatter-carriage-returns': () =>
    'L’en-tête YAML du fichier .md contient une ligne qui se termine par un retour chariot seul. Enregistrez le fichier avec des fins de ligne LF ou CRLF.',
  'file.section-heading': ({ id }) =>
    `La section "${id}" a besoin d’une ligne de titre sous son marqueur, comme # Nom.`,
  'file.section-heading-comment': ({ id, line }) =>
    `La section "${id}" a un commentaire dans sa ligne de titre. Retirez-le de "${line}".`,
  'file.section-repeated': ({ id }) => `La section "${id}" apparaît plusieurs fois.`,
  'file.marker-outside-slide': () =>
    'Un marqueur de texte ou de notes n’est pas sous un marqueur de diapositive. Déplacez-le sous sa diapositive.',
  'file.slide-outside-section': ({ id }) =>
    `La diapositive "${id}" précède la première section. Dès qu’il y a des sections, chaque diapositive doit être dans l’une d’elles.`,
  'file.frontmatter-one-line': ({ key }) => `"${key}" doit tenir sur une ligne dans l’en-tête YAML du fichier .md.`,
  'file.frontmatter-twice': ({ key }) => `"${key}" apparaît plusieurs fois dans l’en-tête YAML du fichier .md.`,
  'file.frontmatter-escape': ({ key }) =>
    `"${key}" contient une séquence d’échappement YAML non valide dans l’en-tête YAML du fichier .md.`,
  'file.frontmatter-form': ({ key }) =>
    `Dans l’en-tête YAML du fichier .md, "${key}" doit être écrit sous la forme "${key}: value".`,
  'file.frontmatter-plain': ({ key, quoted }) =>
    `La valeur de "${key}" doit être entre guillemets, comme dans ${quoted}.`,
  'file.format-version': ({ at, readable }) => `"${at}" doit être une version entre guillemets, comme "${readable}".`,
  'file.newer-minor-content': ({ kind }) =>
    `${NEWER_FILE_SUBJECTS[kind] ?? 'Ce fichier'} utilise des fonctions d’une version plus récente de VelMora. Elles sont conservées telles quelles.`,
  'file.rounded-number': () =>
    'Certains nombres de cette présentation ont plus de six décimales. VelMora les arrondit à six.',
  'file.respelled-markdown': ({ written, rewritten }) =>
    `VelMora écrit ${JSON.stringify(written)} sous la forme ${JSON.stringify(rewritten)} dans la partie renvoyée. Copiez le "old" de la prochaine modification à partir de cette partie. Pour qu’un signe de ponctuation s’affiche tel quel, placez une barre oblique inverse devant lui.`,
  'file.respelled-chart-number': ({ written, rewritten }) =>
    `VelMora écrit ${JSON.stringify(written)} sous la forme ${JSON.stringify(rewritten)} dans la partie renvoyée. Copiez le "old" de la prochaine modification à partir de cette partie. Dans les nombres d’un graphique, une virgule groupe les chiffres et un point marque les décimales.`,
  'file.issue-count-limit': ({ count }) => `VelMora omet ${counted(count, 'autre problème', 'autres problèmes')}.`,
  'file.uuid': ({ at }) => `"${at}" doit être un UUID en minuscules.`,
  'file.theme-key': ({ at }) =>
    `"${at}" doit être une clé de thème, comme "basic". La clé d’un thème est le nom de son dossier dans le dossier themes de la présentation.`,
  'file.scheme-name': ({ at }) => `"${at}" doit être un nom de jeu de couleurs.`,
  'file.file-path': ({ at }) =>
    `"${at}" doit être un chemin de fichier dans le dossier de la présentation ou du thème.`,
  'file.marker-id': ({ marker, id }) =>
    `Dans un marqueur ${marker}, "${id}" doit être un identifiant, comme "title-card".`,
  'file.marker-line-break': ({ marker }) => `Le marqueur ${marker} doit se terminer par un saut de ligne.`,
  'file.marker-unsupported': ({ line }) =>
    `VelMora ne peut pas lire "${line}", car un marqueur du fichier .md n’a pas besoin de marqueur de fin. Supprimez le marqueur de fin.`,
  'file.marker-invalid': ({ line }) =>
    `VelMora ne peut pas lire "${line}", car un marqueur occupe sa propre ligne et s’écrit en minuscules sous l’une des formes <!-- slide: intro -->, <!-- section: intro -->, <!-- text: intro --> ou <!-- notes -->. Corrigez le marqueur.`,
  'file.code-block-unclosed': () =>
    'Tous les marqueurs après cette ligne font partie du code, car le bloc de code qui commence ici n’est pas fermé. Fermez-le avant le marqueur suivant.',
  'file.block-too-long': ({ limit }) =>
    `Le bloc qui commence ici peut compter au plus ${groupedNumber(limit)} caractères.`,
  'file.merge-conflict': () =>
    'Un conflit de fusion commence ici. Gardez les lignes voulues et supprimez les lignes <<<<<<<, ======= et >>>>>>>.',
  'file.words-before-slide': () =>
    'Le texte placé avant le premier marqueur de diapositive n’appartient à aucune diapositive. Déplacez-le sous le marqueur de texte ou de notes d’une diapositive.',
  'file.words-outside-slide': () =>
    'Le texte placé hors d’un bloc de diapositive n’appartient à aucune diapositive. Déplacez-le sous le marqueur de texte ou de notes d’une diapositive.',
  'file.text-outside-blocks': ({ id }) =>
    `La diapositive "${id}" contient du texte hors de ses marqueurs de texte et de notes.`,
  'file.record-keys': ({ at, unknown, missing }) => {
    // Each fragment starts with its own verb, "a" for unknown keys and "n’a pas" for missing ones,
    // so either can follow the quoted path directly. An empty list adds no fragment. Just the
    // unknown keys need a singular and a plural, because the missing ones are listed without a
    // noun. Unknown keys come first, which suits a misspelled key: the reader sees the wrong name
    // and then the one that is absent.
    const problems = [
      ...(unknown.length > 0
        ? [`a ${unknown.length === 1 ? 'la clé inconnue' : 'les clés inconnues'} ${quotedKeyList(unknown)}`]
        : []),
      ...(missing.length > 0 ? [`n’a pas ${quotedKeyList(missing)}`] : []),
    ];
    // There are at most two fragments, so a plain "et" between them is enough and no commas are
    // needed. One unknown key and one missing key on the same record read as a single sentence, "a
    // la clé inconnue" and its name, then "et n’a pas" and the other name; with one kind of
    // problem the "et" disappears. The caller has to report at least one key in either list, since
    // the verb comes from the fragments.
    return `"${at}" ${problems.join(' et ')}.`;
  },
  'file.in-field': ({ at, reason }, word) => `${at ? `"${at}"\u00A0: ` : ''}${word(reason)}`,
  'file.in-file': ({ file, reason }, word) => `${file}\u00A0: ${word(reason)}`,
  'file.newer-format': ({ kind, declared, readable }) =>
    `${NEWER_FILE_SUBJECTS[kind] ?? 'Ce fichier'} utilise le format "${declared}". Cette version de VelMora lit le format ${readable}. Mettez VelMora à jour pour l’ouvrir.`,
  'file.incomplete': ({ file }) => `Impossible de lire ${file}, car il est vide ou incomplet.`,
  'file.waiting-icloud': ({ file }) => `En attente du téléchargement de ${file} par iCloud…`,
  'file.not-downloaded': ({ file }) => `${file} n’est pas téléchargé. Réessayez une fois le téléchargement terminé.`,
  'file.read-failed': ({ file }) => `Impossible de lire ${file}.`,
  'file.not-utf8': ({ file }) => `${file} n’est pas du texte UTF-8. Enregistrez-le en UTF-8.`,
  'file.pair-read-failed': ({ file }) => `Impossible de lire ${file} ou son fichier .md.`,
  'file.pair-unreadable': () => 'Impossible de lire les fichiers de la présentation.',
  'file.pair-changed': () =>
    'Les fichiers de la présentation ont changé pendant la vérification. Vérifiez-les de nouveau.',
  'file.presentation-missing': ({ folder }) => `En attente de presentation.velc dans «\u00A0${folder}\u00A0»…`,
  'file.pair-file-missing': ({ folder, file }) => `«\u00A0${folder}\u00A0» ne contient pas «\u00A0${file}\u00A0».`,
  'file.presentation-renamed': ({ file, name }) => `Renommez «\u00A0${file}\u00A0» en «\u00A0${name}\u00A0».`,
  'file.duplicates': ({ files, name }) =>
    `Le dossier contient ${quotedList(files)}. Gardez-en un et nommez-le «\u00A0${name}\u00A0».`,
  'file.saved-version': ({ presentation }) =>
    `VelMora n’ouvre les versions enregistrées qu’à partir de leur présentation. Ouvrez «\u00A0${presentation}\u00A0» et choisissez une version dans l’historique des versions.`,
  'file.nested-presentation': ({ presentation, outer }) =>
    `VelMora ne peut pas ouvrir «\u00A0${presentation}\u00A0» tant que ce dossier se trouve dans «\u00A0${outer}\u00A0». Déplacez le dossier «\u00A0${presentation}\u00A0» hors de «\u00A0${outer}\u00A0», puis ouvrez-le.`,
  'file.folder-missing': ({ folder }) => `«\u00A0${folder}\u00A0» est introuvable.`,
  'file.inside-presentation': ({ presentation }) =>
    `VelMora ne peut pas créer de présentation dans «\u00A0${presentation}\u00A0». Choisissez un autre dossier.`,
  'file.name-too-long': ({ name }) =>
    `«\u00A0${name}\u00A0» est trop long pour un nom de dossier. Choisissez un nom plus court.`,
  'file.location-not-folder': ({ location }) =>
    `L’emplacement de la présentation n’est pas un dossier\u00A0: ${location}`,
  'file.exists-in': ({ name, folder }) =>
    `Un fichier ou un dossier nommé «\u00A0${name}\u00A0» existe déjà dans ${folder}.`,
  'file.unsupported-drive': ({ format }) =>
    `VelMora ne peut pas créer de présentations sur les disques ${format}. Choisissez un dossier sur ${words.thisComputer}.`,
  'file.unavailable': ({ kind, path, state, reason }, word) => {
    // The subject includes its article and capital because it opens the sentence, with the quoted
    // path right after it. There is no fallback: a kind without an entry would give undefined, and
    // the startsWith call on the next line would throw.
    const subject = FILE_KIND_WORDS[kind];
    // Gender is read from the article and not stored separately. "Le " with its space matches the
    // audio file and the 3D model; the rest start with "La " or with the elided "L’". The elided
    // entries, for image, poster and poster frame, are feminine nouns, so counting them as
    // feminine is right. A masculine noun that begins with a vowel would also take "L’", so adding
    // one means changing this test and its twin in file.spelled-otherwise.
    const isFeminine = !subject.startsWith('Le ');
    // "introuvable" has one form for both genders, so agreement matters just in the other branch:
    // "La police" can't be "lue", "Le modèle 3D" can't be "lu". Any state other than missing is
    // worded as a file that is there but can't be read.
    const problem = state === 'missing' ? 'est introuvable' : `ne peut pas être ${isFeminine ? 'lue' : 'lu'}`;
    // The reason is a message of its own, so it goes through word and arrives as a finished
    // sentence after the full stop. Its leading space is inside the condition, which keeps the
    // text from ending in a space when there is no reason. A missing audio file at media/a.mp3
    // gives "Le fichier audio", the quoted path and "est introuvable.", and nothing more.
    return `${subject} «\u00A0${path}\u00A0» ${problem}.${reason ? ` ${word(reason)}` : ''}`;
  },
  'file.linked': ({ path }) =>
    `VelMora ne peut pas lire «\u00A0${path}\u00A0», car c’est un lien. Remplacez le lien par une copie de l’original.`,
  'file.spelled-otherwise': ({ kind, path, listed }) => {
    // Takes the same table as file.unavailable, so both messages call a kind of file by the same
    // name. Here path is the name the message starts from and listed is the name on the disk; the
    // order matters, because the sentence says that the first is really called the second.
    const subject = FILE_KIND_WORDS[kind];
    // Repeats the article test from file.unavailable, with the same condition on the table:
    // entries that start with "L’" must be feminine. In this message the result picks a pronoun
    // and not a participle.
    const isFeminine = !subject.startsWith('Le ');
    // The second sentence needs a pronoun that agrees with the first: "Elle" for an image or a
    // font, "Il" for an audio file or a 3D model. Its wording is about systems that tell capitals
    // and accents apart, because on a disk that ignores them the two spellings open the same file
    // and the mismatch goes unnoticed until the presentation is moved.
    return `${subject} «\u00A0${path}\u00A0» s’appelle «\u00A0${listed}\u00A0» sur le disque. ${isFeminine ? 'Elle' : 'Il'} est introuvable sur les systèmes qui distinguent les majuscules et les accents. Faites correspondre les deux noms.`;
  },
  'file.model-too-large': ({ model }) => `Le modèle 3D «\u00A0${model}\u00A0» est trop volumineux pour être affiché.`,
  'file.model-extension': ({ model, extension }) =>
    `Le modèle 3D «\u00A0${model}\u00A0» ne peut pas être affiché, car il utilise l’extension glTF ${extension}. Exportez le modèle sans elle.`,
  'file.model-version': ({ model }) =>
    `Le modèle 3D «\u00A0${model}\u00A0» n’est pas un fichier glTF 2. Exportez-le en glTF 2.`,
  'file.fill-spelling': ({ at }) =>
    `"${at}" doit être une couleur, "none" ou un dégradé dont les points nomment leur couleur.`,
  'file.property-required': ({ at }) => `"${at}" est obligatoire.`,
  'file.property-unknown': ({ at }) => `"${at}" n’est pas une clé d’objet.`,
  'file.motion-seed': ({ at }) => `"${at}.seed" ne s’applique que si "${at}.order" est "random".`,
  'file.motion-delivery': ({ at }) => `"${at}.delivery" ne s’applique que si "${at}.based-on" est "paragraph".`,
  'file.transition-delay': ({ at }) => `"${at}.delay" ne s’applique que si "${at}.start" est "automatically".`,
  'file.motion-delivered': ({ at, key }) => `"${at}.${key}" ne s’applique pas si "${at}.delivery" est "by-paragraph".`,
  'file.background-record': ({ at }) => `"${at}" doit être une fiche d’arrière-plan.`,
  'file.background-key': ({ at }) => `"${at}" n’est pas une clé d’arrière-plan.`,
  'file.background-null': ({ at, key }) => `"${at}.${key}" ne peut pas être null.`,
  'file.background-image': ({ at }) =>
    `"${at}.image.file" doit être un fichier du dossier media ou generated de la présentation.`,
  'file.background-generation-in-theme': ({ at }) =>
    `"${at}" conserve la façon dont l’image d’arrière-plan a été créée. Un thème ne peut contenir que l’image finie.`,
  'file.background-type': ({ at, file }) => `"${at}" doit être un fichier image pris en charge, et non "${file}".`,
  'file.soundtrack-type': ({ at, file }) => `"${at}" doit être un fichier audio pris en charge, et non "${file}".`,
  'file.light-type': ({ at, words }) => `"${at}.light-type" doit être ${expectedValues.oneOf(words.map(quotedId))}.`,
  'file.rotation-mode': ({ at }) => `"${at}.rotation-mode" doit être "quaternion" ou absent.`,
  'file.transition-key': ({ at, key }) => `"${at}.${key}" n’est disponible que pour ${TRANSITION_KEY_WORDS[key]}.`,
  'file.constraint-list': ({ at }) => `"${at}" doit être une liste de contraintes.`,
  'file.constraint-repeated': ({ at, id }) => `"${at}"\u00A0: "${id}" est déjà l’identifiant d’une autre contrainte.`,
  'file.spelled': ({ at, spelling }) => `"${at}" doit s’écrire "${spelling}".`,
  'file.parameter-spelled': ({ at, parameter, spelling }) =>
    `"${at}"\u00A0: "${parameter}" doit s’écrire "${spelling}".`,
  'file.curve-name': ({ at, name }) =>
    `"${at}"\u00A0: "${name}" doit nommer un objet et un paramètre, comme "card.opacity".`,
  'file.repeat-loop': ({ at }) =>
    `"${at}" ne peut pas être "ping-pong". Cette boucle ne se joue que vers l’avant. Utilisez "repeat".`,
  'file.trim-end': ({ at }) => `"${at}.end" doit venir après son début.`,
  'file.object-name-text': () => 'Le nom d’un objet doit être du texte ou null.',
  'file.stable-id': ({ at }) => `"${at}" doit être un identifiant, comme "title-card".`,
  'file.line-bend': ({ limit }) => `"bend" doit être un nombre compris entre ±${limit}.`,
  'file.quaternion': ({ at }) => `"${at}" doit être { w, x, y, z } en mode quaternion.`,
  'file.quaternion-zero': ({ at }) =>
    `"w", "x", "y" et "z" ne peuvent pas tous valoir 0 dans "${at}". Pour n’appliquer aucune rotation, réglez "w" sur 1.`,
  'file.euler-w': ({ at }) =>
    `"${at}.w" est réservé au mode quaternion. Retirez-le ou réglez "rotation-mode" sur "quaternion".`,
  'file.reasons': ({ reasons }, word) => reasons.map(word).join(' '),
  'file.array': ({ at }) => `"${at}" doit être une liste.`,
  'file.collaborator-value': ({ key }) =>
    `Un collaborateur a réglé "${key}" sur une valeur que VelMora ne peut pas lire. Cette valeur n’est pas enregistrée.`,
});

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: 'une transition qui se joue',
  interpolation: 'carry-over et scroll',
  match: 'carry-over',
  direction: 'push, scroll, move-in, reveal et wipe',
  color: 'fade-through-color',
};

/**
 * Each entry is read as the start of a sentence and is followed directly by a quoted path. That is
 * why the poster frame ends in "de": the path after it is that of the video the frame belongs to,
 * not of a picture. The article does double duty, since file.unavailable and
 * file.spelled-otherwise take the gender from it. Changing "Le fichier audio" to a feminine noun
 * with "La" would switch their participle and pronoun without any other edit.
 */
const FILE_KIND_WORDS = {
  image: 'L’image',
  video: 'La vidéo',
  audio: 'Le fichier audio',
  poster: 'L’affiche',
  'poster-frame': 'L’image d’affiche de',
  font: 'La police',
  model: 'Le modèle 3D',
};

/**
 * Returns the end of the sentence in file.span-value-invalid, which stops after "car" and adds
 * nothing more. Each result therefore starts with the quoted key, without a capital, and brings
 * the final full stop. As a function declaration it is hoisted, so the catalogue above can call
 * it. It is meant for the three keys a span may have; other keys are covered by
 * file.span-key-unknown.
 */
function spanRule(key: string): string {
  // Both a theme's colour role and a literal hexadecimal colour are accepted, so the rule names
  // the two. A colour name that is neither would be reported with this text.
  if (key === 'color') return '"color" doit être un rôle de couleur ou une couleur hexadécimale.';
  // The rule has two parts, the step and the range, and both ends are included: 100 and 900 fit,
  // 450 breaks the step and 1000 the range. The text spells out both, so a reader who corrects one
  // doesn't run into the other.
  if (key === 'font-weight') return '"font-weight" doit être un multiple de 100 compris entre 100 et 900.';
  // Reached for "font-style", the one span key left after the two tests above. A value such as
  // "italic" is reported here, and the second sentence points to the way italics are written,
  // between asterisks in the Markdown itself. A new span key would need its own test before this
  // line, and a mention in the list given by file.span-key-unknown.
  return '"font-style" doit être "normal". Les mots en italique se placent entre astérisques.';
}
