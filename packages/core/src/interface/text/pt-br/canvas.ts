/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { list, more, counted } from './phrases.ts';

/**
 * Takes the shared `words` (key names, standard command names and the Mac flag) and returns the
 * canvas texts in Brazilian Portuguese. Plain strings and rows are settled when this is called.
 * The arrow functions wait until an object name, an axis or a number is known. In `inputRow`, the
 * first argument is the gesture or key and the second its effect. An array there holds the parts
 * of one gesture, mixing key names such as 'shift' with translated words such as 'arrastar'.
 */
export const canvasText: Section<'canvas'> = (words) => {
  // Only the object menu's paste command, near the end, goes through `menuCase`. The other labels
  // are written in their final capitals, so a new menu command needs the call while a tooltip or
  // title doesn't.
  const { menuCase } = portugueseCasing(words.mac);

  // The parameters below carry no annotations because they take their types from
  // `Section<'canvas'>`. Without that annotation on the constant, they would have no type to infer
  // from.
  return {
    canvas: {
      // When people remain beyond the given names, their count joins the list as a last item, so
      // `list` joins it like another name. With two names and `further` 3, `list` gets three
      // items; with `further` 0 it gets just the two names. The spread builds a new array, so the
      // caller's `names` stays unchanged. `extra` is printed on its own after the plus sign and
      // isn't checked against the other two.
      morePeople: (extra, names, further) => `+${extra} ${list(further > 0 ? [...names, more(further)] : names)}`,
      slide: {
        title: 'Slide',
        info: 'Arraste para selecionar objetos.',
        // The colon belongs to the optional part, so an untitled slide leaves no stray
        // punctuation. Slide 3 gives "Slide 3", and with the title "Metas" it gives "Slide 3:
        // Metas".
        label: (number, title) => `Slide ${number}${title ? `: ${title}` : ''}`,
        // Takes no title, so slide 3 reads "Slide 3, carregando" even if it has one.
        loading: (number) => `Slide ${number}, carregando`,
      },
      object: {
        info: 'Arraste para mover.',
        editing: 'Arraste para selecionar texto.',
        readOnly: 'Clique para selecionar.',
        tilted:
          'Não é possível arrastar um objeto em um grupo inclinado. Mova-o com as teclas de seta ou defina a posição e o tamanho dele na aba Organizar.',
      },
      placement: {
        text: {
          info: 'Clique para digitar ou arraste para definir a largura.',
          rows: [
            inputRow('Clicar em uma caixa de texto', 'Editá-la'),
            inputRow(['option', 'arrastar'], 'Desenhar a partir do centro'),
            inputRow(['command', 'arrastar'], 'Ignorar as guias'),
            inputRow(words.return, 'Adicionar no centro'),
          ],
        },
        shape: {
          info: 'Clique para colocar ou arraste para desenhar.',
          rows: [
            inputRow(['shift', 'arrastar'], 'Mesma largura e altura'),
            inputRow(['option', 'arrastar'], 'Desenhar a partir do centro'),
            inputRow(['command', 'arrastar'], 'Ignorar as guias'),
            inputRow(words.return, 'Adicionar no centro'),
          ],
        },
        icon: {
          info: 'Clique para colocar ou arraste para desenhar.',
          rows: [
            inputRow(['shift', 'arrastar'], 'Liberar as proporções'),
            inputRow(['option', 'arrastar'], 'Desenhar a partir do centro'),
            inputRow(['command', 'arrastar'], 'Ignorar as guias'),
            inputRow(words.return, 'Adicionar no centro'),
          ],
        },
        line: {
          info: 'Clique para colocar ou arraste para desenhar.',
          rows: [
            inputRow(['shift', 'arrastar'], 'Manter em 45°'),
            inputRow(['command', 'arrastar'], 'Ignorar o encaixe'),
            inputRow(words.return, 'Adicionar no centro'),
          ],
          connectRows: [
            inputRow(['shift', 'arrastar'], 'Manter em 45°'),
            inputRow(['command', 'arrastar'], 'Ignorar o encaixe'),
            inputRow(words.return, 'Conectar os objetos selecionados'),
          ],
        },
      },
      drawing: {
        pen: {
          info: 'Clique para colocar pontos e arraste para curvar.',
          rows: [
            inputRow('Clicar no primeiro ponto', 'Fechar o caminho'),
            inputRow([words.return, words.or, words.keyCaps.escape], 'Terminar sem fechar'),
            inputRow(words.delete, 'Remover o último ponto'),
          ],
        },
        pencil: {
          info: 'Arraste para desenhar à mão livre.',
          rows: [inputRow(words.keyCaps.escape, 'Cancelar o desenho')],
        },
      },
      cameraTools: {
        label: 'Câmera',
        move: {
          title: 'Mover câmera',
          info: 'Arraste para mover a câmera do slide para cima, para baixo ou para os lados.',
        },
        dolly: { title: 'Aproximar câmera', info: 'Arraste para mover a câmera do slide para a frente ou para trás.' },
        orbit: {
          title: 'Orbitar câmera',
          info: 'Arraste para girar a câmera do slide em torno do ponto para o qual ela olha.',
        },
      },
      objectTools: {
        label: 'Transformar',
        reasons: {
          floor: 'O piso só se move para cima e para baixo.',
          target: 'Para girar a luz, arraste a mira dela.',
          lightSize: 'Só uma luz de área tem tamanho.',
        },
        move: { title: 'Ferramenta Mover', info: 'Mostra setas na seleção para movê-la.' },
        rotate: { title: 'Ferramenta Girar', info: 'Mostra anéis na seleção para girá-la.' },
        scale: { title: 'Ferramenta Escala', info: 'Mostra alças na seleção para mudar a escala dela.' },
      },
      historyTools: {
        label: 'Desfazer e refazer',
        undo: {
          info: 'Desfaz a última alteração.',
          rows: [commandRow('undo', words.standard.undo)],
          nothing: 'Não há nada para desfazer.',
        },
        redo: {
          info: 'Refaz a última alteração desfeita.',
          rows: [commandRow('redo', words.standard.redo)],
          nothing: 'Não há nada para refazer.',
        },
      },
      space: {
        rows: [
          inputRow(['shift', 'arrastar'], 'Adicionar à seleção'),
          inputRow([words.keyCaps.space, 'arrastar'], 'Deslocar a vista'),
        ],
        toolRows: [
          commandRow('move-tool', 'Ferramenta Mover'),
          commandRow('rotate-tool', 'Ferramenta Girar'),
          commandRow('scale-tool', 'Ferramenta Escala'),
        ],
      },
      manipulator: {
        moveView: {
          title: 'Mover na tela',
          info: 'Arraste para mover para cima, para baixo ou para os lados na tela.',
        },
        aim: { title: 'Apontar luz', info: 'Arraste para apontar a luz para um objeto 3D ou para o piso.' },
        aimRows: [inputRow(['command', 'arrastar'], 'Mover a luz sem girá-la')],
        offView: 'Esta luz está fora da vista. Diminua o zoom para alcançar as alças dela.',
        behindCamera: 'Esta luz está atrás da câmera. Edite-a no inspetor.',
        moveRows: [inputRow(['shift', 'arrastar'], 'Mover em passos de 10 px')],
        rotateRows: [inputRow(['shift', 'arrastar'], 'Girar em passos de 45°')],
        scaleRows: [inputRow(['shift', 'arrastar'], 'Mudar a escala em passos de 10%')],
        moveAxis: { title: (axis) => `Mover ao longo de ${axis}`, info: 'Arraste para mover.' },
        moveAxisEndOn: {
          // Has the same title as `moveAxis`, so the handle keeps one name for the user. Only the
          // hint changes, because here the drag runs up and down the screen: down brings the
          // object closer and up sends it away.
          title: (axis) => `Mover ao longo de ${axis}`,
          info: 'Arraste para baixo para trazer na sua direção ou para cima para afastar.',
        },
        moveAxisEndOnAbove: {
          // Mirrors `moveAxisEndOn` with the directions swapped: up brings the object closer and
          // down sends it away. The two hints must stay opposite, so change them together.
          title: (axis) => `Mover ao longo de ${axis}`,
          info: 'Arraste para cima para trazer na sua direção ou para baixo para afastar.',
        },
        movePlane: { title: (plane) => `Mover em ${plane}`, info: 'Arraste para mover.' },
        rotateAxis: { title: (axis) => `Girar em torno de ${axis}`, info: 'Arraste para girar.' },
        rotateView: { title: 'Girar na tela', info: 'Arraste para girar em torno da linha de visão.' },
        rotateFree: { title: 'Girar livremente', info: 'Arraste para girar em qualquer direção.' },
        scaleAxis: { title: (axis) => `Mudar a escala ao longo de ${axis}`, info: 'Arraste para mudar a escala.' },
        scaleAxisEndOn: {
          // Shares its title with `scaleAxis` and differs in the hint. Up enlarges and down
          // shrinks, and unlike moving there is no second variant with the directions reversed.
          title: (axis) => `Mudar a escala ao longo de ${axis}`,
          info: 'Arraste para cima para aumentar ou para baixo para diminuir.',
        },
        scalePlane: { title: (plane) => `Mudar a escala em ${plane}`, info: 'Arraste para mudar a escala.' },
        scaleCenter: {
          title: 'Mudar a escala por igual',
          info: 'Arraste para a direita para aumentar ou para a esquerda para diminuir.',
        },
      },
      // The name follows the verb directly, with no article or quotes. "Título" gives "Editar
      // Título", so whatever is passed must read well in that place.
      editText: (object) => `Editar ${object}`,
      imageStatus: {
        label: 'Imagem não gerada',
        info: 'Selecione a imagem. O prompt dela e “Gerar” estão na aba Mídia.',
      },
      textModelStatus: {
        label: 'Modelo 3D fora de sincronia',
        info: 'Selecione o texto. Só o Agente pode construir um novo modelo 3D a partir das palavras e da fonte dele.',
      },
      overflow: {
        title: 'Este texto passa da moldura.',
        fitInfo: 'Ajusta a caixa ao texto.',
        path: 'As pontas do caminho ocultam parte deste texto. Encurte o texto ou alongue o caminho.',
        onPath: {
          title: 'As pontas do caminho ocultam parte deste texto.',
          // The object comes after a colon rather than inside the sentence. Portuguese articles
          // and contractions depend on gender, and this form works for a name of either gender.
          label: (object) => `Mostrar opções do caminho do texto: ${object}`,
        },
        counter: {
          marked: 'Este número passa da moldura.',
          title: 'O tamanho da fonte continua o mesmo.',
          // Counterpart of `fit` for counters: it says "número" where `fit` says "texto". Keep the
          // rest of the wording the same in both.
          label: (object) => `Ajustar caixa ao número: ${object}`,
        },
        // Names the action, while `label` just after it names the problem. For "Título" the pair
        // reads "Ajustar caixa ao texto: Título" and "O texto não cabe: Título".
        fit: (object) => `Ajustar caixa ao texto: ${object}`,
        label: (object) => `O texto não cabe: ${object}`,
        letters: {
          // States the problem, and `choose` offers the remedy for the same object. `info` and
          // `chooseInfo` differ in the same way: the second repeats the first sentence and adds
          // where to pick another font.
          title: (object) => `Letras ausentes: ${object}`,
          choose: (object) => `Escolher uma fonte com estas letras: ${object}`,
          info: 'Nenhuma fonte desta apresentação tem todas estas letras.',
          chooseInfo:
            'Nenhuma fonte desta apresentação tem todas estas letras. Escolha uma que as tenha nas fontes do tema.',
        },
        hidden: {
          slide: 'A borda do slide oculta parte deste texto. Mova-o para dentro do slide.',
          tooLarge:
            'A borda do slide oculta parte deste texto. Escolha um tamanho de fonte menor ou um layout com texto menor.',
          cell: 'Uma célula desta tabela oculta parte do texto dela.',
          column:
            'Uma coluna desta tabela é estreita demais para uma palavra ou um número, que se parte em dois. Alargue a coluna.',
          // One label covers all the hidden-text cases above. Whether the slide edge, a cell or a
          // column is the cause is told only by those longer sentences.
          label: (object) => `Texto parcialmente oculto: ${object}`,
        },
      },
      playVideo: {
        play: 'Reproduzir vídeo',
        pause: 'Pausar vídeo',
        info: 'Reproduz ou pausa o vídeo no slide. Ele para quando você seleciona outra coisa.',
      },
      editLink: {
        // Adds the link's own text so that several links can be told apart by label: "Editar link:
        // Saiba mais". The title leaves it out and ends in an ellipsis instead.
        label: (linkText) => `Editar link: ${linkText}`,
        title: 'Editar link…',
        info: 'Mostra as opções do link para alterá-lo, removê-lo ou abri-lo.',
      },
      tableTrack: {
        // Only 'column' is tested, so any other kind reads as a row. Column 2 gives "Redimensionar
        // coluna 2".
        label: (kind, number) => `Redimensionar ${kind === 'column' ? 'coluna' : 'linha'} ${number}`,
        // The measured side changes with the kind, so whole phrases are swapped rather than one
        // noun: column 2 gives "Largura da coluna 2" and row 2 gives "Altura da linha 2".
        title: (kind, number) => (kind === 'column' ? `Largura da coluna ${number}` : `Altura da linha ${number}`),
        // The kind is accepted and ignored, because the Portuguese sentence names neither columns
        // nor rows and fits both.
        info: (_kind) => 'Arraste para redimensionar.',
        columnRows: [inputRow(['shift', 'arrastar'], 'Manter a largura da tabela')],
        rowRows: [inputRow(['shift', 'arrastar'], 'Manter a altura da tabela')],
      },
      spacing: {
        // The word "de" stays uncontracted, so the paragraph must be named without a leading
        // article. "o título" would give "de o título", where Portuguese needs "do título".
        label: (paragraph) => `Ajustar espaço antes de ${paragraph}`,
        title: 'Espaçamento',
        info: 'Arraste para mudar todos os espaços de uma vez.',
      },
      motionPath: {
        label: 'Curvar caminho do movimento',
        title: 'Caminho do movimento',
        info: 'O caminho ao longo do qual o objeto se move.',
        rows: [inputRow('Arrastar o ponto', 'Curvá-lo')],
      },
      handles: {
        nw: 'canto superior esquerdo',
        n: 'borda superior',
        ne: 'canto superior direito',
        e: 'borda direita',
        se: 'canto inferior direito',
        s: 'borda inferior',
        sw: 'canto inferior esquerdo',
        w: 'borda esquerda',
      },
      resize: {
        // `handle` is printed as received, so it has to be a phrase such as those in `handles`
        // above, not a key such as 'se'. "Foto" with "canto inferior direito" gives "Redimensionar
        // Foto: canto inferior direito".
        label: (object, handle) => `Redimensionar ${object}: ${handle}`,
        // Takes the flag rather than a name, so the title stays generic while `label` identifies
        // the object. The group hints and rows are separate entries further down, because modifier
        // keys act differently there: shift keeps a group's proportions, but fixes or frees them
        // for a single object.
        title: (isGroup) => (isGroup ? 'Redimensionar grupo' : 'Redimensionar objeto'),
        info: 'Arraste para redimensionar.',
        rows: [
          inputRow(['shift', 'arrastar'], 'Fixar ou liberar as proporções'),
          inputRow(['option', 'arrastar'], 'Redimensionar a partir do centro'),
          inputRow(['command', 'arrastar'], 'Ignorar as guias'),
        ],
        textRows: [
          inputRow('Clicar duas vezes embaixo', 'Ajustar a altura ao texto'),
          inputRow('Clicar duas vezes no lado', 'Ajustar a largura ao texto'),
        ],
        generatingInfo: 'As proporções ficam fixas enquanto uma imagem é gerada.',
        generatingRows: [inputRow(['command', 'arrastar'], 'Ignorar as guias')],
        groupInfo: 'Arraste para redimensionar. Os tamanhos de fonte e as espessuras de contorno continuam os mesmos.',
        groupRows: [
          inputRow(['shift', 'arrastar'], 'Manter as proporções'),
          inputRow(['option', 'arrastar'], 'Redimensionar a partir do centro'),
          inputRow(['command', 'arrastar'], 'Ignorar as guias'),
        ],
        groupScale: {
          title: 'Mudar escala do grupo',
          info: 'Arraste para mudar a escala. Os tamanhos de fonte e as espessuras de contorno também mudam.',
          rows: [
            inputRow(['shift', 'arrastar'], 'Redimensionar sem mudar a escala'),
            inputRow(['option', 'arrastar'], 'Mudar a escala a partir do centro'),
            inputRow(['command', 'arrastar'], 'Ignorar as guias'),
          ],
        },
        selection: {
          // Takes only the handle, since several objects are resized together and no single name
          // would fit.
          label: (handle) => `Redimensionar a seleção: ${handle}`,
          title: 'Redimensionar seleção',
          info: 'Arraste para redimensionar os objetos juntos. Os tamanhos de fonte e as espessuras de contorno continuam os mesmos.',
        },
        objectScale: {
          title: 'Mudar escala do objeto',
          info: 'Arraste para mudar a escala dele e do texto.',
          rows: [
            inputRow(['option', 'arrastar'], 'Mudar a escala a partir do centro'),
            inputRow(['command', 'arrastar'], 'Ignorar as guias'),
          ],
        },
      },
      rotate: {
        // Uses the object's bare name after the verb, like `editText`: "Foto" gives "Girar Foto".
        label: (object) => `Girar ${object}`,
        title: (isGroup) => (isGroup ? 'Girar grupo' : 'Girar objeto'),
        // The group version also says what the rotation turns around, the group's centre. For a
        // single object the sentence stops at the gesture.
        info: (isGroup) => (isGroup ? 'Arraste para girar em torno do centro do grupo.' : 'Arraste para girar.'),
        rows: [
          inputRow(['shift', 'arrastar'], 'Girar em passos de 45°'),
          inputRow(['command', 'arrastar'], 'Girar livremente'),
        ],
      },
      anchor: {
        // "de" is fixed here too, so pass the name without an article: "Mover o ponto de ancoragem
        // de Foto".
        label: (object) => `Mover o ponto de ancoragem de ${object}`,
        title: 'Ponto de ancoragem',
        info: 'O ponto a partir do qual o objeto gira e muda de escala.',
        rows: [inputRow(['command', 'arrastar'], 'Colocar livremente')],
      },
      starPoints: {
        label: 'Ajustar pontas da estrela',
        title: 'Pontas da estrela',
        info: 'As pontas da estrela, de 3 a 20.',
        rows: [
          inputRow('Arrastar no sentido horário', 'Adicionar pontas'),
          inputRow('Arrastar no sentido anti-horário', 'Remover pontas'),
        ],
      },
      speechBubbleTail: {
        label: 'Mover ponta do balão de fala',
        title: 'Ponta do balão de fala',
        info: 'Arraste para apontar o balão de fala.',
      },
      bend: {
        label: 'Ajustar curvatura',
        title: 'Curvatura',
        info: 'Quanto a linha se curva em relação a uma reta.',
        rows: [inputRow(['command', 'arrastar'], 'Ignorar o encaixe')],
      },
      path: {
        midpoint: {
          // `point` is the one before the new point, not the number the new one will get. Passing
          // 3 gives "Adicionar um ponto depois do ponto 3".
          label: (point) => `Adicionar um ponto depois do ponto ${point}`,
          title: 'Ponto médio do segmento',
          info: 'Arraste para adicionar um ponto suave.',
          rows: [inputRow(['command', 'arrastar'], 'Adicionar um ponto de canto')],
        },
        handle: {
          // 'in' selects "entrada" and any other side "saída". For side 'in' of point 2 the label
          // is "Mover a alça de entrada do ponto 2".
          label: (side, point) => `Mover a alça de ${side === 'in' ? 'entrada' : 'saída'} do ponto ${point}`,
          title: 'Alça da curva',
          info: 'Arraste para curvar.',
          rows: [inputRow(['option', 'arrastar'], 'Curvar só este lado')],
        },
        point: {
          // The test is against `undefined` and not for a falsy value, so a contour numbered 0
          // would still be named. The space before "do" sits inside the optional part. Point 4
          // alone gives "Ponto 4", and on contour 2 it gives "Ponto 4 do contorno 2".
          label: (point, contour) => `Ponto ${point}${contour === undefined ? '' : ` do contorno ${contour}`}`,
          title: 'Ponto do caminho',
          info: 'Arraste para mover.',
          rows: [inputRow('Clicar duas vezes', 'Torná-lo um canto')],
          cornerRows: [
            inputRow('Clicar duas vezes', 'Suavizá-lo'),
            inputRow(['option', 'arrastar'], 'Puxar as alças da curva'),
          ],
        },
      },
      endpoint: {
        // Both nouns are masculine, so the article "o" can stay outside the choice. A translation
        // with nouns of different gender would have to move it inside, as `crop` does.
        label: (line, end) => `Mover o ${end === 'start' ? 'início' : 'fim'} de ${line}`,
        title: 'Ponta da conexão',
        info: 'Arraste até um objeto para prender ou para longe para soltar.',
        rows: [
          inputRow(['shift', 'arrastar'], 'Manter em 45°'),
          inputRow(['command', 'arrastar'], 'Ignorar o encaixe'),
        ],
      },
      // The article changes with the noun ("o vídeo", "a imagem"), so each branch carries both
      // words. Any kind other than 'video' is described as an image.
      crop: (object, kind) =>
        `Recorte de ${object}. Use as teclas de seta para mover ${kind === 'video' ? 'o vídeo' : 'a imagem'}.`,
      cropTrim: {
        // Follows the pattern of the resize label: object first, then the handle as a readable
        // phrase. "Foto" with "borda direita" gives "Recortar Foto: borda direita".
        label: (object, handle) => `Recortar ${object}: ${handle}`,
        title: 'Recorte',
        info: 'Arraste para recortar.',
        rows: [
          inputRow(['shift', 'arrastar'], 'Manter as proporções'),
          inputRow(['option', 'arrastar'], 'Recortar a partir do centro'),
        ],
      },
      readout: {
        // Each readout names 'pt-BR' explicitly, so the numbers follow this language's conventions
        // rather than the system's. Two spaces separate the X and Y pairs, which keeps them apart
        // without a comma that could be taken for the decimal one.
        position: (x, y) => `X ${readoutNumber(x, 'pt-BR')}  Y ${readoutNumber(y, 'pt-BR')}`,
        // Shows one coordinate, since a guide fixes a single axis. The lower-case axis key becomes
        // a capital letter, in line with `position`; anything but 'x' is shown as Y.
        guide: (axis, position) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'pt-BR')}`,
        // Width comes first and no unit is printed, so the caller can't rely on this text to show
        // pixels.
        size: (width, height) => `${readoutNumber(width, 'pt-BR')} × ${readoutNumber(height, 'pt-BR')}`,
        // The degree sign follows the number with no space, as it does in the fixed hints such as
        // "45°".
        angle: (degrees) => `${readoutNumber(degrees, 'pt-BR')}°`,
        // Gives the bare number, whereas `pixels` formats a distance the same way and adds the
        // unit. Choose between them by whether "px" should be seen.
        gap: (distance) => readoutNumber(distance, 'pt-BR'),
        pixels: (distance) => `${readoutNumber(distance, 'pt-BR')} px`,
        // Portuguese needs separate singular and plural forms, so both are handed over, singular
        // first. Swapping them would still compile and give the wrong word.
        points: (count) => counted(count, 'ponto', 'pontos'),
      },
      objectMenu: { pasteHere: menuCase('Colar Aqui') },
      gradient: {
        start: { label: 'Mover o início do degradê', title: 'Início do degradê' },
        line: { label: 'Mover o degradê', title: 'Linha do degradê' },
        end: { label: 'Mover o fim do degradê', title: 'Fim do degradê' },
        center: { label: 'Mover o centro do degradê', title: 'Centro do degradê' },
        lineInfo: 'Arraste para mover o degradê.',
        endInfo: 'Arraste para mover esta ponta.',
        centerInfo: 'Arraste para mover o centro.',
        endRows: [inputRow(['shift', 'arrastar'], 'Girar em passos de 45°')],
      },
    },
  };
};
