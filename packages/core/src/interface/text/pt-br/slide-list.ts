/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { counted, list, slideName } from './phrases.ts';

/**
 * Turns `words` into the texts of the slide list and the find bar. Labels that depend on the
 * platform are put together once per call, while entries taking a slide, a count or a state are
 * functions run for each use. Menu commands pass through `menuCase`; ordinary sentences take their
 * verbs from `verbs` or `words.standard`.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  // Menu labels are written here with title capitals and handed to this function, which settles
  // the capitals for the platform. Text that is not a menu command is written in sentence case
  // directly.
  const { menuCase } = portugueseCasing(words.mac);
  // Needed for `toFind`, the infinitive used inside sentences such as "Substituir e …", where the
  // button word from `words.standard.find` would bring its own capital.
  const verbs = platformVerbs(words.mac);
  // The menu path quoted in both 3D hints, for a slide and for a section. Building it once keeps
  // the two hints the same and gives the command its menu capitals.
  const renderAll = `Apresentar › ${menuCase('Renderizar Tudo')}`;

  return {
    slideList: {
      slideName,
      // Parentheses mark an omitted slide by its number alone: 4 becomes "(4)".
      skippedNumber: (number) => `(${number})`,
      // Includes the article in lower case, so it fits in the middle of a sentence but cannot open
      // one.
      slideInSentence: (number) => `o slide ${number}`,
      // Takes the slide's id instead of a number, because a slide that was not found has no
      // position to report.
      missingInSentence: (slide) => `o slide "${slide}" (não encontrado)`,
      lightTable: 'Mesa de luz',
      slides: 'Slides',
      unavailable: 'Não pode ser mostrado',
      outline: {
        label: 'Esboço',
        slideInfo: 'Mostra este slide.',
        edit: 'Editar texto',
        editInfo: 'Edita o Markdown.',
        source: 'Markdown',
        sourceInfo: 'O slide é atualizado enquanto você digita.',
        sourceRows: [
          inputRow(words.keyCaps.tab, 'Aumentar o recuo em uma lista ou no código, ou digitar uma tabulação'),
          inputRow(
            ['shift', words.keyCaps.tab],
            'Diminuir o recuo em uma lista ou no código, tirar da lista um item do primeiro nível ou remover uma tabulação',
          ),
          inputRow('F6', 'Ir para o próximo painel'),
        ],
      },
      view: { label: 'Vista da barra lateral', info: 'O que a barra lateral mostra.' },
      addSlide: { info: 'Adiciona um slide com o layout que você escolher.' },
      filmstrip: {
        label: 'Tira de slides',
        info: 'Os slides aparecem aqui enquanto a barra lateral está oculta ou mostra o Agente.',
        // Identifies the section by number, not by its name.
        section: (number) => `Seção ${number}`,
        sectionInfo: 'Seleciona os slides da seção.',
      },
      section: {
        title: 'Seção',
        // Names what the click will do, not the present state: a collapsed section offers
        // "Expandir", an open one "Recolher".
        disclosure: (collapsed, name) => `${collapsed ? 'Expandir' : 'Recolher'} ${name}`,
        disclosureInfo: 'Expande ou recolhe a seção.',
        info: 'Seleciona os slides da seção.',
        rows: [inputRow('Clicar duas vezes no nome', 'Renomear'), inputRow('Arrastar', 'Mover a seção')],
      },
      sectionName: { label: 'Nome da seção', info: 'Dá um nome à seção.' },
      // Assembles one description from optional pieces. A condition that fails leaves false or an
      // empty string, which `filter(Boolean)` drops before the join, so each piece carries its own
      // leading comma or colon. An unshowable slide says so in place of its title. With title
      // "Vendas", no badges and selected media in use, the slide's name is followed by ": Vendas,
      // usa a mídia selecionada".
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? ', não pode ser mostrado' : title && `: ${title}`,
          badges.length > 0 && `, com ${list(badges)}`,
          usesSelectedMedia && ', usa a mídia selecionada',
          unrendered3d && ', tem objetos 3D que ainda não foram renderizados',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: 'Slide',
        lightTableInfo: 'Clique para selecionar. Arraste para mover.',
        lightTableRows: [inputRow(words.return, 'Abri-lo')],
        info: 'Clique para selecionar. Arraste para mover.',
        rows: [inputRow(words.return, 'Adicionar um slide depois dele')],
      },
      hideSkipped: { label: 'Ocultar slides omitidos', info: 'Mostra só os slides que não estão omitidos.' },
      thumbnailSize: { label: 'Tamanho das miniaturas', info: 'O tamanho em que a mesa de luz mostra cada slide.' },
      unrendered3d: {
        info: `Os objetos 3D do slide ainda não foram renderizados. Escolha “${renderAll}” para renderizá-los agora.`,
        section: 'Alguns objetos 3D desta seção ainda não foram renderizados',
        sectionInfo: `Escolha “${renderAll}” para renderizá-los agora.`,
      },
      mediaInSection: {
        // Only the verb and noun change: 1 gives "1 slide usa", 4 gives "4 slides usam".
        label: (count) =>
          count === 1 ? '1 slide usa a mídia selecionada' : `${count} slides usam a mídia selecionada`,
        info: 'Expanda a seção para ver quais.',
      },
      sectionMenu: {
        rename: menuCase('Renomear Seção'),
        remove: menuCase('Remover Seção'),
        removeAll: menuCase('Remover Todas as Seções'),
        collapseAll: menuCase('Recolher Tudo'),
        expandAll: menuCase('Expandir Tudo'),
        removeWithSlides: 'Remover seção e slides',
        moveUp: 'Mover seção para cima',
        moveDown: 'Mover seção para baixo',
      },
      slideMenu: { editLayout: menuCase('Editar Layout') },
    },
    find: {
      title: `${words.standard.find} e substituir`,
      close: { label: 'Fechar busca', info: 'Fecha a busca.' },
      mode: {
        label: 'Modo de busca',
        info: `Alterna entre ${verbs.toFind} e substituir e define se a busca considera palavras inteiras ou maiúsculas.`,
        find: words.standard.find,
        replace: menuCase(`${words.standard.find} e Substituir`),
        wholeWords: menuCase('Palavras Inteiras'),
        matchCase: menuCase('Diferenciar Maiúsculas'),
      },
      field: {
        label: `${words.standard.find} texto`,
        placeholder: words.standard.find,
        info: 'Procura no texto próprio de cada slide e nas notas da apresentação dele.',
      },
      previous: { info: 'Vai para a ocorrência anterior.' },
      next: { info: 'Vai para a próxima ocorrência.' },
      replaceWith: {
        label: 'Substituir por',
        info: 'O novo texto usa a formatação do primeiro caractere da ocorrência.',
      },
      replaceAll: { label: 'Substituir tudo', info: 'Substitui todas as ocorrências não bloqueadas.' },
      replaceAndFind: {
        label: `Substituir e ${verbs.toFind}`,
        info: 'Substitui esta ocorrência e vai para a próxima.',
      },
      replace: { label: 'Substituir', info: 'Substitui esta ocorrência.' },
      // The second part appears only when something was skipped. With 5 replaced and 2 skipped,
      // both counts are joined by " e "; with 5 and 0 only the first remains. A result of zero
      // replacements is still reported, since the first part has no condition.
      replaced: (replaced, skipped) =>
        `${counted(replaced, 'ocorrência substituída', 'ocorrências substituídas')}${skipped > 0 ? ` e ${counted(skipped, 'bloqueada ignorada', 'bloqueadas ignoradas')}` : ''}`,
      // Prints the position as passed, with no offset added, so the first match must come in as 1
      // to read "1 de 8".
      position: (number, count) => `${number} de ${count}`,
      // Both forms are supplied because the noun must agree with the count.
      matches: (count) => counted(count, 'ocorrência', 'ocorrências'),
      replaceFailed: 'Não foi possível substituir o texto',
      // Any reason other than "locked" is worded as hidden, so a third reason would need its own
      // branch here.
      location: (reason) => `Esta ocorrência está em um objeto ${reason === 'locked' ? 'bloqueado' : 'oculto'}.`,
    },
  };
};
