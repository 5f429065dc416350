/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { lowerFirst } from '../menu-casing.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';

/**
 * The platform’s words are used throughout: `standard.settings` is both the label of the window
 * and the start of the path “Configuración › IA” in the hints, so a change of that word reaches
 * both. `thisComputer` brings its own “esta” and follows a preposition directly. Texts under
 * `macos` name the Mac outright, without going through `words`.
 */
export const settingsText: Section<'settings'> = (words) => ({
  settings: {
    label: words.standard.settings,
    categories: 'Categorías de la configuración',
    panes: {
      general: {
        label: 'General',
        info: words.mac
          ? 'El idioma de VelMora, el editor de imágenes, el renderizado 3D, la presentación y los datos locales.'
          : 'El idioma de VelMora, el editor de imágenes, el renderizado 3D y la presentación.',
      },
      defaults: { label: 'Predeterminado', info: 'Con qué empiezan las presentaciones y diapositivas nuevas.' },
      ai: { label: 'IA', info: 'Las herramientas de IA y los modelos que usan.' },
      'coding-agents': { label: 'Agentes de código', info: 'El comando velc y la habilidad de VelMora.' },
      account: { label: 'Cuenta', info: 'Tus cuentas de VelMora, Dropbox y OneDrive.' },
    },
    readFailed: 'No se pudo leer la configuración',
    saveModelFailed: 'No se pudo guardar el modelo elegido',
    saveShowAiToolsFailed: 'No se pudo guardar la opción de las herramientas de IA',
    saveInterfaceLanguageFailed: 'No se pudo guardar el idioma de los menús y las ventanas',
    saveShowFirstParagraphWithTextBoxFailed: 'No se pudo guardar la opción del primer párrafo',
    saveBackgroundOpacityFailed: 'No se pudo guardar la opacidad de las imágenes de fondo',
    saveNewPresentationLocaleFailed: 'No se pudo guardar el idioma de las presentaciones nuevas',
    saveRendering3dFailed: 'No se pudo guardar la opción del renderizado 3D',
    savePresentInFailed: 'No se pudo guardar dónde se reproducen las presentaciones',
    savePresenterDisplayFailed: 'No se pudo guardar la opción de la pantalla del presentador',
    macos: {
      localData: {
        title: 'Datos locales',
        label: 'Datos en esta Mac',
        remove: { label: 'Eliminar…', title: 'Eliminar datos locales' },
        info: 'Eliminar los datos de VelMora de esta Mac y salir. Las carpetas de tus presentaciones se conservan.',
        hint: 'Configuración, inicios de sesión y claves de API guardados, plantillas descargadas, historial de chats, cachés, copias locales de presentaciones compartidas, el comando velc y las habilidades instaladas para Claude Code, Codex y Antigravity.',
        question: '¿Eliminar los datos locales de VelMora?',
        detail: [
          'Esto elimina de esta Mac, de forma permanente, la configuración, los inicios de sesión y las claves de API guardados, las plantillas descargadas, el historial de chats, las cachés y las copias locales de presentaciones compartidas. Los cambios de presentaciones compartidas que no se hayan enviado se pierden. También elimina el comando velc y las habilidades instaladas para Claude Code, Codex y Antigravity. La línea de velc en ~/.zprofile se elimina, a menos que la necesiten otros comandos de ~/.local/bin.',
          'Se conservan las carpetas de tus presentaciones, las habilidades instaladas en una carpeta que elegiste y los datos que están en otros dispositivos o en internet. Después, VelMora se cierra y puedes mover la aplicación al Basurero.',
        ].join('\n\n'),
        confirm: 'Eliminar datos y salir',
        cancel: 'Cancelar',
        failed: 'No se pudieron eliminar los datos locales',
        quitStopped: 'VelMora no salió',
        cleanupFailure:
          'VelMora no pudo eliminar algunos datos locales. Abre VelMora y vuelve a intentarlo. Quedan estos elementos:',
        customLocation:
          'VelMora no puede eliminar los datos locales mientras usa una carpeta de datos personalizada. No se eliminó nada.',
      },
    },
    interfaceLanguage: {
      label: 'Idioma',
      info: 'El idioma de los menús y las ventanas de VelMora.',
      // `thisComputer` is written for the middle of a sentence, so it needs a capital at the start
      // of this choice. “esta Mac” and a language give “Esta Mac – español”.
      system: (language) => `${capitalize(words.thisComputer)} – ${language}`,
      restartHint: 'VelMora usa el idioma elegido después de reiniciarse.',
      restart: {
        label: 'Reiniciar ahora',
        title: 'Reiniciar VelMora',
        info: 'Guardar las presentaciones abiertas, salir y volver a abrir VelMora en el idioma elegido.',
      },
    },
    pictures: 'Multimedia',
    imageEditor: {
      label: 'Editor de imágenes',
      none: 'Ninguno',
      choose: {
        label: 'Elegir…',
        title: 'Elegir editor de imágenes',
        info: 'Elegir la aplicación que se abre al editar una imagen desde su pestaña Multimedia.',
      },
      anotherApp: words.mac ? 'Otra…' : 'Elegir otra aplicación…',
      // The command is quoted as it reads with an editor chosen or without one. An empty name
      // counts as no editor, so the quotation never ends in a bare “Editar en”. The rest of the
      // sentence fits both forms, since the quoted command is its subject.
      hint: (editor) =>
        `${editor ? `“Editar en ${editor}”` : '“Editar en el editor de imágenes…”'}, en la pestaña Multimedia de una imagen, abre su archivo para editarlo. La imagen se actualiza cada vez que la guardas.`,
    },
    rendering3d: {
      title: 'Renderizado 3D',
      resolution: {
        label: 'Resolución',
        title: 'Resolución del renderizado 3D',
        info: `Con qué nitidez se ven los objetos 3D en ${words.thisComputer}.`,
      },
      startAfter: {
        label: 'Empezar a renderizar',
        immediately: 'De inmediato',
        // Only exactly 1 takes the singular. Zero would read “Después de 0 segundos”, so no delay
        // at all has a text of its own in `immediately`.
        after: (seconds) => (seconds === 1 ? 'Después de 1 segundo' : `Después de ${groupedNumber(seconds)} segundos`),
        info: 'Cuánto espera VelMora, mientras no haces nada, antes de renderizar objetos 3D.',
        rows: [inputRow('De inmediato', 'Renderiza mientras escribes y arrastras')],
      },
    },
    presenting: {
      title: 'Presentación',
      presentIn: {
        label: 'Presentar en',
        info: 'Dónde se reproducen “Presentar” y “Presentar desde el principio”. En una videollamada puedes compartir una presentación que se reproduce en la ventana de la presentación.',
        fullScreen: 'Pantalla completa',
        window: 'Ventana',
      },
      presenterDisplay: {
        fullScreen: {
          label: 'Usar la pantalla del presentador en pantalla completa',
          info: 'Mostrar en tu pantalla las notas, la diapositiva siguiente y un temporizador mientras las diapositivas se reproducen en otra. Si solo hay una pantalla, presiona N para mostrarlos sobre las diapositivas.',
        },
        window: {
          label: 'Usar la pantalla del presentador en una ventana',
          info: 'Mostrar las notas, la diapositiva siguiente y un temporizador en una ventana junto a la presentación.',
        },
      },
    },
    commandLine: {
      title: 'Línea de comandos',
      readFailed: 'No se pudo verificar si velc está instalado',
      checking: 'Verificando…',
      unavailable: 'No disponible',
      blocked: 'Bloqueado',
      install: { label: 'Instalar', title: 'Instalar herramienta de línea de comandos' },
      remove: { label: 'Quitar', title: 'Quitar herramienta de línea de comandos' },
      info: `Instalar agrega el comando velc a ${words.thisComputer}. Quitar lo elimina.`,
      // `install` may be missing, and the hint must still read whole. With no details the path
      // falls back to the usual place of the link, and the test of `via` fails, which chooses the
      // sentence about a link. The hint then tells what happens on a plain installation.
      hint: (install) => {
        // `??` replaces only null and undefined, so an empty path would be kept as it is. The
        // fallback names the same folder as `addToPath` and `pathHint` below, and the three should
        // stay in step.
        const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
        // There are two ways to install. By `path`, an entry is added to PATH, and only terminals
        // opened afterwards find velc, which the sentence has to say. Any other value, or none,
        // describes a link made at the path.
        const installing =
          install?.via === 'path'
            ? `Al instalarlo, se agrega ${path} a tu PATH. Las terminales que abras después encontrarán velc.`
            : `Al instalarlo, se crea un enlace en ${path}.`;
        // The sentence about installing comes last and is already closed with its own full stop,
        // so nothing may be added after it here. “velc mcp” is a command that the reader types, so
        // it stays untranslated.
        return `Un agente de código usa velc para crear y editar presentaciones. “velc mcp” inicia un servidor MCP. ${installing}`;
      },
      // Another file holds the place where velc would go. The sentence leaves the choice to the
      // reader, to move that file or rename it, before installing. The path passes through
      // `valueInSentence` because a full stop follows it.
      conflict: (path) =>
        `Ya hay otro archivo en ${valueInSentence(path)}. Muévelo o cámbiale el nombre e instala velc.`,
      shellPath: 'Ruta del shell',
      addToPath: {
        label: 'Agregar al PATH',
        title: 'Agregar comando al PATH',
        info: 'Agregar ~/.local/bin al PATH en ~/.zprofile. Las ventanas de terminal nuevas encontrarán velc.',
      },
      pathHint: 'Las terminales no encuentran velc. Tu shell no busca en ~/.local/bin.',
    },
    agentSkill: {
      title: 'Habilidad de VelMora',
      agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
      readFailed: 'No se pudo leer qué agentes tienen la habilidad',
      install: {
        label: 'Instalar',
        title: 'Instalar habilidad',
        // The name of the agent follows “de” without an article, so it has to be a bare name such
        // as those in `agents` above. “del” would be needed for a name with “el”.
        info: (agent) => `Instalar la habilidad en la carpeta de habilidades de ${agent}.`,
      },
      remove: {
        label: 'Quitar',
        title: 'Quitar habilidad',
        // The counterpart of the text for installing: the verb and “de la carpeta” change, the
        // agent’s name keeps its place. The same bare name fits both.
        info: (agent) => `Quitar la habilidad de la carpeta de habilidades de ${agent}.`,
      },
      folder: {
        label: 'Otro agente',
        button: 'Instalar en carpeta…',
        title: 'Instalar habilidad en una carpeta',
        info: 'Instalar la habilidad en la carpeta de habilidades de otro agente de código. Instálala de nuevo cuando VelMora se actualice.',
        dialogTitle: 'Elige una carpeta de habilidades',
        dialogButton: 'Instalar',
      },
      // “Instalada” is feminine because it speaks of “la habilidad”. The text can’t be reused for
      // velc, which is a command and masculine.
      installedIn: (path) => `Instalada en ${valueInSentence(path)}.`,
      hint: 'La habilidad enseña a un agente de código a crear y editar presentaciones con velc. Necesita que velc esté instalado.',
      blocked: 'Bloqueado',
      // Like the conflict of the command line, but about a skill: “Muévela” agrees with
      // “habilidad”, where the other has “Muévelo” for “archivo”. The last words name the skill of
      // VelMora, since two skills are in play in this sentence.
      conflict: (path) =>
        `Ya hay otra habilidad en ${valueInSentence(path)}. Muévela o cámbiale el nombre e instala la habilidad de VelMora.`,
    },
    defaults: {
      newPresentations: 'Presentaciones nuevas',
      language: {
        label: 'Idioma de la presentación',
        info: 'Si no eliges otro idioma, las presentaciones nuevas empiezan en el idioma en que se muestra VelMora. El idioma de una presentación determina el formato de las fechas, cómo muestran los números las gráficas, dónde se dividen las palabras y el aspecto de los caracteres de Asia oriental.',
      },
      slides: 'Diapositivas',
      showFirstParagraphWithTextBox: {
        label: 'Primer párrafo sin clic',
        use: 'Se aplica cuando pones “Secuencia” en “Por párrafo”.',
        info: 'El primer párrafo llega con el cuadro de texto. Los clics empiezan en el segundo párrafo.',
      },
      backgroundOpacity: {
        label: 'Opacidad de la imagen de fondo',
        ariaLabel: 'Opacidad de la imagen de fondo en %',
        info: 'La opacidad con que empieza una imagen de fondo nueva.',
      },
    },
    showAiTools: {
      label: 'Herramientas de IA',
      use: 'El Agente, las herramientas de escritura y las imágenes y los modelos 3D generados',
      useLocal: 'El Agente y las herramientas de escritura',
      info: 'Mostrar las herramientas de IA en los menús, la barra de herramientas y el inspector.',
    },
    models: {
      image: { name: 'Imagen', title: 'Imágenes', model: 'El modelo que dibuja las imágenes generadas.' },
      writing: {
        name: 'Escritura',
        title: 'Escritura',
        model: 'El modelo para las herramientas de escritura, las notas del presentador y las indicaciones de imagen.',
        modelLocal: 'El modelo para las herramientas de escritura y las notas del presentador.',
      },
      agent: {
        name: 'Agente',
        title: 'Agente',
        model:
          'El modelo con que funciona el Agente. El Agente necesita uno que pueda usar herramientas y leer imágenes.',
      },
      model: 'Modelo',
      // The entries of `levels` below begin with a capital because they also stand alone as
      // choices. After the name of a model the level is no longer the first word, so it goes
      // through `lowerFirst`.
      choiceName: (model, level) => `${model} ${lowerFirst(level)}`,
      reasoning: {
        label: 'Esfuerzo de razonamiento',
        info: 'Cuánto tiempo piensa el modelo.',
        rows: [inputRow('Más alto', 'Mejor, más lento y más caro')],
      },
      size: {
        label: 'Resolución',
        info: 'Tamaño de la imagen.',
        rows: [
          inputRow('Predeterminado', 'Llena todo el ancho de una diapositiva'),
          inputRow('Más grande', 'Más lento y más caro'),
        ],
      },
      quality: {
        label: 'Calidad',
        info: 'Calidad de la imagen.',
        rows: [inputRow('Auto', 'Elige el proveedor'), inputRow('Más alto', 'Más lento y más caro')],
      },
      levels: {
        auto: 'Auto',
        none: 'Ninguno',
        minimal: 'Mínimo',
        low: 'Bajo',
        medium: 'Medio',
        high: 'Alto',
        xhigh: 'Muy alto',
        max: 'Máximo',
      },
      // A size gets its unit when the caller says that it is in pixels or when it consists of
      // digits alone. “1024” becomes “1024 px” in both cases; “2K” stays “2K” unless `inPixels` is
      // true. The pattern is tied to both ends, so one letter is enough to fail it, and an empty
      // text fails as well.
      sizeValue: (value, inPixels) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
      // The note is in lower case and in parentheses because it follows a name. It marks the
      // default and doesn’t alter the name before it.
      recommended: (name) => `${name} (predeterminado)`,
      // The name comes first, as Spanish puts “más reciente” after what it describes. The row
      // below explains the choice: it moves on to new versions, while a model with a fixed name
      // doesn’t say so.
      latest: (name) => `${name} más reciente`,
      latestRows: [inputRow('Más reciente', 'Pasa a cada versión nueva')],
      none: 'Ninguno',
      noneListed: {
        image: 'Agrega una clave de OpenAI o Google Gemini en Proveedores.',
        imageNotListed:
          'Aún no aparece ningún modelo de imagen para tus claves de Proveedores. Si no aparece ninguno, agrega una clave de OpenAI o Google Gemini que pueda usar uno.',
        text: 'Agrega una clave en Proveedores o ejecuta un modelo en Ollama o LM Studio.',
        local: 'Ejecuta un modelo en Ollama o LM Studio.',
        agent: 'Agrega una clave en Proveedores o ejecuta en Ollama o LM Studio un modelo que el Agente pueda usar.',
        agentLocal: 'En Ollama o LM Studio, ejecuta un modelo que el Agente pueda usar.',
      },
      firstKeyHint:
        'Cuando agregas una clave, VelMora elige los modelos de ese proveedor donde aún no haya ninguno elegido.',
      unavailable: {
        label: 'No disponible',
        info: 'Agrega una clave para este modelo en Proveedores o elige otro modelo.',
        // The provider is the subject of the sentence, so its name has to stand without an article
        // and be able to begin a sentence. The advice is another model, not another key, unlike
        // the general `info` above.
        notListed: (provider) => `${provider} no te ofrece este modelo. Elige otro modelo.`,
        // For a model that comes from a local app, no key can help. The advice is therefore to get
        // more models in that app, which `app` names.
        appInfo: (app) => `Consigue más modelos en ${app} o elige otro modelo.`,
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
    // Two wordings only: `image` reads “imagen”, and whatever else comes in reads “escritura”. The
    // quoted path starts with the label of the settings window, so the reader finds the same word
    // there.
    noModel: (kind) =>
      `Aún no hay ningún modelo de ${kind === 'image' ? 'imagen' : 'escritura'} elegido. Agrega una clave o elige un modelo en “${words.standard.settings} › IA”.`,
    noImageModelListed: `No hay ningún modelo de imagen disponible con tus claves. En “${words.standard.settings} › IA”, agrega una clave de OpenAI o Google Gemini que tenga uno.`,
    noLocalModel: `Aún no hay ningún modelo de escritura elegido. Ejecuta un modelo en Ollama o LM Studio y elígelo en “${words.standard.settings} › IA”.`,
    // The preposition belongs to the chosen words, because it isn’t the same for all: “de imagen”
    // but “del Agente”, contracted from “de” and “el”. A kind without an entry reads “de
    // escritura”. An image model named X thus gives “El modelo de imagen “X” ya no está
    // disponible.”
    unavailableModel: (kind, model) =>
      `El modelo ${ownEntry({ image: 'de imagen', agent: 'del Agente' }, kind) ?? 'de escritura'} “${model}” ya no está disponible. Elige otro en “${words.standard.settings} › IA”.`,
    providerGroup: 'Proveedores',
    providerHint: `Las claves se guardan en ${words.thisComputer}.`,
    localGroup: 'Modelos locales',
    local: {
      running: 'En ejecución',
      notFound: 'No encontrado',
      turnedOff: 'Desactivado',
      status: {
        title: 'Estado',
        // The address ends the sentence, so it goes through `valueInSentence` before the full
        // stop. The two texts for an app that doesn’t answer treat it the same way.
        running: (app, address) => `${app} responde en ${valueInSentence(address)}.`,
        notFound: {
          // No app is named as failing, only the address where nothing answers, since a wrong
          // address looks the same as an app that isn’t open. Both remedies are offered for that
          // reason.
          ollama: (address) => `No responde nada en ${valueInSentence(address)}. Abre Ollama o cambia la dirección.`,
          // For LM Studio the remedy is a switch inside the app. “Model Server” and “Status” are
          // quoted in English as the names to look for, so translating them would leave the reader
          // without a match.
          lmstudio: (address) =>
            `No responde nada en ${valueInSentence(address)}. En LM Studio, haz clic en “Model Server” y activa el interruptor “Status”, o cambia la dirección.`,
        },
      },
      changeAddress: {
        label: 'Cambiar dirección…',
        title: 'Cambiar dirección',
        // Two things may differ from the default address: the port and the computer. `infoLocal`
        // below is for when only the port can.
        info: (app) => `Contactar con ${app} en otro puerto o en otra computadora.`,
        // The other computer is left out here, so this text must not be used where an address
        // elsewhere is accepted. “de” can stand before `thisComputer` without contracting, as it
        // begins with “esta” on both platforms.
        infoLocal: (app) => `Contactar con ${app} en otro puerto de ${words.thisComputer}.`,
      },
      input: {
        // Label and title have the same words, but they are separate entries, so one can change
        // without the other.
        label: (app) => `Dirección de ${app}`,
        title: (app) => `Dirección de ${app}`,
        info: 'Escribe una dirección y un puerto. Déjalo vacío para usar el valor predeterminado.',
      },
      save: { title: 'Guardar dirección', info: (app) => `Usar esta dirección para ${app}.` },
      cancel: { title: 'Cancelar el ingreso de la dirección', info: 'Cerrar el campo sin guardar.' },
      invalid: 'Escribe una dirección y un puerto, como localhost:8080.',
      // Ends without a full stop, since a cause can follow it. The functions `storeFailed` and
      // `removeFailed` below are open in the same way; a full stop added here would land in the
      // middle of the joined sentence.
      saveFailed: (app) => `No se pudo guardar la dirección de ${app}`,
      help: {
        label: 'Usar modelos de IA locales',
        title: 'Usar modelos de IA locales',
        info: 'Abrir la guía para configurar Ollama y LM Studio.',
      },
      // The app is named twice, once as the source of the model and once as the place to get more.
      // The list of uses matches `models.writing.model`, so a new use of the writing model belongs
      // in both texts.
      model: (app) =>
        `El modelo de ${app} para las herramientas de escritura, las notas del presentador y las indicaciones de imagen. Consigue más modelos en ${app}.`,
      // The same text without image prompts, just as `models.writing.modelLocal` leaves them out.
      // The choice between the two forms is the caller’s.
      modelLocal: (app) =>
        `El modelo de ${app} para las herramientas de escritura y las notas del presentador. Consigue más modelos en ${app}.`,
      // The requirement is part of the text because not all models can use tools and read
      // pictures. It repeats the sentence in `models.agent.model`, so a change to what the Agent
      // needs concerns both.
      agentModel: (app) =>
        `El modelo de ${app} con que funciona el Agente. El Agente necesita uno que pueda usar herramientas y leer imágenes.`,
    },
    credential: {
      // Speaks of a key that couldn’t be saved, which is a different matter from `rejected`: there
      // the provider itself refuses the key.
      storeFailed: (provider) => `No se pudo guardar la clave de ${provider}`,
      // “quitar” is the verb of the button and its title in `remove` below. The failure should
      // keep naming the action as the reader saw it.
      removeFailed: (provider) => `No se pudo quitar la clave de ${provider}`,
      // The provider’s name opens the sentence and returns at its end, to say whose website shows
      // whether the key is right. This is a whole message with its full stops, so nothing is
      // appended to it.
      rejected: (provider) => `${provider} rechazó esta clave. Verifícala en el sitio web de ${provider}.`,
      input: {
        // The full name with “API”, which the field’s title shortens to “Clave de …”.
        label: (provider) => `Clave de API de ${provider}`,
        placeholder: 'Pega la clave',
        // Shorter than the label, because `keyInfo` right after it already says that an API key is
        // meant.
        title: (provider) => `Clave de ${provider}`,
        keyInfo: 'Pega una clave de API del sitio web del proveedor.',
      },
      save: {
        label: 'Guardar',
        title: 'Guardar clave',
        // Tells two steps in their order: the key is encrypted, then stored. “esta Mac” or “esta
        // PC” follows “en” with no article added, and “guardarla” refers to the key, so both verbs
        // share one object.
        info: (provider) => `Cifrar la clave de ${provider} y guardarla en ${words.thisComputer}.`,
      },
      cancel: { title: 'Cancelar el ingreso de la clave', info: 'Cerrar el campo sin guardar.' },
      environment: {
        label: 'Usa una variable de entorno',
        title: 'Origen de la clave',
        openaiInfo: 'OPENAI_API_KEY tiene prioridad sobre una clave guardada.',
        keyInfo: 'Una clave guardada tiene prioridad sobre la variable de entorno.',
      },
      remove: {
        label: 'Quitar clave',
        title: 'Quitar clave guardada',
        // Has “de” twice with different meanings: whose key it is, and where it is removed from.
        // The computer must come last, or the sentence would seem to speak of a provider’s
        // computer.
        info: (provider) => `Quitar la clave de ${provider} de ${words.thisComputer}.`,
      },
      add: { label: 'Agregar clave', title: 'Agregar clave', info: (provider) => `Pega una clave de ${provider}.` },
    },
    velmoraAccount: {
      title: 'Cuenta de VelMora',
      label: 'Cuenta',
      intro: 'Inicia sesión para publicar presentaciones y plantillas en la web y para calificar plantillas.',
      ratingIntro: 'Inicia sesión para calificar plantillas.',
      signIn: {
        label: 'Iniciar sesión…',
        title: 'Iniciar sesión en VelMora',
        info: 'Iniciar sesión con un código que te enviamos por correo.',
      },
      signInPrompt: 'Inicia sesión en VelMora. Te enviaremos un código por correo.',
      cancel: { info: 'Cerrar sin iniciar sesión.' },
      signOut: {
        label: 'Cerrar sesión',
        title: 'Cerrar sesión en VelMora',
        info: `Cerrar la sesión de tu cuenta en ${words.thisComputer}.`,
      },
      manage: {
        label: 'Administrar cuenta…',
        title: 'Administrar tu cuenta de VelMora',
        info: 'Editar en la web tu nombre, tu nombre público de autor y tu foto.',
      },
      card: {
        title: 'Cuenta de VelMora con la sesión iniciada',
        info: 'Las plantillas que publicas muestran tu nombre público de autor.',
      },
      viewLinks: {
        title: 'Enlaces de visualización',
        checking: 'Verificando enlaces de visualización…',
        empty: 'No hay enlaces de visualización.',
        published: {
          today: 'Publicado hoy',
          yesterday: 'Publicado ayer',
          // The article stands here, so the date has to come without one: “5 de marzo” gives
          // “Publicado el 5 de marzo”. “hoy” and “ayer” take no article, which is why they have
          // entries of their own above and must not be passed in as a date.
          on: (date) => `Publicado el ${date}`,
        },
        delete: {
          label: 'Eliminar enlace…',
          title: 'Eliminar enlace',
          info: 'Eliminar este enlace de visualización. Deja de funcionar para todos los que lo tienen.',
        },
        refresh: {
          label: 'Actualizar',
          title: 'Actualizar enlaces de visualización',
          info: 'Verificar de nuevo los enlaces de visualización.',
        },
      },
    },
    dropboxAccount: {
      title: 'Dropbox',
      label: 'Cuenta',
      intro: 'Conecta tu cuenta de Dropbox para editar presentaciones con otras personas en carpetas compartidas.',
      connect: {
        label: 'Conectar Dropbox…',
        title: 'Conectar Dropbox',
        info: 'Abrir Dropbox en el navegador y permitir que VelMora vea información sobre tus archivos y carpetas.',
      },
      waiting: 'Continúa en tu navegador.',
      stop: 'Dejar de conectar tu cuenta de Dropbox.',
      disconnect: {
        label: 'Desconectar',
        title: 'Desconectar Dropbox',
        info: `Desconectar tu cuenta de Dropbox de VelMora en ${words.thisComputer}.`,
      },
      card: {
        title: 'Cuenta de Dropbox conectada',
        info: 'VelMora usa esta cuenta cuando editas presentaciones en carpetas compartidas de Dropbox.',
      },
    },
    oneDriveAccount: {
      title: 'OneDrive',
      label: 'Cuenta',
      intro: 'Conecta tu cuenta de OneDrive para editar presentaciones con otras personas en carpetas compartidas.',
      connect: {
        label: 'Conectar OneDrive…',
        title: 'Conectar OneDrive',
        info: 'Iniciar sesión en OneDrive en el navegador y permitir que VelMora lea todos los archivos a los que tienes acceso.',
      },
      waiting: 'Continúa en tu navegador.',
      stop: 'Dejar de conectar tu cuenta de OneDrive.',
      disconnect: {
        label: 'Desconectar',
        title: 'Desconectar OneDrive',
        info: `Olvidar tu cuenta de OneDrive en ${words.thisComputer}.`,
      },
      card: {
        title: 'Cuenta de OneDrive conectada',
        info: 'VelMora usa esta cuenta cuando editas presentaciones en carpetas compartidas de OneDrive.',
      },
    },
  },
});
