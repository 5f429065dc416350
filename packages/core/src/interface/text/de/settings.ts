/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Returns the whole settings branch as one object. Texts that depend only on the platform are
 * completed in this call, while those that need a provider, app, path, address or number are
 * functions the window calls later. Labels quoted inside other sentences, such as the name of the
 * settings window, are taken from words where possible so that the quotation matches what is on
 * screen.
 */
export const settingsText: Section<'settings'> = (words) => {
  // German needs a different form of the same verb in each position, so several are used: saved as
  // a participle, also with endings such as e, en and er; save and paste as infinitives at the end
  // of a clause; toSave after „ohne etwas“; youSave after „wenn du“. Swapping one for another
  // breaks the grammar.
  const verbs = platformVerbs(words.mac);
  return {
    settings: {
      label: words.standard.settings,
      categories: 'Kategorien der Einstellungen',
      panes: {
        general: {
          label: 'Allgemein',
          info: words.mac
            ? 'Sprache von VelMora, Bildeditor, 3D-Rendering, Präsentieren und lokale Daten.'
            : 'Sprache von VelMora, Bildeditor, 3D-Rendering und Präsentieren.',
        },
        defaults: { label: 'Standardwerte', info: 'Womit neue Präsentationen und Folien beginnen.' },
        ai: { label: 'KI', info: 'KI-Werkzeuge und die Modelle, die sie verwenden.' },
        'coding-agents': { label: 'Coding-Agenten', info: 'Der Befehl velc und der VelMora-Skill.' },
        account: { label: 'Account', info: 'Deine Accounts bei VelMora, Dropbox und OneDrive.' },
      },
      readFailed: 'Die Einstellungen konnten nicht gelesen werden',
      saveModelFailed: `Die Wahl des Modells konnte nicht ${verbs.saved} werden`,
      saveShowAiToolsFailed: `Die Einstellung der KI-Werkzeuge konnte nicht ${verbs.saved} werden`,
      saveInterfaceLanguageFailed: `Die Sprache für Menüs und Fenster konnte nicht ${verbs.saved} werden`,
      saveShowFirstParagraphWithTextBoxFailed: `Die Einstellung zum ersten Absatz konnte nicht ${verbs.saved} werden`,
      saveBackgroundOpacityFailed: `Die Deckkraft für Hintergrundbilder konnte nicht ${verbs.saved} werden`,
      saveNewPresentationLocaleFailed: `Die Sprache für neue Präsentationen konnte nicht ${verbs.saved} werden`,
      saveRendering3dFailed: `Die Einstellung zum 3D-Rendering konnte nicht ${verbs.saved} werden`,
      savePresentInFailed: `Wo Präsentationen spielen, konnte nicht ${verbs.saved} werden`,
      savePresenterDisplayFailed: `Die Einstellung zum Moderatormonitor konnte nicht ${verbs.saved} werden`,
      macos: {
        localData: {
          title: 'Lokale Daten',
          label: 'Daten auf diesem Mac',
          remove: { label: `Entfernen${words.ellipsis}`, title: 'Lokale Daten entfernen' },
          info: 'Die Daten von VelMora von diesem Mac entfernen und VelMora beenden. Deine Präsentationsordner bleiben.',
          hint: `Einstellungen, ${verbs.saved}e Anmeldungen und API-Schlüssel, geladene Themen, Chatverlauf, Caches, lokale Kopien geteilter Präsentationen, der Befehl velc und die für Claude Code, Codex und Antigravity installierten Skills.`,
          question: 'Lokale Daten von VelMora entfernen?',
          detail: [
            `Einstellungen, ${verbs.saved}e Anmeldungen und API-Schlüssel, geladene Themen, Chatverlauf, Caches und lokale Kopien geteilter Präsentationen werden endgültig von diesem Mac entfernt. Noch nicht gesendete Änderungen an geteilten Präsentationen gehen verloren. Auch der Befehl velc und die für Claude Code, Codex und Antigravity installierten Skills werden entfernt. Die velc-Zeile in ~/.zprofile wird entfernt, sofern andere Befehle in ~/.local/bin sie nicht brauchen.`,
            'Deine Präsentationsordner bleiben, ebenso Skills in einem von dir gewählten Ordner und Daten auf anderen Geräten oder im Internet. VelMora wird danach beendet und du kannst die App in den Papierkorb legen.',
          ].join('\n\n'),
          confirm: 'Daten entfernen und beenden',
          cancel: 'Abbrechen',
          failed: 'Lokale Daten konnten nicht entfernt werden',
          quitStopped: 'VelMora wurde nicht beendet',
          cleanupFailure:
            'VelMora konnte einige lokale Daten nicht entfernen. Öffne VelMora und versuche es erneut. Diese Objekte sind noch da:',
          customLocation:
            'VelMora kann lokale Daten nicht entfernen, solange es einen eigenen Datenordner verwendet. Nichts wurde entfernt.',
        },
      },
      interfaceLanguage: {
        label: 'Sprache',
        info: 'Die Sprache der Menüs und Fenster von VelMora.',
        // The choice that follows the computer's own language. The language name is inserted
        // unchanged after the dash, so Deutsch gives „Dieser Mac – Deutsch“ on a Mac and „Dieser
        // PC – Deutsch“ elsewhere.
        system: (language) => `${words.mac ? 'Dieser Mac' : 'Dieser PC'} – ${language}`,
        restartHint: 'VelMora verwendet die gewählte Sprache nach einem Neustart.',
        restart: {
          label: 'Jetzt neu starten',
          title: 'VelMora neu starten',
          info: `Geöffnete Präsentationen ${verbs.save}, VelMora beenden und in der gewählten Sprache wieder öffnen.`,
        },
      },
      pictures: 'Medien',
      imageEditor: {
        label: 'Bildeditor',
        none: 'Ohne',
        choose: {
          label: `Wählen${words.ellipsis}`,
          title: 'Bildeditor wählen',
          info: 'Die App wählen, die sich öffnet, wenn du ein Bild in seinem Tab „Medien“ bearbeitest.',
        },
        anotherApp: words.mac ? `Andere${words.ellipsis}` : `Andere App wählen${words.ellipsis}`,
        // Quotes the command as it is worded for the chosen editor. With an editor name it is „In
        // … bearbeiten“ around that name; without one, or with an empty name, it is the general
        // „Im Bildeditor bearbeiten“, which alone carries the ellipsis. The last clause needs the
        // form youSave, because it ends a „wenn du“ clause.
        hint: (editor) =>
          `${editor ? `„In ${editor} bearbeiten“` : `„Im Bildeditor bearbeiten${words.ellipsis}“`} im Tab „Medien“ eines Bilds öffnet seine Datei zum Bearbeiten. Das Bild wird jedes Mal aktualisiert, wenn du sie ${verbs.youSave}.`,
      },
      rendering3d: {
        title: '3D-Rendering',
        resolution: {
          label: 'Auflösung',
          title: 'Auflösung des 3D-Renderings',
          info: `Wie scharf 3D-Objekte auf ${words.thisComputer} aussehen.`,
        },
        startAfter: {
          label: 'Rendern beginnen',
          immediately: 'Sofort',
          // Only 1 is singular: 1 gives „Nach 1 Sekunde“, 5 gives „Nach 5 Sekunden“. A value of 0
          // would read „Nach 0 Sekunden“, so starting without a wait has its own text,
          // immediately, above.
          after: (seconds) => (seconds === 1 ? 'Nach 1 Sekunde' : `Nach ${groupedNumber(seconds)} Sekunden`),
          info: 'Wie lange VelMora wartet, während du nichts tust, bevor es 3D-Objekte rendert.',
          rows: [inputRow('Sofort', 'Rendert, während du tippst und ziehst')],
        },
      },
      presenting: {
        title: 'Präsentieren',
        presentIn: {
          label: 'Präsentieren im',
          info: 'Wo „Präsentieren“ und „Von Anfang an präsentieren“ spielen. In einem Videoanruf kannst du eine Präsentation teilen, die in ihrem Fenster spielt.',
          fullScreen: 'Vollbild',
          window: 'Fenster',
        },
        presenterDisplay: {
          fullScreen: {
            label: 'Moderatormonitor im Vollbild verwenden',
            info: 'Deine Notizen, die nächste Folie und einen Timer auf deinem Bildschirm zeigen, während die Folien auf einem anderen spielen. Mit nur einem Bildschirm drücke N, um sie über den Folien zu zeigen.',
          },
          window: {
            label: 'Moderatormonitor im Fenster verwenden',
            info: 'Deine Notizen, die nächste Folie und einen Timer in einem Fenster neben der Präsentation zeigen.',
          },
        },
      },
      commandLine: {
        title: 'Befehlszeile',
        readFailed: 'Ob velc installiert ist, konnte nicht geprüft werden',
        checking: `Wird geprüft${words.ellipsis}`,
        unavailable: 'Nicht verfügbar',
        blocked: 'Blockiert',
        install: { label: 'Installieren', title: 'Befehlszeilentool installieren' },
        remove: { label: 'Entfernen', title: 'Befehlszeilentool entfernen' },
        info: `„Installieren“ fügt den Befehl velc auf ${words.thisComputer} hinzu. „Entfernen“ nimmt ihn wieder weg.`,
        // Works with or without install, so the hint can be shown while nothing is known about how
        // velc would be installed. It then describes a link at the default path.
        hint: (install) => {
          // The default replaces only a null or undefined linkPath; an empty string would be kept.
          // The value is prepared once here because either of the two sentences below may use it.
          const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
          // Decides which kind of installation is described. Only via equal to 'path' gives the
          // sentence about extending PATH, with linkPath as the entry that is added. Every other
          // case, a missing install included, gives the sentence about creating a link there.
          const installing =
            install?.via === 'path'
              ? `Die Installation fügt ${path} zu deinem PATH hinzu. Danach geöffnete Terminals finden velc.`
              : `Die Installation legt einen Link unter ${path} an.`;
          // The variable sentence comes last and brings its own full stop, so nothing may be added
          // directly after it.
          return `Ein Coding-Agent erstellt und ändert Präsentationen mit velc. „velc mcp“ startet einen MCP-Server. ${installing}`;
        },
        // Something else already occupies the place where velc would go. The text asks for that
        // file to be moved or renamed first and for the installation to follow, because the order
        // matters to the reader.
        conflict: (path) =>
          `Unter ${valueInSentence(path)} liegt schon eine andere Datei. Verschiebe sie oder benenne sie um und installiere dann velc.`,
        shellPath: 'Pfad der Shell',
        addToPath: {
          label: 'Zum PATH hinzufügen',
          title: 'Befehl zum PATH hinzufügen',
          info: '~/.local/bin in ~/.zprofile zum PATH hinzufügen. Neue Terminalfenster finden dann velc.',
        },
        pathHint: 'Terminals finden velc nicht. Deine Shell sucht nicht in ~/.local/bin.',
      },
      agentSkill: {
        title: 'VelMora-Skill',
        agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
        readFailed: 'Welche Agenten den Skill haben, konnte nicht gelesen werden',
        install: {
          label: 'Installieren',
          title: 'Skill installieren',
          // The agent is inserted unchanged, so it has to be a display name such as Claude Code,
          // as listed in agents above, and not the key claude-code.
          info: (agent) => `Den Skill im Skills-Ordner von ${agent} installieren.`,
        },
        remove: {
          label: 'Entfernen',
          title: 'Skill entfernen',
          // Counterpart of the install info, with the same need for a display name. Only the
          // preposition and the verb differ.
          info: (agent) => `Den Skill aus dem Skills-Ordner von ${agent} entfernen.`,
        },
        folder: {
          label: 'Anderer Agent',
          button: `In Ordner installieren${words.ellipsis}`,
          title: 'Skill in einem Ordner installieren',
          info: 'Den Skill im Skills-Ordner eines anderen Coding-Agenten installieren. Installiere ihn nach Updates von VelMora erneut.',
          dialogTitle: 'Skills-Ordner wählen',
          dialogButton: 'Installieren',
        },
        // Like the other paths and addresses passed into these texts, this one goes through
        // valueInSentence before it is set into the sentence.
        installedIn: (path) => `Installiert unter ${valueInSentence(path)}.`,
        hint: 'Der Skill bringt einem Coding-Agenten bei, Präsentationen mit velc zu erstellen und zu ändern. Dafür muss velc installiert sein.',
        blocked: 'Blockiert',
        // Not shared with the conflict text of the command line: „Skill“ is masculine and „Datei“
        // feminine, so the pronouns differ („ihn“ here, „sie“ there), and the thing to install
        // afterwards is another one.
        conflict: (path) =>
          `Unter ${valueInSentence(path)} liegt schon ein anderer Skill. Verschiebe ihn oder benenne ihn um und installiere dann den VelMora-Skill.`,
      },
      defaults: {
        newPresentations: 'Neue Präsentationen',
        language: {
          label: 'Sprache der Präsentation',
          info: 'Wenn du keine andere Sprache wählst, beginnen neue Präsentationen in der Sprache, in der VelMora gezeigt wird. Die Sprache einer Präsentation bestimmt Datumsformate, wie Diagramme Zahlen zeigen, wo Wörter umbrechen und wie ostasiatische Schriftzeichen aussehen.',
        },
        slides: 'Folien',
        showFirstParagraphWithTextBox: {
          label: 'Erster Absatz ohne Klick',
          use: 'Gilt, wenn du „Abfolge“ auf „Nach Absatz“ setzt.',
          info: 'Der erste Absatz kommt mit dem Textfeld an. Klicks beginnen beim zweiten Absatz.',
        },
        backgroundOpacity: {
          label: 'Deckkraft von Hintergrundbildern',
          ariaLabel: 'Deckkraft von Hintergrundbildern in %',
          info: 'Die Deckkraft, mit der ein neues Hintergrundbild beginnt.',
        },
      },
      showAiTools: {
        label: 'KI-Werkzeuge',
        use: 'Agent, Schreibtools, generierte Bilder und generierte 3D-Modelle',
        useLocal: 'Agent und Schreibtools',
        info: 'Die KI-Werkzeuge in den Menüs, der Symbolleiste und dem Informationsfenster zeigen.',
      },
      models: {
        image: { name: 'Bild', title: 'Bilder', model: 'Das Modell, das generierte Bilder zeichnet.' },
        writing: {
          name: 'Schreiben',
          title: 'Schreiben',
          model: 'Das Modell für Schreibtools, Moderatornotizen und Bildprompts.',
          modelLocal: 'Das Modell für Schreibtools und Moderatornotizen.',
        },
        agent: {
          name: 'Agent',
          title: 'Agent',
          model: 'Das Modell, das Agent ausführt. Agent braucht eines, das Werkzeuge aufrufen und Bilder lesen kann.',
        },
        model: 'Modell',
        // Joins the two parts with a space and translates neither. The level should therefore
        // arrive as a word from levels below, so that high shows as „Hoch“ after the model name.
        choiceName: (model, level) => `${model} ${level}`,
        reasoning: {
          label: 'Denkaufwand',
          info: 'Wie lange das Modell nachdenkt.',
          rows: [inputRow('Höher', 'Besser, langsamer und teurer')],
        },
        size: {
          label: 'Auflösung',
          info: 'Größe des Bilds.',
          rows: [inputRow('Standard', 'Füllt eine Folie in voller Breite'), inputRow('Größer', 'Langsamer und teurer')],
        },
        quality: {
          label: 'Qualität',
          info: 'Qualität des Bilds.',
          rows: [inputRow('Automatisch', 'Der Anbieter entscheidet'), inputRow('Höher', 'Langsamer und teurer')],
        },
        levels: {
          auto: 'Automatisch',
          none: 'Ohne',
          minimal: 'Minimal',
          low: 'Niedrig',
          medium: 'Mittel',
          high: 'Hoch',
          xhigh: 'Sehr hoch',
          max: 'Maximal',
        },
        // Adds the unit when the caller says the value is in pixels or when it consists of digits
        // only. So 1024 becomes „1024 px“ either way, 1024x1536 gets the unit only with inPixels
        // set, and 2K without that flag stays „2K“. An empty value does not match the pattern,
        // which asks for at least one digit.
        sizeValue: (value, inPixels) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
        // Marks the suggested choice in a list. The visible word is „Standard“, although the key
        // speaks of a recommendation.
        recommended: (name) => `${name} (Standard)`,
        // The ending of „Neuestes“ is neuter, to go with „Modell“. The row below explains the same
        // word, so both should change together.
        latest: (name) => `Neuestes ${name}`,
        latestRows: [inputRow('Neuestes', 'Wechselt zu jeder neuen Version')],
        none: 'Ohne',
        noneListed: {
          image: 'Füge unter „Anbieter“ einen Schlüssel für OpenAI oder Google Gemini hinzu.',
          imageNotListed:
            'Für deine Schlüssel unter „Anbieter“ ist noch kein Bildmodell aufgeführt. Wenn keines erscheint, füge einen Schlüssel für OpenAI oder Google Gemini hinzu, der eines verwenden kann.',
          text: 'Füge unter „Anbieter“ einen Schlüssel hinzu oder starte ein Modell in Ollama oder LM Studio.',
          local: 'Starte ein Modell in Ollama oder LM Studio.',
          agent:
            'Füge unter „Anbieter“ einen Schlüssel hinzu oder starte in Ollama oder LM Studio ein Modell, das Agent verwenden kann.',
          agentLocal: 'Starte in Ollama oder LM Studio ein Modell, das Agent verwenden kann.',
        },
        firstKeyHint:
          'Wenn du einen Schlüssel hinzufügst, wählt VelMora überall die Modelle dieses Anbieters, wo noch keines gewählt ist.',
        unavailable: {
          label: 'Nicht verfügbar',
          info: 'Füge unter „Anbieter“ einen Schlüssel für dieses Modell hinzu oder wähle ein anderes Modell.',
          // For a model that is chosen but that the provider does not offer with the present key.
          // Adding a key would not help here, so unlike the info above it suggests only another
          // model.
          notListed: (provider) => `${provider} bietet dir dieses Modell nicht an. Wähle ein anderes Modell.`,
          // The variant for a model that runs in a local app: instead of a key, it suggests
          // loading more models in that app.
          appInfo: (app) => `Lade in ${app} weitere Modelle oder wähle ein anderes Modell.`,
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
      // Only the kind image gives „Bildmodell“; every other kind, agent included, is called
      // „Schreibmodell“. The place to go is built from the window's own label followed by „KI“, so
      // it follows a change of that label.
      noModel: (kind) =>
        `Es ist noch kein ${kind === 'image' ? 'Bildmodell' : 'Schreibmodell'} gewählt. Füge unter „${words.standard.settings} › KI“ einen Schlüssel hinzu oder wähle ein Modell.`,
      noImageModelListed: `Mit deinen Schlüsseln ist kein Bildmodell verfügbar. Füge unter „${words.standard.settings} › KI“ einen Schlüssel für OpenAI oder Google Gemini hinzu, der eines hat.`,
      noLocalModel: `Es ist noch kein Schreibmodell gewählt. Starte ein Modell in Ollama oder LM Studio und wähle es unter „${words.standard.settings} › KI“.`,
      // Unlike noModel, this names the agent's model separately; kinds without an entry fall back
      // to „Schreibmodell“. All three nouns are neuter, which is why the fixed „Das“ at the start
      // and „ein anderes“ at the end fit each of them. A new noun has to be neuter too.
      unavailableModel: (kind, model) =>
        `Das ${ownEntry({ image: 'Bildmodell', agent: 'Agent-Modell' }, kind) ?? 'Schreibmodell'} „${model}“ ist nicht mehr verfügbar. Wähle unter „${words.standard.settings} › KI“ ein anderes.`,
      providerGroup: 'Anbieter',
      providerHint: `Schlüssel werden auf ${words.thisComputer} ${verbs.saved}.`,
      localGroup: 'Lokale Modelle',
      local: {
        running: 'Läuft',
        notFound: 'Nicht gefunden',
        turnedOff: 'Ausgeschaltet',
        status: {
          title: 'Status',
          // Names the address as well as the app, so that a reader who changed the address can see
          // which one answered.
          running: (app, address) => `${app} antwortet unter ${valueInSentence(address)}.`,
          notFound: {
            // The functions here are keyed by app, with the same keys as in providers, so the
            // app's name is written into the text and only the address is passed. For Ollama,
            // opening the app is the first remedy.
            ollama: (address) =>
              `Unter ${valueInSentence(address)} antwortet nichts. Öffne Ollama oder ändere die Adresse.`,
            // Opens with the same sentence as the Ollama text but gives a longer remedy, because
            // in LM Studio the server has to be switched on as well. The quoted labels are those
            // of LM Studio's own interface and must stay as they appear there.
            lmstudio: (address) =>
              `Unter ${valueInSentence(address)} antwortet nichts. Klicke in LM Studio auf „Model Server“ und schalte „Status“ ein oder ändere die Adresse.`,
          },
        },
        changeAddress: {
          label: `Adresse ändern${words.ellipsis}`,
          title: 'Adresse ändern',
          // Offers another port or another computer. Where only this computer can be reached,
          // infoLocal is the fitting text.
          info: (app) => `${app} an einem anderen Port oder auf einem anderen Computer erreichen.`,
          // Leaves out the other computer and names only the port. The wording for this computer
          // follows „auf“, so words.thisComputer has to be in the dative, as in the other texts
          // that use it.
          infoLocal: (app) => `${app} an einem anderen Port auf ${words.thisComputer} erreichen.`,
        },
        input: {
          // Same wording as the title below; the two are separate entries, so a change to one has
          // to be made in both.
          label: (app) => `Adresse von ${app}`,
          title: (app) => `Adresse von ${app}`,
          info: 'Eine Adresse mit Port eingeben. Leer lassen für den Standard.',
        },
        save: { title: `Adresse ${verbs.save}`, info: (app) => `Diese Adresse für ${app} verwenden.` },
        cancel: { title: 'Eingabe der Adresse abbrechen', info: `Das Feld schließen, ohne etwas ${verbs.toSave}.` },
        invalid: 'Gib eine Adresse mit Port ein, zum Beispiel localhost:8080.',
        // Ends in „werden“ without a full stop, so a reason can be attached. The bare participle
        // in front of it takes no ending.
        saveFailed: (app) => `Die Adresse von ${app} konnte nicht ${verbs.saved} werden`,
        help: {
          label: 'Lokale KI-Modelle verwenden',
          title: 'Lokale KI-Modelle verwenden',
          info: 'Die Anleitung zum Einrichten von Ollama und LM Studio öffnen.',
        },
        // Used where pictures can be generated, so it mentions prompts for pictures. The app
        // appears twice: once as the place where the model runs and once as the place to load
        // more.
        model: (app) =>
          `Das Modell in ${app} für Schreibtools, Moderatornotizen und Bildprompts. Lade weitere Modelle in ${app}.`,
        // The same text without the prompts for pictures, in step with modelLocal under writing
        // above, which drops them too.
        modelLocal: (app) =>
          `Das Modell in ${app} für Schreibtools und Moderatornotizen. Lade weitere Modelle in ${app}.`,
        // Says what the agent needs from a model, calling tools and reading pictures, so that a
        // reader does not pick one that is listed in the app but unsuited. The same requirement is
        // worded in models.agent above; keep the two alike.
        agentModel: (app) =>
          `Das Modell in ${app}, das Agent ausführt. Agent braucht eines, das Werkzeuge aufrufen und Bilder lesen kann.`,
      },
      credential: {
        // The provider follows „für“ unchanged, so a plain name such as OpenAI is expected,
        // without an article.
        storeFailed: (provider) => `Der Schlüssel für ${provider} konnte nicht ${verbs.saved} werden`,
        // Has no platform verb, because „entfernt“ reads the same everywhere; only saving and
        // pasting are worded by platform.
        removeFailed: (provider) => `Der Schlüssel für ${provider} konnte nicht entfernt werden`,
        // Blames the provider for the refusal, so it suits a key the provider has actually turned
        // down and not a failure to reach it. The name is needed twice, the second time to say
        // whose website to look at.
        rejected: (provider) =>
          `${provider} hat diesen Schlüssel abgelehnt. Prüfe ihn auf der Website von ${provider}.`,
        input: {
          // The full name of the field, including „API“. The title below uses the shorter
          // „Schlüssel“.
          label: (provider) => `API-Schlüssel für ${provider}`,
          placeholder: `Schlüssel ${verbs.paste}`,
          title: (provider) => `Schlüssel für ${provider}`,
          keyInfo: `Einen API-Schlüssel von der Website des Anbieters ${verbs.paste}.`,
        },
        save: {
          label: words.standard.save,
          title: `Schlüssel ${verbs.save}`,
          // Tells the reader that the key is stored encrypted and on this computer. If the way
          // keys are stored changes, this sentence and providerHint have to be checked against it.
          info: (provider) => `Den Schlüssel für ${provider} verschlüsselt auf ${words.thisComputer} ${verbs.save}.`,
        },
        cancel: { title: 'Eingabe des Schlüssels abbrechen', info: `Das Feld schließen, ohne etwas ${verbs.toSave}.` },
        environment: {
          label: 'Umgebungsvariable in Verwendung',
          title: 'Herkunft des Schlüssels',
          openaiInfo: `OPENAI_API_KEY geht einem ${verbs.saved}en Schlüssel vor.`,
          keyInfo: `Ein ${verbs.saved}er Schlüssel geht der Umgebungsvariablen vor.`,
        },
        remove: {
          label: 'Schlüssel entfernen',
          title: `${words.mac ? 'Gesicherten Schlüssel entfernen' : 'Gespeicherten Schlüssel entfernen'}`,
          // The same dative wording for this computer serves after „von“ here and after „auf“ in
          // the save text, so one value in words is enough for both.
          info: (provider) => `Den Schlüssel für ${provider} von ${words.thisComputer} entfernen.`,
        },
        add: {
          label: 'Schlüssel hinzufügen',
          title: 'Schlüssel hinzufügen',
          // Ends in the platform's infinitive for pasting, like the placeholder and keyInfo of the
          // input above, so the button and the field speak of the same action.
          info: (provider) => `Einen Schlüssel für ${provider} ${verbs.paste}.`,
        },
      },
      velmoraAccount: {
        title: 'VelMora-Account',
        label: 'Account',
        intro: 'Melde dich an, um Präsentationen und Themen im Web zu veröffentlichen und Themen zu bewerten.',
        ratingIntro: 'Melde dich an, um Themen zu bewerten.',
        signIn: {
          label: `Anmelden${words.ellipsis}`,
          title: 'Bei VelMora anmelden',
          info: 'Mit einem Code anmelden, den wir dir per E-Mail schicken.',
        },
        signInPrompt: 'Melde dich bei VelMora an. Wir schicken dir einen Code per E-Mail.',
        cancel: { info: 'Schließen, ohne dich anzumelden.' },
        signOut: {
          label: 'Abmelden',
          title: 'Von VelMora abmelden',
          info: `Dich auf ${words.thisComputer} von deinem Account abmelden.`,
        },
        manage: {
          label: `Account verwalten${words.ellipsis}`,
          title: 'Deinen VelMora-Account verwalten',
          info: 'Deinen Namen, öffentlichen Autorennamen und dein Foto im Web bearbeiten.',
        },
        card: {
          title: 'Angemeldeter VelMora-Account',
          info: 'Themen, die du veröffentlichst, zeigen deinen öffentlichen Autorennamen.',
        },
        viewLinks: {
          title: 'Ansichtslinks',
          checking: `Ansichtslinks werden geprüft${words.ellipsis}`,
          empty: 'Keine Ansichtslinks.',
          published: {
            today: 'Heute veröffentlicht',
            yesterday: 'Gestern veröffentlicht',
            // For dates other than today and yesterday, which have their own texts above. The date
            // arrives already formatted, and the colon lets it stand unchanged without a
            // preposition that would have to fit its form.
            on: (date) => `Veröffentlicht: ${date}`,
          },
          delete: {
            label: `Link löschen${words.ellipsis}`,
            title: 'Link löschen',
            info: 'Diesen Ansichtslink löschen. Er funktioniert danach bei niemandem mehr.',
          },
          refresh: {
            label: 'Aktualisieren',
            title: 'Ansichtslinks aktualisieren',
            info: 'Die Ansichtslinks erneut prüfen.',
          },
        },
      },
      dropboxAccount: {
        title: 'Dropbox',
        label: 'Account',
        intro: 'Verbinde deinen Dropbox-Account, um Präsentationen in geteilten Ordnern mit anderen zu bearbeiten.',
        connect: {
          label: `Dropbox verbinden${words.ellipsis}`,
          title: 'Dropbox verbinden',
          info: 'Dropbox im Browser öffnen und VelMora erlauben, Informationen zu deinen Dateien und Ordnern zu sehen.',
        },
        waiting: 'Mach in deinem Browser weiter.',
        stop: 'Das Verbinden deines Dropbox-Accounts abbrechen.',
        disconnect: {
          label: 'Trennen',
          title: 'Dropbox trennen',
          info: `Deinen Dropbox-Account auf ${words.thisComputer} von VelMora trennen.`,
        },
        card: {
          title: 'Verbundener Dropbox-Account',
          info: 'VelMora verwendet diesen Account, wenn du Präsentationen in geteilten Dropbox-Ordnern bearbeitest.',
        },
      },
      oneDriveAccount: {
        title: 'OneDrive',
        label: 'Account',
        intro: 'Verbinde deinen OneDrive-Account, um Präsentationen in geteilten Ordnern mit anderen zu bearbeiten.',
        connect: {
          label: `OneDrive verbinden${words.ellipsis}`,
          title: 'OneDrive verbinden',
          info: 'Dich im Browser bei OneDrive anmelden und VelMora erlauben, alle Dateien zu lesen, auf die du zugreifen kannst.',
        },
        waiting: 'Mach in deinem Browser weiter.',
        stop: 'Das Verbinden deines OneDrive-Accounts abbrechen.',
        disconnect: {
          label: 'Trennen',
          title: 'OneDrive trennen',
          info: `Deinen OneDrive-Account auf ${words.thisComputer} vergessen.`,
        },
        card: {
          title: 'Verbundener OneDrive-Account',
          info: 'VelMora verwendet diesen Account, wenn du Präsentationen in geteilten OneDrive-Ordnern bearbeitest.',
        },
      },
    },
  };
};
