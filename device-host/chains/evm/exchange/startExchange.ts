import type { Exchange } from '../../Exchange'
import type { EvmNetwork } from '../createEvmNetwork'
import type { Keeper } from './createKeeper'
import { openExchange } from './openExchange'

/** Begins to raise the exchange, which nobody waits for but who needs it. */
export const startExchange = ({
  network,
  keeper,
  stateDir,
}: {
  network: EvmNetwork
  keeper: Keeper
  /** Holds its orders. */ stateDir: string
}) => {
  let opening: Promise<Exchange> | undefined
  const open = () => {
    opening ??= openExchange({ network, keeper, stateDir }).catch((error: unknown) => {
      // The next call tries again.
      opening = undefined
      throw error
    })
    return opening
  }
  void open().catch(() => undefined)
  return {
    open,
    stop: async () => {
      const exchange = await opening?.catch(() => undefined)
      await exchange?.stop()
    },
  }
}
