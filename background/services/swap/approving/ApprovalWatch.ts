import type { BackgroundApi } from '@background/api/BackgroundApi'
import { inAppNotificationAtom } from '@background/states/atoms'
import { swapHistoryStateFetchRiceIntervalCount } from '@shared/constants/swap'
import { ESwapApproveTransactionStatus } from '@shared/enums/swap'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import { fetchApprovalState } from './fetchApprovalState'

const { PENDING, SUCCESS } = ESwapApproveTransactionStatus

/** The approval that a form waits for, followed from its sending to its end, whatever the form does meanwhile. */
export class ApprovalWatch {
  private timer: ReturnType<typeof setTimeout> | undefined
  private lookCount = 0

  constructor(
    private readonly options: {
      backgroundApi: BackgroundApi
      field: 'swapApprovingTransaction' | 'speedSwapApprovingTransaction'
      intervalMs: number
    },
  ) {}

  async get(): Promise<SwapApprovingTransaction | undefined> {
    return (await inAppNotificationAtom.get())[this.options.field]
  }

  async set(approving: SwapApprovingTransaction | undefined): Promise<void> {
    this.lookCount = 0
    await inAppNotificationAtom.set((state) => ({ ...state, [this.options.field]: approving }))
    await this.follow()
  }

  /** Looks again after a while, a longer one each time that many looks have shown nothing. */
  async follow(): Promise<void> {
    const approving = await this.get()
    this.rest()
    if (!approving?.txId || approving.status === SUCCESS) return
    const { txId, fromToken } = approving
    const steps = Math.floor(this.lookCount / swapHistoryStateFetchRiceIntervalCount) + 1
    this.timer = setTimeout(
      () => void this.look({ networkId: fromToken.networkId, txId }),
      this.options.intervalMs * steps,
    )
  }

  async look(tx: { networkId: string; txId: string }): Promise<void> {
    const { backgroundApi, field } = this.options
    this.lookCount += 1
    try {
      const accountAddress = (await this.get())?.useAddress
      const outcome = await fetchApprovalState({ ...tx, accountAddress, backgroundApi })
      if (outcome.status !== PENDING) this.lookCount = 0
      await inAppNotificationAtom.set((state) => {
        const approving = state[field]
        // Another one may have taken its place meanwhile.
        if (approving?.txId !== tx.txId) return state
        return { ...state, [field]: { ...approving, ...outcome } }
      })
    } catch {
      // Who can't be asked now is asked again.
    }
    await this.follow()
  }

  /** Ends the following, unless the approval was sent. */
  async close(): Promise<void> {
    if (!(await this.get())?.txId) this.rest()
  }

  private rest(): void {
    clearTimeout(this.timer)
    this.timer = undefined
  }
}
