/*
 * Fetches the account's coins and judges by them what has become of its payments. Collecting sorts
 * the coins into those that exist and those free to spend. For payments already made,
 * describeClaims names the coins they use, and findObstacle looks whether the account still has
 * them. Coins are compared by the text that describeCoin makes, so both kinds pass through toCoin
 * or come with the server's names.
 */
import { KelvraInternalError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerUtxo } from '@shared/types/serverAccount'
import { describeCoin } from '../base/coins/describeCoin'
import { getSentTxs } from '../base/coins/getSentTxs'
import { listTakenCoins } from '../base/coins/listTakenCoins'
import { describeSpends } from '../base/payments/describeSpends'
import type { KnownPayment, TxClaims, TxObstacle } from '../base/types'
import { VaultBase } from '../base/VaultBase'
import { readNodeRefusal } from '../btc/payments/readNodeRefusal'
import type { Coins } from './transactions/buildTransfer'
import { readEncodedTx } from './transactions/encodedTx'
import type { NexaUtxo } from './transactions/encodedTx'

/**
 * The shared coin helpers know coins by txid and vout, while Nexa's transactions have other names
 * for the two.
 */
export const toCoin = ({ txId: txid, outputIndex: vout }: NexaUtxo) => ({ txid, vout })

/** What is asked of the wallet server: coins, and what has become of payments. */
export abstract class VaultNodeBase extends VaultBase {
  async _collectUTXOsInfoByApi(): Promise<Coins> {
    const [address, sent, utxos] = await Promise.all([
      this.getAccountAddress(),
      getSentTxs(this),
      this.fetchUtxos().catch(() => []),
    ])
    // A failed fetch was turned into an empty list above, so it ends in the same error as an
    // account without coins.
    if (utxos.length === 0) throw new KelvraInternalError({ key: ETranslations.feedback_failed_to_get_utxos })
    const taken = listTakenCoins({ sent })
    const toUtxo = ({ txid: txId, vout: outputIndex, value: satoshis }: ServerUtxo): NexaUtxo => ({
      txId,
      outputIndex,
      satoshis,
      address,
    })
    // What isn't in a block yet may still vanish.
    const free = utxos.filter((utxo) => utxo.confirmations !== 0 && !taken.has(describeCoin(utxo)))
    // Of three coins, one with 0 confirmations and one taken by a sent payment, all has three and
    // free has one.
    return { all: utxos.map(toUtxo), free: free.map(toUtxo) }
  }

  /** The chain's nodes answer as those of Bitcoin do. */
  override readonly readRefusal = readNodeRefusal

  /** What a server told doesn't name the coins. */
  override async describeClaims({ decodedTx }: KnownPayment): Promise<TxClaims> {
    if (decodedTx.encodedTx === undefined) return { exclusive: [], spends: {} }
    const { inputs } = readEncodedTx(decodedTx.encodedTx)
    return {
      exclusive: inputs.map((input) => describeCoin(toCoin(input))),
      isLocking: true,
      spends: describeSpends(decodedTx),
    }
  }

  /** A coin that the account had, and has no more, has paid for something else. */
  override async findObstacle({ decodedTx: { encodedTx } }: KnownPayment): Promise<TxObstacle | undefined> {
    // A failed fetch has to throw here: as an empty list it would make the coins look spent.
    const owned = new Set((await this.fetchUtxos()).map(describeCoin))
    const { inputs } = readEncodedTx(encodedTx)
    // One missing coin is enough. The empty object says that there is an obstacle, without
    // details; undefined says there is none.
    return inputs.every((input) => owned.has(describeCoin(toCoin(input)))) ? undefined : {}
  }

  private async fetchUtxos(): Promise<ServerUtxo[]> {
    const { accountId, networkId, backgroundApi } = this
    const account = { accountId, networkId, withUTXOList: true }
    const { utxoList } = await backgroundApi.serviceAccountProfile.fetchAccountDetails(account)
    // An empty list passes, as an account may have no coins; an answer without a list is an error.
    if (!utxoList) throw new KelvraInternalError('The server told no coins')
    return utxoList
  }
}
