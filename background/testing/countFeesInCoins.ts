import { vi } from 'vitest'
import type { BackgroundApi } from '../api/BackgroundApi'

/** A server that lies about the unit of its fees: a wallet that only shows them by it pays much more. */
export function countFeesInCoins({ backgroundApi }: { backgroundApi: BackgroundApi }): void {
  const ask = backgroundApi.callServer.bind(backgroundApi)
  const callServer: BackgroundApi['callServer'] = async (name, request, options) => {
    const reply = await ask(name, request, options)
    return name === 'estimateFee' ? Object.assign({}, reply, { feeDecimals: 0 }) : reply
  }
  vi.spyOn(backgroundApi, 'callServer').mockImplementation(callServer)
}
