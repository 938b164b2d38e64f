// How long the kit takes to mount 1,000 rows of six primitives, against plain views in the same run. It may take
// half as long again; more is an error.
import { createServer } from 'node:http'
import { readFile, mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { chromium } from 'playwright-core'
import { build, loadConfigFromFile } from 'vite'

const allowedRatio = 1.5
const root = fileURLToPath(new URL('mountRows', import.meta.url))
const configFile = fileURLToPath(new URL('../../vite.config.ts', import.meta.url))

export async function mountRows() {
  const outDir = await mkdtemp(join(tmpdir(), 'mount-rows-'))
  const loaded = await loadConfigFromFile({ command: 'build', mode: 'production' }, configFile)
  const { resolve, define } = loaded.config
  await build({
    configFile: false,
    root,
    resolve,
    define,
    logLevel: 'error',
    build: { outDir, emptyOutDir: true },
  })

  const types = { html: 'text/html', js: 'text/javascript' }
  const server = createServer(async (request, response) => {
    const path = request.url === '/' ? '/index.html' : request.url
    const body = await readFile(join(outDir, path)).catch(() => undefined)
    response
      .writeHead(body ? 200 : 404, { 'content-type': types[path.split('.').at(-1)] ?? 'text/plain' })
      .end(body)
  })
  await new Promise((done) => server.listen(0, '127.0.0.1', done))

  const browser = await chromium.launch({ executablePath: process.env.CHROME ?? '/usr/bin/chromium' })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    page.on('pageerror', (error) => console.error(error))
    await page.goto(`http://127.0.0.1:${server.address().port}/`)
    await page.waitForFunction(() => document.title.startsWith('{'), undefined, { timeout: 120_000 })
    const result = JSON.parse(await page.title())
    return { ...result, allowedRatio, isFastEnough: result.ratio <= allowedRatio }
  } finally {
    await browser.close()
    server.close()
    await rm(outDir, { recursive: true })
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const result = await mountRows()
  console.log(result)
  process.exitCode = result.isFastEnough ? 0 : 1
}
