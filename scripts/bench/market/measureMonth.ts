/*
 * Times the local market's answer for a month of hourly candles and counts how often the chain's
 * logs are read meanwhile. The count comes from a wrapper around the send method that ethers
 * providers share. One unmeasured question comes first, so the 21 timed ones show the server with
 * its blocks already read.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { JsonRpcProvider } from 'ethers'
import { serverCalls } from '@shared/endpoints/serverCalls'
import { places } from '../../../device-host/chains/evm/exchange/places'
import { evmChain } from '../../../device-host/chains/evm/evmChain'
import { startServices } from '../../../device-host/services/startServices'

const month = 30 * 86_400

/** The median of some answers after a first one, and how often the chain's events were read for them. */
export const measureMonth = async () => {
  let logReads = 0
  // Kept before the replacement, so that the wrapper can pass each call on with its own provider
  // as this.
  const { send } = JsonRpcProvider.prototype
  JsonRpcProvider.prototype.send = function count(method, parameters) {
    if (method === 'eth_getLogs') logReads += 1
    return send.call(this, method, parameters)
  }
  const stateDir = await mkdtemp(join(tmpdir(), 'market-bench-'))
  const chains = [evmChain({ hasExchange: true, hasPast: true })]
  const server = startServices({ chains, stateDir })
  // Taken once, so all questions ask for the same 2,592,000 seconds, or 720 hours.
  const now = Math.floor(Date.now() / 1000)
  const range = { interval: '1H', timeFrom: String(now - month), timeTo: String(now) }
  const query = { networkId: chains[0].network.id, tokenAddress: places.gold, ...range }
  const ask = async () => {
    const { code, message } = await server.answerCall({ ...serverCalls.fetchMarketTokenKline, query })
    if (code !== 0) throw new Error(message)
  }
  try {
    await ask()
    // Forgets the reads of the first question. What is returned is the sum over all 21 timed ones,
    // not a number for each.
    logReads = 0
    const times: number[] = []
    for (let count = 0; count < 21; count += 1) {
      const start = performance.now()
      await ask()
      times.push(performance.now() - start)
    }
    return { ms: Number(times.toSorted((a, b) => a - b)[10]?.toFixed(1)), logReads }
  } finally {
    await server.stop()
    await rm(stateDir, { recursive: true })
  }
}
