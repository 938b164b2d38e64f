import { vaultFactory } from '@chains/vaultFactory'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { buildDecodedTxs } from './confirmation/buildDecodedTxs'
import { decodeForConfirmation } from './confirmation/decodeForConfirmation'
import { parseMessage } from './confirmation/parseMessage'
import { parseTransaction } from './confirmation/parseTransaction'

type AccountOnNetwork = { accountId: string; networkId: string }
type SendOfAccount = AccountOnNetwork & { unsignedTxs: UnsignedTx[] }

/** What the user reads before signing, and what a chain does around a send. */
export class ServiceSignatureConfirm extends ServiceBase {
  buildDecodedTxs = this.forScreens(buildDecodedTxs)
  buildDecodedTx = this.forScreens(decodeForConfirmation)
  parseTransaction = this.forScreens(parseTransaction)
  parseMessage = this.forScreens(parseMessage)

  /** Facts for the transfer's payload, on the chains that have any. */
  @backgroundMethod()
  async preActionsBeforeConfirm(send: SendOfAccount) {
    return (await vaultFactory.getVault(send)).preActionsBeforeConfirm(send)
  }

  /** This may already pay for something: all checks come before it. */
  @backgroundMethod()
  async preActionsBeforeSending(send: SendOfAccount & { tronResourceRentalInfo?: TronResourceRentalInfo }) {
    return (await vaultFactory.getVault(send)).preActionsBeforeSending(send)
  }

  @backgroundMethod()
  async afterSendTxAction(send: AccountOnNetwork & { result: SendTxResult[] }): Promise<void> {
    await (await vaultFactory.getVault(send)).afterSendTxAction(send)
  }

  @backgroundMethod()
  async updateRecentRecipients({
    accountId,
    ...recipient
  }: {
    networkId: string
    address: string
    /** The account that paid. Once it is removed, the recipients that only it has paid are forgotten. */
    accountId?: string
  }): Promise<void> {
    const { serviceAccount, simpleDb } = this.backgroundApi
    const { networkId } = recipient
    const payer =
      accountId &&
      (await serviceAccount.getAccountXpubOrAddress({ accountId, networkId, addressToLowerCase: false }))
    await simpleDb.recentRecipients.updateRecentRecipients({ ...recipient, payer, updatedAt: Date.now() })
  }

  /** Newest first. */
  @backgroundMethod()
  getRecentRecipients(query: { networkId: string; limit: number }) {
    return this.backgroundApi.simpleDb.recentRecipients.getRecentRecipients(query)
  }
}
