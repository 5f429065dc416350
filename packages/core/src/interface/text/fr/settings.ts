/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { lowerFirst } from '../menu-casing.ts';
import { valueInSentence } from '../phrases.ts';
import { settingsNoun } from './platform-words.ts';
import { groupedNumber, ofMaker } from './phrases.ts';

/**
 * Builds the texts of the settings window from the shared words. Wording that depends on words.mac
 * is chosen once, when this runs, and the nested functions then only insert names, paths,
 * addresses and numbers. The macos block is included whatever words.mac says. The messages that
 * send people to the AI pane take the window name from words.standard.settings, the same value as
 * the label, so they follow it if it changes.
 */
export const settingsText: Section<'settings'> = (words) => ({
  settings: {
    label: words.standard.settings,
    categories: `Catégories de ${settingsNoun(words.mac).many}`,
    panes: {
      general: {
        label: 'Général',
        info: words.mac
          ? 'Langue, éditeur d’images, rendu 3D, lecture et données locales de VelMora.'
          : 'Langue, éditeur d’images, rendu 3D et lecture de VelMora.',
      },
      defaults: { label: 'Par défaut', info: 'Point de départ des nouvelles présentations et diapositives.' },
      ai: { label: 'IA', info: 'Outils d’IA et modèles qu’ils utilisent.' },
      'coding-agents': { label: 'Agents de codage', info: 'La commande velc et la compétence VelMora.' },
      account: { label: 'Compte', info: 'Vos comptes VelMora, Dropbox et OneDrive.' },
    },
    readFailed: `Impossible de lire les ${settingsNoun(words.mac).many}`,
    saveModelFailed: 'Impossible d’enregistrer le choix du modèle',
    saveShowAiToolsFailed: 'Impossible d’enregistrer l’option des outils d’IA',
    saveInterfaceLanguageFailed: 'Impossible d’enregistrer la langue des menus et des fenêtres',
    saveShowFirstParagraphWithTextBoxFailed: 'Impossible d’enregistrer l’option du premier paragraphe',
    saveBackgroundOpacityFailed: 'Impossible d’enregistrer l’opacité des images d’arrière-plan',
    saveNewPresentationLocaleFailed: 'Impossible d’enregistrer la langue des nouvelles présentations',
    saveRendering3dFailed: 'Impossible d’enregistrer les options de rendu 3D',
    savePresentInFailed: 'Impossible d’enregistrer l’endroit de la lecture',
    savePresenterDisplayFailed: 'Impossible d’enregistrer l’option de l’affichage de l’intervenant',
    macos: {
      localData: {
        title: 'Données locales',
        label: 'Données sur ce Mac',
        remove: { label: 'Retirer…', title: 'Retirer les données locales' },
        info: 'Retirer de ce Mac les données de VelMora, puis quitter. Vos dossiers de présentation restent.',
        hint: 'Réglages, connexions et clés API enregistrées, thèmes téléchargés, historique des discussions, caches, copies locales des présentations partagées, commande velc et compétences installées pour Claude Code, Codex et Antigravity.',
        question: 'Retirer les données locales de VelMora\u00A0?',
        detail: [
          'Cette action retire définitivement de ce Mac les réglages, les connexions et clés API enregistrées, les thèmes téléchargés, l’historique des discussions, les caches et les copies locales des présentations partagées. Les modifications de présentations partagées qui n’ont pas été envoyées sont perdues. Elle retire aussi la commande velc et les compétences installées pour Claude Code, Codex et Antigravity. La ligne velc de ~/.zprofile est retirée, sauf si d’autres commandes de ~/.local/bin en ont besoin.',
          'Vos dossiers de présentation restent, tout comme les compétences installées dans un dossier de votre choix et les données sur d’autres appareils ou en ligne. VelMora quitte ensuite, et vous pouvez placer l’app dans la corbeille.',
        ].join('\n\n'),
        confirm: 'Retirer les données et quitter',
        cancel: 'Annuler',
        failed: 'Impossible de retirer les données locales',
        quitStopped: 'VelMora n’a pas quitté',
        cleanupFailure:
          'VelMora n’a pas pu retirer certaines données locales. Ouvrez VelMora et réessayez. Ces éléments restent\u00A0:',
        customLocation:
          'VelMora ne peut pas retirer les données locales quand il utilise un dossier de données personnalisé. Rien n’a été retiré.',
      },
    },
    interfaceLanguage: {
      label: 'Langue',
      info: 'Langue des menus et des fenêtres de VelMora.',
      // words.thisComputer is written for the middle of a sentence, as in «sur …» elsewhere in
      // these texts. Here it opens the entry, so its first letter is raised. If it reads «ce Mac»
      // and the language is «Français», the entry is «Ce Mac – Français».
      system: (language) => `${capitalize(words.thisComputer)} – ${language}`,
      restartHint: 'VelMora utilise la langue choisie après son redémarrage.',
      restart: {
        label: 'Redémarrer maintenant',
        title: 'Redémarrer VelMora',
        info: words.mac
          ? 'Enregistrer les présentations ouvertes, quitter VelMora et le rouvrir dans la langue choisie.'
          : 'Enregistrer les présentations ouvertes, quitter VelMora et le rouvrir dans la langue choisie.',
      },
    },
    pictures: 'Multimédia',
    imageEditor: {
      label: 'Éditeur d’images',
      none: 'Aucun',
      choose: {
        label: 'Choisir…',
        title: 'Choisir un éditeur d’images',
        info: 'Choisir l’app qui s’ouvre quand vous modifiez une image depuis son onglet Multimédia.',
      },
      anotherApp: words.mac ? 'Autre…' : 'Choisir une autre app…',
      // With an editor chosen, the quoted command carries its name. With none, or an empty name,
      // it is the general command, which ends in an ellipsis. Both branches include their own
      // guillemets, so the rest of the sentence is shared and has to read well after either one.
      hint: (editor) =>
        `${editor ? `«\u00A0Modifier dans ${editor}\u00A0»` : '«\u00A0Modifier dans un éditeur d’images…\u00A0»'}, dans l’onglet Multimédia d’une image, ouvre son fichier pour le modifier. L’image se met à jour chaque fois que vous l’enregistrez.`,
    },
    rendering3d: {
      title: 'Rendu 3D',
      resolution: {
        label: 'Résolution',
        title: 'Résolution du rendu 3D',
        info: `Netteté des objets 3D sur ${words.thisComputer}.`,
      },
      startAfter: {
        label: 'Lancer le rendu',
        immediately: 'Immédiatement',
        // French uses the singular below two, so 1 and also 1.5 take «seconde», and 2 is the first
        // value with «secondes». A start without delay has its own text, immediately, and does not
        // need to come through here as zero.
        after: (seconds) =>
          seconds < 2 ? `Après ${groupedNumber(seconds)} seconde` : `Après ${groupedNumber(seconds)} secondes`,
        info: 'Temps d’inactivité après lequel VelMora effectue le rendu des objets 3D.',
        rows: [inputRow('Immédiatement', 'Effectue le rendu pendant que vous écrivez et glissez')],
      },
    },
    presenting: {
      title: 'Lecture',
      presentIn: {
        label: 'Lancer dans',
        info: 'Endroit où se jouent «\u00A0Lancer la présentation\u00A0» et «\u00A0Lancer depuis le début\u00A0». Dans un appel vidéo, vous pouvez partager une lecture qui se joue dans la fenêtre de la présentation.',
        fullScreen: 'Plein écran',
        window: 'Fenêtre',
      },
      presenterDisplay: {
        fullScreen: {
          label: 'Affichage de l’intervenant en plein écran',
          info: 'Afficher vos notes, la diapositive suivante et un minuteur sur votre écran pendant que les diapositives se jouent sur un autre. Avec un seul écran, appuyez sur N pour les afficher par-dessus les diapositives.',
        },
        window: {
          label: 'Affichage de l’intervenant dans une fenêtre',
          info: 'Afficher vos notes, la diapositive suivante et un minuteur dans une fenêtre à côté de la lecture.',
        },
      },
    },
    commandLine: {
      title: 'Ligne de commande',
      readFailed: 'Impossible de vérifier si velc est installé',
      checking: 'Vérification…',
      unavailable: 'Indisponible',
      blocked: 'Bloqué',
      install: { label: 'Installer', title: 'Installer l’outil en ligne de commande' },
      remove: { label: 'Retirer', title: 'Retirer l’outil en ligne de commande' },
      info: `Installer ajoute la commande velc sur ${words.thisComputer}. Retirer l’enlève.`,
      // Can be called before anything is known about the installation. With no install value, the
      // path falls back to ~/.local/bin/velc and the text describes creating a link there.
      hint: (install) => {
        // The fallback applies only when install or its linkPath is null or undefined. The value
        // goes through valueInSentence, as do the other paths and addresses that callers pass to
        // these texts, so they are all set into their sentences the same way.
        const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
        // The two ways of installing change different things, so the same value plays two parts.
        // When via is 'path' it is what gets added to PATH, and the text says that only terminals
        // opened afterwards find velc. Every other case, including no install value, speaks of a
        // link created at that path.
        const installing =
          install?.via === 'path'
            ? `L’installation ajoute ${path} à votre PATH. Les terminaux ouverts ensuite trouvent velc.`
            : `L’installation crée le lien ${path}.`;
        // The part that varies comes last and brings its own full stop, so nothing may be added
        // after it without a space.
        return `Un agent de codage utilise velc pour créer et modifier des présentations. «\u00A0velc mcp\u00A0» démarre un serveur MCP. ${installing}`;
      },
      // The path is already taken by another file, so the order in the sentence matters: the user
      // moves or renames that file first and installs afterwards.
      conflict: (path) =>
        `Un autre fichier se trouve déjà à ${valueInSentence(path)}. Déplacez-le ou renommez-le, puis installez velc.`,
      shellPath: 'Chemin du shell',
      addToPath: {
        label: 'Ajouter au PATH',
        title: 'Ajouter la commande au PATH',
        info: 'Ajouter ~/.local/bin au PATH dans ~/.zprofile. Les nouvelles fenêtres de terminal trouvent alors velc.',
      },
      pathHint: 'Les terminaux ne trouvent pas velc. Votre shell ne cherche pas dans ~/.local/bin.',
    },
    agentSkill: {
      title: 'Compétence VelMora',
      agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
      readFailed: 'Impossible de vérifier quels agents ont la compétence',
      install: {
        label: 'Installer',
        title: 'Installer la compétence',
        // There is no «de» in the template, because ofMaker has to supply it together with the
        // name. French shortens it before a vowel: Antigravity needs «d’» where Codex needs «de».
        // Writing the preposition here as well would double it.
        info: (agent) => `Installer la compétence dans le dossier de compétences ${ofMaker(agent)}.`,
      },
      remove: {
        label: 'Retirer',
        title: 'Retirer la compétence',
        // Here «du» belongs to «dossier» and is fixed, while the preposition before the agent's
        // name again comes from ofMaker.
        info: (agent) => `Retirer la compétence du dossier de compétences ${ofMaker(agent)}.`,
      },
      folder: {
        label: 'Autre agent',
        button: 'Installer dans un dossier…',
        title: 'Installer la compétence dans un dossier',
        info: 'Installer la compétence dans le dossier de compétences d’un autre agent de codage. Installez-la de nouveau après les mises à jour de VelMora.',
        dialogTitle: 'Choisir un dossier de compétences',
        dialogButton: 'Installer',
      },
      // The feminine «Installée» agrees with «compétence», so this text cannot be reused for the
      // velc command or for a folder.
      installedIn: (path) => `Installée dans ${valueInSentence(path)}.`,
      hint: 'La compétence apprend à un agent de codage à créer et modifier des présentations avec velc. Elle nécessite l’installation de velc.',
      blocked: 'Bloqué',
      // Says the same as the conflict text for the command line, but about a skill. The pronouns
      // are feminine here («Déplacez-la») and masculine there («Déplacez-le»), which is why the
      // two are separate sentences.
      conflict: (path) =>
        `Une autre compétence se trouve déjà à ${valueInSentence(path)}. Déplacez-la ou renommez-la, puis installez la compétence VelMora.`,
    },
    defaults: {
      newPresentations: 'Nouvelles présentations',
      language: {
        label: 'Langue des présentations',
        info: 'Sauf si vous choisissez une autre langue, les nouvelles présentations commencent dans la langue de VelMora. La langue d’une présentation détermine les formats de date, l’affichage des nombres dans les graphiques, la coupure des mots et l’aspect des caractères d’Asie de l’Est.',
      },
      slides: 'Diapositives',
      showFirstParagraphWithTextBox: {
        label: 'Premier paragraphe sans clic',
        use: 'S’applique quand vous réglez «\u00A0Apparition\u00A0» sur «\u00A0Par paragraphe\u00A0».',
        info: 'Le premier paragraphe arrive avec la zone de texte. Les clics commencent au deuxième paragraphe.',
      },
      backgroundOpacity: {
        label: 'Opacité des images d’arrière-plan',
        ariaLabel: 'Opacité des images d’arrière-plan en %',
        info: 'Opacité initiale d’une nouvelle image d’arrière-plan.',
      },
    },
    showAiTools: {
      label: 'Outils d’IA',
      use: 'Agent, outils d’écriture, images générées et modèles 3D générés',
      useLocal: 'Agent et outils d’écriture',
      info: 'Afficher les outils d’IA dans les menus, la barre d’outils et l’inspecteur.',
    },
    models: {
      image: { name: 'Image', title: 'Images', model: 'Modèle qui dessine les images générées.' },
      writing: {
        name: 'Écriture',
        title: 'Écriture',
        model: 'Modèle des outils d’écriture, des notes de l’intervenant et des consignes d’image.',
        modelLocal: 'Modèle des outils d’écriture et des notes de l’intervenant.',
      },
      agent: {
        name: 'Agent',
        title: 'Agent',
        model: 'Modèle d’Agent. Il doit pouvoir appeler des outils et lire des images.',
      },
      model: 'Modèle',
      // The level names below start with a capital because they also stand alone. Joined to a
      // model name they continue a phrase, so the first letter is lowered: «Élevé» after a model
      // name becomes «élevé».
      choiceName: (model, level) => `${model} ${lowerFirst(level)}`,
      reasoning: {
        label: 'Effort de raisonnement',
        info: 'Temps de réflexion du modèle.',
        rows: [inputRow('Plus élevé', 'Meilleur, plus lent et plus cher')],
      },
      size: {
        label: 'Résolution',
        info: 'Taille de l’image.',
        rows: [
          inputRow('Par défaut', 'Remplit une diapositive sur toute sa largeur'),
          inputRow('Plus grande', 'Plus lent et plus cher'),
        ],
      },
      quality: {
        label: 'Qualité',
        info: 'Qualité de l’image.',
        rows: [inputRow('Auto', 'Le fournisseur choisit'), inputRow('Plus élevé', 'Plus lent et plus cher')],
      },
      levels: {
        auto: 'Auto',
        none: 'Aucun',
        minimal: 'Minimal',
        low: 'Faible',
        medium: 'Moyen',
        high: 'Élevé',
        xhigh: 'Très élevé',
        max: 'Max',
      },
      // Adds the unit when the caller says the value is in pixels or when the value is digits from
      // start to end. So '1024' becomes «1024 px», and '2K' stays as it is unless inPixels is
      // true. The anchors in the pattern matter: without them the digit in '2K' would be enough to
      // add «px».
      sizeValue: (value, inPixels) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
      recommended: (name) => `${name} (défaut)`,
      // «Dernier» is masculine because it refers to a model. The row below explains the same word,
      // so the two have to change together.
      latest: (name) => `Dernier ${name}`,
      latestRows: [inputRow('Dernier', 'Passe à chaque nouvelle version')],
      none: 'Aucun',
      noneListed: {
        image: 'Ajoutez une clé OpenAI ou Google Gemini sous Fournisseurs.',
        imageNotListed:
          'Aucun modèle d’image n’est encore proposé pour vos clés sous Fournisseurs. Si aucun n’apparaît, ajoutez une clé OpenAI ou Google Gemini qui en permet un.',
        text: 'Ajoutez une clé sous Fournisseurs, ou exécutez un modèle dans Ollama ou LM Studio.',
        local: 'Exécutez un modèle dans Ollama ou LM Studio.',
        agent:
          'Ajoutez une clé sous Fournisseurs ou, dans Ollama ou LM Studio, exécutez un modèle qu’Agent peut utiliser.',
        agentLocal: 'Dans Ollama ou LM Studio, exécutez un modèle qu’Agent peut utiliser.',
      },
      firstKeyHint:
        'Quand vous ajoutez une clé, VelMora choisit les modèles de ce fournisseur partout où aucun n’est encore choisi.',
      unavailable: {
        label: 'Indisponible',
        info: 'Ajoutez une clé pour ce modèle sous Fournisseurs, ou choisissez un autre modèle.',
        // Covers a model that the provider does not offer to this user. Another key is not
        // suggested, unlike in the general info above; the only advice is to choose a different
        // model.
        notListed: (provider) => `${provider} ne vous propose pas ce modèle. Choisissez un autre modèle.`,
        // For models that run in a local app. There is no key to add in this case, so the first
        // remedy is to get more models in the app itself.
        appInfo: (app) => `Obtenez d’autres modèles dans ${app}, ou choisissez un autre modèle.`,
      },
    },
    providers: {
      openai: 'OpenAI',
      gemini: 'Google Gemini',
      anthropic: 'Anthropic',
      meshy: 'Meshy',
      ollama: 'Ollama',
      lmstudio: 'LM Studio',
    },
    // Only 'image' is told apart here, and any other kind reads as a writing model. The elided
    // «d’» is stored with each word, so a kind whose name starts with a consonant would need «de»
    // in its own branch. The place to go is built from the settings label and the name of the AI
    // pane.
    noModel: (kind) =>
      `Aucun modèle ${kind === 'image' ? 'd’image' : 'd’écriture'} n’est encore choisi. Ajoutez une clé ou choisissez un modèle dans «\u00A0${words.standard.settings} › IA\u00A0».`,
    noImageModelListed: `Aucun modèle d’image n’est disponible avec vos clés. Dans «\u00A0${words.standard.settings} › IA\u00A0», ajoutez une clé OpenAI ou Google Gemini qui en permet un.`,
    noLocalModel: `Aucun modèle d’écriture n’est encore choisi. Exécutez un modèle dans Ollama ou LM Studio, puis choisissez-le dans «\u00A0${words.standard.settings} › IA\u00A0».`,
    // Tells three cases apart: image, agent, and writing for every other kind. The table holds
    // only the first two, and ?? supplies the third. Kind 'agent' with a model called m1 begins
    // «Le modèle d’Agent « m1 » n’est plus disponible».
    unavailableModel: (kind, model) =>
      `Le modèle ${ownEntry({ image: 'd’image', agent: 'd’Agent' }, kind) ?? 'd’écriture'} «\u00A0${model}\u00A0» n’est plus disponible. Choisissez-en un autre dans «\u00A0${words.standard.settings} › IA\u00A0».`,
    providerGroup: 'Fournisseurs',
    providerHint: `Les clés sont enregistrées sur ${words.thisComputer}.`,
    localGroup: 'Modèles locaux',
    local: {
      running: 'En marche',
      notFound: 'Introuvable',
      turnedOff: 'Désactivé',
      status: {
        title: 'État',
        // The address stands directly before the full stop, so valueInSentence is what sets it
        // apart from the punctuation of the sentence.
        running: (app, address) => `${app} répond à ${valueInSentence(address)}.`,
        notFound: {
          // The texts for no answer are keyed by app because the remedies differ. For Ollama,
          // opening the app or changing the address is all that is suggested.
          ollama: (address) => `Rien ne répond à ${valueInSentence(address)}. Ouvrez Ollama ou changez l’adresse.`,
          // Opening LM Studio is not given as enough: its server also has to be switched on. The
          // quoted names are labels in that app, so they stay in English and must match what it
          // shows.
          lmstudio: (address) =>
            `Rien ne répond à ${valueInSentence(address)}. Dans LM Studio, cliquez sur «\u00A0Model Server\u00A0» et activez l’interrupteur «\u00A0Status\u00A0», ou changez l’adresse.`,
        },
      },
      changeAddress: {
        label: 'Changer d’adresse…',
        title: 'Changer d’adresse',
        info: (app) => `Joindre ${app} sur un autre port ou un autre ordinateur.`,
        // The narrower form of info above. It offers another port on this computer only and leaves
        // out other computers, so the two must not be swapped where remote addresses are not
        // offered.
        infoLocal: (app) => `Joindre ${app} sur un autre port de ${words.thisComputer}.`,
      },
      input: {
        // The preposition depends on the app: Ollama needs «d’» and LM Studio needs «de». ofMaker
        // supplies it, so none is written before the name. The title below uses the same wording
        // and should change with this one.
        label: (app) => `Adresse ${ofMaker(app)}`,
        title: (app) => `Adresse ${ofMaker(app)}`,
        info: 'Saisissez une adresse et un port. Laissez vide pour la valeur par défaut.',
      },
      save: { title: 'Enregistrer l’adresse', info: (app) => `Utiliser cette adresse pour ${app}.` },
      cancel: { title: 'Annuler la saisie de l’adresse', info: 'Fermer le champ sans enregistrer.' },
      invalid: 'Saisissez une adresse et un port, comme localhost:8080.',
      // Ends without a full stop so that the cause can follow it, like the other texts here whose
      // names end in Failed.
      saveFailed: (app) => `Impossible d’enregistrer l’adresse ${ofMaker(app)}`,
      help: {
        label: 'Utiliser des modèles d’IA locaux',
        title: 'Utiliser des modèles d’IA locaux',
        info: 'Ouvrir le guide d’installation d’Ollama et de LM Studio.',
      },
      // This form and modelLocal differ in one point: only this one mentions image prompts. The
      // same split exists between model and modelLocal in the writing entry above, so a change in
      // what these models are used for touches four texts.
      model: (app) =>
        `Modèle ${app} des outils d’écriture, des notes de l’intervenant et des consignes d’image. Obtenez d’autres modèles dans ${app}.`,
      modelLocal: (app) =>
        `Modèle ${app} des outils d’écriture et des notes de l’intervenant. Obtenez d’autres modèles dans ${app}.`,
      // The second sentence repeats the requirement given for the agent model above: calling tools
      // and reading images. If that requirement changes, both places need the new wording.
      agentModel: (app) => `Modèle ${app} d’Agent. Il doit pouvoir appeler des outils et lire des images.`,
    },
    credential: {
      storeFailed: (provider) => `Impossible d’enregistrer la clé ${provider}`,
      removeFailed: (provider) => `Impossible de retirer la clé ${provider}`,
      // The provider appears twice in different forms. As the subject it is the bare name, and
      // after «site web» it goes through ofMaker, because OpenAI needs «d’» where Google Gemini
      // needs «de».
      rejected: (provider) => `${provider} a refusé cette clé. Vérifiez-la sur le site web ${ofMaker(provider)}.`,
      input: {
        // The name follows «Clé API» directly, with no preposition, so the bare provider name is
        // used and ofMaker is not needed. The other key texts that name the provider this way do
        // the same.
        label: (provider) => `Clé API ${provider}`,
        placeholder: 'Coller la clé',
        title: (provider) => `Clé ${provider}`,
        keyInfo: 'Collez une clé API du site web du fournisseur.',
      },
      save: {
        label: 'Enregistrer',
        title: 'Enregistrer la clé',
        // Makes two promises to the user: the key is encrypted, and it is kept on this computer.
        // The wording has to follow any change in how or where keys are stored, together with
        // providerHint, which also says where they are kept.
        info: (provider) => `Chiffrer la clé ${provider} et l’enregistrer sur ${words.thisComputer}.`,
      },
      cancel: { title: 'Annuler la saisie de la clé', info: 'Fermer le champ sans enregistrer.' },
      environment: {
        label: 'Variable d’environnement utilisée',
        title: 'Source de la clé',
        openaiInfo: 'OPENAI_API_KEY remplace une clé enregistrée.',
        keyInfo: 'Une clé enregistrée remplace la variable d’environnement.',
      },
      remove: {
        label: 'Retirer la clé',
        title: 'Retirer la clé enregistrée',
        // Names only this computer as the place the key is removed from, so the text does not
        // suggest that the key is cancelled with the provider.
        info: (provider) => `Retirer la clé ${provider} de ${words.thisComputer}.`,
      },
      add: {
        label: 'Ajouter une clé',
        title: 'Ajouter une clé',
        info: (provider) => `Coller une clé pour ${provider}.`,
      },
    },
    velmoraAccount: {
      title: 'Compte VelMora',
      label: 'Compte',
      intro: 'Connectez-vous pour publier des présentations et des thèmes sur le Web et pour noter des thèmes.',
      ratingIntro: 'Connectez-vous pour noter des thèmes.',
      signIn: {
        label: 'Se connecter…',
        title: 'Se connecter à VelMora',
        info: 'Se connecter avec un code envoyé par e-mail.',
      },
      signInPrompt: 'Connectez-vous à VelMora. Nous vous enverrons un code par e-mail.',
      cancel: { info: 'Fermer sans se connecter.' },
      signOut: {
        label: 'Se déconnecter',
        title: 'Se déconnecter de VelMora',
        info: `Se déconnecter de votre compte sur ${words.thisComputer}.`,
      },
      manage: {
        label: 'Gérer le compte…',
        title: 'Gérer votre compte VelMora',
        info: 'Modifier en ligne votre nom, votre nom d’auteur public et votre photo.',
      },
      card: {
        title: 'Compte VelMora connecté',
        info: 'Les thèmes que vous publiez affichent votre nom d’auteur public.',
      },
      viewLinks: {
        title: 'Liens de consultation',
        checking: 'Vérification des liens de consultation…',
        empty: 'Aucun lien de consultation.',
        published: {
          today: 'Publié aujourd’hui',
          yesterday: 'Publié hier',
          // The date comes in already formatted and follows «le», so it must be a calendar date
          // such as «3 mai». Today and yesterday have their own texts because «le» cannot stand
          // before «aujourd’hui» or «hier» in this sentence.
          on: (date) => `Publié le ${date}`,
        },
        delete: {
          label: 'Supprimer le lien…',
          title: 'Supprimer le lien',
          info: 'Supprimer ce lien de consultation. Il cesse de fonctionner pour toutes les personnes qui l’ont.',
        },
        refresh: {
          label: 'Actualiser',
          title: 'Actualiser les liens de consultation',
          info: 'Vérifier de nouveau les liens de consultation.',
        },
      },
    },
    dropboxAccount: {
      title: 'Dropbox',
      label: 'Compte',
      intro: 'Connectez votre compte Dropbox pour modifier des présentations à plusieurs dans des dossiers partagés.',
      connect: {
        label: 'Connecter Dropbox…',
        title: 'Connecter Dropbox',
        info: 'Ouvrir Dropbox dans votre navigateur et autoriser VelMora à voir des informations sur vos fichiers et dossiers.',
      },
      waiting: 'Continuez dans votre navigateur.',
      stop: 'Arrêter la connexion de votre compte Dropbox.',
      disconnect: {
        label: 'Déconnecter',
        title: 'Déconnecter Dropbox',
        info: `Déconnecter votre compte Dropbox de VelMora sur ${words.thisComputer}.`,
      },
      card: {
        title: 'Compte Dropbox connecté',
        info: 'VelMora utilise ce compte quand vous modifiez des présentations dans des dossiers Dropbox partagés.',
      },
    },
    oneDriveAccount: {
      title: 'OneDrive',
      label: 'Compte',
      intro: 'Connectez votre compte OneDrive pour modifier des présentations à plusieurs dans des dossiers partagés.',
      connect: {
        label: 'Connecter OneDrive…',
        title: 'Connecter OneDrive',
        info: 'Se connecter à OneDrive dans votre navigateur et autoriser VelMora à lire tous les fichiers auxquels vous avez accès.',
      },
      waiting: 'Continuez dans votre navigateur.',
      stop: 'Arrêter la connexion de votre compte OneDrive.',
      disconnect: {
        label: 'Déconnecter',
        title: 'Déconnecter OneDrive',
        info: `Oublier votre compte OneDrive sur ${words.thisComputer}.`,
      },
      card: {
        title: 'Compte OneDrive connecté',
        info: 'VelMora utilise ce compte quand vous modifiez des présentations dans des dossiers OneDrive partagés.',
      },
    },
  },
});
