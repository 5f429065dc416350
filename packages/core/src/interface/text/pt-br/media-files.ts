/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import type { Section } from '../english.ts';
import { platformVerbs } from './platform-words.ts';
import { ownEntry } from '../../../base/data/plain-data.ts';
import {
  groupedNumber,
  counted,
  quote,
  list,
  quotedList,
  slideNumberWords,
  letterWords,
  mediaFolderWords,
} from './phrases.ts';
import { capitalize } from '../../../messages/english/words.ts';
import { ownSentence, valueInSentence, detailInSentence } from '../phrases.ts';

/**
 * Builds the Brazilian Portuguese wording for six parts of the interface, from the media library
 * to the velc command. The caller passes the platform's words, which choose the verbs once; every
 * entry below then shares them. Plain strings are composed as soon as the function runs, so text
 * for another platform needs another call. Entries that depend on names, counts or causes are
 * functions, and they lean on the phrase helpers for plurals, lists and quotation marks.
 * Portuguese agreement in gender and number is settled here, entry by entry, which is why many
 * sentences exist in a singular and a plural form.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => {
  // The templates below glue endings onto verbs.deleted, as in "${verbs.deleted}os" and
  // "${verbs.deleted}o", so it has to be a participle stem without its final vowel. verbs.deletes,
  // by contrast, goes in as a complete word.
  const verbs = platformVerbs(words.mac);
  // Two kinds of fragment are glued in without a space: the participle endings, and the "n" before
  // words.thisComputer in playbackUnavailable. That word must therefore start in a way that
  // contracts with "em", as "este" becomes "neste".
  return {
    mediaFiles: {
      // The sentence is a subject followed by the shared tail in "used". Callers need to pass at
      // least one use, because with no slides, no soundtrack and no versions nothing would follow
      // the verb. A caller that doesn't count versions can leave them out, and they then count as
      // 0.
      inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
        // Each use is spread in as an array of one or none, so an absent use leaves no gap in the
        // list. With slides 2, soundtrack true and versions 0, the array holds two phrases, and
        // the one about saved versions is missing.
        const uses = [
          ...(slides > 0 ? [`em ${counted(slides, 'slide', 'slides')}`] : []),
          ...(soundtrack ? ['na trilha sonora'] : []),
          ...(versions > 0 ? [`em ${counted(versions, 'versão salva', 'versões salvas')}`] : []),
        ];
        // The verb agrees with the number of files, not with the number of uses. The full stop is
        // already part of this tail, so the returns below must not add another.
        const used = `${files === 1 ? 'é usado' : 'são usados'} ${list(uses)}.`;
        // A folder takes precedence over a file name: even when files is 1, the sentence counts
        // the files in the folder and leaves "file" unused.
        if (folder !== null) return `${counted(files, 'arquivo', 'arquivos')} em ${folder} ${used}`;
        // Outside a folder, a single file is called by its name and several are given as a count,
        // so "file" matters just when files is 1 and folder is null.
        return files === 1 ? `${file} ${used}` : `${counted(files, 'arquivo', 'arquivos')} ${used}`;
      },
      placeholdersDetail: `“Deixar molduras vazias” transforma cada imagem e vídeo em uma moldura vazia. “Remover dos slides” ${verbs.deletes} essas imagens e esses vídeos. Os arquivos ${verbs.deleted}os vão para ${words.trash} quando a apresentação é fechada. Até lá, “${words.standard.undo}” os traz de volta.`,
      // The count changes the first sentence alone. The sentence about the trash stays plural for
      // one file too, because it states the general rule for deleted files.
      usesRemovedDetail: (count) =>
        `${count === 1 ? 'Ele é removido de todos os lugares em que é usado' : 'Eles são removidos de todos os lugares em que são usados'}. Os arquivos ${verbs.deleted}os vão para ${words.trash} quando a apresentação é fechada. Até lá, “${words.standard.undo}” os traz de volta.`,
      leavePlaceholders: 'Deixar molduras vazias',
      removeFromSlides: 'Remover dos slides',
      delete: words.standard.delete,
      cleanUpKeptByVersions:
        'Não há nada para limpar. As versões salvas usam todos os arquivos que a apresentação não usa.',
      cleanUpUnreadable:
        'O VelMora não pode limpar a mídia enquanto uma versão salva não puder ser lida. O histórico de versões mostra qual.',
      unusedKeptByVersions: `Nada foi ${verbs.deleted}o. Os arquivos que uma versão salva usa são mantidos.`,
      unusedVersionsUnreadable: `Nada foi ${verbs.deleted}o. Uma versão salva não pode ser lida. O histórico de versões mostra qual.`,
      // The amount is inserted as it comes, so rounding and the decimal separator have to be
      // settled by the caller. The same goes for megabytes.
      kilobytes: (amount) => `${amount} KB`,
      megabytes: (amount) => `${amount} MB`,
      // mediaFolderWords supplies the whole phrase for the place, preposition included, so none is
      // written here. The text has no full stop, like several of its neighbours, and a caller that
      // needs one has to add it.
      existsIn: (name, folder) => `O nome “${name}” já está em uso ${mediaFolderWords(folder)}`,
      exists: (name) => `${valueInSentence(name)} já existe`,
      notAFolder: (name) => `${valueInSentence(name)} não é mais uma pasta na pasta de mídia`,
      // "movida" and "dela mesma" are feminine because the thing being moved into itself is a
      // folder, "pasta". The wording would not suit a file.
      intoItself: (name) => `${valueInSentence(name)} não pode ser movida para dentro dela mesma`,
      untitledFolder: 'pasta sem título',
      tooMany: 'São arquivos demais de uma vez. Adicione-os em grupos menores.',
      notMade: (name) => `Não foi possível criar ${valueInSentence(name)}`,
      mediaFolderMissing: 'A pasta de mídia da apresentação não existe ou é um link para outro lugar',
      wouldLeave: (name) => `${valueInSentence(name)} aponta para fora da pasta de mídia da apresentação`,
      gone: (name) => `${valueInSentence(name)} não está mais na pasta de mídia da apresentação`,
      // This is the wording for a file, with the masculine "Feche-o". A folder needs the feminine
      // "Feche-a", hence the separate entry that follows.
      openElsewhere: (name) =>
        `${valueInSentence(name)} está em uso por outro aplicativo. Feche-o ali e tente novamente.`,
      folderOpenElsewhere: (folder) =>
        `A pasta “${folder}” está em uso por outro aplicativo. Feche-a ali e tente novamente.`,
      // The same name is used twice, first as the thing that can't be changed and then as the
      // folder to move out, so it must be the folder's name rather than a title.
      ownPresentation: (name) =>
        `O VelMora não pode alterar “${name}” porque é outra apresentação. Mova a pasta “${name}” para fora da pasta desta apresentação e abra-a.`,
      // The two names play different parts: "folder" is the outer one the user tried to rename or
      // move, and "presentation" is the folder inside it. Swapped arguments would still read well
      // but would tell the user to move the wrong one.
      holdsPresentation: (folder, presentation) =>
        `O VelMora não pode renomear nem mover “${folder}” enquanto a apresentação “${presentation}” estiver dentro dela. Mova a pasta “${presentation}” para fora de “${folder}”.`,
      steps: {
        rename: 'Renomear',
        move: 'Mover',
        delete: words.standard.delete,
        newFolder: 'Nova Pasta',
        copy: 'Copiar',
      },
      // Explains why a step of the undo history can't be taken any more. The meaning of "name"
      // depends on the cause: for "failed" it is a message that stands as its own sentence,
      // otherwise it is the name of a file or folder. "folder" is read just for the fallback about
      // a name in use, and null is passed on to mediaFolderWords.
      stepRetired: (direction, cause, name, folder: string | null = null) => {
        // The sentence is left open here, because it ends in a full stop after a failure and
        // continues with "porque" for the other causes.
        const start = `Este passo não pode mais ser ${direction === 'undo' ? 'desfeito' : 'refeito'}`;
        // The reassurance about earlier steps applies to undo, so redo gets an empty string. The
        // leading space belongs to the tail, which keeps redo messages from ending in a stray
        // blank.
        const tail = direction === 'undo' ? ' Os passos anteriores ainda podem.' : '';
        // This return has to come before the lookup. "failed" isn't in the table, so it would
        // otherwise fall through to the wording about a name in use.
        if (cause === 'failed') return `${ownSentence(name)} ${start}.${tail}`;
        // A cause without an entry in the table gives no value, and the ?? then selects the clause
        // about a taken name. A new cause therefore needs its own entry, or it will be reported as
        // a name clash.
        const why =
          ownEntry(
            {
              changed: `${valueInSentence(name)} mudou fora do VelMora`,
              gone: `${valueInSentence(name)} deixou de existir`,
              'not-empty': `${valueInSentence(name)} deixou de estar vazia`,
            },
            cause,
          ) ?? `o nome “${name}” já está em uso ${mediaFolderWords(folder)}`;
        // The reason is a clause within the sentence, so the texts above start in lower case and
        // carry no full stop. For "undo" and "gone" the result reads "Este passo não pode mais ser
        // desfeito porque … deixou de existir. Os passos anteriores ainda podem."
        return `${start} porque ${why}.${tail}`;
      },
    },
    videoImport: {
      enterUrl: 'Digite um URL do YouTube ou do Vimeo que comece com https://.',
      enterSupportedUrl: 'Digite um URL compatível do YouTube ou do Vimeo.',
      infoUnreadable: 'O VelMora não conseguiu ler o título e a imagem de pré-visualização do vídeo.',
      notAVideo: 'Este URL não leva a um vídeo.',
      notLoaded: 'O VelMora não conseguiu carregar o vídeo. Verifique o URL e a sua conexão com a internet.',
      frameTitle: 'Vídeo da web',
      playbackUnavailable: `O VelMora não consegue reproduzir vídeos da web n${words.thisComputer}. Cada vídeo da web mostrará a imagem de pré-visualização dele, ou um ícone de reprodução se não tiver nenhuma.`,
      // Each list of slide numbers that isn't empty adds one paragraph. An empty list leaves false
      // in the array, which the filter removes before the join with blank lines, so three empty
      // lists give an empty string. The paragraphs follow the order partial, covering, autoplay,
      // which differs from the parameter order, so check the arguments by position.
      limitations: (partial, autoplay, covering) =>
        [
          partial.length > 0 &&
            `${capitalize(slideNumberWords(partial))}, um vídeo da web só é reproduzido enquanto está inteiramente no slide e tem pelo menos 200 × 200 pixels na tela da apresentação. Fora disso, ele mostra a imagem de pré-visualização, ou um ícone de reprodução se não tiver nenhuma.`,
          covering.length > 0 &&
            `${capitalize(slideNumberWords(covering))}, um vídeo da web cobre os objetos na frente dele enquanto é reproduzido.`,
          autoplay.length > 0 &&
            `${capitalize(slideNumberWords(autoplay))}, só o primeiro vídeo do YouTube pode começar por conta própria. Clique em Reproduzir para iniciar os outros.`,
        ]
          .filter(Boolean)
          .join('\n\n'),
    },
    videoFrames: { undecodable: 'Não foi possível ler o vídeo. Converta-o em um MP4 H.264 e tente novamente.' },
    modelImport: {
      textureUnreadable:
        'Não foi possível ler uma textura KTX2 do modelo. Exporte o modelo com texturas PNG, JPEG ou WebP e tente novamente.',
      textureNotTranscoded:
        'Não foi possível converter em PNG uma textura KTX2 do modelo. Exporte o modelo com texturas PNG, JPEG ou WebP e tente novamente.',
      // A file at a web address can't be put right by copying it into the folder, so the advice is
      // to export a GLB. fileMissing gives the opposite advice, because there the file just has to
      // be added.
      pointsAtUrl: (address) =>
        `O glTF usa um arquivo de um URL: “${address}”. Exporte o modelo como GLB e tente novamente.`,
      fileMissing: (file) => `Falta “${file}” na pasta do glTF. Adicione-o ali e tente novamente.`,
      outsideFolder: (path) =>
        `O glTF usa um arquivo fora da pasta dele: “${path}”. Exporte o modelo como GLB e tente novamente.`,
      // One file is named inside the singular sentence, and any other count uses the plural with a
      // quoted list. An empty array would also reach the plural and name nothing, so pass at least
      // one file.
      glbOutside: (files) =>
        files.length === 1
          ? `O GLB usa um arquivo que não está nele: “${files[0]}”. Incorpore-o ao GLB e tente novamente.`
          : `O GLB usa arquivos que não estão nele: ${quotedList(files)}. Incorpore-os ao GLB e tente novamente.`,
      // Extension names stand without quotation marks, so the plural uses list where the entry
      // above uses quotedList. The pronoun changes too, from "ela" to "elas".
      extensionsRequired: (extensions) =>
        extensions.length === 1
          ? `O VelMora não importa a extensão ${extensions[0]} do glTF. Exporte o modelo sem ela e tente novamente.`
          : `O VelMora não importa as extensões ${list(extensions)} do glTF. Exporte o modelo sem elas e tente novamente.`,
      gpuInstances: 'O VelMora não importa instâncias de GPU. Exporte o modelo sem elas e tente novamente.',
      malformed: 'O arquivo do modelo está danificado. Exporte-o novamente e importe-o.',
      tooLarge: 'O modelo é grande demais para ser importado. Exporte-o com menos geometria e tente novamente.',
      jointsBeyondFour:
        'O modelo liga alguns vértices a mais de quatro articulações. Exporte-o com no máximo quatro articulações por vértice e tente novamente.',
      // An empty list is a valid input here and means the formats aren't known, which gives the
      // general sentence. Known types are joined as alternatives, because the sentence is negative
      // and Portuguese then asks for "ou" rather than "e".
      textureTypes: (types) =>
        types.length > 0
          ? `O VelMora não importa texturas ${list(types, 'disjunction')}. Exporte o modelo com texturas PNG, JPEG ou WebP e tente novamente.`
          : 'Algumas texturas do modelo estão em um formato que o VelMora não importa. Exporte o modelo com texturas PNG, JPEG ou WebP e tente novamente.',
    },
    pictureRender: {
      /** Reasons of a refusal. */
      tooDeep: 'Há níveis demais, uns dentro dos outros',
      tooLong: 'Demora demais',
      // The detail comes from elsewhere and lands in the middle of a sentence, so detailInSentence
      // prepares it and the full stop is added here.
      latexRefused: (detail) =>
        `O VelMora não consegue renderizar o LaTeX: ${detailInSentence(detail)}. Corrija o LaTeX e tente novamente.`,
      // letterWords supplies the object of "não tem", whether one letter is missing or several, so
      // the sentence around it needs no plural form.
      lettersMissing: (letters) =>
        `O VelMora não consegue renderizar o LaTeX porque a fonte dele não tem ${letterWords(letters)}. Edite o LaTeX e tente novamente.`,
      // The character is inserted without quotation marks, so the caller decides how to make an
      // invisible one readable.
      invalidCharacter: (character) =>
        `O VelMora não consegue renderizar o LaTeX porque ele contém o caractere inválido ${character}. Corrija o LaTeX e tente novamente.`,
      numbered: 'O VelMora não consegue renderizar um número de equação. Remova o \\tag e tente novamente.',
      drawsNothing:
        'O VelMora não consegue renderizar um LaTeX que não desenha nada. Escreva a fórmula e tente novamente.',
      mermaidRefused: (detail, line) =>
        line > 0
          ? `O VelMora não consegue renderizar o código Mermaid: ${detailInSentence(detail)}. Corrija o código na linha ${groupedNumber(line)} e tente novamente.`
          : `O VelMora não consegue renderizar o código Mermaid: ${detailInSentence(detail)}. Corrija o código e tente novamente.`,
      diagramImage:
        'O VelMora não consegue renderizar um código Mermaid que usa "img". Remova "img" do código e tente novamente.',
      diagramDrawsNothing:
        'O VelMora não consegue renderizar um código Mermaid que não desenha nada. Escreva o diagrama e tente novamente.',
      diagramFontMissing: (font) =>
        `O VelMora não consegue renderizar o diagrama porque o tema não tem a fonte ${quote(font)}. No mestre, escolha outra fonte de corpo e tente novamente.`,
      diagramLettersMissing: (letters) =>
        `O VelMora não consegue renderizar o diagrama porque a fonte de corpo do tema não tem ${letterWords(letters)}. Edite o código Mermaid ou escolha outra fonte de corpo no mestre e tente novamente.`,
      // The reason follows a finished sentence and is inserted unchanged, so it must bring its own
      // capital letter and full stop.
      refusedFor: (name, reason) =>
        `O VelMora não renderizou nenhuma das imagens por causa de ${quote(name)}. ${reason}`,
      preview: {
        // The preview entries reuse the keys and parameters of the full messages above but drop
        // the request to try again. When the meaning of a message changes, both versions have to
        // be updated.
        latexRefused: (detail) => `O VelMora não consegue renderizar o LaTeX: ${detailInSentence(detail)}.`,
        lettersMissing: (letters) =>
          `O VelMora não consegue renderizar o LaTeX porque a fonte dele não tem ${letterWords(letters)}.`,
        invalidCharacter: (character) =>
          `O VelMora não consegue renderizar o LaTeX porque ele contém o caractere inválido ${character}.`,
        numbered: 'O VelMora não consegue renderizar um número de equação. Remova o \\tag.',
        drawsNothing: 'O VelMora não consegue renderizar um LaTeX que não desenha nada.',
        // The same rule for line applies as in the full message. Without a known line this shorter
        // form gives the detail and no advice at all.
        mermaidRefused: (detail, line) =>
          line > 0
            ? `O VelMora não consegue renderizar o código Mermaid: ${detailInSentence(detail)}. Corrija o código na linha ${groupedNumber(line)}.`
            : `O VelMora não consegue renderizar o código Mermaid: ${detailInSentence(detail)}.`,
        diagramImage: 'O VelMora não consegue renderizar um código Mermaid que usa "img". Remova "img" do código.',
        diagramDrawsNothing: 'O VelMora não consegue renderizar um código Mermaid que não desenha nada.',
        diagramFontMissing: (font) =>
          `O VelMora não consegue renderizar o diagrama porque o tema não tem a fonte ${quote(font)}. No mestre, escolha outra fonte de corpo.`,
        // The advice to edit the code or choose another font is left to the full message, and the
        // preview just names the letters that are missing.
        diagramLettersMissing: (letters) =>
          `O VelMora não consegue renderizar o diagrama porque a fonte de corpo do tema não tem ${letterWords(letters)}.`,
      },
    },
    cli: {
      noLauncher: 'Esta versão não inclui o comando velc.',
      launcherMissing: 'Falta o iniciador do velc nesta cópia do código.',
      windowsCheckout:
        'No Windows, só um VelMora instalado pode instalar o comando. Em uma cópia do código, execute “npm run velc”.',
    },
  };
};
