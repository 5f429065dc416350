/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';

/**
 * Also handed out as `fields.names` below, so a name changed here changes in both places.
 */
export const FIELD_NAMES = {
  'slide-number': 'Número do slide',
  'slide-count': 'Total de slides',
  'section-number': 'Número da seção',
  'section-name': 'Nome da seção',
  date: 'Data',
  footer: 'Rodapé',
};

/**
 * Builds the texts for one platform: `words.mac` decides the verb in `lockedCut`, and nothing else
 * here depends on `words`. Fixed texts are plain strings. The rest are functions that take their
 * names and counts when the notice is shown, and most of those write whole sentences for each
 * case, because Portuguese verbs, pronouns and participles change together with number.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = (words) => ({
  notices: {
    dismiss: { label: 'Dispensar aviso', info: 'Fecha.' },
    allSaved: 'Todas as alterações estão salvas.',
    // `reason` follows as a sentence of its own, so it has to arrive with its capital and full
    // stop.
    saveFailed: (reason) => `Não foi possível salvar a apresentação. ${reason}`,
    videoFrameUnread: 'Não foi possível ler o primeiro quadro do vídeo',
    webVideoLost: {
      slide: 'Não foi possível inserir o vídeo. O slide não está mais na apresentação.',
      video: 'Não foi possível substituir o vídeo. Ele não está mais na apresentação.',
      locked: 'O vídeo está bloqueado. Desbloqueie-o para substituí-lo.',
    },
    webVideoNotSaved: (replacing) =>
      replacing
        ? 'Não foi possível substituir o vídeo. Tente novamente.'
        : 'Não foi possível inserir o vídeo. Tente novamente.',
    chartAnimated: 'Remova a animação do gráfico antes de convertê-lo em objetos.',
    // `object` opens the sentence and is written as it comes, so any capital, article or quotation
    // marks must already be in it.
    videoUnplayable: (object) => `${object} é reproduzido sem imagem. Use um MP4 H.264 no lugar.`,
    // Here `object` follows a bare "de". It must not start with an article, since "de" and "o"
    // would have to merge into "do".
    pictureFileMissing: (object) => `Falta a renderização de ${object}. Selecione o objeto e escolha “Renderizar”.`,
    // These three name two or more objects; a single one has a sentence of its own.
    picturesFileMissing: (names) =>
      `Faltam as renderizações de ${objectNameList(names, listingWords)}. Selecione os objetos e escolha “Renderizar”.`,
    // `listingWords` lends objectNameList the Portuguese quotation marks, list joining and "mais
    // N". The verb is plural, so a single name would read wrongly.
    picturesOutOfDate: (names) =>
      `${objectNameList(names, listingWords)} têm renderizações desatualizadas. Selecione os objetos e escolha “Renderizar”.`,
    picturesNotRendered: (names) =>
      `${objectNameList(names, listingWords)} ainda não foram renderizados. Selecione os objetos e escolha “Renderizar”.`,
    // `others` counts the files besides the named one. The plural verb is right even for 1, as the
    // named file counts as well: “a.png” e mais 1 arquivo não foram encontrados.
    filesMissing: (file, others) => `“${file}” e ${otherFiles(others)} não foram encontrados.`,
    // Tests for exactly 1, so zero takes the plural. That agrees with the `zeroIsSeveral` setting
    // of the counting words in phrases.ts.
    slidesUnreadable: (count) =>
      count === 1
        ? 'Um slide não pode ser lido. Ele é mantido no arquivo, mas não é mostrado. Para ver o motivo, escolha “Apresentação” no inspetor.'
        : `${groupedNumber(count)} slides não podem ser lidos. Eles são mantidos no arquivo, mas não são mostrados. Para ver o motivo, escolha “Apresentação” no inspetor.`,
    // Adds a space and no punctuation, so each sentence must end with its own full stop. An empty
    // list gives an empty string.
    sentences: (sentences) => sentences.join(' '),
    flipAnimated: 'Remova a animação que move, gira ou deforma estes objetos antes de virá-los.',
    flipLocked: 'Desbloqueie os objetos do grupo antes de virá-lo.',
    slideOrThemeChanged: 'O slide ou o tema mudou. Tente novamente.',
    lockedCut: `Objetos bloqueados não podem ser ${words.mac ? 'cortados' : 'recortados'}. Desbloqueie-os primeiro.`,
    slideSizeQuestionStale: 'A apresentação mudou enquanto a pergunta estava aberta. Escolha o tamanho novamente.',
    textNotMeasured: 'Não foi possível ajustar a caixa ao texto.',
    textFontLoading: 'O VelMora ainda está carregando as fontes do tema. Tente novamente em instantes.',
    columnsKeepWidth: 'Não foi possível ajustar a largura da caixa ao texto porque o texto está em colunas.',
    copyAnimationSelection: 'Selecione um objeto animado para copiar a animação dele.',
    copyAnimationFirst: 'Copie uma animação primeiro.',
    // `figure` is shown as passed, without regrouping its digits, because the separator is what
    // the notice is about. In “1,234” the comma is the decimal mark in Portuguese, though the
    // number may have been meant as a thousand or more.
    mayBeThousands: (figure) =>
      `“${figure}” foi colado como um número com casas decimais. Se for um número de milhares, digite-o sem esse sinal.`,
    fileReplaced: 'O arquivo que estava ali foi substituído.',
    // The singular says "Este objeto" and drops the number, so it suits a notice about the object
    // at hand. Larger counts, and zero, are written with grouped digits.
    objectsLocked: (count) =>
      count === 1
        ? 'Este objeto está bloqueado e não pode ser alterado.'
        : `${groupedNumber(count)} objetos estão bloqueados e não podem ser alterados.`,
    slidesSkipped: (count) =>
      count === 1
        ? 'Este slide é omitido ao apresentar e exportar.'
        : `${groupedNumber(count)} slides são omitidos ao apresentar e exportar.`,
    picturesNotPasted: 'As imagens entre estas palavras não foram coladas. Copie uma imagem sozinha para colá-la.',
    // Two independent flags select one of four sentences. With `hasStyle` false and `hasColor`
    // true, for instance, the notice says that new boxes use no text style but do take the colour
    // of the selected box.
    defaultTextStyle: (hasStyle, hasColor) => {
      // With a style but no colour, the sentence leaves colour out instead of promising the
      // default one.
      if (hasStyle)
        return hasColor
          ? 'As novas caixas de texto usam o estilo de texto e a cor da caixa de texto selecionada.'
          : 'As novas caixas de texto usam o estilo de texto da caixa de texto selecionada.';
      // Reached without a style. If there is no colour either, the notice names the default
      // colour, so the user learns what new boxes will look like.
      return hasColor
        ? 'As novas caixas de texto não usam estilo de texto e usam a cor da caixa de texto selecionada.'
        : 'As novas caixas de texto não usam estilo de texto e usam a cor padrão.';
    },
    tableTrackUnavailable: 'Não foi possível alterar essa linha ou coluna porque ela não está mais na tabela.',
    outlineTextGone:
      'O texto que você estava editando não está mais na apresentação. As últimas alterações nele não foram aplicadas.',
    copyStyleSelection: 'Selecione um objeto para copiar o estilo dele.',
    copyStyleFirst: 'Copie um estilo primeiro.',
    fileNotInMedia: 'O arquivo deste objeto não está na lista Mídia.',
    gestureGeometryChanged: 'O objeto mudou enquanto era arrastado. Tente novamente.',
    selectionGeometryChanged:
      'Não foi possível fazer a alteração porque o objeto selecionado mudou antes. Tente novamente.',
    slideGeometryChanged: 'Não foi possível fazer a alteração porque o slide mudou antes. Tente novamente.',
    chooseEffectFirst: 'Escolha primeiro um efeito de Entrada, Ênfase ou Saída.',
    commandStale: 'A apresentação mudou antes que o comando pudesse terminar. Tente novamente.',
    mediaNotCopied: 'Não foi possível copiar um arquivo de mídia da outra apresentação',
    webVideoPastedWithoutPoster:
      'Não foi possível copiar o pôster de um vídeo da web. Esse vídeo mostra a imagem de pré-visualização do YouTube ou do Vimeo, ou um ícone de reprodução se a imagem não puder ser carregada.',
    // The command's label is passed in, so the sentence shows the name it is given and needs no
    // change here when that label does.
    slidesIntoTheme: (command) =>
      `Não é possível colar slides no tema. Para criar um layout a partir de um slide, volte a ele e escolha “${command}”.`,
    layoutStale: 'A apresentação mudou enquanto o layout era salvo. Tente novamente.',
    // Takes the bare name, since the quotation marks are written here. A name that is already
    // quoted would get them twice.
    layoutSaved: (layout) => `O layout “${layout}” foi salvo.`,
    layoutSavedWithoutAnimation: (layout) => `O layout “${layout}” foi salvo sem a animação do slide.`,
    textEdit: {
      // These sentences end in a full stop. `refused` words the same failures without one, because
      // it goes on to say why.
      failed: (newTextBox) =>
        newTextBox
          ? 'Não foi possível começar a digitar na nova caixa de texto.'
          : 'Não foi possível começar a editar o texto.',
      // Joins an opening to the cause. With `newTextBox` false and `why` "deselected" the result
      // is: Não foi possível começar a editar o texto porque o objeto não está mais selecionado.
      refused: (newTextBox, why) => {
        // Has no full stop, because the two returns below continue it differently: one ends it and
        // adds advice, the other goes on with "porque".
        const start = newTextBox
          ? 'Não foi possível começar a digitar na nova caixa de texto'
          : 'Não foi possível começar a editar o texto';
        // Has to come before the lookup. A chart gets advice on where to edit its data, and would
        // otherwise fall through to the text about an object that is no longer available.
        if (why === 'chart') return `${start}. Altere os dados do gráfico no inspetor.`;
        // Reasons start in lower case and carry no full stop, as they stand in the middle of a
        // sentence. A `why` without an entry takes the text after `??`, so the sentence is
        // complete for a new cause too.
        const reason =
          ownEntry(
            { 'presentation-changed': 'a apresentação mudou', deselected: 'o objeto não está mais selecionado' },
            why,
          ) ?? 'o objeto não está mais disponível';
        return `${start} porque ${reason}.`;
      },
    },
  },
  fields: { names: FIELD_NAMES, info: 'É atualizado com a apresentação.' },
  keptMarkdown: {
    title: 'Markdown mantido como está escrito',
    info: 'O VelMora não é compatível com este Markdown. Ele aparece como está escrito.',
    link: {
      title: 'Link mantido como está escrito',
      info: 'O link e o endereço dele estão em partes diferentes do texto. O slide mostra só o link.',
    },
    comment: { title: 'Comentário em Markdown', info: 'Uma nota no texto que só aparece enquanto você edita.' },
  },
  output: {
    exportingPdf: 'Exportando PDF…',
    exportingPngs: 'Exportando PNG…',
    exportingPowerPoint: 'Exportando PowerPoint…',
    progress: 'Progresso da exportação',
    cancelInfo: 'Interrompe a exportação sem salvar.',
  },
});
