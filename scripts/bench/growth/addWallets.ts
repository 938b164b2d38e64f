/*
 * Fills the wallet's stores with HD wallets, their accounts and 50 confirmed payments for each
 * account. The accounts come from the background's own service, while the history is made up here
 * and saved directly. The running list of transactions also supplies the next ids, so accounts
 * must be handled one after the other.
 */
import { generateMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encodeSensitiveTextAsync } from '@secret/index'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

type Owner = { networkId: string; accountId: string; accountAddress: string }

/** A payment to somebody whom no other one pays. */
function buildTx({ networkId, accountId, accountAddress: owner }: Owner, id: string): AccountHistoryTx {
  // Padding to eight digits and repeating five times gives the 40 hex digits of an address: id c8
  // becomes 111111c8, five times over.
  const to = `0x${id.padStart(8, '1').repeat(5)}`
  const sent = { from: owner, to, amount: '1', tokenIdOnNetwork: '', icon: '', name: 'Ether', symbol: 'ETH' }
  const assetTransfer = { from: owner, to, sends: [sent], receives: [] }
  const actions = [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }]
  const sender = { owner, signer: owner, networkId, accountId }
  const status = EDecodedTxStatus.Confirmed
  return {
    id,
    isLocalCreated: false,
    decodedTx: { ...sender, txid: id, nonce: 1, actions, status, extraInfo: null },
  }
}

/** Each account gets a full history. Gives the last one's key, and the transactions of all. */
export async function addWallets({
  backgroundApi: { serviceAccount, simpleDb },
  networkId,
  walletCount,
  accountCount,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  walletCount: number
  /** Of each wallet. */
  accountCount: number
}): Promise<{ accountKey: string; txs: AccountHistoryTx[] }> {
  const txs: AccountHistoryTx[] = []
  let accountKey = ''
  for (let wallets = 0; wallets < walletCount; wallets += 1) {
    const mnemonic = await encodeSensitiveTextAsync({ text: generateMnemonic(wordlist) })
    const { wallet } = await serviceAccount.createHDWallet({ mnemonic })
    // Account indexes count from 0, so an accountCount of 40 asks for 0 to 39 in one call.
    const indexes = Array.from({ length: accountCount }, (_, index) => index)
    const derived = { walletId: wallet.id, networkId, deriveType: 'default', indexes }
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn(derived)
    for (const { id: accountId, address } of accounts) {
      const owner = { networkId, accountId, accountAddress: address.toLowerCase() }
      // The list still has its old length here, so ids go on where the last account stopped: the
      // first account gets 0 to 31 in hex, the second starts at 32, which is 50.
      const confirmedTxs = Array.from({ length: 50 }, (_, at) =>
        buildTx(owner, (txs.length + at).toString(16)),
      )
      await simpleDb.localHistory.saveLocalHistoryTxs({ ...owner, confirmedTxs })
      // Must come after the ids are built, as it moves the start of the next account's ids.
      txs.push(...confirmedTxs)
      // Overwritten on each turn, so the last account's key remains. Without any account it stays
      // empty.
      accountKey = buildAccountLocalAssetsKey(owner)
    }
  }
  return { accountKey, txs }
}
