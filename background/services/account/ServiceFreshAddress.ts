/*
 * Serves the addresses of accounts that move on to a fresh one: pages of used and unused
 * addresses, the account behind an address, and the addresses that local pending payments already
 * take. Synchronising and paging are done by the functions under `freshAddress`. Two lookups are
 * memoized in the service, so their answers may lag some seconds behind the stored data.
 */
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
import { getAccountNameFromFreshAddress } from './freshAddress/getAccountNameFromFreshAddress'
import { getAddressesByPage } from './freshAddress/getAddressesByPage'
import { getLocalUsedAddressFromLocalPendingTxs } from './freshAddress/getLocalUsedAddressFromLocalPendingTxs'
import {
  startSyncByAccountId,
  startSyncByIndexedAccountId,
  syncFreshAddresses,
} from './freshAddress/syncFreshAddresses'

/**
 * `list` is left out because each of the two paging methods sets its own.
 */
type AddressPageQuery = Omit<DelegatedArgs<typeof getAddressesByPage>, 'list'>

/** Looks after the addresses of Bitcoin accounts that take a new one for each payment. */
export class ServiceFreshAddress extends ServiceBase {
  /**
   * Up to 50 answers are kept, for 10 seconds each, so a change to the account may take that long
   * to show.
   */
  private readonly findOwner = memoize(
    (args: DelegatedArgs<typeof getAccountNameFromFreshAddress>) =>
      getAccountNameFromFreshAddress({ ...args, backgroundApi: this.backgroundApi }),
    { maxAge: getTimeDurationMs({ seconds: 10 }), max: 50 },
  )

  /**
   * Within 5 seconds the answer may come from memory, so a payment sent in between can be missing
   * from it. The pending transactions are read for the whole network, not for one account.
   */
  private readonly getPendingAddresses = memoize(
    async ({ networkId }: { networkId: string }): Promise<string[]> => {
      const { localHistory } = this.backgroundApi.simpleDb
      const { pendingTxs } = await localHistory.getLocalPendingHistoryByNetwork({ networkId })
      return getLocalUsedAddressFromLocalPendingTxs(pendingTxs)
    },
    { maxAge: getTimeDurationMs({ seconds: 5 }) },
  )

  /** Returns before the synchronisation is done, like the next one. */
  syncBTCFreshAddressByAccountId = this.forScreens(startSyncByAccountId)
  syncBTCFreshAddressByIndexedAccountId = this.forScreens(startSyncByIndexedAccountId)
  syncBTCFreshAddress = this.forScreens(syncFreshAddresses)

  /** Where the account was paid before. */
  @backgroundMethod()
  getBtcUsedAddressesByPage(page: AddressPageQuery) {
    // `list` follows the spread, so a page query can't switch this method to the unused addresses.
    return getAddressesByPage({ ...page, list: 'used', backgroundApi: this.backgroundApi })
  }

  /** The next one first. */
  @backgroundMethod()
  getBtcUnusedAddressesByPage(page: AddressPageQuery) {
    return getAddressesByPage({ ...page, list: 'unused', backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAccountNameFromFreshAddress(args: DelegatedArgs<typeof getAccountNameFromFreshAddress>) {
    return this.findOwner(args)
  }

  /** What this device's own payments use, before the server knows of them. */
  @backgroundMethod()
  getLocalPendingTxsForFreshAddress(args: { networkId: string }) {
    return this.getPendingAddresses(args)
  }
}
