/** Combining shapes into one. */
import type { Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Builds the Portuguese labels and messages for merging shapes from the platform words it is
 * given. Those words change one thing: the fourth row is named “Excluir” when `words.mac` is true
 * and “Excluir sobreposição” otherwise, with the same explanation. `cannot`, `animated` and
 * `empty` each give a different reason why a merge can't go ahead.
 */
export const mergeText: Section<'merge'> = (words) => ({
  merge: {
    title: 'Combinar',
    info: 'Combina formas em uma só. Para dar ao resultado o estilo de uma forma, selecione essa forma primeiro.',
    rows: [
      inputRow('Unir', 'Todas as formas juntas'),
      inputRow('Interseção', 'Só a sobreposição'),
      inputRow('Subtrair', 'As formas da frente recortadas da de trás'),
      inputRow(`${words.mac ? 'Excluir' : 'Excluir sobreposição'}`, 'Tudo menos a sobreposição'),
    ],
    cannot:
      'Combinar precisa de duas ou mais formas desbloqueadas no mesmo grupo ou em nenhum grupo, recortadas pela mesma máscara ou por nenhuma. Nenhuma delas pode ser uma máscara, uma forma repetida, uma forma com texto nem uma forma do layout ou do mestre.',
    animated: 'Combinar precisa de formas sem animação. Remova a animação delas primeiro.',
    empty: 'Combinar não deixaria nada destas formas. Tente outra maneira de combiná-las.',
  },
});
