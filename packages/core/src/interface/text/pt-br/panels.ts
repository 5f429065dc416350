/** The link editor, the Layers pane and the accessibility check. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { platformVerbs } from './platform-words.ts';
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';

/**
 * Builds the texts of the link editor, the Layers pane and the accessibility check for one
 * platform. The verbs and the rename key are worked out once per call and fixed into the strings,
 * so another platform's `words` need a new call. Entries that depend on a state, a name or a scope
 * are functions, called when the control is drawn. Where a kind or scope is looked up with
 * `ownEntry`, the text after `??` is a real case and not just a safeguard: it serves web pages,
 * slides and the inspector.
 */
export const panelsText: Section<'link' | 'layers' | 'accessibility'> = (words) => {
  // `deleted` must be a participle without its last letter: the lock texts below add the "o" that
  // agrees with "objeto".
  const verbs = platformVerbs(words.mac);
  // Shown in the rename row of `columnRows`, next to the double click. A Mac names its Return key
  // there, other platforms F2.
  const renameKey = words.mac ? words.return : 'F2';

  return {
    link: {
      title: 'Link',
      kind: {
        label: 'Link para',
        accessibleName: 'Tipo do link',
        info: 'Link para uma página da web, um e-mail, um número de telefone ou um slide.',
        webpage: 'Página da web',
        email: 'E-mail',
        phone: 'Número de telefone',
        slide: 'Slide',
      },
      destination: {
        // A web page has no entry and takes "Link", as would any kind added later.
        label: (kind) => ownEntry({ slide: 'Slide', email: 'Para', phone: 'Número' }, kind) ?? 'Link',
        accessibleName: 'Destino do link',
        webpagePlaceholder: 'https://exemplo.com.br',
        slideInfo: 'O slide para o qual o link leva.',
        slideRows: [inputRow('Digitar o número dele', 'Escolher esse slide')],
        slidePlaceholder: 'Escolha um slide',
        // A slide without a title, or with an empty one, shows its number alone: 3 and "Metas"
        // give "3. Metas", 3 by itself gives "3".
        slideChoice: (number, title?) => (title ? `${number}. ${title}` : `${number}`),
        info: 'O endereço ou o número para o qual o link leva.',
      },
      display: { label: 'Texto', accessibleName: 'Texto do link', info: 'O texto do link.' },
      remove: { label: 'Remover', title: 'Remover link', info: 'Remove o link. O texto ou o objeto continua.' },
      open: {
        info: 'Salva as alterações e segue o link.',
        // Names what following the link will do for its kind. Web pages take the general "Abrir
        // link".
        label: (kind) =>
          ownEntry({ slide: 'Ir para o slide', email: 'Escrever e-mail', phone: 'Ligar' }, kind) ?? 'Abrir link',
      },
      chooseSlide: 'Escolha um slide desta apresentação.',
      enterDisplay: 'Digite o texto do link.',
      unavailable: 'Não foi possível alterar o link.',
    },
    layers: {
      title: 'Camadas',
      kinds: {
        text: 'Texto',
        table: 'Tabela',
        image: 'Imagem',
        video: 'Vídeo',
        audio: 'Áudio',
        'web-video': 'Vídeo da web',
        shape: 'Forma',
        path: 'Caminho',
        icon: 'Ícone',
        line: 'Linha',
        chart: 'Gráfico',
        group: 'Grupo',
        camera: 'Câmera',
        world: 'Mundo',
        model: 'Modelo 3D',
        light: 'Luz',
        'shadow-catcher': 'Captador de sombras',
        floor: 'Piso',
      },
      stageLights: { key: 'Luz principal', top: 'Luz superior' },
      camera: {
        title: 'Câmera',
        info: 'Seleciona a câmera. A distância focal, a posição e o desfoque de movimento dela estão na aba Câmera.',
      },
      visibility: {
        // Names what a click will do, not the present state: a shown object offers "Ocultar".
        // Swapping the two words would make the button say the opposite of its effect.
        title: (shown) => (shown ? 'Ocultar' : 'Mostrar'),
        // Adds the object's name, so that the same button reads differently from row to row:
        // "Ocultar Logo", "Ocultar Título".
        label: (shown, name) => `${shown ? 'Ocultar' : 'Mostrar'} ${name}`,
        info: 'Um objeto oculto não aparece no canvas nem ao apresentar e exportar.',
      },
      lock: {
        // The action again and not the state: a locked object offers "Desbloquear".
        title: (locked) => (locked ? 'Desbloquear' : 'Bloquear'),
        label: (locked, name) => `${locked ? 'Desbloquear' : 'Bloquear'} ${name}`,
        info: `Um objeto bloqueado não pode ser movido, editado nem ${verbs.deleted}o.`,
        // A lock set in the theme binds the levels below it and leaves the object editable where
        // it was set. The master sentence therefore names layouts and slides, the other one slides
        // alone. Any scope but "master" gets the layout wording.
        themeInfo: (scope) =>
          scope === 'master'
            ? `Um objeto bloqueado não pode ser movido, editado nem ${verbs.deleted}o nos layouts nem nos slides. No mestre, isso ainda é possível.`
            : `Um objeto bloqueado não pode ser movido, editado nem ${verbs.deleted}o nos slides. Neste layout, isso ainda é possível.`,
      },
      group: {
        // A collapsed group offers "Expandir", the action that is still open to it.
        label: (collapsed, name) => `${collapsed ? 'Expandir' : 'Recolher'} ${name}`,
        title: 'Grupo',
        info: 'Expande ou recolhe o grupo.',
      },
      children: { title: 'Filhos', info: 'Expande ou recolhe os objetos que se movem com ele.' },
      // Any scope other than a layout or the master is worded as a slide.
      empty: (scope) =>
        ownEntry({ layout: 'Nenhum objeto neste layout.', master: 'Nenhum objeto no mestre.' }, scope) ??
        'Nenhum objeto neste slide.',
      master: 'Mestre',
      masterObject: {
        title: 'Objeto do mestre',
        // The advice differs by scope: from a layout the user is sent to the master to edit, while
        // on a slide selecting the object is enough. Any scope but "layout" gets the slide
        // wording.
        info: (scope) =>
          scope === 'layout'
            ? 'Bloqueie, desbloqueie, mostre ou oculte o objeto neste layout. Edite-o no mestre.'
            : 'Bloqueie, desbloqueie, mostre ou oculte o objeto neste slide. Selecione-o para editá-lo.',
        // `scope` is written into the sentence as it stands, after the masculine "neste". "slide"
        // and "layout" are the same words in Portuguese, so they fit: "Ocultar Logo neste layout".
        // A scope whose Portuguese name differs or is feminine would need its own wording.
        label: (shown, name, scope) => `${shown ? 'Ocultar' : 'Mostrar'} ${name} neste ${scope}`,
        // Puts `scope` after "neste" in the same way, so a new scope has to be handled in both
        // labels.
        lockLabel: (locked, name, scope) => `${locked ? 'Desbloquear' : 'Bloquear'} ${name} neste ${scope}`,
      },
      dock: {
        divider: { label: 'Altura de Camadas', info: 'Arraste para redimensionar.' },
        heading: {
          title: 'Camadas',
          info: 'Mostra ou oculta Camadas.',
          rows: [inputRow(words.secondaryClickStart, 'Mover para a esquerda do inspetor')],
        },
        columnInfo: 'Os objetos do slide, do layout ou do mestre em que você está, incluindo os ocultos.',
        columnRows: [
          inputRow('Arrastar', 'Reordenar ou agrupar'),
          inputRow(['Clicar duas vezes no nome', words.or, renameKey], 'Renomear'),
          commandRow('toggle-layers', 'Mostrar ou ocultar'),
          inputRow(words.secondaryClickStart, 'Mover para baixo do inspetor'),
        ],
      },
      paneDivider: {
        // The inspector is the fallback, so a new pane needs an entry here or its divider is
        // announced as the inspector's.
        label: (pane) =>
          ownEntry(
            { left: 'Largura da barra lateral', layers: 'Largura de Camadas', media: 'Largura de Mídia' },
            pane,
          ) ?? 'Largura do inspetor',
        info: 'Arraste para redimensionar.',
      },
    },
    accessibility: {
      title: 'Acessibilidade',
      close: { label: 'Fechar acessibilidade', info: 'Volta ao inspetor.' },
      empty: 'Nenhum problema encontrado.',
      layout: 'Layout',
      slide: (number) => `Slide ${number}`,
      reveal: 'Seleciona este objeto no slide dele.',
      // Both figures are written as they come, with ":1" added. Rounding and the decimal comma are
      // up to the caller: "3,2" and "4,5" give "Contraste de 3,2:1, precisa de 4,5:1".
      contrast: (ratio, needed) => `Contraste de ${ratio}:1, precisa de ${needed}:1`,
      // Unlike the contrast figures, the percentage is formatted here for pt-BR. "Mostrada" and
      // "dela" are feminine to agree with "imagem", as is the label "Ampliada" below.
      enlarged: (percent) => `Mostrada em ${percentText(percent, 'pt-BR')} dos pixels dela`,
      description: {
        label: 'Texto alternativo',
        placeholder: 'Descreva o que aparece',
        info: 'Os leitores de tela o leem em voz alta.',
        chartInfo: 'Os leitores de tela o leem no lugar dos rótulos e valores do gráfico.',
      },
      decorative: { label: 'Marcar como decorativo', info: 'Os leitores de tela o ignoram.' },
      repair: {
        color: { label: 'Cor do texto', info: 'Este problema some quando o texto tem contraste suficiente.' },
        stroke: { info: 'Este problema some quando o contorno tem contraste suficiente.' },
        opacity: {
          label: 'Opacidade',
          ariaLabel: '% de opacidade do texto',
          info: 'A opacidade total dá o maior contraste.',
        },
      },
      kinds: {
        'missing-alt': {
          label: 'Sem texto alternativo',
          info: 'Imagens, vídeos, ícones, gráficos e modelos 3D sem texto alternativo.',
        },
        'low-text-contrast': { label: 'Difícil de ler', info: 'Texto com pouco contraste.' },
        'image-enlarged': {
          label: 'Ampliada',
          info: 'Imagens mostradas em um tamanho maior que a resolução delas permite.',
        },
      },
    },
  };
};
