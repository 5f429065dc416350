/**
 * Themes, their files and their fonts.
 */
import type { themeMessages as english } from '../../../../messages/english/themes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, counted } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Returns one function per key, and several add a nested `reason` through `word`. Where that
 * reason is optional, the space before it sits inside the conditional, so without one the sentence
 * ends at its full stop. `theme.layout-warning` has no such test and needs a reason. The permitted
 * contents of the "example" folder are written out in two entries, and those of "previews" in two
 * others, so a change to either folder has to reach both of its messages.
 */
export const themeMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Used by `theme.move-interrupted` alone, in the lower-case form because the verb comes after
  // "ou". The template attaches "-o" directly to it, so the verb has to be an imperative that
  // takes that pronoun unchanged, as "Mova-o" does earlier in the sentence. `words` is also read
  // directly in `theme.font-source-owned-by-app`, where "d" is joined to `words.thisComputer`: a
  // value such as "este computador" gives "deste computador", so a value that cannot contract with
  // "de" would break the sentence.
  const verbs = platformVerbs(words.mac);
  return {
    'theme.invalid-font-role': ({ role }) => `"${role}" não é uma função de fonte.`,
    'theme.font-source-owned-by-app': ({ family }) =>
      `Só o aplicativo VelMora pode incorporar ${family} d${words.thisComputer}.`,
    'theme.font-files-required': ({ family }) =>
      `${family} não é uma fonte incluída no VelMora. Incorpore os arquivos da fonte no tema para usá-la.`,
    'theme.invalid-color-role': ({ role }) => `"${role}" não é uma função de cor.`,
    'theme.master-scheme-missing': ({ scheme }) => `Este mestre não tem o esquema "${scheme}".`,
    'theme.invalid-text-mark': ({ mark }) => `"${mark}" não é uma marcação de texto.`,
    'theme.invalid-mark-property': ({ property }) => `"${property}" não é uma chave de uma marcação.`,
    'theme.invalid-text-style-property': ({ property }) => `"${property}" não é uma chave de estilo de texto.`,
    'theme.unknown-master-setting': ({ type }) => `"${type}" não é um ajuste do mestre.`,
    'theme.unknown-layout-setting': ({ type }) => `"${type}" não é um ajuste de layout.`,
    'theme.layout-own-object-missing': ({ id }) => `O layout não tem um objeto "${id}" próprio.`,
    'theme.scheme-missing': ({ scheme }) => `O tema não tem o esquema "${scheme}".`,
    'theme.placeholder-type': () =>
      'Só uma caixa de texto, uma imagem, um vídeo, um gráfico ou uma tabela pode se tornar um marcador de posição.',
    'theme.placeholder-sample-replace': () =>
      'Para mudar a imagem ou o vídeo de um marcador de posição, escolha “Substituir…”.',
    'theme.not-own-picture': ({ id }) => `O tema não tem uma imagem ou um vídeo "${id}" próprio.`,
    'theme.picture-location': () => 'A arte deve ser um arquivo de imagem ou vídeo da pasta do tema.',
    'theme.layout-scheme-undefined': ({ layout, scheme }) =>
      `O layout "${layout}" usa o esquema "${scheme}". O mestre não tem esse esquema.`,
    'theme.install-inside-destination': () => 'Um tema não pode ser adicionado de dentro da pasta em que vai entrar.',
    'theme.already-installed': ({ name }) => `Esta apresentação já tem o tema “${name}”.`,
    'theme.package-mismatch': ({ file }) =>
      `Os arquivos do tema não correspondem ao “manifest.json” do pacote. O primeiro que não corresponde é “${file}”.`,
    'theme.example-entry': ({ entry }) =>
      `“${entry}” não faz parte da apresentação de exemplo de um tema. A pasta “example” só pode ter os arquivos “presentation.velc” e “slides.md” e as pastas “media” e “generated”.`,
    'theme.example-folder': () =>
      '“example” é um arquivo, não uma pasta. A pasta “example” só pode ter os arquivos “presentation.velc” e “slides.md” e as pastas “media” e “generated”.',
    'theme.unlisted-folder': ({ folder }) =>
      `“${folder}” não tem nenhum arquivo listado em “manifest.json”. Um pacote de tema só pode ter “manifest.json”, os arquivos listados nele e as pastas “previews” e “example”.`,
    'theme.previews-folder': () =>
      '“previews” é um arquivo, não uma pasta. A pasta “previews” só pode ter “cover.jpg” e uma pasta “slides” com “1.jpg”, “2.jpg” e assim por diante.',
    'theme.invalid-preview': ({ entry }) =>
      `“${entry}” não é uma das imagens de pré-visualização de um tema. A pasta “previews” só pode ter “cover.jpg” e uma pasta “slides” com “1.jpg”, “2.jpg” e assim por diante.`,
    'theme.reserved-name': ({ entry, name }) =>
      `Um pacote de tema não pode ter “${entry}” porque é outra grafia de “${name}”. Renomeie-o.`,
    'theme.path-too-long': ({ entry }) =>
      `O caminho de “${entry}” é longo demais. Use nomes mais curtos ou menos pastas.`,
    'theme.move-interrupted': ({ source, transaction }) =>
      `Uma movimentação de layout interrompida deixou ${source} em ${transaction}. Mova-o de volta ou ${verbs.delete}-o.`,
    'theme.layout-missing': ({ layout }) => `O tema não tem o layout "${layout}".`,
    'theme.layout-unread': ({ layout, reason }, word) =>
      `O VelMora não consegue ler o layout "${layout}".${reason ? ` ${word(reason)}` : ''}`,
    'theme.layout-scheme-stale': ({ layout, scheme }) =>
      `O layout "${layout}" usa o esquema "${scheme}". O tema não tem esse esquema. Até que tenha, o slide mostra o esquema “light”.`,
    'theme.scheme-stale': ({ scheme, shown }) =>
      `O tema não tem o esquema "${scheme}". Até que tenha, o slide mostra o esquema “${shown}”.`,
    'theme.layout-collision': ({ id }) =>
      `O objeto "${id}" não é desenhado porque um objeto do mestre tem o mesmo id. Nos "overrides" do layout, altere o objeto do mestre.`,
    'theme.layout-warning': ({ layout, reason }, word) => `Layout "${layout}": ${word(reason)}`,
    'theme-file.layout-key': ({ file, key }) => `${file}: "${key}" não é uma chave de layout.`,
    'theme-file.format-version': ({ file, readable }) =>
      `${file}: "velmora" deve ser uma versão entre aspas, como "${readable}".`,
    'theme-file.type': ({ file, type }) => `${file}: "type" deve ser "${type}".`,
    'theme-file.layout-camera': ({ file }) => `${file}: o mestre tem a câmera. Um layout a altera em "overrides".`,
    'theme-file.layout-world': ({ file }) => `${file}: o mestre tem o Mundo. Um layout o altera em "overrides".`,
    'theme-file.text-map': ({ file }) => `${file}: "text" deve associar os ids dos objetos às palavras deles.`,
    'theme-file.text-object': ({ file, id }) =>
      `${file}: "text.${id}" não indica nenhum texto, tabela, gráfico ou forma deste arquivo.`,
    'theme-file.text-value': ({ file, id }) => `${file}: "text.${id}" deve conter palavras.`,
    'theme-file.layout-order': ({ at }) => `"${at}" deve listar chaves de layout, sem repetir nenhuma.`,
    'theme-file.order-unknown': ({ name, at }) =>
      `"${name}" em "${at}" é ignorado porque o tema não tem nada com esse nome.`,
    'theme-file.category-unknown': ({ at, category }) =>
      `"${at}" é "${category}". O VelMora não tem essa categoria e lista o tema em “Outros”.`,
    'theme-file.file-scheme-undefined': ({ at, scheme }) =>
      `"${at}" indica um arquivo para o esquema "${scheme}". O mestre não tem esse esquema.`,
    'theme-file.file-missing': ({ missing, files }) =>
      `“${missing}” não está na pasta do tema. Ele é mencionado em ${list(files)}.`,
    'theme-file.id-kept': () => '"id" não pode mudar. Restaure o valor original.',
    'themes.unstable': ({ path, attempts, reason }, word) =>
      `A pasta de temas ${path} continuou mudando durante ${counted(attempts, 'tentativa', 'tentativas')} de leitura.${reason ? ` ${word(reason)}` : ''}`,
    'themes.unread': ({ path, reason }, word) =>
      `Não foi possível ler a pasta de temas ${path}.${reason ? ` ${word(reason)}` : ''}`,
    'themes.unreadable': () => 'Não foi possível ler o tema.',
    'themes.arriving': () =>
      'Alguns arquivos desta apresentação ainda estão a caminho. Os slides aparecem quando os arquivos chegarem.',
    'discovery.moves-uninspected': ({ path, reason }, word) =>
      `Não foi possível verificar se há movimentações de layout interrompidas em ${path}.${reason ? ` ${word(reason)}` : ''}`,
    'discovery.master-missing': ({ folder }) => `${folder}/ não tem um master.json cujo "type" seja "master".`,
    'discovery.master-invalid': ({ path, reason }, word) =>
      `O mestre do tema ${path} não pode ser lido.${reason ? ` ${word(reason)}` : ''}`,
    'discovery.format-marker': ({ readable }) => `"velmora" deve ser uma versão entre aspas, como "${readable}".`,
    'discovery.master-file': ({ path }) => `${path}: "type" deve ser "master".`,
    'discovery.layout-file': ({ path }) => `${path}: "type" deve ser "layout". Só master.json pode ser "master".`,
    'master.font-unused': ({ at }) => `"${at}" indica uma família de fontes. Nenhuma função de fonte a usa.`,
    'master.same-font-family': ({ at, first, second }) =>
      `"${at}": “${first}” e “${second}” contam como uma só família de fontes. Liste todos os arquivos dela com um dos dois nomes.`,
    'master.font-family': ({ at }) => `"${at}" deve ser um nome válido de família de fontes.`,
    'master.font-file': ({ at }) => `"${at}" deve indicar um arquivo de fonte incorporada .eot.`,
    'master.hex': ({ at }) => `"${at}" deve ser uma cor hexadecimal.`,
    'master.scheme-required': ({ scheme }) =>
      `Falta "schemes.${scheme}". Os "schemes" do mestre precisam das chaves "light" e "dark".`,
    'master.scheme-name': ({ scheme }) => `"schemes.${scheme}" tem um nome de esquema inválido.`,
    'master.role-name': ({ at }) => `"${at}" não é um nome de função válido.`,
    'master.none-role': ({ at }) => `"${at}.none": "none" não pode ser uma função de cor. Significa sem pintura.`,
    'master.brand-color-undefined': ({ at, name }) => `"${at}": o mestre não tem a cor da marca "${name}".`,
    'master.style-name': ({ name }) => `"text-styles.${name}" tem um nome de estilo inválido.`,
    'master.color': ({ at }) => `"${at}" deve ser uma função de cor ou uma cor hexadecimal.`,
    'master.entry-name': ({ at }) => `"${at}" tem um nome inválido.`,
    'master.one-line': ({ at }) => `"${at}" deve ser um texto não vazio em uma só linha.`,
    'font.cut-short': () => 'O arquivo de fonte está incompleto.',
    'font.not-opentype': () => 'Esta não é uma fonte OpenType.',
    'font.table-cut-short': ({ table }) => `A tabela ${table} da fonte está incompleta.`,
    'font.collection-cut-short': () => 'A coleção de fontes está incompleta.',
    'font.no-such-face': () => 'A coleção não tem essa fonte.',
    'font.tables-missing': () => 'Faltam na fonte as tabelas necessárias para incorporá-la.',
    'font.embedded-cut-short': () => 'A fonte incorporada está incompleta.',
    'font.not-embedded': () => 'Esta não é uma fonte incorporada.',
    'font.compressed': () => 'O VelMora não consegue ler fontes incorporadas compactadas.',
    'font.one-face': () => 'Um arquivo de fonte deve ter uma só fonte.',
    'font.not-served': () => 'Este não é um arquivo de fonte incluído no VelMora.',
    'font.system-only': ({ family }) => `${family} só é licenciada para o sistema do próprio fabricante.`,
    'font.view-and-print': ({ family }) => `${family} só pode ser incorporada para visualização e impressão.`,
    'font.bitmaps-only': ({ family }) => `${family} só pode ser incorporada como bitmaps.`,
    'font.restricted': ({ family }) => `${family} não pode ser incorporada.`,
    'font.embedding-unknown': ({ family }) => `${family} não informa se pode ser incorporada.`,
  };
};
