/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */
import type { descriptionMessages as english } from '../../../../messages/english/descriptions.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';

export const descriptionMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'describe.color': () => 'uma função de cor ou uma cor hexadecimal',
  'describe.hex-color': () => 'uma cor hexadecimal, como "#E85D3F"',
  'describe.opaque-color': () => 'uma função de cor ou uma cor hexadecimal sem alfa, como "#000000"',
  'describe.calendar-date': () => 'uma data válida do calendário no formato YYYY-MM-DD, como "2026-03-14"',
  'describe.locale': () => 'um código de idioma, como "sv" ou "sv-SE"',
  'describe.utc-time': () => 'um horário UTC com milissegundos, como "2026-10-17T19:30:00.000Z"',
  'describe.relative-file-path': () => 'o caminho de um arquivo na pasta da apresentação',
  'describe.prompt': () => 'texto sem caracteres NUL',
  'describe.image-style': () => 'texto que não esteja em branco nem tenha caracteres NUL',
  'describe.image-style-or-none': () => 'texto que não esteja em branco nem tenha caracteres NUL, ou "none"',
  'describe.image-style-not-none': () =>
    'texto que não esteja em branco, não tenha caracteres NUL e não seja "none", com ou sem espaços em volta',
  'describe.one-line': () => 'uma linha sem caracteres de controle nem quebras de linha',
  'describe.path-data': () => 'dados de caminho SVG',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>',
  'describe.text-style-name': () => 'o nome de um estilo de texto',
  'describe.model-node-name': () => 'o nome de um dos nós do modelo',
  'describe.stable-id': () => 'um id, como "title-card"',
  'describe.object-id': () => 'o id de um objeto',
  'describe.sha256': () => '64 dígitos hexadecimais em minúsculas',
  'describe.format-version': () => 'uma versão de formato entre aspas, como "1.0"',
  'describe.theme-key': () => 'uma chave de tema, como "basic"',
  'describe.theme-file-path': () =>
    'o caminho de um arquivo da pasta do tema que não esteja oculto, não seja manifest.json e não esteja nas pastas previews ou example',
  'describe.presentation-audio-file': () => 'um arquivo de áudio da pasta media ou generated da apresentação',
  'describe.object-parameter': () => 'o id de um objeto, um ponto e um parâmetro, como "card.opacity"',
  'describe.constraint-id': () => 'um id, como "look"',
  'describe.guide-id': () => 'um id, como "guide-a1b2"',
  'describe.presentation-image': () => 'uma imagem da pasta media ou generated da apresentação',
  'describe.scheme-name': () => 'o nome de um esquema',
  'describe.scheme-color': () =>
    'uma cor hexadecimal, como "#E85D3F", ou uma cor da marca, como "{brand.colors.coral}"',
  'describe.brand-color-name': () => 'o nome de uma cor da marca, como "coral"',
  'describe.step-id': () => 'um id, como "show-chart"',
  'describe.keyframe-id': () => 'o id de um quadro principal, como "card-settles"',
  'describe.glb': () => 'o caminho de um GLB em relação à pasta da apresentação',
  'describe.supported-image': () =>
    'o caminho de um arquivo de imagem compatível na pasta media ou generated da apresentação, como "media/photo.png"',
  'describe.theme-supported-image': () =>
    'o caminho de um arquivo de imagem compatível na pasta do tema, mas fora das pastas previews e example',
  'describe.icon-name': () => 'o nome de um ícone Lucide incluído',
  'describe.nonblank-line': () =>
    'uma linha que não esteja em branco nem tenha caracteres de controle ou quebras de linha',
  'describe.comment-author-id': () =>
    '"local:" seguido de um UUID em minúsculas, "dropbox:" seguido do id de uma conta do Dropbox que comece com "dbid:", ou "microsoft:" seguido do id de uma conta da Microsoft que seja um UUID em minúsculas ou 16 dígitos hexadecimais em minúsculas',
  'describe.nonblank-text': () => 'texto que não esteja em branco nem tenha caracteres NUL',
  'describe.well-formed-text': () => 'texto sem substitutos desemparelhados, como \\ud800',
};
