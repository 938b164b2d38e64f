// Types, lint, format, texts, answers and tests of the folders named on the command line.
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { ensureInstalled } from './lib/install.mjs'

const folders = process.argv.slice(2).map((folder) => folder.replace(/^\.\//, '').replace(/\/$/, ''))
if (folders.length === 0) {
  console.error('npm run check -- FOLDER [FOLDER…]')
  process.exit(2)
}
const missing = folders.filter((folder) => !existsSync(folder))
if (missing.length > 0) {
  console.error(`Not found: ${missing.join(', ')}`)
  process.exit(2)
}
ensureInstalled()
/** What their files' paths begin with. */
const starts = folders.map((folder) => (folder === '.' ? '' : folder))

const run = (command, args) =>
  spawnSync('npx', ['--no-install', command, ...args], { encoding: 'utf8', maxBuffer: 1 << 28 })
const show = (title, text) => text.trim() && console.log(`\n${title}\n${text.trim()}`)

// One program, so the compiler checks everything; of other folders' errors only the files are named.
const types = run('tsc', ['--pretty', 'false'])
const lines = `${types.stdout}${types.stderr}`.split('\n').filter(Boolean)
let mine = false
const errors = lines.filter((line) => {
  // What is wrong with the program as a whole names no file.
  if (!line.startsWith(' ')) mine = ['error', ...starts].some((start) => line.startsWith(start))
  return mine
})
show('types', errors.join('\n'))
const others = new Set(
  lines.filter((line) => !errors.includes(line)).flatMap((line) => line.match(/^[^\s(]+(?=\()/) ?? []),
)
show('types elsewhere: yours to mend if they use what you changed', [...others].join('\n'))

const lint = run('oxlint', ['--quiet', '--no-error-on-unmatched-pattern', ...folders])
if (lint.status !== 0) show('lint', lint.stdout + lint.stderr)

const format = run('oxfmt', ['--list-different', '--no-error-on-unmatched-pattern', ...folders])
if (format.status !== 0) show('format (npm run format -- FOLDER mends it)', format.stdout + format.stderr)

const texts = spawnSync(process.execPath, ['scripts/texts.mjs', '--check', ...starts], { encoding: 'utf8' })
if (texts.status !== 0) show('texts', texts.stdout + texts.stderr)

const answers = spawnSync(process.execPath, ['scripts/replyShapes.mjs', '--check'], { encoding: 'utf8' })
if (answers.status !== 0) show('answers', answers.stdout + answers.stderr)

// What a chain or a network needs beside its folder is tested where it stands.
const chainFolders = ['chains', 'packages/shared']
const chainTests = [
  'chains/registry.test.ts',
  'packages/shared/src/networks/presetNetworks.test.ts',
  'packages/kit/src/pictures/findPicture.test.ts',
]
const isChainTouched = folders.some((folder) => chainFolders.some((start) => folder.startsWith(start)))
const tested = isChainTouched ? [...folders, ...chainTests] : folders
const tests = spawnSync('npx', ['--no-install', 'vitest', 'run', '--passWithNoTests', ...tested], {
  stdio: 'inherit',
})

const failed = [
  errors.length && 'types',
  lint.status && 'lint',
  format.status && 'format',
  texts.status && 'texts',
  answers.status && 'answers',
  tests.status && 'tests',
]
const left = failed.filter(Boolean)
console.log(left.length ? `\nfailed: ${left.join(', ')}` : '\nall good')
process.exit(left.length ? 1 : 0)
