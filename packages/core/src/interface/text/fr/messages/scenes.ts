/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import type { sceneMessages as english } from '../../../../messages/english/scenes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { counted, groupedNumber, pluralWord, measure, list, quotedList, ofObjectsWords } from '../phrases.ts';
import { ofPlaceWords, tableSubject, placeWords, SHOW_STOP_SENTENCE } from './words.ts';

/**
 * Maps message keys to functions that turn a problem's details into finished French sentences. The
 * Pick type ties the keys to the English catalogue, so a missing or an extra key fails type
 * checking. Some entries take a second argument, `word`, which renders a nested reason into text
 * that is placed inside the outer sentence. Many branches exist for French grammar: article,
 * gender and number must agree with the noun chosen, so a changed noun usually means changing the
 * words around it. The two word tables below the catalogue are read when a message is formatted,
 * which has to happen after this module has finished loading.
 */
export const sceneMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'scene.model-file': ({ id }) => `Le modèle ${id} n’a pas de fichier de modèle.`,
  'scene.audio-file': ({ id }) => `L’objet audio ${id} n’a pas de fichier audio.`,
  'scene.web-video-url': ({ id }) => `La vidéo web ${id} n’a pas d’URL.`,
  'scene.missing-text': ({ id, type }) => {
    // Any type other than table or shape falls through to the text object wording. Each choice
    // carries its own article because the three nouns differ in gender and elision.
    const object = type === 'table' ? 'Le tableau' : type === 'shape' ? 'La figure' : 'L’objet texte';
    // The rest of the sentence has no word that agrees with the noun, so one ending serves all
    // three.
    return `${object} ${id} n’a pas de texte.`;
  },
  'scene.text-style-undeclared': ({ style }) => `Le maître n’a pas de style de texte "${style}".`,
  'scene.field-unknown': ({ name }) => `Le champ "${name}" n’existe pas et s’affiche tel quel.`,
  'scene.field-unresolved': ({ name }) => `Le champ "${name}" n’a pas de valeur et s’affiche tel quel.`,
  'scene.markdown-table': ({ id }) =>
    `Dans ${id}, VelMora affiche un tableau Markdown comme du texte brut. Déplacez les rangs dans un tableau.`,
  'scene.markdown-task-list': ({ id }) =>
    `Dans ${id}, VelMora affiche une case de liste de tâches comme "[ ]" sous forme de texte brut. Supprimez chaque case.`,
  'scene.markdown-math': ({ id }) =>
    `Dans ${id}, VelMora affiche les formules entre signes $ comme du texte brut. Supprimez les signes $ et déplacez les formules dans une formule LaTeX.`,
  'scene.extra-table-lengths': ({ count, tracks }) =>
    tracks === 'columns'
      ? `Le tableau a ${counted(count, 'colonne', 'colonnes')}. Les largeurs de colonne en trop sont ignorées.`
      : `Le tableau a ${counted(count, 'rang', 'rangs')}. Les hauteurs minimales de rang en trop sont ignorées.`,
  'scene.color-needs-svg': ({ id }) => `L’image ${id} n’est pas un dessin SVG. Sa couleur ne s’applique pas.`,
  'scene.role-undeclared': ({ role }) => `Le jeu de couleurs n’a pas de rôle de couleur "${role}".`,
  'scene.literal-color-role': ({ value, role }) =>
    `"${value}" est la couleur "${role}" du jeu de couleurs. Utilisez "${role}" si la couleur doit changer avec le thème.`,
  'scene.literal-own-text-size': ({ style, size }) =>
    `Le style de texte "${style}" fixe déjà la taille de police à ${size}. Retirez "font-size" pour que la taille change avec le thème.`,
  'scene.3d-parent': ({ id, parent, kind }) =>
    `${id} ne peut pas suivre ${parent}. Seul un modèle ou une lumière ${ofPlaceWords(kind)} peut être le parent d’un autre objet.`,
  'scene.3d-parent-cycle': ({ id, parent }) =>
    `${id} et son parent ${parent} forment une boucle. ${id} se déplace seul.`,
  'scene.aim-cycle': ({ id, target }) => `Le modèle ${id} ne peut pas viser ${target}. ${target} suit ce modèle.`,
  'scene.aim-target': ({ id, target, kind }) =>
    `Le modèle ${id} ne peut viser qu’un modèle, une lumière ou la caméra ${ofPlaceWords(kind)}, et non ${target}.`,
  'scene.aim-node': ({ id, node }) =>
    `Le modèle ${id} n’a pas de nœud «\u00A0${node}\u00A0». La «\u00A0Visée\u00A0» réglée sur ce nœud n’a aucun effet.`,
  'scene.aim-target-node': ({ target, node, id }) =>
    `${target} n’a pas de nœud «\u00A0${node}\u00A0». Le modèle ${id} vise ${target} dans son ensemble.`,
  'scene.position-target': ({ target, kind }) =>
    `La caméra ne peut suivre qu’un modèle ou une lumière ${ofPlaceWords(kind)}, et non ${target}.`,
  'scene.position-target-node': ({ target, node }) =>
    `${target} n’a pas de nœud «\u00A0${node}\u00A0». La caméra suit ${target} dans son ensemble.`,
  'scene.parent-node': ({ parent, node, id }) =>
    `${parent} n’a pas de nœud «\u00A0${node}\u00A0». ${id} suit ${parent} dans son ensemble.`,
  'scene.override-uninherited': ({ id, kind }) =>
    `${id} n’est pas un objet hérité ${ofPlaceWords(kind)}. Sa modification est conservée mais ignorée.`,
  'scene.removal-kept': ({ id, kept }) =>
    `${id} est ${kept === 'camera' ? 'la caméra' : 'le Monde'} du maître et ne peut pas être ${kept === 'camera' ? 'retirée' : 'retiré'}. La modification est conservée mais ignorée.`,
  'scene.override-glb': ({ id }) => `Le fichier indiqué pour ${id} est ignoré, car ce n’est pas un GLB.`,
  'scene.override-audio': ({ id }) =>
    `Le fichier indiqué pour ${id} est ignoré, car ce n’est pas un fichier audio pris en charge.`,
  'scene.override-media': ({ id }) =>
    `Le fichier indiqué pour ${id} est ignoré, car ce n’est ni une image ni une vidéo prise en charge.`,
  'scene.override-not-media': ({ id }) =>
    `${id} n’est pas un objet multimédia. Le fichier indiqué pour cet objet est ignoré.`,
  'scene.override-fill-type': ({ id }) =>
    `${id} n’est pas un paramètre fictif d’image, de vidéo, de graphique ou de tableau. Le type indiqué est ignoré.`,
  'scene.override-web-video': ({ id }) =>
    `L’"url" indiquée pour ${id} est ignorée, car ce n’est pas une vidéo web prise en charge.`,
  'scene.override-not-web-video': ({ id }) => `${id} n’est pas une vidéo web. L’"url" indiquée est ignorée.`,
  'scene.override-with-url': ({ key, id }) =>
    `"${key}" est ignoré pour la vidéo web ${id}. Modifiez cette clé avec "url".`,
  'scene.override-property': ({ key, type, id }) => `"${key}" est ignoré, car ${id} (${type}) n’a pas cette clé.`,
  'scene.override-invalid': ({ key, id, reason }, word) =>
    `"${key}" de ${id} n’est pas valide et est ignoré. ${word(reason)}`,
  'scene.retype-failed': ({ id, type, reason }, word) =>
    `${id} n’a pas pu devenir ${RETYPE_TARGET_WORDS[type]}. ${word(reason)}`,
  'scene.in-object': ({ id, reason }, word) => `Objet ${id}\u00A0: ${word(reason)}`,
  'scene.table-cell-limit': ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
    // The product counts the cells of the whole table, not of the part that is shown: 300 rows by
    // 20 columns is reported as 6000 cells, grouped in the French way.
    const cells = `${groupedNumber(rows * columns)} cellules, mais il peut en avoir au plus ${groupedNumber(maximum)}`;
    // This wording is plural only. Both sentences that could use it test for a single shown row
    // first, so it is built but left unused in that case.
    const firstRows = `${groupedNumber(shownRows)} premiers rangs`;
    // Used when columns are cut. It also says how many rows are shown, so one sentence covers a
    // table cut in both directions.
    const someColumns = `Seules les ${groupedNumber(shownColumns)} premières colonnes ${shownRows === 1 ? 'de son premier rang' : `de ses ${firstRows}`} s’affichent.`;
    // Used when every column fits, so only the rows need mentioning. The singular form changes the
    // pronoun, the noun and the verb together.
    const allColumns = shownRows === 1 ? 'Seul son premier rang s’affiche.' : `Seuls ses ${firstRows} s’affichent.`;
    // `type` stays inside the rest object `table` because `tableSubject` receives that object as
    // well. Anything but a chart gets the table wording.
    const advice =
      table.type === 'chart'
        ? 'Retirez des rangs ou des colonnes pour afficher tout le graphique.'
        : 'Supprimez des rangs ou des colonnes pour afficher tout le tableau.';
    // The column test comes first because `someColumns` already includes the row count, while
    // `allColumns` would hide the loss of columns. With 10 of 50 columns and 20 rows shown, the
    // middle sentence says that only the first 10 columns of its first 20 rows appear.
    return `${tableSubject(table)} compte ${cells}. ${shownColumns < columns ? someColumns : allColumns} ${advice}`;
  },
  'scene.area-point-limit': ({ series, shownSeries, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} n’affiche que ${pluralWord(shownSeries, 'la première série', `les ${groupedNumber(shownSeries)} premières séries`)} sur ${groupedNumber(series)}, car elles passent par zéro à trop d’endroits. Retirez des colonnes pour afficher tout le graphique.`,
  'scene.chart-cell-no-value': ({ words, row, column, others, example, ...chart }) => {
    // `type: 'chart'` comes after the spread, so it wins over a `type` the details might carry and
    // the subject is worded as a chart. Row and column are printed exactly as received, so the
    // caller decides where counting starts.
    const cell = `${tableSubject({ ...chart, type: 'chart' })} ne peut pas utiliser "${words}" comme nombre au rang ${row}, colonne ${column}.`;
    // `others` leaves out the cell already named in the first sentence. Zero would take the plural
    // branch here, but the return below drops this sentence in that case.
    const alike =
      others === 1
        ? 'Une autre cellule a le même problème.'
        : `${groupedNumber(others)} autres cellules ont le même problème.`;
    // A missing or empty `example` selects the Markdown advice. The number in that advice is a
    // literal with a decimal point and no thousands separator. Don't run it through a French
    // number formatter, since a comma or a grouping space would contradict the instruction.
    const advice = example
      ? `Saisissez le nombre comme ${example}.`
      : 'Dans le Markdown, écrivez les nombres avec un point pour les décimales et rien entre les milliers, comme 1500.3.';
    // The space before `alike` belongs to the optional part, so leaving the sentence out doesn't
    // leave two spaces before the advice.
    return `${cell}${others > 0 ? ` ${alike}` : ''} ${advice}`;
  },
  'scene.chart-cell-scale': ({ words, row, column, other, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} dessine "${words}", au rang ${row}, colonne ${column}, à la même échelle que "${other}". Écrivez tous les nombres de la même manière et dans la même unité.`,
  'scene.chart-without-numbers': (chart) =>
    `${tableSubject({ ...chart, type: 'chart' })} n’a aucun nombre. Saisissez-les dans ses données.`,
  'scene.chart-cell-loss': ({ words, row, column, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} n’a pas de secteur pour "${words}" au rang ${row}, colonne ${column}, car un secteur ne peut pas montrer une perte. Choisissez un autre type de graphique pour la montrer.`,
  'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }) => {
    // Every effect other than blur is worded as a shadow. This one flag drives the subject, the
    // participles and the advice, which keeps their gender consistent.
    const isBlur = effect === 'blur';
    // A missing or empty `id` is treated like the background, whatever `place` says, so the
    // sentence never prints an absent identifier.
    const target = place === 'background' || !id ? 'l’image d’arrière-plan' : `l’objet ${id}`;
    // The grammatical subject is masculine "le flou" or feminine "la taille". The participles
    // below agree with these nouns, not with the object or with "ombre".
    const subject = `${isBlur ? 'le flou' : 'la taille de l’ombre'} de ${target}`;
    const drawn = isBlur ? 'dessiné' : 'dessinée';
    // The two forms place the verb differently. The start form needs a second "est" after "mais"
    // because its first verb is "a", while the other form already opens with "est" and shares it.
    // The step is named only when `place` is "step" and `step` is truthy. A shadow of 80 in step 3
    // gives "est réglée sur", the value, then "dans l’étape 3 mais dessinée".
    const state =
      place === 'start'
        ? `a une valeur initiale de ${measure(value)} mais est ${drawn}`
        : `est ${isBlur ? 'réglé' : 'réglée'} sur ${measure(value)}${place === 'step' && step ? ` dans l’étape ${step}` : ''} mais ${drawn}`;
    // Both versions offer enlarging the slide as an alternative, because the limit is stated as
    // belonging to the current slide size.
    const advice = isBlur
      ? 'Réduisez le flou ou agrandissez la diapositive.'
      : 'Réduisez l’ombre ou agrandissez la diapositive.';
    // `state` stops just after the participle so that the limit can complete either form with "à"
    // and the maximum.
    return `Avec cette taille de diapositive, ${subject} ${state} à ${measure(maximum)}. ${advice}`;
  },
  'scene.not-on-slide': ({ id }) => `${id} n’est pas un objet de cette diapositive.`,
  'scene.object-count-limit': ({ limit }) =>
    `Une diapositive peut contenir ${groupedNumber(limit)} objets issus de répéteurs et de graphiques. Cette modification en demanderait davantage.`,
  'scene.object-count-left-out': ({ id, limit }) =>
    `L’objet ${id} ne crée aucune copie, car une diapositive ne peut contenir que ${groupedNumber(limit)} objets issus de répéteurs et de graphiques. Créez moins de copies sur cette diapositive.`,
  'scene.own-collision': ({ id }) =>
    `L’objet "${id}" de la diapositive n’est pas dessiné, car un objet hérité a le même identifiant.`,
  'scene.text-mask': ({ id }) =>
    `La figure ${id} ne peut pas être un masque, car elle contient du texte. Un masque est un tracé ou une figure sans texte.`,
  'scene.root-mask': ({ id }) =>
    `${id} ne rogne rien, car cet objet n’est dans aucun groupe. Un masque rogne les objets qui le suivent dans son groupe.`,
  'scene.text-block-missing': ({ id, slide }) =>
    `Le fichier .md ne contient aucun texte pour ${id} sur la diapositive ${slide}. L’objet n’affiche aucun texte.`,
  'scene.text-block-theme': ({ id, slide }) =>
    `Le bloc de texte ${id} de la diapositive ${slide} nomme un objet qui affiche le texte du thème. Modifiez ce texte dans la disposition ou le maître.`,
  'scene.text-block-unbound': ({ id, slide, placeholders }) => {
    // The fragment begins with a full stop and has none at its end. It closes the sentence before
    // it and borrows the final full stop of the return line, so an empty list still gives one
    // well-formed sentence.
    const named =
      placeholders.length === 0
        ? ''
        : `. ${placeholders.length === 1 ? 'Le paramètre fictif de la disposition est' : 'Les paramètres fictifs de la disposition sont'} ${list(placeholders)}`;
    // With no placeholders the text ends at "mais ignoré." With two, a second sentence that lists
    // both follows.
    return `Le bloc de texte "${id}" ne nomme aucun objet texte sur la diapositive ${slide}. Il est conservé mais ignoré${named}.`;
  },
  'scene.text-in-default-box': ({ id, layout, placeholders }) => {
    // "Déplacez-les" refers back to "Les mots" at the start of the returned text, so the advice
    // can't stand alone or come first. The list is a disjunction because one empty placeholder is
    // enough, which also lets the noun stay singular.
    const advice =
      placeholders.length > 0
        ? `Déplacez-les sous le paramètre fictif vide ${list(placeholders, 'disjunction')}.`
        : 'Déplacez-les sous un nouvel identifiant et ajoutez un objet texte avec cet identifiant dans la partie velc de la diapositive.';
    // Both `id` mentions are the same identifier: the heading the words sit under and the
    // placeholder name the layout lacks.
    return `Les mots sous "${id}" s’affichent dans la zone de texte par défaut du maître, car la disposition "${layout}" n’a pas de paramètre fictif de texte "${id}". ${advice}`;
  },
  'scene.group-order': () => 'Les objets d’un groupe ont été rassemblés dans l’ordre des plans.',
  'scene.group-root': ({ id, reason, depth }) => {
    // `depth` is read only for the "depth" reason and is the limit that was passed, so 8 reads
    // "plus de 8 groupes". Any reason other than "depth" or "cycle" is reported as an invalid
    // parent.
    const because =
      reason === 'depth'
        ? `est dans plus de ${depth} groupes`
        : reason === 'cycle'
          ? 'est dans des groupes qui se contiennent l’un l’autre'
          : 'a un parent invalide';
    // Each reason is a verb phrase with "L’objet" as its subject, and the outcome is the same for
    // all three.
    return `L’objet ${id} ${because}. VelMora le place hors de tout groupe.`;
  },
  'scene.order-unknown': ({ id, kind }) =>
    `"${id}" est ignoré dans "objects", car ce n’est pas un objet ${kind === 'master' ? 'du maître' : `présent ${placeWords(kind)}`}.`,
  'scene.line-plane': ({ id, target, tilted }) => {
    // The keys are the values of `tilted` and name what leans with its group: the target, the
    // line, or both in different groups. All three sentences are built before one is picked.
    // "elle" in the second stands for the line, the subject of the returned sentence.
    const because = {
      target: `${target} s’incline avec son groupe et la ligne non`,
      line: `elle s’incline avec son groupe et ${target} non`,
      both: `la ligne et ${target} s’inclinent avec des groupes différents`,
    };
    // There is no fallback, so a new `tilted` value needs its own key above or the sentence would
    // print "undefined".
    return `La ligne ${id} n’est pas dessinée, car ${because[tilted]}.`;
  },
  'scene.line-target': ({ id, target, kind }) =>
    `La ligne ${id} n’est pas dessinée, car elle ne peut pas s’attacher à ${target} ${placeWords(kind)}.`,
  'scene.link-inactive': ({ reason }, word) => `${word(reason)} Le lien est conservé mais inactif.`,
  'scene.link-slide-unknown': ({ slide }) =>
    `La diapositive "${slide}" n’est pas dans cette présentation. Le lien est conservé mais inactif.`,
  'scene.text-motion': ({ id, property }) =>
    `L’objet ${id} n’a pas de texte. Seul un objet texte ou une figure avec du texte peut avoir "${property}".`,
  'scene.path-delivery': ({ id }) =>
    `Le texte ${id} suit un tracé sur une seule ligne. Son «\u00A0Apparition\u00A0» ne peut pas être «\u00A0Par paragraphe\u00A0».`,
  'scene.path-extrusion': ({ id }) => `VelMora ne peut pas construire le texte ${id} en 3D, car il suit un tracé.`,
  'scene.picture-out-of-date': ({ id }) =>
    `Le rendu de l’image ${id} n’est plus à jour. Effectuez-le de nouveau dans VelMora.`,
  'scene.picture-not-rendered': ({ id }) => `L’image ${id} a du code mais pas de rendu. Effectuez-le dans VelMora.`,
  'scene.picture-code-prompt-key': ({ id, key }) =>
    `L’image ${id} ne peut pas utiliser "${key}", car elle est créée à partir de code.`,
  'scene.picture-fingerprint-alone': ({ id }) =>
    `L’image ${id} ne peut pas utiliser "built-from", car elle n’a pas de code.`,
  'scene.picture-code-backslash': ({ id, commands }) =>
    `Dans le code de l’image ${id}, ${quotedList(commands)} ${pluralWord(commands.length, 'a perdu sa', 'ont perdu leur')} barre oblique inverse. Choisissez «\u00A0Modifier…\u00A0» dans l’onglet Multimédia, puis «\u00A0Mettre à jour\u00A0».`,
  'scene.loops-misaligned': ({ ids }) =>
    `${SHOW_STOP_SENTENCE} Les boucles ${ofObjectsWords(ids)} ne concordent pas. Modifiez le «\u00A0Début de boucle\u00A0» d’une étape.`,
  'scene.loops-misaligned-followed': ({ ids, others = [] }) => {
    // Counts the followed objects, which decides between "Son Action" and "Leurs Actions". The
    // number of other loops is tested separately below.
    const isOne = ids.length === 1;
    // `others` defaults to an empty list when it is left out. Empty means that the Action's own
    // duration can't be looped. Otherwise the conflict is with the loops of the listed objects:
    // one followed object and two others give "Son Action ne concorde pas avec les boucles", then
    // those two.
    const actions =
      others.length === 0
        ? `${isOne ? 'Son Action a une durée' : 'Leurs Actions ont des durées'} que la lecture ne peut pas répéter en boucle.`
        : `${isOne ? 'Son Action ne concorde pas' : 'Leurs Actions ne concordent pas'} avec ${others.length === 1 ? 'la boucle' : 'les boucles'} ${ofObjectsWords(others)}.`;
    // The followed objects are named before `actions` because its possessive needs them as
    // antecedent. `ofObjectsWords` is used without a "de" in front, as in the other loop messages.
    return `${SHOW_STOP_SENTENCE} La caméra suit ${list(ids)}. ${actions} Modifiez l’«\u00A0Échelle du clip\u00A0» ${ofObjectsWords(ids)}.`;
  },
  'scene.travel-in-loop': ({ ids }) => {
    // The verb agrees with the list of objects that precedes it in the returned sentence. The
    // plural says "chaque modèle" because each speed depends on that model's own distance.
    const action =
      ids.length === 1
        ? 'joue une Action dont la vitesse dépend de la distance que le modèle parcourt'
        : 'jouent des Actions dont la vitesse dépend de la distance que chaque modèle parcourt';
    // The first list is the subject and joins all the objects. The last is a disjunction, since a
    // loop that moves just one of them is enough for its start to be cleared.
    return `${SHOW_STOP_SENTENCE} ${list(ids)} ${action}. Effacez le «\u00A0Début de boucle\u00A0» de chaque étape dont la boucle déplace ${list(ids, 'disjunction')}.`;
  },
  'scene.camera-spring-unsettled': () =>
    `${SHOW_STOP_SENTENCE} Le ressort de la caméra est trop lent à se stabiliser. Raccourcissez la «\u00A0Réponse\u00A0» du ressort.`,
  'layout.slide-gone': () => 'La diapositive n’est plus dans la présentation.',
  'layout.own-background': () =>
    'Une diapositive qui a son propre arrière-plan ne peut pas devenir une disposition. Une disposition utilise l’arrière-plan du thème.',
  'layout.contrast': ({ id, ratio, required }) =>
    `Le texte de l’objet ${id} a un contraste de ${measure(ratio)}:1 et doit atteindre ${measure(required)}:1.`,
  'layout.enlarged': ({ id, scale, poster }) =>
    poster
      ? `L’affiche de la vidéo ${id} apparaît à ${measure(scale)}× sa résolution.`
      : `L’image ${id} est affichée à ${measure(scale)}× sa résolution.`,
  'layout.alt-text': ({ id, type }) =>
    `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? 'Le modèle 3D'} ${id} a besoin d’un texte alternatif.`,
  'layout.values-without-room': ({ id }) =>
    `Certaines valeurs de l’objet ${id} n’ont pas de place. Agrandissez le graphique ou réduisez son texte.`,
  'layout.rows-without-room': ({ id }) =>
    `L’objet ${id} a trop de rangs et recouvre le texte situé en dessous. Supprimez des rangs ou répartissez le tableau sur deux diapositives.`,
  'layout.right-to-left-path': ({ id }) =>
    `Avec un lien de consultation, Safari et tous les navigateurs sur iPhone et iPad affichent dans le désordre les lettres écrites de droite à gauche dans l’objet ${id}, car le texte suit un tracé.`,
  'layout.text-direction': ({ id, direction }) =>
    direction === 'rtl'
      ? `Le texte de l’objet ${id} est écrit de droite à gauche, mais son «\u00A0Sens du texte\u00A0» est «\u00A0De gauche à droite\u00A0». Réglez-le sur «\u00A0De droite à gauche\u00A0» dans l’onglet Texte.`
      : `Le texte de l’objet ${id} est écrit de gauche à droite, mais son «\u00A0Sens du texte\u00A0» est «\u00A0De droite à gauche\u00A0». Réglez-le sur «\u00A0De gauche à droite\u00A0» dans l’onglet Texte.`,
  'link.destination': () => 'Un lien a besoin d’une destination sans espace ni caractère de contrôle.',
  'link.slide-id': () => 'Un lien vers une diapositive a besoin de l’identifiant d’une diapositive, comme "intro".',
  'link.webpage': () => 'Un lien vers une page web a besoin d’une URL complète qui commence par http:// ou https://.',
  'link.contact': () => 'Un lien vers une adresse e-mail ou un numéro de téléphone a besoin d’une destination.',
  'link.protocol': () => 'Les destinations prises en charge sont http, https, mailto, tel et slide.',
  'link.scheme': () =>
    'Un lien a besoin de "slide:" et de l’identifiant d’une diapositive, comme "slide:intro", ou d’une URL complète, comme "https://example.com".',
  'link.url': () => 'La destination du lien n’est pas une URL valide.',
  'repeater.shape-text': ({ id }) => `Un répéteur ne peut pas copier la figure ${id}, car elle contient du texte.`,
  'repeater.type': ({ type, id }) =>
    `Un répéteur ne peut pas copier ${id} (${type}). Il ne copie que les tracés, les figures, les icônes, les images, les groupes et les graphiques.`,
  'repeater.line-outside': ({ id, target }) =>
    `${id} est attachée à ${target} hors du groupe. Dans un groupe répété, une ligne ne peut être attachée qu’à des objets du groupe.`,
  'repeater.member': ({ id, type }) => {
    // Shapes are allowed in a repeated group when they hold no text, so for a shape the message
    // blames the text and not the type. Both branches end with the subject of the next clause, "Un
    // groupe répété" or "Il", which the return line completes.
    const problem =
      type === 'shape'
        ? `La figure ${id} contient du texte. Un groupe répété`
        : `Un groupe répété ne peut pas contenir ${id} (${type}). Il`;
    // Lines appear in this list but not in the one of `repeater.type`: a line can be a member of a
    // repeated group, though it isn't among the things a repeater copies directly. Keep the two
    // lists different on that point.
    return `${problem} ne peut contenir que des tracés, des figures sans texte, des icônes, des images, des lignes, des groupes et des graphiques.`;
  },
};

/**
 * The indefinite articles fit after "n’a pas pu devenir". The lookup has no fallback, so each type
 * that `scene.retype-failed` can receive needs an entry here.
 */
const RETYPE_TARGET_WORDS = { image: 'une image', video: 'une vidéo', chart: 'un graphique', table: 'un tableau' };

/**
 * The words open a sentence, hence the capital and the definite article. A type with no entry is
 * called "Le modèle 3D" by `layout.alt-text`, and because the keys are plain strings the type
 * checker won't point out a missing one. A new kind of object that needs alternative text must
 * therefore be added here.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: 'L’image',
  video: 'La vidéo',
  icon: 'L’icône',
  chart: 'Le graphique',
};
