import { spawnSync } from 'node:child_process'
import { existsSync, readdirSync, readFileSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const project = fileURLToPath(new URL('../..', import.meta.url))
const stamp = join(project, 'dist', 'built')
const outputs = [
  // A build begins by emptying it.
  'dist/page',
  'dist/page/index.html',
  'dist/page/simulated-device.html',
  'dist/page/test-site/index.html',
  'dist/host/main.js',
  'dist/webview-extension/worker.js',
]
const folders = [
  'app',
  'packages',
  'secret',
  'background',
  'chains',
  'hardware-sdk',
  'simulated-device',
  'test-site',
  'platform',
  'device-host',
  'webview-extension',
]
const files = [
  'aliases.ts',
  'vite.config.ts',
  'vite.device.config.ts',
  'vite.testSite.config.ts',
  'vite.host.config.ts',
  'vite.inpage.config.ts',
  'vite.extension.config.ts',
  'tsconfig.json',
  'package-lock.json',
]

const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** What the build took from the environment, and when it wrote its outputs: `npm run dev` writes them, too. */
const describeBuild = () => {
  const settings = Object.entries(process.env)
    .filter(([name]) => name.startsWith('VITE_'))
    .sort()
  return JSON.stringify({ settings, writtenAt: outputs.map((file) => changedAt(join(project, file))) })
}

/** Folders count too: they change when a file in them goes. */
const isOld = () => {
  if (!existsSync(stamp) || readFileSync(stamp, 'utf8') !== describeBuild()) return true
  const builtAt = changedAt(stamp)
  const inFolders = folders
    .map((folder) => join(project, folder))
    .filter((folder) => existsSync(folder))
    .flatMap((folder) => [
      folder,
      ...readdirSync(folder, { recursive: true }).map((name) => join(folder, name)),
    ])
  return [...files.map((file) => join(project, file)), ...inFolders].some((path) => changedAt(path) > builtAt)
}

/** Builds the page, the simulated device's window, the test site, the device host and the browser extension. */
export const build = () => {
  const start = new Date()
  const { status, stdout, stderr } = spawnSync('npm', ['run', '--silent', 'build'], {
    cwd: project,
    encoding: 'utf8',
    // Whoever calls may run in another mode, such as the bench, which loads code through Vite.
    env: { ...process.env, NODE_ENV: 'production' },
  })
  const ok = status === 0
  if (ok) {
    writeFileSync(stamp, describeBuild())
    // What was changed during the build may not be in it.
    utimesSync(stamp, start, start)
  }
  return { ok, output: `${stdout}${stderr}` }
}

/** Builds them where a source is newer than the last build. */
export const buildIfOld = () => {
  if (!isOld()) return
  console.log('Building the wallet…')
  const { ok, output } = build()
  if (ok) return
  const isDiskFull = /ENOSPC|No space left/.test(output)
  console.error(
    isDiskFull
      ? 'The disk is full. Free some space, then start the wallet again.'
      : `${output}\nThe wallet could not be built.`,
  )
  process.exit(1)
}
