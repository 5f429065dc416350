/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
import type { Section } from '../english.ts';
/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
export const webPlayerText: Section<'webPlayer'> = () => {
  return {
    webPlayer: {
      play: { label: 'Reproduzir apresentação', info: 'Reproduz a apresentação sem cliques.' },
      stop: { label: 'Parar apresentação', info: 'Para neste slide.' },
      fullScreen: {
        enter: 'Tela cheia',
        exit: 'Sair da tela cheia',
        info: 'Entra na tela cheia ou sai dela.',
        refused: 'Não foi possível entrar na tela cheia neste navegador.',
      },
      /** With the name of the application in it. */
      madeWith: 'Feito com o VelMora',
      opening: 'Abrindo apresentação…',
      failed: 'Não foi possível abrir esta apresentação. Recarregue a página para tentar novamente.',
      noScript: 'Ative o JavaScript no navegador para reproduzir esta apresentação.',
      ended: {
        title: 'Este link de visualização não funciona mais',
        info: 'Peça um novo link à pessoa que o publicou.',
      },
      goToSlide: (number) => `Ir para o slide ${number}`,
      webVideo: 'Vídeo da web',
    },
  };
};
