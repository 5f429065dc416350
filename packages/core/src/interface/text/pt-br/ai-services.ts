/** Images that can’t be used, and what goes wrong with AI services. */
import type { Section } from '../english.ts';
import { ownEntry } from '../../../base/data/plain-data.ts';
import { groupedNumber } from './phrases.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';

/**
 * Builds three groups of messages from `words`. Entries without parameters are finished strings
 * that keep the settings name of the call that made them, while entries with parameters put their
 * sentence together when called. In `turnedOff` the letter “d” is joined straight to
 * `words.thisComputer`, so that value has to begin with a word that contracts with “de”: “este
 * computador” becomes “deste computador”.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => {
  return {
    images: {
      // Both limits come from the caller, so the sentence states whatever limit is passed in and
      // needs no edit when a limit changes. `side` applies to width and height alike, `total` to
      // the two multiplied.
      tooManyPixels: (side, total) =>
        `Esta imagem é grande demais. O limite é de ${groupedNumber(side)} pixels por lado e ${groupedNumber(total)} pixels no total.`,
      // The number must already be in megabytes, because the text adds “MB” without converting. A
      // limit of 50 MB is passed as 50, not as a count of bytes.
      tooLargeToDraw: (megabytes) =>
        `O arquivo desta imagem é grande demais. O limite é de ${groupedNumber(megabytes)} MB.`,
      exceedsSize: 'Esta imagem é grande demais para ser desenhada.',
      undecodable: 'Não foi possível ler a imagem. Tente outro arquivo.',
      convertToRead: 'Não foi possível ler a imagem. Converta-a em PNG ou JPEG e tente novamente.',
      notEncoded: 'Esta imagem é grande demais para ser salva como PNG.',
      import: {
        // The name goes between the curly quotes as given, so it must arrive without quotes of its
        // own.
        unsupported: (name) => `“${name}” está em um formato que o VelMora não pode usar.`,
        // Shares its first sentence with `unsupported` but adds a way out, for pictures that can
        // be saved as JPEG. The caller decides which of the two fits.
        unsupportedPhoto: (name) =>
          `“${name}” está em um formato que o VelMora não pode usar. Salve a imagem como JPEG primeiro.`,
        empty: 'O arquivo está vazio',
        clipboardUndecodable: 'Não foi possível ler a imagem da área de transferência. Copie-a novamente.',
        missing: (name) => `O VelMora não consegue encontrar “${name}” na pasta de mídia da apresentação.`,
        // Looks the kind up in a small table, and `??` supplies a neutral sentence when the lookup
        // yields nothing. “audio” gives “Escolha um arquivo de áudio”; a kind outside the table
        // gives the text for an image or a video.
        chooseKind: (kind) =>
          ownEntry(
            {
              audio: 'Escolha um arquivo de áudio',
              image: 'Escolha um arquivo de imagem',
              video: 'Escolha um arquivo de vídeo',
            },
            kind,
          ) ?? 'Escolha um arquivo de imagem ou de vídeo',
        // Here the fallback is the audio sentence, so audio has no row of its own and an unlisted
        // kind would also be told to choose audio. A new kind therefore needs a row. The sentences
        // are written out whole because “a que” and “o que” agree with the gender of the noun.
        locateKind: (kind) =>
          ownEntry(
            {
              image: 'Escolha uma imagem para a que está faltando',
              video: 'Escolha um vídeo para o que está faltando',
            },
            kind,
          ) ?? 'Escolha um arquivo de áudio para o que está faltando',
        pastedName: 'Imagem colada',
      },
      editor: {
        // The path to the setting is put together from `words.standard.settings`, so the message
        // follows the name that the settings have elsewhere in the interface. “Geral” is typed out
        // and must be changed by hand if that pane is renamed.
        missing: (app) =>
          `${valueInSentence(app)} não foi encontrado. Escolha o editor de imagens novamente em “${words.standard.settings} › Geral”.`,
        notAnApplication: (app) =>
          `${valueInSentence(app)} não é um aplicativo que possa abrir imagens. Escolha outro editor de imagens em “${words.standard.settings} › Geral”.`,
        notStarted: `O VelMora não conseguiu iniciar o editor de imagens. Escolha outro editor de imagens em “${words.standard.settings} › Geral”.`,
        noFile: 'Esta imagem não tem um arquivo para editar.',
        themeArtwork: 'Esta imagem faz parte do tema. Escolha “Editar tema” para editá-la.',
        masterArtwork: 'Esta imagem vem do mestre. Escolha “Mestre” para editá-la.',
        noPresentation: 'Nenhuma apresentação está aberta nesta janela',
        onlyMediaFolder: 'Só uma imagem da pasta de mídia pode ser aberta em um editor de imagens.',
        chooseEditor: `Escolha primeiro um editor de imagens em “${words.standard.settings} › Geral”.`,
        slideGone: 'O slide não está mais na apresentação',
        locked: 'A imagem está bloqueada. Desbloqueie-a para editá-la.',
        // The copy exists and is open in the editor, but the slide still shows the earlier
        // picture. The message names the copy because the user has to find and select it by hand.
        // `editor` opens the sentence exactly as given.
        changedMeanwhile: (editor, copy) =>
          `${editor} abriu a cópia “${copy}”. A imagem ainda não usa a cópia porque o slide mudou nesse meio-tempo. Escolha “Substituir…” e selecione a cópia.`,
      },
      styles: {
        gone: 'Este estilo não está mais na biblioteca',
        libraryNewer:
          'Uma versão mais recente do VelMora salvou a sua biblioteca de estilos. Atualize o VelMora para usá-la e alterá-la.',
        previewRunning: 'O VelMora já está gerando uma pré-visualização deste estilo.',
        windowClosed: 'A janela da apresentação está fechada.',
        unreadablePreview: 'O provedor de imagens enviou uma pré-visualização danificada. Tente novamente.',
      },
      original: {
        // Takes megabytes, like `tooLargeToDraw`, but concerns the limit for sending the original,
        // which can be a different number.
        tooLarge: (megabytes) =>
          `A imagem original é grande demais para ser enviada. O limite é de ${groupedNumber(megabytes)} MB.`,
        changed: 'A imagem original mudou. Revise-a e reestilize-a novamente.',
        unsupported: 'O formato da imagem original não é compatível.',
      },
    },
    imageService: {
      detailsExpired: 'Os detalhes da geração expiraram. Revise-os e tente novamente.',
      alreadyRunning: 'O VelMora já está gerando esta imagem.',
      settingsChanged: 'As opções da imagem mudaram. Revise os detalhes e tente novamente.',
      themeNotOpen: 'O VelMora só pode gerar a imagem quando o tema estiver carregado.',
      masterUnreadable:
        'O VelMora não pode gerar a imagem porque não consegue ler o mestre. Corrija o arquivo do mestre e tente novamente.',
      png: {
        invalid: 'O provedor enviou uma imagem danificada. Tente novamente.',
      },
    },
    ai: {
      // “de” stands without an article, so one sentence serves provider names of either gender.
      missingKey: (providerName) =>
        `Nenhuma chave de API de ${providerName} está definida. Adicione uma em “${words.standard.settings} › IA”.`,
      turnedOff: `A sua organização desativou a IA executada fora d${words.thisComputer}.`,
      provider: {
        keyRejected: (provider) =>
          `${provider} rejeitou a chave de API. Verifique-a em “${words.standard.settings} › IA”.`,
        // The detail comes before the closing full stop: status 400 without a detail ends in
        // “(400).”, and with one it ends in “(400): …”. Unlike `failed`, this text doesn't suggest
        // trying again.
        refused: (provider, status, detail?) => `${provider} recusou o pedido (${status})${afterColon(detail)}.`,
        rateLimited: (provider) =>
          `${provider} está limitando os pedidos da sua chave de API. Espere um momento e tente novamente.`,
        overloaded: (provider) => `${provider} está com sobrecarga. Tente novamente em instantes.`,
        failed: (provider, status, detail?) =>
          `${provider} não conseguiu responder (${status})${afterColon(detail)}. Tente novamente.`,
        unreachable: (provider) => `Não foi possível acessar ${provider}. Verifique a conexão e tente novamente.`,
        // Kept apart from `unreachable` because the request may already have been carried out. A
        // second attempt could then cost money again, so the warning about the charge comes before
        // the advice to retry.
        brokenOff: (provider) =>
          `A conexão com ${provider} caiu antes de a imagem chegar. Ela pode ser cobrada mesmo assim. Verifique a conexão antes de tentar novamente.`,
        limitReached: (provider) =>
          `${provider} recusou o pedido por causa de um problema de cobrança ou de um limite de uso. Verifique a cobrança e os limites de uso no site de ${provider}.`,
      },
      anthropic: {
        declined: `O Claude recusou este pedido. Escolha outro modelo de escrita em “${words.standard.settings} › IA”.`,
        noPrompt: 'A Anthropic não enviou nenhum prompt. Tente novamente.',
        outputLimit: (tokens) => `A Anthropic parou no limite de saída de ${groupedNumber(tokens)} tokens.`,
      },
      openAi: {
        noPrompt: 'A OpenAI não enviou nenhum prompt. Tente novamente.',
        emptyImage: 'A OpenAI enviou uma imagem vazia. Tente novamente.',
        noImageData: 'A OpenAI não enviou nenhuma imagem. Tente novamente.',
      },
      local: {
        unreachable: {
          ollama: 'Não foi possível acessar o Ollama. Abra o Ollama e tente novamente.',
          lmstudio:
            'Não foi possível acessar o LM Studio. No LM Studio, clique em “Model Server”, ative a opção “Status” e tente novamente.',
        },
        noModel: (server, model) =>
          `${server} não tem “${model}”. Escolha outro modelo em “${words.standard.settings} › IA”.`,
        // Offers another model besides a retry, because with a local server the chosen model may
        // be what can't answer.
        failed: (server, status, detail?) =>
          `${server} não conseguiu responder (${status})${afterColon(detail)}. Tente novamente ou escolha outro modelo.`,
      },
      meshy: {
        needsKey: `Nenhuma chave de API do Meshy está definida. Adicione uma em “${words.standard.settings} › IA”.`,
        keyRejected: `O Meshy rejeitou a chave de API. Verifique-a em “${words.standard.settings} › IA”.`,
        tooFewCredits: (detail?) =>
          `A sua conta do Meshy tem poucos créditos para isto${afterColon(detail)}. Adicione créditos e tente novamente.`,
        // Both parts are optional. With neither, the result is “O Meshy recusou o pedido.”; status
        // 402 alone gives “O Meshy recusou o pedido (402).”. Comparing with `undefined` means that
        // a status of 0 would still be shown.
        failed: (status?, detail?) =>
          `O Meshy recusou o pedido${status === undefined ? '' : ` (${status})`}${afterColon(detail)}.`,
        notAnswering: 'O Meshy não está respondendo. Tente novamente mais tarde.',
        tasksRunning:
          'O Meshy ainda está trabalhando nos seus pedidos anteriores. Tente novamente quando um deles terminar.',
        // Turns the state in which a task ended into a sentence, then adds the detail and the
        // advice to retry. “expired” without a detail gives “O trabalho do Meshy expirou. Tente
        // novamente.”
        taskStopped: (state, detail?) => {
          // States other than “canceled” and “expired” get the general sentence, so a state that
          // the service adds later still reads well.
          const stopped =
            ownEntry(
              { canceled: 'O trabalho do Meshy foi cancelado', expired: 'O trabalho do Meshy expirou' },
              state,
            ) ?? 'O Meshy não conseguiu terminar';
          return `${stopped}${afterColon(detail)}. Tente novamente.`;
        },
        unreachable: 'Não foi possível acessar o Meshy. Tentar novamente não custa créditos.',
        downloadFailed: 'Não foi possível baixar o modelo do Meshy. Tentar novamente não custa créditos.',
      },
      google: {
        unsupportedImage: (mediaType) => {
          // Shortens a media type to a format name: “image/webp” becomes “WEBP”. The prefix is
          // matched in either case and only at the start, so a type such as “application/pdf”
          // stays whole, as “APPLICATION/PDF”.
          const format = mediaType.replace(/^image\//i, '').toUpperCase();
          return `O Google Gemini enviou uma imagem em um formato que o VelMora não pode usar (${format}). Tente novamente.`;
        },
        noImage: 'O Google Gemini não enviou nenhuma imagem. Tente novamente.',
        noPrompt: 'O Google Gemini não enviou nenhum prompt. Tente novamente.',
      },
      suggestPrompt: {
        slideGone: 'O slide não está mais disponível.',
        noText: 'Adicione texto a este slide para sugerir um prompt.',
        invalidAnswer: 'O modelo de escrita não enviou um prompt que possa ser usado. Tente novamente.',
      },
    },
  };
};

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // Brings its own colon and space, so callers attach it directly to the preceding word. Without a
  // detail it adds nothing, and the sentence closes with the caller's full stop.
  return detail ? `: ${detailInSentence(detail)}` : '';
}
