/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import type { serviceMessages as english } from '../../../../messages/english/services.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, counted } from '../phrases.ts';

export const serviceMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'work.too-much': () =>
    'Cette opération est trop longue ou demande trop de mémoire. Essayez quelque chose de plus petit ou de plus simple.',
  'format-command.unreadable': () => 'La présentation n’a pas pu être lue.',
  'format-command.layout-failed': () => 'Les diapositives n’ont pas pu être mises en page avec leur thème.',
  'format-command.changed': () => 'La présentation a changé pendant sa mise en forme. Mettez-la en forme de nouveau.',
  'outside.no-program': ({ name }) =>
    `Aucune application sur ${words.thisComputer} n’a ouvert «\u00A0${name}\u00A0». Choisissez-en une dans les ${words.mac ? 'réglages' : 'paramètres'} du système, puis réessayez.`,
  'agent.endpoint-failed': () =>
    'VelMora n’a pas pu ouvrir sa connexion pour les agents de codage. Redémarrez VelMora.',
  'output.files-changed': () => 'Un des fichiers de la présentation a changé pendant sa lecture. Réessayez.',
  'image-generation.no-prompt': () => 'Ajoutez une consigne.',
  'image-generation.no-style': () => 'Choisissez un style pour restyler l’image.',
  'image-generation.no-source': () => 'Générez ou choisissez d’abord une image.',
  'image-generation.picture-code': ({ id }) =>
    `VelMora ne peut ni générer ni restyler l’image ${id}, car elle est créée à partir de code.`,
  'image-generation.no-transparency': ({ model, providers }) =>
    `Le modèle d’image «\u00A0${model}\u00A0» ne peut pas créer d’arrière-plan transparent. Choisissez un modèle d’image de ${list(providers, 'disjunction')}. Le modèle d’image choisi nécessite une clé de son fournisseur.`,
  'image-styles.invalid-file': () =>
    'Ce fichier de styles n’est pas lisible par VelMora. Choisissez un fichier exporté depuis la bibliothèque de styles.',
  'image-styles.empty-file': () => 'Un fichier de styles a besoin d’au moins un style.',
  'publication.invalid-request': () => 'Demande de publication non valide.',
  'publication.upload-limit': () =>
    'Cette présentation est trop volumineuse pour être publiée. La limite est de 4\u00A0Go.',
  'publication.page-limit': () =>
    'Cette présentation est trop volumineuse pour être publiée. Ignorez des diapositives ou retirez des modèles 3D animés, puis publiez.',
  'publication.file-list-limit': () => 'Cette présentation contient trop de fichiers pour être publiée.',
  'publication.sign-in': () => 'Connectez-vous à VelMora pour publier.',
  'publication.sign-in-again': () => 'Connectez-vous de nouveau à VelMora pour publier.',
  'publication.invalid-account': () => 'Compte VelMora non valide.',
  'publication.verify-email': () => 'Vérifiez l’adresse e-mail de votre compte VelMora pour publier.',
  'publication.account-verification-unavailable': () => 'Le service des comptes est indisponible. Réessayez.',
  'publication.post-required': () => 'Utilisez POST pour les demandes de publication.',
  'publication.upload-id-used': () => 'Cet envoi a déjà été utilisé. Publiez de nouveau.',
  'publication.upload-unavailable': () => 'Cet envoi n’est plus disponible. Publiez de nouveau.',
  'publication.upload-expired': () => 'Cet envoi a expiré. Publiez de nouveau.',
  'publication.upload-incomplete': () => 'L’envoi de la présentation n’a pas pu se terminer. Publiez de nouveau.',
  'publication.edition-refused': () =>
    'Cette version de VelMora ne peut pas publier cette présentation. Mettez VelMora à jour, puis publiez de nouveau.',
  'publication.font-unavailable': ({ family }) =>
    `Le service de publication n’a pas encore la police ${family}. Publiez de nouveau plus tard.`,
  'publication.player-unavailable': () =>
    'Le service de publication n’accepte pas les présentations de cette version de VelMora. Utilisez une version publique pour publier.',
  'publication.unavailable': () => 'Le service de publication est indisponible. Réessayez.',
  'publication.changed': () =>
    'Les présentations publiées de ce compte ont changé. Choisissez «\u00A0Actualiser\u00A0», puis réessayez.',
  'publication.invalid-presentation': () => 'Identité de présentation non valide.',
  'publication.capacity': ({ limit }) =>
    `Ce compte peut publier au plus ${counted(limit, 'présentation', 'présentations')}. Supprimez un lien de consultation pour en publier une autre.`,
});
