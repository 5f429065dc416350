/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { pluralWord, counted, quote, quotedList, timeOfDay } from './phrases.ts';
import { capitalize } from '../../../messages/english/words.ts';
import { valueInSentence } from '../phrases.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';

/**
 * The names listed here are the sections this function has to return, so a new section is added
 * both to the list and to the object below. The inner functions carry no parameter types of their
 * own and take them from this annotation.
 */
export const publishingText: Section<
  | 'share'
  | 'presentationSettings'
  | 'showRendering'
  | 'movieExport'
  | 'powerPointExport'
  | 'modelSheet'
  | 'saveVersion'
  | 'cleanUp'
> = (words) => {
  // menuCase adapts a label to the platform's capitals. The labels passed to it are written with
  // the capitals of macOS, as “Gerenciar Links de Visualização…”, because it is the other systems
  // that lower them.
  const { menuCase } = portugueseCasing(words.mac);
  // The verbs fill sentences, while words.standard holds the labels of commands. Both are chosen
  // by the same flag, so “Apagar” on a button meets “Apaga” in its explanation, and “Excluir”
  // meets “Exclui”.
  const verbs = platformVerbs(words.mac);
  // Shared by the first and last slide fields of the movie export, so both explain the numbering
  // alike. Omitted slides keep their numbers: if slide 4 is omitted, the one after it is still 5.
  const slideNumberInfo = 'Digite o número ao lado do slide. Slides omitidos também têm números.';

  return {
    share: {
      title: 'Publicar link de visualização',
      // The days run from the last publication, not the first, so publishing an update starts them
      // again. The noun follows the number: “1 dia”, “30 dias”. The button named in quotation
      // marks is the update label further down, and the two must stay equal.
      description: (days) =>
        `Quem visualiza só precisa do link. “Publicar atualização” torna públicas as edições posteriores. O link para de funcionar ${counted(days, 'dia', 'dias')} depois da última publicação.`,
      checking: 'Verificando link de visualização…',
      link: { label: 'Link de visualização', info: 'O link para enviar a quem vai visualizar.' },
      copyLink: {
        label: 'Copiar link',
        copied: 'Copiado',
        title: 'Copiar link',
        info: 'Copia o link para a área de transferência.',
      },
      options: { label: 'Opções do link de visualização', info: `${capitalize(verbs.deletes)} o link de vez.` },
      deleteLink: menuCase(`${words.standard.delete} Link…`),
      branding: {
        label: 'Mostrar marca do VelMora',
        title: 'Marca do VelMora',
        // quote adds the quotation marks, so the brand is passed bare.
        info: (brand) => `Mostra ${quote(brand)} abaixo dos slides.`,
      },
      ends: {
        // timeOfDay brings the preposition and article that fit the hour, as in “à 1:30” or “às
        // 01:30”. That is why nothing stands between “hoje” and the time.
        today: (time) => `O link para de funcionar hoje ${timeOfDay(time)}.`,
        // The caller decides between today, tomorrow and a date. Nothing here compares the time
        // with the clock, so a sentence kept on screen past midnight would have to be asked for
        // again.
        tomorrow: (time) => `O link para de funcionar amanhã ${timeOfDay(time)}.`,
        // The date arrives as finished text and must read well after “em”. The time again brings
        // its own “à” or “às”.
        on: (date, time) => `O link para de funcionar em ${date} ${timeOfDay(time)}.`,
      },
      notPublished:
        'As notas da apresentação e o original editável não são publicados. Quem visualiza pode baixar os arquivos de mídia.',
      publishingAs: 'Publicando como',
      account: { label: 'Conta do VelMora', info: 'Gerencie os links de visualização ou saia da conta.' },
      manageLinks: menuCase('Gerenciar Links de Visualização…'),
      signOut: menuCase('Sair da Conta do VelMora'),
      // Both forms of the noun are written out because the ending changes from “ão” to “ões”. The
      // verb is the capitalized imperative, since it begins a sentence: “Apague um link” on macOS,
      // “Exclua um link” elsewhere.
      atLimit: (limit) =>
        `Esta conta pode publicar no máximo ${counted(limit, 'apresentação', 'apresentações')}. ${verbs.Delete} um link de visualização para publicar outra.`,
      signInPrompt: 'Entre na conta do VelMora para publicar. Enviaremos um código por e-mail.',
      noAccounts: 'Para publicar, você precisa de uma conta do VelMora, mas nenhum serviço de contas está configurado.',
      // The address passes through valueInSentence before it meets the full stop, which belongs to
      // the sentence and not to the address.
      codeSent: (address) => `Digite o código enviado para ${valueInSentence(address)}.`,
      email: {
        label: 'Endereço de e-mail',
        info: 'O seu e-mail do VelMora. Entrar com um novo endereço cria uma conta.',
      },
      code: { label: 'Código de acesso', info: 'O código de seis dígitos.' },
      sendNewCode: { label: 'Enviar um novo código', info: 'Envia outro código para o mesmo endereço.' },
      changeEmail: { label: 'Mudar e-mail', info: 'Volta para digitar outro endereço de e-mail.' },
      progress: {
        label: 'Progresso da publicação',
        canceling: 'Cancelando…',
        preparing: 'Preparando apresentação…',
        rendering: 'Renderizando objetos 3D…',
        uploading: 'Enviando apresentação…',
        publishing: 'Publicando apresentação…',
      },
      refresh: { label: 'Recarregar', title: 'Recarregar link de visualização', info: 'Verifica o link novamente.' },
      // The flag tells which action has already succeeded: true for an updated link, false for a
      // deleted one. The ending “o” agrees with “Link”, giving “Link apagado.” or “Link excluído.”
      cleanupPending: (updated) => (updated ? 'Link atualizado.' : `Link ${verbs.deleted}o.`),
      cancel: { info: 'Para de publicar.' },
      done: { info: 'Fecha.' },
      publish: {
        create: { label: 'Publicar', title: 'Publicar link de visualização' },
        update: { label: 'Publicar atualização', title: 'Publicar atualização' },
        info: 'Publica a apresentação como ela está agora.',
      },
      stopSignIn: { info: 'Para de entrar na conta.' },
      agree: {
        label: 'Ao continuar, você concorda com a {license} e confirma que leu a página {privacy}.',
        license: 'Licença',
        privacy: 'Privacidade',
        title: 'Licença e Privacidade',
        info: 'Abre a página Licença ou Privacidade no navegador.',
      },
      continueWithEmail: { label: 'Continuar com e-mail', info: 'Envia um código de acesso.' },
      signIn: { label: 'Entrar', info: 'Entra na conta com o código.' },
    },
    presentationSettings: {
      noPresentation: `Abra uma apresentação para editar ${verbs.theSettings} dela.`,
      fields: {
        title: 'Campos',
        footer: { label: 'Rodapé', info: 'O texto dos campos Rodapé.' },
        date: { label: 'Data', info: 'A data dos campos Data.', resetInfo: 'Limpa a data.' },
        language: {
          label: 'Idioma',
          info: 'O idioma desta apresentação define os formatos de data, como os gráficos mostram números, onde as palavras são quebradas e a aparência dos caracteres do Leste Asiático.',
          names: { 'nb-NO': 'Norueguês (Noruega)' },
        },
      },
      transitions: {
        title: 'Transições de slide',
        effect: { label: 'Efeito', info: 'A transição padrão.' },
        duration: { label: 'Duração', ariaLabel: 'Duração da transição (s)', info: 'A duração padrão da transição.' },
      },
      playback: {
        title: 'Reprodução',
        presentationType: {
          label: 'Tipo de apresentação',
          normal: 'Normal',
          selfPlaying: 'Automática',
          info: 'Como a apresentação avança pelos slides e passos.',
          rows: [
            inputRow('Normal', 'Espera por um clique, a menos que um passo ou uma transição comece por conta própria'),
            inputRow('Automática', 'Avança sem esperar por um clique'),
          ],
        },
        timer: {
          label: 'Cronômetro do apresentador',
          elapsed: 'Tempo decorrido',
          remaining: 'Tempo restante',
          info: 'O que o cronômetro mostra.',
        },
        talkLength: {
          label: 'Contar a partir de',
          ariaLabel: 'Contar a partir de (min)',
          info: 'Minutos da contagem regressiva.',
        },
        slideDelay: {
          label: 'Atraso do slide',
          ariaLabel: 'Atraso do slide (s)',
          info: 'Segundos antes do próximo slide.',
        },
        clickDelay: {
          label: 'Atraso do clique',
          ariaLabel: 'Atraso do clique (s)',
          info: 'Segundos antes de cada clique.',
        },
        loop: { label: 'Loop', info: 'Recomeça depois do último slide.' },
      },
      theme: {
        title: 'Tema',
        change: { title: 'Mudar tema', info: 'Usa outro tema nesta apresentação.' },
        edit: { title: 'Editar tema', info: 'Edita o mestre e os layouts.' },
      },
      slideSize: {
        title: 'Tamanho do slide',
        size: { label: 'Tamanho', info: 'O tamanho de todos os slides.' },
        presets: { widescreen: 'Widescreen (16:9)', standard: 'Padrão (4:3)', portrait: 'Retrato (9:16)' },
        // Width comes first, as in “Personalizado (1920 × 1080)”. The values are inserted as they
        // come, without a unit, so any rounding has to be done before the call.
        current: (width, height) => `Personalizado (${width} × ${height})`,
        custom: 'Tamanho personalizado…',
      },
      images: {
        title: 'Imagens',
        backgroundStyle: { label: 'Estilo do fundo', info: 'O estilo dos novos fundos gerados.' },
        imageStyle: { label: 'Estilo da imagem', info: 'O estilo das novas imagens geradas.' },
      },
    },
    showRendering: {
      title: 'Preparando apresentação…',
      failed: 'Não é possível apresentar',
      progress: 'Progresso da preparação',
      cancel: { info: 'Fecha sem apresentar.' },
      preview: {
        title: 'Preparando pré-visualização…',
        failed: 'Não é possível pré-visualizar',
        cancel: { info: 'Fecha sem pré-visualizar.' },
      },
    },
    movieExport: {
      title: 'Exportar filme',
      canceling: 'Cancelando exportação…',
      cancelingReason: 'O VelMora está cancelando a exportação.',
      preparing: 'Preparando filme…',
      creating: 'Criando filme…',
      finishing: 'Concluindo filme…',
      description: 'O filme é reproduzido sozinho.',
      working: 'O VelMora está exportando a apresentação como um filme.',
      progress: 'Progresso da exportação do filme',
      slides: {
        label: 'Slides',
        all: { label: 'Todos', title: 'Todos os slides', info: 'Todos os slides, exceto os omitidos.' },
        from: { label: 'De', title: 'Intervalo de slides', info: 'Todos os slides do intervalo, exceto os omitidos.' },
        first: { label: 'Primeiro slide', info: slideNumberInfo },
        to: 'a',
        last: { label: 'Último slide', info: slideNumberInfo },
        // One message covers both mistakes, a number out of range and a range that runs backwards.
        // As omitted slides have numbers too, the count has to include them: with 12 slides, 3 of
        // them omitted, the range is still 1 to 12.
        rangeError: (count) => `Digite números de slides de 1 a ${count}. O primeiro não pode vir depois do último.`,
      },
      resolution: {
        label: 'Resolução',
        title: 'Resolução do filme',
        info: `Quantos detalhes o filme tem. O lado maior tem no máximo ${MOVIE_MAX_LONG_SIDE} pixels.`,
        rows: [inputRow('4K', 'O máximo de detalhes'), inputRow('720p', 'O menor filme')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: 'Atraso do slide', info: 'Segundos antes do próximo slide.' },
      clickDelay: { label: 'Atraso do clique', info: 'Segundos antes de cada clique.' },
      delayError: 'Digite um número de segundos.',
      timingHelp:
        'O atraso do slide começa quando os passos, os vídeos e o áudio do slide terminam. O atraso do clique começa quando a transição ou o clique anterior termina.',
      webVideos:
        'Os vídeos da web não serão reproduzidos no filme. Cada um mostrará a imagem de pré-visualização dele, ou um ícone de reprodução se não tiver nenhuma.',
      advanced: { label: 'Opções avançadas', info: 'Formato e fundos transparentes.' },
      format: {
        label: 'Formato',
        title: 'Formato do filme',
        info: 'O tipo de arquivo do filme.',
        rows: [
          inputRow('H.264', 'MP4 pequeno para compartilhar'),
          inputRow('ProRes 4444', 'QuickTime grande para edição de vídeo'),
        ],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: 'Fundos transparentes',
        info: 'Deixa os fundos de fora para colocar os slides sobre outro vídeo.',
        reason: 'Um filme transparente precisa de ProRes 4444. Escolha-o em Formato.',
      },
      // The duration is finished text, so its format and units are settled by the caller.
      length: (duration) => `Duração: ${duration}`,
      cancel: { info: 'Fecha sem salvar um filme.' },
      export: {
        label: 'Exportar…',
        title: 'Exportar filme',
        // Only ProRes 4444 is described as QuickTime, and every other format falls to MP4. A
        // further format that isn't an MP4 needs its own case here and a row in the format list
        // above.
        info: (format) => `Salva o filme ${format === 'prores4444' ? 'QuickTime' : 'MP4'}.`,
      },
    },
    powerPointExport: {
      title: 'PowerPoint exportado',
      // The noun alone changes with the number, so 1 gives “1 slide” and 12 gives “12 slides”.
      slides: (count) => counted(count, 'slide', 'slides'),
      fonts: 'Fontes',
      fontsNote: 'O arquivo inclui estas fontes. O PowerPoint as mostra mesmo em computadores que não as têm.',
      fontsUsed: 'Fontes usadas',
      // The number of fonts changes the verb and the second sentence together: “não está” with
      // “dessa fonte”, “não estão” with “dessas fontes”. An empty list would take the plural
      // branch and begin with no name, so the sentence is meant for at least one missing font.
      fontsMissing: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} não está no arquivo. O texto dessa fonte usa as fontes que o VelMora inclui.`
          : `${quotedList(fonts)} não estão no arquivo. O texto dessas fontes usa as fontes que o VelMora inclui.`,
      conversion: 'Conversão',
      conversionNote:
        'O texto continua editável. O texto em uma fonte incorporada ao tema aparece normal ou em negrito. No PowerPoint, uma linha pode quebrar em outra palavra. Os slides omitidos se tornam slides ocultos.',
      conversionChanges: 'Mudanças da conversão',
      // The place is put in parentheses here, so it is passed without them. The change stays first
      // because it is what the reader scans the list for.
      changeAt: (what, where) => `${what} (${where})`,
      goToObject: 'Seleciona este objeto no slide dele.',
      goToSlide: 'Mostra este slide.',
      close: {
        label: 'Fechar relatório da exportação',
        info: 'Mostra o inspetor, ou “Acessibilidade” se estava aberta.',
      },
    },
    modelSheet: {
      title: 'Gerar modelo 3D',
      describe: {
        label: 'Descrição',
        placeholder: 'Um foguete de brinquedo vermelho',
        characterPlaceholder: 'Uma jovem piloto com macacão de voo laranja',
        info: 'O que o modelo é e como ele é.',
        nextInfo: 'O que a próxima pré-visualização mostra.',
      },
      kind: {
        label: 'Tipo',
        character: 'Personagem',
        object: 'Objeto',
        objectInfo: 'Cria um modelo que mantém a forma.',
        characterInfo:
          'Cria um modelo que pode receber um rig. Um personagem com rig pode andar, correr e usar Ações da biblioteca do Meshy.',
        info: 'Só um personagem pode receber um rig e Ações.',
      },
      picture: { label: 'Gerar pré-visualização', info: 'Mostra a frente do modelo antes de construí-lo.' },
      anotherPicture: {
        label: 'Tentar outra pré-visualização',
        info: 'Gera uma nova pré-visualização a partir da descrição. Um modelo já construído continua na pasta de mídia da apresentação.',
      },
      model: { label: 'Construir este modelo', info: 'Constrói o modelo 3D a partir desta imagem.' },
      rig: {
        label: 'Criar rig do personagem',
        info: 'Dá um rig ao personagem. Ele vem com as Ações “Walk” e “Run”.',
        theme: 'Um personagem em um layout ou no mestre não pode reproduzir Ações porque só os slides têm animação.',
      },
      actions: {
        label: 'Ações',
        search: `${words.standard.find} Ações`,
        info: 'Marque as Ações que quer adicionar ao personagem.',
      },
      addActions: {
        // A single Action is named without its number, while 3 give “Adicionar 3 Ações”. Zero
        // takes the plural form too and would read “Adicionar 0 Ações”.
        label: (count) => (count === 1 ? 'Adicionar Ação' : `Adicionar ${count} Ações`),
        info: 'Adiciona as Ações marcadas ao personagem.',
      },
      cost: creditCount,
      loadActions: {
        label: 'Carregar Ações',
        info: 'Carrega a biblioteca de Ações do Meshy novamente. Isso não custa créditos.',
      },
      insert: { label: 'Inserir', info: 'Coloca o modelo no canvas.' },
      cancel: {
        label: 'Cancelar',
        info: 'Fecha sem colocar um modelo. Os modelos já salvos continuam na pasta de mídia da apresentação.',
      },
      stop: {
        info: 'Para de esperar pelo Meshy. O Meshy devolve os créditos se ainda não tiver começado.',
        question: {
          message: 'O Meshy já começou.',
          // The amount is what the user loses by stopping, not the balance left. The verb agrees
          // with Meshy rather than with the credits, so “devolverá” stays the same for “1 crédito”
          // and “20 créditos”.
          detail: (credits) => `Se você parar, o Meshy não devolverá ${creditCount(credits)}.`,
          stopAnyway: 'Parar mesmo assim',
          continue: 'Não parar',
        },
      },
      working: {
        picture: 'Gerando a pré-visualização…',
        model: 'Construindo o modelo…',
        rig: 'Criando rig…',
        actions: 'Carregando Ações…',
        animate: 'Adicionando Ações…',
      },
      progress: 'Progresso do Meshy',
      ready: 'O modelo está salvo na pasta de mídia da apresentação.',
      slideGone: 'O slide não está mais na apresentação. O modelo está salvo na pasta de mídia da apresentação.',
      // This is the fallback when saving with the presentation fails. The sentence has to carry
      // the name the file really got, since that is how the user finds it among their documents.
      kept: (file) =>
        `O VelMora salvou o novo modelo como “${file}” nos seus documentos porque não conseguiu salvá-lo com a apresentação.`,
      // In Portuguese the verb has to agree with the credits that follow it, so the same number
      // picks both words: 1 gives “Resta 1 crédito” and 5 gives “Restam 5 créditos”.
      balance: (credits) => `${pluralWord(credits, 'Resta', 'Restam')} ${creditCount(credits)}`,
      fileFilter: 'Modelos 3D',
      preview: 'Modelo 3D',
      picturePreview: 'Imagem a partir da qual o modelo é construído',
    },
    saveVersion: {
      // The number is that of the version about to be saved, so it has to be known before the
      // dialog opens. The optional name typed below doesn't replace it in the title.
      title: (number) => `Salvar versão ${number}`,
      name: { label: 'Nome', info: 'Um nome opcional para a versão.' },
      cancel: { info: 'Fecha sem salvar uma versão.' },
      confirm: { label: 'Salvar', info: 'Salva uma versão numerada da apresentação como ela está agora.' },
    },
    cleanUp: {
      title: 'Limpar',
      description: 'A apresentação e as versões salvas dela não usam estes arquivos.',
      file: { info: `${capitalize(verbs.deletes)} este arquivo quando você clicar em “${words.standard.delete}”.` },
      // The participle agrees with the noun, so the pair is passed whole: “1 arquivo marcado” or
      // “3 arquivos marcados”. The size is finished text added after the comma. With nothing
      // checked, noneChecked is the wording to use.
      checked: (count, size) => `${counted(count, 'arquivo marcado', 'arquivos marcados')}, ${size}`,
      noneChecked: 'Nenhum arquivo marcado',
      // The number changes the article, the participle's ending, the verb and the pronoun, so each
      // case is a full sentence. “para” doesn't merge with an article, which lets words.trash
      // follow it unchanged: “para o Lixo” or “para a Lixeira”. Only exactly 1 gives the singular.
      hint: (count) =>
        count === 1
          ? `Um arquivo ${verbs.deleted}o vai para ${words.trash} quando a apresentação é fechada. Até lá, “${words.standard.undo}” o traz de volta.`
          : `Os arquivos ${verbs.deleted}os vão para ${words.trash} quando a apresentação é fechada. Até lá, “${words.standard.undo}” os traz de volta.`,
      cancel: { info: `Fecha sem ${verbs.toDelete} arquivos.` },
      confirm: { label: words.standard.delete, info: `${capitalize(verbs.deletes)} os arquivos marcados.` },
    },
  };
};

/**
 * Keeps the noun for credits in one place for the cost, the balance and the question before
 * stopping. As a function declaration it can be used by the table above it, where cost takes the
 * function itself and is called with the number later.
 */
function creditCount(credits: number): string {
  return counted(credits, 'crédito', 'créditos');
}
