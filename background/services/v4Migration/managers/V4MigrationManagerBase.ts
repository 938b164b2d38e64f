/*
 * Gives the managers that extend it the background api, the v4 stores and a few common reads.
 * Account and context records come from v4localDb by id; nothing is cached here, so each call
 * reads anew.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { COINTYPE_ETH } from '@shared/networks/coinTypes'
import { DB_MAIN_CONTEXT_ID } from '@shared/constants/localDb'
import { ensureRunOnBackground } from '@shared/helpers/ensureRunOnBackground'
import type { V4DBAccount, V4DBContext, V4DBWallet } from '@shared/types/v4Records'

const isLedgerLive = ({ id }: V4DBAccount) => id.endsWith('--LedgerLive')

/** Moves one kind of the previous version's data. That version's own stores are never written. */
export abstract class V4MigrationManagerBase {
  readonly backgroundApi: BackgroundApi
  readonly v4dbHubs: BackgroundApi['v4dbHubs']

  constructor({ backgroundApi }: { backgroundApi: BackgroundApi }) {
    ensureRunOnBackground()
    this.backgroundApi = backgroundApi
    this.v4dbHubs = backgroundApi.v4dbHubs
  }

  async getV4LocalDbContext(): Promise<V4DBContext | undefined> {
    const { records } = await this.v4dbHubs.v4localDb.getAllRecords({
      name: 'Context',
      ids: [DB_MAIN_CONTEXT_ID],
    })
    // A missing record comes as null and is turned into undefined.
    return records[0] ?? undefined
  }

  getCoreApi({ networkId }: { networkId: string }) {
    return this.backgroundApi.serviceNetwork.getCoreApiByNetwork({ networkId })
  }

  /** Ethereum's come first: accounts of one number share one name, and users know them by that one. */
  async getV4AccountsOfWallet({ v4wallet }: { v4wallet: V4DBWallet }): Promise<V4DBAccount[]> {
    const { records } = await this.v4dbHubs.v4localDb.getAllRecords({
      name: 'Account',
      ids: v4wallet.accounts,
    })
    // Ids in the wallet's list whose record is missing give null and drop out here.
    const accounts = records.filter((account) => account !== null)
    const isEthereum = ({ coinType }: V4DBAccount) => coinType === COINTYPE_ETH
    // The three filters split the accounts without overlap and keep the order within each part:
    // LedgerLive, Bitcoin, Ethereum becomes Ethereum, Bitcoin, LedgerLive. A LedgerLive id with
    // another coin type stays in the middle part.
    return [
      ...accounts.filter((account) => isEthereum(account) && !isLedgerLive(account)),
      ...accounts.filter((account) => !isEthereum(account)),
      ...accounts.filter((account) => isEthereum(account) && isLedgerLive(account)),
    ]
  }
}
