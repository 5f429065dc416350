/** The inspector for media, charts and tables. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { labelInSentence } from '../phrases.ts';

/**
 * Supplies the Brazilian Portuguese inspector wording for web video, playback steps, charts,
 * tables and media, as a fresh object per call with no shared state. Texts that differ between an
 * image and a video take two forms: some are objects with image and video keys that the caller
 * indexes, others are functions that compare a kind with 'video'. A change to the behaviour of one
 * kind may therefore need edits in both forms. Numbers, scheme names and editor names are filled
 * in by small functions.
 */
export const inspectorMediaText: Section<
  'webVideo' | 'startCue' | 'chart' | 'table' | 'media',
  InterfaceText['inspector']
> = () => ({
  webVideo: {
    title: 'Vídeo',
    replace: { label: 'Substituir…', title: 'Substituir', info: 'Coloca outro vídeo nesta moldura.' },
    playback: 'Reprodução',
    startOnClick: { info: 'Começa em um passo.' },
  },
  startCue: { label: 'Adicionar passo de reprodução', info: 'Adiciona um passo que o inicia com um clique.' },
  chart: {
    label: 'Gráfico',
    info: 'O tipo e os dados do gráfico.',
    chartType: {
      info: 'Desenha a tabela como colunas, barras, linhas, áreas empilhadas, pizza ou contador.',
      column: 'Colunas',
      stackedColumn: 'Colunas empilhadas',
      bar: 'Barras',
      stackedBar: 'Barras empilhadas',
      line: 'Linhas',
      stackedArea: 'Áreas empilhadas',
      pie: 'Pizza',
      donut: 'Rosca',
      counter: 'Contador',
    },
    valueLabels: {
      label: 'Rótulos de valores',
      info: 'Mostra os valores no gráfico.',
    },
    legend: { label: 'Legenda', info: 'Mostra o que cada cor representa.' },
    seriesColors: {
      title: 'Cores das séries',
      info: 'A cor das colunas, barras, linhas ou áreas de cada série. “Padrão” usa as cores do tema.',
      // Builds a label from a number alone, for a series with no name of its own to show. The
      // number is printed as given, with nothing added: 1 gives 'Série 1' and 0 gives 'Série 0'. A
      // caller holding a zero-based index must add one first if counting is to start at one.
      unnamed: (number) => `Série ${number}`,
    },
    categoryColors: {
      title: 'Cores das categorias',
      info: 'A cor da fatia de cada categoria. “Padrão” usa as cores do tema.',
      // Works like the series label but with the word for categories, because the colours in this
      // group belong to slices and not to series. The number is again printed unchanged, so 3
      // gives 'Categoria 3', and both functions need the same counting base for their lists to be
      // numbered alike.
      unnamed: (number) => `Categoria ${number}`,
    },
    progress: { label: 'Progresso', info: 'Quanto o gráfico já cresceu.' },
    delivery: {
      label: 'Sequência',
      info: 'Como as colunas, barras, linhas, áreas ou fatias crescem.',
      rows: [inputRow('De uma vez', 'Todos crescem juntos'), inputRow('Por elemento', 'Cada um cresce na sua vez')],
      allAtOnce: 'De uma vez',
      byElement: 'Por elemento',
      spread: {
        label: 'Sobreposição',
        info: 'Quantos elementos crescem ao mesmo tempo. Quanto maior a sobreposição, mais devagar cada um cresce.',
      },
    },
    italicInfo: 'Deixa o texto do gráfico em itálico.',
    sizeInfo: 'Tamanho dos rótulos.',
    counterColorInfo: 'Cor do contador.',
    digits: {
      label: 'Dígitos',
      info: 'Como os dígitos mudam.',
      rows: [inputRow('Trocar', 'Troca cada dígito no lugar'), inputRow('Rolar', 'Rola como um hodômetro')],
      change: 'Trocar',
      roll: 'Rolar',
    },
    leadingZeros: { label: 'Zeros à esquerda', info: 'Opacidade dos dígitos iniciais não usados.' },
    counterAlignInfo: 'Onde o número fica na caixa.',
  },
  table: {
    rows: {
      label: 'Linhas',
      info: 'Número de linhas.',
      add: { label: 'Adicionar linha', info: 'Adiciona uma linha embaixo.' },
      remove: { label: 'Remover última linha', info: 'Remove a linha de baixo e o texto dela.' },
    },
    columns: {
      label: 'Colunas',
      info: 'Número de colunas.',
      add: { label: 'Adicionar coluna', info: 'Adiciona uma coluna à direita.' },
      remove: { label: 'Remover última coluna', info: 'Remove a coluna mais à direita e o texto dela.' },
    },
    headers: {
      label: 'Cabeçalhos',
      headerRow: { label: 'Linha de cabeçalho', info: 'Dá à primeira linha o estilo de cabeçalho.' },
      headerColumn: { label: 'Coluna de cabeçalho', info: 'Dá à primeira coluna o estilo de cabeçalho.' },
      alternatingRows: { label: 'Linhas alternadas', info: 'Sombreia uma linha sim, outra não.' },
    },
    gridlines: {
      label: 'Linhas de grade',
      info: 'Todas as linhas de grade, só as horizontais ou nenhuma.',
      none: 'Sem linhas de grade',
      horizontal: 'Linhas de grade horizontais',
      all: 'Todas as linhas de grade',
    },
  },
  media: {
    playback: {
      volume: { label: 'Volume', ariaLabel: 'Volume do vídeo', info: 'A que volume o vídeo é reproduzido.' },
      loop: { label: 'Loop', ariaLabel: 'Loop do vídeo', info: 'Reproduz o vídeo de novo cada vez que ele termina.' },
      startOnClick: { label: 'Iniciar vídeo com um clique', info: 'Começa no botão de reprodução ou em um passo.' },
    },
    crop: {
      label: 'Recorte',
      info: { image: 'Mostra só parte da imagem.', video: 'Mostra só parte do vídeo.' },
      rows: {
        image: [inputRow('Clicar duas vezes na imagem', 'Também recortar')],
        video: [inputRow('Clicar duas vezes no vídeo', 'Também recortar')],
      },
    },
    fit: {
      label: 'Modo de escala',
      info: { image: 'Como a imagem se adapta à moldura.', video: 'Como o vídeo se adapta à moldura.' },
      rows: {
        image: [
          inputRow('Preencher', 'Preenche a moldura e corta o resto'),
          inputRow('Ajustar', 'Mostra a imagem inteira'),
        ],
        video: [
          inputRow('Preencher', 'Preenche a moldura e corta o resto'),
          inputRow('Ajustar', 'Mostra o vídeo inteiro'),
        ],
      },
      fill: 'Preencher',
      fit: 'Ajustar',
    },
    cropHint: {
      image: 'Arraste dentro do recorte para mover a imagem.',
      video: 'Arraste dentro do recorte para mover o vídeo.',
    },
    cropActions: {
      reset: {
        label: 'Redefinir',
        info: 'Volta a escala para 1× e centraliza a imagem ou o vídeo.',
        unavailable: 'A imagem ou o vídeo já está em 1× e no centro.',
      },
      cancel: { info: 'Deixa o recorte como estava.' },
      done: { info: 'Usa este recorte.' },
    },
    generatedImage: 'Imagem gerada',
    image: 'Imagem',
    video: 'Vídeo',
    replace: {
      label: 'Substituir…',
      title: 'Substituir',
      // kind describes what is in the frame now, not what will replace it, which is why the video
      // text says 'outro vídeo' and the other says 'um vídeo'. The video text also lists the clip
      // range, poster and poster frame as cleared. The other text warns that choosing a video
      // drops what only an image can have, such as the mask. A kind other than 'video' gets the
      // image wording. Both are statements about the replace action, so they must change along
      // with it.
      info: (kind) =>
        kind === 'video'
          ? 'Coloca outra imagem ou outro vídeo na moldura e limpa o texto alternativo, o trecho, o pôster e o quadro do pôster.'
          : 'Coloca outra imagem ou um vídeo na moldura e limpa o texto alternativo. Se você escolher um vídeo, o VelMora remove o que só uma imagem pode ter, como a máscara.',
    },
    choose: {
      label: 'Escolher…',
      title: 'Escolher',
      info: 'Coloca uma imagem ou um vídeo na moldura.',
      rows: [commandRow('paste', 'Colar uma imagem')],
    },
    fillChart: 'Preenche a caixa com um gráfico de números de exemplo.',
    fillTable: 'Preenche a caixa com uma tabela de células vazias.',
    remove: {
      label: { image: 'Remover imagem', video: 'Remover vídeo' },
      // The two texts differ in what they say is kept: size and effects for a video, and size,
      // effects and animation for an image. That difference is the reason for the branch, so do
      // not merge them into one sentence without checking what removal does for both kinds. As in
      // the replace text, a kind other than 'video' falls to the image wording.
      info: (kind) =>
        kind === 'video'
          ? 'Esvazia a moldura. O tamanho e os efeitos dela são mantidos.'
          : 'Esvazia a moldura. O tamanho, os efeitos e a animação dela são mantidos.',
    },
    artwork: {
      label: 'Arte por esquema',
      info: 'O arquivo de cada esquema de cores.',
      choose: 'Escolher…',
      // Names the scheme so that several choose buttons, which share the short text 'Escolher…',
      // can be told apart. The scheme name falls at the end of the phrase, hence labelInSentence
      // instead of the raw name. 'o esquema' agrees with the fixed noun, so the scheme's own
      // gender does not matter.
      chooseFor: (scheme) => `Escolher arte para o esquema ${labelInSentence(scheme)}`,
    },
    code: {
      info: 'Edita o código da imagem.',
      edit: 'Editar…',
      outOfDate: {
        latex: 'A imagem não corresponde ao código dela.',
        mermaid: 'A imagem não corresponde ao código dela ou à fonte do corpo do tema.',
      },
      noPicture: 'O código ainda não tem imagem.',
      renderInfo: 'Faz uma nova imagem a partir do código.',
    },
    drawingColor: { label: 'Cor', info: 'Cor da imagem inteira.', original: 'Original' },
    mask: {
      label: 'Máscara',
      info: 'A forma segundo a qual a imagem é recortada.',
      none: 'Nenhuma',
      ellipse: 'Elipse',
      triangle: 'Triângulo',
      diamond: 'Losango',
      hexagon: 'Hexágono',
      drawn: 'Desenhada',
    },
    altText: 'Texto alternativo',
    decorative: {
      label: 'Marcar como decorativo',
      info: 'Os leitores de tela o ignoram.',
      altReason: 'Desative “Marcar como decorativo” para descrevê-lo.',
    },
    editIn: {
      // Inserts the editor's name unchanged, as it is a proper name and not a label to adapt. 'no'
      // is a fixed masculine contraction, so the phrase reads as though the name were masculine
      // whichever editor is passed. Where there is no particular editor to name, the entry below
      // offers a text without one.
      label: (editor) => `Editar no ${editor}`,
      // Repeats the 'no' plus name pattern of the label, so both should receive the same name. The
      // sentence describes an update on each save, not a single import when editing ends; keep
      // that sense when rewording. 'a' in 'você a salva' refers to 'A imagem' and must agree if
      // that noun changes.
      info: (editor) => `A imagem é atualizada cada vez que você a salva no ${editor}.`,
    },
    editInImageEditor: {
      label: 'Editar no editor de imagens…',
      info: 'Abre a imagem em um editor de imagens à sua escolha.',
    },
    revealInMedia: { info: 'Abre Mídia com o arquivo selecionado.' },
  },
});
