// How long an order takes until it leaves the page, beside the exchange's bare client with the same key. The exchange
// answers both at once.
import { measureInPage } from './measureInPage.mjs'

const allowedMsOnTop = 10

const { ms, bareMs } = await measureInPage('perps')
const isFastEnough = ms - bareMs <= allowedMsOnTop
console.log({ order: { ms, bareMs }, allowedMsOnTop, isFastEnough })
process.exitCode = isFastEnough ? 0 : 1
