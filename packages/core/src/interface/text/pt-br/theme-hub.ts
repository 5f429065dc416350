/** The theme hub: browsing its themes and publishing one. */
import type { Section } from '../english.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { groupedNumber, counted, quote } from './phrases.ts';

/**
 * Builds the Brazilian Portuguese text for two sections, themesWindow and publishTheme, from the
 * platform's words. The call returns one plain object: strings that depend on the platform are put
 * together once, during the call, while the entries that need a name, count or limit are functions
 * which the interface calls later. Their parameters carry no annotations because their types come
 * from Section, so a changed signature there shows up as a type error here.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => {
  // Menu commands are passed to menuCase in title case, as in “Nova Apresentação…”, so a new
  // literal needs its capitals written out. The sentences that quote a menu path depend on this to
  // match the platform's spelling.
  const { menuCase } = portugueseCasing(words.mac);
  // Needed for the sign-in hint alone, where theSettings follows “Abre” directly and so has to
  // bring its own article.
  const verbs = platformVerbs(words.mac);

  return {
    themesWindow: {
      title: 'Temas',
      search: {
        label: `${words.standard.find} temas`,
        placeholder: words.standard.find,
        info: 'Encontra temas da categoria escolhida pelo nome, pelo autor ou por uma palavra que os descreva.',
      },
      sort: {
        label: 'Ordenar',
        info: 'A ordem dos temas na lista.',
        names: { installs: 'Mais instalados', rating: 'Mais bem avaliados', new: 'Mais recentes' },
      },
      card: (name) => `Abre a página de ${quote(name)}.`,
      loading: 'Carregando temas…',
      pageLoading: 'Carregando tema…',
      empty: 'Nenhum tema encontrado.',
      // A missing author is told by undefined alone, so a caller without a name leaves the
      // argument out instead of passing an empty text. Both results start with “de”, which lets
      // the line follow a theme's title in either case.
      byline: (author?) => (author === undefined ? 'de autor anônimo' : `de ${author}`),
      // Both forms are spelled out because the plural of “instalação” is “instalações”, which no
      // added “s” could produce.
      installs: (count) => counted(count, 'instalação', 'instalações'),
      rating: (average, count) => `★ ${average.toFixed(1)} (${groupedNumber(count)})`,
      added: 'Adicionado',
      back: { label: 'Todos os temas', info: 'Volta à lista de temas.' },
      add: {
        label: 'Adicionar tema',
        info: `Adiciona o tema a “${words.standard.file} › ${menuCase('Nova Apresentação…')}”.`,
      },
      adding: 'Adicionando…',
      update: { label: 'Atualizar tema', info: 'Atualiza para esta versão.' },
      newPresentation: {
        label: 'Nova apresentação…',
        info: `Abre “${words.standard.file} › ${menuCase('Nova Apresentação…')}” com este tema selecionado.`,
      },
      slides: 'Slides de exemplo',
      tag: (tag) => `Mostra os temas com a etiqueta ${quote(tag)}.`,
      retry: { label: 'Tentar novamente', info: 'Carrega os temas novamente.' },
      pageRetry: { label: 'Tentar novamente', info: 'Carrega o tema novamente.' },
      rate: {
        label: 'A sua avaliação',
        star: (count) => counted(count, 'estrela', 'estrelas'),
        info: 'Dá ao tema este número de estrelas.',
        remove: { label: 'Remover avaliação', info: 'Remove as suas estrelas deste tema.' },
        pending: 'O VelMora está atualizando a sua avaliação no hub de temas.',
        signIn: { label: 'Entrar para avaliar…', info: `Abre ${verbs.theSettings} para entrar na conta do VelMora.` },
        signedOut: 'Entre na conta para avaliar temas.',
        own: 'Você não pode avaliar o seu próprio tema.',
      },
    },
    publishTheme: {
      title: 'Publicar tema',
      description: 'Qualquer pessoa pode adicionar o tema desta apresentação a partir do hub de temas.',
      loading: 'Lendo o tema…',
      // The quotation marks are typed into the sentence here, while the card and tag hints above
      // get theirs from quote.
      updates: (name) => `A publicação atualiza o seu tema “${name}”.`,
      name: { label: 'Nome', info: 'O nome com que o tema aparece na lista.' },
      category: { label: 'Categoria', choose: 'Escolher…', info: 'Onde o tema aparece na lista.' },
      descriptionField: {
        label: 'Descrição',
        // The limit is handed in and not written here. The matching message under problems takes a
        // limit too, and both should be given the same number, or the hint and the error would
        // disagree.
        info: (limit) => `Para que serve o tema. Até ${limit} caracteres.`,
      },
      tags: {
        label: 'Etiquetas',
        placeholder: 'trimestral, minimalista',
        info: (limit) => `Até ${limit} palavras de busca, separadas por vírgulas.`,
      },
      // Joins a count of slides with an optional remark about skipped ones and sets the result
      // into a fixed sentence. Both numbers come from the caller; nothing here checks that skipped
      // is no larger than slides.
      example: (slides, skipped) => {
        // The remark brings its own commas, one before and one after, because line text continues
        // with “ e as imagens”. With skipped at 0 the whole remark is an empty text, so the
        // sentence runs straight from the slide count to “e as imagens”, without a stray comma.
        const shown = `${counted(slides, 'slide', 'slides')}${skipped > 0 ? `, ${counted(skipped, 'deles omitido', 'deles omitidos')},` : ''}`;
        return `Esta apresentação se torna o exemplo do tema: ${shown} e as imagens e os modelos 3D que estão neles. As notas e os comentários continuam privados.`;
      },
      // The singular is chosen for exactly 1; 0 would take the plural form, as in “0 arquivos”.
      leftOut: (count) =>
        count === 1
          ? 'O exemplo do tema deixa de fora 1 arquivo de vídeo ou áudio.'
          : `O exemplo do tema deixa de fora ${count} arquivos de vídeo ou áudio.`,
      license:
        'Qualquer pessoa pode usar, alterar e compartilhar este tema, inclusive para uso comercial. Ao publicar, você confirma que pode compartilhar todas as imagens e todos os modelos 3D dele.',
      problems: {
        name: 'Dê um nome ao tema.',
        category: 'Escolha uma categoria.',
        description: (limit) => `Encurte a descrição para ${limit} caracteres.`,
        // This maximum is a parameter, whereas the 2 to 24 characters in the next message are part
        // of its wording and have to be edited by hand if that rule changes.
        tagCount: (limit) => `Use até ${limit} etiquetas.`,
        tag: 'Cada etiqueta deve ter de 2 a 24 caracteres. Use só as letras de a a z, algarismos, espaços e hifens.',
      },
      publish: { label: 'Publicar', info: 'Coloca o tema na lista do hub de temas.' },
      update: { label: 'Publicar atualização', info: 'Publica uma nova versão.' },
      again: 'Publicar novamente',
      checking: 'Verificando tema… A publicação pode levar alguns minutos.',
      rejected: 'O hub de temas não pode aceitar este tema.',
      publicName: {
        label: 'Nome público de autor',
        why: 'Os temas mostram quem os fez. Este nome aparece em todos os temas que você publica.',
        info: 'O seu nome nos seus temas.',
        save: { label: 'Publicar', info: 'Salva o nome e publica no hub de temas.' },
      },
      published: (name) => `“${name}” foi publicado. Qualquer pessoa pode adicioná-lo a partir do hub de temas.`,
      // “publicada” agrees with “atualização”, not with the theme, which is why it differs from
      // “publicado” in the message above.
      updated: (name) => `Uma atualização de “${name}” foi publicada.`,
      view: { label: 'Ver no hub de temas', info: 'Abre a página do tema.' },
      done: { info: 'Fecha.' },
      cancel: { info: 'Fecha sem publicar.', unanswered: 'Fecha. O tema já pode estar publicado.' },
      needsPresentation: {
        message: 'Abra a apresentação cujo tema você quer publicar.',
        detail: `Depois escolha “${words.standard.file} › ${menuCase('Publicar Tema…')}” na janela dela. A apresentação se torna o exemplo do tema.`,
      },
      fromThemes: { label: 'Publicar tema…', info: 'Publica no hub de temas o tema de uma apresentação aberta.' },
    },
  };
};
