/** The theme hub: browsing its themes and publishing one. */
import type { Section } from '../english.ts';
import { quote, groupedNumber, counted } from './phrases.ts';

/**
 * Builds the French wording of two sections, `themesWindow` and `publishTheme`. `words` supplies
 * the names of the File menu and the settings, so the menu paths quoted here follow the wording
 * used elsewhere. Texts that use `words` without being functions are fixed when the factory runs;
 * other words need a new call. Functions receive what is known only later, such as names, counts
 * and limits.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => ({
  themesWindow: {
    title: 'Thèmes',
    search: {
      label: 'Rechercher un thème',
      placeholder: 'Rechercher',
      info: 'Trouver des thèmes dans la catégorie choisie par leur nom, leur auteur ou un mot qui les décrit.',
    },
    sort: {
      label: 'Trier',
      info: 'Ordre des thèmes dans la liste.',
      names: { installs: 'Les plus installés', rating: 'Les mieux notés', new: 'Les plus récents' },
    },
    // The quoted name follows « de » directly; the opening quotation mark avoids choosing between
    // « de » and « d’ » for a name that starts with a vowel.
    card: (name) => `Ouvrir la page de ${quote(name)}.`,
    loading: 'Chargement des thèmes…',
    pageLoading: 'Chargement du thème…',
    empty: 'Aucun thème ne correspond.',
    // A null or undefined author becomes « par Anonyme », so the line never shows a missing value.
    byline: (author) => `par ${author ?? 'Anonyme'}`,
    // Zero takes the singular in French: 0 and 1 give « installation », 2 gives « installations ».
    installs: (count) => (count < 2 ? `${groupedNumber(count)} installation` : `${groupedNumber(count)} installations`),
    // `toFixed(1)` keeps one decimal even for whole averages, so 4 with 12 ratings reads « ★ 4.0
    // (12) ». It is called directly on the average, which therefore has to be a number even when
    // there are no ratings.
    rating: (average, count) => `★ ${average.toFixed(1)} (${groupedNumber(count)})`,
    added: 'Ajouté',
    back: { label: 'Tous les thèmes', info: 'Revenir à la liste des thèmes.' },
    add: {
      label: 'Ajouter le thème',
      info: `Ajouter le thème à «\u00A0${words.standard.file} › Nouvelle présentation…\u00A0».`,
    },
    adding: 'Ajout…',
    update: { label: 'Mettre à jour le thème', info: 'Passer à cette version.' },
    newPresentation: {
      label: 'Nouvelle présentation…',
      info: `Ouvrir «\u00A0${words.standard.file} › Nouvelle présentation…\u00A0» avec ce thème sélectionné.`,
    },
    slides: 'Diapositives d’exemple',
    // The tag is quoted to set it apart from the sentence, since it may consist of several words.
    tag: (tag) => `Afficher les thèmes avec l’étiquette ${quote(tag)}.`,
    retry: { label: 'Réessayer', info: 'Charger de nouveau les thèmes.' },
    pageRetry: { label: 'Réessayer', info: 'Charger de nouveau le thème.' },
    rate: {
      label: 'Votre note',
      // Both forms of the noun are passed, and `counted` joins the right one to the number.
      star: (count) => counted(count, 'étoile', 'étoiles'),
      info: 'Donner au thème ce nombre d’étoiles.',
      remove: { label: 'Retirer la note', info: 'Retirer vos étoiles de ce thème.' },
      pending: 'VelMora met à jour votre note sur la plateforme de thèmes.',
      signIn: {
        label: 'Se connecter pour noter…',
        info: `Ouvrir ${words.standard.settings} pour vous connecter à VelMora.`,
      },
      signedOut: 'Connectez-vous pour noter des thèmes.',
      own: 'Vous ne pouvez pas noter votre propre thème.',
    },
  },
  publishTheme: {
    title: 'Publier le thème',
    description: 'Tout le monde peut ajouter le thème de cette présentation depuis la plateforme de thèmes.',
    loading: 'Lecture du thème…',
    // Names the theme that the publication will update, so the user can notice a wrong match
    // before publishing.
    updates: (name) => `La publication met à jour votre thème «\u00A0${name}\u00A0».`,
    name: { label: 'Nom', info: 'Nom sous lequel le thème apparaît.' },
    category: { label: 'Catégorie', choose: 'Choisir…', info: 'Catégorie dans laquelle le thème apparaît.' },
    descriptionField: {
      label: 'Description',
      // The limit comes from the caller. `problems.description` takes one as well, and both need
      // the same number or the hint and the error would contradict each other.
      info: (limit) => `Usage du thème. ${limit} caractères au plus.`,
    },
    tags: {
      label: 'Étiquettes',
      placeholder: 'trimestriel, minimal',
      // The limit counts tags, not characters. It has to agree with the one given to
      // `problems.tagCount`.
      info: (limit) => `${limit} mots de recherche au plus, séparés par des virgules.`,
    },
    // `slides` is the total and includes the skipped ones, as « dont » means “of which”. Passing
    // only the slides that are not skipped would misstate both numbers.
    example: (slides, skipped) => {
      // The optional clause brings its own comma at each end, so the sentence reads on correctly
      // with or without it. With 12 slides and 2 skipped, the middle is « 12 diapositives, dont 2
      // ignorées, »; with none skipped it is just « 12 diapositives ».
      const shown = `${counted(slides, 'diapositive', 'diapositives')}${skipped > 0 ? `, dont ${counted(skipped, 'ignorée', 'ignorées')},` : ''}`;
      return `Cette présentation devient l’exemple du thème\u00A0: ${shown} avec leurs images et leurs modèles 3D. Les notes et les commentaires restent privés.`;
    },
    // The verb agrees with « L’exemple », so only the noun changes: « fichier » for 0 and 1, «
    // fichiers » from 2. « vidéo » and « audio » stay unchanged after it.
    leftOut: (count) =>
      count < 2
        ? `L’exemple du thème laisse de côté ${groupedNumber(count)} fichier vidéo ou audio.`
        : `L’exemple du thème laisse de côté ${groupedNumber(count)} fichiers vidéo ou audio.`,
    license:
      'Tout le monde peut utiliser, modifier et partager ce thème, y compris à des fins commerciales. En publiant, vous confirmez avoir le droit de partager chaque image et chaque modèle 3D qu’il contient.',
    problems: {
      name: 'Donnez un nom au thème.',
      category: 'Choisissez une catégorie.',
      // Tells the user how to correct a description that is too long, with the same limit as the
      // field’s hint.
      description: (limit) => `Raccourcissez la description à ${limit} caractères.`,
      // Counterpart of the tags hint, shown as an instruction. The length and characters of a
      // single tag are covered by `tag` below.
      tagCount: (limit) => `Utilisez au plus ${limit} étiquettes.`,
      tag: 'Chaque étiquette doit compter de 2 à 24 caractères. Utilisez uniquement les lettres de a à z, des chiffres, des espaces et des traits d’union.',
    },
    publish: { label: 'Publier', info: 'Proposer le thème sur la plateforme de thèmes.' },
    update: { label: 'Publier la mise à jour', info: 'Publier une nouvelle version.' },
    again: 'Publier de nouveau',
    checking: 'Vérification du thème… La publication peut prendre quelques minutes.',
    rejected: 'La plateforme de thèmes ne peut pas proposer ce thème.',
    publicName: {
      label: 'Nom d’auteur public',
      why: 'Les thèmes indiquent qui les a créés. Ce nom apparaît sur chaque thème que vous publiez.',
      info: 'Votre nom sur vos thèmes.',
      save: { label: 'Publier', info: 'Enregistrer le nom et publier sur la plateforme de thèmes.' },
    },
    // « publié » is masculine for the theme, whatever gender the name itself suggests.
    published: (name) =>
      `«\u00A0${name}\u00A0» est publié. Tout le monde peut l’ajouter depuis la plateforme de thèmes.`,
    // Here the participle is feminine because it agrees with « mise à jour », unlike in
    // `published`.
    updated: (name) => `Une mise à jour de «\u00A0${name}\u00A0» est publiée.`,
    view: { label: 'Voir sur la plateforme de thèmes', info: 'Ouvrir la page du thème.' },
    done: { info: 'Fermer.' },
    cancel: { info: 'Fermer sans publier.', unanswered: 'Fermer. Le thème est peut-être déjà publié.' },
    needsPresentation: {
      message: 'Ouvrez la présentation dont vous voulez publier le thème.',
      detail: `Choisissez ensuite «\u00A0${words.standard.file} › Publier le thème…\u00A0» dans sa fenêtre. La présentation devient l’exemple du thème.`,
    },
    fromThemes: {
      label: 'Publier le thème…',
      info: 'Publier le thème d’une présentation ouverte sur la plateforme de thèmes.',
    },
  },
});
