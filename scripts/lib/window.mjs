import { spawn } from 'node:child_process'
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import { findBrowser } from './programs.mjs'
import { createWebViewExtension } from './webViewExtension.mjs'

const hasDisplay = () =>
  process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY)

/** All users of the machine can read how programs were started. The code in the address would buy them the host's key. */
const hideAddress = ({ url, folder }) => {
  const remove = () => rmSync(folder, { recursive: true, force: true })
  // A folder that is there already would keep its rights.
  remove()
  process.on('exit', remove)
  mkdirSync(folder, { recursive: true, mode: 0o700 })
  const file = join(folder, 'open.html')
  const lead = `<script>location.replace(${JSON.stringify(url)})</script>`
  writeFileSync(file, `<!doctype html><meta name="color-scheme" content="light dark">${lead}`, {
    mode: 0o600,
  })
  return pathToFileURL(file).href
}

/** Shows the page in a window as large as a phone, where there is a Chromium and a display; else does nothing. */
export const openWindow = ({ url, profileDir }) => {
  const browser = findBrowser()
  if (!browser || !hasDisplay()) return
  // The page makes its own again. What another program left at its address would see the window's code before the host does.
  rmSync(join(profileDir, 'Default', 'Service Worker'), { recursive: true, force: true })
  const settings = ['--no-first-run', '--disable-background-networking', '--disable-component-update']
  // Chromium refuses to start as root with its sandbox.
  const asRoot = process.getuid?.() === 0 ? ['--no-sandbox'] : []
  // Google Chrome takes no extension this way: there, sites open beside the wallet.
  const extension = createWebViewExtension({
    origin: new URL(url).origin,
    folder: join(profileDir, '..', 'extension'),
  })
  const address = hideAddress({ url, folder: join(profileDir, '..', 'window') })
  const place = [`--app=${address}`, '--window-size=390,844', `--user-data-dir=${profileDir}`]
  const options = [...settings, '--disable-sync', ...asRoot, ...extension, ...place]
  const window = spawn(browser, options, { stdio: 'ignore' })
  // Without a window there is still the address.
  window.on('error', () => {})
  process.on('exit', () => window.kill())
}
