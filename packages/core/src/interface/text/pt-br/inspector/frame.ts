/** The inspector: its heading and tabs, arranging, geometry, the Slide tab, and the names of properties. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { counted, quote, labelInSentence } from '../phrases.ts';

/**
 * Builds the Brazilian Portuguese wording for part of the inspector as one nested object, made
 * anew on each call and holding no state between calls. The key list in the type names the
 * top-level groups returned here, and their shape comes from the inspector part of InterfaceText,
 * so a key added to one has to be matched in the other. Fixed wording is stored as plain strings;
 * wording that depends on a count, a name or a flag is an arrow function that runs when the caller
 * needs the text. Plurals, quotation marks and labels placed mid-sentence go through the helpers
 * from phrases.ts.
 */
export const inspectorFrameText: Section<
  | 'heading'
  | 'noCanvas'
  | 'tabs'
  | 'section'
  | 'sections'
  | 'words'
  | 'arrange'
  | 'geometry'
  | 'slide'
  | 'selection'
  | 'placeholder'
  | 'textModel'
  | 'kind'
  | 'propertyNames',
  InterfaceText['inspector']
> = () => ({
  heading: {
    slide: 'Slide',
    // Hands both word forms to counted, which makes the choice between them, so no plural rule is
    // written here. The singular goes first and the plural second. Both are plain strings, so
    // swapping them would compile and show the wrong form. To change the noun, change both
    // arguments together: the heading for one object and the heading for several come from this
    // same entry.
    objects: (count) => counted(count, 'objeto', 'objetos'),
    // Inserts the name exactly as received, with no quotation marks and no change of case:
    // 'Título' gives 'Propriedades de Título'. The bare 'de' carries no article, so the phrase
    // works for masculine and feminine names alike; writing 'do' or 'da' would tie it to one
    // gender. An empty name is not handled here and would leave the heading ending in 'de' and a
    // space.
    properties: (name) => `Propriedades de ${name}`,
    slideProperties: 'Propriedades do slide',
    objectActions: {
      label: 'Ações do objeto',
      info: 'Devolve ao objeto os valores do tema.',
      addInfo: 'Adiciona o objeto ao layout dele.',
    },
    // Chooses among three messages from two flags, and the order of the tests matters. canAdd is
    // tested first, and noSlides counts only once canAdd is true, so (false, true) and (false,
    // false) give the same text. (true, true) suggests adding a slide, and (true, false) suggests
    // adding or selecting one. Both arguments are plain flags read by position, so a caller that
    // swaps them gets a message for the wrong situation.
    noSelection: (canAdd, noSlides) => {
      // Leaves early when adding is not possible, because both messages below tell the user to add
      // a slide. This one only states that there is nothing to show and proposes no action. It
      // disregards noSlides, so the same sentence has to read correctly whether or not slides
      // exist.
      if (!canAdd) return 'Não há nenhum slide para mostrar.';
      // Reached only with canAdd true, so adding can be suggested in both branches. When noSlides
      // is true there is nothing to pick, and the text stops at 'Adicione um slide.' Otherwise
      // selecting an existing slide is offered as a second way out. Testing the flags in the
      // opposite order would need a further case for a user who cannot add.
      return noSlides ? 'Adicione um slide.' : 'Adicione um slide ou selecione um.';
    },
    issues: 'Problemas',
  },
  noCanvas: 'Mostre primeiro o slide no canvas.',
  tabs: {
    style: { label: 'Estilo', info: 'Preenchimento, contorno, efeitos e opacidade.' },
    text: { label: 'Texto', info: 'Fonte, tamanho, cor e espaçamento.' },
    media: { label: 'Mídia', info: 'Arquivo, recorte e modo de escala.' },
    audio: { label: 'Áudio', info: 'Volume, fades, loop e trecho.' },
    'web-video': { label: 'Vídeo da web', info: 'O vídeo e quando ele é carregado.' },
    animate: { label: 'Animar', info: 'Transição e passos.' },
    arrange: { label: 'Organizar', info: 'Posição, tamanho, rotação e ordem.' },
    space: {
      model: {
        style: 'Opacidade, sombras e texto alternativo.',
        arrange: 'Posição, rotação, escala, relações e restrições.',
      },
      'shadow-catcher': { style: 'Cor e opacidade da sombra.', arrange: 'Posição, rotação, tamanho e orientação.' },
      floor: { style: 'Cor da sombra, opacidade e reflexo.', arrange: 'Posição.' },
    },
    codePicture: { media: 'Código, cor e texto alternativo.' },
    spaces: {
      style:
        'Opacidade, e “Projetar sombra” ou “Cor da sombra” quando todos os objetos que você pode alterar têm essa opção.',
      arrange: 'Posição, e rotação e escala quando todos os objetos que você pode alterar têm essas opções.',
    },
    slide: { label: 'Slide', info: 'Layout e fundo.' },
    camera: {
      label: 'Câmera',
      info: 'Distância focal, posição, ponto de interesse, desfoque de movimento e efeitos de renderização.',
    },
    light: { label: 'Luz', info: 'Tipo, cor, intensidade, forma, posição, ponto de interesse e relações.' },
    presentation: { label: 'Apresentação', info: 'Tema, tamanho do slide, trilha sonora e padrões.' },
  },
  section: {
    // The title goes through quote so that it stands out as a name inside a full sentence, while
    // the entry below blends it into the phrase with labelInSentence. For 'Efeitos' the result is
    // 'Mostra ou oculta as opções de ', then whatever quote returns for 'Efeitos', then the full
    // stop. The marks themselves come from quote, so adding them in this template as well would
    // double them. One sentence covers both directions of the toggle, which is why no open or
    // closed flag is taken.
    toggleInfo: (title) => `Mostra ou oculta as opções de ${quote(title)}.`,
    // Uses labelInSentence because the title lands in the middle of the phrase, after 'de',
    // although it is written elsewhere to stand alone as a heading. Pass the title as it is
    // displayed and leave any adjustment to the helper. There is no full stop, in keeping with the
    // other short labels here; the explanatory texts, such as the one above, end with one.
    more: (title) => `Mais opções de ${labelInSentence(title)}`,
  },
  sections: { text: 'Texto', code: 'Código', effects: 'Efeitos', background: 'Fundo' },
  words: { mixed: 'Misto', none: 'Nenhum', useDefault: 'Usar padrão' },
  arrange: {
    constrainProportions: {
      label: 'Manter proporções',
      info: 'Mantém as proporções ao redimensionar.',
      generatingReason: 'Um grupo não pode mudar de proporções enquanto uma imagem dele é gerada.',
      forcedReason: 'Um grupo com objetos girados ou curvas não pode mudar de proporções.',
    },
    fitToSlideInfo: 'Preenche o slide.',
    fitToSlideReasons: {
      constrained: 'Um grupo não pode esticar para preencher o slide enquanto “Manter proporções” estiver ativado.',
      generating: 'Uma imagem não pode esticar para preencher o slide enquanto é gerada, nem um grupo que a contenha.',
      members: 'Um grupo com objetos girados ou curvas não pode esticar para preencher o slide.',
      fills: 'A seleção já preenche o slide.',
      line: 'Uma linha não pode preencher o slide.',
      audio: 'Um áudio não pode preencher o slide.',
    },
    fitFrameToText: { label: 'Ajustar caixa ao texto', info: 'Deixa a caixa com a altura do texto.' },
    connection: {
      label: 'Conexão',
      info: 'Torna a linha um conector reto, curvo ou angular.',
      rows: [inputRow('Arrastar uma ponta até um objeto', 'Prender')],
      straight: 'Reta',
      curved: 'Curva',
      elbow: 'Angular',
      startObject: { label: 'Prender o início a', info: 'Mantém o início da linha neste objeto quando ele se move.' },
      endObject: { label: 'Prender o fim a', info: 'Mantém o fim da linha neste objeto quando ele se move.' },
    },
    align: {
      title: 'Alinhar',
      label: 'Alinhar e distribuir',
      info: 'Um só objeto se alinha com o slide; vários, uns com os outros.',
      rows: [
        inputRow('Distribuir', 'Espaçar três ou mais por igual'),
        inputRow('…', 'Igualar tamanhos aos do objeto principal'),
      ],
    },
    matchSize: { label: 'Igualar tamanho', alreadyMatching: 'Os tamanhos já são iguais.' },
    // Spells the minimum as a word and knows two of them: 2 gives 'Selecione primeiro dois ou mais
    // objetos.', and 3 gives the same sentence with 'três'. The test is for 2 alone, so every
    // other number also reads as 'três'; a command with a minimum of four would need its own
    // branch here. 'dois' is masculine to agree with 'objetos', so changing the noun may mean
    // changing the numeral too. The three-object wording matches the row above that speaks of
    // spacing 'três ou mais' evenly.
    tooFew: (least) => `Selecione primeiro ${least === 2 ? 'dois' : 'três'} ou mais objetos.`,
    alreadyThere: 'A seleção já está aí.',
    layer: 'Camada',
    order: { label: 'Ordem', info: 'Move a seleção para a frente ou para trás de outros objetos.' },
    objectState: 'Estado do objeto',
    lock: 'Bloquear',
    unlock: 'Desbloquear',
    show: 'Mostrar',
    hide: 'Ocultar',
    hiddenInfo: 'Neste ponto da animação, um objeto oculto não aparece no canvas nem ao apresentar e exportar.',
  },
  geometry: {
    x: 'X',
    y: 'Y',
    edgeInfo: {
      x: 'Distância da borda esquerda do slide até a borda esquerda da caixa do objeto. O objeto pode ser desenhado girado ou fora dessa caixa.',
      y: 'Distância da borda superior do slide até a borda superior da caixa do objeto. O objeto pode ser desenhado girado ou fora dessa caixa.',
    },
    width: 'L',
    height: 'A',
    sizeInfo: { width: 'Largura da caixa do objeto.', height: 'Altura da caixa do objeto.' },
    startX: 'X1',
    startY: 'Y1',
    endX: 'X2',
    endY: 'Y2',
    endInfo: {
      startX:
        'Distância da borda esquerda do slide até o início da linha. A linha pode ser desenhada fora desse ponto.',
      startY:
        'Distância da borda superior do slide até o início da linha. A linha pode ser desenhada fora desse ponto.',
      endX: 'Distância da borda esquerda do slide até o fim da linha. A linha pode ser desenhada fora desse ponto.',
      endY: 'Distância da borda superior do slide até o fim da linha. A linha pode ser desenhada fora desse ponto.',
    },
    transform: 'Transformar',
    threeD: '3D',
    angle: {
      label: 'Rotação',
      info: 'Gira no plano do slide. Valores positivos giram no sentido horário.',
    },
    scale: {
      label: 'Escala',
      info: 'Muda a escala sem refluir o texto.',
      x: { label: 'Escala X', info: 'Estica ou achata na largura sem refluir o texto.' },
      y: { label: 'Escala Y', info: 'Estica ou achata na altura sem refluir o texto.' },
      constrain: { label: 'Manter proporções', info: 'Mantém as proporções ao mudar a escala.' },
    },
    flip: { label: 'Virar', info: 'Espelha a seleção. As palavras continuam legíveis.' },
    tiltX: {
      label: 'Inclinação X',
      info: 'Gira em torno do eixo horizontal. Valores positivos afastam a parte de cima.',
    },
    tiltY: { label: 'Inclinação Y', info: 'Gira para o lado. Valores positivos trazem a esquerda para a frente.' },
    rotationX: { label: 'Rotação X' },
    rotationY: { label: 'Rotação Y', info: 'Gira para o lado. Valores positivos trazem a esquerda para a frente.' },
    focalLength: {
      label: 'Distância focal',
      info: 'Uma distância menor exagera a perspectiva dos objetos 3D até que o Z da câmera seja definido. Depois disso, ela os deixa menores.',
    },
    lensShift: { label: 'Deslocar lente', info: 'Quanto a lente da câmera é deslocada para cima.' },
    motionBlur: {
      title: 'Desfoque de movimento',
      on: {
        info: 'Desfoca os objetos 3D em movimento, só em filmes exportados.',
        baseOnly: 'Clique em “Terminar animação” e ative ou desative o desfoque de movimento.',
      },
      shutter: {
        label: 'Obturador',
        info: 'Quanto tempo o obturador fica aberto, em quadros. Um tempo maior desfoca mais.',
      },
      shutterPosition: {
        label: 'Posição do obturador',
        info: 'Onde cada quadro cai enquanto o obturador está aberto.',
        choices: { start: 'Início no quadro', center: 'Centro no quadro', end: 'Fim no quadro' },
      },
      samples: {
        label: 'Amostras',
        info: 'Quantas vezes os objetos 3D são desenhados em cada quadro. Mais amostras dão um desfoque mais suave e uma exportação mais lenta.',
      },
    },
    renderEffects: {
      title: 'Efeitos de renderização',
      globalIllumination: {
        label: 'Iluminação global',
        info: 'Reflete a luz das superfícies 3D iluminadas nas que estão perto delas.',
      },
      ambientOcclusion: {
        label: 'Oclusão de ambiente',
        info: 'Reduz a luz do Mundo onde superfícies 3D se aproximam e escurece um piso ou um captador de sombras onde algo está apoiado.',
      },
      distance: { label: 'Distância', info: 'A que distância as superfícies ainda alteram a luz umas das outras.' },
    },
    anchorPoint: {
      title: 'Ponto de ancoragem',
      x: { label: 'Ancoragem X', info: 'Centro da rotação e da escala. 0% é a borda esquerda.' },
      y: { label: 'Ancoragem Y', info: 'Centro da rotação e da escala. 0% é a borda superior.' },
      edit: { label: 'Editar ponto de ancoragem', info: 'Mostra o ponto de ancoragem no slide para arrastá-lo.' },
      done: { label: 'Concluído', info: 'Para de editar o ponto de ancoragem.' },
    },
  },
  slide: {
    settings: 'Opções do slide',
    changeLayout: 'Mudar layout…',
    resetToLayoutUnavailable: 'Nenhum slide selecionado tem um esquema próprio ou alterações nos objetos do layout.',
    editLayout: { label: 'Editar layout', info: 'Edita o layout em todos os slides que o usam.' },
    scheme: 'Esquema',
    schemeInfo: 'Qual dos esquemas de cores do tema cada slide selecionado usa.',
    skip: {
      label: 'Omitir ao apresentar ou exportar',
      title: 'Omitir slide',
      info: 'Deixa cada slide selecionado fora da apresentação e das exportações.',
    },
    background: {
      image: 'Imagem',
      chooseImage: {
        title: 'Escolher imagem',
        info: 'Preenche o fundo com uma imagem.',
        choose: 'Escolher…',
        replace: { label: 'Substituir…', title: 'Substituir' },
      },
      removeThemeImage: 'Remove a imagem. O preenchimento é mantido.',
      opacity: {
        label: 'Opacidade da imagem',
        ariaLabel: '% de opacidade da imagem',
        info: 'Funde a imagem com a cor de fundo.',
      },
      position: {
        label: 'Ponto focal',
        ariaLabel: 'Ponto focal da imagem de fundo',
        info: 'Que parte da imagem continua visível.',
        positions: {
          center: 'Centro',
          top: 'Em cima',
          bottom: 'Embaixo',
          left: 'À esquerda',
          right: 'À direita',
          'top-left': 'Em cima à esquerda',
          'top-right': 'Em cima à direita',
          'bottom-left': 'Embaixo à esquerda',
          'bottom-right': 'Embaixo à direita',
        },
        custom: 'Personalizado',
      },
      applyToAll: { info: 'Usa este fundo em todos os slides.', multipleInfo: 'Selecione primeiro um só slide.' },
      resetBackground: {
        label: 'Redefinir fundo',
        info: 'Usa o fundo do layout em cada slide selecionado.',
        unavailable: 'Nenhum slide selecionado tem um fundo próprio.',
      },
    },
  },
  selection: {
    numberInfo: (label) => `${label} de todos os objetos selecionados.`,
    resetInfo: 'Usa o padrão de cada objeto.',
    selectInfo: (label) => `${label} de todos os objetos selecionados.`,
    shadowApart:
      'O VelMora não pode alterar juntas as sombras dos objetos selecionados. Selecione só textos planos, só textos em 3D ou só outros objetos.',
    colorInfo: 'Cor de todos os objetos selecionados.',
    fillInfo: 'Preenchimento de todos os objetos selecionados.',
  },
  placeholder: {
    use: {
      label: 'Usar como marcador de posição',
      info: 'Cada slide que usa este layout mostra o próprio conteúdo nesta caixa.',
    },
  },
  textModel: {
    stale: 'O modelo 3D não corresponde mais às palavras ou à fonte.',
    askAgentInfo: 'Peça ao Agente um novo modelo 3D que corresponda às palavras e à fonte.',
  },
  kind: {
    shape: { label: 'Forma', ariaLabel: 'Tipo de forma', info: 'Qual é a forma.' },
    icon: {
      label: 'Ícone',
      // Adds the icon's name after a colon, which avoids any article or agreement with a word
      // whose gender is unknown here. The name is inserted as received and is not translated at
      // this point: 'star' gives 'Ícone: star'. A caller with no name to show should use the plain
      // label above instead, because an empty name would leave a dangling colon.
      named: (iconName) => `Ícone: ${iconName}`,
      info: 'Substitui o ícone por outro da biblioteca. O novo ícone não tem texto alternativo.',
      keyedInfo: 'Substitui o ícone por outro da biblioteca.',
    },
  },
  propertyNames: {
    width: 'Largura',
    height: 'Altura',
    positionX: 'Posição X',
    positionY: 'Posição Y',
    positionZ: 'Posição Z',
    scaleX: 'Escala X',
    scaleY: 'Escala Y',
    scaleZ: 'Escala Z',
    tilt: 'Inclinação',
    squashAndStretch: 'Achatar e esticar',
    aim: 'Mira',
    aimStrength: 'Força da mira',
    squashAndStretchStrength: 'Força de achatar e esticar',
    positionStrength: 'Força da posição',
    squashAndStretchVolume: 'Volume de achatar e esticar',
    parentInverse: 'Inverso do pai',
    castShadow: 'Projetar sombra',
    lightType: 'Tipo de luz',
    intensity: 'Intensidade',
    coneAngle: 'Ângulo do cone',
    falloffAngle: 'Ângulo de atenuação',
    lightRadius: 'Raio da luz',
    lightAngle: 'Ângulo da luz',
    size: 'Tamanho da luz',
    sizeX: 'Tamanho X da luz',
    sizeY: 'Tamanho Y da luz',
    shadowColor: 'Cor da sombra',
    target: 'Ponto de interesse',
    targetX: 'Ponto de interesse X',
    targetY: 'Ponto de interesse Y',
    targetZ: 'Ponto de interesse Z',
    textModel: 'Modelo 3D',
    latex: 'LaTeX',
    mermaid: 'Mermaid',
    offsetX: 'Deslocamento X',
    offsetY: 'Deslocamento Y',
    offset: 'Deslocamento',
    visible: 'Visibilidade',
    verticalAlign: 'Alinhamento vertical',
    pathOffset: 'Deslocamento do caminho',
    textColor: 'Cor do texto',
    textStrokeColor: 'Cor do contorno do texto',
    textStrokeWeight: 'Espessura do contorno do texto',
    cropZoom: 'Escala do recorte',
    cropX: 'Ponto focal X',
    cropY: 'Ponto focal Y',
    arrowDirection: 'Direção da seta',
    tailX: 'Ponta X',
    tailY: 'Ponta Y',
    path: 'Caminho',
    repeaterPositionX: 'Posição X do repetidor',
    repeaterPositionY: 'Posição Y do repetidor',
    repeaterRotation: 'Rotação do repetidor',
    repeaterScale: 'Escala do repetidor',
    enterProgress: 'Progresso da entrada',
    exitProgress: 'Progresso da saída',
    columnWidths: 'Larguras das colunas',
    rowHeights: 'Alturas mínimas das linhas',
    chartType: 'Tipo de gráfico',
    generatedImage: 'Imagem gerada',
    poster: 'Pôster',
  },
});
