/** Images made or changed by a model: prompts, progress and the style library. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { presentationSettingsName } from './platform-words.ts';

export const imagesText: Section<'imageAuthoring' | 'imageGeneration' | 'imageStyle'> = (words) => ({
  imageAuthoring: {
    removeImage: { label: 'Retirer l’image', info: 'Retirer l’image. Le remplissage et la consigne restent.' },
    editNotSaved:
      'Impossible d’enregistrer vos modifications. Vérifiez que l’image ou l’arrière-plan est toujours dans la présentation et n’est pas verrouillé.',
    editStyle: {
      background: {
        label: 'Modifier le style d’arrière-plan',
        info: `Modifier le style d’arrière-plan dans les ${presentationSettingsName(words)}. Les arrière-plans sans style propre l’utilisent.`,
      },
      image: {
        label: 'Modifier le style d’image',
        info: `Modifier le style d’image dans les ${presentationSettingsName(words)}. Les images sans style propre l’utilisent.`,
      },
    },
    prompt: {
      title: 'Consigne de l’image',
      // Only the kind of style changes: true gives « style d’image » and false gives « style
      // d’arrière-plan ». The elided « d’ » sits inside each alternative, so a new kind that
      // starts with a consonant can bring its own « de ». The settings name follows « des » here
      // and « dans les » in other entries, so `presentationSettingsName` has to return a plural
      // noun without an article.
      info: (isImage) =>
        `Décrivez l’image et son style. Laissez le style vide pour utiliser le style ${isImage ? 'd’image' : 'd’arrière-plan'} des ${presentationSettingsName(words)}.`,
      empty: 'Décrivez cette image…',
      edit: 'Modifier la consigne…',
      create: 'Créer une image…',
    },
    style: {
      label: 'Restyler',
      title: 'Restyler',
      info: 'Redessiner l’image dans un style de la bibliothèque.',
      none: 'Aucun',
      choose: 'Choisir un style…',
    },
    suggestionUnavailable: 'Ajoutez du texte à cette diapositive pour suggérer une consigne.',
    edit: {
      removeBackground: { label: 'Retirer l’arrière-plan', info: 'Rendre l’arrière-plan transparent.' },
      describe: {
        label: 'Décrire une modification…',
        info: 'Redessiner l’image avec une modification que vous décrivez.',
      },
      dialog: {
        title: 'Modifier l’image',
        description: 'Décrivez ce qu’il faut modifier. Chaque modification part de l’image d’origine.',
        field: 'Modification',
        fieldInfo: 'Décrivez la modification.',
        placeholder: 'Rends le ciel orageux',
        transparent: 'Arrière-plan transparent',
        transparentInfo: 'Générer avec un arrière-plan transparent.',
        applyInfo: 'Enregistrer et générer.',
        cancelInfo: 'Fermer sans modifier.',
      },
    },
  },
  imageGeneration: {
    saved: 'VelMora n’a pas placé la nouvelle image. Elle est dans la liste Multimédia.',
    changed:
      'VelMora a laissé la nouvelle image dans la liste Multimédia, car l’image ou ses options ont changé pendant la génération.',
    // Takes the file name because this message sends the reader to a document outside the
    // presentation, while `saved` and `changed` point to the Multimédia list and need no name. The
    // name goes in exactly as given, so « chat.png » is shown with its extension, and the no-break
    // spaces keep the quotation marks attached to it.
    kept: (file) =>
      `VelMora a enregistré la nouvelle image sous «\u00A0${file}\u00A0» dans vos documents, car il n’a pas pu l’enregistrer avec la présentation.`,
    editNotSaved:
      'Impossible de commencer à générer l’image. Vérifiez la valeur du champ que vous modifiez, puis réessayez.',
    checking: 'VelMora vérifie le modèle d’image.',
    disclosure: {
      // Holds no French words, only the order and the separators. With 'A', 'B' and 'C' it gives
      // 'A B + C'; when `second` is missing or empty it gives 'A B'. The space and the plus sign
      // belong to the optional part, so the short form has no trailing separator.
      model: (provider, model, second) => `${provider} ${model}${second ? ` + ${second}` : ''}`,
    },
    // The first sentence is shown in both cases, and the advice about moving or resizing is added
    // only when `movable` is true. The space between the two sentences is at the start of the
    // optional one; moving it outside would leave a trailing space whenever the image cannot be
    // moved.
    info: (movable) =>
      `Générer l’image à partir de sa consigne et de son style.${movable ? ' Vous pouvez déplacer ou redimensionner l’image pendant sa génération.' : ''}`,
    generateImage: 'Générer une image',
    generate: 'Générer',
    progress: 'Progression de la génération de l’image',
    progressInfo: 'VelMora génère la nouvelle image.',
    promptEditor: {
      title: 'Consigne de l’image',
      description:
        'Décrivez ce que l’image doit montrer. «\u00A0Générer\u00A0» enregistre la consigne et crée l’image.',
      prompt: 'Consigne',
      restore: { label: 'Rétablir la consigne', info: 'Reprendre votre propre consigne.' },
      suggest: {
        label: 'Suggérer depuis la diapositive',
        info: 'Écrire une consigne à partir du texte de la diapositive.',
        busy: 'Suggestion…',
      },
      field: { title: 'Consigne de l’image', info: 'Ce que la nouvelle image doit montrer.' },
      style: {
        background: {
          label: 'Style d’arrière-plan',
          info: `Style de cet arrière-plan. Laissez vide pour utiliser le style d’arrière-plan des ${presentationSettingsName(words)}.`,
        },
        image: {
          label: 'Style d’image',
          info: `Style de cette image. Laissez vide pour utiliser le style d’image des ${presentationSettingsName(words)}.`,
        },
        // Runs on each call because the style's name is known only at display time, whereas `none`
        // just below is fixed once the section is built. The colon lets a name of any gender or
        // number follow without an article, and the name keeps the capital letter it was given.
        inherited: (style) => `Utilise le style de la présentation\u00A0: ${style}`,
        none: `N’utilise aucun style. Définissez-en un ici ou dans les ${presentationSettingsName(words)}.`,
      },
      transparent: { label: 'Arrière-plan transparent', info: 'Générer avec un arrière-plan transparent.' },
      cancelInfo: 'Abandonner les modifications.',
      doneInfo: 'Enregistrer et générer.',
      emptyReason: 'Saisissez une consigne pour générer l’image.',
    },
  },
  imageStyle: {
    title: 'Restyler l’image',
    info: 'Sélectionnez un style, puis choisissez «\u00A0Utiliser le style\u00A0».',
    loading: 'Chargement des styles…',
    generatingPreview: 'Génération de l’aperçu…',
    updating: 'Mise à jour des styles…',
    restoring: 'Restauration de l’original…',
    applying: 'Application du style…',
    untitled: 'Style sans titre',
    builtInNames: {
      'Editorial poster': 'Affiche éditoriale',
      'Thirty years later': 'Trente ans plus tard',
      'Action movie poster': 'Affiche de film d’action',
      'Halftone cutout': 'Découpage en demi-teintes',
      'Paper sculpture': 'Sculpture en papier',
      'Clay miniature': 'Miniature en argile',
    },
    libraryMenu: {
      new: 'Nouveau style…',
      import: 'Importer des styles…',
      exportAll: 'Exporter tous les styles…',
    },
    styleMenu: {
      edit: 'Modifier le style…',
      duplicate: 'Dupliquer',
      regeneratePreview: 'Régénérer l’aperçu',
      generatePreview: 'Générer l’aperçu',
      export: 'Exporter…',
      delete: 'Supprimer',
    },
    original: { title: 'Image d’origine', info: 'L’image avant tout restylage.', label: 'Original' },
    onThisImage: 'Sur cette image',
    previewOutdated: 'Aperçu périmé',
    empty: 'Aucun style. Créez un style ou importez-en.',
    newStyle: { label: 'Nouveau style', info: 'Créer un style à partir de vos propres consignes.' },
    cancelInfo: 'Fermer sans modifier.',
    restoreOriginal: {
      label: 'Rétablir l’original',
      info: 'Utiliser l’image telle qu’elle était avant tout restylage.',
    },
    useStyle: { label: 'Utiliser le style', info: 'Redessiner l’image dans ce style.' },
    tile: {
      info: 'Sélectionner ce style.',
      rows: [
        inputRow('Double-cliquer', 'Le modifier'),
        inputRow(words.secondaryClickStart, 'Plus d’actions'),
        inputRow('Survoler', 'Afficher l’aperçu sans le style'),
      ],
      originalAlt: 'Aperçu sans le style',
      // Alternative text that names the style, so a screen reader can tell one tile's preview from
      // another; `originalAlt` covers the picture without a style. The name is used as received
      // and is not looked up in `builtInNames`, so a caller that wants « Sculpture en papier »
      // rather than 'Paper sculpture' has to translate it first.
      previewAlt: (style) => `Aperçu de ${style}`,
      original: 'Sans le style',
    },
    editor: {
      editImageStyle: 'Modifier le style',
      editLibraryStyle: 'Modifier le style de la bibliothèque',
      newImageStyle: 'Nouveau style',
      currentDoneInfo:
        'Conserver ces modifications. Choisissez «\u00A0Utiliser le style\u00A0» pour redessiner l’image avec elles.',
      doneInfo: 'Enregistrer le style.',
      doneReason: {
        previewPrompt: 'Saisissez une consigne d’aperçu.',
        stylePrompt: 'Saisissez une consigne de style.',
      },
      name: { label: 'Nom', title: 'Nom du style', info: 'Nom affiché dans la bibliothèque pour ce style.' },
      previewPrompt: { label: 'Consigne d’aperçu', info: 'Décrivez l’image que l’aperçu montre dans ce style.' },
      stylePrompt: { label: 'Consigne de style', info: 'Décrivez comment modifier l’image.' },
      transparent: { label: 'Arrière-plan transparent', info: 'Générer avec un arrière-plan transparent.' },
      cancelInfo: 'Abandonner les modifications.',
    },
  },
});
