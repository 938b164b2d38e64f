/*
 * Plays the site: it times 300 bare messages and 300 chain id requests in alternation, then sends
 * 100 equal calls at once, and after them 100 different ones. Plain texts to the parent page fetch
 * the echo and the count of node requests, and carry the result back at the end.
 */
import '../../../packages/inpage/main'
import type { EthereumProvider } from '../../../packages/inpage/createEthereumProvider'

const { ethereum } = window as Window & { ethereum?: EthereumProvider }
if (!ethereum) throw new Error('There is no wallet')
const { request } = ethereum

const askBare = (text: string) =>
  new Promise<unknown>((resolve) => {
    const hear = ({ data }: MessageEvent<unknown>) => {
      // Answers to plain texts are a string or a number, so objects are left to other listeners.
      // Answers carry no id, so only one question may be open at a time.
      if (typeof data === 'object') return
      window.removeEventListener('message', hear)
      resolve(data)
    }
    window.addEventListener('message', hear)
    window.parent.postMessage(text, '*')
  })

const time = async (run: () => Promise<unknown>) => {
  const start = performance.now()
  await run()
  return performance.now() - start
}
const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)]

const times = { bare: [] as number[], chainId: [] as number[] }
for (let round = 0; round < 300; round++) {
  times.bare.push(await time(() => askBare('bare')))
  times.chainId.push(await time(() => request({ method: 'eth_chainId' })))
}

const call = (data: string) => request({ method: 'eth_call', params: [{ data }, 'latest'] })
const hundred = Array.from({ length: 100 }, (_, index) => index)
const callAll = async (data: (index: number) => string) => {
  const ms = await time(() => Promise.all(hundred.map((index) => call(data(index)))))
  // Asked once all calls are answered, which also sets the count to 0 for the next hundred.
  return { ms, nodeRequests: await askBare('count') }
}
// Drops what the rounds above have added to the count.
await askBare('count')
// The wallet hears 500 requests a second from a site.
await new Promise((resolve) => setTimeout(resolve, 1000))
const equalCalls = await callAll(() => '0x')
const differentCalls = await callAll((index) => `0x${index}`)
const result = { bareMs: median(times.bare), chainIdMs: median(times.chainId), equalCalls, differentCalls }
window.parent.postMessage(JSON.stringify(result), '*')
