/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { capitalize } from '../../../messages/english/words.ts';
import { inputRow } from '../entry-shapes.ts';
import { lowerFirst } from '../menu-casing.ts';
import { valueInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';

/**
 * Builds the English texts of the settings window for one platform. Entries are plain strings
 * where the wording is fixed, and functions where a name, address, number or date is known only
 * when the text is shown. Platform differences are settled in two ways: by branching on words.mac,
 * and by putting phrases such as words.thisComputer into sentences that are otherwise shared. No
 * return type is declared, so the literal below is the type that callers compile against, and
 * renaming or moving a key changes it for them.
 */
export function settingsText(words: PlatformWords) {
  // The casing comes from the same words.mac flag that chooses between “Other…” and “Choose
  // Another App…” further down, so the wording and the casing of that label follow one platform.
  const { menuCase } = englishCasing(words.mac);

  // Conditions on words.mac outside the nested functions are settled once, while this object is
  // built, so another platform's texts need another call. The macos group is returned whatever
  // words.mac says, although its texts speak of “this Mac”; whoever shows it has to decide whether
  // it applies. Paths, command names and product names are repeated in several entries, so
  // changing one, such as ~/.local/bin, means changing its other mentions too.
  return {
    settings: {
      label: words.standard.settings,
      categories: 'Settings categories',
      panes: {
        general: {
          label: 'General',
          info: words.mac
            ? 'VelMora’s language, image editor, 3D rendering, presenting, and local data.'
            : 'VelMora’s language, image editor, 3D rendering, and presenting.',
        },
        defaults: { label: 'Defaults', info: 'What new presentations and slides start with.' },
        ai: { label: 'AI', info: 'AI tools and the models they use.' },
        'coding-agents': { label: 'Coding agents', info: 'The velc command and the VelMora skill.' },
        account: { label: 'Account', info: 'Your VelMora, Dropbox, and OneDrive accounts.' },
      },
      readFailed: 'Couldn’t read the settings',
      saveModelFailed: 'Couldn’t save the model choice',
      saveShowAiToolsFailed: 'Couldn’t save the AI tools setting',
      saveInterfaceLanguageFailed: 'Couldn’t save the language for menus and windows',
      saveShowFirstParagraphWithTextBoxFailed: 'Couldn’t save the first paragraph setting',
      saveBackgroundOpacityFailed: 'Couldn’t save the background image opacity setting',
      saveNewPresentationLocaleFailed: 'Couldn’t save the language for new presentations',
      saveRendering3dFailed: 'Couldn’t save the 3D rendering setting',
      savePresentInFailed: 'Couldn’t save where presentations play',
      savePresenterDisplayFailed: 'Couldn’t save the presenter display setting',
      macos: {
        localData: {
          title: 'Local data',
          label: 'Data on this Mac',
          remove: { label: 'Remove…', title: 'Remove local data' },
          info: 'Remove VelMora’s data from this Mac and quit. Your presentation folders stay.',
          hint: 'Settings, saved sign-ins and API keys, downloaded themes, chat history, caches, local copies of shared presentations, the velc command, and the skills installed for Claude Code, Codex, and Antigravity.',
          question: 'Remove VelMora’s local data?',
          detail: [
            'This permanently removes settings, saved sign-ins and API keys, downloaded themes, chat history, caches, and local copies of shared presentations from this Mac. Changes to shared presentations that haven’t been sent are lost. It also removes the velc command and the skills installed for Claude Code, Codex, and Antigravity. The velc line in ~/.zprofile is removed unless other commands in ~/.local/bin need it.',
            'Your presentation folders stay, and so do skills installed in a folder you chose and data on other devices or online. VelMora then quits, and you can move the app to the Trash.',
          ].join('\n\n'),
          confirm: 'Remove data and quit',
          cancel: 'Cancel',
          failed: 'Couldn’t remove local data',
          quitStopped: 'VelMora didn’t quit',
          cleanupFailure: 'VelMora couldn’t remove some local data. Open VelMora and try again. These items remain:',
          customLocation: 'VelMora can’t remove local data while it uses a custom data folder. Nothing was removed.',
        },
      },
      interfaceLanguage: {
        label: 'Language',
        info: 'The language of VelMora’s menus and windows.',
        // Elsewhere words.thisComputer stands inside a sentence, as in “How sharp 3D objects look
        // on …”, so its value has to read well in lower case. Here it opens the label and needs
        // capitalize. A value of “this Mac” with the language “English” gives “This Mac –
        // English”.
        system: (language: string) => `${capitalize(words.thisComputer)} – ${language}`,
        restartHint: 'VelMora uses the chosen language after it restarts.',
        restart: {
          label: 'Restart now',
          title: 'Restart VelMora',
          info: words.mac
            ? 'Save open presentations, quit, and open VelMora again in the chosen language.'
            : 'Save open presentations, exit, and open VelMora again in the chosen language.',
        },
      },
      pictures: 'Media',
      imageEditor: {
        label: 'Image editor',
        none: 'None',
        choose: {
          label: 'Choose…',
          title: 'Choose image editor',
          info: 'Choose the app that opens when you edit an image from its Media tab.',
        },
        anotherApp: menuCase(words.mac ? 'Other…' : 'Choose Another App…'),
        // The quoted part has to match the label of the button on the Media tab, or the hint
        // points to a button the user can't find. With the editor “Pixels” it reads “Edit in
        // Pixels”. With no editor it falls back to “Edit in image editor…”, and an empty name does
        // the same because the test is for truthiness, not for undefined.
        hint: (editor?: string) =>
          `${editor ? `“Edit in ${editor}”` : '“Edit in image editor…”'} on an image’s Media tab opens its file for editing. The image updates each time you save it.`,
      },
      rendering3d: {
        title: '3D rendering',
        resolution: {
          label: 'Resolution',
          title: '3D rendering resolution',
          info: `How sharp 3D objects look on ${words.thisComputer}.`,
        },
        startAfter: {
          label: 'Start rendering',
          immediately: 'Immediately',
          // Only exactly 1 takes the singular: 1 gives “After 1 second” and 5 gives “After 5
          // seconds”. A wait of 0 would come out as “After 0 seconds”, so no wait at all has its
          // own entry, immediately, and the caller has to choose that one. The number is inserted
          // as it is, without rounding.
          after: (seconds: number) => (seconds === 1 ? 'After 1 second' : `After ${seconds} seconds`),
          info: 'How long VelMora waits while you’re inactive before it renders 3D objects.',
          rows: [inputRow('Immediately', 'Renders while you type and drag')],
        },
      },
      presenting: {
        title: 'Presenting',
        presentIn: {
          label: 'Present in',
          info: 'Where “Present” and “Present from beginning” play. In a video call, you can share a show that plays in the presentation’s window.',
          fullScreen: 'Full screen',
          window: 'Window',
        },
        presenterDisplay: {
          fullScreen: {
            label: 'Use presenter display in full screen',
            info: 'Show your notes, the next slide, and a timer on your display while the slides play on another. With one display, press N to show them over the slides.',
          },
          window: {
            label: 'Use presenter display in window',
            info: 'Show your notes, the next slide, and a timer in a window beside the show.',
          },
        },
      },
      commandLine: {
        title: 'Command line',
        readFailed: 'Couldn’t check whether velc is installed',
        checking: 'Checking…',
        unavailable: 'Unavailable',
        blocked: 'Blocked',
        install: { label: 'Install', title: 'Install command-line tool' },
        remove: { label: 'Remove', title: 'Remove command-line tool' },
        info: `Install adds the velc command to ${words.thisComputer}. Remove takes it away.`,
        // Explains what Install will do before the user clicks it. The whole argument and both of
        // its fields are optional, so the hint can be shown before anything is known about the
        // installation; it then describes a link at the default path. Only via equal to 'path'
        // switches to the PATH wording, and any other value, or none, keeps the link wording.
        hint: (install?: { readonly via?: string; readonly linkPath?: string }) => {
          // The default stands in only when linkPath is null or undefined, so an empty string
          // would be kept. It lies in ~/.local/bin, the folder that addToPath and pathHint name,
          // and the three have to agree for the instructions to make sense together.
          const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
          // The two ways of installing have different results for the user. With via 'path' and
          // linkPath “C:\Tools”, the text says that this folder is added to PATH and that
          // terminals opened afterward find velc, because a terminal that is already running keeps
          // the PATH it started with. Otherwise linkPath is described as the place of the link
          // itself.
          const installing =
            install?.via === 'path'
              ? `Installing adds ${path} to your PATH. Terminals opened afterward find velc.`
              : `Installing puts a link at ${path}.`;
          // The sentence about installing goes last and brings its own full stop, so nothing may
          // follow the placeholder. Both branches above return complete sentences for this reason.
          return `A coding agent uses velc to make and change presentations. “velc mcp” starts an MCP server. ${installing}`;
        },
        // Takes the path where the other file was found, not the folder around it, because the
        // user is told to move or rename that file. The skill has a conflict text of its own
        // below, which ends with a different next step.
        conflict: (path: string) =>
          `Another file is already at ${valueInSentence(path)}. Move or rename it, then install velc.`,
        shellPath: 'Shell path',
        addToPath: {
          label: 'Add to PATH',
          title: 'Add command to PATH',
          info: 'Add ~/.local/bin to the PATH in ~/.zprofile. New terminal windows then find velc.',
        },
        pathHint: 'Terminals can’t find velc. Your shell doesn’t look in ~/.local/bin.',
      },
      agentSkill: {
        title: 'VelMora skill',
        agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
        readFailed: 'Couldn’t read which agents have the skill',
        install: {
          label: 'Install',
          title: 'Install skill',
          // The agent is a display name, such as the values under agents, not a key: “Claude Code”
          // gives “Claude Code’s skills folder”, while the key would put “claude-code” into the
          // sentence. The possessive is added here, so the name must come without one.
          info: (agent: string) => `Install the skill in ${agent}’s skills folder.`,
        },
        remove: {
          label: 'Remove',
          title: 'Remove skill',
          // Takes the same display name as the install text above, so one value can serve both
          // buttons of an agent.
          info: (agent: string) => `Remove the skill from ${agent}’s skills folder.`,
        },
        folder: {
          label: 'Other agent',
          button: 'Install in folder…',
          title: 'Install skill in a folder',
          info: 'Install the skill in another coding agent’s skills folder. Install it again after VelMora updates.',
          dialogTitle: 'Choose a skills folder',
          dialogButton: 'Install',
        },
        // The full stop is part of this text. A caller that adds more has to start a new sentence.
        installedIn: (path: string) => `Installed in ${valueInSentence(path)}.`,
        hint: 'The skill teaches a coding agent to make and change presentations with velc. It needs velc installed.',
        blocked: 'Blocked',
        // Reports a different skill occupying the place. It is separate from the blocked label
        // above, which is short enough for a status and gives neither the path nor the remedy.
        conflict: (path: string) =>
          `Another skill is already at ${valueInSentence(path)}. Move or rename it, then install the VelMora skill.`,
      },
      defaults: {
        newPresentations: 'New presentations',
        language: {
          label: 'Presentation language',
          info: 'Unless you choose another language, new presentations start in the language VelMora is shown in. A presentation’s language sets date formats, how charts show numbers, where words break, and how East Asian characters look.',
        },
        slides: 'Slides',
        showFirstParagraphWithTextBox: {
          label: 'First paragraph without a click',
          use: 'Applies when you set “Delivery” to “By paragraph”.',
          info: 'The first paragraph arrives with the text box. Clicks start at the second paragraph.',
        },
        backgroundOpacity: {
          label: 'Background image opacity',
          ariaLabel: 'Background image opacity %',
          info: 'The opacity a new background image starts with.',
        },
      },
      showAiTools: {
        label: 'AI tools',
        use: 'Agent, writing tools, generated images, and generated 3D models',
        useLocal: 'Agent and writing tools',
        info: 'Show the AI tools in the menus, the toolbar, and the inspector.',
      },
      models: {
        image: { name: 'Image', title: 'Images', model: 'The model that draws generated images.' },
        writing: {
          name: 'Writing',
          title: 'Writing',
          model: 'The model for writing tools, presenter notes, and image prompts.',
          modelLocal: 'The model for writing tools and presenter notes.',
        },
        agent: {
          name: 'Agent',
          title: 'Agent',
          model: 'The model that runs Agent. Agent needs one that can call tools and read images.',
        },
        model: 'Model',
        // Levels are written with a capital because they also stand alone as choices, but here the
        // level follows the model's name. The model “Nova” with the level “Extra high” becomes
        // “Nova extra high”. The model's own casing is left untouched. Pass the text from levels,
        // not its key, or “xhigh” would be shown.
        choiceName: (model: string, level: string) => `${model} ${lowerFirst(level)}`,
        reasoning: {
          label: 'Reasoning effort',
          info: 'How long the model thinks.',
          rows: [inputRow('Higher', 'Better, slower, and costlier')],
        },
        size: {
          label: 'Resolution',
          info: 'Image size.',
          rows: [inputRow('Default', 'Fills a full-width slide'), inputRow('Larger', 'Slower and costlier')],
        },
        quality: {
          label: 'Quality',
          info: 'Image quality.',
          rows: [inputRow('Auto', 'The provider chooses'), inputRow('Higher', 'Slower and costlier')],
        },
        levels: {
          auto: 'Auto',
          none: 'None',
          minimal: 'Minimal',
          low: 'Low',
          medium: 'Medium',
          high: 'High',
          xhigh: 'Extra high',
          max: 'Max',
        },
        // Adds the unit when the caller says the value is in pixels, or when the value is made of
        // digits alone. With inPixels false, “1024” becomes “1024 px”, while “2K” and “1024x1024”
        // stay as they are. With inPixels true, “1024x1024” becomes “1024x1024 px”. The pattern is
        // anchored at both ends, so one letter anywhere is enough to keep the unit off.
        sizeValue: (value: string, inPixels: boolean) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
        // Adds the mark after the name, so a list sorted or searched by the plain name has to use
        // the name from before this call.
        recommended: (name: string) => `${name} (default)`,
        // Names a choice that follows new releases, as the row below explains, rather than one
        // fixed model. The word stands before the name, unlike the default mark above, so using
        // both gives “Latest Nova (default)” when this function is applied first.
        latest: (name: string) => `Latest ${name}`,
        latestRows: [inputRow('Latest', 'Moves to each new release')],
        none: 'None',
        noneListed: {
          image: 'Add an OpenAI or Google Gemini key under Providers.',
          imageNotListed:
            'No image model is listed for your keys under Providers yet. If none appears, add an OpenAI or Google Gemini key that can use one.',
          text: 'Add a key under Providers, or run a model in Ollama or LM Studio.',
          local: 'Run a model in Ollama or LM Studio.',
          agent: 'Add a key under Providers, or in Ollama or LM Studio, run a model Agent can use.',
          agentLocal: 'In Ollama or LM Studio, run a model Agent can use.',
        },
        firstKeyHint: 'When you add a key, VelMora picks that provider’s models wherever none is chosen yet.',
        unavailable: {
          label: 'Unavailable',
          info: 'Add a key for this model under Providers, or choose another model.',
          // Covers a key that works but doesn't give access to this model. The info above is for a
          // missing key instead, and advice to add a key would not help here.
          notListed: (provider: string) => `${provider} doesn’t offer you this model. Choose another model.`,
          // For models that come from a local app, where the remedy is to get the model inside
          // that app, so no key is mentioned. The app's name is inserted without an article, as in
          // “Get more models in Ollama”.
          appInfo: (app: string) => `Get more models in ${app}, or choose another model.`,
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
      // Only 'image' is told apart; any other kind reads as “writing”, so 'agent' would also give
      // “No writing model is chosen yet”. The path at the end uses words.standard.settings, the
      // same value as the window's label, so the directions match what the user sees on each
      // platform.
      noModel: (kind: string) =>
        `No ${kind === 'image' ? 'image' : 'writing'} model is chosen yet. Add a key or choose a model in “${words.standard.settings} › AI”.`,
      noImageModelListed: `No image model is available with your keys. In “${words.standard.settings} › AI”, add an OpenAI or Google Gemini key that has one.`,
      noLocalModel: `No writing model is chosen yet. Run a model in Ollama or LM Studio, then choose it in “${words.standard.settings} › AI”.`,
      // Unlike noModel, this tells three kinds apart. 'image' gives “The image model”, and 'agent'
      // gives “The Agent model” with a capital, because Agent is the name of a feature. A kind
      // without an entry gets “writing” from the fallback, which is why no entry for writing is
      // needed. Both parameters are strings, so the compiler won't notice if kind and model are
      // swapped.
      unavailableModel: (kind: string, model: string) =>
        `The ${ownEntry({ image: 'image', agent: 'Agent' }, kind) ?? 'writing'} model “${model}” is no longer available. Choose another in “${words.standard.settings} › AI”.`,
      providerGroup: 'Providers',
      providerHint: `Keys are saved on ${words.thisComputer}.`,
      localGroup: 'Local models',
      local: {
        running: 'Running',
        notFound: 'Not found',
        turnedOff: 'Turned off',
        status: {
          title: 'Status',
          // The address shown is the one that answered, which lets a user with a changed address
          // confirm that it is in use.
          running: (app: string, address: string) => `${app} answers at ${valueInSentence(address)}.`,
          notFound: {
            // The two entries are keyed like the ollama and lmstudio providers, so the provider's
            // key can select the right advice. Their first sentences are the same, and the remedy
            // differs because each app is made to answer in its own way. For Ollama, opening the
            // app is the advice.
            ollama: (address: string) =>
              `Nothing answers at ${valueInSentence(address)}. Open Ollama, or change the address.`,
            // Quotes the names of controls inside LM Studio. They have to match what that app
            // shows, so they can't be reworded for style.
            lmstudio: (address: string) =>
              `Nothing answers at ${valueInSentence(address)}. In LM Studio, click “Model Server” and turn on the “Status” switch, or change the address.`,
          },
        },
        changeAddress: {
          label: 'Change address…',
          title: 'Change address',
          // Offers another computer as well as another port. Use it only where an address on
          // another machine is accepted; infoLocal below is the narrower promise.
          info: (app: string) => `Reach ${app} at another port or on another computer.`,
          // Mentions only another port on the same computer. The caller chooses between this and
          // info, as nothing here checks which addresses are allowed.
          infoLocal: (app: string) => `Reach ${app} at another port on ${words.thisComputer}.`,
        },
        input: {
          // The label and the title have the same words but are separate entries, so either can
          // change without affecting the other.
          label: (app: string) => `${app} address`,
          // The app's name opens this text, so it is shown with the casing it is passed in.
          title: (app: string) => `${app} address`,
          info: 'Enter an address and port. Leave it empty for the default.',
        },
        save: { title: 'Save address', info: (app: string) => `Use this address for ${app}.` },
        cancel: { title: 'Cancel address entry', info: 'Close the field without saving.' },
        invalid: 'Enter an address and port, such as localhost:8080.',
        // Has no full stop because a reason can follow it. The same holds for the storeFailed and
        // removeFailed texts of the keys.
        saveFailed: (app: string) => `Couldn’t save the ${app} address`,
        help: {
          label: 'Use local AI models',
          title: 'Use local AI models',
          info: 'Open the guide to setting up Ollama and LM Studio.',
        },
        // Names the app twice, so a long name lengthens both sentences. Use this where local
        // models also write image prompts; modelLocal leaves those out, in the same way as the
        // model and modelLocal pair of the writing model above.
        model: (app: string) =>
          `The ${app} model for writing tools, presenter notes, and image prompts. Get more models in ${app}.`,
        // Differs from model only in leaving out image prompts, so a change to the shared wording
        // has to be made in both.
        modelLocal: (app: string) =>
          `The ${app} model for writing tools and presenter notes. Get more models in ${app}.`,
        // Repeats the requirement given for Agent under models: the model must call tools and read
        // images. If that requirement changes, both texts have to change.
        agentModel: (app: string) =>
          `The ${app} model that runs Agent. Agent needs one that can call tools and read images.`,
      },
      credential: {
        // Takes the provider's display name from providers, such as “Google Gemini”, not the key
        // 'gemini'. The other functions in this group expect the same.
        storeFailed: (provider: string) => `Couldn’t save the ${provider} key`,
        // Concerns the saved key only. A key from an environment variable has its own texts under
        // environment, and removing the saved one doesn't affect that variable.
        removeFailed: (provider: string) => `Couldn’t remove the ${provider} key`,
        // Says that the provider refused the key, which is different from failing to save it. The
        // name is used twice, the second time with a possessive: “OpenAI rejected this key. Check
        // it on OpenAI’s website.”
        rejected: (provider: string) => `${provider} rejected this key. Check it on ${provider}’s website.`,
        input: {
          // Says “API key”, while the title below says only “key”. A search for one wording won't
          // find the other.
          label: (provider: string) => `${provider} API key`,
          placeholder: 'Paste the key',
          // Serves as the short heading for the same field, so it needs the same provider as the
          // label.
          title: (provider: string) => `${provider} key`,
          keyInfo: 'Paste an API key from the provider’s website.',
        },
        save: {
          label: 'Save',
          title: 'Save key',
          // Promises that the key is encrypted before it is saved. The sentence has to change if
          // the way keys are stored ever stops bearing that out.
          info: (provider: string) => `Encrypt the ${provider} key and save it on ${words.thisComputer}.`,
        },
        cancel: { title: 'Cancel key entry', info: 'Close the field without saving.' },
        environment: {
          label: 'Using environment variable',
          title: 'Key source',
          openaiInfo: 'OPENAI_API_KEY overrides a saved key.',
          keyInfo: 'A saved key overrides the environment variable.',
        },
        remove: {
          label: 'Remove key',
          title: 'Remove saved key',
          // Speaks of this computer only, since removing the saved key doesn't cancel it at the
          // provider.
          info: (provider: string) => `Remove the ${provider} key from ${words.thisComputer}.`,
        },
        add: { label: 'Add key', title: 'Add key', info: (provider: string) => `Paste a key for ${provider}.` },
      },
      velmoraAccount: {
        title: 'VelMora account',
        label: 'Account',
        intro: 'Sign in to publish presentations and themes to the web and to rate themes.',
        ratingIntro: 'Sign in to rate themes.',
        signIn: { label: 'Sign in…', title: 'Sign in to VelMora', info: 'Sign in with a code we email you.' },
        signInPrompt: 'Sign in to VelMora. We’ll email you a code.',
        cancel: { info: 'Close without signing in.' },
        signOut: {
          label: 'Sign out',
          title: 'Sign out of VelMora',
          info: `Sign out of your account on ${words.thisComputer}.`,
        },
        manage: {
          label: 'Manage account…',
          title: 'Manage your VelMora account',
          info: 'Edit your name, public author name, and photo online.',
        },
        card: { title: 'Signed-in VelMora account', info: 'Themes you publish show your public author name.' },
        viewLinks: {
          title: 'View links',
          checking: 'Checking view links…',
          empty: 'No view links.',
          published: {
            today: 'Published today',
            yesterday: 'Published yesterday',
            // For dates other than today and yesterday, which have fixed texts above. The date
            // follows “Published” directly, so “May 3” gives “Published May 3”; a date that brings
            // its own “on” would also read well, but would differ from the others in the list.
            on: (date: string) => `Published ${date}`,
          },
          delete: {
            label: 'Delete link…',
            title: 'Delete link',
            info: 'Delete this view link. It stops working for everyone who has it.',
          },
          refresh: { label: 'Refresh', title: 'Refresh view links', info: 'Check the view links again.' },
        },
      },
      dropboxAccount: {
        title: 'Dropbox',
        label: 'Account',
        intro: 'Connect your Dropbox account to edit presentations with others in shared folders.',
        connect: {
          label: 'Connect Dropbox…',
          title: 'Connect Dropbox',
          info: 'Open Dropbox in your browser and allow VelMora to see information about your files and folders.',
        },
        waiting: 'Continue in your browser.',
        stop: 'Stop connecting your Dropbox account.',
        disconnect: {
          label: 'Disconnect',
          title: 'Disconnect Dropbox',
          info: `Disconnect your Dropbox account from VelMora on ${words.thisComputer}.`,
        },
        card: {
          title: 'Connected Dropbox account',
          info: 'VelMora uses this account when you edit presentations in shared Dropbox folders.',
        },
      },
      oneDriveAccount: {
        title: 'OneDrive',
        label: 'Account',
        intro: 'Connect your OneDrive account to edit presentations with others in shared folders.',
        connect: {
          label: 'Connect OneDrive…',
          title: 'Connect OneDrive',
          info: 'Sign in to OneDrive in your browser and allow VelMora to read all files you can access.',
        },
        waiting: 'Continue in your browser.',
        stop: 'Stop connecting your OneDrive account.',
        disconnect: {
          label: 'Disconnect',
          title: 'Disconnect OneDrive',
          info: `Forget your OneDrive account on ${words.thisComputer}.`,
        },
        card: {
          title: 'Connected OneDrive account',
          info: 'VelMora uses this account when you edit presentations in shared OneDrive folders.',
        },
      },
    },
  };
}
