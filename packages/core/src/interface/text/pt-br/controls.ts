/** Controls that edit a property: numbers, colors, fills, strokes, shadows, crops and curves. */
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { labelInSentence, valueWithUnit, quote } from './phrases.ts';

/**
 * Builds the texts for the listed sections from the shared `words`. Platform wording is settled
 * here once: `words.mac` picks the menu casing and also the eyedropper text, which speaks of the
 * whole screen on a Mac and of this window elsewhere. Text that depends on a label, color or
 * number is left as a function to be called later.
 */
export const controlsText: Section<
  | 'propertyControls'
  | 'numberField'
  | 'colorPicker'
  | 'fill'
  | 'stroke'
  | 'textStyle'
  | 'imageEffects'
  | 'shadow'
  | 'imageAdjust'
  | 'crop'
  | 'interpolation'
> = (words) => {
  // Used for menu commands such as copying, pasting and moving a color. Button labels, headings
  // and hints skip it and keep sentence capitals.
  const { menuCase } = portugueseCasing(words.mac);

  // The object has one entry for each name in the union above, in the same order, so a new section
  // has to be added in both places. Some wording is repeated by hand: the interpolation `rows`
  // spell out the names in `choices` again, so renaming "Quicar" means editing both.
  return {
    propertyControls: {
      mixed: 'Misto',
      // The label arrives as written on its control and goes through `labelInSentence` because it
      // lands inside a sentence here. The full stop is added after it, so the label must not bring
      // its own.
      chooseInfo: (label) => `Escolha: ${labelInSentence(label)}.`,
      // This label and the two after it put the control's name straight after the verb, with no
      // article. That avoids choosing between "o" and "a" for a name whose gender isn't known
      // here.
      increase: (label) => `Aumentar ${labelInSentence(label)}`,
      decrease: (label) => `Diminuir ${labelInSentence(label)}`,
      reset: (label) => `Redefinir ${labelInSentence(label)}`,
    },
    numberField: {
      // Unlike the labels above, this one inserts the name unchanged after the colon: "Opacidade"
      // gives "Controle deslizante: Opacidade".
      slider: (label) => `Controle deslizante: ${label}`,
      seconds: 's',
      minutes: 'min',
      // Shares `valueWithUnit` with `resetDefault` below, so a value looks the same in the field
      // and in the hint about its default. Change the spacing of units in that helper, not here.
      withUnit: (written, unit) => valueWithUnit(written, unit),
      // The sentence adds its own full stop after the unit, so `unit` should come without one.
      resetDefault: (written, unit) => `Usa o padrão de ${valueWithUnit(written, unit)}.`,
    },
    colorPicker: {
      default: 'Padrão',
      custom: 'Personalizada',
      // Passes the opacity on unscaled, with the locale named so that the percentage follows
      // Brazilian conventions. The result is suited to being the `opacity` part of `buttonName`.
      opacityAfterName: (opacity) => percentText(opacity, 'pt-BR'),
      // The space belongs to the optional part, so a missing or empty opacity leaves no trailing
      // blank. "Cor" and "Azul" give "Cor: Azul", and with "50%" they give "Cor: Azul 50%".
      buttonName: (label, color, opacity) => `${label}: ${color}${opacity ? ` ${opacity}` : ''}`,
      button: {
        // The button's name is built by `buttonName`, while this hint leaves out the current color
        // and says only which property the button sets.
        info: (label) => `Cor: ${labelInSentence(label)}.`,
        rows: [inputRow(words.secondaryClickStart, 'Copiar, colar ou mudar em todo lugar')],
      },
      themeColors: {
        label: 'Cores do tema',
        info: 'Cores que mudam com o tema.',
        rows: [inputRow(words.secondaryClickStart, 'Mudar uma em todo lugar')],
      },
      // Called as a template tag, unlike the other uses of `menuCase`. A tag receives the fixed
      // text and the color name separately, so the two can be told apart. Joining them into one
      // string first would lose that boundary.
      change: (color) => menuCase`Mudar Cor ${color}…`,
      themeColor: {
        // The scheme is printed without quotes because it stands alone as a heading. Inside the
        // sentences below, names are quoted to mark where they begin and end.
        scheme: (scheme) => `Esquema ${scheme}`,
        brand: 'Cor da marca',
        // Names both the color's role and the scheme, because the change reaches only the slides
        // that use that scheme. Both go through `quote`, so pass them bare.
        schemeInfo: (role, scheme) =>
          `Muda a cor ${quote(role)} em todos os slides que usam o esquema ${quote(scheme)}.`,
        // Needs no scheme, since a brand color changes in all of them. That wider reach is what
        // separates this hint from `schemeInfo`.
        brandInfo: (color) => `Muda ${quote(color)} em todos os esquemas.`,
      },
      back: { label: (name) => `Voltar para ${name}`, info: 'Para de mudar a cor do tema.' },
      saturation: { label: 'Saturação', info: 'Mais viva ou mais cinza.' },
      brightness: { label: 'Brilho', info: 'Mais clara ou mais escura.' },
      hue: { label: 'Matiz', info: 'Onde a cor fica no círculo cromático.' },
      opacity: { label: 'Opacidade', info: 'Torna a cor transparente.' },
      hex: {
        label: 'Hex',
        info: 'Seis dígitos, ou oito para definir também a opacidade.',
        opaqueInfo: 'Seis dígitos.',
      },
      percent: { label: 'Opacidade em porcentagem', info: 'Opacidade, de 0 a 100.' },
      eyedropper: words.mac
        ? { label: 'Escolher uma cor da tela', info: 'Usa a cor de qualquer ponto da tela.' }
        : { label: 'Escolher uma cor desta janela', info: 'Usa a cor de qualquer ponto desta janela.' },
      actions: { label: 'Ações da cor', info: 'Copia ou cola a cor.' },
      copy: menuCase('Copiar Cor'),
      paste: menuCase('Colar Cor'),
      noColor: 'Não foi possível colar uma cor. Copie primeiro uma cor ou o código hexadecimal dela.',
      swatches: {
        label: 'Amostras',
        info: 'Cores salvas com esta apresentação.',
        rows: [inputRow('Arrastar', 'Reordenar'), inputRow(words.secondaryClickStart, 'Substituir ou remover')],
        // A swatch is identified by its number, so the label changes if the swatch is moved: the
        // third reads "Amostra 3".
        color: (number) => `Amostra ${number}`,
        add: 'Salvar a cor atual',
        addInfo: 'Adiciona a cor às amostras desta apresentação.',
        addReason: 'Escolha uma cor para salvá-la.',
        replace: menuCase('Substituir pela Cor Atual'),
        moveLeft: menuCase('Mover para a Esquerda'),
        moveRight: menuCase('Mover para a Direita'),
        remove: 'Remover',
      },
      // The label stays unchanged after the colon, as with the slider, so its capitals are kept.
      picker: (label) => `Seletor: ${label}`,
    },
    fill: {
      color: { withDefault: (color) => `${color} (padrão)` },
      fill: 'Preenchimento',
      colorLabel: 'Cor',
      noOverride: 'Padrão',
      none: 'Nenhum',
      mode: {
        label: 'Modo de preenchimento',
        info: 'Uma cor ou um degradê.',
        solid: 'Sólido',
        solidInfo: 'Uma só cor.',
        gradient: 'Degradê',
        gradientInfo: 'Cores que se fundem umas nas outras.',
      },
      text: { color: 'Cor', mode: 'Preenchimento do texto', modeInfo: 'Uma cor ou um degradê.' },
      colorControls: { info: 'Cor do preenchimento.' },
      line: {
        length: { label: 'Comprimento', info: 'Comprimento do degradê.' },
        centerX: { label: 'Centro X', info: 'Centro na horizontal. 0% é a borda esquerda.' },
        centerY: { label: 'Centro Y', info: 'Centro na vertical. 0% é a borda superior.' },
      },
      gradient: {
        type: {
          label: 'Tipo de degradê',
          short: 'Tipo',
          info: 'Linear ou radial.',
          linear: 'Linear',
          linearInfo: 'Cores que se fundem ao longo de uma linha.',
          radial: 'Radial',
          radialInfo: 'Cores que se fundem a partir de um centro.',
        },
        angle: { label: 'Ângulo', ariaLabel: 'Ângulo em graus', info: 'Direção do degradê.' },
        editOnCanvas: {
          label: 'Editar no canvas',
          info: 'Mostra a linha ou o centro do degradê no canvas para arrastar.',
          rows: [
            inputRow('Arrastar uma ponta', 'Girar e esticar'),
            inputRow('Arrastar o losango', 'Mover a linha inteira'),
            inputRow(['shift', 'arrastar'], 'Girar em passos de 45°'),
          ],
          centerRows: [inputRow('Arrastar o centro', 'Movê-lo')],
        },
        form: {
          label: 'Forma do degradê',
          info: 'Se o degradê estica para caber ou continua redondo.',
          rows: [inputRow('Elipse', 'Estica para caber'), inputRow('Círculo', 'Continua redondo')],
          ellipse: 'Elipse',
          circle: 'Círculo',
        },
        stops: {
          heading: 'Paradas de cor',
          reverse: { label: 'Inverter degradê', info: 'Inverte a ordem das cores.' },
          add: {
            label: 'Adicionar parada',
            title: 'Adicionar parada de cor',
            info: 'Adiciona uma parada no meio do maior intervalo.',
            rows: [inputRow('Clicar na barra', 'Adicionar uma ali')],
          },
          remove: {
            // The label carries the number so that each stop's button differs, while the title
            // stays general. `lastReason` gives the rule behind it: a gradient keeps at least two
            // stops.
            label: (number) => `Remover parada ${number}`,
            title: 'Remover parada de cor',
            info: 'Remove a parada selecionada.',
            lastReason: 'Um degradê precisa de pelo menos duas paradas.',
          },
          track: {
            label: 'Adicionar parada de cor',
            title: 'Cores do degradê',
            info: 'Clique para adicionar uma parada de cor.',
            rows: [inputRow('Clicar duas vezes em uma alça', 'Editar a cor dela')],
          },
          // The short form for a stop. `handle.title` below uses the longer "Parada de cor", so
          // stop 2 is "Parada 2" here and "Parada de cor 2" there.
          stop: (number) => `Parada ${number}`,
          handle: {
            title: (number) => `Parada de cor ${number}`,
            info: 'Arraste para mover.',
            rows: [inputRow('Clicar duas vezes', 'Editar a cor dela')],
          },
          color: 'Cor',
          position: {
            label: 'Posição',
            // Starts with the percent sign so that the unit is part of the field's spoken name.
            // Stop 2 gives "% da posição da parada 2", while the visible label is just "Posição".
            ariaLabel: (number) => `% da posição da parada ${number}`,
            info: 'Posição ao longo do degradê.',
          },
        },
      },
    },
    stroke: {
      lines: {
        label: 'Linha',
        info: 'Como a linha é desenhada.',
        style: 'Estilo da linha',
        styleInfo: 'Sólido, tracejado, pontilhado ou nenhum.',
        color: 'Cor da linha',
        colorInfo: 'Cor da linha.',
        width: 'Espessura da linha',
        widthInfo: 'A espessura da linha em pixels.',
      },
      objects: {
        label: 'Contorno',
        info: 'Linha ao redor do objeto.',
        style: 'Estilo do contorno',
        styleInfo: 'Sólido, tracejado, pontilhado ou nenhum.',
        color: 'Cor do contorno',
        colorInfo: 'Cor do contorno.',
        width: 'Espessura do contorno',
        widthInfo: 'A espessura do contorno em pixels.',
      },
      styles: { none: 'Nenhum', solid: 'Sólido', dashed: 'Tracejado', dotted: 'Pontilhado' },
      drawing: {
        color: 'Cor do contorno',
        mode: 'Preenchimento do contorno',
        modeInfo: 'Uma cor ou um degradê.',
        colorInfo: 'Cor do contorno.',
      },
    },
    textStyle: {
      weights: {
        thin: 'Fina',
        extraLight: 'Extraleve',
        light: 'Leve',
        regular: 'Normal',
        medium: 'Média',
        semibold: 'Seminegrito',
        bold: 'Negrito',
        extraBold: 'Extranegrito',
        black: 'Preta',
      },
      cases: { none: 'Como digitado', upper: 'Maiúsculas', lower: 'Minúsculas', capitalize: 'Iniciais maiúsculas' },
      bullets: { disc: '● Disco', circle: '○ Círculo', square: '▪ Quadrado' },
    },
    imageEffects: {
      shadow: { info: 'Sombra que acompanha as bordas da imagem.' },
    },
    shadow: {
      label: 'Sombra',
      dropInfo: 'Sombra atrás do objeto.',
      size: {
        label: 'Tamanho',
        ariaLabel: 'Tamanho da sombra',
        info: 'Até onde a sombra passa das bordas.',
        resetInfo: 'Usa o padrão de duas vezes o tamanho da fonte.',
      },
      spread: {
        label: 'Expansão',
        ariaLabel: 'Expansão da sombra',
        info: 'Quanto da sombra fica sólido antes de esmaecer.',
      },
      offset: { label: 'Deslocamento', ariaLabel: 'Deslocamento da sombra', info: 'Distância da sombra.' },
      angle: {
        label: 'Ângulo',
        ariaLabel: 'Ângulo da sombra',
        info: 'Direção da sombra. 270° é diretamente para baixo.',
      },
      color: { label: 'Cor', info: 'Cor da sombra.' },
      opacity: { label: 'Opacidade', ariaLabel: 'Opacidade da sombra', info: 'Opacidade da sombra.' },
    },
    imageAdjust: {
      title: 'Ajustar',
      exposure: { label: 'Exposição', ariaLabel: '% de exposição', info: 'Clareia ou escurece.' },
      contrast: { label: 'Contraste', ariaLabel: '% de contraste', info: 'Mais ou menos contraste.' },
      saturation: { label: 'Saturação', ariaLabel: '% de saturação', info: 'Cores mais intensas ou mais suaves.' },
      temperature: { label: 'Temperatura', ariaLabel: '% de temperatura', info: 'Mais quente ou mais fria.' },
    },
    crop: {
      zoom: {
        label: 'Escala',
        info: 'O tamanho da imagem ou do vídeo dentro do recorte.',
        rows: [
          inputRow('Arrastar dentro do recorte', 'Mover a imagem ou o vídeo'),
          inputRow('Arrastar o rótulo', 'Mudar a escala aos poucos'),
        ],
        // Spells the factor out as a word, where `resetInfo` uses the × sign. A scale of 2 gives
        // "2 vezes". The value is inserted as received, with no rounding or locale formatting
        // here.
        valueText: (scale) => `${scale} vezes`,
        resetInfo: 'Volta a escala para 1×.',
      },
    },
    interpolation: {
      curve: {
        title: 'Curva de interpolação',
        info: 'Como o valor chega a este quadro principal.',
        rows: [inputRow('Arrastar uma alça', 'Moldar a curva')],
      },
      // The coordinates are inserted as received, so any rounding must be done before the call.
      // With 0 and 1 the text is "Alça inicial 0, 1".
      startHandleAt: (x, y) => `Alça inicial ${x}, ${y}`,
      // The same pattern for the other end of the curve. Keep the order x then y in both, because
      // the text doesn't name the axes.
      endHandleAt: (x, y) => `Alça final ${x}, ${y}`,
      spring: { title: 'Mola', info: 'Como o valor chega a este quadro principal.' },
      choices: {
        hold: 'Manter',
        linear: 'Linear',
        easeIn: 'Início suave',
        easeOut: 'Fim suave',
        easeInOut: 'Pontas suaves',
        smooth: 'Suave',
        anticipate: 'Antecipar',
        overshoot: 'Ultrapassar',
        anticipateOvershoot: 'Antecipar e ultrapassar',
        bounce: 'Quicar',
        elastic: 'Elástico',
        spring: 'Mola',
        custom: 'Curva personalizada',
      },
      rows: [
        inputRow('Manter', 'Salta no fim'),
        inputRow('Linear', 'Um só ritmo'),
        inputRow('Início suave', 'Começa devagar'),
        inputRow('Fim suave', 'Termina devagar'),
        inputRow('Pontas suaves', 'Começa e termina devagar'),
        inputRow('Suave', 'Ritmo constante entre pontas lentas'),
        inputRow('Antecipar', 'Recua primeiro'),
        inputRow('Ultrapassar', 'Passa do ponto e volta'),
        inputRow('Antecipar e ultrapassar', 'Recua e depois passa do ponto'),
        inputRow('Quicar', 'Quica até parar'),
        inputRow('Elástico', 'Balança para lá e para cá'),
        inputRow('Mola', 'Salta para o lugar'),
      ],
      customRows: [inputRow('Curva personalizada', 'A sua própria curva')],
    },
  };
};
