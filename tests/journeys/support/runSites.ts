import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, preview } from 'vite'
import { afterAll } from 'vitest'
import { closePhones } from './openPhone'

/** A page that opens sites in frames, and sites with the wallet's script, each name an origin of its own. */
export const runSites = async () => {
  const folder = await mkdtemp(join(tmpdir(), 'kelvra-sites-'))
  const script = { outDir: join(folder, 'script'), emptyOutDir: true }
  await build({ configFile: 'vite.inpage.config.ts', logLevel: 'error', build: script })
  const inpage = await readFile(join(script.outDir, 'inpage.js'), 'utf8')

  const libraries = { outDir: join(folder, 'libraries'), emptyOutDir: true }
  await build({
    configFile: false,
    logLevel: 'error',
    build: {
      ...libraries,
      lib: {
        entry: 'tests/journeys/sites/libraries/main.ts',
        formats: ['iife'],
        name: 'site',
        fileName: () => 'main.js',
      },
    },
    define: { 'process.env.NODE_ENV': '"production"' },
  })
  const librariesScript = await readFile(join(libraries.outDir, 'main.js'), 'utf8')

  const config = {
    configFile: 'vite.config.ts',
    root: 'tests/journeys/sites',
    publicDir: false,
    logLevel: 'error',
    build: { outDir: join(folder, 'page'), emptyOutDir: true },
  } as const
  await build(config)
  const page = await preview({ ...config, preview: { host: '127.0.0.1' } })

  const sites = createServer(({ url = '' }, response) => {
    // A page that never finishes to load.
    if (url === '/never') return
    if (url === '/libraries.js') {
      response.writeHead(200, { 'content-type': 'text/javascript' }).end(librariesScript)
      return
    }
    const headers = {
      'content-type': 'text/html',
      ...(url === '/sandboxed' && { 'content-security-policy': 'sandbox allow-scripts' }),
    }
    const script = url === '/foreign' ? '' : `<script>${inpage}</script>`
    const rest =
      { '/slow': '<img src="/never">', '/libraries': '<script src="/libraries.js"></script>' }[url] ?? ''
    response.writeHead(200, headers).end(`<!doctype html><title>Site</title>${script}${rest}`)
  })
  await new Promise<void>((resolve) => sites.listen(0, '127.0.0.1', resolve))
  const { port } = sites.address() as AddressInfo

  afterAll(async () => {
    await closePhones()
    await page.close()
    sites.closeAllConnections()
    sites.close()
    await rm(folder, { recursive: true })
  })
  return {
    url: page.resolvedUrls?.local[0] ?? '',
    siteOrigin: (name: string) => `http://${name}.localhost:${port}`,
  }
}
