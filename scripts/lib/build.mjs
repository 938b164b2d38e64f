import { spawnSync } from 'node:child_process'
import { existsSync, readdirSync, statSync, utimesSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const project = fileURLToPath(new URL('../..', import.meta.url))
const stamp = join(project, 'dist', 'built')
const outputs = ['dist/page/index.html', 'dist/host/main.js']
const sources = [
  ...['app', 'packages', 'background', 'chains', 'hardware-sdk', 'platform', 'device-host'],
  ...['aliases.ts', 'vite.config.ts', 'vite.host.config.ts', 'tsconfig.json', 'package-lock.json'],
]

const changedAt = (path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0

/** Folders count too: they change when a file in them goes. */
const isOld = () => {
  if (!outputs.every((file) => existsSync(join(project, file)))) return true
  const builtAt = changedAt(stamp)
  return sources.some((source) => {
    const path = join(project, source)
    if (changedAt(path) > builtAt) return true
    if (!existsSync(path) || !statSync(path).isDirectory()) return false
    return readdirSync(path, { recursive: true }).some((name) => changedAt(join(path, name)) > builtAt)
  })
}

/** Builds the page and the device host where a source is newer than the last build. */
export const buildIfOld = () => {
  if (!isOld()) return
  console.log('Building the wallet…')
  const start = new Date()
  const { status, stdout, stderr } = spawnSync('npm', ['run', '--silent', 'build'], {
    cwd: project,
    encoding: 'utf8',
  })
  if (status !== 0) {
    console.error(`${stdout}${stderr}\nThe wallet could not be built.`)
    process.exit(1)
  }
  writeFileSync(stamp, '')
  // What was changed during the build may not be in it.
  utimesSync(stamp, start, start)
}
