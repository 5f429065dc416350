/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */
import type { descriptionMessages as english } from '../../../../messages/english/descriptions.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';

export const descriptionMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'describe.color': () => 'un rôle de couleur ou une couleur hexadécimale',
  'describe.hex-color': () => 'une couleur hexadécimale, comme "#E85D3F"',
  'describe.opaque-color': () => 'un rôle de couleur ou une couleur hexadécimale sans alpha, comme "#000000"',
  'describe.calendar-date': () => 'une date valide du calendrier au format AAAA-MM-JJ, comme "2026-03-14"',
  'describe.locale': () => 'une balise de langue, comme "sv" ou "sv-SE"',
  'describe.utc-time': () => 'un horodatage UTC à la milliseconde, comme "2026-10-17T19:30:00.000Z"',
  'describe.relative-file-path': () => 'un chemin de fichier dans le dossier de la présentation',
  'describe.prompt': () => 'du texte sans caractère NUL',
  'describe.image-style': () => 'du texte non vide et sans caractère NUL',
  'describe.image-style-or-none': () => 'du texte non vide et sans caractère NUL, ou "none"',
  'describe.image-style-not-none': () =>
    'du texte non vide, sans caractère NUL et autre que "none", entouré ou non d’espaces',
  'describe.one-line': () => 'une seule ligne, sans caractère de contrôle ni saut de ligne',
  'describe.path-data': () => 'des données de tracé SVG',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>',
  'describe.text-style-name': () => 'un nom de style de texte',
  'describe.model-node-name': () => 'le nom d’un des nœuds du modèle',
  'describe.stable-id': () => 'un identifiant, comme "title-card"',
  'describe.object-id': () => 'l’identifiant d’un objet',
  'describe.sha256': () => '64 chiffres hexadécimaux en minuscules',
  'describe.format-version': () => 'une version de format entre guillemets, comme "1.0"',
  'describe.theme-key': () => 'une clé de thème, comme "basic"',
  'describe.theme-file-path': () =>
    'un chemin de fichier situé dans le dossier du thème, non masqué, autre que manifest.json et hors des dossiers previews et example',
  'describe.presentation-audio-file': () => 'un fichier audio du dossier media ou generated de la présentation',
  'describe.object-parameter': () => 'l’identifiant d’un objet, un point et un paramètre, comme "card.opacity"',
  'describe.constraint-id': () => 'un identifiant, comme "look"',
  'describe.guide-id': () => 'un identifiant, comme "guide-a1b2"',
  'describe.presentation-image': () => 'une image du dossier media ou generated de la présentation',
  'describe.scheme-name': () => 'un nom de jeu de couleurs',
  'describe.scheme-color': () =>
    'une couleur hexadécimale, comme "#E85D3F", ou une couleur de marque, comme "{brand.colors.coral}"',
  'describe.brand-color-name': () => 'le nom d’une couleur de marque, comme "coral"',
  'describe.step-id': () => 'un identifiant, comme "show-chart"',
  'describe.keyframe-id': () => 'l’identifiant d’une image clé, comme "card-settles"',
  'describe.glb': () => 'le chemin d’un fichier GLB par rapport au dossier de la présentation',
  'describe.supported-image': () =>
    'le chemin d’une image prise en charge dans le dossier media ou generated de la présentation, comme "media/photo.png"',
  'describe.theme-supported-image': () =>
    'le chemin d’une image prise en charge dans le dossier du thème, hors des dossiers previews et example',
  'describe.icon-name': () => 'le nom d’une icône Lucide incluse',
  'describe.nonblank-line': () => 'une seule ligne non vide, sans caractère de contrôle ni saut de ligne',
  'describe.comment-author-id': () =>
    '"local:" suivi d’un UUID en minuscules, "dropbox:" suivi d’un identifiant de compte Dropbox qui commence par "dbid:", ou "microsoft:" suivi d’un identifiant de compte Microsoft, soit un UUID en minuscules, soit 16 chiffres hexadécimaux en minuscules',
  'describe.nonblank-text': () => 'du texte non vide et sans caractère NUL',
  'describe.well-formed-text': () => 'du texte sans caractère de substitution isolé comme \\ud800',
};
