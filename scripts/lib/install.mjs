// Only Node's own modules here: nothing else may be installed yet.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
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

/** Installs the packages where they are missing or differ from the lock file; those for tests only on request. */
export const ensureInstalled = ({ forTests = true } = {}) => {
  const needed = /\d+(\.\d+)?/.exec(readJson('package.json').engines.node)[0]
  if (isOlder(process.versions.node, needed)) {
    fail(`This needs Node ${needed} or newer, and here is ${process.versions.node}. Get it from nodejs.org.`)
  }
  if (isInstalled({ withDev: forTests })) return
  console.log('Installing packages…')
  const command = existsSync(`${project}package-lock.json`) ? 'ci' : 'install'
  // Installing removes what it leaves out, and who has run the tests will do so again.
  const withDev = forTests || Object.values(readInstalled()).some(({ dev }) => dev)
  const settings = [`--${withDev ? 'include' : 'omit'}=dev`, '--no-audit', '--no-fund', '--loglevel=error']
  const ending = `--import=${new URL('dieWithParent.mjs', import.meta.url)}`
  const env = { ...process.env, NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} ${ending}` }
  const { status, error } = spawnSync('npm', [command, ...settings], { cwd: project, stdio: 'inherit', env })
  if (status !== 0) fail(`The packages could not be installed${error ? `: ${error.message}` : ''}.`)
}
