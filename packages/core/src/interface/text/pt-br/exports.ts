/** Exports: what stops them, and what PowerPoint shows differently. */
import type { Section } from '../english.ts';
import { counted, slideNumberWords } from './phrases.ts';
import { capitalize } from '../../../messages/english/words.ts';

/**
 * Builds the Portuguese texts about exporting: the questions and refusals around an export, the
 * failures of a movie, and the notes on how a PowerPoint file differs from the slides. The
 * function takes nothing and keeps no state, so each call gives a fresh object with the same
 * wording. Fixed wording is a plain string, while wording that needs a name, a slide number or a
 * list of slides is a function that the caller fills in. Sentences about several slides share one
 * pattern: slideNumberWords turns the list into words, capitalize makes them fit to open the
 * sentence, and a fixed clause follows.
 */
export const exportsText: Section<'export' | 'movie' | 'pptx'> = () => {
  // Where a question has a second form for publishing, only the question differs: the sentence
  // that lists the slides is shared by both. Such a sentence must therefore name neither exporting
  // nor publishing, or it would be wrong under one of the two questions.
  return {
    export: {
      // The name goes in unaltered, so the curly quotes mark where it begins and ends even when it
      // contains spaces or a full stop. The participle is masculine whatever the name is, because
      // it agrees with the file and not with the words of its name.
      done: (name) => `“${name}” foi exportado.`,
      showInFolder: { label: 'Mostrar na pasta', info: 'Mostra o arquivo exportado na pasta dele.' },
      nothingToExport: 'Não há nenhum slide para exportar. Adicione um slide ou inclua um slide omitido.',
      // A range of one slide needs the singular, so equal ends choose the first form: 5 and 5 give
      // “Não há slide 5.”, while 5 and 9 give “Não há slides de 5 a 9.” The ends are printed in
      // the order they arrive. Nothing here sorts them, so the caller passes the lower number
      // first.
      noSlide: (first, last) => (first === last ? `Não há slide ${first}.` : `Não há slides de ${first} a ${last}.`),
      allSkipped: (first, last) =>
        first === last
          ? `O slide ${first} está omitido. Inclua-o ou exporte outro slide.`
          : `Todos os slides de ${first} a ${last} estão omitidos. Inclua um deles ou exporte outros slides.`,
      // The sentence comes in whole, with its own capital letter and full stop, because nothing is
      // added after it. Slide 3 with “O PowerPoint mostra a linha inteira, sem o trecho.” becomes
      // “Slide 3: O PowerPoint mostra a linha inteira, sem o trecho.”
      onSlide: (slide, sentence) => `Slide ${slide}: ${sentence}`,
      names: {
        pdf: 'A exportação em PDF',
        png: 'A exportação em PNG',
        powerPoint: 'A exportação para o PowerPoint',
        movie: 'A exportação do filme',
      },
      // The name opens the sentence and stands without quotes, so it must be a singular phrase
      // with its article and a capital letter, as the entries of names above are. With the PDF
      // entry the result begins “A exportação em PDF parou enquanto desenhava um slide.” Changing
      // those entries to bare format names would break this sentence.
      rendererStopped: (name) => `${name} parou enquanto desenhava um slide. Tente novamente.`,
      driveFull: 'Não foi possível exportar os slides porque o disco está cheio. Libere espaço.',
      tooLarge: 'O arquivo teria 4 GB ou mais. Use vídeos menores e exporte novamente.',
      notSymbolicLink: 'Escolha um local de exportação que não seja um link simbólico.',
      newFolderName: 'Escolha um novo nome de pasta para os slides exportados.',
      windowClosed: 'A janela da apresentação está fechada. Abra a apresentação e exporte novamente.',
      incomplete: {
        question: 'Exportar sem alguns objetos?',
        publishQuestion: 'Publicar sem alguns objetos?',
        slidesQuestion: 'Exportar sem alguns slides?',
        publishSlidesQuestion: 'Publicar sem alguns slides?',
        // The slide words lead the sentence and are therefore capitalized; the comma then sets
        // them off from the clause. That clause starts with the impersonal “há”, which stays
        // singular for one slide or for many, so the list of slides changes nothing after the
        // comma. Keep that property when rewording, since there is no singular and plural variant
        // here.
        onSlides: (slides) =>
          `${capitalize(slideNumberWords(slides))}, há objetos que não podem ser lidos e ficarão de fora. Selecione o slide para ver por quê.`,
        // For slides of which nothing at all can be shown, where onSlides speaks of single objects
        // that are left out. “Não é possível” is impersonal too, so one wording serves any number
        // of slides.
        undrawable: (slides) =>
          `${capitalize(slideNumberWords(slides))}, não é possível mostrar nada. Selecione o slide para ver por quê.`,
        misreadQuestion: 'Exportar com números mal interpretados?',
        publishMisreadQuestion: 'Publicar com números mal interpretados?',
        // Here the charts stay in the export but carry wrong or absent numbers, so the sentence
        // must not say that something is left out. It covers both cases at once, because the
        // argument is a list of slides and does not tell which of the two applies where.
        misread: (slides) =>
          `${capitalize(slideNumberWords(slides))}, há gráficos que mostram alguns números errados ou não os mostram. Selecione o slide para ver por quê.`,
        valuesQuestion: 'Exportar sem alguns valores?',
        publishValuesQuestion: 'Publicar sem alguns valores?',
        // Concerns values that were read correctly but find no room in the chart, which sets it
        // apart from misread. It ends after the statement and does not send the reader to the
        // slide for a reason, since the reason is already in the sentence.
        values: (slides) => `${capitalize(slideNumberWords(slides))}, há gráficos sem espaço para alguns dos valores.`,
        coveredQuestion: 'Exportar com texto coberto?',
        publishCoveredQuestion: 'Publicar com texto coberto?',
        // Nothing is missing in this case: a table has grown over other text. The sentence names
        // the cause, too many rows, so that the reader knows what to shorten.
        covered: (slides) =>
          `${capitalize(slideNumberWords(slides))}, há tabelas com linhas demais, que cobrem outro texto.`,
        confirm: 'Exportar',
      },
      clipped: {
        question: 'Exportar com texto parcialmente oculto?',
        uncheckedQuestion: 'Exportar sem verificar o texto?',
        unchecked: 'O VelMora não conseguiu verificar se algum texto está parcialmente oculto.',
        // Hands the text back as it came, with no words put around it. Whatever is passed must
        // already be a finished sentence in Portuguese, such as the one onSlides below produces.
        detail: (text) => text,
        // One sentence stands for three causes: the edge of the slide, the edge of a table cell,
        // and a word or number of a table that breaks in two. The argument is a single list, so
        // the text joins the causes with “ou” and does not claim which slide has which.
        onSlides: (slides) =>
          `${capitalize(slideNumberWords(slides))}, a borda do slide ou de uma célula de tabela oculta parte do texto, ou uma palavra ou um número de uma tabela se parte em dois.`,
        confirm: 'Exportar',
      },
      accessibility: {
        question: 'Exportar com problemas de acessibilidade?',
        // Lists the kinds of object that count here, so a kind that starts or stops needing
        // alternative text has to be added to or taken from this wording by hand. It ends with a
        // full stop because detail below may set another sentence right after it.
        noDescription: (slides) =>
          `${capitalize(slideNumberWords(slides))}, há imagens, vídeos, ícones, gráficos ou modelos 3D sem texto alternativo.`,
        // Like noDescription it is a complete sentence of its own, naming its slides again, so the
        // two can be shown alone or one after the other in either order.
        hardToRead: (slides) => `${capitalize(slideNumberWords(slides))}, há texto difícil de ler sobre o fundo.`,
        // Puts one space between the sentences and adds no punctuation, which is why each of them
        // must bring its own full stop. Two sentences become one running paragraph, a single one
        // comes back unchanged, and an empty list gives an empty text.
        detail: (sentences) => sentences.join(' '),
        confirm: 'Exportar',
        review: 'Verificar acessibilidade',
      },
    },
    movie: {
      busy: 'O VelMora já está exportando um filme nesta janela. Tente novamente quando essa exportação terminar.',
      encoderMissing: 'Falta o codificador de filmes do VelMora. Reinstale o VelMora.',
      encodingFailed: 'O VelMora não conseguiu concluir o filme. Tente novamente.',
      sizeUnsupported: 'Não é possível fazer um filme com este tamanho de slide. Escolha outro tamanho de slide.',
      // The limit comes from the caller in seconds and is told in hours and minutes, so the
      // wording follows if the limit changes. The value is expected to be finite and not negative;
      // the arithmetic below does not check it.
      tooLong: (seconds) => {
        // Rounds down so that the text never promises more than the limit. 7199 seconds give 119
        // minutes, told as 1 hour and 59 minutes; rounding to the nearest minute would say 2
        // hours, a length that is already too long.
        const minutes = Math.floor(seconds / 60);
        // Splits the whole minutes: 150 give Math.floor(150 / 60) = 2 hours and 150 % 60 = 30
        // minutes. Each number is passed with its own singular and plural, since one part can be 1
        // while the other is not. Neither part is dropped at zero, so a limit of 3600 seconds
        // still names 0 minutes after the 1 hour. There is no unit above hours: 90000 seconds
        // count as 25 hours.
        const longest = `${counted(Math.floor(minutes / 60), 'hora', 'horas')} e ${counted(minutes % 60, 'minuto', 'minutos')}`;
        // The duration stands in the middle of the sentence, after “mais de”, so its parts are in
        // lower case and carry no full stop.
        return `Um filme não pode durar mais de ${longest}. Encurte os atrasos ou exporte menos slides.`;
      },
      // Names the file, in quotes, because it is the file that has to be replaced. The failure is
      // in finding out how long it lasts, which is a different complaint from soundUndecodable,
      // where the audio itself cannot be read.
      durationUnreadable: (name) =>
        `O VelMora não consegue ler a duração de “${name}”. Substitua o arquivo e tente novamente.`,
      // Ends by asking for a new export, whereas durationUnreadable asks more generally to try
      // again. The two look alike, so take care not to merge them when changing one.
      soundUndecodable: (name) =>
        `O VelMora não consegue ler o áudio de “${name}” para o filme. Substitua o arquivo e exporte novamente.`,
      // Takes a slide number and not a file name, unlike the two texts above: the reader is sent
      // to the slide to find the video. The argument must be the number that the reader sees
      // beside the slide.
      videoUndecodable: (slide) =>
        `O VelMora não consegue ler um vídeo no slide ${slide} para o filme. Substitua o vídeo e exporte novamente.`,
      // Has the same shape as videoUndecodable but says GIF in both sentences, so the advice names
      // the object that the reader really has on the slide.
      gifUndecodable: (slide) =>
        `O VelMora não consegue ler um GIF animado no slide ${slide} para o filme. Substitua o GIF e exporte novamente.`,
      recordingUndecodable:
        'O VelMora não consegue ler um arquivo de áudio desta apresentação para o filme. Substitua o arquivo e exporte novamente.',
      soundFailed: 'O VelMora não conseguiu adicionar o áudio ao filme. Tente novamente.',
    },
    pptx: {
      textPath: 'O PowerPoint mostra o texto reto na caixa dele, sem o caminho.',
      pathTrim: 'O PowerPoint mostra o caminho inteiro, sem o trecho.',
      chartShapes: 'O PowerPoint mostra o gráfico como formas. Os números dele não podem ser alterados lá.',
      tableRotation: 'O PowerPoint não pode girar uma tabela. A tabela é exportada sem rotação.',
      tableTextEffects: 'O PowerPoint mostra o texto da tabela sem a sombra.',
      steps: 'O PowerPoint não consegue reproduzir esta animação. O objeto aparece como fica depois do último passo.',
      nearest: {
        blur: 'O PowerPoint reproduz “Entrar em foco” e “Sair de foco” como esmaecimentos.',
        draw: 'O PowerPoint reproduz “Desenhar” como uma varredura.',
        grow: 'O PowerPoint reproduz “Crescer” como uma varredura.',
        bounce: 'O PowerPoint reproduz “Quicar” como um caminho de movimento para cima e de volta.',
        pulse: 'O PowerPoint reproduz “Pulsar” como o efeito Aumentar/Diminuir dele.',
        look: 'O PowerPoint reproduz algumas entradas e saídas por parágrafo, palavra ou caractere sem a rotação, o desfoque, a escala ou a varredura.',
        wipe: 'O PowerPoint reproduz “Varredura” como a varredura horizontal ou vertical mais próxima, com borda nítida.',
        simpler: 'O PowerPoint reproduz esta animação de forma mais simples.',
      },
      transitions: 'O arquivo do PowerPoint não tem transições de slide.',
      repeatCut: 'O PowerPoint reproduz alguns vídeos e áudios menos vezes que o slide, ou nenhuma vez.',
      backgroundGrayscale: 'O PowerPoint mostra a imagem de fundo com todas as cores.',
      backgroundShadowSpread: 'O PowerPoint mostra a imagem de fundo com uma sombra mais suave.',
      backgroundUnavailable: 'A imagem de fundo indisponível não está no arquivo.',
      effectPicture:
        'O PowerPoint não consegue mostrar a máscara, a varredura ou o desfoque do objeto. O objeto é exportado como imagem.',
      groupMask: 'O PowerPoint não tem máscaras que recortem outros objetos. O objeto é exportado inteiro.',
      objectBlur: 'O PowerPoint não tem desfoque de objetos. O objeto é exportado nítido.',
      groupOpacity:
        'O PowerPoint aplica a opacidade de um grupo a cada objeto separadamente. Onde se sobrepõem, eles aparecem uns através dos outros.',
      fadedWords:
        'O PowerPoint aplica a opacidade separadamente ao preenchimento e às palavras. O preenchimento aparece através das letras.',
      groupBlur: 'O PowerPoint não tem desfoque de grupos. O grupo é exportado nítido.',
      groupTilt: 'O PowerPoint não tem inclinação de grupos. O grupo é exportado plano.',
      stretchedText: 'O PowerPoint não tem texto esticado. O objeto é exportado como imagem.',
      largeType: 'O PowerPoint não tem um tamanho de fonte tão grande. O objeto é exportado como imagem.',
      textInFlight:
        'Uma entrada ou saída deixa as palavras no meio do caminho. O objeto é exportado como imagem ou não é exportado quando nada dele aparece.',
      objects3d: 'O PowerPoint mostra os objetos 3D como uma imagem e reproduz a animação deles como vídeos.',
      movieBehind3d:
        'O PowerPoint mostra o vídeo como imagem estática quando os objetos 3D na frente dele começam a se mover.',
      wipe: 'O PowerPoint não tem máscara de varredura. O objeto parcialmente revelado é exportado inteiro.',
      blend: 'O PowerPoint não tem modos de fusão. O objeto é exportado como imagem com o que está atrás dele.',
      blendCovers: 'O PowerPoint não tem modos de fusão. O objeto cobre o que está atrás dele.',
      svgPreview: 'O arquivo tem o SVG e uma pré-visualização PNG de resolução menor.',
      // The format is set in as it is given, between “O formato” and the verb, so it must be a
      // bare name: “BMP” gives “O formato BMP é convertido em PNG com resolução total.” An article
      // or a full stop in the argument would spoil the sentence.
      bitmapConverted: (format) => `O formato ${format} é convertido em PNG com resolução total.`,
      lineTrim: 'O PowerPoint mostra a linha inteira, sem o trecho.',
      audioUnavailable: 'O áudio indisponível não está no arquivo.',
      modelUnavailable: 'O modelo 3D indisponível não está no arquivo.',
      audioFormat:
        'O PowerPoint não consegue reproduzir este formato de áudio em alguns computadores. Use áudio AAC em um arquivo M4A.',
      webVideo: 'O vídeo da web é exportado como um link para o vídeo.',
      videoFormat:
        'O PowerPoint não consegue reproduzir este formato de vídeo em alguns computadores. Use um MP4 H.264.',
      videoPoster: 'O PowerPoint mostra um botão de reprodução até que o vídeo seja reproduzido.',
      videoShadow: 'O PowerPoint mostra o vídeo sem a sombra.',
      shadowSpread: 'O PowerPoint mostra o objeto com uma sombra mais suave.',
      videoFade: 'O PowerPoint reproduz o vídeo sem o aumento e a diminuição graduais do áudio.',
      // Chooses between two whole sentences because the noun occurs twice in each. Any kind other
      // than 'audio' gets the video wording. The text states which volume remains: a sound set to
      // 30% before the first step, then to 80% at one step and 50% at another, is played at 80%
      // throughout.
      volume: (kind) =>
        kind === 'audio'
          ? 'O PowerPoint reproduz o áudio sem as mudanças de volume dos passos. Ele usa o volume mais alto definido para o áudio antes do primeiro passo ou em qualquer passo.'
          : 'O PowerPoint reproduz o vídeo sem as mudanças de volume dos passos. Ele usa o volume mais alto definido para o vídeo antes do primeiro passo ou em qualquer passo.',
      // The sentences are written out in full because the gender runs through them: “A imagem … é
      // exportada” against “O vídeo … é exportado”. Putting only the noun into a shared sentence
      // would leave the article and the participle wrong for one of the two. Any kind other than
      // 'image' is worded as a video.
      unavailableMedia: (kind) =>
        kind === 'image'
          ? 'A imagem indisponível é exportada como uma moldura vazia.'
          : 'O vídeo indisponível é exportado como uma moldura vazia.',
      unavailableVideoPoster: 'O vídeo indisponível é exportado como o pôster dele.',
      partialGrayscale: 'O PowerPoint mostra o objeto com todas as cores.',
      imageAdjustments:
        'O PowerPoint mostra a imagem sem as mudanças de exposição, contraste, saturação e temperatura.',
      recoloredSvg: 'O PowerPoint mostra o desenho SVG como uma imagem na cor dele. Ele deixa de ser vetorial.',
      inkedDiagram:
        'O PowerPoint mostra o diagrama como uma imagem nas cores do tema e nas que o código dele define. Ele deixa de ser vetorial.',
      horizontalRule: 'O PowerPoint mostra uma linha horizontal no texto como uma linha de caracteres.',
      blockQuote: 'O PowerPoint mostra o bloco de citação sem a linha e o recuo.',
      notes: 'O PowerPoint mostra as notas da apresentação como texto simples.',
      notesIncluded: 'O arquivo contém as notas da apresentação. Quem o abrir poderá lê-las.',
      unshownObjects: 'O arquivo contém os objetos ocultos ou que ficam ao lado do slide. Quem o abrir poderá vê-los.',
      wholeImage: 'O arquivo contém a imagem inteira, inclusive o que o corte esconde. Quem o abrir poderá vê-lo.',
    },
  };
};
