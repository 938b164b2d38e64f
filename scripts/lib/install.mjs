// Only Node's own modules here: nothing else may be installed yet.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, statfsSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const project = fileURLToPath(new URL('../..', import.meta.url))

const readJson = (file) => {
  try {
    return JSON.parse(readFileSync(project + file, 'utf8'))
  } catch {
    return undefined
  }
}

const fail = (message) => {
  console.error(message)
  process.exit(1)
}

const isOlder = (version, needed) => {
  const [major, minor] = version.split('.').map(Number)
  const [neededMajor, neededMinor = 0] = needed.split('.').map(Number)
  return major < neededMajor || (major === neededMajor && minor < neededMinor)
}

/** npm notes there what it installed. */
const readInstalled = () => readJson('node_modules/.package-lock.json')?.packages ?? {}

/** Two installations at once leave gaps that the note doesn't know. */
const isThere = ([path, { bin = {} }]) => {
  const isOutermost = path.lastIndexOf('node_modules/') === 0
  const programs = isOutermost ? Object.keys(bin).map((name) => `node_modules/.bin/${name}`) : []
  return [`${path}/package.json`, ...programs].every((file) => existsSync(project + file))
}

/** Optional packages are there only where they can run. */
const isInstalled = ({ withDev }) => {
  const installed = readInstalled()
  const wanted = readJson('package-lock.json') ?? { packages: {} }
  return Object.entries(wanted.packages)
    .filter(([path, { optional, dev }]) => path !== '' && !optional && (withDev || !dev))
    .every((entry) => installed[entry[0]]?.version === entry[1].version && isThere(entry))
}

/** npm goes on for minutes without a word when the disk is full. Installed packages make room for their successors. */
const ensureSpace = ({ gigabytes }) => {
  const { bavail, blocks, bsize } = statfsSync(project)
  const isLarge = blocks === 0 || bavail * bsize >= gigabytes * 1e9
  if (isLarge || Object.keys(readInstalled()).length > 0) return
  fail(`The disk is full: the packages take ${gigabytes} GB. Free some space, then start again.`)
}

/** Also what an installation left that was cut short. */
const hasTestPackages = () =>
  Object.entries(readJson('package-lock.json')?.packages ?? {}).some(
    ([path, { dev }]) => dev && existsSync(project + path),
  )

/**
 * Installs the packages where they are missing or differ from the lock file; those for tests only on request. "npm ci" begins by
 * deleting all, also what a running wallet has yet to load, so that those for tests are added where they alone are missing.
 */
export const ensureInstalled = ({ forTests = true } = {}) => {
  const needed = /\d+(\.\d+)?/.exec(readJson('package.json').engines.node)[0]
  if (isOlder(process.versions.node, needed)) {
    fail(`This needs Node ${needed} or newer, and here is ${process.versions.node}. Get it from nodejs.org.`)
  }
  if (isInstalled({ withDev: forTests })) return
  console.log('Installing packages…')
  const command = isInstalled({ withDev: false }) && !hasTestPackages() ? 'install' : 'ci'
  // Installing removes what it leaves out, and who has run the tests will do so again.
  const withDev = forTests || Object.values(readInstalled()).some(({ dev }) => dev)
  ensureSpace({ gigabytes: withDev ? 2 : 1 })
  const settings = [
    `--${withDev ? 'include' : 'omit'}=dev`,
    '--no-save',
    '--no-audit',
    '--no-fund',
    '--loglevel=error',
  ]
  const ending = `--import=${new URL('dieWithParent.mjs', import.meta.url)}`
  const env = { ...process.env, NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} ${ending}` }
  const { status, error } = spawnSync('npm', [command, ...settings], { cwd: project, stdio: 'inherit', env })
  if (status !== 0) fail(`The packages could not be installed${error ? `: ${error.message}` : ''}.`)
}
