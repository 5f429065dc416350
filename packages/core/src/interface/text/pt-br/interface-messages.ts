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
import { list, pluralWord, quote, quotedList } from './phrases.ts';

/** `unexpected` is what an unexpected failure says, with the way to its details. */
export function interfaceMessagesText(words: PlatformWords, unexpected: string) {
  // Order matters here: a later spread replaces an earlier entry with the same key, and the
  // entries written out below replace any of theirs. Each entry is a function that receives the
  // problem's values and returns a sentence; `internal.unexpected` takes none and returns the text
  // passed in. For `layout.text-direction`, `direction` is how the text is written, not the
  // current setting: `rtl` says the setting is “Esquerda para direita” and advises the opposite,
  // and every other value gives the reverse sentence.
  const authorMessages: MessageCatalogue = {
    ...valueMessages,
    ...descriptionMessages,
    ...fileMessages(words),
    ...tableAndPathMessages,
    ...sceneMessages(words),
    ...animationMessages(words),
    ...editMessages(words),
    ...serviceMessages(words),
    ...themeMessages(words),
    'internal.unexpected': () => unexpected,
    'image-generation.no-transparency': ({ model, providers }) =>
      `O modelo de imagem ${quote(model)} não consegue criar um fundo transparente. Em ${quote(`${words.standard.settings} › IA`)}, escolha um modelo de imagem de ${list(providers, 'disjunction')}. O modelo de imagem escolhido precisa de uma chave do provedor dele.`,
    'scene.picture-out-of-date': ({ id }) =>
      `${id} tem uma renderização desatualizada. Selecione o objeto e escolha “Renderizar”.`,
    'scene.picture-not-rendered': ({ id }) =>
      `${id} ainda não foi renderizado. Selecione o objeto e escolha “Renderizar”.`,
    'layout.text-direction': ({ id, direction }) =>
      direction === 'rtl'
        ? `O texto em ${id} é escrito da direita para a esquerda, mas a “Direção do texto” dele é “Esquerda para direita”. Escolha “Direita para esquerda” na aba Texto.`
        : `O texto em ${id} é escrito da esquerda para a direita, mas a “Direção do texto” dele é “Direita para esquerda”. Escolha “Esquerda para direita” na aba Texto.`,
    'scene.picture-code-backslash': ({ id, commands }) =>
      `No código da imagem ${id}, ${quotedList(commands)} ${pluralWord(commands.length, 'perdeu a barra invertida', 'perderam as barras invertidas')}. Escolha “Editar…” na aba Mídia e depois “Atualizar”.`,
  };
  // Marking is applied once to the merged catalogue, so entries from the spreads and those written
  // above go through it alike; a message added after this call would miss it. `quote` is handed
  // over as a function, not called, so the receiver can name things with the same quotation marks
  // as these sentences.
  return { authorMessages: withMarkedFileValues(authorMessages), messageName: quote };
}
