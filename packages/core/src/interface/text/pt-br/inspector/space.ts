/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { groupedNumber } from '../phrases.ts';

/**
 * Returns the Portuguese labels, explanations and refusal reasons for six sections that are keys
 * of `InterfaceText['inspector']`, not top-level ones. It ignores platform words, and its one
 * computed value is the light's distance, where `groupedNumber(1000)` supplies the digit grouping.
 * Several sentences quote a label defined beside them, such as “Modelo inteiro”, “Relativo ao
 * alvo” or “Cor”, so changing a label means changing each sentence that names it. Each place
 * coordinate has a plain `info` plus variants for objects whose axes follow a parent. In
 * `aim.axis.choices` the keys use a hyphen (`-x`) while the shown text uses a real minus sign
 * (−X).
 */
export const inspectorSpaceText: Section<
  'space' | 'light' | 'constraints' | 'aim' | 'position' | 'scene',
  InterfaceText['inspector']
> = () => ({
  space: {
    x: {
      label: 'X',
      info: 'Distância da borda esquerda do slide.',
      parentedInfo: 'X move o objeto ao longo de uma direção que gira com o pai ou com o nó pai.',
      freedInfo: 'X move o objeto ao longo de uma direção definida por um pai.',
      mixedInfo:
        'X pode mover cada objeto em uma direção diferente. Sob um pai, essa direção gira com o pai ou com o nó pai.',
    },
    y: {
      label: 'Y',
      info: 'Distância da borda inferior do slide.',
      parentedInfo: 'Y move o objeto ao longo de uma direção que gira com o pai ou com o nó pai.',
      freedInfo: 'Y move o objeto ao longo de uma direção definida por um pai.',
      mixedInfo:
        'Y pode mover cada objeto em uma direção diferente. Sob um pai, essa direção gira com o pai ou com o nó pai.',
    },
    z: {
      label: 'Z',
      info: 'Distância do slide. Valores positivos ficam mais perto de você.',
      parentedInfo: 'Z move o objeto ao longo de uma direção que gira com o pai ou com o nó pai.',
      freedInfo: 'Z move o objeto ao longo de uma direção definida por um pai.',
      mixedInfo:
        'Z pode mover cada objeto em uma direção diferente. Sob um pai, essa direção gira com o pai ou com o nó pai.',
    },
    position: 'Posição',
    width: { label: 'Largura', info: 'Largura do captador de sombras.' },
    height: {
      label: 'Altura',
      info: 'Altura do captador de sombras. Quando ele está deitado, a altura vem na sua direção.',
    },
    orientation: {
      label: 'Orientação',
      info: 'Para que lado o captador de sombras está virado antes de ser girado.',
      y: 'Y',
      z: 'Z',
      rows: [inputRow('Y', 'Deitado, virado para cima'), inputRow('Z', 'Em pé como uma parede, virado para você')],
    },
    rotation: 'Rotação',
    xRotation: { info: 'Gira em torno do eixo horizontal. Valores positivos trazem a parte de cima na sua direção.' },
    zRotation: { label: 'Rotação Z', info: 'Gira no plano do slide. Valores positivos giram no sentido anti-horário.' },
    scale: 'Escala',
    scaleAxis: {
      x: { label: 'X', info: 'Estica ou achata o modelo na largura. Valores negativos o espelham.' },
      y: { label: 'Y', info: 'Estica ou achata o modelo na altura. Valores negativos o espelham.' },
      z: { label: 'Z', info: 'Estica ou achata o modelo na profundidade. Valores negativos o espelham.' },
    },
    relations: 'Relações',
    parent: {
      label: 'Pai',
      info: 'O modelo ou a luz com que se move. Com “Nenhum”, move-se sozinho.',
      none: 'Nenhum',
    },
    parentNode: {
      label: 'Nó pai',
      info: 'O nó com que se move. Com “Modelo inteiro”, move-se com o modelo como um todo.',
      wholeModel: 'Modelo inteiro',
    },
    squashAndStretch: {
      label: 'Achatar e esticar',
      mode: {
        label: 'Modo',
        info: 'Quando o modelo mantém o volume ao mudar de escala.',
        rows: [
          inputRow('Estrito', 'Sempre mantém o volume'),
          inputRow('Uniforme', 'Mantém o volume enquanto a escala muda por igual'),
          inputRow('Um só eixo', 'Mantém o volume enquanto só o eixo livre muda de escala'),
        ],
      },
      volume: { label: 'Volume', info: 'O volume a manter. Em 1, é o volume do modelo na própria escala.' },
      strength: {
        label: 'Força',
        info: 'Com que força o modelo mantém o volume. Em 0, a restrição não tem efeito.',
      },
      remove: { label: 'Remover “Achatar e esticar”', info: 'Remove esta restrição e os quadros principais dela.' },
      strict: 'Estrito',
      uniform: 'Uniforme',
      singleAxis: 'Um só eixo',
      baseOnly: 'Clique em “Terminar animação” e altere o modo, o eixo livre e o volume.',
    },
    freeAxis: {
      label: 'Eixo livre',
      info: 'O eixo cuja escala você muda. Os outros dois esticam ou achatam para manter o volume.',
    },
    castShadow: { label: 'Projetar sombra', info: 'Projeta sombras em pisos, captadores de sombras e modelos.' },
    shadowColor: { label: 'Cor da sombra', info: 'Cor das sombras que ele capta.' },
    reflection: {
      label: 'Reflexo',
      info: 'Com que força o piso reflete os objetos 3D acima dele. Em 0%, não reflete nada.',
    },
    roughness: { label: 'Rugosidade', info: 'Desfoque do reflexo.' },
    reach: {
      label: 'Alcance',
      info: 'Até que altura acima do piso os objetos 3D ainda aparecem no reflexo. Quanto mais alta uma parte, mais fraco o reflexo dela.',
    },
    catcher: {
      title: 'Captador de sombras',
      info: 'Um plano que mostra só as sombras que caem sobre ele. Ele oculta os objetos 3D que estão atrás.',
    },
    floor: {
      title: 'Piso',
      info: 'Um plano nivelado e sem fim que mostra só as sombras e os reflexos sobre ele. Ele oculta os objetos 3D que estão abaixo.',
    },
    camera: { z: { label: 'Z', info: 'Distância do slide. Mais longe deixa os objetos 3D menores.' } },
    target: {
      title: 'Ponto de interesse',
      x: { label: 'X', info: 'Para que ponto do slide a câmera olha na horizontal.' },
      y: { label: 'Y', info: 'Para que altura do slide a câmera olha.' },
      z: { label: 'Z', info: 'A que distância à frente do slide a câmera olha. Valores negativos ficam atrás dele.' },
      add: { label: 'Adicionar ponto de interesse', info: 'Mantém a câmera virada para um só ponto enquanto se move.' },
      remove: {
        label: 'Remover ponto de interesse',
        info: 'Remove o ponto de interesse e os quadros principais dele. A câmera volta à própria rotação.',
      },
      baseOnly: 'Clique em “Terminar animação” e adicione ou remova o ponto de interesse.',
    },
  },
  light: {
    type: {
      label: 'Tipo',
      info: 'Como a luz brilha.',
      rows: [
        inputRow('Pontual', 'Brilha em todas as direções'),
        inputRow('Direcional', 'Brilha de uma só direção sobre toda a cena'),
        inputRow('Spot', 'Brilha em um cone'),
        inputRow('Área', 'Brilha a partir de uma forma plana'),
      ],
      baseOnly: 'Clique em “Terminar animação” e altere o tipo.',
    },
    types: { point: 'Pontual', directional: 'Direcional', spot: 'Spot', area: 'Área' },
    color: { label: 'Cor', info: 'Cor da luz.' },
    intensity: {
      label: 'Intensidade',
      info: 'Quanta luz ela dá, em watts.',
      directionalInfo: 'Quanto a luz brilha a qualquer distância.',
    },
    lightRadius: { label: 'Raio da luz', info: 'Tamanho da luz. Uma luz maior projeta sombras mais suaves.' },
    lightAngle: { label: 'Ângulo da luz', info: 'Tamanho da luz. Uma luz maior projeta sombras mais suaves.' },
    coneAngle: { label: 'Ângulo do cone', info: 'Largura do cone do spot.' },
    falloffAngle: { label: 'Ângulo de atenuação', info: 'Largura da atenuação dentro da borda do cone.' },
    shape: { label: 'Forma', info: 'Forma da luz.', rectangle: 'Retângulo', disc: 'Disco' },
    sizeX: { label: 'Tamanho X', info: 'Largura da luz. Uma luz maior projeta sombras mais suaves.' },
    sizeY: { label: 'Tamanho Y', info: 'Altura da luz.' },
    target: {
      x: 'Para que ponto do slide a luz aponta na horizontal.',
      y: 'Para que altura do slide a luz aponta.',
      z: 'A que distância à frente do slide a luz aponta. Valores negativos ficam atrás dele.',
    },
    addTarget: 'Mantém a luz virada para um só ponto enquanto se move.',
    removeTarget: 'Remove o ponto de interesse e os quadros principais dele. A luz volta à própria rotação.',
  },
  constraints: {
    title: 'Restrições',
    add: {
      label: 'Adicionar restrição',
      info: 'Adiciona uma restrição que vira o modelo para um alvo ou mantém o volume dele quando a escala muda.',
    },
    baseOnly: 'Clique em “Terminar animação” e adicione ou remova restrições.',
  },
  aim: {
    title: 'Mira',
    remove: { label: 'Remover “Mira”', info: 'Remove esta restrição e os quadros principais dela.' },
    node: {
      label: 'Nó',
      info: 'O nó que se vira para o alvo. Com “Modelo inteiro”, o modelo inteiro se vira.',
      wholeModel: 'Modelo inteiro',
    },
    target: {
      label: 'Alvo',
      info: 'A câmera, o modelo ou a luz para que se virar.',
      missingReason: 'O alvo não está neste slide. Escolha outro alvo.',
    },
    targetNode: {
      label: 'Nó do alvo',
      info: 'O nó do alvo para que se virar. Com “Modelo inteiro”, vira-se para o alvo como um todo.',
      wholeModel: 'Modelo inteiro',
    },
    axis: {
      label: 'Eixo',
      info: 'O eixo que aponta para o alvo. Um modelo está virado ao longo de Z.',
      choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
    },
    strength: {
      label: 'Força',
      info: 'Quanto o nó ou o modelo se vira para o alvo. Em 0, a restrição não tem efeito.',
    },
    baseOnly: 'Clique em “Terminar animação” e altere o nó, o alvo, o nó do alvo e o eixo.',
  },
  position: {
    title: 'Posição',
    add: {
      info: 'Adiciona uma restrição que move a câmera com um modelo ou uma luz.',
      noTarget: 'Adicione primeiro um modelo ou uma luz ao slide.',
    },
    undoName: 'Restrição de posição',
    remove: { label: 'Remover “Posição”', info: 'Remove esta restrição e os quadros principais dela.' },
    target: {
      label: 'Alvo',
      info: 'O modelo ou a luz que a câmera segue.',
      missingReason: 'O alvo não está neste slide. Escolha outro alvo.',
    },
    targetNode: {
      label: 'Nó do alvo',
      info: 'O nó que a câmera segue. Com “Modelo inteiro”, ela segue o modelo como um todo.',
      wholeModel: 'Modelo inteiro',
    },
    axes: { label: 'Eixos', info: 'Os eixos em que a câmera segue o alvo.' },
    offset: {
      label: 'Relativo ao alvo',
      info: 'A câmera fica tão longe do alvo quanto está definida do centro do slide. Desativado, a câmera vai até o alvo.',
    },
    strength: {
      label: 'Força',
      info: 'Com que força a câmera segue o alvo. Em 0, a restrição não tem efeito.',
    },
    spring: {
      label: 'Mola',
      info: 'Acompanha com atraso os movimentos do alvo e se estabiliza. Em uma transição “Rolar” entre slides cujas câmeras seguem o mesmo alvo com uma mola, os slides se movem com a câmera.',
    },
    dampingRatio: {
      label: 'Amortecimento',
      info: 'Em 100%, a câmera se estabiliza sem ir e voltar. Com menos amortecimento, ela ultrapassa mais.',
    },
    response: { label: 'Resposta', info: 'Um tempo menor reage mais rápido.' },
    baseOnly: 'Clique em “Terminar animação” e altere o alvo, o nó do alvo, os eixos, “Relativo ao alvo” e a mola.',
  },
  scene: {
    title: 'Cena 3D',
    row: {
      camera: 'Seleciona a câmera. A distância focal, a posição e o desfoque de movimento dela estão na aba Câmera.',
      light: 'Seleciona a luz. A cor, a intensidade e a posição dela estão na aba Luz.',
    },
    addLight: {
      label: 'Adicionar luz',
      info: `Adiciona uma luz pontual, direcional, spot ou de área. Ela brilha sobre o centro do slide a ${groupedNumber(1000)} pixels de distância.`,
    },
    world: {
      title: 'Mundo',
      environment: {
        label: 'Ambiente',
        info: 'O que ilumina a cena de todos os lados e aparece nos reflexos. Com “Cor”, uma só cor ilumina a cena por igual.',
        maps: {
          studio: 'Estúdio',
          'photo-studio': 'Estúdio de fotografia',
          loft: 'Loft',
          sky: 'Céu',
          sunset: 'Pôr do sol',
        },
        atStep: 'Clique em “Terminar animação” e altere o ambiente. Aqui, você pode mudar para “Cor” e voltar.',
      },
      intensity: {
        label: 'Intensidade',
        info: 'Quanto brilha a luz que vem de todos os lados da cena. Em 0, ela não acrescenta nada.',
      },
      color: { label: 'Cor', info: 'Cor da luz que vem de todos os lados da cena.' },
      rotation: {
        label: 'Rotação',
        info: 'Quanto a luz e os reflexos do ambiente giram em torno da cena.',
        colored: 'Uma cor ilumina a cena por igual de todos os lados. Escolha outro ambiente para girar a luz.',
      },
    },
  },
});
