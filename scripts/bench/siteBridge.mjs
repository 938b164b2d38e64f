// How long a site in a frame waits for the wallet, beside a bare message there and back, and how often reads that are
// alike reach the node, which takes 20 ms here.
import { measureInPage } from './measureInPage.mjs'

const allowed = { msOnTop: 1, equalNodeRequests: 1, differentMs: 1000 }

const { bareMs, chainIdMs, equalCalls, differentCalls } = await measureInPage('siteBridge')
const isFastEnough =
  chainIdMs - bareMs <= allowed.msOnTop &&
  equalCalls.nodeRequests <= allowed.equalNodeRequests &&
  differentCalls.ms <= allowed.differentMs
console.log({ bareMs, chainIdMs, equalCalls, differentCalls, allowed, isFastEnough })
process.exitCode = isFastEnough ? 0 : 1
