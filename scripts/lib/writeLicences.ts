import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

const packageFolder = /^\/?[^\0]*\/node_modules\/(?:@[^/]+\/)?[^/]+(?=\/)/

function describePackage(folder: string): string {
  const { name, version, license } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'))
  const licence = readdirSync(folder).find((file) => /^(licen[cs]e|copying)/i.test(file))
  const readme = join(folder, 'README.md')
  // Some have it only there.
  const [, part = ''] = existsSync(readme)
    ? (/^#+ *licen[cs]e.*\n([^]*)/im.exec(readFileSync(readme, 'utf8')) ?? [])
    : []
  const text = licence ? readFileSync(join(folder, licence), 'utf8') : part
  return `## ${name} ${version} (${license})\n\n${text.trim()}`
}

/**
 * Leaves the licences of all packages in the build, also of those that only its workers have, which the bundler's own list
 * lacks. Fonts and drawings that were copied into `copiesIn` have theirs beside them.
 */
export function writeLicences({ copiesIn }: { copiesIn?: string } = {}): {
  plugin: Plugin
  ofWorkers: () => Plugin[]
} {
  const packages = new Set<string>()
  const gather = (_options: unknown, bundle: Rolldown.OutputBundle) => {
    const modules = Object.values(bundle).flatMap((file) => (file.type === 'chunk' ? file.moduleIds : []))
    for (const module of modules) for (const folder of packageFolder.exec(module) ?? []) packages.add(folder)
  }
  const listCopies = (folder: string) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /(^|\/)LICENSE$/.test(file))
      .map((file) => `## ${dirname(file)}\n\n${readFileSync(join(folder, file), 'utf8').trim()}`)

  return {
    ofWorkers: () => [{ name: 'gather-licences', generateBundle: gather }],
    plugin: {
      name: 'write-licences',
      generateBundle(options, bundle) {
        gather(options, bundle)
        const licences = [...packages].toSorted().map(describePackage)
        const source = ['# Licences', ...licences, ...(copiesIn ? listCopies(copiesIn) : [])].join('\n\n')
        this.emitFile({ type: 'asset', fileName: 'licenses.txt', source: `${source}\n` })
      },
    },
  }
}
