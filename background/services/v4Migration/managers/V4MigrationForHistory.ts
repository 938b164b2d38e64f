/*
 * Turns finished v4 history records into AccountHistoryTx entries and merges them into
 * localHistory. convertV4HistoryToV5 goes through the v4 accounts one after another; moveHistory
 * looks up the account each became and splits its records by network, and saveHistory builds them
 * with that network's vault through buildTx and writes one row. The accounts must have moved
 * before, because one without a v5 id is passed over silently. An error ends the work for one
 * account and is noted in run.notMoved, while the next account still gets its turn.
 */
import type { V4HistoryTx } from '@background/dbs/v4/openFormats'
import { uniqueTxsById } from '@background/dbs/simple/uniqueTxsById'
import { vaultFactory } from '@chains/vaultFactory'
import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { V4DBAccount } from '@shared/types/v4Records'
import { describeUnreadable } from '../V4MigrationRun'
import type { V4MigrationRun } from '../V4MigrationRun'
import { attempt } from './attempt'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

/** Only what has come to its end: of the rest the network knows more than the old record. */
const statuses: Partial<Record<V4HistoryTx['status'], EDecodedTxStatus>> = {
  confirmed: EDecodedTxStatus.Confirmed,
  failed: EDecodedTxStatus.Failed,
}

export class V4MigrationForHistory extends V4MigrationManagerBase {
  /** Of accounts that have moved. */
  async convertV4HistoryToV5({ run }: { run: V4MigrationRun }): Promise<void> {
    const { v4localDb } = this.v4dbHubs
    const { records } = await v4localDb.getAllRecords({ name: 'Account' })
    for (const v4account of records) {
      if (!v4account) continue
      await attempt({ manager: this, run, kind: 'history', name: v4account.name }, () =>
        this.moveHistory({ run, v4account }),
      )
    }
  }

  private async moveHistory({
    run,
    v4account: { id: v4accountId, name },
  }: {
    run: V4MigrationRun
    v4account: V4DBAccount
  }): Promise<void> {
    const { v4MigrationResult } = this.backgroundApi.simpleDb
    const accountId = await v4MigrationResult.getV5AccountIdByV4AccountId({ v4accountId })
    if (!accountId) return
    const { txs, skipped } = await this.v4dbHubs.v4simpleDb.history.getAccountHistory({
      accountId: v4accountId,
    })
    // Unreadable records don't stop the rest: they make one entry for the account, however many
    // there are.
    if (skipped > 0) run.notMoved.push({ kind: 'history', name, reason: describeUnreadable(skipped) })
    // One vault and one write for each network: records on A, B, A make two calls of saveHistory.
    for (const networkId of new Set(txs.map((tx) => tx.networkId))) {
      const ofNetwork = txs.filter((tx) => tx.networkId === networkId)
      await this.saveHistory({ accountId, networkId, txs: ofNetwork })
    }
  }

  /** Behind what this version has learnt itself. */
  private async saveHistory({
    txs,
    ...account
  }: {
    accountId: string
    networkId: string
    txs: V4HistoryTx[]
  }): Promise<void> {
    const vault = await vaultFactory.getVault(account)
    // One record that can't be built rejects the whole batch: nothing of this network is written,
    // and the account's later networks aren't tried. Rows of earlier networks stay.
    const built = await Promise.all(txs.map((tx) => this.buildTx({ ...account, vault, tx })))
    // Newest first, and a record without createdAt counts as 0: 100, none, 300 become 300, 100,
    // none.
    const moved = built
      .filter((tx) => tx !== undefined)
      .toSorted((a, b) => (b.decodedTx.createdAt ?? 0) - (a.decodedTx.createdAt ?? 0))
    const [first] = moved
    if (!first) return
    const { owner: accountAddress, xpub } = first.decodedTx
    // The row's own entries stand in front, so the cut at HISTORY_PAGE_SIZE reaches the oldest
    // moved ones first. If the limit were 3 and the row held 2, just the newest moved one would
    // get in.
    await this.backgroundApi.simpleDb.localHistory.changeAccount(
      { networkId: account.networkId, accountAddress, xpub },
      (row) => ({
        ...row,
        confirmedTxs: uniqueTxsById([...row.confirmedTxs, ...moved]).slice(0, HISTORY_PAGE_SIZE),
      }),
    )
  }

  private async buildTx({
    vault,
    accountId,
    networkId,
    tx,
  }: {
    vault: Awaited<ReturnType<typeof vaultFactory.getVault>>
    accountId: string
    networkId: string
    tx: V4HistoryTx
  }): Promise<AccountHistoryTx | undefined> {
    const { txid, direction, from, to, amount, symbol, tokenAddress = '', fee, createdAt } = tx
    const status = statuses[tx.status]
    if (!status) return undefined
    // One transfer serves both sides: 'in' fills receives, 'out' fills sends, and another
    // direction fills both.
    const transfer: DecodedTxTransferInfo = {
      from,
      to,
      amount,
      tokenIdOnNetwork: tokenAddress,
      icon: '',
      name: symbol,
      symbol,
      isNative: !tokenAddress,
    }
    return vault.buildHistoryTx({
      decodedTx: {
        txid,
        owner: '',
        signer: from,
        to,
        nonce: tx.nonce ?? 0,
        actions: [
          {
            type: EDecodedTxActionType.ASSET_TRANSFER,
            assetTransfer: {
              from,
              to,
              sends: direction === 'in' ? [] : [transfer],
              receives: direction === 'out' ? [] : [transfer],
            },
          },
        ],
        status,
        networkId,
        accountId,
        totalFeeInNative: fee,
        createdAt,
        updatedAt: createdAt,
        isFinal: true,
        extraInfo: null,
      },
    })
  }
}
