import type { Exchange } from '../../Exchange'
import type { EvmNetwork } from '../createEvmNetwork'
import { openExchange } from './openExchange'

/** Begins to raise the exchange, which nobody waits for but who needs it. */
export const startExchange = ({
  network,
  stateDir,
  needsPast,
}: {
  network: EvmNetwork
  /** Holds its orders. */ stateDir: string
  /** The chain is new, and its clock a month behind. */
  needsPast: boolean
}) => {
  let opening: Promise<Exchange> | undefined
  const open = () => {
    opening ??= openExchange({ network, stateDir, needsPast }).catch((error: unknown) => {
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
