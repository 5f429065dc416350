/** Combining shapes into one. */
import type { Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Supplies the Spanish texts for combining shapes: the four ways to do it, then the messages for
 * when it can't be done. The function ignores the platform words because nothing here differs
 * between systems. One message covers every structural condition at once, while animation and an
 * empty result have their own.
 */
export const mergeText: Section<'merge'> = () => ({
  merge: {
    title: 'Combinar',
    info: 'Combinar figuras en una sola. Para darle al resultado el estilo de una figura, selecciona esa figura primero.',
    rows: [
      inputRow('Unir', 'Todas las figuras juntas'),
      inputRow('Cruzar', 'Solo la superposición'),
      inputRow('Sustraer', 'Las figuras de adelante se recortan de la de atrás'),
      inputRow('Excluir', 'Todo menos la superposición'),
    ],
    cannot:
      'Combinar necesita dos o más figuras desbloqueadas en el mismo grupo o en ninguno, y recortadas por la misma máscara o sin máscara. Ninguna puede ser una máscara, una figura repetida, una figura con texto ni una figura de la disposición o del patrón.',
    animated: 'Combinar necesita figuras sin animación. Quita primero su animación.',
    empty: 'Combinar no dejaría nada de estas figuras. Prueba otra forma de combinarlas.',
  },
});
