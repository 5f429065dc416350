/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
import type { Section } from '../english.ts';

export const webPlayerText: Section<'webPlayer'> = () => ({
  webPlayer: {
    play: { label: 'Reproducir presentación', info: 'Reproducir la presentación sin clics.' },
    stop: { label: 'Detener presentación', info: 'Detenerla en esta diapositiva.' },
    fullScreen: {
      enter: 'Pantalla completa',
      exit: 'Salir de pantalla completa',
      info: 'Ver en pantalla completa o salir de ella.',
      refused: 'No se pudo ver en pantalla completa en este navegador.',
    },
    /** With the name of the application in it. */
    madeWith: 'Hecho con VelMora',
    opening: 'Abriendo presentación…',
    failed: 'No se pudo abrir esta presentación. Vuelve a cargar la página para volver a intentarlo.',
    noScript: 'Activa JavaScript en tu navegador para reproducir esta presentación.',
    ended: {
      title: 'Este enlace de visualización ya no funciona',
      info: 'Pide un enlace nuevo a la persona que lo publicó.',
    },
    goToSlide: (number) => `Ir a la diapositiva ${number}`,
    webVideo: 'Video web',
  },
});
