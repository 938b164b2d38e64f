// How long it takes until a list shows 100 coin icons that strangers have drawn, beside the same list drawn by the bare
// browser. It may take half as long again; more is an error.
import { createServer } from 'node:http'
import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { buildPage } from './buildPage.mjs'
import { openJourneySupport } from './openJourneySupport.mjs'

const rounds = 9
const allowedRatio = 1.5

const source = import.meta.resolve('@iconify-json/token-branded/icons.json')
const { icons } = JSON.parse(await readFile(fileURLToPath(source), 'utf8'))
const drawings = Object.values(icons)
  .slice(0, 100)
  .map(({ body }) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24">${body}</svg>`)

const pageDir = await mkdtemp(join(tmpdir(), 'pictures-'))
await buildPage({ folder: 'pictures', outDir: pageDir })
await mkdir(join(pageDir, 'icons'))
await Promise.all(drawings.map((drawing, at) => writeFile(join(pageDir, `icons/${at}.svg`), drawing)))

const strangers = createServer(({ url }, response) => {
  const drawing = drawings[Number.parseInt(url.split('/').at(-1))]
  response.writeHead(200, { 'content-type': 'image/svg+xml' }).end(drawing)
})
await new Promise((done) => strangers.listen(0, '127.0.0.1', done))

const { load, close: closeCode } = await openJourneySupport()
const { startApp } = await load('startApp')
const { openPhone, closeBrowsers } = await load('openPhone')
const app = await startApp({ pageDir, chains: [] })

const timeList = (page, folder, isBare) =>
  page.evaluate((list) => window.timeList(list), {
    addresses: drawings.map((_, at) => `${folder}/${at}.svg`),
    isBare,
  })
const median = (numbers) => numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)]

try {
  const { page } = await openPhone({ url: app.url })
  const times = []
  // One after the other, so that a busy machine slows both alike.
  for (let round = 0; round < rounds; round++) {
    // The browser slows down with each drawing of its own, and has them all at hand the second time.
    const bare = await openPhone({ url: app.url })
    const bareMs = await timeList(bare.page, '/icons', true)
    await bare.close()
    const ms = await timeList(page, `http://127.0.0.1:${strangers.address().port}/${round}`, false)
    times.push({ ms, bareMs })
  }
  const result = {
    // With the start of what draws them.
    firstMs: Math.round(times[0].ms),
    ms: Math.round(median(times.map(({ ms }) => ms))),
    bareMs: Math.round(median(times.map(({ bareMs }) => bareMs))),
    ratio: Number(median(times.map(({ ms, bareMs }) => ms / bareMs)).toFixed(1)),
  }
  const isFastEnough = result.ratio <= allowedRatio
  console.log({ ...result, allowedRatio, isFastEnough })
  if (!isFastEnough) process.exitCode = 1
} finally {
  await closeBrowsers()
  await app.stop()
  strangers.close()
  await closeCode()
  await rm(pageDir, { recursive: true })
}
