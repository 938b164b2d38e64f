// How many pictures of the camera it takes until a still code is read, and whether the page goes on meanwhile. Beside it
// stands one decoding of such a picture by the bare library.
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { loadConfigFromFile, runnerImport } from 'vite'
import { measureInPage } from './measureInPage.mjs'

const project = fileURLToPath(new URL('../..', import.meta.url))
const mostPictures = 3

const { config } = await loadConfigFromFile(
  { command: 'build', mode: 'production' },
  `${project}/vite.host.config.ts`,
)
const { module } = await runnerImport(`${project}/tests/journeys/support/filmCodes.ts`, {
  configFile: false,
  root: project,
  resolve: config.resolve,
  logLevel: 'error',
})
const folder = await mkdtemp(join(tmpdir(), 'film-'))
const film = join(folder, 'code.y4m')
try {
  const text = 'ethereum:0x70997970C51812dc3A010C7d01b50e0d17dc79C8@31337?value=1e18'
  await module.filmCodes({ file: film, texts: [text], perSecond: 30 })
  const result = await measureInPage('readCode', { film })
  const isFastEnough = result.pictures <= mostPictures
  console.log({ ...result, mostPictures, isFastEnough })
  process.exitCode = isFastEnough ? 0 : 1
} finally {
  await rm(folder, { recursive: true })
}
