import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const built = fileURLToPath(new URL('../../dist/webview-extension', import.meta.url))

/** Puts the extension into a folder, for the wallet at one address alone, and gives what the browser has to be started with. */
export const createWebViewExtension = ({ origin, folder }) => {
  rmSync(folder, { recursive: true, force: true })
  cpSync(built, folder, { recursive: true })
  const manifest = JSON.parse(readFileSync(join(built, 'manifest.json'), 'utf8'))
  const forWallet = { ...manifest, externally_connectable: { matches: [`${origin}/*`] } }
  writeFileSync(join(folder, 'manifest.json'), JSON.stringify(forWallet))
  return [
    `--load-extension=${folder}`,
    // Else a bar above the page says for ever that it is being debugged.
    '--silent-debugger-extension-api',
    // Sites in tabs that aren't shown can't take the keyboard.
    '--enable-features=BlockingFocusWithoutUserActivation',
  ]
}
