/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
import type { Section } from '../english.ts';

export const webPlayerText: Section<'webPlayer'> = () => ({
  webPlayer: {
    play: { label: 'Lire la présentation', info: 'Lire la présentation sans clics.' },
    stop: { label: 'Arrêter la présentation', info: 'S’arrêter sur cette diapositive.' },
    fullScreen: {
      enter: 'Plein écran',
      exit: 'Quitter le mode plein écran',
      info: 'Activer ou quitter le mode plein écran.',
      refused: 'Impossible de passer en plein écran dans ce navigateur.',
    },
    /** With the name of the application in it. */
    madeWith: 'Créé avec VelMora',
    opening: 'Ouverture de la présentation…',
    failed: 'Cette présentation n’a pas pu s’ouvrir. Rechargez la page pour réessayer.',
    noScript: 'Activez JavaScript dans votre navigateur pour lire cette présentation.',
    ended: {
      title: 'Ce lien de consultation ne fonctionne plus',
      info: 'Demandez un nouveau lien à la personne qui l’a publié.',
    },
    goToSlide: (number) => `Aller à la diapositive ${number}`,
    webVideo: 'Vidéo web',
  },
});
