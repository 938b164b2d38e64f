import { walletConnectRelayPath } from '@platform/ports/hostProtocol'
import type { StartService } from '../Service'

/** Where sites of this computer and the wallet meet. */
export const startWalletConnect: StartService = () => {
  const start = async () => (await import('./createRelay')).createRelay()
  let relay: ReturnType<typeof start> | undefined
  return {
    sockets: {
      [walletConnectRelayPath]: async (...upgrade) => (await (relay ??= start())).connect(...upgrade),
    },
    stop: async () => (await relay)?.stop(),
  }
}
