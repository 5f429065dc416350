/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import type { serviceMessages as english } from '../../../../messages/english/services.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, counted } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Returns one function per key, each giving a finished sentence from the values passed in. No
 * entry here wraps another message, so none takes the `word` callback. In `outside.no-program` the
 * letter "n" is joined straight onto `words.thisComputer`, so that value has to begin with a word
 * that contracts with "em": "este computador" would give "neste computador". The 4 GB in
 * `publication.upload-limit` is plain text, while the limit in `publication.capacity` is passed
 * in, so a changed upload limit has to be edited here by hand.
 */
export const serviceMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Looked up once, when the catalogue is built, and shared by the two entries that name a
  // platform action. `inSettings` stands in mid-sentence before "do sistema", so it must bring its
  // own preposition and read on into those words. `Delete` is the capitalised form because it
  // opens the second sentence of `publication.capacity`, after the count of presentations. That
  // count passes both "apresentação" and "apresentações", so the noun can agree with the limit. A
  // catalogue built for one platform keeps its verbs, so the other platform needs its own.
  const verbs = platformVerbs(words.mac);
  return {
    'work.too-much': () => 'Isto demora demais ou precisa de memória demais. Tente algo menor ou mais simples.',
    'format-command.unreadable': () => 'Não foi possível ler a apresentação.',
    'format-command.layout-failed': () => 'Não foi possível diagramar os slides com o tema deles.',
    'format-command.changed': () => 'A apresentação mudou enquanto era formatada. Formate-a novamente.',
    'outside.no-program': ({ name }) =>
      `Nenhum aplicativo n${words.thisComputer} abriu “${name}”. Escolha um para ele ${verbs.inSettings} do sistema e tente novamente.`,
    'agent.endpoint-failed': () =>
      'O VelMora não conseguiu abrir a conexão para agentes de programação. Reinicie o VelMora.',
    'output.files-changed': () => 'Um dos arquivos da apresentação mudou enquanto era lido. Tente novamente.',
    'image-generation.no-prompt': () => 'Adicione um prompt.',
    'image-generation.no-style': () => 'Escolha um estilo para reestilizar a imagem.',
    'image-generation.no-source': () => 'Gere ou escolha uma imagem primeiro.',
    'image-generation.picture-code': ({ id }) =>
      `O VelMora não pode gerar nem reestilizar a imagem ${id} porque ela é feita a partir de código.`,
    'image-generation.no-transparency': ({ model, providers }) =>
      `O modelo de imagem “${model}” não consegue criar um fundo transparente. Escolha um modelo de imagem de ${list(providers, 'disjunction')}. O modelo de imagem escolhido precisa de uma chave do provedor dele.`,
    'image-styles.invalid-file': () =>
      'Este não é um arquivo de estilos que o VelMora leia. Escolha um arquivo exportado da biblioteca de estilos.',
    'image-styles.empty-file': () => 'Um arquivo de estilos precisa de pelo menos um estilo.',
    'publication.invalid-request': () => 'Solicitação de publicação inválida.',
    'publication.upload-limit': () => 'Esta apresentação é grande demais para ser publicada. O limite é de 4 GB.',
    'publication.page-limit': () =>
      'Esta apresentação é grande demais para ser publicada. Omita slides ou remova modelos 3D animados e publique.',
    'publication.file-list-limit': () => 'Esta apresentação tem arquivos demais para ser publicada.',
    'publication.sign-in': () => 'Entre na conta do VelMora para publicar.',
    'publication.sign-in-again': () => 'Entre novamente na conta do VelMora para publicar.',
    'publication.invalid-account': () => 'Conta do VelMora inválida.',
    'publication.verify-email': () => 'Confirme o e-mail da sua conta do VelMora para publicar.',
    'publication.account-verification-unavailable': () => 'O serviço de contas não está disponível. Tente novamente.',
    'publication.post-required': () => 'Use POST para solicitações de publicação.',
    'publication.upload-id-used': () => 'Este envio já foi usado. Publique novamente.',
    'publication.upload-unavailable': () => 'Este envio não está mais disponível. Publique novamente.',
    'publication.upload-expired': () => 'Este envio expirou. Publique novamente.',
    'publication.upload-incomplete': () => 'Não foi possível concluir o envio da apresentação. Publique novamente.',
    'publication.edition-refused': () =>
      'Esta versão do VelMora não pode publicar esta apresentação. Atualize o VelMora e publique novamente.',
    'publication.font-unavailable': ({ family }) =>
      `O serviço de publicação ainda não tem a fonte ${family}. Publique novamente mais tarde.`,
    'publication.player-unavailable': () =>
      'O serviço de publicação não aceita apresentações desta versão do VelMora. Use uma versão lançada para publicar.',
    'publication.unavailable': () => 'O serviço de publicação não está disponível. Tente novamente.',
    'publication.changed': () =>
      'As apresentações publicadas desta conta mudaram. Escolha “Recarregar” e tente novamente.',
    'publication.invalid-presentation': () => 'Identidade de apresentação inválida.',
    'publication.capacity': ({ limit }) =>
      `Esta conta pode publicar no máximo ${counted(limit, 'apresentação', 'apresentações')}. ${verbs.Delete} um link de visualização para publicar outra.`,
  };
};
