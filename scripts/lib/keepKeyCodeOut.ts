import type { Plugin } from 'vite'

const keyCode = /\/node_modules\/@(noble\/curves|scure\/bip32|scure\/bip39)\//

/**
 * Curves and word lists are big, and the first screen has no keys. When one of its files gets them, the build fails and
 * says which imports lead there.
 */
export const keepKeyCodeOut = ({ files, entries }: { files: string[]; entries: RegExp }): Plugin => ({
  name: 'keep-key-code-out',
  apply: 'build',
  generateBundle(_options, bundle) {
    const loaded = Object.values(bundle).flatMap((file) =>
      file.type === 'chunk' && files.includes(file.name) ? file.moduleIds : [],
    )
    const found = loaded.find((module) => keyCode.test(module))
    if (!found) return
    const importers = new Map(loaded.filter((module) => entries.test(module)).map((module) => [module, '']))
    for (const [module] of importers) {
      for (const id of this.getModuleInfo(module)?.importedIds ?? []) {
        if (!importers.has(id)) importers.set(id, module)
      }
    }
    const way: string[] = []
    for (let module = found; module; module = importers.get(module) ?? '') way.unshift(module)
    this.error(`The start loads key code. Use \`await import(…)\` somewhere on its way:\n${way.join('\n')}`)
  },
})
