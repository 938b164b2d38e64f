import { ApproveAgentTypes } from '@nktkas/hyperliquid/api/exchange'
import { verifyMessage } from 'ethers'
import { buildBindingMessage } from '@shared/endpoints/buildBindingMessage'
import type { PayoutAddress } from '@shared/types/referral'
import { readFields, readText } from '../../readFields'
import { findSigner } from '../perps/findSigner'
import { ServerError } from '../ServerError'
import type { CallContext } from '../Service'
import { isSignedByTaproot } from './isSignedByTaproot'
import { linkAccount } from './linkAccount'
import { keyOf, type ReferralBook, type ReferralPages } from './openReferralBook'
import { sayIn, type WordKey } from './sayIn'

/** The app's name for the network doesn't count: an account is the same on all networks of a kind. */
const onEvm = (address: string): PayoutAddress => ({ networkId: 'evm--1', address: address.toLowerCase() })

/**
 * The account that signed, as its chain writes it. In another form one wallet would count as several, and one that the
 * chain can't read would hold up everybody's payouts.
 */
const findSignedAccount = ({
  networkId,
  address,
  message,
  signature,
}: PayoutAddress & { message: string; signature: string }): PayoutAddress | undefined => {
  try {
    if (/^btc--\d+$/.test(networkId)) {
      return isSignedByTaproot({ address, message, signature })
        ? { networkId, address: address.toLowerCase() }
        : undefined
    }
    const signer = verifyMessage(message, signature)
    const isSigner = /^evm--\d+$/.test(networkId) && signer.toLowerCase() === address.toLowerCase()
    return isSigner ? { networkId, address: signer } : undefined
  } catch {
    return undefined
  }
}

const isOwn = ({ getMember }: ReferralPages, userId: string, account: PayoutAddress): boolean => {
  const { payoutAddress } = getMember(userId)
  return payoutAddress !== undefined && keyOf(payoutAddress) === keyOf(account)
}

/** A wallet's first code stays. */
export const bindWallet = async (book: ReferralBook, { input, locale }: CallContext): Promise<void> => {
  const refuse = (reason: WordKey): never => {
    throw new ServerError({ code: 400, message: sayIn(locale)(reason) })
  }
  const read = (name: string) => readText(input, name)
  const claimed = { networkId: read('networkId'), address: read('address') }
  const message = buildBindingMessage({ ...claimed, inviteCode: read('inviteCode') })
  const account =
    findSignedAccount({ ...claimed, message, signature: read('signature') }) ?? refuse('wrongSignature')
  await book.change((pages) => {
    const code = pages.codes.get(read('inviteCode').trim().toUpperCase())
    if (!code) return refuse('unknownCode')
    if (isOwn(pages, code.userId, account)) refuse('ownCode')
    const bound = pages.findWallet(account)
    // The answer may have been lost the first time.
    if (bound?.wallet.code === code.code) return
    if (bound) refuse('alreadyBound')
    const [key, createdAt] = [keyOf(account), Date.now()]
    pages.wallets.putSync(key, { ...account, code: code.code, createdAt, rewards: 0, paid: 0 })
    pages.accounts.putSync(key, { wallet: key, since: createdAt })
    pages.codes.putSync(code.code, { ...code, wallets: [...code.wallets, key] })
  })
}

/** The approval of an agent, which the exchange was sent, proves that the account belongs to who asks. */
export const bindPerpsWallet = async (book: ReferralBook, { input, locale }: CallContext): Promise<void> => {
  const { r, s, v } = readFields(input.signature)
  const signature = { r: String(r), s: String(s), v: Number(v) === 27 ? (27 as const) : (28 as const) }
  const signer = readText(input, 'signerAddress').toLowerCase()
  const action = readFields(input.action)
  const found = findSigner({ action, nonce: Number(input.nonce), signature }, ApproveAgentTypes)
  if (found !== signer) {
    throw new ServerError({ code: 400, message: sayIn(locale)('wrongSignature') })
  }
  const wallet = onEvm(readText(input, 'referenceAddress'))
  await linkAccount(book, { account: onEvm(signer), wallet })
}
