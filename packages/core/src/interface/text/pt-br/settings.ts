/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { ownEntry } from '../../../base/data/plain-data.ts';
import { counted } from './phrases.ts';
import { capitalize } from '../../../messages/english/words.ts';
import { valueInSentence } from '../phrases.ts';
import { lowerFirst } from '../menu-casing.ts';

/**
 * Builds all settings texts from `words`. Platform wording is settled during this call, and the
 * functions inside only add what is known later, such as a path, a provider or a number of
 * seconds. Several texts glue a preposition to `words.thisComputer`: “n” plus “este computador”
 * reads “neste computador”, and “d” gives “deste computador”. That value must therefore start with
 * a lower-case demonstrative such as “este”. An article or a capital there would break those
 * sentences.
 */
export const settingsText: Section<'settings'> = (words) => {
  // Needed only for `imageEditor.anotherApp`. The other labels here are typed in sentence case and
  // are returned as written.
  const { menuCase } = portugueseCasing(words.mac);
  // `ofSettings` and `theSettings` must include their own preposition or article, because
  // “Categorias” and “ler” run straight into them. `deletes` is capitalised where it opens a
  // sentence.
  const verbs = platformVerbs(words.mac);

  // The `macos` group is returned on every platform, with “Mac” written out in its texts, so it is
  // up to the caller to show it only there. `panes.general.info` does check `words.mac` and
  // mentions local data only on a Mac. In the same group `cleanupFailure` ends in a colon and
  // needs the list of remaining items after it.
  return {
    settings: {
      label: words.standard.settings,
      categories: `Categorias ${verbs.ofSettings}`,
      panes: {
        general: {
          label: 'Geral',
          info: words.mac
            ? 'Idioma, editor de imagens, renderização 3D, apresentação e dados locais do VelMora.'
            : 'Idioma, editor de imagens, renderização 3D e apresentação do VelMora.',
        },
        defaults: { label: 'Padrões', info: 'Como as novas apresentações e os novos slides começam.' },
        ai: { label: 'IA', info: 'As ferramentas de IA e os modelos que elas usam.' },
        'coding-agents': { label: 'Agentes de programação', info: 'O comando velc e a habilidade do VelMora.' },
        account: { label: 'Conta', info: 'As suas contas do VelMora, do Dropbox e do OneDrive.' },
      },
      readFailed: `Não foi possível ler ${verbs.theSettings}`,
      saveModelFailed: 'Não foi possível salvar a escolha do modelo',
      saveShowAiToolsFailed: 'Não foi possível salvar a opção das ferramentas de IA',
      saveInterfaceLanguageFailed: 'Não foi possível salvar o idioma dos menus e das janelas',
      saveShowFirstParagraphWithTextBoxFailed: 'Não foi possível salvar a opção do primeiro parágrafo',
      saveBackgroundOpacityFailed: 'Não foi possível salvar a opacidade da imagem de fundo',
      saveNewPresentationLocaleFailed: 'Não foi possível salvar o idioma das novas apresentações',
      saveRendering3dFailed: 'Não foi possível salvar a opção de renderização 3D',
      savePresentInFailed: 'Não foi possível salvar onde as apresentações são reproduzidas',
      savePresenterDisplayFailed: 'Não foi possível salvar a opção da tela do apresentador',
      macos: {
        localData: {
          title: 'Dados locais',
          label: 'Dados neste Mac',
          remove: { label: 'Remover…', title: 'Remover dados locais' },
          info: 'Remove os dados do VelMora deste Mac e encerra o aplicativo. As pastas das suas apresentações continuam.',
          hint: 'Ajustes, acessos e chaves de API salvos, temas baixados, histórico de chats, caches, cópias locais de apresentações compartilhadas, o comando velc e as habilidades instaladas para Claude Code, Codex e Antigravity.',
          question: 'Remover os dados locais do VelMora?',
          detail: [
            'Isto remove permanentemente deste Mac os ajustes, os acessos e as chaves de API salvos, os temas baixados, o histórico de chats, os caches e as cópias locais de apresentações compartilhadas. As alterações em apresentações compartilhadas que ainda não foram enviadas são perdidas. O comando velc e as habilidades instaladas para Claude Code, Codex e Antigravity também são removidos. A linha do velc em ~/.zprofile é removida, a menos que outros comandos em ~/.local/bin precisem dela.',
            'As pastas das suas apresentações continuam, assim como as habilidades instaladas em uma pasta que você escolheu e os dados em outros dispositivos ou online. Depois o VelMora é encerrado, e você pode mover o aplicativo para o Lixo.',
          ].join('\n\n'),
          confirm: 'Remover dados e encerrar',
          cancel: 'Cancelar',
          failed: 'Não foi possível remover os dados locais',
          quitStopped: 'O VelMora não foi encerrado',
          cleanupFailure:
            'O VelMora não conseguiu remover alguns dados locais. Abra o VelMora e tente novamente. Estes itens continuam:',
          customLocation:
            'O VelMora não pode remover os dados locais enquanto usa uma pasta de dados personalizada. Nada foi removido.',
        },
      },
      interfaceLanguage: {
        label: 'Idioma',
        info: 'O idioma dos menus e das janelas do VelMora.',
        // `words.thisComputer` is capitalised because it starts the text here. With “este
        // computador” and “Português” the result is “Este computador – Português”. The language
        // name is inserted as given.
        system: (language) => `${capitalize(words.thisComputer)} – ${language}`,
        restartHint: 'O VelMora usa o idioma escolhido depois de ser reiniciado.',
        restart: {
          label: 'Reiniciar agora',
          title: 'Reiniciar o VelMora',
          info: words.mac
            ? 'Salva as apresentações abertas, encerra o VelMora e abre-o novamente no idioma escolhido.'
            : 'Salva as apresentações abertas, fecha o VelMora e abre-o novamente no idioma escolhido.',
        },
      },
      pictures: 'Mídia',
      imageEditor: {
        label: 'Editor de imagens',
        none: 'Nenhum',
        choose: {
          label: 'Escolher…',
          title: 'Escolher editor de imagens',
          info: 'Escolha o aplicativo que abre quando você edita uma imagem a partir da aba Mídia dela.',
        },
        anotherApp: menuCase(words.mac ? 'Outro…' : 'Escolher Outro Aplicativo…'),
        // With an editor named X the hint starts with “Editar em X”. Without a name, or with an
        // empty one, it quotes the general command “Editar no editor de imagens…”. The quotation
        // marks belong to each branch, so the shared rest of the sentence starts with the comma.
        hint: (editor?) =>
          `${editor ? `“Editar em ${editor}”` : '“Editar no editor de imagens…”'}, na aba Mídia de uma imagem, abre o arquivo dela para edição. A imagem é atualizada cada vez que você a salva.`,
      },
      rendering3d: {
        title: 'Renderização 3D',
        resolution: {
          label: 'Resolução',
          title: 'Resolução da renderização 3D',
          info: `A nitidez dos objetos 3D n${words.thisComputer}.`,
        },
        startAfter: {
          label: 'Iniciar renderização',
          immediately: 'Imediatamente',
          // Both noun forms are passed so that the number can agree: 5 seconds read “Depois de 5
          // segundos”. Starting without a wait has its own text in `immediately`, and this
          // function does not turn 0 into it.
          after: (seconds) => `Depois de ${counted(seconds, 'segundo', 'segundos')}`,
          info: 'Quanto tempo o VelMora espera, enquanto você está inativo, antes de renderizar objetos 3D.',
          rows: [inputRow('Imediatamente', 'Renderiza enquanto você digita e arrasta')],
        },
      },
      presenting: {
        title: 'Apresentação',
        presentIn: {
          label: 'Apresentar em',
          info: 'Onde “Apresentar” e “Apresentar desde o início” são reproduzidos. Em uma chamada de vídeo, você pode compartilhar uma apresentação reproduzida na janela dela.',
          fullScreen: 'Tela cheia',
          window: 'Janela',
        },
        presenterDisplay: {
          fullScreen: {
            label: 'Usar tela do apresentador em tela cheia',
            info: 'Mostra as suas notas, o próximo slide e um cronômetro na sua tela enquanto os slides são reproduzidos em outra. Com uma só tela, pressione N para mostrá-los sobre os slides.',
          },
          window: {
            label: 'Usar tela do apresentador na janela',
            info: 'Mostra as suas notas, o próximo slide e um cronômetro em uma janela ao lado da apresentação.',
          },
        },
      },
      commandLine: {
        title: 'Linha de comando',
        readFailed: 'Não foi possível verificar se o velc está instalado',
        checking: 'Verificando…',
        unavailable: 'Indisponível',
        blocked: 'Bloqueado',
        install: { label: 'Instalar', title: 'Instalar ferramenta de linha de comando' },
        remove: { label: 'Remover', title: 'Remover ferramenta de linha de comando' },
        info: `“Instalar” adiciona o comando velc a ${words.thisComputer}. “Remover” o retira.`,
        // Joins a fixed explanation of velc with one sentence about what installing will do.
        // `install` may be absent, and the hint then describes a link at the default path.
        hint: (install?) => {
          // The default applies when `install` or its `linkPath` is null or undefined. An empty
          // string would be kept, since `??` does not replace it. Both sentences below use this
          // prepared path.
          const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
          // Only `via === 'path'` announces a change to PATH. Every other value, including a
          // missing `install`, gets the link sentence. In the PATH case `linkPath` is described as
          // the entry that joins PATH, so it should hold a folder there, unlike the default, which
          // names the command itself.
          const installing =
            install?.via === 'path'
              ? `A instalação adiciona ${path} ao seu PATH. Os terminais abertos depois encontram o velc.`
              : `A instalação cria um link em ${path}.`;
          // The sentence that varies comes last, so the general part reads the same for each way
          // of installing.
          return `Um agente de código usa o velc para criar e alterar apresentações. O comando “velc mcp” inicia um servidor MCP. ${installing}`;
        },
        // The existing file is left for the user to move or rename, and the text offers no
        // overwriting. The pronouns in “Mova-o ou renomeie-o” agree with “arquivo”.
        conflict: (path) =>
          `Já existe outro arquivo em ${valueInSentence(path)}. Mova-o ou renomeie-o e instale o velc.`,
        shellPath: 'Caminho do shell',
        addToPath: {
          label: 'Adicionar ao PATH',
          title: 'Adicionar comando ao PATH',
          info: 'Adiciona ~/.local/bin ao PATH em ~/.zprofile. As novas janelas do terminal passam a encontrar o velc.',
        },
        pathHint: 'Os terminais não encontram o velc. O seu shell não procura em ~/.local/bin.',
      },
      agentSkill: {
        title: 'Habilidade do VelMora',
        agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
        readFailed: 'Não foi possível ler quais agentes têm a habilidade',
        install: {
          label: 'Instalar',
          title: 'Instalar habilidade',
          // Expects the display name, such as “Claude Code” from `agents`, and not the key
          // `claude-code`, which would appear in the sentence as it is. A plain “de” avoids
          // choosing an article for each agent.
          info: (agent) => `Instala a habilidade na pasta de habilidades de ${agent}.`,
        },
        remove: {
          label: 'Remover',
          title: 'Remover habilidade',
          // The counterpart of the install text, with the same need for a display name.
          info: (agent) => `Remove a habilidade da pasta de habilidades de ${agent}.`,
        },
        folder: {
          label: 'Outro agente',
          button: 'Instalar em pasta…',
          title: 'Instalar habilidade em uma pasta',
          info: 'Instala a habilidade na pasta de habilidades de outro agente de programação. Instale-a novamente depois que o VelMora for atualizado.',
          dialogTitle: 'Escolher pasta de habilidades',
          dialogButton: 'Instalar',
        },
        // “Instalada” is feminine because it describes “habilidade”, as does “Bloqueada” below.
        // The command-line group says “Bloqueado”, so the two status texts cannot be shared.
        installedIn: (path) => `Instalada em ${valueInSentence(path)}.`,
        hint: 'A habilidade ensina um agente de programação a criar e alterar apresentações com o velc. Ela precisa do velc instalado.',
        blocked: 'Bloqueada',
        // Parallel to the conflict text of the command line, but about a skill, hence “outra”,
        // “Mova-a” and “renomeie-a”. It names the VelMora skill as the one to install, because the
        // one in the way is a skill too.
        conflict: (path) =>
          `Já existe outra habilidade em ${valueInSentence(path)}. Mova-a ou renomeie-a e instale a habilidade do VelMora.`,
      },
      defaults: {
        newPresentations: 'Novas apresentações',
        language: {
          label: 'Idioma da apresentação',
          info: 'A menos que você escolha outro idioma, as novas apresentações começam no idioma em que o VelMora é mostrado. O idioma de uma apresentação define os formatos de data, como os gráficos mostram números, onde as palavras são quebradas e a aparência dos caracteres do Leste Asiático.',
        },
        slides: 'Slides',
        showFirstParagraphWithTextBox: {
          label: 'Primeiro parágrafo sem clique',
          use: 'Vale quando você define “Sequência” como “Por parágrafo”.',
          info: 'O primeiro parágrafo chega com a caixa de texto. Os cliques começam no segundo parágrafo.',
        },
        backgroundOpacity: {
          label: 'Opacidade da imagem de fundo',
          ariaLabel: '% de opacidade da imagem de fundo',
          info: 'A opacidade com que uma nova imagem de fundo começa.',
        },
      },
      showAiTools: {
        label: 'Ferramentas de IA',
        use: 'Agente, ferramentas de escrita, imagens geradas e modelos 3D gerados',
        useLocal: 'Agente e ferramentas de escrita',
        info: 'Mostra as ferramentas de IA nos menus, na barra de ferramentas e no inspetor.',
      },
      models: {
        image: { name: 'Imagem', title: 'Imagens', model: 'O modelo que desenha as imagens geradas.' },
        writing: {
          name: 'Escrita',
          title: 'Escrita',
          model: 'O modelo das ferramentas de escrita, das notas da apresentação e dos prompts de imagem.',
          modelLocal: 'O modelo das ferramentas de escrita e das notas da apresentação.',
        },
        agent: {
          name: 'Agente',
          title: 'Agente',
          model: 'O modelo que o Agente usa. Ele precisa poder usar ferramentas e ler imagens.',
        },
        model: 'Modelo',
        // The texts in `levels` start with a capital because they also have to stand alone. After
        // a model name that capital is lowered: “X” with “Muito alto” becomes “X muito alto”.
        choiceName: (model, level) => `${model} ${lowerFirst(level)}`,
        reasoning: {
          label: 'Esforço de raciocínio',
          info: 'Quanto tempo o modelo pensa.',
          rows: [inputRow('Mais alto', 'Melhor, mais lento e mais caro')],
        },
        size: {
          label: 'Resolução',
          info: 'Tamanho da imagem.',
          rows: [inputRow('Padrão', 'Preenche um slide na largura total'), inputRow('Maior', 'Mais lento e mais caro')],
        },
        quality: {
          label: 'Nível de qualidade',
          info: 'Qualidade da imagem.',
          rows: [inputRow('Automático', 'O provedor escolhe'), inputRow('Mais alto', 'Mais lento e mais caro')],
        },
        levels: {
          auto: 'Automático',
          none: 'Nenhum',
          minimal: 'Mínimo',
          low: 'Baixo',
          medium: 'Médio',
          high: 'Alto',
          xhigh: 'Muito alto',
          max: 'Máximo',
        },
        // A value made up entirely of digits gets the unit even when `inPixels` is false, so
        // “1024” reads “1024 px”. With `inPixels` true any value gets it: “1024x1024” reads
        // “1024x1024 px”. Otherwise a value such as “2K” stays as it is, because the pattern must
        // match from start to end and one letter is enough to fail it.
        sizeValue: (value, inPixels) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
        // The reader sees the recommended choice described as the default: “X” becomes “X
        // (padrão)”.
        recommended: (name) => `${name} (padrão)`,
        // “mais recente” has the same form for either gender, so any name can precede it.
        // `latestRows` explains the effect of this choice: it moves on to each new version.
        latest: (name) => `${name} mais recente`,
        latestRows: [inputRow('Mais recente', 'Passa para cada nova versão')],
        none: 'Nenhum',
        noneListed: {
          image: 'Adicione uma chave da OpenAI ou do Google Gemini em Provedores.',
          imageNotListed:
            'Nenhum modelo de imagem está listado ainda para as suas chaves em Provedores. Se nenhum aparecer, adicione uma chave da OpenAI ou do Google Gemini que possa usar um.',
          text: 'Adicione uma chave em Provedores ou execute um modelo no Ollama ou no LM Studio.',
          local: 'Execute um modelo no Ollama ou no LM Studio.',
          agent:
            'Adicione uma chave em Provedores ou, no Ollama ou no LM Studio, execute um modelo que o Agente possa usar.',
          agentLocal: 'No Ollama ou no LM Studio, execute um modelo que o Agente possa usar.',
        },
        firstKeyHint:
          'Quando você adiciona uma chave, o VelMora escolhe os modelos desse provedor onde ainda não há nenhum escolhido.',
        unavailable: {
          label: 'Indisponível',
          info: 'Adicione uma chave para este modelo em Provedores ou escolha outro modelo.',
          // For a provider that does not offer the model to this user. Unlike `info` above, it
          // does not suggest adding a key and leaves choosing another model as the only step.
          notListed: (provider) => `${provider} não oferece este modelo a você. Escolha outro modelo.`,
          // For models that come from an app and not through a key, so the advice is to get more
          // models in that app.
          appInfo: (app) => `Obtenha mais modelos em ${app} ou escolha outro modelo.`,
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
      // Only `image` selects “imagem”, and every other kind reads “escrita”. Both nouns fit after
      // the fixed “de”. A kind that needs an article, like the Agent in `unavailableModel`, could
      // not simply be added as a third noun.
      noModel: (kind) =>
        `Nenhum modelo de ${kind === 'image' ? 'imagem' : 'escrita'} foi escolhido ainda. Adicione uma chave ou escolha um modelo em “${words.standard.settings} › IA”.`,
      noImageModelListed: `Nenhum modelo de imagem está disponível com as suas chaves. Em “${words.standard.settings} › IA”, adicione uma chave da OpenAI ou do Google Gemini que tenha um.`,
      noLocalModel: `Nenhum modelo de escrita foi escolhido ainda. Execute um modelo no Ollama ou no LM Studio e escolha-o em “${words.standard.settings} › IA”.`,
      // Each entry brings its own preposition, since “de imagem” has no article but “do Agente”
      // does. For `agent` and a model X the text starts “O modelo do Agente “X””. A kind without
      // an entry falls back to “de escrita”.
      unavailableModel: (kind, model) =>
        `O modelo ${ownEntry({ image: 'de imagem', agent: 'do Agente' }, kind) ?? 'de escrita'} “${model}” não está mais disponível. Escolha outro em “${words.standard.settings} › IA”.`,
      providerGroup: 'Provedores',
      providerHint: `As chaves são salvas n${words.thisComputer}.`,
      localGroup: 'Modelos locais',
      local: {
        running: 'Em execução',
        notFound: 'Não encontrado',
        turnedOff: 'Desativado',
        status: {
          title: 'Status',
          // The app name opens the sentence without an article, and the address goes through
          // `valueInSentence`, as the paths in this section do.
          running: (app, address) => `${app} responde em ${valueInSentence(address)}.`,
          notFound: {
            // `notFound` has one function per app because the remedy differs. Each writes its
            // app's name into the text and so needs only the address.
            ollama: (address) => `Nada responde em ${valueInSentence(address)}. Abra o Ollama ou mude o endereço.`,
            // “Model Server” and “Status” stay in English because they tell the user which
            // controls to look for in LM Studio. Translated, they would no longer match what is
            // named there.
            lmstudio: (address) =>
              `Nada responde em ${valueInSentence(address)}. No LM Studio, clique em “Model Server” e ative a opção “Status” ou mude o endereço.`,
          },
        },
        changeAddress: {
          label: 'Mudar endereço…',
          title: 'Mudar endereço',
          // Mentions another computer as well as another port. `infoLocal` is the narrower text,
          // for when only ports of this computer are to be offered.
          info: (app) => `Acessa ${app} em outra porta ou em outro computador.`,
          // The “d” is joined to `words.thisComputer` on purpose: with “este computador” it reads
          // “deste computador”.
          infoLocal: (app) => `Acessa ${app} em outra porta d${words.thisComputer}.`,
        },
        input: {
          // `label` and `title` have the same wording, so a change to one normally belongs in the
          // other too.
          label: (app) => `Endereço de ${app}`,
          title: (app) => `Endereço de ${app}`,
          info: 'Digite um endereço e uma porta. Deixe vazio para usar o padrão.',
        },
        save: { title: 'Salvar endereço', info: (app) => `Usa este endereço para ${app}.` },
        cancel: { title: 'Cancelar digitação do endereço', info: 'Fecha o campo sem salvar.' },
        invalid: 'Digite um endereço e uma porta, como localhost:8080.',
        // Reports that storing the address failed. An entry that is not a usable address and port
        // has its own text, `invalid`, which shows an example of the expected form.
        saveFailed: (app) => `Não foi possível salvar o endereço de ${app}`,
        help: {
          label: 'Usar modelos de IA locais',
          title: 'Usar modelos de IA locais',
          info: 'Abre o guia para configurar o Ollama e o LM Studio.',
        },
        // Mirrors `models.writing.model`, with the app named. Both list the same three uses:
        // writing tools, presentation notes and image prompts. A change in what the model is used
        // for has to reach both texts.
        model: (app) =>
          `O modelo de ${app} para as ferramentas de escrita, as notas da apresentação e os prompts de imagem. Obtenha mais modelos em ${app}.`,
        // Leaves out image prompts, exactly as `models.writing.modelLocal` does.
        modelLocal: (app) =>
          `O modelo de ${app} para as ferramentas de escrita e as notas da apresentação. Obtenha mais modelos em ${app}.`,
        // Repeats the requirement stated in `models.agent.model`: the model must be able to use
        // tools and read images. Keep the two in agreement.
        agentModel: (app) => `O modelo de ${app} que o Agente usa. Ele precisa poder usar ferramentas e ler imagens.`,
      },
      credential: {
        // Provider names are inserted after a bare “de” here and in the texts below, because the
        // article depends on the name. Fixed sentences elsewhere in this section can write “da
        // OpenAI”, since they know which provider they mean.
        storeFailed: (provider) => `Não foi possível salvar a chave de ${provider}`,
        removeFailed: (provider) => `Não foi possível remover a chave de ${provider}`,
        // The refusal comes from the provider, so the user is sent to the provider's site to check
        // the key. Failures to save or remove a key on this side have the two texts above.
        rejected: (provider) => `${provider} rejeitou esta chave. Verifique-a no site de ${provider}.`,
        input: {
          // The label spells out “Chave de API”, while `title` shortens it to “Chave”. Both expect
          // a display name such as those in `providers`.
          label: (provider) => `Chave de API de ${provider}`,
          placeholder: 'Cole a chave',
          title: (provider) => `Chave de ${provider}`,
          keyInfo: 'Cole uma chave de API do site do provedor.',
        },
        save: {
          label: 'Salvar',
          title: 'Salvar chave',
          // Promises two things, that the key is encrypted and that it is saved on this computer.
          // `providerHint` repeats the second, so a change in how or where keys are stored affects
          // both texts.
          info: (provider) => `Criptografa a chave de ${provider} e salva-a n${words.thisComputer}.`,
        },
        cancel: { title: 'Cancelar digitação da chave', info: 'Fecha o campo sem salvar.' },
        environment: {
          label: 'Usando variável de ambiente',
          title: 'Origem da chave',
          openaiInfo: 'OPENAI_API_KEY tem prioridade sobre uma chave salva.',
          keyInfo: 'Uma chave salva tem prioridade sobre a variável de ambiente.',
        },
        remove: {
          label: 'Remover chave',
          title: 'Remover chave salva',
          // This concerns the saved key only, as the title says. A key from an environment
          // variable has its own texts above, and their order of priority differs:
          // `OPENAI_API_KEY` goes before a saved key, whereas `keyInfo` puts the saved key first.
          info: (provider) => `Remove a chave de ${provider} d${words.thisComputer}.`,
        },
        add: {
          label: 'Adicionar chave',
          title: 'Adicionar chave',
          // Asks for a key of one named provider. The general `keyInfo` of the input speaks only
          // of “provedor” and needs no argument.
          info: (provider) => `Cole uma chave de ${provider}.`,
        },
      },
      velmoraAccount: {
        title: 'Conta do VelMora',
        label: 'Conta',
        intro: 'Entre na conta para publicar apresentações e temas na web e para avaliar temas.',
        ratingIntro: 'Entre na conta para avaliar temas.',
        signIn: {
          label: 'Entrar…',
          title: 'Entrar na conta do VelMora',
          info: 'Entre com um código que enviamos por e-mail.',
        },
        signInPrompt: 'Entre na conta do VelMora. Enviaremos um código por e-mail.',
        cancel: { info: 'Fecha sem entrar na conta.' },
        signOut: {
          label: 'Sair da conta',
          title: 'Sair da conta do VelMora',
          info: `Sai da sua conta n${words.thisComputer}.`,
        },
        manage: {
          label: 'Gerenciar conta…',
          title: 'Gerenciar a sua conta do VelMora',
          info: 'Edite online o seu nome, o seu nome público de autor e a sua foto.',
        },
        card: {
          title: 'Conta do VelMora conectada',
          info: 'Os temas que você publica mostram o seu nome público de autor.',
        },
        viewLinks: {
          title: 'Links de visualização',
          checking: 'Verificando links de visualização…',
          empty: 'Nenhum link de visualização.',
          published: {
            today: 'Publicado hoje',
            yesterday: 'Publicado ontem',
            // The date is inserted unformatted after “em”, so the caller must pass a form that
            // fits there: “3 de maio” gives “Publicado em 3 de maio”. Today and yesterday have
            // their own texts because “hoje” and “ontem” take no preposition.
            on: (date) => `Publicado em ${date}`,
          },
          delete: {
            label: `${words.standard.delete} link…`,
            title: `${words.standard.delete} link`,
            info: `${capitalize(verbs.deletes)} este link de visualização. Ele para de funcionar para todos que o têm.`,
          },
          refresh: {
            label: 'Recarregar',
            title: 'Recarregar links de visualização',
            info: 'Verifica os links de visualização novamente.',
          },
        },
      },
      dropboxAccount: {
        title: 'Dropbox',
        label: 'Conta',
        intro: 'Conecte a sua conta do Dropbox para editar apresentações com outras pessoas em pastas compartilhadas.',
        connect: {
          label: 'Conectar Dropbox…',
          title: 'Conectar Dropbox',
          info: 'Abre o Dropbox no navegador para você permitir que o VelMora veja informações sobre os seus arquivos e pastas.',
        },
        waiting: 'Continue no navegador.',
        stop: 'Para de conectar a sua conta do Dropbox.',
        disconnect: {
          label: 'Desconectar',
          title: 'Desconectar Dropbox',
          info: `Desconecta a sua conta do Dropbox do VelMora n${words.thisComputer}.`,
        },
        card: {
          title: 'Conta do Dropbox conectada',
          info: 'O VelMora usa esta conta quando você edita apresentações em pastas compartilhadas do Dropbox.',
        },
      },
      oneDriveAccount: {
        title: 'OneDrive',
        label: 'Conta',
        intro: 'Conecte a sua conta do OneDrive para editar apresentações com outras pessoas em pastas compartilhadas.',
        connect: {
          label: 'Conectar OneDrive…',
          title: 'Conectar OneDrive',
          info: 'Entre no OneDrive pelo navegador e permita que o VelMora leia todos os arquivos que você pode acessar.',
        },
        waiting: 'Continue no navegador.',
        stop: 'Para de conectar a sua conta do OneDrive.',
        disconnect: {
          label: 'Desconectar',
          title: 'Desconectar OneDrive',
          info: `Esquece a sua conta do OneDrive n${words.thisComputer}.`,
        },
        card: {
          title: 'Conta do OneDrive conectada',
          info: 'O VelMora usa esta conta quando você edita apresentações em pastas compartilhadas do OneDrive.',
        },
      },
    },
  };
};
