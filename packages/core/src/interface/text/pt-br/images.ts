/** Images made or changed by a model: prompts, progress and the style library. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { presentationSettingsName } from './platform-words.ts';

/**
 * Builds the Brazilian Portuguese wording for generating, editing and restyling images from the
 * platform words passed in. One call returns a plain object with the three sections named in the
 * type argument. Text that depends on the platform, such as the settings name, menu casing, the
 * delete word and the secondary click, is worked out during that call, so different platform words
 * need a new call. Entries that depend on a value known later, such as a file or style name, are
 * functions that the interface calls when it shows them.
 */
export const imagesText: Section<'imageAuthoring' | 'imageGeneration' | 'imageStyle'> = (words) => {
  const { menuCase } = portugueseCasing(words.mac);

  // Several texts quote a label that is defined separately in this object: “Gerar” in the prompt
  // editor repeats generate, and “Usar estilo” repeats useStyle.label. Renaming such a label means
  // changing each quotation by hand. The keys of builtInNames are the English style names and must
  // stay as they are; the Portuguese belongs in the values.
  return {
    imageAuthoring: {
      removeImage: { label: 'Remover imagem', info: 'Remove a imagem. O preenchimento e o prompt continuam.' },
      editNotSaved:
        'Não foi possível salvar as suas alterações. Verifique se a imagem ou o fundo ainda está na apresentação e não está bloqueado.',
      editStyle: {
        background: {
          label: 'Editar estilo do fundo',
          info: `Edita o “Estilo do fundo” em “${presentationSettingsName(words)}”. Os fundos sem estilo próprio o usam.`,
        },
        image: {
          label: 'Editar estilo da imagem',
          info: `Edita o “Estilo da imagem” em “${presentationSettingsName(words)}”. As imagens sem estilo próprio o usam.`,
        },
      },
      prompt: {
        title: 'Prompt da imagem',
        // The flag changes just the quoted setting: true gives “Estilo da imagem”, false gives
        // “Estilo do fundo”. The first sentence says “imagem” in both cases, so it also has to
        // read well for a background.
        info: (isImage) =>
          `Descreva a imagem e o estilo dela. Deixe o estilo vazio para usar o “${isImage ? 'Estilo da imagem' : 'Estilo do fundo'}” de “${presentationSettingsName(words)}”.`,
        empty: 'Descreva esta imagem…',
        edit: 'Editar prompt…',
        create: 'Criar imagem…',
      },
      style: {
        label: 'Reestilizar',
        title: 'Reestilizar',
        info: 'Redesenha a imagem em um estilo da biblioteca.',
        none: 'Nenhum',
        choose: menuCase('Escolher Estilo…'),
      },
      suggestionUnavailable: 'Adicione texto a este slide para sugerir um prompt.',
      edit: {
        removeBackground: { label: 'Remover fundo', info: 'Torna o fundo transparente.' },
        describe: { label: 'Descrever alteração…', info: 'Redesenha a imagem com uma alteração descrita por você.' },
        dialog: {
          title: 'Alterar a imagem',
          description: 'Descreva o que alterar. Cada alteração parte da imagem original.',
          field: 'Alteração',
          fieldInfo: 'Descreva a alteração.',
          placeholder: 'Deixe o céu tempestuoso',
          transparent: 'Fundo transparente',
          transparentInfo: 'Gera a imagem com fundo transparente.',
          applyInfo: 'Salva e gera.',
          cancelInfo: 'Fecha sem alterações.',
        },
      },
    },
    imageGeneration: {
      saved: 'O VelMora não colocou a nova imagem no slide. Ela está na lista Mídia.',
      changed:
        'O VelMora deixou a nova imagem na lista Mídia porque a imagem ou as opções dela mudaram durante a geração.',
      // A function, unlike saved and changed beside it, because the message has to quote the name
      // of the stored file. The name goes between the quotation marks exactly as given.
      kept: (file) =>
        `O VelMora salvou a nova imagem como “${file}” nos seus documentos porque não conseguiu salvá-la com a apresentação.`,
      editNotSaved:
        'Não foi possível começar a gerar a imagem. Verifique o valor do campo que você está editando e tente novamente.',
      checking: 'O VelMora está verificando o modelo de imagem.',
      disclosure: {
        // Joins names without any translated words. With “A”, “b” and “c” the result is “A b + c”;
        // without the third argument it is “A b”. The test is for truthiness, so an empty second
        // name also leaves out the plus sign.
        model: (provider, model, second?) => `${provider} ${model}${second ? ` + ${second}` : ''}`,
      },
      // The space between the two sentences sits inside the optional one. When movable is false
      // the text therefore ends at its full stop, with no trailing space.
      info: (movable) =>
        `Gera a imagem a partir do prompt e do estilo dela.${movable ? ' Você pode mover ou redimensionar a imagem enquanto ela é gerada.' : ''}`,
      generateImage: 'Gerar imagem',
      generate: 'Gerar',
      progress: 'Progresso da geração da imagem',
      progressInfo: 'O VelMora está gerando a nova imagem.',
      promptEditor: {
        title: 'Prompt da imagem',
        description: 'Descreva o que a imagem deve mostrar. “Gerar” salva o prompt e cria a imagem.',
        prompt: 'Prompt',
        restore: { label: 'Restaurar prompt', info: 'Traz de volta o seu próprio prompt.' },
        suggest: {
          label: 'Sugerir a partir do slide',
          info: 'Escreve um prompt a partir do texto do slide.',
          busy: 'Sugerindo…',
        },
        field: { title: 'Prompt da imagem', info: 'O que a nova imagem deve mostrar.' },
        style: {
          background: {
            label: 'Estilo do fundo',
            info: `Estilo deste fundo. Deixe vazio para usar o “Estilo do fundo” de “${presentationSettingsName(words)}”.`,
          },
          image: {
            label: 'Estilo da imagem',
            info: `Estilo desta imagem. Deixe vazio para usar o “Estilo da imagem” de “${presentationSettingsName(words)}”.`,
          },
          // The style name follows a colon, so the sentence needs no article or gender agreement
          // with it. “Cartaz editorial” gives “Usa o estilo da apresentação: Cartaz editorial”.
          // The case with no style at all has its own text in none.
          inherited: (style) => `Usa o estilo da apresentação: ${style}`,
          none: `Não usa nenhum estilo. Defina um aqui ou em “${presentationSettingsName(words)}”.`,
        },
        transparent: { label: 'Fundo transparente', info: 'Gera a imagem com fundo transparente.' },
        cancelInfo: 'Descarta as alterações.',
        doneInfo: 'Salva e gera.',
        emptyReason: 'Digite um prompt para gerar a imagem.',
      },
    },
    imageStyle: {
      title: 'Reestilizar a imagem',
      info: 'Selecione um estilo e escolha “Usar estilo”.',
      loading: 'Carregando estilos…',
      generatingPreview: 'Gerando pré-visualização…',
      updating: 'Atualizando estilos…',
      restoring: 'Restaurando original…',
      applying: 'Reestilizando…',
      untitled: 'Estilo sem título',
      builtInNames: {
        'Editorial poster': 'Cartaz editorial',
        'Thirty years later': 'Trinta anos depois',
        'Action movie poster': 'Cartaz de filme de ação',
        'Halftone cutout': 'Recorte em meio-tom',
        'Paper sculpture': 'Escultura de papel',
        'Clay miniature': 'Miniatura de argila',
      },
      libraryMenu: {
        new: menuCase('Novo Estilo…'),
        import: menuCase('Importar Estilos…'),
        exportAll: menuCase('Exportar Todos os Estilos…'),
      },
      styleMenu: {
        edit: menuCase('Editar Estilo…'),
        duplicate: 'Duplicar',
        regeneratePreview: menuCase('Gerar Pré-visualização Novamente'),
        generatePreview: menuCase('Gerar Pré-visualização'),
        export: 'Exportar…',
        delete: words.standard.delete,
      },
      original: { title: 'Imagem original', info: 'A imagem antes de qualquer reestilização.', label: 'Original' },
      onThisImage: 'Nesta imagem',
      previewOutdated: 'Pré-visualização desatualizada',
      empty: 'Nenhum estilo ainda. Crie um estilo ou importe estilos.',
      newStyle: { label: 'Novo estilo', info: 'Cria um estilo a partir dos seus próprios prompts.' },
      cancelInfo: 'Fecha sem alterações.',
      restoreOriginal: { label: 'Restaurar original', info: 'Usa a imagem como era antes de qualquer reestilização.' },
      useStyle: { label: 'Usar estilo', info: 'Redesenha a imagem neste estilo.' },
      tile: {
        info: 'Seleciona este estilo.',
        rows: [
          inputRow('Clicar duas vezes', 'Editá-lo'),
          inputRow(words.secondaryClickStart, 'Mais ações'),
          inputRow('Passar o ponteiro', 'Mostrar a pré-visualização sem o estilo'),
        ],
        originalAlt: 'Pré-visualização sem o estilo',
        // The name is inserted as passed and is not looked up in builtInNames, so a built-in style
        // must arrive already translated to read as Portuguese. “Escultura de papel” gives
        // “Pré-visualização de Escultura de papel”. The tile without a style uses originalAlt
        // instead.
        previewAlt: (style) => `Pré-visualização de ${style}`,
        original: 'Sem o estilo',
      },
      editor: {
        editImageStyle: 'Editar estilo',
        editLibraryStyle: 'Editar estilo da biblioteca',
        newImageStyle: 'Novo estilo',
        currentDoneInfo: 'Mantém estas edições. Escolha “Usar estilo” para redesenhar a imagem com elas.',
        doneInfo: 'Salva o estilo.',
        doneReason: {
          previewPrompt: 'Digite um prompt de pré-visualização.',
          stylePrompt: 'Digite um prompt de estilo.',
        },
        name: { label: 'Nome', title: 'Nome do estilo', info: 'O nome que a biblioteca mostra para este estilo.' },
        previewPrompt: {
          label: 'Prompt de pré-visualização',
          info: 'Descreva a imagem que a pré-visualização mostra neste estilo.',
        },
        stylePrompt: { label: 'Prompt de estilo', info: 'Descreva como alterar a imagem.' },
        transparent: { label: 'Fundo transparente', info: 'Gera a imagem com fundo transparente.' },
        cancelInfo: 'Descarta as alterações.',
      },
    },
  };
};
