/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { portugueseCasing } from './casing.ts';
import { counted } from './phrases.ts';

/**
 * Of `words`, only the platform flag is read here, and only for the casing of the menu's title;
 * the remaining texts are the same on both platforms.
 */
export const writingText: Section<'writing'> = (words) => {
  const { menuCase } = portugueseCasing(words.mac);

  return {
    writing: {
      menu: menuCase('Ferramentas de Escrita'),
      language: {
        label: 'Idioma',
        placeholder: 'Escolha um idioma',
        info: 'O idioma para o qual o texto é traduzido.',
      },
      noChanges: 'Nada para alterar.',
      done: {
        label: 'Concluído',
        info: 'Mantém as alterações.',
        working: 'O VelMora ainda está trabalhando no texto.',
        chooseLanguage: 'Escolha primeiro um idioma.',
      },
      revert: { label: 'Reverter', info: 'Mantém o texto como era.' },
      panel: {
        label: 'Pré-visualização das ferramentas de escrita',
        info: 'As palavras riscadas são removidas. As palavras realçadas as substituem.',
      },
      invalidResponse: 'O modelo de escrita deu uma resposta inesperada. Tente novamente.',
      noWords: 'Não há palavras aqui para revisar.',
      noSlideWords: 'Este slide não tem palavras a partir das quais escrever notas.',
      drafting: 'Escrevendo notas da apresentação…',
      presentationChanged: 'A apresentação mudou. Tente novamente.',
      nothingToCorrect: 'A revisão não encontrou nada para corrigir.',
      leftAsWas:
        'As ferramentas de escrita não podem fazer algumas alterações perto de campos, quebras de linha e Markdown mantido como está escrito.',
      // Reports a finished proofreading from two counts, naming only the parts that apply. With 2
      // corrections and 1 paragraph kept, it says that the proofreading made 2 corrections and
      // left 1 paragraph as it was.
      corrected: (corrections, paragraphsKept) => {
        const made = counted(corrections, 'correção', 'correções');
        // Returns before the clause about kept paragraphs is built, so that clause never speaks of
        // zero paragraphs. Zero corrections with nothing kept also end here.
        if (paragraphsKept === 0) return `A revisão fez ${made}.`;
        // The whole phrase is passed in both forms, since the verb changes with the noun:
        // “parágrafo como estava”, but “parágrafos como estavam”.
        const left = `deixou ${counted(paragraphsKept, 'parágrafo como estava', 'parágrafos como estavam')}`;
        // At least one paragraph was kept by this point. With no corrections, the first clause is
        // dropped, so the sentence only tells what was left.
        return corrections === 0 ? `A revisão ${left}.` : `A revisão fez ${made} e ${left}.`;
      },
      kinds: {
        proofread: { title: 'Revisar', working: 'Revisando…' },
        rewrite: { title: 'Reescrever', working: 'Reescrevendo…' },
        shorten: { title: 'Encurtar', working: 'Encurtando…' },
        translate: { title: 'Traduzir', working: 'Traduzindo…' },
      },
    },
  };
};
