/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import { platformVerbs } from './platform-words.ts';
import { counted, quotedList, sizeWords, letterWords, slideNumberWords } from './phrases.ts';

/**
 * Builds the section for one platform. The inner functions run later, when a message is shown, but
 * keep using the words and verbs chosen here, so another platform needs another call.
 */
export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => {
  // “deleted” comes without its ending, and the sentences below add “o” for a masculine singular:
  // “apagado” on macOS, “excluído” elsewhere. A feminine or plural noun put into one of them needs
  // another ending.
  const verbs = platformVerbs(words.mac);
  const FIT_AND_FILL =
    'Ajustar mantém tudo dentro do slide e pode deixar espaço vazio nas bordas. Preencher cobre o slide inteiro e pode deixar partes de objetos fora dele.';
  return {
    presentationRuntime: {
      noLongerOpen: 'A apresentação não está mais aberta nesta janela',
      // The names in quotation marks must match the labels of the buttons the reader is sent to,
      // so a renamed button has to be renamed here too.
      versionReadOnly: (version) =>
        `A versão ${version} é somente leitura. Escolha “Restaurar” para substituir a apresentação por ela ou “Concluído” para voltar.`,
      versionUnreadable: (version) =>
        `O VelMora não conseguiu restaurar a versão. A versão ${version} não pode ser lida.`,
      // Says that the text is kept in a version, unlike wordsLost, where the slide or the text
      // itself is gone.
      wordsKept: (version) =>
        `Outro programa alterou o que você escreveu. A versão ${version} tem o texto como estava.`,
      wordsLost: {
        slide: `O slide em que você estava escrevendo foi ${verbs.deleted}o.`,
        text: `O texto em que você estava escrevendo foi ${verbs.deleted}o.`,
        // Follows either of the two sentences above, so it names neither the slide nor the text.
        kept: (version) => `A versão ${version} tem o que você escreveu.`,
        bringsBack: `Recuperar o que foi ${verbs.deleted}o`,
      },
      // The present tense matters: the version goes on receiving what is written until the
      // connection is back.
      wordsApart: (version) =>
        `A conexão com as outras pessoas caiu. Até ela voltar, a versão ${version} tem o que você escreve.`,
      wordsChangedByOthers: (version) =>
        `Outras pessoas alteraram o que você escreveu. A versão ${version} tem o texto como estava.`,
      // Unlike wordsKept, nobody else changed the text here. It could not be saved, and the
      // version is where it can be found.
      wordsFound: (version) =>
        `Não foi possível salvar o que você escreveu por último. A versão ${version} tem esse texto.`,
      activeEditRefused: `Não foi possível concluir a sua edição atual. Corrija-a ou pressione ${words.keyCaps.escape} e tente novamente.`,
      slideArriving:
        'Um arquivo de um slide que outras pessoas adicionaram ainda está a caminho. O slide aparece quando o arquivo chegar. Todo o resto é salvo.',
      // slideNumberWords brings its own preposition, as in “nos slides 1, 2”, so the sentence only
      // sets commas around it. Writing “em” or “nos” here would double it.
      wordsClash: (slides) =>
        `Agora, ${slideNumberWords(slides)}, há texto que cobre outro texto, é cortado por uma linha ou ultrapassa a borda.`,
      filesArriving:
        'Ainda estão sendo adicionados arquivos à apresentação. Espere até que todos estejam lá e tente novamente.',
      windowUnresponsive: 'A janela da apresentação parou de responder',
      changed: 'Não foi possível fazer a alteração porque a apresentação mudou antes. Tente novamente.',
      // The letters decide which cause is named. With at least one, the font lacks them and
      // another font helps. With none, or when the argument is left out, building the 3D model
      // failed and a restart is suggested.
      textModelFlat: (text, letters: readonly string[] = []) =>
        letters.length > 0
          ? `O VelMora mostra “${text}” plano porque a fonte não tem ${letterWords(letters)}. Escolha outra fonte ou edite as palavras.`
          : `O VelMora mostra “${text}” plano porque não conseguiu construir o modelo 3D. Reinicie o VelMora para tentar novamente.`,
      present: {
        noVisibleSlides: 'Não há nenhum slide para apresentar. Adicione um slide ou inclua um slide omitido.',
        webVideosDiffer: 'Alguns vídeos da web serão reproduzidos de outro jeito',
        present: 'Apresentar',
        cannotOpenLink: 'Não é possível abrir o link',
        // The slide is inserted straight after “do slide”, so it has to be the bare number,
        // without an article or the word “slide”.
        renderFailed: (slide) =>
          `O VelMora não conseguiu renderizar os objetos 3D do slide ${slide}. Omita o slide e apresente novamente.`,
        // The presentation's name comes first, so windows of different presentations can be told
        // apart by the start of their titles.
        presenterWindow: (presentation) => `${presentation} – Tela do apresentador`,
      },
      rescale: {
        // The size goes through sizeWords here and in the details below, so the question and its
        // explanation write a size the same way.
        sizeQuestion: (size) => `Mudar o tamanho do slide para ${sizeWords(size)}?`,
        themeQuestion: (theme) => `Mudar o tema para “${theme}”?`,
        // The size here is the one the slides are laid out for now, not the new one that
        // sizeQuestion asks about. Swapping them would turn the explanation round.
        sizeDetail: (size) => `Os slides estão dispostos para ${sizeWords(size)}. ${FIT_AND_FILL}`,
        // The theme's size comes first and the presentation's second. Both arguments have the same
        // form, so a swap would still read well but state the opposite.
        themeDetail: (themeSize, presentationSize) =>
          `Os slides do tema têm ${sizeWords(themeSize)}. Esta apresentação está disposta para ${sizeWords(presentationSize)}. ${FIT_AND_FILL}`,
        fit: 'Ajustar',
        fill: 'Preencher',
      },
      notCopied: 'A área de transferência não recebeu o que você copiou. Clique no slide e tente novamente.',
      slidePaste: {
        // The list is joined as alternatives, which is why “o layout” can stay singular when
        // several names follow “não tem”.
        question: (layouts) => `Esta apresentação não tem o layout ${quotedList(layouts, 'disjunction')}.`,
        detail: 'Se você usar os layouts desta apresentação, cada slide receberá o mais próximo.',
        useOwn: 'Usar os layouts desta apresentação',
        // The count is the number of layouts to bring, not of slides pasted. Only exactly 1 gives
        // the singular.
        bring: (count) => (count === 1 ? 'Trazer o layout' : 'Trazer os layouts'),
        unreadable: 'Não foi possível ler os slides da área de transferência. Copie-os novamente.',
        notChosen: 'A apresentação de onde os slides foram copiados não está aberta. Abra-a e tente novamente.',
        layoutUnreadable: (layout) =>
          `Não foi possível ler o layout “${layout}”. Mude o layout dos slides que o usam e tente novamente.`,
      },
      theme: {
        noEditableTheme: 'A apresentação não tem um tema que possa ser editado.',
        // The count is the number of slides that use the one layout. With 1 and “delete” on macOS
        // the end reads “Dê outro layout a esse slide antes de apagar este.”
        layoutInUse: (count, action) => {
          const others = count === 1 ? 'a esse slide' : 'a esses slides';
          // An action other than “delete” reads as moving, so a third kind of action would need
          // its own verb here.
          const doing = action === 'delete' ? verbs.toDelete : 'mover';
          return `Este layout é usado em ${counted(count, 'slide', 'slides')}. Dê outro layout ${others} antes de ${doing} este.`;
        },
        // Here too the count is of slides. The layouts are always plural in this sentence, even
        // when a single slide uses them, so one layout belongs to layoutInUse.
        layoutsInUse: (count) =>
          `Estes layouts são usados em ${counted(count, 'slide', 'slides')}. Dê outro layout ${count === 1 ? 'a esse slide' : 'a esses slides'} antes de ${verbs.toDelete} os layouts.`,
        selectedGone: 'O VelMora não consegue encontrar o tema escolhido. Escolha outro tema.',
        workspaceChanged: 'O tema mudou enquanto você o escolhia. Tente novamente.',
        // The number of layouts changes three words together: “o layout” or “os layouts”, and the
        // pronoun “o” or “os” at the end. An empty list would take the plural and name nothing, so
        // at least one name is expected.
        missingLayouts: (theme, layouts) =>
          layouts.length === 1
            ? `Os slides usam o layout ${quotedList(layouts)}. O tema “${theme}” não o tem.`
            : `Os slides usam os layouts ${quotedList(layouts)}. O tema “${theme}” não os tem.`,
        unresolved: 'Não foi possível desenhar o tema.',
      },
      history: {
        restoreVersion: 'Restaurar Versão',
        othersAdded: 'Este passo não pode mais ser desfeito porque alguém acrescentou algo ao que você fez.',
      },
    },
  };
};
