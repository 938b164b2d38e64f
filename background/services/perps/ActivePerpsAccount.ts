/*
 * Turns a choice of wallet account into the active trading account and stores it in the atoms.
 * `change` shows that loading has begun, has `find` look up the address, and stores the outcome
 * only if no newer choice has come in meanwhile. The counter and the hide timer are shared by all
 * calls, so overlapping calls end with the state of the newest.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import {
  perpsAccountLoadingInfoAtom,
  perpsActiveAccountAtom,
  perpsActiveAccountSummaryAtom,
} from '@background/states/atoms'
import type { PerpsActiveAccount } from '@background/states/atoms'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'

/** Shorter changes of the screen would flicker. */
const LOADING_HIDE_DELAY_MS = 300

export type PerpsAccountChoice = {
  indexedAccountId?: string | null
  accountId?: string | null
  deriveType?: string
  walletId?: string
}

/** The account that trades. The newest choice wins, however late the answers for earlier ones come. */
export class ActivePerpsAccount {
  private readonly backgroundApi: BackgroundApi
  private newestChoice = 0
  private hideTimer?: ReturnType<typeof setTimeout>

  constructor(backgroundApi: BackgroundApi) {
    this.backgroundApi = backgroundApi
  }

  async change(choice: PerpsAccountChoice): Promise<PerpsActiveAccount> {
    this.newestChoice += 1
    // If one call takes 1 and a second takes 2 while the first still waits, the first later finds
    // 1 !== 2 and returns its account without storing it.
    const own = this.newestChoice
    // The timer of the choice before would otherwise hide the loading state in the middle of this
    // one.
    clearTimeout(this.hideTimer)
    await this.showLoading(true)
    const account = await this.find(choice)
    // An overtaken call leaves the loading state on, for the newest call to hide.
    if (own !== this.newestChoice) return account
    clearTimeout(this.hideTimer)
    this.hideTimer = setTimeout(() => void this.showLoading(false), LOADING_HIDE_DELAY_MS)
    // Offline, nothing would take the other account's money off the screen.
    await perpsActiveAccountSummaryAtom.set((held) =>
      held?.accountAddress === account.accountAddress ? held : undefined,
    )
    await perpsActiveAccountAtom.set(account)
    return account
  }

  private async showLoading(selectAccountLoading: boolean): Promise<void> {
    await perpsAccountLoadingInfoAtom.set((state) => ({ ...state, selectAccountLoading }))
  }

  /** Without an address where there is none yet, or where it can't be found out. */
  private async find({
    indexedAccountId,
    accountId,
    deriveType = 'default',
    walletId = '',
  }: PerpsAccountChoice): Promise<PerpsActiveAccount> {
    const { serviceAccount } = this.backgroundApi
    // `nobody` drops the indexed account too, while `withoutAddress` keeps it, so an address can
    // still be looked for under it later.
    const nobody = { indexedAccountId: null, accountId: null, accountAddress: null, deriveType }
    const withoutAddress = { ...nobody, indexedAccountId: indexedAccountId || null }
    if (!indexedAccountId && !accountId) return withoutAddress
    try {
      if (await serviceAccount.isBtcOnlyFirmwareByWalletId({ walletId })) return nobody
      const networkId = PERPS_NETWORK_ID
      // The indexed account wins when both ids are given.
      const owner = indexedAccountId ? { indexedAccountId } : { accountId: accountId ?? undefined }
      const account = await serviceAccount.getNetworkAccount({ ...owner, networkId, deriveType })
      if (!account.address) return withoutAddress
      // Not awaited, so trading needn't wait for the address to be saved.
      void runAndLogFailure('The address of an account could not be saved', () =>
        serviceAccount.saveAccountAddresses({ networkId, account }),
      )
      // Lower case, because addresses are compared with === and serve as cache keys.
      return { ...withoutAddress, accountId: account.id, accountAddress: account.address.toLowerCase() }
    } catch {
      return withoutAddress
    }
  }
}
