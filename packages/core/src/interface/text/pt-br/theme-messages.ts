/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import type { Section } from '../english.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { ownEntry } from '../../../base/data/plain-data.ts';
import {
  quote,
  list,
  quotedList,
  labelInSentence,
  otherFiles,
  valueWithUnit,
  sizeWords,
  masterAndLayoutWords,
} from './phrases.ts';
import { valueInSentence } from '../phrases.ts';

/**
 * Builds the messages for theme and layout changes and for the theme hub's answers, as two
 * sections of one object. Nothing here decides whether an operation failed: the caller picks the
 * entry and passes the facts, and the function entries choose grammar and wording from them.
 * Platform words are read from the closure, so the result belongs to the words it was built with,
 * and another platform's wording needs another call.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => {
  const { menuCase } = portugueseCasing(words.mac);
  // Supplies the platform's word for deleting in two shapes, an infinitive (toDelete) and a
  // participle without its gender ending (deleted).
  const verbs = platformVerbs(words.mac);

  return {
    themeMessages: {
      saveAsLayoutOneSlide:
        '“Salvar slide como layout…” funciona com um slide de cada vez. Selecione um só slide ou limpe a seleção para usar o slide atual.',
      noActiveSlide: 'Selecione um slide para salvar como layout.',
      layoutNotInTheme:
        'O layout não está no tema da apresentação. Escolha um dos layouts do tema ou mude primeiro o tema da apresentação.',
      // Fits two independent choices into one sentence: what could not be done, from kind, and
      // where, from place. Each choice is a phrase that must read correctly between “não pode” and
      // the full stop.
      replacementRefused: (place, kind) => {
        // Looks kind up in a small table of infinitive phrases. A kind with no entry gives the
        // ungrouping phrase through ??, so a new kind that means something else needs its own
        // entry here, or its message will speak of ungrouping.
        const action =
          ownEntry(
            {
              chart: 'converter este gráfico em objetos sem perder as alterações feitas nele',
              shapes: 'combinar estas formas sem perder as alterações feitas nelas',
            },
            kind,
          ) ?? 'desagrupar a seleção sem perder as alterações feitas nela';
        // Tests whether the key exists, not its value, so TypeScript narrows place to the slide or
        // the layout shape. A slide is named by number and a layout by its quoted name.
        const where = 'slide' in place ? `no slide ${place.slide}` : `no layout “${place.layout}”`;
        // With kind “chart” and slide 4, the middle reads “converter este gráfico em objetos sem
        // perder as alterações feitas nele no slide 4”.
        return `O VelMora não pode ${action} ${where}. Remova essas alterações e tente novamente.`;
      },
      duplicateUnreadable: (file) => `Não foi possível ler o arquivo de layout “${file}”. Corrija-o e tente novamente.`,
      created: (theme) => `O tema “${theme}” foi criado.`,
      renameConflict: 'O tema mudou enquanto era renomeado. Tente novamente.',
      renamed: (theme) => `O tema foi renomeado para “${theme}”.`,
      sizeConflict: 'O tema mudou enquanto o tamanho era escolhido. Escolha o tamanho novamente.',
      sizesLimited:
        'Alguns tamanhos do tema chegaram ao limite. Eles continuarão menores quando os slides voltarem ao tamanho anterior.',
      presentationSizeConflict: 'A apresentação mudou enquanto o tamanho era escolhido. Escolha o tamanho novamente.',
      // The “o” after the verb completes the participle to agree with “tema”. The platform word
      // must therefore stop before its gender vowel; a full participle there would end in a
      // doubled vowel.
      inUse: (theme) => `O tema “${theme}” não pode ser ${verbs.deleted}o. A apresentação o usa.`,
      // Adds the saved versions that use the theme to the refusal, so the reader knows where to
      // look. The text presumes at least one version, since an empty array would reach the branch
      // that lists names and leave a gap.
      inVersion: (theme, versions) => {
        // Up to three versions are named, and from four on a count replaces the names to keep the
        // message short. Three entries give “As versões … o usam”, while four give “4 versões
        // salvas o usam.” A single version needs its own branch for the singular article and verb.
        const uses =
          versions.length > 3
            ? `${versions.length} versões salvas o usam.`
            : versions.length === 1
              ? `A versão ${versions[0]} o usa.`
              : `As versões ${list(versions)} o usam.`;
        return `O tema “${theme}” não pode ser ${verbs.deleted}o. ${uses}`;
      },
      versionsUnreadable: `O VelMora não pode ${verbs.toDelete} um tema enquanto uma versão salva não puder ser lida. O histórico de versões mostra qual.`,
      deleted: (theme) => `O tema “${theme}” foi ${verbs.deleted}o.`,
      exportInside: 'Exporte um tema para fora da pasta da apresentação.',
      // quotedList serves both branches, even for one font; the branch exists for the agreement
      // around it: “está incorporada” and “uma cópia” against “estão incorporadas” and “cópias”.
      // The feminine endings refer to “fonte”.
      embeddedFonts: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} está incorporada a este tema. Todos a quem você enviasse o tema receberiam uma cópia da fonte. No mestre, escolha uma fonte que o VelMora inclui e exporte.`
          : `${quotedList(fonts)} estão incorporadas a este tema. Todos a quem você enviasse o tema receberiam cópias dessas fontes. No mestre, escolha fontes que o VelMora inclui e exporte.`,
      // file is the one missing file that gets named, and others counts the rest without it, so
      // others = 2 means three files are missing. With others at 0 the advice says precisely where
      // the file is used, from inMaster and layouts. With more files those two arguments are
      // ignored, because they could not describe each file, and a general “no mestre e nos
      // layouts” stands in.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `O VelMora não pode exportar o tema porque falta “${file}” na pasta do tema. Coloque o arquivo de volta ou deixe de usá-lo ${masterAndLayoutWords(inMaster, layouts)} e exporte.`
          : `O VelMora não pode exportar o tema porque faltam “${file}” e ${otherFiles(others)} na pasta do tema. Coloque os arquivos de volta ou deixe de usá-los no mestre e nos layouts e exporte.`,
      extension: 'Os pacotes de tema devem usar a extensão .vlqtheme.',
      notTheme: 'Este arquivo não pode ser lido como um pacote de tema.',
      themeFolder: `O VelMora não pode importar este arquivo porque ele contém uma pasta de tema de uma apresentação. Nessa apresentação, escolha “Mudar tema…”, ${words.secondaryClick} no tema e escolha “Exportar tema…” para salvar um pacote de tema.`,
      exported: (theme) => `O tema “${theme}” foi exportado.`,
      oneFolder: 'Um pacote de tema deve conter exatamente uma pasta de tema.',
      installed: (theme) => `O tema “${theme}” foi importado.`,
      sameDestination: 'Escolha outro tema.',
      // The second argument is the theme that receives the layout, not the one it came from; the
      // same holds for duplicated below.
      moved: (layout, theme) => `“${layout}” foi movido para o tema “${theme}”.`,
      duplicated: (layout, theme) => `“${layout}” foi duplicado para o tema “${theme}”.`,
      // Any direction other than “undo” gets the redo wording. The undo message adds that earlier
      // steps can still be undone, a statement the redo message does not make.
      stepRetired: (direction, theme) =>
        direction === 'undo'
          ? `Este passo em “${theme}” não pode mais ser desfeito. Os passos anteriores ainda podem.`
          : `Este passo em “${theme}” não pode mais ser refeito.`,
      // valueInSentence comes from the phrases shared between languages, not from this folder's
      // own. The path stands last, after a colon, so a long one does not split the sentence.
      symbolicLink: (path) => `Os pacotes de tema não podem conter links simbólicos: ${valueInSentence(path)}`,
      notFileOrFolder: (path) => `Os pacotes de tema só podem conter arquivos e pastas: ${valueInSentence(path)}`,
      install: {
        title: 'Importar tema',
        question: (theme, presentation) => `Importar “${theme}” para “${presentation}”?`,
        detail: (size) => `Os slides do tema têm ${sizeWords(size)}.`,
        install: 'Importar',
        needsPresentation: 'Abra uma apresentação antes de importar um tema.',
        notInstalled: (theme) => `O VelMora não importou “${theme}”.`,
      },
      computerFont: {
        // The bare “n” joins the next word to form a contraction, as “em” and “este” become
        // “neste”. thisComputer must therefore begin with the vowel of its determiner, and a space
        // between the two would break the word.
        gone: (font) => `${quote(font)} não está n${words.thisComputer}. Escolha outra fonte.`,
        // Both numbers must already be in megabytes, since the unit is attached here without any
        // conversion.
        faceTooLarge: (font, size, limit) =>
          `O VelMora não pode copiar ${quote(font)} para o tema porque ela tem ${valueWithUnit(size, 'MB')}. Cada arquivo de fonte de um tema pode ter no máximo ${valueWithUnit(limit, 'MB')}. Escolha outra fonte.`,
      },
      promotion: {
        slideGone: 'O slide não existe mais.',
        noLayout: 'O slide não tem um layout que possa ser editado.',
        objectGone: 'O objeto não existe mais.',
        // The kind stands in parentheses after “objeto”, so “este” and later “Mantenha-o” agree
        // with “objeto” whatever the gender of the kind's own name. The next messages that name a
        // kind rely on the same pattern.
        kindStaysOnSlide: (kind) =>
          `Grupos e objetos em um grupo não podem ser adicionados a um layout. Mantenha este objeto (${labelInSentence(kind)}) no slide.`,
        layoutKinds: (kind) =>
          `Este objeto (${labelInSentence(kind)}) não pode ser adicionado a um layout. Mantenha-o no slide.`,
        onlyOwnObjects: 'Só um objeto do próprio slide pode ser adicionado ao layout dele.',
        // choice is the label of the option to pick and is quoted unchanged, so the caller should
        // pass it exactly as the interface shows it.
        artworkOnly: (choice) =>
          `Este objeto só pode ser adicionado a um layout como arte. Escolha “${choice}” para ele.`,
        placeholderOnly: (kind, choice) =>
          `Este objeto (${labelInSentence(kind)}) só pode ser adicionado a um layout como marcador de posição. Escolha “${choice}” para ele.`,
        sourceExtensions:
          'O VelMora não pode adicionar este objeto a um layout porque esta versão não consegue ler algumas opções dele. Mantenha-o no slide.',
        chooseMedia: 'Escolha uma imagem ou um vídeo antes de adicioná-lo ao layout.',
      },
    },
    hubThemes: {
      noCategory: (theme) =>
        `“${theme}” não tem uma categoria. Os temas são listados por categoria, por isso o mestre dele precisa de uma.`,
      font: (theme, font) =>
        `“${theme}” usa ${quote(font)}. Os temas do hub de temas só podem usar as fontes que o VelMora inclui.`,
      noExample: (theme) => `“${theme}” não tem uma apresentação de exemplo.`,
      previews: (theme) => `As imagens de pré-visualização de “${theme}” não correspondem aos slides de exemplo dele.`,
      unknown: 'Este tema não está mais no hub de temas.',
      unavailable: 'Não foi possível acessar o hub de temas. Tente novamente mais tarde.',
      download: 'O tema não foi baixado por completo. Tente novamente.',
      broken: 'O VelMora não conseguiu adicionar este tema porque não é possível criar uma apresentação com ele.',
      publish: {
        nameMissing: 'Dê um nome ao tema.',
        noTheme: 'Esta apresentação não tem um tema para publicar.',
        themeChanged: `Nada foi publicado porque a apresentação agora usa outro tema. Clique em “Cancelar” e escolha “${words.standard.file} › ${menuCase('Publicar Tema…')}” novamente.`,
        noSlides: 'Adicione um slide para mostrar o tema e publique-o.',
        unrenderable: 'Alguns slides não podem ser desenhados como estão. Corrija-os e publique o tema.',
        starter: (theme) => `Este é “${theme}” como vem com o VelMora. Edite o tema e publique-o.`,
        // The file opens the sentence, without an article or noun before it; “publicado” and
        // “Substitua-o” take the masculine of “arquivo”.
        mediaType: (file) =>
          `${valueInSentence(file)} não pode ser publicado com o tema. Substitua-o por uma imagem JPEG ou PNG.`,
        // Follows the same rule as filesMissing for exports: others excludes the named file, and
        // the exact place of use is given just when a single file is missing. The closing words
        // differ, asking the user to publish instead of export, so a change to one wording usually
        // concerns both.
        filesMissing: (file, others, inMaster, layouts) =>
          others === 0
            ? `Falta “${file}” na pasta do tema. Coloque o arquivo de volta ou deixe de usá-lo ${masterAndLayoutWords(inMaster, layouts)} e publique o tema.`
            : `Faltam “${file}” e ${otherFiles(others)} na pasta do tema. Coloque os arquivos de volta ou deixe de usá-los no mestre e nos layouts e publique o tema.`,
        signedOut: 'Entre na conta para publicar um tema.',
        alreadyPublished: 'Você já publicou este tema. Publique-o como uma atualização.',
        invalid: 'O hub de temas não pode aceitar este tema como ele está.',
        invalidListing: 'A descrição ou as etiquetas não podem ser publicadas como estão.',
        duplicate: 'Outra pessoa já publicou este tema no hub de temas.',
        olderRelease: 'Esta é uma versão anterior do seu tema. Publique o tema como ele está agora.',
        rateLimited: 'Você já publicou o máximo que o hub de temas permite hoje. Tente novamente amanhã.',
        notYours: 'Este tema pertence a outra pessoa.',
        removed: 'Este tema foi removido do hub de temas.',
        paused: 'As publicações no hub de temas estão pausadas. Nada foi publicado. Tente novamente mais tarde.',
        unanswered:
          'O hub de temas não respondeu. Publique novamente para concluir. O tema não será publicado duas vezes.',
      },
    },
  };
};
