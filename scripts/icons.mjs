// Writes the table of icon drawings from packages/components/src/icons/iconSources.json: a name of the kit and the
// file it is drawn by. Names that end in Solid take the filled drawing. Run it after adding a name.
import { readFileSync, writeFileSync } from 'node:fs'

const folder = new URL('../packages/components/src/icons/', import.meta.url)
const modules = new URL('../node_modules/', import.meta.url)
const sources = JSON.parse(readFileSync(new URL('iconSources.json', folder), 'utf8'))

const fileOf = (name, source) => {
  const [collection, brand] = source.split(':')
  if (brand) return `${collection}/icons/${brand}.svg`
  const filled = name.endsWith('Solid')
  return `@phosphor-icons/core/assets/${filled ? `fill/${source}-fill` : `regular/${source}`}.svg`
}

const entries = Object.entries(sources)
  .toSorted(([a], [b]) => (a < b ? -1 : 1))
  .map(([name, source]) => {
    const svg = readFileSync(new URL(fileOf(name, source), modules), 'utf8')
    const size = Number(/viewBox="0 0 (\d+) \1"/.exec(svg)?.[1])
    const paths = [...svg.matchAll(/<path d="([^"]+)"/g)].map((match) => match[1])
    if (!size || paths.length === 0) throw new Error(`${name}: ${source} is no drawing of paths in a square`)
    return `  ${name}: [${size}, '${paths.join('')}'],`
  })

writeFileSync(
  new URL('iconPaths.generated.ts', folder),
  `// Written by scripts/icons.mjs: the side of the square that an icon is drawn in, and its outline.
export const iconPaths = {
${entries.join('\n')}
} satisfies Record<string, readonly [size: number, path: string]>
`,
)
console.log(`${entries.length} icons`)
