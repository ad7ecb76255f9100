import ts from 'typescript'
import type { Plugin } from 'vite'

const withoutComponents: ts.TransformerFactory<ts.SourceFile> = context => file => {
  const visit = (node: ts.Node): ts.Node | undefined =>
    ts.isObjectLiteralElement(node) && node.name?.getText(file) === 'component'
      ? undefined
      : ts.visitEachChild(node, visit, context)
  return ts.visitEachChild(file, visit, context)
}

/**
 * `pages.ts?settings` says all of a feature's pages but their components: the app starts with the settings of every page,
 * and the components' names alone would be an eighth of what it fetches until then.
 */
export const pageSettings: Plugin = {
  name: 'page-settings',
  enforce: 'pre',
  transform: {
    filter: { id: /\/pages\.ts\?settings$/ },
    handler: (code, fileName) =>
      ts.transpileModule(code, {
        fileName,
        compilerOptions: { target: ts.ScriptTarget.ES2022, module: ts.ModuleKind.ESNext },
        transformers: { before: [withoutComponents] },
      }).outputText,
  },
}
