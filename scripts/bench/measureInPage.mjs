// Builds a small page of its own, opens it in Chromium at a phone's size and answers what it measured, which the page
// writes into its title.
import { createServer } from 'node:http'
import { readFile, mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { buildPage } from './buildPage.mjs'

const types = { html: 'text/html', js: 'text/javascript', css: 'text/css' }

/** `folder` stands beside this file. `film` is what the page's camera sees. */
export async function measureInPage(folder, { film } = {}) {
  const outDir = await mkdtemp(join(tmpdir(), `${folder}-`))
  await buildPage({ folder, outDir })

  const server = createServer(async (request, response) => {
    const path = request.url === '/' ? '/index.html' : request.url
    const body = await readFile(join(outDir, path)).catch(() => undefined)
    response
      .writeHead(body ? 200 : 404, { 'content-type': types[path.split('.').at(-1)] ?? 'text/plain' })
      .end(body)
  })
  await new Promise((done) => server.listen(0, '127.0.0.1', done))

  const browser = await chromium.launch({
    executablePath: process.env.CHROME ?? '/usr/bin/chromium',
    args: film ? ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${film}`] : [],
  })
  try {
    const page = await browser.newPage({
      viewport: { width: 390, height: 844 },
      ...(film && { permissions: ['camera'] }),
    })
    page.on('pageerror', (error) => console.error(error))
    // The page measures while it loads, which a busy machine makes long.
    await page.goto(`http://127.0.0.1:${server.address().port}/`, { waitUntil: 'commit' })
    await page.waitForFunction(() => document.title.startsWith('{'), undefined, { timeout: 120_000 })
    return JSON.parse(await page.title())
  } finally {
    await browser.close()
    server.close()
    await rm(outDir, { recursive: true })
  }
}
