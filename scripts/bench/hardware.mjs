// How long the SDK takes for an address on a device that is found already, beside its bare exchanges with the same
// device. Any timer that it waits for would take longer.
import { measureInPage } from './measureInPage.mjs'

const allowedRatio = 2
const { ms, bareMs, ratio } = await measureInPage('hardware')
const isFastEnough = ratio <= allowedRatio
console.log({ evmGetAddress: { ms, bareMs, ratio, allowedRatio, isFastEnough } })
process.exitCode = isFastEnough ? 0 : 1
