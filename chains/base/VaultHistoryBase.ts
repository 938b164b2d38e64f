/*
 * Turns transactions into records of an account's history. An entry of the server is first
 * assigned to its account, then decoded into a `DecodedTx` with one action, and finally passed to
 * `buildHistoryTx`, which adds the owner and the ID and also serves callers with a decoded
 * transaction of their own. Entries may be built at the same time: they share the caller's cache
 * of accounts, guarded by a lock on the vault. Subclasses can override how the action and the
 * extra information are built.
 */
import { getOnChainHistoryTxStatus } from '@chains/display/history/getOnChainHistoryTxStatus'
import { EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxActionType, EReplaceTxType } from '@shared/enums/decodedTx'
import { KelvraLocalError } from '@shared/errors'
import { Semaphore } from '@shared/helpers/Semaphore'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import { getVaultSettings } from '../registry'
import { buildHistoryTransfer } from './history/buildHistoryTransfer'
import { buildHistoryTxApproveAction } from './history/buildHistoryTxApproveAction'
import { fixOnChainHistoryAccountData } from './history/fixOnChainHistoryAccountData'
import type { HistoryAssets } from './history/HistoryAssets'
import { isCancellation } from './history/isCancellation'
import { trustSignature } from './history/trustSignature'
import type { BuildHistoryTxParams, BuildOnChainHistoryTxParams } from './types'
import { VaultAccountBase } from './VaultAccountBase'

/** Records of the account's history: of what the app sent, and of what the wallet server tells. */
export abstract class VaultHistoryBase extends VaultAccountBase {
  /**
   * Belongs to one vault, so it doesn't hold back another vault that is given the same cache.
   */
  private readonly mutexBuildOnChainHistoryTxGetDBAccount = new Semaphore()

  /** Completes the decoded transaction itself: callers go on with it. */
  async buildHistoryTx({
    decodedTx,
    signedTx,
    historyTxToMerge,
    isSigner,
    isLocalCreated = false,
    dbAccount,
    $key,
    ...given
  }: BuildHistoryTxParams): Promise<AccountHistoryTx> {
    // With `||`, unlike `??`, an empty txid of the signed transaction also gives way to the
    // decoded one.
    const txid = signedTx?.txid || decodedTx.txid
    if (!txid) throw new KelvraLocalError('buildHistoryTx txid not found')
    const { accountId, networkId } = decodedTx
    // Address and extended public key are replaced together: if either look-up fails, both come
    // from the caller, never one from each source. A failed look-up therefore doesn't cost the
    // record.
    const { accountAddress, xpub } = await this.getAccountDataForApi({
      accountId,
      networkId,
      dbAccount,
    }).catch(() => ({ accountAddress: given.accountAddress ?? '', xpub: given.xpub }))
    // `Object.assign` ignores `false` and `undefined`, so without `isSigner` the decoded signer
    // stays. `xpub` is overwritten even when there is none.
    Object.assign(decodedTx, { txid, owner: accountAddress, xpub }, isSigner && { signer: accountAddress })
    // The order matters. A replaced record keeps its ID and its `isLocalCreated`, but `decodedTx`
    // comes last and is the new one: a record 'old' stays 'old' while its txid becomes '0x9'.
    return {
      id: accountHelpers.buildLocalHistoryId({ networkId, txid, accountAddress, xpub, $key }),
      isLocalCreated,
      ...historyTxToMerge,
      decodedTx,
    }
  }

  /** Nothing when the entry can't be read. */
  async buildOnChainHistoryTx({
    onChainHistoryTx,
    tokens,
    nfts,
    dbAccountCache,
    ...account
  }: BuildOnChainHistoryTxParams): Promise<AccountHistoryTx | undefined> {
    try {
      // The account may differ from the one asked about when entries of all networks are listed,
      // so the code below must use these values and not those in `account`.
      const { accountId, networkId, accountAddress, xpub } = fixOnChainHistoryAccountData({
        ...account,
        onChainHistoryTx,
      })
      const dbAccount = dbAccountCache && (await this.getCachedAccount({ accountId, dbAccountCache }))
      // Asks by the entry's network. The vault's own `getVaultSettings` would answer for
      // `this.networkId`, which can be another one.
      const { isUtxo } = await getVaultSettings({ networkId })
      const { timestamp, type, value, label } = onChainHistoryTx
      const isEvm = networkHelpers.isEvmNetwork({ networkId })
      const impl = networkHelpers.getNetworkImpl({ networkId })
      // Only the action is built from `tx`. Signer, recipient and the check for a cancellation use
      // the entry as the server sent it.
      const tx = trustSignature({ tx: onChainHistoryTx, impl, owner: accountAddress })
      // From seconds to milliseconds: 12 becomes 12000. A missing timestamp stays `undefined` and
      // doesn't turn into NaN.
      const time = timestamp === undefined ? undefined : timestamp * 1000
      const decodedTx: DecodedTx = {
        txid: onChainHistoryTx.tx,
        owner: accountAddress,
        signer: onChainHistoryTx.from,
        to: onChainHistoryTx.to,
        nonce: onChainHistoryTx.nonce,
        actions: [await this.buildHistoryTxAction({ tx, tokens, nfts })],
        riskyLevel: onChainHistoryTx.riskLevel,
        status: getOnChainHistoryTxStatus(onChainHistoryTx.status),
        networkId,
        accountId,
        xpub,
        totalFeeInNative: onChainHistoryTx.gasFee,
        totalFeeFiatValue: onChainHistoryTx.gasFeeFiatValue,
        nativeAmount: isUtxo ? value : undefined,
        extraInfo: await this.buildOnChainHistoryTxExtraInfo({ onChainHistoryTx }),
        payload: { type, value, label },
        updatedAt: time,
        createdAt: time,
        isFinal: true,
      }
      const { $key } = onChainHistoryTx
      // Nothing signed or replaced is passed, so the txid is the entry's own. If it's missing,
      // `buildHistoryTx` throws and the entry is dropped below.
      const entry = await this.buildHistoryTx({ decodedTx, dbAccount, accountAddress, xpub, $key })
      return isEvm && isCancellation(onChainHistoryTx)
        ? { ...entry, replacedType: EReplaceTxType.Cancel }
        : entry
    } catch {
      // One entry that can't be read must not take the page with it.
      return undefined
    }
  }

  /**
   * For subclasses to override. It runs inside the `try` of `buildOnChainHistoryTx`, so an error
   * here drops the whole entry.
   */
  async buildOnChainHistoryTxExtraInfo(_params: { onChainHistoryTx: OnChainHistoryTx }): Promise<unknown> {
    return undefined
  }

  /**
   * The order of the checks decides, as an approval may list transfers too. An `Approve` entry
   * with `tokenApprove` is an approval whatever it sends; without it, a single send makes it a
   * transfer.
   */
  async buildHistoryTxAction({
    tx,
    ...assets
  }: HistoryAssets & { tx: OnChainHistoryTx }): Promise<DecodedTxAction> {
    const { type, tokenApprove } = tx
    if (type === EOnChainHistoryTxType.Approve && tokenApprove) {
      return buildHistoryTxApproveAction({ tx, tokenApprove, ...assets })
    }
    const { from, to, label, sends, receives } = tx
    if (sends.length > 0 || receives.length > 0) {
      return {
        type: EDecodedTxActionType.ASSET_TRANSFER,
        assetTransfer: {
          from,
          to,
          label,
          sends: sends.map((transfer) => buildHistoryTransfer({ transfer, ...assets })),
          receives: receives.map((transfer) => buildHistoryTransfer({ transfer, ...assets })),
        },
      }
    }
    if (!type) return { type: EDecodedTxActionType.UNKNOWN, unknownAction: { from, to } }
    return {
      type: EDecodedTxActionType.FUNCTION_CALL,
      functionCall: { from, to, functionName: label, functionHash: tx.functionCode, args: tx.params },
    }
  }

  /**
   * Rejects when either look-up fails, which `buildHistoryTx` relies on for its fallback.
   */
  private async getAccountDataForApi(
    account: Pick<DecodedTx, 'accountId' | 'networkId'> & { dbAccount?: DBAccount },
  ): Promise<{ accountAddress: string; xpub?: string }> {
    const { serviceAccount } = this.backgroundApi
    const [accountAddress, xpub] = await Promise.all([
      serviceAccount.getAccountAddressForApi(account),
      serviceAccount.getAccountXpub(account),
    ])
    return { accountAddress, xpub }
  }

  /** All entries of a page are read at once, and most belong to one account. */
  private getCachedAccount({
    accountId,
    dbAccountCache,
  }: {
    accountId: string
    dbAccountCache: Record<string, DBAccount>
  }): Promise<DBAccount | undefined> {
    // Looking into the cache and filling it must happen under the same lock. Of two entries
    // started together, the second waits and then finds what the first has stored.
    return this.mutexBuildOnChainHistoryTxGetDBAccount.runExclusive(async () => {
      const known = dbAccountCache[accountId]
      if (known) return known
      const account = await this.backgroundApi.serviceAccount.getDBAccountSafe({ accountId })
      // An account that wasn't found isn't remembered, so the next entry asks for it again.
      if (account) dbAccountCache[accountId] = account
      return account
    })
  }
}
