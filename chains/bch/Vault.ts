import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { Semaphore } from '@shared/helpers/Semaphore'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import type { BtcInputForCoinSelect } from '@shared/types/btcEncodedTx'
import { refuseAddress } from '../base/addresses/refuseAddress'
import type { AddressValidation } from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { readPreviousTx } from '../btc/core/readPreviousTx'
import { btcKeyringMap } from '../btc/keyrings/btcKeyringMap'
import { Vault as VaultBtc } from '../btc/Vault'
import { KeyringHardware } from './keyrings/KeyringHardware'

/** With this byte begins what an output says of its token. */
const TOKEN_MARK = 0xef

/** A server that doesn't answer is asked again for minutes. No payment waits for that. */
const patienceMs = getTimeDurationMs({ seconds: 10 })

export class Vault extends VaultBtc {
  /** Where the tokens are in a transaction. That never changes, so each is looked up once. */
  private readonly tokenPlaces = new Map<string, boolean[]>()

  override readonly keyringMap: KeyringMap = { ...btcKeyringMap, hw: KeyringHardware }

  override getBlockbookCoinName(): string {
    return 'Bcash'
  }

  /** Signatures would have to cover a coin's token: nodes refuse all that is paid with such a coin. */
  protected override async fetchCoins(): Promise<BtcInputForCoinSelect[]> {
    const coins = await super.fetchCoins()
    // The account's own change carries none, and isn't known everywhere until it is in a block.
    const paid = coins.filter(({ isWaiting }) => !isWaiting).map(({ txId }) => txId)
    // Without an answer the node is left to refuse: nothing is lost by that.
    await Promise.race([this.findTokens([...new Set(paid)]), wait(patienceMs)])
    return coins.filter(({ txId, vout }) => !this.tokenPlaces.get(txId)?.[vout])
  }

  /** In parts: what isn't found of one says nothing of the others. */
  private async findTokens(txids: string[]): Promise<void> {
    const unseen = txids.filter((txid) => !this.tokenPlaces.has(txid))
    const semaphore = new Semaphore(5)
    await Promise.allSettled(
      splitIntoChunks({ items: unseen, size: 10 }).map((part) =>
        semaphore.runExclusive(() => this.findTokensIn(part)),
      ),
    )
  }

  private async findTokensIn(txids: string[]): Promise<void> {
    for (const [txid, rawTx] of Object.entries(await this.collectTxsByApi(txids))) {
      const { outputs } = readPreviousTx(bytesHelpers.hexToBytes(rawTx))
      this.tokenPlaces.set(
        txid,
        outputs.map(({ script }) => script[0] === TOKEN_MARK),
      )
    }
  }

  /** In their old form, addresses can't be told from Bitcoin's, where the coins would be lost. */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = await super.validateAddress(text)
    return address.isValid && /^[13]/.test(text) ? refuseAddress('network') : address
  }

  /** Providers still name the old form. */
  override async normalizeAddress(text: string): Promise<string> {
    return (await super.validateAddress(text)).normalizedAddress || text
  }
}
