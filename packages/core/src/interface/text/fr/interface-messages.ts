/** The sentences of problems as windows show them, with their file values marked. */
import type { MessageCatalogue } from '../../../messages/format-message.ts';
import { withMarkedFileValues } from '../marked-file-values.ts';
import type { PlatformWords } from '../platform-words.ts';
import { animationMessages } from './messages/animation.ts';
import { descriptionMessages } from './messages/descriptions.ts';
import { editMessages } from './messages/edits.ts';
import { fileMessages } from './messages/files.ts';
import { sceneMessages } from './messages/scenes.ts';
import { serviceMessages } from './messages/services.ts';
import { tableAndPathMessages } from './messages/tables-and-paths.ts';
import { themeMessages } from './messages/themes.ts';
import { valueMessages } from './messages/values.ts';
import { list, quote } from './phrases.ts';

/**
 * Assembles the French catalogue of problem messages from one catalogue per subject, adds a few
 * messages of its own, and passes the whole through withMarkedFileValues. Catalogues that depend
 * on the platform are functions called with the platform words. The quoted command name is built
 * once, so both rendering messages name it identically.
 */
const RENDER = quote('Effectuer le rendu');

/** `unexpected` is what an unexpected failure says, with the way to its details. */
export function interfaceMessagesText(words: PlatformWords, unexpected: string) {
  // Spread order matters: if two catalogues share a key, the later one wins without an error, and
  // the entries written out below override all the spread ones.
  const authorMessages: MessageCatalogue = {
    ...valueMessages,
    ...descriptionMessages,
    ...fileMessages(words),
    ...tableAndPathMessages,
    ...sceneMessages,
    ...animationMessages,
    ...editMessages(words),
    ...serviceMessages(words),
    ...themeMessages(words),
    'internal.unexpected': () => unexpected,
    'image-generation.no-transparency': ({ model, providers }) =>
      `Le modèle d’image ${quote(model)} ne peut pas créer d’arrière-plan transparent. Dans ${quote(`${words.standard.settings} › IA`)}, choisissez un modèle d’image de ${list(providers, 'disjunction')}. Le modèle d’image choisi nécessite une clé de son fournisseur.`,
    'scene.picture-out-of-date': ({ id }) =>
      `L’objet ${id} a un rendu qui n’est plus à jour. Sélectionnez-le, puis choisissez ${RENDER}.`,
    'scene.picture-not-rendered': ({ id }) =>
      `L’objet ${id} n’a pas encore de rendu. Sélectionnez-le, puis choisissez ${RENDER}.`,
  };
  // Marking happens last so that it covers the inline messages too. The quote function itself is
  // handed over, not a result of calling it.
  return { authorMessages: withMarkedFileValues(authorMessages), messageName: quote };
}
