/*
 * Times the import of a transferred wallet against making a wallet with as many accounts by hand.
 * One wallet is made, turned into transfer data and selected there. Each round then imports this
 * selection under a new phrase, while the bare side runs `make` again.
 */
import { generateMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { encodeSensitiveTextAsync } from '@secret/index'
import { mnemonicToRevealableSeed } from '@secret/phrasesAndKeys'
import { compare } from './compare'

const indexes = Array.from({ length: 20 }, (_, index) => index)
const networks = [
  { networkId: 'evm--1', deriveType: 'default' },
  { networkId: 'btc--0', deriveType: 'BIP84' },
]

/** A wallet of another phone with its accounts, beside the same wallet made by hand. */
export async function compareImport({ serviceAccount, serviceVudadTransfer }: BackgroundApi) {
  const make = async () => {
    const mnemonic = await encodeSensitiveTextAsync({ text: generateMnemonic(wordlist) })
    const { wallet } = await serviceAccount.createHDWallet({ mnemonic })
    // Two networks with 20 indexes each: 40 accounts are asked for in each wallet.
    for (const network of networks) {
      await serviceAccount.addHDOrHWAccountsFn({ ...network, walletId: wallet.id, indexes })
    }
    return wallet.id
  }
  const walletId = await make()
  const data = await serviceVudadTransfer.buildTransferData()
  // Ticks only the wallet made above, as the database may hold others from earlier measurements.
  const selectedItemMap = {
    wallet: { [walletId]: { checked: true } },
    importedAccount: {},
    watchingAccount: {},
  }
  const selected = await serviceVudadTransfer.getSelectedTransferData({ data, selectedItemMap })
  return compare({
    bare: make,
    ours: async () => {
      // Of a phrase that isn't here yet.
      const credentialDecrypted = mnemonicToRevealableSeed(generateMnemonic(wordlist))
      // Copies the items, so that `selected` stays the same for the next round.
      const wallets = selected.wallets.map((item) => ({ ...item, credentialDecrypted }))
      await serviceVudadTransfer.startImport({ selectedTransferData: { ...selected, wallets } })
    },
  })
}
