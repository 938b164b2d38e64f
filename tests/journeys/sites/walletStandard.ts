/*
 * Acts as a site on Sui and on Aptos, reaching the wallet only through the wallet standard.
 * Wallets are looked up once, when the module runs, so they must have registered by then. Each
 * chain's object remembers the account from `connect`, and what it signs later is checked or sent
 * with that account. `chains` holds undefined for a chain that no wallet offers.
 */
import { getAptosWallets } from '@aptos-labs/wallet-standard'
import type { AccountInfo, AptosWallet } from '@aptos-labs/wallet-standard'
import { Transaction } from '@mysten/sui/transactions'
import { verifyPersonalMessageSignature } from '@mysten/sui/verify'
import { getWallets, signAndExecuteTransaction } from '@mysten/wallet-standard'
import type { Wallet, WalletAccount, WalletWithSuiFeatures } from '@mysten/wallet-standard'

// A site whose libraries find the wallet by the wallet standard.

const friend = `0x${'7'.repeat(64)}`
const text = new TextEncoder().encode('Welcome to the shop')

/**
 * The wallet standard lists wallets of all chains together, so a feature tells which of them can
 * sign for Sui.
 */
const isForSui = (wallet: Wallet): wallet is WalletWithSuiFeatures => 'sui:signTransaction' in wallet.features

function createSuiSite(wallet: WalletWithSuiFeatures) {
  // Empty until `connect` has run, so that has to come first.
  let account: WalletAccount
  return {
    connect: async () => {
      ;[account] = (await wallet.features['standard:connect'].connect()).accounts
      return account.address
    },
    /** Gives whose signature the library finds it to be. */
    signMessage: async () => {
      const signer = wallet.features['sui:signPersonalMessage']
      const { signature } = await signer.signPersonalMessage({ message: text, account })
      // Throws if the signature doesn't fit the text; otherwise the address comes from the public
      // key that goes with the signature.
      return (await verifyPersonalMessageSignature(text, signature)).toSuiAddress()
    },
    pay: async () => {
      const transaction = new Transaction()
      // Amounts are in the smallest unit, a billionth of a SUI, so this splits 1.5 SUI off the
      // coin that also pays the gas.
      transaction.transferObjects([transaction.splitCoins(transaction.gas, [1_500_000_000])], friend)
      return (await signAndExecuteTransaction(wallet, { transaction, account, chain: 'sui:mainnet' })).digest
    },
  }
}

function createAptosSite({ features }: AptosWallet) {
  let account: AccountInfo
  return {
    connect: async () => {
      const answer = await features['aptos:connect'].connect()
      // A refusal comes as an answer without `args`, not as an error, so its status is handed on
      // in place of the address.
      if (!('args' in answer)) return answer.status
      account = answer.args
      return account.address.toString()
    },
    signMessage: async () => {
      const answer = await features['aptos:signMessage'].signMessage({ message: 'Welcome', nonce: '7' })
      if (!('args' in answer)) return answer.status
      // The wallet wraps the message and nonce in a longer text and signs that, so the check must
      // use `fullMessage`; 'Welcome' alone wouldn't fit.
      const { fullMessage, signature } = answer.args
      return account.publicKey.verifySignature({ message: new TextEncoder().encode(fullMessage), signature })
    },
    pay: async () => {
      // This feature is optional in the standard; without it the result is undefined. Aptos counts
      // in hundred-millionths, so 150,000,000 is 1.5 APT.
      const answer = await features['aptos:signAndSubmitTransaction']?.signAndSubmitTransaction({
        payload: {
          function: '0x1::aptos_account::transfer_coins',
          typeArguments: ['0x1::aptos_coin::AptosCoin'],
          functionArguments: [friend, 150_000_000],
        },
      })
      return answer && 'args' in answer ? answer.args.hash : answer?.status
    },
  }
}

/**
 * Takes the first wallet that fits, and undefined if there is none.
 */
const [sui] = getWallets().get().filter(isForSui)
const [aptos] = getAptosWallets().aptosWallets
export const chains = { sui: sui && createSuiSite(sui), aptos: aptos && createAptosSite(aptos) }
