/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { quotedId } from '../../../messages/any-message.ts';
import { groupedNumber, counted, list, inPhrase } from './phrases.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';

/**
 * Builds the Portuguese texts of the Agent for one platform. Key names, menu titles and the name
 * of the computer are read from words while the record is built, so another platform needs another
 * call. Entries that depend on a slide, a name or a count are functions and are filled in when
 * they are called.
 */
export const agentText: Section<'agent'> = (words) => {
  const { menuCase } = portugueseCasing(words.mac);
  // The phrase theSettings is used right after "Abre", so it has to read as the object of that
  // verb.
  const verbs = platformVerbs(words.mac);

  return {
    agent: {
      textOverflow: {
        page: 'Verificação de texto',
        // With no other objects, overlap adds nothing: slide 3 and "Intro" give 'Slide 3: as
        // palavras de "Intro" passam da moldura.' Otherwise the names of the others come in before
        // the period.
        overflowing: (slide, object, others) =>
          `Slide ${slide}: as palavras de "${object}" passam da moldura${overlap(others)}.`,
        overflowingCopy: (slide, object, others) =>
          `Slide ${slide}: algumas palavras de "${object}" passam da moldura${overlap(others)}.`,
        hidden: {
          // Each text of this group tells the cause first and then a remedy, because the model
          // that reads it has to act on it.
          slide: (slide, object) =>
            `Slide ${slide}: a borda do slide oculta algumas palavras de "${object}". Mova o objeto ou as palavras dele para dentro do slide.`,
          path: (slide, object) =>
            `Slide ${slide}: as pontas do caminho do texto de "${object}" ocultam algumas palavras. Encurte o texto ou alongue o caminho.`,
          // The tool name slides_render is an identifier and stays untranslated. If the tool is
          // renamed, this text and the one for "unchecked" have to follow, as do the texts that
          // name images_prepare and models_rig.
          cell: (slide, object) =>
            `Slide ${slide}: uma célula de "${object}" oculta algumas palavras. Renderize o slide com slides_render para verificar a tabela.`,
          column: (slide, object) =>
            `Slide ${slide}: uma coluna de "${object}" é estreita demais para uma palavra ou um número, que se parte em dois. Dê à coluna mais da largura da tabela, ou à tabela um tamanho de fonte menor.`,
          letters: (slide, object) =>
            `Slide ${slide}: nenhuma fonte da apresentação tem todas as letras de "${object}", e as que faltam aparecem como quadrados. Dê ao tema uma fonte que as tenha ou escreva o texto em outro alfabeto.`,
        },
        unchecked:
          'O VelMora não conseguiu medir se as palavras cabem nas molduras. Renderize os slides com slides_render para verificá-las.',
        hiddenAt: (slide, step, objects) => {
          // Only null leaves the moment out. The clause brings its own comma, so it joins the
          // slide number directly: "Slide 2, no fim do clique…" with a step, "Slide 2: algumas
          // palavras…" without one.
          const place = step === null ? '' : `, no fim do clique que começa com o passo "${step}"`;
          // The sentence has no form for an empty list, so it needs at least one object.
          return `Slide ${slide}${place}: algumas palavras de ${list(objects.map(quotedId))} estão ocultas.`;
        },
      },
      imageDetailsExpired: 'Os detalhes da geração expiraram. Prepare-os novamente com images_prepare.',
      modelBuild: {
        // The braces around "model, actions" have no dollar sign and are plain text: they show the
        // shape that the module must export, so these names stay in English. What the sandbox
        // refused follows as a sentence of its own.
        notModel: (returned, refused) =>
          `A compilação retornou ${returned}, não um modelo. O export padrão deve retornar { model, actions } com um Object3D como model, ou os bytes de um GLB.${sandbox(refused)}`,
        unread: (kinds, refused) =>
          `O VelMora não lê ${list(kinds)} que a compilação retornou. O export padrão deve retornar { model, actions } com os AnimationClips do modelo como actions.${sandbox(refused)}`,
        // The detail is the wording of the thrown error and may end in a period. It is removed
        // because the template sets one: "x is not defined." gives "A compilação lançou x is not
        // defined." with a single period.
        threw: (detail, refused) =>
          `A compilação lançou ${detailInSentence(detail)}. Corrija o módulo e compile novamente.${sandbox(refused)}`,
      },
      meshy: {
        // The file is marked here by hand, since the table of marked file values covers message
        // codes and has no entry for these texts.
        pictureType: (file) =>
          `O Meshy não consegue criar um modelo a partir de ${valueInSentence(file)}. Use uma imagem PNG, JPEG ou WebP.`,
        notRigged: (file) => `O Meshy não fez o rig de ${valueInSentence(file)}. Faça-o primeiro com models_rig.`,
        // The date goes in as given, so the caller has to format it for Portuguese and so that it
        // reads well after "em".
        rigDeleted: (date) => `O Meshy apagou o rig deste modelo em ${date}. Faça-o novamente com models_rig.`,
      },
      view: {
        label: 'Agente',
        region: 'Chat com o Agente',
        toolbar: {
          title: 'Agente',
          info: 'Peça ao Agente que altere esta apresentação.',
          rows: [commandRow('agent-view', 'Mostrar ou ocultar')],
        },
        newChat: { label: 'Novo chat', info: 'Abre um chat vazio.', emptyReason: 'Este chat já está vazio.' },
        chats: { label: 'Chats', info: 'Mostra os chats desta apresentação, começando pelo mais recente.' },
        back: { label: 'Voltar ao chat', info: 'Fecha a lista de chats.' },
        noChats: 'Nenhum chat ainda.',
        deleteChat: menuCase(`${words.standard.delete} Chat`),
        chat: {
          title: 'Chat',
          info: 'Abre o chat.',
          rows: [inputRow(words.secondaryClickStart, words.standard.delete)],
        },
        suggestion: { info: 'Envia esta resposta.' },
        copy: 'Copiar',
        placeholder: 'Peça uma alteração…',
        followUp: 'Continue a conversa…',
        input: {
          label: 'Pedido',
          info: 'Diga o que alterar.',
          rows: [inputRow(['shift', words.return], 'Nova linha'), inputRow('Soltar ou colar uma imagem', 'Anexá-la')],
        },
        send: { label: 'Enviar', info: 'Envia o pedido ao Agente.' },
        stop: { label: 'Parar', info: 'Para o Agente sem desfazer o que ele alterou.' },
        attach: {
          label: 'Anexar imagem',
          info: 'Mostra uma imagem ao Agente junto com o pedido. O Agente pode seguir o visual dela ou adicioná-la a um slide.',
        },
        // The name stands without quotes here, while the messages about attachments that can't be
        // sent put it in curly ones.
        removePicture: (name) => `Remover ${name}`,
        pastedPicture: 'Imagem colada.png',
        pictureInfo: 'A imagem só é importada se o Agente a usar.',
        chips: {
          slide: 'O slide a que o pedido se refere. Remova-o para perguntar sobre a apresentação como um todo.',
          selection: 'O que “isto” significa no pedido. Remova-o para perguntar sobre o slide inteiro.',
          playhead: 'A posição do cursor de reprodução. O Agente faz a alteração nesse momento.',
          remove: (chip) => `Deixar de fora ${chip}`,
          // The noun is fixed in the plural, so this text fits counts from two up. Texts that may
          // have to say "one" go through counted.
          objects: (count) => `${count} objetos`,
          // Both values go in as given, so rounding and the decimal comma are up to the caller:
          // "Passo 2" and "1,5" give "Passo 2 em 1,5 s".
          playheadAt: (step, seconds) => `${step} em ${seconds} s`,
          step: (number) => `Passo ${number}`,
          start: 'Início',
        },
        model: { label: 'Modelo do Agente', info: `Abre ${verbs.theSettings} para mudar o modelo que o Agente usa.` },
        steps: {
          // Both forms are written out because the plural can't be made by adding an s: "ação"
          // becomes "ações".
          actions: (count) => counted(count, 'ação', 'ações'),
          time: (seconds) => `${seconds} s`,
          expand: 'Mostrar as ações',
          collapse: 'Ocultar as ações',
          title: 'Ações',
          info: 'O que o Agente leu e alterou.',
        },
        change: {
          // The label is shown as it comes, so it must already read well in Portuguese.
          slides: (label) => label,
          // The adjective changes with the noun, so the whole phrase is given twice, not the noun
          // alone.
          created: (count) => counted(count, 'novo slide', 'novos slides'),
          // The false overrules the platform: the name of a command gets sentence case on macOS
          // too, because it stands in a chat and not in a menu. "Alinhar Objetos" becomes "Alinhar
          // objetos".
          command: (name) => menuCase(name, false),
          select: { label: 'Selecionar', info: 'Seleciona este objeto no slide dele.' },
          selectObject: (name) => `Selecionar ${name}`,
          play: { label: 'Reproduzir', info: 'Reproduz o passo no canvas.' },
          timeline: { label: 'Linha do tempo', info: 'Mostra o passo na linha do tempo.' },
          hidden: 'Os objetos do passo estão ocultos. Mostre-os em Camadas.',
          show: { label: 'Mostrar', info: 'Vai para o slide.' },
          // Curly quotes, because a person reads this. The straight ones are kept for the reports
          // that go to the model.
          showSlide: (slide) => `Ir para “${slide}”`,
        },
        undo: { label: 'Desfazer', info: 'Desfaz tudo o que este pedido alterou.' },
        undone: 'Desfeito',
        cost: {
          credits: {
            // Credits are told as an estimate, with "Cerca de" before the count. The images below
            // are told as an exact number.
            amount: (count) => `Cerca de ${counted(count, 'crédito', 'créditos')}`,
            allowed: (count) => `${counted(count, 'crédito permitido', 'créditos permitidos')}`,
            allowInfo: 'Permite que o Agente gaste até esta quantidade de créditos do Meshy.',
            declineInfo: 'O Agente não vai usar o Meshy para isto.',
          },
          images: {
            amount: (count) => counted(count, 'imagem paga', 'imagens pagas'),
            // "Imagem" is feminine, so the participle differs from the one used for credits:
            // "permitida" here, "permitido" there.
            allowed: (count) => counted(count, 'imagem permitida', 'imagens permitidas'),
            allowInfo: 'Permite que o Agente gere até esta quantidade de imagens com a sua chave.',
            declineInfo: 'O Agente não vai gerar imagens para isto.',
          },
          allow: 'Permitir',
          decline: 'Não permitir',
          declined: 'Não permitido',
        },
        retry: { label: 'Tentar novamente', info: 'Envia o pedido novamente.' },
        continue: {
          label: 'Continuar',
          info: 'Continua de onde o Agente parou.',
          message: 'Releia o que for preciso da apresentação e continue de onde parou.',
        },
        settings: {
          label: `Abrir ${words.standard.settings}…`,
          info: `Abre ${verbs.theSettings} para escolher o modelo que o Agente usa.`,
        },
        working: 'Trabalhando…',
        readOnly: 'Esta apresentação é somente leitura. O Agente não pode alterá-la.',
      },
      provider: {
        declined: 'O modelo recusou este pedido. Reformule-o ou escolha outro modelo.',
        tooLong: 'A resposta passou do limite de saída do modelo. Peça uma alteração menor.',
      },
      busy: 'O Agente ainda está trabalhando no último pedido. Pare-o primeiro ou espere.',
      emptyRequest: 'Escreva o que você quer alterar.',
      attachmentType: (name) => `“${name}” não é uma imagem PNG, JPEG, GIF ou WebP.`,
      // The limit is written straight before "MB", so it has to arrive in megabytes and not in
      // bytes. The service stands after "para", where a phrase such as the one in anyService fits
      // as well as a name.
      attachmentSize: (name, service, limit) =>
        `“${name}” é grande demais para ${service}. Use uma imagem com menos de ${groupedNumber(limit)} MB.`,
      anyService: 'qualquer serviço de IA',
      // This limit holds for the pictures together, so the text asks for a smaller total and names
      // no single file.
      attachmentsSize: (service, limit) =>
        `Juntas, estas imagens são grandes demais para ${service}. Mantenha o total abaixo de ${groupedNumber(limit)} MB.`,
      // The "n" is the preposition "em" drawn together with the next word, as "em" and "este" make
      // "neste". The name of the computer must therefore begin with such a word, without a
      // preposition of its own. The text for chatGone relies on the same.
      attachmentGone: (name) => `“${name}” não está mais n${words.thisComputer}. Anexe a imagem a um novo pedido.`,
      chatGone: `Esse chat não está mais n${words.thisComputer}.`,
      chatSwitched: 'O pedido não foi enviado porque outro chat foi aberto antes.',
      undoUnavailable: `Não foi possível desfazer essas alterações porque outras edições vieram depois delas. Escolha “${words.standard.edit} › ${words.standard.undo}” para desfazê-las passo a passo.`,
      undoPartial: `Só foi possível desfazer algumas dessas alterações porque outras edições vieram depois delas. Escolha “${words.standard.edit} › ${words.standard.undo}” para desfazer o resto passo a passo.`,
      failed: 'O Agente não conseguiu concluir este pedido. Tente novamente.',
      unkept: 'Não foi possível salvar este chat. O VelMora tenta novamente no próximo pedido.',
      noModel: `Em “${words.standard.settings} › IA”, adicione uma chave ou escolha um modelo local para o Agente.`,
      noLocalModel: `No Ollama ou no LM Studio, execute um modelo que possa usar ferramentas e ler imagens. Depois escolha esse modelo para o Agente em “${words.standard.settings} › IA”.`,
      stopped: 'Parado.',
      interrupted: 'O Agente parou quando o VelMora foi fechado.',
      tooManySteps:
        'O Agente parou depois de muitas ações sem terminar. Tente novamente ou peça uma parte menor da alteração.',
      closed: 'A apresentação foi fechada enquanto o Agente trabalhava.',
      canvas: {
        label: 'Perguntar ao Agente',
        placeholder: 'Peça ao Agente que altere isto…',
        info: 'Pergunte ao Agente sobre a seleção.',
        rows: [
          inputRow(words.return, 'Enviar e abrir o chat'),
          inputRow(['shift', words.return], 'Nova linha'),
          commandRow('ask-agent', 'Abrir esta caixa para os objetos selecionados'),
        ],
        sendInfo: 'Envia e abre o chat.',
        sendingReason: 'O VelMora está enviando o pedido ao Agente.',
      },
      placed: { generated: (slide) => `Colocou uma imagem gerada ${inPhrase(slide)}` },
      steps: {
        readPresentation: 'Leu a apresentação',
        // The verb takes its object directly, so the value needs its own article: "um slide" gives
        // "Olhou um slide".
        lookedAt: (what) => `Olhou ${what}`,
        // The template has no preposition of its own and leaves it to inPhrase. The slide is
        // therefore passed as a bare noun phrase, such as the one in aSlide, or the preposition
        // would stand twice. The step goes in as given, between parentheses.
        measuredStep: (slide, step) => `Mediu os modelos 3D ${inPhrase(slide)} (${step})`,
        measuredWaits: (slide) => `Mediu os modelos 3D ${inPhrase(slide)} em cada espera por um clique`,
        measuredContrast: (slide) => `Mediu o contraste do texto ${inPhrase(slide)}`,
        lookedUp: 'Pesquisou como fazer a alteração',
        readTheme: 'Leu o tema',
        imported: (name) => `Importou ${name}`,
        preparedImage: 'Preparou uma imagem',
        generatedImage: 'Gerou uma imagem',
        // Names of models are quoted in this group, while the name after "Importou" stands bare.
        inspectedModel: (name) => `Leu o modelo 3D “${name}”`,
        builtModel: (name) => `Criou o modelo 3D “${name}”`,
        listedActions: 'Leu a biblioteca de Ações do Meshy',
        generatedMeshyImage: 'Gerou uma pré-visualização com o Meshy',
        generatedModel: (name) => `Gerou o modelo 3D “${name}” com o Meshy`,
        riggedModel: (name) => `Fez o rig de “${name}” com o Meshy`,
        animatedModel: (name) => `Animou “${name}” com o Meshy`,
        // The text is passed through untouched, so it must already read as a finished step, in the
        // past tense like its neighbours.
        change: (said) => said,
        changed: 'Alterou a apresentação',
        unknownTool: 'Tentou uma ação que o Agente não tem',
        aSlide: 'um slide',
        aStep: 'um passo',
      },
    },
  };
};

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // The clause begins with a space and has no period, because both callers place it right before
  // theirs. An empty list gives an empty string, which leaves no stray space.
  return others.length > 0 ? ` e se sobrepõem às palavras de ${list(others.map(quotedId))}` : '';
}

/**
 * Unlike overlap, this gives a whole sentence with its own period and a space in front, so it
 * belongs after a sentence that has ended. The refused items are listed without quotes, and an
 * empty list adds nothing.
 */
function sandbox(refused: readonly string[]): string {
  return refused.length > 0 ? ` A sandbox recusou ${list(refused)}.` : '';
}
